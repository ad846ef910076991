using System.Numerics;
using SkiaSharp;

namespace Art;

/// <summary>A hall: its size, its roof and what its walls are made of.</summary>
public sealed record Hall(float Width, float Depth, float Height, RoofCoat Coat)
{
    public float Overhang { get; init; } = 0.85f;
    public float Rise { get; init; } = Depth * 0.42f;
    public float Gable { get; init; } = 0.45f;
    public float Lift { get; init; } = 0.55f;
    public int Bays { get; init; } = 3;
    public SKColor Wall { get; init; } = Palette.Mix(Palette.Cinnabar, Palette.Lacquer, 0.3f);
    public SKColor Column { get; init; } = Palette.Cinnabar;
    public FaceKind Face { get; init; } = FaceKind.Lattice;

    /// <summary>The roof sits so high that its eave just leaves the whole facade free.</summary>
    public float Eave(Oblique view) => Height + Overhang * MathF.Cos(view.Yaw) * MathF.Tan(view.Pitch) * 0.9f;

    public RoofForm Roof(Oblique view) => new(Width / 2 + Overhang, Depth / 2 + Overhang, Eave(view), Rise)
    {
        Gable = Gable, Lift = Lift,
        Ridge = Gable >= 1 ? Width / 2 + Overhang * 0.7f : MathF.Max(0, Width / 2 + Overhang - (Depth / 2 + Overhang) * (Gable > 0 ? 0.62f : 0.9f)),
    };
}

public enum FaceKind { Lattice, Plain, Open, Boards }

/// <summary>Builds in wood, stone and tile: everything that stands in a city is put together from these parts.</summary>
public static class Carpentry
{
    public static readonly SKColor Outline = Palette.Ink.WithAlpha(215);

    /// <summary>A block with its front, right and top face.</summary>
    public static void Block(
        SKCanvas canvas, Oblique view, float x, float y, float z, float width, float depth, float height, SKColor colour, SKColor? top = null)
    {
        var (x1, y1, z1) = (x + width, y + depth, z + height);
        using var front = Brush.Polygon(view.At(x, y1, z), view.At(x1, y1, z), view.At(x1, y1, z1), view.At(x, y1, z1));
        using var side = Brush.Polygon(view.At(x1, y1, z), view.At(x1, y, z), view.At(x1, y, z1), view.At(x1, y1, z1));
        using var lid = Brush.Polygon(view.At(x, y, z1), view.At(x1, y, z1), view.At(x1, y1, z1), view.At(x, y1, z1));
        canvas.Wash(front, view.At(x, y1, z1), view.At(x, y1, z), colour, Palette.Dark(colour, 0.16f));
        canvas.Wash(side, view.At(x1, y, z1), view.At(x1, y, z), Palette.Mix(colour, Palette.Ink, 0.32f), Palette.Mix(colour, Palette.Ink, 0.5f));
        canvas.Fill(lid, top ?? Palette.Light(colour, 0.22f));
        var thin = view.Scale * Thin;
        canvas.Line(front, Outline, thin);
        canvas.Line(side, Outline, thin);
        canvas.Line(lid, Outline, thin);
    }

    /// <summary>A round wall or drum, lit from the left.</summary>
    public static void Cylinder(SKCanvas canvas, Oblique view, float radius, float height, SKColor colour, SKColor? top = null)
    {
        var (foot, head) = (view.At(0, 0), view.At(0, 0, height));
        var (rx, ry) = (radius * view.Scale, radius * view.Scale * MathF.Sin(view.Pitch));
        using var outline = new SKPathBuilder();
        outline.MoveTo(head.X - rx, head.Y);
        outline.LineTo(foot.X - rx, foot.Y);
        outline.ArcTo(new SKRect(foot.X - rx, foot.Y - ry, foot.X + rx, foot.Y + ry), 180, -180, false);
        outline.LineTo(head.X + rx, head.Y);
        outline.Close();
        using var body = outline.Detach();
        canvas.Wash(body, new(foot.X - rx, 0), new(foot.X + rx, 0), colour, Palette.Light(colour, 0.22f), colour, Palette.Mix(colour, Palette.Ink, 0.55f));
        canvas.Line(body, Outline, view.Scale * Thin);
        using var lid = new SKPaint { Color = top ?? Palette.Light(colour, 0.3f), IsAntialias = true };
        canvas.DrawOval(head.X, head.Y, rx, ry, lid);
        using var rim = Brush.Nib(Outline, view.Scale * 0.05f);
        canvas.DrawOval(head.X, head.Y, rx, ry, rim);
    }

    /// <summary>The round pointed roof of a granary, a tent or a temple of heaven.</summary>
    public static void Cone(SKCanvas canvas, Oblique view, float radius, float eave, float rise, RoofCoat coat)
    {
        var (centre, peak) = (view.At(0, 0, eave), view.At(0, 0, eave + rise));
        var (rx, ry) = (radius * view.Scale, radius * view.Scale * MathF.Sin(view.Pitch));
        SKPoint Rim(float angle) => centre + new SKPoint(MathF.Cos(angle) * rx, MathF.Sin(angle) * ry);
        SKPoint Bend(SKPoint rim) => new(float.Lerp(rim.X, peak.X, 0.68f), float.Lerp(rim.Y, peak.Y, 0.36f));
        using var outline = new SKPathBuilder();
        outline.MoveTo(peak);
        outline.QuadTo(Bend(Rim(MathF.PI)), Rim(MathF.PI));
        outline.ArcTo(new SKRect(centre.X - rx, centre.Y - ry, centre.X + rx, centre.Y + ry), 180, -180, false);
        outline.QuadTo(Bend(Rim(0)), peak);
        using var body = outline.Detach();
        using var far = new SKPaint { Color = Palette.Mix(coat.Tile, Palette.Ink, 0.45f), IsAntialias = true };
        canvas.DrawOval(centre.X, centre.Y, rx, ry, far);
        canvas.Wash(body, new(centre.X - rx, 0), new(centre.X + rx, 0),
            coat.Tile, Palette.Light(coat.Tile, 0.2f), coat.Tile, Palette.Mix(coat.Tile, Palette.Ink, 0.5f));
        var count = Math.Clamp((int)(rx / 4), 4, 22);
        using var rows = new SKPathBuilder();
        for (var i = 1; i < count; i++)
        {
            var rim = Rim(MathF.PI * i / count);
            rows.MoveTo(peak);
            rows.QuadTo(Bend(rim), rim);
        }
        using var grooves = rows.Detach();
        canvas.Line(grooves, Palette.Mix(coat.Tile, Palette.Ink, 0.5f).WithAlpha(170), rx / count * 0.55f);
        canvas.Line(body, Outline, view.Scale * 0.06f);
        using var edge = new SKPathBuilder();
        edge.AddArc(new SKRect(centre.X - rx, centre.Y - ry, centre.X + rx, centre.Y + ry), 0, 180);
        using var eaveLine = edge.Detach();
        canvas.Line(eaveLine, coat.Trim, view.Scale * 0.2f);
        canvas.Line(eaveLine, coat.Ridge, view.Scale * 0.1f);
        Knob(canvas, peak, view.Scale * (coat.Straw ? 0.18f : 0.34f), coat.Ridge);
    }

    /// <summary>A block of masonry on the ground.</summary>
    public static void Masonry(SKCanvas canvas, Oblique view, float width, float depth, float height, SKColor stone)
    {
        var (x, y) = (width / 2, depth / 2);
        Block(canvas, view, -x, -y, 0, width, depth, height, stone, Palette.Light(stone, 0.1f));
        canvas.On(view.Side(x, y), () => Courses(canvas, depth, height, view.Scale, 0.5f));
        canvas.On(view.Front(-x, y), () => Courses(canvas, width, height, view.Scale, 1));
    }

    /// <summary>Masonry with battlements along its far and front edge and, where it ends, along its side.</summary>
    public static void Rampart(SKCanvas canvas, Oblique view, float width, float depth, float height, SKColor stone, bool sideTeeth = true)
    {
        var (x, y) = (width / 2, depth / 2);
        canvas.On(view.Front(-x, -y, height), () => Teeth(canvas, width, Palette.Mix(stone, Palette.Ink, 0.3f)));
        Masonry(canvas, view, width, depth, height, stone);
        if (sideTeeth) canvas.On(view.Side(x, y, height), () => Teeth(canvas, depth, Palette.Mix(stone, Palette.Ink, 0.35f)));
        canvas.On(view.Front(-x, y, height), () => Teeth(canvas, width, Palette.Light(stone, 0.12f)));
    }

    public static void Teeth(SKCanvas canvas, float width, SKColor stone)
    {
        var count = Math.Max(2, (int)(width / 0.8f));
        using var outline = new SKPathBuilder();
        for (var i = 0; i < count; i++) outline.AddRect(SKRect.Create(width * (i + 0.12f) / count, -0.72f, width / count * 0.66f, 0.5f));
        outline.AddRect(SKRect.Create(0, -0.26f, width, 0.28f));
        using var teeth = outline.Detach();
        canvas.Line(teeth, Outline, 0.09f);
        canvas.Fill(teeth, stone);
    }

    /// <summary>Brick courses: scattered dark and light bricks say more than all of them. The foot is damp, the top catches light.</summary>
    static void Courses(SKCanvas canvas, float width, float height, float scale, float strength)
    {
        using var wall = Brush.Polygon(new(0, 0), new(width, 0), new(width, -height), new(0, -height));
        if (scale > 7)
        {
            using var dark = new SKPathBuilder();
            using var light = new SKPathBuilder();
            for (var row = 0; row * 0.3f < height - 0.2f; row++)
                for (var i = 0; i < width / 0.7f; i++)
                {
                    var (chance, x) = (Chance.At(i, row, 31), i * 0.7f + row % 2 * 0.35f);
                    if (chance is > 0.34f and < 0.74f || x > width - 0.3f) continue;
                    (chance < 0.5f ? dark : light).AddRect(SKRect.Create(x, -height + 0.1f + row * 0.3f, MathF.Min(0.6f, width - x - 0.05f), 0.22f));
                }
            using var darkBricks = dark.Detach();
            using var lightBricks = light.Detach();
            canvas.Fill(darkBricks, Palette.Ink.WithAlpha((byte)(46 * strength)));
            canvas.Fill(lightBricks, Palette.Paper.WithAlpha((byte)(50 * strength)));
        }
        var moss = Palette.Mix(Palette.Ink, Palette.Jade, 0.3f).WithAlpha(120);
        canvas.Wash(wall, new(0, -height), new(0, 0),
            Palette.GoldLight.WithAlpha((byte)(50 * strength)), Palette.Ink.WithAlpha(0), Palette.Ink.WithAlpha(0), moss);
    }

    /// <summary>An arched passage with its double door, on the front plane, standing on the origin.</summary>
    public static void Arch(SKCanvas canvas, float width, float height, bool closed, SKColor stone)
    {
        using var rim = ArchShape(width / 2 + 0.28f, height + 0.28f);
        using var passage = ArchShape(width / 2, height);
        canvas.Fill(rim, Palette.Light(stone, 0.3f));
        canvas.Line(rim, Outline, 0.05f);
        canvas.Wash(passage, new(0, -height), new(0, 0), Palette.Ink, Palette.LacquerDeep, Palette.Mix(Palette.Lacquer, Palette.Gold, closed ? 0 : 0.35f));
        if (!closed) return;
        canvas.Save();
        canvas.ClipPath(passage, antialias: true);
        canvas.Box(-width / 2, -height * 0.86f, width, height, Palette.Mix(Palette.Cinnabar, Palette.Lacquer, 0.45f));
        canvas.Box(-0.04f, -height, 0.08f, height, Palette.Ink);
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 6; i++)
                canvas.Dot(width * ((i + 0.5f) / 6 - 0.5f), -height * (0.14f + row * 0.18f), width * 0.035f, Palette.Gold);
        canvas.Wash(passage, new(0, -height), new(0, -height * 0.4f), Palette.Ink.WithAlpha(190), Palette.Ink.WithAlpha(0));
        canvas.Restore();
    }

    static SKPath ArchShape(float half, float height)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(-half, 0);
        outline.LineTo(-half, half - height);
        outline.ArcTo(new SKRect(-half, -height, half, half * 2 - height), 180, 180, false);
        outline.LineTo(half, 0);
        outline.Close();
        return outline.Detach();
    }

    /// <summary>The shadow of a block: the sun stands at the left, in front.</summary>
    public static void CastShadow(SKCanvas canvas, Oblique view, float width, float depth, float height)
    {
        var (x, y, far, back) = (width / 2, depth / 2, height * 0.55f, height * -0.12f);
        using var shape = Brush.Polygon(view.At(-x, y), view.At(x, y), view.At(x + far, y + back),
            view.At(x + far, -y + back), view.At(-x + far, -y + back), view.At(-x, -y));
        canvas.Fill(shape, Palette.Night.WithAlpha(92));
    }

    /// <summary>A whole hall around the origin of the view.</summary>
    public static void Hall(SKCanvas canvas, Oblique view, Hall hall)
    {
        var (x, y) = (hall.Width / 2, hall.Depth / 2);
        CastShadow(canvas, view, hall.Width, hall.Depth, hall.Height + hall.Rise * 0.6f);
        var sideBays = Math.Max(1, (int)MathF.Round(hall.Bays * hall.Depth / hall.Width));
        canvas.On(view.Side(x, y), () => Face(canvas, hall, hall.Depth, sideBays, view.Scale, false));
        canvas.On(view.Front(-x, y), () => Face(canvas, hall, hall.Width, hall.Bays, view.Scale, true));
        Roof(canvas, view, hall.Roof(view), hall.Coat);
    }

    /// <summary>A hall with smaller storeys rising out of its roof.</summary>
    public static void Tower(SKCanvas canvas, Oblique view, Hall hall, int storeys, float shrink, float upper = 1.3f)
    {
        for (var i = 0; i < storeys; i++)
        {
            Hall(canvas, view, hall);
            var next = hall with
            {
                Width = hall.Width * shrink, Depth = hall.Depth * shrink, Height = upper, Rise = hall.Rise * (i == 0 ? 0.95f : 0.9f),
                Overhang = hall.Overhang * 0.94f,
            };
            view = view.Move(0, 0, hall.Roof(view).HeightAt(next.Depth / 2 / (hall.Depth / 2 + hall.Overhang)) - 0.1f);
            hall = next;
        }
    }

    /// <summary>Open columns around whatever stands inside.</summary>
    public static void Pavilion(SKCanvas canvas, Oblique view, Hall hall, Piece? inside = null)
    {
        var (x, y) = (hall.Width / 2, hall.Depth / 2);
        Block(canvas, view, -x - 0.3f, -y - 0.3f, 0, hall.Width + 0.6f, hall.Depth + 0.6f, 0.3f, Pigment.Stone);
        view = view.Move(0, 0, 0.3f);
        Post(canvas, view.Move(-x, -y), hall.Height, hall.Column);
        Post(canvas, view.Move(x, -y), hall.Height, hall.Column);
        inside?.Invoke(canvas, view);
        Post(canvas, view.Move(-x, y), hall.Height, hall.Column);
        Post(canvas, view.Move(x, y), hall.Height, hall.Column);
        canvas.On(view.Side(x, y), () => Beam(canvas, hall.Depth, hall.Height, 1, view.Scale));
        canvas.On(view.Front(-x, y), () => Beam(canvas, hall.Width, hall.Height, hall.Bays, view.Scale));
        Roof(canvas, view, hall.Roof(view), hall.Coat);
    }

    /// <summary>An upright post at the origin of the view.</summary>
    public static void Post(SKCanvas canvas, Oblique view, float height, SKColor colour, float width = 0.3f)
    {
        var (foot, head) = (view.At(0, 0), view.At(0, 0, height));
        canvas.Line(foot, head, Outline, width * 1.3f * view.Scale);
        canvas.Line(foot, head, colour, width * view.Scale);
        var shift = new SKPoint(-width * 0.22f * view.Scale, 0);
        canvas.Line(foot + shift, head + shift, Palette.Light(colour, 0.35f), width * 0.25f * view.Scale);
    }

    /// <summary>A round hall with one to three round roofs.</summary>
    public static void Rotunda(SKCanvas canvas, Oblique view, float radius, float height, int tiers, RoofCoat coat)
    {
        for (var i = 0; i < tiers; i++)
        {
            Cylinder(canvas, view, radius, height, Palette.Cinnabar);
            for (var column = 0; column < 7; column++)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI * (column + 0.5f) / 7 - view.Yaw);
                if (column is > 0 and < 6) Window(canvas, view, cos * radius, sin * radius, height);
            }
            Cone(canvas, view, radius + 0.85f, height + 0.3f, i == tiers - 1 ? radius * 1.15f : radius * 0.7f, coat);
            view = view.Move(0, 0, height + 0.62f);
            (radius, height) = (radius * 0.72f, 0.8f);
        }
    }

    static void Window(SKCanvas canvas, Oblique view, float x, float y, float height)
    {
        var (foot, head) = (view.At(x, y, height * 0.2f), view.At(x, y, height * 0.66f));
        canvas.Line(foot, head, Palette.LacquerDeep, view.Scale * 0.36f);
        canvas.Line(foot, head, Palette.GoldLight, view.Scale * 0.2f);
    }

    /// <summary>The bare frame of a hall in its bamboo scaffold, with the first tiles on the roof.</summary>
    public static void Skeleton(SKCanvas canvas, Oblique view, Hall hall)
    {
        var (x, y, high) = (hall.Width / 2, hall.Depth / 2, hall.Height);
        Scaffold(canvas, view, -x - 0.7f, -y - 0.7f, x + 0.7f, -y - 0.7f, high + 2.2f);
        for (var row = -1; row <= 1; row += 2)
            for (var i = 0; i <= 3; i++) Post(canvas, view.Move(-x + hall.Width * i / 3, row * y), high, Pigment.Thatch, 0.26f);
        var form = hall.Roof(view);
        using var rafters = new SKPathBuilder();
        for (var i = -4; i <= 4; i++)
            foreach (var side in new[] { -1, 1 })
            {
                rafters.MoveTo(view.At(form.Long(i / 4f, 0, side)));
                rafters.QuadTo(view.At(form.Long(i / 4f, 0.45f, side)), view.At(form.Long(i / 4f, 1, side)));
            }
        foreach (var down in new[] { 0f, 0.5f, 1f })
        {
            rafters.MoveTo(view.At(form.Long(-1, down)));
            rafters.LineTo(view.At(form.Long(1, down)));
        }
        using var frame = rafters.Detach();
        canvas.Line(frame, Outline, view.Scale * 0.24f);
        canvas.Line(frame, Palette.Light(Pigment.Thatch, 0.15f), view.Scale * 0.14f);
        Scaffold(canvas, view, -x - 0.9f, y + 0.9f, x + 0.9f, y + 0.9f, high + 1.6f);
        Scaffold(canvas, view, x + 0.9f, y + 0.9f, x + 0.9f, -y - 0.9f, high + 2.2f);
    }

    static void Scaffold(SKCanvas canvas, Oblique view, float x0, float y0, float x1, float y1, float height)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i <= 4; i++)
        {
            var (x, y) = (float.Lerp(x0, x1, i / 4f), float.Lerp(y0, y1, i / 4f));
            outline.MoveTo(view.At(x, y));
            outline.LineTo(view.At(x, y, height + 0.3f * (i % 2)));
        }
        for (var z = 1.2f; z < height; z += 1.3f)
        {
            outline.MoveTo(view.At(x0, y0, z));
            outline.LineTo(view.At(x1, y1, z));
        }
        outline.MoveTo(view.At(x0, y0, 0.2f));
        outline.LineTo(view.At(float.Lerp(x0, x1, 0.5f), float.Lerp(y0, y1, 0.5f), height));
        using var poles = outline.Detach();
        canvas.Line(poles, Outline, view.Scale * 0.17f);
        canvas.Line(poles, Palette.Mix(Palette.Gold, Palette.Jade, 0.25f), view.Scale * 0.1f);
    }

    /// <summary>One wall between columns, drawn on its plane with the left foot at the origin.</summary>
    static void Face(SKCanvas canvas, Hall hall, float width, int bays, float scale, bool lit)
    {
        var (height, bay) = (hall.Height, width / bays);
        using var wall = Brush.Polygon(new(0, 0), new(width, 0), new(width, -height), new(0, -height));
        canvas.Fill(wall, hall.Face == FaceKind.Open ? Palette.LacquerDeep : hall.Wall);
        for (var i = 0; i < bays; i++) Bay(canvas, hall, i * bay + 0.16f, bay - 0.32f, lit && i == bays / 2 && bays % 2 == 1, scale);
        Beam(canvas, width, height, bays, scale);
        for (var i = 0; i <= bays; i++) Column(canvas, Math.Clamp(i * bay, 0.1f, width - 0.1f), height - 0.3f, hall.Column);
        if (!lit) canvas.Fill(wall, Palette.Ink.WithAlpha(105));
        canvas.Wash(wall, new(0, -height), new(0, -height * 0.35f), Palette.Ink.WithAlpha(170), Palette.Ink.WithAlpha(0));
        canvas.Line(wall, Outline, Thin);
    }

    static void Bay(SKCanvas canvas, Hall hall, float x, float width, bool door, float scale)
    {
        var top = hall.Height - 0.75f;
        if (door) Door(canvas, x, width, top);
        else if (hall.Face == FaceKind.Lattice) Window(canvas, x, width, top, scale);
        else if (hall.Face == FaceKind.Boards && scale > 9)
            for (var board = x; board < x + width; board += 0.3f) canvas.Box(board, -top, 0.05f, top, Palette.Ink.WithAlpha(110));
    }

    static void Door(SKCanvas canvas, float x, float width, float top)
    {
        canvas.Box(x, -top, width, top, Palette.LacquerDeep);
        using var opening = Brush.Polygon(new(x + width * 0.2f, 0), new(x + width * 0.8f, 0),
            new(x + width * 0.8f, -top * 0.92f), new(x + width * 0.2f, -top * 0.92f));
        canvas.Wash(opening, new(0, -top), new(0, 0), Palette.Mix(Palette.Gold, Palette.Cinnabar, 0.3f), Palette.GoldLight);
    }

    /// <summary>A paper window with light behind it, like a puppet screen.</summary>
    static void Window(SKCanvas canvas, float x, float width, float top, float scale)
    {
        var (sill, high) = (top * 0.34f, top * 0.62f);
        using var paper = Brush.Polygon(new(x, -sill), new(x + width, -sill), new(x + width, -sill - high), new(x, -sill - high));
        canvas.Wash(paper, new(0, -sill - high), new(0, -sill), Palette.Mix(Palette.Gold, Palette.Wood, 0.35f), Palette.GoldLight);
        canvas.Line(paper, Palette.LacquerDeep, 0.08f);
        if (scale < 10) return;
        var bars = Math.Max(2, (int)(width / 0.28f));
        for (var i = 1; i < bars; i++) canvas.Box(x + width * i / bars - 0.02f, -sill - high, 0.045f, high, Palette.Lacquer);
        canvas.Box(x, -sill - high * 0.3f, width, 0.05f, Palette.Lacquer);
        canvas.Box(x, -sill - high * 0.75f, width, 0.05f, Palette.Lacquer);
    }

    /// <summary>The painted beam and the brackets that carry the eave.</summary>
    static void Beam(SKCanvas canvas, float width, float height, int bays, float scale)
    {
        canvas.Box(0, -height, width, 0.34f, Palette.LacquerDeep);
        canvas.Box(0, -height + 0.34f, width, 0.32f, Pigment.Azurite);
        canvas.Box(0, -height + 0.62f, width, 0.06f, Palette.Gold);
        if (scale < 8) return;
        var count = bays * 3;
        for (var i = 0; i < count; i++)
        {
            var x = width * (i + 0.5f) / count;
            using var bracket = Brush.Polygon(new(x - 0.2f, -height), new(x + 0.2f, -height), new(x + 0.08f, -height + 0.32f), new(x - 0.08f, -height + 0.32f));
            canvas.Fill(bracket, i % 2 == 0 ? Pigment.Malachite : Palette.Gold);
            canvas.Box(x - 0.12f, -height + 0.42f, 0.24f, 0.12f, Palette.Gold);
        }
    }

    static void Column(SKCanvas canvas, float x, float height, SKColor colour)
    {
        canvas.Box(x - 0.15f, -height, 0.3f, height, Palette.Dark(colour, 0.35f));
        canvas.Box(x - 0.11f, -height, 0.16f, height, colour);
        canvas.Box(x - 0.07f, -height, 0.05f, height, Palette.Light(colour, 0.35f));
        canvas.Box(x - 0.18f, -0.14f, 0.36f, 0.14f, Pigment.Stone);
    }

    /// <summary>A stone terrace with steps to the front and, if asked, a balustrade.</summary>
    public static void Terrace(SKCanvas canvas, Oblique view, float width, float depth, float height, SKColor stone, bool rail = false)
    {
        var stair = MathF.Max(1.9f, width * 0.2f);
        Block(canvas, view, -width / 2, -depth / 2, 0, width, depth, height, stone);
        canvas.On(view.Front(-width / 2, depth / 2), () => Moulding(canvas, width, height, stone));
        canvas.On(view.Side(width / 2, depth / 2), () => Moulding(canvas, depth, height, Palette.Dark(stone, 0.35f)));
        if (rail)
        {
            canvas.On(view.Side(width / 2, depth / 2, height), () => RailFace(canvas, depth, Palette.Dark(stone, 0.25f), 0));
            canvas.On(view.Front(-width / 2, depth / 2, height), () => RailFace(canvas, width, Palette.Light(stone, 0.25f), stair));
        }
        var steps = Math.Max(3, (int)(height / 0.24f));
        for (var i = steps - 1; i >= 0; i--)
            Block(canvas, view, -stair / 2, depth / 2, 0, stair, 0.3f * (steps - i), height * (i + 1) / (steps + 1f), stone);
    }

    /// <summary>A light lip, a shadow under it and carved panels.</summary>
    static void Moulding(SKCanvas canvas, float width, float height, SKColor stone)
    {
        canvas.Box(0, -height, width, 0.14f, Palette.Light(stone, 0.4f));
        canvas.Box(0, -height + 0.14f, width, 0.07f, Palette.Ink.WithAlpha(90));
        var count = (int)(width / 1.1f);
        for (var i = 0; i < count; i++)
            canvas.Box(width * (i + 0.12f) / count, -height * 0.62f, width / count * 0.76f, height * 0.4f, Palette.Ink.WithAlpha(26));
    }

    /// <summary>Posts and panels of a balustrade, with a gap in the middle for the steps.</summary>
    static void RailFace(SKCanvas canvas, float width, SKColor stone, float gap)
    {
        var posts = (int)(width / 0.7f);
        bool IsOpen(float x) => MathF.Abs(x - width / 2) < gap / 2;
        for (var i = 0; i <= posts; i++)
        {
            var (x, next) = (width * i / posts, width * (i + 1) / posts);
            if (IsOpen(x)) continue;
            if (i < posts && !IsOpen(next)) canvas.Box(x, -0.42f, next - x, 0.34f, Palette.Dark(stone, 0.12f));
            canvas.Box(x - 0.08f, -0.62f, 0.16f, 0.62f, Palette.Ink.WithAlpha(150));
            canvas.Box(x - 0.06f, -0.6f, 0.1f, 0.6f, stone);
        }
    }

    public static void Roof(SKCanvas canvas, Oblique view, RoofForm form, RoofCoat coat)
    {
        PaintFarSlope(canvas, view, coat, Slope(form, view, -1, true));
        if (form.Gable < 1) PaintFarSlope(canvas, view, coat, Slope(form, view, -1, false));
        var spacing = MathF.Max(0.3f, 3.2f / view.Scale);
        if (form.Gable < 1) PaintSlope(canvas, view, coat, Slope(form, view, 1, false), ShortRows(form, view, spacing), 0.3f);
        if (form.Gable > 0) PaintGable(canvas, view, form, coat);
        PaintSlope(canvas, view, coat, Slope(form, view, 1, true), LongRows(form, view, spacing), 0);
        PaintRidges(canvas, view, form, coat);
    }

    const int Steps = 8;

    /// <summary>The width of an ink outline, in units.</summary>
    public const float Thin = 0.042f;

    static SKPoint[] Slope(RoofForm form, Oblique view, int side, bool isLong)
    {
        var points = new List<SKPoint>();
        var start = isLong ? 0 : form.Gable;
        SKPoint Point(float across, float down) => view.At(isLong ? form.Long(across, down, side) : form.Short(across, down, side));
        for (var i = 0; i <= Steps; i++) points.Add(Point(1, float.Lerp(start, 1, i / (float)Steps)));
        for (var i = 1; i < Steps * 2; i++) points.Add(Point(1 - i / (float)Steps, 1));
        for (var i = Steps; i >= 0; i--) points.Add(Point(-1, float.Lerp(start, 1, i / (float)Steps)));
        return [.. points];
    }

    static List<SKPoint[]> LongRows(RoofForm form, Oblique view, float spacing)
    {
        var rows = new List<SKPoint[]>();
        var count = Math.Max(1, (int)(form.HalfWidth / spacing));
        for (var i = -count; i <= count; i++)
        {
            var x = i * form.HalfWidth / (count + 0.5f);
            rows.Add(Row(form.LongRowStart(x), down => view.At(form.Long(form.LongAcross(x, down), down))));
        }
        return rows;
    }

    static List<SKPoint[]> ShortRows(RoofForm form, Oblique view, float spacing)
    {
        var rows = new List<SKPoint[]>();
        var count = Math.Max(1, (int)(form.HalfDepth / spacing));
        for (var i = -count; i <= count; i++)
        {
            var y = i * form.HalfDepth / (count + 0.5f);
            rows.Add(Row(form.ShortRowStart(y), down => view.At(form.Short(form.ShortAcross(y, down), down))));
        }
        return rows;
    }

    static SKPoint[] Row(float start, Func<float, SKPoint> at)
    {
        var row = new SKPoint[7];
        for (var i = 0; i < row.Length; i++) row[i] = at(float.Lerp(start, 1, i / (row.Length - 1f)));
        return row;
    }

    /// <summary>A slope that turns away from the viewer: only its rim shows.</summary>
    static void PaintFarSlope(SKCanvas canvas, Oblique view, RoofCoat coat, SKPoint[] edge)
    {
        using var shape = Brush.Polygon(edge);
        canvas.Fill(shape, Palette.Mix(coat.Tile, Palette.Ink, 0.4f));
        using var eave = Brush.OpenLine(edge.AsSpan(Steps, Steps * 2 + 1));
        canvas.Line(eave, coat.Trim, view.Scale * 0.16f);
    }

    static void PaintSlope(SKCanvas canvas, Oblique view, RoofCoat coat, SKPoint[] edge, List<SKPoint[]> rows, float shade)
    {
        var tile = Palette.Mix(coat.Tile, Palette.Ink, shade);
        var (ridge, eave, left, right) = (Middle(edge[0], edge[^1]), edge[edge.Length / 2], edge[Steps * 3], edge[Steps]);
        using var shape = Brush.Polygon(edge);
        canvas.Wash(shape, ridge, eave, Palette.Dark(tile, 0.32f), Palette.Dark(tile, 0.12f), Palette.Light(tile, 0.22f), Palette.Light(tile, 0.1f));
        PaintRows(canvas, rows, tile);
        canvas.Wash(shape, left, right, Palette.GoldLight.WithAlpha(50), Palette.Ink.WithAlpha(0), Palette.Ink.WithAlpha(76));
        canvas.Line(shape, Outline, view.Scale * Thin);
        PaintEave(canvas, view, coat, edge, shade);
    }

    /// <summary>Rows of tiles: a dark groove with a thin light beside it.</summary>
    static void PaintRows(SKCanvas canvas, List<SKPoint[]> rows, SKColor tile)
    {
        using var lines = new SKPathBuilder();
        foreach (var row in rows) lines.AddPoly(row, false);
        using var grooves = lines.Detach();
        var middle = rows.Count / 2;
        var gap = SKPoint.Distance(rows[middle][^1], rows[middle - 1][^1]);
        using var paint = Brush.Nib(Palette.Mix(tile, Palette.Ink, 0.5f).WithAlpha(190), gap * 0.42f);
        paint.StrokeJoin = SKStrokeJoin.Bevel;
        canvas.DrawPath(grooves, paint);
        canvas.Save();
        canvas.Translate(-gap * 0.36f, 0);
        (paint.Color, paint.StrokeWidth) = (Palette.Light(tile, 0.35f).WithAlpha(170), gap * 0.16f);
        canvas.DrawPath(grooves, paint);
        canvas.Restore();
    }

    static void PaintEave(SKCanvas canvas, Oblique view, RoofCoat coat, SKPoint[] edge, float shade)
    {
        using var line = Brush.OpenLine(edge.AsSpan(Steps, Steps * 2 + 1));
        canvas.Save();
        canvas.Translate(0, view.Scale * 0.08f);
        canvas.Line(line, coat.Trim, view.Scale * 0.2f);
        canvas.Restore();
        canvas.Line(line, Palette.Mix(coat.Ridge, Palette.Ink, shade), view.Scale * 0.09f);
    }

    static void PaintGable(SKCanvas canvas, Oblique view, RoofForm form, RoofCoat coat)
    {
        var edge = new List<SKPoint>();
        for (var i = 0; i <= Steps; i++) edge.Add(view.At(form.Long(1, form.Gable * (1 - i / (float)Steps))));
        for (var i = 1; i <= Steps; i++) edge.Add(view.At(form.Long(1, form.Gable * i / Steps, -1)));
        using var shape = Brush.Polygon(edge.ToArray());
        canvas.Fill(shape, Palette.Mix(Palette.Cinnabar, Palette.Ink, 0.45f));
        canvas.Line(shape, coat.Ridge, view.Scale * 0.14f);
        canvas.Line(shape, Outline, view.Scale * Thin);
    }

    static void PaintRidges(SKCanvas canvas, Oblique view, RoofForm form, RoofCoat coat)
    {
        foreach (var (across, side) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
            RidgeLine(canvas, view, HipLine(form, view, across, side), 0.19f, coat.Ridge);
        if (form.Ridge < 0.3f) { Knob(canvas, view.At(form.Long(0, 0)), view.Scale * 0.34f, coat.Ridge); return; }
        Ribbon(canvas, view, form.Long(-1, 0), form.Long(1, 0), 0.42f, coat.Ridge);
        Finial(canvas, view, form.Long(-1, 0), 1, coat);
        Finial(canvas, view, form.Long(1, 0), -1, coat);
    }

    static SKPoint[] HipLine(RoofForm form, Oblique view, int across, int side)
    {
        var line = Row(0, down => view.At(form.Long(across, down, side)));
        if (form.Gable >= 1) return line;
        var (tip, before) = (line[^1], line[^2]);
        return [.. line, tip + new SKPoint((tip.X - before.X) * 0.12f, -view.Scale * 0.22f * form.Lift / 0.5f)];
    }

    /// <summary>A ridge of tiles laid along a line: a dark foot and a light back.</summary>
    static void RidgeLine(SKCanvas canvas, Oblique view, SKPoint[] foot, float width, SKColor colour)
    {
        using var line = Brush.OpenLine(foot);
        var wide = width * view.Scale;
        canvas.Line(line, Outline, wide * 1.35f);
        canvas.Save();
        canvas.Translate(0, -wide * 0.18f);
        canvas.Line(line, Palette.Dark(colour, 0.12f), wide * 0.9f);
        canvas.Translate(-wide * 0.08f, -wide * 0.2f);
        canvas.Line(line, Palette.Light(colour, 0.3f), wide * 0.3f);
        canvas.Restore();
    }

    /// <summary>The main ridge: a low wall of tiles with a light upper edge.</summary>
    static void Ribbon(SKCanvas canvas, Oblique view, Vector3 from, Vector3 to, float height, SKColor colour)
    {
        var up = new Vector3(0, 0, height);
        using var shape = Brush.Polygon(view.At(from), view.At(to), view.At(to + up), view.At(from + up));
        canvas.Fill(shape, Palette.Dark(colour, 0.2f));
        canvas.Line(shape, Outline, view.Scale * Thin);
        canvas.Line(view.At(from + up * 0.45f), view.At(to + up * 0.45f), Palette.Dark(colour, 0.45f), view.Scale * 0.05f);
        canvas.Line(view.At(from + up), view.At(to + up), Palette.Light(colour, 0.3f), view.Scale * 0.11f);
    }

    /// <summary>The curled fish tail at the end of a main ridge.</summary>
    static void Finial(SKCanvas canvas, Oblique view, Vector3 at, int inward, RoofCoat coat)
    {
        if (coat.Straw) return;
        using var outline = new SKPathBuilder();
        outline.MoveTo(-0.16f, 0.05f);
        outline.CubicTo(-0.34f, -0.5f, -0.3f, -1f, 0.22f, -1.12f);
        outline.CubicTo(0.1f, -0.92f, 0.16f, -0.8f, 0.42f, -0.72f);
        outline.CubicTo(0.3f, -0.5f, 0.5f, -0.3f, 0.62f, 0.05f);
        outline.Close();
        using var shape = outline.Detach();
        canvas.On(view.Front(at.X, at.Y, at.Z), () =>
        {
            canvas.Scale(inward, 1);
            canvas.Wash(shape, new SKPoint(-0.3f, -1), new SKPoint(0.5f, 0), Palette.Light(coat.Ridge, 0.25f), Palette.Dark(coat.Ridge, 0.3f));
            canvas.Line(shape, Outline, 0.06f);
        });
    }

    public static void Knob(SKCanvas canvas, SKPoint at, float size, SKColor colour)
    {
        canvas.Dot(at.X, at.Y - size * 0.7f, size * 1.15f, Outline);
        canvas.Dot(at.X, at.Y - size * 0.7f, size, colour);
        canvas.Dot(at.X, at.Y - size * 1.9f, size * 0.6f, colour);
        canvas.Dot(at.X - size * 0.3f, at.Y - size, size * 0.35f, Palette.Light(colour, 0.5f));
    }

    static SKPoint Middle(SKPoint a, SKPoint b) => new((a.X + b.X) / 2, (a.Y + b.Y) / 2);
}
