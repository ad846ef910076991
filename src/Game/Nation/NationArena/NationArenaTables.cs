namespace Game.NationArena;

/// <summary>A level of a camp's arena. The id is 820000 + camp × 1000 + level, and the id of its battle scene.</summary>
public sealed class Release_CountryContestConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int camp, battleFieldId, type, level, wall;
    public string wallPoint = "";
    public int contestcontinue;  // minutes
    public int totalarmylimit, armylimit;
    public string atkPoint = "";
    public int deflimit;
    public string defPoint = "", tick = "", randommonster = "", randomnumber = "";
    public int fighttick;
    public int mapskillwave;     // guard markers on the battle screen
    public string mapskillID = "", mapskilltitle = "", contestgard = "", gardPoint = "";
    public int enemykill, wallattack;
    public float tactic_expdetail, militarydetail;
    public string itemlimit = ""; // the battle items that may be used
    public string reward = "";
    public int defsum;

    public Dictionary<int, int> awards = [];
    public List<int> itemLimitList = [], skillIdList = [], v_MonsterList = [];
    public List<PosPoint> monterPointList = [], atkPointList = [], guardPointList = [];
    public List<string> skillTipList = [];

    public string name => nameChinese;

    public override void Init()
    {
        awards = Cells.Amounts(reward).ToMap("奖励列表配置重复： id：");
        itemLimitList = Cells.Ints(itemlimit);
        monterPointList = Cells.Points(defPoint);
        atkPointList = Cells.Points(atkPoint);
        guardPointList = Cells.Points(gardPoint);
        skillIdList = Cells.Ints(mapskillID);
        skillTipList = [.. mapskilltitle.Split(';')];
        var guards = contestgard.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static guard => GameUtil.IntParse(guard.Split('|')[0]));
        v_MonsterList = [.. Cells.Ints(randommonster), .. guards];
    }
}

/// <summary>A task of the nation arena.</summary>
public sealed class Release_CountryContestPointConfigVo : Release_BaseConfigVo
{
    public string namec = "", describc = "";
    public int number;
    public string reward = "", details = "";

    public Dictionary<int, int> awards = [];

    public string name => namec;
    public string describ => describc;

    public override void Init() => awards = Cells.Amounts(reward).ToMap("奖励列表配置重复： id：");
}
