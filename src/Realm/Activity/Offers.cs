using Game.Activity;

namespace Realm.Activity;

/// <summary>Offers: things for less than they are worth, so many to a player.</summary>
public sealed class Offers : ActivityKind
{
    public override bool Is(ActivityType type) => type == ActivityType.LimitTimeExchange;
}

/// <summary>A present for whoever asks.</summary>
public sealed class Presents : ActivityKind
{
    sealed record Through(Run Run);

    public override bool Is(ActivityType type) => type == ActivityType.Line;
    public override int Owed(Goal goal, Mark mark) => 1 - mark.Claimed;

    /// <summary>Who has his is led there no more.</summary>
    public override Run? For(Role role, Run run) => Activities.PartOf(role, run).Marks.Values.Any(static mark => mark.Claimed > 0) ? null : run;

    /// <summary>The window goes once he has seen what it brought.</summary>
    public override void Claimed(Role role, Run run, Goal goal) => role.At(Now.AddSeconds(1), new Through(run));

    [Timer]
    void Leave(Role role, Through through) => Activities.Close(role, through.Run);
}
