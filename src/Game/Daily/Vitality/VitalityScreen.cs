using System.Numerics;
using Game.Assistant;

namespace Game.Activity;

public enum VitalityType { Day = 0, Week = 1 }

/// <summary>The goals of the day with the boxes that their points open, and the rewards of the week.</summary>
public sealed class Release_VitalityMediator : Release_BaseMediator
{
    const int c_MultiViewCount = 5, HundredBox = 5;

    readonly OrderedDictionary<int, Release_ComponentBoxView> dicBoxView = [];
    readonly OrderedDictionary<int, Release_ComponentWeekVitalityItem> dicVitalityWeekView = [];
    readonly List<Release_ComponentVitalityView> m_MultiViewList = new(c_MultiViewCount);
    List<Release_ActivityConfigVo> m_MultiDataList = [];
    BCMultiWarp go_MultiWarp = null!;
    VitalityType curVitalityUIType;

    Release_Label lbl_vitality_value = null!, lbl_vitality_week_num = null!;
    BCProgressBar pb_vitality_value = null!;
    Release_ScrollPanel spl_items = null!, spl_week_items = null!;
    Release_Grid grid_box = null!;
    Release_Sprite sp_select_day = null!, sp_select_week = null!, sp_day_redPoint = null!, sp_week_redPoint = null!;
    Release_GameObject go_day_vitality = null!, go_week_vitality = null!;

    static Release_VitalityData Data => Release_VitalityData.Ins;

    public Release_VitalityMediator() =>
        Hear((EventID.E_UPDATE_WEEK_VITALITY, OnUpdateWeekVitality), (EventID.E_UPDATE_VITALITY_ID, OnUpdateVitalityNum));

    // ---- what the walkthroughs point at
    public Vector2 HundredRewardPos => dicBoxView.TryGetValue(HundredBox, out var box) ? Guidance.GetGoPos(box.go!) : default;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_day").SetClickDelegate(BtnClickDay);
        Com<Release_Button>("btn_week").SetClickDelegate(BtnClickWeek);
        for (var i = 0; i < c_MultiViewCount; i++)
        {
            if (go_MultiWarp.AddItem<Release_ComponentVitalityView>() is not { } view) return;
            view.go!.Name = i.ToString();
            m_MultiViewList.Add(view);
        }
        go_MultiWarp.InitMultiWarp(c_MultiViewCount, OnItemUpdate, spl_items);
    }

    protected override void FirstOpen()
    {
        InitVitalityNumTaskList();
        InitVitalityWeekTaskList();
        RefreshUIByTab(VitalityType.Day);
    }

    /// <summary>Whichever way leads here, it makes way for where its goals lead.</summary>
    public override void Open()
    {
        v_Record = EM_WinRecord.RecordOpen;
        base.Open();
    }

    public override void UpdateWin()
    {
        RefreshMultiListData();
        Redraw();
    }

    protected override void Destory()
    {
        dicBoxView.Clear();
        dicVitalityWeekView.Clear();
        m_MultiViewList.Clear();
        curVitalityUIType = VitalityType.Day;
    }

    // ---- tabs -------------------------------------------------------------------------------------------------

    public void BtnClickDay(Release_Button source) => RefreshUIByTab(VitalityType.Day);
    public void BtnClickWeek(Release_Button source) => RefreshUIByTab(VitalityType.Week);

    public void RefreshUIByTab(VitalityType tab)
    {
        curVitalityUIType = tab;
        var day = curVitalityUIType == VitalityType.Day;
        go_day_vitality.SetActive(day);
        go_week_vitality.SetActive(!day);
        sp_select_day.SetActive(day);
        sp_select_week.SetActive(!day);
    }

    // ---- the day ----------------------------------------------------------------------------------------------

    /// <summary>Tasks that can be done only once the world is old enough.</summary>
    static string LaterScreen(int task) => task switch
    {
        13 => "Release_CountryWarMediator",
        18 => "Release_AlienInvasionMediator",
        19 => "Release_NationArenaAwardMediator",
        _ => "",
    };

    /// <summary>The tasks whose way is open to the role.</summary>
    public void RefreshMultiListData()
    {
        var tasks = Release_ConfigManager.g_Ins.GetList<Release_ActivityConfigVo>() ?? [];
        m_MultiDataList = tasks.FindAll(static row => row.openlevel <= Release_RoleData.Ins.curLevel && MediatorMgr.OpensIn(LaterScreen(row.id)) <= 0);
        go_MultiWarp.InitContent(m_MultiDataList.Count);
    }

    public void OnItemUpdate(int pViewIndex, int pIndex, bool pLimit)
    {
        var view = m_MultiViewList[pViewIndex];
        view.SetActive(!pLimit);
        if (!pLimit) view.RefreshItem(m_MultiDataList[pIndex]);
    }

    public void InitVitalityNumTaskList()
    {
        grid_box.ClearItem();
        dicBoxView.Clear();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_ActivityRewardConfigVo>() ?? [])
            if (grid_box.AddItem<Release_ComponentBoxView>() is { } box)
            {
                dicBoxView[row.id] = box;
                box.btn_box_icon.SetClickDelegate(box.BtnClickBox);
                box.btn_box_icon.SetPressDownDeleate(box.BtnPressDownBoxByVitality);
                box.btn_box_icon.SetPressUpDeleate(box.BtnPressUpBoxByArena);
            }
        grid_box.Reposition();
    }

    public void UpdateVitalityNumTask()
    {
        foreach (var id in dicBoxView.Keys) UpdateVitalityNumTaskByTaskID(id);
    }

    /// <summary>A box that the realm hasn't told of is closed.</summary>
    public void UpdateVitalityNumTaskByTaskID(int taskId)
    {
        if (dicBoxView.TryGetValue(taskId, out var box))
            box.RefreshItem(Data.dicVitalityNumItem_Vo.GetValueOrDefault(taskId) ?? new(taskId, new() { taskId = taskId }), EM_RewardTips.VitalityReward);
        else Log.Error("活跃宝箱任务字典中没有该ui任务id:" + taskId);
    }

    public void UpdateVitalityValue(int value)
    {
        lbl_vitality_value.Text = value.ToString();
        if (Release_ConfigManager.g_Ins.GetList<Release_ActivityRewardConfigVo>() is [.., var last]) pb_vitality_value.SetValue((float)value / last.require);
    }

    // ---- the week ---------------------------------------------------------------------------------------------

    public void InitVitalityWeekTaskList()
    {
        spl_week_items.ClearItem();
        dicVitalityWeekView.Clear();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_ActivityWeekConfigVo>() ?? [])
            if (spl_week_items.AddItem<Release_ComponentWeekVitalityItem>() is { } view) dicVitalityWeekView[row.id] = view;
        spl_week_items.Reposition(true, false);
    }

    public void UpdateVitalityWeekTaskList()
    {
        foreach (var (id, view) in dicVitalityWeekView) view.RefreshItem(Data.dicVitalityWeekItem_Vo.GetValueOrDefault(id) ?? new(id, new() { taskId = id }));
    }

    public void UpdateVitalityWeekValue(int value) => lbl_vitality_week_num.Text = value.ToString();

    // ---- news -------------------------------------------------------------------------------------------------

    /// <summary>Everything but the length of the lists, which stay where they were pulled to.</summary>
    void Redraw()
    {
        UpdateVitalityValue(Data.vitalityValue);
        UpdateVitalityWeekValue(Data.vitalityWeekValue);
        UpdateVitalityNumTask();
        UpdateVitalityWeekTaskList();
        foreach (var view in m_MultiViewList) view.Refresh();
        RefreshRedPointShow();
    }

    public void RefreshRedPointShow()
    {
        sp_day_redPoint.SetActive(Data.HasOpenBox);
        sp_week_redPoint.SetActive(Data.HasOpenWeek);
    }

    /// <summary>It closes every list of news, so all that came with it is known by now.</summary>
    public void OnUpdateWeekVitality(string text) => Redraw();

    public void OnUpdateVitalityNum(string text)
    {
        UpdateVitalityNumTaskByTaskID(Data.GetTempVitalityId);
        RefreshRedPointShow();
    }
}

/// <summary>A reward of the week: what it takes, what it gives, and the button that claims it.</summary>
public sealed class Release_ComponentWeekVitalityItem : Release_BaseComponentView
{
    const float Scale = 0.8f;

    Release_Sprite sp_box = null!, sp_redPoint = null!, sp_received = null!;
    Release_Label lbl_name = null!, lbl_goto = null!, lbl_leftDay = null!, lbl_des = null!;
    Release_ScrollPanel spl_items = null!;
    Release_Button btn_goto = null!;

    public int curTaskId;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_goto.SetClickDelegate(BtnClickGoto);
    }

    public void RefreshItem(BVitalityWeekVo vo)
    {
        if (vo is not { configVo: { } row, messageVo: { } record }) return;
        curTaskId = vo.taskId;
        lbl_name.Text = row.name;
        sp_box.SetSpriteName(row.pic);
        lbl_leftDay.Text = Text(1681, row.require);
        lbl_des.Text = row.describe;
        UpdateRewardItems(row, record);
        var claimed = record.receiveProgress != 0;
        btn_goto.SetActive(!claimed);
        sp_received.SetActive(claimed);
        sp_redPoint.SetActive(vo.IsClaimable);
        lbl_goto.Text = Text(claimed ? 15 : 1682);
        btn_goto.SetSpriteName(vo.IsClaimable ? "ui_button_red" : "ui_button_red_disabled"); // a click says what is missing
    }

    /// <summary>The first is the extra, which grows with the days that were filled.</summary>
    void UpdateRewardItems(Release_ActivityWeekConfigVo row, Release_TaskMessageVo record)
    {
        spl_items.ClearItem();
        var factor = row.GetPropertyNum(record.achieve);
        for (var i = 0; i < row.rewardIDList.Count; i++)
        {
            if (spl_items.AddItem<Release_ComponentItemView>() is not { } item) return;
            item.ShowItem(row.rewardIDList[i], row.rewardNumList[i], Scale);
            if (i > 0) continue;
            item.sp_discount.SetActive(factor != 1);
            item.lbl_discount.Text = $"{MathF.Round(factor * 100)}%{Text(641)}";
        }
        spl_items.Reposition(true, false);
    }

    public void BtnClickGoto(Release_Button source)
    {
        var record = Release_VitalityData.Ins.dicVitalityWeekItem_Vo.GetValueOrDefault(curTaskId)?.messageVo;
        if (record is not { progress: 1 }) MediatorMgr.g_Ins.OpenTipsMediator(1679);
        else if (record.receiveProgress == 0) Release_VitalityData.Ins.SendReceiveVitalityAward(curTaskId, Release_VitalityData.Week);
    }
}

public sealed class VitalityButton() : MenuButton("btn_004_vitality", "Release_VitalityMediator", "sp_vitality_redPoint")
{
    protected override bool IsShown =>
        Release_RoleData.Ins.curLevel >= CurConfigManager.g_Ins.VitalityOpenPlayerLevel || Else.Release_MenuMediator.IsOnPreview(SysOpenType.vitality);
    protected override bool HasNews => Release_VitalityData.Ins.IsShowVitalityRedPoint(0);
    protected override AssistantStepTypes Step => AssistantStepTypes.Activity;
}
