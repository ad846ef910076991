using Game.Fight;
using Game.General;
using Game.World;

namespace Game.Chat;

/// <summary>Where the realm's lines lead, by their rows in "chat_tips".</summary>
public static class ChatLinks
{
    const int InBattle = 288, OwnTrade = 289, IsOver = 290, NeedsNoCall = 291, CantDirect = 292;

    static bool BattleOpen => Screen<Release_BattleMediator>() is { IsOpen: true };

    public static void Follow(Release_ChatMessageVo line)
    {
        if (line.chatTipId is 12 or 13 or 14 or 32 or 33)
        {
            Release_RoleData.Ins.SendGetEquipDetail(line.sendRoleId, GameUtil.LongParse(line.chatTipParam));
            return;
        }
        var param = line.chatTipParam is { Length: > 0 } named ? GameUtil.IntParse(named) : 0; // some lines lead to a window, not to a town
        switch (line.chatTipId)
        {
            case 1:
                if (Screen<Release_WorldMapMediator>() is { IsOpen: false }) MediatorMgr.g_Ins.OpenWorld();
                ShowDirectArrowByState(param, DirectArrowState.None);
                break;
            case 2 or 9 or 26 or 29: OutsideBattle(() => ShowDirectArrowByState(param, DirectArrowState.CityDirect)); break;
            case 4: OutsideBattle(() => ShowDirectArrowByState(param, DirectArrowState.AffairDirect)); break;
            case 10 when line.sendRoleId == Release_RoleData.Ins.GetCurRoleID(): MediatorMgr.g_Ins.OpenTipsMediator(OwnTrade); break;
            case 10: OutsideBattle(() => ShowDirectArrowByState(param, DirectArrowState.BussinessDirect)); break;
            case 11 or 22 or 23 or 31: Release_RoleData.Ins.SendGetGeneralDetail(line.sendRoleId, param); break;
            case 19 or 20: Screen<Gem.Release_GemInfoMediator>()?.OpenUI(param); break;
            case 21:
                var general = Row<Release_LeaderConfigVo>(param * 100);
                var missing = Release_GeneralData.Ins.GetGeneral(param) == null;
                Screen<Release_GeneralIntroMediator>()?.ShowHandbookGeneralIntro(general, missing);
                break;
            case 30:
                OutsideBattle(() =>
                {
                    CloseChat();
                    MediatorMgr.g_Ins.OpenScreen("Release_InstanceMediator");
                    MediatorMgr.g_Ins.OpenScreen("Release_ArenaMediator");
                });
                break;
            case 36 or 37 or 38 or 44: OutsideBattle(() => ShowDirectArrowByState(param, DirectArrowState.None)); break;
            case 39 or 40 or 41:
                CloseChat(); // which would lie above it
                Screen<Release_CountryWarMediator>()?.OpenReportPage();
                break;
        }
    }

    static void OutsideBattle(Action go)
    {
        if (BattleOpen) MediatorMgr.g_Ins.OpenTipsMediator(InBattle);
        else go();
    }

    static void CloseChat() => Screen<Release_ChatMediator>()?.Close();

    /// <summary>Leads to a town on the map, if there still is something to be had there.</summary>
    public static void ShowDirectArrowByState(int townId, DirectArrowState state)
    {
        var refusal = BattleOpen ? CantDirect : state switch
        {
            DirectArrowState.BussinessDirect when Release_TradeData.Ins.GetTownTrade(townId)?.tradeState != TradeState.CanTradeState => IsOver,
            DirectArrowState.AffairDirect when Release_InteralRefreshData.Ins.getGAGatherEventMessageVo.state != 1 => IsOver,
            _ => 0,
        };
        if (refusal != 0)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(refusal);
            return;
        }
        if (state == DirectArrowState.AtkCityReward) return;
        MediatorMgr.g_Ins.OpenWorld();
        if (state == DirectArrowState.AffairDirect && Role is null or { officialPosition: 1 or 2 })
        {
            MediatorMgr.g_Ins.OpenTipsMediator(NeedsNoCall);
            return;
        }
        Screen<Release_WorldMapMediator>()?.SetMapPos(townId, state);
        CloseChat();
    }
}
