namespace Game.Activity;

/// <summary>The shop of war books.</summary>
public sealed class WarBookKind() : TieredKind(153)
{
    public override ActivityType Type => ActivityType.HardWorkingWarBook;
    protected internal override string[] Windows => ["Release_WarBookActivityMediator"];
}
