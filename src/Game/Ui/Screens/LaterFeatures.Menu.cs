using Game.Assistant;

/// <summary>
/// What the main screen asks. Most of it are red points: a feature that comes answers in the view that asks, and calls the view's refresh
/// when its answer changes.
/// </summary>
public static partial class LaterFeatures
{
    /// <summary>Opens a screen from the main screen, or says that it isn't there yet.</summary>
    public static void OpenScreen(string name)
    {
        if (MediatorMgr.g_Ins.GetBaseMediator(name) is { } screen) screen.Open();
        else MediatorMgr.g_Ins.OpenTipsMediator(412);
    }

    public static bool IsScreenOpen(string name) => MediatorMgr.g_Ins.GetBaseMediator(name) is { IsOpen: true };

    public static void OpenCity()
    {
        if (MediatorMgr.g_Ins.GetBaseMediator("Release_BuildingMediator") != null) MediatorMgr.g_Ins.OpenBuilding();
        else MediatorMgr.g_Ins.OpenTipsMediator(412);
    }

    // ---- screens that open at a certain page
    public static void OpenRank() => OpenScreen("Release_RankMediator");
    public static void OpenPledges() => OpenScreen("Release_MilitaryPledgeMediator");
    public static void OpenTavern() => OpenScreen("Release_RecruitMediator");
    /// <summary>The team itself, or the list of all generals.</summary>
    public static void OpenGeneralTeam(bool showTeam) => OpenScreen("Release_GeneralTeamMediator");
    /// <summary>0 forging, 1 reinforcing, 2 stars.</summary>
    public static void OpenEquip(int page) => OpenScreen("Release_EquipMediator");
    public static void OpenAssistant(bool openDays) => OpenScreen("Release_AssistantMediator");
    public static void OpenInsideActivity(string screen, string function) => OpenScreen(screen);

    // ---- red points of the main screen's buttons
    public static bool EmailRedPoint => false;
    public static bool FriendsRedPoint => false;
    public static bool PledgeRedPoint => false;
    public static bool TavernRedPoint => false;
    public static bool GemRedPoint => false;
    public static bool EquipRedPoint => false;
    public static bool FlagRedPoint(int item) => false;
    /// <summary>0 is about the seals themselves, 1 about the wheels that hold them.</summary>
    public static bool SealRedPoint(int type) => false;
    public static (bool Common, bool Advanced) AppraisalRedPoints => default;
    /// <summary>An instance can be entered for nothing, or a chest of the arena waits.</summary>
    public static bool InstanceRedPoint => false;
    public static bool AideRedPoint => false;
    public static bool SalaryWaits => false;
    public static bool AchieveRedPoint => false;
    public static bool GuardRedPoint => false;
    public static bool ConquerRedPoint => false;
    public static bool SignRedPoint => false;
    public static bool VitalityRedPoint(int task) => false;
    public static bool WarBookRedPoint => false;
    public static bool GemTroopsRedPoint => false;
    public static bool ActivityRedPoint => false;
    public static bool FirstRechargeOtherRedPoint => false;
    public static bool SevenDayRedPoint => false;
    public static bool GrowthFundRedPoint => false;
    public static bool GrowthFundOtherRedPoint => false;
    public static bool ArmyFlagRedPoint => false;
    public static bool MonthCardRedPoint => false;
    public static bool MonthLoginRedPoint => false;
    public static bool CentralPlainsRedPoint => false;
    public static bool SilverTurntableRedPoint => false;

    // ---- activities
    /// <summary>Shows or hides the button of an activity; true when that changed what is seen.</summary>
    public static bool ShowActivityButton(int activityType, Release_Button button)
    {
        var shown = button.GetActive();
        button.SetActive(false);
        return shown;
    }
    /// <summary>All running activities; the menu looks at its buttons once for each.</summary>
    public static int ActivityCount => 0;
    /// <summary>Modules that the realm has closed: 1 monthly sign-in, 2 the second first recharge, 3 the second growth fund.</summary>
    public static List<int> ClosedModules => [];
    public static bool HasFirstRechargeOther => false;
    /// <summary>What an activity multiplies the next reward by.</summary>
    public static float InstanceMultiplier(int instanceType) => 1;
    public static float ExpeditionMultiplier => 1;

    /// <summary>The parameters of an activity that doubles something, while it runs.</summary>
    public static (List<int> Param1, string Param2)? DoubleActivity(int type) => null;
    public static int ChangedDoubleActivity => 0;

    // ---- what moves with the clock
    /// <summary>Tiger tallies come back with time, reckoned from the record of those that are held.</summary>
    public static void StartTigerTallies() { }
    /// <summary>Steps of features that go on while their screens are closed: tallies and flags.</summary>
    public static void MenuTick() { }
    public static Game.Expedition.Release_ExpedInfoMessageVo? Expedition => null;
    /// <summary>Today's experience of a flag that grows by itself.</summary>
    public static (bool IsOpen, int Today, int Cap)? FlagGain(int flag) => null;
    public static void FlagTipShown() { }

    // ---- the tutorial and the walkthroughs
    public static bool TutorialBattleComplete => true;
    public static void CheckArenaGuide() { }
    /// <summary>A walkthrough points at something.</summary>
    public static bool WalkthroughRuns => false;
    /// <summary>Tells of what the role's new level opens. True when it does: then the feature's button lights up once its icon has flown there.</summary>
    public static bool CheckSystemOpen() => false;
    /// <summary>The button that the icon of a newly opened feature flew to.</summary>
    public static string UnlockedButton => "";

    // ---- the player panel's notices
    /// <summary>The button of troops on their way; it calls back when it comes or goes.</summary>
    public static Release_BaseComponentView? AddSupply(Release_Grid grid, Action changed) => null;
    public static void ShowSupply(Release_BaseComponentView? supply, bool open) { }
    /// <summary>A feature that was opened while neither map nor city was to be seen.</summary>
    public static Release_BaseComponentView? AddNewSystem(Release_Grid grid, Release_SystemOpenConfigVo row) => null;
    public static Game.MonthCard.Release_MonthCardMessageVo? MonthCard(int id) => null;
    public static void UpdateMonthCard(Game.MonthCard.Release_MonthCardMessageVo card) { }

    // ---- the corner of chat and mail
    public static bool HasUnfinishedPledge => false;
    /// <summary>Adds the most pressing pledges to a list; returns how many.</summary>
    public static int ShowPledges(Release_ScrollPanel list) => 0;
    /// <summary>Friends who ask for help, with the time at which they began to.</summary>
    public static List<(long Friend, DateTime Start)> HelpRequests => [];
    public static void DropHelpRequest(long friend) { }
}
