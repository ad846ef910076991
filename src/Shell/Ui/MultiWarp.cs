using System.Numerics;
using Engine;

/// <summary>A wrap-around list with several items a line: a few views show any number of data rows.</summary>
public sealed class MultiWarpContent : WrapList
{
    public int perRowOrColNum { get; set; } = 3;
    /// <summary>The height of a line; <see cref="WrapList.ItemSize"/> is the width of a column.</summary>
    public int itemSizeY { get; set; } = 100;

    public override void SetCells(int width, int height, int perLine, bool across) => (ItemSize, itemSizeY, perRowOrColNum) = (width, height, perLine);

    protected override void Start()
    {
        SortBasedOnScrollMovement();
        WrapContent(); // somebody may have scrolled it already
        if (Panel != null && View != null) Panel.ClipMoved = OnMove;
        FirstTime = false;
    }

    public override void SortBasedOnScrollMovement()
    {
        if (Collect()) ResetChildPositions();
    }

    public override void ResetChildPositions()
    {
        for (var i = 0; i < Items.Count; i++)
        {
            var (line, place) = (i / perRowOrColNum, i % perRowOrColNum);
            var (row, column) = Horizontal ? (place, line) : (line, place);
            Items[i].LocalPosition = new Vector3(ItemSize * column, -itemSizeY * row, 0);
            Refill(Items[i], i);
        }
    }

    protected override float LineSize => Horizontal ? ItemSize : itemSizeY;

    public override void WrapContent() => Wrap(Items.Count / perRowOrColNum * LineSize, LineSize);

    protected override void UpdateItem(Node item, int index)
    {
        if (ItemPlaced == null) return;
        var row = (int)MathF.Abs(MathF.Round(item.LocalPosition.Y / itemSizeY));
        var column = (int)MathF.Abs(MathF.Round(item.LocalPosition.X / ItemSize));
        ItemPlaced(item, index, Horizontal ? row + column * perRowOrColNum : column + row * perRowOrColNum);
    }
}

/// <summary>
/// Drives a <see cref="MultiWarpContent"/>: add a fixed number of views, name their nodes "0", "1", ..., call
/// <see cref="InitMultiWarp"/> once and <see cref="InitContent"/> whenever the data changes.
/// </summary>
public sealed class BCMultiWarp : Release_GameObject
{
    MultiWarpContent? m_MultiWrapContent;
    Release_ScrollPanel m_ScrollPanel = null!;
    Action<int, int, bool>? m_CallBackItemUpdate;
    int m_MaxCount;

    /// <param name="pCount">The number of views; the list counts them itself.</param>
    /// <param name="pOnItemUpdate">Gets the view's index, the data's, and whether that is past the end of the data.</param>
    public void InitMultiWarp(int pCount, Action<int, int, bool> pOnItemUpdate, Release_ScrollPanel pScrollPanel)
    {
        m_MultiWrapContent = Go.GetComponent<MultiWarpContent>();
        if (m_MultiWrapContent == null)
        {
            Log.Error(Go.Name + "  当前节点，没有挂MultiWarpContent 脚本");
            return;
        }
        m_MultiWrapContent.ItemPlaced = (node, _, real) =>
        {
            if (!int.TryParse(node.Name, out var view)) Log.Error($"{Place}: the view's name \"{node.Name}\" is no number");
            m_CallBackItemUpdate?.Invoke(view, Math.Abs(real), Math.Abs(real) >= m_MaxCount);
        };
        m_CallBackItemUpdate = pOnItemUpdate;
        m_ScrollPanel = pScrollPanel;
    }

    public void InitContent(int pMaxCount)
    {
        if (m_MultiWrapContent is not { } content) return;
        m_MaxCount = pMaxCount;
        content.SortBasedOnScrollMovement();
        m_ScrollPanel.dragOffset = Vector2.Zero;
        content.Enabled = false;
        InitMinAndMaxIndex(pMaxCount);
        content.Enabled = true;
        m_ScrollPanel.Reposition(true, true);
    }

    /// <summary>The data has changed while the player looks at it.</summary>
    public void RenewContent(int pMaxCount) => m_ScrollPanel.Stay(() => InitContent(pMaxCount));

    public void InitMinAndMaxIndex(int pLength)
    {
        if (m_MultiWrapContent is not { } content) return;
        var lines = (pLength + content.perRowOrColNum - 1) / content.perRowOrColNum;
        (content.MinIndex, content.MaxIndex) = m_ScrollPanel.uiScrollView?.Movement == Movement.Horizontal ? (0, lines - 1) : (1 - lines, 0);
    }

    public void Clear() { }
}
