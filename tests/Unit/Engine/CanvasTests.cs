using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

[Collection("window")]
public sealed class CanvasTests
{
    /// <summary>Four quarters: red, green, blue and white, 8 pixels each way, with transparent corners of nothing.</summary>
    static ImagePart Quarters(Edges border = default)
    {
        using var surface = SKSurface.Create(new SKImageInfo(16, 16));
        using var paint = new SKPaint();
        foreach (var (x, y, color) in new[] { (0, 0, SKColors.Red), (8, 0, SKColors.Lime), (0, 8, SKColors.Blue), (8, 8, SKColors.White) })
        {
            paint.Color = color;
            surface.Canvas.DrawRect(x, y, 8, 8, paint);
        }
        return new ImagePart(new LazyImage(surface.Snapshot())) { Border = border };
    }

    static SKPixmap Paint(Action<Canvas> paint, bool graphicsCard = false)
    {
        using var window = graphicsCard ? new Window("canvas", 1280, 720, offscreen: true) : Window.Headless();
        var canvas = window.Begin();
        paint(canvas);
        var picture = window.Capture();
        window.Present();
        return picture.PeekPixels();
    }

    const string R = "#ffff0000", G = "#ff00ff00", B = "#ff0000ff", W = "#ffffffff", None = "#ff000000";

    public static readonly TheoryData<string, SpriteStyle, string[]> Styles = new()
    {
        { "simple", new(), [R, G, B, W] },
        { "mirrored", new() { MirrorX = true }, [G, R, W, B] },
        { "turned over", new() { MirrorY = true }, [B, W, R, G] },
        { "tinted", new() { Tint = SKColors.Red }, [R, None, None, R] },
        { "fading", new() { Tint = SKColors.White, TintBottom = SKColors.Black }, ["#ffc60000", "#ff00c600", "#ff000037", "#ff373737"] },
        { "grey", new() { Grey = true }, ["#ff4c4c4c", "#ff969696", "#ff1c1c1c", W] },
        { "half, from the left", new() { Mode = SpriteMode.Filled, Amount = 0.5f }, [R, None, B, None] },
        { "half, from the top", new() { Mode = SpriteMode.Filled, Fill = FillDirection.Vertical, Amount = 0.5f, Inverted = true }, [R, G, None, None] },
        { "first quarter of the clock", new() { Mode = SpriteMode.Filled, Fill = FillDirection.Radial360, Amount = 0.25f }, [None, G, None, None] },
        {
            "last three quarters of the clock",
            new() { Mode = SpriteMode.Filled, Fill = FillDirection.Radial360, Amount = 0.75f, Inverted = true }, [R, None, B, W]
        },
        { "left half of the fan", new() { Mode = SpriteMode.Filled, Fill = FillDirection.Radial180, Amount = 0.5f }, [R, None, B, None] },
    };

    [Theory, MemberData(nameof(Styles))]
    public void Sprites_fill_their_area_as_their_style_says(string style, SpriteStyle how, string[] quarters)
    {
        using var pixels = Paint(canvas => canvas.DrawSprite(Quarters(), SKRect.Create(100, 100, 160, 160), how));
        Assert.Equal(quarters, new[] { (135, 135), (225, 135), (135, 225), (225, 225) }.Select(p => pixels.GetPixelColor(p.Item1, p.Item2).ToString()));
        Assert.Equal(None, pixels.GetPixelColor(262, 180).ToString());
        Assert.NotEmpty(style);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Places_clips_alpha_and_light_nest(bool graphicsCard)
    {
        using var pixels = Paint(canvas =>
        {
            canvas.PushClip(SKRect.Create(0, 0, 200, 100));
            canvas.PushMatrix(Matrix3x2.CreateTranslation(100, 0));
            canvas.PushClip(SKRect.Create(-50, 0, 300, 50));
            canvas.DrawRect(SKRect.Create(-100, 0, 1000, 1000), SKColors.Blue);
            canvas.PushAlpha(0.5f);
            canvas.PushAlpha(0.5f);
            canvas.DrawSprite(Quarters(), SKRect.Create(0, 0, 100, 100));
            canvas.Pop();
            canvas.Pop();
            canvas.Pop();
            canvas.Pop();
            canvas.PushAdditive();
            canvas.DrawSprite(Quarters(), SKRect.Create(50, 0, 40, 40)); // red light on blue
            canvas.Pop();
            canvas.Pop();
            canvas.DrawSprite(Quarters(), SKRect.Create(200, 200, 16, 16));
        }, graphicsCard);
        (int X, int Y)[] places = [(49, 10), (55, 10), (120, 20), (201, 20), (150, 55), (203, 203)];
        Assert.Equal([None, "#ffff00ff", "#ff4000bf", None, None, R], places.Select(at => pixels.GetPixelColor(at.X, at.Y).ToString()));
    }

    [Fact]
    public void A_painted_texture_is_painted_once_and_shows_light_as_light()
    {
        var painted = 0;
        var view = new RenderTexture(16, 16, canvas =>
        {
            painted++;
            canvas.PushAdditive();
            canvas.DrawSprite(Quarters(), SKRect.Create(0, 0, 16, 16));
            canvas.Pop();
        }) { Camera = Matrix3x2.CreateScale(2) };
        using var pixels = Paint(canvas =>
        {
            canvas.DrawRect(SKRect.Create(0, 0, 1280, 720), SKColors.Blue);
            canvas.DrawSprite(new ImagePart(view), SKRect.Create(0, 0, 160, 160));
            canvas.DrawSprite(new ImagePart(view), SKRect.Create(200, 0, 160, 160), new SpriteStyle { MirrorX = true });
        }, true);
        Assert.Equal((1, "#ffff00ff"), (painted, pixels.GetPixelColor(80, 80).ToString()));
    }

    [Fact]
    public async Task A_broken_image_is_reported_once_and_shows_the_stand_in()
    {
        var lines = new List<string>();
        void Note(string line, bool error) { if (error && line.Contains("broken.png")) lines.Add(line); }
        Log.Written += Note;
        var image = new LazyImage("broken.png", () => [1, 2, 3]);
        await image.Load();
        image.Release();
        await image.Load();
        Log.Written -= Note;
        Assert.Single(lines);
        using var pixels = Paint(canvas => canvas.DrawSprite(new ImagePart(image) { Source = SKRectI.Create(500, 500, 10, 10) }, SKRect.Create(0, 0, 64, 64)));
        Assert.Equal("#ffb5312a", pixels.GetPixelColor(14, 32).ToString());
    }

    [Fact]
    public void An_image_comes_back_for_another_device_after_its_pixels_went_to_the_first()
    {
        using var surface = SKSurface.Create(new SKImageInfo(4, 4));
        surface.Canvas.Clear(SKColors.Lime);
        using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        var bytes = data.ToArray();
        var image = LazyImage.Load("green", () => bytes);
        foreach (var graphicsCard in new[] { true, true, false })
        {
            using var window = graphicsCard ? new Window("canvas", offscreen: true) : Window.Headless();
            Canvas canvas;
            do
            {
                Thread.Yield();
                canvas = window.Begin();
                canvas.DrawSprite(new ImagePart(image), SKRect.Create(0, 0, 8, 8));
            } while (canvas.Incomplete);
            using var picture = window.Capture();
            Assert.Equal(SKColors.Lime, picture.PeekPixels().GetPixelColor(4, 4));
        }
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        using var window = new Window("canvas", offscreen: true);
        var sprite = Quarters(new Edges(4, 4, 4, 4));
        var text = new TextLayout("[ff0000]刘备[-] 12,000", new TextStyle());
        var paint = new TextPaint(SKColors.White) { Bottom = SKColors.Gold, Outline = SKColors.Black, OutlineWidth = 1 };
        long Frame()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            var canvas = window.Begin();
            canvas.PushClip(SKRect.Create(0, 0, 500, 500), new(10, 10));
            canvas.DrawSprite(sprite, SKRect.Create(0, 0, 100, 50), new SpriteStyle { Mode = SpriteMode.Sliced });
            canvas.DrawText(text, default, paint);
            canvas.Pop();
            window.Present();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Assert.Contains(0, Enumerable.Range(0, 20).Select(_ => Frame()).ToArray());
    }
}
