using Game.Login;
using Game.PrestigeShop;

namespace Realm.PrestigeShop;

/// <summary>The item shop, which is filled anew at midnight.</summary>
public sealed class Shop : Feature
{
    public sealed class Bought { public Dictionary<int, int> Times = []; }

    static Dictionary<int, int> TimesOf(Role role) => role.State<Bought>().Times;

    static List<Release_StoreBuyInfoMessage> Describe(Role role) =>
        [.. TimesOf(role).Select(static bought => new Release_StoreBuyInfoMessage { id = bought.Key, buyCount = bought.Value })];

    Release_StoreInfo Store(int type) => new() { type = type, nextResetTime = Now.Date.AddDays(1) };

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        snapshot.storeBuyInfos = Describe(role);
        snapshot.storeInfos = [.. Enum.GetValues<ShopType>().Select(type => Store((int)type))];
    }

    [Request(327005)]
    void Show(Session s, Release_RefreshStoreReq request)
    {
        Refused.If(!Enum.IsDefined((ShopType)request.type), Codes.BadRequest);
        s.Reply(new Release_RefreshStoreMessageVo { storeinfo = Store(request.type), changedBuyInfos = Describe(s.Role) });
    }

    [Request(327003)]
    void Buy(Session s, Release_ExchangeReq request)
    {
        var (role, times) = (s.Role, TimesOf(s.Role));
        if (Realm.Tables.Get<Release_ShopConfigVo>(request.id) is not { itemInfo: [var item, var count, ..] } row) throw new Refused(Codes.NotFound);
        for (var i = 0; i < row._requires.Length; i++)
        {
            var reached = (ShopRequireType)row._requires[i] switch
            {
                ShopRequireType.level => role.Level,
                ShopRequireType.vip => role.Record.vipLevel,
                _ => int.MaxValue,
            };
            Refused.If(reached < row._require_details[i], Codes.LevelTooLow);
        }
        var had = times.GetValueOrDefault(row.id);
        Refused.If(row.num > 0 && had >= row.num, Codes.NoneLeft);
        Refused.If(role.Count(row.propsid) < row.propsnum, (ShopType)row.storetype switch
        {
            ShopType.Reputation => Codes.FewReputation,
            ShopType.Prestige => Codes.FewPrestige,
            ShopType.Resources => Codes.FewSilver,
            _ => Codes.FewGold,
        });
        role.Take(row.propsid, row.propsnum);
        Refused.If(role.Give(item, count) < count, Codes.Full);
        times[row.id] = had + 1;
        role.Did(Deed.ItemBought, item, count);
        s.Reply(new Release_ExchangeRspMsgVo
        {
            id = row.id, showItemMessageVos = [new() { itemId = item, itemNum = count }], resource = role.Changes(),
            buyinfo = new() { id = row.id, buyCount = had + 1 },
        });
    }

    /// <summary>Nobody asks for it, so his client is told.</summary>
    public override void NewDay(Role role)
    {
        if (role.Invented) return;
        foreach (var id in TimesOf(role).Keys) role.Push(new Release_StoreBuyInfoMessage { id = id, buyCount = 0 });
        TimesOf(role).Clear();
    }
}
