using Game.Activity;

namespace Realm.Activity;

/// <summary>Of the first on a new server to win a stage of the challenge only so many are rewarded. Everybody sees how many are left.</summary>
public sealed class NewServer : ActivityKind
{
    public sealed class Given { public Dictionary<int, int> Stages = []; }

    Dictionary<int, int> Stages => Realm.Store.Get<Given>(0).Stages;

    public override bool Is(ActivityType type) => type == ActivityType.NewServerGo;

    static int Most(ActivityRow row, int stage) => Cells.Amounts(row.param1).Find(entry => entry.id == stage).count;

    public override void Check(Role role, Run run, Goal goal) =>
        Refused.If(Stages.GetValueOrDefault(goal.Requirement) >= Most(Calendar.Ins.Find(run.Id)!, goal.Requirement), Codes.NoneLeft);

    public override void Announced(Role role, Run run) => role.Push(News(run.Id));

    public override void Claimed(Role role, Run run, Goal goal)
    {
        Stages[goal.Requirement] = Stages.GetValueOrDefault(goal.Requirement) + 1;
        Realm.PushAll(News(run.Id));
    }

    Release_AcitityNewServerGoNotifyMessageVo News(int id)
    {
        var stages = Activities.Goals(id).Select(static goal => goal.Requirement).ToList();
        return new() { stages = stages, receives = [.. stages.Select(stage => Stages.GetValueOrDefault(stage))] };
    }

    /// <summary>The client wants to know its activities first.</summary>
    public override void PlayerData(Role role, Game.Login.Release_PlayerDataRespMessageVo snapshot)
    {
        if (Activities.Find(ActivityType.NewServerGo) is { id: var id }) Realm.After(TimeSpan.Zero, () => role.Push(News(id)));
    }
}
