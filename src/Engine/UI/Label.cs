using System.Numerics;
using SkiaSharp;

namespace Engine;

public enum Alignment { Automatic, Left, Center, Right }

/// <summary>A text with markup, outline, shadow and gradient.</summary>
public sealed class Label : Widget
{
    string _text = "";
    string _font = Fonts.Text;
    float _size = 22, _outline;
    int _lines;
    bool _bold, _markup = true;
    TextOverflow _overflow;
    Alignment _alignment;
    Vector2 _spacing, _shadow;
    Color _outlineColor = Color.Black, _shadowColor = new(0, 0, 0, 0.6f);
    Color? _top, _bottom;
    PictureInText? _pictures;
    TextStyle? _style;
    TextLayout? _layout;

    public string Text
    {
        get => _text;
        set
        {
            if (_text == (value ?? "")) return;
            (_text, _layout) = (value ?? "", null);
            Changed();
        }
    }

    public int FontSize { get => (int)_size; set => SetText(ref _size, value); }

    /// <summary>"text", "title" or the name of a family or file.</summary>
    public string Font { get => _font; set => SetText(ref _font, value); }
    public bool Bold { get => _bold; set => SetText(ref _bold, value); }
    public bool Markup { get => _markup; set => SetText(ref _markup, value); }
    public TextOverflow Overflow { get => _overflow; set => SetText(ref _overflow, value); }

    /// <summary>Automatic follows the pivot.</summary>
    public Alignment Alignment { get => _alignment; set => SetText(ref _alignment, value); }

    /// <summary>The most lines; 0 for any number.</summary>
    public int MaxLines { get => _lines; set => SetText(ref _lines, value); }

    /// <summary>Room added between characters and between lines.</summary>
    public Vector2 Spacing { get => _spacing; set => SetText(ref _spacing, value); }

    /// <summary>Finds the pictures that stand among the characters.</summary>
    public PictureInText? Pictures { get => _pictures; set => SetText(ref _pictures, value); }

    public float Outline { get => _outline; set => Set(ref _outline, value); }
    public Color OutlineColor { get => _outlineColor; set => Set(ref _outlineColor, value); }

    /// <summary>Where the shadow falls, y down; none at (0, 0).</summary>
    public Vector2 Shadow { get => _shadow; set => Set(ref _shadow, value); }
    public Color ShadowColor { get => _shadowColor; set => Set(ref _shadowColor, value); }

    /// <summary>Colours at head and foot of each line, multiplied with the label's colour.</summary>
    public void SetGradient(Color? top, Color? bottom)
    {
        Set(ref _top, top);
        Set(ref _bottom, bottom);
    }

    Ground _ground;
    Color _ink;

    /// <summary>Keeps later colours readable on the ground that the present one was chosen for.</summary>
    public void KeepLegible() => (_ground, _ink) = (Legible.GroundOf(Color), Color);

    /// <summary>What the printed text covers.</summary>
    public Vector2 PrintedSize => Layout.Size;

    public TextLayout Layout => _layout ??= Lay(new(Given.X, Given.Y));

    /// <summary>What the text would cover in a width; 0 for any. One that is still to come keeps the height of a line.</summary>
    internal Vector2 Measure(float width)
    {
        var style = Style with { Overflow = width > 0 ? TextOverflow.GrowHeight : TextOverflow.Grow };
        if (_text.Length == 0) return new(0, new TextLayout("国", style, default, _pictures).Size.Y);
        return new TextLayout(_text, style, new(width, 0), _pictures).Size;
    }

    TextStyle Style => _style ??= new()
    {
        Font = _font, Size = _size, Bold = _bold, LetterSpacing = _spacing.X, LineSpacing = _spacing.Y,
        Overflow = _overflow, MaxLines = _lines, Markup = _markup,
        Align = new(_alignment == Alignment.Automatic ? Pivot.Fraction().X : (int)(_alignment - 1) * 0.5f, 1 - Pivot.Fraction().Y),
    };

    // Lists show the same words and numbers over and over; setting them again would be most of the work of scrolling.
    const int MostKept = 1024;
    [ThreadStatic] static Dictionary<(string, TextStyle, Vector2), TextLayout>? s_kept;

    TextLayout Lay(Vector2 room)
    {
        if (_pictures != null) return new(_text, Style, room, _pictures);
        s_kept ??= [];
        if (s_kept.TryGetValue((_text, Style, room), out var kept)) return kept;
        if (s_kept.Count >= MostKept) s_kept.Clear();
        return s_kept[(_text, Style, room)] = new(_text, Style, room);
    }

    void SetText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        (_style, _layout) = (null, null);
        Changed();
    }

    protected override void Resized()
    {
        (_style, _layout) = (null, null); // the pivot decides the alignment
        base.Resized();
    }

    // A text that grows decides the size itself.
    protected override Vector2 Fit(Vector2 given) => _overflow is TextOverflow.Grow or TextOverflow.GrowHeight ? Layout.Room : given;

    protected internal override Edges Reach => Edges.Even(_outline + MathF.Max(MathF.Abs(_shadow.X), MathF.Abs(_shadow.Y)) + 2
        + (_pictures == null ? 0 : _size * TextLayout.PictureReach));

    protected internal override void Draw(Canvas canvas, SKRect area)
    {
        if (_text.Length == 0) return;
        var color = (Color == _ink ? Color : Legible.On(_ground, Color)) * Tint;
        canvas.DrawText(Layout, new(area.Left, area.Top), new TextPaint((SKColor)(color * (_top ?? Color.White)))
        {
            Ground = _ground,
            Bottom = _bottom is { } bottom ? (SKColor)(color * bottom) : null,
            Outline = (SKColor)_outlineColor.Faded(color.A), OutlineWidth = _outline,
            Shadow = _shadow == default ? default : (SKColor)_shadowColor.Faded(color.A), ShadowOffset = _shadow,
        });
    }
}
