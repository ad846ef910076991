using Game.Arena;
using Game.Gem;
using Game.General;
using Game.Guide;
using Game.Instance;
using Game.NationArena;
using Game.ThreeKindomsWar;
using Game.World;

namespace Game.Fight;

/// <summary>What a scene may come to show, read from its tables.</summary>
public sealed partial class FightCacheMgr
{
    static readonly string[] s_always =
    [
        "fx_chuchang_yancheng", "suoding", "fx_hejiu_01", "chengqiang_mianyi", "zhuangchengche_wudi", "shandiancanliu", "shandian",
        "chengqiang_jian_01", "fx_jixing_01", "chengwei_qilang",
    ];

    static readonly int[] s_guideGenerals = [20201, 20202, 20101, 20401, 20301, 20501, 20203, 20302, 20102, 20204, 20303, 20205];

    // ---- generals ---------------------------------------------------------------------------------------------

    public List<string> GetRoleListRes(List<string> effects, List<string> flags)
    {
        List<int> types = [.. Screen<Release_BattleMediator>()?.GetGeneralTeam() ?? []];
        foreach (var type in types)
        {
            if (Release_GeneralData.Ins.GetGeneral(type)?.messageVo?.gemId is not ({ } gem and not 0) || Row<Release_GemConfigVo>(gem) is not { } row) continue;
            var flag = $"player_0{row.flaglevel}_self";
            if (!flags.Contains(flag)) flags.Add(flag);
        }
        if (BattleMgr.g_Ins.curInstanceType == EInstanceType.instanceGuide)
        {
            flags.AddRange(["player_02_friend", "player_02_self", "player_03_enemy", "player_04_self"]);
            types.AddRange(s_guideGenerals);
            effects.Add("diaoxue");
        }
        return GetRoleResList(types, effects);
    }

    public List<string> GetRoleResList(List<int> types, List<string> effects)
    {
        List<string> models = [];
        foreach (var type in types)
        {
            if (type <= 0 || Row<Release_LeaderConfigVo>(type * 100) is not { } row) continue;
            if (!models.Contains(row.res)) models.Add(row.res);
            effects.AddRange(GetResListByEffect(row.listSkill));
        }
        return models;
    }

    // ---- monsters ---------------------------------------------------------------------------------------------

    public List<string> GetMosterResList(int sceneId, List<string> effects, List<string> flags)
    {
        flags.AddRange(["monster_enemy", "monster_friend"]);
        List<string> models = [];
        foreach (var id in Monsters(sceneId, flags))
        {
            if (Row<Release_MonsterConfigVo>(id) is not { } row || models.Contains(row.res)) continue;
            models.Add(row.res);
            effects.AddRange(GetResListByEffect(row.listSkill));
        }
        return models;
    }

    static IEnumerable<int> Monsters(int sceneId, List<string> flags) => BattleMgr.g_Ins switch
    {
        { v_CurSceneType: ESceneType.town, curCityWarType: ECityWarType.CountryWar } => Wave(sceneId, "2"),
        { v_CurSceneType: ESceneType.town, curCityWarType: ECityWarType.AlienInvasion } => GetAlienInvasionMonster(sceneId, flags),
        { curInstanceType: EInstanceType.instanceGuide } => Row<Release_GuideWarConfigVo>(sceneId)?.monsterList ?? [],
        { v_CurSceneType: ESceneType.instance } => GetInstanceMonster(Row<Release_InstanceConfigVo>(sceneId)?.brushIdList),
        { v_CurSceneType: ESceneType.arena } => GetInstanceMonster(Row<Release_InstanceMainTaskConfigVo>(sceneId)?.brushIdList),
        { v_CurSceneType: ESceneType.threeKindomsWar } => GetInstanceMonster(Row<Release_InstanceWarConfigVo>(sceneId)?.brushIdList),
        { v_CurSceneType: ESceneType.CountryArena } => Row<Release_CountryContestConfigVo>(sceneId)?.v_MonsterList ?? [],
        _ => [.. Wave(sceneId, "1"), .. Wave(sceneId, "2")],
    };

    static IEnumerable<int> GetInstanceMonster(List<int>? brushes) =>
        (brushes ?? []).SelectMany(static id => Row<Release_InstanceBrushConfigVo>(id)?.monsterList ?? []);

    static IEnumerable<int> GetAlienInvasionMonster(int sceneId, List<string> flags)
    {
        var row = Release_WorldData.Ins.GetCountryDefConfigByTownVo(sceneId);
        if (row?.enemyFlagModelName.GetValueOrDefault(Release_RoleData.Ins.GetCurRoleCamp()) is { } flag) flags.Add(flag);
        return Release_ConfigManager.g_Ins.GetList<Release_MonsterConfigVo>()!.Where(static m => m.mon_type is >= 13 and <= 16 or 18).Select(static m => m.id);
    }

    static IEnumerable<int> Wave(int townId, string kind) => GetMonsterrandomConfig(townId, kind) is { } row ? StringUtil.ToListInt(row.random_id) : [];

    public static Release_MonsterRandomConfigVo? GetMonsterrandomConfig(int townId, string kind)
    {
        if (Release_WorldData.Ins.GetTown(townId)?.messageVo is not { } town) return null;
        var id = Release_MonsterRandomConfigVo.IdOf(town.star, town.towntap, town.status == 4, GameUtil.IntParse(kind), GetCityLevel());
        return Row<Release_MonsterRandomConfigVo>(id);
    }

    public static int GetCityLevel()
    {
        var step = CurConfigManager.g_Ins.GetCurConfigValue(104);
        var levels = ((Role?.worldLevel ?? 0) - CurConfigManager.g_Ins.GetCurConfigValue(105)) / step;
        return step == 0 ? 1 : Math.Max(1, (int)MathF.Floor(levels));
    }

    // ---- effects ----------------------------------------------------------------------------------------------

    /// <summary>Everything that skills show, in the order in which they show it.</summary>
    public static List<string> GetResListByEffect(List<int> skills)
    {
        List<string> effects = [];
        foreach (var id in skills)
        {
            if (Row<Release_SkillConfigVo>(id) is not { } skill) continue;
            effects.AddRange(GetActionEffect(skill.listAction));
            if (skill.missileId > 0) effects.AddRange(GetMissileEffect(skill.missileId));
            if (int.TryParse(skill.details2, out var buff) && buff > 0) effects.Add(GetBuffEffect(buff));
            effects.AddRange(GetBuffListEffect(skill.listBuff));
        }
        return effects;
    }

    public static IEnumerable<string> GetActionEffect(List<int> actions) => Named(actions.Select(static id => Row<Release_ActionConfigVo>(id)?.effectPath));
    public static IEnumerable<string> GetMissileEffect(int missileId) =>
        Row<Release_MissileConfigVo>(missileId) is { } missile ? Named([missile.effectFly, missile.effectBlast]) : [];
    public static string GetBuffEffect(int buffId) => Row<Release_BuffConfigVo>(buffId)?.effectPath ?? "";
    public static IEnumerable<string> GetBuffListEffect(List<int> buffs) => Named(buffs.Select(GetBuffEffect));

    static IEnumerable<string> Named(IEnumerable<string?> effects) => effects.Where(static e => !string.IsNullOrEmpty(e))!;

    public static List<string> FilterEffectResList(List<string> effects) => [.. effects.Concat(s_always).Where(static e => e != "").Distinct()];
}
