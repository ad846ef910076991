using System.Numerics;
using System.Text;
using Game.Assistant;

namespace Game.Building;

public sealed class Release_ComponentBuildingAttributeView : Release_BaseComponentView
{
    Release_Label lbl_building_attribute = null!, lbl_value = null!;
    public override void GetCom() => panel!.Fill(this);

    /// <summary>The caption before the colon, and below those of the other lines what it stands for.</summary>
    public void Show(string line)
    {
        var colon = line.IndexOf('：') + 1;
        lbl_building_attribute.Text = colon > 0 ? line[..colon] : line;
        lbl_value.Text = colon > 0 ? line[colon..] : "";
    }
}

/// <summary>A finished building: what it gives, what the next level brings and costs, and the way to its extension.</summary>
public sealed class Release_BuildingInfoMediator : Release_BaseMediator
{
    Release_Label lbl_building_name = null!, lbl_building_desc = null!, lbl_lvlup_cost = null!,
        lbl_extend_desc = null!, lbl_extend = null!, lbl_d_lvlup = null!;
    Release_Button btn_close = null!, btn_lvlup = null!, btn_extend = null!;
    Release_Sprite sp_building_icon = null!, sp_lvlup_cost_icon = null!, sp_redpoint_btn_extend = null!;
    Release_Grid grid_building_attribute = null!, grid_btn = null!;
    Release_GameObject go_lvlup = null!, go_lvlup_cost = null!, go_extend = null!;
    Release_BuildingVo? currentBuildingVo;

    /// <summary>The text that says why it can't be raised now, 0 when it can.</summary>
    int Obstacle => Release_BuildingData.Ins.AreBuildersBusy ? 3117 : currentBuildingVo?.level >= Release_RoleData.Ins.curLevel ? 323 : 0;

    public Release_BuildingInfoMediator() => Hear((EventID.E_UPDATE_ROLE, _ => ShowObstacle()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        lbl_d_lvlup.Text = Text(502);
        btn_close.SetClickDelegate(OnClose);
        btn_lvlup.SetClickDelegate(UpgradeBtnClick);
        btn_extend.SetClickDelegate(ExtendBtnClick);
    }

    protected override void FirstOpen()
    {
        currentBuildingVo = null;
        Release_BuildingData.Ins.updateBuildingDelegate += Follow;
    }

    /// <summary>The aide builds, too. What he has begun is no finished building any more.</summary>
    void Follow(int building)
    {
        if (!IsOpen) return;
        if (building != currentBuildingVo?.id) ShowObstacle(); // its builder may be free now
        else if (currentBuildingVo.state == EBuildingUIState.buildComplete) Refresh();
        else Close();
    }

    /// <summary>To be called when the building has been extended, which is done in a window above this one.</summary>
    public void Refresh()
    {
        if (IsOpen && currentBuildingVo is { } vo) ShowBuildingInfo(vo);
    }

    void ShowObstacle() => btn_lvlup.SetSpriteName(Obstacle == 0 ? "ui_button_red" : "ui_button_red_disabled");

    void OnClose(Release_Button source)
    {
        Close();
        Guidance.CheckAssistantStep(AssistantStepTypes.CloseBuildInfo);
    }

    public Vector2 BtnClosePos => Guidance.GetGoPos(btn_close.Go);

    public void ShowBuildingInfo(Release_BuildingVo vo)
    {
        Show(vo, Text(433, vo.configVo.namec, vo.level), vo.GetAttributeList());
        ShowObstacle();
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
        sp_redpoint_btn_extend.SetActive(vo.type == EBuildingType.military && Release_BuildingTechnologyData.Ins.CanLearn);
        grid_btn.Reposition();
    }

    void Show(Release_BuildingVo vo, string title, List<string> lines)
    {
        Open();
        currentBuildingVo = vo;
        lbl_building_name.Text = title;
        sp_building_icon.SetSpriteName(vo.configVo.icon);
        lbl_building_desc.Text = vo.configVo.build_effectc;
        grid_building_attribute.ClearItem();
        foreach (var line in lines)
            grid_building_attribute.AddItem<Release_ComponentBuildingAttributeView>()?.Show(line);
        grid_building_attribute.Reposition();
    }

    /// <summary>What the latest extension gave and what the next one will.</summary>
    public void ShowExtendInfo(Release_BuildingVo vo)
    {
        var steps = vo.configVo.technologyList;
        Show(vo, Text(441, vo.configVo.namec, vo.extLevel),
            [Text(442) + (Effect(steps, vo.extLevel - 1) ?? Text(443)), Text(444) + (Effect(steps, vo.extLevel) ?? Text(445))]);
        go_lvlup_cost.SetActive(false);
    }

    /// <summary>All extensions in a pop-up, each with its condition.</summary>
    public static void ShowExtendPanel(Release_BuildingVo vo, Action? sure, string sureText)
    {
        var (row, text) = (vo.configVo, new StringBuilder("\n"));
        for (var i = 0; i < row.technologyList.Count; i++)
            if (Effect(row.technologyList, i) is { } effect)
                text.Append(i < vo.extLevel ? Text(446, effect)
                    : i < row.extendBuildingLevelList.Count ? Text(447, effect, row.extendBuildingLevelList[i])
                    : i < row.extendPlayerLevelList.Count ? Text(448, effect, row.extendPlayerLevelList[i]) : "").Append('\n');
        MediatorMgr.g_Ins.OpenPopHelpMediator(text.ToString(), sure, sureText, Text(449));
    }

    public static string? Effect(List<int> technologies, int step) =>
        step >= 0 && step < technologies.Count ? Row<Release_BuildingTechnologyConfigVo>(technologies[step])?.effectc : null;

    static string ExtendCondition(Release_BuildingVo vo)
    {
        var byBuilding = vo.configVo.extendBuildingLevelList.Count > 0;
        var steps = byBuilding ? vo.configVo.extendBuildingLevelList : vo.configVo.extendPlayerLevelList;
        if (steps.Count == 0) return "";
        if (vo.extLevel >= steps.Count) return Release_Const.GetColorString(Text(byBuilding ? 438 : 440), "fdc500");
        var reached = byBuilding ? vo.level : Role?.level ?? 0;
        return reached < steps[vo.extLevel]
            ? Release_Const.GetColorString(Text(byBuilding ? 437 : 439, steps[vo.extLevel]), "dd3030")
            : Release_Const.GetColorString(Text(436), "2af00f");
    }

    void UpgradeBtnClick(Release_Button source)
    {
        if (currentBuildingVo is not { nextSubConfigVo: { } next } vo) return;
        if (Obstacle is not 0 and var why)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(why); // or who lacks silver, too, would pay for some first
            return;
        }
        var (item, count) = Release_BuildingMediator.Price(next);
        MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() =>
        {
            Release_BuildingData.Ins.SendBuildingUpgrade(vo.id);
            SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_building_build_start);
            Close();
        }, item, count, closeUIDel: Close, type: CloseSacOpenMediatorType.BulidingOrUpLevel);
    }

    void ExtendBtnClick(Release_Button source)
    {
        if (currentBuildingVo is not { } vo) return;
        if (vo.type == EBuildingType.military)
        {
            Close();
            Screen<Release_BuildingTechnologyMediator>()?.Open();
        }
        else Screen<Release_BuildingExtendMediator>()?.Show(vo);
    }
}
