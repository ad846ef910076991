using Game.Building;
using Game.Fight;
using Game.General;
using Game.Instance;
using Game.Login;
using Game.Military;
using Game.World;

namespace Game.Guide;

/// <summary>Which request does what a step asks for, and whom the tutorial lends to the player.</summary>
public sealed partial class Release_GuideMgr
{
    /// <summary>The request completes the current step, and the realm is to keep it.</summary>
    bool NeedSendStep(Release_BaseSendVo request)
    {
        if (!isGuideStart || isGuideComplete || CurGuideConfigVo is not { finish: 1 } row) return false;
        var done = (request as Release_GuideOptSendVo)?.type is { } type ? (EGuideOptType)type : (EGuideOptType?)null;
        return row.eGuideStepType switch
        {
            EGuideStepType.Battle_AutoCreate or EGuideStepType.Battle_ClickCreate => done == EGuideOptType.CreateBattleScene,
            EGuideStepType.Battle_Dispatch => done == EGuideOptType.Dispatch,
            EGuideStepType.Battle_UseTactics => done == EGuideOptType.UseTactics,
            EGuideStepType.Battle_DrinkWine => done == EGuideOptType.DrinkWine,
            EGuideStepType.Battle_Award or EGuideStepType.Task_Award or EGuideStepType.General_Award or EGuideStepType.Check_CityWar_Success or EGuideStepType.GuideEndAward => done == EGuideOptType.Award,
            EGuideStepType.Refresh_ReliefTroops => done == EGuideOptType.RefreshReliefTroops,
            EGuideStepType.Defend_Troops => done == EGuideOptType.DefendTroops,
            EGuideStepType.Frineds_Troops => done == EGuideOptType.FrinedsTroops,
            EGuideStepType.EnemyRetreat => done == EGuideOptType.EnemyRetreat,
            EGuideStepType.Battle_Refresh or EGuideStepType.Battle_CheckFriendCount or EGuideStepType.Battle_KillTask or EGuideStepType.Battle_CheckWallHp
                or EGuideStepType.Check_Arena_Success or EGuideStepType.Check_Three_Success or EGuideStepType.CancelPause or EGuideStepType.NormalSave => done == EGuideOptType.OnlySave,
            EGuideStepType.Battle_Supply => request is Release_GeneralGoldSupplementSendVo,
            EGuideStepType.Building_Build => request is Release_BuildingConstructionSendVo,
            EGuideStepType.Building_Upgrade => request is Release_BuildingUpgradeSendVo,
            EGuideStepType.Building_SpeedUp => request is Release_BuildingConstructSpeedUpSendVo,
            EGuideStepType.Building_Collect => request is Release_HarvestProductsSendVo,
            EGuideStepType.Tavern_Recruit => request is Release_GeneralRecruitSendVo,
            EGuideStepType.Tavern_Invest => request is Release_GeneralCoinRecruitSendVo,
            EGuideStepType.GeneralTeam_Change => request is Release_GeneralTeamChangeSendVo,
            EGuideStepType.GeneralInfo_Upgrade => request is Release_GeneralUpgradeSendVo,
            EGuideStepType.Camp_Select => request is Release_PlayerCampSendVo,
            EGuideStepType.Check_Arena_Enter or EGuideStepType.Check_Three_Enter => request is Release_PlayerEnterSceneReqSendVo,
            EGuideStepType.Receive_Arena_Award => request is Arena.Release_ReceiveDupMainTaskRewardReqSendVo,
            EGuideStepType.Check_ClickWallRank => request is Release_ReciveAtkCityRankAwardSendVo,
            EGuideStepType.Check_Mediator_Close => request.GetType() == typeof(Release_ReceiveAtkCityAwardReqSendVo) || request.GetType() == typeof(Release_MeritRewardSendVo),
            _ => curGuideStep == Complete && done == EGuideOptType.OnlySave,
        };
    }

    static Release_GuideConfigVo? Row(EGuideSpecialStep step) => Release_ConfigManager.g_Ins.Get<Release_GuideConfigVo>((int)step);

    /// <summary>The scene of the tutorial's siege.</summary>
    public static int GetInstanceGuideSceneID => Row(EGuideSpecialStep.Battle_AutoCreate_2001010) is { } row ? GameUtil.IntParse(row.GetSpDetails1(Camp)) : 0;

    /// <summary>The heroes whom the tutorial lends by now take the free places of the team.</summary>
    public int[] GetGuideGeneralTeam(int[] team)
    {
        foreach (var step in (ReadOnlySpan<EGuideSpecialStep>)[EGuideSpecialStep.Battle_Help_2001250, EGuideSpecialStep.Battle_Help_2001180, EGuideSpecialStep.Battle_AutoCreate_2001010])
        {
            if (SpecialStep < step || Row(step) is not { details2: not "" } row || Battle.curSceneId != GameUtil.IntParse(row.GetSpDetails1(Camp))) continue;
            var filled = team.ToArray();
            foreach (var hero in Cells.Ints(row.details2))
                if (Array.IndexOf(filled, 0) is >= 0 and var free) filled[free] = hero / 100;
            return filled;
        }
        return team;
    }

    /// <summary>While the tutorial asks for a building, only that one may be begun.</summary>
    public bool CheckCurrGuideUpdateBuild(int buildId) =>
        CurGuideConfigVo is not { eGuideStepType: EGuideStepType.Building_Build } row || isGuideComplete || GameUtil.IntParse(row.details4) == buildId;
}

/// <summary>The realm has done what the tutorial asked of it.</summary>
public sealed class Release_GuideOptReceive : Release_BaseReceive<Release_GuideOptMessageVo>
{
    protected override void ProcessDataSuccess(Release_GuideOptMessageVo vo)
    {
        switch ((EGuideOptType)vo.type)
        {
            case EGuideOptType.CreateBattleScene or EGuideOptType.EnterBattleScene: BattleMgr.g_Ins.EnterBattle(vo.sceneId); break;
            case EGuideOptType.Dispatch: MediatorMgr.g_Ins.GetBaseMediator<Release_BattleMediator>()?.PlayerDispatchSuccess(vo.generalType); break;
            case EGuideOptType.UseTactics: SoundManager.g_Ins.sePlayer.PlaySE("ui_xiangyingzhanfa"); break;
            case EGuideOptType.Award: TakeAward(vo); break;
        }
    }

    static void TakeAward(Release_GuideOptMessageVo vo)
    {
        Item.Release_CurrencyData.Ins.UpdateResource(vo.resource);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.items);
        if (vo.general is { } general)
        {
            Release_GeneralData.Ins.UpdateGeneral(general, true);
            Release_GuideMgr.Introduce(general.type);
        }
        if (vo.team is { } team)
        {
            Release_GeneralData.Ins.UpdateTeam(team);
            Release_GeneralData.Ins.UpdateTeamFighting(true);
        }
        if (Release_GuideMgr.Ins.CurGuideConfigVo?.rewardType == 1 && MediatorMgr.g_Ins.IsScreenOpen("Release_BattleMediator"))
            MediatorMgr.g_Ins.GetBaseMediator<Release_InstanceBattleResultMediator>()?.Close();
    }
}
