/// <summary>Questions that wait for shops.</summary>
public static partial class LaterFeatures
{
    public static Game.MonthCard.Release_MonthCardMessageVo? MonthCard(int id) => null;
    public static void UpdateMonthCard(Game.MonthCard.Release_MonthCardMessageVo card) { }
    /// <summary>The questionnaire's state: 0 not begun, 2 sent, 3 rewarded.</summary>
    public static void UpdateQuestionnaire(int activity, int state) { }
    /// <summary>The fund's record follows the first of its tasks other than 4201.</summary>
    public static void RefreshGrowthFund() { }
    public static bool GrowthFundRedPoint => false;
    public static bool GrowthFundOtherRedPoint => false;
    public static bool MonthCardRedPoint => false;
    /// <summary>Shows a player who comes in what the shop would like to sell him.</summary>
    public static void OpenOffers() { }
}
