using Engine;
using Game.Enum;
using Game.ResCheck;

/// <summary>The way from the logic to what stays outside its module.</summary>
public static class DllToGameUtil
{
    public static void GameInit() => ResCheckMgr.g_Ins.SetCheckState(EM_ResCheckState.GameInit);
    public static AppInfo AppInfo() => ResCheckMgr.g_Ins.m_AppInfo;
    public static string GetPhoneIden() => Device.Id;

    public static MultiWarpContent? GetMultiWarpContent(Node go) => go.GetComponent<MultiWarpContent>();
    public static WrapList? GetUIWrapContent(Node go) => go.GetComponent<WrapList>();
    public static DelayDestroy? GetDelayDestroy(Node go) => go.GetComponent<DelayDestroy>();
    public static Delay? GetDelayInChildren(Node go) => go.GetComponentBelow<Delay>();
    public static Widget? GetUIWidgetComponet(Node go) => go.GetComponent<Widget>();
    public static Anchor? GetUIAnchorComponet(Node go) => go.GetComponent<Anchor>();
    public static void RepositionUIAnchor(Node go) => go.GetComponent<Anchor>()?.Reposition();
}
