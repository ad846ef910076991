using System.Numerics;

namespace Engine;

/// <summary>What happens to a text that needs more room than its widget has.</summary>
public enum Overflow { Shrink, Cut, Grow, GrowHeight }

public enum Alignment { Automatic, Left, Center, Right, Justified }

/// <summary>A text with markup, outline, shadow and gradient.</summary>
public sealed class Label : Widget
{
    string _text = "";
    int _size = 22, _lines;
    bool _title, _markup = true;
    Overflow _overflow;
    Alignment _alignment;
    Vector2 _spacing, _shadow;
    float _outline;
    Color _outlineColor = Color.Black, _shadowColor = Color.Black, _top = Color.White, _bottom = Color.White;

    public string Text { get => _text; set => Set(ref _text, value ?? ""); }
    public int FontSize { get => _size; set => Set(ref _size, value); }
    /// <summary>Written with the brush of titles.</summary>
    public bool Title { get => _title; set => Set(ref _title, value); }
    public bool Markup { get => _markup; set => Set(ref _markup, value); }
    public Overflow Overflow { get => _overflow; set => Set(ref _overflow, value); }
    /// <summary>Automatic follows the pivot.</summary>
    public Alignment Alignment { get => _alignment; set => Set(ref _alignment, value); }
    public int MaxLines { get => _lines; set => Set(ref _lines, value); }
    public Vector2 Spacing { get => _spacing; set => Set(ref _spacing, value); }

    /// <summary>Width of the outline; 0 for none.</summary>
    public float Outline { get => _outline; set => Set(ref _outline, value); }
    public Color OutlineColor { get => _outlineColor; set => Set(ref _outlineColor, value); }
    public Vector2 Shadow { get => _shadow; set => Set(ref _shadow, value); }
    public Color ShadowColor { get => _shadowColor; set => Set(ref _shadowColor, value); }
    public Color GradientTop { get => _top; set => Set(ref _top, value); }
    public Color GradientBottom { get => _bottom; set => Set(ref _bottom, value); }
}
