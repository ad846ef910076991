namespace Game.Bag;

public sealed class Release_OpenTreasureChestsReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int id;
    /// <summary>How many to open; for a box to choose from, the place of the chosen reward.</summary>
    [AMessageMember(2)] public int num;
}

public sealed class Release_OpenTreasureChestsRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> awards = [];
}

public sealed class Release_SynthesisGrainPrintSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int fragmentId;
    [AMessageMember(2)] public int count; // of seals to make
}

public sealed class Release_SynthesisGrainPrintMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_ReNameReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public string newName = "";
}

public sealed class Release_ReNameRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RoleMessageVo? role;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}
