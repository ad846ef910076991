using System.Globalization;

/// <summary>Takes the lists apart that stand in table cells. A piece that is no number counts as 0 and is logged.</summary>
public static class Cells
{
    /// <summary>Empty pieces don't count.</summary>
    public static List<int> Ints(string cell, char separator = ';') => Read(cell, separator, Int, false);
    public static List<float> Floats(string cell) => Read(cell, ';', Float, false);

    /// <summary>Empty pieces hold their place as 0.</summary>
    public static List<int> AllInts(string cell, char separator = ';') => Read(cell, separator, Int, true);
    public static List<float> AllFloats(string cell, char separator) => Read(cell, separator, Float, true);

    /// <summary>Cells of the battlefield: "x_y;x_y".</summary>
    public static List<PosPoint> Points(string cell) => Read(cell, ';', Point, false);

    public static PosPoint Point(ReadOnlySpan<char> text)
    {
        var gap = text.IndexOf('_');
        if (gap < 0) return PosPoint.Zero;
        var y = text[(gap + 1)..];
        return new(Int(text[..gap]), Int(y.IndexOf('_') is >= 0 and var more ? y[..more] : y));
    }

    /// <summary>Pairs of a key and a number: "id|n;id|n". Pieces of another form are skipped.</summary>
    public static List<(int id, int count)> Amounts(string cell) => Pairs(cell, Int);
    public static List<(int key, float value)> Shares(string cell) => Pairs(cell, Float);
    public static List<(int key, string value)> Names(string cell) => Pairs(cell, static text => text.ToString());

    /// <summary>A key that comes again keeps its first value and is logged.</summary>
    public static Dictionary<int, T> ToMap<T>(this List<(int key, T value)> pairs, string repeated)
    {
        var map = new Dictionary<int, T>(pairs.Count);
        foreach (var (key, value) in pairs)
            if (!map.TryAdd(key, value)) Log.Error(repeated + key);
        return map;
    }

    delegate T Reader<out T>(ReadOnlySpan<char> text);

    static List<T> Read<T>(string cell, char separator, Reader<T> read, bool all)
    {
        if (cell == "" && !all) return [];
        var list = new List<T>(cell.AsSpan().Count(separator) + 1);
        foreach (var piece in cell.AsSpan().Split(separator))
            if (all || !cell.AsSpan(piece).IsEmpty) list.Add(read(cell.AsSpan(piece)));
        return list;
    }

    static List<(int, T)> Pairs<T>(string cell, Reader<T> read)
    {
        if (cell == "") return [];
        var list = new List<(int, T)>(cell.AsSpan().Count(';') + 1);
        foreach (var range in cell.AsSpan().Split(';'))
        {
            var piece = cell.AsSpan(range);
            var gap = piece.IndexOf('|');
            if (gap >= 0 && !piece[(gap + 1)..].Contains('|')) list.Add((Int(piece[..gap]), read(piece[(gap + 1)..])));
        }
        return list;
    }

    static int Int(ReadOnlySpan<char> text) => GameUtil.IsPlain(text, out var value) || int.TryParse(text, CultureInfo.InvariantCulture, out value)
        ? value : GameUtil.IntParse(text.ToString());

    static float Float(ReadOnlySpan<char> text) => GameUtil.IsPlain(text, out var plain) ? plain
        : float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : GameUtil.FloatParse(text.ToString());
}
