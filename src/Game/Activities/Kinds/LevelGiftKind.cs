namespace Game.Activity;

/// <summary>Gift bags for levels reached.</summary>
public sealed class LevelGiftKind : GiftBagKind
{
    public override ActivityType Type => ActivityType.LevelGift;
    protected internal override string[] Windows => ["Release_LevelGiftBagMediator"];
}
