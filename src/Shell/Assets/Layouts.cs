using Engine;
using Engine.Assets;
using Game.Enum;
using Game.Tool;

namespace Game.Mgr;

/// <summary>
/// Layout files as assets. Templates and styles come by the same way as everything else, so that an update can bring new ones.
/// </summary>
static class Layouts
{
    const string Templates = "ab/prefabs/ui/templates";
    static readonly string Atlases = PathHelper.GetResPath(EM_ResPathType.Atlas, "").TrimEnd('/');

    static LayoutBook? s_book;
    static Blob s_file;
    static Node? s_shelf;

    public static void Register()
    {
        AssetKinds.Add(".xml", Make, onMainThread: true);
        Picture.Open = OpenPicture;
    }

    /// <summary>Where nodes rest that only serve to be copied.</summary>
    public static Node Shelf
    {
        get
        {
            if (s_shelf) return s_shelf!;
            s_shelf = new Node("Templates");
            s_shelf.SetActive(false);
            s_shelf.Stage.Keep(s_shelf);
            return s_shelf;
        }
    }

    static Node? Make(string name, Blob file)
    {
        s_file = file;
        var node = (s_book ??= Open()).Create(name, Shelf);
        node?.SetActive(true);
        return node;
    }

    // Templates, styles and sprites are known by name to every layout, so all are there before the first is made.
    static LayoutBook Open()
    {
        var book = new LayoutBook(static _ => new StreamReader(new MemoryStream(s_file.Read())));
        foreach (var name in AssetMgr.g_Ins.Names(Templates))
            AssetMgr.g_Ins.LoadTxt(Templates + "/" + name, asset => { if (asset is TextAsset text) book.Learn(name + ".xml", new StringReader(text.Text)); }, false, false);
        Sprite.Book = new SpriteBook();
        foreach (var name in AssetMgr.g_Ins.Names(Atlases))
            AssetMgr.g_Ins.LoadAtlas(Atlases + "/" + name, static asset => { if (asset is Atlas atlas) Sprite.Book.Add(atlas); }, false);
        return book;
    }

    /// <summary>The picture that a layout names, such as "bg/valley", or "texture/start" for those that are there from the start.</summary>
    static ImagePart? OpenPicture(string source)
    {
        ImagePart? part = null;
        var path = source.StartsWith("texture/") ? source : "ab/texture/" + source;
        AssetMgr.g_Ins.LoadTexture2D(path, asset => part = asset is LazyImage image ? new ImagePart(image) : null, false, true);
        return part;
    }

    /// <summary>After an update: the next layout is read anew, with new templates and sprites.</summary>
    public static void Forget() => s_book = null;
}
