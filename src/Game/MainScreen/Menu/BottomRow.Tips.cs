using Game.Assistant;
using Game.Flag;

namespace Game.Else;

/// <summary>What the row says by itself: how the flags grow, and the assistant's advice.</summary>
public sealed partial class MenuBottomView
{
    const int Advice = 116, FirstAdvice = 117;

    static readonly int[] s_tipFlags = [704, 705];

    Release_Sprite sp_flag_tips = null!;
    Release_Grid grid_flag_tip = null!;
    Release_Label lbl_tips = null!;

    readonly Dictionary<int, Release_ComponentFlagTipItem> dicFlagTipItem = [];
    bool isFirstTimeShowTips = true, isInit, isStart;
    int flagCycle, adviceRest;
    float flagsLeft, adviceLeft; // seconds for which they are still to be seen

    /// <summary>Called each second. What was said waits below a window until it can be read.</summary>
    public void CountTips()
    {
        if (!MediatorMgr.g_Ins.IsViewClear) return;
        if (flagsLeft > 0 && (flagsLeft -= BTimerMgr.Passed) <= 0)
        {
            sp_flag_tips.SetActive(false);
            flagCycle = BTimerMgr.Ins.AddTimer(_ =>
            {
                flagCycle = 0;
                StartFlagTipShow();
            }, Levels.FlagTipsHideInterval);
        }
        if (adviceLeft > 0 && (adviceLeft -= BTimerMgr.Passed) <= 0) RefreshAssistantBubbleTipShow(isStart);
    }

    // ---- flags ------------------------------------------------------------------------------------------------

    void InitFlagTip()
    {
        dicFlagTipItem.Clear();
        grid_flag_tip.ClearItem();
        foreach (var flag in s_tipFlags)
            if (grid_flag_tip.AddItem<Release_ComponentFlagTipItem>() is { } item) dicFlagTipItem[flag] = item;
        sp_flag_tips.SetActive(false);
        grid_flag_tip.Reposition();
        isInit = true;
    }

    public void RefreshFlagTip()
    {
        if (!sp_flag_tips.GetActive()) return;
        foreach (var (flag, item) in dicFlagTipItem)
        {
            item.RefreshUI(flag);
            var own = Release_FlagData.Ins.GetFlagVo(flag) is { isOpen: true } open ? open : null;
            item.lbl_name.SetActive(own != null);
            item.lbl_unopen.SetActive(own == null);
            item.lbl_progress.SetActive(own is { DayCap: > 0 });
            item.reward_hp.SetActive(own != null);
            if (own == null) continue;
            if (own.DayCap == 0) item.lbl_name.Text = Text(359);
            item.reward_hp.SetValue(own.DayCap > 0 ? (float)own.DayExp / own.DayCap : 1);
            item.lbl_progress.Text = $"{own.DayExp}/{own.DayCap}";
        }
        grid_flag_tip.Reposition();
    }

    /// <summary>Shows the bubble for a while and again after a longer one, as long as a flag can grow. A cycle that runs is left alone.</summary>
    public void StartFlagTipShow()
    {
        if (!isInit || flagCycle != 0 || flagsLeft > 0) return;
        var flags = s_tipFlags.Select(Release_FlagData.Ins.GetFlagVo).OfType<Release_FlagVo>().ToList();
        var closed = flags.TrueForAll(static f => !f.isOpen);
        var grown = flags.TrueForAll(static f => f.isOpen && f.DayExp >= f.DayCap);
        if (flags.Count == 0 || flags.Count == s_tipFlags.Length && (closed || grown))
        {
            sp_flag_tips.SetActive(false);
            return;
        }
        Release_FlagData.Ins.isFirstFlagTipShow = true;
        sp_flag_tips.SetActive(true);
        RefreshFlagTip();
        flagsLeft = Levels.FlagTipsKeepInterval;
    }

    // ---- the assistant ----------------------------------------------------------------------------------------

    public void StartShowAssistantTips()
    {
        var id = Role?.level < Levels.TaskOpenPlayerLevel ? FirstAdvice : Advice;
        if (Row<Release_TipsConfigVo>(id) is not { } vo) Log.Error("vo == null id " + id);
        else if (vo.txt.Length == 0) Log.Error("vo.txt == null id " + id);
        else Release_AssistantBubbleData.Ins.UpdateBubble(vo.txt[RandomUtil.RandomInt(vo.txt.Length)], true);
    }

    public void UpdateBubble(bool start)
    {
        if (adviceLeft <= 0) RefreshAssistantBubbleTipShow(start);
    }

    void RefreshAssistantBubbleTipShow(bool start)
    {
        var texts = Release_AssistantBubbleData.Ins;
        if (Release_AssistantMgr.g_Ins.curConfigVo != null || texts.GetBubbleStr() is not { } text) // beside the pointing finger he is silent
        {
            HideAssistantBubbleTip();
            return;
        }
        lbl_tips.SetActive(true);
        lbl_tips.Text = text;
        texts.DeleteBubble();
        (isStart, adviceLeft) = (start, Levels.AssistantTipsSingle);
    }

    /// <summary>Whoever spoke last, the assistant has more to say after a rest, and soon what he has only just begun to say.</summary>
    public void HideAssistantBubbleTip()
    {
        var texts = Release_AssistantBubbleData.Ins;
        lbl_tips.SetActive(false);
        if (adviceLeft > Levels.AssistantTipsSingle / 2f) texts.bubbleList.Insert(0, lbl_tips.Text);
        adviceLeft = 0;
        if (isFirstTimeShowTips || adviceRest != 0) return;
        adviceRest = BTimerMgr.Ins.AddTimer(_ =>
        {
            adviceRest = 0;
            if (texts.GetBubbleStr() == null) StartShowAssistantTips();
            else UpdateBubble(isStart);
        }, texts.GetBubbleStr() == null ? Levels.AssistantTipsInterval : Levels.AssistantTipsSingle);
    }
}
