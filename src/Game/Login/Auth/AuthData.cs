namespace Game.Auth;

/// <summary>How long a minor may still play, and what was recharged.</summary>
public sealed class Release_AuthData : Release_BaseData
{
    public static Release_AuthData g_Ins => DataMgr.g_Ins.GetBaseData<Release_AuthData>()!;

    public long v_EndTime;
    public int v_Cny;

    public void SetIndulgeNotify(long pEndTime, int pCny)
    {
        (v_EndTime, v_Cny) = (pEndTime, pCny);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_INDULGE_NOTIFY);
    }
}

public sealed class IndulgeNotifyMsgReceive : Release_BaseReceive<IndulgeNotifyMsgVo>
{
    protected override void ProcessDataSuccess(IndulgeNotifyMsgVo vo) => Release_AuthData.g_Ins.SetIndulgeNotify(vo.endTime, vo.cny);
}

public sealed class IdAuthRespReceive : Release_BaseReceive<IdAuthRespMsgVo>
{
    protected override void ProcessDataSuccess(IdAuthRespMsgVo vo)
    {
        if (vo.user is not { age: > 17 })
        {
            Release_LoginReceive.TurnAway();
            return;
        }
        Release_LoginData.g_Ins.SetCurUser(vo.user);
        Screen<Release_AuthMediator>()?.Close();
        Screen<Release_LoginMediator>()?.ShowNotice();
    }
}
