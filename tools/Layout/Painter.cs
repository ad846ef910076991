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
        Picture.Open = static source => new ImagePart(LazyImage.Load($"build/content/AllRes/{(source.StartsWith("texture/") ? "" : "ab/texture/")}{source}.webp"));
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
        Canvas canvas;
        while (true)
        {
            canvas = window.Begin();
            canvas.DrawRect(new SKRect(0, 0, 1280, 720), new SKColor(92, 98, 84));
            root.Draw(canvas);
            if (root.Complete) break;
            Thread.Sleep(10); // pictures are on their way
        }
        using var picture = window.Capture();
        window.Present();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(target);
        data.SaveTo(file);
        return true;
    }

    static Node? Find(Node node, string ending)
    {
        if (node.Name.EndsWith(ending, StringComparison.Ordinal)) return node;
        foreach (var child in node.Children)
            if (Find(child, ending) is { } found) return found;
        return null;
    }

    /// <summary>Reports the texts of a layout that don't fit, besides what opening it reports by itself.</summary>
    public void Check(string file)
    {
        if (Open(file) is not { } root) return;
        foreach (var label in root.Node.GetComponentsBelow<Label>())
            if (label.Layout.Clipped || label.Layout.FontSize < label.FontSize * 0.7f) Log.Error($"{file}: \"{label.Text}\" doesn't fit into {label.Node.Name}");
    }

    UiRoot? Open(string name)
    {
        var stage = Stage.Current = new Stage();
        var root = new Node("UIRoot(2D)").AddComponent<UiRoot>();
        if (_book.Create(name, root.Node) is not { } layout)
        {
            Log.Error($"there is no layout \"{name}\"");
            return null;
        }
        if (layout.GetComponent<Panel>() == null) layout.AddComponent<Panel>();
        layout.SetActive(true);
        Settle();
        return root;
    }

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
