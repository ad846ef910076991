namespace Game.Home;

/// <summary>Sound, and what is confirmed before it is paid.</summary>
public sealed partial class Release_PlayerInfoMediator
{
    Release_Checkbox cb_bgm = null!, cb_se = null!, cb_buildCD = null!, cb_otherConsume = null!;
    BCProgressBar pb_bgm = null!, pb_se = null!;
    Release_Label lbl_bgm = null!, lbl_se = null!;

    static Release_LocalDataMgr Settings => Release_LocalDataMgr.g_Ins;

    void InitSettings()
    {
        var (music, effects) = (SoundManager.g_Ins.bgmPlayer, SoundManager.g_Ins.sePlayer);
        SetUp(cb_bgm, pb_bgm, lbl_bgm, !music.IsMute, music.Volume, on => music.IsMute = !on, volume => music.Volume = volume);
        SetUp(cb_se, pb_se, lbl_se, !effects.IsMute, effects.Volume, on => effects.IsMute = !on, volume => effects.Volume = volume);
        SetUp(cb_buildCD, 311, 312, Settings.SetBuildingAddSpeedMute);
        SetUp(cb_otherConsume, 310, 313, Settings.SetOtherConsumeMute);
        RefreshConsumeCboxState();
    }

    static void SetUp(Release_Checkbox box, BCProgressBar slider, Release_Label label, bool on, float volume, Action<bool> turn, Action<float> set)
    {
        box.canEmpty = true;
        box.Follow(on);
        box.SetStateChange((_, state) => turn(state));
        slider.SetValue(volume);
        Show();
        slider.SetValueChange(() =>
        {
            set(slider.GetValue());
            Show();
        });

        void Show() => label.Text = (int)(slider.GetValue() * 100) + "%";
    }

    /// <summary>A confirmation is given up only after asking, and comes back with a word.</summary>
    void SetUp(Release_Checkbox box, int question, int comeback, Action<bool> mute)
    {
        box.canEmpty = true;
        box.SetStateChange((_, asked) => mute(!asked));
        box.SetOnClick(_ =>
        {
            if (!IsOpen || Row<Release_TipsConfigVo>(box.IsChecked ? question : comeback) is not { } tip) return;
            if (!box.IsChecked) MediatorMgr.g_Ins.OpenTipsMediator(tip.textChinese);
            else MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(tip.textChinese, () => mute(!box.IsChecked), () => box.IsChecked = true, Text(1), Text(63));
        });
    }

    public void RefreshConsumeCboxState()
    {
        cb_buildCD.Follow(!Settings.GetBuildingAddSpeedMute());
        cb_otherConsume.Follow(!Settings.GetOtherConsumeMute());
    }

    /// <summary>A new day asks for everything again.</summary>
    public void RefreshCheckBoxState(bool onOff) => cb_buildCD.IsChecked = cb_otherConsume.IsChecked = onOff;
}
