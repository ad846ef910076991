using System.Numerics;

namespace Engine;

public enum Arrangement { Horizontal, Vertical, CellSnap }

public enum Order { None, Name, Custom }

/// <summary>What grids and tables share: the children in order, placed on the next step after they were asked to, or now.</summary>
public abstract class Arranger : Component
{
    List<Node> _nodes = [];

    public Order Order { get; set; }
    public Comparison<Node>? Compare { get; set; }
    public bool HideInactive { get; set; } = true;
    public Action? Repositioned { get; set; }

    /// <summary>Set to place the children on the next step.</summary>
    public bool RepositionNext { get; set; } = true;

    public override Steps Wants => Steps.Late;

    public override void LateUpdate(float seconds)
    {
        if (RepositionNext) Reposition();
    }

    public void Reposition()
    {
        RepositionNext = false;
        _nodes.Clear();
        foreach (var child in Node.Children) if (child.ActiveSelf || !HideInactive) _nodes.Add(child);
        if (Order == Order.Name) _nodes.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name));
        else if (Order == Order.Custom && Compare != null) _nodes.Sort(Compare);
        Place(_nodes);
        _nodes.Clear();
        for (var above = Node; above != null; above = above.Parent)
            if (above.GetComponent<ScrollView>() is { } view) { view.InvalidateBounds(); break; }
        Repositioned?.Invoke();
    }

    protected abstract void Place(List<Node> nodes);

    public override Component Copy()
    {
        var copy = (Arranger)base.Copy();
        copy._nodes = [];
        copy.RepositionNext = true;
        return copy;
    }
}

/// <summary>Cells of one size, in rows (horizontal) or columns (vertical), from the upper left on.</summary>
public sealed class Grid : Arranger
{
    public Arrangement Arrangement { get; set; }
    public float CellWidth { get; set; } = 200;
    public float CellHeight { get; set; } = 200;

    /// <summary>Cells in a row (horizontal) or column (vertical); 0 for a single one.</summary>
    public int MaxPerLine { get; set; }

    /// <summary>The point of the whole grid that lies at the node.</summary>
    public Pivot Pivot { get; set; } = Pivot.TopLeft;

    protected override void Place(List<Node> nodes)
    {
        int columns = 0, rows = 0;
        for (var i = 0; i < nodes.Count; i++)
        {
            var (line, place) = MaxPerLine > 0 ? (i / MaxPerLine, i % MaxPerLine) : (0, i);
            var (x, y) = Arrangement == Arrangement.Vertical ? (line, place) : (place, line);
            (columns, rows) = (Math.Max(columns, x), Math.Max(rows, y));
            var at = nodes[i].LocalPosition;
            nodes[i].LocalPosition = Arrangement == Arrangement.CellSnap
                ? new(MathF.Round(at.X / CellWidth) * CellWidth, MathF.Round(at.Y / CellHeight) * CellHeight, at.Z)
                : new(CellWidth * x, -CellHeight * y, at.Z);
        }
        if (Arrangement == Arrangement.CellSnap || Pivot == Pivot.TopLeft) return;
        var fraction = Pivot.Fraction();
        var shift = new Vector3(columns * CellWidth * fraction.X, -rows * CellHeight * (1 - fraction.Y), 0);
        foreach (var node in nodes) node.LocalPosition -= shift;
    }
}

/// <summary>Rows and columns as large as what they hold: each child takes the room that its widgets fill.</summary>
public sealed class Table : Arranger
{
    public int Columns { get; set; }
    public bool Upwards { get; set; }
    public Vector2 Padding { get; set; }
    public Pivot Pivot { get; set; } = Pivot.TopLeft;

    protected override void Place(List<Node> nodes)
    {
        var columns = Columns > 0 ? Columns : Math.Max(1, nodes.Count);
        var bounds = new Rect[nodes.Count];
        var widths = new float[Math.Min(columns, Math.Max(1, nodes.Count))];
        var heights = new float[(nodes.Count + columns - 1) / columns];
        for (var i = 0; i < nodes.Count; i++)
        {
            bounds[i] = Bounds.Of(nodes[i], nodes[i]);
            widths[i % columns] = Math.Max(widths[i % columns], bounds[i].Width * nodes[i].LocalScale.X + 2 * Padding.X);
            heights[i / columns] = Math.Max(heights[i / columns], bounds[i].Height * nodes[i].LocalScale.Y + 2 * Padding.Y);
        }
        var fraction = Pivot.Fraction();
        float left = -widths.Sum() * fraction.X, top = heights.Sum() * (1 - fraction.Y), x = left, y = Upwards ? top - heights.Sum() : top;
        for (var i = 0; i < nodes.Count; i++)
        {
            if (i > 0 && i % columns == 0)
            {
                x = left;
                y += Upwards ? heights[i / columns - 1] : -heights[i / columns - 1];
            }
            var node = nodes[i];
            var upper = Upwards ? y + heights[i / columns] : y;
            var (right, down) = (Padding.X - bounds[i].X * node.LocalScale.X, Padding.Y + bounds[i].Top * node.LocalScale.Y);
            node.LocalPosition = new(x + right, upper - down, node.LocalPosition.Z);
            x += widths[i % columns];
        }
    }
}

public static class Bounds
{
    /// <summary>What the active widgets at and below a node cover, in the space of another node. Panels that clip count as their region.</summary>
    public static Rect Of(Node content, Node space)
    {
        if (!Matrix4x4.Invert(space.World, out var into)) return default;
        var all = default(Rect);
        Add(content, into, ref all);
        return all;
    }

    static void Add(Node node, in Matrix4x4 into, ref Rect all)
    {
        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is Panel { Clips: true, Enabled: true } panel)
            {
                all = all.Union(panel.ClipRegion.Transform(node.World * into));
                return;
            }
            if (node.Components[i] is Widget { Enabled: true } widget) all = all.Union(widget.LocalRect.Transform(node.World * into));
        }
        for (var i = 0; i < node.Children.Count; i++) if (node.Children[i].ActiveSelf) Add(node.Children[i], into, ref all);
    }
}
