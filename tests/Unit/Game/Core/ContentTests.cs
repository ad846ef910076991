using Xunit;

/// <summary>Finds what an author may have broken in content/tables.</summary>
public sealed class ContentTests
{
    static readonly TableStore Tables = ContentTables.Store;

    [Fact]
    public void Every_table_has_a_row_class() => Assert.Equal(104, ACSVFilter.Ins.dicName_Type.Count);
}
