namespace Game.Activity;

/// <summary>Gift bags: each is a row, with one task of the same number.</summary>
public abstract class GiftBagKind : InsideKind
{
    protected abstract GiftBagData Bags { get; }

    protected internal override bool KeepsAllRows => true;
    protected internal override int RowOf(int taskId) => taskId;
    protected internal override void Stopped() => Bags.Reset();

    /// <summary>The menu's button stands and falls with what can be bought.</summary>
    protected internal override void Tasks(List<Release_TaskMessageVo> tasks)
    {
        Bags.UpdateActivity(tasks);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }
}

/// <summary>Bags of a few days.</summary>
public sealed class LimitTimeGiftKind : GiftBagKind
{
    public override ActivityType Type => ActivityType.LimitTimeGift;
    protected override GiftBagData Bags => Release_LimitTimeGifgBagData.Ins;
    protected internal override string[] Windows => ["Release_LimitTimeGiftBagMediator"];
}

/// <summary>Bags for levels reached.</summary>
public sealed class LevelGiftKind : GiftBagKind
{
    public override ActivityType Type => ActivityType.LevelGift;
    protected override GiftBagData Bags => Release_LevelGifgBagData.g_Ins;
    protected internal override string[] Windows => ["Release_LevelGiftBagMediator"];
    internal override bool? ShowsButton(Release_RoleMessageVo role) => Activity is { } activity && Release_LevelGifgBagData.g_Ins.CheckOpen(activity);
}

/// <summary>Bags for those who fight.</summary>
public sealed class FightGiftKind : GiftBagKind
{
    public override ActivityType Type => ActivityType.FightGift;
    protected override GiftBagData Bags => Release_FightGifgBagData.g_Ins;
    protected internal override string[] Windows => ["Release_FightGiftBagMediator"];
    internal override bool? ShowsButton(Release_RoleMessageVo role) => Activity is { } activity && Release_FightGifgBagData.g_Ins.CheckOpen(activity);
}

public sealed class LimitTimeGiftButton() : ActivityButton(ActivityType.LimitTimeGift, "btn_017_LimitTimeGift", "Release_LimitTimeGiftBagMediator");
public sealed class LevelGiftButton() : ActivityButton(ActivityType.LevelGift, "btn_022_LevelGift", "Release_LevelGiftBagMediator");
public sealed class FightGiftButton() : ActivityButton(ActivityType.FightGift, "btn_023_FightGift", "Release_FightGiftBagMediator");
