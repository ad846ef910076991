using System.Numerics;
using Client;
using Engine;
using Engine.Assets;
using SkiaSharp;

namespace Gallery;

/// <summary>Holds one page at a time, with the game's pictures and templates.</summary>
public sealed class Hall : IDisposable
{
    const int MenuWidth = 170;

    static bool s_ready;

    readonly LayoutBook _book;
    Page? _open;

    public Hall(Window? window = null, bool menu = false)
    {
        Prepare();
        Stage = Stage.Current = new Stage();
        Interface = new Node("UIRoot(2D)").AddComponent<UiRoot>();
        Interface.Window = window;
        _book = LayoutBook.Of("content/layouts", samples: true);
        Hand = new Hand(this);
        if (window != null) window.Input += e => Interface.Handle(e);
        if (menu) ShowMenu();
    }

    public Stage Stage { get; }
    public UiRoot Interface { get; }
    public Hand Hand { get; }

    static void Prepare()
    {
        if (s_ready) return;
        s_ready = true;
        Painters.Install();
        Picture.Open = static source => new ImagePart(LazyImage.Load($"build/content/AllRes/ab/texture/{source}.webp"));
        foreach (var file in Directory.GetFiles("build/content/AllRes/ab/atlas", "*.atlas"))
        {
            var atlas = Atlas.Open(file);
            atlas.Load().Wait();
            Sprite.Book.Add(atlas);
        }
    }

    public Node Create(string name, string layout) => _book.Create(name, new StringReader(layout), Interface.Node);

    public void Open(Page page)
    {
        _open?.Leave();
        (_open = page).Build(this);
    }

    public void Step(float seconds)
    {
        Stage.Update(seconds);
        Stage.LateUpdate(seconds);
    }

    /// <summary>The page as it is now, with all pictures there.</summary>
    public SKImage Draw(Window window)
    {
        long changes;
        do
        {
            changes = Stage.Changes;
            Paint(window.Begin());
        } while (changes != Stage.Changes);
        var picture = window.Capture();
        window.Present();
        return picture;
    }

    void Paint(Canvas canvas)
    {
        canvas.DrawRect(new SKRect(0, 0, 1280, 720), new SKColor(92, 98, 84));
        canvas.PushMatrix(Matrix3x2.CreateTranslation(Window.Design / 2));
        Camera.DrawAll(Stage, canvas);
        canvas.Pop();
        Interface.Draw(canvas);
    }

    public void Run(Window window)
    {
        var running = true;
        window.Input += e => running &= e.Kind != InputKind.CloseRequested;
        var clock = new FrameClock(TimeProvider.System) { Rate = 30 };
        while (running)
        {
            window.Deliver();
            Step(clock.Next());
            Paint(window.Begin());
            window.Present();
            if (clock.Left is var left && left > TimeSpan.Zero) Thread.Sleep(left);
        }
    }

    void ShowMenu()
    {
        var pages = Page.All().ToArray();
        var menu = Create("menu.xml", $"""
            <Screen><Dark box="0 0 {MenuWidth} 720"><ScrollPanel size="146 690" soft="0 8"><Column gap="4" pad="0 4">
            {string.Concat(pages.Select(p => $"<Button name=\"{p.Name}\" sprite=\"ui_row\" text=\"{p.Name}\" text-style=\"small\" size=\"146 30\"/>"))}
            </Column></ScrollPanel></Dark></Screen>
            """);
        UITool.SetAllPanelDepthOffset(1000, menu);
        menu.SetActive(true);
        foreach (var page in pages) menu.FindDeep($"(Button){page.Name}")!.GetComponent<Button>()!.Clicked = () => Open(page);
    }

    public void Dispose()
    {
        _open?.Leave();
        foreach (var root in Stage.Roots.ToArray()) root.Destroy();
    }
}
