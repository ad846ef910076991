using Game.AlienInvasion;
using Game.General;
using Game.NationArena;
using Game.World;

namespace Game.Fight;

/// <summary>Towers and strong guards that are called for things, and what an invasion and the country arena add.</summary>
public sealed partial class Release_BattleMediator
{
    const int StrongGuard = 12;

    static readonly int[] s_towers = [Release_Const.ITEM_TSPL], s_guards = [Release_Const.ITEM_QXJL, Release_Const.ITEM_SDJL, Release_Const.ITEM_CJJL];

    Release_GameObject go_spe_monster = null!, go_spe_denfender = null!, go_spe_cd_effect = null!, go_spe_complete_effect = null!;
    Release_Button btn_spe = null!, btn_qx = null!, btn_sd = null!, btn_cj = null!, btn_alien_award = null!;
    Release_Label lbl_speitem_count = null!, lbl_spe_tip = null!;
    Release_Sprite sp_spe_icon = null!;
    BCProgressBar pb_spe_cd = null!, pb_alien_monster = null!;
    Release_GameObject sp_alien_left_time = null!, sp_country_arena_left_time = null!, go_alien_integral = null!, go_alien_monster = null!;
    Release_Label lbl_leftTime_tip = null!, lbl_alien_defense_left_time = null!, lbl_alien_monster = null!, lbl_country_arena_left_time = null!;
    Release_Label lbl_integral = null!, lbl_award = null!;

    float speCDLeftTime, speCDTotalTime, spe_cd_value, alienRefreshMonsterLastTime = COUNT_DOWN_CLOSE_DELAY_TIME, alienRefreshMonsterTotalTime;
    Release_CountrydefenseConfigVo? countrydefenseConfigVo;
    Release_CountryContestConfigVo? countryArenaConfigVo;

    void InitSpecial()
    {
        foreach (var button in (ReadOnlySpan<Release_Button>)[btn_spe, btn_qx, btn_sd, btn_cj]) button.SetClickDelegate(OnCallSpeManster);
        btn_alien_award.SetClickDelegate(GetAlienAward);
        lbl_leftTime_tip.Text = Text(757) + ":";
        lbl_award.Text = Text(655);
        Release_EffectManager.g_Ins.PlayUiEffect("daojulengque", go_spe_cd_effect.Go, lbl_speitem_count.uiLabel, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("daojuchangzhu", go_spe_complete_effect.Go, lbl_speitem_count.uiLabel, 0, true);
    }

    static int Held(int item) => Release_ItemData.g_Ins.GetItemCount(item);

    // ---- towers and strong guards -----------------------------------------------------------------------------

    void CreateSpeMonsterBase()
    {
        if (!Battlefield.Ins.v_Init || BattleFlagMgr.g_Ins.IsCurSceneCreateSpeBase()) return; // without its grid no place is known
        var points = Battle.curCityWarType == ECityWarType.AlienInvasion
            ? Release_WorldData.Ins.GetCountryDefConfigByTownVo(Battle.curSceneId)?.speTowersPointList
            : Row<Release_TownConfigVo>(Battle.curSceneId)?.speTowersPointList;
        foreach (var point in points ?? []) GameFactory.Ins.CreateSpeMansterBase(point);
    }

    public void RefreshSpeMonsterUI()
    {
        if (Release_GeneralData.Ins.IsGeneralSupplying()) return;
        var attacks = Attacks;
        var count = attacks ? Held(Release_Const.ITEM_TSPL) : Held(Release_Const.ITEM_QXJL) + Held(Release_Const.ITEM_SDJL) + Held(Release_Const.ITEM_CJJL);
        go_spe_monster.SetActive(count > 0);
        sp_spe_icon.SetSpriteName(attacks ? "icon_dj_0043_01" : "icon_dj_0044_01");
        if (count < 1) return;
        foreach (var item in attacks ? s_towers : s_guards) RecallUse(item);
        ShowDefenderSpeBtn(!attacks);
        lbl_spe_tip.Text = Text(attacks ? 622 : 623);
        lbl_speitem_count.Text = count.ToString();
    }

    /// <summary>Who comes back to a siege, even after a new start, waits for the rest. A tower's cool-down begins with its building.</summary>
    void RecallUse(int itemId)
    {
        if (Row<Release_ItemConfigVo>(itemId) is not { } row) return;
        var whole = GameUtil.IntParse(row.param1);
        var rest = Release_BattleData.RestOf(itemId, whole - (int.TryParse(row.param2, out var building) ? building : 0));
        if (rest > speCDLeftTime) (speCDLeftTime, speCDTotalTime) = (rest, whole);
    }

    /// <summary>What reaches him during the siege, by mail for one, can be used there.</summary>
    void UpdateSpecialItem(int itemId)
    {
        if (itemId is not (Release_Const.ITEM_TSPL or Release_Const.ITEM_QXJL or Release_Const.ITEM_SDJL or Release_Const.ITEM_CJJL)) return;
        if (Battle is { v_CurSceneType: ESceneType.town, curCityWarType: ECityWarType.none or ECityWarType.Defend, curSceneState: (int)EBattleState.battle })
            RefreshSpeMonsterUI();
    }

    public void ShowDefenderSpeBtn(bool show)
    {
        go_spe_denfender.SetActive(show);
        if (!show) return;
        btn_qx.SetEnable(Held(Release_Const.ITEM_QXJL) > 0);
        btn_sd.SetEnable(Held(Release_Const.ITEM_SDJL) > 0);
        btn_cj.SetEnable(Held(Release_Const.ITEM_CJJL) > 0);
    }

    public void OnCallSpeManster(Release_Button btn)
    {
        if (IsPastOrders()) return;
        if (speCDLeftTime > 0)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(624);
            return;
        }
        if (btn == btn_spe && !Attacks)
        {
            ShowDefenderSpeBtn(!go_spe_denfender.GetActive());
            SetGridItemExtendShow(false); // it opens at the same place
            return;
        }
        var guard = btn == btn_qx ? Release_Const.ITEM_QXJL : btn == btn_sd ? Release_Const.ITEM_SDJL : Release_Const.ITEM_CJJL;
        if (!(btn == btn_spe ? BuildTower() : CallGuard(guard))) return;
        speCDLeftTime = speCDTotalTime = GameUtil.IntParse(Row<Release_ItemConfigVo>(Data.curUseItemId)?.param1 ?? "0");
    }

    /// <summary>On the first foundation that is free.</summary>
    static bool BuildTower()
    {
        var bases = BattleFlagMgr.g_Ins.GetCurSceneSpeBaseList() ?? [];
        var free = bases.FindIndex(static b => b.tf is { Alive: true, ActiveInHierarchy: true });
        if (free < 0)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(bases.Count == 0 ? 625 : 626);
            return false;
        }
        bases[free].StartBuild(free);
        Data.curUseItemId = Release_Const.ITEM_TSPL;
        return true;
    }

    /// <summary>It stands as soon as the realm agrees, unless nobody fights for it any more.</summary>
    public void TowerBuilt(int location)
    {
        if (!IsPastOrders()) Data.SendPlayerFightItemReq(Release_Const.ITEM_TSPL, location);
    }

    static bool CallGuard(int item)
    {
        if (Battlefield.Ins.GetCreatureListByType(StrongGuard).Count >= Row<Release_TownConfigVo>(Battle.curSceneId)?.defstrongguardLimit)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(627);
            return false;
        }
        Data.SendPlayerFightItemReq(item, 0);
        return true;
    }

    void UpdateSpeItem(float deltaTime)
    {
        speCDLeftTime -= deltaTime;
        spe_cd_value = speCDTotalTime > 0 ? Math.Max(0, speCDLeftTime / speCDTotalTime) : 0;
        go_spe_cd_effect.SetActive(spe_cd_value > 0);
        go_spe_complete_effect.SetActive(spe_cd_value <= 0);
        pb_spe_cd.SetValue(spe_cd_value);
    }

    // ---- an invasion ------------------------------------------------------------------------------------------

    /// <summary>When and where the next aliens come.</summary>
    public void AlienInvasionRefreshMonster(Release_AlienRefreshAdvanceNotifyMessageVo vo)
    {
        if (vo.sceneid != Battle.curSceneId) return;
        (alienRefreshMonsterTotalTime, alienRefreshMonsterLastTime) = ((float)(vo.endtime - vo.startTime).TotalSeconds, SecondsTo(vo.endtime));
        Log.Info("<color=green> + 异族部队刷新预告 + </color>" + alienRefreshMonsterTotalTime);
        BattleFlagMgr.g_Ins.Announce(vo.location, vo.endtime, vo.num);
        Log.Info($"YYYYYYY异族刷新时间： {alienRefreshMonsterLastTime}\t{vo.location}");
    }

    void UpdateAlienInvasionMonsterRelativeTime(float deltaTime)
    {
        Count(ref alienRefreshMonsterLastTime, deltaTime);
        if (!go_alien_monster.GetActive()) return;
        lbl_alien_monster.Text = Text(1696, Clock(alienRefreshMonsterLastTime));
        pb_alien_monster.SetValue(Passed(alienRefreshMonsterLastTime, alienRefreshMonsterTotalTime));
        if (countrydefenseConfigVo is { } row)
            lbl_alien_defense_left_time.Text = Clock(Release_AlienInvasionData.Ins.alienInvasionOpenTime.AddMinutes(row.wartime));
        lbl_integral.Text = Release_AlienInvasionData.Ins.alienInvasionIntegral.ToString();
    }

    public void ShowMonsterTip(Release_AlienFightTipNotifyMessageVo vo)
    {
        if (vo.sceneid != Battle.curSceneId) return;
        if (countrydefenseConfigVo?.enemyTips.ElementAtOrDefault(vo.index) is { Length: > 0 } warning) MediatorMgr.g_Ins.OpenTipsMediator(warning);
    }

    public void GetAlienAward(Release_Button source) => MediatorMgr.g_Ins.OpenScreen("Release_AlienInvasionMediator");

    // ---- the country arena ------------------------------------------------------------------------------------

    void UpdateCountryArenaRelativeTime(float deltaTime)
    {
        if (countryArenaConfigVo is { } row && Game.NationArena.Release_NationArenaData.Ins?.nationArenaRoundMessageVo is { } round)
            lbl_country_arena_left_time.Text = Clock(round.openTime.AddMinutes(row.contestcontinue));
    }

    /// <summary>Lightning over the whole field.</summary>
    public void PlayCountryArenaFullScreenSkillEffect() => SetLightEffectShow(0, 0);
}
