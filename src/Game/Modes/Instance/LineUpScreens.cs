using Game.Fight;
using Game.General;

namespace Game.Instance;

/// <summary>Ten generals for strategy books, each of whom goes once. They are chosen by a touch and change places when they are dragged.</summary>
public sealed class Release_InstanceBattleArrayMediator : Release_BaseMediator
{
    const int Places = 10;

    readonly List<Release_ComponentInsGeneralItemView> slots = [];
    Release_Grid grid_item = null!;
    Release_Sprite sp_redpoint_btn_set = null!;

    public Release_InstanceBattleArrayMediator() => Hear(
        (EventID.E_UPDATE_GENERAL, _ => UpdateWin()), (EventID.E_UPDATE_GENERAL_LIST, _ => UpdateWin()), (EventID.E_DELETE_GENERAL, _ => UpdateWin()));

    static Release_InstanceData Data => Release_InstanceData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_set").SetClickDelegate(static _ => Data.SendFastSetDupTeamReq());
        Com<Release_Button>("btn_sure").SetClickDelegate(static _ =>
        {
            Data.FollowLevel();
            Release_BattleData.Ins.SendPlayerEnterScene(Data.curInsId, 1);
        });
        grid_item.ClearItem();
        for (var i = 0; i < Places; i++)
        {
            if (grid_item.AddItem<Release_ComponentInsGeneralItemView>() is not { } slot) continue;
            slot.index = i;
            slot.dragItem.SetStartDragDelegate(_ => slot.Shade(true));
            slot.dragItem.SetEndDragDelegate(_ => slots.ForEach(static s => s.Shade(false)));
            slot.dragItem.SetContainerChangeDelegate(ContainerChange);
            slot.dragItem.SetReleaseOnContainerDelegate((_, container) => Drop(slot, container));
            slots.Add(slot);
        }
        grid_item.Reposition();
    }

    protected override void FirstOpen()
    {
        Data.UpdateInsGeneralDelegate += UpdateInsGeneral;
        Data.UpdateHideInsGeneralDelegate += UpdateHideInsGeneral;
    }

    /// <summary>Generals come and go, so the line-up is asked for each time.</summary>
    public override void UpdateWin() => Data.SendGetDupTeamReq();

    protected override void Destory() => slots.Clear();

    void UpdateInsGeneral(int index)
    {
        if (index < slots.Count && Data.dicInsGeneral_Vo.TryGetValue(index, out var type)) slots[index].RefreshUI(Release_GeneralData.Ins.GetGeneral(type));
        ShowBetter();
    }

    void UpdateHideInsGeneral(int index)
    {
        if (index < slots.Count) slots[index].HideGeneralUI();
        ShowBetter();
    }

    /// <summary>Who has come since the line-up was chosen may be stronger than somebody in it.</summary>
    void ShowBetter()
    {
        var weakest = slots.Min(static slot => slot.General?.GetFighting() ?? 0);
        sp_redpoint_btn_set.SetActive(Release_GeneralData.Ins.GetGeneralList().Exists(general => general.GetFighting() > weakest
            && general.messageVo?.state != (int)EGeneralState.guard && !slots.Exists(slot => slot.General == general)));
    }

    void ContainerChange(DropArea? before, DropArea? now)
    {
        foreach (var slot in slots)
            if (slot.dropContainer == before || slot.dropContainer == now) slot.OnHover(slot.dropContainer == now);
    }

    void Drop(Release_ComponentInsGeneralItemView dragged, DropArea container)
    {
        if (slots.Find(slot => slot.dropContainer == container) is not { } target) return;
        target.OnHover(false);
        if (target != dragged) Data.SendChangedTeamIndexReq(dragged.index, target.index);
    }
}

/// <summary>A general with his stars, arm and rarity, or an empty place for one.</summary>
public sealed class Release_ComponentInsGeneralItemView : Release_BaseComponentView
{
    static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    public Release_Button btn_item_border = null!;
    Release_Sprite sp_item_icon = null!, sp_select_icon = null!, sp_soldier_icon = null!, sp_soldier_iconBg = null!;
    Release_Grid grid_general_star = null!;
    Release_Label lbl_name = null!;
    Release_Sprite[] starArr = [];

    public Release_GeneralVo? General { get; private set; }
    public int index;
    public DropArea dropContainer = null!;
    public GeneralUIDragDropItem dragItem = null!;

    public override void GetCom()
    {
        panel!.Fill(this);
        starArr = panel.Stars();
        dropContainer = go!.GetOrAddComponent<DropArea>();
        dragItem = btn_item_border.Go.GetOrAddComponent<GeneralUIDragDropItem>();
        dragItem.CloneOnDrag = true;
        btn_item_border.SetClickDelegate(BtnClick);
        HideGeneralUI();
    }

    public void RefreshUI(Release_GeneralVo? generalVo)
    {
        if (generalVo is not { configVo: { } row }) return;
        General = generalVo;
        Show(true);
        sp_soldier_iconBg.SetSpriteName(GeneralLook.SealFrame(generalVo.messageVo));
        sp_item_icon.SetSpriteName(row.Head());
        Release_GeneralData.Ins.SetStar(starArr, grid_general_star, row.advancedLevel);
        sp_soldier_icon.SetSpriteName(row.armyIcon);
        btn_item_border.SetSpriteName(row.Frame());
        lbl_name.Text = row.nameChinese;
    }

    public void HideGeneralUI()
    {
        General = null;
        Show(false);
        btn_item_border.SetSpriteName(GeneralLook.Frame(null));
        lbl_name.Text = "";
    }

    void Show(bool somebody)
    {
        foreach (var part in (ReadOnlySpan<Release_GameObject>)[sp_item_icon, grid_general_star, sp_soldier_icon, sp_soldier_iconBg]) part.SetActive(somebody);
        sp_select_icon.SetActive(!somebody);
        dragItem.Interactable = somebody;
    }

    public void Shade(bool on) => sp_item_icon.SetSpriteColor(on ? s_grey : Color.White);

    public void OnHover(bool on)
    {
        Shade(on);
        btn_item_border.SetSpriteColor(on ? s_grey : Color.White);
        sp_select_icon.SetSpriteColor(on ? s_grey : Color.White);
    }

    void BtnClick(Release_Button source)
    {
        Release_InstanceData.Ins.curSelectInsGeneralIndex = index;
        Screen<Release_InstanceChangeTeamMediator>()?.Open();
    }
}

/// <summary>Everybody who can still be chosen for a place of the line-up.</summary>
public sealed class Release_InstanceChangeTeamMediator : Release_BaseMediator
{
    readonly List<Release_ComponentGeneralView> generalViewList = [];
    Release_ScrollPanel spl_general = null!;
    Release_GameObject go_tips = null!;

    public Release_InstanceChangeTeamMediator() => Hear(
        (EventID.E_UPDATE_ROLE_LEVEL, _ => UpdateWin()), (EventID.E_UPDATE_GENERAL_LIST, _ => GeneralsChanged()),
        (EventID.E_ADD_GENERAL, _ => GeneralsChanged()), (EventID.E_DELETE_GENERAL, _ => GeneralsChanged()),
        (EventID.E_UPDATE_GENERAL, _ => GeneralsChanged()), // a guard comes home
        (EventID.E_UPDATE_ROLE, _ => RefreshRedPoints()), (EventID.E_UPDATE_ITEM, _ => RefreshRedPoints()));

    static List<Release_GeneralVo> Free
    {
        get
        {
            var generals = Release_GeneralData.Ins.GetGeneralList();
            SortUtil.SortByCombat(generals);
            var chosen = Release_InstanceData.Ins.GetInsGeneralList().Select(static general => general.type).ToHashSet();
            return generals.FindAll(general => general.messageVo?.state != (int)EGeneralState.guard && !chosen.Contains(general.type));
        }
    }

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_to_tavern").SetClickDelegate(ToTavernBtnClicked);
    }

    public override void UpdateWin()
    {
        spl_general.ClearItem();
        generalViewList.Clear();
        foreach (var general in Free)
        {
            if (spl_general.AddItem<Release_ComponentGeneralView>() is not { } view) continue;
            view.generalVo = general;
            view.UpdateInsGeneral();
            view.btn_general.SetClickDelegate(_ => Choose(general.type));
            generalViewList.Add(view);
        }
        spl_general.Reposition(true, false);
        go_tips.SetActive(generalViewList.Count == 0);
    }

    void GeneralsChanged()
    {
        if (!Free.SequenceEqual(generalViewList.Select(static view => view.generalVo))) UpdateWin();
        else RefreshRedPoints();
    }

    void RefreshRedPoints()
    {
        foreach (var view in generalViewList) view.RefreshRedPoint();
    }

    protected override void Destory() => generalViewList.Clear();

    void Choose(int generalType)
    {
        Close();
        Release_InstanceData.Ins.SendSetDupTeamReq(Release_InstanceData.Ins.curSelectInsGeneralIndex, generalType);
    }

    void ToTavernBtnClicked(Release_Button source)
    {
        Close();
        ReadOnlySpan<string> windows = ["Release_InstanceBattleArrayMediator", "Release_InstanceMediator", "Release_InstanceDetailMediator"];
        foreach (var window in windows) MediatorMgr.g_Ins.GetBaseMediator(window)?.Close();
        Release_RecruitMediator.GoToTavern();
        Guidance.CheckAssistantStep(Assistant.AssistantStepTypes.GeneralEmptyGoTo);
    }
}
