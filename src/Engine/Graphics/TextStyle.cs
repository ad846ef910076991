using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a text does with the room it is given.</summary>
public enum TextOverflow
{
    /// <summary>Becomes smaller until it fits.</summary>
    Shrink,
    /// <summary>Loses what does not fit and ends in an ellipsis.</summary>
    Cut,
    /// <summary>Wraps at the given width and is as high as it needs.</summary>
    GrowHeight,
    /// <summary>Takes the room it needs; wraps only at the largest width of its style.</summary>
    Grow,
}

/// <summary>Everything that decides where the characters of a text stand. Colours are given when it is drawn.</summary>
public sealed record TextStyle
{
    /// <summary>Line height and baseline in parts of the size: a Chinese character stands in the middle of its line.</summary>
    internal const float Line = 1.2f, Base = 0.98f;

    public string Font { get; init; } = Fonts.Text;
    public float Size { get; init; } = 20;
    public bool Bold { get; init; }
    public bool Italic { get; init; }
    public float LetterSpacing { get; init; }

    /// <summary>Added to the height of a line.</summary>
    public float LineSpacing { get; init; }

    /// <summary>Where lines and text stand in their room: (0, 0) top left, (0.5, 0.5) centre, (1, 1) bottom right.</summary>
    public Vector2 Align { get; init; }

    public TextOverflow Overflow { get; init; }

    /// <summary>0 for any number.</summary>
    public int MaxLines { get; init; }

    /// <summary>Where a text that grows freely wraps after all; 0 for nowhere.</summary>
    public float MaxWidth { get; init; }

    /// <summary>Whether colour marks such as [ff8800] and [-] are obeyed.</summary>
    public bool Markup { get; init; } = true;
}

/// <summary>The colours that a text is drawn with.</summary>
public readonly record struct TextPaint(SKColor Color)
{
    /// <summary>The colour at the foot of each line when it differs.</summary>
    public SKColor? Bottom { get; init; }
    public SKColor Outline { get; init; }

    /// <summary>Marked colours are brought to tones that can be read on it.</summary>
    public Ground Ground { get; init; }
    public float OutlineWidth { get; init; }
    public SKColor Shadow { get; init; }
    public Vector2 ShadowOffset { get; init; }
}
