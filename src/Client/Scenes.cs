using Engine;

namespace Client;

/// <summary>What the named scenes hold when they are entered.</summary>
static class Scenes
{
    public static void Add(Stage stage)
    {
        stage.AddScene("ResCheck", static () => Interface().AddComponent<ResCheckView>());
        stage.AddScene("main", static () => Interface());
    }

    /// <summary>The root of the 2D interface with the places that screens hang themselves into.</summary>
    static Node Interface()
    {
        var root = new Node("UIRoot(2D)");
        root.AddComponent<UiRoot>();
        var anchor = new Node("Anchor", new Node("Camera", root));
        _ = new Node("Hud", anchor);
        _ = new Node("HubCache", anchor);
        return anchor;
    }
}
