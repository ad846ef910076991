namespace Game.Instance;

/// <summary>A kind of daily instances.</summary>
public sealed class Release_InstanceTypeConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", descRewardChinese = "", descInstanceChinese = "", icon = "";
    public int list;       // order
    public int day_number; // free attempts a day
    public int openlevel;

    public string name => nameChinese;
    public string descReward => descRewardChinese;
    public string descInstance => descInstanceChinese;
}

/// <summary>A daily instance for one level band. The id is 401000 + kind × 10000 + difficulty × 1000 + band.</summary>
public sealed class Release_InstanceConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int battleFieldId, type, difficulty, openlevel, level;
    public int timeLimit;                 // seconds
    public int stage;                     // waves
    public int armylimit, timestart;
    public string point = "", defPoint = "", brush_id = "";
    public int energy;
    public string skilltime = "";
    public int wall;
    public int reward;                    // an item or a gem
    public int reward_detail, number;     // the amount shown is level / reward_detail × number
    public string pic = "";

    public List<int> brushIdList = [];
    public PosPoint playerPoint;

    public string name => nameChinese;

    public override void Init()
    {
        brushIdList = Cells.Ints(brush_id);
        if (point != "") playerPoint = Cells.Point(point);
    }
}
