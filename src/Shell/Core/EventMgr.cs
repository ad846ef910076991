/// <summary>
/// Calls the listeners of an event id in the order of their registration. Listeners may come and go while an event is raised:
/// the walk goes by index, so one that is added is still called, and removing the current one skips its follower this time.
/// </summary>
public class Notifier
{
    readonly Dictionary<int, List<Action<string>?>> m_EventMap = new(32);

    public void AddEventHandler(int pEventName, Action<string>? pFun)
    {
        if (!m_EventMap.TryGetValue(pEventName, out var listeners)) m_EventMap[pEventName] = listeners = new(16);
        listeners.Add(pFun);
    }

    public void RemoveEventHandler(int pEventName, Action<string>? pFun)
    {
        if (m_EventMap.TryGetValue(pEventName, out var listeners)) listeners.RemoveAll(l => l == pFun);
    }

    public void RaiseEvent(int pEventName, string pPar)
    {
        if (!m_EventMap.TryGetValue(pEventName, out var listeners)) return;
        for (var i = 0; i < listeners.Count; i++) listeners[i]?.Invoke(pPar);
    }

    public bool HasEvent(int pEventName) => m_EventMap.ContainsKey(pEventName);

    public void RemoveAllEventHandler(int pEventName)
    {
        if (m_EventMap.TryGetValue(pEventName, out var listeners)) listeners.Clear();
    }

    public void ClearEventHandle()
    {
        foreach (var listeners in m_EventMap.Values) listeners.Clear(); // ends raises that are under way
        m_EventMap.Clear();
    }
}

/// <summary>The global event bus. Main thread only.</summary>
public sealed class EventMgr : Notifier
{
    public static readonly EventMgr g_Ins = new();

    public void AddGlobalListen(int pAttribute, Action<string>? pCB) => AddEventHandler(pAttribute, pCB);
    public void RemoveGlobalListen(int pAttribute, Action<string>? pCB) => RemoveEventHandler(pAttribute, pCB);
    public void RefreshGlobal(int pEventName) => RaiseEvent(pEventName, "");
    public void RefreshGlobal(int pEventName, string pPar) => RaiseEvent(pEventName, pPar);
    public void CleanAllGlobal() => ClearEventHandle();
}
