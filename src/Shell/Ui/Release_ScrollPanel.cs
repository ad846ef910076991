using System.Numerics;
using Engine;

public sealed class Release_ScrollPanel : Release_GameObject
{
    MultiWarpContent? uiMulti;
    WrapList? uiWrap;

    public Release_ScrollPanel() : base(eComponentType.ScrollPanel) { }

    public Panel uip { get; private set; } = null!;
    public ScrollView? uiScrollView { get; private set; }
    public Node? goOffset { get; private set; }
    public Grid? uiGrid { get; private set; }
    public Table? uiTable { get; private set; }

    public override void Init()
    {
        uip = Go.GetOrAddComponent<Panel>();
        uiScrollView = Go.GetComponent<ScrollView>();
        goOffset = Go.Find("offset");
        if (goOffset == null)
        {
            Log.Error($"BCScrollPanel offset not found : {Place}");
            return;
        }
        uiGrid = goOffset.GetComponent<Grid>();
        uiTable = goOffset.GetComponent<Table>();
        uiMulti = Go.GetComponentBelow<MultiWarpContent>(true);
        uiWrap = Go.GetComponentBelow<WrapList>(true);
    }

    public override T? AddItem<T>() where T : class => AddItem<T>(goOffset);
    public override void ClearItem() => ClearItem(goOffset);

    public void DisableSpring() => uiScrollView?.DisableSpring();

    /// <summary>How far the content is scrolled; setting it scrolls without moving the content against the list.</summary>
    public Vector2 dragOffset
    {
        get => uip.ClipOffset;
        set
        {
            DisableSpring();
            Go.LocalPosition = new(-value, 0);
            uip.ClipOffset = value;
            uiScrollView?.InvalidateBounds(); // and its bar follows
        }
    }

    public Vector2 clipCenter { get => uip.ClipCenter; set => uip.ClipCenter = value; }
    public Vector2 clipSize { get => uip.ClipSize; set => uip.ClipSize = value; }
    public Vector2 clipSoftness { get => uip.ClipSoftness; set => uip.ClipSoftness = value; }

    public float gridInterval => uiGrid?.Arrangement switch { Arrangement.Vertical => uiGrid.CellHeight, Arrangement.Horizontal => uiGrid.CellWidth, _ => 0 };
    public float gridHeight => uiGrid?.CellHeight ?? 0;
    public int gridChildCount => uiGrid?.Node.Children.Count ?? 0;

    public void SetOffsetPos(Vector3 position)
    {
        if (goOffset != null) goOffset.LocalPosition = position;
    }

    public void SetPivot(Pivot pivot)
    {
        if (uiGrid == null) return;
        uiGrid.Pivot = pivot;
        uiGrid.Reposition();
    }

    /// <summary>Lays the items out now. Scrolling is possible when asked for, else when there is more than fits.</summary>
    public void Reposition(bool resetDragOffset, bool pEnable)
    {
        DisableSpring();
        if (uiGrid != null)
        {
            uiGrid.Enabled = true;
            uiGrid.Reposition();
            if (uiScrollView != null) uiScrollView.Enabled = pEnable || GetScrollViewEnable(uiScrollView.Movement);
        }
        else if (uiTable != null)
        {
            uiTable.Enabled = true;
            uiTable.Reposition();
        }
        uiScrollView?.InvalidateBounds();
        if (resetDragOffset) dragOffset = Vector2.Zero;
    }

    /// <summary>Fills the list anew while the player looks at it: he stays where he has scrolled to, as far as it still goes.</summary>
    public void Stay(Action fill)
    {
        var place = dragOffset;
        fill();
        if (place == Vector2.Zero || uiScrollView is not { } view) return;
        dragOffset = place;
        view.InvalidateBounds();
        view.Move(view.Overshoot());
    }

    public bool GetScrollViewEnable(Movement movement)
    {
        if (movement is not (Movement.Vertical or Movement.Horizontal)) return false;
        var vertical = movement == Movement.Vertical;
        var seen = vertical ? uip.ClipSize.Y : uip.ClipSize.X;
        var count = gridChildCount;
        if (count == 1)
        {
            if (Go.GetComponentBelow<Label>() is { } label) return seen < (vertical ? label.Height : label.Width);
            count = 0;
        }
        if (count == 0 && uiMulti != null) count = uiMulti.Node.Children.Count;
        if (count == 0 && uiWrap != null) count = uiWrap.Node.Children.Count;
        return uiGrid != null && seen < (vertical ? uiGrid.CellHeight : uiGrid.CellWidth) * count;
    }
}
