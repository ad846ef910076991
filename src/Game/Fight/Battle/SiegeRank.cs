namespace Game.Fight;

/// <summary>The player's share in the damage to a wall, and the box that it fills.</summary>
public sealed class BHitCityWallRank
{
    static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    Release_Label lbl_rank = null!, lbl_rank_score = null!;
    Release_Sprite sp_rank_box = null!, sp_rank_box_open = null!;
    Release_GameObject go_rank_box_effect = null!;
    BCProgressBar pb_rank = null!;
    Release_Button btn_rank_box = null!;

    static Release_AtkCityInfoMessageVo? Record => Release_BattleData.Ins.GetAtkCityInfo(BattleMgr.g_Ins.curSceneId);
    static string Text(int id) => Release_Language.GetTextByLanguageId(id);

    public void Init(Release_Panel panel)
    {
        panel.Fill(this);
        Release_EffectManager.g_Ins.PlayUiEffect("zhuangchengbaoxiang_01", go_rank_box_effect.Go, sp_rank_box.uiSprite, 0, true);
        btn_rank_box.SetClickDelegate(_ =>
        {
            if (Record is not { } record || pb_rank.GetValue() < 1) return;
            if (record.nextAwardId <= 0) MediatorMgr.g_Ins.OpenTipsMediator(record.nextAwardId == 0 ? 327 : 328);
            else Release_BattleData.Ins.SendReciveAtkCityRankAward(BattleMgr.g_Ins.curSceneId);
        });
    }

    public void FirstOpen() => Release_BattleData.Ins.updateAtkCityInfoDelegate += vo =>
    {
        if (vo.sceneId == BattleMgr.g_Ins.curSceneId) UpdateAtkCityInfoView(true);
    };

    public void UpdateAtkCityInfoView(bool smooth)
    {
        var record = Record;
        lbl_rank.Text = record is { atkCityRanking: >= 1 } ? Text(345) + record.atkCityRanking : Text(172);
        var score = record?.atkCityHurtPoint ?? 0;
        var share = record is { rewardMaxProgress: > 0 } ? record.rewardProgress / (float)record.rewardMaxProgress : 0;
        if (smooth)
        {
            int.TryParse(lbl_rank_score.Text, out var shown);
            var tweens = Stage.Current.Tweens;
            tweens.Start((float)shown, score, 1, value => lbl_rank_score.Text = ((int)value).ToString()).On(lbl_rank_score, "score");
            tweens.Start(pb_rank.GetValue(), share, 1, Fill).On(pb_rank, "value");
        }
        else
        {
            lbl_rank_score.Text = score.ToString();
            Fill(share);
        }
    }

    void Fill(float share)
    {
        pb_rank.SetValue(share);
        var full = share >= 1 && Record is { nextAwardId: > 0 };
        sp_rank_box.SetSpriteColor(full ? Color.White : s_grey);
        go_rank_box_effect.SetActive(full);
    }

    /// <summary>The box was opened: it shows so for a moment.</summary>
    public void ReceiveAtkCityInfoReward()
    {
        btn_rank_box.SetActive(false);
        sp_rank_box_open.SetActive(true);
        pb_rank.SetValue(0);
        UpdateAtkCityInfoView(true);
        BTimerMgr.Ins.AddTimer(_ =>
        {
            if (!btn_rank_box.Go) return;
            btn_rank_box.SetActive(true);
            sp_rank_box_open.SetActive(false);
        }, 1);
    }
}
