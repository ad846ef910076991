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
    readonly HashSet<string> said = [];
    bool isFirstTimeShowTips = true, isInit;
    int flagCycle, adviceRest;
    float flagsLeft, adviceLeft, silence; // seconds for which the flags and his words are still to be seen, and for which he waits before the next

    static bool IsFingerPointing => Release_AssistantMgr.g_Ins.curConfigVo != null;
    static bool IsSeen => Menu.IsOpen && MediatorMgr.g_Ins.IsViewClear;
    bool IsRead => adviceLeft <= Levels.AssistantTipsSingle / 2f;

    /// <summary>What is told here waits below a window until it can be read.</summary>
    void CountTips()
    {
        if (IsFingerPointing) silence = Levels.AssistantTipsSingle; // one walkthrough may follow the other
        if (!IsSeen)
        {
            if (IsRead && lbl_tips.GetActive()) HideAssistantBubbleTip(); // it would come back after every window
            return;
        }
        if (flagsLeft > 0 && (flagsLeft -= BTimerMgr.Passed) <= 0)
        {
            sp_flag_tips.SetActive(false);
            flagCycle = BTimerMgr.Ins.AddTimer(_ =>
            {
                flagCycle = 0;
                StartFlagTipShow();
            }, Levels.FlagTipsHideInterval);
        }
        silence -= BTimerMgr.Passed;
        adviceLeft -= BTimerMgr.Passed;
        if (adviceLeft > 0) return;
        UpdateBubble(false);
        if (adviceLeft <= 0 && lbl_tips.GetActive()) HideAssistantBubbleTip();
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

    /// <summary>He says nothing twice before he has said it all.</summary>
    public void StartShowAssistantTips()
    {
        var id = Role?.level < Levels.TaskOpenPlayerLevel ? FirstAdvice : Advice;
        if (Row<Release_TipsConfigVo>(id) is not { } vo) Log.Error("vo == null id " + id);
        else if (vo.txt.Length == 0) Log.Error("vo.txt == null id " + id);
        else
        {
            if (vo.txt.All(said.Contains)) said.Clear();
            var unsaid = vo.txt.Where(text => !said.Contains(text)).ToArray();
            var text = unsaid[RandomUtil.RandomInt(unsaid.Length)];
            said.Add(text);
            Release_AssistantBubbleData.Ins.UpdateBubble(text, true);
        }
    }

    /// <summary>The assistant says what has waited longest, once he has finished. Beside the pointing finger he is silent.</summary>
    public void UpdateBubble(bool isStart)
    {
        var texts = Release_AssistantBubbleData.Ins;
        if (adviceLeft > 0 || silence > 0 || IsFingerPointing || !IsSeen || texts.GetBubbleStr() is not { } text) return;
        lbl_tips.SetActive(true);
        lbl_tips.Text = text;
        texts.DeleteBubble();
        adviceLeft = Levels.AssistantTipsSingle;
    }

    /// <summary>What he has only just begun to say he says again. Whoever spoke last, he has more to say after a rest.</summary>
    public void HideAssistantBubbleTip()
    {
        lbl_tips.SetActive(false);
        if (!IsRead) Release_AssistantBubbleData.Ins.bubbleList.Insert(0, lbl_tips.Text);
        adviceLeft = 0;
        if (isFirstTimeShowTips || adviceRest != 0) return;
        adviceRest = BTimerMgr.Ins.AddTimer(_ =>
        {
            adviceRest = 0;
            StartShowAssistantTips();
        }, Levels.AssistantTipsInterval);
    }
}
