using Game.Activity;

namespace Realm.Activity;

/// <summary>In a world's first week the first to win a stage of the challenge are rewarded, and no more. Everybody sees how many are left.</summary>
public sealed class NewServer : ActivityKind
{
    const int Days = 7;

    public sealed class Given
    {
        public DateTime Run;
        public Dictionary<int, int> Stages = [];
    }

    /// <summary>How many have been rewarded for each stage in this run.</summary>
    Dictionary<int, int> StagesOf(Run run)
    {
        var given = Realm.Store.Get<Given>(0);
        if (given.Run != run.Start) (given.Run, given.Stages) = (run.Start, []);
        return given.Stages;
    }

    public override bool Is(ActivityType type) => type == ActivityType.NewServerGo;

    public override Run? For(Role role, Run run)
    {
        var own = run with { Start = Get<Login.Servers>().OpenTime, Stop = Get<Login.Servers>().OpenTime.AddDays(Days) };
        return own.At(Now) ? own : null;
    }

    bool IsLeft(Run run, Goal goal) => StagesOf(run).GetValueOrDefault(goal.Requirement)
        < Cells.Amounts(Calendar.Ins.Find(run.Id)!.param1).Find(entry => entry.id == goal.Requirement).count;

    void Take(Run run, Goal goal) => StagesOf(run)[goal.Requirement] = StagesOf(run).GetValueOrDefault(goal.Requirement) + 1;

    public override void Check(Role role, Run run, Goal goal) => Refused.If(!IsLeft(run, goal), Codes.NoneLeft);

    /// <summary>Who hasn't claimed by the end gets what is left by then, and no more.</summary>
    public override IEnumerable<(int Id, int Count)> Due(Role role, Run run, Part part)
    {
        foreach (var goal in Activities.Goals(run.Id).Where(goal => Owed(goal, part.Of(goal)) > 0 && IsLeft(run, goal)))
        {
            Take(run, goal);
            foreach (var award in goal.Awards) yield return award;
        }
    }

    public override void Announced(Role role, Run run) => role.Push(News(run));

    public override void Claimed(Role role, Run run, Goal goal)
    {
        Take(run, goal);
        Realm.PushAll(News(run));
    }

    Release_AcitityNewServerGoNotifyMessageVo News(Run run)
    {
        var stages = Activities.Goals(run.Id).Select(static goal => goal.Requirement).ToList();
        return new() { stages = stages, receives = [.. stages.Select(stage => StagesOf(run).GetValueOrDefault(stage))] };
    }

    /// <summary>The client wants to know its activities first.</summary>
    public override void PlayerData(Role role, Game.Login.Release_PlayerDataRespMessageVo snapshot)
    {
        if (Current is { } run && For(role, run) != null) Realm.After(TimeSpan.Zero, () => role.Push(News(run)));
    }
}
