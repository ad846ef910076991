using Game.Assistant;
using Game.Building;
using Game.Login;
using Game.MonthCard;
using Game.World;
using Realm.Building;
using Realm.MonthCard;
using Realm.World;

namespace Realm.Guide;

/// <summary>The aide of those who hold a card: he puts their shares in sieges by, and raises buildings while they are away.</summary>
public sealed class Aides : Feature, IServeCardHolders
{
    const int OfAffairs = 1, OfBuildings = 3, MostShares = 4607, FirstHall = 3;
    static readonly TimeSpan s_round = TimeSpan.FromSeconds(30);

    sealed class Orders
    {
        public List<int> BuildingsOff = [], AffairsOff = [];
        public List<Rewards.Share> Kept = [];
    }

    /// <summary>Until when he has looked after his lords' cities.</summary>
    sealed class Rounds { public DateTime Last; }

    sealed record Round(DateTime When);

    bool Serves(Role role, MonthCardLockType service, DateTime? when = null) =>
        !role.Invented && Get<MonthCards>().Services(role, when).Contains(service);

    /// <summary>He goes on where he stopped when the realm was closed.</summary>
    public override void Start()
    {
        Realm.Cancel<Round>();
        Await(Realm.Store.Get<Rounds>(0).Last is var last && (last == default || last > Now) ? Now : last + s_round);
    }

    void Await(DateTime next) => Realm.At(next, new Round(next));

    // ---- what the player knows --------------------------------------------------------------------------------

    List<int> Services(Role role) => [.. Get<MonthCards>().Services(role).Select(static service => (int)service)];

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        var orders = role.State<Orders>();
        snapshot.aideInfo = new()
        {
            privilege = Services(role), buildSwitch = orders.BuildingsOff, goveAffSwitch = orders.AffairsOff, atkCityAwards = [.. orders.Kept.Select(Content)],
        };
    }

    public void ServicesChanged(Role role) => role.Push(new Release_PrivilegeUpdateNotifyMessageVo { privilege = Services(role) });

    [Request(332001)]
    void Instruct(Session s, Release_UpdateAideConfigReqSendVo request)
    {
        Refused.If(request.type is not (OfAffairs or OfBuildings) || request.switchs is not { Count: <= 12 }, Codes.BadRequest);
        var (orders, off) = (s.Role.State<Orders>(), request.switchs!.Where(static id => id is >= 1 and <= 12).Distinct().ToList());
        if (request.type == OfAffairs) orders.AffairsOff = off;
        else orders.BuildingsOff = off;
        s.Reply(new Release_UpdateAideConfigRespMessageVo { type = request.type, switchs = off });
    }

    // ---- shares in sieges -------------------------------------------------------------------------------------

    static Release_GetAtkCityAwardContentRespMessageVo Content(Rewards.Share share) =>
        new() { id = share.Id, cityId = share.Town, rank = share.Rank, csvIds = [.. share.Rows] };

    /// <summary>Puts a share by, where it never expires. False when he doesn't serve, or has no room.</summary>
    public bool Keep(Role role, Rewards.Share share)
    {
        var kept = role.State<Orders>().Kept;
        if (!Serves(role, MonthCardLockType.GetAtkReward) || kept.Count >= Realm.Constants.GetCurConfigValue(MostShares)) return false;
        kept.Add(share);
        role.Push(new Release_AideAtkCityAwardAddNotifyMessageVo { award = Content(share) });
        return true;
    }

    [Request(332003)]
    void HandOver(Session s, Release_ReceiveAideAtkCityAwardReqSendVo request)
    {
        var kept = s.Role.State<Orders>().Kept;
        var claimed = kept.Where(share => request.awardId is -1 || share.Id == request.awardId).ToList();
        Refused.If(claimed.Count == 0, Codes.Over);
        kept.RemoveAll(claimed.Contains);
        s.Reply(new Release_ReceiveAideAtkCityAwardRespMessageVo
        {
            awards = Get<Rewards>().Pay(s.Role, claimed.SelectMany(static share => share.Rows)), res = s.Role.Changes(), deleteAwardId = request.awardId,
        });
    }

    // ---- buildings --------------------------------------------------------------------------------------------

    /// <summary>Markets are the first group, fields the second, every other building has its own.</summary>
    static int GroupOf(int building) => building switch
    {
        <= (int)EBuildingType.market_04 => 1,
        <= (int)EBuildingType.farm_04 => 2,
        >= 10 => building - 10 + FirstHall,
        _ => 0,
    };

    /// <summary>
    /// Begins what he would have begun at that time. Of the rounds that a closed realm has missed he makes only those in which there was something
    /// to do: a builder was free, or has just become free.
    /// </summary>
    [Timer]
    void Go(Round round)
    {
        var (begun, next) = (false, Now);
        foreach (var role in Realm.Roles.Where(role => Serves(role, MonthCardLockType.AutoUpLevelBuilding, round.When)))
        {
            var off = role.State<Orders>().BuildingsOff;
            begun |= Get<Buildings>().RaiseCheapest(role, building => GroupOf(building) is not 0 and var group && !off.Contains(group), round.When);
            next = role.State<City>().Ends.Values.Where(end => end > round.When).Append(next).Min();
        }
        Realm.Store.Get<Rounds>(0).Last = round.When;
        var soon = round.When + s_round;
        Await(begun || next < soon ? soon : next);
    }
}
