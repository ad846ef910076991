using Game.Item;
using Game.Login;
using Game.Vip;

namespace Realm.Item;

public sealed class HeldItems
{
    public Dictionary<int, Release_ItemMessageVo> Items = [];
}

/// <summary>Held items. A count of 0 stays in the bag, since the client has to be told of it.</summary>
public sealed class Items : Feature, IKeeper
{
    const int Wine = 1010101, Lightning = 1010201;

    public (int First, int Last) Section => (1000001, 2000000);

    public long Count(Role role, int id) => role.State<HeldItems>().Items.GetValueOrDefault(id)?.itemNum ?? 0;

    /// <summary>The item's record, to change its "param"; the client is told.</summary>
    public static Release_ItemMessageVo Open(Role role, int id)
    {
        var items = role.State<HeldItems>().Items;
        if (!items.TryGetValue(id, out var item)) items[id] = item = new Release_ItemMessageVo { itemid = id, roleid = role.Id };
        if (!role.News.items.Contains(item)) role.News.items.Add(item);
        return item;
    }

    public long Give(Role role, int id, long count)
    {
        var row = RowOf<Release_ItemConfigVo>(id);
        return Add(role, id, Math.Clamp(Capacity(role, row) - Count(role, id), 0, count));
    }

    public long Add(Role role, int id, long count)
    {
        Refused.If(Realm.Tables.Get<Release_ItemConfigVo>(id) == null, Codes.NotFound);
        Open(role, id).itemNum += (int)count;
        return count;
    }

    long Capacity(Role role, Release_ItemConfigVo row)
    {
        var vip = row.id is Wine or Lightning ? Realm.Tables.Get<Release_VipConfigVo>(role.Record.vipLevel) : null;
        var more = (row.id == Wine ? vip?.Alc_max : vip?.lig_max) ?? 0;
        return row.max > 0 ? row.max + more : int.MaxValue;
    }

    public void Take(Role role, int id, long count)
    {
        Open(role, id).itemNum -= (int)count;
        role.Did(Deed.ItemUsed, id, count);
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.items = [.. role.State<HeldItems>().Items.Values];
}
