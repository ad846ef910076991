namespace Game.Activity;

/// <summary>Gift bags: each is a row, with one task of the same number.</summary>
public abstract class GiftBagKind : InsideKind
{
    protected internal override bool KeepsAllRows => true;
    protected override Delivery TasksFrom => Delivery.Login | Delivery.Push;
    protected internal override int RowOf(int taskId) => taskId;
}
