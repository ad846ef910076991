using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>Portraits of generals as painted faces of the opera: a head for lists, a half figure for cards.</summary>
public static class Faces
{
    const float CardWidth = 320, CardHeight = 448;

    /// <summary>Paints the head into a square, on whatever lies there already.</summary>
    public static void Head(SKCanvas canvas, SKRect square, FaceSpec spec)
    {
        var view = new SKRect(-82, -96, 82, 68);
        canvas.Save();
        canvas.ClipRect(square);
        canvas.Translate(square.Left, square.Top);
        canvas.Scale(square.Width / view.Width, square.Height / view.Height);
        canvas.Translate(-view.Left, -view.Top);
        canvas.SaveLayer(view, null);
        Figure(canvas, spec);
        Light(canvas, view, SKBlendMode.SrcATop);
        canvas.Grain(SKRect.Create(view.Left, view.Top, CardWidth, CardWidth), SKBlendMode.SrcATop);
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>Paints the head on a dark silk ground in the colour of the camp, ready for any frame.</summary>
    public static void Icon(SKCanvas canvas, SKRect square, FaceSpec spec)
    {
        var camp = Palette.Camp[spec.Camp];
        using var silk = SKShader.CreateRadialGradient(new(square.MidX, square.Top + square.Height * 0.4f), square.Width * 0.8f,
            [Palette.Mix(camp, Palette.Paper, 0.35f), Palette.Mix(camp, Palette.Night, 0.3f), Palette.Mix(camp, Palette.Night, 0.8f)],
            [0, 0.55f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = silk };
        canvas.DrawRect(square, paint);
        Head(canvas, square, spec);
    }

    /// <summary>Paints a half figure on a paper ground with a large faint character of the name.</summary>
    public static void Card(SKCanvas canvas, SKRect card, FaceSpec spec)
    {
        var view = new SKRect(-CardWidth / 2, -186, CardWidth / 2, CardHeight - 186);
        canvas.Save();
        canvas.ClipRect(card);
        canvas.Translate(card.Left, card.Top);
        canvas.Scale(card.Width / CardWidth, card.Height / CardHeight);
        Ground(canvas, spec);
        canvas.Translate(-view.Left, -view.Top);
        Figure(canvas, spec);
        Light(canvas, view, SKBlendMode.SrcOver);
        canvas.Grain(view);
        canvas.Restore();
    }

    /// <summary>Paints the half figure alone, for someone who steps in front of the scene.</summary>
    public static void Figure(SKCanvas canvas, SKRect area, FaceSpec spec)
    {
        var view = new SKRect(-CardWidth / 2, -186, CardWidth / 2, CardHeight - 186);
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / CardWidth, area.Height / CardHeight);
        canvas.ClipRect(new SKRect(-60, -60, CardWidth + 60, CardHeight));
        canvas.Translate(-view.Left, -view.Top);
        view.Inflate(60, 60);
        canvas.SaveLayer(view, null);
        Figure(canvas, spec);
        Light(canvas, view, SKBlendMode.SrcATop);
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>One painted screen for each camp, made when the first card asks for it.</summary>
    static readonly Lazy<SKImage>[] Screens =
        [.. Palette.Camp.Select(camp => new Lazy<SKImage>(() => PeopleTools.MakeImage(CardWidth, CardHeight, 2, canvas => Screen(canvas, camp))))];

    static void Ground(SKCanvas canvas, FaceSpec spec)
    {
        canvas.DrawImage(Screens[spec.Camp].Value, new SKRect(0, 0, CardWidth, CardHeight), new SKSamplingOptions(SKFilterMode.Linear));
        if (spec.Name.Length > 0) Ink.Write(canvas, spec.Name[^1..], new(84, 104), 236, Palette.Mix(Palette.Camp[spec.Camp], Palette.Ink, 0.6f).WithAlpha(64));
    }

    /// <summary>A paper screen with a lamp behind it, ink hills in the colour of the camp.</summary>
    static void Screen(SKCanvas canvas, SKColor camp)
    {
        using var lamp = SKShader.CreateRadialGradient(new(160, 150), 330,
            [SKColor.Parse("#FBEFCF"), Palette.Paper, Palette.PaperDark, Palette.Mix(Palette.Wood, Palette.PaperDark, 0.25f)],
            [0, 0.3f, 0.65f, 1], SKShaderTileMode.Clamp);
        using var paper = new SKPaint { Shader = lamp };
        canvas.DrawRect(0, 0, CardWidth, CardHeight, paper);
        var mist = Palette.Mix(camp, Palette.Ink, 0.4f);
        canvas.Fill(Shape("M0,232 C30,210 44,184 62,184 C80,184 88,216 112,220 C150,226 190,186 222,166 C244,154 254,184 276,192 C300,200 310,186 320,180 V300 H0Z"), mist.WithAlpha(80), mist.WithAlpha(0));
        canvas.Fill(Shape("M0,288 C34,266 60,270 92,280 C150,296 210,246 258,238 C290,232 306,250 320,246 V448 H0Z"),
            Palette.Mix(camp, Palette.Ink, 0.5f).WithAlpha(120), Palette.Ink.WithAlpha(110));
    }

    static void Figure(SKCanvas canvas, FaceSpec spec)
    {
        if (spec.Flags) Flags(canvas, spec);
        Armoury.Paint(canvas, spec.Weapon);
        canvas.Save();
        canvas.RotateDegrees(spec.Tilt, 0, 80);
        Headdress.Back(canvas, spec);
        canvas.Restore();
        canvas.Save();
        if (spec.Woman) canvas.Scale(0.86f, 1);
        Wardrobe.Paint(canvas, spec);
        canvas.Restore();
        if (spec.Weapon == FaceWeapon.Fan) Armoury.FeatherFan(canvas);
        canvas.Save();
        canvas.RotateDegrees(spec.Tilt, 0, 80);
        Countenance.Paint(canvas, spec);
        Beards.Paint(canvas, spec);
        Headdress.Front(canvas, spec);
        canvas.Restore();
    }

    /// <summary>One light for everything, from the upper left.</summary>
    static void Light(SKCanvas canvas, SKRect view, SKBlendMode mode)
    {
        using var shader = SKShader.CreateLinearGradient(new(-110, -150), new(110, 290),
            [SKColor.Parse("#38FFE9B8"), SKColor.Parse("#00FFE9B8"), SKColor.Parse("#0014060A"), SKColor.Parse("#8C14060A")],
            [0, 0.3f, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = mode };
        canvas.DrawRect(view, paint);
    }

    /// <summary>Writes people-card.png: eight heroes at the size of their cards.</summary>
    public static void Sheet(string folder) => Ink.Save(Path.Combine(folder, "people-card.png"), 1600, 1120, canvas =>
    {
        string[] heroes = ["关羽", "诸葛亮", "貂蝉", "赵云", "曹操", "周瑜", "孙尚香", "许褚"];
        for (var i = 0; i < heroes.Length; i++)
            Card(canvas, SKRect.Create(i % 4 * 400, i / 4 * 560, 400, 560), FaceCast.Of(heroes[i], 0, 0, 0));
    });

    static void Flags(SKCanvas canvas, FaceSpec spec) => canvas.Mirror(() =>
    {
        foreach (var (angle, length) in new[] { (44f, 214f), (15f, 246f) })
        {
            canvas.Save();
            canvas.Translate(16, 104);
            canvas.RotateDegrees(angle);
            Ornament.Flag(canvas, spec.Cloth, length);
            canvas.Restore();
        }
    });
}
