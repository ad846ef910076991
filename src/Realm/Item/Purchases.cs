using Game.Expedition;
using Game.Item;

namespace Realm.Item;

/// <summary>Wine and tiger tallies, the two items that are bought one by one.</summary>
public sealed class Purchases : Feature
{
    const int Wine = 1010101, WineOffer = 600001;

    [Request(327001)]
    void Buy(Session s, Release_BuyReqSendVo request)
    {
        Refused.If(request.count != 1, Codes.BadRequest);
        var count = request.id switch { Wine => BuyWine(s.Role), Tallies.Id => Get<Tallies>().Buy(s.Role), _ => throw new Refused(Codes.BadRequest) };
        Refused.If(count == 0, Codes.Full);
        s.Role.Did(Deed.ItemBought, request.id, count);
        s.Reply(new Release_BuyWineRespMessageVo { resource = s.Role.Changes(), item = new() { itemId = request.id, itemNum = (int)count } });
    }

    /// <summary>The offer's price and how much wine it buys.</summary>
    long BuyWine(Role role)
    {
        if (Realm.Tables.Get<Release_ExpeditionFieldConfigVo>(WineOffer)?.wine.Split(';') is not [var price, var count]) throw new Refused(Codes.NotAvailable);
        role.Take(Resources.Gold, int.Parse(price));
        Refused.If(role.Give(Wine, 1) == 0, Codes.Full);
        return 1 + role.GiveAll(Wine, int.Parse(count) - 1); // he has paid for all of it
    }
}
