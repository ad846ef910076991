using Game.Login;

namespace Game.Fight;

/// <summary>The ways out of a battle, and its end.</summary>
public sealed partial class Release_BattleMediator
{
    Release_GameObject go_leave = null!, go_fast_leave = null!;
    Release_Button btn_leave = null!, btn_fast_leave = null!, btn_return = null!;

    static bool Watches => BattleMgr.g_Ins.curSceneState == (int)EBattleState.watch;
    static bool HasWall => BattleMgr.g_Ins.v_CurSceneType is ESceneType.town or ESceneType.CountryArena;

    void InitLeaving()
    {
        btn_leave.SetClickDelegate(_ =>
        {
            if (HasWall) Data.IsLightingState = false;
            if (Release_ConfigManager.g_Ins.Get<Release_TipsConfigVo>(HasWall ? 9 : 10) is { } tip)
                MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Release_Language.AddLineBreak(tip.textChinese), () => Data.SendPlayerLeaveSceneReq(Watches ? 0 : 1), null, Text(1), "", 26);
        });
        btn_fast_leave.SetClickDelegate(_ =>
        {
            var price = (int)CurConfigManager.g_Ins.GetCurConfigValue(214);
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => Data.SendPlayerLeaveSceneReq(2), Release_Const.ITEM_GOLD, price, true,
                Release_ConfigManager.g_Ins.Get<Release_TipsConfigVo>(316)?.textChinese.Replace("%s", price.ToString()) ?? "", Text(1116));
        });
        btn_return.SetClickDelegate(_ =>
        {
            Data.IsLightingState = false;
            if (Watches) Data.SendPlayerLeaveSceneReq(0);
            else MediatorMgr.g_Ins.OpenWorld();
        });
        ShowLeaving(false);
    }

    void ShowLeaving(bool leaving)
    {
        go_leave.SetActive(!leaving);
        btn_return.SetActive(!leaving);
        go_fast_leave.SetActive(leaving);
    }

    public void EnterScene(int sceneId) => ShowLeaving(false);
    public void SiegeBoxOpened() => rank.ReceiveAtkCityInfoReward();

    /// <summary>Somebody leaves in some seconds, or now.</summary>
    public void FightRoleLeave(Release_FightRoleLeaveMessageVo vo)
    {
        if (vo.sceneId != BattleMgr.g_Ins.curSceneId || vo.leaveRoleId == 0) return;
        var own = vo.leaveRoleId == Release_RoleData.Ins.GetCurRoleID() && vo.leaveType == 0;
        if (vo.LeaveLastTime > 0)
        {
            if (!own) return;
            leaveLastTime = vo.LeaveLastTime;
            ShowLeaving(true);
            return;
        }
        var entry = BattleMgr.g_Ins.curSceneId;
        BTimerMgr.Ins.AddTimer(_ =>
        {
            if (BattleMgr.g_Ins.curSceneId != entry) return;
            foreach (var unit in vo.leaveType == 0 ? Battlefield.Ins.GetPlayerLeaderListByRoleId(vo.leaveRoleId) : Battlefield.Ins.GetPlayerGuarderListByRoleId(vo.leaveRoleId)) unit.DoClear();
            if (!own) return;
            ShowLeaving(false);
            if (BattleMgr.g_Ins.v_CurSceneType is not (ESceneType.arena or ESceneType.instance or ESceneType.threeKindomsWar)) BattleMgr.g_Ins.ExitBattle(vo.sceneId);
        }, 1);
    }

    public void ExitBattle()
    {
        Close();
        seekHelpTimer = 0;
    }

    // ---- the end ----------------------------------------------------------------------------------------------

    public void SetFightOver() => v_FightOver = true;

    /// <summary>The city has fallen.</summary>
    public void FightOver()
    {
        if (!Battlefield.Ins.v_Init) return;
        var scene = BattleMgr.g_Ins.curSceneId;
        if (!IsOpen)
        {
            BattleMgr.g_Ins.ExitBattle(scene);
            return;
        }
        RefreshWallHpUI();
        OverCity("chengchigongxian");
        var won = Data.GetPlayerBattleCamp() == EGroupCamp.attack;
        BTimerMgr.Ins.AddTimer(_ =>
        {
            if (BattleMgr.g_Ins.curSceneId == scene) MediatorMgr.g_Ins.GetBaseMediator<Release_TownBattleResultMediator>()?.ShowResult(won, eBattleResultType.Other);
        }, 2);
    }
}
