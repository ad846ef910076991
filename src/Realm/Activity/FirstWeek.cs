using Game.Activity;

namespace Realm.Activity;

/// <summary>The goals of a player's first seven days. His time begins with his role and ends a day after the last of them.</summary>
public sealed class FirstWeek : ActivityKind
{
    const int Days = 7;

    public sealed class Life { public DateTime Begun; }

    public override bool Is(ActivityType type) => type == ActivityType.SevenDayHappy;
    public override bool IsInside => true;
    public override IEnumerable<Goal> Goals(ActivityRow row) => GoalsOfTabs(row);

    static DateTime Begun(Role role)
    {
        var life = role.State<Life>();
        if (life.Begun == default) life.Begun = role.Record.createTime;
        return life.Begun;
    }

    public override Run? For(Role role, Run run)
    {
        var own = run with { Start = Begun(role), Stop = Begun(role).Date.AddDays(Days + 1) };
        return own.At(Now) ? own : null;
    }

    int Today(Role role) => Math.Min(Days, (Now.Date - Begun(role).Date).Days + 1);

    public override string OtherData(Role role, Run run) => $"{Today(role)}";

    public override void Check(Role role, Run run, Goal goal) => Refused.If(DayTasksData.GetDayIDByTaskID(goal.Id) > Today(role), Codes.NotAvailable);

    /// <summary>Midnight opens the next day's goals.</summary>
    public override void NewDay(Role role)
    {
        if (role.Online && Current is { } run && For(role, run) != null) Activities.Tell(role, run, []);
    }

    [Operator("activity day", "the day of a player's first week")]
    void SetDay(Role role, int day)
    {
        role.State<Life>().Begun = Now.Date.AddDays(1 - day);
        NewDay(role);
    }
}
