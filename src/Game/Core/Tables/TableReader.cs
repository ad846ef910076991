using System.Linq.Expressions;
using System.Reflection;
using Engine;

/// <summary>
/// Walks the lines of one table's text and reads them into rows. The code that fills a row is compiled once from the table's header.
/// </summary>
sealed class TableReader(string table, string content)
{
    int m_Next;          // where the next line begins
    int m_LineNumber;    // as an editor counts, empty lines included
    readonly List<int> m_Ends = new(32); // where each cell of the line ends
    int m_Start;
    string[] m_Names = [];

    /// <summary>Goes to the next line that is not empty and cuts it into cells. There is no quoting.</summary>
    public bool Read()
    {
        while (m_Next < content.Length)
        {
            m_Start = m_Next;
            var length = content.AsSpan(m_Start).IndexOf("\r\n");
            var end = length < 0 ? content.Length : m_Start + length;
            m_Next = end + 2;
            m_LineNumber++;
            if (end == m_Start) continue;

            m_Ends.Clear();
            for (var i = m_Start; i < end; i++)
                if (content[i] == Release_ConfigManager.GAP) m_Ends.Add(i);
            m_Ends.Add(end);
            return true;
        }
        return false;
    }

    public string[] Cells() => [.. Enumerable.Range(0, m_Ends.Count).Select(i => Cell(i).ToString())];

    /// <summary>Reads names and types, and compiles what turns a line into a row of the given class.</summary>
    public Func<TableReader, Release_BaseConfigVo> Compile(Type rowClass, string[] names, string[] types)
    {
        m_Names = names;
        var cells = Expression.Parameter(typeof(TableReader));
        var row = Expression.Variable(rowClass);
        List<Expression> body = [Expression.Assign(row, Expression.New(rowClass))];
        for (var column = 0; column < names.Length; column++)
        {
            if (names[column] == "" || rowClass.GetField(names[column], BindingFlags.Instance | BindingFlags.Public) is not { } field) continue;
            if (column >= types.Length) throw new TableException(table, $"列 {names[column]} 没有类型");
            var reader = types[column] switch
            {
                Release_ConfigManager.INT => nameof(Int),
                Release_ConfigManager.LONG => nameof(Long),
                Release_ConfigManager.FLOAT => nameof(Float),
                _ => nameof(Text),
            };
            var value = Expression.Call(cells, typeof(TableReader).GetMethod(reader, BindingFlags.Instance | BindingFlags.NonPublic)!, Expression.Constant(column));
            if (value.Type != field.FieldType) throw new TableException(table, $"列 {names[column]} 的类型 {types[column]} 不符");
            body.Add(Expression.Assign(Expression.Field(row, field), value));
        }
        body.Add(row);
        return Expression.Lambda<Func<TableReader, Release_BaseConfigVo>>(Expression.Block([row], body), cells).Compile();
    }

    /// <summary>A fault of the current line, in the given column or, without one, in what the row makes of them.</summary>
    public TableException Error(int column, string reason) =>
        new(table, m_LineNumber, Cell(0).ToString(), m_Names.ElementAtOrDefault(column) ?? "", reason);

    ReadOnlySpan<char> Cell(int column)
    {
        if (column >= m_Ends.Count) throw Error(column, "缺少单元格");
        var start = column == 0 ? m_Start : m_Ends[column - 1] + 1;
        return content.AsSpan(start, m_Ends[column] - start);
    }

    int Int(int column)
    {
        var cell = Cell(column);
        if (int.TryParse(cell, out var value)) return value;
        Log.Error("IntParse Error : " + cell.ToString());
        return 0;
    }

    long Long(int column) => long.TryParse(Cell(column), out var value) ? value : throw NoNumber(column);
    float Float(int column) => float.TryParse(Cell(column), out var value) ? value : throw NoNumber(column);
    string Text(int column) => Cell(column).ToString();

    TableException NoNumber(int column) => Error(column, $"\"{Cell(column)}\" 不是数字");
}
