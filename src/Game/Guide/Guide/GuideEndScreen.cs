namespace Game.Guide;

/// <summary>The tutorial's last rewards.</summary>
public sealed class Release_GuideEndMediator : Release_BaseMediator
{
    const int Tip = 797, Sure = 798;

    Release_Label lbl_d_tip = null!, lbl_d_sure = null!;
    Release_Grid grid_reward = null!;
    Release_Button btn_sure = null!;
    Release_GameObject go_eff_title = null!, go_eff_knife = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        (lbl_d_tip.Text, lbl_d_sure.Text) = (Text(Tip), Text(Sure));
        Release_EffectManager.g_Ins.PlayUiEffect("xinshouyindao_jiangli_01", go_eff_title.Go, lbl_d_tip.uiLabel, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("xinshouyindao_jiangli_02", go_eff_knife.Go, lbl_d_tip.uiLabel, 0, true);
        btn_sure.SetClickDelegate(_ =>
        {
            Close();
            Release_GuideMgr.Ins.SendGuildOpt(EGuideOptType.Award);
        });
    }

    public void ShowGuideEndRewards()
    {
        if (!isInit || Release_GuideMgr.Ins.CurGuideConfigVo is not { } row) return;
        grid_reward.ClearItem();
        foreach (var (id, count) in Release_GuideMgr.RewardsOf(row)) grid_reward.AddItem<Release_ComponentItemView>()?.ShowItem(id, count, 0.8f, "");
        grid_reward.Reposition();
    }
}
