using System.Numerics;
using Game.Building;
using Game.Else;
using Game.Equip;
using Game.Fight;
using Game.Flag;
using Game.General;
using Game.GrainPrinting;
using Game.Guide;
using Game.Home;
using Game.Instance;
using Game.Levy;
using Game.Military;
using Game.Strategics;
using Game.World;
using Step = Game.Assistant.AssistantStepTypes;

namespace Game.Assistant;

/// <summary>Where on the screen each kind of step is done. The control may move, so this is asked again while the pointer stands there.</summary>
public static class BssistantSteps
{
    static T? Screen<T>() where T : Release_BaseMediator => MediatorMgr.g_Ins.GetBaseMediator<T>() is { isInit: true } screen ? screen : null;
    static Vector2 Flat(Vector3? place) => place is { } p ? new(p.X, p.Y) : default;

    public static void SetCenterSize(Step step)
    {
        if (Release_ConfigManager.g_Ins.Get<Release_AssistantStepConfigVo>((int)step) is { } row) Release_AssistantMgr.g_Ins.curCenterSize = row.center_size;
    }

    /// <summary>(0, 0) for steps that point at nothing, (1, 1) where there is no such thing at the moment.</summary>
    public static Vector2 GetGuidePosition(Step step) =>
        OnMainScreen(step) ?? InWorld(step) ?? InCity(step) ?? AmongGenerals(step) ?? Elsewhere(step) ?? default;

    static Vector2? OnMainScreen(Step step) => step switch
    {
        Step.Word => Menu?.BtnWordPos,
        Step.Build => Menu?.BtnBuildingPos,
        Step.OpenBuildingList => Menu?.BtnBuildPos,
        Step.Instances => Bottom?.BtnInstancePos,
        Step.Levy => Flat(Bottom?.BtnSacrifice),
        Step.Strategies => Flat(Bottom?.BtnStrategics),
        Step.Equip => Flat(Bottom?.BtnEquip),
        Step.Gem => Bottom?.BtnGem,
        Step.Tavern => Bottom?.BtnTavern,
        Step.General => Groups?.BtnMGeneral,
        Step.Expedition => Menu?.expeditionView.BtnExpedition,
        Step.CityWar => Menu?.BtnTaskPos,
        Step.Fief => Flat(Menu?.BtnFiefPos),
        Step.Guard => Groups is { } g ? Release_MenuMediator.Place(g.btn_guard) : null,
        Step.Activity => Menu?.BtnActivity,
        Step.SpreadGeneral => Bottom?.BtnGeneral,
        Step.ClickFlag => Groups?.BtnMFlagPos,
        Step.ClickFlagT => Bottom?.BtnFlag,
        Step.CountryWar => Groups?.BtnCountryWar,
        Step.ClickFastBuBing => Screen<Release_MainMediator>()?.BtnSupply,
        Step.ClickArena => Screen<Release_MainMediator>()?.BtnArena,
        Step.ClickMilitary => Screen<Release_MainMediator>()?.BtnMilitaryPledgePos,
        Step.ClickSevenDaySign => Menu?.BtnSevenDay,
        Step.ClickAchieve => Menu?.BtnAchievePos,
        Step.ClickFriendsIcon => Screen<Release_MainMediator>()?.BtnFriendsPos,
        Step.ClickWenYin => Bottom?.BtnGrainPrint,
        Step.ClickMenuAssistant => Menu?.BtnAssistant,
        Step.ClickMStrategies => Groups?.BtnMStrategies,
        Step.ArenaPvp => Menu?.GetArenaBtnPos,
        _ => null,
    };

    static Vector2? InWorld(Step step) => step switch
    {
        Step.CityWarFirstPos => Screen<Release_AtkTaskMediator>()?.FirstAtkTaskPos,
        Step.BackToWar => Screen<Release_WorldMapMediator>()?.BtnBackToBattlePos,
        Step.ExperienceFlag => Screen<Release_BattleMediator>()?.BtnExpPos,
        Step.MilitaryFlag => Screen<Release_BattleMediator>()?.BtnMilPos,
        Step.MilitaryTask => Screen<Release_MilitaryExploitsMediator>()?.BtnMilitaryPos,
        Step.MilitaryTaskFirstPos => FirstMilitaryTask(),
        Step.GainMerit => Screen<Release_MilitaryExploitsMediator>()?.ClaimCreditPos,
        Step.Mine => Screen<Release_WorldMapMediator>()?.BtnIntegerRefreshPos,
        Step.MaxLevelMine => Screen<Release_FiefBuildingMediator>()?.GetMaxStonePos(),
        Step.Border => Screen<Release_AtkTaskMediator>()?.BtnSidePos,
        Step.BorderFirstPos => Screen<Release_AtkTaskMediator>()?.FirstSideTaskPos,
        Step.Production => Screen<Release_FiefBuildingMediator>()?.BtnProductionPos,
        Step.ApplyFief => Screen<Release_FiefBuildingMediator>()?.BtnApplyFief,
        Step.DefendTab => Screen<Release_AtkTaskMediator>()?.BtnDefPos,
        Step.ClickRebel => Screen<Release_AtkTaskMediator>()?.RebelPos,
        Step.ClickFightOverSure => Screen<Release_TownBattleResultMediator>()?.BtnSurePos,
        Step.ClickAlliance => Screen<Release_WorldMapMediator>()?.BtnAlliancePos,
        Step.ClickFiefChangeOrApply => Screen<Release_WorldMapMediator>()?.GetAChoseTownPos(),
        _ => null,
    };

    static Vector2? InCity(Step step) => step switch
    {
        Step.FarmlandOne => Lot(5),
        Step.Marketone => Lot(1),
        Step.IngotRecruit => Screen<Release_RecruitMediator>()?.BanquetPos,
        Step.ForgingWorkshop => Lot(15),
        Step.GrandCouncilTactics => Sign(18),
        Step.SuggestUpBuildFirstPos => Screen<Release_BuildingBuildMediator>()?.FirstUpBuildPos,
        Step.TavernExtend => Sign(9),
        Step.LevySilver => Screen<Release_SacrificeMediator>()?.GetTwoLevyPos(1),
        Step.LevyFood => Screen<Release_SacrificeMediator>()?.GetTwoLevyPos(2),
        Step.ClickGranary or Step.ClickGranaryR => Lot(10),
        Step.ClickSilver or Step.ClickSilverR => Lot(11),
        Step.CloseBuildInfo => Screen<Release_BuildingInfoMediator>()?.BtnClosePos,
        Step.ClickBuildUpgrate => Sign(10),
        Step.ClickBuildUpgrateSliver => Sign(11),
        Step.ClickPost or Step.ClickPostR => Lot(12),
        Step.ClickTavern => Lot(9),
        Step.ClickHammer => City?.GetHammerPos(Screen<Release_BuildingBuildMediator>()?.Chosen ?? 0),
        _ => null,
    };

    static Vector2? AmongGenerals(Step step) => step switch
    {
        Step.GeneralGeneral => Team?.CbGeneralPos,
        Step.GeneralTeam => Team?.CbTeamPos,
        Step.GeneralFirst => Team?.GetFirstGeneralPos,
        Step.GeneralAdvance => Info?.CbUpGrade,
        Step.GeneralLoyal => Team?.GetFirstLoyalPos,
        Step.GeneralTeamFirstGem => Team?.GetFirstGemPos,
        Step.GeneralEquip => Info?.CbEquip,
        Step.Fogging => Screen<Release_EquipMediator>()?.CbCreatPos,
        Step.Strengthen => Screen<Release_EquipMediator>()?.CbReinForce,
        Step.UpStars => Screen<Release_EquipMediator>()?.CbStarUpPos,
        Step.Rider => Screen<Release_StrategicsMediator>()?.CbCavalry,
        Step.GeneralTeamFivePos => Team?.GetGeneralFivePos,
        Step.GeneralEmptyGoTo => Screen<Release_GeneralTeamChangeMediator>()?.BtnToTavern,
        Step.GeneralLoyalPage => Info?.CbLoyal,
        Step.LookOverGeneral => Named("p_recruit_success/(Button)btn_show"),
        Step.BindStamp => Info?.BtnGrant,
        Step.FirstRedGeneral => Team?.GetGeneralListFirstRed,
        Step.ClickFlagFirst => Screen<Release_FlagMediator>()?.FlagXuanWuPos,
        Step.ClickLeaveForReward => Screen<Release_FlagMediator>()?.BtnGetPos,
        Step.ClickGeneralFetter => Info?.CheckBoxFetter,
        Step.ClickWenYinUpgrade => Screen<Release_GrainPrintingMediator>()?.CheckBoxLevelUpPos,
        Step.ClickCreateWeapon => Screen<Release_EquipMediator>()?.BtnCreatePos,
        Step.ClickMaxFightGeneral => Team?.GetMaxFightGeneralPos,
        Step.GeneralWithBond => Team?.GetBondedGeneralPos,
        Step.ClickGeneralEquip_Weapon => Info?.GetEquipWeaponPos,
        Step.SelectFirstWeapon => Screen<Release_GeneralEquipInMediator>()?.FirstEquipPos,
        Step.WeaponInfo_Upgrade => Screen<Release_EquipInfoMediator>()?.BtnUpGrade,
        _ => null,
    };

    static Vector2? Elsewhere(Step step) => step switch
    {
        Step.UnifyingKyushu => Instance(0),
        Step.ExperienceCar => Instance(2),
        Step.AttackArmy => Instance(4),
        Step.StrikeArmyCity => Instance(3),
        Step.GenaralWuLian => Instance(5),
        Step.ActivityHundredBox => Screen<Activity.Release_VitalityMediator>()?.HundredRewardPos,
        Step.ThreeKindom => Instance(1),
        Step.ClickThreeWarEnter => Named("p_threekingdoms_war/(Button)btn_enter"),
        Step.ClickPYZZS => Screen<ThreeKindomsWar.Release_ThreeKindomsLevelMediator>()?.GoChapter1Pos,
        Step.ClickRewardInfo => Screen<ThreeKindomsWar.Release_ThreeKindomsLevelInfoMediator>()?.BtnRewardPos,
        Step.ClickFriendPage => Screen<Release_FriendMediator>()?.CheckBoxFriendsPos,
        Step.ClickFriendApply => Screen<Release_FriendMediator>()?.CheckBoxApplyPos,
        Step.DialogTip => Coordinate(),
        Step.ClickAssistantFunPage => Screen<Release_AssistantMediator>()?.CBFunctionPos,
        Step.ClickAssistantOpenPage => Screen<Release_AssistantMediator>()?.CBOpenPos,
        _ => null,
    };

    static Release_MenuMediator? Menu => Screen<Release_MenuMediator>();
    static MenuBottomView? Bottom => Menu?.menuBottomView;
    static MultiMenuView? Groups => Menu?.multiMenuView;
    static Release_GeneralTeamMediator? Team => Screen<Release_GeneralTeamMediator>();
    static Release_GeneralInfoMediator? Info => Screen<Release_GeneralInfoMediator>();
    static Release_BuildingMediator? City => Screen<Release_BuildingMediator>();
    static Vector2? Instance(int entry) => Screen<Release_InstanceMediator>()?.GetTargetPos(entry);
    // A city that was left keeps its buildings where they were.
    static Vector2? Lot(int building) => City is { IsOpen: true } city ? city.GetBtnBuildingPos(building) : Vector2.One;
    static Vector2? Sign(int building) => City is { IsOpen: true } city ? city.GetBtnFastFunctionPos(building) : Vector2.One;
    static Vector2? Named(string path) => Release_GuideMgr.Find(path) is { } node ? Release_AssistantMgr.GetGoPos(node) : null;

    static Vector2? FirstMilitaryTask() => Screen<Release_MilitaryExploitsAlertMediator>()?.GetFirstMilitaryTitlePos() is not { } first ? Vector2.One
        : first == Vector2.One ? first : first + new Vector2(288, -10);

    static Vector2? Coordinate()
    {
        var engine = Release_AssistantMgr.g_Ins;
        return engine.curConfigVo?.GetDialogTipPos(engine.curAssistantStepIndex);
    }
}
