namespace Game.Military;

public sealed class Release_MilitaryPledgeTaskMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int progress;
    [AMessageMember(3)] public bool state;
    [AMessageMember(4)] public int requireProgress;
    [AMessageMember(5)] public int order;
}

public sealed class Release_RecieveMilitaryPledgeTaskSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int id;
}

public sealed class Release_RecieveMilitaryPledgeTaskMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_MilitaryPledgeTaskMessageVo? militaryPledgeMessageVo;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> awards = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_PushMilityPledgeTaskMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_MilitaryPledgeTaskMessageVo? militaryPledgeMessageVo;
}
