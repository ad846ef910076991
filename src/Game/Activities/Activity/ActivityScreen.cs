using Game.World;

namespace Game.Activity;

/// <summary>The operating activities, a tab for each, and the panel that the chosen one asks for.</summary>
public sealed partial class Release_ActivityMediator : Release_BaseMediator
{
    /// <summary>No clock for what lasts longer.</summary>
    const int LongestCountdown = 864000;
    const int HiddenInReview = 1000020;

    readonly Dictionary<int, Release_ComponentActivityTagItem> dicActivityTagItem = [];

    Release_ScrollPanel spl_activityType = null!;
    Release_GameObject go_accumulateType = null!, go_shopType = null!, go_repeatTopUpType = null!;
    Release_GameObject go_continuousRechargelType = null!, go_giftBagCodeType = null!, go_doubleActivityTyte = null!;
    Release_Label lbl_time = null!, lbl_countDown = null!, lbl_myRank = null!;
    Release_Label lbl_double_activity_title = null!, lbl_double_activity_tip = null!, lbl_btn_go = null!;
    Release_Sprite sp_double_activity_main_bg = null!;
    Release_Button btn_rank_look = null!;
    BCInput input_code_num = null!;

    static Release_DBOActivityData Data => Release_DBOActivityData.Ins;

    /// <summary>The activity that is shown, 0 for none.</summary>
    public int CurActivityID { get; private set; }
    BDBOActVo? Current => Data.GetActivity(CurActivityID);

    public Release_ActivityMediator() => Hear(
        (EventID.E_UPDATE_ACCUMULATE_ACTIVITY_TASK, _ => UpdateAccumulateActivityTask(Data.GetTempActivityId, Data.GetTempActivityList)),
        (EventID.E_UPDATE_REPEAT_TOP_UP_ACTIVITY, _ => UpdateRepeatTopUpActivity(Data.GetTempActivityId)),
        (EventID.E_UPDATE_KEEP_ACTIVITY_TASK, _ => UpdateKeepTaskActivityTask(Data.GetTempActivityId, Data.GetTempActivityList)),
        (EventID.E_UPDATE_SHOP_ACTIVITY_TASK, _ => UpdateShopActivityTask(Data.GetTempActivityId, Data.GetTempActivityList)),
        (EventID.E_UPDATE_ACTIVITY_MY_RANK, _ => UpdateActivityMyRank(Board.GetTempMyRank())), (EventID.E_UPDATE_ACITITY_NEW_SERVER, _ => UpdateLeft()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_repeatTopUp.SetClickDelegate(_ => BtnClickRepeatTopUp());
        btn_keepTopUp_look.SetClickDelegate(_ => BtnClickKeepTopUpLook());
        Com<Release_Button>("btn_giftBagCode").SetClickDelegate(_ => Release_ActivityData.Ins.SendcdkReq(CurActivityID, input_code_num.Text));
        btn_rank_look.SetClickDelegate(_ => BtnClickRankLook());
        Com<Release_Button>("btn_go").SetClickDelegate(_ => GoToDouble());
        Release_EffectManager.g_Ins.PlayUiEffect("lianxuchongzhi", Com<Release_GameObject>("go_effect_pos").Go, sp_keepTopUp_bg.GetWidget(), 0, true);
        mRelease_Panel!.SetTexts(
            ("lbl_title", 1014), ("lbl_time", 1003), ("lbl_tip", 1019), ("lbl_get", 1020), ("lbl_btn_rank_look", 3032),
            ("lbl_keepTopUp_TipTop_left", 1015), ("lbl_keepTopUp_TipTop_Right", 1016), ("lbl_today_tip", 1021),
            ("lbl_super_gift", 1017), ("lbl_input_giftcode", 1018), ("lbl_code", 1022));
        lbl_time.SetActive(false);
        InitDays();
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => CountTimeCallBack(), 0.5f);

    public override void UpdateWin() => RefreshActivityTagsListUI();

    /// <summary>Opens the window on an activity.</summary>
    public void OpenUI(int activityId)
    {
        Open();
        RefreshCurActivityTypeUI(activityId);
    }

    protected override void Destory()
    {
        dicActivityTagItem.Clear();
        dicActivityAccumulateItem.Clear();
        dicActivityShopItem.Clear();
        activityContinueRechargeItems.Clear();
        tempDataList.Clear();
        CurActivityID = 0;
    }

    // ---- tabs -------------------------------------------------------------------------------------------------

    /// <summary>Another activity has begun: he goes on with what he looks at.</summary>
    public void AddTab() => spl_activityType.Stay(() => RefreshActivityTagsListUI(CurActivityID));

    void RefreshActivityTagsListUI(int chosen = 0)
    {
        var activities = Data.GetOperationActivityList;
        if (activities.Count == 0) return;
        spl_activityType.ClearItem();
        dicActivityTagItem.Clear();
        CurActivityID = chosen;
        foreach (var activity in activities)
        {
            if (DllToGameUtil.AppInfo().type != 0 && activity.actId == HiddenInReview) continue;
            if (spl_activityType.AddItem<Release_ComponentActivityTagItem>() is not { } tab) continue;
            dicActivityTagItem[activity.actId] = tab;
            tab.Chosen = () => Choose(activity.actId);
            if (CurActivityID == 0) RefreshCurActivityTypeUI(activity.actId);
            tab.RefreshSelectIconShow(activity.actId == CurActivityID);
            tab.UpdateUI(activity);
        }
        spl_activityType.Reposition(true, false);
    }

    /// <summary>Minutes online are counted by the realm, which is asked for them anew.</summary>
    void Choose(int activityId)
    {
        if (activityId == CurActivityID) return;
        RefreshCurActivityTypeUI(activityId);
        if (Data.GetActivityByActType(ActivityType.LiveTime)?.actId == activityId) Release_ActivityData.Ins.SendGetActivityTasksReq(activityId);
    }

    void RefreshCurActivityTypeUI(int activityId)
    {
        if (activityId == CurActivityID || Data.GetActivity(activityId) is not { messageVo: { } record }) return;
        dicActivityTagItem.GetValueOrDefault(CurActivityID)?.RefreshSelectIconShow(false);
        dicActivityTagItem.GetValueOrDefault(activityId)?.RefreshSelectIconShow(true);
        CurActivityID = activityId;
        ShowPanel(record);
        CountTimeCallBack();
    }

    void RefreshNews(int activityId)
    {
        if (Data.GetActivity(activityId) is { } activity) dicActivityTagItem.GetValueOrDefault(activityId)?.UpdateRedPointShow(activity.HasNews);
    }

    // ---- panels -----------------------------------------------------------------------------------------------

    void ShowPanel(Release_DBOActivityInfoMessageVo record)
    {
        var type = (ActivityUIType)record.uiType;
        (ActivityUIType Type, Release_GameObject Panel)[] panels =
        [
            (ActivityUIType.AccumulateType, go_accumulateType),
            (ActivityUIType.SpecialOfferShopType, go_shopType),
            (ActivityUIType.RepeatTopUpType, go_repeatTopUpType),
            (ActivityUIType.KeepTopUpType, go_continuousRechargelType),
            (ActivityUIType.GiftBagCodeType, go_giftBagCodeType),
            (ActivityUIType.DoubleActivity, go_doubleActivityTyte),
        ];
        var shown = type == ActivityUIType.RankType ? ActivityUIType.AccumulateType : type;
        if (panels.All(panel => panel.Type != shown))
        {
            Log.Info("没有此运营活动的类型:" + record.uiType);
            return;
        }
        foreach (var (kind, panel) in panels) panel.SetActive(kind == shown);
        btn_rank_look.SetActive(type == ActivityUIType.RankType);
        lbl_myRank.SetActive(false);
        if (type == ActivityUIType.RankType) AskForRank(record);
        switch (type)
        {
            case ActivityUIType.RankType or ActivityUIType.AccumulateType: UpdateAccumulateActivity(record); break;
            case ActivityUIType.SpecialOfferShopType: UpdateShopActivity(record); break;
            case ActivityUIType.RepeatTopUpType: UpdateRepeatTopUpActivity(record.id); break;
            case ActivityUIType.KeepTopUpType: UpdateKeepTopUpVerticalActivity(record); break;
            case ActivityUIType.DoubleActivity:
                lbl_double_activity_title.Text = record.name;
                lbl_btn_go.Text = Text(17);
                Introduce(record, lbl_double_activity_tip, sp_double_activity_main_bg);
                break;
        }
    }

    internal static Release_ActivityDescribeConfigVo? DescribeRow(Release_DBOActivityInfoMessageVo record) =>
        record.GetDesIDList is [var id, ..] ? Row<Release_ActivityDescribeConfigVo>(id) : null;

    static void Introduce(Release_DBOActivityInfoMessageVo record, Release_Label text, Release_Sprite picture)
    {
        if (DescribeRow(record) is not { } row) return;
        text.Text = Release_Language.AddLineBreak(row.act_des);
        picture.SetSpriteName(row.act_icon);
    }

    /// <summary>The activity's tasks in the order in which they are shown, each with its reward. Tasks that the realm hasn't told of are blank.</summary>
    public static List<BctTaskVo> GetActivityTaskList(int activityId)
    {
        if (Data.GetActivity(activityId) is not { messageVo: { } record } activity) return [];
        List<BctTaskVo> list = [.. record.rewardConfigs.Select(row => new BctTaskVo(row.taskId, new(), activityId))];
        foreach (var task in activity.tasks ?? [])
            if (task.taskId >= 1 && task.taskId <= list.Count) list[task.taskId - 1].messageVo = task;
            else Log.Info("没有该活动的任务id");
        if (activity.type != ActivityType.KeepRecharge)
            list = [.. list.Order(Comparer<BctTaskVo>.Create(static (a, b) => SortUtil.CompareTask(a.messageVo!, b.messageVo!)))];
        if (activity.type != ActivityType.NewServerGo && record.GetParam1List is var parameters && parameters.Count == list.Count)
            record.sortParam1 = string.Join(';', list.Select(task => parameters[task.taskId - 1]));
        return list;
    }

    void CountTimeCallBack()
    {
        if (!IsOpen || Current is not { messageVo: { } record }) return;
        var left = Release_WorldData.Ins.GetDeltaTime(record.stopTime);
        var shown = record.uiType != (int)ActivityUIType.GiftBagCodeType && left is >= 1 and <= LongestCountdown;
        lbl_time.SetActive(shown);
        if (shown) lbl_countDown.Text = GameUtil.GetTimeStringWithDay((int)left);
    }

    /// <summary>Goes where today's activity pays.</summary>
    void GoToDouble()
    {
        if (Current is not { type: var type and >= ActivityType.BuildingDouble and <= ActivityType.EquipForceDiscount }) return;
        Close();
        switch (type)
        {
            case ActivityType.BuildingDouble: MediatorMgr.g_Ins.OpenBuilding(); break;
            case ActivityType.MilitaryExploitsDouble:
                Screen<Military.Release_MilitaryExploitsMediator>()?.BtnClickMilitary(null);
                break;
            case ActivityType.InstanceDouble: MediatorMgr.g_Ins.OpenScreen("Release_InstanceMediator"); break;
            case ActivityType.CityWallDouble:
                if (Release_AtkTownRewardData.Ins.GetAtkTownList2() is [{ messageVo: { } notice }, ..])
                    TaskPlaces.OnMap(() => Screen<Release_WorldMapMediator>()?.SetMapPos(notice.cityId, DirectArrowState.AtkCityReward));
                else TaskPlaces.OnMap(TaskPlaces.OpenSieges);
                break;
            case ActivityType.ExpeditionDouble: TaskPlaces.OnMap(static () => MediatorMgr.g_Ins.OpenScreen("Release_ExpeditionMediator")); break;
            case ActivityType.EquipForceDiscount: Equip.Release_EquipMediator.OpenAt(Equip.EFunctionType.Reinforce); break;
        }
    }
}

/// <summary>An activity's tab, or the day's in the first week and the contest.</summary>
public sealed class Release_ComponentActivityTagItem : TagItem
{
    const int Most = 4;

    public void UpdateUI(BDBOActVo activity)
    {
        if (activity.messageVo is not { } record) return;
        if (string.IsNullOrEmpty(record.name)) Log.Error("活动name为空id：" + record.id);
        else Caption = record.name.Length > Most ? record.name[..Most] : record.name;
        UpdateRedPointShow(activity.HasNews);
    }
}

/// <summary>A tablet in a column of tabs. It is ticked by who shows what it stands for, not by the click itself.</summary>
public abstract class TagItem : Release_BaseComponentView
{
    Release_Checkbox cb_tag = null!;
    Release_Sprite sp_tag_redPoint = null!;

    public Action? Chosen;
    public string Caption { set => cb_tag.TabLab = value; }

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        cb_tag.SetValue(false);
        cb_tag.SetOnClick(_ => Chosen?.Invoke());
    }

    public void RefreshSelectIconShow(bool isShow) => cb_tag.SetValue(isShow);
    public void UpdateRedPointShow(bool isShow) => sp_tag_redPoint.SetActive(isShow);
}
