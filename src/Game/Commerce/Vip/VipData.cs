using Game.Recharge;

namespace Game.Vip;

public enum VipGetRewardState { HasGetRewardState = 0, CanGetRewardState = 1, NoAchieveState = 2 }

/// <summary>A VIP level as the player sees it, with the state of its gift.</summary>
public sealed class Release_VipVo(int id)
{
    public readonly int vipId = id;
    public readonly Release_VipConfigVo? configVo = Row<Release_VipConfigVo>(id);
    public VipGetRewardState state;
}

/// <summary>The gifts of the VIP levels.</summary>
public sealed class Release_VipData : Release_BaseData
{
    public static Release_VipData Ins => DataMgr.g_Ins.GetBaseData<Release_VipData>()!;

    public readonly Dictionary<int, Release_VipVo> dicVip_Vo = [];
    /// <summary>Shows the page of a level.</summary>
    public Action<int>? updateCurVipDelegate;

    public override void Reset()
    {
        updateCurVipDelegate = null;
        dicVip_Vo.Clear();
    }

    public void SendGetGiftBagInfoReq() => NetManager.Ins.SendSocket(new Release_GetGiftBagInfoReqSendVo());
    public void SendReceiveVipGiftReq(int vipLevel) => NetManager.Ins.SendSocket(new Release_ReceiveVipGiftReqSendVo { vipLevel = vipLevel });

    public Release_VipVo? GetVipVo(int vipId) => dicVip_Vo.GetValueOrDefault(vipId);

    /// <summary>The lowest level has no gift.</summary>
    public void UpdateVip(int vipId, VipGetRewardState state)
    {
        if (vipId == 0) return;
        if (!dicVip_Vo.TryGetValue(vipId, out var entry)) dicVip_Vo[vipId] = entry = new(vipId);
        entry.state = state;
    }

    public void UpdateVip(List<Release_VipVo> vipVoList)
    {
        foreach (var entry in vipVoList) UpdateVip(entry.vipId, entry.state);
    }

    public void UpdateVip(List<int> vipIdList, VipGetRewardState state)
    {
        foreach (var id in vipIdList) UpdateVip(id, state);
        if (Role is { } role) updateCurVipDelegate?.Invoke(Math.Max(1, role.vipLevel));
    }

    /// <summary>The gifts of the levels that the player has risen to wait for him.</summary>
    public void Rose(int from, int to)
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_VipConfigVo>() ?? [])
        {
            if (row.id <= from || row.id > to) continue;
            UpdateVip(row.id, VipGetRewardState.CanGetRewardState);
            Screen<Release_RechargeMediator>()?.RefreshGetRewardBtnStateShow(VipGetRewardState.CanGetRewardState, row.id);
        }
    }
}

public sealed class Release_GetGiftBagInfoRespReceive : Release_BaseReceive<Release_GetGiftBagInfoRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetGiftBagInfoRespMessageVo vo) =>
        Release_VipData.Ins.UpdateVip(vo.hadReceiveId, VipGetRewardState.HasGetRewardState);
}

public sealed class Release_ReceiveVipGiftRespReceive : Release_BaseReceive<Release_ReceiveVipGiftRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveVipGiftRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.items);
        Release_VipData.Ins.UpdateVip(vo.vipId, VipGetRewardState.HasGetRewardState);
        Screen<Release_RechargeMediator>()?.RefreshGetRewardBtnStateShow(VipGetRewardState.HasGetRewardState, vo.vipId);
    }
}
