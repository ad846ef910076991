using System.Numerics;

namespace Engine;

/// <summary>
/// Shows any number of rows with the few views that are its children: a view that leaves the clip region at one end comes back at the
/// other and is told which row it shows now. The base lays out one view a line; what derives from it may hold several.
/// </summary>
public class WrapList : Component
{
    protected List<Node> Items = [];
    HashSet<Node> _outside = []; // hidden by the list itself; what its owner hid stays hidden
    protected bool Horizontal, FirstTime = true;
    protected Panel? Panel;
    protected ScrollView? View;

    public int ItemSize { get; set; } = 100;
    /// <summary>Hides views outside the clip region.</summary>
    public bool Cull { get; set; } = true;
    public bool HideInactive { get; set; }
    /// <summary>The range of line numbers that a view may take; equal values set no limit. Lines below the first count down from 0.</summary>
    public int MinIndex { get; set; }
    public int MaxIndex { get; set; }

    /// <summary>Gets a view's node, its place among the views, and the line it shows now.</summary>
    public Action<Node, int, int>? ItemPlaced { get; set; }

    /// <summary>Takes the sizes that a layout gives: of a cell, how many stand in a line, and whether the list runs across.</summary>
    public virtual void SetCells(int width, int height, int perLine, bool across) => ItemSize = across ? width : height;

    protected override void Start()
    {
        SortBasedOnScrollMovement();
        WrapContent();
        if (Panel != null && View != null) Panel.ClipMoved = OnMove;
        FirstTime = false;
    }

    protected virtual void OnMove(Panel panel) => WrapContent();

    /// <summary>Collects the views in the order of their places and lays them out from the beginning.</summary>
    public virtual void SortBasedOnScrollMovement()
    {
        if (!Collect()) return;
        if (Horizontal) Items.Sort(static (a, b) => a.LocalPosition.X.CompareTo(b.LocalPosition.X));
        else Items.Sort(static (a, b) => b.LocalPosition.Y.CompareTo(a.LocalPosition.Y));
        ResetChildPositions();
    }

    /// <summary>Finds panel, scroll view and views; false where there is nothing to scroll along.</summary>
    protected bool Collect()
    {
        Panel = Panel.Of(Node);
        View = Panel?.Node.GetComponent<ScrollView>();
        if (View is not { Movement: Movement.Horizontal or Movement.Vertical }) return false;
        Horizontal = View.Movement == Movement.Horizontal;
        Items.Clear();
        foreach (var child in Node.Children) if (!HideInactive || child.ActiveSelf) Items.Add(child);
        return true;
    }

    public virtual void ResetChildPositions()
    {
        for (var i = 0; i < Items.Count; i++)
        {
            Items[i].LocalPosition = Horizontal ? new(i * ItemSize, 0, 0) : new(0, -i * ItemSize, 0);
            Refill(Items[i], i);
        }
    }

    /// <summary>Moves the views that left the clip region to its other end.</summary>
    public virtual void WrapContent() => Wrap(Items.Count * ItemSize, ItemSize);

    /// <summary>What all lines together cover, in the node's space; nothing when there is no limit to them.</summary>
    public Rect Extent => MinIndex == MaxIndex ? default : Horizontal
        ? new((MinIndex - 0.5f) * LineSize, 0, (MaxIndex - MinIndex + 1) * LineSize, 1)
        : new(0, (MinIndex - 0.5f) * LineSize, 1, (MaxIndex - MinIndex + 1) * LineSize);

    /// <summary>The room that a line takes.</summary>
    protected virtual float LineSize => ItemSize;

    /// <summary>The wrapping itself: the views together cover <paramref name="span"/>, a line takes <paramref name="size"/>.</summary>
    protected void Wrap(float span, float size)
    {
        if (Panel is not { Alive: true } panel) return;
        Vector3 low = Node.ToLocal(panel.WorldCorner(0)), high = Node.ToLocal(panel.WorldCorner(2));
        var (from, to) = Horizontal ? (low.X, high.X) : (low.Y, high.Y);
        var center = (from + to) / 2;
        var allWithin = true;
        for (var i = 0; i < Items.Count; i++)
        {
            var item = Items[i];
            var place = item.LocalPosition;
            var at = Horizontal ? place.X : place.Y;
            var distance = at - center;
            if (MathF.Abs(distance) > span / 2)
            {
                // One span on as a rule; a jump, as by a scroll bar, may take several, but none past the ends.
                var steps = (int)MathF.Ceiling((MathF.Abs(distance) - span / 2) / span);
                while (steps > 0 && !Allowed(at + MathF.CopySign(steps * span, -distance))) steps--;
                if (steps > 0)
                {
                    at += MathF.CopySign(steps * span, -distance);
                    item.LocalPosition = Horizontal ? place with { X = at } : place with { Y = at };
                    Refill(item, i);
                }
                else allWithin = false;
            }
            else if (FirstTime) Refill(item, i);
            if (!Cull || UiRoot.Of(Node) is { } root && root.IsPressed(item)) continue;
            if (at <= from - size || at >= to + size)
            {
                if (item.ActiveSelf) _outside.Add(item);
                item.SetActive(false);
            }
            else if (_outside.Remove(item)) item.SetActive(true);
        }
        if (View is not { } view) return;
        view.Restrict = !allWithin;
        view.InvalidateBounds();

        bool Allowed(float at) => MinIndex == MaxIndex || (int)MathF.Round(at / size) is var line && line >= MinIndex && line <= MaxIndex;
    }

    /// <summary>Shows a view and tells what is in it now; whoever fills it may hide it.</summary>
    protected void Refill(Node item, int index)
    {
        _outside.Remove(item);
        item.SetActive(true);
        UpdateItem(item, index);
    }

    protected virtual void UpdateItem(Node item, int index)
        => ItemPlaced?.Invoke(item, index, (int)MathF.Round(Horizontal ? item.LocalPosition.X / ItemSize : item.LocalPosition.Y / ItemSize));

    public override Component Copy()
    {
        var copy = (WrapList)base.Copy();
        (copy.Items, copy._outside) = ([], []);
        copy.FirstTime = true;
        (copy.Panel, copy.View) = (null, null);
        return copy;
    }
}
