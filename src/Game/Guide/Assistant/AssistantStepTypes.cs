namespace Game.Assistant;

/// <summary>What a walkthrough can wait for; screens report each when the player has done it.</summary>
public enum AssistantStepTypes
{
    Word = 1, Build, OpenBuildingList, Instances, Levy, Strategies, Equip, Gem, Tavern, General, Expedition, CityWar, Fief, Dialog, UnifyingKyushu,
    CityWarFirstPos, CityInfoEntry, BackToWar, ExperienceFlag, MilitaryFlag, ExperienceCar, AttackArmy, StrikeArmyCity, GenaralWuLian, Guard, MilitaryTask,
    MilitaryTaskFirstPos, GainMerit, FarmlandOne, Marketone, Industry, Mine, MaxLevelMine, IngotRecruit, GeneralGeneral, GeneralTeam, GeneralFirst,
    GeneralAdvance, GeneralLoyal, GeneralTeamFirstGem, GeneralEquip, CityPos, Fogging, Strengthen, UpStars, ForgingWorkshop, GrandCouncilTactics, GrandCouncil,
    Rider, Border, BorderFirstPos, SuggestUpBuildFirstPos, Production, ApplyFief, Activity, GeneralTeamFivePos, GeneralEmptyGoTo, GeneralLoyalPage,
    TavernExtend, LookOverGeneral, BindStamp, FirstRedGeneral, TavernSign, ActivityHundredBox, LevySilver, LevyFood, DefendTab, ThreeKindom,
    SpreadGeneral = 70, ClickFlag, CountryWar, ClickRebel = 74, DialogWithGoBuilding, ClickGranary, ClickSilver, ClickGranaryR, ClickSilverR, CloseBuildInfo,
    DialogWithGoWorld, ClickFastBuBing, ClickFightOverSure, ClickAlliance, ClickArena, ClickFirstCanDispatch, ClickUseSkill, ClickBuildUpgrate, ClickMilitary,
    ClickSevenDaySign, ClickAchieve, ClickAchievePointAward, ClickPost, ClickPostR, ClickFlagFirst, ClickLeaveForReward, ClickThreeWarEnter, ClickPYZZS,
    ClickRewardInfo, DialogNext, ClickGeneralFetter, ClickWenYinUpgrade, ClickFriendsIcon, ClickFriendPage, ClickFriendApply, ClickWenYin, ClickFlagT,
    ClickBuildUpgrateSliver, ClickCreateWeapon, GoToWeaponList, ClickMaxFightGeneral, ClickGeneralEquip_Weapon, SelectFirstWeapon, WeaponInfo_Upgrade,
    ClickFiefChangeOrApply, DialogTip, ClickMenuAssistant = 118, ClickAssistantFunPage, ClickAssistantOpenPage, ClickMStrategies, ClickTavern, ClickHammer,
    ArenaPvp = 130, GeneralWithBond,
}
