namespace Game.Building;

/// <summary>A building that is being worked on, in the list of constructions.</summary>
public sealed class Release_ComponentBuildBuildingView : Release_BaseComponentView
{
    public Release_Button btn_build_building = null!;
    Release_Label lbl_building_name = null!, lbl_time = null!;
    BCProgressBar pb_time = null!;
    public Release_BuildingVo? buildingVo;

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        if (buildingVo is not { messageVo: { } record }) return;
        lbl_building_name.Text = Release_Const.GetColorString(buildingVo.configVo.namec, "bebeb7");
        lbl_time.Text = GameUtil.GetTimeString((int)record.finishConstructRemainTime + 1);
        if (buildingVo.nextSubConfigVo is { time: > 0 } next) pb_time.SetValue(1 - record.finishConstructRemainTime / next.time);
    }
}

/// <summary>A building that could be worked on next, with its price.</summary>
public sealed class Release_ComponentBuildCanBuildView : Release_BaseComponentView
{
    public Release_Button btn_build_can_build = null!;
    Release_Label lbl_building_name = null!, lbl_cost = null!;
    Release_Sprite sp_cost_icon = null!;
    public Release_BuildingVo? buildingVo;

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        if (buildingVo == null) return;
        var isNew = buildingVo.state == EBuildingUIState.canBuild ? Release_Const.GetColorString(Text(548), "2af00f") + " " : "";
        lbl_building_name.Text = isNew + Release_Const.GetColorString(buildingVo.configVo.namec, "bebeb7");
        ShowCost(buildingVo, sp_cost_icon, lbl_cost);
    }

    /// <summary>The price of the next level in silver, or else in marble. False when there is none.</summary>
    internal static bool ShowCost(Release_BuildingVo building, Release_Sprite icon, Release_Label cost)
    {
        if (building.nextSubConfigVo is not { } next || next is { need_silver: < 1, need_marble: < 1 }) return false;
        icon.SetSpriteName(next.need_silver > 0 ? "icon_ty_0001_01" : "icon_ty_0003_01");
        cost.Text = (next.need_silver > 0 ? next.need_silver : next.need_marble).ToString();
        return true;
    }
}

/// <summary>A military technology in the list of all.</summary>
public sealed class Release_ComponentBuildingTechnologyView : Release_BaseComponentView
{
    static readonly Color s_locked = new(0.5f, 0.5f, 0.5f);

    public Release_Button btn_technology = null!;
    Release_Sprite sp_technology_image = null!;
    Release_Label lbl_technology_name = null!, lbl_technology_level = null!;
    public BMilitaryTechnologyVo? technologyVo;

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        if (technologyVo is not { } technology || Row<Release_BuildingTechnologyConfigVo>(technology.id) is not { } row) return;
        lbl_technology_name.Text = row.namec;
        sp_technology_image.SetSpriteName(row.icon);
        technology.CheckUnlock();
        sp_technology_image.SetSpriteColor(technology.isUnlock ? Color.White : s_locked);
        if (technology.isUnlock) lbl_technology_level.Text = Release_Const.GetColorString($"{technology.level}/{technology.maxLevel}", "bebeb7");
    }
}
