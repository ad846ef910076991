namespace Game.Activity;

/// <summary>The hub: a picture for each activity that is worth a look, which leads there.</summary>
public sealed class AdvertisementKind : InsideKind
{
    public override ActivityType Type => ActivityType.Advertisement;
    protected internal override string[] Windows => ["Release_AdvertisementMediator"];
    protected internal override bool KeepsAllRows => true;
    protected override Delivery TasksFrom => Delivery.None;
}
