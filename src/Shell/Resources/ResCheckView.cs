using Engine;
using Game.Enum;
using Game.ResCheck;

/// <summary>The screen of the resource check, which it starts with its first frame.</summary>
public sealed class ResCheckView : Component
{
    protected override void Start() => ResCheckMgr.g_Ins.OnRunCheckStep(this);

    public void ShowState(EM_ResCheckState state) { }
    public void StartProgress(string explainContent) { }
    public void SetProgressBarValue(float value) { }
    public void ShowDownload(int pUpdatResSize) { }
    public void SetVer(string resVer, string ver) { }
    public void ShowNetError(Action retry) { }
}
