using System.Numerics;
using Engine;

public static class UITool
{
    /// <summary>Puts a node under another at its origin, unturned and in its own size; false when either is missing.</summary>
    public static bool AddChild(Node? child, Node? parent)
    {
        if (!child || !parent)
        {
            Log.Error("AddChild go null.");
            return false;
        }
        if (child == parent) return false;
        child!.SetParent(parent, keepWorld: false);
        child.LocalScale = Vector3.One;
        child.LocalPosition = Vector3.Zero;
        child.LocalRotation = Quaternion.Identity;
        return true;
    }

    /// <summary>Moves a whole layout in front of others or behind them.</summary>
    public static void SetAllPanelDepthOffset(int offset, Node node)
    {
        foreach (var panel in node.GetComponentsBelow<Panel>(true)) panel.Depth += offset;
    }

    public static void SetAllLayer(Node node, int layer)
    {
        node.Layer = layer;
        foreach (var child in node.Children) SetAllLayer(child, layer);
    }

    /// <summary>A child of that name or at that path, else the first match in the children's trees.</summary>
    public static Node? FindInChildByName(Node parent, string childName)
    {
        if (parent.Find(childName) is { } direct) return direct;
        foreach (var child in parent.Children)
            if (FindInChildByName(child, childName) is { } found) return found;
        return null;
    }

    /// <summary>Shows an effect, after its delay when it has one.</summary>
    public static void ShowEffect(Node node)
    {
        if (node.GetComponent<Delay>() is { } delay) delay.Init();
        else node.SetActive(true);
    }

    public static void ShowFightEffect(Node node)
    {
        var delay = node.GetComponentBelow<Delay>(); // one below a node that is still hidden waits for its own start
        node.SetActive(true);
        delay?.Init();
    }

    public static T? Get<T>(Node node) where T : class => node.GetComponentBelow<T>(true);
    public static List<T> GetAll<T>(Node node) where T : class => node.GetComponentsBelow<T>(true);
}

/// <summary>Moves, scales and fades.</summary>
public sealed class BTweenUtil : Singleton<BTweenUtil>
{
    const string Scale = "scale", Position = "position", Alpha = "alpha";

    public sealed class CTweener
    {
        public Action? callback;

        public CTweener SetTweener(Tween tween)
        {
            tween.Then(OnComplete);
            return this;
        }

        public void OnComplete()
        {
            var done = callback;
            callback = null;
            done?.Invoke();
        }
    }

    public Tween DoButtonScale(Node node, Vector3 from, Vector3 end, float duration, Action? done)
    {
        node.LocalScale = from;
        return ScaleTween(node, from, end, duration).Repeat(2).Then(done);
    }

    public Tween DoDlgMove(Node node, Vector3 from, Vector3 end, float duration, Ease ease, Action? done)
    {
        node.LocalPosition = from;
        return MoveTween(node, from, end, duration).Ease(ease).Then(done);
    }

    public Tween DoSpriteAlpha(Release_Sprite sprite, float from, float to, float duration, Ease ease, Action? done)
    {
        sprite.SetSpriteAlpha(from);
        return sprite.Go.Stage.Tweens.Start(from, to, duration, sprite.SetSpriteAlpha).On(sprite.Go, Alpha).Ease(ease).Then(done);
    }

    public CTweener DoScale(Node node, Vector3 from, Vector3 end, float duration)
    {
        node.LocalScale = from;
        return new CTweener().SetTweener(ScaleTween(node, from, end, duration));
    }

    public CTweener DoLocalMove(Node node, Vector3 from, Vector3 end, float duration)
    {
        node.LocalPosition = from;
        return new CTweener().SetTweener(MoveTween(node, from, end, duration));
    }

    static Tween ScaleTween(Node node, Vector3 from, Vector3 end, float duration) =>
        node.Stage.Tweens.Start(from, end, duration, v => node.LocalScale = v).On(node, Scale);

    static Tween MoveTween(Node node, Vector3 from, Vector3 end, float duration) =>
        node.Stage.Tweens.Start(from, end, duration, v => node.LocalPosition = v).On(node, Position);
}
