namespace Game.Fight;

/// <summary>The player's share in the damage to a wall, and the box that it fills.</summary>
public sealed class BHitCityWallRank
{
    const float Animation = 1, OpenSeconds = 1;
    const int FillsFirst = 5196;
    static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    Release_Panel panel = null!;
    Release_Label lbl_rank = null!, lbl_rank_score = null!;
    Release_Sprite sp_rank_box = null!, sp_rank_box_open = null!;
    Release_GameObject go_rank_box_effect = null!;
    BCProgressBar pb_rank = null!;
    Release_Button btn_rank_box = null!;
    Tween? rankScoreTweener, rankRateTweener;

    static Release_AtkCityInfoMessageVo? Record => Release_BattleData.Ins?.GetAtkCityInfo(BattleMgr.g_Ins.curSceneId);

    public void Init(Release_Panel panel)
    {
        this.panel = panel;
        panel.Fill(this);
        Release_EffectManager.g_Ins.PlayUiEffect("zhuangchengbaoxiang_01", go_rank_box_effect.Go, sp_rank_box.uiSprite, 0, true);
        btn_rank_box.SetClickDelegate(RankBoxBtnClick);
    }

    public void FirstOpen()
    {
        (rankScoreTweener, rankRateTweener) = (null, null);
        Release_BattleData.Ins.updateAtkCityInfoDelegate += UpdateAtkCityCallback;
    }

    public void EnableRank(bool enable) => btn_rank_box.SetEnable(enable);

    public void UpdateAtkCityCallback(Release_AtkCityInfoMessageVo? vo)
    {
        if (vo?.sceneId == BattleMgr.g_Ins.curSceneId) UpdateAtkCityInfoView(true);
    }

    public void UpdateAtkCityInfoView(bool smooth)
    {
        rankScoreTweener?.Stop();
        rankRateTweener?.Stop();
        if (Record is not { } record)
        {
            (lbl_rank.Text, lbl_rank_score.Text) = (Text(172), "0");
            pb_rank.SetValue(0);
            ShowBox(false);
            return;
        }
        lbl_rank.Text = record.atkCityRanking < 1 ? Text(172) : Text(345) + record.atkCityRanking;
        var progress = record.rewardMaxProgress > 0 ? (float)record.rewardProgress / record.rewardMaxProgress : 0;
        if (!smooth)
        {
            lbl_rank_score.Text = record.atkCityHurtPoint.ToString();
            Fill(progress);
            return;
        }
        int.TryParse(lbl_rank_score.Text, out var shown);
        var tweens = Stage.Current.Tweens;
        rankScoreTweener = tweens.Start((float)shown, record.atkCityHurtPoint, Animation, value => lbl_rank_score.Text = $"{(int)value}")
            .On(lbl_rank_score, "score");
        rankRateTweener = tweens.Start(pb_rank.GetValue(), progress, Animation, Fill).On(pb_rank, "value");
    }

    void Fill(float value)
    {
        pb_rank.SetValue(value);
        UpdateRankRate();
    }

    public void UpdateRankRate() => ShowBox(pb_rank.GetValue() >= 1 && Record is { nextAwardId: > 0 });

    void ShowBox(bool full)
    {
        if (!full) sp_rank_box.SetSpriteColor(s_grey);
        else if (BattleMgr.g_Ins.curInstanceType != EInstanceType.instanceGuide) sp_rank_box.SetSpriteColor(Color.White);
        go_rank_box_effect.SetActive(full);
    }

    public void RankBoxBtnClick(Release_Button source)
    {
        if (Record is not { } record || pb_rank.GetValue() < 1)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(FillsFirst);
            return;
        }
        if (record.nextAwardId > 0) Release_BattleData.Ins.SendReciveAtkCityRankAward(BattleMgr.g_Ins.curSceneId);
        else MediatorMgr.g_Ins.OpenTipsMediator(record.nextAwardId == 0 ? 327 : 328);
    }

    /// <summary>The box was opened: it shows so for a moment.</summary>
    public void ReceiveAtkCityInfoReward()
    {
        if (panel?.go is not { Alive: true }) return;
        btn_rank_box.SetActive(false);
        sp_rank_box_open.SetActive(true);
        pb_rank.SetValue(0);
        UpdateAtkCityInfoView(true);
        BTimerMgr.Ins.AddTimer(_ =>
        {
            btn_rank_box.SetActive(true);
            sp_rank_box_open.SetActive(false);
        }, OpenSeconds);
    }
}
