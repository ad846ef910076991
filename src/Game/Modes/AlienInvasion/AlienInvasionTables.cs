namespace Game.AlienInvasion;

public sealed class Release_CountrydefenserewardConfigVo : Release_BaseConfigVo
{
    public int viewtype; // 1 defence awards, 2 ranking awards
    public string requirec = "", describc = "";
    public int type, number;
    public string reward = "";
    public int sort;
    public string details = "";

    public Dictionary<int, int> awards = [];

    public string require => requirec;
    public string describ => describc;

    public override void Init() => awards = Cells.Amounts(reward).ToMap("奖励列表配置重复： id：");
}

/// <summary>The battle scene of an invaded town. The id is 810000 + battlefield × 100 + class of the town.</summary>
public sealed class Release_CountrydefenseConfigVo : Release_BaseConfigVo
{
    public int battleFieldId, type;
    public float wallhp;                                // factor
    public int totalarmylimit, armylimit;
    public string defPoint = "", monsterPoint = "", randomnumber = "", tick = "", guardsPoint = "", guards_randomnumber = "";
    public int guard_num;
    public string highenemyPoint = "", enemyattacktime = "";
    public string enemymonster = "";                    // the aliens; kind 17 is a tower at the strong point of the same place
    public string enemytipsChinese = "", enemyPoint = "", enemytick = "", enemy_randomnumber = "";
    public int enemyfightcd;
    public string enemyflag = "", enemypointflag = "";  // "camp|flag"
    public float tactic_expdetail, militarydetail;
    public int enemykill;
    public float killdetails;
    public int requirelevel;
    public int wartime;                                 // minutes

    public List<string> enemyTips = [];
    public List<PosPoint> defPointList = [], monsterPointList = [], enemyPointList = [], highenemyPointList = [], speTowersPointList = [];
    public Dictionary<int, string> enemyFlagModelName = [], enemyPointFlagModelName = [];

    public override void Init()
    {
        enemyFlagModelName = Cells.Names(enemyflag).ToDictionary();
        enemyPointFlagModelName = Cells.Names(enemypointflag).ToDictionary();
        enemyTips = [.. enemytipsChinese.Split(';')];
        defPointList = Cells.Points(defPoint);
        monsterPointList = Cells.Points(monsterPoint);
        highenemyPointList = Cells.Points(highenemyPoint);
        enemyPointList = Cells.Points(enemyPoint);

        var kinds = enemymonster.Split(';');
        for (var i = 0; i < Math.Min(kinds.Length, highenemyPointList.Count); i++)
            if (kinds[i] != "" && GameUtil.IntParse(kinds[i].Split('|')[0]) == 17) speTowersPointList.Add(highenemyPointList[i]);
    }
}
