namespace Game.Login;

/// <summary>A text that the player has to accept before he may close it.</summary>
public abstract class ConsentMediator : Release_BaseMediator
{
    const float Delay = 0.3f;

    Release_Checkbox cb_agree = null!;

    protected abstract bool Agreed { get; set; }

    protected override void Init()
    {
        base.Init();
        cb_agree = Com<Release_Checkbox>("cb_agree");
        cb_agree.canEmpty = true;
        cb_agree.SetValue(Agreed);
        SetMaskActive(true);
        maskView?.btn_mask.SetClickDelegate(BtnClickMaskView);
        BTimerMgr.Ins.AddTimer(_ =>
        {
            cb_agree.SetStateChange(BgmStateChange);
            if (cb_agree.IsChecked != Agreed) BgmStateChange(cb_agree, cb_agree.IsChecked); // a quick reader
        }, Delay);
    }

    /// <summary>The text begins at its first line each time.</summary>
    public override void UpdateWin()
    {
        cb_agree.Follow(Agreed);
        Com<Release_ScrollPanel>("spl_content").dragOffset = default;
    }

    void BgmStateChange(Release_Checkbox checkbox, bool state)
    {
        Agreed = state;
        BTimerMgr.Ins.AddTimer(_ => Close(), Delay);
    }

    void BtnClickMaskView(Release_Button resource)
    {
        if (Agreed) Close();
    }
}

public sealed class Release_AgreementMediator : ConsentMediator
{
    protected override bool Agreed { get => Release_LocalDataMgr.g_Ins.GetAgreementMute(); set => Release_LocalDataMgr.g_Ins.SetAgreementMute(value); }
}

public sealed class Release_PrivacyMediator : ConsentMediator
{
    protected override bool Agreed { get => Release_LocalDataMgr.g_Ins.GetPrivacyMute(); set => Release_LocalDataMgr.g_Ins.SetPrivacyMute(value); }
}

public sealed class Release_AgeRatingMediator : Release_BaseMediator
{
    protected override void Init()
    {
        base.Init();
        SetMaskActive(true);
        maskView?.btn_mask.SetClickDelegate(Close);
    }
}
