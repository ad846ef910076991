using Game.Home;
using Game.World;

namespace Game.Fight;

// ---- into the scene -------------------------------------------------------------------------------------------

public sealed class Release_PlayerEnterSceneReceive : Release_BaseReceive<Release_PlayerEnterSceneRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_PlayerEnterSceneRespMessageVo vo)
    {
        if (vo.sceneId == BattleMgr.g_Ins.curSceneId && Screen<Release_BattleMediator>() is { isNoOpen: false })
        {
            MediatorMgr.g_Ins.OpenBattle(); // still loaded
            Release_BattleData.Ins.SendPlayerEnterSceneOK(vo.sceneId);
            return;
        }
        BattleFlagMgr.g_Ins.RemoveSpaBase();
        BattleMgr.g_Ins.EnterBattle(vo.sceneId);
    }

    /// <summary>Whom the login leads back to a battle that has ended meanwhile stands nowhere yet.</summary>
    protected override void ProcessDataRefused(Release_PlayerEnterSceneRespMessageVo vo)
    {
        if (Screen<Release_MainMediator>() is { IsOpen: false }) BattleMgr.g_Ins.ExitBattle(BattleMgr.g_Ins.curSceneId);
    }
}

public sealed class Release_PlayerEnterSceneOKReceive : Release_BaseReceive<Release_PlayerEnterSceneOKRespVo>
{
    protected override void ProcessDataSuccess(Release_PlayerEnterSceneOKRespVo vo)
    {
        Log.Info("======>   PlayerEnterSceneOKReceive" + vo.sceneId);
        Battlefield.Ins.SetCacheInit(true);
        Screen<Release_BattleMediator>()?.EnterScene(BattleMgr.g_Ins.curSceneId);
    }
}

// ---- the running fight ----------------------------------------------------------------------------------------

public sealed class Release_SceneSyncNotifyReceive : Release_BaseReceive<Release_SceneSyncNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_SceneSyncNotifyMessageVo vo)
    {
        if (vo.sceneId != BattleMgr.g_Ins.curSceneId)
        {
            var town = Row<Release_TownConfigVo>(vo.sceneId);
            Log.Info($"vo.sceneId : {vo.sceneId} 中的同步数据被忽略{(town == null ? "" : " : " + town.nameChinese)}");
            return;
        }
        var field = Battlefield.Ins;
        field.SyncEnter(vo.enterList);
        field.SyncSpriteMove(vo.moveList);
        field.SyncSpriteLeave(vo.leaveList);
        field.SyncAttackStart(vo.startAttackList);
        field.SyncAttackEnd(vo.endAttackList);
        field.DirectHurt(vo.hurtList);
        if (vo.isFirst) BattleMgr.g_Ins.LoadBattleSceneSuccess();
    }
}

public sealed class Release_PushFightRoleListReceive : Release_BaseReceive<Release_PushFightRoleListMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushFightRoleListMessageVo vo) => Release_BattleData.Ins.UpdateFightRoleList(vo.sceneId, vo.fightRoles);
}

public sealed class Release_PushFightRoleReceive : Release_BaseReceive<Release_PushFightRoleMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushFightRoleMessageVo vo)
    {
        if (vo.fightRole != null) Release_BattleData.Ins.UpdateFightRole(vo.sceneId, vo.fightRole, true);
    }
}

public sealed class Release_FightInfoWatchReceive : Release_BaseReceive<Release_FightInfoWatchMessageVo>
{
    protected override void ProcessDataSuccess(Release_FightInfoWatchMessageVo vo)
    {
        var battle = BattleMgr.g_Ins;
        Release_BattleData.Ins.fightInfoWatchMessageVo = vo;
        battle.curTownSelfMaxNum = vo.selfMaxNum;
        if (vo.sceneId == battle.curSceneId)
        {
            (battle.curSceneState, battle.curSceneWaits) = (vo.state, vo.waits);
            if (vo.state != (int)EBattleState.battle) battle.IsAutoDispatch = false;
        }
        switch ((EBattleState)vo.state)
        {
            case EBattleState.wait or EBattleState.battle:
                battle.SetBattleSceneId(vo.sceneId);
                Screen<Release_WorldMapMediator>()?.CheckCanBackWar();
                (battle.battleSceneState, battle.battleSceneWaits) = (vo.state, vo.waits);
                break;
            case EBattleState.watch:
                if (vo.sceneId != battle.battleSceneId) break;
                battle.SetBattleSceneId(0);
                Screen<Release_WorldMapMediator>()?.CheckCanBackWar();
                break;
            default: Log.Error("BFightInfoWatchReceive State Error : State = " + vo.state); break;
        }
        Screen<Release_BattleMediator>()?.ShowUIByBattleType();
        // New features call those who look on, not those who fight.
        if (Screen<Release_MainMediator>() is { IsOpen: true } main) main.RepositionGrid();
    }
}

public sealed class Release_AtkCityInfoReceive : Release_BaseReceive<Release_AtkCityInfoMessageVo>
{
    protected override void ProcessDataSuccess(Release_AtkCityInfoMessageVo vo) => Release_BattleData.Ins.UpdateAtkCityInfo(vo);
}

/// <summary>The scene itself says when it is left.</summary>
public sealed class Release_PlayerLeaveSceneReceive : Release_BaseReceive;
