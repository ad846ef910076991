using Game.Expedition;
using Game.Item;
using Game.Vip;

namespace Realm.Item;

/// <summary>Wine and tiger tallies, the two items that are bought one by one.</summary>
public sealed class Purchases : Feature
{
    const int Wine = 1010101, Tally = 1080101, WineOffer = 600001;

    public override void Created(Role role)
    {
        if (role.Invented || Realm.Tables.Get<Release_ItemConfigVo>(Tally) is not { } row) return;
        Items.Open(role, Tally).param = string.Join(';', 0, 0, Milliseconds);
        role.Give(Tally, row.max);
    }

    long Milliseconds => new DateTimeOffset(Now).ToUnixTimeMilliseconds();

    [Request(327001)]
    void Buy(Session s, Release_BuyReqSendVo request)
    {
        Refused.If(request.count != 1, Codes.BadRequest);
        var count = request.id switch { Wine => BuyWine(s.Role), Tally => BuyTally(s.Role), _ => throw new Refused(Codes.BadRequest) };
        Refused.If(count == 0, Codes.Full);
        s.Role.Did(Deed.ItemBought, request.id, count);
        s.Reply(new Release_BuyWineRespMessageVo { resource = s.Role.Changes(), item = new() { itemId = request.id, itemNum = (int)count } });
    }

    /// <summary>The offer's price and how much wine it buys.</summary>
    long BuyWine(Role role)
    {
        if (Realm.Tables.Get<Release_ExpeditionFieldConfigVo>(WineOffer)?.wine.Split(';') is not [var price, var count]) throw new Refused(Codes.NotAvailable);
        role.Take(Resources.Gold, int.Parse(price));
        Refused.If(role.Give(Wine, int.Parse(count)) < int.Parse(count), Codes.Full);
        return int.Parse(count);
    }

    /// <summary>The day's purchases stand in the item itself: when the last one was, how many, and since when tallies grow back.</summary>
    long BuyTally(Role role)
    {
        var prices = Realm.Tables.Get<Release_ItemConfigVo>(Tally)?.param3.Split(';') ?? throw new Refused(Codes.NotAvailable);
        var offer = new Tariff(nameof(BuyTally), [.. prices.Select(int.Parse)], Most: Realm.Tables.Get<Release_VipConfigVo>(role.Record.vipLevel)?.buy_limit ?? 0);
        offer.Buy(role);
        var item = Items.Open(role, Tally);
        item.param = string.Join(';', Milliseconds, offer.Had(role), item.param.Split(';').ElementAtOrDefault(2) ?? $"{Milliseconds}");
        return role.Give(Tally, 1);
    }
}
