using System.Numerics;
using Game.Rank;
using Game.World;

namespace Game.Fight;

/// <summary>What the battle screen shows of a country war: a wall for each side, its time, cheering, and the foremost fighters.</summary>
public sealed class BCountryWarBattleView
{
    const int COUNTRYWAR_WALL_HP_LEN = 297, Rows = 6, Alliance = 99;
    const float RankEvery = 30, SwitchSeconds = 0.5f;
    const string GuardLit = "icon_zd_0004_01", GuardOut = "icon_zd_0004_02";

    static readonly Vector3 pos_up = new(0, 400, 0), pos_down = default, direction_down = default, direction_up = new(180, 0, 0);
    static readonly Vector3 effectDecisivePos = new(42, 295, 0);
    static readonly Vector2 posAtk_hp_limit = new(125, 0), posDef_hp_limit = new(-130, 0);

    Release_Panel panel = null!;
    Release_BattleMediator battleMediator = null!;

    Release_GameObject go_country_war = null!, go_cwall_show_item = null!, go_point_rank = null!, go_cheer = null!, go_decisive = null!;
    Release_GameObject go_city_guardatk = null!, go_hud_effectatk = null!, go_wall_hp_show_itematk = null!, go_hudatk = null!;
    Release_GameObject go_city_guarddef = null!, go_hud_effectdef = null!, go_wall_hp_show_itemdef = null!, go_huddef = null!;
    Release_Button btn_switch = null!, btn_cheer = null!;
    Release_Grid grid_rank = null!;
    Release_Label lbl_d_pointrank = null!, lbl_cheer_cd = null!, lb_time = null!, lbl_decisive_value = null!;
    Release_Label lbl_cheer_campatk1 = null!, lbl_cheer_campatk2 = null!, lbl_cheer_atkaddatk = null!, lbl_cheer_harmatk = null!;
    Release_Label lbl_cheer_campdef1 = null!, lbl_cheer_campdef2 = null!, lbl_cheer_atkadddef = null!, lbl_cheer_harmdef = null!;
    Release_Sprite sp_cheerbg_atk1 = null!, sp_cheerbg_atk2 = null!, sp_cheerbg_def1 = null!, sp_cheerbg_def2 = null!;
    BCProgressBar pb_wall_hp_atk = null!, pb_wall_hp_def = null!;
    Release_Sprite sp_campatk = null!, sp_campdef = null!;
    Release_Label lbl_campatk = null!, lbl_wall_hpatk = null!, lbl_campdef = null!, lbl_wall_hpdef = null!;

    readonly List<Release_ComponentGameWarItem> pointRankItems = [];
    readonly List<Release_ComponentBattleGuardView> guardViewList_atk = [], guardViewList_def = [];
    Release_ComponentGameWarItem? myRank;
    float countryWarLeftTime, cheerLeftTime, rankRefreshCD;
    bool isRankOpen, isRankPutAway, isOverDecisive, lastFrameIsDecisive = true;
    int guardMaxNum_cWar;
    Node? wallCityHudEffect_waAtk, wallCityHudEffect_waDef, effectDecisiveHp;

    static Release_CountryWarData War => Release_CountryWarData.Ins;
    static BattleMgr Battle => BattleMgr.g_Ins;

    public bool IsOpen { get; private set; }

    public void Init(Release_Panel panel, Release_BattleMediator battleMediator)
    {
        (this.panel, this.battleMediator, isRankPutAway) = (panel, battleMediator, false);
        pointRankItems.Clear();
        guardViewList_atk.Clear();
        guardViewList_def.Clear();
        panel.Fill(this);
        lbl_d_pointrank.Text = Text(758);
        btn_switch.SetClickDelegate(OnBtnSwitchClick);
        btn_cheer.SetClickDelegate(OnBtnCheerClick);
        myRank = go_point_rank.AddItem<Release_ComponentGameWarItem>();
        ShowRank(false);
        myRank?.InitMyRank();
        if (myRank?.go is { } own) own.LocalPosition = new(0, -89, 0);
        lbl_decisive_value.Text = Row<Release_CurConfigConfigVo>(8022)?.parameter ?? "";
    }

    public void Open()
    {
        rankRefreshCD = 0;
        foreach (var gain in go_cwall_show_item.Go.Children.ToArray()) gain.Destroy();
    }

    public void ShowCountryWarUI(bool show) => go_country_war.SetActive(show);
    public void ShowCheer(bool show) => go_cheer.SetActive(show);
    public void SetIsRankOpen(bool open) => isRankOpen = open;

    // ---- every frame ------------------------------------------------------------------------------------------

    public void Update(float deltaTime, bool isOpen)
    {
        IsOpen = isOpen;
        UpdateRankRefresh(deltaTime);
    }

    public void RunClocks(float seconds)
    {
        UpdateCountryWarLeftTime(seconds);
        UpdateCheerCdLeftTime(seconds);
    }

    void UpdateCountryWarLeftTime(float deltaTime)
    {
        if (Battle.curCityWarType != ECityWarType.CountryWar) return; // its last phase is nothing to announce over another battle
        var second = (int)countryWarLeftTime;
        if ((countryWarLeftTime -= deltaTime) <= 0) return;
        var left = (int)countryWarLeftTime;
        if (left != second) lb_time.Text = left >= 3600 ? GameUtil.GetTimeString(left) : GameUtil.GetTimeStringFilterHour(left);
        if (!isOverDecisive && countryWarLeftTime <= War.decisiveTime) OnDecisive();
        if (!lastFrameIsDecisive && isOverDecisive) battleMediator.Announce("juezhanshike");
        lastFrameIsDecisive = isOverDecisive;
    }

    void UpdateCheerCdLeftTime(float deltaTime)
    {
        var second = (int)cheerLeftTime;
        cheerLeftTime -= deltaTime;
        var waits = cheerLeftTime > 0;
        if (waits && (int)cheerLeftTime != second) lbl_cheer_cd.Text = ((int)cheerLeftTime % 60).ToString("d2");
        if (!waits && !btn_cheer.GetEnable()) btn_cheer.SetEnable(true);
        lbl_cheer_cd.SetActive(waits);
    }

    void UpdateRankRefresh(float deltaTime)
    {
        if ((rankRefreshCD -= deltaTime) > 0) return;
        rankRefreshCD = 0;
        if (!IsOpen || !isRankOpen || Battle.curCityWarType != ECityWarType.CountryWar) return;
        rankRefreshCD = RankEvery;
        War.SendGetRankReq(RankTagType.CountryWarDayPointType, 0, Rows - 1);
        War.SendGetRankMetaReq(RankTagType.CountryWarDayPointType);
    }

    // ---- the foremost -----------------------------------------------------------------------------------------

    /// <summary>A list that was put away stays so in the next battle, too.</summary>
    void OnBtnSwitchClick(Release_Button source)
    {
        isRankOpen = isRankPutAway;
        isRankPutAway = !isRankPutAway;
        btn_switch.EulerAngles = isRankOpen ? direction_up : direction_down;
        BTweenUtil.g_Ins.DoLocalMove(go_point_rank.Go, go_point_rank.Go.LocalPosition, isRankOpen ? pos_down : pos_up, SwitchSeconds);
    }

    /// <summary>The table, and the arrow that puts it away, are shown from the first points on.</summary>
    void ShowRank(bool show)
    {
        go_point_rank.SetActive(show);
        btn_switch.SetActive(show);
    }

    public void RefreshGameRank(List<Release_RankMessageVo> ranklist)
    {
        ShowRank(ranklist.Count > 0);
        for (var i = pointRankItems.Count; i < Rows; i++)
            if (grid_rank.AddItem<Release_ComponentGameWarItem>() is { } row)
            {
                row.Init(i);
                pointRankItems.Add(row);
            }
        foreach (var row in pointRankItems)
        {
            row.SetActive(row.index < ranklist.Count);
            if (ranklist.Find(r => r.rank == row.index) is { } record) row.UpdateItem(record.name, record.contrywarDayIntegral);
        }
        grid_rank.Reposition();
    }

    public void UpdateMyRank(Release_GetRankMetaRespMessageVo meta) => myRank?.UpdateMyRank(meta.myRank, meta.cityWarPoint);

    // ---- cheering ---------------------------------------------------------------------------------------------

    void OnBtnCheerClick(Release_Button source)
    {
        btn_cheer.SetEnable(false);
        lbl_cheer_cd.SetActive(true);
        War.SendReqCheer();
    }

    /// <summary>How long the war lasts, and what cheering has given each side.</summary>
    public void UpdateCheer(Release_DecisiveFightDataMessageVo? message)
    {
        if (message == null || panel == null! || message.sceneid != Battle.curSceneId) return; // he may look on at one war while he fights in another
        countryWarLeftTime = (int)(message.endTime - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds;
        SetCheerLabel(message.atkcheer_atkadd, War.cheerAtkLimit, lbl_cheer_atkaddatk, Text(353));
        SetCheerLabel(message.defcheer_atkadd, War.cheerAtkLimit, lbl_cheer_atkadddef, Text(353));
        SetCheerLabel(message.atkcheer_dgereduction, War.cheerHamfLimit, lbl_cheer_harmatk, Text(354));
        SetCheerLabel(message.defcheer_degreduction, War.cheerHamfLimit, lbl_cheer_harmdef, Text(354));
        UpdateCheerCDTime(message.cheer_leftcdtime);
    }

    static void SetCheerLabel(float value, int limit, Release_Label label, string prefix) =>
        label.Text = prefix + Release_Const.GetColorString(value + "%", value <= 0 ? "dd3030" : value < limit ? "2af00f" : "fdc500");

    void UpdateCheerCDTime(int left)
    {
        if (left <= 0) return;
        cheerLeftTime = left;
        btn_cheer.SetEnable(false);
    }

    public void OnCheerSuccess(Release_CheerRespMessageVo response)
    {
        UpdateCheerCDTime(response.cdlefttime);
        if (response.addtiontype == 0)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(355);
            return;
        }
        var camp = Role is { } role ? BCountryWarMgr.Ins.GetCampName(role.camp) : "";
        var bonus = response.addtiontype switch { 1 => Text(356), 2 => Text(357), _ => "" };
        MediatorMgr.g_Ins.OpenTipsMediator(Text(358, camp, bonus, response.addtion));
    }

    // ---- sides ------------------------------------------------------------------------------------------------

    public void ShowCamp()
    {
        if (Release_WorldData.Ins.GetTownVo(Battle.curSceneId)?.messageVo != null)
        {
            ShowSides();
            if (War.enterNewCountryWar) BeginAnew();
            InitMaxGuardNum_CountryWar();
        }
        foreach (var defender in (ReadOnlySpan<bool>)[true, false]) InitCurGuardNum_CWar(defender);
        foreach (var defender in (ReadOnlySpan<bool>)[true, false]) RefreshWallHpUI_CWar(defender);
    }

    /// <summary>Two may come to stand together, or part, while they fight.</summary>
    public void ShowSides()
    {
        if (Release_WorldData.Ins.GetTownVo(Battle.curSceneId)?.messageVo is { atkCamp: not 0 } town && Game.Alliance.Release_AllianceData.Current is { } alliance)
            ShowCamps(town.atkCamp, town.camp, alliance.State == 0 ? [] : alliance.Camps);
    }

    /// <summary>Two that stand together share a flag, and both cheer.</summary>
    void ShowCamps(int attacker, int defender, List<int> allies)
    {
        var (together, defend) = (allies.Count > 1, allies.Contains(defender));
        Camp(together && !defend ? Alliance : attacker, sp_campatk, lbl_campatk, true);
        Camp(together && defend ? Alliance : defender, sp_campdef, lbl_campdef, true);
        sp_cheerbg_atk1.SetActive(together && !defend);
        sp_cheerbg_def1.SetActive(together && defend);
        sp_cheerbg_atk2.SetActive(true);
        sp_cheerbg_def2.SetActive(true);
        if (together && !defend) Camp(allies[0], sp_cheerbg_atk1, lbl_cheer_campatk1, false);
        if (together && defend) Camp(allies[0], sp_cheerbg_def1, lbl_cheer_campdef1, false);
        Camp(together && !defend ? allies[1] : attacker, sp_cheerbg_atk2, lbl_cheer_campatk2, false);
        Camp(together && defend ? allies[1] : defender, sp_cheerbg_def2, lbl_cheer_campdef2, false);

        static void Camp(int camp, Release_Sprite plate, Release_Label name, bool flag) => BCountryWarMgr.Ins.SetCampBgAndWorld(camp, plate, name, flag);
    }

    void BeginAnew()
    {
        (War.enterNewCountryWar, isOverDecisive, lastFrameIsDecisive) = (false, false, true);
        countryWarLeftTime = 0; // the last war's, or its final minutes would make this one decisive
        go_decisive.SetActive(false);
        if (effectDecisiveHp) effectDecisiveHp!.SetActive(false);
        lbl_wall_hpatk.Position = lbl_wall_hpdef.Position = default;
        lbl_wall_hpatk.Text = lbl_wall_hpdef.Text = lb_time.Text = "";
        pb_wall_hp_atk.SetValue(0);
        pb_wall_hp_def.SetValue(0);
    }

    // ---- walls ------------------------------------------------------------------------------------------------

    static CityWall? WallOf(bool isDefender) => isDefender ? Battle.countryWarWall_def : Battle.countryWarWall_atk;
    List<Release_ComponentBattleGuardView> GuardsOf(bool isDefender) => isDefender ? guardViewList_def : guardViewList_atk;

    /// <summary>From the middle outwards on both sides.</summary>
    void InitMaxGuardNum_CountryWar()
    {
        guardMaxNum_cWar = War.coutryWarGuards.Length;
        Place(go_city_guardatk, guardViewList_atk, -COUNTRYWAR_WALL_HP_LEN);
        Place(go_city_guarddef, guardViewList_def, COUNTRYWAR_WALL_HP_LEN);

        static void Place(Release_GameObject place, List<Release_ComponentBattleGuardView> guards, int length)
        {
            guards.Clear();
            place.ClearItem();
            foreach (var share in War.coutryWarGuards)
            {
                if (place.AddItem<Release_ComponentBattleGuardView>() is not { } guard) continue;
                guard.go!.LocalPosition = new(share / 100f * length, 0, 0);
                guards.Add(guard);
            }
        }
    }

    public void InitCurGuardNum_CWar(bool isDefender)
    {
        if (!IsOpen || WallOf(isDefender) is not { MaxHp: > 0 } wall) return;
        var guards = GuardsOf(isDefender);
        for (var i = 0; i < guards.Count; i++)
        {
            var lit = (float)wall.Hp / wall.MaxHp > War.coutryWarGuards[i] / 100f;
            if (!lit || i != BattleFlagMgr.g_Ins.cur_sy_index) guards[i].sp_city_guard.SetSpriteName(lit ? GuardLit : GuardOut);
        }
    }

    /// <summary>Who has lost before the time was up has lost his wall, though the last blows are no longer told.</summary>
    public void ShowLoser(bool isDefender)
    {
        if (countryWarLeftTime > 0) WallOf(isDefender)?.SetHp(CreatureAttributeBound.Value, 0);
        RefreshWallHpUI_CWar(isDefender);
    }

    public void RefreshWallHpUI_CWar(bool isDefender)
    {
        if (!IsOpen || WallOf(isDefender) is not { MaxHp: > 0 } wall) return;
        var (bar, label) = isDefender ? (pb_wall_hp_def, lbl_wall_hpdef) : (pb_wall_hp_atk, lbl_wall_hpatk);
        var hpRate = (float)wall.Hp / wall.MaxHp;
        bar.SetValue(hpRate);
        label.Text = $"{MathF.Round(hpRate * 100)}%";
        var offset = (1 - hpRate) * COUNTRYWAR_WALL_HP_LEN * 0.5f; // in the middle of what is left
        if (isDefender) label.Position = label.Position.X > posDef_hp_limit.X ? new(-offset, 0) : posDef_hp_limit;
        else label.Position = label.Position.X < posAtk_hp_limit.X ? new(offset, 0) : posAtk_hp_limit;
        (isDefender ? Release_MapManager.g_Ins.defultWall : Release_MapManager.g_Ins.countryWarAtkWall).RefreshWallView(hpRate);
        if (!isOverDecisive && hpRate <= War.decisiveHp / 100f) OnDecisive();
    }

    /// <summary>The last phase begins, by the clock or because a wall hardly stands.</summary>
    void OnDecisive()
    {
        isOverDecisive = true;
        if (effectDecisiveHp) effectDecisiveHp!.SetActive(true);
        else if ((effectDecisiveHp = Release_EffectManager.g_Ins.PlayUiEffect("guozhanxuetiao", go_country_war.Go, sp_campdef.uiSprite, 0, true)) is { } fire)
        {
            fire.LocalPosition = effectDecisivePos;
            fire.GetComponentBelow<UiEffect>()?.SetSize(2 * COUNTRYWAR_WALL_HP_LEN + 60, 34);
        }
        go_decisive.SetActive(true);
    }

    public void UpdateCountryWarWallHp(EGroupCamp groupCamp, int oldHp, int newHp)
    {
        if (Battle.curCityWarType != ECityWarType.CountryWar) return;
        var isDefender = groupCamp == EGroupCamp.def;
        ref var hit = ref isDefender ? ref wallCityHudEffect_waDef : ref wallCityHudEffect_waAtk;
        var (place, below) = isDefender ? (go_hud_effectdef, lbl_wall_hpdef) : (go_hud_effectatk, lbl_wall_hpatk);
        if (!hit) hit = Release_EffectManager.g_Ins.PlayUiEffect("chengqiangdiaoxue", place.Go, below.uiLabel, 2, true);
        RefreshWallHpUI_CWar(isDefender);
        battleMediator.UpdateGuardNum(oldHp, newHp, WallOf(isDefender), guardMaxNum_cWar, GuardsOf(isDefender), War.coutryWarGuards);
    }

    // ---- numbers over the walls -------------------------------------------------------------------------------

    public Release_ComponentHudView? AddHud(bool isAtk) => HubMgr.g_Ins.GetCityWallHub(isAtk ? go_hudatk : go_huddef);
    public void RemoveHud(Release_ComponentHudView view, bool isAtk) => HubMgr.g_Ins.SetCityWallHub(view);

    public Release_ComponentShowItemView? AddShowItem() => HubMgr.g_Ins.GetShowItemView(go_cwall_show_item);
    public Release_ComponentShowItemView? AddWallHpShowItem(bool isAtk) =>
        HubMgr.g_Ins.GetShowItemView(isAtk ? go_wall_hp_show_itematk : go_wall_hp_show_itemdef);
}
