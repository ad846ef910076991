using Game.Login;
using Realm.Battle;
using Realm.Chat;
using Realm.General;
using Realm.World;

namespace Realm.Friends;

/// <summary>Who is whose friend, who would like to be, and who calls whom to a siege. The invented people take part like players.</summary>
public sealed class Friends : Feature
{
    const int MostFound = 20, Recommended = 10, OverturesADay = 2, OpenLevel = 135, Limit = 136, CallLasts = 137;
    const double Agreeable = 0.8, Sociable = 0.35, NeedsHelp = 0.25;
    const string Sought = "friends sought";

    static readonly TimeSpan s_applicationStands = TimeSpan.FromDays(1), s_betweenCalls = TimeSpan.FromMinutes(10);

    public sealed class Circle
    {
        public List<long> Friends = [];
        /// <summary>Who applied, and when.</summary>
        public Dictionary<long, DateTime> Applications = [];
    }

    /// <summary>One of the invented people makes up his mind about an applicant.</summary>
    sealed record Answer(long Applicant);
    /// <summary>Somebody applies to a player; 0 for whoever suits him.</summary>
    sealed record Overture(long Person);

    readonly Dictionary<Role, (Role Friend, int Town, DateTime Time)> _calls = [];
    readonly Dictionary<Role, int> _recommended = [];

    static Circle Of(Role role) => role.State<Circle>();
    static bool AreFriends(Role one, Role other) => Of(one).Friends.Contains(other.Id);
    bool Applied(Role applicant, Role to) => Of(to).Applications.TryGetValue(applicant.Id, out var time) && Now - time < s_applicationStands;
    IEnumerable<Role> FriendsOf(Role role) => Of(role).Friends.Select(Realm.Find).OfType<Role>();
    int Setting(int row) => (int)Realm.Constants.GetCurConfigValue(row);
    bool IsOpen(Role role) => role.Level >= Setting(OpenLevel);
    bool IsFull(Role role) => Of(role).Friends.Count >= Setting(Limit);
    People.People People => Get<People.People>();

    Release_FriendMessageVo Describe(Role role) => new()
    {
        friendId = role.Id, friendName = role.Name, friendCamp = role.Camp, friendOffice = role.Record.officialPosition, friendHeadId = role.Record.imageId,
        friendCombat = Generals.TeamPower(role), friendLevel = role.Level, online = People.IsAwake(role), lastLogOutTime = role.Life.LastSeen,
    };

    static Release_FriendApplyMessageVo DescribeApplicant(Role role, DateTime applied) => new()
    {
        friendId = role.Id, friendName = role.Name, friendCamp = role.Camp, friendOffice = role.Record.officialPosition, friendHeadId = role.Record.imageId,
        friendCombat = Generals.TeamPower(role), friendLevel = role.Level, applyTime = applied,
    };

    // ---- coming and going

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        var circle = Of(role);
        var past = circle.Applications.Where(a => Now - a.Value >= s_applicationStands || Realm.Find(a.Key) == null).ToList();
        foreach (var (id, _) in past) circle.Applications.Remove(id);
        snapshot.friends = [.. FriendsOf(role).Select(Describe)];
        snapshot.friendApplys = [.. circle.Applications.Select(a => DescribeApplicant(Realm.Find(a.Key)!, a.Value))];
        TellOf(role);
        Welcome(role);
    }

    public override void Left(Role role) => TellOf(role);
    public override void Rose(Role role, int from) => Welcome(role);

    /// <summary>Tells his friends that he has come or gone.</summary>
    public void TellOf(Role role)
    {
        if (FriendsOf(role).Where(static friend => friend.Online).ToList() is not { Count: > 0 } here) return;
        var record = Describe(role);
        foreach (var friend in here) friend.Push(new Release_FriendOnOfflineNotifyMessageVo { friendMessageVo = record });
    }

    // ---- looking for friends

    [Request(337001)]
    void Search(Session s, Release_SearchFriendReq request)
    {
        var name = request.name.Trim();
        Refused.If(name == "", Codes.BadRequest);
        var found = Realm.Roles.Where(role => role != s.Role && role.Camp != 0 && role.Name.Contains(name))
            .OrderByDescending(People.IsAwake).ThenByDescending(static role => role.Level);
        s.Reply(new Release_SearchFriendMessageVo { friendList = [.. found.Take(MostFound).Select(Describe)] });
    }

    [Request(337003)]
    void List(Session s) => s.Reply(new Release_GetFriendListMessageVo { friendList = [.. FriendsOf(s.Role).Select(Describe)] });

    /// <summary>People of his camp near his level, each time others.</summary>
    [Request(337005)]
    void Recommend(Session s)
    {
        var suitable = Suitable(s.Role).OrderBy(role => Math.Abs(role.Level - s.Role.Level)).ThenBy(static role => role.Id).ToList();
        var from = _recommended.GetValueOrDefault(s.Role);
        if (from >= suitable.Count) from = 0;
        _recommended[s.Role] = from + Recommended;
        s.Reply(new Release_GetRecommendFriendListMessageVo { friendList = [.. suitable.Skip(from).Take(Recommended).Select(Describe)] });
    }

    IEnumerable<Role> Suitable(Role role) => Realm.Roles.Where(other => other != role && other.Camp == role.Camp && !AreFriends(role, other)
        && !Applied(role, other) && !Applied(other, role) && !Get<Blacklists>().IsBetween(role, other));

    // ---- becoming friends

    void Check(Role one, Role other)
    {
        Refused.If(one == other || AreFriends(one, other), Codes.BadRequest);
        Refused.If(one.Camp != other.Camp, Codes.OtherCamp);
        Refused.If(IsFull(one) || IsFull(other), Codes.Full);
        Refused.If(Blacklists.IsBlocked(one, other.Id), Codes.Blocked);
        Refused.If(Blacklists.IsBlocked(other, one.Id), Codes.NotAvailable);
    }

    [Request(337007)]
    void Apply(Session s, Release_AddFriendReq request)
    {
        var (role, other) = (s.Role, Realm.Find(request.friendId) ?? throw new Refused(Codes.NotFound));
        Refused.If(!IsOpen(role), Codes.LevelTooLow);
        Check(role, other);
        s.Reply(new Release_AddFriendMessageVo { friendId = other.Id });
        Apply(role, other);
    }

    /// <summary>Who applied to each other are friends at once.</summary>
    void Apply(Role role, Role to)
    {
        if (Applied(to, role))
        {
            Settle(role, to, true);
            role.Push(new Release_FriendApplyResultNotifyMessageVo { friendName = to.Name, agree = true, friendMessageVo = Describe(to) });
        }
        else if (!Applied(role, to))
        {
            Of(to).Applications[role.Id] = Now;
            if (to.Invented) to.At(People.NextAwake(to).AddSeconds(Realm.Random.Next(5, 60)), new Answer(role.Id));
            else to.Push(new Release_FriendApplyNotifyMessageVo { friendApplyMessageVo = DescribeApplicant(role, Now) });
        }
    }

    [Request(337011)]
    void Decide(Session s, Release_OperatingFriendApplyReq request)
    {
        var applicant = Realm.Find(request.friendId) ?? throw new Refused(Codes.NotFound);
        Refused.If(!Applied(applicant, s.Role), Codes.Over);
        if (request.agress) Check(s.Role, applicant);
        Settle(s.Role, applicant, request.agress);
        var friend = request.agress ? Describe(applicant) : null;
        s.Reply(new Release_OperatingFriendApplyMessageVo { friendId = applicant.Id, agress = request.agress, friendMessgaeVo = friend });
    }

    void Settle(Role role, Role applicant, bool agreed)
    {
        Of(role).Applications.Remove(applicant.Id);
        if (agreed)
        {
            Of(applicant).Applications.Remove(role.Id);
            Of(role).Friends.Add(applicant.Id);
            Of(applicant).Friends.Add(role.Id);
        }
        var friend = agreed ? Describe(role) : null;
        applicant.Push(new Release_FriendApplyResultNotifyMessageVo { friendName = role.Name, agree = agreed, friendMessageVo = friend });
    }

    [Request(337009)]
    void Part(Session s, Release_DeleteFriendReq request)
    {
        var friend = Realm.Find(request.friendId) ?? throw new Refused(Codes.NotFound);
        Refused.If(!Of(s.Role).Friends.Remove(friend.Id), Codes.NotFound);
        Of(friend).Friends.Remove(s.Role.Id);
        friend.Push(new Release_FriendDeleteNotifyMessageVo { friendId = s.Role.Id });
        s.Reply(new Release_DeleteFriendMessageVo { friendId = friend.Id });
    }

    // ---- the invented people's part

    /// <summary>Four of five agree, if nothing has come between them.</summary>
    [Timer]
    void MakeUpMind(Role person, Answer answer)
    {
        if (Realm.Find(answer.Applicant) is not { } applicant || !Applied(applicant, person)) return;
        var hindered = Get<Blacklists>().IsBetween(person, applicant) || IsFull(applicant) || IsFull(person);
        Settle(person, applicant, !hindered && Realm.Chance(Agreeable));
    }

    /// <summary>Who can have friends and has none yet is soon asked by somebody.</summary>
    void Welcome(Role role)
    {
        if (!IsOpen(role) || role.Camp == 0 || Of(role) is not { Friends.Count: 0, Applications.Count: 0 }) return;
        role.Cancel<Overture>();
        role.At(Now.AddSeconds(Realm.Random.Next(40, 170)), new Overture(0));
    }

    /// <summary>Those who have won a siege side by side.</summary>
    public void FoughtTogether(List<Role> winners)
    {
        if (winners.Where(static role => role.Invented).ToList() is not { Count: > 0 } people) return;
        foreach (var role in winners.Where(role => !role.Invented && IsOpen(role)))
            if (Realm.Chance(Sociable)) role.At(Now.AddSeconds(Realm.Random.Next(20, 90)), new Overture(people[Realm.Random.Next(people.Count)].Id));
    }

    [Timer]
    void Approach(Role role, Overture overture)
    {
        var sought = role.Today.GetValueOrDefault(Sought);
        if (!role.Online || sought >= OverturesADay || IsFull(role)) return;
        var suitable = Suitable(role).Where(person => person.Invented && IsOpen(person));
        var person = overture.Person != 0 ? suitable.FirstOrDefault(p => p.Id == overture.Person)
            : suitable.OrderByDescending(People.IsAwake).ThenBy(p => Math.Abs(p.Level - role.Level)).FirstOrDefault();
        if (person == null) return;
        role.Today[Sought] = sought + 1;
        Apply(person, role);
    }

    // ---- calls for help

    /// <summary>Tells a fighter's friends who could come.</summary>
    public void AskForHelp(Role role, int town)
    {
        if (Get<Towns>().Forts.TryGetValue(town, out var fort))
            foreach (var friend in FriendsOf(role).Where(friend => friend.Online && Get<Towns>().CanEnter(friend, fort))) Ask(role, friend, town);
    }

    void Ask(Role fighter, Role friend, int town)
    {
        _calls[friend] = (fighter, town, Now);
        Call(fighter, friend, town, Now);
    }

    /// <summary>Nobody is called to a fight that is over: his client takes a call from long ago away.</summary>
    public void TakeBack(int town)
    {
        foreach (var (friend, call) in _calls) if (call.Town == town && Stands(friend, call)) Call(call.Friend, friend, town, call.Time.AddDays(-1));
    }

    bool Stands(Role called, (Role Friend, int Town, DateTime Time) call) =>
        AreFriends(called, call.Friend) && call.Time.AddSeconds(Setting(CallLasts)) > Now;

    static void Call(Role fighter, Role friend, int town, DateTime since) =>
        friend.Push(new Release_FriendHelpNotifyMessageVo { friendId = fighter.Id, cityid = town, startRecourseTime = since });

    /// <summary>Who comes back soon enough can still go there.</summary>
    public override void Settled(Role role)
    {
        if (_calls.TryGetValue(role, out var call) && Stands(role, call) && TownFights.IsFought(Get<Towns>().Find(call.Town).Record))
            Call(call.Friend, role, call.Town, call.Time);
    }

    bool WasCalledLately(Role role) => _calls.TryGetValue(role, out var last) && Now - last.Time < s_betweenCalls;

    /// <summary>Friends who fight somewhere call a player who has nothing better to do. They are there when he comes.</summary>
    public void SeekHelp()
    {
        foreach (var role in Realm.Online.Where(role => !Get<Battles>().IsFighting(role) && !WasCalledLately(role)))
        {
            var friends = FriendsOf(role).Where(friend => friend.Invented && People.IsAwake(friend) && !Get<Battles>().IsFighting(friend)).ToList();
            if (friends.Count == 0 || !Realm.Chance(NeedsHelp)) continue;
            var towns = Get<Towns>().Forts.Values.Where(fort =>
                TownFights.IsFought(fort.Record) && Get<Towns>().CanEnter(role, fort) && Get<Battles>().Find(fort.Record.cityid) == null).ToList();
            if (towns.Count == 0) continue;
            var (friend, town) = (friends[Realm.Random.Next(friends.Count)], towns[Realm.Random.Next(towns.Count)].Record.cityid);
            Ask(friend, role, town);
        }
    }

    /// <summary>How soon somebody joins a siege: who has called a player there, then awake friends of players, then whoever is awake.</summary>
    public int Eagerness(Role person, int town) => _calls.Values.Any(call => call.Friend == person && call.Town == town) ? 3
        : !People.IsAwake(person) ? 0
        : FriendsOf(person).Any(static friend => friend.Online) ? 2 : 1;

    [Operator("friend", "makes somebody a player's friend, by name")]
    string Befriend(Role role, string name)
    {
        var friend = Realm.Find(name) ?? throw new OperatorException("nobody is called " + name);
        Check(role, friend);
        Settle(friend, role, true);
        TellOf(role);
        return $"{role.Name} and {friend.Name} are friends";
    }
}
