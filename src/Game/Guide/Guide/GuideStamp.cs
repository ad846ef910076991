using Game.Building;
using Game.Fight;
using Game.General;
using Game.Instance;
using Game.Military;
using Game.World;
using static Game.Guide.EGuideStepType;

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
            Battle_AutoCreate or Battle_ClickCreate => done == EGuideOptType.CreateBattleScene,
            Battle_Dispatch => done == EGuideOptType.Dispatch,
            Battle_UseTactics => done == EGuideOptType.UseTactics,
            Battle_DrinkWine => done == EGuideOptType.DrinkWine,
            Battle_Award or Task_Award or General_Award or Check_CityWar_Success or GuideEndAward => done == EGuideOptType.Award,
            Refresh_ReliefTroops => done == EGuideOptType.RefreshReliefTroops,
            Defend_Troops => done == EGuideOptType.DefendTroops,
            Frineds_Troops => done == EGuideOptType.FrinedsTroops,
            EnemyRetreat => done == EGuideOptType.EnemyRetreat,
            Battle_Refresh or Battle_CheckFriendCount or Battle_KillTask or Battle_CheckWallHp
                or Check_Arena_Success or Check_Three_Success or CancelPause or NormalSave => done == EGuideOptType.OnlySave,
            Battle_Supply => request is Release_GeneralGoldSupplementSendVo,
            Building_Build => request is Release_BuildingConstructionSendVo,
            Building_Upgrade => request is Release_BuildingUpgradeSendVo,
            Building_SpeedUp => request is Release_BuildingConstructSpeedUpSendVo,
            Building_Collect => request is Release_HarvestProductsSendVo,
            Tavern_Recruit => request is Release_GeneralRecruitSendVo,
            Tavern_Invest => request is Release_GeneralCoinRecruitSendVo,
            GeneralTeam_Change => request is Release_GeneralTeamChangeSendVo,
            GeneralInfo_Upgrade => request is Release_GeneralUpgradeSendVo,
            Camp_Select => request is Release_PlayerCampSendVo,
            Check_Arena_Enter or Check_Three_Enter => request is Release_PlayerEnterSceneReqSendVo,
            Receive_Arena_Award => request is Arena.Release_ReceiveDupMainTaskRewardReqSendVo,
            Check_ClickWallRank => request is Release_ReciveAtkCityRankAwardSendVo,
            Check_Mediator_Close => request is Release_ReceiveAtkCityAwardReqSendVo or Release_MeritRewardSendVo,
            _ => curGuideStep == Complete && done == EGuideOptType.OnlySave,
        };
    }

    static Release_GuideConfigVo? Row(EGuideSpecialStep step) => Row<Release_GuideConfigVo>((int)step);

    /// <summary>The scene of the tutorial's siege.</summary>
    public static int GetInstanceGuideSceneID => Row(EGuideSpecialStep.Battle_AutoCreate_2001010) is { } row ? GameUtil.IntParse(row.GetSpDetails1(Camp)) : 0;

    /// <summary>The heroes whom the tutorial lends by now take the free places of the team.</summary>
    public int[] GetGuideGeneralTeam(int[] team)
    {
        ReadOnlySpan<EGuideSpecialStep> latestFirst =
            [EGuideSpecialStep.Battle_Help_2001250, EGuideSpecialStep.Battle_Help_2001180, EGuideSpecialStep.Battle_AutoCreate_2001010];
        foreach (var step in latestFirst)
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
        CurGuideConfigVo is not { eGuideStepType: Building_Build } row || isGuideComplete || GameUtil.IntParse(row.details4) == buildId;
}

/// <summary>The realm has done what the tutorial asked of it.</summary>
public sealed class Release_GuideOptReceive : Release_BaseReceive<Release_GuideOptMessageVo>
{
    protected override void ProcessDataSuccess(Release_GuideOptMessageVo vo)
    {
        switch ((EGuideOptType)vo.type)
        {
            case EGuideOptType.CreateBattleScene or EGuideOptType.EnterBattleScene: BattleMgr.g_Ins.EnterBattle(vo.sceneId); break;
            case EGuideOptType.Dispatch: Screen<Release_BattleMediator>()?.PlayerDispatchSuccess(vo.generalType); break;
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
            Screen<Release_InstanceBattleResultMediator>()?.Close();
    }
}
