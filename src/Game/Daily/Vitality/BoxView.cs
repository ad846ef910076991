using System.Numerics;
using Game.Arena;
using Game.Assistant;
using Game.Military;

namespace Game.Activity;

/// <summary>Where the rewards of a box are listed: above it or below.</summary>
public enum EM_RewardTips { ArenaReward = 0, VitalityReward = 1 }

/// <summary>
/// A box that glows and rocks while its reward can be claimed, turns grey once it is, and lists its rewards as long as a finger rests on
/// it, and for a moment after a click. The windows that show it bind the handlers meant for them to its button.
/// </summary>
public sealed class Release_ComponentBoxView : Release_BaseComponentView
{
    const int LineWidth = 200, LineHeight = 38;
    const float Moment = 2.5f;

    /// <summary>Only one box at a time lists what is in it.</summary>
    static Release_ComponentBoxView? s_listed;

    public Release_Label lbl_box_num = null!;
    public Release_Button btn_box_icon = null!;
    public Release_Sprite sp_box_icon = null!, sp_reward_tip_bg = null!, sp_getReward_icon = null!;
    public Release_GameObject go_reward_panel = null!, go_box_arrivate = null!;
    public Release_Grid grid_reward_show = null!;

    public int curBoxTaskId;
    int looks;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        Release_EffectManager.g_Ins.PlayUiEffect("baoxiangkelinqu", go_box_arrivate.Go, go_box_arrivate.GetWidget(), 0, false); // below every box beside it
        go_box_arrivate.SetActive(false);
        lbl_box_num.Text = "";
    }

    // ---- looks ------------------------------------------------------------------------------------------------

    /// <summary>A box of the day's goals.</summary>
    public void RefreshItem(BVitalityNumVo vitalityNumVo, EM_RewardTips pType)
    {
        if (vitalityNumVo is not { messageVo: { } record, actRewardConfigVo: { } row }) return;
        lbl_box_num.Text = row.require.ToString();
        sp_box_icon.SetSpriteName("icon_hy_0001_0" + row.id);
        ShowState(record, pType);
    }

    /// <summary>A box of a chapter.</summary>
    public void RefreshItem(Release_TaskMessageVo messageVo, EM_RewardTips pType)
    {
        lbl_box_num.SetActive(false);
        sp_box_icon.SetSpriteName("icon_hy_0001_06");
        ShowState(messageVo, pType);
    }

    void ShowState(Release_TaskMessageVo record, EM_RewardTips pType)
    {
        if (curBoxTaskId != record.taskId) HideList(); // he has turned to another chapter
        curBoxTaskId = record.taskId;
        go_reward_panel.Position = pType == EM_RewardTips.VitalityReward ? new(0, -119.2f) : new(0, 74);
        var (reached, claimed) = (record.progress != 0, record.progress != 0 && record.receiveProgress != 0);
        sp_box_icon.SetSpriteColor(claimed ? new Color(0.5f, 0.5f, 0.5f) : Color.White);
        sp_getReward_icon.SetActive(claimed);
        Invite(reached && !claimed);
    }

    public void RefreshItemFromMilitaryPledgeView(Release_MilitaryPledgeVo? militaryPledgeVo)
    {
        if (militaryPledgeVo is not { messageVo: not null }) return;
        curBoxTaskId = militaryPledgeVo.id;
        lbl_box_num.SetActive(false);
        sp_getReward_icon.SetActive(false);
        sp_box_icon.SetSpriteName("icon_hy_0054_01");
        sp_box_icon.Size = new(160, 160);
        sp_box_icon.Go.LocalScale = new(0.65f);
        sp_box_icon.Position = new(0, -9);
        Invite(militaryPledgeVo.GetMilitaryPledgeState() == eAwardState.CanRecieve);
    }

    void Invite(bool claimable)
    {
        go_box_arrivate.SetActive(claimable);
        RefreshGetArrivateTween(claimable);
    }

    public void RefreshGetArrivateTween(bool rocks)
    {
        if (sp_box_icon.Go.GetComponent<Motion>() is not { } rocking) return;
        if (rocks)
        {
            if (!rocking.Playing) rocking.Play();
            return;
        }
        rocking.Stop();
        sp_box_icon.Go.LocalEulerAngles = default; // its swing begins at one side
    }

    // ---- the day's goals --------------------------------------------------------------------------------------

    public void BtnClickBox(Release_Button source)
    {
        if (Release_VitalityData.Ins.dicVitalityNumItem_Vo.GetValueOrDefault(curBoxTaskId)?.messageVo is not { } record) return;
        if (record.progress != 1) MediatorMgr.g_Ins.OpenTipsMediator(64);
        else if (record.receiveProgress == 0) Release_VitalityData.Ins.SendReceiveVitalityAward(curBoxTaskId, Release_VitalityData.Box);
        Guidance.CheckAssistantStep(AssistantStepTypes.ActivityHundredBox);
    }

    public void BtnPressDownBoxByVitality(Release_Button source)
    {
        Guidance.CheckAssistantStep(AssistantStepTypes.ActivityHundredBox);
        ShowList();
        if (Row<Release_ActivityRewardConfigVo>(curBoxTaskId) is { rewardIDList.Count: > 0 } row)
            ListRewards([.. row.rewardIDList.Zip(row.rewardNumList)]);
    }

    // ---- a chapter's chests -----------------------------------------------------------------------------------

    public void BtnClickBoxByArena(Release_Button source)
    {
        if (Release_ArenaData.Ins.GetBoxTaskDateByTaskID(curBoxTaskId) is { progress: 1, receiveProgress: 0 })
            Release_ArenaData.Ins.SendReceiveDupMainTaskRewardReq(curBoxTaskId);
    }

    // ---- what is in it ----------------------------------------------------------------------------------------

    public void BtnPressDownBoxByArena(Release_Button source)
    {
        ShowList();
        if (Row<Release_InstanceMainTaskConfigVo>(curBoxTaskId) is { } row)
            ListRewards([.. row.rewardIDList.Zip(row.rewardNumList)]);
    }

    /// <summary>Its rewards grow with the role's level.</summary>
    public void BtnPressDownByMlitaryPledge(Release_Button source)
    {
        var pledges = Release_MilitaryPledgeData.Ins;
        if (pledges.GetMilitaryPledgeTaskVo(curBoxTaskId) is not { messageVo: { } record } pledge) return;
        ShowList();
        if (Row<Release_MilitaryPledgeLevelConfigVo>(pledges.GetMilitaryPledgeTaskDataId(pledge.id, record.order)) is { } row)
            ListRewards([.. row.awards.Select(static award => (award.Key, award.Value))]);
    }

    void ShowList()
    {
        if (s_listed != this) s_listed?.HideList();
        (s_listed, looks) = (this, looks + 1);
        go_reward_panel.SetActive(true);
    }

    void HideList()
    {
        if (panel?.go is { Alive: true }) go_reward_panel.SetActive(false);
    }

    public void BtnPressUpBoxByArena(Release_Button source)
    {
        var look = looks;
        if (go_box_arrivate.GetActive()) HideList(); // it is his now
        else BTimerMgr.Ins.AddTimer(_ => { if (look == looks) HideList(); }, Moment);
    }

    /// <summary>Only items and gems have a line; the others keep their room.</summary>
    public void ListRewards(List<(int Id, int Count)> rewards)
    {
        grid_reward_show.ClearItem();
        foreach (var (id, count) in rewards)
            if (BIdSectionUtil.g_Ins.GetConfigVo(id) is Release_ItemConfigVo or Gem.Release_GemConfigVo && ItemLook.Of(id) is { } look)
                grid_reward_show.AddItem<Release_ComponentBoxRewardShow>()?.UpdateUI(look.Name, look.Icon, count);
        grid_reward_show.Reposition();
        sp_reward_tip_bg.Size = new Vector2(LineWidth, LineHeight * rewards.Count);
    }
}

/// <summary>A line of the list of rewards.</summary>
public sealed class Release_ComponentBoxRewardShow : Release_BaseComponentView
{
    Release_Sprite sp_reward_icon = null!;
    Release_Label lbl_reward_name = null!, lbl_reward_num = null!;

    public override void GetCom() => panel!.Fill(this);

    public void UpdateUI(string name, string iconName, int num)
    {
        sp_reward_icon.SetSpriteName(iconName);
        lbl_reward_name.Text = name + " x";
        lbl_reward_num.Text = num.ToString();
    }
}
