using Game.Login;

namespace Game.Building;

public sealed class Release_ComponentBuildingAttributeView : Release_BaseComponentView
{
    public Release_Label lbl_building_attribute = null!;
    public override void GetCom() => panel!.Fill(this);
}

/// <summary>A finished building: what it gives, what the next level brings and costs, and the way to its extension.</summary>
public sealed class Release_BuildingInfoMediator : Release_BaseMediator
{
    Release_Label lbl_building_name = null!, lbl_building_desc = null!, lbl_lvlup_cost = null!, lbl_extend_desc = null!, lbl_extend = null!, lbl_d_lvlup = null!;
    Release_Button btn_close = null!, btn_lvlup = null!, btn_extend = null!;
    Release_Sprite sp_building_icon = null!, sp_lvlup_cost_icon = null!;
    Release_Grid grid_building_attribute = null!, grid_btn = null!;
    Release_GameObject go_lvlup = null!, go_lvlup_cost = null!, go_extend = null!;
    Release_BuildingVo? currentBuildingVo;

    static string Text(int id, params object?[] args) => Release_Language.GetTextByLanguageId(id, args);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        lbl_d_lvlup.Text = Text(502);
        btn_close.SetClickDelegate(Close);
        btn_lvlup.SetClickDelegate(_ => Upgrade());
        btn_extend.SetClickDelegate(_ => Extend());
    }

    protected override void FirstOpen() => currentBuildingVo = null;

    public void ShowBuildingInfo(Release_BuildingVo vo)
    {
        Open();
        currentBuildingVo = vo;
        lbl_building_name.Text = Text(433, vo.configVo.namec, vo.level);
        sp_building_icon.SetSpriteName(vo.configVo.icon);
        lbl_building_desc.Text = vo.configVo.build_effectc;
        grid_building_attribute.ClearItem();
        foreach (var line in vo.GetAttributeList()) grid_building_attribute.AddItem<Release_ComponentBuildingAttributeView>()!.lbl_building_attribute.Text = line;
        grid_building_attribute.Reposition();

        var next = vo.nextSubConfigVo;
        go_lvlup.SetActive(next != null);
        go_lvlup_cost.SetActive(next is { need_silver: > 0 } or { need_marble: > 0 });
        if (next != null)
        {
            var (item, count) = Release_BuildingMediator.Price(next);
            sp_lvlup_cost_icon.SetSpriteName(item == Release_Const.ITEM_COIN ? "icon_ty_0001_01" : "icon_ty_0003_01");
            lbl_lvlup_cost.Text = count.ToString();
        }
        go_extend.SetActive(vo.type is not (EBuildingType.stele or EBuildingType.department));
        lbl_extend.Text = Text(vo.type == EBuildingType.military ? 434 : 435);
        lbl_extend_desc.Text = vo.type == EBuildingType.military ? "" : ExtendCondition(vo);
        grid_btn.Reposition();
    }

    static string ExtendCondition(Release_BuildingVo vo)
    {
        var byBuilding = vo.configVo.extendBuildingLevelList.Count > 0;
        var steps = byBuilding ? vo.configVo.extendBuildingLevelList : vo.configVo.extendPlayerLevelList;
        if (steps.Count == 0) return "";
        if (vo.extLevel >= steps.Count) return Release_Const.GetColorString(Text(byBuilding ? 438 : 440), "fdc500");
        var reached = byBuilding ? vo.level : Release_RoleData.Ins.curRoleMessageVo?.level ?? 0;
        return reached < steps[vo.extLevel] ? Release_Const.GetColorString(Text(byBuilding ? 437 : 439, steps[vo.extLevel]), "dd3030") : Release_Const.GetColorString(Text(436), "2af00f");
    }

    void Upgrade()
    {
        if (currentBuildingVo is not { nextSubConfigVo: { } next } vo) return;
        if (Release_BuildingData.Ins.GetCurBuildCount() >= (Release_RoleData.Ins.curRoleMessageVo?.maxBuildCount ?? 0) && AppSetting.v_IsCloseRecharge)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(3117);
            return;
        }
        var (item, count) = Release_BuildingMediator.Price(next);
        MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() =>
        {
            Release_BuildingData.Ins.SendBuildingUpgrade(vo.id);
            Close();
        }, item, count, closeUIDel: Close, type: CloseSacOpenMediatorType.BulidingOrUpLevel);
    }

    void Extend()
    {
        if (currentBuildingVo is not { } vo) return;
        if (vo.type == EBuildingType.military)
        {
            Close();
            Release_BuildingTechnologyData.Ins.SendGetTechnologyList();
        }
        else MediatorMgr.g_Ins.GetBaseMediator<Release_BuildingExtendMediator>()?.Show(vo);
    }
}

/// <summary>The steps by which a building is extended, and what each brings.</summary>
public sealed class Release_BuildingExtendMediator : Release_BaseMediator
{
    Release_Button btn_close = null!, btn_extend = null!;
    Release_Label lbl_content = null!, lbl_extend = null!;
    Release_BuildingVo? currentBuildingVo;

    static string Text(int id) => Release_Language.GetTextByLanguageId(id);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        btn_extend.SetClickDelegate(_ =>
        {
            if (currentBuildingVo is { } vo && vo.CanExtend()) Release_BuildingData.Ins.SendExtBuild(vo.id);
            else Close();
        });
    }

    protected override void FirstOpen() => Release_BuildingData.Ins.updateBuildingDelegate += id =>
    {
        if (IsOpen && id == currentBuildingVo?.id) UpdateBuildingExtendInfo();
    };

    public void Show(Release_BuildingVo building)
    {
        Open();
        currentBuildingVo = building;
        UpdateBuildingExtendInfo();
    }

    public void UpdateBuildingExtendInfo()
    {
        if (currentBuildingVo is not { configVo: { } row } vo) return;
        var lines = new List<string>();
        for (var i = 0; i < row.technologyList.Count; i++)
        {
            if (Release_ConfigManager.g_Ins.Get<Release_BuildingTechnologyConfigVo>(row.technologyList[i]) is not { } technology) continue;
            var (condition, colour) = i < vo.extLevel ? (Text(524), "2F6B3C")
                : i < row.extendBuildingLevelList.Count ? (Text(525) + row.extendBuildingLevelList[i], "4A4038")
                : i < row.extendPlayerLevelList.Count ? (Text(526) + row.extendPlayerLevelList[i], "4A4038") : ("", "");
            if (condition != "") lines.Add(Release_Const.GetColorString($"{technology.effectc}  ({condition})", colour));
        }
        lbl_content.Text = string.Join('\n', lines);
        lbl_extend.Text = Text(vo.CanExtend() ? 435 : 1);
    }
}
