using System.Numerics;

namespace Engine;

/// <summary>Takes what a <see cref="DragItem"/> lets go above it; a touchable widget on its node gives its bounds.</summary>
public sealed class DropArea : Component
{
    /// <summary>The new parent of what is dropped, in place of this node.</summary>
    public Node? Target { get; set; }
}

public enum DragWay { Any, Horizontal, Vertical, PressAndHold }

/// <summary>
/// Can be dragged, itself or a copy of it, onto a <see cref="DropArea"/>; anywhere else it returns to where it came from. While it is
/// dragged it lies above everything and out of every clip region.
/// </summary>
public class DragItem : Component, ITouchable
{
    const float HoldTime = 0.4f;

    float _held = -1;
    Panel? _lift;
    (bool Own, int Depth, bool Free) _before;
    Vector3 _home;

    public bool Interactable { get; set; } = true;
    public bool CloneOnDrag { get; set; }
    /// <summary>The direction in which a drag takes the item, where others scroll the list around it.</summary>
    public DragWay Way { get; set; }

    public bool Pressed { get; protected set; }
    public bool Dragging { get; protected set; }
    protected Touch? Touch { get; set; }
    /// <summary>The parent when the drag began.</summary>
    protected Node? Parent { get; set; }

    bool ITouchable.HoldsDrag => Dragging;

    void ITouchable.OnPress(bool down)
    {
        Pressed = down;
        _held = down && Way == DragWay.PressAndHold ? 0 : -1;
        if (down) Touch = UiRoot.Of(Node)?.CurrentTouch;
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (_held < 0 || Dragging) return;
        _held += seconds;
        if (_held >= HoldTime) StartDragging();
    }

    void ITouchable.OnDragStart()
    {
        if (Touch is not { } touch) return;
        var way = Vector2.Abs(touch.Position - touch.Start);
        if (Way == DragWay.Any || Way == DragWay.Horizontal && way.X > way.Y || Way == DragWay.Vertical && way.Y > way.X) StartDragging();
        else _held = -1;
    }

    void ITouchable.OnDrag(Vector2 delta)
    {
        if (Dragging && UiRoot.Of(Node) is { } root) OnDragDropMove(root.ToWorldDirection(delta));
    }

    void ITouchable.OnDragEnd()
    {
        if (Dragging) StopDragging(Touch?.Current);
    }

    /// <summary>Begins the drag, with a copy when the item is to stay.</summary>
    public virtual void StartDragging()
    {
        if (!Interactable || Dragging) return;
        if (!CloneOnDrag)
        {
            Dragging = true;
            OnDragDropStart();
            return;
        }
        foreach (var own in Node.Components.OfType<ITouchable>().ToArray()) own.OnPress(false); // the copy takes the finger along
        var copy = Node.Clone(Node.Parent).GetComponent<DragItem>()!;
        (copy.Touch, copy.Pressed, copy.Dragging) = (Touch, true, true);
        if (Touch is { } touch) touch.Pressed = copy.Node;
        copy.OnClone(this);
        copy.OnDragDropStart();
        Touch = null;
    }

    public void StopDragging(Node? surface)
    {
        if (!Dragging) return;
        Dragging = Pressed = false;
        OnDragDropRelease(surface);
    }

    /// <summary>Called on a copy made for the drag.</summary>
    protected virtual void OnClone(DragItem original) { }

    protected virtual void OnDragDropStart()
    {
        Parent = Node.Parent;
        _home = Node.LocalPosition;
        var own = Node.GetComponent<Panel>();
        _before = (own != null, own?.Depth ?? 0, own?.Free ?? false);
        _lift = own ?? Node.AddComponent<Panel>();
        (_lift.Depth, _lift.Free, _lift.Touches) = (int.MaxValue, true, false); // the pointer feels what lies below
    }

    /// <summary>The pointer moved by so much in world space.</summary>
    protected virtual void OnDragDropMove(Vector2 delta)
    {
        if (Node.Parent is { } parent && Matrix4x4.Invert(parent.World, out var into)) Node.LocalPosition += Vector3.TransformNormal(new(delta, 0), into);
    }

    protected virtual void OnDragDropRelease(Node? surface)
    {
        if (CloneOnDrag)
        {
            OnDragDropEnd();
            Node.Destroy();
            return;
        }
        PutDown(surface?.GetComponentAbove<DropArea>());
        OnDragDropEnd();
    }

    /// <summary>Gives the item to a container, or back to its parent when there is none, and lets grids and tables there arrange anew.</summary>
    protected void PutDown(DropArea? area)
    {
        if (area != null)
        {
            Node.SetParent(area.Target ?? area.Node);
            Node.LocalPosition = Node.LocalPosition with { Z = 0 };
        }
        else
        {
            if (Parent is { Alive: true }) Node.SetParent(Parent);
            Node.LocalPosition = _home;
        }
        foreach (var home in (ReadOnlySpan<Node?>)[Parent, Node.Parent])
            if (home?.GetComponentAbove<Arranger>() is { } arranger) arranger.RepositionNext = true;
        Parent = Node.Parent;
    }

    protected virtual void OnDragDropEnd()
    {
        if (_before.Own && _lift != null) (_lift.Depth, _lift.Free, _lift.Touches) = (_before.Depth, _before.Free, true);
        else _lift?.Remove();
        _lift = null;
    }
}
