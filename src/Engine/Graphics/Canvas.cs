using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// What widgets and world draw on. y points down; units are design units unless a matrix says otherwise. Matrices, clips,
/// alpha and blending are pushed and popped in one stack.
/// </summary>
public sealed partial class Canvas
{
    enum Change : byte { State, Clip, SoftClip }

    record struct Entry(Change Change, Matrix3x2 Matrix, float Alpha, bool Additive, SKRect Clip, Vector2 Softness);

    readonly SKSurface _surface;
    readonly GraphicsDevice _device;
    readonly SKCanvas _canvas;
    readonly SKPaint _paint = new() { IsAntialias = true };
    readonly Stack<Entry> _stack = new();
    Matrix3x2 _matrix = Matrix3x2.Identity, _skiaMatrix = Matrix3x2.Identity;
    float _alpha = 1;
    bool _additive;

    internal Canvas(SKSurface surface, GraphicsDevice device)
    {
        (_surface, _device) = (surface, device);
        _canvas = surface.Canvas;
    }

    /// <summary>The canvas underneath, in the current place and clip, for what has no call here.</summary>
    public SKCanvas Skia
    {
        get
        {
            Flush();
            if (_skiaMatrix != _matrix) _canvas.SetMatrix(ToSkia(_skiaMatrix = _matrix));
            return _canvas;
        }
    }

    /// <summary>An image as Skia draws it here; nothing while it is on its way.</summary>
    public SKImage? Find(LazyImage image)
    {
        var found = image.On(_device);
        Incomplete |= found == null;
        return found;
    }

    internal GraphicsDevice Device => _device;
    public Matrix3x2 Matrix => _matrix;

    /// <summary>Set when something could not be drawn yet because its image is on its way: draw again soon.</summary>
    public bool Incomplete { get; internal set; }

    /// <summary>Counts the pictures that were begun.</summary>
    internal long Frame { get; private set; }

    /// <summary>The last picture is still there: only what changed has to be drawn, and noted with <see cref="Renew(SKRect)"/>.</summary>
    internal bool Kept { get; private set; }

    /// <summary>The places that were drawn anew, in pixels, since the picture was shown last.</summary>
    internal List<SKRectI> Renewed { get; } = [];

    readonly SKPaint _edge = new() { Style = SKPaintStyle.Stroke, StrokeWidth = 4 };

    /// <param name="around">The ground beside a picture that doesn't fill the surface, and of a line around it.</param>
    internal void Begin(SKColor background, in Matrix3x2 matrix, SKRect clip, SKColor? around = null, SKColor edge = default)
    {
        Frame++;
        Kept = false;
        _canvas.RestoreToCount(1);
        _canvas.ResetMatrix();
        _canvas.Clear(around ?? background);
        if (edge.Alpha > 0)
        {
            _edge.Color = edge;
            var (corner, end) = (Vector2.Transform(new(clip.Left, clip.Top), matrix), Vector2.Transform(new(clip.Right, clip.Bottom), matrix));
            _canvas.DrawRect(new(corner.X, corner.Y, end.X, end.Y), _edge);
        }
        _canvas.Save();
        (_matrix, _skiaMatrix, _alpha, _additive, Incomplete) = (matrix, Matrix3x2.Identity, 1, false, false);
        Skia.ClipRect(clip);
        if (around != null) _canvas.Clear(background);
    }

    /// <summary>Goes on from the last picture.</summary>
    internal void Continue(in Matrix3x2 matrix, SKRect clip)
    {
        Frame++;
        Kept = true;
        Start(matrix, clip);
    }

    /// <summary>Gives up what was kept.</summary>
    internal void Renew()
    {
        Kept = false;
        Skia.Clear(SKColors.Black);
    }

    /// <summary>Limits drawing to a place of the kept picture that is to be drawn anew, until the next pop.</summary>
    internal void Renew(SKRect place)
    {
        PushClip(place);
        Renewed.Add(_canvas.DeviceClipBounds);
    }

    /// <summary>Starts anew in a part of the picture and keeps the rest.</summary>
    internal void BeginPart(in Matrix3x2 matrix, SKRect clip)
    {
        Start(matrix, clip);
        _canvas.Clear(SKColors.Transparent);
    }

    void Start(in Matrix3x2 matrix, SKRect clip)
    {
        _canvas.RestoreToCount(1);
        _canvas.ResetMatrix();
        _canvas.Save();
        (_matrix, _skiaMatrix, _alpha, _additive, Incomplete) = (matrix, Matrix3x2.Identity, 1, false, false);
        Skia.ClipRect(clip);
    }

    internal void End()
    {
        EndPart();
        _canvas.Flush();
    }

    /// <summary>More parts follow. The card gets them all at once, as each errand costs it as much as a whole picture.</summary>
    internal void EndPart()
    {
        while (_stack.Count > 0) Pop();
        Flush();
        _picturePaint.Shader = null; // else a surface that is drawn on again would first copy the picture that was taken of it
        _canvas.RestoreToCount(1);
    }

    // ---- state ------------------------------------------------------------------------------------------------

    public void PushMatrix(in Matrix3x2 matrix)
    {
        Push();
        _matrix = matrix * _matrix;
    }

    /// <summary>The place of a node, whose y points up, with y pointing down, seen from the front.</summary>
    public static Matrix3x2 Place(in Matrix4x4 world) => new(world.M11, -world.M12, -world.M21, world.M22, world.M41, -world.M42);

    public void PushAlpha(float alpha)
    {
        Push();
        _alpha *= Math.Clamp(alpha, 0, 1);
    }

    /// <summary>Adds light instead of covering.</summary>
    public void PushAdditive()
    {
        Push();
        _additive = true;
    }

    /// <summary>Limits drawing to a rectangle, which fades out towards its sides over the given widths.</summary>
    public void PushClip(SKRect clip, Vector2 softness = default)
    {
        var canvas = Skia;
        _stack.Push(new Entry(softness == default ? Change.Clip : Change.SoftClip, _matrix, _alpha, _additive, clip, softness));
        canvas.Save();
        canvas.ClipRect(clip, SKClipOperation.Intersect, _matrix.M12 != 0 || _matrix.M21 != 0);
        if (softness != default) canvas.SaveLayer(clip, null);
    }

    void Push() => _stack.Push(new Entry(Change.State, _matrix, _alpha, _additive, default, default));

    /// <summary>Undoes the last push.</summary>
    public void Pop()
    {
        var last = _stack.Pop();
        (_matrix, _alpha, _additive) = (last.Matrix, last.Alpha, last.Additive);
        if (last.Change is not (Change.Clip or Change.SoftClip)) return;
        var canvas = Skia;
        if (last.Change == Change.SoftClip)
        {
            FadeSides(last.Clip, last.Softness);
            canvas.Restore();
        }
        canvas.Restore(); // also the matrix, which was this one when the clip began
    }

    static readonly SKPaint s_fade = new() { Color = SKColors.White, BlendMode = SKBlendMode.DstIn };
    static readonly ushort[] s_twoTriangles = [0, 1, 2, 0, 2, 3];

    void FadeSides(SKRect clip, Vector2 softness)
    {
        var (x, y) = (MathF.Min(softness.X, clip.Width / 2), MathF.Min(softness.Y, clip.Height / 2));
        if (x > 0)
        {
            Fade(new(clip.Left, clip.Top), new(clip.Left, clip.Bottom), new(x, 0));
            Fade(new(clip.Right, clip.Top), new(clip.Right, clip.Bottom), new(-x, 0));
        }
        if (y > 0)
        {
            Fade(new(clip.Left, clip.Top), new(clip.Right, clip.Top), new(0, y));
            Fade(new(clip.Left, clip.Bottom), new(clip.Right, clip.Bottom), new(0, -y));
        }
    }

    /// <summary>Lets a strip beside an edge go from nothing to full.</summary>
    void Fade(SKPoint from, SKPoint to, SKPoint inwards)
    {
        ReadOnlySpan<SKPoint> strip = stackalloc[] { from, to, to + inwards, from + inwards };
        ReadOnlySpan<SKColor> colors = stackalloc[] { SKColors.Transparent, SKColors.Transparent, SKColors.Black, SKColors.Black };
        Native.DrawTriangles(_canvas, strip, [], colors, s_twoTriangles, s_fade);
    }

    static SKMatrix ToSkia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    /// <summary>Puts another picture of so many pixels per unit onto an area, over what is there or in place of it.</summary>
    internal void DrawSurface(SKSurface picture, SKRect area, float scale, bool replace)
    {
        PushMatrix(Matrix3x2.CreateScale(1 / scale) * Matrix3x2.CreateTranslation(area.Left, area.Top));
        var canvas = Skia; // what waited there has used the paint, too
        _picturePaint.Shader = null;
        _picturePaint.ColorFilter = null;
        _picturePaint.BlendMode = replace ? SKBlendMode.Src : SKBlendMode.SrcOver;
        picture.Draw(canvas, 0, 0, _picturePaint);
        Pop();
    }

    // ---- shapes -----------------------------------------------------------------------------------------------

    SKPaint Paint(SKColor color)
    {
        _paint.Color = Faded(color);
        _paint.BlendMode = _additive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        return _paint;
    }

    SKColor Faded(SKColor color) => _alpha == 1 ? color : color.WithAlpha((byte)MathF.Round(color.Alpha * _alpha));

    static SKColor Mix(SKColor from, SKColor to, float t)
    {
        return new SKColor(Channel(from.Red, to.Red, t), Channel(from.Green, to.Green, t), Channel(from.Blue, to.Blue, t), Channel(from.Alpha, to.Alpha, t));
        static byte Channel(byte from, byte to, float t) => (byte)MathF.Round(from + (to - from) * t);
    }

    public void DrawRect(SKRect rect, SKColor color, float radius = 0)
    {
        if (radius > 0) Skia.DrawRoundRect(rect, radius, radius, Paint(color));
        else Skia.DrawRect(rect, Paint(color));
    }
}
