namespace Game.GrainPrinting;

/// <summary>A seal that can be set into a slot.</summary>
public sealed class Release_ComponentSetGrainPrintView : Release_BaseComponentView
{
    Release_Sprite sp_gem_border = null!, sp_gem_image = null!, sp_redpoint = null!;
    Release_Label lbl_name = null!, lbl_num = null!, lbl_desc_1 = null!, lbl_desc_2 = null!;
    Release_Grid grid = null!;
    public Release_Button set_grian_print = null!;
    public BGrainPrintingVo? grainPrintVo;

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        if (grainPrintVo is not { configVo: { } row, messageVo: not null } seal) return;
        sp_gem_border.SetSpriteName(Release_ComponentItemView.Frame + row.wenyinquality);
        sp_gem_image.SetSpriteName(row.wenyinicon);
        lbl_name.Text = row.name;
        lbl_name.SetColor(Release_Const.GetRareColor((ERare)row.wenyinquality));
        lbl_num.Text = seal.Count.ToString();
        RefreshLabelDesc(row);
        sp_redpoint.SetActive(false);
    }

    public void RefreshLabelDesc(Release_GrainPrintingConfigVo config)
    {
        foreach (var (i, label) in ((Release_Label[])[lbl_desc_1, lbl_desc_2]).Index())
        {
            label.SetActive(i < config.propertyAddDic.Count);
            if (config.propertyAddDic.ElementAtOrDefault(i) is { Key: not 0 } property)
                label.Text = Release_GrainPrintingData.Ins.GetDesc(property.Key, property.Value);
        }
        grid.Reposition();
    }

    public void Reset() => grainPrintVo = null;
}

/// <summary>Shows the seal of a slot, to be taken out or replaced, and what may be set there.</summary>
public sealed class Release_ReplaceGrainPrintMediator : Release_BaseMediator
{
    const int defaultCreateGrainPrintCount = 5, MostOfElement = 8306;

    Release_GameObject replace_info_win = null!, replace_grainPrinting_win = null!, go_empty = null!;
    Release_Label lbl_grain_print_name = null!, lbl_name = null!;
    Release_Sprite sp_item_border = null!, sp_item_icon = null!, sp_redpoint_cb_unistall = null!, sp_redpoint_cb_replace = null!;
    Release_ScrollPanel scrollView_desc = null!, scrollView_grainPrint = null!;
    Release_Button cb_unistall = null!, cb_replace = null!;
    BCMultiWarp wrap_grain_print = null!;

    readonly List<Release_ComponentSetGrainPrintView> grainPrintItemList = [];
    List<BGrainPrintingVo> list = [];
    int curSelectSlotId, curLunPanType;
    /// <summary>Whether a slot is filled or its seal replaced; who opens the window knows.</summary>
    public int optionType;

    static Release_GrainPrintingData Data => Release_GrainPrintingData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Label>("label_unistall").Text = Text(680);
        Com<Release_Label>("label_level_replace").Text = Text(681);
        cb_unistall.SetClickDelegate(UnInstallBtnClick);
        cb_replace.SetClickDelegate(ReplaceBtnClick);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_appraise").SetClickDelegate(static _ => Release_GrainPrintingMediator.GoToAppraiser());
        maskView?.btn_mask.SetClickDelegate(Close);
        wrap_grain_print.ClearItem();
        for (var i = 0; i < defaultCreateGrainPrintCount; i++)
        {
            if (wrap_grain_print.AddItem<Release_ComponentSetGrainPrintView>() is not { } item) break;
            item.go!.Name = i.ToString();
            item.set_grian_print.SetClickDelegate(_ => SetGrianPrintBtnClick(item));
            item.SetActive(true);
            grainPrintItemList.Add(item);
        }
        wrap_grain_print.InitMultiWarp(grainPrintItemList.Count, OnItemUpdate, scrollView_grainPrint);
    }

    /// <summary>Seals come and go while he looks for one.</summary>
    protected override void FirstOpen() => Data.UpdateGrainPrintingsDelegate += _ =>
    {
        if (IsOpen && replace_grainPrinting_win.GetActive()) wrap_grain_print.RenewContent(TakeStock());
    };

    protected override void Destory()
    {
        grainPrintItemList.Clear();
        list = [];
        (curSelectSlotId, curLunPanType, optionType) = (0, 0, 0);
    }

    public override void Close(Release_Button? source)
    {
        (curSelectSlotId, curLunPanType) = (0, 0);
        base.Close(source);
    }

    // ---- what may be set --------------------------------------------------------------------------------------

    public void OpenSetGrainPrintWin(int lunPanType, int slotId)
    {
        Show(lunPanType, slotId, true);
        wrap_grain_print.InitContent(TakeStock());
    }

    int TakeStock()
    {
        list = Data.GetGrainPrintList();
        go_empty.SetActive(list.Count == 0);
        return list.Count;
    }

    void Show(int disc, int slot, bool choosing)
    {
        Open();
        (curLunPanType, curSelectSlotId) = (disc, slot);
        replace_info_win.SetActive(!choosing);
        replace_grainPrinting_win.SetActive(choosing);
        lbl_name.Text = Text(choosing ? 3060 : 1542);
    }

    void OnItemUpdate(int view, int index, bool beyond)
    {
        var item = grainPrintItemList[view];
        item.SetActive(!beyond);
        if (beyond) item.Reset();
        else item.grainPrintVo = list[index];
        item.UpdateData();
    }

    void SetGrianPrintBtnClick(Release_ComponentSetGrainPrintView item)
    {
        if (item.grainPrintVo is { } seal) SetGrianPrint(seal.id);
        Close();
    }

    public void SetGrianPrint(int grianPrintId)
    {
        if (Row<Release_GrainPrintingConfigVo>(grianPrintId) is not { } row) return;
        if (Data.GetWheelDisc(curLunPanType) is not { messageVo: not null } disc || disc.SlotValue(curSelectSlotId) == grianPrintId) return;
        if (!disc.isReachMaxCount(row.wenyintype)) Data.SendSetGrainPrint(optionType, curLunPanType, grianPrintId, curSelectSlotId);
        else if (CurConfigManager.g_Ins.GetCurCurConfigValue(MostOfElement).Split(';') is [_, var tip, ..])
            MediatorMgr.g_Ins.OpenTipsMediator(tip.Replace("%s", Data.GetGrainPrintTypeStrByType(row.wenyintype)));
    }

    // ---- what is set there ------------------------------------------------------------------------------------

    public void OpenReplaceWin(int grainPrintId, int lunPanType, int slotId)
    {
        if (Row<Release_GrainPrintingConfigVo>(grainPrintId) is not { } row) return;
        Show(lunPanType, slotId, false);
        lbl_grain_print_name.Text = row.name;
        lbl_grain_print_name.SetColor(Release_Const.GetRareColor((ERare)row.wenyinquality));
        sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + row.wenyinquality);
        sp_item_icon.SetSpriteName(row.wenyinicon);
        Release_ComponentAttributeDescsView.Fill(scrollView_desc, row);
        sp_redpoint_cb_unistall.SetActive(false);
        sp_redpoint_cb_replace.SetActive(false);
    }

    void UnInstallBtnClick(Release_Button source)
    {
        Data.SendUnInstallGrainPrint((int)SealRemoval.One, curLunPanType, curSelectSlotId);
        Close();
    }

    void ReplaceBtnClick(Release_Button source) => OpenSetGrainPrintWin(curLunPanType, curSelectSlotId);
}
