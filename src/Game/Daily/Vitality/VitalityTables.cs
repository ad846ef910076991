namespace Game.Activity;

/// <summary>A daily task.</summary>
public sealed class Release_ActivityConfigVo : Release_BaseConfigVo
{
    public string requirec = "", icon = "";
    public int openlevel, number;
    public int active;            // the points it gives
    public string click = "";
    public int sort;
    public string details = "";

    public string require => requirec;
}

/// <summary>A box that opens at so many points.</summary>
public sealed class Release_ActivityRewardConfigVo : Release_BaseConfigVo
{
    public int require;
    public string item = "", number = "";

    public List<int> rewardIDList = [], rewardNumList = [];

    public override void Init()
    {
        rewardIDList = Cells.AllInts(item);
        rewardNumList = Cells.AllInts(number);
    }
}

/// <summary>A weekly reward.</summary>
public sealed class Release_ActivityWeekConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", describChinese = "";
    public int require;
    public string reward = "";
    public string extraproperty = ""; // "count|factor"
    public string extrareward = "";   // stands first in the lists
    public string pic = "";

    public List<int> rewardIDList = [], rewardNumList = [];

    public string name => nameChinese;
    public string describe => describChinese;

    public override void Init()
    {
        foreach (var (item, count) in Cells.Amounts(extrareward).Concat(Cells.Amounts(reward)))
        {
            rewardIDList.Add(item);
            rewardNumList.Add(count);
        }
    }

    /// <summary>How many times the extra reward is paid after so many full days: the factor of the highest step reached, at least the first.</summary>
    public float GetPropertyNum(int count)
    {
        var steps = extraproperty.Split(';').Select(static step => step.Split('|')).Where(static step => step.Length == 2).ToList();
        var reached = steps.FindLast(step => GameUtil.IntParse(step[0]) <= count) ?? steps.FirstOrDefault();
        return reached == null ? 1 : GameUtil.FloatParse(reached[1]);
    }
}
