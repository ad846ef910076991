using Game.Activity;

namespace Realm.Activity;

/// <summary>
/// How activities of some kinds go. Each is a feature of its own, with requests and timers if it likes, and takes part by existing; kinds
/// without one count deeds.
/// </summary>
public abstract class ActivityKind : Feature
{
    protected Activities Activities => Get<Activities>();

    /// <summary>The running activity that is its own, the first of several.</summary>
    protected Run? Current => Activities.Running.Find(run => Is(Calendar.Ins.Find(run.Id)!.Type));

    /// <summary>The kinds that are its own.</summary>
    public abstract bool Is(ActivityType type);

    /// <summary>Its record is that of an in-game activity, with tabs.</summary>
    public virtual bool IsInside => false;

    /// <summary>The time that a role has for it, none when it isn't for him.</summary>
    public virtual Run? For(Role role, Run run) => run;

    public virtual IEnumerable<Goal> Goals(ActivityRow row)
    {
        var count = row.reward == "" ? 0 : row.reward.Split(';').Length;
        for (var i = 0; i < count; i++)
            yield return new(i + 1, row.Type, Goal.At(row.requirement, i), Goal.At(row.param1, i),
                Goal.AwardsAt(row.reward, row.number, i), Goal.PriceAt(row.price, i), Goal.At(row.limit, i, 1));
    }

    /// <summary>What goes with every list of its tasks.</summary>
    public virtual string OtherData(Role role, Run run) => "";

    /// <summary>How a task stands, in the words of the client.</summary>
    public virtual Release_TaskMessageVo Describe(Role role, Run run, Goal goal)
    {
        var mark = Activities.PartOf(role, run).Of(goal);
        if (!goal.IsOffer) return new() { taskId = goal.Id, progress = mark.Reached ? 1 : 0, achieve = mark.Count, receiveProgress = mark.Claimed };
        return new()
        {
            taskId = goal.Id, progress = goal.Limit, achieve = mark.Claimed, receiveProgress = mark.Claimed >= goal.Limit ? 1 : 0,
            otherData = $"{goal.Price.Item};{goal.Price.Count}",
        };
    }

    /// <summary>Counts a deed; true when that changed the task.</summary>
    public virtual bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count) => Counting.Add(goal, mark, deed, subject, count);

    /// <summary>How often it may still be claimed.</summary>
    public virtual int Owed(Goal goal, Mark mark) => mark.Reached ? 1 - mark.Claimed : 0;

    /// <summary>All that the client is to know of its tasks.</summary>
    public virtual List<Release_TaskMessageVo> Tasks(Role role, Run run) =>
        [.. Activities.Goals(run.Id).Where(goal => IsTold(role, run, goal)).Select(goal => Describe(role, run, goal))];

    /// <summary>What a player is still to get when it ends.</summary>
    public virtual IEnumerable<(int Id, int Count)> Due(Role role, Run run, Part part) => Activities.Goals(run.Id).Where(static goal => !goal.IsOffer)
        .SelectMany(goal => Enumerable.Repeat(goal.Awards, Math.Max(0, Owed(goal, part.Of(goal))))).SelectMany(static awards => awards);

    /// <summary>Gives what a task has earned, or sells what it offers.</summary>
    public virtual Release_ReceiveAwardMessageVo Claim(Role role, Run run, int task)
    {
        var goal = Activities.Goals(run.Id).FirstOrDefault(goal => goal.Id == task) ?? throw new Refused(Codes.NotFound);
        Check(role, run, goal);
        var mark = Activities.PartOf(role, run).Of(goal);
        IEnumerable<(int, int)> awards = goal.Awards;
        if (goal.IsOffer)
        {
            Refused.If(mark.Claimed >= goal.Limit, Codes.NoneLeft);
            role.Take(goal.Price.Item, goal.Price.Count);
        }
        else awards = Next(role, goal, mark) ?? throw new Refused(mark.Claimed > 0 ? Codes.Claimed : Codes.NotReached);
        mark.Claimed++;
        Claimed(role, run, goal);
        var items = role.Reward(awards);
        if (goal.IsOffer) foreach (var (id, count) in goal.Awards) role.Did(Deed.ItemBought, id, count);
        return new() { activityId = run.Id, task = Describe(role, run, goal), resource = role.Changes(), items = items };
    }

    /// <summary>What the next claim gives; none when nothing waits.</summary>
    public virtual IEnumerable<(int Id, int Count)>? Next(Role role, Goal goal, Mark mark) => Owed(goal, mark) > 0 ? goal.Awards : null;

    /// <summary>Whether the client knows of the task yet.</summary>
    public virtual bool IsTold(Role role, Run run, Goal goal) => true;

    /// <summary>Refuses what can't be claimed or bought now.</summary>
    public virtual void Check(Role role, Run run, Goal goal) { }

    /// <summary>It runs from now on, also for who isn't there.</summary>
    public virtual void Begun(ActivityRow row, Run run) { }

    /// <summary>A player has just been told that it runs.</summary>
    public virtual void Announced(Role role, Run run) { }

    /// <summary>A task has been claimed, or an offer bought.</summary>
    public virtual void Claimed(Role role, Run run, Goal goal) { }

    /// <summary>An operator reaches a task for the player.</summary>
    public virtual void Reach(Goal goal, Mark mark) => (mark.Reached, mark.Count) = (true, Math.Max(mark.Count, goal.Requirement));

    /// <summary>When it next has something to settle on its own, before its stop; and does so.</summary>
    public virtual DateTime? SettlesAfter(ActivityRow row, Run run, DateTime settled) => null;
    public virtual void Settle(ActivityRow row, Run run, DateTime when) { }

    /// <summary>Its record for the client; the other family has none.</summary>
    public virtual Release_DBOActivityInfoMessageVo Record(ActivityRow row, Run run) => new()
    {
        id = row.id, actType = row.kind, startTime = run.Start, stopTime = run.Stop, nameChinese = row.nameChinese, desID = row.describe,
        param1 = row.param1, param2 = row.param2, uiType = row.uiType, priority = row.priority,
        rewardConfigs = [.. Goals(row).Select((goal, i) => new Release_RewardConfigMessageVo
        {
            taskId = goal.Id, requirement = $"{goal.Requirement}", discounts = Goal.At(row.discount, i),
            ids = [.. goal.Awards.Select(static a => a.Id)], nums = [.. goal.Awards.Select(static a => a.Count)],
        })],
    };

    public virtual Release_InsActivityInfoMessageVo InsideRecord(Role role, ActivityRow row, Run run) => new()
    {
        id = row.id, actType = row.kind, startTime = run.Start, stopTime = run.Stop, nameChinese = row.nameChinese, acts = [.. Tabs(role, row)],
    };

    protected virtual IEnumerable<Release_Act_insideMessageVo> Tabs(Role role, ActivityRow row) =>
        Calendar.Ins.Tabs.Where(tab => tab.activity == row.id).Select(static tab => new Release_Act_insideMessageVo
        {
            id = tab.id, nameChinese = tab.nameChinese, textChinese = tab.textChinese, details1 = tab.details1, details2 = tab.details2,
            reward = tab.reward, number = tab.number, extra_id = tab.extra_id, extra_probability = tab.extra_probability,
        });

    /// <summary>The tasks of tabs, numbered by their tab and place.</summary>
    protected static IEnumerable<Goal> GoalsOfTabs(ActivityRow row) => Calendar.Ins.Tabs.Where(tab => tab.activity == row.id)
        .SelectMany(static tab => Goal.OfTab(tab.id, tab.details1, tab.details2, tab.reward, tab.number, tab.price, tab.limit));
}

/// <summary>Counts what players do anyway.</summary>
public sealed class Counting : ActivityKind
{
    /// <summary>What counts for a kind, and whether a task's parameter narrows it to one subject.</summary>
    static readonly Dictionary<int, (Deed[] Deeds, bool ByMark)> s_counted = new()
    {
        [2] = ([Deed.GoldBought], false),
        [14] = ([Deed.MinuteOnline], false),
        [16] = ([Deed.DayBegun], false),
        [17] = ([Deed.GeneralRecruited], false),
        [18] = ([Deed.StrategyRaised], false),
        [19] = ([Deed.EquipReinforced], false),
        [20] = ([Deed.EquipForged], true),
        [21] = ([Deed.GeneralAdvanced], false),
        [22] = ([Deed.GemRaised], false),
        [26] = ([Deed.SiegeJoined], false),
        [27] = ([Deed.ExpeditionFought], false),
        [28] = ([Deed.Spent], false),
        [29] = ([Deed.BuildingRaised], true),
        [30] = ([Deed.InstanceFought, Deed.CampaignFought, Deed.ChallengeWon], true), // all of them wait in the window to which it leads
        [31] = ([Deed.ChallengeWon], false),
        [32] = ([Deed.Levied], true),
        [33] = ([Deed.TownTaken], false),
        [51] = ([Deed.AttackersFelled, Deed.DefendersFelled], false),
        [52] = ([Deed.GeneralRecruited], false),
        [54] = ([Deed.ExpeditionFought], false),
        [55] = ([Deed.AttackersFelled, Deed.DefendersFelled], false),
        [60] = ([Deed.DayBegun], false),
        [61] = ([Deed.FlagRaised], false),
        [62] = ([Deed.FlagRaised], false),
        [63] = ([Deed.SealRaised], false),
        [64] = ([Deed.StonesLevied], false),
        [65] = ([Deed.StonesAppraised], false),
        [72] = ([Deed.ChallengeWon], false),
        [73] = ([Deed.GoldBought], false),
        [74] = ([Deed.GoldBought], false),
        [75] = ([Deed.GoldBought], false),
        [76] = ([Deed.GoldBought], false),
    };

    /// <summary>It serves all that are nobody else's.</summary>
    public override bool Is(ActivityType type) => false;

    public static bool Counts(ActivityType type, Deed deed, long subject, int param)
    {
        if (!s_counted.TryGetValue((int)type, out var counted) || !counted.Deeds.Contains(deed)) return false;
        return (deed != Deed.Spent || subject == Item.Resources.Gold) && (!counted.ByMark || param == 0 || subject == param);
    }

    public static bool Add(Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        if (mark.Reached || !Counts(goal.Counts, deed, subject, goal.Param)) return false;
        // Where challenges are the goal, it may name a stage: what counts is how far the chapter has been won. Else any so many do.
        var namesStage = goal.Counts is ActivityType.Arena or ActivityType.NewServerGo && goal.Requirement > 9;
        if (!namesStage) mark.Count = (int)Math.Min(int.MaxValue, mark.Count + count);
        else if (subject >= goal.Requirement) mark.Count = goal.Requirement % 10;
        else if (subject / 1000 == goal.Requirement / 1000) mark.Count = Math.Max(mark.Count, (int)(subject % 10));
        else return false;
        mark.Reached = mark.Count >= (namesStage ? goal.Requirement % 10 : goal.Requirement);
        return true;
    }
}
