using Game.Levy;

namespace Game.GrainPrintingShop;

/// <summary>A pool of seals to draw from.</summary>
public sealed class Release_GrainPrintShopTabView : Release_BaseComponentView
{
    public Release_Checkbox cb_tab = null!;
    Release_Label label_name = null!;
    Release_Sprite sp_link_line = null!, sp_tail_drop = null!;
    public Release_GrainPrintStoreConfigVo? storeConfig;

    public override void GetCom() => panel!.Fill(this);

    public void UpdateView(bool isTail)
    {
        if (storeConfig != null) label_name.Text = storeConfig.ChangeTypeToName();
        sp_link_line.SetActive(!isTail);
        sp_tail_drop.SetActive(isTail);
    }
}

/// <summary>The stones that are held, with the way to more.</summary>
public sealed class GrainPrintShopResourcesView : Release_BaseView
{
    Release_Sprite sp_stone_image = null!;
    Release_Label lbl_stone_num = null!;
    Release_Button btn_stone_add = null!;
    public StoneType Stone;

    public override void GetCom()
    {
        mRelease_Panel.Fill(this);
        btn_stone_add.SetClickDelegate(_ => OnClickAddStone());
    }

    public void RefreshIconAndNum(string icon, int num)
    {
        sp_stone_image.SetSpriteName(icon);
        lbl_stone_num.Text = Release_Language.GetBigValueString(num);
    }

    public void OnClickAddStone() =>
        Screen<Release_GrainPrintLevyASynthesisMediator>()?.ShowUseWin(StoneItems.Of(Stone), Stone, RelativeWinType.GrainPrintShop);
}

/// <summary>Where seal stones are appraised, one or ten at a time.</summary>
public sealed class Release_GrainPrintShopMediator : Release_BaseMediator
{
    const int Help = 116;

    Release_Button btn_help = null!, btn_ten = null!, btn_one = null!, btn_preview = null!;
    Release_Label lbl_ten_count = null!, lbl_one_count = null!, lbl_free = null!, lbl_free_lefttime = null!;
    Release_Grid grid_left_btn = null!;
    Release_Checkbox cb_common_stone = null!, cb_advanced_stone = null!;
    Release_Texture tx_image = null!;
    Release_Sprite sp_stone_one = null!, sp_stone_ten = null!, sp_redpoint_common = null!, sp_redpoint_advanced = null!;
    Release_GameObject go_consume = null!;

    readonly List<Release_GrainPrintShopTabView> shopTabViewList = [];
    readonly List<Release_Checkbox> tabCheckBoxGroup = [], stoneCheckBoxGroup = [];
    readonly GrainPrintShopLottoView shopLottoView = new();
    readonly GrainPrintShopResourcesView shopResourcesView = new();
    int tabType = -1, preTabType = -1;
    StoneType stoneType = StoneType.CommonStone, preStoneType;

    public Release_GrainPrintShopMediator() => Hear((EventID.E_UPDATE_ROLE, _ => UIRefresh()), (EventID.E_UPDATE_ITEM, _ => UIRefresh()));

    static Release_GrainPrintShopData Data => Release_GrainPrintShopData.Ins;
    Release_GrainPrintStoreTypeConfigVo? Row => Row<Release_GrainPrintStoreTypeConfigVo>((int)stoneType);
    GrainPrintStoreFreeVo? storeFreeInfo => Data.GetFreeInfoByType((int)stoneType);

    // ---- life -------------------------------------------------------------------------------------------------

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        shopLottoView.Init(mRelease_Panel!);
        shopResourcesView.Init(mRelease_Panel!);
        lbl_free.Text = Text(1618);
        InitTab();
        foreach (var box in (ReadOnlySpan<Release_Checkbox>)[cb_common_stone, cb_advanced_stone])
        {
            box.SetGroup(stoneCheckBoxGroup);
            box.SetStateChange(StoneTabStateChange);
        }
        btn_one.SetClickDelegate(_ => Appraise(AppraisalType.One));
        btn_ten.SetClickDelegate(_ => Appraise(AppraisalType.Ten));
        btn_help.SetClickDelegate(OnClickHelp);
        btn_preview.SetClickDelegate(OnClickPreview);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
    }

    void InitTab()
    {
        grid_left_btn.ClearItem();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_GrainPrintStoreConfigVo>() ?? [])
        {
            if (grid_left_btn.AddItem<Release_GrainPrintShopTabView>() is not { } tab) return;
            tab.storeConfig = row;
            tab.cb_tab.SetGroup(tabCheckBoxGroup);
            tab.cb_tab.SetStateChange((_, chosen) => { if (chosen) tabType = row.id; });
            shopTabViewList.Add(tab);
        }
    }

    protected override void FirstOpen()
    {
        shopLottoView.FirstOpen();
        Data.updateStoneDel += UIRefresh;
        Data.updateFreeInfoDel += _ => RefreshFree();
        BTimerMgr.Ins.AddTimerRepeat(_ => RefreshFree(), 0.5f);
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += Release_SacrificeData.Ins.SendGetSacrifices;
    }

    /// <summary>The levy tells what can still be bought today.</summary>
    public override void UpdateWin()
    {
        Release_SacrificeData.Ins.SendGetSacrifices();
        cb_common_stone.IsChecked = true;
        if (shopTabViewList is [var first, ..]) first.cb_tab.IsChecked = true;
    }

    public override void Update(float deltaTime) => shopLottoView.UpdateLottoResult(deltaTime);

    public override void Close(Release_Button? source)
    {
        if (IsOpen) shopLottoView.Dismiss();
        (preTabType, preStoneType) = (-1, StoneType.None);
        base.Close(source);
    }

    protected override void Destory()
    {
        shopTabViewList.Clear();
        tabCheckBoxGroup.Clear();
        stoneCheckBoxGroup.Clear();
        shopLottoView.Destory();
    }

    // ---- what is shown ----------------------------------------------------------------------------------------

    void StoneTabStateChange(Release_Checkbox box, bool state)
    {
        if (!state) return;
        shopResourcesView.Stone = stoneType = box == cb_advanced_stone ? StoneType.AdvancedStone : StoneType.CommonStone;
        if (Row is { } row)
            AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.TextureUI, row.picview), asset =>
            {
                if (asset is LazyImage image && tx_image.Go) tx_image.uiTexture.Show(new ImagePart(image));
            }, false, false);
        UIRefresh();
        RefreshFree();
    }

    void UIRefresh()
    {
        if (!IsOpen) return;
        var held = Release_GrainPrintShopData.Held(stoneType);
        var icon = ItemLook.Of(StoneItems.Of(stoneType))?.Icon ?? "";
        sp_stone_one.SetSpriteName(icon);
        sp_stone_ten.SetSpriteName(icon);
        shopResourcesView.RefreshIconAndNum(icon, held);
        if (Row is { } row)
        {
            lbl_one_count.Text = Cost(row.onetimecost);
            lbl_ten_count.Text = Cost(row.tentimescost);
        }
        RefreshTabs();
        RefreshRedPoint();

        string Cost(int needed) => Release_Const.GetColorString($"{held}/{needed}", held < needed ? Release_Const.redTextColor : Release_Const.greenTextColor);
    }

    /// <summary>More pools open as more stones are appraised.</summary>
    void RefreshTabs()
    {
        var total = Data.GetTotalIdentifyCount();
        Release_GrainPrintShopTabView? last = null;
        foreach (var tab in shopTabViewList)
        {
            var open = total >= tab.storeConfig?.times;
            tab.SetActive(open);
            if (!open) continue;
            tab.UpdateView(false);
            last = tab;
        }
        last?.UpdateView(true);
        grid_left_btn.Reposition();
    }

    void RefreshRedPoint()
    {
        Data.UpdateLottoRedPoint(out var common, out var advanced);
        sp_redpoint_common.SetActive(common);
        sp_redpoint_advanced.SetActive(advanced);
        Screen<Else.Release_MenuMediator>()?.RefreshLottoRedPointByState(common, advanced);
    }

    void RefreshFree()
    {
        if (!IsOpen || storeFreeInfo is not { messageVo: not null, configVo: not null } stone) return;
        var remaining = stone.Remaining;
        if (lbl_free.GetActive() != stone.IsFree) RefreshRedPoint();
        lbl_free.SetActive(stone.IsFree);
        go_consume.SetActive(!stone.IsFree);
        lbl_free_lefttime.SetActive(stone.HasFree && remaining > 0);
        lbl_free_lefttime.Text = Text(1741, remaining >= 3600 ? GameUtil.GetTimeString(remaining) : GameUtil.GetTimeStringFilterHour(remaining));
    }

    // ---- what the player does ---------------------------------------------------------------------------------

    /// <summary>Who lacks the stones is led to more of them. Only a single draw is ever free.</summary>
    void Appraise(AppraisalType draws)
    {
        if (tabType == -1 || Row is not { } row) return;
        var cost = draws == AppraisalType.One ? row.onetimecost : row.tentimescost;
        if (Release_GrainPrintShopData.Held(stoneType) >= cost || draws == AppraisalType.One && storeFreeInfo is { IsFree: true })
            Data.SendGrainPrintAppraisal((int)draws, tabType, (int)stoneType);
        else shopResourcesView.OnClickAddStone();
    }

    void OnClickHelp(Release_Button source)
    {
        if (Row<Release_HelpConfigVo>(Help) is { } row)
            MediatorMgr.g_Ins.OpenPopHelpMediator(row.textChinese.Replace("\\n", "\n"), null, Text(1), row.titleChinese);
    }

    void OnClickPreview(Release_Button source)
    {
        if (Row<Release_GrainPrintStoreConfigVo>(tabType) is not { } pool) return;
        if (Screen<Release_GrainPrintAwardDisplayMediator>() is not { } preview) return;
        if ((preTabType, preStoneType) == (tabType, stoneType)) preview.Open();
        else preview.InitAwardItem(pool.grainPrintTypeList, stoneType);
        (preTabType, preStoneType) = (tabType, stoneType);
    }
}
