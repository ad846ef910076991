namespace Game.GrainPrintingShop;

/// <summary>A pool of seals.</summary>
public sealed class Release_GrainPrintStoreConfigVo : Release_BaseConfigVo
{
    public string type = ""; // "element|weight"
    public int times;        // appraisals before the pool is shown

    public List<(int type, float weight)> grainPrintTypeList = [];

    public override void Init() => grainPrintTypeList = [.. Cells.Pairs(type).Select(p => (p.key, GameUtil.FloatParse(p.value)))];
}

/// <summary>A kind of seal stone.</summary>
public sealed class Release_GrainPrintStoreTypeConfigVo : Release_BaseConfigVo
{
    public string probability = "";          // "probability|key"
    public int onetimecost, tentimescost;
    public string picview = "", effect = "";
    public int freelasttime;                 // minutes between free draws
    public int freelimittimes;
    public string text = "";

    /// <summary>-1 is a converted stone, 0 a fragment, 1 to 5 a seal of that level.</summary>
    public List<(int key, float probability)> grainPrintShopAwardList = [];

    public override void Init() => grainPrintShopAwardList =
        [.. from piece in probability.Split(';') let parts = piece.Split('|') where parts.Length == 2 select (GameUtil.IntParse(parts[1]), GameUtil.FloatParse(parts[0]))];
}
