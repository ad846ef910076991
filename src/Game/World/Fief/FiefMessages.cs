namespace Game.World;

public sealed class Release_NDItemMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int productionId;
    /// <summary>Milliseconds since 1970, UTC.</summary>
    [AMessageMember(2)] public long startproductime;
    [AMessageMember(3)] public int state;

    public Release_NDItemMessageVo() { }

    public Release_NDItemMessageVo(int pId, long pStartTime, int pItemState)
    {
        productionId = pId;
        startproductime = pStartTime;
        state = pItemState;
    }
}

public sealed class Release_GetNDItemsSendVo : Release_BaseSendVo;

public sealed class Release_GetNDItemsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_NDItemMessageVo> items = [];
}

/// <summary>Starts a production.</summary>
public sealed class Release_NDConstractSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int itemId;
}

public sealed class Release_NDConstractMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_NDItemMessageVo? item;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

/// <summary>Collects what was produced.</summary>
public sealed class Release_ReciveNDAwardSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int itemid;
}

public sealed class Release_ReciveNDAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(2)] public Release_NDItemMessageVo? ndItem;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

/// <summary>Asks for a town as fief.</summary>
public sealed class Release_TackManorSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int cityId;
}

public sealed class Release_TackManorMessageVo : Release_BaseMessageVo;

public sealed class Release_CancelNDConstractSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int proId;
}

public sealed class Release_CancelNDConstractMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_NDItemMessageVo? item;
}

public sealed class Release_RefreshInroReqSendVo : Release_BaseSendVo;

public sealed class Release_RefreshInroRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RoleMessageVo? role;
}

public sealed class Release_NDItemChangedNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_NDItemMessageVo? item;
}
