using Game.Activity;
using Game.Channel;
using Game.Guide;

namespace Game.Login;

/// <summary>A new role enters at once.</summary>
public sealed class PlayerCreateReceive : Release_BaseReceive<PlayerCreateMessageVo>
{
    const int ServerClosed = 40104, NameTaken = 40105, HasRole = 40107;

    protected override void ProcessDataSuccess(PlayerCreateMessageVo vo)
    {
        if (vo.role is not { } role || Release_RoleData.Ins.GetCurServer() is not { } server) return;
        Release_LoginData.g_Ins.AddRole(role);
        Release_RoleData.Ins.Enter(server, role);
        Release_RoleData.Ins.SetCurRole(role);
        Release_RoleData.Ins.SubmitExtraData((int)RoleReport.Created);
        BSdkMgr.Ins.U2I_ReportEvent(ReportEventType.CompleteRegistration);
        Release_LocalDataMgr.g_Ins.SetCurData();
    }

    /// <summary>The role is on its way into the game; it was only asked for twice.</summary>
    static bool IsKnown => Release_RoleData.Ins.GetCurServer() is { } server && Release_LoginData.g_Ins.HasRole(server.serverId);

    /// <summary>
    /// Another name may do, but on a server that is closed none does: the player goes back to choose another. Who has a role there after
    /// all, as its answer was lost, finds it by a new login.
    /// </summary>
    protected override void ProcessDataRefused(PlayerCreateMessageVo vo)
    {
        var screen = Screen<Release_RoleCreateMediator>();
        if (vo.ret == ServerClosed) screen?.Close();
        else if (vo.ret == NameTaken) screen?.RedrawName();
        else if (vo.ret == HasRole && !IsKnown) Release_LoginReceive.AskForNewLogin(HasRole);
    }
}

/// <summary>The first snapshot: all that belongs to the role.</summary>
public sealed class BPlayerEnterReceive : Release_BaseReceive<PlayerEnterMessageVo>
{
    static readonly Handout<PlayerEnterMessageVo> s_possessions = new(
        "armyFlagVo Release_FlagData.UpdateArmyFlag",
        "role Release_RoleData.UpdateCurRole",
        "generals Release_GeneralData.UpdateGeneral",
        "team Release_GeneralData.UpdateTeam",
        "equips Release_EquipData.UpdateEquip",
        "items Release_ItemData.UpdateItem",
        "gems Release_GemData.UpdateGem",
        "builds Release_BuildingData.UpdateBuilding",
        "Release_BuildingTechnologyData.UpdateExtendTechnology",
        "techIds Release_BuildingTechnologyData.UpdateMilitaryTechnology",
        "stras Release_StrategicsData.UpdateStrategics",
        "straProps Release_StrategicsData.UpdateGlobalProperty",
        "sceneId BattleMgr.curSceneId");

    static readonly Handout<PlayerEnterMessageVo> s_progress = new(
        "rgInfo Release_RechargeData.UpdateRecharge",
        "mails Release_EmailData.UpdateEmail",
        "recruitGeneralInfos Release_RecruitData.UpdateRecruitGeneralInfo",
        "recruitRenownInfo Release_RecruitData.UpdateRecruitRenownInfo",
        "tasks Release_HandbookData.UpdateTaskMessageVo",
        "generalRobInfos Release_GeneralData.RobGeneralEnqueue",
        "guardInfos Release_GuardData.UpdateGuard",
        "wheelDiscs Release_GrainPrintingData.UpdateWheelDiscs",
        "grainPrintings Release_GrainPrintingData.UpdateGrainPrintings",
        "buildEventInfo Release_BuildingData.UpdateBuildEventGlobalParas",
        "closeModule Release_MonthLoginData.closeModuleList",
        "alienIncasionDefAwards Release_AlienInvasionData.UpdateDefenseAwards",
        "alienInvasionOpenTime Release_AlienInvasionData.UpdateAlienInvasionOpenTime",
        "alienIntegral Release_AlienInvasionData.alienInvasionIntegral",
        "militaryPledgeTasks Release_MilitaryPledgeData.UpdateMilitaryPledgeTasks",
        "nationArenaRoundAwardMessageVo Release_NationArenaData.UpdateNationArenaRoundData",
        "nationArenaTasks Release_NationArenaData.UpdateNationArenaMessageVoList",
        "friends Release_FriendsData.UpdateFriendsList",
        "friendApplys Release_FriendsData.UpdateFriendApplyList",
        "storeFreeList Release_GrainPrintShopData.UpdateGrainPrintStoreFreeInfos",
        "Release_GuideMgr.Init");

    static readonly Handout<PlayerEnterMessageVo> s_aide = new("aideInfo Release_PrivilegeAssistantData.InitData");

    protected override void ProcessDataSuccess(PlayerEnterMessageVo vo)
    {
        Screen<Release_ProgressMediator>()?.StartProgress(Release_Language.PreloadPlayerInfo, null);
        s_possessions.Give(vo);
        var camp = Release_RoleData.Ins.GetCurRoleCamp();
        if (vo.sceneId > 0 && camp > 0) Game.Alliance.Release_AllianceData.Ins.SendGetAllianceCamps();
        s_progress.Give(vo);
        Release_RoleData.Ins.SubmitExtraData((int)RoleReport.Entered);
        if (camp != 0)
        {
            Release_RoleData.Ins.SendPlayerDataReq();
            Release_RoleData.Ins.ConnectChatServer();
        }
        else if (Release_GuideMgr.Ins.isGuideComplete)
        {
            Screen<Release_CampSelectMediator>()?.Open();
            Screen<Release_ProgressMediator>()?.ProgressComplete();
        }
        else MediatorMgr.g_Ins.StartEnterGame();
        s_aide.Give(vo);
        Military.Release_MilitaryPledgeData.Ins.InitMilitaryPledges();
        Release_LocalDataMgr.g_Ins.CheckReissueOrder();
    }
}

/// <summary>The second snapshot: the world and what goes on in it. With it the player is in the game.</summary>
public sealed class Release_PlayerDataRespReceive : Release_BaseReceive<Release_PlayerDataRespMessageVo>
{
    static readonly Handout<Release_PlayerDataRespMessageVo> s_world = new(
        "citys Release_WorldData.UpdateTown",
        "progressInfos Release_WorldData.UpdateGetGoveAffProgress",
        "acvis Release_VoteData.UpdateVote",
        "awardInfos Release_AtkTownRewardData.UpdateAtkTownReward",
        "tradecitys Release_TradeData.UpdateTradeVo",
        "tradeQueue Release_TradeData.UpdateTradeQueue",
        "militaries Release_MilitaryExploitsData.UpdateMilitarysInfo",
        "merit Release_MilitaryExploitsData.UpdateMeritInfo",
        "activityInfos Release_DBOActivityData.UpdateActivity",
        "insActivityInfos Release_InsideActivityData.UpdateActivity",
        "ei Release_ExpeditionData.UpdateCurExpedInfo",
        "conquerMessageVo Release_ConquerData.UpdateCurConquerMsg",
        "storeBuyInfos Release_PrestigeShopData.SetStoreBuyInfo",
        "storeInfos Release_PrestigeShopData.SetNextResetTime",
        "achiveTasks achivePointTasks Release_AchieveData.SetAchieveInfo");

    static readonly Handout<Release_PlayerDataRespMessageVo> s_daily = new(
        "vitaltasks Release_VitalityData.UpdateVitality",
        "vitalNumtasks Release_VitalityData.UpdateVitalityNum",
        "vitalWeekNumtasks Release_VitalityData.UpdateWeekVitality",
        "vitalNum Release_VitalityData.vitalityValue",
        "vitalWeekNum Release_VitalityData.vitalityWeekValue",
        "items Release_FiefBuildingData.InitFiefBuildingData",
        "dups Release_InstanceData.UpdateInstanceType",
        "dupMTRP Release_ArenaData.InitRedPointData",
        "defier Release_ExpeditionData.UpdateCurExpedPlayer");

    static readonly Handout<Release_PlayerDataRespMessageVo> s_campaign = new("dupWar Release_ThreeKindomsWarData.curLastUnlockDupWarInfoVo");

    static readonly Handout<Release_PlayerDataRespMessageVo> s_rest = new(
        "gaGatherApplyInfoMessageVo Release_InteralRefreshData.UpdateGAGatherApplyInfo",
        "contrywarRemaingTime BCountryWarMgr.SetCountryWarEndTime",
        "monthCards Release_MonthCardData.UpdateMonthCard",
        "fiefSalaryMessageVo Release_FiefSalaryData.UpdateFiefSalary",
        "monthLoginmesssVo Release_MonthLoginData.UpdateCurMonthLoginData",
        "firstRecharge Release_FirstRechargeOtherData.UpdateFirstRechargeOther",
        "growthFund Release_GrowthFundOtherActivityData.UpdateGrowthFund",
        "playerActivityList Release_InsideActivityData.UpdatePlayerActivity",
        "armySalay Release_AllianceData.UpdateArmySalary");

    protected override void ProcessDataSuccess(Release_PlayerDataRespMessageVo vo)
    {
        s_world.Give(vo);
        foreach (var list in vo.activityTasks) Release_ActivityData.Ins.TakeTasks(list.activityId, list.tasks, list.otherData, Delivery.Login);
        if (!Release_GuideMgr.Ins.isGuideComplete)
        {
            Screen<Release_CampSelectMediator>()?.Close();
            MediatorMgr.g_Ins.OpenWorld();
        }
        MediatorMgr.g_Ins.StartEnterGame();
        s_daily.Give(vo);
        if (vo.dupWar != null) s_campaign.Give(vo);
        s_rest.Give(vo);
    }

    protected override void ProcessDataRefused(Release_PlayerDataRespMessageVo vo) => Release_CampSelectMediator.GiveBack(vo.ret);
}

/// <summary>Somebody calls lightning down on the battle that is shown.</summary>
public sealed class PlayerLightningRespReceive : Release_BaseReceive<PlayerLightningRespMessageVo>
{
    protected override void ProcessDataSuccess(PlayerLightningRespMessageVo vo)
    {
        if (vo.scenceid == Fight.BattleMgr.g_Ins.curSceneId) Screen<Fight.Release_BattleMediator>()?.SetLightEffectShow(vo.x, vo.y);
    }
}
