namespace Game.World;

/// <summary>The gathering on the hour: what it is for, how long it still goes on, and who has applied.</summary>
public sealed class Release_InteralRefreshMediator : Release_BaseMediator
{
    const int Harvest = 10, Marble = 11, HelpRow = 103, PressTheNotice = 1032, TooEarly = 5213, TooLate = 5214, NotApproved = 5215, Gathered = 5216;
    static readonly Color Unranked = new(0.7921569f, 0.08627451f, 0.08627451f);

    Release_Label lbl_title_name = null!, lbl_role_name = null!, lbl_left_number = null!, lbl_content_tip = null!, lbl_countdown_time = null!;
    Release_Label lbl_production = null!, my_apply_numTip = null!, my_apply_num = null!;
    Release_ScrollPanel spl_build_items = null!;
    Release_Sprite sp_resouce_icon = null!, sp_red_point = null!;
    Release_Button btn_production = null!;

    float interalRefreshTime;
    readonly List<Release_InteralRefreshItemView> ApplyItemList = [];

    static Release_InteralRefreshData Data => Release_InteralRefreshData.Ins;
    static Release_GetGAGatherEventMessageVo Event => Data.getGAGatherEventMessageVo;
    static Release_WorldMapMediator? Map => Screen<Release_WorldMapMediator>();

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_info").SetClickDelegate(_ => ShowHelp());
        btn_production.SetClickDelegate(BtnClickProduce);
        btn_production.uiButton.Refusal = static () => MediatorMgr.g_Ins.OpenTipsMediator(Obstacle);
        Com<Release_Label>("lbl_apply_list").Text = Text(1030);
        Com<Release_Label>("lbl_countdowntimeTip").Text = Text(1031);
        my_apply_numTip.Text = Text(796);
    }

    protected override void FirstOpen()
    {
        Data.CreateGAGatherApplyItemDelegate += (id, _) => CreateItem(id);
        Data.RefreshGAGatherApplyItemDelegate += (id, _) => RefreshItem(id);
        Data.RemoveGAGatherApplyItemDelegate += RemoveItem;
        Data.UpdateGetGAGatherEventDelegate += UpdateGetGAGatherEvent;
        Data.UpdateInitItemListDelegate += InitList;
        BTimerMgr.Ins.AddTimerRepeat(_ => Tick(), 1);
    }

    public override void UpdateWin()
    {
        UpdateInteralRefreshUI();
        if (Event.state != 0 && !Data.isSendGetGAGatherApplyInfo) Data.SendGetGAGatherApplyInfo();
    }

    protected override void Destory() => ApplyItemList.Clear();

    // ---- the state of things ----------------------------------------------------------------------------------

    void UpdateGetGAGatherEvent()
    {
        UpdateInteralRefreshUI();
        if (Event.state == 2) UpdateAllApplyItemListUI();
    }

    void UpdateInteralRefreshUI()
    {
        if (!isInit) return;
        my_apply_num.Text = Text(234);
        my_apply_num.SetColor(Unranked);
        lbl_role_name.Text = Data.GetGAatherApplyInfoListBySort().Find(static a => a.office == 1)?.name ?? Text(154);
        if (Event.gatherType is Harvest or Marble)
        {
            lbl_title_name.Text = Text(Event.gatherType == Harvest ? 215 : 216);
            sp_resouce_icon.SetSpriteName(Event.gatherType == Harvest ? "icon_zw_0002-01" : "icon_zw_0001-01");
        }
        switch (Event.state)
        {
            case 0: CloseCurUI(); return;
            case 1: ShowCall(); break;
            case 2: ShowGathering(); break;
            default: return;
        }
        if (CurConfigManager.g_Ins.GetCurConfigValue(Event.state == 1 ? 2607 : 2608) is not (> 0 and var minutes)) return;
        interalRefreshTime = Release_WorldData.Ins.GetDeltaTime(Event.stateChangedTime.AddMinutes(minutes));
        lbl_countdown_time.Text = GameUtil.GetTimeString((int)interalRefreshTime);
    }

    void ShowCall()
    {
        if (Event.gatherType is Harvest or Marble)
        {
            var harvest = Event.gatherType == Harvest;
            lbl_left_number.Text = Text(harvest ? 235 : 237, Data.GAGatherResourceCount);
            lbl_content_tip.Text = Text(harvest ? 236 : 238);
        }
        var own = ShowOwn();
        RefreshBtnProduction(1, own == null || own.office is not (1 or 2) && !Event.isExec);
    }

    void ShowGathering()
    {
        lbl_left_number.Text = Data.GAGatherResourceCount == 0 ? Text(218) : Text(Event.gatherType == Harvest ? 239 : 240, Data.GAGatherResourceCount);
        lbl_content_tip.Text = Text(241);
        var own = ShowOwn();
        RefreshBtnProduction(2, own is { office: 1 or 2, state: not 2 } or { office: not (1 or 2), state: 1 });
    }

    Release_GAGatherApplyInfoMessageVo? ShowOwn()
    {
        var own = Data.Own;
        var applies = own?.office is not (1 or 2); // officials have a title instead
        my_apply_numTip.SetActive(applies);
        my_apply_num.SetActive(applies);
        if (own == null) return null;
        my_apply_num.Text = $"{own.order}";
        my_apply_num.ResetDefaultColor();
        return own;
    }

    /// <summary>The text that says why he can't go now.</summary>
    static int Obstacle => (Event.state, Data.Own) switch { (1, _) => TooEarly, (_, null) => TooLate, (_, { state: 2 }) => Gathered, _ => NotApproved };

    public void RefreshBtnProduction(int state, bool isEnable)
    {
        if (!isInit) return;
        sp_red_point.SetActive(isEnable);
        btn_production.SetEnable(isEnable);
        if (state is 1 or 2) lbl_production.Text = Text(state == 2 ? 266 : 217);
    }

    void Tick()
    {
        if (Event.state is not (1 or 2) || interalRefreshTime <= 0) return;
        lbl_countdown_time.Text = GameUtil.GetTimeString((int)interalRefreshTime);
        interalRefreshTime -= BTimerMgr.Passed;
    }

    /// <summary>The gathering is over.</summary>
    public void CloseCurUI()
    {
        if (!isInit) return;
        if (ApplyItemList.Count > 0)
        {
            interalRefreshTime = 0;
            Data.dicGAGatherApplyInfo.Clear();
            spl_build_items.ClearItem();
            ApplyItemList.Clear();
            Data.isSendGetGAGatherApplyInfo = false;
            Event.SetState(0);
            Data.UpdateGetGAGatherEvent(Event);
        }
        if (IsOpen) Close();
    }

    // ---- who has applied --------------------------------------------------------------------------------------

    void InitList()
    {
        if (!isInit || Data.dicGAGatherApplyInfo.Count == 0) return;
        ApplyItemList.Clear();
        spl_build_items.ClearItem();
        foreach (var _ in Data.dicGAGatherApplyInfo) Add();
        Refill();
        spl_build_items.dragOffset = default;
    }

    void Add()
    {
        if (spl_build_items.AddItem<Release_InteralRefreshItemView>() is not { } item) return;
        ApplyItemList.Add(item);
        item.btn_approve.SetClickDelegate(_ => Approve(item));
    }

    void Refill()
    {
        UpdateAllApplyItemListUI();
        spl_build_items.Stay(() => spl_build_items.Reposition(true, false));
        UpdateInteralRefreshUI();
    }

    void UpdateAllApplyItemListUI()
    {
        var list = Data.GetGAatherApplyInfoListBySort();
        if (list.Count == ApplyItemList.Count) for (var i = 0; i < list.Count; i++) ApplyItemList[i].RefreshUI(list[i]);
        else if (Data.isSendGetGAGatherApplyInfo) Log.Error($"整点刷新列表数量出错:{list.Count}:{ApplyItemList.Count}");
    }

    void CreateItem(long id)
    {
        if (!isInit || !Data.isSendGetGAGatherApplyInfo) return; // the whole list comes when the window opens
        Add();
        Refill();
        if (Event.state == 2 && Data.dicGAGatherApplyInfo[id].office is 1 or 2) OfferGathering();
    }

    void RefreshItem(long id)
    {
        if (isInit && ApplyItemList.Count > 0) Refill();
        if (Event.state == 2 && Data.dicGAGatherApplyInfo[id].state == 1 && id == Release_RoleData.Ins.GetCurRoleID()) OfferGathering();
    }

    static void OfferGathering()
    {
        if (Event.gatherType is Harvest or Marble) Map?.RefreshInteralAffairUI((LittleType)Event.gatherType);
    }

    void RemoveItem(long id)
    {
        if (ApplyItemList.Find(item => item.roleId == id) is { } gone)
        {
            spl_build_items.RemoveItem(gone);
            ApplyItemList.Remove(gone);
        }
        if (Event.state == 1) Map?.RefreshInteralAffairUI(LittleType.CallWorker);
        if (isInit) Refill();
    }

    static void Approve(Release_InteralRefreshItemView item)
    {
        if (Data.GAGatherResourceCount != 0) Data.SendApprovalGAGatherApply(item.roleId);
        else MediatorMgr.g_Ins.OpenTipsMediator(233);
    }

    public void RefreshBtnApproveState(long roleId) => ApplyItemList.Find(item => item.roleId == roleId)?.btn_approve.SetEnable(false);

    // ---- buttons ----------------------------------------------------------------------------------------------

    /// <summary>Leads to the capital, where the affair waits.</summary>
    void BtnClickProduce(Release_Button source)
    {
        Close();
        if (Release_WorldData.Ins.FindKindCityByCamp() is not (not 0 and var capital)) return;
        Map?.SetMapPos(capital, DirectArrowState.AffairDirect);
        MediatorMgr.g_Ins.OpenTipsMediator(PressTheNotice); // or he believes that he has applied
    }

    static void ShowHelp()
    {
        if (Row<Release_HelpConfigVo>(HelpRow) is { } help)
            MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.interalRefresh,
                static () => Screen<Release_TipMediator>()?.Close(), Text(1), help.title);
    }
}

/// <summary>Somebody who would like to take part, and what the officials said.</summary>
public sealed class Release_InteralRefreshItemView : Release_BaseComponentView
{
    Release_Sprite sp_official_name = null!, sp_state_icon = null!, sp_role_mark = null!;
    Release_Label lbl_index = null!, lbl_item_text = null!;
    public Release_Button btn_approve = null!;

    public long roleId;

    public override void GetCom()
    {
        panel!.Fill(this);
        Com<Release_Label>("lbl_approve").Text = Text(1001);
    }

    public void RefreshUI(Release_GAGatherApplyInfoMessageVo record)
    {
        roleId = record.roleId;
        lbl_item_text.Text = record.name;
        sp_role_mark.SetActive(roleId == Release_RoleData.Ins.GetCurRoleID());
        var official = record.office is 1 or 2;
        sp_official_name.SetActive(official);
        lbl_index.SetActive(!official);
        if (official) sp_official_name.SetSpriteName(record.office == 2 ? "word_zw_0001_03" : "word_zw_0001_02");
        else if (record.order < 1) Log.Info("民工召集标识出错");
        else lbl_index.Text = $"{record.order}";
        ShowState(record, official);
    }

    void ShowState(Release_GAGatherApplyInfoMessageVo record, bool official)
    {
        if (Role is not { } role) return;
        var gathers = Release_InteralRefreshData.Ins.getGAGatherEventMessageVo.state == 2;
        var approves = role.officialPosition is 1 or 2;
        btn_approve.SetActive(approves && gathers && !official);
        btn_approve.SetEnable(record.state == 0);
        sp_state_icon.SetActive(record.state is 1 or 2 && (!approves || gathers));
        if (record.state is 1 or 2) sp_state_icon.SetSpriteName(record.state == 1 ? "word_zw_0001_05" : official ? "word_zw_0001_04" : "word_zw_0001_06");
    }
}
