/// <summary>A screen around one long list that a few views show, whatever its length.</summary>
public abstract class BaseWarpContentMediator<T> : Release_BaseMediator
{
    protected MultiWarpContent? bWarpContent { get; set; }
    protected Release_ScrollPanel? bScrollPanel { get; set; }
    protected int dataLength;
    readonly List<T> dataList = [];

    /// <summary>Fills a view with the entry of that index, or hides it.</summary>
    protected abstract void OnInitializeItem(Node item, int wrapIndex, int realIndex);
    protected abstract void InitItems();
    protected abstract void SetWarpContent();
    protected abstract void SetScrollview();

    /// <summary>
    /// Hands out the live list, not a copy; entries changed through it count for the scroll range
    /// only after InitWarpContent has taken dataLength again.
    /// </summary>
    public List<T> GetDataList() => dataList;

    public void Add(List<T>? items)
    {
        // Null keeps the entries already held, whereas an empty list clears them.
        if (items == null) return;
        dataList.Clear();
        dataList.AddRange(items);
    }

    protected virtual void InitWarpContent(List<T>? items)
    {
        Add(items);
        dataLength = dataList.Count;
        // Both hooks run before the null check below, so a subclass can still assign bWarpContent
        // and bScrollPanel in them.
        SetWarpContent();
        SetScrollview();
        if (bWarpContent is not { } content || bScrollPanel == null) return;
        content.SortBasedOnScrollMovement();
        bScrollPanel.Reposition(true, false);
        content.Enabled = false;
        InitMinAndMaxIndex();
        content.Enabled = true;
        ScrollviewDepthAndEnable();
    }

    protected virtual void ScrollviewDepthAndEnable() => bScrollPanel?.Reposition(true, false);

    protected virtual void InitMinAndMaxIndex()
    {
        if (bWarpContent is not { } content) return;
        // Rounds up to whole lines: 10 entries at 3 per line give (10 + 2) / 3 = 4, so the range
        // is 0 to 3 when horizontal and -3 to 0 otherwise. An empty list still counts as one line,
        // which gives 0 to 0.
        var lines = Math.Max(1, (dataLength + content.perRowOrColNum - 1) / content.perRowOrColNum);
        (content.MinIndex, content.MaxIndex) = bScrollPanel?.uiScrollView?.Movement == Movement.Horizontal ? (0, lines - 1) : (1 - lines, 0);
    }
}
