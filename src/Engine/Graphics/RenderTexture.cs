using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// An image that the game paints itself, such as what another camera sees. It is painted when it is first shown and again
/// after each <see cref="Repaint"/>, however often it is drawn in between.
/// </summary>
public sealed class RenderTexture : LazyImage
{
    readonly Action<Canvas> _paint;
    SKSurface? _surface;
    Canvas? _canvas;
    bool _stale = true;

    public RenderTexture(int width, int height, Action<Canvas> paint) : base(width, height) => _paint = paint;

    /// <summary>Where the camera looks: maps what is painted to pixels of the image.</summary>
    public Matrix3x2 Camera { get; set; } = Matrix3x2.Identity;

    public SKColor Background { get; set; }

    public void Repaint() => _stale = true;

    /// <summary>Whether it will look different when it is drawn next.</summary>
    public bool Stale => _stale;

    private protected override bool KeepsCopies => false;
    internal override bool Incomplete => _canvas is { Incomplete: true };

    private protected override SKImage? Current(GraphicsDevice device)
    {
        if (_canvas != null && _canvas.Device != device) Release();
        if (!_stale && !Incomplete) return Shown;
        _stale = false;
        if (_surface == null)
        {
            _surface = device.CreateSurface(Width, Height);
            _canvas = new Canvas(_surface, device);
        }
        Replace(null); // else the surface would keep a copy of the old picture
        _canvas!.Begin(Background, Camera, new SKRect(0, 0, Width, Height));
        _paint(_canvas);
        _canvas.End();
        Replace(_surface.Snapshot());
        return Shown;
    }

    public override void Release()
    {
        base.Release();
        _surface?.Dispose();
        (_surface, _canvas, _stale) = (null, null, true);
    }
}
