using Engine;
using Game.Enum;
using Game.Mgr;
using Game.Tool;

namespace Client;

/// <summary>What the named scenes hold when they are entered.</summary>
public static class Scenes
{
    const int DisplayLayer = 14;

    public static void Add(Stage stage, Window window)
    {
        stage.AddScene("ResCheck", () =>
        {
            var place = Interface(window);
            AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(EM_ResPathType.UiPanel, "p_rescheck"), layout =>
            {
                if (layout is not Node view) return;
                view.SetParent(place, keepWorld: false);
                view.AddComponent<ResCheckView>();
            }, false, true, false);
        });
        stage.AddScene("main", () => Interface(window));
    }

    /// <summary>Where models stand that windows show, with a camera that sees nothing else; far away from the battlefield.</summary>
    public static void AddDisplay(Node entry)
    {
        var display = new Node("Display", entry) { LocalPosition = new(1000, 0, 0) };
        foreach (var (name, scale) in (ReadOnlySpan<(string, float)>)[("CreatePlayer", 1), ("UIShow", 1.25f), ("NpcPortrait", 1.25f)])
            _ = new Node(name, display) { LocalScale = new(scale) };
        var camera = new Node("DisplayCamera", display) { LocalPosition = new(0, 1.1f, -10) };
        camera.SetActive(false);
        var eye = camera.AddComponent<Camera>();
        (eye.Size, eye.Layers) = (1.25f, 1 << DisplayLayer);
    }

    /// <summary>The root of the 2D interface; gives the node that screens hang themselves into.</summary>
    static Node Interface(Window window)
    {
        var root = new Node("UIRoot(2D)");
        root.AddComponent<UiRoot>().Window = window;
        return AddAnchor(root);
    }

    public static Node AddAnchor(Node root)
    {
        var anchor = new Node("Anchor", new Node("Camera", root));
        anchor.AddComponent<Panel>();
        new Node("Hud", anchor).AddComponent<Panel>().Restless = true;
        new Node("HubCache", anchor).SetActive(false);
        return anchor;
    }
}
