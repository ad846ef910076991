using Game.Vip;

namespace Game.Recharge;

/// <summary>The VIP levels, one to a page: what each allows, and its gift.</summary>
public sealed partial class Release_RechargeMediator
{
    Release_ScrollPanel spl_item_vip = null!, spl_reward_item = null!;
    Release_Label lbl_left_vip_name = null!, lbl_right_vip_name = null!, lbl_btn_getReward = null!;
    Release_Button btn_getReward = null!, btn_pro_vip = null!, btn_next_vip = null!;
    int curUIVipId, maxVipLevel;

    void InitVip()
    {
        btn_pro_vip.SetClickDelegate(_ => { if (curUIVipId > 1) UpdateCurVip(curUIVipId - 1); }, repeats: true);
        btn_next_vip.SetClickDelegate(_ => { if (curUIVipId < maxVipLevel) UpdateCurVip(curUIVipId + 1); }, repeats: true);
        btn_getReward.SetClickDelegate(_ => Release_VipData.Ins.SendReceiveVipGiftReq(curUIVipId));
    }

    /// <summary>All reached gifts can be claimed until the realm has said which have been.</summary>
    void InitVipData()
    {
        var levels = Levels;
        if (levels.Count == 0) return;
        maxVipLevel = levels.Count - 1;
        if (Role is { } role)
            Release_VipData.Ins.UpdateVip([.. levels.Skip(1).Select(row => new Release_VipVo(row.id)
            {
                state = role.vipLevel < row.id ? VipGetRewardState.NoAchieveState : VipGetRewardState.CanGetRewardState,
            })]);
        Release_VipData.Ins.SendGetGiftBagInfoReq();
    }

    public void UpdateCurVip(int vipLevel)
    {
        if (vipLevel == 0 || Release_VipData.Ins.GetVipVo(vipLevel) is not { configVo: { } row } entry) return;
        curUIVipId = vipLevel;
        lbl_left_vip_name.Text = Text(186) + vipLevel;
        lbl_right_vip_name.Text = "VIP" + vipLevel + Text(187);
        if (row.rewardIdList.Count == row.packagenumList.Count) spl_reward_item.ShowRewards(row.rewardIdList.Zip(row.packagenumList), 1);
        else spl_reward_item.ClearItem();
        ShowPrivileges(row);
        RefreshGetRewardBtnStateShow(entry.state, vipLevel);
        btn_pro_vip.SetActive(vipLevel >= 2);
        btn_next_vip.SetActive(vipLevel < maxVipLevel);
    }

    void ShowPrivileges(Release_VipConfigVo row)
    {
        if (row.txtList.Count != row.numList.Count) return;
        spl_item_vip.ClearItem();
        foreach (var (line, value) in row.txtList.Zip(row.numList)) spl_item_vip.AddItem<Release_ComponentVipTipItem>()?.Show(line, value);
        spl_item_vip.Reposition(true, false);
    }

    public void RefreshGetRewardBtnStateShow(VipGetRewardState state, int vipId)
    {
        if (!isInit || vipId != curUIVipId) return;
        btn_getReward.SetEnable(state == VipGetRewardState.CanGetRewardState);
        lbl_btn_getReward.Text = Text(state == VipGetRewardState.HasGetRewardState ? 15 : 188);
    }
}

public sealed class Release_ComponentVipTipItem : Release_BaseComponentView
{
    Release_Label lbl_tip = null!;

    public override void GetCom() => panel!.Fill(this);

    public void Show(int line, string value)
    {
        if (Row<Release_CurConfigConfigVo>(line) is { } row) lbl_tip.Text = row.parameterChinese.Replace("%s", value);
    }
}
