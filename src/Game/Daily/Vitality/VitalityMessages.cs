namespace Game.Activity;

public sealed class Release_GetVitalityInfoSendVo : Release_BaseSendVo;

public sealed class Release_GetVitalityInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int vitalNum;
    [AMessageMember(2)] public int weekVitalNum;
    [AMessageMember(3)] public List<Release_TaskMessageVo> vitaltasks = [];
    [AMessageMember(4)] public List<Release_TaskMessageVo> vitalNumtasks = [];
    [AMessageMember(5)] public List<Release_TaskMessageVo> weekVitalNumTasks = [];
}

public sealed class Release_ReceiveVitalityAwardSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int taskID;
    [AMessageMember(2)] public int type; // 0 a box of the day, 1 a weekly reward
}

public sealed class Release_ReceiveVitalityAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_TaskMessageVo? task;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public int type;
}

public sealed class Release_VitalTaskChangedNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int vitalNum;
    [AMessageMember(2)] public int vitalWeekNum;
    [AMessageMember(3)] public Release_TaskMessageVo? vitaltask;
    [AMessageMember(4)] public List<Release_TaskMessageVo> vitalNumtasks = [];
    [AMessageMember(5)] public List<Release_TaskMessageVo> weekVitalNumtasks = [];
}
