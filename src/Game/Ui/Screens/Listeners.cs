/// <summary>What a screen hears while it is open. Asking for the state it is in changes nothing, so nobody listens twice.</summary>
public sealed class Listeners(params (int Event, Action<string> Heard)[] all)
{
    bool m_On;

    public void Listen(bool on)
    {
        if (m_On == on) return;
        m_On = on;
        foreach (var (id, heard) in all)
            if (on) EventMgr.g_Ins.AddGlobalListen(id, heard);
            else EventMgr.g_Ins.RemoveGlobalListen(id, heard);
    }
}
