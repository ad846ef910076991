namespace Game.Alliance;

public sealed class Release_ArmySalaryRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int csvid;
    [AMessageMember(2)] public int worldLevel;
    [AMessageMember(3)] public int cityNum1;
    [AMessageMember(4)] public int cityNum2;
    [AMessageMember(5)] public int cityNum3;
    [AMessageMember(6)] public int status;
}

public sealed class Release_GetAllianceCampsSendVo : Release_BaseSendVo;

public sealed class Release_GetAllianceCampsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> allianceCamps = [];
    [AMessageMember(2)] public int state;
}

public sealed class Release_ArmySalaryReqSendVo : Release_BaseSendVo;

public sealed class Release_ArmySalaryResp : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ArmySalaryRespMessageVo? salary;
}

public sealed class Release_ArmySalaryRewardReqSendVo : Release_BaseSendVo;

public sealed class Release_ArmySalaryRewardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ArmySalaryRespMessageVo? salary;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}
