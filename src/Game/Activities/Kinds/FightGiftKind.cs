namespace Game.Activity;

/// <summary>Gift bags for strength reached.</summary>
public sealed class FightGiftKind : GiftBagKind
{
    public override ActivityType Type => ActivityType.FightGift;
    protected internal override string[] Windows => ["Release_FightGiftBagMediator"];
}
