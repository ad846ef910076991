using Game.Vip;
using Game.World;

namespace Game.ThreeKindomsWar;

/// <summary>What a fight of the campaign costs. Tallies come back with time, and a few more a day can be bought.</summary>
public sealed partial class Release_ThreeKindomsWarData
{
    const int Cost = 3226, Tally = Release_Const.ITEM_TIGER;
    int told = -1;
    bool asksOn;

    static Release_ItemVo? Held => Release_ItemData.g_Ins.GetItem(Tally) is { messageVo: not null, configVo: not null } item ? item : null;
    static Release_ItemConfigVo? TallyRow => Row<Release_ItemConfigVo>(Tally);

    /// <summary>When the last were bought, how many on that day, and since when they come back.</summary>
    static string[] Parts => Held?.messageVo!.param.Split(';') ?? [];
    static DateTime PartAsTime(int part) => Release_WorldData.Ins.JavaTimeToCshapeTime(GameUtil.LongParse(Parts[part]));

    /// <summary>Tallies that have come back since the server last looked.</summary>
    public int addTigerNumber
    {
        get
        {
            if (Held is not { messageVo: { } record, configVo: { } row } || Parts.Length < 3 || Parts[2] is "" or "0") return 0;
            var hours = (TimeSystemMgr.g_Ins.ServerTime - PartAsTime(2)).TotalHours;
            return (int)Math.Clamp(Math.Floor(hours * GameUtil.IntParse(row.param1)), 0, Math.Max(0, row.max - record.itemNum));
        }
    }

    public int Tallies => Release_ItemData.g_Ins.GetItemCount(Tally) + addTigerNumber;
    public static int MostTallies => TallyRow?.max ?? 0;
    public static int CostOfAFight => (int)CurConfigManager.g_Ins.GetCurConfigValue(Cost);
    public bool CanPay => Tallies > 0 && Tallies >= CostOfAFight;

    /// <summary>Called each second; tells when another one has come back.</summary>
    public void UpdateTigerTime()
    {
        if (Tallies == told) return;
        told = Tallies;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_THREE_KINDOMS_WAR_NUM);
    }

    // ---- more of them -----------------------------------------------------------------------------------------

    public int GetBuyNumber() => Parts is [_, var bought, ..] && (TimeSystemMgr.g_Ins.ServerTime - PartAsTime(0)).Days < 1 ? GameUtil.IntParse(bought) : 0;

    /// <summary>What the next one costs; the last price stays.</summary>
    public int GetConsumeNum() => TallyRow?.param3.Split(';') is { } prices ? GameUtil.IntParse(prices[Math.Min(GetBuyNumber(), prices.Length - 1)]) : 0;

    /// <summary>Offers the next tally; who has had all of a day reads how to get more.</summary>
    /// <param name="stays">The question comes again for the one after it.</param>
    public void OfferTally(bool stays)
    {
        asksOn = stays;
        if (Role is not { } role || Row<Release_VipConfigVo>(role.vipLevel) is not { } vip) return;
        var (bought, price) = (GetBuyNumber(), GetConsumeNum());
        if (vip.buy_limit <= bought) MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(118, bought), Recharge.Release_RechargeMediator.OpenPrivileges, Text(117));
        else if (stays)
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(
                Buy, Release_Const.ITEM_GOLD, price, true, Offer(), Text(117), consumeTipId: 1, isCloseCurWin: false, isSpecial: true);
        else MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Offer(), Buy, Text(117));

        string Offer() => Text(116, bought, vip.buy_limit - bought, price);
        static void Buy() => Release_ItemData.g_Ins.SendBuyReq(Tally, 1);
    }

    /// <summary>An offer that lies open at midnight speaks of yesterday's purchases.</summary>
    public void BeginDay()
    {
        if (Screen<Release_PopInfoMediator>()?.Withdraw(Text(117)) == true) OfferTally(asksOn);
    }
}
