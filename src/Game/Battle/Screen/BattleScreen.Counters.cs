using Game.AlienInvasion;
using Game.Arena;
using Game.Expedition;
using Game.General;
using Game.Guide;
using Game.Instance;
using Game.NationArena;
using Game.ThreeKindomsWar;
using Game.World;

namespace Game.Fight;

/// <summary>Troops on the field, what is about to happen, and who leaves.</summary>
public sealed partial class Release_BattleMediator
{
    const string Full = "dd3030";
    const int StillToCome = 5194, AllUseTactics = 5195;

    Release_GameObject go_monster_refresh = null!, go_monster_tactics = null!, go_battle_tip = null!, go_enemy_num = null!;
    Release_Grid grid_info_tip = null!;
    Release_Sprite sp_monster_refresh = null!, sp_monster_refresh_type = null!, sp_monster_tactics = null!;
    Release_Label lbl_monster_refresh = null!, lbl_monster_refresh_last_num = null!, lbl_monster_tactics = null!, lbl_battle_tip = null!;
    Release_Label lbl_enemy_num = null!, lbl_game_level = null!, lbl_leftTime = null!;
    BCProgressBar pb_monster_refresh = null!, pb_monster_tactics = null!;

    /// <summary>Who leaves, by his id and by whether his generals or his guards do.</summary>
    readonly Dictionary<string, Release_FightRoleLeaveMessageVo> dicLeaveRoleId_LeaveType_FightRoleLevel = [];
    Release_Label lbl_army_num_tip = null!;
    int selfMaxNum, totalMaxNum, m_CurState;
    float monsterRefreshLastTime = COUNT_DOWN_CLOSE_DELAY_TIME, monsterRefreshTotalTime, m_leaveLastTime = -1;
    float monsterTacticsLastTime = COUNT_DOWN_CLOSE_DELAY_TIME, monsterTacticsTotalTime;
    string monsterRefreshText = "", levelTipsDown = "";

    void InitClocks()
    {
        GameUtil.AddButtonEventComponet(sp_monster_refresh.Go).ClickCallback =
            () => MediatorMgr.g_Ins.OpenTipsMediator(Text(StillToCome, lbl_monster_refresh_last_num.Text));
        GameUtil.AddButtonEventComponet(sp_monster_tactics.Go).ClickCallback = static () => MediatorMgr.g_Ins.OpenTipsMediator(AllUseTactics);
    }

    /// <summary>Each battle tells those who come, onlookers too, what is about to happen there.</summary>
    void ForgetClocks()
    {
        (monsterRefreshLastTime, monsterRefreshTotalTime, monsterRefreshText) = (COUNT_DOWN_CLOSE_DELAY_TIME, 0, "");
        (monsterTacticsLastTime, monsterTacticsTotalTime) = (COUNT_DOWN_CLOSE_DELAY_TIME, 0);
        (alienRefreshMonsterLastTime, alienRefreshMonsterTotalTime) = (COUNT_DOWN_CLOSE_DELAY_TIME, 0);
        (selfMaxNum, totalMaxNum, speCDLeftTime) = (0, 0, 0);
        dicLeaveRoleId_LeaveType_FightRoleLevel.Clear();
    }

    // ---- how many may fight -----------------------------------------------------------------------------------

    public void InitMaxNum()
    {
        var scene = Battle.curSceneId;
        (selfMaxNum, totalMaxNum) = Battle.v_CurSceneType switch
        {
            ESceneType.town => MostInTown(scene),
            ESceneType.instance when Battle.curInstanceType == EInstanceType.instanceGuide =>
                (CurConfigManager.g_Ins.AtkPlayerSingleGeneralMaxCount, CurConfigManager.g_Ins.AtkPlayerStar0TotalGeneralMaxCount),
            ESceneType.instance => (Row<Release_InstanceConfigVo>(scene)?.armylimit ?? 0, 0),
            ESceneType.arena => (Row<Release_InstanceMainTaskConfigVo>(scene)?.armylimit ?? 0, 0),
            ESceneType.expedition or ESceneType.ArenaPvp when Release_ExpeditionData.Ins.curExpedInfoMessageVo is { } record =>
                (Row<Release_ExpeditionConfigVo>(record.victorycount)?.army_limit ?? 0, 0),
            ESceneType.threeKindomsWar => (Row<Release_InstanceWarConfigVo>(scene)?.armylimit ?? 0, 0),
            ESceneType.CountryArena when Row<Release_CountryContestConfigVo>(scene) is { } row => (row.armylimit, row.totalarmylimit),
            _ => (0, 0),
        };
    }

    static (int Own, int Side) MostInTown(int town)
    {
        switch (Battle.curCityWarType)
        {
            case ECityWarType.CountryWar: return (Release_CountryWarData.Ins.countryWarSelfMaxNum, Release_CountryWarData.Ins.countryWarTotalMaxNum);
            case ECityWarType.AlienInvasion:
                return Release_WorldData.Ins.GetCountryDefConfigByTownVo(town) is { } row ? (row.armylimit, row.totalarmylimit) : (0, 0);
        }
        var levels = CurConfigManager.g_Ins;
        return (Battle.curTownSelfMaxNum, Data.GetPlayerBattleCamp() switch
        {
            EGroupCamp.def => levels.DefPlayerTotalGeneralMaxCount,
            EGroupCamp.attack => Release_WorldData.Ins.GetTownVo(town)?.messageVo?.star switch
            {
                0 => levels.AtkPlayerStar0TotalGeneralMaxCount,
                1 => levels.AtkPlayerStar1TotalGeneralMaxCount,
                2 => levels.AtkPlayerStar2TotalGeneralMaxCount,
                _ => 0,
            },
            _ => 0,
        });
    }

    // ---- how many do ------------------------------------------------------------------------------------------

    void UpdateArmyNum()
    {
        if (Role is not { } role) return;
        Span<int> armies = stackalloc int[numViewArr.Length];
        var (selfNum, totalNum) = (0, 0);
        var camp = Data.GetPlayerBattleCamp();
        var flags = Battlefield.Ins.GetPositionPlayerFlagList();
        foreach (var flag in flags) flag.generalCount = 0;
        if (Screen<Release_InstanceBattleResultMediator>() is not { IsOpen: true } || Release_InstanceData.Ins.isWin)
            foreach (var creature in Battlefield.Ins.GetListCreature())
            {
                if (creature.roleId == 0) continue;
                foreach (var flag in flags)
                    if (flag.fightRoleMessageVo!.roleid == creature.roleId) flag.generalCount++;
                if (Battle.IsSameBattleCamp(camp, creature.eGroupCamp)) totalNum++;
                if (creature.roleId != role.roleid) continue;
                selfNum++;
                var army = (int)((creature.creatureConfigVo as Release_LeaderConfigVo)?.eArmyType ?? 0);
                if (army > 0 && army < armies.Length) armies[army]++;
            }
        SetTotalNum(numViewArr[0], selfNum, totalNum);
        for (var i = 1; i < numViewArr.Length; i++) SetArmyNum(numViewArr[i], armies[i]);
        grid_army_num.Reposition();
    }

    void SetTotalNum(Release_ComponentBattleNumView view, int selfNum, int totalNum)
    {
        var (ownFull, sideFull) = (selfNum >= selfMaxNum, totalMaxNum > 0 && totalNum >= totalMaxNum);
        view.SetActive(true);
        lbl_army_num_tip.Text = Text(totalMaxNum > 0 ? 5130 : 5131);
        view.lbl_army_num_num.Text = selfMaxNum == 0 ? "" : $"{Number(selfNum, ownFull)}/{Number(totalMaxNum > 0 ? totalNum : selfMaxNum, sideFull)}";
        switch ((EBattleState)Battle.curSceneState)
        {
            case EBattleState.wait or EBattleState.watch:
                foreach (var general in generalViewArr) general.ShowEmpty();
                break;
            case EBattleState.battle:
                var canSend = CanDispatch();
                var noRams = Data.GetPlayerBattleCamp() == EGroupCamp.def
                    && Battle.curCityWarType != ECityWarType.CountryWar && Battle.v_CurSceneType != ESceneType.threeKindomsWar;
                foreach (var general in generalViewArr)
                {
                    general.UpdateInfo();
                    var isKnown = dicGeneralType_LastCommand.TryGetValue(general.generalType, out var left);
                    general.lbl_battle_army_num.Text = isKnown ? Math.Max(0, left).ToString() : "";
                    var refusal = general.generalType == 0 ? EmptyPlace
                        : GoByThemselves ? NoOrders
                        : noRams && general.configVo?.eArmyType == EArmyType.che ? NoRams
                        : !isKnown || !canSend ? 0
                        : left <= 0 ? NoTroops
                        : ownFull ? OwnFull
                        : sideFull ? SideFull : 0;
                    general.SetEnable(canSend && left > 0 && refusal == 0, refusal);
                }
                break;
        }
        DoDispatchGuide(selfNum);

        static string Number(int number, bool full) => full ? Release_Const.GetColorString(number.ToString(), Full) : number.ToString();
    }

    /// <summary>Battles that a player only watches.</summary>
    static bool GoByThemselves =>
        Battle.v_CurSceneType is ESceneType.arena or ESceneType.ArenaPvp or ESceneType.expedition
        || (Battle.v_CurSceneType, Battle.curInstanceType) == (ESceneType.instance, EInstanceType.strategicBook);

    /// <summary>Neither there nor in the tutorial does he send anybody.</summary>
    static bool CanDispatch() =>
        !GoByThemselves && (Release_GuideMgr.Ins.IsGuideBattleComplete || Battle.curInstanceType == EInstanceType.instanceGuide
            || Release_GuideMgr.Ins.CurGuideConfigVo is { eGuideStepType: EGuideStepType.Battle_Dispatch } or { noMask: 1 });

    static void SetArmyNum(Release_ComponentBattleNumView view, int num)
    {
        view.SetActive(num > 0);
        if (num > 0) view.lbl_army_num_num.Text = num.ToString();
    }

    // ---- who leaves -------------------------------------------------------------------------------------------

    static List<Creature> TroopsOf(Release_FightRoleLeaveMessageVo vo) =>
        vo.leaveType == 0 ? Battlefield.Ins.GetPlayerLeaderListByRoleId(vo.leaveRoleId) : Battlefield.Ins.GetPlayerGuarderListByRoleId(vo.leaveRoleId);

    /// <summary>The player's own troops march off, also while he looks at something else.</summary>
    Release_FightRoleLeaveMessageVo? OwnLeave => dicLeaveRoleId_LeaveType_FightRoleLevel.GetValueOrDefault($"{Release_RoleData.Ins.GetCurRoleID()}_0");
    public bool TroopsLeave => OwnLeave != null;

    /// <summary>Somebody leaves in some seconds, or now.</summary>
    public void FightRoleLeave(Release_FightRoleLeaveMessageVo messageVo)
    {
        if (messageVo.leaveRoleId == 0) return;
        var key = $"{messageVo.leaveRoleId}_{messageVo.leaveType}";
        var own = messageVo.leaveRoleId == Release_RoleData.Ins.GetCurRoleID();
        if (messageVo.sceneId != Battle.curSceneId)
        {
            if (own && messageVo is { timer: -1, leaveType: 0 }) Battle.ExitBattle(messageVo.sceneId); // sent home from a battle behind the one he looks at
            return;
        }
        if (messageVo.timer > 0)
        {
            if (!dicLeaveRoleId_LeaveType_FightRoleLevel.TryAdd(key, messageVo)) Log.Error("dicLeaveRoleId_LastTime 重复键值， key = " + key);
            if (!own) return;
            ShowLeaving(true);
            m_leaveLastTime = messageVo.LeaveLastTime;
        }
        else if (messageVo.timer == -1)
        {
            foreach (var unit in TroopsOf(messageVo)) unit.creatureInfo.ShowSpeak(Text(339), 1);
            var entry = Battlefield.Ins.Entry;
            BTimerMgr.Ins.AddTimer(_ => Gone(messageVo, key, own && messageVo.leaveType == 0, entry == Battlefield.Ins.Entry), 1);
        }
    }

    void Gone(Release_FightRoleLeaveMessageVo messageVo, string key, bool ownLeaders, bool stillShown)
    {
        if (stillShown)
        {
            foreach (var unit in TroopsOf(messageVo)) unit.DoClear();
            dicLeaveRoleId_LeaveType_FightRoleLevel.Remove(key);
        }
        if (!ownLeaders) return;
        if (!stillShown) // he has gone on to another battle, or into this one anew
        {
            if (messageVo.sceneId != Battle.curSceneId) Battle.ExitBattle(messageVo.sceneId);
            return;
        }
        dicLeaveRoleId_LeaveType_FightRoleLevel.Clear();
        ShowLeaving(false);
        if (Battle.v_CurSceneType is not (ESceneType.arena or ESceneType.instance or ESceneType.threeKindomsWar)) Battle.ExitBattle(messageVo.sceneId);
    }

    void UpdateFightRoleLeaveCountDown(float deltaTime)
    {
        foreach (var leaving in dicLeaveRoleId_LeaveType_FightRoleLevel.Values)
        {
            leaving.timer = Math.Max(0, leaving.timer - deltaTime);
            var left = ((int)MathF.Ceiling(leaving.timer)).ToString();
            foreach (var unit in TroopsOf(leaving)) unit.creatureInfo.ShowLeaveLastTime(left);
        }
    }

    // ---- what comes -------------------------------------------------------------------------------------------

    static float SecondsTo(DateTime time) => (float)(time - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds;

    static string Clock(float seconds) => GameUtil.GetTimeStringFilterHour(Math.Max(0, (int)seconds));
    static string Clock(DateTime until) => Clock(Release_WorldData.Ins.GetDeltaTime(until));

    /// <summary>The share of a period that has passed.</summary>
    static float Passed(float left, float total) => total > 0 ? (total - left) / total : 0;

    static void Count(ref float left, float deltaTime) => left = Math.Max(COUNT_DOWN_CLOSE_DELAY_TIME, left - deltaTime);

    public void FightMonsterRefresh(Release_BaseMessageVo receiveMessageVo)
    {
        if (!isInit || receiveMessageVo is not Release_FightMonsterRefreshMessageVo vo || vo.sceneId != Battle.curSceneId) return;
        lbl_monster_refresh_last_num.Text = vo.people.ToString();
        (monsterRefreshTotalTime, monsterRefreshLastTime) = ((float)(vo.endTime - vo.startTime).TotalSeconds, SecondsTo(vo.endTime));
        if (Battle.curCityWarType != ECityWarType.AlienInvasion) BattleFlagMgr.g_Ins.Announce(vo.location, vo.endTime, vo.num);

        CreatureConfigVo? row;
        if (vo.type != 0) (row, monsterRefreshText) = (Row<Release_LeaderConfigVo>(vo.monsterId * 100), Text(342));
        else
        {
            var monster = Row<Release_MonsterConfigVo>(vo.monsterId);
            (row, monsterRefreshText) = (monster, Text(monster?.elite == 1 ? 340 : 341));
        }
        sp_monster_refresh_type.SetActive(row != null);
        if (row == null) return;
        if (row.eArmyType is >= EArmyType.qibing and <= EArmyType.teshu) sp_monster_refresh_type.SetSpriteName("icon_zd_0001_0" + (int)row.eArmyType);
        else
        {
            Log.Error("UpdateRefreshMonster Error!!! eArmyType = " + row.eArmyType);
            sp_monster_refresh_type.SetActive(false);
        }
    }

    void UpdateFightMonsterRefreshCountDown(float deltaTime)
    {
        Count(ref monsterRefreshLastTime, deltaTime);
        grid_info_tip.Reposition();
        lbl_monster_refresh.Text = monsterRefreshLastTime >= 0 ? monsterRefreshText.Replace("{0}", Clock(monsterRefreshLastTime)) : Text(343);
        pb_monster_refresh.SetValue(Passed(monsterRefreshLastTime, monsterRefreshTotalTime));
    }

    public void FightMonsterTactics(Release_BaseMessageVo receiveMessageVo)
    {
        switch (receiveMessageVo)
        {
            case Release_FightMonsterTacticsMessageVo vo when vo.sceneId == Battle.curSceneId: Start(vo.startTime, vo.endTime); break;
            case Release_AlienTactickAdvanceNotifyMessageVo vo when vo.sceneid == Battle.curSceneId:
                Log.Info("<color=green> + 异族入侵刷新兵法的时间更新 + </color>");
                Start(vo.startTime, vo.endtime);
                break;
        }

        void Start(DateTime from, DateTime to) => (monsterTacticsTotalTime, monsterTacticsLastTime) = ((float)(to - from).TotalSeconds, SecondsTo(to));
    }

    void UpdateFightMonsterTacticsCountDown(float deltaTime)
    {
        Count(ref monsterTacticsLastTime, deltaTime);
        if (monsterTacticsLastTime > COUNT_DOWN_CLOSE_DELAY_TIME) go_monster_tactics.SetActive(true);
        lbl_monster_tactics.Text = Text(Battle.curCityWarType == ECityWarType.AlienInvasion ? 1674 : HasCity || IsTutorialSiege ? 344 : 3150, Clock(monsterTacticsLastTime));
        pb_monster_tactics.SetValue(Passed(monsterTacticsLastTime, monsterTacticsTotalTime));
    }

    // ---- battles against time ---------------------------------------------------------------------------------

    public void RefreshRemainMonsterNum(int leftNum, int totalNum)
    {
        if (isInit) lbl_enemy_num.Text = leftNum.ToString();
    }

    public void RefreshGameLevel(int level)
    {
        if (isInit && Row<Release_InstanceConfigVo>(Battle.curSceneId) is { } row) lbl_game_level.Text = Text(346, level, row.stage);
    }

    void UpdateInstanceLeftTime(float deltaTime)
    {
        if (!Release_InstanceData.Ins.isStartCountDownTime) return;
        EndKnownStory();
        var scene = Battle.curSceneId;
        var (limit, missing) = Battle.v_CurSceneType switch
        {
            ESceneType.instance => (Row<Release_InstanceConfigVo>(scene)?.timeLimit, "找不到副本场景id"),
            ESceneType.arena => (Row<Release_InstanceMainTaskConfigVo>(scene)?.timeLimit, "找不到擂台场景id"),
            ESceneType.threeKindomsWar => (Row<Release_InstanceWarConfigVo>(scene)?.timeLimit, "找不到三国战役场景id"),
            _ => (null, ""),
        };
        if (limit is { } seconds) lbl_leftTime.Text = Clock(Release_InstanceData.Ins.startDateTime.AddSeconds(seconds));
        else if (missing != "") Log.Info(missing);
    }

    // ---- why the player waits ---------------------------------------------------------------------------------

    void ShowTip(string text)
    {
        go_battle_tip.SetActive(true);
        lbl_battle_tip.Text = text;
    }

    void UpdateBattleTip(float deltaTime)
    {
        if (Data.IsLightingState)
        {
            ShowTip(Text(349));
            return;
        }
        if (Battle.curSceneState == (int)EBattleState.battle)
        {
            if (playerDispatchTipLastTime > 0)
            {
                ShowTip(Text(350, (int)MathF.Ceiling(playerDispatchTipLastTime)));
                playerDispatchTipLastTime -= deltaTime;
            }
            else if (m_leaveLastTime > 0)
            {
                m_CurState = 1;
                ShowLeaveTipsDown((int)MathF.Ceiling(m_leaveLastTime));
                m_leaveLastTime -= deltaTime;
            }
            else if (m_CurState != 0 || !Battle.IsAutoDispatch) go_battle_tip.SetActive(false);
            else if (Release_GuideMgr.Ins.isGuideComplete) ShowTip(Text(351));
        }
        if (!cutRoadTipState) return;
        if (Battle.curSceneState == (int)EBattleState.watch) go_battle_tip.SetActive(false);
        else ShowTip(Text(352));
    }

    void ShowLeaveTipsDown(int lastTimeSecond)
    {
        if (levelTipsDown == "") levelTipsDown = Row<Release_TipsConfigVo>(145)?.textChinese ?? "";
        ShowTip(levelTipsDown.Replace("{0}", lastTimeSecond.ToString()));
    }
}
