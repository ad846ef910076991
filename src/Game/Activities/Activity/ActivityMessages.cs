namespace Game.Activity;

/// <summary>The progress of one task, of whatever feature.</summary>
public sealed class Release_TaskMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int taskId;
    [AMessageMember(2)] public float progress;
    [AMessageMember(3)] public float receiveProgress;
    [AMessageMember(4)] public DateTime execTime;
    [AMessageMember(6)] public int achieve;
    [AMessageMember(7)] public string otherData = "";

    public DateTime startTime;
    public DateTime stopTime;

    public void Init(int pTaskId)
    {
        taskId = pTaskId;
        progress = receiveProgress = 0;
    }

    /// <summary>Marks the task as gone.</summary>
    public void DestroyData(int pTaskId)
    {
        taskId = pTaskId;
        progress = receiveProgress = -1;
    }
}

/// <summary>An operating activity with one reward row per task.</summary>
public sealed class Release_DBOActivityInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int actType;
    [AMessageMember(3)] public DateTime startTime;
    [AMessageMember(4)] public DateTime stopTime;
    [AMessageMember(7)] public string desID = "";
    [AMessageMember(8)] public string param1 = "";
    [AMessageMember(9)] public string param2 = "";
    [AMessageMember(10)] public List<Release_RewardConfigMessageVo> rewardConfigs = [];
    [AMessageMember(11)] public int uiType;
    [AMessageMember(12)] public int reset;
    [AMessageMember(13)] public int priority;
    [AMessageMember(14)] public string nameChinese = "";
    [AMessageMember(15)] public string nameEnglish = "";
    [AMessageMember(16)] public string nameKorean = "";
    [AMessageMember(17)] public string nameTW = "";

    public string sortParam1 = "";
}

public sealed class Release_RewardConfigMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int taskId;
    [AMessageMember(2)] public string requirement = "";
    [AMessageMember(3)] public int[] ids = [];
    [AMessageMember(4)] public int[] nums = [];
    [AMessageMember(5)] public int discounts;
}

/// <summary>An in-game activity with its own configuration rows.</summary>
public sealed class Release_InsActivityInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int actType;
    [AMessageMember(3)] public DateTime startTime;
    [AMessageMember(4)] public DateTime stopTime;
    [AMessageMember(7)] public List<Release_Act_insideMessageVo> acts = [];
    [AMessageMember(8)] public string nameChinese = "";
    [AMessageMember(9)] public string nameEnglish = "";
    [AMessageMember(10)] public string nameKorean = "";
    [AMessageMember(11)] public string nameTW = "";
}

public sealed class Release_Act_insideMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(4)] public int help;
    [AMessageMember(5)] public int type;
    [AMessageMember(6)] public string level = "";
    [AMessageMember(7)] public string details1 = "";
    [AMessageMember(8)] public string details2 = "";
    [AMessageMember(9)] public string probability = "";
    [AMessageMember(10)] public string reward = "";
    [AMessageMember(11)] public string number = "";
    [AMessageMember(12)] public string extra_probability = "";
    [AMessageMember(13)] public string extra_id = "";
    [AMessageMember(14)] public string extra_number = "";
    [AMessageMember(15)] public string cost1 = "";
    [AMessageMember(16)] public string cost2 = "";
    [AMessageMember(17)] public string cost3 = "";
    [AMessageMember(18)] public string costtips = "";
    [AMessageMember(19)] public string limit = "";
    [AMessageMember(20)] public string limit_det = "";
    [AMessageMember(21)] public string nameChinese = "";
    [AMessageMember(22)] public string nameEnglish = "";
    [AMessageMember(23)] public string nameKorean = "";
    [AMessageMember(24)] public string nameTW = "";
    [AMessageMember(25)] public string textChinese = "";
    [AMessageMember(26)] public string textEnglish = "";
    [AMessageMember(27)] public string textKorean = "";
    [AMessageMember(28)] public string textTW = "";
}

/// <summary>The player's own window of an activity.</summary>
public sealed class PlayerActivityInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int actType;
    [AMessageMember(3)] public DateTime startTime;
    [AMessageMember(4)] public DateTime stopTime;
}

public sealed class Release_GetActivityTasksRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityId;
    [AMessageMember(2)] public List<Release_TaskMessageVo> tasks = [];
    [AMessageMember(3)] public string otherData = "";
}
