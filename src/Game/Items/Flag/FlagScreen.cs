using System.Numerics;
using Game.Activity;
using Game.Assistant;

namespace Game.Flag;

/// <summary>The army flags: looked at from all sides, strengthened, and one of them chosen to stand over the army.</summary>
public sealed class Release_FlagMediator : Release_BaseMediator
{
    readonly Dictionary<int, Release_ComponentFlagView> dicFlagItems = [];
    readonly Dictionary<int, Release_ComponentItemView> dicConsumeItems = [];
    readonly FlagStage m_Stage = new(default, new(4, 25));

    Release_GameObject go_state_flag = null!, go_curFlag = null!, go_effect_withTime = null!, selectFlagInfoPanel = null!;
    Release_ScrollPanel spl_flags = null!;
    Release_Button btn_close = null!, btn_left = null!, btn_right = null!, btn_applyFlag = null!;
    Release_Label lbl_flag_tip1 = null!, lbl_flag_tip2 = null!, lbl_curFlag_name = null!;
    Release_ComponentSelectedFlagDetailsView? selectFlagDetailsView;

    static Release_FlagData Flags => Release_FlagData.Ins;

    public Vector2 FlagXuanWuPos => dicFlagItems.GetValueOrDefault((int)FlagType.TortoiseType)?.go is { } item ? Guidance.GetGoPos(item) : default;
    public Vector2 BtnGetPos => selectFlagDetailsView is { } details ? Guidance.GetGoPos(details.btn_get.Go) : default;

    public Release_FlagMediator() => Hear((EventID.E_UPDATE_ITEM, _ => UpdateConsumeItemShow(Release_ItemData.g_Ins.GetTempItemID())));

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        m_Stage.Init(mRelease_Panel);
    }

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        btn_left.SetClickDelegate(BtnClickLeftOrRight, repeats: true);
        btn_right.SetClickDelegate(BtnClickLeftOrRight, repeats: true);
        btn_applyFlag.SetClickDelegate(BtnClickAppley);
        m_Stage.Prepare(btn_close.GetWidget());
        spl_flags.SetActive(!AppSetting.v_IsCloseRecharge);
    }

    protected override void FirstOpen()
    {
        Flags.updateFlagDelegate += UpdateFlag;
        Flags.UpdateTabRedPointDelegate += UpdateTabRedPointShow;
        Flags.UpdatEChangeArmyFlagDelegate += RefreshChangeCurFlagShow;
        Release_RoleData.Ins.updateRoleResourceDelegate += UpdateConsumeItemShow;
        Flags.InitData();
        selectFlagInfoPanel.ClearItem();
        selectFlagDetailsView = selectFlagInfoPanel.AddItem<Release_ComponentSelectedFlagDetailsView>();
        if (selectFlagDetailsView is { } details)
        {
            details.btn_strength.SetClickDelegate(BtnClickStrength, repeats: true);
            details.btn_addUpLevel.SetClickDelegate(BtnClickStrength, repeats: true);
            details.btn_get.SetClickDelegate(BtnClickGet);
            details.spl_strength_items.uip.Depth = (mRelease_Panel!.uiPanel?.Depth ?? 0) + 1;
        }
        InitUI();
        BTimerMgr.Ins.AddTimerRepeat(_ =>
        {
            if (!IsOpen || !isInit) return;
            FlagStage.Renew();
            selectFlagDetailsView?.UpdateProgressValue(FlagStrengthType.UpLevelByOnlineTime);
        }, 1);
    }

    void InitUI()
    {
        go_state_flag.ClearItem();
        spl_flags.ClearItem();
        dicFlagItems.Clear();
        if (Flags.GetFirstFlagVo() is { } national) Add(go_state_flag.AddItem<Release_ComponentFlagView>(), national.flagId);
        foreach (var flag in Flags.GetSpecialFlagVoList()) Add(spl_flags.AddItem<Release_ComponentFlagView>(), flag.flagId);
        SetSortItem();

        void Add(Release_ComponentFlagView? item, int flagId)
        {
            if (item == null) return;
            item.UpdateUI(flagId);
            dicFlagItems[flagId] = item;
        }
    }

    /// <summary>The list follows the names of its nodes.</summary>
    void SetSortItem()
    {
        var place = 0;
        foreach (var flag in Flags.GetSpecialFlagVoList())
            if (dicFlagItems.GetValueOrDefault(flag.flagId)?.go is { } item) (item.Name, item.SiblingIndex) = ((place + 1).ToString(), place++);
        spl_flags.Reposition(true, false);
    }

    public override void UpdateWin()
    {
        FlagStage.Renew();
        if (Flags.curSelectFlagVo is { } selected) ShowSelectFlagUI(selected.flagId);
        selectFlagDetailsView?.UpdateStrengthConsumItemsUI(dicConsumeItems);
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        Release_DisplayManager.g_Ins.HideAll();
    }

    // ---- looking at flags -------------------------------------------------------------------------------------

    /// <summary>Whom a goal sends here to raise a flag sees the one that is ready for it, or else the nation's, whatever he looked at last.</summary>
    public static void TurnToRaise()
    {
        if (Screen<Release_FlagMediator>() is { IsOpen: true } screen) screen.UpdateSelectFlagUI(Flags.FindSelectFlagId());
    }

    public void UpdateSelectFlagUI(int flagId)
    {
        if (Flags.curSelectFlagVo is { } selected && selected.flagId != flagId) ShowSelectFlagUI(flagId);
    }

    public void ShowSelectFlagUI(int flagId)
    {
        if (Flags.curSelectFlagVo is not { flagId: var previous }) return;
        Flags.UpdateCurData(Flags.GetFlagVo(flagId));
        RefreshBrowsing();
        if (Flags.GetFlagVo(flagId) is not { configVo: { } row } flag || !dicFlagItems.ContainsKey(previous) || !dicFlagItems.ContainsKey(flagId)) return;
        m_Stage.ShowFlag(row);
        SetUITextureState();
        selectFlagDetailsView?.ShowSelectFlagUI(flagId, previous, flag, dicFlagItems);
        RefreshTipShow();
    }

    void BtnClickLeftOrRight(Release_Button source)
    {
        Flags.curStateId += source == btn_left ? -1 : 1;
        if (Release_FlagData.FirstRowOf(Flags.curStateId) is { } row)
        {
            m_Stage.ShowFlag(row);
            SetUITextureState();
        }
        RefreshBrowsing();
        RefreshTipShow();
    }

    /// <summary>What the buttons around the flag offer in the state that is looked at.</summary>
    public void RefreshBrowsing()
    {
        if (!isInit || Flags.curSelectFlagVo == null) return;
        ControlRightLeftStateBtnShow();
        RefreshChangeCurFlagShow();
    }

    void ControlRightLeftStateBtnShow()
    {
        var selected = Flags.curSelectFlagVo;
        if (selected is not { configVo.Advanced: 1 })
        {
            btn_left.SetActive(false);
            btn_right.SetActive(false);
            return;
        }
        if (Release_FlagData.StatesOf(selected.flagId) is { } states)
        {
            btn_left.SetActive(Flags.curStateId % 100 > 1);
            btn_right.SetActive(Flags.curStateId % 100 < states);
        }
        selectFlagDetailsView?.ControlBtnStrengthShow();
    }

    /// <summary>The state that is looked at is one that the flag has reached.</summary>
    static bool IsReached => Flags.curSelectFlagVo is not { } selected || selected.isOpen
        && (!Release_FlagData.IsState(Flags.curStateId) || Flags.curStateId <= Release_FlagData.StateIdOf(selected.flagConfigId));

    void SetUITextureState() => m_Stage.Shade(!IsReached);

    void RefreshTipShow()
    {
        if (Flags.curSelectFlagVo is not { configVo: not null } selected) return;
        var row = Release_FlagData.FirstRowOf(Flags.curStateId);
        if (row != null)
        {
            m_Stage.RefreshEffectShow(row);
            lbl_curFlag_name.Text = row.name;
            lbl_curFlag_name.SetColor(Release_Const.GetRareColor((ERare)row.quality));
            lbl_flag_tip2.Text = row.desc2;
        }
        selectFlagDetailsView?.RefreshTipShow(selected, row, lbl_flag_tip1);
    }

    // ---- the flag over the army -------------------------------------------------------------------------------

    public void RefreshChangeCurFlagShow()
    {
        if (Role is not { armyFlagId: var applied } || Flags.curSelectFlagVo is not { flagId: var selected }) return;
        var isApplied = selected == Release_FlagData.FlagOf(applied)
            && (selected != (int)FlagType.StateType || Flags.curStateId % 100 == Release_FlagData.GetStateByFlagConfigId(applied));
        go_curFlag.SetActive(isApplied);
        btn_applyFlag.SetActive(!isApplied);
        btn_applyFlag.SetSpriteName(IsReached ? "ui_button_jade" : "ui_button_jade_disabled"); // a click says that he hasn't got it
    }

    void BtnClickAppley(Release_Button source)
    {
        if (Flags.curSelectFlagVo is not { } flag) return;
        if (IsReached) Flags.SendChangeArmyFlagReq(Release_FlagData.IsState(Flags.curStateId) ? Flags.curStateId * 100 : flag.flagConfigId);
        else MediatorMgr.g_Ins.OpenTipsMediator(98);
    }

    // ---- strengthening ----------------------------------------------------------------------------------------

    void BtnClickStrength(Release_Button source)
    {
        if (Flags.curSelectFlagVo is not { } flag) return;
        var price = dicConsumeItems.GetValueOrDefault(Release_Const.ITEM_COIN)?.consumeNumber ?? 0;
        if (source == selectFlagDetailsView?.btn_addUpLevel) Upgrade();
        else MediatorMgr.g_Ins.CheckConsumeItemIsEnough(Upgrade, Release_Const.ITEM_COIN, price,
            closeUIDel: () => Close(null), type: CloseSacOpenMediatorType.StrengthArmyFlag, source: source);

        void Upgrade() => Flags.SendUpgradeArmyFlagReq(flag.flagConfigId);
    }

    /// <summary>The realm has refused to strengthen it: what he has too little of, and where it comes from.</summary>
    public void ShowLacking()
    {
        if (IsOpen && Flags.curSelectFlagVo?.configVo is { } row && Release_ComponentSelectedFlagDetailsView.Lacking(row) is not 0 and var thing)
            Release_ComponentItemView.ShowInfo(thing);
    }

    public void ShowEffect(string name)
    {
        if (IsOpen) Release_EffectManager.g_Ins.PlayUiEffect(name, go_effect_withTime.Go, btn_close.GetWidget(), 2, true);
    }

    void BtnClickGet(Release_Button source)
    {
        if (Flags.curSelectFlagVo is { } flag && Release_InsideActivityData.Ins.GetActivityByActType(ActivityType.ArmyFlag) != null)
        {
            var record = v_Record == EM_WinRecord.RecordOpen ? EM_WinRecord.RecordOpen : EM_WinRecord.None;
            if (record == EM_WinRecord.None) Close(null);
            Screen<Release_ArmyFlagActivityMediator>()?.OpenUIByFlagType((FlagType)flag.flagId, record);
        }
        else MediatorMgr.g_Ins.OpenTipsMediator(412);
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickLeaveForReward);
    }

    // ---- what changes -----------------------------------------------------------------------------------------

    public void UpdateFlag(int flagId)
    {
        if (flagId == (int)FlagType.StateType) selectFlagDetailsView?.UpdateStrengthConsumItemsUI(dicConsumeItems);
        if (dicFlagItems.TryGetValue(flagId, out var item))
        {
            item.UpdateUI(flagId);
            if (IsOpen && flagId == Flags.curSelectFlagVo?.flagId) ShowSelectFlagUI(flagId);
        }
        SetSortItem();
    }

    public void UpdateTabRedPointShow(int flagId) => dicFlagItems.GetValueOrDefault(flagId)?.UpdateTabRedPointShow();

    public void UpdateConsumeItemShow(int itemId)
    {
        if (dicConsumeItems.GetValueOrDefault(itemId) is { } icon && icon.curItemMessageVo.itemId == itemId)
        {
            Release_ComponentSelectedFlagDetailsView.RefreshConsumItemNum(icon, itemId, icon.consumeNumber);
            selectFlagDetailsView?.ControlBtnStrengthShow();
        }
        UpdateTabRedPointShow((int)FlagType.StateType);
    }

    protected override void Destory()
    {
        m_Stage.Dismiss();
        dicFlagItems.Clear();
        dicConsumeItems.Clear();
        selectFlagDetailsView = null;
    }
}
