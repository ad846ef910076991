using Game.Activity;
using Game.Rank;
using Realm.Rank;

namespace Realm.Activity;

/// <summary>The camps' contest over the central plains: points for every enemy felled, a board for each of six days, then the whole and the camps.</summary>
public sealed class Contest : ActivityKind
{
    const int Days = 6, Whole = 8, Camps = 9, MostRows = 20;

    public override bool Is(ActivityType type) => type == ActivityType.CentralPlainsPower;
    public override bool IsInside => true;
    public override IEnumerable<Goal> Goals(ActivityRow row) => GoalsOfTabs(row);

    static int DayOf(Run run, DateTime time) => (time.Date - run.Start.Date).Days + 1;
    static int TitleOf(Goal goal) => DayTasksData.GetDayIDByTaskID(goal.Id);
    static CentralPlainsTabType KindOf(Goal goal) => (CentralPlainsTabType)goal.Counts;

    /// <summary>Once all days are fought the places are what is looked at.</summary>
    public override string OtherData(Role role, Run run) => DayOf(run, Now) is <= Days and var today ? $"{today}" : $"{Whole}";

    // ---- points -----------------------------------------------------------------------------------------------

    /// <summary>What a lord has for a day, or for all.</summary>
    int PointsOf(Role role, Run run, int day)
    {
        if (day == Whole) return Enumerable.Range(1, Days).Sum(each => PointsOf(role, run, each));
        if (Activities.PartOf(role, run).Score.TryGetValue(day, out var points) || !role.Invented) return points;
        var (from, to) = (run.Start.Date.AddDays(day - 1), run.Start.Date.AddDays(day));
        return Ranking.Pace(role, (Now < to ? Now : to) - from);
    }

    List<Role> Order(Run run, int day) => [.. Realm.Roles.Where(role => role.Camp != 0 && PointsOf(role, run, day) > 0)
        .OrderByDescending(role => PointsOf(role, run, day)).ThenBy(static role => role.Id)];

    /// <summary>The camps from the first place on.</summary>
    List<(int Camp, int Points)> CampsOf(Run run) => [.. Enumerable.Range(1, 3)
        .Select(camp => (Camp: camp, Points: Realm.Roles.Where(role => role.Camp == camp).Sum(role => PointsOf(role, run, Whole))))
        .OrderByDescending(static camp => camp.Points)];

    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        if (deed is not (Deed.AttackersFelled or Deed.DefendersFelled)) return false;
        if (KindOf(goal) != CentralPlainsTabType.KillEnemyScore || TitleOf(goal) != DayOf(run, Now)) return false;
        var score = Activities.PartOf(role, run).Score;
        if (goal.Id % 100 == 1) score[TitleOf(goal)] = score.GetValueOrDefault(TitleOf(goal)) + (int)count;
        mark.Count = score.GetValueOrDefault(TitleOf(goal));
        mark.Reached = mark.Count >= goal.Requirement;
        return true;
    }

    public override Release_TaskMessageVo Describe(Role role, Run run, Goal goal)
    {
        var task = base.Describe(role, run, goal);
        if (KindOf(goal) == CentralPlainsTabType.KillEnemyScore) task.achieve = PointsOf(role, run, TitleOf(goal));
        if (KindOf(goal) != CentralPlainsTabType.CampReward) return task;
        var (camp, points) = CampsOf(run)[goal.Requirement - 1];
        (task.otherData, task.achieve) = ($"{camp}", points);
        return task;
    }

    // ---- midnight ---------------------------------------------------------------------------------------------

    public override DateTime? SettlesAfter(ActivityRow row, Run run, DateTime settled)
    {
        var midnight = settled.Date.AddDays(1);
        return midnight <= run.Start.Date.AddDays(Days) ? midnight : null;
    }

    public override void Settle(ActivityRow row, Run run, DateTime when)
    {
        var day = DayOf(run, when) - 1;
        // Invented people do more with every level, and would overtake others on a day long past.
        foreach (var role in Realm.Roles.Where(static role => role.Invented)) Activities.PartOf(role, run).Score[day] = PointsOf(role, run, day);
        Reward(row, run, day);
        foreach (var role in Realm.Online) Activities.Tell(role, run, []);
        if (day < Days) return;
        Reward(row, run, Whole);
        var camps = CampsOf(run);
        foreach (var role in Realm.Roles.Where(role => !role.Invented && PointsOf(role, run, Whole) > 0))
        {
            var won = Activities.Goals(row.id).First(goal => TitleOf(goal) == Camps && camps[goal.Requirement - 1].Camp == role.Camp);
            Activities.PartOf(role, run).Of(won).Reached = true;
            Activities.Tell(role, run, Activities.Goals(row.id).Where(static goal => TitleOf(goal) == Camps));
        }
    }

    void Reward(ActivityRow row, Run run, int title)
    {
        var places = Activities.Goals(row.id).Where(goal =>
            TitleOf(goal) == title && KindOf(goal) is CentralPlainsTabType.TodayRank or CentralPlainsTabType.TotalRank).ToList();
        foreach (var (place, role) in Order(run, title).Index())
            if (!role.Invented) Get<Ranking>().Reward(role, run, place + 1, places);
    }

    // ---- boards -----------------------------------------------------------------------------------------------

    Run Find(int activity, int day)
    {
        Refused.If(day is not (>= 1 and <= Days or Whole), Codes.BadRequest);
        return Activities.Running.Find(run => run.Id == activity && Is(Calendar.Ins.Find(activity)!.Type)) ?? throw new Refused(Codes.Over);
    }

    [Request(318005)]
    void ShowBoard(Session s, Release_GetZYBZRankMetaReqSendVo request)
    {
        var run = Find(request.activityId, request.day);
        var order = Order(run, request.day);
        s.Reply(new Release_GetZYBZRankMetaRespMessageVo
        {
            type = (int)ActivityType.CentralPlainsPower, day = request.day,
            rankSize = order.Count, myRank = order.IndexOf(s.Role), integral = PointsOf(s.Role, run, request.day),
        });
    }

    [Request(318007)]
    void ShowPage(Session s, Release_GetZYBZRankReqSendVo request)
    {
        Refused.If(request.start < 0 || request.end - (long)request.start is < 0 or > MostRows, Codes.BadRequest);
        var run = Find(request.activityId, request.day);
        s.Reply(new Release_GetZYBZRankRespMessageVo
        {
            day = request.day, type = (int)ActivityType.CentralPlainsPower,
            ranklist = [.. Order(run, request.day).Index().Skip(request.start).Take(request.end - request.start + 1).Select(place =>
            {
                var row = Ranks.Row(place.Item);
                (row.rank, row.score) = (place.Index, PointsOf(place.Item, run, request.day));
                return row;
            })],
        });
    }
}
