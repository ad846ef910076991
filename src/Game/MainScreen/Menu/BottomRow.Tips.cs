using Game.Assistant;
using Game.Flag;
using Game.Login;

namespace Game.Else;

/// <summary>What the row says by itself: how the flags grow, and the assistant's advice.</summary>
public sealed partial class MenuBottomView
{
    const int CapEntry = 2, Advice = 116, FirstAdvice = 117;

    static readonly int[] s_tipFlags = [704, 705];

    Release_Sprite sp_flag_tips = null!;
    Release_Grid grid_flag_tip = null!;
    Release_Label lbl_tips = null!;

    readonly Dictionary<int, Release_ComponentFlagTipItem> dicFlagTipItem = [];
    bool isFirstTimeShowTips = true, isInit, isStart;
    int flagCycle, adviceRest;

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
            var gain = LaterFeatures.FlagGain(flag) is { IsOpen: true } open ? open : default;
            item.lbl_name.SetActive(gain.IsOpen);
            item.lbl_unopen.SetActive(!gain.IsOpen);
            item.lbl_progress.SetActive(gain.IsOpen);
            if (!gain.IsOpen) continue;
            item.reward_hp.SetValue(gain.Cap > 0 ? (float)gain.Today / gain.Cap : 1);
            item.lbl_progress.Text = $"{gain.Today}/{gain.Cap}";
        }
        grid_flag_tip.Reposition();
    }

    /// <summary>Shows the bubble for a while and again after a longer one, as long as a flag can grow. A cycle that runs is left alone.</summary>
    public void StartFlagTipShow()
    {
        if (!isInit || flagCycle != 0) return;
        var flags = s_tipFlags.Select(LaterFeatures.FlagGain).OfType<(bool IsOpen, int Today, int Cap)>().ToList();
        if (flags.Count == 0 || flags.Count == s_tipFlags.Length && (flags.TrueForAll(static f => !f.IsOpen) || flags.TrueForAll(static f => f.IsOpen && f.Today >= f.Cap)))
        {
            sp_flag_tips.SetActive(false);
            return;
        }
        LaterFeatures.FlagTipShown();
        sp_flag_tips.SetActive(true);
        RefreshFlagTip();
        flagCycle = BTimerMgr.Ins.AddTimer(_ =>
        {
            sp_flag_tips.SetActive(false);
            flagCycle = BTimerMgr.Ins.AddTimer(_ =>
            {
                flagCycle = 0;
                StartFlagTipShow();
            }, Levels.FlagTipsHideInterval);
        }, Levels.FlagTipsKeepInterval);
    }

    // ---- the assistant ----------------------------------------------------------------------------------------

    public void StartShowAssistantTips()
    {
        var id = Release_RoleData.Ins.curRoleMessageVo?.level < Levels.TaskOpenPlayerLevel ? FirstAdvice : Advice;
        if (Release_ConfigManager.g_Ins.Get<Release_TipsConfigVo>(id) is not { } vo) Log.Error("vo == null id " + id);
        else if (vo.txt.Length == 0) Log.Error("vo.txt == null id " + id);
        else Release_AssistantBubbleData.Ins.UpdateBubble(vo.txt[RandomUtil.RandomInt(vo.txt.Length)], true);
    }

    public void UpdateBubble(bool start)
    {
        if (!lbl_tips.GetActive()) RefreshAssistantBubbleTipShow(start);
    }

    void RefreshAssistantBubbleTipShow(bool start)
    {
        var texts = Release_AssistantBubbleData.Ins;
        if (texts.GetBubbleStr() is not { } text)
        {
            HideAssistantBubbleTip();
            return;
        }
        lbl_tips.SetActive(true);
        lbl_tips.Text = text;
        texts.DeleteBubble();
        isStart = start;
        BTimerMgr.Ins.AddTimer(_ => RefreshAssistantBubbleTipShow(isStart), Levels.AssistantTipsSingle);
    }

    /// <summary>Whoever spoke last, the assistant has more to say after a rest.</summary>
    void HideAssistantBubbleTip()
    {
        lbl_tips.SetActive(false);
        if (isFirstTimeShowTips || adviceRest != 0) return;
        adviceRest = BTimerMgr.Ins.AddTimer(_ =>
        {
            adviceRest = 0;
            StartShowAssistantTips();
        }, Levels.AssistantTipsInterval);
    }
}
