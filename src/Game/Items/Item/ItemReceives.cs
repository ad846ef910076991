using Game.Fight;

namespace Game.Item;

/// <summary>Possessions have changed, by something that no answer carried.</summary>
public sealed class Release_PushResourceReceive : Release_BaseReceive<Release_PushResourceMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushResourceMessageVo vo) => Release_CurrencyData.Ins.UpdateResource(vo.resource);
}

/// <summary>Things gained, to be shown: floating by, in the battle or over one of its units, generals on a screen of their own.</summary>
public sealed class BPushShowItemsReceive : Release_BaseReceive<Release_PushShowItemsMessageVo>
{
    const int Floating = 0, Own = 1, OverUnit = 2, HelpArmy = 3, AttackersWall = 4, DefendersWall = 5;
    const float Pace = 0.3f;

    protected override void ProcessDataSuccess(Release_PushShowItemsMessageVo vo)
    {
        foreach (var item in vo.showItems)
            if (vo.type <= HelpArmy && Activity.Release_ActivityData.IsGeneral(item)) continue;
            else if (vo.type == Floating) MediatorMgr.g_Ins.OpenTipItemMediator(item.itemId, item.itemNum);
            else if (vo.type == OverUnit) Battlefield.Ins.GetCreatureByUid(GameUtil.LongParse(vo.param))?.creatureInfo.EnqueueShowItem(item);
            else InBattle(item, vo.type);
        if (vo.type <= HelpArmy) General.Release_RecruitSuccessMediator.Introduce(vo.showItems);
    }

    static void InBattle(Release_ShowItemMessageVo item, int route)
    {
        Release_BattleData.Ins.Earn(item);
        if (Screen<Instance.Release_InstanceBattleResultMediator>() is { IsOpen: true } result) result.ShowEaten();
        if (Screen<Release_BattleMediator>() is not { } screen) return;
        var wall = item.itemId == Release_Const.ITEM_WALL_HP;
        switch (route)
        {
            case Own:
                if (wall) screen.SetBoomEffectShow();
                screen.EnqueueShowItem(item, wall ? ShowItemViewType.MIDDLE : ShowItemViewType.LEFT, Pace);
                break;
            case HelpArmy: screen.EnqueueShowItem(item, ShowItemViewType.RIGHT, Pace); break;
            case AttackersWall or DefendersWall when wall:
                item.hpSign = route == AttackersWall ? 1 : 2;
                screen.EnqueueShowItem(item, ShowItemViewType.MIDDLE, Pace);
                break;
        }
    }
}

public sealed class Release_BuyWineRespReceive : Release_BaseReceive<Release_BuyWineRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_BuyWineRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        if (vo.item is { } item) MediatorMgr.g_Ins.OpenTipItemMediator(item.itemId, item.itemNum);
        Release_ItemData.g_Ins.UpdateBuyTigerUI(vo.resource);
    }
}
