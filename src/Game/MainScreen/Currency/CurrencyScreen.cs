using System.Numerics;
using Game.Item;

namespace Game.Home;

/// <summary>Silver, grain, marble and gold at the top, with how full the stores are.</summary>
public sealed class Release_CurrencyMediator : Release_BaseMediator
{
    const int Above = 134, BelowMenu = 16;

    /// <summary>Windows that fill the screen and have a ground of their own.</summary>
    static readonly string[] s_fullScreen =
    [
        "Release_InstanceMediator", "Release_GrainPrintShopMediator", "Release_BagMediator", "Release_FlagMediator",
        "Release_StrategicsMediator", "Release_RecruitMediator", "Release_GeneralTeamMediator", "Release_AssistantMediator",
        "Release_RankMediator", "Release_AchieveMediator", "Release_RechargeMediator", "Release_SignMediator",
        "Release_ArmyFlagActivityMediator", "Release_SilverTurntableMediator", "Release_SevenDayActivityMediator", "Release_PeachSwornActivityMediator",
        "Release_ThreeVisitGrassHouseMediator", "Release_WarBookActivityMediator", "Release_ShopActivityMediator", "Release_MonthLoginMediator",
        "Release_GrowthFundOtherActivityMediator", "Release_CountryWarMediator", "Release_ConquerMediator", "Release_SacrificeMediator",
        "Release_GemMediator", "Release_EquipMediator", "Release_GrainPrintingMediator", "Release_FiefBuildingMediator",
        "Release_AtkTaskMediator", "Release_BuildingBuildMediator", "Release_ExpeditionMediator", "Release_VitalityMediator",
        "Release_ActivityMediator", "Release_PeachSwornRewardMediator", "Release_AliianceMediator", "Release_EmailMediator",
        "Release_FriendMediator", "Release_GeneralInfoMediator", "Release_NationArenaAwardMediator", "Release_HandbookMediator",
        "Release_ArenaMediator", "Release_FirstRechargeActivityMediator", "Release_MonthCardMediator", "Release_FightGiftBagMediator",
        "Release_ShopMediator", "Release_GuardMediator",
    ];

    sealed record Store(BCProgressBar Fill, Release_Label Amount, Release_GameObject Full);

    Release_GameObject resourceBg = null!, go_resourceBg = null!;
    Store coin = null!, food = null!, marble = null!;
    Release_Label lbl_gold_num = null!;
    Release_Button btn_gold_add = null!;

    public Release_CurrencyMediator() => Hear(
        (EventID.E_WIN_OPEN, _ => RefreshBackground()), (EventID.E_WIN_CLOSE, _ => RefreshBackground()), (EventID.E_WIN_RESOURCES_SHOW, _ => SetFix(Above)),
        (EventID.E_WIN_RESOURCES_HIDE, _ => SetFix(BelowMenu)), (EventID.E_UPDATE_ROLE, _ => RefreshAmounts()));

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        (coin, food, marble) = (Of("coin", Release_Const.ITEM_COIN), Of("food", Release_Const.ITEM_FOOD), Of("marble", Release_Const.ITEM_MARBLE));

        Store Of(string name, int item)
        {
            Com<Release_Sprite>($"sp_{name}_bg").Tells(item);
            return new(Com<BCProgressBar>("pb_" + name), Com<Release_Label>($"lbl_{name}_num"), Com<Release_GameObject>($"go_{name}_full"));
        }
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        btn_gold_add.SetClickDelegate(_ => MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator"));
        if (AppSetting.v_IsCloseRecharge) lbl_gold_num.Position += new Vector2(26, 0); // in the place of the button that isn't there
    }

    public override void Open()
    {
        base.Open();
        RefreshAmounts();
        RefreshBackground();
    }

    void RefreshAmounts()
    {
        btn_gold_add.SetActive(!AppSetting.v_IsCloseRecharge);
        if (Role is not { } role) return;
        Show(coin, role.coin, role.silver_capacity);
        Show(food, role.food, role.grain_capacity);
        Show(marble, role.marble, role.marble_capacity);
        lbl_gold_num.Text = Release_Language.GetBigValueString(role.gold);
    }

    /// <summary>A store without room is full.</summary>
    static void Show(Store store, int amount, int capacity)
    {
        store.Amount.Text = Release_Language.GetBigValueString(amount);
        store.Fill.SetValue(capacity > 0 ? (float)amount / capacity : 1);
        store.Full.SetActive(amount >= capacity);
    }

    static bool IsScreenFilled => Array.Exists(s_fullScreen, MediatorMgr.g_Ins.IsScreenOpen);

    void RefreshBackground() => resourceBg.SetActive(!IsScreenFilled);

    /// <summary>Above a window that shows what the player owns, wherever that lies; with none, in the usual place.</summary>
    public void LieAbove(Release_BaseMediator? window) => SetFix(Math.Max(Above, (window?.depthOffset ?? 0) + 1));

    /// <summary>A battle has its wall there, and lends the place to windows in which silver or gold may be spent.</summary>
    public void ShareWithBattle()
    {
        if (!MediatorMgr.g_Ins.isBattleMediator) return;
        if ((IsScreenFilled || MediatorMgr.g_Ins.IsScreenOpen("Release_MonthCardGiftMediator")) != isOpen) Reversal();
    }

    /// <summary>Slides the bar out over the upper edge, or back.</summary>
    public void ControlEdgeMove(bool isHide)
    {
        if (!isInit) return;
        BTweenUtil.g_Ins.DoLocalMove(go_resourceBg.Go, go_resourceBg.Go.LocalPosition, isHide ? new Vector3(0, 100, 0) : default, 0.5f);
        go_resourceBg.SetActive(!isHide);
    }
}
