using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

public sealed class TextTests
{
    static readonly TextStyle Style = new() { Size = 20 };

    [Theory]
    [InlineData("[ff0000]红[-]黑", "红黑")]
    [InlineData("[FF000080]a[00ff00]b[-]c", "abc")]
    [InlineData("[-]x[-]", "x")]
    [InlineData("[gg0000][12345][ff0000", "[gg0000][12345][ff0000")]
    public void Colour_marks_are_taken_out_and_nothing_else(string text, string plain)
    {
        Assert.Equal(plain, TextMarkup.Strip(text));
        var bare = new TextLayout(plain, Style with { Markup = false, Overflow = TextOverflow.Grow });
        Assert.Equal(bare.Size, new TextLayout(text, Style with { Overflow = TextOverflow.Grow }).Size);
    }

    [Fact]
    public void Marks_give_colour_with_alpha_last()
    {
        Assert.Equal(10, TextMarkup.Read("[11223344]", out var color));
        Assert.Equal(new SKColor(0x11, 0x22, 0x33, 0x44), color);
    }

    [Fact]
    public void Lines_break_between_characters_but_keep_words_and_marks_whole()
    {
        // Five characters of 20 to a line.
        var grown = new TextLayout("一二三四五，六 Alpha 七八九", Style with { Overflow = TextOverflow.GrowHeight }, new(100, 0));
        Assert.Equal(4, grown.Lines); // 一二三四 / 五，六 / Alpha 七 / 八九
        Assert.Equal(new Vector2(100, 4 * 24), grown.Room);
        Assert.InRange(grown.Size.X, 80, 100);

        var free = new TextLayout("一二三\n四五六七", Style with { Overflow = TextOverflow.Grow });
        Assert.Equal((2, 80f), (free.Lines, MathF.Round(free.Size.X)));
        Assert.Equal(Vector2.Zero, new TextLayout("", Style with { Overflow = TextOverflow.Grow }).Size);
    }

    [Fact]
    public void What_does_not_fit_shrinks_or_is_cut()
    {
        var shrunk = new TextLayout("一二三四五六七八九十", Style, new(100, 24));
        Assert.Equal((1, 10f, false), (shrunk.Lines, shrunk.FontSize, shrunk.Clipped));
        var cut = new TextLayout("一二三四五六七八九十", Style with { Overflow = TextOverflow.Cut }, new(100, 24));
        Assert.Equal((1, 20f, true), (cut.Lines, cut.FontSize, cut.Clipped));
        Assert.InRange(cut.Size.X, 60, 100);
        var wrapped = new TextLayout("一二三四五六七八九十", Style with { Overflow = TextOverflow.GrowHeight, MaxLines = 2 }, new(60, 0));
        Assert.Equal((2, 20f, true), (wrapped.Lines, wrapped.FontSize, wrapped.Clipped));
        Assert.False(new TextLayout("一二三四五", Style, new(100, 24)).FontSize < 20);
    }

    [Fact]
    public void The_caret_finds_its_place_and_back()
    {
        var text = new TextLayout("一二𠮷\n四五", Style with { Overflow = TextOverflow.Grow, Markup = false });
        Assert.Equal(new Vector2(40, 0), Round(text.CaretAt(2)));
        Assert.Equal(new Vector2(60, 0), Round(text.CaretAt(4))); // the third character has two parts
        Assert.Equal(new Vector2(40, 24), Round(text.CaretAt(7)));
        Assert.Equal((2, 4, 5, 7), (text.IndexAt(new(41, 5)), text.IndexAt(new(500, 5)), text.IndexAt(new(-3, 30)), text.IndexAt(new(500, 99))));
        Assert.Equal(Field("一").CaretAt(0), Field("").CaretAt(0));
        static TextLayout Field(string text) => new(text, Style with { Align = new(0, 0.5f) }, new(200, 60));
        static Vector2 Round(Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));
    }

    [Fact]
    public void Pictures_take_the_place_of_their_codes()
    {
        var picture = new ImagePart(new LazyImage(SKImage.Create(new SKImageInfo(4, 4))));
        var text = new TextLayout("看/微笑好", Style with { Overflow = TextOverflow.Grow }, default, (ReadOnlySpan<char> rest, out int length) =>
        {
            length = 3;
            return rest.StartsWith("/微笑") ? picture : null;
        });
        Assert.Equal(20 + 30 + 20, text.Size.X, 0.5f);
    }
}
