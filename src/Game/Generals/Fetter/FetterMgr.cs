using System.Globalization;

namespace Game.General;

public enum FetterReachType { not, reach }

/// <summary>Which level of a bond is shown, and what it brings. Whoever served once counts; while some of them are away the bond brings less.</summary>
public sealed class Release_FetterMgr
{
    public static readonly Release_FetterMgr Ins = new();

    readonly List<Release_FetterConfigVo> filterSameTypeList = [];

    /// <summary>Whether the row found last is reached.</summary>
    public FetterReachType curFetterReachType { get; private set; }
    public string[] attrs { get; private set; } = [];
    public string resultTips { get; private set; } = "";

    /// <summary>The strongest level that is reached, else the one that needs the fewest.</summary>
    public Release_FetterConfigVo? GetFetterConfigVo(int fetterType)
    {
        if (!Filter(fetterType)) return null;
        var reached = filterSameTypeList.Find(IsReached);
        curFetterReachType = reached == null ? FetterReachType.not : FetterReachType.reach;
        return reached ?? filterSameTypeList[^1];
    }

    /// <summary>The strongest level.</summary>
    public Release_FetterConfigVo? GetMaxLevelFetterConfigVo(int fetterType)
    {
        curFetterReachType = FetterReachType.not;
        if (!Filter(fetterType)) return null;
        if (IsReached(filterSameTypeList[0])) curFetterReachType = FetterReachType.reach;
        return filterSameTypeList[0];
    }

    bool Filter(int fetterType)
    {
        filterSameTypeList.Clear();
        var rows = Release_ConfigManager.g_Ins.GetList<Release_FetterConfigVo>() ?? [];
        filterSameTypeList.AddRange(rows.Where(row => row.pre_type_id == fetterType));
        SortUtil.Sort(filterSameTypeList);
        return filterSameTypeList.Count > 0;
    }

    public bool IsReached(int fetterType) => Filter(fetterType) && filterSameTypeList.Exists(IsReached);

    public IEnumerable<Release_FetterConfigVo> Reached => (Release_ConfigManager.g_Ins.GetList<Release_FetterConfigVo>() ?? []).Where(IsReached);

    static bool IsReached(Release_FetterConfigVo row) => row.leaderArr.Count(type => Release_GeneralData.Ins.MGetGeneral(type) != null) >= row.level_parameter;

    public bool IsShowGrabTips(Release_FetterConfigVo? row) =>
        row != null && row.leaderArr.Count(type => Release_GeneralData.Ins.GetGeneral(type) != null) < row.level_parameter;

    public string GetFetterAttrStr(Release_FetterConfigVo fetterConfigVo, bool showGrabTips)
    {
        attrs = showGrabTips ? fetterConfigVo.addAttrs_Rob : fetterConfigVo.addAttrs;
        return resultTips = string.Concat(attrs.Select(Describe));
    }

    static string Describe(string attribute)
    {
        if (attribute.Split('|') is not [var id, var share, ..]) return " ";
        if (Row<Release_AttConfigVo>(GameUtil.IntParse(id)) is not { } row) return " ";
        return row.att_txt.Replace("%s", (GameUtil.FloatParse(share) * 100).ToString("G7", CultureInfo.InvariantCulture)) + " ";
    }
}
