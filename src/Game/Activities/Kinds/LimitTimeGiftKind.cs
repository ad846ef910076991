namespace Game.Activity;

/// <summary>Gift bags of a few days.</summary>
public sealed class LimitTimeGiftKind : GiftBagKind
{
    public override ActivityType Type => ActivityType.LimitTimeGift;
    protected internal override string[] Windows => ["Release_LimitTimeGiftBagMediator"];
}
