using Game.Assistant;
using Game.Building;

namespace Game.General;

/// <summary>Who takes a place of the team: all who have nothing to do, the strongest first.</summary>
public sealed class Release_GeneralTeamChangeMediator : Release_BaseMediator
{
    const int HandleCityFirst = 1602;

    readonly List<Release_ComponentGeneralView> generalViewList = [];

    Release_ScrollPanel spl_general = null!;
    Release_GameObject go_tips = null!;
    Release_Button btn_to_tavern = null!;
    Release_Label lbl_notBuildTavern = null!, lbl_tip = null!;
    Release_Checkbox cb_tip = null!;

    public System.Numerics.Vector2 BtnToTavern => Guidance.GetGoPos(btn_to_tavern.Go);
    public bool IsBtnToTavernActive => go_tips.GetActive();

    static Release_BuildingVo? Tavern => Release_BuildingData.Ins.GetBuilding((int)EBuildingType.pub);

    public Release_GeneralTeamChangeMediator() => Hear(
        (EventID.E_UPDATE_ROLE_LEVEL, _ => UpdateWin()), (EventID.E_UPDATE_GENERAL_LIST, _ => GeneralsChanged()),
        (EventID.E_ADD_GENERAL, _ => GeneralsChanged()), (EventID.E_DELETE_GENERAL, _ => GeneralsChanged()),
        (EventID.E_UPDATE_GENERAL, _ => GeneralsChanged())); // a guard comes home

    /// <summary>Who has nothing to do, with his place among all.</summary>
    static IEnumerable<(int Place, Release_GeneralVo General)> Idle
    {
        get
        {
            var generals = Release_GeneralData.Ins.GetGeneralList();
            SortUtil.SortByCombat(generals);
            return generals.Index().Where(static one => one.Item.messageVo?.state == (int)EGeneralState.idle);
        }
    }

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_notBuildTavern", 1653), ("lbl_tip", 3070), ("lbl_d_title", 700), ("lbl_d_notips", 701), ("lbl_d_totavern", 702));
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_to_tavern.SetClickDelegate(_ => GoToTavern());
        lbl_tip.SetActive(true);
        cb_tip.SetActive(true);
        cb_tip.canEmpty = true;
        cb_tip.Follow(Release_LocalDataMgr.g_Ins.IsAutoOneKeyChangeEquipOpen());
        cb_tip.SetStateChange((_, on) => Release_LocalDataMgr.g_Ins.SetAutoOneKeyChangeEquipMute(on));
    }

    public override void UpdateWin()
    {
        spl_general.ClearItem();
        generalViewList.Clear();
        foreach (var (place, general) in Idle)
        {
            if (spl_general.AddItem<Release_ComponentGeneralView>() is not { } view) continue;
            view.go!.Name = place.ToString("00");
            view.btn_general.SetClickDelegate(_ => Pick(general));
            view.generalVo = general;
            view.UpdateGeneral(true);
            generalViewList.Add(view);
        }
        spl_general.Reposition(true, false);
        var built = Tavern is { level: > 0 };
        lbl_notBuildTavern.SetActive(!built);
        go_tips.SetActive(built && generalViewList.Count == 0);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_GENERAL_LINEUP_FIGHT_HIDE);
    }

    void GeneralsChanged()
    {
        if (!Idle.Select(static one => one.General).SequenceEqual(generalViewList.Select(static view => view.generalVo))) UpdateWin();
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_GENERAL_LINEUP_FIGHT_SHOW);
    }

    protected override void Destory() => generalViewList.Clear();

    /// <summary>Who makes room can leave his equipment to the newcomer.</summary>
    void Pick(Release_GeneralVo general)
    {
        Close();
        var transfer = Release_OneKeyChangeEquipData.g_Ins;
        if (transfer.showTips = !transfer.IsGeneralHadNoneEquipAndGem(transfer.generalVo_old))
        {
            transfer.generalVo_new = general;
            if (Release_LocalDataMgr.g_Ins.IsAutoOneKeyChangeEquipOpen()) transfer.SendOneKeyChangeEquip();
            else Screen<Release_OneKeyChangeEquipMediator>()?.Open();
        }
        else Screen<Release_GeneralTeamMediator>()?.JoinTeam(general.type);
    }

    public void GoToTavern()
    {
        if (Tavern is not { level: > 0 }) return;
        if (Tavern is { messageVo: not null, configVo: not null } tavern && Release_BuildingData.Ins.IsBuildingContainBuildEvent(tavern.messageVo.buildingid))
        {
            MediatorMgr.g_Ins.OpenTipsMediator(HandleCityFirst);
            return;
        }
        Close();
        var back = Screen<Release_GeneralTeamMediator>()?.StepAside();
        Screen<Instance.Release_InstanceMediator>()?.Close(pNoCloseBack: true); // it would lie over the tavern
        Screen<Release_RecruitMediator>()?.OpenWithTavern(back);
        Guidance.CheckAssistantStep(AssistantStepTypes.GeneralEmptyGoTo);
    }
}
