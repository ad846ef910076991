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
    public override bool Is(ActivityType type) => type == ActivityType.Line;
    public override int Owed(Goal goal, Mark mark) => 1 - mark.Claimed;
}
