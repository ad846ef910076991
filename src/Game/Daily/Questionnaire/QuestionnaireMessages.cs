namespace Game.Questionnaire;

public sealed class Release_GetQuestionsReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityid;
}

public sealed class Release_GetQuestionsRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public string answer = ""; // as JSON
}

public sealed class Release_SubmitQuestionReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activity;
    [AMessageMember(2)] public string question = "";
}

public sealed class Release_SubmitQuestionRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityid;
}

public sealed class Release_SubmitContactReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public string suggest = "";
    [AMessageMember(3)] public string phone = "";
    [AMessageMember(4)] public string im = "";
    [AMessageMember(5)] public string equipment = "";
}

public sealed class Release_SubmitContactRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityid;
}
