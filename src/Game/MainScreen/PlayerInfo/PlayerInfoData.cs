using Game.General;
using Game.Strategics;

namespace Game.Home;

/// <summary>What can raise the player's fighting power.</summary>
public enum BattleAddItemType { None = 0, MainManUpLevel, GeneralRecruit, GeneralAdd, Gem, EquipBuild, EquipStrength, GeneralFaith, WarCraft }

/// <summary>The advice on fighting power by its kind, in the table's order.</summary>
public sealed class Release_PlayerInfoData : Release_BaseData
{
    public static Release_PlayerInfoData Ins => DataMgr.g_Ins.GetBaseData<Release_PlayerInfoData>()!;

    public readonly Dictionary<BattleAddItemType, List<Release_FightingConfigVo>> dicFightingType_Vo = [];

    public void InitDicDateFromConfig()
    {
        foreach (var kind in (Release_ConfigManager.g_Ins.GetList<Release_FightingConfigVo>() ?? []).GroupBy(static row => (BattleAddItemType)row.type))
            if (kind.Key is > BattleAddItemType.None and <= BattleAddItemType.WarCraft) dicFightingType_Vo.TryAdd(kind.Key, [.. kind]);
    }

    public override void Reset() => dicFightingType_Vo.Clear();

    /// <summary>The advice that fits the role's level, or the one that follows when its goal is reached, with how far he is.</summary>
    public (Release_FightingConfigVo Row, int Reached)? Advise(BattleAddItemType type, int roleLevel)
    {
        if (dicFightingType_Vo.GetValueOrDefault(type) is not { Count: > 0 } rows) return null;
        var row = rows.FindLast(r => r.level <= roleLevel) ?? rows[0];
        if (type == BattleAddItemType.MainManUpLevel) return (row, roleLevel);
        var reached = Count(type, row.parameter1);
        while (reached >= row.denominator && row.follow != 0 && Row<Release_FightingConfigVo>(row.follow) is { } next)
        {
            row = next;
            reached = Count(type, row.parameter1);
        }
        return (row, reached);
    }

    /// <summary>How many generals of the team reach a mark. Strategies count by their levels, once for each general.</summary>
    static int Count(BattleAddItemType type, int mark)
    {
        var team = Release_GeneralData.Ins.GetTeamGeneral().OfType<Release_GeneralVo>().ToList();
        switch (type)
        {
            case BattleAddItemType.GeneralRecruit: return team.Count(g => g.configVo?.quality >= mark);
            case BattleAddItemType.GeneralAdd: return team.Count(g => g.configVo?.advancedLevel >= mark);
            case BattleAddItemType.Gem:
                return team.Count(g => Row<Game.Gem.Release_GemConfigVo>(g.messageVo?.gemId ?? 0)?.gemlevel >= mark);
            case BattleAddItemType.EquipBuild: return team.Count(g => g.GetSuitQuality()?.quality >= mark);
            case BattleAddItemType.EquipStrength: return team.Count(g => g.GetSuitReinforce()?.reinforce_level >= mark);
            case BattleAddItemType.GeneralFaith:
                // One whose loyalty doesn't count yet takes back what those before him brought.
                var first = team.FindLastIndex(static g => g.configVo?.advancedLevel < CurConfigManager.g_Ins.GeneralLoyalOpenGeneralLevel) + 1;
                return team.Skip(first).Count(g => g.messageVo?.loyal >= mark);
            case BattleAddItemType.WarCraft:
                return team.Count * Release_StrategicsData.Ins.GetStrategicsList().Where(s => s.configVo?.stra_stage == mark).Sum(static s => s.GetLevel());
            default:
                Log.Error("不存在该战斗力提升的item类型");
                return 0;
        }
    }
}
