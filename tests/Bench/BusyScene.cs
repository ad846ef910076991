using System.Diagnostics;
using System.Numerics;
using Engine;
using SkiaSharp;

/// <summary>
/// What a crowded screen asks of the engine: 2,000 sprites and 300 outlined labels in 20 nested clips. Other figures are
/// given in frames of this scene.
/// </summary>
sealed class BusyScene : IDisposable
{
    const int Panels = 20, Sprites = 100, Labels = 15, Tile = 64, Side = 40;
    const float TextSize = 20, Outline = 1.5f;

    readonly List<Label> _labels = [];
    readonly List<Plate> _plates = [];
    readonly SKImage _atlas;
    readonly SKPaint _fill = new() { Color = SKColors.White, IsAntialias = true };
    readonly SKPaint _stroke = new()
    {
        Color = SKColors.Black, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = Outline * 2, StrokeJoin = SKStrokeJoin.Round,
    };
    readonly SKFont _font;
    SKImage? _uploaded;
    long _shown = -1;
    int _turn;

    sealed record Plate(SKRect Clip, (SKRect From, SKRect To)[] Sprites, (SKTextBlob Text, SKPoint At)[] Labels);

    public BusyScene()
    {
        Window = new Window("busy", offscreen: true);
        Stage = Stage.Current = new Stage();
        Interface = new Node("interface").AddComponent<UiRoot>();
        _atlas = PaintAtlas();
        var image = new LazyImage(_atlas);
        using var face = SKFontManager.Default.MatchFamily("Noto Sans CJK SC") ?? SKFontManager.Default.MatchCharacter('汉');
        _font = new SKFont(face, TextSize) { Subpixel = true };

        var random = new Random(7);
        var above = Interface.Node;
        for (var i = 0; i < Panels; i++)
        {
            var clip = new SKRect(i * 12, i * 8, 1280 - i * 12, 720 - i * 8);
            var panel = new Node("panel", above).AddComponent<Panel>();
            (panel.Clips, panel.ClipSize, panel.Depth) = (true, new(clip.Width, clip.Height), i);
            above = panel.Node;
            var sprites = new (SKRect, SKRect)[Sprites];
            for (var k = 0; k < Sprites; k++)
            {
                var (tile, to) = (random.Next(256), Place(random, clip, Side, Side));
                var from = SKRectI.Create(tile % 16 * Tile, tile / 16 * Tile, Tile, Tile);
                sprites[k] = (from, to);
                var picture = Add<Picture>(panel.Node, to);
                picture.Show(new ImagePart(image) { Source = from });
            }
            var labels = new (SKTextBlob, SKPoint)[Labels];
            for (var k = 0; k < Labels; k++)
            {
                var to = Place(random, clip, 160, 24);
                var label = Add<Label>(panel.Node, to);
                (label.FontSize, label.Outline, label.Alignment, label.Depth) = ((int)TextSize, Outline, Alignment.Left, 1);
                label.Text = $"群雄逐鹿 {i * Labels + k}";
                labels[k] = (SKTextBlob.Create(label.Text, _font)!, new SKPoint(to.Left, to.Top + TextSize));
                _labels.Add(label);
            }
            _plates.Add(new Plate(clip, sprites, labels));
        }
    }

    public Window Window { get; }
    public Stage Stage { get; }
    public UiRoot Interface { get; }

    /// <summary>Where the next pictures are written, if anywhere.</summary>
    public string? Shot { get; set; }

    static SKRect Place(Random random, SKRect clip, int width, int height) =>
        SKRect.Create(random.Next((int)clip.Left, (int)clip.Right - width), random.Next((int)clip.Top, (int)clip.Bottom - height), width, height);

    static T Add<T>(Node parent, SKRect area) where T : Widget, new()
    {
        var widget = new Node("", parent) { LocalPosition = new(area.MidX - 640, 360 - area.MidY, 0) }.AddComponent<T>();
        widget.SetSize((int)area.Width, (int)area.Height);
        return widget;
    }

    static SKImage PaintAtlas()
    {
        using var surface = SKSurface.Create(new SKImageInfo(16 * Tile, 16 * Tile));
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 256; i++)
        {
            var (x, y) = (i % 16 * Tile, i / 16 * Tile);
            paint.Color = SKColor.FromHsl(i * 7 % 360, 45, 45);
            surface.Canvas.DrawRoundRect(x + 2, y + 2, Tile - 4, Tile - 4, 12, 12, paint);
            paint.Color = SKColor.FromHsl(i * 7 % 360, 50, 75);
            surface.Canvas.DrawCircle(x + Tile / 2, y + Tile / 2, 14, paint);
        }
        return surface.Snapshot();
    }

    /// <summary>Milliseconds of a slow frame: one in twenty takes longer.</summary>
    public double SlowFrame()
    {
        const int frames = 90;
        Stage.Current = Stage;
        var times = new double[frames];
        for (var i = 0; i < frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Frame(20);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[frames * 95 / 100];
    }

    /// <summary>So many of its frames may one frame of the game take where much is seen for the first time: about 80 ms.</summary>
    public const double Hitch = 20;

    /// <summary>Milliseconds for which a frame keeps the main thread busy.</summary>
    public double Work()
    {
        const int frames = 40;
        Stage.Current = Stage;
        var work = new double[frames];
        for (var i = 0; i < frames; i++)
        {
            var start = Pilot.Work.Now;
            Frame(20);
            work[i] = Pilot.Work.Now - start;
        }
        Array.Sort(work);
        return work[frames / 2];
    }

    /// <summary>One frame of the engine in which so many labels change. The window may keep the rest, as the game's does.</summary>
    public void Frame(int changes, bool keep = false)
    {
        for (var i = 0; i < changes; i++) _labels[(i * 37 + _turn) % _labels.Count].Text = $"群雄逐鹿 {_turn + i}";
        _turn++;
        Stage.Update(1 / 30f);
        Stage.LateUpdate(1 / 30f);
        if (_shown == Stage.Changes) return;
        _shown = Stage.Changes;
        Interface.Draw(Window.Begin(keep), alone: true);
        Show();
    }

    void Show()
    {
        if (Shot != null)
        {
            using var picture = Window.Capture();
            using var file = File.Create(Shot);
            picture.Encode(SKEncodedImageFormat.Png, 90).SaveTo(file);
        }
        Window.Present();
        Window.Device.Finish();
    }

    /// <summary>The same picture by nothing but Skia's own calls.</summary>
    public void Direct(int changes)
    {
        for (var i = 0; i < changes; i++)
        {
            var place = (i * 37 + _turn) % (Panels * Labels);
            ref var label = ref _plates[place / Labels].Labels[place % Labels];
            label.Text.Dispose();
            label.Text = SKTextBlob.Create($"群雄逐鹿 {_turn + i}", _font)!;
        }
        _turn++;
        var canvas = Window.Begin().Skia;
        _uploaded ??= _atlas.ToTextureImage(Window.Device.Context!);
        var depth = canvas.SaveCount;
        foreach (var plate in _plates)
        {
            canvas.Save();
            canvas.ClipRect(plate.Clip);
            foreach (var (from, to) in plate.Sprites) canvas.DrawImage(_uploaded, from, to, new SKSamplingOptions(SKFilterMode.Linear));
            foreach (var (text, at) in plate.Labels)
            {
                canvas.DrawText(text, at.X, at.Y, _stroke);
                canvas.DrawText(text, at.X, at.Y, _fill);
            }
        }
        canvas.RestoreToCount(depth);
        Show();
    }

    /// <summary>One frame of the engine in which everything is drawn anew.</summary>
    public void Whole()
    {
        var panel = Interface.Node.Children[0].GetComponent<Panel>()!;
        panel.Alpha = panel.Alpha == 1 ? 0.999f : 1;
        Frame(0);
    }

    /// <summary>One frame of the engine in which a sprite moves.</summary>
    public void Step()
    {
        var sprite = Interface.Node.Children[0].Children[1];
        sprite.LocalPosition += new Vector3(_turn % 2 == 0 ? 3 : -3, 0, 0);
        Frame(0);
    }

    public void Dispose() => Window.Dispose();
}
