using Engine;

/// <summary>Takes the lists apart that stand in table cells. A piece that is no number counts as 0 and is logged.</summary>
static class Cells
{
    /// <summary>Empty pieces don't count.</summary>
    public static List<int> Ints(string cell, char separator = ';') => [.. Pieces(cell, separator).Select(GameUtil.IntParse)];
    public static List<float> Floats(string cell) => [.. Pieces(cell).Select(GameUtil.FloatParse)];

    /// <summary>Empty pieces hold their place as 0.</summary>
    public static List<int> AllInts(string cell, char separator = ';') => [.. cell.Split(separator).Select(GameUtil.IntParse)];

    /// <summary>Cells of the battlefield: "x_y;x_y".</summary>
    public static List<PosPoint> Points(string cell) => [.. Pieces(cell).Select(Point)];

    public static PosPoint Point(string text) =>
        text.Split('_') is [var x, var y, ..] ? new(GameUtil.IntParse(x), GameUtil.IntParse(y)) : PosPoint.Zero;

    /// <summary>Pairs of a key and a number: "id|n;id|n". Pieces of another form are skipped.</summary>
    public static IEnumerable<(int key, string value)> Pairs(string cell) =>
        from piece in cell.Split(';') let parts = piece.Split('|') where parts.Length == 2 select (GameUtil.IntParse(parts[0]), parts[1]);

    public static IEnumerable<(int id, int count)> Amounts(string cell) => Pairs(cell).Select(p => (p.key, GameUtil.IntParse(p.value)));

    /// <summary>A key that comes again keeps its first value and is logged.</summary>
    public static Dictionary<int, T> ToMap<T>(this IEnumerable<(int key, T value)> pairs, string repeated)
    {
        var map = new Dictionary<int, T>();
        foreach (var (key, value) in pairs)
            if (!map.TryAdd(key, value)) Log.Error(repeated + key);
        return map;
    }

    static string[] Pieces(string cell, char separator = ';') => cell.Split(separator, StringSplitOptions.RemoveEmptyEntries);
}
