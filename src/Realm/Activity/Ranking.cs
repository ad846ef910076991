using Game.Activity;
using Game.Rank;
using Realm.General;
using Realm.Rank;

namespace Realm.Activity;

/// <summary>
/// Weeks in which lords vie for places: by level, by strength, by what they gained of it, by enemies felled. The board closes a day before the end.
/// </summary>
public sealed class Ranking : ActivityKind, IKeepBoards
{
    const int PowerAtFirst = 0, Felled = 1;

    /// <summary>The order in which the boards have closed, with what counted, by activity.</summary>
    public sealed class Closed { public Dictionary<int, List<Place>> Boards = []; }
    public sealed class Place
    {
        public long Role;
        public int Value;
    }

    public override bool Is(ActivityType type) => type is >= ActivityType.LevelRank and <= ActivityType.KillEnemyRank;

    /// <summary>Invented people get on by their level and the hours, those in which the realm was closed included.</summary>
    internal static int Pace(Role role, TimeSpan time) => (int)(Math.Max(0, time.TotalHours) * role.Level * (0.3 + role.Id % 7 / 6.0));

    int Value(Role role, Run run, ActivityType type, DateTime until) => type switch
    {
        ActivityType.LevelRank => role.Level,
        ActivityType.BattleEffectRank => Generals.TeamPower(role),
        ActivityType.BattleEffectUpRank => role.Invented ? 2 * Pace(role, until - run.Start) : Math.Max(0, Generals.TeamPower(role) - PowerBefore(role, run)),
        _ => role.Invented ? Pace(role, until - run.Start) : Activities.PartOf(role, run).Score.GetValueOrDefault(Felled),
    };

    /// <summary>His strength when he first heard of it.</summary>
    int PowerBefore(Role role, Run run)
    {
        var score = Activities.PartOf(role, run).Score;
        return score.TryGetValue(PowerAtFirst, out var power) ? power : score[PowerAtFirst] = Generals.TeamPower(role);
    }

    List<Place> Order(ActivityRow row, Run run, DateTime until) => [.. Realm.Roles.Where(static role => role.Camp != 0)
        .Select(role => (Role: role, Value: Value(role, run, row.Type, until))).Where(static place => place.Value > 0)
        .OrderByDescending(static place => (place.Value, place.Role.Level, place.Role.Record.exp))
        .Select(static place => new Place { Role = place.Role.Id, Value = place.Value })];

    public override Release_TaskMessageVo Describe(Role role, Run run, Goal goal)
    {
        if (Calendar.Ins.Find(run.Id)!.Type == ActivityType.BattleEffectUpRank) PowerBefore(role, run);
        return base.Describe(role, run, goal);
    }

    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        if (goal.Id != 1 || deed is not (Deed.AttackersFelled or Deed.DefendersFelled)) return false; // once for all goals
        var score = Activities.PartOf(role, run).Score;
        score[Felled] = score.GetValueOrDefault(Felled) + (int)count;
        return false;
    }

    static DateTime ClosingOf(Run run) => Release_DBOActivityInfoMessageVo.ClosingOf(run.Stop);

    public override DateTime? SettlesAfter(ActivityRow row, Run run, DateTime settled) => settled < ClosingOf(run) ? ClosingOf(run) : null;

    public override void Settle(ActivityRow row, Run run, DateTime when)
    {
        var order = Realm.Store.Get<Closed>(0).Boards[row.id] = Order(row, run, when);
        foreach (var (rank, place) in order.Index())
            if (Realm.Find(place.Role) is { Invented: false } role) Reward(role, run, rank + 1, Activities.Goals(row.id));
    }

    /// <summary>A place's goal is reached: its requirement is the first place that counts, its parameter the last.</summary>
    internal void Reward(Role role, Run run, int rank, IEnumerable<Goal> goals)
    {
        if (goals.FirstOrDefault(goal => goal.Requirement <= rank && rank <= goal.Param) is not { } won) return;
        Activities.PartOf(role, run).Of(won).Reached = true;
        Activities.Tell(role, run, [won]);
    }

    public IEnumerable<Release_RankMessageVo>? Rows(RankTagType type, int activity)
    {
        if (!Is((ActivityType)type) || Activities.Running.Find(run => run.Id == activity) is not { } run) return null;
        if (Calendar.Ins.Find(activity) is not { } row || row.kind != (int)type) return null;
        var order = ClosingOf(run) <= Now && Realm.Store.Get<Closed>(0).Boards.TryGetValue(activity, out var closed) ? closed : Order(row, run, Now);
        return order.Select(place =>
        {
            var line = Realm.Find(place.Role) is { } role ? Ranks.Row(role) : new();
            if (row.Type == ActivityType.LevelRank) line.level = place.Value;
            else if (row.Type == ActivityType.BattleEffectRank) line.fp = place.Value;
            else if (row.Type == ActivityType.BattleEffectUpRank) line.fdAddition = place.Value;
            else line.killEnemyCount = place.Value;
            return line;
        });
    }
}
