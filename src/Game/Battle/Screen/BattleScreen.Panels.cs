using System.Numerics;
using Game.Arena;
using Game.General;
using Game.Guide;
using Game.Instance;
using Game.ThreeKindomsWar;
using Game.World;

namespace Game.Fight;

/// <summary>What each kind of battle shows. A panel sets what it cares about and leaves the rest as it was.</summary>
public sealed partial class Release_BattleMediator
{
    /// <summary>The flags stand below the siege rank, or in its place.</summary>
    static readonly Vector2 s_flagsBelowRank = new(117, 23.6f), s_flagsAlone = new(117, 78);

    Release_GameObject go_instance_title = null!, go_rank = null!, go_threekindomsWar_tip = null!;
    Release_Label lbl_instance_title = null!;
    Release_Grid grid_ins_tip = null!;
    Release_Sprite sp_LeftTime_bg = null!, sp_game_level = null!, sp_pb_wall_hp = null!;
    ThreeKindomsWar.Release_ComponentThreeKindomsWarStartTipItem? curStartTipItem;

    static bool Attacks => Data.GetPlayerBattleCamp() == EGroupCamp.attack;

    static void Show(bool shown, params ReadOnlySpan<Release_GameObject> parts)
    {
        foreach (var part in parts) part.SetActive(shown);
    }

    // ---- battles for a city -----------------------------------------------------------------------------------

    void ShowTownUI()
    {
        if (Battle.curCityWarType == ECityWarType.CountryWar)
        {
            ShowCountryWarUI();
            return;
        }
        countryWarBattleView.ShowCountryWarUI(false);
        sp_pb_wall_hp.SetSpriteName(Battle.curCityWarType == ECityWarType.AlienInvasion ? "ui_ty_0029_03" : "ui_ty_0026_01");
        pb_wall_hp.SetActive(true);
        CreateSpeMonsterBase();
        var status = (EM_CityStatus?)Release_WorldData.Ins.GetTownVo(Battle.curSceneId)?.messageVo?.status;
        var tutorial = Battle.curInstanceType == EInstanceType.instanceGuide;
        var ranked = !tutorial && Attacks && status is EM_CityStatus.NationalDefense or EM_CityStatus.Pounce;
        go_rank.SetActive(ranked);
        go_flag.Position = ranked || tutorial ? s_flagsBelowRank : s_flagsAlone;
        go_instance_title.SetActive(false);
        Show(true, go_monster_refresh, go_monster_tactics);
        grid_info_tip.Reposition();
        btn_return.SetActive(true);
        go_flag.SetActive(Attacks);
        SetFunBtns(false);
        hitCityWallRank.UpdateAtkCityInfoView(false);
        var invaded = status == EM_CityStatus.Invade;
        RefreshAlienRelativeUI(invaded);
        if (invaded) Show(false, go_spe_monster, go_rank, go_flag);
        ShowWall();
        GuideStepProcess();
    }

    void ShowCountryArenaUI()
    {
        countryWarBattleView.ShowCountryWarUI(false);
        sp_pb_wall_hp.SetSpriteName("ui_ty_0026_01");
        go_flag.Position = s_flagsAlone;
        Show(false, go_seek_help, go_instance_title);
        Show(true, pb_wall_hp, go_monster_refresh, go_monster_tactics, sp_country_arena_left_time);
        grid_info_tip.Reposition();
        btn_return.SetActive(true);
        go_flag.SetActive(Attacks);
        SetFunBtns(false);
        hitCityWallRank.UpdateAtkCityInfoView(false);
        RefreshAlienRelativeUI(false);
        Show(false, go_spe_monster, go_rank);
        ShowWall();
    }

    void ShowWall()
    {
        ShowCityImage();
        InitMaxGuardNum();
        InitCurGuardNum();
        RefreshWallHpUI();
    }

    void ShowCountryWarUI()
    {
        countryWarBattleView.SetIsRankOpen(true);
        countryWarBattleView.ShowCountryWarUI(true);
        Show(false, pb_wall_hp, go_rank, go_instance_title, go_monster_refresh, go_monster_tactics, go_flag, go_seek_help, go_spe_monster);
        grid_info_tip.Reposition();
        btn_return.SetActive(true);
        SetFunBtns(true);
        countryWarBattleView.ShowCamp();
    }

    // ---- the siege's box --------------------------------------------------------------------------------------

    public void EnableRank(bool enable) => hitCityWallRank.EnableRank(enable);
    public void ReceiveAtkCityInfoReward() => hitCityWallRank.ReceiveAtkCityInfoReward();

    // ---- battles against time ---------------------------------------------------------------------------------

    void HideCity(bool timed)
    {
        countryWarBattleView.ShowCountryWarUI(false);
        Show(false, pb_wall_hp, go_rank, go_monster_refresh, go_flag, go_battle_tip, go_seek_help, go_gather, go_fast_leave, go_spe_monster);
        Show(timed, go_instance_title, go_monster_tactics);
        grid_info_tip.Reposition();
        btn_skill.SetActive(true);
        ShowAutoDispatch(true);
    }

    void ShowTitle(string name, int timeLimit)
    {
        lbl_instance_title.Text = name;
        if (clockedScene == Battle.curSceneId) return; // it runs, or stands where the fight ended
        clockedScene = Battle.curSceneId;
        lbl_leftTime.Text = GameUtil.GetTimeStringFilterHour(timeLimit);
        RefreshGameLevel(1);
    }

    void ShowInstanceUI()
    {
        if (Battle.curInstanceType == EInstanceType.instanceGuide)
        {
            ShowTownUI();
            OnGuideUI();
            MediatorMgr.g_Ins.GetBaseMediator("Release_MilitaryExploitsMediator")?.Open();
            Screen<Military.Release_MilitaryExploitsMediator>()?.EnableBtnBtnMilitary(false);
            return;
        }
        HideCity(true);
        Show(true, btn_item, btn_return, go_leave);
        if (Row<Release_InstanceConfigVo>(Battle.curSceneId) is { } row) ShowTitle(row.nameChinese, row.timeLimit);
        switch (Battle.curInstanceType)
        {
            case EInstanceType.exp or EInstanceType.sliver or EInstanceType.gem or EInstanceType.strategicBook:
                Show(true, sp_LeftTime_bg, go_enemy_num);
                sp_game_level.SetActive(Battle.curInstanceType == EInstanceType.strategicBook);
                break;
            case EInstanceType.guide: OnGuideUI(); break;
        }
        grid_ins_tip.Reposition();
        GuideStepProcess();
    }

    void ShowArenaUI()
    {
        HideCity(true);
        btn_item.SetActive(false);
        var row = Row<Release_InstanceMainTaskConfigVo>(Battle.curSceneId);
        ShowStage(row?.nameChinese, row?.timeLimit ?? 0);
    }

    void ShowThreeKindomsWarUI()
    {
        HideCity(true);
        btn_item.SetActive(true);
        var row = Row<Release_InstanceWarConfigVo>(Battle.curSceneId);
        ShowStage(row?.nameChinese, row?.timeLimit ?? 0);
    }

    void ShowStage(string? name, int timeLimit)
    {
        if (name != null)
        {
            ShowTitle(name, timeLimit);
            Show(true, go_enemy_num, sp_LeftTime_bg);
            Show(false, sp_game_level, go_monster_tactics); // it comes when the enemy has one
            grid_ins_tip.Reposition();
        }
        SetBtnWithGuide();
    }

    void ShowExpeditionUI() => ShowDuel(true);
    void ShowArenaPvpUI() => ShowDuel(false);

    void ShowDuel(bool items)
    {
        HideCity(false);
        btn_item.SetActive(items);
        btn_return.SetActive(true);
        go_leave.SetActive(false);
    }

    // ---- the player's part ------------------------------------------------------------------------------------

    /// <summary>Orders are for those who fight; who waits or looks on is told why he can't.</summary>
    void SetFunBtns(bool isCountryWar)
    {
        var state = (EBattleState)Battle.curSceneState;
        if (state is not (EBattleState.wait or EBattleState.battle or EBattleState.watch)) return;
        var fights = state == EBattleState.battle;
        if (isCountryWar) countryWarBattleView.ShowCheer(state == EBattleState.wait);
        else
        {
            go_seek_help.SetActive(fights);
            if (fights) RefreshSpeMonsterUI();
            else go_spe_monster.SetActive(false);
        }
        if (!fights) go_flag.SetActive(false);
        Show(fights, btn_skill, btn_item);
        ShowAutoDispatch(fights);
        var gathers = false;
        var isWantedElsewhere = Battle.battleSceneId != 0 && Battle.battleSceneId != Battle.curSceneId; // he fights there, or waits for a place
        switch (state)
        {
            case EBattleState.wait: ShowTip(Battle.curSceneWaits == 0 ? Text(334) : Text(335, Battle.curSceneWaits)); break;
            case EBattleState.battle: go_battle_tip.SetActive(false); break;
            case EBattleState.watch when isWantedElsewhere: ShowTip(Text(331)); break;
            case EBattleState.watch when Release_GeneralData.Ins.IsGeneralSupplying(): ShowTip(Text(332)); break;
            case EBattleState.watch:
                ShowTip(Text(333));
                gathers = true;
                break;
        }
        go_gather.SetActive(gathers);
        lbl_battle_tip.uiLabel.Touchable = gathers; // it names that button
        go_leave.SetActive(state != EBattleState.watch);
        go_fast_leave.SetActive(false);
    }

    void OnGuideUI()
    {
        Show(false, sp_LeftTime_bg, sp_game_level, go_enemy_num, go_seek_help, go_gather, go_leave, go_fast_leave, btn_return);
        ShowAutoDispatch(false);
    }

    void SetBtnWithGuide() => Show(Release_GuideMgr.Ins.isGuideComplete, btn_return, go_leave);

    void RefreshAlienRelativeUI(bool show)
    {
        Show(show, sp_alien_left_time, go_alien_integral, go_alien_monster);
        grid_info_tip.Reposition();
    }

    // ---- a new stage of the campaign --------------------------------------------------------------------------

    void InitThreeKindomsWarStartTipItem()
    {
        go_threekindomsWar_tip.ClearItem();
        curStartTipItem = go_threekindomsWar_tip.AddItem<ThreeKindomsWar.Release_ComponentThreeKindomsWarStartTipItem>();
        go_threekindomsWar_tip.SetActive(false);
    }

    public bool TellsStory => go_threekindomsWar_tip.GetActive();

    DateTime storyBegan;

    /// <summary>Whom a new start of the game brings back into the midst of a stage has heard its story.</summary>
    void EndKnownStory()
    {
        if (TellsStory && Instance.Release_InstanceData.Ins.startDateTime.AddSeconds(1) < storyBegan) RefreshThreeKindomsWarStartTip(false);
    }

    public void RefreshThreeKindomsWarStartTip(bool isShow)
    {
        go_threekindomsWar_tip.SetActive(isShow);
        if (!isShow) return;
        storyBegan = TimeSystemMgr.g_Ins.ServerTime;
        curStartTipItem?.RefreshUI(0);
        Instance.Release_InstanceData.Ins.SendDupSceneEnterFinishUPNotify(); // the battle doesn't wait for him to read
    }
}
