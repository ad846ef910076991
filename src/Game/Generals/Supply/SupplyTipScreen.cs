namespace Game.General;

/// <summary>Fresh troops for nothing, while a lord is new. When that time runs out, they are sent for by themselves.</summary>
public sealed class Release_SupplyTipMediator : Release_BaseMediator
{
    const int Explanation = 118;

    Release_Label lbl_content = null!, lbl_countDown = null!;

    public int interalLeftTime { get; private set; }

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_canel").SetClickDelegate(_ => BtnClickCanel());
        Com<Release_Button>("btn_sure").SetClickDelegate(_ => BtnClickSure());
        mRelease_Panel!.SetTexts(("lbl_title", 1641), ("lbl_canel", 2), ("lbl_sure", 1), ("lbl_time", 1031));
    }

    protected override void FirstOpen()
    {
        lbl_content.Text = Row<Release_TipsConfigVo>(Explanation)?.textChinese ?? "";
        BTimerMgr.Ins.AddTimerRepeat(_ => CallBackUpdate(), 1);
    }

    public override void UpdateWin() => RefreshCountDownTime(Release_ComponentGeneralSupplyView.FreeSecondsLeft);

    void CallBackUpdate()
    {
        if (!IsOpen || Role == null) return;
        RefreshCountDownTime(Release_ComponentGeneralSupplyView.FreeSecondsLeft);
        if (interalLeftTime < 1) BtnClickSure();
    }

    void RefreshCountDownTime(int seconds)
    {
        interalLeftTime = seconds;
        lbl_countDown.Text = GameUtil.GetTimeString(seconds);
    }

    void BtnClickSure()
    {
        Close();
        Release_GeneralData.Ins.SendGeneralGoldSupplement();
    }

    void BtnClickCanel() => Close();
}
