namespace Game.World;

public sealed class Release_GAGatherApplyInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleId;
    [AMessageMember(2)] public int order;
    [AMessageMember(3)] public int office;
    [AMessageMember(4)] public string name = "";
    [AMessageMember(5)] public int state;
}

public sealed class Release_GetGAGatherEventSendVo : Release_BaseSendVo;

/// <summary>The camp's gathering: nothing, the call for workers, or the work itself.</summary>
public sealed class Release_GetGAGatherEventMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int state;
    [AMessageMember(2)] public int gatherType;
    [AMessageMember(3)] public DateTime stateChangedTime;
    [AMessageMember(4)] public bool isExec; // the player has done his part of this phase

    public void SetState(int stateValue) => state = stateValue;
}

public sealed class Release_BGetGAGatherApplyInfoSendVo : Release_BaseSendVo;

public sealed class Release_GetGAGatherApplyInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int resourceCount;
    [AMessageMember(2)] public List<Release_GAGatherApplyInfoMessageVo> infos = [];
}

public sealed class Release_ApprovalGAGatherApplySendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long roleId;
}

public sealed class Release_ApprovalGAGatherApplyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleId;
}

public sealed class Release_GAGatherDataPushMsgMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GAGatherApplyInfoMessageVo? gaGatherInfo;
    [AMessageMember(2)] public int resourceCount;
}
