namespace Game.Activity;

/// <summary>The silver turntable. A light runs over eight slots until the answer is there, slows down, and stops on what was won.</summary>
public sealed class Release_SilverTurntableMediator : FestivalScreen
{
    const int Slots = 8, AboutTurns = 303;
    const float IconScale = 0.905f, Pause = 0.5f;
    /// <summary>Seconds for a step: while it runs fast, until it passes its target, and on its last round.</summary>
    const float Fast = 1 / 60f, Slow = 3 / 60f, Slowest = 8 / 60f;

    public readonly Release_GameObject[] go_rewardArr = new Release_GameObject[Slots];
    public readonly Release_Sprite[] go_rewardLightArr = new Release_Sprite[Slots];

    Release_Button btn_close = null!, btn_state = null!;
    Release_GameObject goOtherReward = null!;
    BCProgressBar pb_free = null!;
    Release_Label lbl_bgm = null!, lbl_tip = null!, lbl_gold_num = null!, lbl_free_tip = null!;
    Release_Sprite sp_gold_image = null!;
    float sinceStep;

    static Release_SilverTurntableData Data => Release_SilverTurntableData.Ins;
    protected override ActivityType Kind => ActivityType.SliverTreasury;

    protected override void Init()
    {
        base.Init();
        for (var slot = 0; slot < Slots; slot++)
            (go_rewardArr[slot], go_rewardLightArr[slot]) = (Com<Release_GameObject>($"go_reward{slot + 1}"), Com<Release_Sprite>($"sp_rewardLight{slot + 1}"));
        btn_state.SetClickDelegate(_ => BtnClickState());
        Com<Release_Label>("lbl_state").Text = Text(1563);
        Com<Release_Label>("title").Text = Text(1564);
        lbl_time.Text = Text(1031);
        lbl_free_tip.Text = Text(1618);
    }

    protected override void FirstOpen()
    {
        base.FirstOpen();
        Data.UpdateSilverTurntableItemDelegate += UpdateSilverTurntableItem;
    }

    /// <summary>The wheel is filled at every opening, as another level has other gifts.</summary>
    public override void UpdateWin()
    {
        FirstInitUI();
        if (!Data.isStartTurnTable) Enable(true);
    }

    void FirstInitUI()
    {
        foreach (var slot in go_rewardArr) slot.ClearItem();
        goOtherReward.ClearItem();
        for (var slot = 0; slot < Slots; slot++) go_rewardLightArr[slot].SetActive(slot == Data.cur_index);
        FindActivity();
        if (Row is not { } row) return;
        var (rewards, counts) = (row.GetRewardList, row.GetNumberList);
        if (rewards.Count == Slots - 1 && counts.Count == rewards.Count)
            for (var slot = 0; slot < rewards.Count; slot++)
                go_rewardArr[slot].AddItem<Release_ComponentItemView>()?.ShowItem(rewards[slot], counts[slot], IconScale);
        var (extra, number) = (GameUtil.IntParse(row.extra_id), GameUtil.IntParse(row.extra_number));
        go_rewardArr[^1].AddItem<Release_ComponentItemView>()?.ShowItem(extra, number, IconScale);
        if (extra != 0 && number != 0 && goOtherReward.AddItem<Release_ComponentItemView>() is { } marker)
        {
            marker.ShowItem(extra, 0, IconScale);
            marker.go_otherReward_effect.SetActive(true);
            marker.go_otherReward_effect.Go.LocalScale = new(0.9f);
        }
        Refresh();
    }

    public void UpdateSilverTurntableItem(Release_TaskMessageVo messageVo, ActivityType type) => Refresh();

    /// <summary>How near the next free turn is, and what this one costs.</summary>
    void Refresh()
    {
        if (!isInit || Row is not { } row) return;
        lbl_tip.Text = Allowance().Text;
        if (Data.dicInsTaskItem_Vo.GetValueOrDefault(0)?.messageVo is not { } whole || Data.SpinTask is not { } spin) return;
        if (Cells.Ints(row.limit, '|') is not [_, var most, > 0 and var each]) return;
        var done = whole.receiveProgress >= most ? each : (int)(whole.progress + spin.receiveProgress * each);
        lbl_bgm.Text = $"{done}/{each}";
        pb_free.SetValue(Math.Min(1, done / (float)each));
        var free = spin.receiveProgress > 0;
        sp_gold_image.SetActive(!free);
        lbl_gold_num.SetActive(!free);
        lbl_free_tip.SetActive(free);
        lbl_gold_num.Text = row.GetCost1ByBuyNum((int)spin.progress).ToString();
    }

    // ---- a turn -----------------------------------------------------------------------------------------------

    /// <summary>0 for a free turn, -1 where there is nothing to turn.</summary>
    int GetConsumeGoldNum
    {
        get
        {
            if (Row is not { } row) return -1;
            return Data.SpinTask is { receiveProgress: > 0 } ? 0 : row.GetCost1ByBuyNum((int)(Data.SpinTask?.progress ?? 0));
        }
    }

    void BtnClickState()
    {
        var price = GetConsumeGoldNum;
        if (price == 0) EnoughCallBack();
        else if (price > 0) SpendGold(curActVo!.actId, () => GetConsumeGoldNum, Question(AboutTurns, price), EnoughCallBack);
    }

    void EnoughCallBack()
    {
        if (curActVo == null || Data.isStartTurnTable) return;
        Release_ActivityData.Ins.SendReceiveAward(curActVo.actId, Release_SilverTurntableData.Spin);
        Enable(false);
        Data.curRewardItems = null;
        Data.isStartTurnTable = true;
        sinceStep = 0;
    }

    void Enable(bool enable)
    {
        btn_state.SetEnable(enable);
        btn_close.SetEnable(enable);
        if (enable) lbl_free_tip.SetColor(Release_Const.greenTextColor); // it lies on the button, which colours its words
    }

    /// <summary>No answer will come: the light goes out of its own accord, and nothing is shown.</summary>
    public void Stop()
    {
        if (!Data.isStartTurnTable) return;
        Data.Rest();
        if (isInit) Enable(true);
    }

    public override void Update(float deltaTime)
    {
        if (!IsOpen || !Data.isStartTurnTable) return;
        Data.lastItemStartTime += deltaTime;
        for (sinceStep += deltaTime; Data.isStartTurnTable && sinceStep >= StepTime;)
        {
            sinceStep -= StepTime;
            Step();
        }
    }

    bool IsFast => Data.lastItemStartTime <= Data.INTERVAL_TIME || Data.curRewardItems == null;
    float StepTime => IsFast ? Fast : Data.isFirstGetTarget ? Slowest : Slow;

    void Step()
    {
        var next = (Data.cur_index + 1) % Slots;
        var arrived = !IsFast && next == Data.SpinTask?.achieve;
        TurnToIndex(next);
        if (!IsFast || next == 0) SoundManager.g_Ins.sePlayer.PlaySE("ui_dianji1");
        if (!arrived) return;
        if (!Data.isFirstGetTarget)
        {
            Data.isFirstGetTarget = true;
            return;
        }
        Data.Rest();
        BTimerMgr.Ins.AddTimer(_ =>
        {
            ShowItemReward();
            if (isInit) Enable(true);
        }, Pause);
    }

    void TurnToIndex(int nextIndex)
    {
        go_rewardLightArr[Data.cur_index].SetActive(false);
        go_rewardLightArr[nextIndex].SetActive(true);
        Data.cur_index = nextIndex;
    }

    void ShowItemReward()
    {
        if (Data.curRewardItems is not { Count: > 0 } gains) return;
        var extra = Data.cur_index == Slots - 1 && Row != null;
        if (extra && gains.Find(static gain => !Release_ActivityData.IsGeneral(gain)) is { } best)
            Screen<Release_ThreeVisitOtherRewardMediator>()?.OpenWithShowItemMessageVo(best, Text(1136), Kind);
        Release_ActivityData.ShowGains(extra ? gains.FindAll(Release_ActivityData.IsGeneral) : gains);
    }
}
