using System.Globalization;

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

    /// <summary>The first parameters in the order in which the tasks are shown.</summary>
    public string sortParam1 = "";

    public string name => nameChinese;
    public List<int> GetDesIDList => Cells.Ints(desID);
    public List<int> GetParam1List => Cells.Ints(param1 ?? "");

    /// <summary>A ranking's board closes a day before its end, so that its places can be claimed.</summary>
    public static DateTime ClosingOf(DateTime stop) => stop.AddDays(-1);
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

    /// <summary>The setting that tells how many levels share a row.</summary>
    public const int TierWidth = 4300;

    /// <summary>The level that opens it, as its first row tells.</summary>
    public int openLevel = 10000;
    /// <summary>The rows by id, for kinds that use them all.</summary>
    public readonly Dictionary<int, Release_Act_insideMessageVo> dicActs = [];
    /// <summary>What stands in the current row, one entry for each of its tasks.</summary>
    public string requirement = "", param1 = "", param2 = "", sortParam1 = "";
    public int curActInsideLevel;
    public Release_Act_insideMessageVo curActInsideMessageVo = new();

    public string name => nameChinese;
    public List<int> GetParam1List => Cells.Ints(param1);

    public void UpdateInfoBySevenDay(Release_Act_insideMessageVo? row)
    {
        if (row == null) return;
        curActInsideMessageVo = row;
        (requirement, param1, param2) = Release_Act_insideMessageVo.Split(row.details2);
    }

    /// <summary>Rows are kept for as long as the activity runs; what arrives of them again is merged.</summary>
    public void InitDicActs()
    {
        foreach (var row in acts)
        {
            if (!dicActs.TryGetValue(row.id, out var kept)) dicActs[row.id] = kept = row;
            else if (kept != row) kept.UpdateData(row);
            kept.UpdateInfoBySevenDay();
        }
    }

    /// <summary>Chooses the row for the role's level; true when the level has come to another tier that has one.</summary>
    public bool ChooseRow(int level)
    {
        if (Row<Release_CurConfigConfigVo>(TierWidth) is not { } width) return false;
        var tier = (int)MathF.Ceiling(level / GameUtil.FloatParse(width.parameterChinese));
        if (tier == curActInsideLevel) return false;
        curActInsideLevel = tier;
        if (acts is [var first, ..] && int.TryParse(first.level, out var lowest) && lowest > 0) openLevel = lowest * 10 - 9;
        if (acts.Find(row => row.GetLevelList.Contains(tier)) is not { } found) return false;
        curActInsideMessageVo = found;
        return true;
    }
}

/// <summary>A row of an in-game activity: a tab of tasks, or what holds for players of some levels.</summary>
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

    public string requirement = "", param1 = "", param2 = "", sortParam1 = "";

    public string name => nameChinese;
    public string text => textChinese;
    public List<int> GetLevelList => Cells.Ints(level);
    public List<int> GetRewardList => Cells.Ints(reward);
    public List<int> GetNumberList => Cells.Ints(number);
    public List<int> GetExtraProList => Cells.Ints(extra_probability);
    public List<int> GetParam1List => Cells.Ints(param1);
    public string[] GetDetail1List => details1.Split(';', StringSplitOptions.RemoveEmptyEntries);
    public string[] GetDetail2List => details2.Split(';', StringSplitOptions.RemoveEmptyEntries);
    public List<int> GetDesIDList => Cells.Ints(text);

    public int GetCost1ByBuyNum(int count) => Price(cost1, count);
    public int GetCost2ByBuyNum(int count) => Price(cost2, count);

    /// <summary>What a shop asks for one of its goods, counted from 1, after so many purchases. Factors are decimal, as the price is rounded up.</summary>
    public int GoodsPrice(int goods, int bought)
    {
        if (!decimal.TryParse(cost2.Split(';').ElementAtOrDefault(goods - 1), CultureInfo.InvariantCulture, out var factor)) return 0;
        return (int)decimal.Ceiling(factor * GetCost1ByBuyNum(bought));
    }

    /// <summary>The price of the largest threshold that isn't above the count, the first one below all.</summary>
    static int Price(string cell, int count)
    {
        var prices = Cells.Amounts(cell);
        return prices[Math.Max(0, prices.FindLastIndex(price => price.id <= count))].count;
    }

    public void UpdateInfoBySevenDay() => (requirement, param1, param2) = Split(details2);

    /// <summary>Takes entries of three parts apart, "5|1|2;10|3|4", into a list of each part.</summary>
    internal static (string, string, string) Split(string details)
    {
        var parts = (string[])["", "", ""];
        var entries = details.Split(';');
        for (var i = 0; i < entries.Length; i++)
            foreach (var (place, part) in entries[i].Split('|').Take(3).Index())
                parts[place] += i < entries.Length - 1 ? part + ";" : part;
        return (parts[0], parts[1], parts[2]);
    }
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

// ---- claims and purchases -----------------------------------------------------------------------------------

public sealed class Release_BReceiveAwardSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityId;
    [AMessageMember(2)] public int taskId;
}

public sealed class Release_ReceiveAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityId;
    [AMessageMember(2)] public Release_TaskMessageVo? task;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(4)] public List<Release_ShowItemMessageVo> items = [];
}

public sealed class Release_GetActivityTasksReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityId;
}

public sealed class Release_BcdkReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityId;
    [AMessageMember(2)] public string cdk = "";
}

public sealed class Release_BcdkRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> items = [];
}

public sealed class Release_ForumCommentReqSendVo : Release_BaseSendVo;

public sealed class Release_ForumCommentRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RoleMessageVo? role;
}

// ---- what the realm tells on its own ------------------------------------------------------------------------

public sealed class Release_ActivityStartNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_DBOActivityInfoMessageVo? info;
}

public sealed class Release_InsActivityStartNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_InsActivityInfoMessageVo? insInfo;
}

public sealed class Release_ActivityStopNotifyMessageVo : Release_BaseMessageVo
{
    public const int Operating = 1, Inside = 2;

    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public int type;
}

/// <summary>How many have been given for stages of the challenge, which are the first on a new server to be won.</summary>
public sealed class Release_AcitityNewServerGoNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> stages = [];
    [AMessageMember(2)] public List<int> receives = [];
}

public sealed class Release_PushActivityTaskDataMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityId;
    [AMessageMember(2)] public List<Release_TaskMessageVo> task = [];
    [AMessageMember(3)] public string otherData = "";
}

public sealed class Release_PushActivityConfigMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_DBOActivityInfoMessageVo? dboInfo;
    [AMessageMember(2)] public Release_InsActivityInfoMessageVo? insInfo;
}
