namespace Game.Building;

/// <summary>Something that happens at a building of the city.</summary>
public sealed class Release_BuildEventConfigVo : Release_BaseConfigVo
{
    public string eventnameChinese = "", textChinese = "", eventicon = "";
    public int eventtype;           // second key of the event list's order
    public string eventnumber = ""; // the effect's value
    public string begineffect = "";
    public int eventtime;           // seconds
    public int eventview;           // colour of the name, marker on the city map
    public int buildid;
    public string buildpic = "", doneeffect = "";
    public int eventdonetime;       // seconds
    public string reward = "", tipsChinese = "";

    public Dictionary<int, int> rewardDic = [];

    public string eventname => eventnameChinese;
    public string text => textChinese;
    public string tips => tipsChinese;

    public override void Init() => rewardDic = Cells.Amounts(reward).ToMap("奖励ID重复 id： ");
}

/// <summary>The events among which a level of the role draws. No table holds them yet.</summary>
public sealed class Release_BuildEventRandomConfigVo : Release_BaseConfigVo
{
    public int level;
    public string randomproperty = "", randomevent = "";
}
