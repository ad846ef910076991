using Client;
using Engine;

namespace Gallery;

/// <summary>All screens and models of the game with its tables, and nobody on the other side.</summary>
public sealed class Troupe : IDisposable
{
    sealed class Pulse : Component
    {
        public override Steps Wants => Steps.Update;

        public override void Update(float seconds)
        {
            BTimerMgr.Ins.Update(seconds);
            Release_DisplayManager.g_Ins.Update(seconds);
            if (MediatorMgr.g_Ins.GetBaseMediator<Release_TipMediator>() is { IsOpen: true } tips) tips.Update(seconds);
        }
    }

    readonly Node _entry = new("GameEnter"), _camera;

    public Troupe(Hall hall)
    {
        foreach (var name in ACSVFilter.Ins.listConfig) Release_ConfigManager.g_Ins.Add(name, File.ReadAllBytes($"content/tables/{name}.csv"));
        _camera = Scenes.AddAnchor(hall.Interface.Node).Parent!;
        UiRootMgr.g_Ins.Init();
        Scenes.AddDisplay(_entry);
        Release_DisplayManager.g_Ins.Init(_entry);
        MemPoolManager.g_Ins.Init();
        MemPoolManager.g_Ins.InitDefault();
        MvcMgr.g_Ins.Init();
        ComponentManager.g_Ins.Init();
        _entry.AddComponent<Pulse>();
    }

    public void Dispose()
    {
        BTimerMgr.Ins.Clear();
        Release_DisplayManager.g_Ins.Clear();
        MediatorMgr.g_Ins.ResetAllWin();
        MemPoolManager.g_Ins.Destroy();
        ComponentManager.g_Ins.Destroy();
        EventMgr.g_Ins.CleanAllGlobal();
        MvcMgr.g_Ins.ClearAll();
        Release_ConfigManager.g_Ins.Reset();
        _camera.Destroy();
        _entry.Destroy();
    }
}
