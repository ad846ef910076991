using System.Numerics;

public static class BModuleUtil
{
    const int TownNameStart = 12, TownIdLength = 6;

    /// <summary>Keeps the map's offset between the boundary, which is negative, and 0.</summary>
    public static Vector2 CorrectMapOffsetMapPos(Vector2 mapPos, Vector2 boundaryValue) => Vector2.Max(boundaryValue, Vector2.Min(mapPos, Vector2.Zero));

    /// <summary>The town of a node named "(GameObject)101010".</summary>
    public static int GetTownIdByName(string name) =>
        GameUtil.IntParse(name.Length < TownNameStart + TownIdLength ? name : name.Substring(TownNameStart, TownIdLength));
}
