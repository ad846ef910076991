public sealed class Release_FriendMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
    [AMessageMember(2)] public string friendName = "";
    [AMessageMember(3)] public int friendCamp;
    [AMessageMember(4)] public int friendOffice;
    [AMessageMember(5)] public int friendHeadId;
    [AMessageMember(6)] public int friendCombat;
    [AMessageMember(7)] public int friendLevel;
    [AMessageMember(8)] public bool online;
    [AMessageMember(9)] public DateTime lastLogOutTime;
}

public sealed class Release_FriendApplyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
    [AMessageMember(2)] public string friendName = "";
    [AMessageMember(3)] public int friendCamp;
    [AMessageMember(4)] public int friendOffice;
    [AMessageMember(5)] public int friendHeadId;
    [AMessageMember(6)] public int friendCombat;
    [AMessageMember(7)] public int friendLevel;
    [AMessageMember(8)] public DateTime applyTime;
}

/// <summary>A friend's call from a siege, as the model keeps it.</summary>
public sealed class BFriendRecourseMessageVo
{
    public long friendId;
    public int cityId;
    public DateTime startRecourseTime;
}

public sealed class Release_SearchFriendReq : Release_BaseSendVo
{
    [AMessageMember(1)] public string name = "";
}

public sealed class Release_SearchFriendMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_FriendMessageVo> friendList = [];
}

public sealed class Release_GetFriendListReq : Release_BaseSendVo;

public sealed class Release_GetFriendListMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_FriendMessageVo> friendList = [];
}

public sealed class Release_GetRecommendFriendListReq : Release_BaseSendVo;

public sealed class Release_GetRecommendFriendListMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_FriendMessageVo> friendList = [];
}

public sealed class Release_AddFriendReq : Release_BaseSendVo
{
    [AMessageMember(1)] public long friendId;
}

public sealed class Release_AddFriendMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
}

public sealed class Release_DeleteFriendReq : Release_BaseSendVo
{
    [AMessageMember(1)] public long friendId;
}

public sealed class Release_DeleteFriendMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
}

public sealed class Release_OperatingFriendApplyReq : Release_BaseSendVo
{
    [AMessageMember(1)] public long friendId;
    [AMessageMember(2)] public bool agress;
}

public sealed class Release_OperatingFriendApplyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
    [AMessageMember(2)] public bool agress;
    [AMessageMember(3)] public Release_FriendMessageVo? friendMessgaeVo;
}

/// <summary>The other side has ended the friendship.</summary>
public sealed class Release_FriendDeleteNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
}

public sealed class Release_FriendApplyNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_FriendApplyMessageVo? friendApplyMessageVo;
}

/// <summary>What came of an application of the player's.</summary>
public sealed class Release_FriendApplyResultNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public string friendName = "";
    [AMessageMember(2)] public bool agree;
    [AMessageMember(3)] public Release_FriendMessageVo? friendMessageVo;
}

public sealed class Release_FriendOnOfflineNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_FriendMessageVo? friendMessageVo;
}

public sealed class Release_FriendHelpNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
    [AMessageMember(2)] public int cityid;
    [AMessageMember(3)] public DateTime startRecourseTime;
}
