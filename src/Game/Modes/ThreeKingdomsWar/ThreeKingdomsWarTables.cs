namespace Game.ThreeKindomsWar;

/// <summary>A war line of the campaign.</summary>
public sealed class Release_InstanceWarTypeConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", icon = "", pic = "";
    public int list;
    public string descInstanceChinese = "";
    public int openlevel;
    public int number;          // of chapters
    public string grounds = ""; // on which they lie

    public List<int> groundList = [];

    public string name => nameChinese;
    public string descInstance => descInstanceChinese;

    public override void Init() => groundList = Cells.Ints(grounds);
}

/// <summary>A stage of the campaign.</summary>
public sealed class Release_InstanceWarConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public string chapterChinese = "";                                   // of the chapter's first stage
    public int warid;
    public string informationChinese = "";
    public int chapter_map;
    public string roleChinese = "", place = "", dialogueChinese = "";    // speaker, side and text of each line of the story
    public int battleFieldId;
    public int attordef;                                                 // 1 the player defends, 2 attacks
    public int type, openlevel, timeLimit, armylimit;
    public string point = "", brush_id = "";
    public int energy;
    public string skilltime = "";
    public int wall;
    public string freward = "", fnumber = "";                            // for the first time
    public string reward = "", number = "";
    public string probareward = "";                                      // "chance|item|count"
    public int nextid, fight;

    public List<int> brushIdList = [], frewardList = [], fnumberList = [], rewardList = [], numberList = [];
    public List<int> probarewardList = [], probarewardNumberList = [];
    public PosPoint playerPoint;
    public List<string> dialogueList = [], roleList = [], placeList = [];

    public string name => nameChinese;
    public string chapter => chapterChinese;
    public string information => informationChinese;
    public string role => roleChinese;
    public string dialogue => dialogueChinese;

    public override void Init()
    {
        brushIdList = Cells.Ints(brush_id);
        frewardList = Cells.Ints(freward);
        fnumberList = Cells.Ints(fnumber);
        rewardList = Cells.Ints(reward);
        numberList = Cells.Ints(number);
        foreach (var piece in probareward.Split(';'))
        {
            if (piece.Split('|') is not [_, var item, var count]) continue;
            probarewardList.Add(GameUtil.IntParse(item));
            probarewardNumberList.Add(GameUtil.IntParse(count));
        }
        if (point != "") playerPoint = Cells.Point(point);
        dialogueList = [.. dialogueChinese.Split(';')];
        roleList = [.. roleChinese.Split(';')];
        placeList = [.. place.Split(';')];
    }
}
