using Game.General;
using Game.Login;
using Game.World;

namespace Game.Fight;

/// <summary>Troops on the field, the wall, and what is about to happen.</summary>
public sealed partial class Release_BattleMediator
{
    const float Closed = -3;
    const int WALL_HP_LENGHT = 310;
    const string GuardLit = "icon_zd_0004_01", GuardOut = "icon_zd_0004_02";

    readonly List<Release_ComponentBattleGuardView> guardViewList = [];

    Release_GameObject go_hud = null!, go_city_guard = null!, go_hud_effect = null!, go_monster_refresh = null!, go_monster_tactics = null!, go_battle_tip = null!, go_wall = null!;
    Release_Sprite sp_city_image = null!;
    Release_Grid grid_wall_star = null!, grid_info_tip = null!;
    Release_Label lbl_wall_hp = null!, lbl_city_name = null!, lbl_monster_refresh = null!, lbl_monster_tactics = null!, lbl_battle_tip = null!;
    BCProgressBar pb_wall_hp = null!, pb_monster_refresh = null!, pb_monster_tactics = null!;

    int selfMaxNum, totalMaxNum, rumourGuard = 99;
    float monsterRefreshLastTime = Closed, monsterRefreshTotalTime, monsterTacticsLastTime = Closed, monsterTacticsTotalTime, leaveLastTime = Closed, waitLastTime = Closed;
    Node? wallCityHudEffect;

    public bool v_FightOver { get; set; }

    // ---- troops -----------------------------------------------------------------------------------------------

    public void InitMaxNum()
    {
        var battle = BattleMgr.g_Ins;
        selfMaxNum = battle.curTownSelfMaxNum;
        var levels = CurConfigManager.g_Ins;
        totalMaxNum = Data.GetPlayerBattleCamp() switch
        {
            EGroupCamp.def => levels.DefPlayerTotalGeneralMaxCount,
            EGroupCamp.attack => Release_WorldData.Ins.GetTownVo(battle.curSceneId)?.configVo?.star switch
            {
                0 => levels.AtkPlayerStar0TotalGeneralMaxCount, 1 => levels.AtkPlayerStar1TotalGeneralMaxCount, 2 => levels.AtkPlayerStar2TotalGeneralMaxCount, _ => 0,
            },
            _ => 0,
        };
    }

    void UpdateArmyNum()
    {
        if (Release_RoleData.Ins.curRoleMessageVo is not { } role) return;
        Span<int> own = stackalloc int[6];
        var (self, total) = (0, 0);
        var camp = Data.GetPlayerBattleCamp();
        var flags = Battlefield.Ins.GetPositionPlayerFlagList();
        foreach (var flag in flags) flag.generalCount = 0;
        foreach (var unit in Battlefield.Ins.GetListCreature())
        {
            if (unit.roleId == 0) continue;
            foreach (var flag in flags)
                if (flag.fightRoleMessageVo!.roleid == unit.roleId) flag.generalCount++;
            if (BattleMgr.g_Ins.IsSameBattleCamp(camp, unit.eGroupCamp)) total++;
            if (unit.roleId != role.roleid) continue;
            self++;
            if (unit.creatureConfigVo is Release_LeaderConfigVo { eArmyType: var army } && (int)army is >= 1 and <= 5) own[(int)army]++;
        }
        var full = self >= selfMaxNum || totalMaxNum > 0 && total >= totalMaxNum;
        var others = totalMaxNum > 0 ? total : selfMaxNum;
        numViewArr[0].lbl_army_num_num.Text = $"{Red(self, self >= selfMaxNum)}/{Red(others, totalMaxNum > 0 && total >= totalMaxNum)}";
        for (var i = 1; i < numViewArr.Length; i++)
        {
            numViewArr[i].SetActive(own[i] > 0);
            numViewArr[i].lbl_army_num_num.Text = own[i].ToString();
        }
        grid_army_num.Reposition();

        var fights = BattleMgr.g_Ins.curSceneState == (int)EBattleState.battle;
        foreach (var view in generalViewArr)
        {
            var left = Math.Max(0, dicGeneralType_LastCommand.GetValueOrDefault(view.generalType));
            view.lbl_battle_army_num.Text = left.ToString();
            var ram = camp == EGroupCamp.def && Release_ConfigManager.g_Ins.Get<Release_LeaderConfigVo>(view.generalType * 100)?.eArmyType == EArmyType.che;
            view.SetEnable(fights && !full && left > 0 && !ram);
        }

        static string Red(int number, bool red) => red ? Release_Const.GetColorString(number.ToString(), "dd3030") : number.ToString();
    }

    // ---- the wall ---------------------------------------------------------------------------------------------

    public void ShowUIByBattleType()
    {
        if (!isInit) return;
        var battle = BattleMgr.g_Ins;
        var town = battle.v_CurSceneType == ESceneType.town ? Release_WorldData.Ins.GetTownVo(battle.curSceneId) : null;
        go_wall.SetActive(town != null);
        go_seek_help.SetActive(town != null && battle.curSceneState == (int)EBattleState.battle);
        go_gather.SetActive(battle.curSceneState == (int)EBattleState.watch);
        if (town is not { configVo: { } row }) return;
        lbl_city_name.Text = row.name;
        sp_city_image.SetSpriteName($"pic_sj_000{row.towntap}_0{town.messageVo.camp}");
        for (var i = 0; i < 5; i++) Com<Release_Sprite>($"sp_wall_star_0{i + 1}").SetActive(i < row.star);
        grid_wall_star.Reposition();
        InitMaxGuardNum(town.messageVo.guardNum);
        InitCurGuardNum();
        RefreshWallHpUI();
    }

    void InitMaxGuardNum(int count)
    {
        if (count == guardViewList.Count) return;
        go_city_guard.ClearItem();
        guardViewList.Clear();
        for (var i = 1; i <= count; i++)
            if (go_city_guard.AddItem<Release_ComponentBattleGuardView>() is { } guard)
            {
                guard.go!.LocalPosition = new(WALL_HP_LENGHT * i / (count + 1f), 0, 0);
                guardViewList.Add(guard);
            }
    }

    /// <summary>A guard stands as long as the wall has more than its share of health.</summary>
    public void InitCurGuardNum()
    {
        if (!IsOpen || BattleMgr.g_Ins.defCityWall is not { MaxHp: > 0 } wall) return;
        for (var i = 0; i < guardViewList.Count; i++)
            if (i != rumourGuard) guardViewList[i].sp_city_guard.SetSpriteName(Stands(i, wall.Hp, wall.MaxHp) ? GuardLit : GuardOut);
    }

    bool Stands(int guard, int hp, int max) => hp / (float)max > (guard + 1) / (guardViewList.Count + 1f);

    public void RefreshWallHpUI()
    {
        if (!IsOpen || BattleMgr.g_Ins.defCityWall is not { MaxHp: > 0 } wall) return;
        var hp = v_FightOver ? 0 : wall.Hp;
        pb_wall_hp.SetValue(hp / (float)wall.MaxHp);
        lbl_wall_hp.Text = $"{hp}/{wall.MaxHp}";
        Release_MapManager.g_Ins.defultWall?.RefreshWallView(hp / (float)wall.MaxHp);
    }

    public void UpdateWallHp(int oldHp, int newHp)
    {
        if (newHp >= oldHp || !IsOpen) return;
        if (!wallCityHudEffect) wallCityHudEffect = Release_EffectManager.g_Ins.PlayUiEffect("chengqiangdiaoxue", go_hud_effect.Go, lbl_wall_hp.uiLabel, 2, true);
        var stood = guardViewList.Count(g => g.sp_city_guard.GetSpriteName() == GuardLit);
        RefreshWallHpUI();
        InitCurGuardNum();
        if (guardViewList.Count(g => g.sp_city_guard.GetSpriteName() == GuardLit) < stood) OverCity("chengweichuxian");
    }

    void OverCity(string effect) => Release_EffectManager.g_Ins.PlayUiEffect(effect, mRelease_Panel!.go, lbl_wall_hp.uiLabel, 2, true);

    /// <summary>A rumour puts out the last guard that stands; its index, or 99.</summary>
    public int PlaySY()
    {
        rumourGuard = guardViewList.FindLastIndex(g => g.sp_city_guard.GetSpriteName() == GuardLit);
        if (rumourGuard < 0) return rumourGuard = 99;
        guardViewList[rumourGuard].sp_city_guard.SetSpriteName(GuardOut);
        return rumourGuard;
    }

    public int StopSY()
    {
        rumourGuard = 99;
        InitCurGuardNum();
        return 99;
    }

    // ---- what comes -------------------------------------------------------------------------------------------

    static float Seconds(DateTime to) => (float)(to - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds;

    public void FightMonsterRefresh(Release_FightMonsterRefreshMessageVo vo)
    {
        if (vo.sceneId != BattleMgr.g_Ins.curSceneId) return;
        (monsterRefreshLastTime, monsterRefreshTotalTime) = (Seconds(vo.endTime), (float)(vo.endTime - vo.startTime).TotalSeconds);
        if (Battlefield.Ins.GetPositionNationFlagByLocation(vo.location) is { } flag) (flag.lastTime, flag.generalCount) = (monsterRefreshLastTime, vo.num);
    }

    public void FightMonsterTactics(Release_FightMonsterTacticsMessageVo vo)
    {
        if (vo.sceneId != BattleMgr.g_Ins.curSceneId) return;
        (monsterTacticsLastTime, monsterTacticsTotalTime) = (Seconds(vo.endTime), (float)(vo.endTime - vo.startTime).TotalSeconds);
    }

    public void PlayerDispatchTip(int lastTime) => waitLastTime = lastTime;

    void UpdateCountdowns(float deltaTime)
    {
        Count(ref monsterRefreshLastTime, monsterRefreshTotalTime, go_monster_refresh, lbl_monster_refresh, pb_monster_refresh);
        Count(ref monsterTacticsLastTime, monsterTacticsTotalTime, go_monster_tactics, lbl_monster_tactics, pb_monster_tactics);
        grid_info_tip.Reposition();

        leaveLastTime = Math.Max(Closed, leaveLastTime - deltaTime);
        waitLastTime = Math.Max(Closed, waitLastTime - deltaTime);
        var tip = waitLastTime > 0 ? Release_Language.GetTextByLanguageId(350).Replace("{0}", Whole(waitLastTime)) : leaveLastTime > 0 ? LeaveTip(leaveLastTime) : "";
        go_battle_tip.SetActive(tip != "");
        lbl_battle_tip.Text = tip;

        seekHelpTimer -= deltaTime;
        lbl_seek_help_cd.SetActive(seekHelpTimer > 0);
        btn_seek_help.SetEnable(seekHelpTimer <= 0);
        if (seekHelpTimer > 0) lbl_seek_help_cd.Text = GameUtil.GetTimeStringFilterHour((int)seekHelpTimer);

        void Count(ref float left, float whole, Release_GameObject place, Release_Label label, BCProgressBar bar)
        {
            left = Math.Max(Closed, left - deltaTime);
            place.SetActive(left > 0);
            if (left <= 0) return;
            label.Text = GameUtil.GetTimeStringFilterHour((int)MathF.Ceiling(left));
            bar.SetValue(whole > 0 ? left / whole : 0);
        }

        static string Whole(float seconds) => ((int)MathF.Ceiling(seconds)).ToString();
        static string LeaveTip(float seconds) => Release_ConfigManager.g_Ins.Get<Release_TipsConfigVo>(145)?.textChinese.Replace("{0}", Whole(seconds)) ?? "";
    }
}
