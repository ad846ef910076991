using SkiaSharp;
using static Art.Dye;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>The drawings of all icons, on a 100 by 100 square.</summary>
public static class IconShapes
{
    public static readonly IReadOnlyDictionary<string, Glyph> All =
        new[] { Resources(), Equipment(), Treasures(), Warfare(), Buildings(), Menus(), Signs(), Sundries() }
            .SelectMany(family => family).ToDictionary();

    // ---- shapes -----------------------------------------------------------------------------------------------

    static SKPath Circle(float x, float y, float r) => Build(b => b.AddCircle(x, y, r, SKPathDirection.Clockwise));
    static SKPath Oval(float x, float y, float rx, float ry) => Ellipse(new SKRect(x - rx, y - ry, x + rx, y + ry));
    static SKPath Box(float x, float y, float w, float h, float r = 0) =>
        Build(b => b.AddRoundRect(SKRect.Create(x, y, w, h), r, r, SKPathDirection.Clockwise));
    static SKPath Ring(float x, float y, float r, float width) => Less(Circle(x, y, r + width / 2), Circle(x, y, r - width / 2));
    static SKPath Turn(SKPath path, float degrees, float x = 50, float y = 50) => Moved(path, SKMatrix.CreateRotationDegrees(degrees, x, y));
    static SKPath Shift(SKPath path, float dx, float dy) => Moved(path, SKMatrix.CreateTranslation(dx, dy));
    static SKPath Mirror(SKPath path) => Moved(path, new SKMatrix(-1, 0, 100, 0, 1, 0, 0, 0, 1));
    static SKPath[] Pair(string outline) => [Glyph.Read(outline), Mirror(Glyph.Read(outline))];
    static SKPath Less(SKPath path, SKPath taken) => path.Op(taken, SKPathOp.Difference);
    static SKPath Common(SKPath a, SKPath b) => a.Op(b, SKPathOp.Intersect);
    static SKPath Joined(SKPath a, SKPath b) => a.Op(b, SKPathOp.Union);

    static SKPath Moved(SKPath path, SKMatrix matrix)
    {
        var moved = new SKPath();
        path.Transform(in matrix, moved);
        return moved;
    }

    /// <summary>A character centred on a point, to be carved or written.</summary>
    static SKPath Word(string word, float x, float y, float size)
    {
        using var font = new SKFont(TitleBold, size);
        using var path = font.GetTextPath(word, new SKPoint(0, 0));
        var box = path.TightBounds;
        return Shift(path, x - box.MidX, y - box.MidY);
    }

    static SKPath Star(float x, float y, float outer, float inner, int points) => Build(b =>
        b.AddPoly([.. Enumerable.Range(0, points * 2).Select(i => Around(x, y, i % 2 == 0 ? outer : inner, 180f * i / points))], true));

    /// <summary>The point at a distance from a centre; 0 degrees is straight up, turning clockwise.</summary>
    static SKPoint Around(float x, float y, float distance, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new SKPoint(x + sin * distance, y - cos * distance);
    }

    static SKPath Cog(float x, float y, float outer, float inner, int teeth) => Build(b =>
    {
        var step = 360f / teeth;
        b.AddPoly([.. Enumerable.Range(0, teeth).SelectMany(i => new[]
        {
            Around(x, y, inner, (i - 0.32f) * step), Around(x, y, outer, (i - 0.2f) * step),
            Around(x, y, outer, (i + 0.2f) * step), Around(x, y, inner, (i + 0.32f) * step),
        })], true);
    });

    // ---- pieces that several icons share ----------------------------------------------------------------------

    static Glyph Coin(this Glyph glyph, Dye dye, float x, float y, float r) => glyph
        .Ball(dye, Circle(x, y, r))
        .Part(dye, Ring(x, y, r * 0.86f, r * 0.2f))
        .Hole(Box(x - r * 0.24f, y - r * 0.24f, r * 0.48f, r * 0.48f, 1));

    static Glyph Ingot(this Glyph glyph) => glyph
        .Part(Gold, Oval(50, 47, 42, 12))
        .Ball(Gold, Oval(50, 43, 22, 20))
        .Part(Gold, "M4 36C13 40 18 49 25 55Q50 68 75 55C82 49 87 40 96 36C97 60 84 78 66 84Q50 87 34 84C16 78 3 60 4 36Z");

    /// <summary>A roof with turned-up eaves: centre and ridge height, half its width, its height.</summary>
    static Glyph Roof(this Glyph glyph, Dye dye, float x, float y, float half, float height)
    {
        SKPoint At(float across, float down) => new(x + half * across, y + height * down);
        var roof = Build(b =>
        {
            b.MoveTo(At(-0.5f, 0));
            b.LineTo(At(0.5f, 0));
            b.CubicTo(At(0.56f, 0.5f), At(0.8f, 0.72f), At(1.06f, 0.5f));
            b.QuadTo(At(1.08f, 0.85f), At(0.92f, 1));
            b.QuadTo(At(0, 0.84f), At(-0.92f, 1));
            b.QuadTo(At(-1.08f, 0.85f), At(-1.06f, 0.5f));
            b.CubicTo(At(-0.8f, 0.72f), At(-0.56f, 0.5f), At(-0.5f, 0));
        });
        var tiles = Build(b =>
        {
            foreach (var lane in new[] { -0.56f, -0.2f, 0.2f, 0.56f })
            {
                b.MoveTo(At(lane * 0.7f, 0.25f));
                b.QuadTo(At(lane * 0.8f, 0.6f), At(lane * 1.1f, 0.82f));
            }
        });
        var ridge = Build(b => b.AddRoundRect(new SKRect(At(-0.56f, 0).X, y - 3, At(0.56f, 0).X, y + 3), 2, 2, SKPathDirection.Clockwise));
        return glyph.Part(dye, roof).Mark(Tapered(tiles, 2.4f)).Part(Gold, ridge);
    }

    static Glyph Wheel(this Glyph glyph, float x, float y, float r) => glyph
        .Part(Wood, Ring(x, y, r * 0.82f, r * 0.36f))
        .Part(Wood, Joined(Box(x - r * 0.7f, y - r * 0.1f, r * 1.4f, r * 0.2f), Box(x - r * 0.1f, y - r * 0.7f, r * 0.2f, r * 1.4f)))
        .Ball(Gold, Circle(x, y, r * 0.28f));

    static Glyph Tassel(this Glyph glyph, float x, float y, float height) => glyph
        .Part(Red, Polygon(new(x - 4, y), new(x + 4, y), new(x + height * 0.38f, y + height), new(x - height * 0.38f, y + height)))
        .Mark(Tapered(OpenLine(new(x, y + 5), new(x, y + height - 1)), 1.8f))
        .Ball(Gold, Circle(x, y, 5));

    /// <summary>Head and shoulders from the side, as shadow puppets are cut; size below 0 looks left.</summary>
    static Glyph Person(this Glyph glyph, Dye robe, float x, float y, float size)
    {
        SKPath Place(string outline) => Moved(Glyph.Read(outline), new SKMatrix(size, 0, x, 0, Math.Abs(size), y, 0, 0, 1));
        return glyph
            .Part(robe, Place("M-28 46Q-29 18 -9 11L8 13Q27 18 27 46Z"))
            .Part(Paper, Place("M-8 11L5 13L14 31L4 25Z"))
            .Part(Skin, Place("M-4 -24H11Q14 -17 13 -12L19 -2L14 0L15 4L13 6L14 10Q12 16 5 16L-6 17Q-14 6 -14 -8Z"))
            .Part(Ebony, Place("M13 -20Q13 -33 -3 -33Q-20 -32 -20 -14Q-20 2 -12 13L-7 10Q-10 0 -6 -8Q-4 -17 13 -20Z"))
            .Part(Ebony, Place("M2 11Q9 12 14 7Q19 22 8 32Q1 23 2 11Z"))
            .Ball(Ebony, Place("M-5 -45A7 7 0 1 1 -5.1 -45Z"))
            .Part(Gold, Place("M-13 -36H4V-31H-13Z"))
            .Mark(Tapered(Place("M2 -9Q7 -13 12 -9M1 -15L12 -17"), 3 * Math.Abs(size)));
    }

    /// <summary>A round badge: gold rim, coloured field, one carved sign.</summary>
    static Glyph Badge(Dye field, string sign, float size = 44) => new Glyph()
        .Ball(Gold, Circle(50, 50, 45))
        .Ball(field, Circle(50, 50, 35))
        .Hole(Word(sign, 50, 50, size));

    /// <summary>A cut stone seen from above: facets around a flat table, lit from the upper left.</summary>
    static Glyph CutStone(Dye dye, params SKPoint[] rim) => CutStone(dye, [dye], rim);

    static Glyph CutStone(Dye dye, Dye[] sides, SKPoint[] rim)
    {
        var glyph = new Glyph();
        var centre = new SKPoint(rim.Average(p => p.X), rim.Average(p => p.Y));
        SKPoint Table(int i) => centre + new SKPoint((rim[i].X - centre.X) * 0.54f, (rim[i].Y - centre.Y) * 0.54f);
        for (var i = 0; i < rim.Length; i++)
        {
            var next = (i + 1) % rim.Length;
            var outward = rim[i] + rim[next] - centre - centre;
            var light = 0.5f - (outward.X * 0.45f + outward.Y * 0.9f) / outward.Length * 0.5f + (i % 2 == 0 ? 0.08f : -0.08f);
            glyph.Part(Facet(sides[i % sides.Length], light), Polygon(rim[i], rim[next], Table(next), Table(i)));
        }
        var table = Enumerable.Range(0, rim.Length).Select(Table).ToArray();
        return glyph.Part(dye, Polygon(table)).Hole(Star(centre.X - 12, centre.Y - 14, 13, 2.6f, 4));
    }

    static Dye Facet(Dye dye, float light)
    {
        SKColor At(float t) => t < 0.5f ? Palette.Mix(dye.Dark, dye.Body, Math.Max(0, t) * 2) : Palette.Mix(dye.Body, dye.Light, Math.Min(1, t) * 2 - 1);
        return new Dye(At(light + 0.12f), At(light), At(light - 0.15f));
    }

    /// <summary>A crouching tiger seen from the side.</summary>
    static SKPath Tiger() => Glyph.Read("M5 45Q9 36 17 34L18 23Q28 22 30 31Q42 20 54 27Q64 33 74 27Q91 27 92 48Q92 58 88 64L94 78Q95 86 88 87H69Q65 82 71 78L69 70Q60 66 51 68L41 72L37 80Q37 87 30 87H11Q7 82 13 78L22 70Q24 64 20 62L12 65Q7 64 7 59L16 55L5 53Z");

    /// <summary>A stone stamp with a tiger for a handle, one for each of the five elements.</summary>
    static Glyph Stamp(Dye stone, string element)
    {
        var tiger = Moved(Tiger(), new SKMatrix(0.6f, 0, 20, 0, 0.54f, -8, 0, 0, 1));
        return new Glyph()
            .Part(stone, tiger)
            .Hole(Circle(31, 16, 2))
            .Cut("M41 12Q38 18 41 24M50 13Q48 18 50 23M64 13Q62 19 64 25", 2.8f)
            .Part(stone, "M20 36H80L91 48H9Z")
            .Part(stone, Box(9, 46, 82, 41, 2))
            .Part(Red, Box(9, 85, 82, 10, 2))
            .Hole(Word(element, 50, 66, 38));
    }

    /// <summary>A red seal with one character, for everything that has no drawing of its own.</summary>
    public static Glyph Seal(string sign) => new Glyph()
        .Part(Red, "M10 8L40 6L62 9L90 7L94 30L92 58L94 90L66 93L44 91L8 94L6 62L8 36Z")
        .Hole(Less(Box(15, 15, 70, 70, 3), Box(19.5f, 19.5f, 61, 61, 1)))
        .Hole(Word(sign, 50, 50, 52));

    // ---- goods ------------------------------------------------------------------------------------------------

    static Dictionary<string, Glyph> Resources() => new()
    {
        ["gold"] = new Glyph().Ingot()
            .Cut("M22 62C30 76 40 74 42 70C43 66 37 64 36 68M78 62C70 76 60 74 58 70C57 66 63 64 64 68", 3.2f)
            .Hole(Circle(50, 74, 3)),
        ["silver"] = new Glyph().Coin(Silver, 66, 30, 24).Coin(Silver, 31, 42, 25).Coin(Silver, 60, 65, 29),
        ["grain"] = new Glyph()
            .Bar(Gold, "M60 34Q64 18 78 8", 3)
            .Part(Gold, "M78 8Q84 12 78 20Q72 16 78 8Z", "M70 14Q76 20 71 28Q64 22 70 14Z",
                "M84 18Q86 26 77 29Q75 20 84 18Z", "M64 22Q69 29 64 36Q58 30 64 22Z", "M78 28Q78 36 69 38Q68 30 78 28Z")
            .Part(Straw, "M26 26Q34 20 38 26Q46 18 52 25Q60 19 66 27L62 38H32Z")
            .Part(Straw, "M34 36H60Q74 44 82 62Q88 82 78 91Q48 96 18 91Q8 82 14 62Q20 44 34 36Z")
            .Bar(Red, "M32 36Q47 42 62 36", 5)
            .Bar(Red, "M56 39Q64 46 62 54", 3.5f)
            .Mark(Word("粮", 47, 69, 36)),
        ["marble"] = new Glyph()
            .Part(Marble, "M50 10L92 28L50 48L8 28Z")
            .Part(new Dye("#F4F0E4", "#D8D2C3", "#A39D8F"), "M8 28L50 48V92L8 70Z")
            .Part(new Dye("#D6D0C1", "#A8A294", "#6E695F"), "M92 28L50 48V92L92 70Z")
            .Mark("M14 38Q24 44 24 56Q34 62 38 80M34 24Q46 22 52 30Q62 30 70 24", 2.6f)
            .Cut("M56 60Q68 54 70 66Q78 66 86 54", 2.6f),
        ["iron"] = new Glyph()
            .Part(Iron, "M34 22L58 12L82 26L92 54L84 78L54 88L20 84L8 60L16 38Z")
            .Part(Steel, "M34 22L58 12L64 34L42 42Z")
            .Part(Bronze, "M64 34L82 26L92 54L70 58Z", "M42 42L26 62L8 60L16 38Z")
            .Part(Steel, "M42 42L64 34L70 58L50 68L26 62Z")
            .Cut("M44 50L60 43M34 70L42 82M76 64L70 78", 3),
        ["exp"] = new Glyph()
            .Part(Paper, "M20 20H80V80H20Z")
            .Mark(Word("经", 50, 50, 46))
            .Bar(Red, "M16 18H84M16 82H84", 10)
            .Ball(Gold, Circle(11, 18, 7), Circle(89, 18, 7), Circle(11, 82, 7), Circle(89, 82, 7)),
        ["merit"] = new Glyph()
            .Bar(Red, "M50 20Q36 4 50 4Q64 4 50 20", 4)
            .Part(Gold, "M50 18Q62 8 74 18Q90 20 87 38Q96 52 82 62Q72 76 50 72Q28 76 18 62Q4 52 13 38Q10 20 26 18Q38 8 50 18Z")
            .Ball(Red, Circle(50, 44, 22))
            .Hole(Word("功", 50, 44, 30))
            .Tassel(50, 76, 20),
        ["wine"] = new Glyph()
            .Part(Leather, "M38 24H62Q60 34 70 40Q84 50 82 66Q80 84 66 92H34Q20 84 18 66Q16 50 30 40Q40 34 38 24Z")
            .Part(Red, "M33 14Q36 7 50 7Q64 7 67 14L72 33Q66 30 62 34Q56 29 50 34Q44 29 38 34Q34 30 28 33Z")
            .Bar(Gold, "M34 24Q50 29 66 24", 4.5f)
            .Part(Red, "M50 40L74 64L50 88L26 64Z")
            .Hole(Word("酒", 50, 64, 27)),
        ["lightning"] = new Glyph()
            .Part(Gold, "M62 4L18 54L42 56L30 96L82 40L56 40Z")
            .Cut("M54 20L34 46M46 62L41 80", 4.5f),
        ["tally"] = Tally(),
        ["stamina"] = new Glyph()
            .Bar(Wood, "M52 34L88 6M58 38L95 14", 4)
            .Ball(Marble, "M16 46Q18 22 36 24Q46 14 58 22Q80 20 84 46Z")
            .Part(Red, "M6 44H94Q92 72 70 82H30Q8 72 6 44Z")
            .Part(Gold, "M32 82H68L72 92H28Z")
            .Cut("M18 56C26 68 32 56 36 62C40 70 46 56 50 62C54 70 60 56 64 62C68 68 74 66 82 56", 4),
    };

    /// <summary>A bronze tiger that only fits its other half.</summary>
    static Glyph Tally()
    {
        var tiger = Tiger();
        var front = Glyph.Read("M0 0H50L44 30L55 46L44 60L52 100H0Z");
        return new Glyph()
            .Bar(Gold, "M88 42C100 34 98 12 87 11C78 11 75 20 82 23", 6)
            .Part(Gold, Shift(Less(tiger, front), 4, 3))
            .Part(Gold, Common(tiger, front))
            .Hole(Oval(18, 44, 3.4f, 2.4f))
            .Cut("M32 36Q28 46 33 58M42 33Q38 44 42 56M66 38Q62 48 67 60M77 36Q74 48 79 60M87 44Q84 52 86 58", 4);
    }

    static Dictionary<string, Glyph> Equipment() => new()
    {
        ["spear"] = new Glyph()
            .Bar(Wood, "M8 94L66 34", 6.5f)
            .Part(Red, "M60 28L74 42Q70 52 56 62Q60 52 53 52Q54 45 40 48Q50 34 60 28Z")
            .Part(Steel, "M96 4Q96 26 79 40L66 42L60 36L62 22Q76 6 96 4Z")
            .Part(Steel, "M96 4L63 39L60 36L62 22Q76 6 96 4Z")
            .Bar(Gold, "M58 32L70 44", 6),
        ["sword"] = new Glyph()
            .Bar(Red, "M17 83Q8 80 8 90Q12 96 18 92", 4)
            .Part(Steel, "M96 4L91 20L42 67L33 58L80 9Z")
            .Part(Steel, "M96 4L37.5 62.5L33 58L80 9Z")
            .Part(Gold, "M25 48Q30 45 34 50Q32 55 37 55L45 63Q45 68 50 66Q55 70 52 75Q45 80 40 75L25 60Q20 55 25 48Z")
            .Bar(Red, "M31 69L20 80", 9)
            .Bar(Gold, "M28 68L32 72M22 74L26 78", 2)
            .Ball(Gold, Circle(16, 84, 6.5f)),
        ["halberd"] = new Glyph()
            .Bar(Wood, "M6 96L74 28", 6.5f)
            .Part(Red, "M48 40L60 52Q56 62 44 70Q47 61 41 60Q39 54 30 56Q38 46 48 40Z")
            .Part(Steel, "M97 3L90 26L79 34L66 21L74 10Z")
            .Part(Steel, "M42 14C34 42 58 66 86 58Q75 50 73 42L64 51Q52 46 49 36L58 27Q50 25 42 14Z")
            .Bar(Gold, "M60 28L72 40M48 42L58 52", 5)
            .Cut("M46 28Q46 50 68 55M88 12L78 24", 3),
        ["glaive"] = new Glyph()
            .Bar(Wood, "M6 96L56 46", 6.5f)
            .Part(Red, "M40 46L54 60Q50 70 37 77Q41 68 34 67Q32 60 23 63Q30 52 40 46Z")
            .Part(Steel, "M58 52C80 54 98 32 95 5C88 14 80 17 73 18L65 9L64 23C57 28 51 34 48 42Z")
            .Cut("M58 44C74 44 86 30 88 18", 3)
            .Bar(Gold, "M45 43L57 55", 6),
        ["axe"] = new Glyph()
            .Bar(Wood, "M6 96L86 16", 6.5f)
            .Part(Steel, "M60 58L74 44L84 68Z", "M97 3L90 24L76 10Z")
            .Part(Steel, "M50 54C44 46 32 42 16 42Q18 14 56 3C58 18 64 30 72 32L66 40L58 46Z")
            .Cut("M24 36Q28 20 50 12", 3)
            .Bar(Gold, "M47 47L57 57M66 28L76 38", 5),
        ["bow"] = new Glyph()
            .Bar(Paper, "M20 12L88 80", 2.2f)
            .Part(Leather, "M12 8Q18 4 24 10C50 8 92 50 90 76Q96 82 92 88Q84 88 82 80C80 62 70 50 60 40C50 30 38 20 20 18Q12 16 12 8Z")
            .Bar(Red, "M56 34L68 46", 9)
            .Bar(Gold, "M53 31L57 28M70 48L73 44", 4)
            .Bar(Wood, "M14 86L80 20", 3.6f)
            .Part(Steel, "M96 4L88 26L74 12Z")
            .Part(Red, "M5 95L10 80L20 73L27 80L20 90Z"),
        ["crossbow"] = new Glyph()
            .Bar(Paper, "M14 52L50 66L86 52", 2.2f)
            .Part(Wood, "M43 18H57L58 78Q62 94 50 95Q38 94 42 78Z")
            .Part(Leather, "M8 50C12 28 30 20 50 20C70 20 88 28 92 50Q86 56 84 50C78 36 66 32 50 32C34 32 22 36 16 50Q14 56 8 50Z")
            .Bar(Steel, "M50 12V64", 4)
            .Part(Steel, "M50 3L58 18H42Z")
            .Part(Gold, Box(40, 20, 20, 11, 3), Box(43, 66, 14, 10, 2))
            .Cut("M14 42Q20 30 34 27M86 42Q80 30 66 27", 3),
        ["helmet"] = new Glyph()
            .Part(Red, "M50 17Q44 2 60 3Q78 4 84 22Q76 16 70 18Q74 22 74 28Q62 16 50 17Z")
            .Part(Steel, "M50 14Q80 20 82 58H18Q20 20 50 14Z")
            .Part(Leather, Pair("M17 58Q10 78 15 92Q28 92 36 78L38 60Z"))
            .Cut("M20 70L32 72M19 79L29 81M80 70L68 72M81 79L71 81", 3)
            .Part(Gold, "M50 10Q57 18 56 28L60 56H40L44 28Q43 18 50 10Z")
            .Part(Gold, "M8 58Q24 46 50 46Q76 46 92 58L88 67Q70 57 50 57Q30 57 12 67Z")
            .Ball(Red, Circle(50, 40, 5))
            .Cut("M30 26Q25 34 25 44M70 26Q75 34 75 44", 3.4f),
        ["armour"] = new Glyph()
            .Part(Red, Pair("M28 62H49V96Q32 96 16 88Z"))
            .Cut("M27 76L46 78M24 86L46 89M73 76L54 78M76 86L54 89", 3)
            .Part(Steel, "M33 10Q50 24 67 10L80 20Q72 44 75 68H25Q28 44 20 20Z")
            .Mark("M30 26V56M37 24V58M63 24V58M70 26V56M27 50H73", 2)
            .Part(Gold, Pair("M35 11Q16 8 6 28Q4 42 8 54Q18 54 25 46Q26 30 35 22Z"))
            .Cut("M10 34Q18 36 26 30M9 45Q16 46 23 42M90 34Q82 36 74 30M91 45Q84 46 77 42", 3)
            .Ball(Gold, Circle(50, 38, 15))
            .Part(Gold, Ring(50, 38, 12, 4))
            .Hole(Star(50, 38, 8, 3, 4))
            .Part(Leather, Box(23, 57, 54, 11, 3))
            .Part(Gold, "M42 54H58L60 63L50 73L40 63Z"),
        ["shield"] = new Glyph()
            .Part(Gold, "M50 3Q58 12 72 11Q88 12 87 27Q80 50 87 73Q88 88 72 89Q58 88 50 97Q42 88 28 89Q12 88 13 73Q20 50 13 27Q12 12 28 11Q42 12 50 3Z")
            .Part(Red, "M50 13Q59 20 71 19Q80 19 79 28Q72 50 79 72Q80 81 71 81Q59 80 50 87Q41 80 29 81Q20 81 21 72Q28 50 21 28Q20 19 29 19Q41 20 50 13Z")
            .Cut("M30 28C44 26 44 38 36 38M70 28C56 26 56 38 64 38M30 72C44 74 44 62 36 62M70 72C56 74 56 62 64 62", 4)
            .Ball(Gold, Circle(50, 50, 14))
            .Hole(Star(50, 50, 8, 3.5f, 4)),
        ["boots"] = new Glyph()
            .Part(Ebony, "M30 8H66Q61 32 64 47Q72 58 84 55Q88 42 97 46Q100 72 90 84H28Q25 46 30 8Z")
            .Part(Red, "M91 84Q100 70 97 46Q88 42 84 55Q76 58 68 54Q74 64 66 70Q58 70 57 84Z")
            .Part(Marble, "M26 82H90Q96 92 86 94H29Q22 90 26 82Z")
            .Part(Gold, "M28 5H68V20H28Z")
            .Cut("M38 56C34 40 56 34 55 46C54 54 43 52 46 45M89 56Q90 70 80 76M36 12H60", 4),
        ["cloak"] = new Glyph()
            .Part(Red, "M32 16Q50 26 68 16Q82 36 92 84Q80 96 70 86Q62 98 50 88Q38 98 30 86Q20 96 8 84Q18 36 32 16Z")
            .Shade("M42 24Q36 56 30 86Q38 92 44 90Q42 56 42 24ZM58 24Q64 56 70 86Q62 92 56 90Q58 56 58 24Z")
            .Part(Marble, "M26 14Q34 4 42 10Q50 4 58 10Q66 4 74 14Q78 24 68 28Q60 34 50 30Q40 34 32 28Q22 24 26 14Z")
            .Ball(Gold, Circle(50, 30, 7))
            .Cut("M16 78Q24 86 32 76M84 78Q76 86 68 76M40 80Q50 88 60 80", 4),
        ["belt"] = new Glyph()
            .Part(Leather, "M4 36Q50 60 96 36V60Q50 86 4 60Z")
            .Part(Leather, "M62 74L76 70L82 94L70 97Z")
            .Part(Jade, Turn(Box(11, 44, 14, 17, 3), 18, 18, 52), Turn(Box(75, 44, 14, 17, 3), -18, 82, 52))
            .Part(Gold, "M32 43Q50 37 68 43V78Q50 86 32 78Z")
            .Cut("M42 52Q50 48 58 52V70Q50 74 42 70Z", 3.4f)
            .Hole(Circle(50, 61, 4)),
        ["horse"] = new Glyph()
            .Part(Red, "M54 12Q84 8 94 38Q99 60 96 84Q90 74 84 78Q84 66 78 66Q78 52 70 52Q70 40 62 40Z")
            .Part(Leather, "M50 4L60 18C74 26 84 50 84 94H44C48 82 48 74 43 67C36 70 32 72 28 79C22 86 9 82 9 72C9 62 16 54 21 44C26 32 34 22 46 18Z")
            .Bar(Gold, "M24 50L38 66M38 24L46 62M44 62Q58 62 66 48", 3.6f)
            .Hole(Oval(38, 38, 3.8f, 3))
            .Hole(Circle(16, 70, 2.2f))
            .Cut("M56 72Q66 80 62 92M70 68Q78 78 76 92", 3.6f),
        ["saddle"] = new Glyph()
            .Part(Red, "M10 40Q50 60 90 40L86 70Q50 86 14 70Z")
            .Part(Gold, "M14 70Q50 86 86 70L85 79Q50 95 15 79Z")
            .Part(Leather, "M8 14Q18 8 24 18Q32 34 50 34Q68 34 76 18Q82 8 92 14Q94 36 78 48Q50 60 22 48Q6 36 8 14Z")
            .Cut("M18 26Q28 44 50 44Q72 44 82 26", 4)
            .Hole(Star(50, 67, 9, 3.6f, 4), Star(35, 64, 6, 2.6f, 4), Star(65, 64, 6, 2.6f, 4))
            .Bar(Leather, "M21 50V76M79 50V76", 4)
            .Part(Gold, Glyph.Thick(Glyph.Read("M21 77L31 93H11Z"), 4.5f), Glyph.Thick(Glyph.Read("M79 77L89 93H69Z"), 4.5f)),
        ["ring"] = new Glyph()
            .Part(Gold, Less(Circle(50, 62, 34), Circle(50, 62, 21)))
            .Part(Gold, "M26 34Q36 40 50 40Q64 40 74 34L68 20H32Z")
            .Ball(Jade, Oval(50, 21, 21, 15))
            .Cut("M36 18Q42 11 52 11M24 62Q25 78 38 86M76 62Q75 78 62 86", 3.4f),
        ["drum"] = new Glyph()
            .Bar(Wood, "M24 72L14 94M76 72L86 94", 7)
            .Part(Red, "M14 32Q4 54 14 74Q50 94 86 74Q96 54 86 32Z")
            .Part(Gold, "M13 66Q50 88 87 66L86 75Q50 95 14 75Z")
            .Part(Paper, Oval(50, 32, 38, 16))
            .Hole(Circle(16, 47, 2.4f), Circle(31, 54, 2.4f), Circle(50, 57, 2.4f), Circle(69, 54, 2.4f), Circle(84, 47, 2.4f))
            .Part(Red, Oval(50, 33, 17, 7))
            .Bar(Wood, "M22 5L44 28M90 8L60 30", 4.5f)
            .Ball(Red, Circle(45, 29, 5.5f), Circle(59, 31, 5.5f)),
    };

    static Dictionary<string, Glyph> Treasures() => new()
    {
        ["gem-round"] = CutStone(Red, [.. Enumerable.Range(0, 8).Select(i => Around(50, 50, 45, 22.5f + i * 45))]),
        ["gem-square"] = CutStone(Jade, new(24, 8), new(76, 8), new(92, 24), new(92, 76), new(76, 92), new(24, 92), new(8, 76), new(8, 24)),
        ["gem-drop"] = CutStone(Blue, new(50, 4), new(74, 36), new(84, 62), new(72, 86), new(50, 95), new(28, 86), new(16, 62), new(26, 36)),
        ["gem-diamond"] = CutStone(Purple, new(28, 14), new(72, 14), new(95, 38), new(50, 94), new(5, 38)),
        ["gem-rainbow"] = CutStone(Marble, [Red, Fire, Gold, Jade, Glass, Blue, Purple], [.. Enumerable.Range(0, 7).Select(i => Around(50, 50, 46, i * 360f / 7))]),
        ["gem-hexagon"] = CutStone(Fire, [.. Enumerable.Range(0, 6).Select(i => Around(50, 50, 46, i * 60))]),
        ["seal-metal"] = Stamp(Silver, "金"),
        ["seal-wood"] = Stamp(Jade, "木"),
        ["seal-water"] = Stamp(Blue, "水"),
        ["seal-fire"] = Stamp(Fire, "火"),
        ["seal-earth"] = Stamp(Bronze, "土"),
        ["seal-ready"] = Stamp(Bronze, "授"),
        ["seal-office"] = Stamp(Gold, "印"),
        ["book"] = new Glyph()
            .Part(Paper, "M20 14H88V94H20Z")
            .Part(Blue, "M12 6H81V87H12Z")
            .Cut("M25 8V85M12 20H25M12 36H25M12 58H25M12 74H25", 2.6f)
            .Part(Paper, Box(40, 14, 30, 56, 2))
            .Mark(Word("兵", 55, 29, 25), Word("法", 55, 55, 25)),
        ["strategy"] = BambooSlips(),
        ["letter"] = new Glyph()
            .Part(Paper, "M24 4H76L80 95H20Z")
            .Part(Red, Box(36, 12, 28, 62, 2))
            .Hole(Word("文", 50, 29, 24), Word("书", 50, 56, 24))
            .Ball(Red, Circle(50, 84, 7)),
        ["key"] = Key(),
        ["chest"] = new Glyph()
            .Part(Wood, "M10 48H90L87 90H13Z")
            .Part(Red, "M8 50Q6 14 28 11H72Q94 14 92 50Z")
            .Part(Gold, Pair("M22 12Q18 30 19 46L21 90H31L29 46Q28 28 32 11Z"))
            .Cut("M38 34C38 20 46 20 50 26C54 20 62 20 62 34", 3.4f)
            .Part(Gold, "M5 44H95V54H5Z")
            .Part(Gold, "M50 34Q56 40 63 39Q66 48 62 56Q58 65 50 68Q42 65 38 56Q34 48 37 39Q44 40 50 34Z")
            .Hole("M50 46A4.5 4.5 0 0 1 53 54L54 60H46L47 54A4.5 4.5 0 0 1 50 46Z"),
        ["chest-open"] = new Glyph()
            .Part(Red, "M8 46Q4 10 28 6H72Q96 10 92 46Z")
            .Part(Ebony, "M17 48Q14 18 31 15H69Q86 18 83 48Z")
            .Ball(Gold, "M14 56Q20 38 34 42Q40 26 54 34Q66 26 72 40Q84 40 86 56Z")
            .Ball(Red, Circle(36, 46, 6))
            .Ball(Jade, Circle(64, 44, 6))
            .Cut("M50 20V32M32 24L38 34M68 24L62 34", 4)
            .Part(Wood, "M10 54H90L87 92H13Z")
            .Part(Gold, "M5 50H95V59H5Z")
            .Part(Gold, Pair("M19 57H29L31 92H21Z"))
            .Part(Gold, "M40 54H60V66Q60 73 50 76Q40 73 40 66Z")
            .Hole(Circle(50, 64, 4)),
        ["gift"] = new Glyph()
            .Part(Red, Box(13, 46, 74, 46, 3))
            .Part(Gold, Box(42, 46, 16, 46))
            .Part(Red, Box(7, 30, 86, 19, 3))
            .Part(Gold, Box(42, 30, 16, 19))
            .Part(Gold, Pair("M50 30Q42 4 24 6Q12 12 22 24Q32 32 50 30Z"))
            .Cut("M24 14Q32 12 42 24M76 14Q68 12 58 24M20 62C30 56 36 66 30 72C26 76 20 72 24 68M80 62C70 56 64 66 70 72C74 76 80 72 76 68", 3.2f)
            .Ball(Gold, Circle(50, 28, 7)),
        ["hammer"] = new Glyph()
            .Bar(Wood, "M12 92L64 36", 9)
            .Part(Iron, Turn(Box(36, 17, 58, 30, 4), 43, 65, 32))
            .Part(Gold, Turn(Box(44, 16, 7, 32), 43, 65, 32), Turn(Box(79, 16, 7, 32), 43, 65, 32))
            .Bar(Gold, "M18 78L26 86", 4),
        ["hourglass"] = new Glyph()
            .Bar(Wood, "M24 17V83M76 17V83", 6)
            .Part(Glass, "M32 17H68Q68 38 54 50Q68 62 68 83H32Q32 62 46 50Q32 38 32 17Z")
            .Part(Gold, "M37 32Q50 28 63 32Q60 42 50 48Q40 42 37 32Z", "M35 83Q38 68 50 64Q62 68 65 83Z")
            .Part(Wood, Box(14, 6, 72, 13, 4), Box(14, 81, 72, 13, 4))
            .Cut("M38 22Q36 34 42 42M30 12H70M30 87H70", 3),
        ["potion"] = new Glyph()
            .Ball(Leather, "M50 14C64 14 70 26 66 36C64 44 66 44 71 48C87 62 82 95 50 95C18 95 13 62 29 48C34 44 36 44 34 36C30 26 36 14 50 14Z")
            .Bar(Red, "M34 44Q50 50 66 44M60 47Q72 54 68 66", 5.5f)
            .Part(Red, Box(43, 4, 14, 13, 3))
            .Hole(Word("药", 48, 71, 30)),
        ["jade"] = new Glyph()
            .Bar(Red, "M50 32V4", 4)
            .Part(Jade, Ring(50, 42, 22, 22))
            .Hole([.. Enumerable.Range(0, 8).Select(i => Circle(Around(50, 42, 22, i * 45).X, Around(50, 42, 22, i * 45).Y, 3))])
            .Tassel(50, 76, 21),
        ["fragment"] = new Glyph()
            .Part(Gold, "M18 10L66 5L58 29L74 44L54 60L62 84L30 95L6 58Z")
            .Part(Purple, "M26 18L55 15L49 32L62 44L44 58L50 78L34 84L16 57Z")
            .Part(Gold, "M78 54L95 62L84 80L71 70Z", "M76 12L92 20L82 34Z")
            .Cut("M30 28L42 26M26 56L36 44M36 72L38 62", 3.6f),
    };

    static Glyph BambooSlips()
    {
        var glyph = new Glyph();
        for (var slip = 0; slip < 6; slip++) glyph.Part(Straw, Box(22 + slip * 12, 14 + slip % 2 * 2, 12, 72, 1.5f));
        glyph.Bar(Red, "M20 30H94M20 70H94", 3.6f);
        for (var slip = 0; slip < 6; slip++) glyph.Mark($"M{28 + slip * 12} 38V{(slip * 7 % 5) * 3 + 48}", 4.5f);
        return glyph.Part(Wood, Box(6, 9, 18, 82, 8)).Cut("M12 18V82M18 18V82", 2.8f);
    }

    static Glyph Key()
    {
        SKPath Slanted(SKPath path) => Turn(path, -45);
        var bow = Glyph.Read("M0 50Q0 34 14 33Q20 21 32 29Q45 36 43 50Q45 64 32 71Q20 79 14 67Q0 66 0 50Z");
        return new Glyph()
            .Part(Gold, Slanted(Box(76, 52, 8, 18, 1)), Slanted(Box(90, 52, 8, 14, 1)))
            .Part(Gold, Slanted(Box(40, 44, 62, 12, 3)))
            .Part(Gold, Slanted(Less(bow, Circle(23, 50, 9))))
            .Part(Red, Slanted(Box(44, 40, 8, 20, 2)))
            .Cut("M22 86Q14 78 18 68", 3);
    }

    // ---- war and buildings ------------------------------------------------------------------------------------

    static Dictionary<string, Glyph> Warfare() => new()
    {
        ["tower"] = new Glyph()
            .Part(Stone, "M32 62H68L78 95H22Z")
            .Mark("M28 74H72M25 85H75M44 63V73M56 75V84M40 86V95", 2.4f)
            .Part(Red, Box(30, 38, 40, 24))
            .Hole(Box(44, 44, 12, 16, 5))
            .Part(Wood, Box(22, 58, 56, 8, 2))
            .Roof(Iron, 50, 14, 38, 27)
            .Ball(Gold, Circle(50, 8, 5)),
        ["wall"] = new Glyph()
            .Part(Stone, "M4 26H19V38H31V26H46V38H54V26H69V38H81V26H96V90H4Z")
            .Mark("M5 50H95M5 63H95M5 76H95M26 39V50M62 39V50M44 51V62M80 51V62M16 51V62M28 64V75M64 64V75M44 77V89M82 77V89M12 77V89", 2.4f)
            .Part(Gold, Box(4, 43, 92, 5)),
        ["gate"] = new Glyph()
            .Part(Stone, "M9 54H91L96 95H4Z")
            .Mark("M8 66H30M70 66H92M6 80H28M72 80H94", 2.4f)
            .Part(Red, "M31 95V74Q31 58 50 58Q69 58 69 74V95Z")
            .Hole(Circle(40, 74, 2.4f), Circle(40, 84, 2.4f), Circle(60, 74, 2.4f), Circle(60, 84, 2.4f))
            .Mark("M50 58V95", 3)
            .Part(Red, Box(21, 34, 58, 20))
            .Cut("M34 38V50M50 38V50M66 38V50", 4)
            .Roof(Jade, 50, 10, 44, 28),
        ["flag"] = new Glyph()
            .Part(Red, "M22 12Q44 6 60 13Q78 20 95 12L84 36L95 62Q78 70 60 62Q44 54 22 62Z")
            .Hole(Word("军", 52, 37, 36))
            .Bar(Wood, "M19 8V95", 6)
            .Ball(Gold, Circle(19, 8, 6)),
        ["tent"] = new Glyph()
            .Bar(Wood, "M50 4V20", 3.5f)
            .Part(Red, "M51 4L74 10L51 16Z")
            .Part(Straw, "M50 18Q60 52 96 84L88 92H12L4 84Q40 52 50 18Z")
            .Part(Red, "M50 18Q53 30 60 44Q50 50 40 44Q47 30 50 18Z")
            .Part(Ebony, "M50 50Q58 72 66 92H34Q42 72 50 50Z")
            .Cut("M36 58Q26 74 16 84M64 58Q74 74 84 84", 4),
        ["catapult"] = new Glyph()
            .Bar(Wood, "M30 78L48 36L66 78", 7)
            .Bar(Wood, "M10 66L78 20", 7)
            .Ball(Stone, Circle(80, 14, 12))
            .Part(Leather, "M66 14Q74 32 92 22L84 34Q68 38 62 24Z")
            .Part(Iron, Box(5, 56, 22, 22, 3))
            .Part(Wood, Box(12, 74, 76, 9, 2))
            .Ball(Gold, Circle(48, 41, 5))
            .Wheel(26, 84, 12).Wheel(74, 84, 12),
        ["ram"] = new Glyph()
            .Bar(Wood, "M22 50V76M70 50V76", 6)
            .Bar(Leather, "M8 62H80", 13)
            .Bar(Gold, "M26 56V68M62 56V68", 4)
            .Part(Iron, "M76 51H86Q99 56 97 62Q99 70 86 74H76Z")
            .Part(Red, "M8 44L46 10L84 44L80 52Q46 44 12 52Z")
            .Cut("M46 18V38M30 30L24 42M62 30L68 42", 3.6f)
            .Part(Wood, Box(10, 74, 72, 8, 2))
            .Wheel(25, 84, 12).Wheel(68, 84, 12),
    };

    static Dictionary<string, Glyph> Buildings() => new()
    {
        ["palace"] = new Glyph()
            .Part(Marble, "M12 80H88L96 95H4Z")
            .Mark("M10 87H90", 2.4f)
            .Part(Red, Box(20, 56, 60, 25))
            .Hole(Box(44, 62, 12, 19, 1), Box(27, 62, 9, 14, 1), Box(64, 62, 9, 14, 1))
            .Roof(Gold, 50, 40, 45, 21)
            .Part(Red, Box(33, 27, 34, 11))
            .Roof(Gold, 50, 9, 32, 21),
        ["market"] = Stall(),
        ["farm"] = new Glyph()
            .Part(Wood, Box(32, 38, 40, 26))
            .Part(Ebony, Box(44, 44, 14, 20, 1))
            .Part(Straw, "M52 6Q64 28 90 40Q86 47 78 46Q52 54 26 46Q18 47 14 40Q40 28 52 6Z")
            .Mark("M52 14V46M46 22Q40 36 32 44M58 22Q64 36 72 44", 2.4f)
            .Part(Gold, "M2 68Q50 52 98 68L95 95H5Z")
            .Mark("M50 60V94M35 62L25 94M65 62L75 94M20 66L8 90M80 66L92 90", 3.4f)
            .Part(Jade, "M2 70Q8 56 18 62Q24 56 30 66Q20 74 2 74Z", "M98 70Q92 56 82 62Q76 56 70 66Q80 74 98 74Z"),
        ["barracks"] = new Glyph()
            .Part(Wood, Box(18, 46, 64, 44))
            .Part(Ebony, "M38 90V66Q50 52 62 66V90Z")
            .Roof(Iron, 50, 20, 46, 30)
            .Bar(Wood, "M10 95V24M90 95V24", 4)
            .Part(Steel, "M10 6L17 22L10 30L3 22Z", "M90 6L97 22L90 30L83 22Z")
            .Part(Red, Box(38, 49, 24, 15, 2))
            .Hole(Word("兵", 50, 56.5f, 14)),
        ["tavern"] = new Glyph()
            .Part(Red, Box(20, 60, 60, 32))
            .Hole(Box(28, 68, 12, 16, 2), Box(60, 68, 12, 16, 2))
            .Part(Wood, Box(44, 66, 12, 26, 1))
            .Roof(Jade, 50, 46, 44, 19)
            .Part(Red, Box(30, 28, 40, 18))
            .Hole(Box(36, 32, 28, 10, 2))
            .Roof(Jade, 50, 10, 32, 21)
            .Ball(Fire, Oval(12, 76, 8, 10), Oval(88, 76, 8, 10)),
        ["forge"] = new Glyph()
            .Part(Iron, Box(60, 6, 20, 40, 2))
            .Part(Bronze, "M12 90V54Q14 30 48 30Q84 30 86 54V90Z")
            .Mark("M16 56H32M68 56H84M14 72H28M72 72H86M38 34V44M62 34V44", 2.6f)
            .Part(Ebony, "M30 90V66Q32 50 49 50Q66 50 68 66V90Z")
            .Part(Fire, "M36 90Q32 76 42 70Q42 62 50 56Q50 66 57 69Q66 76 62 90Z")
            .Part(Gold, "M43 90Q42 82 49 76Q56 82 55 90Z")
            .Part(Stone, Box(5, 88, 90, 8, 2)),
        ["workshop"] = new Glyph()
            .Part(Wood, Box(16, 44, 68, 46))
            .Cut("M22 52V84M78 52V84", 3)
            .Roof(Leather, 50, 14, 46, 33)
            .Part(Gold, Less(Cog(50, 68, 27, 20, 8), Circle(50, 68, 9)))
            .Part(Stone, Box(5, 88, 90, 8, 2)),
        ["storehouse"] = new Glyph()
            .Part(Straw, "M18 42H82V84Q50 98 18 84Z")
            .Mark("M18 52Q50 64 82 52M18 74Q50 88 82 74", 3)
            .Part(Leather, "M50 6Q62 26 95 42Q92 50 82 50Q50 62 18 50Q8 50 5 42Q38 26 50 6Z")
            .Mark("M50 14V54M42 24Q34 40 26 50M58 24Q66 40 74 50", 2.6f)
            .Ball(Gold, Circle(50, 8, 5))
            .Part(Red, "M50 56L66 72L50 88L34 72Z")
            .Hole(Word("仓", 50, 72, 19)),
        ["academy"] = new Glyph()
            .Part(Wood, Box(22, 40, 7, 44), Box(71, 40, 7, 44))
            .Roof(Blue, 50, 10, 46, 32)
            .Part(Paper, Pair("M50 62Q36 50 14 56V84Q36 78 50 90Z"))
            .Mark("M22 64Q32 62 42 68M22 73Q32 71 42 77M78 64Q68 62 58 68M78 73Q68 71 58 77", 3)
            .Part(Red, "M14 84Q36 78 50 90Q64 78 86 84V90Q64 84 50 96Q36 84 14 90Z"),
        ["stele"] = new Glyph()
            .Ball(Jade, "M80 72Q84 60 94 64Q99 72 92 80L82 84Z")
            .Part(Stone, "M28 74V22Q28 5 50 5Q72 5 72 22V74Z")
            .Part(Gold, "M28 30V22Q28 5 50 5Q72 5 72 22V30Z")
            .Hole(Circle(50, 18, 5))
            .Mark("M38 38V66M46 38V68M54 38V62M62 38V66", 4.5f)
            .Ball(Jade, "M6 92Q6 70 48 68Q90 70 90 92Z")
            .Cut("M20 88Q24 78 32 76M42 88Q44 78 50 76M66 88Q64 78 68 76", 3.4f),
    };

    static Glyph Stall()
    {
        var glyph = new Glyph().Bar(Wood, "M14 30V90M86 30V90", 5);
        for (var stripe = 0; stripe < 5; stripe++)
        {
            var left = 4 + stripe * 18.4f;
            var top = 18 + stripe * 12.8f;
            glyph.Part(stripe % 2 == 0 ? Red : Paper, FormattableString.Invariant(
                $"M{top} 8H{top + 12.8f}L{left + 18.4f} 36Q{left + 9.2f} 52 {left} 36Z"));
        }
        return glyph
            .Ball(Fire, Circle(28, 58, 8), Circle(42, 58, 8))
            .Ball(Jade, Circle(58, 58, 8), Circle(72, 58, 8))
            .Part(Wood, Box(7, 62, 86, 30, 3))
            .Part(Red, "M50 64L64 77L50 90L36 77Z")
            .Hole(Word("市", 50, 77, 17));
    }

    // ---- menus and signs --------------------------------------------------------------------------------------

    static Dictionary<string, Glyph> Menus() => new()
    {
        ["bag"] = new Glyph()
            .Part(Blue, Pair("M50 38Q46 12 18 5Q8 18 22 32Q34 42 50 42Z"))
            .Mark("M24 12Q36 22 44 36M76 12Q64 22 56 36", 3)
            .Ball(Blue, "M50 34Q82 34 93 62Q100 94 50 95Q0 94 7 62Q18 34 50 34Z")
            .Mark("M40 40Q20 48 12 70M60 40Q80 48 88 70M44 46Q36 54 34 62M56 46Q64 54 66 62", 3)
            .Ball(Blue, Oval(50, 38, 12, 9))
            .Coin(Gold, 50, 73, 14)
            .Hole(Circle(24, 76, 3), Circle(76, 76, 3)),
        ["generals"] = Mask(),
        ["team"] = new Glyph().Pennant(Blue, -30).Pennant(Jade, 30).Pennant(Red, 0).Ball(Gold, Circle(46, 93, 5)),
        ["map"] = new Glyph()
            .Part(Paper, "M5 20L35 10L65 20L95 10V82L65 92L35 82L5 92Z")
            .Shade("M35 10L65 20V92L35 82Z")
            .Part(Blue, Glyph.Thick(Glyph.Read("M12 74Q30 50 44 60Q60 70 70 46Q76 32 88 30"), 5))
            .Mark("M14 42L24 26L34 42M22 44L31 32L40 44", 3.4f)
            .Bar(Red, "M68 66L82 78M82 66L68 78", 5),
        ["city"] = new Glyph()
            .Part(Red, Box(34, 36, 32, 18))
            .Roof(Jade, 50, 14, 30, 24)
            .Part(Stone, "M14 54H24V60H34V54H44V60H56V54H66V60H76V54H86V95H14Z")
            .Part(Stone, "M3 44H9V50H16V44H23V95H3Z", "M77 44H84V50H91V44H97V95H77Z")
            .Mark("M24 74H36M64 74H76M6 62H20M80 62H94M6 78H20M80 78H94", 2.4f)
            .Part(Red, "M38 95V80Q38 68 50 68Q62 68 62 80V95Z")
            .Hole(Circle(45, 82, 2), Circle(55, 82, 2)),
        ["mail"] = new Glyph()
            .Part(Paper, "M5 20H95V84H5Z")
            .Mark("M7 82L38 54M93 82L62 54", 3)
            .Part(Paper, "M5 20H95L56 58Q50 62 44 58Z")
            .Ball(Red, Circle(50, 56, 14))
            .Hole(Word("急", 50, 56, 17)),
        ["chat"] = new Glyph()
            .Part(Paper, "M14 12H86Q95 12 95 22V62Q95 72 86 72H50L28 94L30 72H14Q5 72 5 62V22Q5 12 14 12Z")
            .Ball(Red, Circle(28, 42, 7), Circle(50, 42, 7), Circle(72, 42, 7)),
        ["user"] = new Glyph().Person(Red, 49, 49, 1.02f),
        ["friends"] = new Glyph().Person(Blue, 71, 45, -0.88f).Person(Red, 29, 52, 0.92f),
        ["rank"] = new Glyph()
            .Part(Silver, Box(5, 48, 31, 46, 2))
            .Part(Bronze, Box(64, 60, 31, 34, 2))
            .Part(Gold, Box(34, 34, 32, 60, 2))
            .Mark(Word("二", 20, 70, 24), Word("一", 50, 62, 26), Word("三", 80, 77, 22))
            .Part(Gold, "M34 28L31 8L42 17L50 4L58 17L69 8L66 28Z")
            .Ball(Red, Circle(50, 20, 4)),
        ["tasks"] = new Glyph()
            .Part(Paper, "M18 14H74V86H18Z")
            .Mark("M38 32H66M38 50H64M38 68H58", 4)
            .Bar(Red, "M25 32L29 36L35 27M25 50L29 54L35 45", 3.2f)
            .Bar(Wood, "M12 12H80M12 88H80", 9)
            .Part(Bronze, "M90 18L97 25L68 66L60 59Z")
            .Part(Ebony, "M60 59L68 66Q64 78 52 80Q52 68 60 59Z"),
        ["achievement"] = new Glyph()
            .Bar(Gold, "M28 66L22 93M72 66L78 93M50 70V93", 9)
            .Part(Gold, Pair("M17 34V8H37V34H29V17H25V34Z"))
            .Part(Gold, "M10 30H90L84 62Q50 84 16 62Z")
            .Part(Gold, "M6 27H94V37H6Z")
            .Cut("M24 48C34 42 42 50 34 56C30 58 26 54 30 52M76 48C66 42 58 50 66 56C70 58 74 54 70 52M50 44V66", 4),
        ["shop"] = Abacus(),
        ["recharge"] = new Glyph().Ingot()
            .Ball(Jade, Circle(76, 74, 20))
            .Hole(Joined(Box(64, 71, 24, 6, 1), Box(73, 62, 6, 24, 1))),
        ["sign-in"] = DayBoard().Part(Jade, "M26 62L36 52L46 62L70 38L80 48L47 82Z"),
        ["calendar"] = DayBoard().Mark(Word("吉", 50, 64, 42)),
        ["settings"] = new Glyph()
            .Part(Gold, Less(Cog(50, 50, 46, 35, 8), Circle(50, 50, 15)))
            .Part(Gold, Ring(50, 50, 20, 9))
            .Cut("M24 36Q32 24 44 22M76 64Q68 76 56 78", 3.6f),
        ["sound"] = Horn().Part(Gold, Arc(60, 50, 16, 8), Arc(60, 50, 30, 8)),
        ["mute"] = Horn().Part(Red, Turn(Joined(Box(62, 46, 34, 8, 1), Box(75, 33, 8, 34, 1)), 45, 79, 50)),
        ["music"] = new Glyph()
            .Part(Gold, "M34 18L88 6V70A14 11 -20 1 1 78 62V34L44 42V82A14 11 -20 1 1 34 74Z")
            .Cut("M42 28L80 19M22 82Q26 76 32 78M66 70Q70 64 76 66", 3.6f),
        ["trash"] = new Glyph()
            .Part(Straw, "M14 26H86L76 94H24Z")
            .Mark("M18 44H82M20 60H80M22 77H78M34 28L38 92M50 28V92M66 28L62 92", 2.6f)
            .Part(Leather, Box(9, 15, 82, 15, 6)),
        ["home"] = new Glyph()
            .Part(Wood, Box(20, 46, 60, 46))
            .Part(Red, Box(40, 60, 20, 32, 2))
            .Hole(Box(26, 60, 9, 12, 1), Box(65, 60, 9, 12, 1))
            .Roof(Iron, 50, 12, 46, 38),
        ["exit"] = new Glyph()
            .Part(Red, "M10 6H62V94H10Z")
            .Part(Ebony, "M20 15H54V94H20Z")
            .Part(Gold, "M42 40H70V24L97 50L70 76V60H42Z"),
        ["notice"] = new Glyph()
            .Bar(Wood, "M14 14V95M86 14V95", 7)
            .Part(Wood, Box(8, 22, 84, 54, 2))
            .Part(Paper, "M22 28H78V72H22Z")
            .Mark(Word("告", 50, 50, 38))
            .Roof(Red, 50, 6, 46, 19),
    };

    /// <summary>A painted opera face.</summary>
    static Glyph Mask() => new Glyph()
        .Ball(Marble, "M50 3Q88 5 90 40Q89 72 50 97Q11 72 10 40Q12 5 50 3Z")
        .Part(Red, Pair("M12 46Q22 57 31 58Q41 62 37 75Q33 83 28 79Q14 64 12 46Z"))
        .Part(Ebony, Pair("M13 39Q21 28 35 33Q46 39 47 49Q38 57 28 53Q17 49 13 39Z"))
        .Part(Ebony, Pair("M14 29Q21 10 36 15Q46 19 47 31Q33 20 14 29Z"))
        .Part(Red, "M50 4Q61 18 55 35L59 60Q50 69 41 60L45 35Q39 18 50 4Z")
        .Hole(Oval(31, 43.5f, 7, 4), Oval(69, 43.5f, 7, 4))
        .Mark(Circle(32, 43.5f, 2.8f), Circle(68, 43.5f, 2.8f))
        .Cut("M50 13V36", 5)
        .Part(Ebony, "M32 78Q42 68 50 72Q58 68 68 78Q58 77 50 78Q42 77 32 78Z")
        .Part(Red, "M42 79Q50 77 58 79Q50 86 42 79Z")
        .Part(Ebony, "M41 87Q50 83 59 87L50 97Z");

    static Glyph Pennant(this Glyph glyph, Dye dye, float degrees) => glyph
        .Part(Wood, Turn(Box(43.5f, 12, 5, 82, 2), degrees, 46, 96))
        .Part(dye, Turn(Glyph.Read("M46 14L78 30L46 52Z"), degrees, 46, 96))
        .Hole(Turn(Circle(57, 32, 4.5f), degrees, 46, 96))
        .Ball(Gold, Turn(Circle(46, 11, 5), degrees, 46, 96));

    static Glyph Abacus()
    {
        var glyph = new Glyph().Part(Ebony, Box(8, 14, 84, 72, 3)).Bar(Straw, "M24 16V84M41 16V84M59 16V84M76 16V84", 3);
        float[] columns = [24, 41, 59, 76];
        foreach (var (x, i) in columns.Select((x, i) => (x, i)))
        {
            glyph.Ball(Red, Oval(x, 25 + i % 2 * 6, 7.5f, 5));
            for (var bead = 0; bead < 3; bead++) glyph.Ball(Gold, Oval(x, 76 - bead * 10 - (bead + i) % 3 / 2 * 4, 7.5f, 5));
        }
        return glyph.Part(Wood, Less(Box(4, 10, 92, 80, 5), Box(13, 19, 74, 62, 1))).Part(Wood, Box(10, 40, 80, 6));
    }

    static Glyph DayBoard() => new Glyph()
        .Part(Paper, Box(10, 14, 80, 80, 5))
        .Part(Red, "M10 36V20Q10 14 16 14H84Q90 14 90 20V36Z")
        .Part(Gold, Box(26, 5, 9, 20, 4), Box(65, 5, 9, 20, 4));

    static Glyph Horn() => new Glyph()
        .Part(Gold, "M5 36H24L54 10Q58 50 54 90L24 64H5Z")
        .Part(Red, Box(20, 33, 9, 34, 2))
        .Cut("M46 26Q48 50 46 74", 4);

    static SKPath Arc(float x, float y, float r, float width) =>
        Glyph.Thick(Build(b => b.AddArc(new SKRect(x - r, y - r, x + r, y + r), -48, 96)), width);

    static Dictionary<string, Glyph> Signs()
    {
        var arrow = Glyph.Read("M50 6L93 50H69V93H31V50H7Z");
        var plus = Glyph.Read("M39 9H61V39H91V61H61V91H39V61H9V39H39Z");
        var star = Star(50, 53, 48, 22, 5);
        var turning = Glyph.Read("M14 56A36 36 0 0 1 66 18L73 6L86 38L52 40L60 29A24 24 0 0 0 27 54Z");
        return new()
        {
            ["back"] = new Glyph().Part(Gold, "M42 8L6 38L42 68V50Q72 48 74 92Q97 74 94 54Q88 28 42 26Z").Cut("M36 38H50Q76 40 84 62", 4),
            ["close"] = new Glyph().Part(Gold, Turn(plus, 45)).Cut("M28 28L46 46", 4),
            ["plus"] = new Glyph().Part(Gold, plus).Cut("M50 18V44", 4),
            ["minus"] = new Glyph().Part(Gold, Box(9, 39, 82, 22, 2)).Cut("M22 49H62", 4),
            ["search"] = new Glyph()
                .Bar(Wood, "M66 66L90 90", 13)
                .Ball(Glass, Circle(41, 41, 30))
                .Part(Gold, Ring(41, 41, 30, 11))
                .Cut("M26 40Q28 28 40 26", 5),
            ["refresh"] = new Glyph().Part(Gold, turning, Turn(turning, 180)),
            ["lock"] = new Glyph()
                .Part(Steel, Glyph.Thick(Glyph.Read("M30 50V30Q30 12 50 12Q70 12 70 30V50"), 10))
                .Part(Gold, Box(14, 42, 72, 50, 8)).Hole("M50 56A7 7 0 0 1 54 69L56 80H44L46 69A7 7 0 0 1 50 56Z"),
            ["unlock"] = new Glyph()
                .Part(Steel, Glyph.Thick(Glyph.Read("M30 50V26Q30 9 50 9Q68 9 70 24"), 10))
                .Part(Jade, Box(14, 42, 72, 50, 8)).Hole("M50 56A7 7 0 0 1 54 69L56 80H44L46 69A7 7 0 0 1 50 56Z"),
            ["arrow-up"] = new Glyph().Part(Gold, arrow).Cut("M50 20V60", 4.5f),
            ["arrow-right"] = new Glyph().Part(Gold, Turn(arrow, 90)).Cut("M80 50H40", 4.5f),
            ["arrow-down"] = new Glyph().Part(Gold, Turn(arrow, 180)).Cut("M50 80V40", 4.5f),
            ["arrow-left"] = new Glyph().Part(Gold, Turn(arrow, 270)).Cut("M20 50H60", 4.5f),
            ["star"] = new Glyph().Ball(Gold, star).Cut("M50 20L42 42L22 44", 4),
            ["star-empty"] = new Glyph().Part(Stone, star).Part(Ebony, Star(50, 53, 34, 15.5f, 5)),
            ["crown"] = new Glyph()
                .Bar(Gold, "M4 62H96", 4)
                .Part(Gold, "M17 76Q10 52 6 28Q24 32 31 50Q34 22 50 6Q66 22 69 50Q76 32 94 28Q90 52 83 76Z")
                .Part(Red, Box(14, 74, 72, 16, 4))
                .Ball(Red, Circle(50, 40, 8))
                .Ball(Jade, Circle(27, 60, 5), Circle(73, 60, 5))
                .Cut("M22 82H78M50 14V26", 3.6f),
            ["skull"] = new Glyph()
                .Ball(Marble, "M50 6Q90 8 90 46Q90 62 77 68V84Q77 92 68 92H32Q23 92 23 84V68Q10 62 10 46Q10 8 50 6Z")
                .Part(Ebony, "M20 44Q30 34 44 44Q44 60 32 62Q20 60 20 44Z", "M80 44Q70 34 56 44Q56 60 68 62Q80 60 80 44Z", "M50 58L57 71H43Z")
                .Mark("M38 78V92M50 78V92M62 78V92", 4),
            ["heart"] = new Glyph().Ball(Red, "M50 92Q6 60 6 34Q8 10 30 10Q44 10 50 24Q56 10 70 10Q92 10 94 34Q94 60 50 92Z").Cut("M18 36Q18 22 32 20", 6),
            ["eye"] = new Glyph()
                .Part(Gold, "M3 50Q26 16 50 16Q74 16 97 50Q74 84 50 84Q26 84 3 50Z")
                .Part(Marble, "M14 50Q32 27 50 27Q68 27 86 50Q68 73 50 73Q32 73 14 50Z")
                .Ball(Blue, Circle(50, 50, 20))
                .Mark(Circle(50, 50, 9))
                .Hole(Circle(43, 42, 4)),
            ["clock"] = new Glyph()
                .Ball(Gold, Circle(50, 50, 46))
                .Ball(Paper, Circle(50, 50, 35))
                .Mark("M50 18V26M50 74V82M18 50H26M74 50H82", 4)
                .Bar(Red, "M50 50V28M50 50L66 60", 5.5f),
            ["help"] = Badge(Blue, "?", 62),
            ["info"] = Badge(Jade, "i", 62),
            ["warning"] = new Glyph()
                .Part(Gold, "M50 4Q56 4 60 11L96 80Q99 92 86 93H14Q1 92 4 80L40 11Q44 4 50 4Z")
                .Part(Red, "M50 18L84 83H16Z")
                .Hole(Glyph.Read("M44 38H56L53 62H47Z"), Circle(50, 71, 5)),
            ["check"] = new Glyph().Part(Jade, "M4 54L20 38L39 56L80 10L96 25L41 90Z").Cut("M16 52L38 72L82 24", 4),
            ["cross"] = new Glyph().Part(Red, "M20 6L50 36L82 8L94 22L64 50L92 82L78 95L50 64L20 94L6 80L36 50L6 20Z").Cut("M20 20L46 46M80 20L58 42", 4),
            ["play"] = new Glyph().Part(Gold, "M20 8Q22 4 28 7L90 46Q94 50 90 54L28 93Q22 96 20 92Z").Cut("M30 22V70", 4.5f),
            ["pause"] = new Glyph().Part(Gold, Box(16, 8, 26, 84, 4), Box(58, 8, 26, 84, 4)).Cut("M25 18V70M67 18V70", 4.5f),
            ["fast"] = new Glyph().Part(Gold, "M50 12L95 50L50 88Z", "M7 12L54 50L7 88Z").Cut("M16 30V66M59 32V66", 4.5f),
            ["menu"] = new Glyph().Part(Gold, Box(8, 14, 84, 17, 4), Box(8, 42, 84, 17, 4), Box(8, 70, 84, 17, 4)),
            ["filter"] = new Glyph().Part(Gold, "M5 8H95L62 50V84L38 95V50Z").Cut("M20 18L46 48V80", 4.5f),
        };
    }

    // ---- the rest ---------------------------------------------------------------------------------------------

    static Dictionary<string, Glyph> Sundries() => new()
    {
        ["token"] = new Glyph()
            .Part(Gold, "M50 3Q60 12 72 10Q84 12 82 24V66Q82 76 50 84Q18 76 18 66V24Q16 12 28 10Q40 12 50 3Z")
            .Part(Red, "M50 13Q60 20 73 19V63Q70 69 50 74Q30 69 27 63V19Q40 20 50 13Z")
            .Hole(Word("令", 50, 45, 40))
            .Tassel(50, 83, 14),
        ["vip"] = new Glyph()
            .Part(Gold, "M50 6L62 18L80 12L84 32L97 44L86 58L88 78L68 80L50 94L32 80L12 78L14 58L3 44L16 32L20 12L38 18Z")
            .Ball(Purple, Circle(50, 49, 28))
            .Hole(Word("贵", 50, 49, 38)),
        ["troop-foot"] = Badge(Bronze, "步"),
        ["troop-horse"] = Badge(Red, "骑"),
        ["troop-bow"] = Badge(Jade, "弓"),
        ["troop-engine"] = Badge(Blue, "械"),
        ["battle"] = CrossedSwords(),
        ["fan"] = FeatherFan(),
        ["lantern"] = new Glyph()
            .Bar(Wood, "M50 4V14", 4)
            .Ball(Red, "M32 18H68Q96 26 96 45Q96 64 68 72H32Q4 64 4 45Q4 26 32 18Z")
            .Cut("M34 24Q18 45 34 66M50 22V68M66 24Q82 45 66 66", 3.6f)
            .Part(Gold, Box(30, 12, 40, 9, 3), Box(30, 69, 40, 9, 3))
            .Tassel(50, 80, 17),
        ["brush"] = new Glyph()
            .Part(Bronze, "M86 4L96 14L46 66L34 54Z")
            .Part(Gold, "M36 52L48 64L42 70L30 58Z")
            .Part(Marble, "M30 58L42 70Q40 82 24 86Q16 80 30 58Z")
            .Part(Ebony, "M24 74Q32 82 32 84Q22 92 6 95Q8 80 18 70Z"),
        ["quiver"] = new Glyph().Arrow(-20).Arrow(20).Arrow(0)
            .Part(Leather, "M28 40H72L66 94Q50 98 34 94Z")
            .Part(Gold, "M25 36H75L74 47H26Z", "M33 80H67L66 90H34Z")
            .Cut("M44 54C56 50 60 60 52 64C46 66 44 72 56 74", 4),
        ["alliance"] = new Glyph()
            .Bar(Wood, "M12 10H88", 6)
            .Ball(Gold, Circle(10, 10, 6), Circle(90, 10, 6))
            .Part(Red, "M18 12H82V78L66 92L50 78L34 92L18 78Z")
            .Cut("M26 18V72M74 18V72", 3)
            .Hole(Word("盟", 50, 44, 40)),
        ["gong"] = new Glyph()
            .Bar(Wood, "M14 94V10H86V94", 7)
            .Bar(Red, "M38 12V24M62 12V24", 3.5f)
            .Ball(Gold, Circle(50, 50, 31))
            .Part(Gold, Ring(50, 50, 27, 6))
            .Ball(Bronze, Circle(50, 50, 9))
            .Bar(Wood, "M62 92L80 64", 5)
            .Ball(Red, Circle(80, 64, 8)),
        ["incense"] = new Glyph()
            .Part(Marble, Tapered(Glyph.Read("M50 46C34 36 64 28 50 18C42 12 50 6 58 4"), 8))
            .Bar(Bronze, "M30 74L24 94M70 74L76 94", 8)
            .Part(Bronze, "M12 52H88Q88 80 50 82Q12 80 12 52Z")
            .Part(Gold, "M6 46H94V56H6Z")
            .Cut("M26 64C34 60 42 66 36 72M74 64C66 60 58 66 64 72M50 60V74", 3.8f),
        ["pill"] = new Glyph()
            .Part(Wood, "M8 54H92L84 90H16Z")
            .Part(Gold, "M5 48H95V60H5Z")
            .Ball(Red, Circle(50, 34, 27))
            .Part(Wood, "M8 54H92L84 90H16Z")
            .Part(Gold, "M5 50H95V61H5Z")
            .Cut("M36 30Q40 18 52 16M32 74C42 66 46 82 52 74C58 68 62 80 70 72", 4.5f),
        ["ginseng"] = new Glyph()
            .Part(Jade, "M50 24Q40 20 34 8Q50 4 52 18Q58 2 74 8Q70 22 54 26Z")
            .Ball(Red, Circle(50, 10, 6))
            .Part(Straw, "M42 24H60Q76 36 70 52Q90 60 94 78Q78 74 68 66Q70 84 60 96Q52 86 52 72Q44 90 28 94Q32 78 38 66Q24 72 8 68Q18 54 34 50Q28 34 42 24Z")
            .Mark("M42 38H56M46 48H62M44 58H56", 3),
        ["peach"] = new Glyph()
            .Ball(new Dye("#FFF0D6", "#F0A58A", "#A83A3A"), "M54 10Q92 20 92 54Q90 84 50 93Q10 84 8 54Q10 26 36 24Q46 22 54 10Z")
            .Cut("M54 14Q40 44 50 76", 4)
            .Part(Jade, "M50 92Q28 94 14 74Q36 70 50 92Z", "M50 92Q72 94 88 74Q64 70 50 92Z"),
        ["silk"] = new Glyph()
            .Part(Blue, "M18 30H84V60H18Z")
            .Part(Purple, "M12 56H90V90H12Z")
            .Ball(Blue, Oval(84, 45, 8, 15))
            .Ball(Purple, Oval(88, 73, 8, 17))
            .Part(Red, "M24 8H78V34H24Z")
            .Ball(Red, Oval(78, 21, 7, 13))
            .Bar(Gold, "M48 9V33M46 36V57M46 60V88", 5)
            .Cut("M22 74C30 66 34 82 40 74M58 74C66 66 70 82 76 74M24 46H38M56 46H70", 3.6f),
        ["timber"] = new Glyph().Log(50, 28).Log(28, 66).Log(72, 66),
        ["stone"] = new Glyph()
            .Part(Stone, "M36 14L66 10L90 34L94 66L74 90H26L6 68L12 36Z")
            .Part(new Dye("#F0EADB", "#C2BAAA", "#8A8274"), "M36 14L66 10L62 38L34 46L12 36Z")
            .Mark("M62 38L74 62L72 88M34 46L40 70M74 62L92 64", 3),
        ["fire"] = new Glyph()
            .Part(Fire, "M48 4Q60 20 74 30Q92 48 84 72Q76 95 50 96Q22 95 15 72Q10 54 24 40Q28 50 35 50Q30 24 48 4Z")
            .Part(Gold, "M52 40Q58 54 66 60Q74 74 64 84Q50 94 36 84Q28 72 38 62Q42 68 46 66Q44 50 52 40Z")
            .Cut("M50 68Q56 78 50 86", 5),
        ["water"] = new Glyph()
            .Ball(Blue, "M50 4Q84 44 84 64Q82 94 50 95Q18 94 16 64Q16 44 50 4Z")
            .Cut("M28 64Q30 80 46 84M44 26Q34 42 32 50", 5),
        ["wind"] = new Glyph()
            .Part(Glass, Thread("M6 34H62C82 34 80 10 64 12C54 14 54 24 62 26"),
                Thread("M14 54H80C98 54 96 30 82 34"), Thread("M6 74H52C70 74 70 94 56 94C46 92 46 84 52 82")),
        ["poison"] = new Glyph()
            .Part(Purple, "M38 24H62V40Q88 52 86 74Q82 94 50 95Q18 94 14 74Q12 52 38 40Z")
            .Part(Wood, Box(36, 6, 28, 17, 3))
            .Part(Gold, Box(33, 21, 34, 8, 3))
            .Hole(Word("毒", 50, 68, 36)),
        ["tea"] = new Glyph()
            .Part(Marble, Tapered(Glyph.Read("M38 36C28 28 46 22 38 8M60 36C50 28 68 22 60 8"), 7))
            .Part(Jade, "M12 42H88Q88 74 62 84H38Q12 74 12 42Z")
            .Part(Leather, Oval(50, 42, 38, 8))
            .Part(Wood, "M22 84H78L70 95H30Z")
            .Cut("M24 56C32 68 40 54 46 62C52 70 60 56 66 62C70 66 74 60 76 56", 4),
    };

    static SKPath Thread(string line) => Glyph.Thick(Glyph.Read(line), 8);

    static Glyph Log(this Glyph glyph, float x, float y) => glyph
        .Ball(Wood, Circle(x, y, 24))
        .Ball(Straw, Circle(x, y, 18))
        .Mark(Ring(x, y, 11, 2), Ring(x, y, 4, 2));

    static Glyph Arrow(this Glyph glyph, float degrees) => glyph
        .Part(Wood, Turn(Box(48, 10, 4, 70), degrees, 50, 92))
        .Part(Red, Turn(Glyph.Read("M50 10L59 2V22L50 32L41 22V2Z"), degrees, 50, 92));

    static Glyph CrossedSwords()
    {
        var glyph = new Glyph();
        foreach (var flip in new[] { false, true })
        {
            SKPath Side(string outline) => flip ? Mirror(Glyph.Read(outline)) : Glyph.Read(outline);
            glyph
                .Part(Steel, Side("M94 4L90 20L36 74L27 65L79 9Z"))
                .Part(Steel, Side("M94 4L31.5 69.5L27 65L79 9Z"))
                .Part(Red, Side("M22 71L30 79L14 95L6 87Z"))
                .Part(Gold, Side("M16 56L24 56L45 77V85L38 86L15 63Z"));
        }
        return glyph;
    }

    static Glyph FeatherFan()
    {
        var glyph = new Glyph().Bar(Wood, "M50 66V95", 7);
        foreach (var degrees in new[] { -66f, 66, -44, 44, -22, 22, 0 })
            glyph.Part(Marble, Turn(Glyph.Read("M50 72Q36 48 42 28Q50 12 58 28Q64 48 50 72Z"), degrees, 50, 72))
                .Mark(Turn(Tapered(Glyph.Read("M50 26V62"), 2.6f), degrees, 50, 72));
        return glyph.Part(Red, "M28 62Q50 46 72 62Q66 80 50 82Q34 80 28 62Z").Hole(Circle(50, 68, 5)).Tassel(50, 92, 6);
    }
}
