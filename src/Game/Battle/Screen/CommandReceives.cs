using Game.Assistant;

namespace Game.Fight;

/// <summary>Answers and notices that the battle screen shows.</summary>
static class Shown
{
    public static Release_BattleMediator? Screen => Screen<Release_BattleMediator>();
}

public sealed class PlayerAutoDispatchReceive : Release_BaseReceive<Release_PlayerAutoDispatchMessageVo>
{
    protected override void ProcessDataSuccess(Release_PlayerAutoDispatchMessageVo vo) => BattleMgr.g_Ins.IsAutoDispatch = vo.type == 0;
}

public sealed class Release_PlayerDispatchRespReceive : Release_BaseReceive<Release_PlayerDispatchRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_PlayerDispatchRespMessageVo vo) => Shown.Screen?.PlayerDispatchSuccess(vo.generalType);
}

public sealed class Release_PlayerFightHelperReceive : Release_BaseReceive<Release_PlayerFightHelperMessageVo>;

public sealed class Release_PlayerTacticsRespReceive : Release_BaseReceive<Release_PlayerTacticsRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_PlayerTacticsRespMessageVo vo) => SoundManager.g_Ins.sePlayer.PlaySE("ui_xiangyingzhanfa");
}

public sealed class Release_PlayerFightItemRespReceive : Release_BaseReceive<Release_PlayerFightItemRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_PlayerFightItemRespMessageVo vo) => Release_BattleData.Ins.OnBattleUseItem?.Invoke();
}

public sealed class Release_PlayerDispatchTipReceive : Release_BaseReceive<Release_PlayerDispatchTipMessageVo>
{
    protected override void ProcessDataSuccess(Release_PlayerDispatchTipMessageVo vo) => Shown.Screen?.PlayerDispatchTip(vo.lastTime);
}

public sealed class Release_FightRoleLeaveReceive : Release_BaseReceive<Release_FightRoleLeaveMessageVo>
{
    protected override void ProcessDataSuccess(Release_FightRoleLeaveMessageVo vo)
    {
        vo.timer = vo.LeaveLastTime;
        Shown.Screen?.FightRoleLeave(vo);
        if (BattleMgr.g_Ins.curSceneId == BattleMgr.g_Ins.battleSceneId) Shown.Screen?.CutRoadTipLastTime(false);
        BSystemOpenMgr.Ins.LeftBattle();
    }
}

public sealed class Release_FightRoleAngerReceive : Release_BaseReceive<Release_FightRoleAngerMessageVo>
{
    protected override void ProcessDataSuccess(Release_FightRoleAngerMessageVo vo) => Shown.Screen?.FightRoleAnger(vo.sceneId, vo.anger, vo.needAnger);
}

public sealed class Release_FightGeneralsCommanderReceive : Release_BaseReceive<Release_FightGeneralsCommanderMessageVo>
{
    protected override void ProcessDataSuccess(Release_FightGeneralsCommanderMessageVo vo) =>
        Shown.Screen?.FightGeneralsCommander(vo.sceneId, vo.generalTypes, vo.generalCommands);
}

public sealed class Release_FightMonsterRefreshReceive : Release_BaseReceive<Release_FightMonsterRefreshMessageVo>
{
    protected override void ProcessDataSuccess(Release_FightMonsterRefreshMessageVo vo) => Shown.Screen?.FightMonsterRefresh(vo);
}

public sealed class Release_FightMonsterTacticsReceive : Release_BaseReceive<Release_FightMonsterTacticsMessageVo>
{
    protected override void ProcessDataSuccess(Release_FightMonsterTacticsMessageVo vo) => Shown.Screen?.FightMonsterTactics(vo);
}

public sealed class Release_FightOverNotifyReceive : Release_BaseReceive<Release_FightOverNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_FightOverNotifyMessageVo vo)
    {
        Log.Info("战斗结束通知-仅城战");
        var lost = Release_BattleData.SideIn(vo.sceneId) == EGroupCamp.def;
        if (vo.sceneId == BattleMgr.g_Ins.curSceneId)
        {
            Shown.Screen?.SetFightOver();
            Shown.Screen?.FightOver();
        }
        else
        {
            BattleMgr.g_Ins.EndUnseen(vo.sceneId, !lost);
            var town = Row<World.Release_TownConfigVo>(vo.sceneId);
            Log.Info($"战斗结束 vo.sceneId : {vo.sceneId}{(town == null ? "" : " 城池名称 : " + town.nameChinese)}");
        }
        if (!lost) SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_battle_win); // who defended the city has nothing to cheer
    }
}

public sealed class Release_ReciveAtkCityRankAwardReceive : Release_BaseReceive<Release_ReciveAtkCityRankAwardMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReciveAtkCityRankAwardMessageVo vo)
    {
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.awards);
        Item.Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_BattleData.Ins.UpdateAtkCityInfo(vo.aci);
        Shown.Screen?.ReceiveAtkCityInfoReward();
    }
}

/// <summary>Somebody has used a thing; only who stands on that field hears of it.</summary>
public sealed class Release_UseItemNotify : Release_BaseReceive<Release_UseItemMessageVo>
{
    protected override void ProcessDataSuccess(Release_UseItemMessageVo vo)
    {
        if (MediatorMgr.g_Ins.isBattleMediator && BattleMgr.g_Ins.curSceneId == BattleMgr.g_Ins.battleSceneId) MediatorMgr.g_Ins.OpenTipsMediator(vo.msg);
    }
}
