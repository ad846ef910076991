/// <summary>
/// What the screens ask of features that aren't there yet, each with the answer that holds until then. A feature that comes answers for
/// itself and takes its line away here.
/// </summary>
public static partial class LaterFeatures
{
    public static void ShowLaterPreview(Release_BaseMediator closed) { }

    /// <summary>Every role has the tutorial behind it.</summary>
    public static bool TutorialComplete => true;
    /// <summary>Leads a new player on.</summary>
    public static bool StartTutorial() => false;
    /// <summary>The game starts anew.</summary>
    public static void ForgetTutorial() { }
    /// <summary>Gives the pledges that have no goal yet their first one.</summary>
    public static void InitMilitaryPledges() { }

    // ---- activities, by id
    /// <summary>The kind of an activity that runs, or none.</summary>
    public static int? ActivityType(int id) => null;
    public static void UpdateActivityTasks(int id, List<Game.Activity.Release_TaskMessageVo> tasks) { }
    public static void UpdateActivityData(int id, string other) { }
    /// <summary>An operating activity gets its other data first, then its tasks.</summary>
    public static void UpdateOperatingActivity(int id, string other, List<Game.Activity.Release_TaskMessageVo> tasks) { }
    /// <summary>The fund's record follows the first of its tasks other than 4201.</summary>
    public static void RefreshGrowthFund() { }

    public static float ArenaSecondsLeft => 0;

    /// <summary>Names that lead to more than a screen's opening.</summary>
    public static bool Jump(string mediatorName) => false;

    // ---- what a battle asks
    /// <summary>The current battle of the campaign is a defence.</summary>
    public static bool DefendsInCampaign => false;
    /// <summary>The wall of an instance is the player's own.</summary>
    public static bool PlayerDefendsWall => DefendsInCampaign;

    // ---- the walkthroughs
    /// <summary>The player has done something that a walkthrough may wait for.</summary>
    public static void CheckAssistantStep(Game.Assistant.AssistantStepTypes step, float wait = 0.05f) { }
    /// <summary>The walkthrough that runs.</summary>
    public static int AssistantEvent => 0;
    /// <summary>Where a walkthrough points to reach a node.</summary>
    public static System.Numerics.Vector2 GetGoPos(Node node) =>
        UiRootMgr.g_Ins.v_GoAnchor?.ToLocal(node.Position) is { } place ? new(place.X, place.Y) : default;

    // ---- what follows a change of the role
    public static void UpdateActivities() { }
    public static void VipRose(int from, int to) { }
    public static void TutorialStep(int step) { }

    // ---- what is shown of other players
    public static void ShowGeneral(Game.Login.Release_GeneralDetailMessageVo? general) { }
    public static void ShowEquip(Game.Equip.Release_EquipMessageVo? equip) { }

    // ---- what follows a change of the local date
    public static void RenewMonthLogin() { }
    public static void ResetMilitaryPledge(int type) { }

    /// <summary>Asks the server to verify a purchase.</summary>
    public static void VerifyOrder(string orderId, string receipt) { }

    // ---- things gained
    public static void NewGeneral(int generalType) { }
    public static void ShowNewGenerals() { }
    /// <summary>The tiger tallies bought today, and what the next one costs.</summary>
    public static (int Bought, int Price) TigerTallies => default;

    // ---- records that come with resource bundles
    public static void UpdateGems(List<Game.Gem.Release_GemMessageVo> gems) { }
    public static void UpdateEquips(List<Game.Equip.Release_EquipMessageVo> equips) { }
    public static void UpdateSeals(List<Game.GrainPrinting.Release_GrainPrintingMessageVo> seals) { }

    // ---- what generals wear and are offered
    /// <summary>A piece of equipment that the role owns.</summary>
    public static Game.General.SuitPiece? GetEquip(long id) => null;
    /// <summary>Something unworn that is better than the piece worn in a slot, 0 for an empty one.</summary>
    public static bool HoldsBetterEquip(int slot, EArmyType army, long worn) => false;
    public static bool HoldsGemAbove(int gemId) => false;
    public static bool HasHandbookRedPoint => false;
    public static void UpdateRecruit(Game.General.Release_RecruitGeneralInfoMessageVo? recruit) { }

    // ---- what screens show of changed generals
    public static void ShowUpgrade(int generalType, bool success) { }
    public static void ShowGrant(Game.General.Release_GeneralMessageVo general) { }
    public static void RefreshTeamScreen() { }
    /// <summary>What came of an upgrade: its luck, and whether it brought a level.</summary>
    public static void ShowStrategics(int strategicsType, int luck, bool levelRose) { }
    public static void Achieve(Game.General.Release_FetterConfigVo bond) { }
    public static void ShowAchieved() { }

    /// <summary>Military exploits held, once the role has a record of them.</summary>
    public static int? Exploits => null;
    public static bool ExploitsFull() => false;

    public static void OpenPrivileges() => OpenScreen("Release_RechargeMediator");

    // ---- where items are spent
    public static void OpenGenerals() => OpenScreen("Release_GeneralTeamMediator");
    public static void OpenReinforcing() => OpenScreen("Release_EquipMediator");
    public static void OpenForging() => OpenScreen("Release_EquipMediator");
    public static void OpenSynthesis(int fragment) => OpenScreen("Release_GrainPrintLevyASynthesisMediator");

    // ---- the city
    /// <summary>Constructions wait for a tutorial that explains them.</summary>
    public static bool BuildingTimersRun => true;
    /// <summary>A tutorial step about building names the one building that may be begun.</summary>
    public static bool TutorialLetsBuild(int building) => true;
    /// <summary>The tutorial points at something, so the ground stays where it is.</summary>
    public static bool TutorialPoints => false;
    /// <summary>A walkthrough may lead to the granary and the silver vault.</summary>
    public static void CheckStoresGuide() { }
    public static void AideSays(string text) { }
    public static void StonesChanged() { }
}
