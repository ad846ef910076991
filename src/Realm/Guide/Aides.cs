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

    sealed record Round;

    bool Serves(Role role, MonthCardLockType service) => !role.Invented && Get<MonthCards>().Services(role).Contains(service);

    public override void Start()
    {
        Realm.Cancel<Round>();
        Realm.At(Now + s_round, new Round());
    }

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

    [Timer]
    void Go(Round round)
    {
        Realm.At(Now + s_round, round);
        foreach (var role in Realm.Roles)
            if (Serves(role, MonthCardLockType.AutoUpLevelBuilding) && role.State<Orders>() is var orders)
                Get<Buildings>().RaiseCheapest(role, building => GroupOf(building) is not 0 and var group && !orders.BuildingsOff.Contains(group));
    }
}
