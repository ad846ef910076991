/// <summary>Questions that wait for daily goals, achievements and sign-ins.</summary>
public static partial class LaterFeatures
{
    public static bool SignRedPoint => false;
    public static bool AchieveRedPoint => false;
    public static bool MonthLoginRedPoint => false;
    public static void RenewMonthLogin() { }
    /// <summary>Modules that the realm has closed: 1 monthly sign-in, 2 the second first recharge, 3 the second growth fund.</summary>
    public static List<int> ClosedModules => [];
    public static void Achieve(Game.General.Release_FetterConfigVo bond) { }
    public static void ShowAchieved() { }
    /// <summary>Some sign-in rewards double from a certain VIP level on.</summary>
    public static void UpdateVipSignIns() { }
    /// <summary>The questionnaire's state: 0 not begun, 2 sent, 3 rewarded.</summary>
    public static void UpdateQuestionnaire(int activity, int state) { }
}
