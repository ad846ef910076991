using Game.Activity;

namespace Game.Else;

/// <summary>Features call these when their news change. Before the menu was opened there is nothing to show them on.</summary>
public sealed partial class BMenuUpMediatorView
{
    Release_Sprite sp_first_other_redPoint = null!, sp_sign_redPoint = null!, sp_activity_redPoint = null!, sp_gemTroops_redPoint = null!,
        sp_hardWorkWarBook_redPoint = null!, sp_grassHouse_redPoint = null!, sp_peachSworn_redPoint = null!, sp_sevenDay_redPoint = null!,
        sp_SilverTurntable_redPoint = null!, sp_ArmyFlag_redPoint = null!, sp_MonthCard_redPoint = null!, sp_MonthLogin_redPoint = null!,
        sp_growthFund_redPoint = null!, sp_centralPlains_redPoint = null!, sp_growthFundOther_redPoint = null!;

    public Release_Sprite sp_vitality_redPoint = null!;

    static void Show(Release_Sprite? point, bool shown)
    {
        if (!Menu.isNoOpen) point?.SetActive(shown);
    }

    public void RefreshAllRedPoints()
    {
        RefreshVitalityRedPointShow();
        RefreshSignRedPointShow();
        RefreshWarBookRedPointShow();
        RefreshGemTroopsRedPointShow();
        RefreshPeachSwornRedPointShow(Release_Const.ITEM_GEM_SWORD);
        RefreshGrassHouseRedPointShow(Release_Const.ITEM_CARD);
        RefreshActivityRedPointShow();
        RefreshFirstRechargeOtherRedPointShow();
        RefreshSevenDayRedPointShow();
        RefreshGrowthFundRedPointShow();
        RefreshGrowthFundOtherRedPointShow();
        RefreshArmyFlagRedPointShow();
        RefreshMonthCardRedPointShow();
        RefreshMonthLoginRedPointShow();
        RefreshCentralPlainsRedPointShow();
        RefreshSilverTurntableRedPointShow();
    }

    public void RefreshVitalityRedPointShow(int taskId = 0) => Show(sp_vitality_redPoint, Release_VitalityData.Ins.IsShowVitalityRedPoint(taskId));
    public void RefreshSignRedPointShow() => Show(sp_sign_redPoint, Game.Sign.Release_SignData.Ins.IsShowSignRedPoint);
    public void RefreshWarBookRedPointShow() => Show(sp_hardWorkWarBook_redPoint, Release_InsideActivityData.Ins.IsShowWarBookRedPoint);
    public void RefreshGemTroopsRedPointShow() => Show(sp_gemTroops_redPoint, Release_InsideActivityData.Ins.IsShowGemShopTroopsRedPoint);
    public void RefreshActivityRedPointShow() => Show(sp_activity_redPoint, Release_DBOActivityData.Ins.IsShowActivityRedPoint);
    public void RefreshFirstRechargeOtherRedPointShow() => Show(sp_first_other_redPoint, Release_FirstRechargeOtherData.Ins.IsShowRedPoint);
    public void RefreshSevenDayRedPointShow() => Show(sp_sevenDay_redPoint, Release_SevenDayActivityData.Ins.IsShowSevenDayRedPoint);
    public void RefreshGrowthFundRedPointShow() => Show(sp_growthFund_redPoint, Release_GrowthFundActivityData.Ins.IsShowGrowthFundRedPoint);
    public void RefreshGrowthFundOtherRedPointShow() => Show(sp_growthFundOther_redPoint, Release_GrowthFundOtherActivityData.Ins.IsShowGrowthFundRedPoint);
    public void RefreshArmyFlagRedPointShow() => Show(sp_ArmyFlag_redPoint, Release_ArmyFlagActivityData.Ins.IsShowArmyFlagRedPoint);
    public void RefreshMonthCardRedPointShow() => Show(sp_MonthCard_redPoint, MonthCard.Release_MonthCardData.Ins.IsShowMonthCardRedPoint());
    public void RefreshMonthLoginRedPointShow() => Show(sp_MonthLogin_redPoint, Game.MonthLogin.Release_MonthLoginData.Ins.IsShowMonthLoginRedPoint());
    public void RefreshCentralPlainsRedPointShow() => Show(sp_centralPlains_redPoint, Release_CentralPlainsPowerActivityData.Ins.IsShowCentralPlainsRedPoint);
    public void RefreshSilverTurntableRedPointShow() => Show(sp_SilverTurntable_redPoint, Release_SilverTurntableData.Ins.IsShowSilverTurntableRedPoint);

    public void RefreshPeachSwornRedPointShow(int itemId)
    {
        if (itemId is Release_Const.ITEM_WINE_CUB or Release_Const.ITEM_BOOK or Release_Const.ITEM_GEM_SWORD)
            Show(sp_peachSworn_redPoint, Release_ItemData.g_Ins.IsShowPeachSwornRedPoint(itemId));
    }

    public void RefreshGrassHouseRedPointShow(int itemId)
    {
        if (itemId == Release_Const.ITEM_CARD) Show(sp_grassHouse_redPoint, Release_ItemData.g_Ins.IsShowGrassHouseRedPoint(itemId));
    }
}
