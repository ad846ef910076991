using Game.Conquer;
using Game.Fight;
using Game.Login;
using Realm.Chat;
using Realm.Login;
using Realm.World;

namespace Realm.Conquer;

/// <summary>Each camp conquers region after region, until the world is its own.</summary>
public sealed class Conquests : Feature
{
    const int TownRewards = 3700, WorldRewards = 3701, OpenWorldLevel = 3702, News = 108;

    public sealed class Inning
    {
        public int Number, Region;
        public bool Conquered, World;
        public DateTime Next = new(1970, 1, 1, 8, 0, 0);
        /// <summary>Towns of the region that were held at some time since it began.</summary>
        public List<int> Taken = [];
        /// <summary>Regions that are behind the camp.</summary>
        public List<int> Done = [];
    }

    sealed class Innings
    {
        public Dictionary<int, Inning> Of = [];
    }

    sealed record Dawn;

    Towns Towns => Get<Towns>();
    Inning Of(int camp) => Realm.Store.Get<Innings>(0).Of is var all && all.TryGetValue(camp, out var inning) ? inning : all[camp] = new();
    Release_ConquerConfigVo? Row(int region) => Realm.Tables.Get<Release_ConquerConfigVo>(region);
    List<Release_ConquerConfigVo> Rows => Realm.Tables.GetList<Release_ConquerConfigVo>() ?? [];

    DateTime Midnight => Now.Date.AddDays(1);

    Release_ConquerMessageVo Describe(Inning now) => new()
    {
        inning = now.Number, conquered = now.Conquered, nextTime = now.Next,
        oblastid = now.Region, conquerworld = now.World, conqueredCitys = [.. now.Taken],
    };

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.conquerMessageVo = Describe(Of(role.Camp));

    void Tell(int camp) => Realm.PushAll(Describe(Of(camp)), camp);

    // ---- the course of it

    public override void Start()
    {
        Realm.Cancel<Dawn>();
        Renew();
    }

    [Timer]
    void Go(Dawn dawn) => Renew();

    /// <summary>Whoever has conquered his region goes on to the next one at midnight.</summary>
    void Renew()
    {
        Realm.At(Midnight, new Dawn());
        if (!Get<Servers>().HasBegun(Later.Conquest) || Get<Roles>().WorldLevel < Realm.Constants.GetCurConfigValue(OpenWorldLevel)) return;
        for (var camp = 1; camp <= 3; camp++)
            if (Of(camp) is { Number: 0 } or { Conquered: true } && (Of(camp).Number == 0 || Now >= Of(camp).Next)) Begin(camp);
    }

    bool Holds(int camp, int town) => Towns.Forts.GetValueOrDefault(town)?.Record.camp == camp;

    /// <summary>Across the border, and no friend's.</summary>
    bool CanTake(int camp, int town) =>
        !Get<Alliance.Alliances>().StandTogether(Towns.Find(town).Record.camp, camp) && Towns.Neighbours(town).Any(n => n.Record.camp == camp);

    /// <summary>A region that the camp doesn't hold whole, rather one where it can begin at once. Of those the one in which least is missing.</summary>
    Release_ConquerConfigVo? Choose(int camp) => Rows.Where(row => !Of(camp).Done.Contains(row.id) && row.citys.Any(town => !Holds(camp, town)))
        .OrderByDescending(row => row.citys.Any(town => CanTake(camp, town)))
        .ThenByDescending(row => row.citys.Count(town => Holds(camp, town))).FirstOrDefault();

    void Begin(int camp)
    {
        var inning = Of(camp);
        PayUnclaimed(camp);
        if (inning.World) inning.Done.Clear();
        if (Choose(camp) is not { } row)
        {
            inning.Next = Midnight; // nothing is left to take; perhaps tomorrow
            Tell(camp);
            return;
        }
        (inning.Number, inning.Region, inning.Conquered, inning.World) = (inning.Number + 1, row.id, false, false);
        inning.Taken.Clear();
        Tell(camp);
        inning.Taken.AddRange(row.citys.Where(town => Holds(camp, town)));
        if (inning.Taken.Count > 0) Tell(camp);
    }

    /// <summary>What a conquered region has brought to whoever didn't fetch it.</summary>
    void PayUnclaimed(int camp)
    {
        var inning = Of(camp);
        if (!inning.Conquered) return;
        foreach (var role in Realm.Roles.Where(r => !r.Invented && r.Camp == camp && r.Record.rcvOblast < inning.Number).ToArray())
        {
            role.Record.rcvOblast = inning.Number;
            role.Award("一统天下", RewardsOf(inning));
        }
    }

    IEnumerable<(int Id, int Count)> RewardsOf(Inning inning) => inning.World
        ? Cells.Amounts(Realm.Constants.GetCurCurConfigValue(WorldRewards))
        : Row(inning.Region)?.rewards.Select(static r => (r.id, r.num)) ?? [];

    /// <summary>The camp's people want this town more than any other.</summary>
    public bool Wants(int camp, int town) =>
        camp is >= 1 and <= 3 && Of(camp) is { Number: > 0, Conquered: false } inning
        && Row(inning.Region)?.citys.Contains(town) == true && !inning.Taken.Contains(town);

    /// <summary>A town has fallen to a camp. It counts from now on, also when it is lost again.</summary>
    public void Take(int camp, int town)
    {
        if (!Wants(camp, town)) return;
        var inning = Of(camp);
        inning.Taken.Add(town);
        if (Row(inning.Region) is { } region && region.citys.All(inning.Taken.Contains))
        {
            inning.Done.Add(inning.Region);
            (inning.Conquered, inning.Next, inning.World) = (true, Midnight, Choose(camp) == null);
            foreach (var role in Realm.Roles.Where(r => !r.Invented && r.Camp == camp).ToArray()) role.Did(Deed.RegionConquered, inning.Region);
            Get<Chats>().TellCamp(camp, News, "", region.nameChinese);
        }
        Tell(camp);
    }

    /// <summary>Pays those who stormed a town that their camp wanted.</summary>
    public void Honour(int camp, IEnumerable<Battle.Captain> captains)
    {
        var stormers = captains.Where(c => c is { Side: EGroupCamp.attack, HasSent: true, Role.Invented: false } && c.Role.Camp == camp).ToList();
        foreach (var captain in stormers) captain.Role.Award("一统天下", Cells.Amounts(Realm.Constants.GetCurCurConfigValue(TownRewards)));
    }

    [Request(307067)]
    void Claim(Session s)
    {
        var inning = Of(s.Role.Camp);
        Refused.If(!inning.Conquered, Codes.NotReached);
        Refused.If(s.Role.Record.rcvOblast >= inning.Number, Codes.Claimed);
        s.Role.Record.rcvOblast = inning.Number;
        s.Reply(new Release_GetConquerRewardMsgVo { itemMessageVos = s.Role.Reward(RewardsOf(inning)), resource = s.Role.Changes() });
    }

    [Operator("conquest", "the next steps of a player's camp: a town of the region falls, or another region begins")]
    string Step(Role role, int steps = 1)
    {
        var inning = Of(role.Camp);
        for (; steps > 0; steps--)
        {
            var isOpen = inning is { Number: > 0, Conquered: false };
            var next = isOpen ? Row(inning.Region)?.citys.FirstOrDefault(town => !inning.Taken.Contains(town)) ?? 0 : 0;
            if (next != 0) Get<Sieges>().Conquer(Towns.Find(next), role.Camp);
            else Begin(role.Camp);
        }
        return $"{Row(inning.Region)?.nameChinese} {inning.Taken.Count}/{Row(inning.Region)?.citys.Length}";
    }
}
