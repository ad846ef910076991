namespace Game.Expedition;

/// <summary>What a number of victories in a row brings.</summary>
public sealed class Release_ExpeditionConfigVo : Release_BaseConfigVo
{
    public int kill_number, army_limit;
    public string item = "", number = "", win_probability = "", fight_probability = "", loss_probability = "";
    public int decrease; // the price of refusing a challenge

    public List<int> itemIdList = [], numberList = [];

    public override void Init()
    {
        itemIdList = Cells.AllInts(item);
        numberList = Cells.AllInts(number);
    }
}

/// <summary>A battle scene: 600001 of the expedition, 600002 of the ranked ladder.</summary>
public sealed class Release_ExpeditionFieldConfigVo : Release_BaseConfigVo
{
    public int battleFieldId;
    public string atkPoint = "", defPoint = "";
    public int lasttime;                // seconds that a challenge waits for an answer
    public string tipsChinese = "";
    public int energy;
    public float separatetime;
    public int armylimit;
    public string systemskill = "";
    public int details;                 // weight of the level difference in the second reward
    public string itemid = "", fightreward = "";
    public int limit;                   // accepted challenges that earn the first reward
    public string wine = "", dialogueChinese = "";

    public List<PosPoint> defPointList = [], atkPointList = [];

    public string tips => tipsChinese;
    public string dialogue => dialogueChinese;

    public override void Init()
    {
        defPointList = Cells.Points(defPoint);
        atkPointList = Cells.Points(atkPoint);
    }
}
