using Game.Assistant;

public enum CloseSacOpenMediatorType
{
    None = 0, RecruitMedaitor = 1, BulidingOrUpLevel = 2, StrengthArmyFlag = 3, BGuardMediator = 4, AddTroops = 5, InstallGems = 6,
}

public sealed partial class MediatorMgr
{
    public delegate void LackItemDelegate(int itemCount, Action? closeUIDel, CloseSacOpenMediatorType type, Release_Button? source, int consumeTip);

    /// <summary>Kinds of spending that the player may want no questions about.</summary>
    public const int OtherSpending = 1, BuildingSpeedUp = 2;

    /// <summary>
    /// Calls <paramref name="enough"/> when the player can pay, after asking him where such spending is to be confirmed; else offers the
    /// way to what he lacks.
    /// </summary>
    public void CheckConsumeItemIsEnough(Action? enough, int itemId, int itemCount, bool checkConsumeState = false, string content = "", string strTitle = "",
        Action? closeUIDel = null, CloseSacOpenMediatorType type = CloseSacOpenMediatorType.None, Release_Button? source = null, int? consumeTipId = null,
        bool isCloseCurWin = true, Action? cancelDelegate = null, bool isSpecial = false)
    {
        var kind = consumeTipId ?? (itemId == Release_Const.ITEM_GOLD ? OtherSpending : 0);
        if (GetLackItemDelegate(itemId, itemCount) is { } lack)
        {
            lack(itemCount, closeUIDel, type, source, kind);
            return;
        }
        var ask = kind switch
        {
            BuildingSpeedUp => !Release_LocalDataMgr.g_Ins.GetBuildingAddSpeedMute(),
            OtherSpending => !Release_LocalDataMgr.g_Ins.GetOtherConsumeMute(),
            _ => false,
        };
        if (itemId != Release_Const.VIP_LEVEL && checkConsumeState && ask || isSpecial)
            OpenPopInfoMediatorTwo(content, enough, cancelDelegate, Text(1), strTitle, POPUP_FONT_SIZE, kind, isCloseCurWin);
        else enough?.Invoke();
    }

    public LackItemDelegate? GetLackItemDelegate(int itemId, int itemCount)
    {
        if (Role is not { } role) return null;
        return itemId switch
        {
            Release_Const.ITEM_GOLD when role.gold < itemCount => GetLackGoldPopUpMedaitor,
            Release_Const.ITEM_COIN when role.coin < itemCount => (count, close, type, source, _) => AskForLevy(314, 350, count, close, type, source),
            Release_Const.ITEM_FOOD when role.food < itemCount => (count, close, type, source, _) => AskForLevy(318, 351, count, close, type, source),
            Release_Const.ITEM_MARBLE when role.marble < itemCount =>
                role.level < UnlockLevel(3) ? GetLackMarbleAndInsufficientLevel : GetLackMarblePopUpMedaitor,
            Release_Const.VIP_LEVEL when role.vipLevel < itemCount => GetLackVipPopUpMedaitor,
            _ => null,
        };
    }

    static int UnlockLevel(int row) => Row<Release_SysUnLockConfigVo>(row)?.level_unlock ?? 0;

    /// <summary>Before the levy is open to him a player is told where else it comes from.</summary>
    void AskForLevy(int tip, int tipBefore, int count, Action? close, CloseSacOpenMediatorType type, Release_Button? source)
    {
        if (IsSystemOpen("Release_SacrificeMediator", false))
            Offer(tip, count, close, () => GetBaseMediator<Game.Levy.Release_SacrificeMediator>()?.Open(type, source));
        else if (TipText(tipBefore) is { } text) OpenTipsMediator(text);
    }

    void GetLackGoldPopUpMedaitor(int count, Action? close, CloseSacOpenMediatorType type, Release_Button? source, int consumeTip)
    {
        if (!AppSetting.v_IsCloseRecharge)
            Offer(315, count, close, () =>
            {
                if (type != CloseSacOpenMediatorType.RecruitMedaitor) OpenScreen("Release_RechargeMediator");
                else OpenScreen("Release_RechargeMediator", back: () => OpenScreen("Release_RecruitMediator"));
            });
        else Offer(348, count, close, () => OpenScreen("Release_VitalityMediator", EM_WinRecord.RecordOpen)); // makes way for where its goals lead
    }

    void GetLackMarblePopUpMedaitor(int count, Action? close, CloseSacOpenMediatorType type, Release_Button? source, int consumeTip) =>
        Offer(317, count, close, () => OpenScreen("Release_FiefBuildingMediator"));

    void GetLackMarbleAndInsufficientLevel(int count, Action? close, CloseSacOpenMediatorType type, Release_Button? source, int consumeTip)
    {
        if (TipText(349) is { } text) OpenTipsMediator(text);
    }

    void GetLackVipPopUpMedaitor(int count, Action? close, CloseSacOpenMediatorType type, Release_Button? source, int consumeTip)
    {
        close?.Invoke();
        Game.Recharge.Release_RechargeMediator.OpenPrivileges();
    }

    void Offer(int tip, int count, Action? close, Action go)
    {
        if (TipText(tip) is not { } text) return;
        OpenPopInfoMediatorTwo(text.Replace("%s", count.ToString()), () =>
        {
            close?.Invoke();
            go();
        }, Text(63));
    }

    static string? TipText(int id) => Row<Release_TipsConfigVo>(id)?.textChinese;
}
