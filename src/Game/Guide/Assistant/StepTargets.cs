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
    static T? Built<T>() where T : Release_BaseMediator => Screen<T>() is { isInit: true } screen ? screen : null;
    static Vector2 Flat(Vector3? place) => place is { } p ? new(p.X, p.Y) : default;

    public static void SetCenterSize(Step step)
    {
        if (Row<Release_AssistantStepConfigVo>((int)step) is { } row) Release_AssistantMgr.g_Ins.curCenterSize = row.center_size;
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
        Step.ClickFastBuBing => Built<Release_MainMediator>()?.BtnSupply,
        Step.ClickArena => Built<Release_MainMediator>()?.BtnArena,
        Step.ClickMilitary => Built<Release_MainMediator>()?.BtnMilitaryPledgePos,
        Step.ClickSevenDaySign => Menu?.BtnSevenDay,
        Step.ClickAchieve => Menu?.BtnAchievePos,
        Step.ClickFriendsIcon => Built<Release_MainMediator>()?.BtnFriendsPos,
        Step.ClickWenYin => Bottom?.BtnGrainPrint,
        Step.ClickMenuAssistant => Menu?.BtnAssistant,
        Step.ClickMStrategies => Groups?.BtnMStrategies,
        Step.ArenaPvp => Menu?.GetArenaBtnPos,
        _ => null,
    };

    static Vector2? InWorld(Step step) => step switch
    {
        Step.CityWarFirstPos => Built<Release_AtkTaskMediator>()?.FirstAtkTaskPos,
        Step.BackToWar => Built<Release_WorldMapMediator>()?.BtnBackToBattlePos,
        Step.ExperienceFlag => Built<Release_BattleMediator>()?.BtnExpPos,
        Step.MilitaryFlag => Built<Release_BattleMediator>()?.BtnMilPos,
        Step.MilitaryTask => Built<Release_MilitaryExploitsMediator>()?.BtnMilitaryPos,
        Step.MilitaryTaskFirstPos => FirstMilitaryTask(),
        Step.GainMerit => Built<Release_MilitaryExploitsMediator>()?.ClaimCreditPos,
        Step.Mine => Built<Release_WorldMapMediator>()?.BtnIntegerRefreshPos,
        Step.MaxLevelMine => Built<Release_FiefBuildingMediator>()?.GetMaxStonePos(),
        Step.Border => Built<Release_AtkTaskMediator>()?.BtnSidePos,
        Step.BorderFirstPos => Built<Release_AtkTaskMediator>()?.FirstSideTaskPos,
        Step.Production => Built<Release_FiefBuildingMediator>()?.BtnProductionPos,
        Step.ApplyFief => Built<Release_FiefBuildingMediator>()?.BtnApplyFief,
        Step.DefendTab => Built<Release_AtkTaskMediator>()?.BtnDefPos,
        Step.ClickRebel => Built<Release_AtkTaskMediator>()?.RebelPos,
        Step.ClickFightOverSure => Built<Release_TownBattleResultMediator>()?.BtnSurePos,
        Step.ClickAlliance => Built<Release_WorldMapMediator>()?.BtnAlliancePos,
        Step.ClickFiefChangeOrApply => Built<Release_WorldMapMediator>()?.GetAChoseTownPos(),
        _ => null,
    };

    static Vector2? InCity(Step step) => step switch
    {
        Step.FarmlandOne => Lot(5),
        Step.Marketone => Lot(1),
        Step.IngotRecruit => Built<Release_RecruitMediator>()?.BanquetPos,
        Step.ForgingWorkshop => Lot(15),
        Step.GrandCouncilTactics => Sign(18),
        Step.SuggestUpBuildFirstPos => Built<Release_BuildingBuildMediator>()?.FirstUpBuildPos,
        Step.TavernExtend => Sign(9),
        Step.LevySilver => Built<Release_SacrificeMediator>()?.GetTwoLevyPos(1),
        Step.LevyFood => Built<Release_SacrificeMediator>()?.GetTwoLevyPos(2),
        Step.ClickGranary or Step.ClickGranaryR => Lot(10),
        Step.ClickSilver or Step.ClickSilverR => Lot(11),
        Step.CloseBuildInfo => Built<Release_BuildingInfoMediator>()?.BtnClosePos,
        Step.ClickBuildUpgrate => Sign(10),
        Step.ClickBuildUpgrateSliver => Sign(11),
        Step.ClickPost or Step.ClickPostR => Lot(12),
        Step.ClickTavern => Lot(9),
        Step.ClickHammer => City?.GetHammerPos(Built<Release_BuildingBuildMediator>()?.Chosen ?? 0),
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
        Step.Fogging => Built<Release_EquipMediator>()?.CbCreatPos,
        Step.Strengthen => Built<Release_EquipMediator>()?.CbReinForce,
        Step.UpStars => Built<Release_EquipMediator>()?.CbStarUpPos,
        Step.Rider => Built<Release_StrategicsMediator>()?.CbCavalry,
        Step.GeneralTeamFivePos => Team?.GetGeneralFivePos,
        Step.GeneralEmptyGoTo => Built<Release_GeneralTeamChangeMediator>()?.BtnToTavern,
        Step.GeneralLoyalPage => Info?.CbLoyal,
        Step.LookOverGeneral => Named("p_recruit_success/(Button)btn_show"),
        Step.BindStamp => Info?.BtnGrant,
        Step.FirstRedGeneral => Team?.GetGeneralListFirstRed,
        Step.ClickFlagFirst => Built<Release_FlagMediator>()?.FlagXuanWuPos,
        Step.ClickLeaveForReward => Built<Release_FlagMediator>()?.BtnGetPos,
        Step.ClickGeneralFetter => Info?.CheckBoxFetter,
        Step.ClickWenYinUpgrade => Built<Release_GrainPrintingMediator>()?.CheckBoxLevelUpPos,
        Step.ClickCreateWeapon => Built<Release_EquipMediator>()?.BtnCreatePos,
        Step.ClickMaxFightGeneral => Team?.GetMaxFightGeneralPos,
        Step.GeneralWithBond => Team?.GetBondedGeneralPos,
        Step.ClickGeneralEquip_Weapon => Info?.GetEquipWeaponPos,
        Step.SelectFirstWeapon => Built<Release_GeneralEquipInMediator>()?.FirstEquipPos,
        Step.WeaponInfo_Upgrade => Built<Release_EquipInfoMediator>()?.BtnUpGrade,
        _ => null,
    };

    static Vector2? Elsewhere(Step step) => step switch
    {
        Step.UnifyingKyushu => Instance(0),
        Step.ExperienceCar => Instance(2),
        Step.AttackArmy => Instance(4),
        Step.StrikeArmyCity => Instance(3),
        Step.GenaralWuLian => Instance(5),
        Step.ActivityHundredBox => Built<Activity.Release_VitalityMediator>()?.HundredRewardPos,
        Step.ThreeKindom => Instance(1),
        Step.ClickThreeWarEnter => Named("p_threekingdoms_war/(Button)btn_enter"),
        Step.ClickPYZZS => Built<ThreeKindomsWar.Release_ThreeKindomsLevelMediator>()?.GoChapter1Pos,
        Step.ClickRewardInfo => Built<ThreeKindomsWar.Release_ThreeKindomsLevelInfoMediator>()?.BtnRewardPos,
        Step.ClickFriendPage => Built<Release_FriendMediator>()?.CheckBoxFriendsPos,
        Step.ClickFriendApply => Built<Release_FriendMediator>()?.CheckBoxApplyPos,
        Step.DialogTip => Coordinate(),
        Step.ClickAssistantFunPage => Built<Release_AssistantMediator>()?.CBFunctionPos,
        Step.ClickAssistantOpenPage => Built<Release_AssistantMediator>()?.CBOpenPos,
        _ => null,
    };

    static Release_MenuMediator? Menu => Built<Release_MenuMediator>();
    static MenuBottomView? Bottom => Menu?.menuBottomView;
    static MultiMenuView? Groups => Menu?.multiMenuView;
    static Release_GeneralTeamMediator? Team => Built<Release_GeneralTeamMediator>();
    static Release_GeneralInfoMediator? Info => Built<Release_GeneralInfoMediator>();
    static Release_BuildingMediator? City => Built<Release_BuildingMediator>();
    static Vector2? Instance(int entry) => Built<Release_InstanceMediator>()?.GetTargetPos(entry);
    // A city that was left keeps its buildings where they were.
    static Vector2? Lot(int building) => City is { IsOpen: true } city ? city.GetBtnBuildingPos(building) : Vector2.One;
    static Vector2? Sign(int building) => City is { IsOpen: true } city ? city.GetBtnFastFunctionPos(building) : Vector2.One;
    static Vector2? Named(string path) => Release_GuideMgr.Find(path) is { } node ? Release_AssistantMgr.GetGoPos(node) : null;

    static Vector2? FirstMilitaryTask() => Built<Release_MilitaryExploitsAlertMediator>()?.GetFirstMilitaryTitlePos() is not { } first ? Vector2.One
        : first == Vector2.One ? first : first + new Vector2(288, -10);

    static Vector2? Coordinate()
    {
        var engine = Release_AssistantMgr.g_Ins;
        return engine.curConfigVo?.GetDialogTipPos(engine.curAssistantStepIndex);
    }
}
