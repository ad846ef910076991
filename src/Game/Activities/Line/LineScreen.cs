namespace Game.Activity;

/// <summary>A present to share with a friend.</summary>
public sealed class Release_LineMediator : Release_BaseMediator
{
    const int Present = 1;

    Release_ScrollPanel spl_items = null!;

    static BDBOActVo? Activity => Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.Line);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
        Com<Release_Button>("btn_share").SetClickDelegate(_ => BtnClickGoto());
        mRelease_Panel!.SetTexts(("lbl_title", 1655), ("lbl_title_tip", 1656), ("lbl_content", 1657), ("lbl_share", 17));
    }

    /// <summary>The last reward counts.</summary>
    public override void UpdateWin()
    {
        if (Activity?.messageVo?.rewardConfigs is [.., { ids.Length: > 0 } reward] && reward.ids.Length == reward.nums.Length)
            spl_items.ShowRewards(reward.ids.Zip(reward.nums));
        else spl_items.ClearItem();
    }

    static void BtnClickGoto()
    {
        if (Activity is { } activity) Release_ActivityData.Ins.SendReceiveAward(activity.actId, Present);
    }
}
