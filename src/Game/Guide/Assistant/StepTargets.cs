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
        return (int)step switch
        {
            1 => menu?.BtnWordPos, 2 => menu?.BtnBuildingPos, 3 => menu?.BtnBuildPos, 4 => bottom?.BtnInstancePos, 5 => Flat(bottom?.BtnSacrifice), 6 => Flat(bottom?.BtnStrategics),
            7 => Flat(bottom?.BtnEquip), 8 => bottom?.BtnGem, 9 => bottom?.BtnTavern, 10 => groups?.BtnMGeneral, 11 => menu?.expeditionView.BtnExpedition, 12 => menu?.BtnTaskPos,
            13 => Flat(menu?.BtnFiefPos), 15 => Instance(0), 16 => Screen<Release_AtkTaskMediator>()?.FirstAtkTaskPos, 18 => Screen<Release_WorldMapMediator>()?.BtnBackToBattlePos,
            19 => Screen<Release_BattleMediator>()?.BtnExpPos, 20 => Screen<Release_BattleMediator>()?.BtnMilPos, 21 => Instance(2), 22 => Instance(4), 23 => Instance(3), 24 => Instance(5),
            25 => groups is { } g ? Release_MenuMediator.Place(g.btn_guard) : null, 26 => Screen<Release_MilitaryExploitsMediator>()?.BtnMilitaryPos, 27 => FirstMilitaryTask(),
            28 => Screen<Release_MilitaryExploitsMediator>()?.ClaimCreditPos, 29 => Lot(5), 30 => Lot(1), 32 => Screen<Release_WorldMapMediator>()?.BtnIntegerRefreshPos,
            33 => Screen<Release_FiefBuildingMediator>()?.GetMaxStonePos(), 34 => Screen<Release_RecruitMediator>()?.BanquetPos, 35 => Team?.CbGeneralPos, 36 => Team?.CbTeamPos, 37 => Team?.GetFirstGeneralPos, 38 => Info?.CbUpGrade,
            39 => Team?.GetFirstLoyalPos, 40 => Team?.GetFirstGemPos, 41 => Info?.CbEquip, 43 => Screen<Release_EquipMediator>()?.CbCreatPos, 44 => Screen<Release_EquipMediator>()?.CbReinForce,
            45 => Screen<Release_EquipMediator>()?.CbStarUpPos, 46 => Lot(15), 47 => City?.GetBtnFastFunctionPos(18), 49 => Screen<Release_StrategicsMediator>()?.CbCavalry,
            50 => Screen<Release_AtkTaskMediator>()?.BtnSidePos, 51 => Screen<Release_AtkTaskMediator>()?.FirstSideTaskPos, 52 => Screen<Release_BuildingBuildMediator>()?.FirstUpBuildPos,
            53 => Screen<Release_FiefBuildingMediator>()?.BtnProductionPos, 54 => Screen<Release_FiefBuildingMediator>()?.BtnApplyFief, 55 => menu?.BtnActivity, 56 => Team?.GetGeneralFivePos,
            57 => Screen<Release_GeneralTeamChangeMediator>()?.BtnToTavern, 58 => Info?.CbLoyal, 59 => City?.GetBtnFastFunctionPos(9), 60 => Named("p_recruit_success/(Button)btn_show"), 61 => Info?.BtnGrant,
            62 => Team?.GetGeneralListFirstRed, 64 => Screen<Activity.Release_VitalityMediator>()?.HundredRewardPos, 65 => Screen<Release_SacrificeMediator>()?.GetTwoLevyPos(1),
            66 => Screen<Release_SacrificeMediator>()?.GetTwoLevyPos(2), 67 => Screen<Release_AtkTaskMediator>()?.BtnDefPos, 68 => Instance(1), 70 => bottom?.BtnGeneral,
            71 or 107 => groups?.BtnMFlagPos, 72 => groups?.BtnCountryWar, 74 => Screen<Release_AtkTaskMediator>()?.RebelPos, 76 or 78 => Lot(10), 77 or 79 => Lot(11),
            80 => Screen<Release_BuildingInfoMediator>()?.BtnClosePos, 82 => Screen<Release_MainMediator>()?.BtnSupply, 83 => Screen<Release_TownBattleResultMediator>()?.BtnSurePos,
            84 => Screen<Release_WorldMapMediator>()?.BtnAlliancePos, 85 => Screen<Release_MainMediator>()?.BtnArena, 88 => City?.GetBtnFastFunctionPos(10), 108 => City?.GetBtnFastFunctionPos(11),
            89 => Screen<Release_MainMediator>()?.BtnMilitaryPledgePos, 90 => menu?.BtnSevenDay, 91 => menu?.BtnAchievePos, 93 or 94 => Lot(12), 95 => Screen<Release_FlagMediator>()?.FlagXuanWuPos,
            96 => Screen<Release_FlagMediator>()?.BtnGetPos, 97 => Named("p_threekingdoms_war/(Button)btn_enter"), 98 => Screen<ThreeKindomsWar.Release_ThreeKindomsLevelMediator>()?.GoChapter1Pos,
            99 => Screen<ThreeKindomsWar.Release_ThreeKindomsLevelInfoMediator>()?.BtnRewardPos, 101 => Info?.CheckBoxFetter, 102 => Screen<Release_GrainPrintingMediator>()?.CheckBoxLevelUpPos,
            103 => Screen<Release_MainMediator>()?.BtnFriendsPos, 104 => Screen<Release_FriendMediator>()?.CheckBoxFriendsPos, 105 => Screen<Release_FriendMediator>()?.CheckBoxApplyPos,
            106 => bottom?.BtnGrainPrint, 109 => Screen<Release_EquipMediator>()?.BtnCreatePos, 111 => Team?.GetMaxFightGeneralPos, 112 => Info?.GetEquipWeaponPos,
            113 => Screen<Release_GeneralEquipInMediator>()?.FirstEquipPos, 114 => Screen<Release_EquipInfoMediator>()?.BtnUpGrade, 115 => Screen<Release_WorldMapMediator>()?.GetAChoseTownPos(),
            116 => Coordinate(), 118 => menu?.BtnAssistant, 119 => Screen<Release_AssistantMediator>()?.CBFunctionPos, 120 => Screen<Release_AssistantMediator>()?.CBOpenPos, 121 => groups?.BtnMStrategies, 130 => menu?.GetArenaBtnPos,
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
