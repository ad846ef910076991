using Game.Assistant;
using Game.Fight;
using Game.General;
using Game.Guide;

namespace Game.World;

/// <summary>What is known of a town, and the way into the fight for it.</summary>
public sealed class Release_WorldTownInfoMediator : Release_BaseMediator
{
    const int FieldTips = 200;

    Release_Button btn_enter = null!, btn_info = null!, btn_lord = null!;
    Release_Sprite sp_city_icon = null!, sp_direct = null!, sp_double_mil = null!, sp_country_war = null!;
    Release_Label lbl_city_name_title = null!, lbl_name_txt = null!, lbl_people_num = null!, lbl_enter_txt = null!;
    Release_Label lbl_arena_title = null!, lbl_noEnter_tip = null!;
    Release_Grid gd_arena_items = null!;
    BCProgressBar pb_hp = null!;
    Release_CityInfoMessageVo? curMessageVo;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_enter.SetClickDelegate(ClickBtnEnter);
        btn_info.SetClickDelegate(ClickBtnInfo);
        btn_lord.SetClickDelegate(_ => { if (curMessageVo is { castellanRoleId: > 0 and var lord }) Login.Release_RoleData.Ins.SendGetRoleDetail(lord, 0); });
    }

    protected override void FirstOpen() => Release_WorldData.Ins.UpdateCityDataPushMsgDelegate += TownsChanged;

    /// <summary>A fight for it begins or ends while he looks at it: whether he may enter only the realm knows.</summary>
    void TownsChanged(List<Release_TownMessageVo> towns)
    {
        if (!IsOpen || curMessageVo is not { } shown || towns.Find(town => town.cityid == shown.cityid) is not { } changed) return;
        if (changed.ContainFieldInfo("status") || changed.ContainFieldInfo("camp")) Release_WorldData.Ins.SendGetCityInfo(shown.cityid, shown.isShowArrow);
    }

    public override void UpdateWin()
    {
        if (Release_WorldData.Ins.curCityInfoMessageVo is { } info) RefreshUI(info);
    }

    public void RefreshUI(Release_CityInfoMessageVo info)
    {
        curMessageVo = info;
        var world = Release_WorldData.Ins;
        var town = world.GetTown(info.cityid);
        sp_direct.SetActive(info.isShowArrow && Release_GuideMgr.Ins.isGuideComplete);
        if (town?.configVo is { } row) lbl_city_name_title.Text = row.name + "·" + world.GetStateNameByID(row.state);
        lbl_people_num.Text = $"{info.pepole}";
        lbl_enter_txt.Text = Text(228);
        lbl_name_txt.Text = info.castellanRolename == "" ? Text(229) : info.castellanRolename;
        btn_lord.SetActive(true);
        btn_enter.SetEnable(info.canEnter);
        sp_country_war.SetActive(!info.canEnter && town?.messageVo.status == (int)EM_CityStatus.DecisiveBattle);
        if (town != null) ShowEmblem(town.messageVo);
        sp_double_mil.SetActive(false);
        lbl_noEnter_tip.SetActive(false);
        if (Screen<Release_WorldMapMediator>()?.dicTownId_View.GetValueOrDefault(info.cityid) is { } view)
            ShowState(view.curCityState, info.canEnter, town?.messageVo);
        pb_hp.SetValue(info.maxhp > 0 ? (float)info.hp / info.maxhp : 0);
        if (Field is [var title, var good, var bad, ..]) ShowField(title, good, bad);
    }

    void ShowEmblem(Release_TownMessageVo town)
    {
        if (town.towntap is < 1 or > 4) return;
        if (town.camp is >= 1 and <= 3) sp_city_icon.SetSpriteName($"pic_sj_000{town.towntap}_0{town.camp}");
        sp_city_icon.Position = town.towntap switch { 3 => new(-162, -10), 4 => new(-162, -20), _ => new(-152, 12) };
        sp_city_icon.Go.LocalScale = new(town.towntap switch { 3 => 1.8f, 4 => 2.4f, _ => 1.35f }); // small towns from nearer by
    }

    void ShowState(RealState state, bool canEnter, Release_TownMessageVo? town)
    {
        switch (state)
        {
            case RealState.defineState or RealState.nationDefineState when !canEnter: Explain(1156); break;
            case RealState.bothBattle or RealState.alienInvasion when !canEnter: Explain(499); break;
            case RealState.buildingState: Explain(1005); break;
            case RealState.rebelOtherState: Explain(191); break;
            case RealState.otherAttackState or RealState.otherNationAttackState or RealState.peaceState when town?.atkCamp is >= 1 and <= 3: // a raid looks like peace
                Explain(1152 + town.atkCamp);
                break;
            case RealState.peaceState when !canEnter:
                var own = Login.Release_RoleData.Ins.GetCurRoleCamp();
                if (town?.camp == own) Explain(1157);
                else if (town != null && Release_WorldData.StandTogether(town.camp, own)) Explain(1168);
                else Explain(town != null && Release_WorldData.IsCapital(town.cityid) ? 1141 : 1163);
                break;
            case RealState.rebelState:
                lbl_name_txt.Text = Text(231);
                btn_lord.SetActive(false); // they have driven him out
                lbl_enter_txt.Text = Text(232);
                sp_double_mil.SetActive(true);
                break;
        }
    }

    void Explain(int text)
    {
        lbl_noEnter_tip.SetActive(true);
        lbl_noEnter_tip.Text = Text(text);
    }

    // ---- the battlefield --------------------------------------------------------------------------------------

    /// <summary>The field's name, what is good and what is bad about it ("0" for nothing), and an explanation.</summary>
    string[]? Field => Release_WorldData.Ins.GetTown(curMessageVo?.cityid ?? 0)?.configVo is { } row
        ? Row<Release_TipsConfigVo>(row.battleFieldId + FieldTips)?.text.Split(';') : null;

    void ShowField(string title, string good, string bad)
    {
        lbl_arena_title.Text = title;
        gd_arena_items.ClearItem();
        if (good != "0") gd_arena_items.AddItem<Release_ComponentCityInfoArenaItem>()?.UpdateUI(true, good);
        if (bad != "0") gd_arena_items.AddItem<Release_ComponentCityInfoArenaItem>()?.UpdateUI(false, bad);
        gd_arena_items.Reposition();
        btn_info.SetActive(good != "0" || bad != "0");
    }

    void ClickBtnInfo(Release_Button source)
    {
        if (Field is [_, _, _, var text, ..]) MediatorMgr.g_Ins.OpenPopHelpMediator(Release_Language.AddLineBreak(text), null, Text(1), Text(265));
    }

    // ---- entering ---------------------------------------------------------------------------------------------

    void ClickBtnEnter(Release_Button source)
    {
        if (curMessageVo is not { } info || Row<Release_TownConfigVo>(info.cityid) is not { } row) return;
        Guidance.CheckAssistantStep(AssistantStepTypes.CityInfoEntry, 1.5f);
        var scene = BattleMgr.g_Ins.battleSceneId;
        var watches = scene == 0 ? Release_GeneralData.Ins.isSupplying : scene != row.id;
        Release_BattleData.Ins.SendPlayerEnterScene(row.id, watches ? 2 : 1);
    }
}

/// <summary>Something that is good or bad about a battlefield.</summary>
public sealed class Release_ComponentCityInfoArenaItem : Release_BaseComponentView
{
    Release_Label lbl_name = null!;
    Release_Sprite sp_remark = null!;

    public override void GetCom() => panel!.Fill(this);

    public void UpdateUI(bool isUp, string str)
    {
        lbl_name.Text = str;
        sp_remark.SetSpriteName(isUp ? "ui_ty_0055_01" : "ui_ty_0055_02");
    }
}
