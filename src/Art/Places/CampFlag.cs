using System.Numerics;
using SkiaSharp;

namespace Art;

/// <summary>A camp flag of real cloth: it hangs on its pole, waves in the wind and can be seen from every side.</summary>
public sealed class CampFlag : IDisposable
{
    /// <summary>What is sewn on, each step keeping what came before it; camps' flags have the flames without the rest.</summary>
    public enum Finery { Plain, Tassel, GoldHem, Streamers, Clouds, Flames, Pearls, Dragon, Camp }

    static readonly string[] Names = ["群", "魏", "蜀", "吴"];
    const int Face = 256, Columns = 18, Rows = 8;
    const float Long = 3.9f, Tall = 4.1f;

    readonly SKImage face;
    readonly SKColor cloth;
    readonly Finery finery;

    public CampFlag(int camp) : this(Palette.Camp[camp], Names[camp]) { }

    public CampFlag(SKColor cloth, string text, Finery finery = Finery.Camp)
    {
        (this.cloth, this.finery) = (cloth, finery);
        face = PaintFace(text);
    }

    public void Dispose() => face.Dispose();

    bool Has(Finery piece) => finery == Finery.Camp ? piece is Finery.GoldHem or Finery.Flames : finery >= piece;

    /// <summary>Paints the flag with its foot at the origin of the view; yaw turns it around the pole, time moves the wind.</summary>
    public void Paint(SKCanvas canvas, Oblique view, float height, float yaw, float time, bool shadow = true)
    {
        var (sin, cos) = MathF.SinCos(yaw);
        if (shadow) Shadow(canvas, view, height, (along, down) => OnCloth(along, down, height, sin, cos, time));
        var behind = sin < 0;
        if (behind) Cloth();
        Pole(canvas, view, height);
        if (Has(Finery.Streamers)) Streamers(canvas, view, height, sin, cos, time);
        if (!behind) Cloth();
        if (Has(Finery.Tassel)) Tassel(canvas, view, height, time);

        void Cloth()
        {
            Vector3 Point(float along, float down) => OnCloth(along, down, height, sin, cos, time);
            if (Has(Finery.Flames)) Teeth(canvas, view, Point);
            Weave(canvas, view, Point, sin, cos, time);
            Hem(canvas, view, Point, Has(Finery.GoldHem) ? Palette.Gold : Palette.Dark(cloth, 0.3f));
            if (Has(Finery.Pearls)) Pearls(canvas, view, Point);
        }
    }

    /// <summary>A point of the cloth: along from the pole (0 to 1), down from the upper edge (0 to 1).</summary>
    static Vector3 OnCloth(float along, float down, float height, float sin, float cos, float time)
    {
        var wave = Wave(along, down, time);
        var reach = along * Long * (1 - 0.06f * along);
        return new Vector3(reach * cos - wave * sin, reach * sin + wave * cos, height - 0.35f - down * Tall - 0.45f * along * along + 0.1f * wave);
    }

    static float Wave(float along, float down, float time) =>
        0.5f * MathF.Pow(along, 0.8f) * MathF.Sin(MathF.Tau * (along * 1.15f - time + down * 0.14f))
            + 0.12f * along * MathF.Sin(MathF.Tau * (along * 2.6f - 2 * time + 0.3f));

    void Weave(SKCanvas canvas, Oblique view, Func<float, float, Vector3> point, float sin, float cos, float time)
    {
        var positions = new SKPoint[(Columns + 1) * (Rows + 1)];
        var textures = new SKPoint[positions.Length];
        var colours = new SKColor[positions.Length];
        for (var i = 0; i <= Columns; i++)
            for (var j = 0; j <= Rows; j++)
            {
                var (along, down, at) = (i / (float)Columns, j / (float)Rows, i * (Rows + 1) + j);
                positions[at] = view.At(point(along, down));
                textures[at] = new SKPoint(along * Face, down * Face);
                var fold = (Wave(along + 0.02f, down, time) - Wave(along - 0.02f, down, time)) / 0.04f / Long;
                var light = (byte)Math.Clamp(222 - 95 * fold * MathF.Sign(cos == 0 ? 1 : cos) + 12 * sin, 120, 255);
                colours[at] = new SKColor(light, light, (byte)(light * 0.97f));
            }
        using var shader = face.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawVertices(SKVertexMode.Triangles, positions, textures, colours, SKBlendMode.Modulate, Triangles(point), paint);
    }

    /// <summary>The cloth in strips, the farthest first, so that near folds hide far ones.</summary>
    static ushort[] Triangles(Func<float, float, Vector3> point)
    {
        var order = Enumerable.Range(0, Columns).OrderBy(i => point((i + 0.5f) / Columns, 0.5f).Y);
        var corners = new List<ushort>(Columns * Rows * 6);
        foreach (var i in order)
            for (var j = 0; j < Rows; j++)
            {
                var (a, b) = (i * (Rows + 1) + j, (i + 1) * (Rows + 1) + j);
                foreach (var corner in new[] { a, b, a + 1, b, b + 1, a + 1 }) corners.Add((ushort)corner);
            }
        return [.. corners];
    }

    /// <summary>The flame-shaped border along the free edges.</summary>
    static void Teeth(SKCanvas canvas, Oblique view, Func<float, float, Vector3> point)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 7; i++)
        {
            var (from, to) = (i / 7f, (i + 1) / 7f);
            outline.AddPoly([view.At(point(0.98f, from)), view.At(point(1.13f, from + 0.1f)), view.At(point(0.98f, to))], true);
            outline.AddPoly([view.At(point(from, 0.98f)), view.At(point(from + 0.1f, 1.12f)), view.At(point(to, 0.98f))], true);
        }
        using var teeth = outline.Detach();
        canvas.Line(teeth, Carpentry.Outline, view.Scale * 0.09f);
        canvas.Fill(teeth, Palette.Mix(Palette.Gold, Palette.Cinnabar, 0.15f));
    }

    static void Hem(SKCanvas canvas, Oblique view, Func<float, float, Vector3> point, SKColor colour)
    {
        var edge = new List<SKPoint>();
        for (var i = 0; i <= Columns; i++) edge.Add(view.At(point(i / (float)Columns, 0)));
        for (var j = 1; j <= Rows; j++) edge.Add(view.At(point(1, j / (float)Rows)));
        for (var i = Columns - 1; i >= 0; i--) edge.Add(view.At(point(i / (float)Columns, 1)));
        using var hem = Brush.Polygon(edge.ToArray());
        canvas.Line(hem, Carpentry.Outline, view.Scale * 0.09f);
        canvas.Line(hem, colour, view.Scale * 0.05f);
    }

    /// <summary>Strings of pearls that hang from the lower edge and the free corner.</summary>
    static void Pearls(SKCanvas canvas, Oblique view, Func<float, float, Vector3> point)
    {
        for (var i = 1; i <= 7; i++)
        {
            var from = view.At(point(i / 7f, 1));
            var length = view.Scale * (i == 7 ? 1.5f : 0.75f);
            canvas.Line(from, new SKPoint(from.X, from.Y + length), Palette.Cinnabar, view.Scale * 0.07f);
            for (var bead = 1; bead <= (i == 7 ? 4 : 2); bead++)
            {
                var y = from.Y + length * bead / (i == 7 ? 4 : 2);
                canvas.Dot(from.X, y, view.Scale * 0.15f, Carpentry.Outline);
                canvas.Dot(from.X, y, view.Scale * 0.11f, Palette.Mix(Palette.GoldLight, SKColors.White, 0.5f));
            }
        }
    }

    /// <summary>Two long ribbons that fly from the head of the pole.</summary>
    static void Streamers(SKCanvas canvas, Oblique view, float height, float sin, float cos, float time)
    {
        const int joints = 16;
        foreach (var (lag, colour) in (ReadOnlySpan<(float, SKColor)>)[(0.35f, Palette.Gold), (0, Palette.Cinnabar)])
        {
            var (upper, lower) = (new SKPoint[joints + 1], new SKPoint[joints + 1]);
            for (var i = 0; i <= joints; i++)
            {
                var along = i / (float)joints;
                var (wave, reach) = (0.5f * along * MathF.Sin(MathF.Tau * (along * 1.6f - time + lag)), along * Long * 1.25f);
                var at = new Vector3(reach * cos - wave * sin, reach * sin + wave * cos, height + 0.25f - lag + 0.35f * wave - 0.3f * along * along);
                (upper[i], lower[i]) = (view.At(at), view.At(at - new Vector3(0, 0, 0.34f * (1 - 0.6f * along))));
            }
            using var ribbon = Brush.Polygon([.. upper, .. lower.Reverse()]);
            canvas.Line(ribbon, Carpentry.Outline, view.Scale * 0.07f);
            canvas.Fill(ribbon, colour);
        }
    }

    /// <summary>Red horsehair below the blade.</summary>
    static void Tassel(SKCanvas canvas, Oblique view, float height, float time)
    {
        var top = view.At(0, 0, height + 0.3f);
        var size = view.Scale * 0.32f;
        var sway = MathF.Sin(MathF.Tau * time) * size * 0.25f;
        using var hair = Brush.Polygon(top + new SKPoint(-size * 0.5f, 0), top + new SKPoint(size * 0.5f, 0),
            top + new SKPoint(size * 1.2f + sway, size * 2.4f), top + new SKPoint(sway, size * 2.9f), top + new SKPoint(-size * 1.2f + sway, size * 2.4f));
        canvas.Line(hair, Carpentry.Outline, size * 0.3f);
        canvas.Fill(hair, Palette.Cinnabar);
        canvas.Dot(top.X, top.Y, size * 0.62f, Palette.GoldLight);
    }

    static void Pole(SKCanvas canvas, Oblique view, float height)
    {
        Carpentry.Post(canvas, view, height + 0.3f, Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.3f), 0.2f);
        var top = view.At(0, 0, height + 0.3f);
        var size = view.Scale * 0.3f;
        using var blade = Brush.Polygon(top + new SKPoint(-size * 0.6f, 0), top + new SKPoint(0, -size * 2.6f),
            top + new SKPoint(size * 0.6f, 0), top + new SKPoint(0, size * 0.5f));
        canvas.Line(blade, Carpentry.Outline, size * 0.3f);
        canvas.Fill(blade, Palette.GoldLight);
        canvas.Dot(top.X, top.Y + size * 0.5f, size * 0.6f, Palette.Cinnabar);
    }

    /// <summary>The sun lays pole and cloth on the ground.</summary>
    static void Shadow(SKCanvas canvas, Oblique view, float height, Func<float, float, Vector3> point)
    {
        SKPoint Fall(Vector3 p) => view.At(p.X + p.Z * 0.5f, p.Y - p.Z * 0.22f);
        var edge = new List<SKPoint>();
        for (var i = 0; i <= 8; i++) edge.Add(Fall(point(i / 8f, 0)));
        for (var i = 8; i >= 0; i--) edge.Add(Fall(point(i / 8f, 1)));
        using var cloth = Brush.Polygon(edge.ToArray());
        canvas.Fill(cloth, Palette.Night.WithAlpha(80));
        canvas.Line(view.At(0, 0), Fall(new Vector3(0, 0, height)), Palette.Night.WithAlpha(80), view.Scale * 0.2f);
    }

    SKImage PaintFace(string text)
    {
        var cloth = Palette.Light(this.cloth, 0.08f);
        using var surface = SKSurface.Create(new SKImageInfo(Face, Face, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Clear(cloth);
        var border = Has(Finery.Clouds) ? Palette.Dark(Palette.Cinnabar, 0.25f) : Palette.Dark(cloth, 0.45f);
        if (Has(Finery.GoldHem))
        {
            canvas.Box(0, 0, Face, Face * 0.1f, border);
            canvas.Box(0, Face * 0.9f, Face, Face * 0.1f, border);
            canvas.Box(Face * 0.9f, 0, Face * 0.1f, Face, border);
            using var frame = Brush.Polygon(new(0, Face * 0.1f), new(Face * 0.9f, Face * 0.1f), new(Face * 0.9f, Face * 0.9f), new(0, Face * 0.9f));
            canvas.Line(frame, Palette.Gold, Face * 0.018f);
        }
        if (Has(Finery.Clouds)) Clouds(canvas, Palette.GoldLight.WithAlpha(150));
        if (Has(Finery.Dragon)) Dragon(canvas);
        var middle = new SKPoint(Face * 0.46f, Face * 0.5f);
        Ink.Write(canvas, text, middle, Face * 0.66f, Palette.Dark(cloth, 0.6f), edge: Palette.Dark(cloth, 0.6f), edgeWidth: Face * 0.08f);
        Ink.Write(canvas, text, middle, Face * 0.66f, Palette.GoldLight, edge: Palette.GoldLight, edgeWidth: Face * 0.026f);
        PlaceBrush.Grain(canvas, SKRect.Create(0, 0, Face, Face), 1);
        return surface.Snapshot();
    }

    /// <summary>Curls of cloud in the corners.</summary>
    static void Clouds(SKCanvas canvas, SKColor colour)
    {
        foreach (var (x, y, side) in (ReadOnlySpan<(float, float, int)>)[(0.14f, 0.22f, 1), (0.78f, 0.22f, -1), (0.14f, 0.8f, 1), (0.78f, 0.8f, -1)])
            for (var i = 0; i < 3; i++)
            {
                using var curl = new SKPathBuilder();
                var (centre, size) = (new SKPoint((x + i * 0.065f * side) * Face, (y + (i == 1 ? -0.035f : 0.015f)) * Face), Face * 0.045f);
                for (var step = 0; step <= 20; step++)
                {
                    var (turn, reach) = (step / 20f * MathF.Tau * 1.4f * side, size * (1 - step / 26f));
                    var at = centre + new SKPoint(-MathF.Cos(turn) * reach * side, -MathF.Sin(turn) * reach * side);
                    if (step == 0) curl.MoveTo(at);
                    else curl.LineTo(at);
                }
                using var line = curl.Detach();
                canvas.Line(line, colour, Face * 0.014f);
            }
    }

    /// <summary>A dragon that bites its tail around the character.</summary>
    static void Dragon(SKCanvas canvas)
    {
        const int joints = 64;
        var middle = new SKPoint(Face * 0.46f, Face * 0.5f);
        SKPoint At(float t, float reach) => middle + new SKPoint(MathF.Cos(t * MathF.Tau - 1.1f) * reach, MathF.Sin(t * MathF.Tau - 1.1f) * reach);
        for (var i = 0; i < joints; i++)
        {
            var t = i / (float)joints;
            var thick = Face * (0.012f + 0.026f * MathF.Sin(MathF.PI * MathF.Min(1, t * 1.05f + 0.1f)));
            var at = At(t * 0.94f, Face * (0.35f + 0.012f * MathF.Sin(t * 40)));
            if (i % 3 == 0) canvas.Line(at, At(t * 0.94f, Face * 0.41f), Palette.Cinnabar, Face * 0.016f);
            canvas.Dot(at.X, at.Y, thick + Face * 0.007f, Palette.Dark(Palette.Cinnabar, 0.5f));
            canvas.Dot(at.X, at.Y, thick, i % 2 == 0 ? Palette.GoldLight : Palette.Gold);
        }
        var head = At(0.95f, Face * 0.35f);
        canvas.Dot(head.X, head.Y, Face * 0.05f, Palette.Dark(Palette.Cinnabar, 0.5f));
        canvas.Dot(head.X, head.Y, Face * 0.042f, Palette.GoldLight);
        canvas.Dot(head.X + Face * 0.01f, head.Y - Face * 0.012f, Face * 0.012f, Palette.Cinnabar);
    }
}
