using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

/// <summary>What is kept as a picture looks like what is drawn anew.</summary>
public sealed class CrowdTests
{
    readonly Stage _stage = Stage.Current = new Stage();

    /// <summary>A red body in a red coat under a blue head, leaning to the right.</summary>
    sealed class Doll : PuppetArt
    {
        /// <summary>The colours of those whose parts were asked for.</summary>
        public List<int> Posed { get; } = [];

        public override LazyImage Image { get; } = new(Paint());
        public override int Find(string model) => 0;
        public override (float Seconds, bool Loops) Length(int kind, string state) => (1, true);

        public override int Pose(int kind, string state, float time, int dye, bool facingRight, Span<BatchPart> parts)
        {
            Posed.Add(dye);
            parts[0] = new(new(0, 0, 20, 40), Matrix3x2.CreateScale(0.02f) * Matrix3x2.CreateTranslation(-0.2f, -0.8f), SKColors.White);
            parts[1] = parts[0];
            parts[2] = new(new(20, 0, 40, 20), Matrix3x2.CreateScale(0.01f) * Matrix3x2.CreateTranslation(0.1f, -1), SKColors.White);
            return 3;
        }

        static SKImage Paint()
        {
            using var surface = SKSurface.Create(new SKImageInfo(40, 40));
            using var red = new SKPaint { Color = SKColors.Red };
            using var blue = new SKPaint { Color = SKColors.Blue };
            surface.Canvas.DrawRect(0, 0, 20, 40, red);
            surface.Canvas.DrawRect(20, 0, 20, 20, blue);
            return surface.Snapshot();
        }
    }

    sealed class Block : Widget
    {
        protected override void Draw(Canvas canvas, SKRect area) => canvas.DrawRect(area, (SKColor)Color);
    }

    static SKBitmap Picture(Action<Canvas> draw)
    {
        using var window = Window.Headless();
        draw(window.Begin());
        using var picture = window.Capture();
        window.Present();
        return SKBitmap.FromImage(picture);
    }

    static SKBitmap Seen(Camera camera) => Picture(canvas =>
    {
        canvas.PushMatrix(Matrix3x2.CreateTranslation(640, 360));
        camera.Draw(canvas);
        canvas.Pop();
    });

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_figure_is_the_same_in_parts_and_from_the_sheet(int looks)
    {
        var doll = new Doll();
        PuppetArt.Current = doll;
        var camera = new Node("camera") { LocalPosition = new(0, 0, -10) }.AddComponent<Camera>();
        var puppet = new Node("puppet") { LocalEulerAngles = new(0, 90 * looks, 0) }.AddComponent<Puppet>();
        (puppet.Model, puppet.Height) = ($"doll{looks}", 2);
        using var parts = Seen(camera);
        for (var i = 0; i < 200; i++) Seen(camera).Dispose(); // the sheet is made in one picture and filled in another, or first has to forget a crowd
        doll.Posed.Clear();
        using var sheet = Seen(camera);
        Assert.Empty(doll.Posed);
        var (head, body) = (parts.GetPixel(640 + 20 * looks, 360 - 135), parts.GetPixel(640 - 10 * looks, 360 - 40));
        Assert.Equal((SKColors.Blue, SKColors.Red), (head, body));
        var different = 0;
        for (var y = 150; y < 400; y++)
            for (var x = 500; x < 780; x++)
                if (parts.GetPixel(x, y) != sheet.GetPixel(x, y)) different++;
        Assert.InRange(different, 0, 400); // an edge may lie half a pixel elsewhere
    }

    [Fact]
    public void Who_comes_takes_the_place_of_who_left_and_not_of_who_stays()
    {
        const int rounds = 20; // for twice as many figures as there is room for
        var doll = new Doll();
        PuppetArt.Current = doll;
        var camera = new Node("camera") { LocalPosition = new(0, 0, -10) }.AddComponent<Camera>();
        var puppets = Enumerable.Range(0, 20).Select(static _ => new Node("puppet").AddComponent<Puppet>()).ToArray();
        for (var round = 0; round < rounds; round++)
        {
            for (var i = 0; i < puppets.Length; i++)
                (puppets[i].Model, puppets[i].Height, puppets[i].Dye) = ("crowd", 3.5f, i == 0 ? 0 : round * puppets.Length + i);
            for (var i = 0; i < 3; i++) Seen(camera).Dispose();
            if (round == 1) doll.Posed.Clear();
        }
        Assert.DoesNotContain(0, doll.Posed);
        doll.Posed.Clear();
        Seen(camera).Dispose();
        Assert.Empty(doll.Posed);
    }

    [Fact]
    public void What_never_rests_lies_below_and_leaves_no_trace()
    {
        var root = new Node("root").AddComponent<UiRoot>();
        root.Node.AddComponent<Panel>();
        T Add<T>(Node parent, float x, Color color) where T : Widget, new()
        {
            var widget = new Node("block", parent) { LocalPosition = new(x, 0, 0) }.AddComponent<T>();
            widget.SetSize(100, 100);
            widget.Color = color;
            return widget;
        }
        var still = Add<Block>(root.Node, 0, Color.White);
        var crowd = new Node("crowd", root.Node);
        var panel = crowd.AddComponent<Panel>();
        (panel.Restless, panel.Depth) = (true, 9);
        var moving = Add<Block>(crowd, 80, Color.FromBytes(255, 0, 0));
        string Seen()
        {
            using var picture = Picture(canvas => root.Draw(canvas));
            var colours = new[] { -120, 0, 120, 300 }.Select(x => picture.GetPixel(640 + x, 360));
            return string.Concat(colours.Select(static c => c == SKColors.White ? 'w' : c == SKColors.Red ? 'r' : '.'));
        }
        Assert.Equal(".wr.", Seen());
        moving.Node.LocalPosition = new(300, 0, 0);
        Assert.Equal(".w.r", Seen());
        panel.Restless = false;
        _stage.TouchTree();
        moving.Node.LocalPosition = new(0, 0, 0);
        Assert.Equal(".r..", Seen());
        still.Node.LocalPosition = new(-120, 0, 0);
        Assert.Equal("wr..", Seen());
    }
}
