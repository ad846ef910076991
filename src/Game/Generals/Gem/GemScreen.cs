namespace Game.Gem;

/// <summary>All gems, with what is held of each, and how the chosen one becomes a better one.</summary>
public sealed class Release_GemMediator : Release_BaseMediator
{
    const float LEVEL_UP_INTERVAL = 0.2f, Blocked = 3;
    const int c_ClickMax = 3, c_ClickTips = 8, c_MultiViewCount = 15, Tries = 10;

    Release_Button btn_help = null!, btn_lvlup = null!;
    Release_ScrollPanel spl_gems = null!;
    Release_Sprite sp_select_gem = null!;
    Release_GameObject go_can_lvlup = null!, go_success_rate = null!, go_before = null!, go_after = null!, go_max_level = null!;
    Release_Label lbl_lvlup = null!, lbl_risk = null!;
    Release_Grid grid_btn = null!;
    BCMultiWarp go_MultiWarp = null!;

    readonly List<Release_Checkbox> gemCheckboxGroup = [];
    readonly List<Release_ComponentGemView> m_MultiViewList = [];
    readonly Dictionary<int, int> dicGemId_ViewIndex = [];
    Release_ComponentGemAttributeView? before, after;
    List<BGemVo> m_MultiDataList = [];
    List<int> failIndexList = [];
    int currentSelectGemId, curLvUpResultIndex, curGemId, nextGemId, curGemExpend, m_ClickCount, showTimerId;
    Release_UpgradeGemMessageVo? delayReceiveMessageVo;

    static Release_GemData Data => Release_GemData.Ins;
    static Release_GemConfigVo? Row(int id) => Row<Release_GemConfigVo>(id);

    // ---- life -------------------------------------------------------------------------------------------------

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        before = go_before.AddItem<Release_ComponentGemAttributeView>();
        after = go_after.AddItem<Release_ComponentGemAttributeView>();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_help.SetClickDelegate(static _ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.gem, null, Text(1), Text(501)));
        btn_lvlup.SetClickDelegate(_ => LevelUpClick(), repeats: true);
        btn_lvlup.SetLongPressDeleate(_ => { if (btn_lvlup.GetEnable()) Data.SendUpgradeGem(currentSelectGemId, (int)GemUpLevelType.One); });
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, false);
    }

    protected override void FirstOpen()
    {
        ForgetTries();
        go_MultiWarp.ClearItem();
        m_MultiViewList.Clear();
        for (var i = 0; i < c_MultiViewCount; i++)
        {
            if (go_MultiWarp.AddItem<Release_ComponentGemView>() is not { } view) break;
            view.go!.Name = $"{i}";
            view.SetActive(true);
            m_MultiViewList.Add(view);
        }
        go_MultiWarp.InitMultiWarp(m_MultiViewList.Count, ShowGem, spl_gems);
        Data.updateGemDelegate += UpdateGemInfo;
        before?.SetActive(false);
        after?.SetActive(false);
    }

    public override void UpdateWin()
    {
        m_MultiDataList = Data.GetGemList();
        go_MultiWarp.InitContent(m_MultiDataList.Count);
    }

    public override void Open(Action? pCallBack)
    {
        m_ClickCount = 0;
        base.Open(pCallBack);
    }

    public override void Close(Release_Button? source)
    {
        currentSelectGemId = 0;
        base.Close(source);
    }

    protected override void Destory()
    {
        gemCheckboxGroup.Clear();
        (before, after) = (null, null);
        ForgetTries();
    }

    void ForgetTries()
    {
        failIndexList = [];
        (currentSelectGemId, curLvUpResultIndex, curGemId, nextGemId, curGemExpend) = (0, 0, 0, 0, 0);
    }

    // ---- list and panel ---------------------------------------------------------------------------------------

    void ShowGem(int view, int index, bool beyond)
    {
        var cell = m_MultiViewList[view];
        cell.SetActive(!beyond);
        if (beyond) return;
        var gem = m_MultiDataList[index];
        cell.cb_gem.SetGroup(gemCheckboxGroup);
        cell.cb_gem.SetStateChange((_, chosen) => { if (chosen) GemStateChange(cell); });
        cell.gemVo = gem;
        cell.UpdateInfo();
        dicGemId_ViewIndex[gem.id] = view;
        if (currentSelectGemId != 0) cell.cb_gem.Follow(gem.id == currentSelectGemId);
        else cell.cb_gem.IsChecked = true;
    }

    /// <summary>The view in which a gem is to be seen; the list gives its views to others as it scrolls.</summary>
    Release_ComponentGemView? ViewOf(int gemId) =>
        dicGemId_ViewIndex.TryGetValue(gemId, out var index) && m_MultiViewList[index] is { gemVo: { } shown } view && shown.id == gemId ? view : null;

    void GemStateChange(Release_ComponentGemView cell)
    {
        if (cell.gemVo is not { configVo: { } row }) return;
        currentSelectGemId = row.id;
        ShowGemUpgradeInfo();
        sp_select_gem.SetSpriteName(row.gemicon);
    }

    void ShowGemUpgradeInfo()
    {
        if (currentSelectGemId == 0) return;
        if (Row(currentSelectGemId) is not { } row)
        {
            Log.Error("宝石界面 ShowGemUpgradeInfo BGemConfigVo 未找到：gemId = " + currentSelectGemId);
            return;
        }
        before?.ShowGemInfo(row.id, false);
        after?.ShowGemInfo(row.nextid, true);
        lbl_lvlup.Text = row.expend == 1 ? Text(502) : row.expend + Text(503);
        var canRise = row.nextid != 0;
        btn_lvlup.SetActive(canRise);
        go_can_lvlup.SetActive(canRise);
        var chance = row.probabilityList.FirstOrDefault(1);
        lbl_risk.SetActive(canRise && chance < 1);
        lbl_risk.Text = Text(5150, $"{chance * 100:0}");
        go_success_rate.SetActive(false);
        go_max_level.SetActive(!canRise);
        btn_lvlup.SetEnable(Data.GetGem(row.id)?.Count >= row.expend);
        btn_lvlup.Lacks(row.id);
        grid_btn.Reposition();
    }

    public void UpdateGemInfo(int gemId)
    {
        if (!IsOpen) return;
        ViewOf(gemId)?.UpdateInfo();
        ShowGemUpgradeInfo();
    }

    // ---- better gems ------------------------------------------------------------------------------------------

    void LevelUpClick()
    {
        if (++m_ClickCount is >= c_ClickMax and <= c_ClickTips) MediatorMgr.g_Ins.OpenTipsMediator(3106);
        Data.SendUpgradeGem(currentSelectGemId, (int)GemUpLevelType.One);
    }

    public void AutoLvlUpBtnClick(Release_Button source) => Data.SendUpgradeGem(currentSelectGemId, (int)GemUpLevelType.Ten);

    public void GemLvUpResult(Release_UpgradeGemMessageVo record)
    {
        if ((GemUpLevelType)record.operation == GemUpLevelType.One)
        {
            Take(record);
            Celebrate(record.failcount == 0);
            if (IsOpen && record.failcount > 0) MediatorMgr.g_Ins.OpenTipsMediator(5151);
        }
        else if ((GemUpLevelType)record.operation == GemUpLevelType.Ten)
        {
            if (IsOpen) ShowTries(record);
            else Take(record);
        }
    }

    static void Take(Release_UpgradeGemMessageVo record)
    {
        Data.UpdateGem(record.gem);
        Data.UpdateGem(record.nextlevelGem);
    }

    /// <summary>Plays ten tries one after the other; the true counts come at the end.</summary>
    void ShowTries(Release_UpgradeGemMessageVo record)
    {
        btn_lvlup.SetEnable(false);
        (delayReceiveMessageVo, curLvUpResultIndex, curGemId) = (record, 1, record.gem?.gemid ?? 0);
        if (Row(curGemId) is { } row) (curGemExpend, nextGemId) = (row.expend, row.nextid);
        failIndexList = RandomUtil.getNoRepeatIntList(record.failcount, 1, Tries);
        showTimerId = BTimerMgr.Ins.AddTimerRepeat(_ => ShowTry(), LEVEL_UP_INTERVAL);
        Screen<Release_BMaskMediator>()?.CanNotControl(Blocked);
        BTimerMgr.Ins.AddTimer(_ => EndTries(), Blocked);
    }

    void ShowTry()
    {
        if (curLvUpResultIndex == 0) return;
        ViewOf(curGemId)?.Count(-curGemExpend);
        var success = !failIndexList.Contains(curLvUpResultIndex);
        if (success) ViewOf(nextGemId)?.Count(1);
        Celebrate(success);
        if (++curLvUpResultIndex <= Tries) return;
        curLvUpResultIndex = 0;
        Screen<Release_BMaskMediator>()?.Close();
    }

    void EndTries()
    {
        if (delayReceiveMessageVo is not { } record)
        {
            Log.Error("宝石升级结果回复数据为null");
            return;
        }
        BTimerMgr.Ins.RemoveTimer(showTimerId);
        delayReceiveMessageVo = null;
        Take(record);
    }

    void Celebrate(bool success)
    {
        if (!IsOpen) return;
        var (sound, effect, life) = success ? ("ui_baoshishengji", "baoshi_shenjichenggong", 1.5f) : ("ui_baoshiposui", "baoshi_shenjishibai", 1.2f);
        SoundManager.g_Ins.sePlayer.PlaySE(sound);
        Release_EffectManager.g_Ins.PlayUiEffect(effect, sp_select_gem.Go, sp_select_gem.GetWidget(), life, true);
    }
}
