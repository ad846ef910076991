/// <summary>What a screen or a part of it hears while it is open. Asking for the state it is in changes nothing, so nobody listens twice.</summary>
public sealed class Listeners
{
    readonly List<(int Event, Action<string> Heard)> m_All = [];
    bool m_On;

    public Listeners(params ReadOnlySpan<(int Event, Action<string> Heard)> all) => m_All.AddRange(all);

    public void Add(int id, Action<string> heard) => m_All.Add((id, heard));

    public void Listen(bool on)
    {
        if (m_On == on) return;
        m_On = on;
        foreach (var (id, heard) in m_All)
            if (on) EventMgr.g_Ins.AddGlobalListen(id, heard);
            else EventMgr.g_Ins.RemoveGlobalListen(id, heard);
    }
}
