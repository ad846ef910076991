using System.Numerics;
using SkiaSharp;

namespace Game.Fight;

/// <summary>Draws the cells over the battlefield, and where the units on them are and want to go. For those who make maps.</summary>
public sealed class MapGrid : Scenic
{
    static readonly Color s_closed = new(0.1f, 0.1f, 0.1f, 0.5f), s_wall = new(0.9f, 0.2f, 0.1f, 0.5f), s_foot = new(1, 0.6f, 0.1f, 0.5f), s_oil = new(0.6f, 0.1f, 0.7f, 0.6f);
    static readonly Color s_border = new(1, 0, 0, 0.35f), s_here = new(1, 0.92f, 0.016f, 0.7f), s_goal = new(0.2f, 0.4f, 1, 0.7f);

    public MapGrid() => (Order, Radius) = (-5, 1000);

    protected override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        var map = Release_MapManager.g_Ins;
        var grid = map.currentMapJsonData;
        for (var x = 0; x < grid.cellWidthCount; x++)
            for (var y = 0; y < grid.cellHeightCount; y++)
                Cell(canvas, camera, new(x, y), (ECellType)grid.cellArray[x, y] switch
                {
                    ECellType.unavailable => s_closed,
                    ECellType.wall or ECellType.wall2 => s_wall,
                    ECellType.wallAttack or ECellType.wallAttack2 => s_foot,
                    ECellType.fireOil => s_oil,
                    _ => s_border with { A = 0.08f },
                });
        foreach (var unit in Battlefield.Ins.GetListCreature())
        {
            Cell(canvas, camera, unit.navInfo.currentPoint, s_here);
            if (unit.navInfo.destPoint != PosPoint.Zero) Cell(canvas, camera, unit.navInfo.destPoint, s_goal);
        }
    }

    static void Cell(Canvas canvas, Camera camera, PosPoint cell, Color color)
    {
        var map = Release_MapManager.g_Ins;
        var at = camera.Project(map.ChangePointTo3D(cell));
        var (w, h) = (map.currentMapJsonData.cellWidth - 1f, map.currentMapJsonData.cellHeight - 0.5f);
        if (MathF.Abs(at.X) > 900 || MathF.Abs(at.Y) > 400) return;
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(at.X - w, -at.Y), new(at.X, -at.Y - h), new(at.X + w, -at.Y), new(at.X, -at.Y + h)], true);
        using var diamond = builder.Detach();
        using var paint = new SKPaint { Color = (SKColor)color, IsAntialias = true };
        canvas.Skia.DrawPath(diamond, paint);
    }
}
