using Game.Item;
using Game.Login;

namespace Realm.Item;

/// <summary>Tiger tallies come back one after the other until the store is full; bought ones find room in any case.</summary>
public sealed class Tallies : Feature
{
    public const int Id = 1080101;

    Release_ItemConfigVo? Row => Realm.Tables.Get<Release_ItemConfigVo>(Id);

    public static long Milliseconds(DateTime time) => new DateTimeOffset(time).ToUnixTimeMilliseconds();

    public override void Created(Role role)
    {
        if (role.Invented || Row is not { } row) return;
        Write(role, 0, 0, Milliseconds(Now));
        role.Give(Id, row.max);
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => Grow(role);

    // ---- what stands in the item itself: the day of the last purchase, how many there were, and since when tallies come back

    static long Part(Role role, int part) => long.TryParse(Items.Open(role, Id).param?.Split(';').ElementAtOrDefault(part), out var value) ? value : 0;

    static void Write(Role role, long day, long bought, long since) => Items.Open(role, Id).param = $"{day};{bought};{since}";

    /// <summary>What has grown since the realm last looked. The hour that has begun goes on.</summary>
    void Grow(Role role)
    {
        if (Row is not { } row || !int.TryParse(row.param1, out var anHour) || anHour <= 0) return;
        var (each, since) = (3_600_000L / anHour, Part(role, 2));
        var grown = (Milliseconds(Now) - since) / each;
        if (since != 0 && grown <= 0) return;
        role.Give(Id, since == 0 ? 0 : grown);
        Write(role, Part(role, 0), Part(role, 1), since == 0 ? Milliseconds(Now) : since + grown * each);
    }

    public long Count(Role role)
    {
        Grow(role);
        return role.Count(Id);
    }

    /// <summary>When the first one goes from a full store, the next begins to grow.</summary>
    public void Take(Role role, long count)
    {
        var full = Count(role) >= Row?.max;
        role.Take(Id, count);
        if (full) Write(role, Part(role, 0), Part(role, 1), Milliseconds(Now));
    }

    public long Buy(Role role)
    {
        Grow(role);
        var prices = Row?.param3.Split(';') ?? throw new Refused(Codes.NotAvailable);
        var most = Realm.Tables.Get<Game.Vip.Release_VipConfigVo>(role.Record.vipLevel)?.buy_limit ?? 0;
        var offer = new Tariff("BuyTally", [.. prices.Select(int.Parse)], Most: most);
        offer.Buy(role);
        Write(role, Milliseconds(Now.Date), offer.Had(role), Part(role, 2));
        return role.GiveAll(Id, 1);
    }
}
