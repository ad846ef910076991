using Game.Building;
using Game.Item;
using Game.Login;
using Game.World;
using Realm.Building;

namespace Realm.World;

/// <summary>
/// Merchants of own towns come to the role's inn, as many as it holds. The first one's caravan sets out at once, each later one waits
/// there for the lord's word.
/// </summary>
public sealed class Trades : Feature
{
    const int OpenTowns = 6;
    static readonly string[] s_merchants = ["糜芳", "卫兹", "苏双", "张世平", "鲁肃", "甄逸"];

    sealed class Ledger
    {
        public List<int> Open = [];
        public Release_TradeQueueMessageVo Queue = new();
        public List<int> Waiting = [];
    }

    sealed record Home(int Town);

    Towns Towns => Get<Towns>();

    internal int Teams(Role role) => role.State<Ledger>().Queue.size;

    Release_BuildingInnConfigVo? InnOf(Role role) => Get<Buildings>().Standing<Release_BuildingInnConfigVo>(role, EBuildingType.inn);

    /// <summary>Every day some towns of the camp send merchants.</summary>
    public override void NewDay(Role role)
    {
        if (!role.Invented) Renew(role);
    }

    void Renew(Role role, params int[] given)
    {
        var towns = given.Length > 0 ? given : Towns.Forts.Values.Where(f => f.Record.camp == role.Camp && Sieges.IsQuiet(f) && f.Record.cityid != role.Record.manorCityId).Select(f => f.Record.cityid).ToArray();
        if (given.Length == 0) Realm.Random.Shuffle(towns);
        var ledger = role.State<Ledger>();
        foreach (var town in ledger.Open) role.Push(new Release_PushCityTradeMessageVo { city = town });
        ledger.Open = [.. towns.Take(OpenTowns)];
        foreach (var town in ledger.Open) role.Push(new Release_PushCityTradeMessageVo { city = town, canTrade = true });
    }

    /// <summary>A town that fell sends nobody any more.</summary>
    public void Close(int town)
    {
        foreach (var role in Realm.Roles.Where(r => !r.Invented && r.State<Ledger>().Open.Remove(town))) role.Push(new Release_PushCityTradeMessageVo { city = town });
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        if (role.State<Ledger>().Open.Count == 0 && role.Today.TryAdd(nameof(Trades), 1)) Renew(role);
        snapshot.tradecitys = role.State<Ledger>().Open;
        snapshot.tradeQueue = role.State<Ledger>().Queue;
    }

    [Request(309005)]
    void Receive(Session s, Release_ReceiveTradeReqSendVo request)
    {
        var (role, ledger) = (s.Role, s.Role.State<Ledger>());
        Refused.If(!ledger.Open.Contains(request.cityid) || Towns.Find(request.cityid).Record.camp != role.Camp, Codes.Over);
        var inn = InnOf(role) ?? throw new Refused(Codes.NotAvailable);
        Refused.If(ledger.Queue.size >= inn.limit + Get<Buildings>().Extension(role, (int)EBuildingType.inn), Codes.Full);
        ledger.Open.Remove(request.cityid);
        ledger.Waiting.Add(request.cityid);
        ledger.Queue.size++;
        if (!ledger.Queue.isTrading) SetOut(role, ledger);
        s.Reply(new Release_ReceiveTradeRespMessageVo { city = request.cityid });
        s.Push(new Release_PushCityTradeMessageVo { city = request.cityid });
        Tell(role);
    }

    [Request(309019)]
    void GoOn(Session s, Release_StartTradeReqSendVo request)
    {
        var ledger = s.Role.State<Ledger>();
        Refused.If(ledger.Queue.isTrading || ledger.Waiting.Count == 0, Codes.NotAvailable);
        SetOut(s.Role, ledger);
        s.Reply(new Release_StartTradeRespMessageVo());
        Tell(s.Role);
    }

    void SetOut(Role role, Ledger ledger)
    {
        var (town, queue) = (ledger.Waiting[0], ledger.Queue);
        (queue.isTrading, queue.endTime) = (true, Now.AddSeconds(Realm.Constants.GetCurConfigValue(2303)));
        (queue.curName, queue.curlevel, queue.imageid) = (s_merchants[town / 10 % s_merchants.Length], role.Level, 1 + town / 10 % 3);
        role.At(queue.endTime, new Home(town));
    }

    [Timer]
    void ComeHome(Role role, Home home)
    {
        var ledger = role.State<Ledger>();
        ledger.Waiting.Remove(home.Town);
        ledger.Queue.size = ledger.Waiting.Count;
        ledger.Queue.isTrading = false;
        role.Did(Deed.Traded, home.Town);
        var bonus = (InnOf(role)?.reward_bonus ?? 0) + (Get<Buildings>().Standing<Release_BuildingFirmConfigVo>(role, EBuildingType.firm)?.reward_bonus ?? 0);
        var silver = (6 - Towns.Find(home.Town).Record.towntap) * (200 + 60 * role.Level) * (100 + bonus) / 100;
        role.Award($"{Towns.RowOf(home.Town).nameChinese}商队", [(Item.Resources.Silver, silver)]);
        Tell(role);
    }

    static void Tell(Role role) => role.Push(new Release_PushTradeQueueMessageVo { queue = role.State<Ledger>().Queue });

    [Operator("trade open", "merchants come from given towns or others")]
    void RenewNow(Role role, string towns = "") => Renew(role, towns == "" ? [] : [.. towns.Split(',').Select(int.Parse)]);
}
