using System.Numerics;
using Engine;
using Engine.Assets;
using SkiaSharp;

namespace Layout;

/// <summary>Opens layouts as the game does and draws them, with sample texts where code would put its own.</summary>
sealed class Painter
{
    readonly LayoutBook _book;

    public Painter(bool plain)
    {
        var atlases = "build/content/AllRes/ab/atlas";
        foreach (var file in Directory.Exists(atlases) ? Directory.GetFiles(atlases, "*.atlas") : [])
        {
            var atlas = Atlas.Open(file);
            atlas.Load().Wait();
            Sprite.Book.Add(atlas);
        }
        Client.Painters.Install();
        Release_ConfigManager.g_Ins.Add("language", File.ReadAllBytes("content/tables/language.csv"));
        LayoutBook.Texts = Release_Language.Find;
        Picture.Open = static source =>
        {
            var path = source.StartsWith("texture/") ? source : "ab/texture/" + source;
            return new ImagePart(LazyImage.Load($"build/content/AllRes/{path}.webp"));
        };
        _book = LayoutBook.Of("content/layouts", samples: !plain);
    }

    /// <param name="turned">Bare names of nodes that are shown if the layout hides them, and hidden if it shows them.</param>
    public bool Draw(string name, string target, params IEnumerable<string> turned)
    {
        if (Open(name) is not { } root) return false;
        foreach (var bare in turned)
            if (Find(root.Node, ")" + bare) is { } node) node.SetActive(!node.ActiveSelf);
            else Log.Error($"{name} has no {bare}");
        Settle();
        using var window = Window.Headless();
        using var whole = Paint(root, window, new(92, 98, 84));
        using var picture = _item is { } item ? whole.Subset(item) : null;
        using var data = (picture ?? whole).Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(target);
        data.SaveTo(file);
        return true;
    }

    public static SKImage Paint(UiRoot root, Window window, SKColor ground)
    {
        while (true)
        {
            var canvas = window.Begin();
            canvas.DrawRect(new SKRect(0, 0, 1280, 720), ground);
            root.Draw(canvas);
            if (root.Complete) break;
            Thread.Sleep(10); // pictures are on their way
        }
        var picture = window.Capture();
        window.Present();
        return picture;
    }

    static Node? Find(Node node, string ending)
    {
        if (node.Name.EndsWith(ending, StringComparison.Ordinal)) return node;
        foreach (var child in node.Children)
            if (Find(child, ending) is { } found) return found;
        return null;
    }

    SKRectI? _item;

    /// <summary>A list item is shown larger and by itself.</summary>
    void ZoomTo(Node item, UiRoot root)
    {
        var size = Bounds.Of(item, root.Node).Inflate(12);
        var reach = 2 * Vector2.Max(Vector2.Abs(new(size.X, size.Y)), Vector2.Abs(new(size.Right, size.Top)));
        var zoom = Math.Clamp(MathF.Min(1280 / reach.X, 720 / reach.Y), 1, 3);
        root.CameraSize = 1 / zoom;
        reach = Vector2.Min(reach * zoom, new(1280, 720));
        _item = SKRectI.Create((int)(640 - reach.X / 2), (int)(360 - reach.Y / 2), (int)reach.X, (int)reach.Y);
    }

    /// <summary>A layout in an interface of its own, after what moves on opening has come to rest.</summary>
    public UiRoot? Open(string name)
    {
        var stage = Stage.Current = new Stage();
        var root = new Node("UIRoot(2D)").AddComponent<UiRoot>();
        if (_book.Create(name, root.Node) is not { } layout)
        {
            Log.Error($"there is no layout \"{name}\"");
            return null;
        }
        _item = null;
        var item = layout.GetComponent<Panel>() == null;
        if (item) layout.AddComponent<Panel>();
        layout.SetActive(true);
        Settle();
        if (item) ZoomTo(layout, root);
        return root;
    }

    public Node Add(string name, Node parent) => _book.Create(name, parent)!;

    /// <summary>Past the movements with which windows arrive.</summary>
    static void Settle()
    {
        for (var i = 0; i < 30; i++)
        {
            Stage.Current.Update(1 / 15f);
            Stage.Current.LateUpdate(1 / 15f);
        }
    }
}
