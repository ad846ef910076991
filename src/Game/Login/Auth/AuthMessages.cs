namespace Game.Auth;

public sealed class IdAuthReqVo : Release_BaseSendVo
{
    [AMessageMember(1)] public string? name;
    [AMessageMember(2)] public string? idNo;
    [AMessageMember(3)] public long userId;
}

public sealed class IdAuthRespMsgVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_UserMessageVo? user;
}

/// <summary>When the play time of a minor ends, and what was recharged so far.</summary>
public sealed class IndulgeNotifyMsgVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long endTime;
    [AMessageMember(2)] public int cny;
}
