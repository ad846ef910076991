using System.Numerics;
using Game.Arena;
using Game.Expedition;
using Game.Guide;
using Game.Instance;
using Game.NationArena;
using Game.ThreeKindomsWar;
using Game.World;

namespace Game.Fight;

/// <summary>
/// Which battle is shown and in which one the player has troops. It leads from the server's leave to enter to the loaded scene, and out again.
/// </summary>
public sealed partial class BattleMgr : Singleton<BattleMgr>
{
    const int Watching = (int)EBattleState.watch, LadderScene = 600002, AtTheWall = 3;
    const float Patience = 6; // seconds in which none of his troops is seen to strike

    public int curSceneId { get; private set; }
    public int curSceneState, curSceneWaits;
    public int battleSceneId { get; private set; }
    public int battleSceneState, battleSceneWaits;
    public string curSceneName { get; private set; } = "";
    public ESceneType v_CurSceneType { get; private set; }
    public ECityWarType curCityWarType { get; private set; }
    public EInstanceType curInstanceType { get; private set; }
    public int curTownSelfMaxNum;
    public ESceneType v_Temp { get; set; }

    public CityWall? defCityWall { get; private set; }
    public CityWall? countryWarWall_atk { get; private set; }
    public CityWall? countryWarWall_def { get; private set; }

    bool isInit, isAutoDispatch;
    int met, stormed, guided; // the entries into a scene after which the player saw his troops strike and stand at the wall, and moved the view himself
    float seen;    // when he last saw them strike
    int nextScene; // where his troops go once they have come back, or are complete
    Release_BaseMediator[] read = []; // what was open when he sent them there

    /// <summary>The first news of the shown scene have been taken in.</summary>
    public bool isLoadBattleSceneComplete { get; private set; }

    /// <summary>The server sends the player's generals by itself.</summary>
    public bool IsAutoDispatch
    {
        get => isAutoDispatch;
        set
        {
            isAutoDispatch = value;
            Screen?.UpdateAutoDispatch();
        }
    }

    static Release_BattleMediator? Screen => Screen<Release_BattleMediator>();

    // ---- life -------------------------------------------------------------------------------------------------

    public void Init()
    {
        if (isInit) return;
        isInit = true;
        MemPoolManager.g_Ins.Init();
        ComponentManager.g_Ins.Init();
        Release_ConfigManager.g_Ins.InitBp();
        Battlefield.Ins.Init();
    }

    /// <summary>Empties all models for a new player, then listens to who joins and leaves the fights.</summary>
    public void InitData()
    {
        DataMgr.g_Ins.Init();
        var data = Release_BattleData.Ins;
        data.addFightRoleDelegate += AddAndUpdateFightRoleCallback;
        data.updateFightRoleDelegate += UpdateFightRoleCallback;
        data.deleteFightRoleDelegate += DeleteFightRoleCallback;
    }

    public void Reset()
    {
        (curSceneId, curSceneState, curSceneWaits, battleSceneId, battleSceneState, battleSceneWaits) = (0, 0, 0, 0, 0, 0);
        curSceneName = "";
        ForgetKind();
        nextScene = 0;
        (defCityWall, countryWarWall_atk, countryWarWall_def) = (null, null, null);
        isAutoDispatch = isInit = isLoadBattleSceneComplete = false;
        ForgetOils();
        Battlefield.Ins.Reset();
        HubMgr.g_Ins.OnDesotry(); // gives its views back, so the pools must still be there
        MemPoolManager.g_Ins.Destroy();
        ComponentManager.g_Ins.Destroy();
        BattleFlagMgr.g_Ins.Reset();
    }

    void ForgetKind() => (v_CurSceneType, curCityWarType, curInstanceType) = (ESceneType.none, ECityWarType.none, EInstanceType.none);

    public void SetBattleSceneId(int pId)
    {
        if (pId != 0 && pId != battleSceneId) Release_BattleData.Ins.BeginEarning();
        battleSceneId = pId;
    }

    // ---- in ---------------------------------------------------------------------------------------------------

    public void EnterBattle(int sceneId)
    {
        Log.Info("======>  EnterBattle : " + sceneId);
        ForgetKind();
        HideCurSceneFireOil();
        (curSceneId, curSceneName, nextScene, defCityWall) = (sceneId, "", 0, null);
        Battlefield.Ins.Clear();
        AssetMgr.g_Ins.CleanAssetPool();
        isLoadBattleSceneComplete = false;
        if (Find(sceneId) is not { } scene || !MediatorMgr.g_Ins.EntryBattleField(scene.Field))
        {
            GiveUp();
            return;
        }
        foreach (var screen in scene.Closes) MediatorMgr.g_Ins.GetBaseMediator(screen)?.Close();
        FightCacheMgr.g_Ins.Init(sceneId);
    }

    /// <summary>A scene that can't be shown is left again, so that the player doesn't stand in the dark.</summary>
    void GiveUp()
    {
        Release_BattleData.Ins.SendPlayerLeaveSceneReq(0);
        MediatorMgr.g_Ins.OpenTipsMediator(Release_Language.battleMissing);
        curSceneId = 0;
        curSceneName = "";
        ForgetKind();
        MediatorMgr.g_Ins.ExitBattleField(false);
    }

    sealed record Scene(int Field, params string[] Closes);

    /// <summary>What kind of battle an id stands for, and its battlefield; sets kinds and name on the way.</summary>
    Scene? Find(int sceneId)
    {
        switch (sceneId / 100000)
        {
            case 1 or 2 or 3: return FindTown(sceneId);
            case 4: return FindInstance(sceneId);
            case 5:
                v_CurSceneType = ESceneType.arena;
                if (Row<Release_InstanceMainTaskConfigVo>(sceneId) is not { } task)
                    return Missing("Enter InstanceMain Error!!! instanceMainTaskId = ", sceneId);
                curSceneName = task.nameChinese;
                return new(task.battleFieldId, "Release_ArenaMediator", "Release_InstanceMediator", "Release_ArenaInfoMediator", "Release_VitalityMediator");
            case 6:
                v_CurSceneType = sceneId == LadderScene ? ESceneType.ArenaPvp : ESceneType.expedition;
                if (Row<Release_ExpeditionFieldConfigVo>(sceneId) is not { } field)
                    return Missing("Enter ExpeditionField Error!!! ExpeditionFieldID = ", sceneId);
                return new(field.battleFieldId, "Release_ExpeditionMediator", "Release_ExpeditionAcceptMediator", "Release_DialogPopUpMediator");
            case 7:
                v_CurSceneType = ESceneType.threeKindomsWar;
                if (Row<Release_InstanceWarConfigVo>(sceneId) is not { } war) return Missing("Enter ExpeditionField Error!!!InstanceWarFieldID = ", sceneId);
                curSceneName = war.nameChinese;
                return new(war.battleFieldId, "Release_ThreeKindomsWarMediator", "Release_InstanceMediator", "Release_ThreeKindomsLevelInfoMediator");
            case 8:
                v_CurSceneType = ESceneType.CountryArena;
                if (Row<Release_CountryContestConfigVo>(sceneId) is not { } contest) return Missing("Enter Country Arena Error!!!sceneId = ", sceneId);
                curSceneName = contest.nameChinese;
                return new(contest.battleFieldId);
            default: return Missing("Enter Battle Error!!! sceneId = ", sceneId);
        }
    }

    static Scene? Missing(string what, int id)
    {
        Log.Error(what + id);
        return null;
    }

    Scene? FindTown(int sceneId)
    {
        var town = Release_WorldData.Ins.GetTown(sceneId)?.messageVo;
        v_CurSceneType = ESceneType.town;
        if (Row<Release_TownConfigVo>(sceneId) is not { } row) return Missing("Enter Town Error!!! townId = ", sceneId);
        curSceneName = row.nameChinese;
        if (town == null) return Missing("22 Enter Town Error!!! townId = ", sceneId);
        curCityWarType = town.status switch { 3 => ECityWarType.Defend, 8 => ECityWarType.AlienInvasion, 5 => ECityWarType.CountryWar, _ => ECityWarType.none };
        if (curCityWarType == ECityWarType.CountryWar)
        {
            (countryWarWall_atk, countryWarWall_def) = (null, null);
            Release_CountryWarData.Ins.enterNewCountryWar = true;
        }
        return new(row.battleFieldId);
    }

    Scene? FindInstance(int sceneId)
    {
        v_CurSceneType = ESceneType.instance;
        var type = (sceneId - 400000) / 10000;
        if (type is not (3 or 4 or 5 or 6 or 8 or 9)) return Missing("Instance Type Error!!! instanceType = ", type);
        curInstanceType = (EInstanceType)type;
        int field;
        if (curInstanceType == EInstanceType.instanceGuide)
        {
            if (Row<Release_GuideWarConfigVo>(sceneId) is not { } guide) return Missing("Enter Instance   Error!!! instanceId = ", sceneId);
            (curSceneName, field) = (guide.nameChinese, guide.battleFieldId);
        }
        else
        {
            if (Row<Release_InstanceConfigVo>(sceneId) is not { } instance) return Missing("Enter Instance Error!!! instanceId = ", sceneId);
            (curSceneName, field) = (instance.nameChinese, instance.battleFieldId);
        }
        return new(field, "Release_InstanceMediator", "Release_InstanceBattleArrayMediator", "Release_InstanceDetailMediator", "Release_VitalityMediator");
    }

    public void LoadBattleSceneSuccess()
    {
        BattleFlagMgr.g_Ins.InitFlag();
        Screen?.InitMaxNum();
        SetStartFocus();
        Screen?.UpdateItem(Release_Const.ITEM_WINE);
        isLoadBattleSceneComplete = true;
        Release_GuideMgr.Ins.StartInBattle();
    }

    // ---- where the eye rests first ----------------------------------------------------------------------------

    public void SetStartFocus() => Focus(StartPoint(), Ahead);

    /// <summary>
    /// The fight isn't where the player's flag stands: whoever storms a wall has his enemies above, below title and small map, whoever
    /// defends it has them at the lower left, and two lords in a duel have each other beside them.
    /// </summary>
    Vector2 Ahead => (v_CurSceneType, Release_BattleData.Ins.GetPlayerBattleCamp()) switch
    {
        (ESceneType.town, _) when curCityWarType == ECityWarType.CountryWar => default,
        (ESceneType.instance, _) when curInstanceType == EInstanceType.instanceGuide => s_towardsWall,
        (ESceneType.town or ESceneType.CountryArena, EGroupCamp.attack) => s_towardsWall,
        (ESceneType.town, EGroupCamp.def) => s_fromWall,
        (ESceneType.expedition or ESceneType.ArenaPvp, var camp) => camp == EGroupCamp.def ? -s_towardsRival : s_towardsRival,
        _ => default,
    };

    static readonly Vector2 s_towardsWall = new(50, -90), s_fromWall = new(-130, 120), s_towardsRival = new(200, 0);

    public void SetCountryArenaWatchFocus() =>
        Focus(v_CurSceneType == ESceneType.CountryArena ? First(Row<Release_CountryContestConfigVo>(curSceneId)?.monterPointList) : PosPoint.Zero);

    /// <summary>
    /// The eye goes where the first of the player's troops strike, and to the wall when they have come to it. It follows them wherever
    /// they go on fighting, unless he moves the view himself.
    /// </summary>
    public void FollowBlow(Creature attacker, Creature target)
    {
        if (attacker.roleId != Role?.roleid) return;
        var (entry, now, map) = (Battlefield.Ins.Entry, TimeSystemMgr.g_Ins.RealTime, Release_MapManager.g_Ins);
        var place = map.Change3DTo2D(attacker.Position);
        var atTheWall = target is CityWall && SkillUtil.Ins.Distance(attacker, target) <= AtTheWall;
        if (target is CityWall && !atTheWall && map.Sees(place)) return; // who shoots from afar doesn't keep the eye from those at the gate
        var storms = stormed != entry && atTheWall;
        if (storms) stormed = entry;
        if (!storms && !map.Sees(place) && (guided == entry || met == entry && now - seen < Patience)) return;
        (met, seen) = (entry, now);
        if (storms) map.SetMapFocus(place.X, place.Y, true, null); // those beside him at the gate are to be seen, too
        else map.BringIntoView(place);
    }

    /// <summary>Who has nobody else in the field sees his general set out, wherever the last one fell.</summary>
    public void FollowDeparture()
    {
        if (!Release_GuideMgr.Ins.IsGuideBattleComplete || guided == Battlefield.Ins.Entry) return;
        if (Battlefield.Ins.GetPlayerLeaderListByRoleId(Login.Release_RoleData.Ins.GetCurRoleID()).Count <= 1)
            Release_MapManager.g_Ins.BringIntoView(Release_MapManager.g_Ins.ChangePointTo2D(StartPoint()));
    }

    public void MovedByHand() => guided = Battlefield.Ins.Entry;

    static void Focus(PosPoint point, Vector2 beside = default)
    {
        var at = Release_MapManager.g_Ins.ChangePointTo2D(point) + beside;
        Release_MapManager.g_Ins.SetMapFocus(at.X, at.Y, false, null);
    }

    static PosPoint First(List<PosPoint>? points) => points is [var first, ..] ? first : PosPoint.Zero;

    PosPoint StartPoint()
    {
        var attacks = Release_BattleData.Ins.GetPlayerBattleCamp() == EGroupCamp.attack;
        switch (v_CurSceneType)
        {
            case ESceneType.town when curCityWarType == ECityWarType.CountryWar:
                var war = Row<Release_WorldWarConfigVo>(800001);
                return First(BCountryWarMgr.Ins.IsAtkOnCountryWar() ? war?.cAtkPointList : war?.cDefPointList);
            case ESceneType.instance when curInstanceType == EInstanceType.instanceGuide: return Own(BattleFlagMgr.g_Ins.PlayerPoints().Attack);
            case ESceneType.instance: return Row<Release_InstanceConfigVo>(curSceneId)?.playerPoint ?? PosPoint.Zero;
            case ESceneType.arena: return Row<Release_InstanceMainTaskConfigVo>(curSceneId)?.playerPoint ?? PosPoint.Zero;
            case ESceneType.threeKindomsWar: return Row<Release_InstanceWarConfigVo>(curSceneId)?.playerPoint ?? PosPoint.Zero;
            case ESceneType.CountryArena: return ArenaPoint(attacks);
            case ESceneType.town or ESceneType.expedition or ESceneType.ArenaPvp:
                var (atk, def) = BattleFlagMgr.g_Ins.PlayerPoints();
                return attacks ? Own(atk) : Release_BattleData.Ins.GetPlayerBattleCamp() == EGroupCamp.def ? Own(def) : PosPoint.Zero;
            default: return PosPoint.Zero;
        }
    }

    /// <summary>The player's own place, or the first while he has none.</summary>
    static PosPoint Own(List<PosPoint>? points) =>
        Release_BattleData.Ins.GetPlayerFightRole() is { location: >= 0 and var place } && place < points?.Count ? points[place] : First(points);

    PosPoint ArenaPoint(bool attacks)
    {
        var row = Row<Release_CountryContestConfigVo>(curSceneId);
        if (attacks && row?.atkPointList is { Count: > 0 } points)
        {
            if (Release_BattleData.Ins.GetPlayerFightRole() is not { } own) return points[0];
            return own.location >= 0 && own.location < points.Count ? points[own.location] : PosPoint.Zero;
        }
        return curSceneState == Watching ? First(row?.monterPointList) : PosPoint.Zero;
    }

    /// <summary>Back to a battle that is still shown, or in which the player has troops. False where neither is so.</summary>
    public bool ReturnTo(int sceneId)
    {
        if (sceneId == 0 || sceneId != curSceneId && sceneId != battleSceneId) return false;
        if (sceneId == curSceneId) MediatorMgr.g_Ins.OpenBattle();
        else Release_BattleData.Ins.SendPlayerEnterScene(sceneId, battleSceneState == Watching ? 2 : 1);
        return true;
    }

    // ---- out --------------------------------------------------------------------------------------------------

    /// <summary>Whose troops fight elsewhere can call them back; once they are there, they go where he wants them. False where they are free.</summary>
    public bool OfferToWithdraw(int wanted)
    {
        LeaveDecided();
        var from = battleSceneId;
        if (from == 0 || from == wanted || battleSceneState != (int)EBattleState.battle) return false;
        if (from == curSceneId && Screen is { TroopsLeave: true })
        {
            Next(wanted);
            Announce();
            return true;
        }
        MediatorMgr.g_Ins.AskWhile(() => battleSceneId == from, () =>
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(wanted == Expedition.ExpeditionSpoils.Field ? 5146 : 5128), () =>
            {
                Next(wanted);
                Release_BattleData.Ins.SendPlayerLeaveSceneReq(1, from);
                Announce();
            }, ""));
        return true;
    }

    /// <summary>The result of a fight may lie below the window from which the player goes on to the next: read or not, it holds his troops no longer.</summary>
    void LeaveDecided()
    {
        if (Screen<Instance.Release_InstanceBattleResultMediator>() is { IsOpen: true } stage) stage.Leave();
        if (Screen<Release_TownBattleResultMediator>() is not { IsOpen: true } town) return;
        town.Close();
        ExitBattle(curSceneId);
    }

    /// <summary>No stage and no siege begins before all fresh troops are there. Then he is led to it. False where he needn't wait.</summary>
    public bool AwaitTroops(int wanted)
    {
        var begins = wanted / 100000 is 4 or 5 or 7 || Release_WorldData.Ins.IsPeaceful(wanted);
        if (!begins || !General.Release_GeneralData.Ins.isSupplying || !Release_GuideMgr.Ins.isGuideComplete) return false;
        Next(wanted);
        GoOn(0);
        Announce();
        return true;
    }

    void Next(int wanted) => (nextScene, read) = (wanted, [.. MediatorMgr.g_Ins.Screens.Where(static screen => screen.IsOpen)]);

    /// <summary>The march may take half a minute. A tip is gone long before, so who waits for his troops reads it again.</summary>
    void Announce()
    {
        const float again = 6;
        var text = General.Release_GeneralData.Ins.supplyMessageVo is { } fresh ? Text(5147, Math.Ceiling(fresh.AllLeft)) : battleSceneId != 0 ? Text(5129) : null;
        if (text != null && !IsBusyElsewhere) MediatorMgr.g_Ins.OpenTipsMediator(text);
        var waiting = read;
        BTimerMgr.Ins.AddTimer(_ =>
        {
            if (nextScene != 0 && read == waiting) Announce();
        }, again);
    }

    /// <summary>He has opened a window since he sent his troops on: no battle takes it from him.</summary>
    bool IsBusyElsewhere => MediatorMgr.g_Ins.Top() is { } top and not (Release_WorldMapMediator or Building.Release_BuildingMediator or Release_BattleMediator)
        && !read.Contains(top);

    /// <summary>His troops have come back. What they have lost is replaced first: one column of fresh troops may follow the other.</summary>
    void GoOn(int looks)
    {
        const int Enough = 3;
        if (looks < Enough || nextScene != 0 && IsBusyElsewhere)
            BTimerMgr.Ins.AddTimer(_ => GoOn(General.Release_GeneralData.Ins.isSupplying ? 0 : looks + 1), 0.5f);
        else
        {
            if (nextScene != 0 && battleSceneId == 0) Release_BattleData.Ins.SendPlayerEnterScene(nextScene, 1);
            nextScene = 0;
        }
    }

    /// <summary>A fight that was decided while the player looked at something else holds his troops no longer, whenever he reads how it ended.</summary>
    public void LeaveUnseen(int sceneId)
    {
        if (!MediatorMgr.g_Ins.isBattleMediator || sceneId != curSceneId) ExitBattle(sceneId);
    }

    /// <summary>His troops' fight for a town, a place or their camp was decided while he looked at something else: he reads in passing how it ended.</summary>
    public void EndUnseen(int sceneId, bool isWin)
    {
        const int Won = 5155, Lost = 5156, Ladder = 5157;
        var fight = Row<World.Release_TownConfigVo>(sceneId)?.nameChinese ?? Row<Release_CountryContestConfigVo>(sceneId)?.nameChinese ?? Text(Ladder);
        if (sceneId == battleSceneId) MediatorMgr.g_Ins.OpenTipsMediator(Text(isWin ? Won : Lost, fight));
        ExitBattle(sceneId);
    }

    public void ExitBattle(int sceneId)
    {
        if (sceneId == 0) return;
        Release_BattleData.Ins.ClearFightRole(sceneId);
        Release_BattleData.Ins.ClearAtkCityInfo(sceneId);
        if (sceneId == battleSceneId)
        {
            battleSceneId = 0;
            Screen<Release_WorldMapMediator>()?.CheckCanBackWar();
            if (nextScene != 0) GoOn(0);
        }
        if (sceneId != curSceneId)
        {
            if (Screen is { IsOpen: true } other) other.ShowUIByBattleType(); // his troops are free for the one he looks at
            return;
        }
        BattleFlagMgr.g_Ins.HideSpeBaseBuildView();
        HideCurSceneFireOil();
        BattleFlagMgr.g_Ins.RemoveCurSceneSpe();
        (curSceneId, curSceneName) = (0, "");
        ForgetKind();
        IsAutoDispatch = false;
        MediatorMgr.g_Ins.ExitBattleField(false);
        Screen?.ExitBattle();
        AssetMgr.g_Ins.GC();
    }

    // ---- walls ------------------------------------------------------------------------------------------------

    public void InitWall(CityWall cityWall)
    {
        if (curCityWarType == ECityWarType.CountryWar)
        {
            var defends = cityWall.eGroupCamp == EGroupCamp.def;
            if (defends) countryWarWall_def = cityWall;
            else countryWarWall_atk = cityWall;
            Screen?.InitCountryWarWall(defends);
            return;
        }
        defCityWall = cityWall;
        Screen?.InitCurGuardNum();
        Screen?.RefreshWallHpUI();
    }

    // ---- players who join and leave ---------------------------------------------------------------------------

    public void AddAndUpdateFightRoleCallback(int sceneId, Release_FightRoleMessageVo? vo)
    {
        if (vo == null || sceneId != curSceneId) return;
        if (vo.location < 0) DeletePlayerPositionFlag(vo);
        else AddPlayerPositionFlag(vo);
    }

    public void UpdateFightRoleCallback(int sceneId, Release_FightRoleMessageVo? vo)
    {
        if (vo != null && sceneId == curSceneId) RefreshPlayerPositionFlag(vo);
    }

    public void DeleteFightRoleCallback(int sceneId, Release_FightRoleMessageVo? vo)
    {
        if (vo != null && sceneId == curSceneId) DeletePlayerPositionFlag(vo);
    }

    void DeletePlayerPositionFlag(Release_FightRoleMessageVo vo)
    {
        if (v_CurSceneType is ESceneType.town or ESceneType.CountryArena || curInstanceType == EInstanceType.instanceGuide)
            BattleFlagMgr.g_Ins.DeletePlayerPositionFlag(vo);
    }

    void AddPlayerPositionFlag(Release_FightRoleMessageVo vo)
    {
        if (vo.location >= 0 && Battlefield.Ins.GetPositionPlayerFlagByRoleId(vo.roleid) == null) BattleFlagMgr.g_Ins.AddPlayerPositionFlag(vo);
    }

    void RefreshPlayerPositionFlag(Release_FightRoleMessageVo vo)
    {
        BattleFlagMgr.g_Ins.DeletePlayerPositionFlag(vo);
        AddPlayerPositionFlag(vo);
    }

    // ---- sides ------------------------------------------------------------------------------------------------

    public bool IsSameBattleCamp(Creature creature1, Creature creature2) => creature1.eGroupCamp == creature2.eGroupCamp;

    /// <summary>Whether a unit's side is the player's.</summary>
    public bool IsSameBattleCamp(EGroupCamp player, EGroupCamp unit) =>
        curCityWarType == ECityWarType.CountryWar ? BCountryWarMgr.Ins.IsAtkOnCountryWar() == (unit == EGroupCamp.attack) : player == unit;

    public bool IsFriend(EGroupCamp unit) => IsSameBattleCamp(Release_BattleData.Ins.GetPlayerBattleCamp(), unit);

    /// <summary>The camp for which a side fights over a town; 0 for nobody. Rebels hold theirs against its owner.</summary>
    public int CampOf(EGroupCamp side)
    {
        if (v_CurSceneType != ESceneType.town || Release_WorldData.Ins.GetTown(curSceneId)?.messageVo is not { } town) return 0;
        var rebels = town.status == (int)EM_CityStatus.Rebellion;
        return side == EGroupCamp.def ? rebels ? 0 : town.camp : rebels ? town.camp : town.atkCamp;
    }

    public static bool IsLeader(EBattleCamp camp) => camp is EBattleCamp.player_atk or EBattleCamp.player_def or EBattleCamp.player_guard;
    public static bool IsMonster(EBattleCamp camp) => camp is EBattleCamp.monster_help_def or EBattleCamp.monster_guard or EBattleCamp.monster_help_atk;
}
