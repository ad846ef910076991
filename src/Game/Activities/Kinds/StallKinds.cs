namespace Game.Activity;

/// <summary>Shops of a week.</summary>
public abstract class StallKind(int openLevelRow) : TieredKind(openLevelRow)
{
    protected abstract StallData Goods { get; }

    protected internal override void Configured(Release_InsActivityInfoMessageVo arrived) => Goods.UpdateShopActivity(Type);
    protected internal override void Stopped() => Goods.Forget();

    protected internal override void Tasks(List<Release_TaskMessageVo> tasks)
    {
        Goods.UpdateShopActivity(tasks, Type);
        if (Screen<Else.Release_MenuMediator>()?.menuUpMediatorView is { } menu) RefreshNews(menu);
    }

    protected abstract void RefreshNews(Else.BMenuUpMediatorView menu);
}

/// <summary>The shop of gems.</summary>
public sealed class GemTroopsKind() : StallKind(151)
{
    public override ActivityType Type => ActivityType.GemShopTroops;
    protected internal override string[] Windows => ["Release_ShopActivityMediator"];
    protected override StallData Goods => Release_ShopActivityData.Ins;
    protected override void RefreshNews(Else.BMenuUpMediatorView menu) => menu.RefreshGemTroopsRedPointShow();
}

/// <summary>The shop of war books.</summary>
public sealed class WarBookKind() : StallKind(153)
{
    public override ActivityType Type => ActivityType.HardWorkingWarBook;
    protected internal override string[] Windows => ["Release_WarBookActivityMediator"];
    protected override StallData Goods => Release_WarBookActivityData.Ins;
    protected override void RefreshNews(Else.BMenuUpMediatorView menu) => menu.RefreshWarBookRedPointShow();
}

public sealed class GemTroopsButton()
    : ActivityButton(ActivityType.GemShopTroops, "btn_006_GemTroops", "Release_ShopActivityMediator", "sp_gemTroops_redPoint")
{
    protected override bool HasNews => Release_InsideActivityData.Ins.IsShowGemShopTroopsRedPoint;
}

public sealed class WarBookButton()
    : ActivityButton(ActivityType.HardWorkingWarBook, "btn_007_HardWorkWarBook", "Release_WarBookActivityMediator", "sp_hardWorkWarBook_redPoint")
{
    protected override bool HasNews => Release_InsideActivityData.Ins.IsShowWarBookRedPoint;
}
