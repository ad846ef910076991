public enum eSysLimitType { none = 0, level = 1, quest = 2, vip = 3 }

/// <summary>What opens a system: a level, a quest or a VIP level. No table holds such rows at present.</summary>
public sealed class Release_SysLimitConfigVo : Release_BaseConfigVo
{
    public string name = "";
    public int systype, type, num1;
    public string opentime = "", endtime = "";

    public eSysLimitType eType => (eSysLimitType)type;
}

public sealed class Release_VersionConfigVo : Release_BaseConfigVo
{
    public string version = "", desc = "";
}

public sealed class Release_SysLimitData
{
    const int eSys_Challenge = 4, eSys_DebrisContend = 5, eSys_Mine = 36;
    const int NeedsLevel = 1691;

    public static readonly Release_SysLimitData Ins = new();

    public Release_SysLimitConfigVo? GetSysLimitVo(int id) => Row<Release_SysLimitConfigVo>(id);

    /// <summary>Whether a system needs no level; when it does, a tip can say which.</summary>
    public bool IsOpenLevel(int id, bool isPopup)
    {
        if (GetSysLimitVo(id) is not { eType: eSysLimitType.level } row)
        {
            Log.Info("BSysLimitConfigVo 类型不匹配");
            return false;
        }
        if (row.num1 < 2) return true;
        if (isPopup) MediatorMgr.g_Ins.OpenTipsMediator(Text(NeedsLevel, row.num1));
        return false;
    }

    public string GetArenaIcon(int type) => type switch
    {
        eSys_Challenge => "ui_bg_rena_test",
        eSys_DebrisContend => "ui_bg_rena_debris",
        eSys_Mine => "ui_bg_rena_mine",
        _ => "",
    };
}
