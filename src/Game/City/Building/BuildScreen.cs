using Game.Assistant;

namespace Game.Building;

/// <summary>The constructions under way, what could be begun next, and how to get more builders.</summary>
public sealed class Release_BuildingBuildMediator : Release_BaseMediator
{
    const int Caption = 36, Row = 40, Suggestions = 2;

    Release_Sprite sp_border = null!;
    Release_Table tb_build = null!;
    Release_GameObject go_build_building = null!, go_build_separate = null!, go_build_can_build = null!, go_build_tip = null!, go_build_complete = null!;
    Release_Grid grid_build_building = null!, grid_build_can_build = null!;
    Release_Label lbl_build_tip = null!;
    readonly List<Release_ComponentBuildBuildingView> buildingViewList = [];

    /// <summary>The building to which the list has led last.</summary>
    public int Chosen { get; private set; }

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_d_building", 709), ("lbl_d_canbuild", 710), ("lbl_d_complete", 711));
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    protected override void FirstOpen()
    {
        Release_BuildingData.Ins.buildingLevelUpDelegate += BuildingLevelUp;
        Release_BuildingData.Ins.updateBuildingDelegate += BuildingChanged;
        BTimerMgr.Ins.AddTimerRepeat(_ => CallBackRefreshViewData(), 1);
    }

    void CallBackRefreshViewData()
    {
        if (IsOpen) foreach (var view in buildingViewList) view.UpdateData();
    }

    public override void UpdateWin() => Refresh();

    protected override void Destory()
    {
        Release_BuildingData.Ins.buildingLevelUpDelegate -= BuildingLevelUp;
        Release_BuildingData.Ins.updateBuildingDelegate -= BuildingChanged;
        buildingViewList.Clear();
    }

    void BuildingLevelUp(int building) => Refresh();

    static bool Grows(Release_BuildingVo building) => building.state is EBuildingUIState.building or EBuildingUIState.upgrading;

    /// <summary>Lots that a new level opens are told after it, and the aide may set builders to work.</summary>
    void BuildingChanged(int id)
    {
        if (!IsOpen || Release_BuildingData.Ins.GetBuilding(id) is not { } building) return;
        if (building.state == EBuildingUIState.canBuild || Grows(building) && !buildingViewList.Exists(view => view.buildingVo == building)) Refresh();
    }

    void Refresh()
    {
        if (!IsOpen) return;
        var buildings = Release_BuildingData.Ins.GetBuildingList();
        foreach (var building in buildings) building.UpdateInfo(); // his level may have opened some while he wasn't in the city
        buildingViewList.Clear();
        grid_build_building.ClearItem();
        foreach (var building in buildings.Where(Grows))
        {
            if (grid_build_building.AddItem<Release_ComponentBuildBuildingView>() is not { } view) continue;
            view.buildingVo = building;
            view.btn_build_building.SetClickDelegate(_ => BtnClick(building.id));
            view.UpdateData();
            buildingViewList.Add(view);
        }
        grid_build_building.Reposition();

        grid_build_can_build.ClearItem();
        var next = buildings.FindAll(static b => b.state == EBuildingUIState.canBuild || b.CanLevelUp());
        SortUtil.Sort(next);
        foreach (var building in next.Take(Suggestions))
        {
            if (grid_build_can_build.AddItem<Release_ComponentBuildCanBuildView>() is not { } view) continue;
            view.buildingVo = building;
            view.btn_build_can_build.SetClickDelegate(_ =>
            {
                BtnClick(building.id);
                Guidance.CheckAssistantStep(AssistantStepTypes.SuggestUpBuildFirstPos);
            });
            view.UpdateData();
        }
        grid_build_can_build.Reposition();
        Arrange(buildingViewList.Count, Math.Min(next.Count, Suggestions), ShowTip());
    }

    /// <summary>One of the ways to more builders that are still open to the player.</summary>
    bool ShowTip()
    {
        if (Role is not { } role) return false;
        if (Row<Release_TipsConfigVo>(12)?.textChinese.Split(';') is not [var ofVip, var ofLevel]) return false;
        List<string> ways = [];
        if (role.vipLevel < CurConfigManager.g_Ins.AddBuildCountVipLevel && !AppSetting.v_IsCloseRecharge) ways.Add(ofVip);
        if (role.level < CurConfigManager.g_Ins.AddBuildCountPlayerLevel) ways.Add(ofLevel);
        if (ways.Count == 0) return false;
        lbl_build_tip.Text = ways[RandomUtil.RandomInt(ways.Count)];
        return true;
    }

    void Arrange(int working, int possible, bool tip)
    {
        var height = 0;
        Part(go_build_building, working > 0, Caption + Row * working);
        Part(go_build_separate, working > 0);
        Part(go_build_can_build, possible > 0, Caption + Row * possible);
        Part(go_build_complete, possible == 0);
        Part(go_build_tip, tip);
        tb_build.Reposition();
        sp_border.Size = new(300, height + 30);

        void Part(Release_GameObject part, bool shown, int high = 0)
        {
            part.SetActive(shown);
            if (!shown || part.GetWidget() is not { } widget) return;
            if (high > 0) widget.Height = high;
            height += widget.Height;
        }
    }

    void BtnClick(int building)
    {
        Close();
        Chosen = building;
        if (Screen<Release_BuildingMediator>() is not { } city) return;
        city.SendTo(building);
        city.ShowArrowEffect(building);
    }

    public System.Numerics.Vector2 FirstUpBuildPos => grid_build_can_build.Go.Children is [var first, ..] ? Guidance.GetGoPos(first) : default;
}
