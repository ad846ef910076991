using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>Small puppet faces for the chat: a boy of the stage with a top-knot, drawn around his middle, 100 across.</summary>
static class Emoji
{
    static readonly SKColor s_line = SKColor.Parse("#2A1410"), s_skin = SKColor.Parse("#F8D9A8"), s_rouge = SKColor.Parse("#D8402F"),
        s_tear = SKColor.Parse("#5AA6D8"), s_white = SKColor.Parse("#FFFBF0");

    enum Eyes { Open, Happy, Shut, Wide, Wink, Heart, Cross, Angry, Sad, Aside, Tight }
    enum Mouth { Smile, Grin, Laugh, Flat, Sad, Round, Tongue, Teeth, Kiss, Wave, Smirk, None }
    enum Extra { None, Tear, Tears, Sweat, Heart, Rage, Blush, Sleep, Question, Star, Pale, Red, Fists, Hand }

    /// <summary>"eyes mouth extra".</summary>
    public static void Paint(SKCanvas canvas, SKRect area, Words words)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / 104);
        var extra = words.One<Extra>(2);
        var skin = extra switch
        {
            Extra.Red or Extra.Rage => SKColor.Parse("#F0795A"),
            Extra.Pale => SKColor.Parse("#C9DDE6"),
            _ => s_skin,
        };
        Head(canvas, skin, extra == Extra.Blush);
        Look(canvas, words.One<Eyes>(0));
        Speak(canvas, words.One<Mouth>(1));
        Add(canvas, extra);
        canvas.Restore();
    }

    static void Head(SKCanvas canvas, SKColor skin, bool blushes)
    {
        canvas.Fill(Shape("M-9,-34 C-16,-46 -8,-51 0,-51 C8,-51 16,-46 9,-34Z"), s_line);
        canvas.Fill(Shape("M-11,-38 H11 V-32 H-11Z"), Palette.Cinnabar);
        var round = Shape("M0,-37 C30,-37 45,-18 45,6 C45,32 26,46 0,46 C-26,46 -45,32 -45,6 C-45,-18 -30,-37 0,-37Z");
        canvas.Fill(round, Palette.Light(skin, 0.35f), Palette.Dark(skin, 0.08f));
        canvas.Fill(Shape("M-43,-6 C-38,-30 -20,-37 0,-37 C20,-37 38,-30 43,-6 C32,-22 16,-24 0,-17 C-16,-24 -32,-22 -43,-6Z"), s_line);
        canvas.Mirror(() => canvas.Glow(29, 17, 12, 9, s_rouge.WithAlpha((byte)(blushes ? 230 : 110))));
        canvas.Line(round, s_line, 3.4f);
    }

    static void Look(SKCanvas canvas, Eyes eyes)
    {
        switch (eyes)
        {
            case Eyes.Happy: canvas.Mirror(() => canvas.Line(Shape("M10,5 C14,-6 24,-6 28,5"), s_line, 5)); break;
            case Eyes.Shut: canvas.Mirror(() => canvas.Line(Shape("M10,0 C15,6 23,6 28,0"), s_line, 5)); break;
            case Eyes.Tight: canvas.Mirror(() => canvas.Line(Shape("M27,-6 L12,1 L27,8"), s_line, 5)); break;
            case Eyes.Cross: canvas.Mirror(() => canvas.Line(Shape("M12,-7 L26,7 M26,-7 L12,7"), s_line, 5)); break;
            case Eyes.Heart: canvas.Mirror(() => Heart(canvas, 19, 0, 1)); break;
            case Eyes.Wink:
                Eye(canvas, -19, 0, 6.5f, 0);
                canvas.Line(Shape("M10,3 C15,-5 24,-5 29,3"), s_line, 5);
                break;
            case Eyes.Wide: canvas.Mirror(() => Eye(canvas, 19, -1, 10, 4)); break;
            case Eyes.Aside:
                foreach (var x in (ReadOnlySpan<float>)[-19, 19]) Eye(canvas, x, 0, 9, 4.6f, 4);
                canvas.Mirror(() => canvas.Line(Shape("M9,-9 H29"), s_line, 4.4f));
                break;
            default:
                canvas.Mirror(() => Eye(canvas, 19, 1, 6.5f, 0));
                if (eyes == Eyes.Angry) canvas.Mirror(() => canvas.Line(Shape("M7,-6 L29,-14"), s_line, 5));
                if (eyes == Eyes.Sad) canvas.Mirror(() => canvas.Line(Shape("M9,-13 L28,-7"), s_line, 4.4f));
                break;
        }
    }

    /// <summary>A dark eye with a spark, or a white one with a pupil.</summary>
    static void Eye(SKCanvas canvas, float x, float y, float size, float pupil, float aside = 0)
    {
        using var dark = new SKPaint { Color = s_line, IsAntialias = true };
        using var light = new SKPaint { Color = s_white, IsAntialias = true };
        canvas.DrawOval(x, y, size * 0.86f, size, dark);
        if (pupil == 0) canvas.DrawCircle(x - 2, y - 2.6f, 2, light);
        else
        {
            canvas.DrawOval(x, y, size * 0.86f - 2.4f, size - 2.4f, light);
            canvas.DrawCircle(x + aside, y, pupil, dark);
        }
    }

    static void Speak(SKCanvas canvas, Mouth mouth)
    {
        switch (mouth)
        {
            case Mouth.Smile: canvas.Line(Shape("M-13,20 C-7,29 7,29 13,20"), s_line, 4.4f); break;
            case Mouth.Smirk: canvas.Line(Shape("M-9,26 C0,28 9,25 15,17"), s_line, 4.4f); break;
            case Mouth.Flat: canvas.Line(Shape("M-12,25 H12"), s_line, 4.4f); break;
            case Mouth.Sad: canvas.Line(Shape("M-12,30 C-6,21 6,21 12,30"), s_line, 4.4f); break;
            case Mouth.Wave: canvas.Line(Shape("M-16,26 C-11,19 -7,19 -3,25 C1,31 6,31 9,25 C11,21 14,20 17,23"), s_line, 4.4f); break;
            case Mouth.Kiss: canvas.Line(Shape("M-3,17 C8,18 6,24 -1,24 C7,24 7,31 -3,31"), s_rouge, 4.4f); break;
            case Mouth.Round: Open(canvas, "M0,17 C8,17 10,23 10,27 C10,33 6,37 0,37 C-6,37 -10,33 -10,27 C-10,23 -8,17 0,17Z"); break;
            case Mouth.Grin: Open(canvas, "M-18,17 H18 C17,30 9,36 0,36 C-9,36 -17,30 -18,17Z"); break;
            case Mouth.Laugh:
                Open(canvas, "M-22,14 H22 C21,32 11,40 0,40 C-11,40 -21,32 -22,14Z");
                canvas.Fill(Shape("M-12,33 C-6,26 6,26 12,33 C8,38 -8,38 -12,33Z"), s_rouge);
                break;
            case Mouth.Tongue:
                canvas.Fill(Shape("M-2,22 H12 V32 C12,41 -2,41 -2,32Z"), s_rouge);
                canvas.Line(Shape("M-16,19 C-8,25 8,25 16,19"), s_line, 4.4f);
                break;
            case Mouth.Teeth:
                canvas.Fill(Shape("M-18,18 H18 V33 H-18Z"), s_white);
                canvas.Line(Shape("M-18,18 H18 V33 H-18Z M-9,18 V33 M0,18 V33 M9,18 V33 M-18,25.5 H18"), s_line, 2.8f);
                break;
        }
    }

    static void Open(SKCanvas canvas, string shape)
    {
        canvas.Fill(Shape(shape), SKColor.Parse("#7A1C18"));
        canvas.Line(Shape(shape), s_line, 3);
    }

    static void Add(SKCanvas canvas, Extra extra)
    {
        switch (extra)
        {
            case Extra.Tear: Drop(canvas, 24, 14, 1); break;
            case Extra.Tears:
                canvas.Mirror(() => canvas.Fill(Shape("M15,7 H24 C26,20 27,32 30,38 C24,44 18,45 14,45 C17,32 16,20 15,7Z"), s_tear.WithAlpha(225)));
                break;
            case Extra.Sweat: Drop(canvas, 34, -24, 1.1f); break;
            case Extra.Heart: Heart(canvas, 36, 30, 1.3f); break;
            case Extra.Rage:
                canvas.Line(Shape("M24,-34 C28,-30 28,-26 24,-22 M42,-34 C38,-30 38,-26 42,-22 M26,-36 C30,-32 36,-32 40,-36 M26,-20 C30,-24 36,-24 40,-20"),
                    s_rouge, 3.6f);
                break;
            case Extra.Sleep: KitTools.Label(canvas, "Z", SKRect.Create(20, -52, 30, 30), 28, s_tear, SKTextAlign.Center, KitTools.TitleBold); break;
            case Extra.Question:
                KitTools.Label(canvas, "?", SKRect.Create(22, -50, 28, 36), 38, Palette.Cinnabar, SKTextAlign.Center, KitTools.TitleBold);
                break;
            case Extra.Star:
                canvas.Fill(Shape("M35,-50 L39,-39 L50,-38 L42,-31 L45,-20 L35,-26 L25,-20 L28,-31 L20,-38 L31,-39Z"), Palette.GoldLight, Palette.Gold);
                break;
            case Extra.Fists:
                canvas.Fill(Shape("M-20,34 C-20,26 -8,24 0,28 C8,24 20,26 20,34 C20,46 10,50 0,50 C-10,50 -20,46 -20,34Z"), s_skin);
                canvas.Line(Shape("M-20,34 C-20,26 -8,24 0,28 C8,24 20,26 20,34 C20,46 10,50 0,50 C-10,50 -20,46 -20,34Z M0,28 V49 M-19,36 H-4 M-18,42 H-4"),
                    s_line, 3);
                break;
            case Extra.Hand:
                canvas.Fill(Shape("M26,44 V24 C26,18 33,18 33,24 V12 C33,6 41,6 41,12 V28 C50,28 50,34 48,40 C46,49 30,51 26,44Z"), s_skin);
                canvas.Line(Shape("M26,44 V24 C26,18 33,18 33,24 V12 C33,6 41,6 41,12 V28 C50,28 50,34 48,40 C46,49 30,51 26,44Z"), s_line, 3);
                break;
        }
    }

    static void Drop(SKCanvas canvas, float x, float y, float size) => At(canvas, x, y, size, () =>
    {
        canvas.Fill(Shape("M0,-10 C6,-1 8,4 8,8 C8,13 4,16 0,16 C-4,16 -8,13 -8,8 C-8,4 -6,-1 0,-10Z"), s_tear);
        canvas.Fill(Shape("M-4,6 C-4,2 -2,0 -1,-2 C0,4 -1,9 -3,11Z"), s_white.WithAlpha(200));
    });

    static void Heart(SKCanvas canvas, float x, float y, float size) =>
        At(canvas, x, y, size, () => canvas.Fill(Shape("M0,11 C-10,4 -12,-2 -11,-6 C-9,-12 -2,-11 0,-5 C2,-11 9,-12 11,-6 C12,-2 10,4 0,11Z"), s_rouge));

    static void At(SKCanvas canvas, float x, float y, float size, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        draw();
        canvas.Restore();
    }
}
