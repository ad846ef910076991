using System.Numerics;

namespace Engine;

sealed partial class LayoutMaker
{
    /// <summary>
    /// The node of a scroll panel stays at its parent's origin, since scrolling moves it from there and back; its clip region lies where
    /// the panel is seen. Its "offset" child holds the content.
    /// </summary>
    void AddScrollPanel(Element e, LayoutBox box)
    {
        var node = box.Node;
        box.Group = true;
        var panel = node.AddComponent<Panel>();
        (panel.Clips, panel.Depth) = (true, 1);
        panel.ClipSoftness = e.Pair("soft");
        var view = node.AddComponent<ScrollView>();
        view.Movement = e.Choice("scroll", Movement.Vertical);
        var content = new Node("offset", node);
        var inner = new LayoutBox(content) { Group = true, Pivot = Pivot.TopLeft };
        var list = e.Attributes.ContainsKey("cell") ? "Grid" : e.Flag("table") ? "Table" : null;
        if (list != null)
        {
            if (!e.Attributes.ContainsKey("scroll")) e.Attributes["scroll"] = view.Movement.ToString();
            AddList(e, inner, content, list);
        }
        else _inside[box] = inner;
        var bar = e.Flag("bar");
        box.Placed = area =>
        {
            node.LocalPosition = default;
            (panel.ClipCenter, panel.ClipSize) = (area.Center, area.Size);
            var grid = content.GetComponent<Grid>();
            var first = grid != null ? new Vector2(grid.CellWidth, grid.CellHeight) : default;
            content.LocalPosition = new(new Vector2(area.X, area.Y) + first / 2 + (grid?.Pivot ?? Pivot.TopLeft).Fraction() * (area.Size - first), 0);
            if (list == null)
            {
                // The content is as long as it needs to be in the direction in which it moves.
                var across = view.Movement == Movement.Horizontal;
                var size = inner.Measure(area.Size);
                inner.Arrange(new(across ? MathF.Max(size.X, area.Width) : area.Width, across ? area.Height : MathF.Max(size.Y, area.Height)));
            }
            if (bar) AddBar(e, view, node.Parent!, area);
        };
    }

    void AddBar(Element origin, ScrollView view, Node parent, Rect area)
    {
        var e = origin.Blank("ScrollBar");
        e.Attributes["style"] = "scrollbar";
        if (Make(e, new LayoutBox(parent)) is not { } bar) return;
        var width = bar.Width.In(area.Width) ?? 8;
        bar.Settle(new(area.Right + 6, area.Y, width, area.Height));
        bar.Arrange(new(width, area.Height));
        var track = bar.Node.GetComponent<Widget>()!;
        track.TouchRect = track.LocalRect.Inflate(6); // so narrow a bar is hard to hit
        _done.Add(() => view.Bar = bar.Node.GetComponent<ScrollBar>());
    }

    /// <summary>What arranges the children that code will put below a node.</summary>
    void AddList(Element e, LayoutBox box, Node node, string kind)
    {
        var cell = e.Pair("cell", new(100));
        var lines = (int)MathF.Max(e.Number("columns"), e.Number("rows"));
        var across = e.Choice("scroll", Movement.Vertical) == Movement.Horizontal;
        var gap = e.Pair("gap");
        var pivot = e.Choice("pivot", Pivot.TopLeft);
        var first = kind == "Table" ? Vector2.Zero : cell;
        box.Placed = area => node.LocalPosition = new(new Vector2(area.X, area.Y) + first / 2 + pivot.Fraction() * (area.Size - first), 0);
        if (kind == "Table")
        {
            var table = node.AddComponent<Table>();
            (table.Columns, table.Padding, table.Pivot) = (Math.Max(1, lines), gap / 2, pivot);
        }
        else if (kind == "Grid")
        {
            var grid = node.AddComponent<Grid>();
            (grid.CellWidth, grid.CellHeight, grid.Pivot) = (cell.X + gap.X, cell.Y + gap.Y, pivot);
            // Lines run across the way in which the list grows.
            (grid.Arrangement, grid.MaxPerLine) = across ? (Arrangement.Vertical, Math.Max(1, lines)) : (Arrangement.Horizontal, Math.Max(1, lines));
            if (lines == 1) (grid.Arrangement, grid.MaxPerLine) = (across ? Arrangement.Horizontal : Arrangement.Vertical, 0);
        }
        else
        {
            var list = LayoutBook.NewBehaviour("MultiWarpContent") as WrapList ?? new WrapList();
            node.AddComponent(list);
            list.SetCells((int)cell.X, (int)cell.Y, Math.Max(1, lines), across);
        }
        if (e.Take("sample") is not { } sample || !book.Samples) return;
        var words = sample.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var count = words.Length > 1 ? (int)e.Numbers("sample", words[1], 1)[0] : 1;
        if (book.Find(words[0]) is not { } item)
        {
            e.Report($"there is no layout \"{words[0]}\"");
            return;
        }
        for (var i = 0; i < count; i++) item.Clone(node).SetActive(true);
    }
}
