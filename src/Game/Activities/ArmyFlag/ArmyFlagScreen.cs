using Game.Flag;
using Game.World;

namespace Game.Activity;

/// <summary>How to come by the flags of the beasts: a tab for each, with the flag itself, what it does, and what it asks for.</summary>
public sealed class Release_ArmyFlagActivityMediator : Release_BaseMediator
{
    const int AboutFlags = 302;

    readonly Dictionary<int, Release_ComponentArmyFlagTabItem> dicArmyFlagTabItem = [];
    readonly Dictionary<int, Release_ComponentActivityArmyFlagView> dicActivityArmyFlagView = [];
    readonly FlagStage stage = new(default, default);

    Release_Label lbl_title = null!, lbl_curAttact_num = null!, lbl_curDef_num = null!, lbl_curHp_num = null!, lbl_attribute = null!,
        lbl_consume_num = null!, lbl_vip_num = null!, lbl_get = null!, lbl_content2_num = null!, lbl_content3_num = null!, lbl_specialBtn_name = null!,
        lbl_special_tip = null!, lbl_progress = null!;
    Release_ScrollPanel spl_activity_tab = null!, spl_accumulate_items = null!;
    Release_GameObject go_itemType = null!, go_tipType = null!;
    Release_Sprite sp_icon = null!, sp_content_tip2_icon = null!, sp_content_tip3_icon = null!, sp_flagIcon_tip = null!, sp_item_icon = null!;
    Release_Button btn_close = null!, btn_get = null!, btn_specialTask_state = null!;

    public int curTabId;
    InsBctTaskVo? curSpecialBctTaskVo, insBctTaskVo;
    DateTime m_StopTime;

    static Release_ArmyFlagActivityData Data => Release_ArmyFlagActivityData.Ins;
    static BCurSelectArmyFlagMessageVo Selection => Data.curArmyFlagMessageVo;

    public Release_ArmyFlagActivityMediator() => Hear((EventID.E_UPDATE_ARMY_FLAG_ACTIVITY_ITEM, _ => OnUpdateArmyFlagActivityItem()));

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        stage.Init(mRelease_Panel);
    }

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        btn_specialTask_state.SetClickDelegate(_ => BtnClickGetReward());
        btn_get.SetClickDelegate(_ => BtnClickGet());
        stage.Prepare(btn_close.GetWidget());
        mRelease_Panel!.SetTexts(
            ("lbl_special_progress", 1645), ("lbl_attribute_tip", 1647), ("lbl_curAttact", 1515), ("lbl_curDef", 1516), ("lbl_curHp", 1517),
            ("lbl_vip_num_desc", 1648), ("lbl_attribute_desc", 1646), ("lbl_special_tip_desc", 1646));
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => RepeatTimer(), 1);

    public override void UpdateWin()
    {
        if (Data.Activity is { } activity)
        {
            lbl_title.Text = activity.messageVo.name;
            if (Release_InsideActivityData.Ins.GetPlayerActivity(activity.actId) is { } own) m_StopTime = own.stopTime;
        }
        if (curTabId == 0) CreateTabListUI(Selection.curTab);
        foreach (var (tab, item) in dicArmyFlagTabItem) item.UpdateRedPointShow(Data.HasNews(tab));
        RefreshCurSelectListItemUI();
        FlagStage.Renew();
    }

    /// <summary>The flag screen behind it gets its own flag back.</summary>
    public override void Close(Release_Button? source)
    {
        base.Close(source);
        if (Screen<Release_FlagMediator>() is { IsOpen: true } flags) flags.UpdateWin();
        else Release_DisplayManager.g_Ins.HideAll();
    }

    /// <summary>Opens on the page of one of the flags.</summary>
    public void OpenUIByFlagType(FlagType flagType, EM_WinRecord pRecord)
    {
        Open(pRecord);
        if (flagType is >= FlagType.TortoiseType and <= FlagType.DragonType) RefreshPanelUI(flagType - FlagType.TortoiseType + 1);
        else Log.Error("没有该类型的军旗类型:" + flagType);
    }

    public void RefreshPanelUI(int tab)
    {
        if (!IsOpen) return;
        RefreshTabListUI(tab);
        RefreshCurSelectListItemUI();
    }

    void RepeatTimer()
    {
        if (!isInit || !IsOpen) return;
        if (Release_WorldData.Ins.GetDeltaTime(m_StopTime) < 1)
        {
            Close();
            EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
        }
        else FlagStage.Renew();
    }

    protected override void Destory()
    {
        stage.Dismiss();
        curSpecialBctTaskVo = insBctTaskVo = null;
        dicArmyFlagTabItem.Clear();
        dicActivityArmyFlagView.Clear();
        curTabId = 0;
    }

    // ---- tabs -------------------------------------------------------------------------------------------------

    void CreateTabListUI(int tab)
    {
        spl_activity_tab.ClearItem();
        dicArmyFlagTabItem.Clear();
        foreach (var id in Data.dicInsTaskItem_Vo.Keys)
        {
            if (spl_activity_tab.AddItem<Release_ComponentArmyFlagTabItem>() is not { } item) continue;
            (dicArmyFlagTabItem[id] = item).Chosen = () => { if (id != curTabId) RefreshPanelUI(id); };
            item.UpdateUI(Data.GetInsideConfigVoID(id).name, false, Data.HasNews(id));
        }
        spl_activity_tab.Reposition(true, false);
        RefreshTabListUI(tab);
    }

    void RefreshTabListUI(int tab)
    {
        if (tab == curTabId) return;
        dicArmyFlagTabItem.GetValueOrDefault(curTabId)?.RefreshSelectIconShow(false);
        dicArmyFlagTabItem.GetValueOrDefault(tab)?.RefreshSelectIconShow(true);
        curTabId = tab;
        Selection.UpdateInfo(tab);
    }

    // ---- the chosen flag --------------------------------------------------------------------------------------

    void RefreshCurSelectListItemUI()
    {
        var row = Data.GetInsideConfigVoID(Selection.curTab);
        if (row.details1 == "") return;
        sp_flagIcon_tip.SetSpriteName($"ui_jq0005_1{Selection.curTab}");
        ShowFlag(GameUtil.IntParse(row.help == Release_ArmyFlagActivityData.ByTasks ? row.extra_id : row.reward));
        go_itemType.SetActive(row.help == Release_ArmyFlagActivityData.ByTasks);
        go_tipType.SetActive(row.help != Release_ArmyFlagActivityData.ByTasks);
        if (row.help == Release_ArmyFlagActivityData.ByTasks)
        {
            ShowTasks();
            return;
        }
        var forGold = row.help == Release_ArmyFlagActivityData.ForGold;
        lbl_consume_num.SetActive(forGold);
        sp_icon.SetActive(forGold);
        sp_content_tip2_icon.SetActive(forGold);
        lbl_vip_num.SetActive(!forGold);
        Com<Release_Label>("lbl_vip_num_desc").SetActive(!forGold);
        sp_content_tip3_icon.SetActive(!forGold);
        if (forGold && row.details2.Split('|') is [_, var price, _]) lbl_content2_num.Text = price;
        if (!forGold) lbl_content3_num.Text = "VIP" + row.details2;
        if (Selection.curInsBctTaskVoList is not [{ messageVo: { } only }]) return;
        if (forGold) UpdateType2TaskItem(only);
        else UpdateType3TaskItem(only);
    }

    void ShowFlag(int id)
    {
        if (Row<Release_FlagConfigVo>(id) is not { } flag) return;
        (lbl_curAttact_num.Text, lbl_curDef_num.Text, lbl_curHp_num.Text) = ($"+{flag.atk}", $"+{flag.def}", $"+{flag.hp}");
        lbl_attribute.Text = flag.desc;
        stage.ShowFlag(flag);
        stage.RefreshEffectShow(flag);
    }

    void ShowTasks()
    {
        spl_accumulate_items.ClearItem();
        dicActivityArmyFlagView.Clear();
        foreach (var task in Selection.curInsBctTaskVoList)
        {
            if (spl_accumulate_items.AddItem<Release_ComponentActivityArmyFlagView>() is not { } view) continue;
            view.UpdateUI(task, ActivityType.ArmyFlag);
            dicActivityArmyFlagView[task.taskId] = view;
        }
        spl_accumulate_items.Reposition(true, false);
        if (Selection.extroInsBctTaskVo is { } extra) UpdateSpecialRewardItem(extra);
    }

    void UpdateSpecialRewardItem(InsBctTaskVo task)
    {
        if (task is not { insideConfigVo: { } row, messageVo: { } record }) return;
        if (Row<Release_FlagConfigVo>(GameUtil.IntParse(row.extra_id)) is not { } flag) return;
        curSpecialBctTaskVo = task;
        lbl_special_tip.Text = flag.desc;
        sp_item_icon.SetSpriteName(flag.icon);
        Com<Release_Sprite>("sp_item_border").Tells(flag.id);
        UpdateSpecialRewardItem(record);
    }

    void UpdateSpecialRewardItem(Release_TaskMessageVo record)
    {
        if (curSpecialBctTaskVo is not { insideConfigVo: { } row }) return;
        var (text, open) = record.receiveProgress == 1 ? (15, false) : record.progress == 1 ? (16, true) : (18, false);
        lbl_specialBtn_name.Text = Text(text);
        btn_specialTask_state.SetEnable(open);
        lbl_progress.Text = Progress(record.achieve, GameUtil.IntParse(row.extra_probability));
    }

    static string Progress(int achieved, int target) => $"{Math.Min(achieved, target)}/{target}";

    /// <summary>A flag that comes with a VIP level.</summary>
    void UpdateType3TaskItem(Release_TaskMessageVo record)
    {
        lbl_get.Text = Text(record.receiveProgress == 1 ? 26 : record.progress == 1 ? 28 : 4);
        btn_get.SetEnable(record.receiveProgress != 1);
        lbl_vip_num.Text = Progress(record.achieve, GameUtil.IntParse(Data.GetInsideConfigVoID(Selection.curTab).details2));
    }

    /// <summary>A flag for sale.</summary>
    void UpdateType2TaskItem(Release_TaskMessageVo record)
    {
        btn_get.SetEnable(record.receiveProgress != 1);
        lbl_get.Text = Text(record.receiveProgress == 1 ? 26 : 27);
        if (record.otherData.Split(';') is not [var currency, var price]) return;
        if (Row<Release_ItemConfigVo>(GameUtil.IntParse(currency)) is not { } item) return;
        lbl_consume_num.Text = price;
        sp_icon.SetSpriteName(item.icon);
    }

    void OnUpdateArmyFlagActivityItem()
    {
        if (Data.GetTempTaskMsgVo is not { taskId: var id }) return;
        var tab = Release_ArmyFlagActivityData.GetTabIDByTaskID(id);
        if (tab == Selection.curTab && Data.GetInsBctTaskVo(tab, id) is { messageVo: { } record })
            switch (Data.GetInsideConfigVoID(tab).help)
            {
                case Release_ArmyFlagActivityData.ByVip: UpdateType3TaskItem(record); break;
                case Release_ArmyFlagActivityData.ForGold: UpdateType2TaskItem(record); break;
                default:
                    dicActivityArmyFlagView.GetValueOrDefault(id)?.UpdateUI(record);
                    if (curSpecialBctTaskVo?.taskId == id) UpdateSpecialRewardItem(record);
                    break;
            }
        dicArmyFlagTabItem.GetValueOrDefault(tab)?.UpdateRedPointShow(Data.HasNews(tab));
    }

    // ---- what the player does ---------------------------------------------------------------------------------

    void BtnClickGetReward()
    {
        if (curSpecialBctTaskVo is { messageVo: { } record } task) Claim(task, record, () => MediatorMgr.g_Ins.OpenTipsMediator(25));
    }

    static void Claim(InsBctTaskVo task, Release_TaskMessageVo record, Action unreached)
    {
        if (record.receiveProgress == 1) Log.Info("已经领取");
        else if (record.progress == 1) Release_ActivityData.Ins.SendReceiveAward(task.activityId, task.taskId);
        else unreached();
    }

    void BtnClickGet()
    {
        if (Selection.curInsBctTaskVoList is not [{ messageVo: { } record } only]) return;
        if (Data.GetInsideConfigVoID(Selection.curTab).help == Release_ArmyFlagActivityData.ForGold) Buy(only, record);
        else Claim(only, record, () =>
        {
            Close();
            MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator");
        });
    }

    void Buy(InsBctTaskVo task, Release_TaskMessageVo record)
    {
        insBctTaskVo = task;
        if (record.receiveProgress == 1) MediatorMgr.g_Ins.OpenTipsMediator(26);
        else if (record.otherData.Split(';') is [_, var gold] && GameUtil.IntParse(gold) is var price)
            FestivalScreen.SpendGold(task.activityId, () => price, FestivalScreen.Question(AboutFlags, price), EnoughItemCallBack);
    }

    void EnoughItemCallBack()
    {
        if (insBctTaskVo is { } task) Release_ActivityData.Ins.SendReceiveAward(task.activityId, task.taskId);
    }
}

public sealed class Release_ComponentArmyFlagTabItem : DayTabItem;

/// <summary>One of the tasks that lead to a flag.</summary>
public sealed class Release_ComponentActivityArmyFlagView : DayTaskRow
{
    public override void UpdateUI(Release_TaskMessageVo task)
    {
        ShowState(task, Code);
        ShowProgress(task.achieve, GameUtil.IntParse(Requirement), Code == (int)ActivityType.Arena);
    }

    protected override void BtnClickGetReward(Release_Button source) => ClaimOrGo(Screen<Release_ArmyFlagActivityMediator>());
}
