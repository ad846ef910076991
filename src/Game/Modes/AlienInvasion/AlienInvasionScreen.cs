using Game.World;

namespace Game.AlienInvasion;

/// <summary>What is to be earned from an invasion, for aliens felled and for being among the foremost defenders.</summary>
public sealed class Release_AlienInvasionMediator : Release_BaseMediator
{
    const int Play = 3, Defence = 1, Ranking = 2, ClaimingSeconds = 8803;

    Release_Label lbl_time = null!, lbl_countDown = null!, lbl_empty = null!;
    Release_Sprite sp_time = null!, sp_redpoint_cb_defense = null!, sp_redpoint_cb_rank = null!;
    Release_ScrollPanel spl_award = null!;
    Release_Checkbox cb_defense = null!, cb_rank = null!;

    readonly List<Release_ComponentAlienInvasionView> alienInvasionList = [];
    readonly List<Release_Checkbox> tabCheckBoxGroup = [];
    float totalTime, recieveAwardPersistTime;

    static Release_AlienInvasionData Data => Release_AlienInvasionData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_defense, cb_rank])
        {
            tab.SetStateChange(TabStateChange);
            tab.SetGroup(tabCheckBoxGroup);
        }
        recieveAwardPersistTime = CurConfigManager.g_Ins.GetCurConfigValue(ClaimingSeconds);
    }

    protected override void FirstOpen()
    {
        Data.updateDefenseAwardDelegate += UpdatDefenseAwardInfo;
        BTimerMgr.Ins.AddTimerRepeat(_ => RepeatTimer(), 0.5f);
    }

    public override void Open()
    {
        base.Open();
        if (!IsOpen) return;
        cb_defense.IsChecked = true;
        RefreshRedPoint();
        RepeatTimer();
    }

    protected override void Destory()
    {
        base.Destory();
        alienInvasionList.Clear();
        tabCheckBoxGroup.Clear();
        totalTime = recieveAwardPersistTime = 0;
    }

    void RefreshRedPoint()
    {
        sp_redpoint_cb_defense.SetActive(Data.HasRedPointByViewType(Defence));
        sp_redpoint_cb_rank.SetActive(Data.HasRedPointByViewType(Ranking));
    }

    void TabStateChange(Release_Checkbox checkbox, bool state)
    {
        if (!state || Data.SecondsLeft == 0) return;
        UpdateAlienInvasionItemList(checkbox == cb_defense ? Data.GetListByViewType(Defence) : checkbox == cb_rank ? Data.GetListByViewType(Ranking) : []);
    }

    void UpdateAlienInvasionItemList(List<Release_AlienInvasionDefenseAwardVo> awards)
    {
        if (awards.Count == 0) return;
        Empty();
        foreach (var award in awards)
        {
            if (spl_award.AddItem<Release_ComponentAlienInvasionView>() is not { } row) continue;
            row.alienDefenserewardVo = award;
            row.UpdateView();
            row.spl_coin_items.uip.Depth = spl_award.uip.Depth + 1;
            alienInvasionList.Add(row);
        }
        spl_award.Reposition(true, false);
    }

    void Empty()
    {
        spl_award.ClearItem();
        alienInvasionList.Clear();
    }

    void UpdatDefenseAwardInfo(int id)
    {
        if (!IsOpen) return;
        if (alienInvasionList.Find(r => r.alienDefenserewardVo?.id == id) is { } row)
        {
            row.alienDefenserewardVo = Data.GetAlienInvasionDefenseAwardVo(id);
            row.UpdateView();
        }
        RefreshRedPoint();
    }

    /// <summary>Awards are claimed until the event is over. The next one may find the window still open.</summary>
    void RepeatTimer()
    {
        if (!IsOpen) return;
        totalTime = (Row<LimitPlay.Release_LimitPlayConfigVo>(Play)?.continuetime ?? 0) * 60;
        var left = Release_WorldData.Ins.GetDeltaTime(Data.alienInvasionOpenTime.AddSeconds(totalTime));
        var claiming = left > 0 && left <= recieveAwardPersistTime;
        if (claiming) lbl_countDown.Text = GameUtil.GetTimeString(left);
        sp_time.SetActive(claiming);
        lbl_time.SetActive(left > 0);
        lbl_empty.SetActive(left == 0);
        if (left == 0) Empty();
        else if (alienInvasionList.Count == 0) TabStateChange(cb_rank.IsChecked ? cb_rank : cb_defense, true);
    }
}

/// <summary>An award, how far it has been earned, and the way to the aliens.</summary>
public sealed class Release_ComponentAlienInvasionView : BBaseTaskComponentView
{
    const int Claim = 50, Go = 17;

    public Release_AlienInvasionDefenseAwardVo? alienDefenserewardVo;

    public override void UpdateView()
    {
        if (alienDefenserewardVo is not { configVo: { } row, messageVo: { } record } award) return;
        var state = award.GeteAlienInvasionAwardState();
        lbl_out_progress.SetActive(false);
        (lbl_name.Text, lbl_desc.Text) = (row.require, row.describ);
        btn_award_state.SetActive(state >= 0);
        sp_recieved.SetActive(state < 0);
        if (state >= 0)
        {
            btn_award_state.Go.LocalPosition = new(294, -15, 0);
            btn_award_state.SetSpriteName(state == 1 ? "ui_button_red" : "ui_button_jade");
            lbl_btn_name.Text = Text(state == 1 ? Claim : Go);
            lbl_progress.Text = $"{record.progress}/{row.number}";
            lbl_progress.SetColor(state == 1 ? Release_Const.greenTextColor : Release_Const.yellowTextColor);
        }
        InitAwardItem();
    }

    public override void InitAwardItem()
    {
        if (alienDefenserewardVo?.configVo is not { } row) return;
        spl_coin_items.ClearItem();
        foreach (var (id, count) in row.awards) spl_coin_items.AddItem<Release_ComponentItemView>()?.ShowItem(id, count, 0.8f);
        spl_coin_items.Reposition(true, false);
    }

    public override void OnClickAwardBtn(Release_Button source)
    {
        if (alienDefenserewardVo is not { messageVo: { } record } award) return;
        if (award.configVo is { } row && (record.state || record.progress >= row.number))
        {
            if (!record.state) Release_AlienInvasionData.Ins.SendRecieveAwardReq(award.id);
        }
        else if (!UIUtil.GoBattle(JumpToRandomTown)) Close();
    }

    static void JumpToRandomTown() => UIUtil.Jump(Close);
    static void Close() => Screen<Release_AlienInvasionMediator>()?.Close();
}

/// <summary>The way to a town that aliens have fallen upon.</summary>
public static class UIUtil
{
    public static void GoBattleByAlien() => GoBattle(() => JumpToRandomTown());
    public static void JumpToRandomTown(object? args = null) => Jump(null);

    /// <summary>False where neither the city nor the world is seen.</summary>
    internal static bool GoBattle(Action jump)
    {
        if (Screen<Building.Release_BuildingMediator>() is { IsOpen: true })
        {
            MediatorMgr.g_Ins.OpenWorld();
            BTimerMgr.Ins.AddTimer(_ => jump(), 0.02f);
        }
        else if (Screen<Release_WorldMapMediator>() is { IsOpen: true }) jump();
        else return false;
        return true;
    }

    internal static void Jump(Action? found)
    {
        if (Role is not { } role) return;
        var towns = Release_WorldData.Ins.GetAlienInvasionList(role.camp);
        if (towns.Count == 0)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(5145);
            return;
        }
        var town = towns[RandomUtil.RandomInt(towns.Count)];
        if (town.townId == -1) return;
        found?.Invoke();
        Screen<Release_WorldMapMediator>()?.SetMapPos(town.townId, DirectArrowState.None);
    }
}
