using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Game.Enum;

namespace Game.ResCheck;

/// <summary>
/// The resource check: before the logic runs, it brings the writable resource root up to the resource server's state. Its steps are
/// <see cref="ResCheckLogic"/>, what the player sees of them is <see cref="ResCheckView"/>.
/// </summary>
public sealed class ResCheckMgr : Singleton<ResCheckMgr>
{
    public readonly ResCheckLogic v_CheckLogic = new();
    public ResCheckView? v_CheckView;
    public AppInfo m_AppInfo = new();
    bool _logicFailed;

    public void OnRunCheckStep(ResCheckView pView)
    {
        v_CheckView = pView;
        if (!_logicFailed) v_CheckLogic.RunCheckStep();
        else pView.ShowAppError();
        _logicFailed = false;
    }

    /// <summary>The check has passed, but the logic can't run. The player learns it where he can begin anew.</summary>
    public void OnLogicFailed()
    {
        _logicFailed = true;
        SceneMgr.g_Ins.ChangeScene("ResCheck", null);
    }

    public void SetCheckState(EM_ResCheckState state)
    {
        Log.Info("=======> 检查状态 " + state);
        switch (state)
        {
            case EM_ResCheckState.ShowGameAdvice:
                v_CheckView?.ShowState(state);
                break;
            case EM_ResCheckState.UnpackApkRes:
                v_CheckView?.ShowState(state);
                v_CheckView?.StartProgress(BuiltInText.UnpackApkRes);
                break;
            case EM_ResCheckState.HttpApp:
                v_CheckView?.ShowState(state);
                HttpManager.Ins.Send(AppSetting.v_Channel, AppSetting.v_Version ?? "", AppSetting.v_PackageName ?? "");
                break;
            case EM_ResCheckState.CheckResVer:
                if (m_AppInfo.type == 0) v_CheckView?.StartProgress(BuiltInText.CheckResVer);
                break;
            case EM_ResCheckState.DownRes:
                v_CheckView?.StartProgress(BuiltInText.DonwRes);
                break;
            case EM_ResCheckState.DownResFinished:
                AppSetting.RefreshConfig();
                break;
            case EM_ResCheckState.GameInit:
                DllMgr.g_Ins.GameInit();
                break;
        }
    }

    /// <summary>Takes the app-info reply. One that makes no sense is asked for again when the player says so.</summary>
    public void SetAppInfo(JsonNode? reply)
    {
        var (ret, data) = reply is JsonObject ? (reply["ret"]?.ToString() ?? "", reply["data"]) : ("", null);
        if (ret == "10014")
        {
            EventMgr.g_Ins.RefreshGlobal(EventID.E_RES_CHECK_APP_ERROR);
            return;
        }
        try
        {
            if (ret != "0" || data == null) throw new JsonException(ret);
            m_AppInfo = Json.Read<AppInfo>(data.ToJsonString());
        }
        catch (JsonException e)
        {
            Log.Error("======> 返回 appinfo 错误码 " + e.Message);
            v_CheckView?.ShowNetError(() => SetCheckState(EM_ResCheckState.HttpApp));
            return;
        }
        AppSetting.v_IsCloseRecharge = AppSetting.SellsNothing;
        AppSetting.Log();
        v_CheckLogic.OnAppInfoFinsh();
    }

    /// <summary>Base address of this client's files on the resource server.</summary>
    public string GetResUrl() =>
        $"{m_AppInfo.resUrl}{(EM_ChannelName)AppSetting.v_Channel}/{(EM_PlatformName)AppSetting.v_Platform}/{AppSetting.v_PackageName}/";

    public void SetResVer(string pStr)
    {
        m_AppInfo.resVersion = pStr;
        v_CheckView?.SetVer(pStr, m_AppInfo.clientVersion);
        Log.Info("======>本地资源版本 " + pStr);
    }

    public void SetAllNeedDownSize(int pUpdatResSize)
    {
        if (Network.Kind == NetworkKind.Local) OnStartDownHotUpdateRes();
        else v_CheckView?.ShowDownload(pUpdatResSize);
    }

    public void OnStartDownHotUpdateRes() => v_CheckLogic.OnStartDownHotUpdateRes();
    public void SaveHotResAbInfo() => v_CheckLogic.SaveHotResAbInfo(true);
    public AppInfo GetAppInfo() => m_AppInfo;
    public void OnAppInfoFinsh() => v_CheckLogic.OnAppInfoFinsh();
    public void SetDownProg(float value) => v_CheckView?.SetProgressBarValue(value);
    public bool CheckNetwork() => Network.Kind == NetworkKind.Local;
    public string GetLocalVer() => "";
    public int GetAllNeedDownSize() => 0;
    public void ResCheckFinshRestInfo() { }
}
