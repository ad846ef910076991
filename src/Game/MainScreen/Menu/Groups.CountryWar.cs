using Game.World;

namespace Game.Else;

/// <summary>The country war's button says when the next one begins, and shines while one is fought.</summary>
public sealed partial class MultiMenuView
{
    Release_Sprite sp_countrywar_icon = null!, sp_countrywar_tip = null!;
    Release_Label lbl_countrywar_tip = null!;
    Node? eff_guozhantishi;

    public void RefreshBtnCountryWar()
    {
        if (!Menu.isInit) return;
        eff_guozhantishi?.SetActive(false);
        if (Role is not { } role) return;
        btn_country_war.SetEnableDelegate(null);
        var war = Release_CountryWarData.Ins;
        var level = war.countryWarOpenPlayerLevel;
        btn_country_war.SetEnable(role.level >= level);
        if (role.level < level) ShowTip(level + Text(593));
        else ShowWindow(TimeSystemMgr.g_Ins.ServerTime, [.. war.countryWarSrartHours.Zip(war.countryWarDurationMin)]);
    }

    /// <param name="windows">The hour at which each of the day's wars begins, and how many minutes it may be joined.</param>
    void ShowWindow(DateTime now, List<(int Hour, int Minutes)> windows)
    {
        var minute = now.Hour * 60 + now.Minute;
        if (windows.Exists(w => now.Hour >= w.Hour && minute <= w.Hour * 60 + w.Minutes) && BCountryWarMgr.Ins.IsCountryOpen()) ShowWar();
        else if (windows.Find(w => minute <= w.Hour * 60) is { Minutes: > 0 } next) ShowTip(next.Hour + Text(594)); // one that begins now is told of in a moment
        else if (windows.Count > 0) ShowTip(Text(595) + windows[0].Hour + Text(594));
    }

    void ShowTip(string text)
    {
        eff_guozhantishi?.SetActive(false);
        sp_countrywar_tip.SetActive(true);
        lbl_countrywar_tip.Text = text;
    }

    void ShowWar()
    {
        sp_countrywar_tip.SetActive(false);
        eff_guozhantishi ??= Release_EffectManager.g_Ins.PlayUiEffect("guozhan_tishi", btn_country_war.Go, sp_countrywar_icon.GetWidget(), 0, true);
        eff_guozhantishi?.SetActive(true);
    }
}
