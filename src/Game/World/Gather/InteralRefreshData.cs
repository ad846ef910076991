namespace Game.World;

/// <summary>The camp's gathering on the hour, and who has applied for it.</summary>
public sealed class Release_InteralRefreshData : Release_BaseData
{
    const int Removed = 1;

    public static Release_InteralRefreshData Ins => DataMgr.g_Ins.GetBaseData<Release_InteralRefreshData>()!;

    public Release_GetGAGatherEventMessageVo getGAGatherEventMessageVo = new();
    public readonly Dictionary<long, Release_GAGatherApplyInfoMessageVo> dicGAGatherApplyInfo = [];
    /// <summary>What is left to be given away by approvals.</summary>
    public int GAGatherResourceCount;
    /// <summary>The list of this gathering has been fetched.</summary>
    public bool isSendGetGAGatherApplyInfo;

    /// <summary>For the window and for the map.</summary>
    public Action? UpdateGetGAGatherEventDelegate, UpdateGetGAGatherEventAffairDelegate;
    public Action<long, bool>? CreateGAGatherApplyItemDelegate, RefreshGAGatherApplyItemDelegate;
    public Action<long>? RemoveGAGatherApplyItemDelegate;
    public Action? UpdateInitItemListDelegate;

    /// <summary>The player's own application.</summary>
    public Release_GAGatherApplyInfoMessageVo? Own => dicGAGatherApplyInfo.GetValueOrDefault(Release_RoleData.Ins.GetCurRoleID());

    public override void Reset()
    {
        (isSendGetGAGatherApplyInfo, GAGatherResourceCount, getGAGatherEventMessageVo) = (false, 0, new());
        dicGAGatherApplyInfo.Clear();
        (UpdateGetGAGatherEventDelegate, UpdateGetGAGatherEventAffairDelegate, UpdateInitItemListDelegate) = (null, null, null);
        (CreateGAGatherApplyItemDelegate, RefreshGAGatherApplyItemDelegate, RemoveGAGatherApplyItemDelegate) = (null, null, null);
    }

    public void UpdateGetGAGatherEvent(Release_GetGAGatherEventMessageVo? record)
    {
        if (record == null) return;
        if (record.state != 0 && record.state != getGAGatherEventMessageVo.state) SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_shijietishi);
        if (record != getGAGatherEventMessageVo) getGAGatherEventMessageVo.UpdateData(record);
        if (record.state == 0)
        {
            isSendGetGAGatherApplyInfo = false;
            dicGAGatherApplyInfo.Clear(); // who applied for this one hasn't for the next
        }
        UpdateGetGAGatherEventDelegate?.Invoke();
        UpdateGetGAGatherEventAffairDelegate?.Invoke();
    }

    public void UpdateInitListInfo(Release_GetGAGatherApplyInfoMessageVo list)
    {
        GAGatherResourceCount = list.resourceCount;
        SortUtil.Sort(list.infos);
        foreach (var info in list.infos) Store(info);
        UpdateInitItemListDelegate?.Invoke();
    }

    public void UpdateGAGatherDataPushMsg(Release_GAGatherDataPushMsgMessageVo? push)
    {
        if (push == null) return;
        GAGatherResourceCount = push.resourceCount;
        UpdateGAGatherApplyInfo(push.gaGatherInfo);
        if (push.gaGatherInfo != null) UpdateGetGAGatherEventAffairDelegate?.Invoke();
    }

    public void UpdateGAGatherApplyInfo(Release_GAGatherApplyInfoMessageVo? info)
    {
        if (info is not { roleId: not 0 }) return; // the snapshot of a player who hasn't applied
        if (info.operate == Removed)
        {
            dicGAGatherApplyInfo.Remove(info.roleId);
            RemoveGAGatherApplyItemDelegate?.Invoke(info.roleId);
        }
        else (Store(info) ? CreateGAGatherApplyItemDelegate : RefreshGAGatherApplyItemDelegate)?.Invoke(info.roleId, true);
    }

    /// <summary>True for a new applicant.</summary>
    bool Store(Release_GAGatherApplyInfoMessageVo info)
    {
        if (dicGAGatherApplyInfo.TryAdd(info.roleId, info)) return true;
        dicGAGatherApplyInfo[info.roleId].UpdateData(info);
        return false;
    }

    /// <summary>The monarch, his minister, then the others in their order.</summary>
    public List<Release_GAGatherApplyInfoMessageVo> GetGAatherApplyInfoListBySort()
    {
        var list = dicGAGatherApplyInfo.Values.ToList();
        SortUtil.Sort(list);
        return list;
    }

    public void SendGetGAGatherEvent() => NetManager.Ins.SendSocket(new Release_GetGAGatherEventSendVo());
    public void SendGetGAGatherApplyInfo() => NetManager.Ins.SendSocket(new Release_BGetGAGatherApplyInfoSendVo());
    public void SendApprovalGAGatherApply(long roleId) => NetManager.Ins.SendSocket(new Release_ApprovalGAGatherApplySendVo { roleId = roleId });
}

public sealed class Release_GetGAGatherEventReceive : Release_BaseReceive<Release_GetGAGatherEventMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetGAGatherEventMessageVo vo) => Release_InteralRefreshData.Ins.UpdateGetGAGatherEvent(vo);
}

public sealed class Release_GetGAGatherApplyInfoReceive : Release_BaseReceive<Release_GetGAGatherApplyInfoMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetGAGatherApplyInfoMessageVo vo)
    {
        Release_InteralRefreshData.Ins.isSendGetGAGatherApplyInfo = true;
        Release_InteralRefreshData.Ins.UpdateInitListInfo(vo);
    }
}

public sealed class Release_GAGatherDataPushMsgReceive : Release_BaseReceive<Release_GAGatherDataPushMsgMessageVo>
{
    protected override void ProcessDataSuccess(Release_GAGatherDataPushMsgMessageVo vo) => Release_InteralRefreshData.Ins.UpdateGAGatherDataPushMsg(vo);
}

public sealed class Release_ApprovalGAGatherApplyReceive : Release_BaseReceive<Release_ApprovalGAGatherApplyMessageVo>
{
    protected override void ProcessDataSuccess(Release_ApprovalGAGatherApplyMessageVo vo) =>
        Screen<Release_InteralRefreshMediator>()?.RefreshBtnApproveState(vo.roleId);
}
