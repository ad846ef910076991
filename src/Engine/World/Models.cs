using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Draws things that can be seen from every side, such as flags: the program hands in who knows how they look.</summary>
public abstract class ModelArt
{
    public static ModelArt? Current { get; set; }

    /// <summary>
    /// Draws a thing that stands on the origin, so many units of the canvas high, turned by so many radians about its upright. False while it
    /// is still being made.
    /// </summary>
    public abstract bool Draw(SKCanvas canvas, string name, float height, float turn, float time);

    /// <summary>The same thing as seen from its usual side, in pictures painted ahead; none when it has to be drawn.</summary>
    public virtual FilmStrip? Film(string name) => null;
}

/// <summary>The pictures of something that moves in a circle, all on one image. Foot and height are pixels of a picture.</summary>
public sealed record FilmStrip(LazyImage Image, SKRect[] Frames, Vector2 Foot, float Height, float Seconds)
{
    public void Draw(Canvas canvas, string name, Vector2 at, float height, float time, SKColor tint)
    {
        var moment = (int)(time / Seconds * Frames.Length) % Frames.Length;
        var (scale, own) = (height / Height, canvas.Stretch);
        var posture = new Posture(name, "", moment, 0, (int)MathF.Round(height * own));
        if (FigureSheet.Here.Draw(canvas, posture, at, own, false, tint)) return;
        var grow = posture.Pixels / Height;
        var part = new BatchPart(Frames[moment], Matrix3x2.CreateScale(grow) * Matrix3x2.CreateTranslation(-Foot * grow), SKColors.White);
        FigureSheet.Here.Learn(posture, Image, new(in part));
        part = new BatchPart(Frames[moment], Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(at - Foot * scale), tint);
        canvas.DrawBatch(Image, new(in part));
    }
}

/// <summary>A thing in the world that shows the side its node is turned to.</summary>
public sealed class Model : Scenic
{
    static float s_begin;

    float _time = s_begin = (s_begin + 0.37f) % 1; // not all in step

    public string Name { get; set; } = "";

    /// <summary>In the node's units.</summary>
    public float Height { get; set; } = 2;

    /// <summary>Always shows its usual side, as flags do that fly in one wind.</summary>
    public bool Steady { get; set; }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        _time += seconds;
        Stir();
    }

    protected internal override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        if (ModelArt.Current is not { } art) return;
        var height = Height * Node.LossyScale.Y * camera.Scale;
        if (Steady && art.Film(Name) is { } film)
        {
            film.Draw(canvas, Name, place.Translation, height, _time, (SKColor)Color);
            return;
        }
        var front = Vector3.TransformNormal(Vector3.UnitX, Node.World);
        canvas.PushMatrix(Matrix3x2.CreateTranslation(place.Translation));
        canvas.Incomplete |= !art.Draw(canvas.Skia, Name, height, MathF.Atan2(front.Z, front.X), _time);
        canvas.Pop();
    }
}

/// <summary>The dark spot that lies under whoever stands on the ground.</summary>
public sealed class Shadow : Scenic
{
    static readonly ImagePart s_spot = new(new LazyImage(Paint(), "shadow"));

    public Shadow() => Order = -1;

    public Vector2 Size { get; set; } = new(1, 0.45f);

    static SKImage Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        SKColor[] colours = [new(20, 16, 12, 130), new(20, 16, 12, 90), new(20, 16, 12, 0)];
        using var paint = new SKPaint { Shader = SKShader.CreateRadialGradient(new(32, 32), 32, colours, [0, 0.6f, 1], SKShaderTileMode.Clamp) };
        surface.Canvas.DrawPaint(paint);
        return surface.Snapshot();
    }

    protected internal override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        var (half, at) = (Size * Node.LossyScale.X * camera.Scale / 2, place.Translation);
        canvas.DrawSprite(s_spot, new SKRect(at.X - half.X, at.Y - half.Y, at.X + half.X, at.Y + half.Y));
    }
}
