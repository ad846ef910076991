using Game.Building;
using Game.Fight;
using Game.General;
using Game.Instance;
using static Game.Guide.EGuideStepType;

namespace Game.Guide;

/// <summary>What each kind of step does when it begins, and what shows that it is done.</summary>
public sealed partial class Release_GuideMgr
{
    const float ReliefHold = 3, GainsShow = 4;
    const string Counted = "fdc500";
    static readonly int[] s_defenders = [2030100, 2050100];

    double holdsUntil;

    static BattleMgr Battle => BattleMgr.g_Ins;
    static bool InLoadedBattle => Battle.curSceneId != 0 && Battle.isLoadBattleSceneComplete;
    static int Leaders => Role is { } role ? Battlefield.Ins.GetPlayerLeaderListByRoleId(role.roleid).Count : 0;
    static Release_BuildingMediator? City => Screen<Release_BuildingMediator>();

    /// <summary>True when the step's own panel is to be shown now.</summary>
    bool EnterStep(Release_GuideConfigVo row, bool first)
    {
        switch (row.eGuideStepType)
        {
            case Battle_AutoCreate:
                // The story, or the login, gives way to the loading screen at once, not to the dark.
                Screen<Release_ProgressMediator>()?.StartProgress(Release_Language.PreloadFight, null);
                SendGuildOpt(EGuideOptType.CreateBattleScene, GameUtil.IntParse(row.GetSpDetails1(Camp)));
                return true;
            case Battle_Refresh: Look(row.monsterRefreshPoint, true, () => SendGuildOpt(EGuideOptType.OnlySave)); return true;
            case Battle_CheckFriendCount or Battle_KillTask or Battle_CheckWallHp or NormalSave:
                SendGuildOpt(EGuideOptType.OnlySave);
                return true;
            case Battle_Award: ShowBattleAward(row); return true;
            case Battle_PrepareCharge: After(1, () => Say(row)); return false;
            case Building_Build or Building_Upgrade or Building_SpeedUp or Building_Collect or Building_Check_Mediator_Open:
                Overlay?.Wait(true);
                City?.FocusPosition(GameUtil.IntParse(row.details4), () => { if (CurGuideConfigVo == row) ShowGuidePanel(); }, true);
                return false;
            case Task_Award: After(1, () => SendGuildOpt(EGuideOptType.Award)); return true;
            case General_Award:
                Screen<Release_TipMediator>()?.HoldItems(1); // what he has just gained would rise across the general's face
                SendGuildOpt(EGuideOptType.Award);
                return true;
            case Direct_Mediator_Open: Screen(row)?.Open(); return true;
            case Cloud_Appear: Clouds?.CloudAppear(static () => Release_BattleData.Ins.SendPlayerLeaveSceneReq(0), !first); return true;
            case Cloud_Disappear:
                Clouds?.CloudDisappear(() =>
                {
                    Clouds.Close();
                    City?.TweenScale(GameUtil.IntParse(row.details4));
                }, !first);
                return true;
            case Fog_Disappear: Log.Info("==== !!!!!!!!!Fog_Disappear  "); return true;
            case CityWar_Guide:
                Say(row);
                Overlay?.ShowButtonOnDialog();
                return false;
            case Refresh_ReliefTroops: SendGuildOpt(EGuideOptType.RefreshReliefTroops); return true;
            case Defend_Troops: SendGuildOpt(EGuideOptType.DefendTroops); return true;
            case Frineds_Troops: SendGuildOpt(EGuideOptType.FrinedsTroops); return true;
            case EnemyRetreat: SendGuildOpt(EGuideOptType.EnemyRetreat); return true;
            case CancelPause:
                SendGuildOpt(EGuideOptType.OnlySave);
                if (row.details1 == "" || Role is not { } role || role.level < GameUtil.IntParse(row.details1)) return true;
                CurGuideStep = row.skip;
                ProcessStep(false);
                return false;
            case GuideEndAward: Screen<Release_GuideEndMediator>()?.ShowGuideEndRewards(); return true;
        }
        return EnterSpecialStep(first);
    }

    static int Camp => Role?.camp ?? 0;
    static Release_CloudMediator? Clouds => Screen<Release_CloudMediator>();

    /// <summary>Steps of no kind of their own that do something all the same.</summary>
    bool EnterSpecialStep(bool first)
    {
        switch (SpecialStep)
        {
            case EGuideSpecialStep.Battle_Help_2001180 or EGuideSpecialStep.Battle_Help_2001250: BattleScreen?.UpdateBattleTeam(); break;
            case EGuideSpecialStep.Before_OpenCampSelect_2002030 when Camp != 0: // chosen, but he hasn't heard that the step is done
                NextStep();
                return false;
            case EGuideSpecialStep.Before_OpenCampSelect_2002030:
                Overlay?.Wait(true);
                After(first ? 0 : GainsShow, ChooseCamp); // what the first victory has earned is seen on the field
                return false;
            case EGuideSpecialStep.TownWarReward_Tip_2002070:
                foreach (var screen in (ReadOnlySpan<string>)[
                    "Release_GuideMediator", "Release_TipMediator", "Release_MenuMediator",
                    "Release_MainMediator", "Release_MilitaryExploitsMediator", "Release_CurrencyMediator"])
                {
                    MediatorMgr.g_Ins.GetBaseMediator(screen)?.Close();
                }
                EventMgr.g_Ins.RefreshGlobal(EventID.E_WORLD_HIDE_BTN_CONTAIN);
                return false;
            case EGuideSpecialStep.OpenGuideEndReward_9000008: Screen<Release_GuideEndMediator>()?.Open(); break;
        }
        return true;
    }

    void ChooseCamp()
    {
        Screen<Release_CampSelectMediator>()?.Open();
        MediatorMgr.g_Ins.GetBaseMediator("Release_CurrencyMediator")?.Close();
        ShowGuidePanel();
    }

    static void ShowBattleAward(Release_GuideConfigVo row)
    {
        var data = Release_InstanceData.Ins;
        data.isWin = true;
        data.itemRewardList = [.. RewardsOf(row).Select(static r => new Item.Release_ShowItemMessageVo { itemId = r.Id, itemNum = r.Count })];
        Screen<Release_InstanceBattleResultMediator>()?.OpenUIByBattleType((int)ESceneType.instance);
    }

    /// <summary>What a step promises.</summary>
    public static IEnumerable<(int Id, int Count)> RewardsOf(Release_GuideConfigVo row) => Cells.Amounts(row.reward);

    // ---- done? ------------------------------------------------------------------------------------------------

    /// <summary>Steps that end when the game shows that they are done, not when the realm has confirmed a request.</summary>
    static bool NeedCheckComplete(Release_GuideConfigVo row) => row.eGuideStepType
        is Battle_CheckEnemyCount or Battle_CheckFriendCount or Battle_Bag_Open or Battle_Bag_Close or Battle_KillTask or Battle_CheckWallHp
        or Building_SpeedUp or Building_Check_Mediator_Open or Check_Mediator_Open or Check_Mediator_Close or Select_Checkbox or GeneralInfo_Change
        or Check_Arena_Success or Check_Three_Success or Cloud_Appear or Cloud_Disappear or Check_TroopsCount or Check_Upgrade or Defend_Troops
        or Dispatch_Task or Click_KS or Check_MeritComplete or Check_CityHP or NormalSave or CheckReliefCount;

    /// <summary>A look at the game itself, every frame.</summary>
    public bool CheckStepComplete()
    {
        if (CurGuideConfigVo is not { } row) return false;
        var field = Battlefield.Ins;
        switch (row.eGuideStepType)
        {
            case Battle_CheckEnemyCount:
                return InLoadedBattle && Number(row.details2, "剩余敌人个数未配置（details2）：") is { } most && field.GetEnemyCreatureList().Count <= most;
            case Battle_CheckFriendCount:
                return InLoadedBattle && Number(row.details3, "剩余友方个数未配置（details3）：") is { } friends && field.GetFriendCreatureList().Count <= friends;
            case Battle_PrepareCharge:
                foreach (var enemy in field.GetEnemyCreatureList()) enemy.creatureInfo.ShowSpeak(Text(781), 1);
                return false;
            case Battle_Bag_Open: return BattleScreen is { ItemsShown: true };
            case Battle_Bag_Close: return BattleScreen is { ItemsShown: false };
            case Battle_KillTask:
                return InLoadedBattle && Progress(row, total => total - field.GetEnemyCreatureList().Count, field.GetEnemyCreatureList().Count == 0);
            case Battle_CheckWallHp: return InLoadedBattle && Battle.defCityWall is { Hp: < 1 };
            case Building_Build or Building_SpeedUp:
                return Number(row.details2, "建筑等级未配置：") is { } building
                    && Release_BuildingData.Ins.GetBuildingLevel(building) >= GameUtil.IntParse(row.details3);
            case Building_Check_Mediator_Open or Check_Mediator_Open: return Screen(row) is { } opened && IsShown(opened);
            case Check_Mediator_Close: return Screen(row) is { } closed && !closed.isOpen && !IsShown(closed);
            case Select_Checkbox:
                return Screen(row) is { } screen && screen.mRelease_Panel?.GetCom(row.componentName) is Release_Checkbox { IsChecked: true };
            case GeneralInfo_Change:
                return Screen<Release_GeneralInfoMediator>() is { IsOpen: true } info
                    && info.GetCurGeneralType() == Number(row.details2, "武将 Type 未配置（details2）：");
            case Check_Arena_Success:
                return Battle.curSceneId == 0 && Role is { } fighter && fighter.lastUnlockMainTaskId >= GameUtil.IntParse(row.details1);
            case Check_Three_Success:
                if (Battle.curSceneId != 0) return false;
                var won = ThreeKindomsWar.Release_ThreeKindomsWarData.Ins.curLastUnlockDupWarInfoVo.lastUnlockMainTaskId1;
                return won >= GameUtil.IntParse(row.details1);
            case Cloud_Appear: return Clouds is { IsOpen: true } appearing && appearing.IsTweenComplete();
            case Cloud_Disappear: return Clouds is { IsOpen: false } gone && gone.IsTweenComplete();
            case Check_TroopsCount: return InLoadedBattle && Leaders <= GameUtil.IntParse(row.details1);
            case Check_Upgrade: return Role is { } role && role.level >= GameUtil.IntParse(row.details1);
            case Defend_Troops:
                return InLoadedBattle && Number(row.details1, "剩余敌人个数未配置（details1）：") is { } defenders && field.GetCreatureCount(s_defenders) >= defenders;
            case Dispatch_Task: return InLoadedBattle && Progress(row, static _ => Leaders, Leaders >= GameUtil.IntParse(row.taskProgress));
            case Click_KS: return Screen<Military.Release_MilitaryExploitsAlertMediator>()?.IsKSComplete() == true;
            case Check_MeritComplete: return Release_BattleData.Ins.IsMeritComplete();
            case Check_CityHP: return (Battle.defCityWall?.Hp ?? 0) <= GameUtil.IntParse(row.details1);
            case CheckReliefCount:
                return FrameClock.Current.GameTime >= holdsUntil && InLoadedBattle
                    && Number(row.details1, "剩余敌人个数未配置（details1）：") is { } relief && field.GetRefiefCount().Count <= relief;
            default: return false;
        }
    }

    int? Number(string parameter, string missing)
    {
        if (parameter != "") return GameUtil.IntParse(parameter);
        Log.Error(missing + curGuideStep);
        return null;
    }

    /// <summary>Shows how far the player has come, unless he is done.</summary>
    static bool Progress(Release_GuideConfigVo row, Func<int, int> count, bool done)
    {
        if (done) return true;
        var total = GameUtil.IntParse(row.taskProgress);
        Overlay?.TaskGuide(row.taskName, $"{Release_Const.GetColorString($"{count(total)}", Counted)}/{total}");
        return false;
    }

    static Release_BaseMediator? Screen(Release_GuideConfigVo row)
    {
        if (row.mediatorName == "") Log.Error("界面名称未配置：" + row.id);
        else if (MediatorMgr.g_Ins.GetBaseMediator(row.GetMediatorName()) is { } screen) return screen;
        else Log.Error($"界面名称配置错误：{row.id}    {row.GetMediatorName()}");
        return null;
    }

    static bool IsShown(Release_BaseMediator screen) => screen is Military.Release_MilitaryExploitsMediator exploits ? exploits.IsPanelOpen() : screen.IsOpen;
}
