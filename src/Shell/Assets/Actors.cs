using Engine;
using Game.Enum;
using Game.Tool;

namespace Game.Mgr;

/// <summary>
/// What moves needs no file: its name says all that its painter wants to know. Effects, figures, flags and shadows are made from the
/// last part of their path.
/// </summary>
static class Actors
{
    static readonly (string Folder, Func<string, Node> Make)[] s_kinds =
    [
        (Folder(EM_ResPathType.UiEffect), static name => With(name, new UiEffect { Effect = Known(name) })),
        (Folder(EM_ResPathType.Effect), static name => With(name, new WorldEffect { Effect = Known(name), Size = new(1, Tall) })),
        (Folder(EM_ResPathType.ModelRole), Figure),
        (Folder(EM_ResPathType.ModelFlag), Flag),
        (Folder(EM_ResPathType.ModelShadow), static name => With(name, new Shadow { Size = name.StartsWith("toushita") ? new(2, 0.9f) : new(1, 0.45f) })),
        (Folder(EM_ResPathType.Fight), static name => name == "battleMap" ? Ground(name) : Field(name)),
    ];

    static readonly HashSet<string> s_missed = [];

    static string Folder(EM_ResPathType kind) => PathHelper.GetResPath(kind, "");

    public static Node? Make(string path)
    {
        foreach (var (folder, make) in s_kinds)
            if (path.StartsWith(folder, StringComparison.Ordinal) && !path.AsSpan(folder.Length).Contains('/')) return make(path[folder.Length..]);
        return null;
    }

    static Node With(string name, Component component)
    {
        var node = new Node(name);
        node.AddComponent(component);
        return node;
    }

    /// <summary>An effect that nobody knows shows a stand-in and is reported once.</summary>
    static string Known(string name)
    {
        if (EffectArt.Current?.Knows(name) == false && s_missed.Add(name)) Log.Error($"no effect named \"{name}\"");
        return name;
    }

    /// <summary>The layers of a battle, and the eye on it.</summary>
    static Node Field(string name)
    {
        var field = new Node(name);
        string[] layers =
            ["Cache", "Player", "Monster", "CityWall", "PositionFlag", "WallEffectDefult", "WallEffectCountryWarAtk", "Effect", "Camera3d"];
        foreach (var layer in layers) _ = new Node(layer, field);
        field.Find("Cache")!.SetActive(false);
        return field;
    }

    /// <summary>Ten units wide and deep; the battlefield stretches it.</summary>
    static Node Ground(string name) => With(name, new WorldPicture { Flat = true, Size = new(10, 10), Order = -10, Radius = 100 });

    /// <summary>Little ones fly over the heads of units, great ones stand on the ground.</summary>
    static Node Flag(string name)
    {
        var little = name.StartsWith("player_") || name.StartsWith("monster_");
        var node = With(name, new Model { Name = name, Height = little ? 0.6f : 2 });
        if (!little) _ = new Node("bind_head", node) { LocalPosition = new(0, 2.7f, 0) };
        _ = new Node("bind_center", node) { LocalPosition = new(0, 1, 0) };
        _ = new Node("bind_effectPos", node) { LocalPosition = new(0, 2, 0) };
        return node;
    }

    // Figures face the eye upright while it looks down at 45 degrees, so what belongs to their heads lies as much higher in the world.
    const float Tall = 1.2f, Upright = 1.4142f;

    // The places on a figure that code hangs effects and shots on. A figure with a sprite of its own is no puppet, and may be a tower.
    static Node Figure(string name)
    {
        var standee = Sprite.Book.Contains("model_" + name) ? new Standee { SpriteName = "model_" + name } : null;
        var node = With(name, (Component?)standee ?? new Puppet { Model = name, Height = Tall });
        var head = standee?.Height * 0.85f ?? Tall * 1.12f;
        _ = new Node("bind_zero", node);
        _ = new Node("bind_center", node) { LocalPosition = new(0, Tall * 0.5f * Upright, 0) };
        _ = new Node("bind_head", node) { LocalPosition = new(0, head * Upright, 0) };
        _ = new Node("bind_fire", node) { LocalPosition = new(0, head * 0.5f * Upright, Tall * 0.3f) };
        return node;
    }
}
