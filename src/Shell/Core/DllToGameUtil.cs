using Game.Enum;
using Game.ResCheck;

/// <summary>The way from the logic to what stays outside its module.</summary>
public static partial class DllToGameUtil
{
    public static void GameInit() => ResCheckMgr.g_Ins.SetCheckState(EM_ResCheckState.GameInit);
    public static AppInfo AppInfo() => ResCheckMgr.g_Ins.m_AppInfo;
}
