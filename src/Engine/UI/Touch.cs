using System.Numerics;

namespace Engine;

/// <summary>
/// Hears what the pointer does to the touchable widget on the same node. The release reaches the node that was pressed, wherever the
/// pointer is by then; a click follows unless the pointer was dragged farther than a hand slips.
/// </summary>
public interface ITouchable
{
    void OnHover(bool over) { }
    void OnPress(bool down) { }
    void OnClick() { }
    void OnDragStart() { }
    /// <summary>The pointer moved by so many units, y up, while dragging.</summary>
    void OnDrag(Vector2 delta) { }
    void OnDragEnd() { }
    /// <summary>Something was dragged here and let go.</summary>
    void OnDrop(Node dragged) { }
    /// <summary>Keeps drags to itself, so that they don't scroll the list around it.</summary>
    bool HoldsDrag => false;
}

/// <summary>A finger or the mouse, from its press to its release. Places are in units of the interface, from its centre, y up.</summary>
public sealed class Touch
{
    public int Id { get; internal set; }
    public Vector2 Position { get; internal set; }
    public Vector2 Start { get; internal set; }
    public Vector2 Delta { get; internal set; }
    /// <summary>How far it has been from its start.</summary>
    internal float Farthest { get; set; }
    public bool Dragging { get; internal set; }

    /// <summary>The node under the pointer, seen through what is being dragged.</summary>
    public Node? Current { get; set; }
    /// <summary>The node that was pressed and hears of everything until the release.</summary>
    public Node? Pressed { get; set; }
    /// <summary>The same, also while a copy of it is dragged and hears of everything.</summary>
    internal Node? Origin { get; set; }
    /// <summary>It was told that it is pressed, which a button that is switched off isn't.</summary>
    internal bool Told { get; set; }
}
