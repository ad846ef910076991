namespace Game.Assistant;

/// <summary>What the assistant would like to say, the oldest first.</summary>
public sealed class Release_AssistantBubbleData : Release_BaseData
{
    const int Most = 3;

    public static Release_AssistantBubbleData Ins => DataMgr.g_Ins.GetBaseData<Release_AssistantBubbleData>()!;

    public readonly List<string> bubbleList = [];
    /// <summary>Gets whether the text belongs to the assistant's own round of tips.</summary>
    public Action<bool>? UpdateBubbleDelegate;

    public override void Reset()
    {
        bubbleList.Clear();
        UpdateBubbleDelegate = null;
    }

    public void UpdateBubble(string str, bool isStart)
    {
        if (bubbleList.Count >= Most) DeleteBubble();
        bubbleList.Add(str);
        UpdateBubbleDelegate?.Invoke(isStart);
    }

    public string? GetBubbleStr() => bubbleList.FirstOrDefault();

    public void DeleteBubble()
    {
        if (bubbleList.Count > 0) bubbleList.RemoveAt(0);
    }
}
