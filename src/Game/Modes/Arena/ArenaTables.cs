namespace Game.Arena;

/// <summary>A wave of enemies.</summary>
public sealed class Release_InstanceBrushConfigVo : Release_BaseConfigVo
{
    public int way, stage, pointID;
    public string pointViewChinese = ""; // where the wave comes from, in words
    public string monsterPoint = "", time = "", monster = "", number = "", skilltime = "";

    public List<int> monsterList = [], numberList = [];
    public PosPoint refreshPoint;

    public string pointView => pointViewChinese;

    public override void Init()
    {
        monsterList = Cells.AllInts(monster);
        numberList = Cells.AllInts(number);
        if (monsterPoint != "") refreshPoint = Cells.Point(monsterPoint);
    }
}

/// <summary>A stage of the challenge chapters. The id is 500000 + chapter × 1000 + stage.</summary>
public sealed class Release_InstanceMainTaskConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public string chapterChinese = "", informationChinese = ""; // of the chapter's first stage
    public string chapter_map = "", enemyChinese = "";
    public int battleFieldId, openlevel, timeLimit, armylimit;
    public string point = "", brush_id = "";
    public int energy;
    public string skilltime = "", reward = "", number = "";
    public int expup;                                           // level against which the bonus on experience is counted
    public int nextid, protid, fight;

    public List<int> rewardIDList = [], rewardNumList = [], brushIdList = [];
    public List<string> enemyList = [];
    public PosPoint playerPoint;

    public string name => nameChinese;
    public string chapter => chapterChinese;
    public string information => informationChinese;
    public string enemy => enemyChinese;

    public override void Init()
    {
        rewardIDList = Cells.Ints(reward);
        rewardNumList = Cells.Ints(number);
        brushIdList = Cells.Ints(brush_id);
        enemyList = [.. enemyChinese.Split(';')];
        if (point != "") playerPoint = Cells.Point(point);
    }
}
