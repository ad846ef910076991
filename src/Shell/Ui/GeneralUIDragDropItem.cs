using System.Numerics;
using Engine;

/// <summary>A card that can be dragged, within limits, and tells over which container it is and where it is let go.</summary>
public sealed class GeneralUIDragDropItem : DragItem
{
    Action<GeneralUIDragDropItem>? startDragDelegate, endDragDelegate;
    Action<DropArea?, DropArea?>? containerChangeDelegate;
    Action<GeneralUIDragDropItem, DropArea>? releaseOnContainerDelegate;
    Vector4 localPositionLimit;

    /// <summary>The item that this drag began with: this one, or the one it was copied from.</summary>
    public GeneralUIDragDropItem dragStartItem { get; private set; } = null!;
    public DropArea? curContainer { get; private set; }

    public void SetStartDragDelegate(Action<GeneralUIDragDropItem>? started) => startDragDelegate = started;
    public void SetEndDragDelegate(Action<GeneralUIDragDropItem>? ended) => endDragDelegate = ended;
    public void SetContainerChangeDelegate(Action<DropArea?, DropArea?>? changed) => containerChangeDelegate = changed;
    public void SetReleaseOnContainerDelegate(Action<GeneralUIDragDropItem, DropArea>? released) => releaseOnContainerDelegate = released;

    /// <summary>Keeps the local position within these bounds while dragged; all zero sets none.</summary>
    public void SetLocalPositionLimit(float minX, float maxX, float minY, float maxY) => localPositionLimit = new(minX, maxX, minY, maxY);

    public override void StartDragging()
    {
        dragStartItem = this;
        base.StartDragging();
    }

    protected override void OnClone(DragItem original)
    {
        dragStartItem = (GeneralUIDragDropItem)original;
        curContainer = null;
    }

    protected override void OnDragDropStart()
    {
        base.OnDragDropStart();
        startDragDelegate?.Invoke(dragStartItem);
    }

    protected override void OnDragDropMove(Vector2 delta)
    {
        base.OnDragDropMove(delta);
        if (localPositionLimit != Vector4.Zero)
        {
            var (place, limit) = (Node.LocalPosition, localPositionLimit);
            Node.LocalPosition = new(Math.Clamp(place.X, limit.X, limit.Y), Math.Clamp(place.Y, limit.Z, limit.W), 0);
        }
        var container = Touch?.Current?.GetComponentAbove<DropArea>();
        if (container == curContainer) return;
        containerChangeDelegate?.Invoke(curContainer, container);
        curContainer = container;
    }

    protected override void OnDragDropRelease(Node? surface)
    {
        if (surface != null && curContainer != null) releaseOnContainerDelegate?.Invoke(dragStartItem, curContainer);
        base.OnDragDropRelease(surface);
    }

    protected override void OnDragDropEnd()
    {
        base.OnDragDropEnd();
        endDragDelegate?.Invoke(dragStartItem);
    }
}
