using Game.Assistant;

namespace Game.GrainPrinting;

public enum TabType { Set, LevelUp }

/// <summary>How brightly a full disc glows.</summary>
public enum EffectType { None, Low, Intermediate, Advanced }

/// <summary>The four discs with their slots, and on a second page the seals in the bag, which three of a kind raise.</summary>
public sealed class Release_GrainPrintingMediator : Release_BaseMediator
{
    const int Slots = 5, GlowLevels = 8305, NoFreeSlot = 327, NothingSet = 328, Help = 115;
    const string DiscNameColor = "fdc500";

    Release_Checkbox cb_set = null!, cb_level_up = null!;
    Release_Sprite sp_redpoint_cb_set = null!, sp_redpoint_cb_level_up = null!, middle_weinyin_Sprite = null!, lunpanBg = null!;
    Release_GameObject LunPanTree = null!, lunpan_gameObject = null!, go_info_empty = null!, go_levelUp = null!,
        lunpan_effect_low = null!, lunpan_effect_intermediate = null!, lunpan_effect_advanced = null!;
    Release_ScrollPanel scrollView_lunpan_tree = null!, scrollView_attribute = null!;
    Release_Label lbl_weiyin_level = null!, lbl_attribute_title = null!;
    Release_Button btn_install_onekey = null!, btn_set_onekey = null!, btn_help = null!;

    readonly List<Release_Checkbox> tabCheckBoxGroup = [], lunPanCheckBoxGroup = [];
    readonly Dictionary<int, Release_ComponentSetItem> wheelDiscItemDic = [];
    readonly List<Release_ComponentSlotItem> slotItemList = [];
    readonly GrainPrintListView grainPrintListView = new();
    Release_GrainPrintLevelUpView? grainPrintLevelUpView;
    Release_Checkbox? selectCheckBox { get; set; }
    int curSelectWheelDiscType;

    public TabType SelectTabType { get; private set; }

    static Release_GrainPrintingData Data => Release_GrainPrintingData.Ins;
    Release_WheelDiscVo? Shown => Data.GetWheelDisc(curSelectWheelDiscType);
    bool HoldsSeal => Shown is { configVo: not null, messageVo: { } record } && record.grainPrintsId.Any(static slot => slot > 0);

    public System.Numerics.Vector2 CheckBoxLevelUpPos => Guidance.GetGoPos(cb_level_up.Go);

    // ---- life -------------------------------------------------------------------------------------------------

    public Release_GrainPrintingMediator() => Hear((EventID.E_UPDATE_ROLE, _ => RoleChanged()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        go_levelUp.ClearItem();
        grainPrintLevelUpView = go_levelUp.AddItem<Release_GrainPrintLevelUpView>();
        grainPrintLevelUpView?.SetActive(true);
        grainPrintListView.Init(mRelease_Panel!);
        grainPrintListView.Chosen = ShowLevelUpView;
        foreach (var (holder, effect) in (ReadOnlySpan<(Release_GameObject, string)>)
                 [(lunpan_effect_low, "wenyin_lunpan01"), (lunpan_effect_intermediate, "wenyin_lunpan02"), (lunpan_effect_advanced, "wenyin_lunpan03")])
            Release_EffectManager.g_Ins.PlayUiEffect(effect, holder.Go, lunpanBg.GetWidget(), 0, true);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_install_onekey.SetClickDelegate(UnInstallOneKey);
        btn_set_onekey.SetClickDelegate(SetOneKey);
        btn_help.SetClickDelegate(OnHelp);
        Com<Release_Button>("btn_appraise").SetClickDelegate(static _ => GoToAppraiser());
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_level_up, cb_set])
        {
            tab.SetGroup(tabCheckBoxGroup);
            tab.SetStateChange(TabStateChange);
        }
        InitDiscs();
        InitSlots();
    }

    void InitDiscs()
    {
        scrollView_lunpan_tree.ClearItem();
        foreach (var type in System.Enum.GetValues<WheelDiscType>())
        {
            if (scrollView_lunpan_tree.AddItem<Release_ComponentSetItem>() is not { } item) return;
            item.wheelDiscType = (int)type;
            item.cb_gem.SetGroup(lunPanCheckBoxGroup);
            item.cb_gem.SetStateChange((_, chosen) => { if (chosen) ChooseDisc(item.wheelDiscType); });
            wheelDiscItemDic.Add(item.wheelDiscType, item);
        }
        scrollView_lunpan_tree.Reposition(true, false);
    }

    void InitSlots()
    {
        for (var slot = 1; slot <= Slots; slot++)
        {
            var anchor = Com<Release_GameObject>("Slot" + slot);
            grainPrintLevelUpView?.slotList.Add(anchor);
            if (anchor.AddItem<Release_ComponentSlotItem>() is not { } item) continue;
            item.id = slot;
            item.sprite_item_bg.SetClickDelegate(_ => ClickSlot(item.id));
            slotItemList.Add(item);
        }
    }

    protected override void FirstOpen()
    {
        Data.updateWheelDiscDelegate += UpdatWheelDiscInfo;
        Data.UpdateGrainPrintingsDelegate += UpdateGrainPrintInfo;
        grainPrintLevelUpView?.Listen();
    }

    public override void UpdateWin()
    {
        if (selectCheckBox == null) cb_set.IsChecked = true;
    }

    public override void Close(Release_Button? source)
    {
        (SelectTabType, curSelectWheelDiscType, selectCheckBox) = (TabType.Set, -1, null);
        grainPrintListView.curSelectGrainPrintId = -1;
        if (grainPrintLevelUpView != null) grainPrintLevelUpView.costDelta = 1;
        base.Close(source);
    }

    protected override void Destory()
    {
        tabCheckBoxGroup.Clear();
        lunPanCheckBoxGroup.Clear();
        wheelDiscItemDic.Clear();
        slotItemList.Clear();
        (grainPrintLevelUpView, selectCheckBox) = (null, null);
        (SelectTabType, curSelectWheelDiscType) = (TabType.Set, 0);
    }

    // ---- pages ------------------------------------------------------------------------------------------------

    /// <summary>Whom a goal sends here to raise seals sees the page for it.</summary>
    public static void TurnToRaise()
    {
        if (Screen<Release_GrainPrintingMediator>() is { IsOpen: true } screen) screen.cb_level_up.IsChecked = true;
    }

    /// <summary>Where stones become seals; from there he comes back.</summary>
    public static void GoToAppraiser()
    {
        Screen<Release_ReplaceGrainPrintMediator>()?.Close();
        MediatorMgr.g_Ins.OpenScreen("Release_GrainPrintShopMediator", EM_WinRecord.RecordOpen);
    }

    void TabStateChange(Release_Checkbox tab, bool chosen)
    {
        if (!chosen || tab == selectCheckBox) return;
        SelectTabType = tab == cb_set ? TabType.Set : TabType.LevelUp;
        selectCheckBox = tab;
        var setting = SelectTabType == TabType.Set;
        grainPrintListView.Show(!setting);
        LunPanTree.SetActive(setting);
        lunpan_gameObject.SetActive(setting);
        go_levelUp.SetActive(!setting);
        go_info_empty.SetActive(false);
        if (setting) wheelDiscItemDic[(int)WheelDiscType.DivineTroops].cb_gem.IsChecked = true;
        else
        {
            Guidance.CheckAssistantStep(AssistantStepTypes.ClickWenYinUpgrade);
            grainPrintListView.ShowGrainPrintList();
        }
        RefreshTabRedPoints();
    }

    void RefreshTabRedPoints()
    {
        sp_redpoint_cb_set.SetActive(Data.HasRedPoint(1));
        sp_redpoint_cb_level_up.SetActive(Data.HasRedPoint(0));
    }

    public void ShowLevelUpView(int curSelectGrainPrintId) => grainPrintLevelUpView?.ShowLevelUp(go_info_empty, curSelectGrainPrintId);

    void OnHelp(Release_Button source)
    {
        if (Row<Release_HelpConfigVo>(Help) is { } row)
            MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.grainPrinting, null, Text(1), row.titleChinese);
    }

    // ---- the discs --------------------------------------------------------------------------------------------

    void ChooseDisc(int type)
    {
        Data.curSelectWheelDiscType = curSelectWheelDiscType = type;
        scrollView_attribute.dragOffset = default;
        RefreshDisc();
    }

    public void UpdatWheelDiscInfo(int wdId)
    {
        if (!IsOpen) return;
        RefreshDisc();
        RefreshTabRedPoints();
    }

    /// <summary>A seal more or less may be what a slot waits for.</summary>
    public void UpdateGrainPrintInfo(int gpId)
    {
        if (!IsOpen) return;
        if (SelectTabType == TabType.LevelUp) grainPrintListView.UpdateGrainPrintInfo(gpId);
        else RefreshDisc();
        RefreshTabRedPoints();
    }

    /// <summary>His silver raises seals, his level opens slots.</summary>
    void RoleChanged()
    {
        if (SelectTabType == TabType.LevelUp)
        {
            grainPrintListView.RefreshItems();
            grainPrintLevelUpView?.ShowCosts();
        }
        else RefreshSlots();
        RefreshTabRedPoints();
    }

    void RefreshSlots()
    {
        foreach (var slot in slotItemList) slot.RefreshSlotUI(Shown);
        // Dark where they would only say why not.
        btn_set_onekey.SetSpriteName(Shown?.CanFill == true ? "ui_button_red" : "ui_button_red_disabled");
        btn_install_onekey.SetSpriteName(HoldsSeal ? "ui_button_wood" : "ui_button_wood_disabled");
    }

    void RefreshDisc()
    {
        RefreshSlots();
        foreach (var item in wheelDiscItemDic.Values) item.UpdateData();
        if (Shown is not { messageVo: { } record } disc) return;
        var total = disc.GetGrainPrintTotalLevel();
        lbl_weiyin_level.Text = total.ToString();
        middle_weinyin_Sprite.SetSpriteName(Data.GetMiddleSpriteNameByType(curSelectWheelDiscType, !record.grainPrintsId.Any(static slot => slot < 0)));
        var glow = GlowOf(disc, total);
        lunpan_effect_low.SetActive(glow > EffectType.None);
        lunpan_effect_intermediate.SetActive(glow > EffectType.Low);
        lunpan_effect_advanced.SetActive(glow > EffectType.Intermediate);
        ShowLevels(disc, total);
    }

    /// <summary>Only a disc without a gap glows.</summary>
    static EffectType GlowOf(Release_WheelDiscVo disc, int total)
    {
        if (CurConfigManager.g_Ins.GetCurCurConfigValue(GlowLevels).Split(';') is not { Length: 3 } levels)
        {
            Log.Error("curconfig配置数据异常 id = " + GlowLevels);
            return EffectType.None;
        }
        if (disc.messageVo!.grainPrintsId.Any(static slot => slot < 1)) return EffectType.None;
        int[] steps = [.. levels.Select(level => disc.ConvertWheelDiscLevelToGrainPrintLevel(disc.wheelDiscType, GameUtil.IntParse(level)))];
        if (steps[0] >= 0) return (EffectType)steps.Count(step => total >= step);
        Log.Error("轮盘数据异常");
        return EffectType.None;
    }

    void ShowLevels(Release_WheelDiscVo disc, int total)
    {
        lbl_attribute_title.Text = disc.GetWheelDiscName(disc.wheelDiscType, total) is { } rank
            ? Release_Const.GetColorString(rank.name, DiscNameColor)
            : Data.GetWheelDiscTypeName(disc.wheelDiscType);
        scrollView_attribute.Stay(() =>
        {
            scrollView_attribute.ClearItem();
            foreach (var line in disc.GetUnLockAttributeList(total)) scrollView_attribute.AddItem<Release_ComponentAttributeItem>()?.Show(line);
            scrollView_attribute.Reposition(true, false);
        });
    }

    // ---- what the player does ---------------------------------------------------------------------------------

    public void ClickSlot(int slot)
    {
        if (Shown is not { configVo: not null, messageVo: not null } disc) return;
        var window = Screen<Release_ReplaceGrainPrintMediator>();
        switch (disc.SlotValue(slot))
        {
            case 0 when window != null:
                window.optionType = (int)SealOperation.Set;
                window.OpenSetGrainPrintWin(curSelectWheelDiscType, slot);
                break;
            case -1: Data.CheckEquipQualityAndLevelLimit(slot, curSelectWheelDiscType); break;
            case > 0 and var seal when window != null:
                window.optionType = (int)SealOperation.Replace;
                window.OpenReplaceWin(seal, curSelectWheelDiscType, slot);
                break;
        }
    }

    static void Tell(int tip)
    {
        if (Row<Release_TipsConfigVo>(tip)?.textChinese is { Length: > 0 } text) MediatorMgr.g_Ins.OpenTipsMediator(text);
    }

    void SetOneKey(Release_Button source)
    {
        if (Shown is { configVo: not null, HasFreeSlot: true }) Data.SendSetGrainPrint((int)SealOperation.SetAll, curSelectWheelDiscType, 0, 0);
        else Tell(NoFreeSlot);
    }

    void UnInstallOneKey(Release_Button source)
    {
        if (HoldsSeal) Data.SendUnInstallGrainPrint((int)SealRemoval.All, curSelectWheelDiscType, 0);
        else Tell(NothingSet);
    }
}
