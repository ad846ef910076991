using System.Buffers.Text;
using System.Globalization;
using System.Text;

/// <summary>Walks the lines of one table and reads their cells.</summary>
public sealed class TableReader(string table, byte[] content)
{
    int m_Next;                 // where the next line begins
    int m_LineNumber;           // as an editor counts, empty lines included
    int m_Start;
    int[] m_Ends = new int[64]; // where each cell of the line ends
    int m_Count;
    (int Start, int Length, string Text)[] m_Texts = []; // each column's last text, as neighbouring rows often share it

    /// <summary>The names of the columns, for the messages.</summary>
    public string[] Names { private get; set; } = [];

    /// <summary>Goes to the next line that is not empty and cuts it into cells. There is no quoting.</summary>
    public bool Read()
    {
        var text = content.AsSpan();
        while (m_Next < text.Length)
        {
            m_Start = m_Next;
            m_Count = 0;
            m_LineNumber++;
            var end = text[m_Start..].IndexOf((byte)'\n');
            end = end < 0 ? text.Length : m_Start + end;
            m_Next = end + 1;
            if (end > m_Start && text[end - 1] == '\r') end--;
            if (end == m_Start) continue;

            for (var i = m_Start; i < end; i++)
                if (text[i] == Release_ConfigManager.GAP) End(i);
            End(end);
            return true;
        }
        return false;
    }

    void End(int at)
    {
        if (m_Count == m_Ends.Length) Array.Resize(ref m_Ends, 2 * m_Count);
        m_Ends[m_Count++] = at;
    }

    public string[] Cells() => [.. Enumerable.Range(0, m_Count).Select(column => Encoding.UTF8.GetString(Cell(column)))];

    /// <summary>A fault of the current line, in the given column or, without one, in what the row makes of them.</summary>
    public TableException Error(int column, string reason) =>
        new(table, m_LineNumber, Encoding.UTF8.GetString(Cell(0)), Names.ElementAtOrDefault(column) ?? "", reason);

    /// <summary>A cell that is no number counts as 0 and is logged.</summary>
    public int Int(int column)
    {
        var cell = Cell(column);
        return Utf8Parser.TryParse(cell, out int value, out var length) && length == cell.Length ? value : GameUtil.IntParse(Encoding.UTF8.GetString(cell));
    }

    public long Long(int column) => long.TryParse(Cell(column), CultureInfo.InvariantCulture, out var value) ? value : throw NoNumber(column);
    public float Float(int column)
    {
        var cell = Cell(column);
        if (Utf8Parser.TryParse(cell, out int whole, out var length) && length == cell.Length) return whole;
        return float.TryParse(cell, CultureInfo.InvariantCulture, out var value) ? value : throw NoNumber(column);
    }

    public string String(int column)
    {
        var cell = Cell(column);
        if (cell.IsEmpty) return "";
        if (column >= m_Texts.Length) Array.Resize(ref m_Texts, m_Ends.Length);
        ref var last = ref m_Texts[column];
        if (last.Text == null || !cell.SequenceEqual(content.AsSpan(last.Start, last.Length)))
            last = (m_Ends[column] - cell.Length, cell.Length, Encoding.UTF8.GetString(cell));
        return last.Text;
    }

    ReadOnlySpan<byte> Cell(int column)
    {
        if (column >= m_Count) throw Error(column, "缺少单元格");
        var start = column == 0 ? m_Start : m_Ends[column - 1] + 1;
        return content.AsSpan(start, m_Ends[column] - start);
    }

    TableException NoNumber(int column) => Error(column, $"\"{Encoding.UTF8.GetString(Cell(column))}\" 不是数字");
}
