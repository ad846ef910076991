public sealed partial class MediatorMgr
{
    const float Pause = 1;

    readonly List<Action> m_Unasked = [];

    /// <summary>The seconds until the next pause, as far as that can be told. In a battle and on his way there a player sees no news.</summary>
    float Busy => isBattleMediator || GetBaseMediator<Release_ProgressMediator>() is { IsOpen: true } ? Pause
        : Pause - (float)(UiRootMgr.g_Ins.v_UiRoot?.Rested ?? Pause);

    /// <summary>Mouse, finger and keys rest: what opens unasked takes no click that was meant for something else.</summary>
    public bool IsPause => Busy <= 0;

    /// <summary>
    /// Opens what nobody has asked for in the next pause, in the order in which it came. Whoever is about to click would touch it away unread, and go on
    /// without what he meant to choose.
    /// </summary>
    public void OpenInPause(Action open)
    {
        if (m_Unasked.Contains(open)) return;
        m_Unasked.Add(open);
        if (m_Unasked.Count == 1) AwaitPause();
    }

    void AwaitPause()
    {
        if (Busy is > 0 and var left)
        {
            BTimerMgr.Ins.AddTimer(_ => AwaitPause(), left);
            return;
        }
        Action[] due = [.. m_Unasked];
        m_Unasked.Clear();
        foreach (var open in due) open();
    }
}
