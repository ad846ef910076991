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

namespace Game.Assistant;

/// <summary>Where on the screen each kind of step is done. The control may move, so this is asked again while the pointer stands there.</summary>
public static class BssistantSteps
{
    static T? Screen<T>() where T : Release_BaseMediator => MediatorMgr.g_Ins.GetBaseMediator<T>() is { isInit: true } screen ? screen : null;
    static Vector2 Flat(Vector3? place) => place is { } p ? new(p.X, p.Y) : default;

    public static void SetCenterSize(AssistantStepTypes step)
    {
        if (Release_ConfigManager.g_Ins.Get<Release_AssistantStepConfigVo>((int)step) is { } row) Release_AssistantMgr.g_Ins.curCenterSize = row.center_size;
    }

    /// <summary>(0, 0) for steps that point at nothing, (1, 1) where there is no such thing at the moment.</summary>
    public static Vector2 GetGuidePosition(AssistantStepTypes step)
    {
        var menu = Screen<Release_MenuMediator>();
        var (bottom, groups) = (menu?.menuBottomView, menu?.multiMenuView);
        return step switch
        {
            AssistantStepTypes.Word => menu?.BtnWordPos,
            AssistantStepTypes.Build => menu?.BtnBuildingPos,
            AssistantStepTypes.OpenBuildingList => menu?.BtnBuildPos,
            AssistantStepTypes.Instances => bottom?.BtnInstancePos,
            AssistantStepTypes.Levy => Flat(bottom?.BtnSacrifice),
            AssistantStepTypes.Strategies => Flat(bottom?.BtnStrategics),
            AssistantStepTypes.Equip => Flat(bottom?.BtnEquip),
            AssistantStepTypes.Gem => bottom?.BtnGem,
            AssistantStepTypes.Tavern => bottom?.BtnTavern,
            AssistantStepTypes.General => groups?.BtnMGeneral,
            AssistantStepTypes.Expedition => menu?.expeditionView.BtnExpedition,
            AssistantStepTypes.CityWar => menu?.BtnTaskPos,
            AssistantStepTypes.Fief => Flat(menu?.BtnFiefPos),
            AssistantStepTypes.UnifyingKyushu => Instance(0),
            AssistantStepTypes.CityWarFirstPos => Screen<Release_AtkTaskMediator>()?.FirstAtkTaskPos,
            AssistantStepTypes.BackToWar => Screen<Release_WorldMapMediator>()?.BtnBackToBattlePos,
            AssistantStepTypes.ExperienceFlag => Screen<Release_BattleMediator>()?.BtnExpPos,
            AssistantStepTypes.MilitaryFlag => Screen<Release_BattleMediator>()?.BtnMilPos,
            AssistantStepTypes.ExperienceCar => Instance(2),
            AssistantStepTypes.AttackArmy => Instance(4),
            AssistantStepTypes.StrikeArmyCity => Instance(3),
            AssistantStepTypes.GenaralWuLian => Instance(5),
            AssistantStepTypes.Guard => groups is { } g ? Release_MenuMediator.Place(g.btn_guard) : null,
            AssistantStepTypes.MilitaryTask => Screen<Release_MilitaryExploitsMediator>()?.BtnMilitaryPos,
            AssistantStepTypes.MilitaryTaskFirstPos => FirstMilitaryTask(),
            AssistantStepTypes.GainMerit => Screen<Release_MilitaryExploitsMediator>()?.ClaimCreditPos,
            AssistantStepTypes.FarmlandOne => Lot(5),
            AssistantStepTypes.Marketone => Lot(1),
            AssistantStepTypes.Mine => Screen<Release_WorldMapMediator>()?.BtnIntegerRefreshPos,
            AssistantStepTypes.MaxLevelMine => Screen<Release_FiefBuildingMediator>()?.GetMaxStonePos(),
            AssistantStepTypes.IngotRecruit => Screen<Release_RecruitMediator>()?.BanquetPos,
            AssistantStepTypes.GeneralGeneral => Team?.CbGeneralPos,
            AssistantStepTypes.GeneralTeam => Team?.CbTeamPos,
            AssistantStepTypes.GeneralFirst => Team?.GetFirstGeneralPos,
            AssistantStepTypes.GeneralAdvance => Info?.CbUpGrade,
            AssistantStepTypes.GeneralLoyal => Team?.GetFirstLoyalPos,
            AssistantStepTypes.GeneralTeamFirstGem => Team?.GetFirstGemPos,
            AssistantStepTypes.GeneralEquip => Info?.CbEquip,
            AssistantStepTypes.Fogging => Screen<Release_EquipMediator>()?.CbCreatPos,
            AssistantStepTypes.Strengthen => Screen<Release_EquipMediator>()?.CbReinForce,
            AssistantStepTypes.UpStars => Screen<Release_EquipMediator>()?.CbStarUpPos,
            AssistantStepTypes.ForgingWorkshop => Lot(15),
            AssistantStepTypes.GrandCouncilTactics => City?.GetBtnFastFunctionPos(18),
            AssistantStepTypes.Rider => Screen<Release_StrategicsMediator>()?.CbCavalry,
            AssistantStepTypes.Border => Screen<Release_AtkTaskMediator>()?.BtnSidePos,
            AssistantStepTypes.BorderFirstPos => Screen<Release_AtkTaskMediator>()?.FirstSideTaskPos,
            AssistantStepTypes.SuggestUpBuildFirstPos => Screen<Release_BuildingBuildMediator>()?.FirstUpBuildPos,
            AssistantStepTypes.Production => Screen<Release_FiefBuildingMediator>()?.BtnProductionPos,
            AssistantStepTypes.ApplyFief => Screen<Release_FiefBuildingMediator>()?.BtnApplyFief,
            AssistantStepTypes.Activity => menu?.BtnActivity,
            AssistantStepTypes.GeneralTeamFivePos => Team?.GetGeneralFivePos,
            AssistantStepTypes.GeneralEmptyGoTo => Screen<Release_GeneralTeamChangeMediator>()?.BtnToTavern,
            AssistantStepTypes.GeneralLoyalPage => Info?.CbLoyal,
            AssistantStepTypes.TavernExtend => City?.GetBtnFastFunctionPos(9),
            AssistantStepTypes.LookOverGeneral => Named("p_recruit_success/(Button)btn_show"),
            AssistantStepTypes.BindStamp => Info?.BtnGrant,
            AssistantStepTypes.FirstRedGeneral => Team?.GetGeneralListFirstRed,
            AssistantStepTypes.ActivityHundredBox => Screen<Activity.Release_VitalityMediator>()?.HundredRewardPos,
            AssistantStepTypes.LevySilver => Screen<Release_SacrificeMediator>()?.GetTwoLevyPos(1),
            AssistantStepTypes.LevyFood => Screen<Release_SacrificeMediator>()?.GetTwoLevyPos(2),
            AssistantStepTypes.DefendTab => Screen<Release_AtkTaskMediator>()?.BtnDefPos,
            AssistantStepTypes.ThreeKindom => Instance(1),
            AssistantStepTypes.SpreadGeneral => bottom?.BtnGeneral,
            AssistantStepTypes.ClickFlag or AssistantStepTypes.ClickFlagT => groups?.BtnMFlagPos,
            AssistantStepTypes.CountryWar => groups?.BtnCountryWar,
            AssistantStepTypes.ClickRebel => Screen<Release_AtkTaskMediator>()?.RebelPos,
            AssistantStepTypes.ClickGranary or AssistantStepTypes.ClickGranaryR => Lot(10),
            AssistantStepTypes.ClickSilver or AssistantStepTypes.ClickSilverR => Lot(11),
            AssistantStepTypes.CloseBuildInfo => Screen<Release_BuildingInfoMediator>()?.BtnClosePos,
            AssistantStepTypes.ClickFastBuBing => Screen<Release_MainMediator>()?.BtnSupply,
            AssistantStepTypes.ClickFightOverSure => Screen<Release_TownBattleResultMediator>()?.BtnSurePos,
            AssistantStepTypes.ClickAlliance => Screen<Release_WorldMapMediator>()?.BtnAlliancePos,
            AssistantStepTypes.ClickArena => Screen<Release_MainMediator>()?.BtnArena,
            AssistantStepTypes.ClickBuildUpgrate => City?.GetBtnFastFunctionPos(10),
            AssistantStepTypes.ClickBuildUpgrateSliver => City?.GetBtnFastFunctionPos(11),
            AssistantStepTypes.ClickMilitary => Screen<Release_MainMediator>()?.BtnMilitaryPledgePos,
            AssistantStepTypes.ClickSevenDaySign => menu?.BtnSevenDay,
            AssistantStepTypes.ClickAchieve => menu?.BtnAchievePos,
            AssistantStepTypes.ClickPost or AssistantStepTypes.ClickPostR => Lot(12),
            AssistantStepTypes.ClickFlagFirst => Screen<Release_FlagMediator>()?.FlagXuanWuPos,
            AssistantStepTypes.ClickLeaveForReward => Screen<Release_FlagMediator>()?.BtnGetPos,
            AssistantStepTypes.ClickThreeWarEnter => Named("p_threekingdoms_war/(Button)btn_enter"),
            AssistantStepTypes.ClickPYZZS => Screen<ThreeKindomsWar.Release_ThreeKindomsLevelMediator>()?.GoChapter1Pos,
            AssistantStepTypes.ClickRewardInfo => Screen<ThreeKindomsWar.Release_ThreeKindomsLevelInfoMediator>()?.BtnRewardPos,
            AssistantStepTypes.ClickGeneralFetter => Info?.CheckBoxFetter,
            AssistantStepTypes.ClickWenYinUpgrade => Screen<Release_GrainPrintingMediator>()?.CheckBoxLevelUpPos,
            AssistantStepTypes.ClickFriendsIcon => Screen<Release_MainMediator>()?.BtnFriendsPos,
            AssistantStepTypes.ClickFriendPage => Screen<Release_FriendMediator>()?.CheckBoxFriendsPos,
            AssistantStepTypes.ClickFriendApply => Screen<Release_FriendMediator>()?.CheckBoxApplyPos,
            AssistantStepTypes.ClickWenYin => bottom?.BtnGrainPrint,
            AssistantStepTypes.ClickCreateWeapon => Screen<Release_EquipMediator>()?.BtnCreatePos,
            AssistantStepTypes.ClickMaxFightGeneral => Team?.GetMaxFightGeneralPos,
            AssistantStepTypes.ClickGeneralEquip_Weapon => Info?.GetEquipWeaponPos,
            AssistantStepTypes.SelectFirstWeapon => Screen<Release_GeneralEquipInMediator>()?.FirstEquipPos,
            AssistantStepTypes.WeaponInfo_Upgrade => Screen<Release_EquipInfoMediator>()?.BtnUpGrade,
            AssistantStepTypes.ClickFiefChangeOrApply => Screen<Release_WorldMapMediator>()?.GetAChoseTownPos(),
            AssistantStepTypes.DialogTip => Coordinate(),
            AssistantStepTypes.ClickMenuAssistant => menu?.BtnAssistant,
            AssistantStepTypes.ClickAssistantFunPage => Screen<Release_AssistantMediator>()?.CBFunctionPos,
            AssistantStepTypes.ClickAssistantOpenPage => Screen<Release_AssistantMediator>()?.CBOpenPos,
            AssistantStepTypes.ClickMStrategies => groups?.BtnMStrategies,
            AssistantStepTypes.ArenaPvp => menu?.GetArenaBtnPos,
            _ => null,
        } ?? default;
    }

    static Release_GeneralTeamMediator? Team => Screen<Release_GeneralTeamMediator>();
    static Release_GeneralInfoMediator? Info => Screen<Release_GeneralInfoMediator>();
    static Release_BuildingMediator? City => Screen<Release_BuildingMediator>();
    static Vector2? Instance(int entry) => Screen<Release_InstanceMediator>()?.GetTargetPos(entry);
    static Vector2? Lot(int building) => City?.GetBtnBuildingPos(building);
    static Vector2? Named(string path) => Release_GuideMgr.Find(path) is { } node ? Release_AssistantMgr.GetGoPos(node) : null;

    static Vector2? FirstMilitaryTask() => Screen<Release_MilitaryExploitsAlertMediator>()?.GetFirstMilitaryTitlePos() is not { } first ? Vector2.One
        : first == Vector2.One ? first : first + new Vector2(288, -10);

    static Vector2? Coordinate()
    {
        var engine = Release_AssistantMgr.g_Ins;
        return engine.curConfigVo?.GetDialogTipPos(engine.curAssistantStepIndex);
    }
}
