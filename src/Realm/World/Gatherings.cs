using Game.Login;
using Game.World;

namespace Realm.World;

/// <summary>
/// On every full hour each camp calls for workers, then gathers: the monarch and his minister choose who may help, as long as there is
/// something left to gather.
/// </summary>
public sealed class Gatherings : Feature
{
    const int Calls = 1, Gathers = 2, Portions = 20, Crowd = 12;
    const int Applied = 0, Approved = 1, Gathered = 2, Removed = 1;

    sealed class Gathering
    {
        public int State, Kind, Left;
        public DateTime Since;
        public List<Release_GAGatherApplyInfoMessageVo> People = [];
        public HashSet<long> Done = [];
    }

    sealed class Camps
    {
        public Dictionary<int, Gathering> Of = [];
    }

    sealed record Minute;

    Gathering Of(int camp)
    {
        var camps = Realm.Store.Get<Camps>(0).Of;
        return camps.TryGetValue(camp, out var gathering) ? gathering : camps[camp] = new();
    }

    TimeSpan Length(int state) => TimeSpan.FromMinutes(Realm.Constants.GetCurConfigValue(state == Calls ? 2607 : 2608));

    public override void Start()
    {
        Realm.Cancel<Minute>();
        Realm.At(Now.AddSeconds(20), new Minute());
    }

    [Timer]
    void Pass(Minute minute)
    {
        Realm.At(Now.AddSeconds(20), minute);
        for (var camp = 1; camp <= 3; camp++)
        {
            var gathering = Of(camp);
            if (gathering.State == 0 && Now.Minute == 0 && Now - gathering.Since > TimeSpan.FromMinutes(2))
                Begin(camp, Now.Hour % 2 == 0 ? LittleType.MarbleMining : LittleType.BigGet);
            else if (gathering.State != 0 && Now >= gathering.Since + Length(gathering.State)) GoOn(camp);
            else if (gathering.State == Calls) LetPeopleApply(camp, gathering);
            else if (gathering.State == Gathers) LetPeopleGather(camp, gathering);
        }
    }

    // ---- phases

    void Begin(int camp, LittleType kind)
    {
        var gathering = Realm.Store.Get<Camps>(0).Of[camp] = new() { State = Calls, Kind = (int)kind, Left = Portions, Since = Now };
        // The monarch and his minister take part without asking.
        foreach (var role in Realm.Roles.Where(r => r.Camp == camp && IsOfficial(r))) Tell(camp, Add(gathering, role));
        Tell(camp);
        Get<Chat.Chats>().TellCamp(camp, Chat.Chats.WorkersCalled, $"{Towns.CapitalOf(camp)}");
    }

    void GoOn(int camp)
    {
        var gathering = Of(camp);
        gathering.State = gathering.State == Calls ? Gathers : 0;
        gathering.Since = Now;
        gathering.Done.Clear();
        if (gathering.State == 0) gathering.People.Clear();
        Tell(camp);
    }

    static bool IsOfficial(Role role) => role.Record.officialPosition is 1 or 2;
    static bool IsOfficial(Release_GAGatherApplyInfoMessageVo person) => person.office is 1 or 2;

    Release_GAGatherApplyInfoMessageVo Add(Gathering gathering, Role role)
    {
        var person = new Release_GAGatherApplyInfoMessageVo
        {
            roleId = role.Id, name = role.Name, office = role.Record.officialPosition,
            order = 1 + gathering.People.Where(static p => !IsOfficial(p)).Select(static p => p.order).DefaultIfEmpty().Max(), state = Applied,
        };
        gathering.People.Add(person);
        return person;
    }

    /// <summary>Who becomes monarch or minister meanwhile takes part as such at once; who no longer is may apply like all others.</summary>
    internal void FollowOffice(Role role)
    {
        var gathering = Of(role.Camp);
        var own = gathering.People.Find(p => p.roleId == role.Id);
        if (gathering.State == 0 || !IsOfficial(role) && (own == null || !IsOfficial(own))) return;
        role.PushRecord();
        if (own == null) own = Add(gathering, role);
        else if (IsOfficial(role)) own.office = role.Record.officialPosition;
        else
        {
            gathering.People.Remove(own);
            own.operate = Removed;
        }
        Tell(role.Camp, own);
    }

    void LetPeopleApply(int camp, Gathering gathering)
    {
        if (gathering.People.Count >= Crowd) return;
        bool MayCome(Role r) => r.Invented && r.Camp == camp && !IsOfficial(r) && !gathering.People.Exists(p => p.roleId == r.Id);
        if (Realm.Roles.FirstOrDefault(MayCome) is { } role) Tell(camp, Add(gathering, role));
    }

    /// <summary>Invented officials choose those who came first, unless a player holds an office: then it is his to choose.</summary>
    void LetPeopleGather(int camp, Gathering gathering)
    {
        if (gathering.People.Find(p => p.state == Approved && Realm.Find(p.roleId) is { Invented: true }) is { } worker) Set(camp, worker, Gathered);
        if (Realm.Online.Any(r => r.Camp == camp && IsOfficial(r)) || gathering.Left == 0) return;
        var waiting = gathering.People.Where(p => p.state == Applied && !IsOfficial(p)).ToList();
        if ((waiting.Find(p => Realm.Find(p.roleId) is { Invented: false }) ?? waiting.FirstOrDefault()) is { } next) Approve(camp, gathering, next);
    }

    void Approve(int camp, Gathering gathering, Release_GAGatherApplyInfoMessageVo person)
    {
        gathering.Left--;
        Set(camp, person, Approved);
    }

    void Set(int camp, Release_GAGatherApplyInfoMessageVo person, int state)
    {
        person.state = state;
        Tell(camp, person);
    }

    // ---- taking part

    /// <summary>The affairs of the capital belong to the gathering. Refuses who may not.</summary>
    internal void TakePart(Role role, LittleType kind)
    {
        var gathering = Of(role.Camp);
        var own = gathering.People.Find(p => p.roleId == role.Id);
        switch (gathering.State)
        {
            case Calls when kind == LittleType.CallWorker && own == null && !IsOfficial(role):
                Tell(role.Camp, Add(gathering, role));
                break;
            case Gathers when (int)kind == gathering.Kind && own != null && (own.state == Approved || own.state == Applied && IsOfficial(role)):
                Set(role.Camp, own, Gathered);
                role.Did(Deed.GatheringJoined, Towns.CapitalOf(role.Camp));
                break;
            default: throw new Refused(Codes.NotAvailable);
        }
        gathering.Done.Add(role.Id);
    }

    [Request(307047)]
    void Approve(Session s, Release_ApprovalGAGatherApplySendVo request)
    {
        var gathering = Of(s.Role.Camp);
        Refused.If(!IsOfficial(s.Role) || gathering.State != Gathers, Codes.NotAvailable);
        Refused.If(gathering.Left == 0, Codes.NotEnough);
        var person = gathering.People.Find(p => p.roleId == request.roleId && p.state == Applied && !IsOfficial(p))
            ?? throw new Refused(Codes.NotFound);
        Approve(s.Role.Camp, gathering, person);
        s.Reply(new Release_ApprovalGAGatherApplyMessageVo { roleId = person.roleId });
    }

    // ---- telling

    Release_GetGAGatherEventMessageVo Describe(Role role)
    {
        var gathering = Of(role.Camp);
        return new() { state = gathering.State, gatherType = gathering.Kind, stateChangedTime = gathering.Since, isExec = gathering.Done.Contains(role.Id) };
    }

    internal void Tell(Role role) => role.Push(Describe(role));

    void Tell(int camp)
    {
        foreach (var role in Realm.Online) if (role.Camp == camp) Tell(role);
    }

    void Tell(int camp, Release_GAGatherApplyInfoMessageVo person) =>
        Realm.PushAll(new Release_GAGatherDataPushMsgMessageVo { gaGatherInfo = person, resourceCount = Of(camp).Left }, camp);

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) =>
        snapshot.gaGatherApplyInfoMessageVo = Of(role.Camp).People.Find(p => p.roleId == role.Id);

    /// <summary>The map says what goes on and whether anything is left, before the list is opened.</summary>
    [Request(307043)]
    void GetEvent(Session s, Release_GetGAGatherEventSendVo request)
    {
        s.Push(new Release_GAGatherDataPushMsgMessageVo { resourceCount = Of(s.Role.Camp).Left });
        s.Reply(Describe(s.Role));
    }

    [Request(307045)]
    void GetPeople(Session s, Release_BGetGAGatherApplyInfoSendVo request) =>
        s.Reply(new Release_GetGAGatherApplyInfoMessageVo { resourceCount = Of(s.Role.Camp).Left, infos = Of(s.Role.Camp).People });

    // ---- for operators and play scripts

    [Operator("gather", "a camp calls for workers now; 10 harvest, 11 marble")]
    void BeginNow(int camp, int kind = 11)
    {
        Begin(camp, (LittleType)kind);
        for (var i = 0; i < 5; i++) LetPeopleApply(camp, Of(camp));
    }

    [Operator("gather next", "the next phase of a camp's gathering")]
    void GoOnNow(int camp) => GoOn(camp);
}
