using System.Numerics;

namespace Engine;

public enum Side { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center }

public enum EM_AdapterNotch { None = 0, Notch = 1 }

/// <summary>Keeps its node at a side of a container, or of the whole interface when there is none.</summary>
public sealed class Anchor : Component
{
    public Side Side { get; set; } = Side.Center;
    public EM_AdapterNotch Notch { get; set; }
    public Node? Container { get; set; }
    public Vector2 Offset { get; set; }
    /// <summary>A further offset as a share of the container's size.</summary>
    public Vector2 RelativeOffset { get; set; }

    protected override void OnEnable() => Reposition();

    /// <summary>Takes the place anew; also called when the interface changes its size.</summary>
    public void Reposition()
    {
        if (UiRoot.Of(Node) is not { } root) return;
        var (frame, space) = Container?.GetComponent<Widget>() is { } widget ? (widget.LocalRect, Container)
            : Container?.GetComponent<Panel>() is { Clips: true } panel ? (panel.ClipRegion, Container)
            : (root.Area, root.Node);
        var side = Side switch
        {
            Side.BottomLeft => new Vector2(0, 0),
            Side.Left => new(0, 0.5f),
            Side.TopLeft => new(0, 1),
            Side.Top => new(0.5f, 1),
            Side.TopRight => new(1, 1),
            Side.Right => new(1, 0.5f),
            Side.BottomRight => new(1, 0),
            Side.Bottom => new(0.5f, 0),
            _ => new(0.5f, 0.5f),
        };
        var at = new Vector2(frame.X, frame.Y) + (side + RelativeOffset) * frame.Size + Offset;
        Node.Position = space.ToWorld(new(at, 0));
    }

    public override void Rebind(Component original, IReadOnlyDictionary<Node, Node> copies)
    {
        if (Container != null && copies.TryGetValue(Container, out var twin)) Container = twin;
    }
}
