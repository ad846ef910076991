using Game.Building;
using Game.Fight;
using Game.General;
using Game.Guide;
using Game.World;

namespace Game.Assistant;

/// <summary>
/// Walkthroughs that nobody asked for: when a store runs full, troops are on their way for the first time, a first siege is won,
/// or a lord learns slowly.
/// </summary>
public sealed class BTriggerGuideMgr
{
    const int BuildGranary = 66, FirstSupply = 67, FirstVictory = 68, Challenges = 69, EnlargeGranary = 72, BuildVault = 83, EnlargeVault = 84;

    public static readonly BTriggerGuideMgr Ins = new();

    bool done_arena_guide, done_build_upgrade;
    /// <summary>The walkthroughs to new stores that the player has seen since he logged in.</summary>
    readonly HashSet<int> done_build = [];
    /// <summary>The finger over the generals was shown since the player logged in.</summary>
    public bool done_dispatch_guide;

    static Release_RoleMessageVo? Learner => AppSetting.v_Unguided ? null : Role;
    static CurConfigManager Levels => CurConfigManager.g_Ins;
    static bool Start(int guide, int eventId = 0) => Release_AssistantMgr.g_Ins.Start(eventId, guide, false);

    public void Reset()
    {
        done_arena_guide = done_build_upgrade = done_dispatch_guide = false;
        done_build.Clear();
    }

    static float FoodFill(Release_RoleMessageVo role) => role.grain_capacity > 0 ? (float)role.food / role.grain_capacity : 0;
    static float CoinFill(Release_RoleMessageVo role) => role.silver_capacity > 0 ? (float)role.coin / role.silver_capacity : 0;

    /// <summary>Asked for as long as the player looks at his city, so that the finger comes as soon as it is due.</summary>
    public void CheckStores()
    {
        CheckGKAndLCGuide();
        CheckGKAndLCUpdadeGuide();
    }

    /// <summary>Or the finger would lead to a question for silver, and not come again once there is some.</summary>
    static bool CanPay(EBuildingType type) => Release_BuildingData.Ins.GetBuilding((int)type)?.nextSubConfigVo is { } next
        && Release_BuildingMediator.Price(next) is var (item, count) && Item.Release_ItemManager.g_Ins.GetItemNum(item) >= count;

    static bool CanBuild(EBuildingType type) =>
        Release_BuildingData.Ins.GetBuilding((int)type)?.GetBuildingState() == EBuildingUIState.canBuild && CanPay(type);

    /// <summary>A store is nearly full, and a building for more could be begun.</summary>
    public void CheckGKAndLCGuide()
    {
        if (Learner is not { } role || Levels.GKAndLCBuildGuideParams is not [var level, var percent, ..] || role.level < level) return;
        if (Math.Max(FoodFill(role), CoinFill(role)) < percent / 100f) return;
        if (Release_BuildingData.Ins.AreBuildersBusy) return;
        var guide = CanBuild(EBuildingType.warehouse_food) ? BuildGranary : CanBuild(EBuildingType.warehouse_money) ? BuildVault : 0;
        if (guide != 0 && !done_build.Contains(guide) && Start(guide)) done_build.Add(guide);
    }

    /// <summary>Something to settle at a building lies over its hammer.</summary>
    static bool CanEnlarge(EBuildingType type) => Release_BuildingData.Ins.GetBuilding((int)type)?.CanLevelUp() == true
        && !Release_BuildingData.Ins.IsBuildingContainBuildEvent((int)type) && CanPay(type);

    /// <summary>A store is nearly full, and its building could be larger.</summary>
    public void CheckGKAndLCUpdadeGuide()
    {
        if (done_build_upgrade || Learner is not { } role) return;
        if (Levels.GKAndLCUpdadeGuideParams is not [var first, var last, var percent, ..] || role.level < first || role.level > last) return;
        var city = Release_BuildingData.Ins;
        var (granary, vault) = (city.GetBuildingLevel((int)EBuildingType.warehouse_food), city.GetBuildingLevel((int)EBuildingType.warehouse_money));
        if (city.AreBuildersBusy || granary == 0 || vault == 0 || granary >= role.level || vault >= role.level) return;
        var full = percent / 100f;
        if (FoodFill(role) >= full && CanEnlarge(EBuildingType.warehouse_food)) done_build_upgrade = Start(EnlargeGranary);
        else if (CoinFill(role) >= full && CanEnlarge(EBuildingType.warehouse_money)) done_build_upgrade = Start(EnlargeVault);
    }

    /// <summary>Asked for as long as he waits for fresh troops: they set out when his fight is decided, and its result is about to cover their sign.</summary>
    public void CheckBuBingGuide()
    {
        const int ToRead = 5;
        var marks = Release_LocalDataMgr.g_Ins;
        if (Release_GeneralData.Ins.supplyMessageVo is not { AllLeft: > ToRead } || Learner == null) return;
        if (!Release_GuideMgr.Ins.isGuideComplete || marks.IsDoneFirstBuBingState()) return;
        if (General.Release_ComponentGeneralSupplyView.FreeSecondsLeft <= ToRead) return; // nobody is led to pay for it
        if (BattleMgr.g_Ins.battleSceneId != 0 || !MediatorMgr.g_Ins.IsViewClear) return;
        if (Start(FirstSupply, Release_AssistantMgr.BuBing)) marks.RecordFirstBuBingState();
    }

    public void CheckSmallMapGuide()
    {
        var marks = Release_LocalDataMgr.g_Ins;
        if (Learner == null || !Release_GuideMgr.Ins.isGuideComplete || marks.IsDoneFirstWinCityWar()) return;
        var knows = Release_GeneralData.Ins.GetGeneralList().Exists(static general => general.id % 100 > 0); // he has advanced one already
        if (knows || Start(FirstVictory)) marks.RecordFirstWinCityWar();
    }

    /// <summary>Somebody who learns slowly is shown the challenges that change it.</summary>
    public void CheckArenaGuide()
    {
        if (done_arena_guide || Release_AssistantMgr.g_Ins.curConfigVo != null || Learner is not { } role) return;
        if (Levels.ArenaGuideParams is not [var first, var last, var percent, ..]) return;
        if (role.level < first || role.level > last || role.expRate * 100 > percent) return;
        if (BattleMgr.g_Ins.curSceneId != 0) return; // no challenge takes him while his troops fight elsewhere
        if (Screen<Release_AtkTaskMediator>() is not { IsOpen: true } tasks) return; // he was quicker, and is off to a battle
        tasks.Close();
        done_arena_guide = Start(Challenges);
    }
}
