namespace Game.Alliance;

public enum AllianceState { ThreeState, WeiShu, WeiWu, WuShu }

/// <summary>Which two camps stand together, and what of it the player has been shown.</summary>
public sealed class Release_AllianceVo
{
    public List<int>? allianceCamps;
    /// <summary>0 while there is no alliance.</summary>
    public int state;
    public AllianceState curState, refreshNextState;
    public bool isFirstSend = true;

    public Release_AllianceVo() { }
    public Release_AllianceVo(int state, List<int> camps) => Init(state, camps);

    public void Init(int newState, List<int>? camps) => (state, allianceCamps) = (newState, camps);

    public void UpdateInfo(int newState, List<int>? camps)
    {
        Init(newState, camps);
        refreshNextState = RefreshAllianceState();
        if (!isFirstSend) return;
        (curState, isFirstSend) = (refreshNextState, false);
    }

    public AllianceState RefreshAllianceState()
    {
        if (state == 0 || allianceCamps is not [var one, var other]) return AllianceState.ThreeState;
        return (Math.Min(one, other), Math.Max(one, other)) switch
        {
            (1, 2) => AllianceState.WeiShu,
            (1, 3) => AllianceState.WeiWu,
            (2, 3) => AllianceState.WuShu,
            _ => AllianceState.ThreeState,
        };
    }
}

/// <summary>The alliance of two camps against the third, and the army's salary.</summary>
public sealed class Release_AllianceData : Release_BaseData
{
    public static Release_AllianceData Ins => DataMgr.g_Ins.GetBaseData<Release_AllianceData>()!;

    public Action? UpdateAllianceDelegate;
    public Release_AllianceVo curAlliance_Vo = new();
    public Release_ArmySalaryRespMessageVo? m_ArmySalaryVo;

    /// <summary>The two camps that stand together while the state isn't 0.</summary>
    public static (int State, List<int> Camps)? Current =>
        DataMgr.g_Ins.GetBaseData<Release_AllianceData>()?.curAlliance_Vo is { } alliance ? (alliance.state, alliance.allianceCamps ?? []) : null;

    public override void Reset()
    {
        UpdateAllianceDelegate = null;
        curAlliance_Vo = new();
        m_ArmySalaryVo = null;
    }

    public void SendGetAllianceCamps() => NetManager.Ins.SendSocket(new Release_GetAllianceCampsSendVo());

    public Release_AllianceVo UpdateAlliance(Release_GetAllianceCampsMessageVo? message)
    {
        if (message == null) return curAlliance_Vo;
        curAlliance_Vo.UpdateInfo(message.state, message.allianceCamps);
        UpdateAllianceDelegate?.Invoke();
        return curAlliance_Vo;
    }

    // ---- the army's salary

    public void SendArmySalary() => NetManager.Ins.SendSocket(new Release_ArmySalaryReqSendVo());
    public void SendArmySalaryReward() => NetManager.Ins.SendSocket(new Release_ArmySalaryRewardReqSendVo());

    public Release_ArmySalaryRespMessageVo? GetArmySalaryVo() => m_ArmySalaryVo;

    public void UpdateArmySalary(Release_ArmySalaryRespMessageVo? salary)
    {
        m_ArmySalaryVo = salary;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ARMY_SALARY);
    }
}

public sealed class Release_GetAllianceCampsReceive : Release_BaseReceive<Release_GetAllianceCampsMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetAllianceCampsMessageVo vo) => Release_AllianceData.Ins.UpdateAlliance(vo);
}

public sealed class Release_ArmySalaryRespReceive : Release_BaseReceive<Release_ArmySalaryResp>
{
    protected override void ProcessDataSuccess(Release_ArmySalaryResp vo) => Release_AllianceData.Ins.UpdateArmySalary(vo.salary);
}

public sealed class Release_ArmySalaryRewardRespReceive : Release_BaseReceive<Release_ArmySalaryRewardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ArmySalaryRewardRespMessageVo vo)
    {
        Release_AllianceData.Ins.UpdateArmySalary(vo.salary);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        foreach (var gain in vo.items)
            if (gain.itemNum > 0) MediatorMgr.g_Ins.OpenTipItemMediator(gain.itemId, gain.itemNum);
    }
}
