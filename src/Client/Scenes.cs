using Engine;
using Game.Enum;
using Game.Mgr;
using Game.Tool;

namespace Client;

/// <summary>What the named scenes hold when they are entered.</summary>
static class Scenes
{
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

    /// <summary>The root of the 2D interface; gives the node that screens hang themselves into.</summary>
    static Node Interface(Window window)
    {
        var root = new Node("UIRoot(2D)");
        root.AddComponent<UiRoot>().Window = window;
        var anchor = new Node("Anchor", new Node("Camera", root));
        anchor.AddComponent<Panel>();
        new Node("Hud", anchor).AddComponent<Panel>().Restless = true;
        new Node("HubCache", anchor).SetActive(false);
        return anchor;
    }
}
