namespace Game.Salary;

public sealed class Release_FiefSalaryMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int office;
    [AMessageMember(2)] public bool received;
}

public sealed class Release_ReceiveSalaryRewardReqSendVo : Release_BaseSendVo;

public sealed class Release_ReceiveSalaryRewardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public Release_FiefSalaryMessageVo? salary;
}
