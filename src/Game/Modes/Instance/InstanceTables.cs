using Game.Vip;

namespace Game.Instance;

/// <summary>A kind of daily instances.</summary>
public sealed class Release_InstanceTypeConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", descRewardChinese = "", descInstanceChinese = "", icon = "";
    public int list;       // order
    public int day_number; // free attempts a day
    public int openlevel;

    public string name => nameChinese;
    public string descReward => descRewardChinese;
    public string descInstance => descInstanceChinese;
}

/// <summary>A daily instance for one level band. The id is 401000 + kind × 10000 + difficulty × 1000 + band.</summary>
public sealed class Release_InstanceConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int battleFieldId, type, difficulty, openlevel, level;
    public int timeLimit;                 // seconds
    public int stage;                     // waves
    public int armylimit, timestart;
    public string point = "", defPoint = "", brush_id = "";
    public int energy;
    public string skilltime = "";
    public int wall;
    public int reward;                    // an item or a gem
    public int reward_detail, number;     // what AmountFor makes of them
    public string pic = "";

    public List<int> brushIdList = [];
    public PosPoint playerPoint;

    public string name => nameChinese;

    /// <summary>What a victory brings to a role of this level: shown before the fight and paid after it.</summary>
    public int AmountFor(int level) => (int)((long)number * (level + type switch { 4 => 5, 6 => 20, _ => 10 }) / Math.Max(1, reward_detail));

    public static int IdOf(int type, int difficulty, int level, float bandWidth) =>
        401000 + type * 10000 + difficulty * 1000 + (int)MathF.Ceiling(level / bandWidth);

    public override void Init()
    {
        brushIdList = Cells.Ints(brush_id);
        if (point != "") playerPoint = Cells.Point(point);
    }
}

/// <summary>How often an instance can be fought in a day, and what more costs. Client and servers count alike.</summary>
public static class InstanceTariffs
{
    const int FirstKind = 3, AttemptPrices = 3223, DoublePrices = 3228, DoubleLevels = 3229;

    /// <summary>Attempts that a VIP level adds for nothing, and how many it may buy. Beyond the table its last row holds.</summary>
    public static (int Free, int Limit) Privilege(this Release_VipConfigVo vip, int type)
    {
        var cell = type switch { 3 => vip.fb3_num, 4 => vip.fb4_num, 5 => vip.fb5_num, 6 => vip.fb6_num, _ => "" };
        return Cells.AllInts(cell, '|') is [var free, var limit] ? (free, limit) : default;
    }

    /// <summary>What the next attempt costs after so many.</summary>
    public static (int First, int Step)? AttemptPrice(CurConfigManager settings, int type)
    {
        var price = settings.GetCurCurConfigValue(AttemptPrices).Split(';').ElementAtOrDefault(type - FirstKind);
        return price?.Split('|') is [var first, var step] ? (GameUtil.IntParse(first), GameUtil.IntParse(step)) : null;
    }

    /// <summary>From which level the reward of a victory can be doubled, and for how much after so many times.</summary>
    public static (int Level, int First, int Step)? DoublePrice(CurConfigManager settings, int type) =>
        Entry(settings, DoubleLevels, type) is [_, var level, ..] && Entry(settings, DoublePrices, type) is [_, var first, var step, ..]
            ? (GameUtil.IntParse(level), GameUtil.IntParse(first), GameUtil.IntParse(step)) : null;

    static string[]? Entry(CurConfigManager settings, int row, int type) =>
        settings.GetCurCurConfigValue(row).Split(';').Select(static entry => entry.Split('|')).LastOrDefault(entry => entry[0] == type.ToString());
}
