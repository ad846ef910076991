using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>One of many small parts that are drawn in one call: a piece of the image, placed by a matrix that maps its pixels.</summary>
public record struct BatchPart(SKRect Source, Matrix3x2 Place, SKColor Tint);

public sealed partial class Canvas
{
    // Consecutive pictures of one image wait here as triangles and reach the graphics card in one call.
    const int Room = 16384;
    readonly SKPoint[] _positions = new SKPoint[Room], _pixels = new SKPoint[Room];
    readonly SKColor[] _colors = new SKColor[Room];
    readonly ushort[] _indices = new ushort[Room * 3];
    int _vertices, _corners;
    bool _solid = true, _plain = true, _even = true;
    (LazyImage? Image, bool Additive, bool Grey, bool Small) _kind;
    readonly SKPaint _picturePaint = new();

    static readonly SKColorFilter s_grey = SKColorFilter.CreateColorMatrix(
    [
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    // Light covers nothing. Said like this and not as a blending mode, it also stays light in a picture that is kept and laid over another.
    static readonly SKColorFilter s_light = SKRuntimeEffect.CreateColorFilter("half4 main(half4 color) { return half4(color.rgb, 0); }", out _).ToColorFilter();
    static readonly SKColorFilter s_greyLight = SKColorFilter.CreateCompose(s_light, s_grey);

    /// <summary>Sends the waiting triangles to Skia.</summary>
    internal void Flush()
    {
        if (_corners == 0) return;
        _canvas.ResetMatrix();
        _skiaMatrix = Matrix3x2.Identity;
        _picturePaint.Shader = _kind.Image!.For(_device, _kind.Small, _even);
        // What lets nothing through needn't be mixed with what lies below.
        _picturePaint.BlendMode = _solid && !_kind.Additive && _kind.Image.Opaque ? SKBlendMode.Src : SKBlendMode.SrcOver;
        _picturePaint.ColorFilter = _kind.Grey ? _kind.Additive ? s_greyLight : s_grey : _kind.Additive ? s_light : null;
        Native.DrawTriangles(_canvas, _positions.AsSpan(0, _vertices), _pixels.AsSpan(0, _vertices), _plain ? default : _colors.AsSpan(0, _vertices),
            _indices.AsSpan(0, _corners), _picturePaint);
        _vertices = _corners = 0;
        _solid = _plain = _even = true;
    }

    /// <summary>Whether a picture can be drawn now, with so many of its pixels on one of the canvas.</summary>
    bool Has(LazyImage image, float shrunk)
    {
        var found = image.For(_device, IsSmall(shrunk)) != null;
        Incomplete |= !found || image.Incomplete;
        return found;
    }

    static bool IsSmall(float shrunk) => shrunk > 2.1f;

    /// <summary>Makes room for triangles of an image, of which so many pixels lie on one of the canvas.</summary>
    void Want(LazyImage image, bool grey, float shrunk, int vertices, int corners)
    {
        var kind = (image, _additive, grey, IsSmall(shrunk));
        if (_kind != kind || _vertices + vertices > Room || _corners + corners > _indices.Length) Flush();
        _kind = kind;
    }

    /// <summary>Pixels of the canvas in one of its units.</summary>
    internal float Stretch => MathF.Sqrt(MathF.Abs(_matrix.GetDeterminant()));

    int Vertex(Vector2 position, float x, float y, SKColor color)
    {
        var placed = Vector2.Transform(position, _matrix);
        _positions[_vertices] = new SKPoint(placed.X, placed.Y);
        _pixels[_vertices] = new SKPoint(x, y);
        _colors[_vertices] = color;
        _solid &= color.Alpha == 255;
        _plain &= color == SKColors.White;
        return _vertices++;
    }

    /// <summary>Joins the last four corners, which go around a piece of the image.</summary>
    void Quad(int a)
    {
        Triangle(a, a + 1, a + 2);
        Triangle(a, a + 2, a + 3);
        // Pixels that fall on pixels are taken as they are, at half the cost of mixing neighbours.
        var (near, far) = (_positions[a] - _pixels[a], _positions[a + 2] - _pixels[a + 2]);
        _even &= None(near.X - far.X) && None(near.Y - far.Y) && None(near.X - MathF.Round(near.X)) && None(near.Y - MathF.Round(near.Y));

        static bool None(float difference) => MathF.Abs(difference) < 0.01f;
    }

    void Triangle(int a, int b, int c)
    {
        _indices[_corners++] = (ushort)a;
        _indices[_corners++] = (ushort)b;
        _indices[_corners++] = (ushort)c;
    }

    public void DrawSprite(ImagePart part, SKRect dest) => DrawSprite(part, dest, new SpriteStyle());
    public void DrawSprite(ImagePart part, SKRect dest, SKColor tint) => DrawSprite(part, dest, new SpriteStyle { Tint = tint });

    public void DrawSprite(ImagePart part, SKRect dest, in SpriteStyle style)
    {
        if (_alpha == 0 || dest.Width <= 0 || dest.Height <= 0 || !Has(part.Image, part.Source.Width / dest.Width / Stretch)) return;
        var sprite = new SpriteShape(this, part, dest, style);
        switch (part.Image.Broken ? SpriteMode.Simple : style.Mode)
        {
            case SpriteMode.Sliced when part.Sliced: sprite.Sliced(); break;
            case SpriteMode.Tiled: sprite.Tiled(); break;
            case SpriteMode.Filled: sprite.Filled(); break;
            default: sprite.Simple(); break;
        }
    }

    /// <summary>Draws many parts of one image in one call.</summary>
    public void DrawBatch(LazyImage atlas, ReadOnlySpan<BatchPart> parts)
    {
        if (_alpha == 0 || parts.IsEmpty) return;
        var smallest = float.MaxValue;
        foreach (ref readonly var part in parts) smallest = MathF.Min(smallest, MathF.Abs(part.Place.GetDeterminant()));
        var shrunk = 1 / (Stretch * MathF.Sqrt(smallest));
        if (!Has(atlas, shrunk)) return;
        foreach (ref readonly var part in parts)
        {
            Want(atlas, false, shrunk, 4, 6);
            var (source, place, color) = (part.Source, part.Place, Faded(part.Tint));
            var a = Vertex(Vector2.Transform(new(0, 0), place), source.Left, source.Top, color);
            Vertex(Vector2.Transform(new(source.Width, 0), place), source.Right, source.Top, color);
            Vertex(Vector2.Transform(new(source.Width, source.Height), place), source.Right, source.Bottom, color);
            Vertex(Vector2.Transform(new(0, source.Height), place), source.Left, source.Bottom, color);
            Quad(a);
        }
    }

    /// <summary>Turns one sprite into triangles.</summary>
    readonly ref struct SpriteShape
    {
        readonly Canvas _canvas;
        readonly LazyImage _image;
        readonly ImagePart _part;
        readonly SKRect _source, _box, _dest;
        readonly ref readonly SpriteStyle _style;
        readonly SKColor _top, _bottom;
        readonly float _shrunk;

        public SpriteShape(Canvas canvas, ImagePart part, SKRect box, in SpriteStyle style)
        {
            (_canvas, _image, _part, _box) = (canvas, part.Image, part, box);
            _style = ref style;
            _source = _image.Broken ? new SKRect(0, 0, _image.Width, _image.Height) : part.Source;
            _top = canvas.Faded(style.Tint);
            _bottom = style.TintBottom is { } bottom ? canvas.Faded(bottom) : _top;
            _dest = _image.Broken ? box : part.Cover(box);
            _shrunk = (style.Mode is SpriteMode.Sliced or SpriteMode.Tiled ? part.Scale : _source.Width / _dest.Width) / canvas.Stretch;
        }

        int Corner(float x, float y, float u, float v)
        {
            var color = _top == _bottom ? _top : Mix(_top, _bottom, Math.Clamp((y - _box.Top) / _box.Height, 0, 1));
            if (_style.MirrorX) x = _box.Left + _box.Right - x;
            if (_style.MirrorY) y = _box.Top + _box.Bottom - y;
            return _canvas.Vertex(new Vector2(x, y), u, v, color);
        }

        void Quad(float left, float top, float right, float bottom, float u0, float v0, float u1, float v1)
        {
            if (right <= left || bottom <= top) return;
            _canvas.Want(_image, _style.Grey, _shrunk, 4, 6);
            var a = Corner(left, top, u0, v0);
            Corner(right, top, u1, v0);
            Corner(right, bottom, u1, v1);
            Corner(left, bottom, u0, v1);
            _canvas.Quad(a);
        }

        public void Simple() => Quad(_dest.Left, _dest.Top, _dest.Right, _dest.Bottom, _source.Left, _source.Top, _source.Right, _source.Bottom);

        public void Sliced()
        {
            Span<float> u = stackalloc float[4], v = stackalloc float[4], x = stackalloc float[4], y = stackalloc float[4];
            _part.Slice(_box, u, v, x, y);
            for (var row = 0; row < 3; row++)
                for (var column = 0; column < 3; column++)
                    if (!_style.Hollow || row != 1 || column != 1)
                        Quad(x[column], y[row], x[column + 1], y[row + 1], u[column], v[row], u[column + 1], v[row + 1]);
        }

        public void Tiled()
        {
            var (width, height) = (_source.Width / _part.Scale, _source.Height / _part.Scale);
            if (width <= 0 || height <= 0) return;
            for (var y = _box.Top; y < _box.Bottom; y += height)
                for (var x = _box.Left; x < _box.Right; x += width)
                {
                    var (right, bottom) = (MathF.Min(x + width, _box.Right), MathF.Min(y + height, _box.Bottom));
                    Quad(x, y, right, bottom, _source.Left, _source.Top, _source.Left + (right - x) * _part.Scale, _source.Top + (bottom - y) * _part.Scale);
                }
        }

        public void Filled()
        {
            var amount = Math.Clamp(_style.Amount, 0, 1);
            if (amount <= 0) return;
            if (amount >= 1) Simple();
            else if (_style.Fill == FillDirection.Horizontal) Between(_style.Inverted ? 1 - amount : 0, 0, _style.Inverted ? 1 : amount, 1);
            else if (_style.Fill == FillDirection.Vertical) Between(0, _style.Inverted ? 0 : 1 - amount, 1, _style.Inverted ? amount : 1);
            else Radial(amount);
        }

        void Between(float x0, float y0, float x1, float y1)
        {
            var (from, to) = (At(x0, y0), At(x1, y1));
            Quad(from.X, from.Y, to.X, to.Y, from.Z, from.W, to.Z, to.W);
        }

        /// <summary>Place and pixel of a point given in parts of the sprite.</summary>
        Vector4 At(float x, float y) => new(
            _dest.Left + x * _dest.Width, _dest.Top + y * _dest.Height, _source.Left + x * _source.Width, _source.Top + y * _source.Height);

        /// <summary>A hand turns clockwise about a corner, the middle of the lower side, or the centre (from 12 o'clock).</summary>
        void Radial(float amount)
        {
            var (pivot, start, sweep) = _style.Fill switch
            {
                FillDirection.Radial90 => (new Vector2(0, 1), -90f, 90f),
                FillDirection.Radial180 => (new Vector2(0.5f, 1), -180f, 180f),
                _ => (new Vector2(0.5f, 0.5f), -90f, 360f),
            };
            var (from, to) = _style.Inverted ? (start + sweep * (1 - amount), start + sweep) : (start, start + sweep * amount);
            ReadOnlySpan<float> corners = _style.Fill switch // of the square, in turning order, as seen from the pivot
            {
                FillDirection.Radial90 => [-45],
                FillDirection.Radial180 => [-116.565f, -63.435f],
                _ => [-45, 45, 135, 225],
            };
            _canvas.Want(_image, _style.Grey, _shrunk, 7, 15);
            _canvas._even = false;
            var (centre, last) = (Rim(pivot, null), Rim(pivot, from));
            foreach (var corner in corners)
                if (corner > from && corner < to) last = Turn(centre, last, pivot, corner);
            Turn(centre, last, pivot, to);
        }

        int Turn(int centre, int last, Vector2 pivot, float angle)
        {
            var next = Rim(pivot, angle);
            _canvas.Triangle(centre, last, next);
            return next;
        }

        /// <summary>The corner where a ray from the pivot leaves the sprite; without an angle the pivot itself.</summary>
        int Rim(Vector2 pivot, float? angle)
        {
            var point = pivot;
            if (angle is { } degrees)
            {
                var (y, x) = MathF.SinCos(degrees * MathF.PI / 180);
                var reach = MathF.Min(ToEdge(pivot.X, x), ToEdge(pivot.Y, y));
                point += new Vector2(x, y) * reach;
            }
            var at = At(point.X, point.Y);
            return Corner(at.X, at.Y, at.Z, at.W);

            static float ToEdge(float from, float step) => step > 1e-5f ? (1 - from) / step : step < -1e-5f ? -from / step : 9;
        }
    }
}
