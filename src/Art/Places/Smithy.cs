using SkiaSharp;

namespace Art;

/// <summary>A smithy at night: the furnace glows, and the anvil waits for what is laid over it.</summary>
public static class Smithy
{
    public const float Width = 1280, Height = 476;
    const float Floor = 372;

    static readonly SKColor Fire = SKColor.Parse("#FF9A3C"), Wall = SKColor.Parse("#4A2416");

    /// <summary>Over the anvil there is room for something that shines; what has been made hangs beside it.</summary>
    public static void Paint(SKCanvas canvas, float anvil, int made)
    {
        var (area, furnace) = (new SKRect(0, 0, Width, Height), anvil + 250);
        using var light = SKShader.CreateRadialGradient(new(anvil + 60, 210), 760,
            [SKColor.Parse("#B8602A"), SKColor.Parse("#6E3219"), Wall, Palette.LacquerDeep], [0, 0.28f, 0.55f, 1], SKShaderTileMode.Clamp);
        using (var air = new SKPaint { Shader = light }) canvas.DrawRect(area, air);
        Boards(canvas);
        Made(canvas, anvil, made);
        canvas.Box(0, Floor, Width, Height - Floor, SKColor.Parse("#2A120C").WithAlpha(190));
        canvas.Box(0, Floor, Width, 3, Fire.WithAlpha(70));

        Dimmed(canvas, SKColor.Parse("#3A1A10").WithAlpha(200), () =>
            YardProps.Coal(canvas, new Oblique(new SKPoint(furnace + 190, Floor + 50), 70, 0.22f, 0.36f)));
        Dimmed(canvas, SKColor.Parse("#5A2614").WithAlpha(120), () =>
            YardProps.Furnace(5.6f)(canvas, new Oblique(new SKPoint(furnace, Floor + 26), 74, 0.22f, 0.36f)));
        PlaceBrush.Glow(canvas, new(furnace - 14, Floor + 30), 90, SKColor.Parse("#FFC060").WithAlpha(210), SKBlendMode.Plus);
        PlaceBrush.Glow(canvas, new(anvil, 190), 250, SKColor.Parse("#FFD58A").WithAlpha(150), SKBlendMode.Plus);
        YardProps.Anvil(canvas, new Oblique(new SKPoint(anvil, Floor + 66), 92, 0.1f, 0.3f));
        Sparks(canvas, anvil);

        using var dark = SKShader.CreateRadialGradient(new(anvil + 40, 220), 900,
            [Palette.LacquerDeep.WithAlpha(0), Palette.LacquerDeep.WithAlpha(0), Palette.LacquerDeep.WithAlpha(230)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var rim = new SKPaint { Shader = dark };
        canvas.DrawRect(area, rim);
        using var frame = Brush.Rounded(KitTools.Inset(area, 4), 16);
        KitTools.Gild(canvas, frame, 4);
    }

    static void Boards(SKCanvas canvas)
    {
        for (var x = 0; x < Width; x += 64)
        {
            canvas.Box(x, 0, 62, Floor, Palette.Light(Wall, 0.2f * Chance.At(x, 1, 4)).WithAlpha(60));
            canvas.Box(x + 62, 0, 3, Floor, Palette.LacquerDeep.WithAlpha(120));
        }
        foreach (var (y, high) in (ReadOnlySpan<(float, float)>)[(0, 34), (96, 14)])
        {
            canvas.Box(0, y, Width, high, Palette.Dark(Palette.Wood, 0.45f));
            canvas.Box(0, y + high, Width, 4, Palette.LacquerDeep.WithAlpha(150));
        }
    }

    static void Made(SKCanvas canvas, float anvil, int count)
    {
        string[] pieces = ["hammer", "sword", "shield", "halberd"];
        Dimmed(canvas, SKColor.Parse("#2A120C").WithAlpha(130), () =>
        {
            for (var i = 0; i < count; i++)
            {
                var x = anvil - 210 - i * 132;
                canvas.Line(new SKPoint(x, 104), new SKPoint(x, 140), Palette.Wood, 4);
                Icons.Draw(canvas, pieces[i], KitTools.Square(x, 196, 118));
            }
        });
    }

    /// <summary>Paints what the fire doesn't light up.</summary>
    static void Dimmed(SKCanvas canvas, SKColor shade, Action paint)
    {
        using var filter = SKColorFilter.CreateBlendMode(shade, SKBlendMode.SrcATop);
        using var layer = new SKPaint { ColorFilter = filter };
        canvas.SaveLayer(layer);
        paint();
        canvas.Restore();
    }

    static void Sparks(SKCanvas canvas, float anvil)
    {
        var dice = new Dice(31);
        for (var i = 0; i < 46; i++)
        {
            var (x, y) = (anvil + dice.Between(-230, 260), dice.Between(60, Floor + 20));
            canvas.Dot(x, y, dice.Between(1.4f, 4), Palette.Mix(Fire, Palette.GoldLight, dice.Next()).WithAlpha((byte)dice.Between(90, 230)));
        }
    }
}
