using System.Numerics;
using System.Text.Json;

namespace Game.Fight;

public enum ECellType { unavailable, ground, water, forest, wall, wallAttack, wall2, wallAttack2, fireOil, deepWater }

/// <summary>The diamonds on which units stand, and where they lie on the map.</summary>
public sealed class Release_MapJsonData
{
    public string mapId = "", mapName = "";
    public int cellWidth, cellHeight;           // half the extents of a diamond, in map units
    public int cellWidthCount, cellHeightCount;
    public int[,] cellArray = new int[0, 0];

    public float k;
    public Vector2 pointZero, directionX, directionY;

    /// <param name="text">The map file.</param>
    /// <param name="width">That of the battlefield in map units.</param>
    public void Init(string text, float width)
    {
        using var json = JsonDocument.Parse(text);
        string Read(string key) => json.RootElement.TryGetProperty(key, out var value) ? value.ToString() : "";
        (mapId, mapName) = (Read("mapId"), Read("mapName"));
        (cellWidth, cellHeight) = (GameUtil.IntParse(Read("cellWidth")), GameUtil.IntParse(Read("cellHeight")));
        (cellWidthCount, cellHeightCount) = (GameUtil.IntParse(Read("cellWidthCount")), GameUtil.IntParse(Read("cellHeightCount")));
        ReadCells(Read("cellArray"));
        InitRhomData(width);
    }

    void ReadCells(string digits)
    {
        cellArray = new int[cellWidthCount, cellHeightCount];
        if (digits.Length < cellArray.Length) Log.Error($"{mapId}: {digits.Length} cells of {cellArray.Length}");
        for (var i = 0; i < Math.Min(digits.Length, cellArray.Length); i++)
            cellArray[i % cellWidthCount, i / cellWidthCount] = char.IsAsciiDigit(digits[i]) ? digits[i] - '0' : GameUtil.IntParse(digits[i].ToString());
    }

    void InitRhomData(float width)
    {
        k = (float)cellHeight / cellWidth;
        pointZero = new(width * 0.5f, -width * 0.5f * k);
        directionX = new(cellWidth, cellHeight);
        directionY = new(-cellWidth, cellHeight);
    }

    /// <summary>An <see cref="ECellType"/>; 0 outside the grid.</summary>
    public int this[PosPoint point] =>
        point.x < 0 || point.y < 0 || point.x >= cellWidthCount || point.y >= cellHeightCount ? 0 : cellArray[point.x, point.y];

    /// <summary>Ground, shallow water and wood can be walked on.</summary>
    public bool IsOpen(PosPoint point) => (ECellType)this[point] is ECellType.ground or ECellType.water or ECellType.forest;

    /// <summary>The middle of a cell on the map.</summary>
    public Vector2 CentreOf(PosPoint cell) => pointZero + cell.x * directionX + cell.y * directionY + new Vector2(0, cellHeight);

    public PosPoint CellAt(Vector2 place)
    {
        var (q, X, Y) = (place - pointZero, directionX, directionY);
        var det = Y.X * X.Y - Y.Y * X.X;
        return new((int)((Y.X * q.Y - q.X * Y.Y) / det), (int)((q.X * X.Y - q.Y * X.X) / det));
    }

    public IEnumerable<PosPoint> Cells(ECellType type)
    {
        for (var y = 0; y < cellHeightCount; y++)
            for (var x = 0; x < cellWidthCount; x++)
                if (cellArray[x, y] == (int)type) yield return new(x, y);
    }
}
