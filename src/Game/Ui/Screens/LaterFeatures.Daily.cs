/// <summary>Questions that wait for daily goals, achievements and sign-ins.</summary>
public static partial class LaterFeatures
{
    public static bool SignRedPoint => false;
    /// <summary>Some sign-in rewards double from a certain VIP level on.</summary>
    public static void UpdateVipSignIns() { }
    /// <summary>The questionnaire's state: 0 not begun, 2 sent, 3 rewarded.</summary>
    public static void UpdateQuestionnaire(int activity, int state) { }
}
