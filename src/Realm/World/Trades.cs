using Game.Building;
using Game.Fight;
using Game.Login;
using Game.World;
using Realm.Building;
using Realm.Chat;

namespace Realm.World;

/// <summary>
/// Merchants of own towns travel to the role's inn, as many as it holds. There each waits for the lord's word, trades for a while, and pays.
/// </summary>
public sealed class Trades : Feature
{
    const int OpenTowns = 6;
    static readonly string[] s_merchants = ["糜芳", "卫兹", "苏双", "张世平", "鲁肃", "甄逸"];

    sealed class Ledger
    {
        public List<int> Open = [];
        public Release_TradeQueueMessageVo Queue = new();
        /// <summary>Whose merchants are on their way, and whose are at the inn, the first first.</summary>
        public List<int> Coming = [], Here = [];
    }

    sealed record Arrival(int Town);
    sealed record Done(int Town);

    Towns Towns => Get<Towns>();

    internal int Teams(Role role) => role.State<Ledger>().Queue.size;

    Release_BuildingInnConfigVo? InnOf(Role role) => Get<Buildings>().Standing<Release_BuildingInnConfigVo>(role, EBuildingType.inn);

    /// <summary>Every day some towns of the camp send merchants.</summary>
    public override void NewDay(Role role)
    {
        if (!role.Invented) Renew(role);
    }

    /// <summary>The first of them have only waited for an inn.</summary>
    public override void Did(Role role, Deed deed, long subject, long count)
    {
        if (deed == Deed.BuildingRaised && subject == (int)EBuildingType.inn && InnOf(role) is { id: 1 }) Renew(role);
    }

    void Renew(Role role, params int[] given)
    {
        bool HasMerchant(Fort f) => f.Record.camp == role.Camp && Sieges.IsQuiet(f) && f.Record.cityid != role.Record.manorCityId;
        role.Today[nameof(Trades)] = 1;
        var towns = given.Length > 0 ? given : InnOf(role) == null ? [] : Towns.Forts.Values.Where(HasMerchant).Select(f => f.Record.cityid).ToArray();
        if (given.Length == 0) Realm.Random.Shuffle(towns);
        var ledger = role.State<Ledger>();
        foreach (var town in ledger.Open) role.Push(new Release_PushCityTradeMessageVo { city = town });
        ledger.Open = [.. towns.Take(OpenTowns)];
        Offer(role);
        if (!role.Invented && ledger.Open is [var first, ..]) Get<Chat.Chats>().Tell(role, Chat.Chats.TownTrades, $"{first}", Towns.RowOf(first).nameChinese);
    }

    /// <summary>Clients keep merchants back during the tutorial, until they hear of them again.</summary>
    public void Offer(Role role)
    {
        foreach (var town in role.State<Ledger>().Open) role.Push(new Release_PushCityTradeMessageVo { city = town, canTrade = true });
    }

    /// <summary>A town that fell sends nobody any more.</summary>
    public void Close(int town)
    {
        foreach (var role in Realm.Roles.Where(static r => !r.Invented)) Close(role, town);
    }

    /// <summary>Nor does a town that is the role's own fief now.</summary>
    public void Close(Role role, int town)
    {
        if (role.State<Ledger>().Open.Remove(town)) role.Push(new Release_PushCityTradeMessageVo { city = town });
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        if (!role.Today.ContainsKey(nameof(Trades))) Renew(role);
        snapshot.tradecitys = role.State<Ledger>() is { Coming.Count: 0, Open: var open } ? open : []; // one merchant travels at a time
        snapshot.tradeQueue = role.State<Ledger>().Queue;
    }

    [Request(309005)]
    void Receive(Session s, Release_ReceiveTradeReqSendVo request)
    {
        var (role, ledger) = (s.Role, s.Role.State<Ledger>());
        Refused.If(!ledger.Open.Contains(request.cityid) || Towns.Find(request.cityid).Record.camp != role.Camp, Codes.Over);
        var inn = InnOf(role) ?? throw new Refused(Codes.NotAvailable);
        Refused.If(Merchants(role) >= inn.limit + Get<Buildings>().Extension(role, (int)EBuildingType.inn), Codes.InnFull);
        ledger.Open.Remove(request.cityid);
        ledger.Coming.Add(request.cityid);
        role.At(Now + Length, new Arrival(request.cityid));
        s.Reply(new Release_ReceiveTradeRespMessageVo { city = request.cityid });
        s.Push(new Release_PushCityTradeMessageVo { city = request.cityid });
        Get<Buildings>().ReckonInn(role);
    }

    [Timer]
    void Arrive(Role role, Arrival arrival)
    {
        var ledger = role.State<Ledger>();
        ledger.Coming.Remove(arrival.Town);
        ledger.Here.Add(arrival.Town);
        Get<Chats>().Tell(role, Chats.MerchantCame, "", Towns.RowOf(arrival.Town).nameChinese, NameOf(arrival.Town));
        role.Push(new Release_UseItemMessageVo { msg = $"{Towns.RowOf(arrival.Town).nameChinese}商人已到客栈" });
        Tell(role);
        Offer(role);
    }

    /// <summary>Who has come first begins. While he trades, the markets yield more.</summary>
    [Request(309019)]
    void Begin(Session s, Release_StartTradeReqSendVo request)
    {
        var (role, ledger) = (s.Role, s.Role.State<Ledger>());
        Refused.If(ledger.Queue.isTrading || ledger.Here.Count == 0, Codes.NotAvailable);
        (ledger.Queue.isTrading, ledger.Queue.endTime) = (true, Now + Length);
        role.At(ledger.Queue.endTime, new Done(ledger.Here[0]));
        s.Reply(new Release_StartTradeRespMessageVo());
        Tell(role);
        Get<Buildings>().ReckonMarkets(role);
    }

    [Timer]
    void End(Role role, Done done)
    {
        var ledger = role.State<Ledger>();
        ledger.Here.Remove(done.Town);
        Get<Buildings>().ReckonInn(role);
        ledger.Queue.isTrading = false;
        role.Did(Deed.Traded, done.Town);
        var bonus = (InnOf(role)?.reward_bonus ?? 0) + (Get<Buildings>().Standing<Release_BuildingFirmConfigVo>(role, EBuildingType.firm)?.reward_bonus ?? 0);
        var silver = (6 - Towns.Find(done.Town).Record.towntap) * (200 + 60 * role.Level) * (100 + bonus) / 100;
        role.Award($"{Towns.RowOf(done.Town).nameChinese}商队", [(Item.Resources.Silver, silver)]);
        Tell(role);
        Get<Buildings>().ReckonMarkets(role);
    }

    /// <summary>Those at the inn and those on their way.</summary>
    public static int Merchants(Role role) => role.State<Ledger>().Coming.Count + role.State<Ledger>().Here.Count;

    public static bool Runs(Role role) => role.State<Ledger>().Queue.isTrading;

    TimeSpan Length => TimeSpan.FromSeconds(Realm.Constants.GetCurConfigValue(2303));

    static string NameOf(int town) => s_merchants[town / 10 % s_merchants.Length];

    static void Tell(Role role)
    {
        var (here, queue) = (role.State<Ledger>().Here, role.State<Ledger>().Queue);
        queue.size = here.Count;
        if (here is [var town, ..]) (queue.curName, queue.curlevel, queue.imageid) = (NameOf(town), role.Level, 1 + town / 10 % 3);
        role.Push(new Release_PushTradeQueueMessageVo { queue = queue });
    }

    [Operator("trade open", "merchants come from given towns or others")]
    void RenewNow(Role role, string towns = "") => Renew(role, towns == "" ? [] : [.. towns.Split(',').Select(int.Parse)]);
}
