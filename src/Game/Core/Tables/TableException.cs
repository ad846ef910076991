/// <summary>A table that cannot be used, with the place that an author has to mend.</summary>
public sealed class TableException : Exception
{
    public TableException(string table, string reason) : base($"配置表 {table}: {reason}") { }

    public TableException(string table, int line, string id, string column, string reason)
        : base($"配置表 {table}, 第{line}行 (id {id}){(column == "" ? "" : ", 列 " + column)}: {reason}") { }
}
