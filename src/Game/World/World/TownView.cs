using System.Numerics;
using Game.Fight;
using Game.Guide;
using Game.LimitPlay;

namespace Game.World;

/// <summary>A town on the map: what it is, how it stands, and what can be done there.</summary>
public sealed partial class Release_TownComponent : Release_BaseComponentView
{
    public int curCityId;
    public RealState curCityState;
    public long atkRewardId;
    float belowName;

    Node? flagObj, eff_gong, effectObj, effect_gz, eff_yexi;

    static readonly Vector2 pos_2 = new(-13, -33), pos_3 = new(-13, -18), pos_4 = new(-13, -10);

    static Release_WorldData World => Release_WorldData.Ins;
    static Release_WorldMapMediator? Map => Screen<Release_WorldMapMediator>();

    /// <summary>The town's place on the map.</summary>
    public Vector2 Place => btn_twon_icon.Go.Parent?.Parent?.LocalPosition is { } at ? new(at.X, at.Y) : default;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        var icon = btn_twon_icon.GetWidget();
        eff_gong = Play("gong", sp_state_icon, sp_state_icon.GetWidget(), false);
        Play("shou", sp_def_icon, sp_def_icon.GetWidget(), false);
        Play("pan", sp_rebel_icon, sp_rebel_icon.GetWidget(), false);
        Play("zhengwu_tongyong", btn_reward, btn_reward.GetWidget(), false);
        Play("kefangshou", go_define, icon, true);
        Play("zhengwu_tongyong", go_effectAffair_pos, btn_affair_event.GetWidget(), false);
        Play("toupiaoxuancheng", sp_vote, sp_vote.GetWidget(), true);
        Play("fengdi_liuguang", go_my_own_city_effect, go_my_own_city.GetWidget(), true);
        Play("yizuruqin_tubiao", go_alien_invasion_title_effect, title_bg.GetWidget(), true);
        btn_country_war.SetClickDelegate(OnBtnCountryWarClick);
        // They may hang over the next town, whose own picture would take the touch.
        ReadOnlySpan<Release_GameObject> words =
            [sp_city_type_bg, go_my_own_city, lbl_town_own_num, lbl_attack_num, pb_rebuild_time, sp_vote, lbl_vote_num];
        foreach (var word in words) if (word.GetWidget() is { } widget) (widget.Touchable, widget.TouchesAt) = (true, btn_twon_icon.Go);
        lbl_reward.Text = Text(1004);
        lbl_rebuilding.Text = Text(1005);
        lbl_country_war.Text = lbl_go_battle.Text = Text(1006);
    }

    static Node? Play(string effect, Release_GameObject parent, Widget? widget, bool above, float life = 0) =>
        Release_EffectManager.g_Ins.PlayUiEffect(effect, parent.Go, widget, life, above);

    // ---- the town as it stands --------------------------------------------------------------------------------

    public void RefreshTownUI(int cityId)
    {
        if (cityId != curCityId || World.GetTown(cityId) is not { } town) return;
        var record = town.messageVo;
        ReadOnlySpan<Release_GameObject> signs =
            [go_owncity, go_attack_num, pb_rebuild_time, sp_capital_remark, sp_rebel_icon, go_define, go_alien_invasion];
        foreach (var sign in signs) sign.SetActive(false);
        go_flag.SetActive(true);
        RefreshVoteUI();
        HideEffectGZ();
        CreateAlienInvasionEffectByCityType(record);
        if (Role is { } owner) ShowFlag(record.camp, owner.camp);
        lbl_city_name.Text = town.configVo?.name ?? "";
        ShowStars(record.star);
        btn_twon_icon.SetSpriteName($"pic_sj_000{record.towntap}_0{record.camp}");
        ShowClass(record.towntap);
        sp_ground_type_icon.SetActive(town.configVo?.map_icon is { Length: > 0 });
        if (town.configVo?.map_icon is { Length: > 0 } ground) sp_ground_type_icon.SetSpriteName(ground);
        grid_remark.Reposition();
        if (Role is not { } role) return;
        curCityState = World.getCityRealState(role.camp, record);
        go_countrywar.SetActive(false);
        PlayYeXiChengChi(false, record.towntap);
        ShowState(record);
        if (curCityState != RealState.buildingState) World.rebuildingTownList.RemoveAll(t => t.townId == curCityId);
        else if (!World.rebuildingTownList.Exists(t => t.townId == curCityId)) World.rebuildingTownList.Add(town);
        StackTips();
        if (World.curWorldMapState != WorldMapState.BiefState) return;
        if (record.camp != role.camp || record.status == (int)EM_CityStatus.Rebellion) Withdraw();
        HideFight();
    }

    /// <summary>While a fief is chosen, the lord's name stands where a fight has its signs.</summary>
    public void HideFight()
    {
        foreach (var sign in (ReadOnlySpan<Release_GameObject>)[sp_def_icon, sp_state_icon, sp_rebel_icon, go_countrywar]) sign.SetActive(false);
        if (sp_change.GetActive() || sp_apply.GetActive()) go_alien_invasion.SetActive(false);
    }

    void ShowFlag(int camp, int own)
    {
        if (camp is < 1 or > 3) return;
        SetFlag(((string[])["lanqi", "lvqi", "hongqi"])[camp - 1] + (camp == own ? "_donghua" : ""));
    }

    void SetFlag(string effect)
    {
        flagObj?.Destroy();
        flagObj = Release_EffectManager.g_Ins.AddUiEffect(effect, go_flag.Go, go_flag.GetWidget(), false, 0);
    }

    void ShowStars(int star)
    {
        if (star is < 0 or > 2) return;
        go_sprite_star1.SetActive(star > 0);
        go_sprite_star2.SetActive(star > 1);
        sp_city_type_bg.Size = new(star switch { 2 => 140, 1 => 115, _ => 94 }, 32);
    }

    void ShowClass(int towntap)
    {
        if (towntap is < 1 or > 4) return;
        go_owncity.SetActive(towntap == 1);
        if (towntap < 4)
        {
            sp_capital_remark.SetActive(true);
            sp_capital_remark.SetSpriteName("ui_sj_0022_0" + towntap switch { 1 => 3, 2 => 1, _ => 2 });
        }
        else sp_city_type_bg.Position = sp_city_type_bg.Position with { Y = 0 };
        // The flag stands on the roof, or on a tower of the great ones that reach up to the next town.
        go_flag.Position = towntap switch { 1 => new(70, 50), 2 => new(-8, 50), _ => new(-8, 34) };
        grid_tip.Position = grid_tip.Position with { Y = towntap switch { 1 => -45, 2 => -55, 3 => -30, _ => -25 } };
        // Small towns would vanish behind these two.
        sp_def_icon.Position = sp_rebel_icon.Position = sp_def_icon.Position with { Y = towntap switch { 3 => 41, 4 => 56, _ => 29 } };
        belowName = towntap switch { 1 => -205, 2 => -218, 3 => -193, _ => -176 };
    }

    /// <summary>What belongs to the name, row below row, and beneath it the way to the battlefield.</summary>
    void StackTips()
    {
        grid_tip.Reposition();
        var rows = grid_tip.Go.Children.Count(static row => row.ActiveSelf);
        btn_country_war.Position = new(46, belowName - (rows - 1) * grid_tip.uiGrid.CellHeight);
        if (rows > 1) btn_go_battle.Position = btn_go_battle.Position with { Y = btn_country_war.Position.Y + 91 }; // or 我的封地 would cover it
        // Above the signs of the camps that fight, and above how many do.
        go_vote_icon.Position = new(0, curCityState switch { RealState.bothBattle => 43, RealState.nationAttackState or RealState.strike => 25, _ => 11 });
    }

    void ShowState(Release_TownMessageVo record)
    {
        void Marks(bool attack, bool defence, bool count)
        {
            sp_state_icon.SetActive(attack);
            sp_def_icon.SetActive(defence);
            go_attack_num.SetActive(count);
        }
        void Counts() => (lbl_atk_num.Text, lbl_def_num.Text) = ($"{record.enemyNum}", $"{record.defNum}");

        switch (curCityState)
        {
            case RealState.nationAttackState:
                Marks(true, false, false);
                sp_state_icon.SetSpriteName("ui_sj_0013_01");
                Counts();
                break;
            case RealState.nationDefineState:
                Marks(false, true, record.atkPlayers != 0);
                sp_def_icon.SetSpriteName("ui_sj_0013_02");
                lbl_attack_num.Text = Text(214) + ":" + record.atkPlayers;
                break;
            case RealState.strike:
                Marks(true, false, false);
                sp_conquer_state.SetActive(false);
                sp_state_icon.SetSpriteName("ui_sj_0023_01");
                PlayYeXiChengChi(true, record.towntap);
                Counts();
                break;
            case RealState.alienInvasion:
                go_alien_invasion.SetActive(record.camp == Role?.camp);
                if (record.camp == Role?.camp) UpdateAlienInvasionRelativeUI(record);
                break;
            default:
                Marks(false, false, false);
                go_define.SetActive(curCityState == RealState.defineState);
                sp_rebel_icon.SetActive(curCityState == RealState.rebelState);
                if (curCityState is RealState.rebelState or RealState.rebelOtherState) go_flag.SetActive(false);
                pb_rebuild_time.SetActive(curCityState == RealState.buildingState);
                if (curCityState == RealState.buildingState)
                {
                    SetFlag("huiqi");
                    btn_twon_icon.SetSpriteName($"pic_sj_000{record.towntap}_0{record.camp}_ruin");
                }
                go_countrywar.SetActive(curCityState == RealState.bothBattle);
                if (curCityState == RealState.bothBattle) UpdateCountryWar(record);
                break;
        }
    }

    void PlayYeXiChengChi(bool show, int towntap)
    {
        if (show)
        {
            eff_yexi ??= Play("yexichengchi", sp_state_icon, sp_state_icon.GetWidget(), false);
            if (eff_yexi != null && towntap is 2 or 3 or 4) eff_yexi!.LocalPosition = new(towntap switch { 2 => pos_2, 3 => pos_3, _ => pos_4 }, 0);
        }
        eff_yexi?.SetActive(show);
        ShowEffGong(!show);
    }

    public void ShowEffGong(bool shown) => eff_gong?.SetActive(shown);
    public void HideEffectGZ() => effect_gz?.SetActive(false);

    // ---- alien invasion ---------------------------------------------------------------------------------------

    void CreateAlienInvasionEffectByCityType(Release_TownMessageVo record)
    {
        if (effectObj != null || record.towntap is < 1 or > 4) return;
        if (record.towntap is 3) go_alien_invasion_town_effect.Position = new(0, 40);
        else if (record.towntap is 4) go_alien_invasion_town_effect.Position = new(7, 46);
        effectObj = Play("yizuruqin_glow0" + record.towntap, go_alien_invasion_town_effect, btn_twon_icon.GetWidget(), true);
    }

    void UpdateAlienInvasionRelativeUI(Release_TownMessageVo record)
    {
        if (Row<Release_LimitPlayConfigVo>(curCityId) is { } play) lbl_title.Text = play.name;
        go_alien_invasion_title_effect.SetActive(true);
        if (record.towntap == 1) go_alien_invasion_town_effect.SetActive(true);
        ProcessAlienBattleBtn(World.curFiefTownId == curCityId);
    }

    /// <summary>Leaves room for the mark of the player's own fief.</summary>
    public void ProcessAlienBattleBtn(bool showMyCity)
    {
        if (World.GetTown(curCityId)?.messageVo.towntap is not (>= 1 and <= 4 and var towntap)) return;
        btn_go_battle.Position = new(51, towntap switch
        {
            1 => showMyCity ? -146 : -114,
            2 => showMyCity ? -90 : -122,
            3 => showMyCity ? -68 : -100,
            _ => showMyCity ? -62 : -92,
        });
    }

    // ---- country war ------------------------------------------------------------------------------------------

    public void UpdateCountryWar(Release_TownMessageVo? record)
    {
        if (record == null) return;
        if (curCityState == RealState.bothBattle)
        {
            effect_gz ??= Play("guozhantubiao_01", go_showeffect, go_showeffect.GetWidget(), true);
            if (effect_gz != null) effect_gz.LocalPosition = new(0, -24, 0);
            effect_gz?.SetActive(true);
        }
        if (Game.Alliance.Release_AllianceData.Current is not { } alliance) return;
        if (alliance is { State: not 0, Camps: [var first, var second, ..] })
        {
            var defends = record.camp == first || record.camp == second;
            sp_bg_atk1.SetActive(!defends);
            sp_bg_def2.SetActive(defends);
            BCountryWarMgr.Ins.SetCampBgAndWorld(defends ? record.atkCamp : second, sp_bg_atk2, lbl_camp_atk2, false);
            BCountryWarMgr.Ins.SetCampBgAndWorld(defends ? first : record.camp, sp_bg_def1, lbl_camp_def1, false);
            if (defends) BCountryWarMgr.Ins.SetCampBgAndWorld(second, sp_bg_def2, lbl_camp_def2, false);
            else BCountryWarMgr.Ins.SetCampBgAndWorld(first, sp_bg_atk1, lbl_camp_atk1, false);
            btn_country_war.SetActive(true);
        }
        else
        {
            if (Role is { } role) btn_country_war.SetActive(role.camp == record.atkCamp || role.camp == record.camp);
            sp_bg_atk1.SetActive(false);
            sp_bg_def2.SetActive(false);
            BCountryWarMgr.Ins.SetCampBgAndWorld(record.atkCamp, sp_bg_atk2, lbl_camp_atk2, false);
            BCountryWarMgr.Ins.SetCampBgAndWorld(record.camp, sp_bg_def1, lbl_camp_def1, false);
        }
        lbl_prograss_atk.Text = record.enemyNum + "%";
        lbl_prograss_def.Text = record.defNum + "%";
        BCountryWarMgr.Ins.OnTownHpUpdate(record.cityid);
    }

    // ---- entering ---------------------------------------------------------------------------------------------

    public void BtnClickTownIcon(Release_Button source)
    {
        if (!Release_GuideMgr.Ins.isGuideComplete) return;
        if (curCityState == RealState.rebelOtherState) MediatorMgr.g_Ins.OpenTipsMediator(191);
        else if (World.curWorldMapState == WorldMapState.NormalState) World.SendGetCityInfo(curCityId, false);
    }

    public void BtnClickGoBattle(Release_Button source)
    {
        if (Role is not { } role || Row<Release_CurConfigConfigVo>(8801) is not { } row) return;
        if (role.level < GameUtil.IntParse(row.parameter)) MediatorMgr.g_Ins.OpenTipsMediator(Text(1691, row.parameter));
        else EnterBattle();
    }

    void OnBtnCountryWarClick(Release_Button source)
    {
        var level = Release_CountryWarData.Ins.countryWarOpenPlayerLevel;
        if (Role?.level < level) MediatorMgr.g_Ins.OpenTipsMediator(Text(1691, level));
        else EnterBattle();
    }

    void EnterBattle()
    {
        var scene = BattleMgr.g_Ins.battleSceneId;
        Release_BattleData.Ins.SendPlayerEnterScene(curCityId, scene == 0 || scene == curCityId ? 1 : 2);
    }

    /// <summary>The place on the screen, from its lower left corner, less a distance.</summary>
    public Vector3 GetCityUIPos(Vector3 less) => CameraMgr.g_Ins.WorldPointToUI(go!.Position) - less;
}
