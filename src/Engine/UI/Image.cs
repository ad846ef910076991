using SkiaSharp;

namespace Engine;

/// <summary>What sprites and free pictures share.</summary>
public abstract class Image : Widget
{
    SpriteStyle _style = new();
    bool _additive;
    Color _top = Color.White, _bottom = Color.White;

    public SpriteMode Mode { get => _style.Mode; set => Set(ref _style.Mode, value); }
    public FillDirection Fill { get => _style.Fill; set => Set(ref _style.Fill, value); }
    /// <summary>Fills from the other end, or against the clock.</summary>
    public bool Inverted { get => _style.Inverted; set => Set(ref _style.Inverted, value); }
    /// <summary>The share shown of a picture that is filled in part.</summary>
    public float Amount { get => _style.Amount; set => Set(ref _style.Amount, float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 0); }
    public bool MirrorX { get => _style.MirrorX; set => Set(ref _style.MirrorX, value); }
    public bool MirrorY { get => _style.MirrorY; set => Set(ref _style.MirrorY, value); }
    /// <summary>A sliced picture without its middle.</summary>
    public bool Hollow { get => _style.Hollow; set => Set(ref _style.Hollow, value); }
    public bool Grey { get => _style.Grey; set => Set(ref _style.Grey, value); }
    /// <summary>Adds its light to what is below.</summary>
    public bool Additive { get => _additive; set => Set(ref _additive, value); }

    /// <summary>Colours that the picture is multiplied with from top to bottom, besides its own colour.</summary>
    public void SetGradient(Color top, Color bottom)
    {
        Set(ref _top, top);
        Set(ref _bottom, bottom);
    }

    /// <summary>The picture that is shown now, if any.</summary>
    public abstract ImagePart? Part { get; }

    /// <summary>Shows the picture whole and in its own size.</summary>
    public void Snap()
    {
        if (Mode != SpriteMode.Simple) Mode = SpriteMode.Simple;
        if (Part is { } part) SetSize((int)MathF.Round(part.Size.X), (int)MathF.Round(part.Size.Y));
    }

    // Shadows and mounts lie outside the rectangle.
    protected internal override Edges Reach
    {
        get
        {
            if (Part is not { } part || part.Reach == Edges.None) return Edges.None;
            var (reach, across, down) = (part.Reach, Size.X / part.Size.X, Size.Y / part.Size.Y);
            var grown = Mode != SpriteMode.Sliced || !part.Sliced ? MathF.Max(across, down)
                : part.Border.Down == 0 ? down : part.Border.Across == 0 ? across : 1; // as its border grows
            return Edges.Even(MathF.Max(0, MathF.Max(MathF.Max(reach.Left, reach.Right), MathF.Max(reach.Top, reach.Bottom)) * MathF.Max(1, grown)));
        }
    }

    protected internal override bool Hides => !_additive && Mode != SpriteMode.Filled && !Hollow && (Color * Tint * _top).A * _bottom.A >= 1
        && Part is { Image.Opaque: true } part && part.Reach == Edges.None;

    protected internal override void Draw(Canvas canvas, SKRect area)
    {
        if (Part is not { } part) return;
        var color = Color * Tint;
        _style.Tint = (SKColor)(color * _top);
        _style.TintBottom = _top == _bottom ? null : (SKColor)(color * _bottom);
        if (_additive) canvas.PushAdditive();
        canvas.DrawSprite(part, area, _style);
        if (_additive) canvas.Pop();
    }
}
