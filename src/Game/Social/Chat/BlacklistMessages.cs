namespace Game.Chat;

public sealed class Release_BlacklistMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public long blackRoleId;
    [AMessageMember(3)] public string blackRoleName = "";
    [AMessageMember(4)] public bool isOline;
    [AMessageMember(5)] public int blackRoleCamp;
}

public sealed class Release_BlackListsGetSendVo : Release_BaseSendVo;

public sealed class Release_BlackListsGetMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_BlacklistMessageVo> blacklists = [];
}

public sealed class Release_BlackListAddSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long roleId;
}

public sealed class Release_BlackListAddMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_BlacklistMessageVo? blacklist;
}

public sealed class Release_BlackListDelSendVo : Release_BaseSendVo
{
    /// <summary>The number of the entry, not of the role.</summary>
    [AMessageMember(1)] public long blackRoleId;
}

public sealed class Release_BlackListDelMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_BlacklistMessageVo? blacklist;
}
