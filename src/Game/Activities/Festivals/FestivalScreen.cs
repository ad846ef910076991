using Game.World;

namespace Game.Activity;

/// <summary>A game or shop of a few days: its name, how long it still runs, how many free things are left, and what costs gold.</summary>
public abstract class FestivalScreen : Release_BaseMediator
{
    /// <summary>Longer than this nobody counts.</summary>
    const int LongestCount = 10 * 24 * 3600;

    public InsideActVo? curActVo;

    protected Release_Label lbl_time = null!, lbl_countDown = null!;

    protected abstract ActivityType Kind { get; }
    protected virtual float CountsEvery => 0.5f;

    /// <summary>The row for the player's level, where the activity runs and has one.</summary>
    protected Release_Act_insideMessageVo? Row => curActVo?.messageVo.curActInsideMessageVo is { id: not 0 } row ? row : null;

    protected void FindActivity() => curActVo = Release_InsideActivityData.Ins.GetActivityByActType(Kind);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        lbl_time.SetActive(false);
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => CountTimeCallBack(), CountsEvery);
    protected override void Destory() => curActVo = null;

    protected void CountTimeCallBack()
    {
        if (!IsOpen || curActVo == null) return;
        var left = (int)Release_WorldData.Ins.GetDeltaTime(curActVo.messageVo.stopTime);
        lbl_time.SetActive(left is > 0 and <= LongestCount);
        if (left is > 0 and <= LongestCount) lbl_countDown.Text = GameUtil.GetTimeStringWithDay(left);
    }

    /// <summary>How many free things there are at most, how many are left, and the deeds that earn them.</summary>
    protected (int Most, float Left, string Text) Allowance()
    {
        var most = Cells.Ints(Row?.limit ?? "", '|') is [_, var number, ..] ? number : 0;
        var left = Math.Max(0, most - (curActVo?.tasks is [var first, ..] ? first.receiveProgress : 0));
        if (curActVo == null) return (most, left, "");
        var text = Release_Language.AddLineBreak(Release_InsideActivityData.Ins.GetDesString(curActVo.actId));
        return (most, left, text.Replace("%s2", $"{left}"));
    }

    /// <summary>
    /// Asks before gold is spent, and shows the way to more when it doesn't suffice. Midnight may end what is sold, or change its price, and then
    /// the question goes.
    /// </summary>
    internal static void SpendGold(int activityId, Func<int> price, string content, Action enough, int title = 1116)
    {
        var asked = price();
        MediatorMgr.g_Ins.AskWhile(() => Release_ActivityData.Ins.get(activityId) != null && price() == asked, () =>
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(enough, Release_Const.ITEM_GOLD, asked, true, content, Text(title), consumeTipId: 1));
    }

    /// <summary>The question of the table "tips", with the price in it.</summary>
    internal static string Question(int row, int price)
    {
        if (Row<Release_TipsConfigVo>(row) is { } tip) return tip.textChinese.Replace("%s", price.ToString());
        Log.Error($"tips.csv中缺少id为{row}的项");
        return "";
    }
}
