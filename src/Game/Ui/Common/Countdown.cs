/// <summary>A clock on a label that runs down and rings once, also while its window is closed.</summary>
public sealed class Countdown(Release_Label label, Action? ring = null, Func<int, string>? text = null)
{
    int m_Timer;
    float m_Left;

    /// <summary>Runs to a moment of the server's time.</summary>
    public void Run(DateTime end) => Run((float)(end - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds);

    /// <summary>Starts anew, also while it still runs.</summary>
    public void Run(float seconds)
    {
        Stop();
        m_Left = MathF.Max(0, seconds);
        m_Timer = BTimerMgr.Ins.AddTimerRepeat(args => Tick((int)args[0]!), 1);
        Show();
    }

    public void Stop()
    {
        BTimerMgr.Ins.RemoveTimer(m_Timer);
        m_Timer = 0;
    }

    void Tick(int timer)
    {
        if (timer != m_Timer) // it was stopped in the frame in which it began, when timers can't be removed yet
        {
            BTimerMgr.Ins.RemoveTimer(timer);
            return;
        }
        m_Left -= BTimerMgr.Passed;
        if (label.Go) Show();
        if (m_Left > 0 && label.Go) return;
        Stop();
        if (label.Go) ring?.Invoke();
    }

    void Show() => label.Text = (text ?? GameUtil.GetTimeString)((int)MathF.Ceiling(MathF.Max(0, m_Left)));
}
