using System.Numerics;
using SkiaSharp;

namespace Game.Fight;

/// <summary>
/// For who builds battlefields: the cells over the ground by their kinds, and where each unit stands and wants to go. The setting
/// "v_BattleGrid" shows it.
/// </summary>
public sealed class FieldGrid : Scenic
{
    static readonly SKColor s_line = new(255, 0, 0, 70), s_way = new(0, 200, 0, 130);
    static readonly SKColor s_place = new(255, 235, 4, 160), s_next = new(40, 90, 255, 160), s_wanted = new(255, 0, 0, 160);

    static readonly Dictionary<ECellType, SKColor> s_kinds = new()
    {
        [ECellType.water] = new(40, 120, 220, 70),
        [ECellType.deepWater] = new(20, 50, 140, 130),
        [ECellType.forest] = new(20, 120, 40, 90),
        [ECellType.wall] = new(90, 90, 90, 140),
        [ECellType.wallAttack] = new(240, 140, 20, 120),
        [ECellType.wall2] = new(60, 60, 110, 140),
        [ECellType.wallAttack2] = new(200, 90, 200, 120),
        [ECellType.fireOil] = new(30, 20, 10, 170),
    };

    static Node? s_shown;

    /// <summary>Lies over whatever field is shown from now on.</summary>
    public static void Show()
    {
        if (s_shown is { Alive: true }) return;
        s_shown = new Node("FieldGrid");
        var grid = s_shown.AddComponent<FieldGrid>();
        (grid.Order, grid.Radius) = (-8, 1000);
    }

    protected override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        var map = Release_MapManager.g_Ins.currentMapJsonData;
        if (map.cellArray.Length == 0) return;
        var (zero, x, y) = (On(map.pointZero), On(map.pointZero + map.directionX), On(map.pointZero + map.directionY));
        var (stepX, stepY) = (x - zero, y - zero);
        var corners = new SKPoint[4];
        using var paint = new SKPaint { IsAntialias = true };

        foreach (var (kind, color) in s_kinds)
            foreach (var cell in map.Cells(kind)) Fill(cell, color);
        foreach (var unit in Battlefield.Ins.GetListCreature())
        {
            if (unit.navInfo is not { } nav) continue;
            foreach (var cell in nav.path) Fill(cell, s_way);
            Fill(nav.currentPoint, s_place);
            Fill(nav.destPoint, s_place);
            if (nav.realNextPoint == nav.wantNextPoint) continue;
            Fill(nav.realNextPoint, s_next);
            Fill(nav.wantNextPoint, s_wanted);
        }
        paint.Color = s_line;
        for (var i = 0; i <= map.cellHeightCount; i++) Line(zero + i * stepY, map.cellWidthCount * stepX);
        for (var i = 0; i <= map.cellWidthCount; i++) Line(zero + i * stepX, map.cellHeightCount * stepY);

        Vector2 On(Vector2 point)
        {
            var seen = camera.Project(Release_MapManager.g_Ins.Change2DTo3D(point));
            return new(seen.X, -seen.Y);
        }

        void Line(Vector2 from, Vector2 way) => canvas.Skia.DrawLine(from.X, from.Y, from.X + way.X, from.Y + way.Y, paint);

        void Fill(PosPoint cell, SKColor color)
        {
            if (cell == PosPoint.Zero) return;
            var top = zero + cell.x * stepX + cell.y * stepY;
            corners[0] = Point(top);
            corners[1] = Point(top + stepX);
            corners[2] = Point(top + stepY);
            corners[3] = Point(top + stepX + stepY);
            paint.Color = color;
            canvas.Skia.DrawVertices(SKVertexMode.TriangleStrip, corners, null, paint);
        }

        static SKPoint Point(Vector2 at) => new(at.X, at.Y);
    }
}
