using System.Globalization;
using Game.Activity;
using Game.Login;

namespace Realm.Activity;

/// <summary>Begins and ends what the calendar says, tells players of it, counts, pays and sells.</summary>
public sealed class Activities : Feature
{
    /// <summary>What has been begun and isn't paid for yet.</summary>
    public sealed class Book
    {
        public List<Open> Open = [];
        /// <summary>When each activity was last begun by the calendar, so that none begins twice.</summary>
        public Dictionary<int, DateTime> Begun = [];
    }

    public sealed class Open
    {
        public int Id;
        public DateTime Start, Stop, Settled;
        internal Run Run => new(Id, Start, Stop);
    }

    public sealed class Parts { public Dictionary<int, Part> Of = []; }

    sealed record Look;

    /// <summary>A role's own time for an activity is over.</summary>
    sealed record Over(int Activity);

    List<ActivityKind> _kinds = [];
    readonly Dictionary<int, List<Goal>> _goals = [];

    Book Kept => Realm.Store.Get<Book>(0);
    static Calendar Calendar => Calendar.Ins;

    public ActivityKind KindOf(ActivityType type) => _kinds.Find(kind => kind.Is(type)) ?? Get<Counting>();
    ActivityKind KindOf(int id) => KindOf(Calendar.Find(id)!.Type);
    public IReadOnlyList<Goal> Goals(int id) => _goals.TryGetValue(id, out var goals) ? goals : _goals[id] = [.. KindOf(id).Goals(Calendar.Find(id)!)];

    /// <summary>All that runs now.</summary>
    public List<Run> Running => [.. Kept.Open.Where(open => open.Run.At(Now) && Calendar.Find(open.Id) != null).Select(static open => open.Run)];
    /// <summary>The running activity of a kind, the first of several.</summary>
    public ActivityRow? Find(ActivityType type) => Running.Select(static run => Calendar.Find(run.Id)!).FirstOrDefault(row => row.Type == type);

    public Part PartOf(Role role, Run run)
    {
        var parts = role.State<Parts>().Of;
        return parts.TryGetValue(run.Id, out var part) && part.Run == run.Start ? part : parts[run.Id] = new() { Run = run.Start };
    }

    // ---- the clock --------------------------------------------------------------------------------------------

    public override void Start()
    {
        _kinds = [.. Realm.Features.OfType<ActivityKind>()];
        Realm.Cancel<Look>();
        Turn(new Look());
    }

    /// <summary>Ends, settles and begins what is due. What a closed realm has missed is made up for now.</summary>
    [Timer]
    void Turn(Look look)
    {
        var kept = Kept;
        kept.Open.RemoveAll(static open => Calendar.Find(open.Id) == null);
        foreach (var open in kept.Open.ToList())
        {
            var (row, kind) = (Calendar.Find(open.Id)!, KindOf(open.Id));
            while (kind.SettlesAfter(row, open.Run, open.Settled) is { } due && due <= Now)
            {
                open.Settled = due;
                kind.Settle(row, open.Run, due);
            }
            if (open.Stop <= Now) End(open);
        }
        foreach (var run in Calendar.At(Now))
            if (kept.Begun.GetValueOrDefault(run.Id) != run.Start && kept.Open.All(open => open.Id != run.Id))
            {
                kept.Begun[run.Id] = run.Start;
                Begin(run);
            }
        var next = kept.Open.SelectMany(open => (DateTime?[])[open.Stop, KindOf(open.Id).SettlesAfter(Calendar.Find(open.Id)!, open.Run, open.Settled)])
            .Append(Now.Date.AddDays(1)).Where(time => time > Now).Min();
        Realm.Cancel<Look>();
        Realm.At(next!.Value, look);
    }

    void Begin(Run run)
    {
        Kept.Open.Add(new() { Id = run.Id, Start = run.Start, Stop = run.Stop, Settled = run.Start });
        KindOf(run.Id).Begun(Calendar.Find(run.Id)!, run);
        foreach (var role in Realm.Online) Announce(role, run);
    }

    void Announce(Role role, Run run)
    {
        var (row, kind) = (Calendar.Find(run.Id)!, KindOf(run.Id));
        if (kind.For(role, run) is not { } own) return;
        role.Push(kind.IsInside ? new Release_InsActivityStartNotifyMessageVo { insInfo = kind.InsideRecord(role, row, own) }
            : new Release_ActivityStartNotifyMessageVo { info = kind.Record(row, own) });
        kind.Announced(role, run);
    }

    void End(Open open)
    {
        Kept.Open.Remove(open);
        foreach (var role in Realm.Roles.Where(static role => !role.Invented)) PayRest(role, open.Run);
        Realm.PushAll(Stopped(open.Id));
    }

    Release_ActivityStopNotifyMessageVo Stopped(int id) =>
        new() { activityid = id, type = KindOf(id).IsInside ? Release_ActivityStopNotifyMessageVo.Inside : Release_ActivityStopNotifyMessageVo.Operating };

    /// <summary>One player is through with it.</summary>
    public void Close(Role role, Run run) => role.Push(Stopped(run.Id));

    /// <summary>What a player has reached and not claimed is his all the same.</summary>
    void PayRest(Role role, Run run)
    {
        if (!role.State<Parts>().Of.Remove(run.Id, out var part) || part.Run != run.Start) return;
        var left = KindOf(run.Id).Due(role, run, part).ToList();
        if (left.Count > 0) role.Award(Calendar.Find(run.Id)!.nameChinese, left);
    }

    [Timer]
    void EndFor(Role role, Over over)
    {
        if (Kept.Open.Find(open => open.Id == over.Activity) is not { } open || KindOf(open.Id).For(role, open.Run) != null) return;
        PayRest(role, open.Run);
        role.Push(Stopped(open.Id));
    }

    // ---- what players are told --------------------------------------------------------------------------------

    IEnumerable<(ActivityRow Row, ActivityKind Kind, Run Run, Run Own)> For(Role role) =>
        from run in Running
        let row = Calendar.Find(run.Id)!
        let kind = KindOf(row.Type)
        let own = kind.For(role, run)
        where own != null
        select (row, kind, run, own);

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        snapshot.playerActivityList = [];
        foreach (var (row, kind, run, own) in For(role))
        {
            if (kind.IsInside) snapshot.insActivityInfos.Add(kind.InsideRecord(role, row, own));
            else snapshot.activityInfos.Add(kind.Record(row, own));
            if (kind.Tasks(role, run) is { Count: > 0 } tasks)
                snapshot.activityTasks.Add(new() { activityId = row.id, tasks = tasks, otherData = kind.OtherData(role, run) });
            if (own == run) continue;
            snapshot.playerActivityList.Add(new() { id = row.id, actType = row.kind, startTime = own.Start, stopTime = own.Stop });
            role.Cancel<Over>(over => over.Activity == row.id);
            role.At(own.Stop, new Over(row.id));
        }
    }

    /// <summary>Tells a player of changed tasks; without any, only of what goes with them.</summary>
    public void Tell(Role role, Run run, IEnumerable<Goal> changed) => Report(role, run, [.. changed.Select(goal => KindOf(run.Id).Describe(role, run, goal))]);

    public void Report(Role role, Run run, List<Release_TaskMessageVo> changed) =>
        role.Push(new Release_PushActivityTaskDataMessageVo { activityId = run.Id, task = changed, otherData = KindOf(run.Id).OtherData(role, run) });

    /// <summary>An activity that the role takes part in now.</summary>
    public (Run Run, ActivityKind Kind) Taken(Role role, int id)
    {
        Refused.If(Calendar.Find(id) == null, Codes.NotFound);
        var run = Running.Find(run => run.Id == id) ?? throw new Refused(Codes.Over);
        var kind = KindOf(id);
        Refused.If(kind.For(role, run) == null, Codes.Over);
        return (run, kind);
    }

    [Request(311007)]
    void List(Session s, Release_GetActivityTasksReqSendVo request)
    {
        var (run, kind) = Taken(s.Role, request.activityId);
        s.Reply(new Release_GetActivityTasksRespMessageVo { activityId = run.Id, tasks = kind.Tasks(s.Role, run), otherData = kind.OtherData(s.Role, run) });
    }

    // ---- counting, claiming, buying ---------------------------------------------------------------------------

    public override void Did(Role role, Deed deed, long subject, long count)
    {
        foreach (var (row, kind, run, _) in For(role).ToList())
        {
            var part = PartOf(role, run);
            var changed = Goals(row.id)
                .Where(goal => !goal.IsOffer && kind.Count(role, run, goal, part.Of(goal), deed, subject, count) && kind.IsTold(role, run, goal)).ToList();
            if (changed.Count > 0) Tell(role, run, changed);
        }
    }

    [Request(311005)]
    void Claim(Session s, Release_BReceiveAwardSendVo request)
    {
        var (run, kind) = Taken(s.Role, request.activityId);
        s.Reply(kind.Claim(s.Role, run, request.taskId));
    }

    // ---- what operators do ------------------------------------------------------------------------------------

    [Operator("activity", "what runs, and what comes within the next two weeks")]
    string Show()
    {
        var coming = Calendar.Between(Now, Now.AddDays(14)).Where(run => run.Start > Now).OrderBy(static run => run.Start);
        return string.Join('\n', Running.Select(static run => "now " + Line(run)).Concat(coming.Select(Line)));

        static string Line(Run run) => string.Create(
            CultureInfo.InvariantCulture, $"{run.Start:MM-dd HH:mm} to {run.Stop:MM-dd HH:mm}  {run.Id} {Calendar.Find(run.Id)!.nameChinese}");
    }

    static ActivityRow Named(int id) => Calendar.Find(id) ?? throw new OperatorException($"there is no activity {id}");
    Open Opened(int id) => Kept.Open.Find(open => open.Id == Named(id).id) ?? throw new OperatorException($"{id} doesn't run");

    [Operator("activity start", "an activity at once, for as long as it takes")]
    string StartNow(int id)
    {
        var row = Named(id);
        if (Kept.Open.Exists(open => open.Id == id)) throw new OperatorException($"{id} runs already");
        Begin(new(id, Now, Now.Date.AddDays(Math.Max(1, row.length))));
        Turn(new Look());
        return row.nameChinese;
    }

    [Operator("activity stop", "ends an activity and pays what is reached")]
    void StopNow(int id)
    {
        var open = Opened(id);
        Finish(open);
        End(open);
    }

    [Operator("activity settle", "closes its boards now")]
    void SettleNow(int id) => Finish(Opened(id));

    void Finish(Open open)
    {
        var (row, kind) = (Named(open.Id), KindOf(open.Id));
        while (kind.SettlesAfter(row, open.Run, open.Settled) is { } due)
        {
            open.Settled = due;
            kind.Settle(row, open.Run, due);
        }
    }

    [Operator("activity reach", "lets a player reach a task")]
    void Reach(Role role, int id, int task)
    {
        var run = Opened(id).Run;
        var goal = Goals(id).FirstOrDefault(goal => goal.Id == task) ?? throw new OperatorException($"{id} has no task {task}");
        KindOf(id).Reach(goal, PartOf(role, run).Of(goal));
        Tell(role, run, [goal]);
    }
}
