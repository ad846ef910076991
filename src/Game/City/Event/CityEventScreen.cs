using Game.World;

namespace Game.Building;

/// <summary>What waits to be settled in the city, with the way there; the last row tells when more will happen.</summary>
public sealed class Release_MainCityBuildEventMediator : BaseWarpContentMediator<Release_BuildingVo?>
{
    const int Rows = 7, Seen = 4;

    Release_Label lbl_left_total_time = null!, lbl_empty_tip = null!;
    Release_Button btn_close = null!, btn_refresh_now = null!;
    Release_ScrollPanel spl_items = null!;
    Release_GameObject warpContnet = null!;
    readonly List<Release_ComponentBuildEventItemView> buildEventViewList = [];

    static Release_BuildingData City => Release_BuildingData.Ins;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        SetWarpContent();
        if (bWarpContent != null) bWarpContent.ItemPlaced = OnInitializeItem;
    }

    protected override void SetWarpContent() => bWarpContent = warpContnet.Go.GetComponent<MultiWarpContent>();
    protected override void SetScrollview() => bScrollPanel = spl_items;

    protected override void Init()
    {
        base.Init();
        InitItems();
        mRelease_Panel!.SetTexts(("lbl_title_name", 1592), ("lbl_refresh_btn_name", 1593), ("lbl_timer", 1594), ("lbl_empty_tip", 1595));
        btn_refresh_now.SetClickDelegate(_ => RefreshNow());
        btn_close.SetClickDelegate(Close);
    }

    protected override void InitItems()
    {
        buildEventViewList.Clear();
        warpContnet.ClearItem();
        for (var i = 0; i < Rows; i++)
        {
            if (warpContnet.AddItem<Release_ComponentBuildEventItemView>() is not { } row) return;
            row.go!.Name = i.ToString();
            row.btn_go.SetClickDelegate(_ => ClickGo(row));
            buildEventViewList.Add(row);
        }
    }

    protected override void FirstOpen()
    {
        City.updateBuildingDelegate += UpdateBuildEvents;
        BTimerMgr.Ins.AddTimerRepeat(_ => RepeatTimer(), 0.5f);
    }

    public override void UpdateWin()
    {
        ShowMainCityEvent();
        RepeatTimer();
    }

    protected override void Destory() => buildEventViewList.Clear();

    void UpdateBuildEvents(int building)
    {
        if (IsOpen) spl_items.Stay(ShowMainCityEvent);
    }

    void ShowMainCityEvent() => InitWarpContent(City.GetBuildingContainBuildEventList());

    protected override void ScrollviewDepthAndEnable()
    {
        base.ScrollviewDepthAndEnable();
        if (spl_items.uiScrollView is { } view) view.Enabled = dataLength > Seen;
    }

    protected override void OnInitializeItem(Node item, int wrapIndex, int realIndex)
    {
        var index = Math.Abs(realIndex);
        item.SetActive(index < dataLength);
        if (index >= dataLength || !int.TryParse(item.Name, out var row) || row >= buildEventViewList.Count) return;
        buildEventViewList[row].buildingVo = GetDataList()[index];
        buildEventViewList[row].UpdateData();
    }

    void RepeatTimer()
    {
        if (!IsOpen) return;
        var left = Release_WorldData.Ins.GetDeltaTime(City.buildEventInfo.startRefreshEventTime.AddMinutes(CurConfigManager.g_Ins.GetCurConfigValue(8602)));
        lbl_left_total_time.Text = GameUtil.GetTimeString(left);
        if (GetDataList().Exists(static b => b != null && !City.IsBuildingContainBuildEvent(b.id))) spl_items.Stay(ShowMainCityEvent);
        foreach (var row in buildEventViewList) row.MyUpdate();
        UpdateRefreshBtnState();
        if (left < 1 || City.IsReachMaxFinishEventCount) Close();
    }

    void UpdateRefreshBtnState()
    {
        lbl_empty_tip.SetActive(City.NotAnyVaildEvent);
        btn_refresh_now.SetEnable(!City.CantRefresh);
    }

    static void RefreshNow()
    {
        if (City.IsReachMaxFinishEventCount) return;
        if (City.LeftRefreshCount < 1 || City.IsAllBuildingContainEvent)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(City.LeftRefreshCount < 1 ? 1595 : 1688);
            return;
        }
        var price = Release_BuildingData.GetRefreshCost(City.GetCurRefreshNum);
        var content = Row<Release_TipsConfigVo>(331)?.textChinese.Replace("%s", price.ToString()) ?? "";
        MediatorMgr.g_Ins.AskWhile(() => !City.CantRefresh && price == Release_BuildingData.GetRefreshCost(City.GetCurRefreshNum), () =>
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(City.SendRefreshNow, Release_Const.ITEM_GOLD, price, true, content, Text(1116), consumeTipId: 1));
    }

    void ClickGo(Release_ComponentBuildEventItemView row)
    {
        if (Screen<Release_WorldMapMediator>() is { IsOpen: true })
        {
            MediatorMgr.g_Ins.OpenBuilding();
            BTimerMgr.Ins.AddTimer(_ => JumpToSelectBuilding(row), 0.02f);
        }
        else if (Screen<Release_BuildingMediator>() is { IsOpen: true }) JumpToSelectBuilding(row);
    }

    void JumpToSelectBuilding(Release_ComponentBuildEventItemView row)
    {
        if (row.buildingVo is not { } building || Screen<Release_BuildingMediator>() is not { } city) return;
        Close();
        city.FocusPosition(building.id, () => city.ShowArrowEffect(building.id), true);
    }
}

/// <summary>An event of the city, or when the next one comes.</summary>
public sealed class Release_ComponentBuildEventItemView : Release_BaseComponentView
{
    public Release_Button btn_go = null!;
    Release_GameObject info_node = null!, next_event_refresh_left_time = null!;
    Release_Label lbl_go_btn_name = null!, lbl_left_time = null!, lbl_event_name = null!,
        lbl_event_desc = null!, lbl_next_event_refresh_left_time = null!, lbl_next_event_refresh = null!;
    Release_Sprite sp_event = null!;

    /// <summary>None in the row about the next event.</summary>
    public Release_BuildingVo? buildingVo;

    public override void GetCom()
    {
        panel!.Fill(this);
        lbl_go_btn_name.Text = Text(17);
    }

    public override void UpdateData()
    {
        info_node.SetActive(buildingVo != null);
        next_event_refresh_left_time.SetActive(buildingVo == null);
        if (buildingVo is { messageVo: not null, buildEventConfigVo: { } row })
        {
            lbl_event_name.Text = GetTextStrByEventviewType(row.eventname, row.eventview);
            lbl_event_desc.Text = row.text;
            sp_event.SetSpriteName(row.eventicon);
        }
        MyUpdate();
    }

    static string GetTextStrByEventviewType(string name, int eventview) =>
        Release_Const.GetColorString(name, eventview switch { 3 => "ffa632", 2 => "dd3030", _ => "2af00f" });

    public void MyUpdate()
    {
        var (city, world) = (Release_BuildingData.Ins, Release_WorldData.Ins);
        if (buildingVo is { messageVo: { } record, buildEventConfigVo: { } row })
        {
            lbl_left_time.Text = GameUtil.GetTimeString(world.GetDeltaTime(record.triggerEventTime.AddSeconds(row.eventtime)));
            return;
        }
        lbl_next_event_refresh.Text = Text(1591, city.LeftRefreshCount);
        lbl_next_event_refresh_left_time.Text = GameUtil.GetTimeString(world.GetDeltaTime(city.buildEventInfo.nextRefreshEventTime));
        if (city.LeftRefreshCount < 1) SetActive(false);
    }
}
