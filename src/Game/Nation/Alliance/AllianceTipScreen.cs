using System.Numerics;

namespace Game.Alliance;

/// <summary>Tells that two camps have allied, or that their alliance is over.</summary>
public sealed class Release_AllianceTipMediator : Release_BaseMediator
{
    const float Slide = 1, Fade = 2;
    const int FirstText = 262;
    const string Word = "word_lm_0004_0";
    static readonly Vector3 s_outside = new(1000, 0, 0);

    Release_GameObject go_panel_tip = null!;
    Release_Sprite sp_tip_name = null!;
    Release_Label lbl_tip_txt = null!;
    Tween? motion;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    public override void UpdateWin() => RefreshUI();

    public override void Close(Release_Button? source)
    {
        motion?.Stop();
        var alliance = Release_AllianceData.Ins.curAlliance_Vo;
        if (IsOpen) alliance.curState = alliance.refreshNextState; // a change of scene closes every window, open or not
        base.Close(source);
    }

    /// <summary>A new alliance is announced by the rise of the third camp, and stays to be read; an end goes by itself, unless other news has covered it.</summary>
    void RefreshUI()
    {
        var alliance = Release_AllianceData.Ins.curAlliance_Vo;
        var isAnnounced = alliance.state != 0;
        sp_tip_name.SetSpriteAlpha(1);
        if (isAnnounced)
        {
            sp_tip_name.SetSpriteName(Word + 1);
            lbl_tip_txt.SetActive(false);
        }
        else Show(alliance);
        motion?.Stop();
        motion = Stage.Current.Tweens.Start(s_outside, default, Slide, place => go_panel_tip.Go.LocalPosition = place).Then(() =>
            motion = Stage.Current.Tweens.Start(1f, 0f, Fade, sp_tip_name.SetSpriteAlpha).Then(() =>
            {
                motion = null;
                if (!isAnnounced && MediatorMgr.g_Ins.Top() == this)
                {
                    Close();
                    return;
                }
                sp_tip_name.SetSpriteAlpha(1);
                if (isAnnounced) Show(alliance);
            }));
    }

    void Show(Release_AllianceVo alliance)
    {
        RefreshState(alliance);
        alliance.curState = alliance.refreshNextState;
    }

    void RefreshState(Release_AllianceVo alliance)
    {
        var (before, now) = ((int)alliance.curState, (int)alliance.refreshNextState);
        lbl_tip_txt.SetActive(now != 0 || before == 0);
        if (now != 0) lbl_tip_txt.Text = Text(FirstText + now - 1); // also when he has missed the end of the alliance before
        if (before == 0 && now != 0) sp_tip_name.SetSpriteName(Word + (now + 1));
        else if (before != 0 && now == 0) sp_tip_name.SetSpriteName(Word + (before + 4));
    }
}
