using SkiaSharp;

namespace Art;

/// <summary>Towns, buildings, landscapes and the grounds that are painted in tiles.</summary>
static class PlacePainters
{
    public static readonly Dictionary<string, Painter> All = new()
    {
        ["town"] = new((c, r, w) => TownIcon.PaintWalls(c,
            new Town(r.MidX, r.MidY + 12, w.Number(0), w.Number(1), "", w.One<TownState>(2)), flag: false), 160, 120),
        ["building"] = new((c, r, w) => Buildings.Paint(c, r, w.One<BuildingKind>(0), w.Number(1, 1), w.One<BuildingState>(2), w.Number(3)), 332, 365),
        ["yard"] = new((c, r, w) =>
        {
            var tower = w[0] == "ArrowTower";
            var foot = new SKPoint(r.MidX - r.Width * 0.02f, r.Bottom - r.Height * (tower ? 0.16f : 0.36f));
            var view = new Oblique(foot, r.Height / (tower ? 7.6f : 5), 0.3f, Battleground.Pitch);
            (tower ? (Piece)YardProps.ArrowTower : YardProps.TowerSite)(c, view);
        }, 160, 160),
        ["ink-valley"] = new((c, r, _) => WholeScreen.Fit(c, r, InkScene.Valley), 1280, 720),
        ["ink-heights"] = new((c, r, _) => WholeScreen.Fit(c, r, InkScene.Heights), 1280, 720),
        ["gilt-hills"] = new((c, r, _) =>
        {
            c.Save();
            c.Translate(r.Left, r.Top);
            c.Scale(r.Width / GiltLandscape.Width, r.Height / GiltLandscape.Height);
            GiltLandscape.Paint(c);
            c.Restore();
        }, GiltLandscape.Width, GiltLandscape.Height),
        ["smithy"] = new((c, r, w) =>
        {
            c.Save();
            c.ClipRoundRect(new SKRoundRect(r, 8), antialias: true);
            c.Translate(r.Left, r.Top);
            c.Scale(r.Width / Smithy.Width, r.Height / Smithy.Height);
            Smithy.Paint(c, w.Number(0), w.Number(1));
            c.Restore();
        }, 620, 230),
        ["game-title"] = new((c, r, _) => BrushTitle.Draw(c, r), 328, 600),
        ["cloud-curtain"] = new((c, r, w) => WholeScreen.Fit(c, r, canvas => CloudCurtain.Paint(canvas, w[0] == "right")), 1280, 720),
        ["chapter-ground"] = new((c, r, w) => ChapterGround.Paint(c, r, w.One<ChapterRegion>(0),
            [.. Enumerable.Range(0, w.Count / 2).Select(i => new SKPoint(w.Number(1 + i * 2), w.Number(2 + i * 2)))]),
            ChapterGround.Width, ChapterGround.Height),
        ["beacon"] = new((c, r, w) => TownIcon.PaintBeacon(c, r, w.Number(0)), 100, 152),
        ["landscape"] = new((c, r, w) => Landscape.Paint(c, r, w.One<DayTime>(0)), 1280, 720),
        ["region"] = new(Region, 600, 400),
        ["area"] = new((c, r, _) =>
        {
            using var light = SKShader.CreateRadialGradient(new(r.MidX, r.MidY), r.Width / 2,
                [SKColors.White, SKColors.White.WithAlpha(170), SKColors.White.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light };
            c.DrawRect(r, paint);
        }, 96, 96),
    };

    static readonly Lazy<WorldMap> Land = new(static () => new([]));

    /// <summary>A part of the world map without its towns: where its middle lies, from the lower left corner, and how much is seen across.</summary>
    static void Region(SKCanvas canvas, SKRect area, Words words)
    {
        var across = words.Number(2);
        var seen = SKRect.Create(words.Number(0) - across / 2f,
            WorldMap.Height - words.Number(1) - across / 2f * area.Height / area.Width, across, across * area.Height / area.Width);
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / seen.Width);
        canvas.Translate(-seen.Left, -seen.Top);
        lock (Land) Land.Value.PaintLand(canvas, seen);
        canvas.Restore();
    }
}
