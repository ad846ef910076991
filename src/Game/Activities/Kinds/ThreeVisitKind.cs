namespace Game.Activity;

/// <summary>Three visits to the thatched house.</summary>
public sealed class ThreeVisitKind() : TieredKind(154)
{
    public override ActivityType Type => ActivityType.ThreeVisitGrassHouse;
    protected internal override string[] Windows => ["Release_ThreeVisitGrassHouseMediator", "Release_ThreeVisitOtherRewardMediator"];
    protected override Delivery OtherDataFrom => Delivery.All;

    /// <summary>A visit that led to the end leaves only the first task.</summary>
    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        if (Activity?.tasks is { Count: >= 4 } tasks) tasks.RemoveRange(1, tasks.Count - 1);
        LaterFeatures.ShowVisit(reply.items);
        Release_ActivityData.ShowGains(reply.items);
    }
}
