using Game.Login;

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
        if (Release_RoleData.Ins.curRoleMessageVo is not { } role) return;
        btn_country_war.SetEnableDelegate(null);
        btn_country_war.SetEnable(role.level >= LaterFeatures.CountryWarLevel);
        if (role.level < LaterFeatures.CountryWarLevel) ShowTip(LaterFeatures.CountryWarLevel + Release_Language.GetTextByLanguageId(593));
        else ShowWindow(TimeSystemMgr.g_Ins.ServerTime, LaterFeatures.CountryWarHours, LaterFeatures.CountryWarMinutes, LaterFeatures.CountryWarOpen);
    }

    void ShowWindow(DateTime now, int[] hours, int[] minutes, bool fought)
    {
        if (hours.Length == 0) return;
        for (var i = 0; i < hours.Length; i++)
        {
            if (now.Hour < hours[i])
            {
                ShowTip(hours[i] + Release_Language.GetTextByLanguageId(594));
                return;
            }
            if (now.Hour * 60 + now.Minute > hours[i] * 60 + minutes[i]) continue;
            if (fought) ShowWar();
            else SetCountryWarTip(i + 1, hours);
            return;
        }
        SetCountryWarTip(hours.Length, hours);
    }

    /// <summary>The window with this number, or tomorrow's first.</summary>
    void SetCountryWarTip(int next, int[] hours) => ShowTip(next < hours.Length
        ? hours[next] + Release_Language.GetTextByLanguageId(594)
        : Release_Language.GetTextByLanguageId(595) + hours[0] + Release_Language.GetTextByLanguageId(594));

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
