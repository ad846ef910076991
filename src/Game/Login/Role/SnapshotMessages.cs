using Game.Activity;
using Game.AlienInvasion;
using Game.Alliance;
using Game.Assistant;
using Game.Building;
using Game.Conquer;
using Game.Email;
using Game.Equip;
using Game.Expedition;
using Game.Flag;
using Game.Gem;
using Game.General;
using Game.GrainPrinting;
using Game.GrainPrintingShop;
using Game.Instance;
using Game.Military;
using Game.MonthCard;
using Game.MonthLogin;
using Game.NationArena;
using Game.PrestigeShop;
using Game.Recharge;
using Game.Salary;
using Game.Strategics;
using Game.ThreeKindomsWar;
using Game.World;

namespace Game.Login;

/// <summary>The first snapshot of a role that enters.</summary>
public sealed class PlayerEnterMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public Release_RoleMessageVo? role;
    [AMessageMember(3)] public List<Release_GeneralMessageVo> generals = [];
    [AMessageMember(4)] public Release_TeamMessageVo? team;
    [AMessageMember(5)] public List<Release_EquipMessageVo> equips = [];
    [AMessageMember(7)] public List<Release_ItemMessageVo> items = [];
    [AMessageMember(8)] public List<Release_GemMessageVo> gems = [];
    [AMessageMember(9)] public List<Release_BuildingMessageVo> builds = [];
    [AMessageMember(10)] public List<Release_StrategicsMessageVo> stras = [];
    [AMessageMember(11)] public List<Release_GlobalPropertyMessageVo> straProps = [];
    [AMessageMember(12)] public Release_RechargeInfoMessageVo rgInfo = new();
    [AMessageMember(13)] public List<int> techIds = [];
    [AMessageMember(14)] public List<Release_EmailMessageVo> mails = [];
    [AMessageMember(15)] public List<Release_RecruitGeneralInfoMessageVo> recruitGeneralInfos = [];
    [AMessageMember(16)] public Release_RecruitRenownInfoMessageVo? recruitRenownInfo;
    [AMessageMember(17)] public List<Release_TaskMessageVo> tasks = [];
    [AMessageMember(18)] public List<Release_GeneralRobInfoMessageVo> generalRobInfos = [];
    [AMessageMember(19)] public List<Release_GuardMessageVo> guardInfos = [];
    [AMessageMember(20)] public List<Release_ArmyFlagMessageVo>? armyFlagVo;
    [AMessageMember(21)] public Release_AideInfoMessageVo? aideInfo;
    [AMessageMember(22)] public List<Release_GrainPrintingMessageVo> grainPrintings = [];
    [AMessageMember(23)] public List<Release_WheelDiscMessageVo> wheelDiscs = [];
    [AMessageMember(24)] public List<int> closeModule = [];
    [AMessageMember(25)] public Release_BuildEventInfo? buildEventInfo;
    [AMessageMember(26)] public List<Release_AlienInvasionDefenseAwardMessageVo> alienIncasionDefAwards = [];
    [AMessageMember(27)] public DateTime alienInvasionOpenTime;
    [AMessageMember(28)] public int alienIntegral;
    [AMessageMember(29)] public List<Release_MilitaryPledgeTaskMessageVo> militaryPledgeTasks = [];
    [AMessageMember(30)] public Release_NationArenaRoundAwardMessageVo? nationArenaRoundAwardMessageVo;
    [AMessageMember(31)] public List<Release_NationArenaTaskMessageVo> nationArenaTasks = [];
    [AMessageMember(32)] public List<Release_FriendMessageVo> friends = [];
    [AMessageMember(33)] public List<Release_FriendApplyMessageVo> friendApplys = [];
    [AMessageMember(34)] public List<Release_GrainPrintStoreFreeMessageVo> storeFreeList = [];
}

/// <summary>The second snapshot, for a role that has a camp.</summary>
public sealed class Release_PlayerDataRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_TownMessageVo> citys = [];
    [AMessageMember(2)] public List<Release_GoveAffProgressInfoMessageVo> progressInfos = [];
    [AMessageMember(3)] public List<Release_AtkCityVoteInfoMessageVo> acvis = [];
    [AMessageMember(4)] public List<Release_AtkCityAwardInfoMessageVo> awardInfos = [];
    [AMessageMember(5)] public List<int> tradecitys = [];
    [AMessageMember(6)] public Release_TradeQueueMessageVo? tradeQueue;
    [AMessageMember(7)] public List<Release_MilitaryMessageVo> militaries = [];
    [AMessageMember(8)] public Release_MeritMessageVo? merit;
    [AMessageMember(9)] public List<Release_DBOActivityInfoMessageVo> activityInfos = [];
    [AMessageMember(10)] public Release_ExpedInfoMessageVo ei = new();
    [AMessageMember(11)] public List<Release_InsActivityInfoMessageVo> insActivityInfos = [];
    [AMessageMember(12)] public List<Release_GetActivityTasksRespMessageVo> activityTasks = [];
    [AMessageMember(13)] public int vitalNum;
    [AMessageMember(14)] public List<Release_TaskMessageVo> vitaltasks = [];
    [AMessageMember(15)] public List<Release_TaskMessageVo> vitalNumtasks = [];
    [AMessageMember(16)] public List<Release_NDItemMessageVo> items = [];
    [AMessageMember(17)] public List<Release_DupInfoMessageVo> dups = [];
    [AMessageMember(18)] public List<int> dupMTRP = [];
    [AMessageMember(19)] public Release_ExpedPlayerMessageVo? defier;
    [AMessageMember(20)] public Release_DupWarInfoMessageVo? dupWar;
    [AMessageMember(21)] public Release_GAGatherApplyInfoMessageVo? gaGatherApplyInfoMessageVo;
    [AMessageMember(23)] public int contrywarRemaingTime;
    [AMessageMember(24)] public Release_ConquerMessageVo? conquerMessageVo;
    [AMessageMember(25)] public List<Release_StoreBuyInfoMessage>? storeBuyInfos;
    [AMessageMember(26)] public List<Release_StoreInfo>? storeInfos;
    [AMessageMember(27)] public List<Release_MonthCardMessageVo>? monthCards;
    [AMessageMember(28)] public List<Release_TaskMessageVo>? achiveTasks;
    [AMessageMember(29)] public List<Release_TaskMessageVo>? achivePointTasks;
    [AMessageMember(30)] public Release_FiefSalaryMessageVo? fiefSalaryMessageVo;
    [AMessageMember(31)] public Release_MonthLoginMessageVo? monthLoginmesssVo;
    [AMessageMember(32)] public List<Release_TaskMessageVo> vitalWeekNumtasks = [];
    [AMessageMember(33)] public int vitalWeekNum;
    [AMessageMember(34)] public Release_FirstRechargeMessageVo? firstRecharge;
    [AMessageMember(35)] public Release_GrowthFundOtherMessageVo? growthFund;
    [AMessageMember(36)] public List<PlayerActivityInfoMessageVo>? playerActivityList;
    [AMessageMember(37)] public Release_ArmySalaryRespMessageVo? armySalay;
}
