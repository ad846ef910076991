using Engine;
using Game.Channel;
using Game.ResCheck;
using Game.Timer;
using Game.Tool;

/// <summary>The one object that the engine notifies. It starts the resource check and passes every notice on to the logic.</summary>
public sealed class GameEnter : Component
{
    public static GameEnter g_Ins { get; private set; } = null!;

    public override Steps Wants => Steps.Update | Steps.Fixed | Steps.Late;

    protected override void Awake()
    {
        g_Ins = this;
        CoroutineHelper.gameEntry = this;
        FrameClock.Current.Rate = 30;
        Node.AddComponent<ChannelSdkHandle>();
        SceneMgr.g_Ins.ChangeScene("rescheck", null);
    }

    static readonly FrameStep[] s_frame =
    [
        new("logic", static () => DllMgr.g_Ins.Update()), new("timers", TimerHeap.UpdateTick),
        new("frame hooks", EnterFrameHelper.DoUpdate), new("HTTP", HttpManager.Ins.Update),
    ];

    public override void Update(float seconds)
    {
        foreach (var step in s_frame) step.Run(seconds);
    }

    public override void FixedUpdate(float seconds)
    {
        EnterFrameHelper.DoFixedUpdate();
        DllMgr.g_Ins.FixedUpdate();
    }

    public override void LateUpdate(float seconds)
    {
        EnterFrameHelper.DoLateUpdate();
        DllMgr.g_Ins.LateUpdate();
    }

    public void OnApplicationPause(bool paused) => DllMgr.g_Ins.OnApplicationPause(paused);

    public void OnApplicationQuit()
    {
        ResCheckMgr.g_Ins.SaveHotResAbInfo();
        SceneMgr.g_Ins.CancellationGame(false);
        DllMgr.g_Ins.OnApplicationQuit();
        Log.Info("======> game entor OnApplicationQuit");
    }
}
