using Game.Login;
using Game.World;
using Realm.Conquer;

namespace Realm.World;

/// <summary>Each camp votes on the town that it will attack next.</summary>
public sealed class Votes : Feature
{
    const int Choices = 3, Removed = 1;
    static readonly TimeSpan s_length = TimeSpan.FromMinutes(6), s_pause = TimeSpan.FromMinutes(2), s_beat = TimeSpan.FromSeconds(20);

    sealed class Ballot
    {
        public List<int> Towns = [];
        public Dictionary<long, int> Votes = [];
        public DateTime Due;
    }

    sealed class Ballots
    {
        public Dictionary<int, Ballot> Of = [];
    }

    sealed record Beat;

    Towns Towns => Get<Towns>();

    Ballot Of(int camp)
    {
        var ballots = Realm.Store.Get<Ballots>(0).Of;
        return ballots.TryGetValue(camp, out var ballot) ? ballot : ballots[camp] = new() { Due = Now + s_pause };
    }

    public override void Start()
    {
        Realm.Cancel<Beat>();
        Realm.At(Now + s_beat, new Beat());
    }

    [Timer]
    void Go(Beat beat)
    {
        Realm.At(Now + s_beat, beat);
        if (Get<Sieges>().Rests) return;
        for (var camp = 1; camp <= 3; camp++)
        {
            var ballot = Of(camp);
            if (Now >= ballot.Due)
            {
                if (ballot.Towns.Count > 0) Close(camp);
                else Open(camp);
            }
            else if (ballot.Towns.Count > 0) LetPeopleVote(camp, ballot);
        }
    }

    void Open(int camp, params int[] given)
    {
        var ballot = Of(camp);
        var targets = given.Length > 0 ? given : Towns.Forts.Values.Where(f => IsWithinReach(f, camp)).Select(f => f.Record.cityid).ToArray();
        if (given.Length == 0)
        {
            Realm.Random.Shuffle(targets);
            targets = [.. targets.OrderByDescending(town => Get<Conquests>().Wants(camp, town))];
        }
        ballot.Towns = [.. targets.Take(Choices)];
        ballot.Votes.Clear();
        ballot.Due = Now + s_length;
        Tell(camp);
    }

    bool IsWithinReach(Fort fort, int camp) => Sieges.IsQuiet(fort)
        && !Get<Alliance.Alliances>().StandTogether(fort.Record.camp, camp) && Towns.Neighbours(fort.Record.cityid).Any(n => n.Record.camp == camp);

    /// <summary>They follow their monarch's word. While he hasn't spoken, they think of the region that the camp conquers.</summary>
    void LetPeopleVote(int camp, Ballot ballot)
    {
        var monarch = Realm.Find(Towns.Find(Towns.CapitalOf(camp)).Lord);
        if (monarch is not { Invented: false } || !ballot.Votes.TryGetValue(monarch.Id, out var wanted))
            wanted = ballot.Towns.Find(town => Get<Conquests>().Wants(camp, town));
        foreach (var role in Realm.Roles.Where(r => r.Invented && r.Camp == camp && !ballot.Votes.ContainsKey(r.Id)).Take(Realm.Random.Next(4)))
            ballot.Votes[role.Id] = wanted != 0 ? wanted : ballot.Towns[Realm.Random.Next(ballot.Towns.Count)];
        Tell(camp);
    }

    /// <summary>The army marches on the town with the most votes, of those that it can attack now. Who wanted it gets his share when it falls.</summary>
    void Close(int camp)
    {
        var ballot = Of(camp);
        var winner = ballot.Towns.Where(town => IsWithinReach(Towns.Find(town), camp))
            .OrderByDescending(town => ballot.Votes.Values.Count(v => v == town)).FirstOrDefault();
        var gone = Withdrawn(ballot.Towns);
        if (winner != 0)
        {
            Get<Sieges>().Attack(Towns.Find(winner), camp, EM_CityStatus.NationalDefense);
            Towns.Find(winner).Wanted = [.. ballot.Votes.Where(v => v.Value == winner).Select(v => v.Key)];
            Get<Chat.Chats>().TellCamp(camp, Chat.Chats.ArmyMarches, $"{winner}", Towns.RowOf(winner).nameChinese);
        }
        ballot.Towns.Clear();
        ballot.Due = Now + s_pause;
        Realm.PushAll(gone, camp);
    }

    static Release_GetAtkCityTaskVotesInfoRespMessageVo Withdrawn(IEnumerable<int> towns) =>
        new() { acvis = [.. towns.Select(static town => new Release_AtkCityVoteInfoMessageVo { city = town, operate = Removed })] };

    /// <summary>Towns that have become a camp's own or a friend's are no longer voted on, nor those that a country war decides about.</summary>
    public void Spare()
    {
        for (var camp = 1; camp <= 3; camp++)
        {
            var spared = Of(camp).Towns.Where(town => Get<Alliance.Alliances>().StandTogether(Towns.Find(town).Record.camp, camp)
                || Towns.Find(town).Record.status == (int)EM_CityStatus.DecisiveBattle).ToList();
            if (spared.Count == 0) continue;
            Of(camp).Towns.RemoveAll(spared.Contains);
            foreach (var (role, town) in Of(camp).Votes.ToList()) if (spared.Contains(town)) Of(camp).Votes.Remove(role);
            Realm.PushAll(Withdrawn(spared), camp);
        }
    }

    List<Release_AtkCityVoteInfoMessageVo> Describe(Role role)
    {
        var ballot = Of(role.Camp);
        return [.. ballot.Towns.Select(town => new Release_AtkCityVoteInfoMessageVo
        {
            city = town, count = ballot.Votes.Values.Count(v => v == town), voteCount = ballot.Votes.GetValueOrDefault(role.Id) == town ? 1 : 0, type = 1,
        })];
    }

    void Tell(int camp)
    {
        foreach (var role in Realm.Online)
            if (role.Camp == camp) role.Push(new Release_GetAtkCityTaskVotesInfoRespMessageVo { acvis = Describe(role) });
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.acvis = Describe(role);

    [Request(307011)]
    void Vote(Session s, Release_AtkCityTaskVoteSendVo request)
    {
        var ballot = Of(s.Role.Camp);
        Refused.If(!ballot.Towns.Contains(request.cityId), Codes.Over);
        Refused.If(!ballot.Votes.TryAdd(s.Role.Id, request.cityId), Codes.HasVoted);
        s.Role.Did(Deed.Voted, request.cityId);
        s.Reply(new Release_AtkCityTaskVoteMessageVo());
        Tell(s.Role.Camp);
    }

    [Operator("vote open", "a camp's ballot begins, on given towns or any")]
    void OpenNow(int camp, string towns = "") => Open(camp, towns == "" ? [] : [.. towns.Split(',').Select(int.Parse)]);

    [Operator("vote close", "and ends: the army marches")]
    void CloseNow(int camp)
    {
        if (Of(camp).Towns.Count > 0) Close(camp);
    }
}
