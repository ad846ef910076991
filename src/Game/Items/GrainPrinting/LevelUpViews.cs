namespace Game.GrainPrinting;

/// <summary>Seals of one kind and level in the list.</summary>
public sealed class Release_ComponentGrainPrintingItem : Release_BaseComponentView
{
    public Release_Checkbox cb_wenyin = null!;
    Release_Sprite sp_wenyin_border = null!, sp_wenyin_image = null!, sp_redpoint = null!;
    Release_Label lbl_wenyin_num = null!, lbl_wenyin_lv = null!;
    Release_GameObject go_full = null!, star = null!;
    public BGrainPrintingVo? grainPrintingVo;

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        if (grainPrintingVo is not { configVo: { } row, messageVo: not null } seal) return;
        go_full.SetActive(seal.IsMaxCount());
        lbl_wenyin_num.Text = Math.Min(seal.Count, row.maxquantity).ToString();
        sp_wenyin_image.SetSpriteName(row.wenyinicon);
        sp_wenyin_border.SetSpriteName(Release_ComponentItemView.Frame + row.wenyinquality);
        sp_redpoint.SetActive(HasRedPoint());
        lbl_wenyin_lv.Text = row.wenyinlevel.ToString();
        star.SetActive(row.wenyinlevel > 0);
    }

    public bool HasRedPoint() => grainPrintingVo?.HasGrainPrintRedPoint() == true;

    /// <summary>Once looked at, it tells how many there really are.</summary>
    public void ShowFullCount() => lbl_wenyin_num.Text = grainPrintingVo?.Count.ToString() ?? "";
}

/// <summary>The seals in the bag.</summary>
public sealed class GrainPrintListView : Release_BaseView
{
    Release_GameObject GrainPrintingTree = null!;
    Release_ScrollPanel scrollView_grainPrint_tree = null!;

    readonly Dictionary<int, Release_ComponentGrainPrintingItem> grainPrintItemDic = [];
    readonly List<Release_Checkbox> graintabCheckBoxGroup = [];
    public int curSelectGrainPrintId;
    public Action<int>? Chosen;

    static Release_GrainPrintingData Data => Release_GrainPrintingData.Ins;

    public override void GetCom() => mRelease_Panel.Fill(this);

    public void Show(bool shown) => GrainPrintingTree.SetActive(shown);

    public void ShowGrainPrintList()
    {
        scrollView_grainPrint_tree.ClearItem();
        graintabCheckBoxGroup.Clear();
        grainPrintItemDic.Clear();
        foreach (var seal in Data.GetGrainPrintList()) AddNewGrainPrint(seal);
        scrollView_grainPrint_tree.Reposition(true, false);
        Choose(Data.GetFirstGrainPrint()?.id ?? 0);
    }

    public Release_ComponentGrainPrintingItem? AddNewGrainPrint(BGrainPrintingVo grainPrintingVo)
    {
        if (scrollView_grainPrint_tree.AddItem<Release_ComponentGrainPrintingItem>() is not { } item) return null;
        item.grainPrintingVo = grainPrintingVo;
        item.cb_wenyin.SetGroup(graintabCheckBoxGroup);
        item.cb_wenyin.SetStateChange(GrainPrintCbStateChange);
        item.UpdateData();
        item.SetActive(true);
        grainPrintItemDic[grainPrintingVo.id] = item;
        return item;
    }

    /// <summary>Keeps the list in order as stacks come, change and go. The chosen seal stays chosen as long as there is one.</summary>
    public void UpdateGrainPrintInfo(int gpId)
    {
        var bag = Data.GetGrainPrintList();
        foreach (var (id, item) in grainPrintItemDic.ToArray())
        {
            if (bag.Exists(seal => seal.id == id)) continue;
            graintabCheckBoxGroup.Remove(item.cb_wenyin);
            grainPrintItemDic.Remove(id);
            scrollView_grainPrint_tree.RemoveItem(item);
        }
        foreach (var (place, seal) in bag.Index())
            if ((grainPrintItemDic.GetValueOrDefault(seal.id) ?? AddNewGrainPrint(seal)) is { } item)
            {
                item.UpdateData();
                item.go!.SiblingIndex = place;
            }
        scrollView_grainPrint_tree.Reposition(false, false);
        Choose(grainPrintItemDic.ContainsKey(curSelectGrainPrintId) ? curSelectGrainPrintId : gpId);
    }

    public void RefreshItems()
    {
        foreach (var item in grainPrintItemDic.Values) item.UpdateData();
    }

    void Choose(int id)
    {
        if (grainPrintItemDic.TryGetValue(id, out var item)) item.cb_wenyin.IsChecked = true;
        else Chosen?.Invoke(curSelectGrainPrintId = id);
    }

    public void GrainPrintCbStateChange(Release_Checkbox checkbox, bool state)
    {
        if (!state) return;
        grainPrintItemDic.GetValueOrDefault(curSelectGrainPrintId)?.ShowFullCount();
        var chosen = grainPrintItemDic.Values.FirstOrDefault(item => item.cb_wenyin == checkbox);
        if (chosen?.grainPrintingVo is { } seal) Chosen?.Invoke(curSelectGrainPrintId = seal.id);
    }
}

/// <summary>What the chosen seal becomes, what that adds and costs, and how many at once.</summary>
public sealed class Release_GrainPrintLevelUpView : Release_BaseComponentView
{
    const float IconScale = 0.8f;
    const string Better = "16bc0a", Lacking = "dd3030";

    Release_GameObject go_wenyin_info = null!, go_next = null!, go_arrow = null!, go_reinforce = null!, go_empty = null!, btn_obj = null!,
        go_amount = null!;
    Release_Button btn_appraise = null!, btn_wenyin_info = null!, btn_add = null!, btn_add_ten = null!, btn_reduce_ten = null!, btn_reduce = null!, btn_level_up = null!;
    Release_Sprite sp_wenyin_image = null!;
    Release_Label lbl_current_name = null!, lbl_next_name = null!, lbl_consume_count = null!, lbl_uplevel_wenyin_lv = null!;
    Release_ScrollPanel scrollView_current = null!, scrollView_next = null!, scrollView_levelUp_cost = null!;

    readonly Dictionary<int, Release_ComponentItemView> consumeItemDic = [];
    /// <summary>Where the discs' slots are on the other page.</summary>
    public readonly List<Release_GameObject> slotList = [];
    /// <summary>How many seals are raised at once.</summary>
    public int costDelta = 1;
    int curSelectGrainPrintId;

    static Release_GrainPrintingData Data => Release_GrainPrintingData.Ins;
    static int Silver => Role?.coin ?? 0;
    BGrainPrintingVo? Seal => Data.GetGrainPrint(curSelectGrainPrintId);

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        foreach (var button in (ReadOnlySpan<Release_Button>)[btn_add, btn_add_ten, btn_reduce_ten, btn_reduce])
            button.SetClickDelegate(ClickBtnAddOrReduce, repeats: true);
        btn_level_up.SetClickDelegate(ClickBtnLevelUp);
        btn_appraise.SetClickDelegate(static _ => Release_GrainPrintingMediator.GoToAppraiser());
        btn_wenyin_info.SetClickDelegate(_ =>
        {
            var shown = Seal?.configVo is { nextid: not 0 and var next } ? next : curSelectGrainPrintId;
            Screen<Release_GrainPrintInfoMediator>()?.OpenUI(shown);
        });
    }

    /// <summary>From its first opening on, the window tells of opened slots wherever the player is.</summary>
    public void Listen()
    {
        Data.UnLockSlotSucessDelegate += UnLockSlotSucess;
        Data.LevelUpGrainPrintDelegate += LevelUpGrainPrintSuccess;
    }

    public void ShowLevelUp(Release_GameObject go_info_empty, int _curSelectGrainPrintId)
    {
        curSelectGrainPrintId = _curSelectGrainPrintId;
        var row = Seal is { Count: > 0 } seal ? seal.configVo : null;
        go_info_empty.SetActive(row == null);
        go_wenyin_info.SetActive(row != null);
        if (row == null) return;
        var next = row.nextid == 0 ? null : Row<Release_GrainPrintingConfigVo>(row.nextid);
        var shown = next ?? row;
        lbl_current_name.Text = row.name;
        Release_ComponentAttributeDescsView.Fill(scrollView_current, row);
        lbl_next_name.Text = next?.name ?? "";
        Release_ComponentAttributeDescsView.Fill(scrollView_next, next, Better);
        sp_wenyin_image.SetSpriteName(shown.wenyinicon);
        btn_wenyin_info.SetSpriteName(Release_ComponentItemView.Frame + shown.wenyinquality);
        lbl_uplevel_wenyin_lv.Text = shown.wenyinlevel.ToString();
        foreach (var part in (ReadOnlySpan<Release_GameObject>)[go_next, go_arrow, go_reinforce, btn_obj]) part.SetActive(next != null);
        go_empty.SetActive(next == null);
        costDelta = 1;
        scrollView_levelUp_cost.ClearItem();
        consumeItemDic.Clear();
        foreach (var id in (ReadOnlySpan<int>)[row.id, Release_Const.ITEM_COIN])
            if (scrollView_levelUp_cost.AddItem<Release_ComponentItemView>() is { } icon) consumeItemDic[id] = icon;
        scrollView_levelUp_cost.Reposition(true, false);
        ShowCosts();
    }

    public void ShowCosts()
    {
        lbl_consume_count.Text = costDelta.ToString();
        if (Seal is not { configVo: { } row } seal) return;
        var lacks = seal.Count < row.expend;
        btn_level_up.SetSpriteName(lacks ? "ui_button_red_disabled" : "ui_button_red"); // a click says what is missing
        go_amount.SetActive(!lacks);
        btn_appraise.SetActive(lacks); // where there are more
        if (consumeItemDic.TryGetValue(row.id, out var copies)) copies.ShowItem(row.id, seal.Count, IconScale, "", costDelta * row.expend);
        if (!consumeItemDic.TryGetValue(Release_Const.ITEM_COIN, out var silver)) return;
        var price = costDelta * row.coinExpend;
        silver.ShowItem(Release_Const.ITEM_COIN, price, IconScale);
        if (Silver < price) silver.lbl_item_num.Text = Release_Const.GetColorString(Release_Language.GetBigValueString(price), Lacking);
    }

    public void ClickBtnAddOrReduce(Release_Button source)
    {
        if (Seal is not { configVo: { expend: > 0 } row } seal || seal.Count < row.expend) return;
        var by = source == btn_add ? 1 : source == btn_add_ten ? 10 : source == btn_reduce_ten ? -10 : -1;
        costDelta = Math.Clamp(costDelta + by, 1, seal.Count / row.expend);
        ShowCosts();
    }

    public void ClickBtnLevelUp(Release_Button source)
    {
        if (Seal is not { configVo: { } row } seal) return;
        if (seal.Count < row.expend) MediatorMgr.g_Ins.OpenTipsMediator(1694);
        else MediatorMgr.g_Ins.CheckConsumeItemIsEnough(
            () => Data.SendUpGradeGrainPrint(row.id, Math.Max(1, costDelta)), Release_Const.ITEM_COIN, row.coinExpend * costDelta,
            closeUIDel: static () => Screen<Release_GrainPrintingMediator>()?.Close());
    }

    public void LevelUpGrainPrintSuccess(bool success)
    {
        if (!success) return;
        SoundManager.g_Ins.sePlayer.PlaySE("ui_baoshishengji");
        Release_EffectManager.g_Ins.PlayUiEffect("wenyin_shengjichenggong", sp_wenyin_image.Go, sp_wenyin_image.GetWidget(), 1.5f, true);
        ShowCosts();
    }

    public void UnLockSlotSucess(int wheelDiscType, int[] slotId)
    {
        foreach (var seal in Data.GetGrainPrintList()) Data.UpdateGrainPrint(seal.messageVo); // whoever shows red points looks again
        foreach (var slot in wheelDiscType == Data.curSelectWheelDiscType ? slotId : [])
            if (slot >= 1 && slot <= slotList.Count && slotList[slot - 1].Go is { ActiveInHierarchy: true } anchor) // later another disc lies there
                Release_EffectManager.g_Ins.PlayUiEffect("wenyin_jiefeng", anchor, anchor.GetComponentBelow<Widget>(true), 1, true);
        Data.TellOfSlots(wheelDiscType, slotId);
    }
}
