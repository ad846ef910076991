namespace Game.Activity;

/// <summary>The shop of gems.</summary>
public sealed class GemTroopsKind() : TieredKind(151)
{
    public override ActivityType Type => ActivityType.GemShopTroops;
    protected internal override string[] Windows => ["Release_ShopActivityMediator"];
}
