using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>Gives the picture that a text begins with, and how many characters stand for it; nothing where plain text goes on.</summary>
public delegate ImagePart? PictureInText(ReadOnlySpan<char> text, out int length);

/// <summary>
/// A text set in lines, ready to be measured and drawn. It never changes: make a new one for a new text, keep the old
/// one for the next frame. Needs no window.
/// </summary>
public sealed class TextLayout
{
    record struct Letter(Glyph Glyph, int Index, int Length, int Character, SKColor? Color, ImagePart? Picture)
    {
        public float X;
        public readonly float Advance => Picture == null ? Glyph.Advance : PictureSize;
    }

    record struct Row(int First, int End, float Width, float X);

    /// <summary>Pictures are larger than the characters beside them, and reach a little over their line.</summary>
    const float PictureSize = 1.5f;
    internal const float PictureReach = (PictureSize - TextStyle.Line) / 2;
    const float SmallestSize = 8;
    const string NeverFirst = "、。，．！？；：）》」』】〕〉…—％·～”’", NeverLast = "（《「『【〔〈“‘";

    readonly List<Letter> _letters = [];
    readonly List<Row> _rows = [];
    readonly FontFace _face;
    readonly float _pitch;
    readonly float _top;

    public TextLayout(string text, TextStyle style, Vector2 room = default, PictureInText? pictures = null)
    {
        (Text, Style, FontSize) = (text, style, style.Size);
        _face = Fonts.Get(style.Font, style.Bold);
        Read(text, style, pictures);

        var width = style.Overflow == TextOverflow.Grow ? style.MaxWidth : room.X;
        Break(width);
        if (style.Overflow == TextOverflow.Shrink)
            while (FontSize > SmallestSize && !Fits(room))
            {
                FontSize = MathF.Max(SmallestSize, MathF.Ceiling(FontSize) - 1);
                Break(width);
            }
        if (style.Overflow is TextOverflow.Shrink or TextOverflow.Cut) Cut(room);
        else if (style.MaxLines > 0) Cut(new(width, 0));

        _pitch = FontSize * TextStyle.Line + style.LineSpacing;
        foreach (var row in _rows) Size = Size with { X = MathF.Max(Size.X, row.Width) };
        var height = (_rows.Count - 1) * _pitch + FontSize * TextStyle.Line;
        Size = Size with { Y = text.Length == 0 ? 0 : height };
        Room = style.Overflow switch
        {
            TextOverflow.Grow => Size,
            TextOverflow.GrowHeight => new(room.X, Size.Y),
            _ => room,
        };
        _top = (Room.Y - height) * style.Align.Y;
        Pictures = Place();
    }

    public string Text { get; }
    public TextStyle Style { get; }

    /// <summary>Size of the characters, smaller than the style's where the text had to shrink.</summary>
    public float FontSize { get; private set; }

    /// <summary>What the printed lines cover.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The room that the text takes up: the given one, or what it has grown to.</summary>
    public Vector2 Room { get; }

    public int Lines => _rows.Count;

    /// <summary>Whether something is missing at the end.</summary>
    public bool Clipped { get; private set; }

    // ---- setting ----------------------------------------------------------------------------------------------

    void Read(string text, TextStyle style, PictureInText? pictures)
    {
        var colors = new Stack<SKColor>();
        for (var i = 0; i < text.Length;)
        {
            if (style.Markup && TextMarkup.Read(text.AsSpan(i), out var color) is > 0 and var mark)
            {
                if (color is { } begun) colors.Push(begun);
                else colors.TryPop(out _);
                i += mark;
                continue;
            }
            SKColor? own = colors.TryPeek(out var top) ? top : null;
            if (pictures?.Invoke(text.AsSpan(i), out var length) is { } picture && length > 0)
            {
                _letters.Add(new Letter(default, i, length, 0xFFFC, own, picture));
                i += length;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var units);
            if (!Invisible(rune)) _letters.Add(new Letter(_face.Find(rune.Value == '\t' ? ' ' : rune.Value), i, units, rune.Value, own, null));
            i += units;
        }
    }

    static bool Invisible(Rune rune) => rune.Value != '\n' && rune.Value != '\t'
        && (Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format || rune.Value is >= 0xFE00 and <= 0xFE0F);

    void Break(float width)
    {
        _rows.Clear();
        var (first, x) = (0, 0f);
        for (var i = 0; i < _letters.Count; i++)
        {
            var letter = _letters[i];
            if (letter.Character == '\n')
            {
                Add(first, i);
                (first, x) = (i + 1, 0);
                continue;
            }
            var advance = letter.Advance * FontSize;
            if (width > 0 && x + advance > width + 0.01f && i > first && letter.Character != ' ')
            {
                var end = i;
                while (end > first && !MayBreak(end)) end--;
                if (end == first) end = i;
                Add(first, end);
                (first, x) = (end, 0);
                for (var k = end; k < i; k++) x += _letters[k].Advance * FontSize + Style.LetterSpacing;
            }
            x += advance + Style.LetterSpacing;
        }
        Add(first, _letters.Count);
    }

    bool MayBreak(int at)
    {
        var (before, after) = (_letters[at - 1].Character, _letters[at].Character);
        if (before == ' ') return true;
        if (IsOfWord(before) && IsOfWord(after)) return false;
        return after > 0xFFFF || before > 0xFFFF || !NeverFirst.Contains((char)after) && !NeverLast.Contains((char)before);

        // From U+2010 on there are dashes, symbols and the scripts of East Asia, between which a line may end.
        static bool IsOfWord(int c) => c is > ' ' and < 0x2010;
    }

    void Add(int first, int end)
    {
        var width = 0f;
        var last = end;
        while (last > first && _letters[last - 1].Character == ' ' && end < _letters.Count) last--; // a space at the turn of a line takes no room
        for (var i = first; i < last; i++) width += _letters[i].Advance * FontSize + Style.LetterSpacing;
        _rows.Add(new Row(first, end, last > first ? width - Style.LetterSpacing : 0, 0));
    }

    int RowsIn(float height)
    {
        var rows = height <= 0 ? int.MaxValue : Math.Max(1, 1 + (int)((height - FontSize) / (FontSize * TextStyle.Line + Style.LineSpacing) + 0.001f));
        return Style.MaxLines > 0 ? Math.Min(rows, Style.MaxLines) : rows;
    }

    bool Fits(Vector2 room)
    {
        if (_rows.Count > RowsIn(room.Y)) return false;
        foreach (var row in _rows) if (room.X > 0 && row.Width > room.X + 0.01f) return false;
        return true;
    }

    void Cut(Vector2 room)
    {
        var rows = RowsIn(room.Y);
        if (_rows.Count <= rows) return;
        Clipped = true;
        _rows.RemoveRange(rows, _rows.Count - rows);
        var last = _rows[^1];
        var dots = new Letter(_face.Find('…'), last.End, 0, '…', last.End > last.First ? _letters[last.End - 1].Color : null, null);
        var end = last.End;
        _letters.RemoveRange(end, _letters.Count - end);
        while (end > last.First && room.X > 0 && Width(last.First, end) + dots.Advance * FontSize > room.X) _letters.RemoveAt(--end);
        _letters.Add(dots);
        _rows[^1] = new Row(last.First, end + 1, Width(last.First, end + 1) - Style.LetterSpacing, 0);
    }

    float Width(int first, int end)
    {
        var width = 0f;
        for (var i = first; i < end; i++) width += _letters[i].Advance * FontSize + Style.LetterSpacing;
        return width;
    }

    (ImagePart, SKRect)[] Place()
    {
        List<(ImagePart, SKRect)>? pictures = null;
        var letters = CollectionsMarshal.AsSpan(_letters);
        var y = _top;
        foreach (ref var row in CollectionsMarshal.AsSpan(_rows))
        {
            var x = row.X = (Room.X - row.Width) * Style.Align.X;
            for (var i = row.First; i < row.End; i++)
            {
                letters[i].X = x;
                var advance = letters[i].Advance * FontSize;
                if (letters[i].Picture is { } picture) (pictures ??= []).Add((picture, SKRect.Create(x, y - FontSize * PictureReach, advance, advance)));
                x += advance + Style.LetterSpacing;
            }
            y += _pitch;
        }
        return pictures?.ToArray() ?? [];
    }

    // ---- caret ------------------------------------------------------------------------------------------------

    /// <summary>Upper end of the caret before the character at an index of the text.</summary>
    public Vector2 CaretAt(int index)
    {
        for (var row = 0; row < _rows.Count; row++)
        {
            var (first, end, width, x) = _rows[row];
            for (var i = first; i < end; i++) if (_letters[i].Index >= index) return new(_letters[i].X, _top + row * _pitch);
            if (row == _rows.Count - 1 || _letters[end].Index >= index && _letters[end].Character == '\n') return new(x + width, _top + row * _pitch);
        }
        return new(Room.X * Style.Align.X, _top);
    }

    /// <summary>Index of the character whose front edge is nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        var row = _rows[Math.Clamp((int)((point.Y - _top) / _pitch), 0, _rows.Count - 1)];
        for (var i = row.First; i < row.End; i++)
            if (point.X < _letters[i].X + _letters[i].Advance * FontSize / 2) return _letters[i].Index;
        return row.End < _letters.Count ? _letters[row.End].Index : Text.Length;
    }

    /// <summary>What the characters between two indices take up, row by row: upper left corner and width.</summary>
    public IEnumerable<(Vector2 Corner, float Width)> Stretches(int from, int to)
    {
        for (var row = 0; row < _rows.Count; row++)
        {
            var (first, end) = (_rows[row].First, _rows[row].End);
            while (first < end && _letters[first].Index < from) first++;
            while (first < end && _letters[end - 1].Index >= to) end--;
            if (first == end) continue;
            var (left, last) = (_letters[first].X, _letters[end - 1]);
            yield return (new(left, _top + row * _pitch), last.X + last.Advance * FontSize - left);
        }
    }

    // ---- drawing ----------------------------------------------------------------------------------------------

    /// <summary>The pictures among the characters and their places.</summary>
    internal (ImagePart Picture, SKRect Place)[] Pictures { get; }

    internal readonly record struct Run(SKTextBlob Blob, SKColor? Color);

    SKTextBlob? _whole;
    Run[]? _runs;

    /// <summary>All characters at once, for outline and shadow.</summary>
    internal SKTextBlob? Whole
    {
        get
        {
            if (_runs == null) Shape();
            return _whole;
        }
    }

    /// <summary>The characters by colour.</summary>
    internal Run[] Runs
    {
        get
        {
            if (_runs == null) Shape();
            return _runs!;
        }
    }

    (SKColor Top, SKColor Bottom, SKShader? Shader) _shade;

    /// <summary>The colours from head to foot of each line.</summary>
    internal SKShader Shade(SKColor top, SKColor bottom)
    {
        if (_shade.Shader != null && _shade.Top == top && _shade.Bottom == bottom) return _shade.Shader;
        _shade.Shader?.Dispose();
        var head = _top + (TextStyle.Line - 1) / 2 * FontSize;
        var shader = SKShader.CreateLinearGradient(new(0, head), new(0, head + _pitch),
            [top, bottom, bottom], [0, MathF.Min(1, FontSize / _pitch), 1], SKShaderTileMode.Repeat);
        _shade = (top, bottom, shader);
        return shader;
    }

    void Shape()
    {
        _whole = Build(static (_, _) => true, default);
        var colors = new List<SKColor?>();
        foreach (var letter in _letters) if (letter.Picture == null && !colors.Contains(letter.Color)) colors.Add(letter.Color);
        if (colors.Count == 1) _runs = _whole == null ? [] : [new Run(_whole, colors[0])];
        else
        {
            var runs = new List<Run>();
            foreach (var color in colors) if (Build(static (letter, color) => letter.Color == color, color) is { } blob) runs.Add(new Run(blob, color));
            _runs = [.. runs];
        }
    }

    SKTextBlob? Build(Func<Letter, SKColor?, bool> wanted, SKColor? color)
    {
        using var builder = new SKTextBlobBuilder();
        var glyphs = new List<ushort>();
        var places = new List<SKPoint>();
        SKTypeface? face = null;
        for (var row = 0; row < _rows.Count; row++)
            for (var i = _rows[row].First; i < _rows[row].End; i++)
            {
                var letter = _letters[i];
                if (letter.Picture != null || letter.Character is ' ' or '\n' or '\t' || !wanted(letter, color)) continue;
                if (face != letter.Glyph.Face) Close();
                face = letter.Glyph.Face;
                glyphs.Add(letter.Glyph.Id);
                places.Add(new SKPoint(letter.X, _top + row * _pitch + FontSize * TextStyle.Base));
            }
        Close();
        return builder.Build();

        void Close()
        {
            if (glyphs.Count == 0) return;
            builder.AddPositionedRun(CollectionsMarshal.AsSpan(glyphs), _face.At(face!, FontSize, Style.Italic), CollectionsMarshal.AsSpan(places));
            glyphs.Clear();
            places.Clear();
        }
    }
}
