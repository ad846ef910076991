namespace Game.Building;

/// <summary>All military technologies and the points to learn them with.</summary>
public sealed class Release_BuildingTechnologyMediator : Release_BaseMediator
{
    Release_Button btn_close = null!, btn_technology_reset = null!;
    Release_Label lbl_technology_point = null!;
    Release_ScrollPanel spl_technology = null!;
    readonly Dictionary<int, Release_ComponentBuildingTechnologyView> dicTechType_View = [];

    static Release_BuildingTechnologyData Technologies => Release_BuildingTechnologyData.Ins;

    public Release_BuildingTechnologyMediator() => Hear((EventID.E_UPDATE_ROLE, _ => UpdateBuildingTechnology())); // a raised building brings points

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_d_title", 712), ("lbl_d_reset", 713));
        btn_close.SetClickDelegate(Close);
        btn_technology_reset.SetClickDelegate(_ => TechnologyResetBtnClick());
    }

    protected override void FirstOpen()
    {
        Technologies.updateMilitaryTechnologyDelegate += UpdateBuildingTechnology;
        foreach (var technology in Technologies.GetMilitaryTechnologyVoList())
        {
            if (spl_technology.AddItem<Release_ComponentBuildingTechnologyView>() is not { } view) continue;
            view.technologyVo = technology;
            view.btn_technology.SetClickDelegate(_ => TechnologyBtnClick(technology.type));
            dicTechType_View[technology.type] = view;
        }
        spl_technology.Reposition(true, false);
    }

    protected override void NotFirstOpen() => spl_technology.dragOffset = default;
    public override void UpdateWin() => UpdateBuildingTechnology();

    void UpdateBuildingTechnology()
    {
        lbl_technology_point.Text = (Role?.technologyPoint ?? 0).ToString();
        foreach (var view in dicTechType_View.Values) view.UpdateData();
        btn_technology_reset.SetEnable(Technologies.GetMilitaryTechnologyVoList().Exists(static technology => technology.level > 0));
    }

    void TechnologyBtnClick(int type)
    {
        Close();
        Screen<Release_BuildingTechnologyInfoMediator>()?.Show(type, () => spl_technology.Stay(Open));
    }

    void TechnologyResetBtnClick()
    {
        if (Row<Release_TipsConfigVo>(4) is not { } tip) return;
        var price = (int)CurConfigManager.g_Ins.GetCurConfigValue(3001);
        MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(string.Format(tip.textChinese, price),
            () => MediatorMgr.g_Ins.CheckConsumeItemIsEnough(Technologies.SendResetTechnology, Release_Const.ITEM_GOLD, price, closeUIDel: Close), Text(731));
    }

    protected override void Destory() => dicTechType_View.Clear();
}

/// <summary>One military technology: what it does, what its next level does and costs.</summary>
public sealed class Release_BuildingTechnologyInfoMediator : Release_BaseMediator
{
    Release_Label lbl_technology_name = null!, lbl_technology_level = null!, lbl_technology_effect_current = null!,
        lbl_technology_effect_next = null!, lbl_technology_cost = null!;
    Release_Button btn_close = null!, btn_technology_lvlup = null!;
    Release_Sprite sp_technology_image = null!;

    public int curTechType;

    public Release_BuildingTechnologyInfoMediator() => Hear((EventID.E_UPDATE_ROLE, _ => UpdateBuildingTechnology())); // it may be high enough now

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_d_cur", 714), ("lbl_d_next", 715), ("lbl_d_lvlup", 502));
        btn_close.SetClickDelegate(Close);
        maskView?.btn_mask.SetClickDelegate(Close);
        btn_technology_lvlup.SetClickDelegate(TechnologyLevelUpBtnClick);
    }

    void TechnologyLevelUpBtnClick(Release_Button source) => Release_BuildingTechnologyData.Ins.SendUpgradeTechnology(curTechType);

    protected override void FirstOpen() => Release_BuildingTechnologyData.Ins.updateMilitaryTechnologyDelegate += UpdateBuildingTechnology;

    public void Show(int techType, Action closed)
    {
        Open(closed);
        curTechType = techType;
        UpdateBuildingTechnology();
    }

    public void UpdateBuildingTechnology()
    {
        if (curTechType == 0 || Release_BuildingTechnologyData.Ins.GetMilitaryTechnologyVo(curTechType) is not { } technology) return;
        if (Row(technology.id) is not { } row) return;
        lbl_technology_name.Text = row.namec;
        sp_technology_image.SetSpriteName(row.icon);
        lbl_technology_level.Text = $"{technology.level}/{technology.maxLevel}";
        var next = Row(technology.type * 100 + technology.level + 1);
        lbl_technology_effect_current.Text = Row(technology.type * 100 + technology.level)?.effectc ?? Text(154);
        lbl_technology_effect_next.Text = next?.effectc ?? Text(154);
        technology.CheckUnlock();
        var complete = technology.level >= technology.maxLevel;
        btn_technology_lvlup.SetEnable(!complete && technology.isUnlock);
        if (complete) lbl_technology_cost.Text = Release_Const.GetColorString(Text(312), "fdc500");
        else if (!technology.isUnlock) lbl_technology_cost.Text = Release_Const.GetColorString(Text(410, technology.unlockLevel), "dd3030");
        else if (next != null)
            lbl_technology_cost.Text = Release_Const.GetColorString(Text(409) + Release_Const.GetColorString(next.cost_point.ToString(), "fdc500"), "bebeb7");

        static Release_BuildingTechnologyConfigVo? Row(int id) => Row<Release_BuildingTechnologyConfigVo>(id);
    }
}
