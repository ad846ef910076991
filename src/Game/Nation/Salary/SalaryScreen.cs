namespace Game.Salary;

/// <summary>What each office earns. Yesterday's own is paid here.</summary>
public sealed class Release_FiefSalaryMediator : Release_BaseMediator
{
    const int Yesterday = 1603, Commoner = 6, CommonerName = 148;

    readonly Dictionary<int, Release_ComponentFiefSalaryItem> dicFiefSalaryItem = [];

    Release_ScrollPanel spl_items = null!;
    Release_Label lbl_lastDay_office = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        InitItems();
    }

    protected override void FirstOpen() => Release_FiefSalaryData.Ins.updateFiefSalaryDelegate += UpdateFiefSalaryItem;

    /// <summary>The office that is paid is in sight, also the lowest.</summary>
    public override void UpdateWin()
    {
        var office = Release_FiefSalaryData.Ins.curSalaryId;
        spl_items.dragOffset = new(0, office == Commoner ? 0 : Math.Min(0, spl_items.clipSize.Y - office * spl_items.gridHeight));
    }

    protected override void Destory() => dicFiefSalaryItem.Clear();

    public void InitItems()
    {
        ShowOffice(Release_FiefSalaryData.Ins.curSalaryId);
        spl_items.ClearItem();
        dicFiefSalaryItem.Clear();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_SalaryConfigVo>() ?? [])
        {
            if (spl_items.AddItem<Release_ComponentFiefSalaryItem>() is not { } item) break;
            item.InitUI(row.id);
            item.spl_coin_items.uip.Depth = (mRelease_Panel!.uiPanel?.Depth ?? 0) + 2;
            dicFiefSalaryItem[row.id] = item;
            item.UpdateUI(row.id);
        }
        spl_items.Reposition(true, false);
    }

    void ShowOffice(int office)
    {
        if (office == Commoner) lbl_lastDay_office.Text = Text(Yesterday) + Text(CommonerName);
        else if (Row<Release_SalaryConfigVo>(office) is { } row) lbl_lastDay_office.Text = Text(Yesterday) + row.RemarksChinese;
    }

    public void UpdateFiefSalaryItem(int id)
    {
        if (!isInit) return;
        ShowOffice(Release_FiefSalaryData.Ins.curSalaryId);
        dicFiefSalaryItem.GetValueOrDefault(id)?.UpdateUI(id);
    }
}

public sealed class Release_ComponentFiefSalaryItem : Release_BaseComponentView
{
    const float RewardScale = 0.8545f;

    public Release_ScrollPanel spl_coin_items = null!;
    Release_Sprite sp_icon = null!;
    Release_Button btn_task_state = null!;
    Release_Label lbl_btn_name = null!, lbl_name = null!;
    int curSalaryId;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_task_state.SetClickDelegate(_ => BtnClickGoto());
    }

    public void InitUI(int id)
    {
        if (Row<Release_SalaryConfigVo>(id) is not { } row) return;
        curSalaryId = id;
        sp_icon.SetSpriteName(row.Icon);
        lbl_name.Text = row.RemarksChinese;
        spl_coin_items.ShowRewards(row.rewardIdList.Count == row.rewardNumList.Count ? row.rewardIdList.Zip(row.rewardNumList) : [], RewardScale);
    }

    public void UpdateUI(int id)
    {
        if (Release_FiefSalaryData.Ins.GetFiefSalaryVo(id) is not { } salary) return;
        btn_task_state.SetEnable(salary.state == SalaryType.Get);
        lbl_btn_name.Text = Text(salary.state == SalaryType.HasGet ? 15 : 16);
    }

    void BtnClickGoto()
    {
        if (Release_FiefSalaryData.Ins.GetFiefSalaryVo(curSalaryId)?.state == SalaryType.Get) Release_FiefSalaryData.Ins.SendReceiveSalaryRewardReq();
    }
}
