namespace Game.Strategics;

/// <summary>A level of a strategy. The id is the type times 100 plus the level; level 0 is the one not yet learnt.</summary>
public sealed class Release_StrategicsConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", icon = "";
    public string pre_strategics = "";   // "1|role level", "2|required row"
    public string army = "";             // whom property_up helps
    public int stra_stage, level, max_level;
    public string property = "";         // "attribute|value"
    public int per_cost;                 // books for one step
    public int cost;                     // progress to the next level
    public int sudden_open;
    public float sudden_learn, crtical;  // hundredths of a percent
    public string crticalnumber = "";
    public int gold_use;
    public float property_up;
    public int nextid;

    public int unlockLevel;
    public List<int> preStrategicsIdList = [];
    public Dictionary<int, float> dicAttributeType_Value = [];
    public float strategicsAddValue;     // as the fighting power counts it

    public string name => nameChinese;

    public override void Init()
    {
        foreach (var (kind, value) in Cells.Amounts(pre_strategics))
            if (kind == 1) unlockLevel = value;
            else preStrategicsIdList.Add(value);
        foreach (var (attribute, value) in Cells.Shares(property))
        {
            dicAttributeType_Value[attribute] = value;
            strategicsAddValue = value / 100;
        }
    }
}
