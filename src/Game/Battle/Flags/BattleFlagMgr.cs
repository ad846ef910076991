using Game.Arena;
using Game.Expedition;
using Game.Guide;
using Game.Instance;
using Game.NationArena;
using Game.ThreeKindomsWar;
using Game.World;

namespace Game.Fight;

/// <summary>Plants the flags that mark the places of a battle, keeps the foundations of towers, and the mark of a rumour.</summary>
public sealed class BattleFlagMgr : Singleton<BattleFlagMgr>
{
    const int NoRumour = 99;

    readonly Dictionary<int, List<SpeMonsterBase>> allSpeMonsterBaseList = [];
    readonly Dictionary<int, (DateTime At, int Count)> announced = [];

    /// <summary>Where the player's own flag was planted last.</summary>
    (int Scene, int Location) ownPlace;

    /// <summary>The guard marker that the rumour has put out; 99 for none.</summary>
    public int cur_sy_index { get; private set; } = NoRumour;

    static BattleMgr Battle => BattleMgr.g_Ins;
    static int Scene => BattleMgr.g_Ins.curSceneId;
    static Release_BattleMediator? Screen => Screen<Release_BattleMediator>();

    // ---- where reinforcements come ----------------------------------------------------------------------------

    public void InitFlag()
    {
        InitAlienInvasionMonsterPositionFlag();
        InitNationPositionFlag();
    }

    public void InitAlienInvasionMonsterPositionFlag()
    {
        if (Battle.curCityWarType != ECityWarType.AlienInvasion) return;
        Plant(EGroupCamp.attack, Release_WorldData.Ins.GetCountryDefConfigByTownVo(Scene)?.enemyPointList, ECityWarType.AlienInvasion);
    }

    public void InitNationPositionFlag()
    {
        switch (Battle.v_CurSceneType)
        {
            case ESceneType.town when Battle.curCityWarType == ECityWarType.CountryWar: break;
            case ESceneType.town when Battle.curCityWarType == ECityWarType.AlienInvasion:
                var invasion = Release_WorldData.Ins.GetCountryDefConfigByTownVo(Scene);
                Plant(EGroupCamp.def, invasion?.monsterPointList, field: invasion?.battleFieldId);
                break;
            case ESceneType.town:
                var town = Row<Release_TownConfigVo>(Scene);
                Plant(EGroupCamp.def, town?.monsterPointList, field: town?.battleFieldId);
                break;
            case ESceneType.CountryArena:
                var contest = Row<Release_CountryContestConfigVo>(Scene);
                Plant(EGroupCamp.def, contest?.monterPointList, field: contest?.battleFieldId);
                break;
            case ESceneType.instance when Battle.curInstanceType == EInstanceType.instanceGuide:
                Plant(EGroupCamp.def, Row<Release_GuideWarConfigVo>(Scene)?.monsterPointList);
                break;
            case ESceneType.instance when Row<Release_InstanceConfigVo>(Scene) is { } row:
                PlantWaves(row.playerPoint, row.brushIdList, Battle.curInstanceType == EInstanceType.sliver);
                break;
            case ESceneType.arena when Row<Release_InstanceMainTaskConfigVo>(Scene) is { } row:
                PlantWaves(row.playerPoint, row.brushIdList, false);
                break;
            case ESceneType.threeKindomsWar when Row<Release_InstanceWarConfigVo>(Scene) is { } row:
                PlantWaves(row.playerPoint, row.brushIdList, Release_ThreeKindomsWarData.IsDefendWar);
                break;
        }
    }

    static void Plant(EGroupCamp side, List<PosPoint>? points, ECityWarType war = ECityWarType.none, int? field = null)
    {
        if (field is { } id) Screen?.SetSmallMapScale(id);
        for (var i = 0; i < points?.Count; i++) GameFactory.Ins.CreatePositionNationFlag(side, i, points[i], war);
        foreach (var location in g_Ins.announced.Keys) g_Ins.CountDown(location);
    }

    /// <summary>So many will appear at a place. Its flag counts down to them, even if it is planted only later.</summary>
    public void Announce(int location, DateTime at, int count)
    {
        announced[location] = (at, count);
        CountDown(location);
    }

    void CountDown(int location)
    {
        if (Battlefield.Ins.GetPositionNationFlagByLocation(location) is not { } flag) return;
        var (at, count) = announced[location];
        (flag.lastTime, flag.generalCount) = ((float)(at - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds, count);
    }

    /// <summary>The player's own place, and each cell where waves appear once.</summary>
    static void PlantWaves(PosPoint player, List<int> brushes, bool playerDefends)
    {
        var (own, other) = playerDefends ? (EGroupCamp.def, EGroupCamp.attack) : (EGroupCamp.attack, EGroupCamp.def);
        GameFactory.Ins.CreatePositionNationFlag(own, 0, player, ECityWarType.none);
        var waves = brushes.Select(Row<Release_InstanceBrushConfigVo>).OfType<Release_InstanceBrushConfigVo>();
        foreach (var cell in waves.Select(static wave => wave.refreshPoint).Distinct())
            GameFactory.Ins.CreatePositionNationFlag(other, 0, cell, ECityWarType.none);
    }

    // ---- where players come -----------------------------------------------------------------------------------

    /// <summary>The cells of the attacking and the defending players in the shown scene.</summary>
    public (List<PosPoint>? Attack, List<PosPoint>? Defence) PlayerPoints()
    {
        switch (Battle.v_CurSceneType)
        {
            case ESceneType.town when Battle.curCityWarType == ECityWarType.CountryWar:
                var war = Row<Release_WorldWarConfigVo>(800001);
                return (war?.cAtkPointList, war?.cDefPointList);
            case ESceneType.town when Battle.curCityWarType == ECityWarType.AlienInvasion:
                return (null, Release_WorldData.Ins.GetCountryDefConfigByTownVo(Scene)?.defPointList);
            case ESceneType.town:
                var town = Row<Release_TownConfigVo>(Scene);
                return (town?.atkPointList, town?.defPointList);
            case ESceneType.instance when Battle.curInstanceType == EInstanceType.instanceGuide:
                var guide = Row<Release_GuideWarConfigVo>(Scene);
                return (guide?.atkPointList, guide?.defPointList);
            case ESceneType.expedition or ESceneType.ArenaPvp:
                var field = Row<Release_ExpeditionFieldConfigVo>(Scene);
                return (field?.atkPointList, field?.defPointList);
            case ESceneType.CountryArena: return (Row<Release_CountryContestConfigVo>(Scene)?.atkPointList, null);
            default: return default;
        }
    }

    public void AddPlayerPositionFlag(Release_FightRoleMessageVo fightRole)
    {
        var (attack, defence) = PlayerPoints();
        var points = (EBattleCamp)fightRole.battleCamp switch { EBattleCamp.player_atk => attack, EBattleCamp.player_def => defence, _ => null };
        if (points == null || fightRole.location < 0 || fightRole.location >= points.Count) return;
        GameFactory.Ins.CreatePlayerPositionFlag(fightRole, points[fightRole.location]);
        if (fightRole.roleid != Login.Release_RoleData.Ins?.GetCurRoleID() || ownPlace == (Scene, fightRole.location)) return;
        ownPlace = (Scene, fightRole.location);
        Release_MapManager.g_Ins.BringIntoView(Release_MapManager.g_Ins.ChangePointTo2D(points[fightRole.location]));
    }

    public void RefreshPlayerPositionFlag(Release_FightRoleMessageVo fightRole) => AddPlayerPositionFlag(fightRole);

    public void DeletePlayerPositionFlag(Release_FightRoleMessageVo fightRole)
    {
        if (Battlefield.Ins.GetPositionPlayerFlagByRoleId(fightRole.roleid) is { } flag) Battlefield.Ins.ClearPositionPlayerFlagByRoleId(flag);
    }

    // ---- foundations of towers --------------------------------------------------------------------------------

    public List<SpeMonsterBase>? GetCurSceneSpeBaseList() => allSpeMonsterBaseList.GetValueOrDefault(Scene);
    public bool IsCurSceneCreateSpeBase() => allSpeMonsterBaseList.ContainsKey(Scene);

    public void AddSpeBase(SpeMonsterBase speBase)
    {
        if (!allSpeMonsterBaseList.TryGetValue(Scene, out var list)) allSpeMonsterBaseList[Scene] = list = [];
        list.Add(speBase);
    }

    /// <summary>A tower takes the place of its foundation.</summary>
    public void ShowSpeBase(int location, bool show)
    {
        if (GetCurSceneSpeBaseList() is { } list && location >= 0 && location < list.Count && list[location].tf is { Alive: true } node) node.SetActive(show);
    }

    public void HideSpeBaseBuildView() => GetCurSceneSpeBaseList()?.ForEach(static b => b.HideBuildView());
    public void RemoveCurSceneSpe() => allSpeMonsterBaseList.Remove(Scene);
    public void RemoveSpaBase() => RemoveCurSceneSpe();
    public void Reset() => allSpeMonsterBaseList.Clear();

    /// <summary>The field is cleared for the next battle.</summary>
    public void Forget()
    {
        announced.Clear();
        ownPlace = default;
        if (cur_sy_index != NoRumour) StopSY();
    }

    // ---- rumours ----------------------------------------------------------------------------------------------

    public void StartSY()
    {
        Log.Info("开始散谣");
        if (cur_sy_index == NoRumour) cur_sy_index = Screen?.PlaySY() ?? NoRumour;
    }

    public void StopSY()
    {
        Log.Info("结束散谣");
        cur_sy_index = Screen?.StopSY() ?? NoRumour;
        Screen?.InitCurGuardNum(); // the wall may have lost his part meanwhile
    }
}
