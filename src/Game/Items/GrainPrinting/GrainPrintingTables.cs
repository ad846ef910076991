namespace Game.GrainPrinting;

/// <summary>The element of a seal.</summary>
public enum GrainPrintingType { None, Gold, Wood, Water, Fire, Soil }

/// <summary>A wheel disc. Its value is that of the equipment slot it goes with.</summary>
public enum WheelDiscType { DivineTroops = 1, BaoJia, DivineHorse, TreasureOrnament }

/// <summary>What seals and discs add to every general, by the rows of the table "att".</summary>
public enum SealAttribute { Attack = 11, Defence, Troops, Command, Courage }

/// <summary>A seal of one kind and level.</summary>
public sealed class Release_GrainPrintingConfigVo : Release_BaseConfigVo
{
    /// <summary>The items of which a first seal is joined: this plus the element.</summary>
    public const int Fragments = 1080000;

    public string nameChinese = "", wenyinicon = "";
    public int wenyintype, wenyinlevel, wenyinquality;
    public string propertynum = "";   // "attribute|value"
    public int maxquantity;
    public int coinExpend, expend;    // silver and copies for the next level
    public int nextid;

    public GrainPrintingType grainPrintingType;
    public Dictionary<int, float> propertyAddDic = [];

    public string name => nameChinese;

    public override void Init()
    {
        grainPrintingType = (GrainPrintingType)wenyintype;
        propertyAddDic = Cells.Shares(propertynum).ToMap("纹印属性加成配置重复的ID : ");
    }
}

/// <summary>A level of a wheel disc. The id is the disc times 1000 plus a number from 1.</summary>
public sealed class Release_WheelDiscConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", lunpantype = "";
    public int lunpanlevel;
    public int unlocklevel;           // levels of its seals in all
    public string propertynum = "";
    public int nextId;

    public WheelDiscType lunPanType;
    public Dictionary<int, float> propertyAddDic = [];

    public string name => nameChinese;

    public override void Init()
    {
        lunPanType = (WheelDiscType)GameUtil.IntParse(lunpantype);
        propertyAddDic = Cells.Shares(propertynum).ToMap("轮盘属性加成配置重复的ID : ");
    }
}
