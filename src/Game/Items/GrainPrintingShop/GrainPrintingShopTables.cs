namespace Game.GrainPrintingShop;

/// <summary>A pool of seals.</summary>
public sealed class Release_GrainPrintStoreConfigVo : Release_BaseConfigVo
{
    public string type = ""; // "element|weight"
    public int times;        // appraisals before the pool is shown

    public List<(int type, float weight)> grainPrintTypeList = [];

    public override void Init() => grainPrintTypeList = Cells.Shares(type);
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

    public override void Init()
    {
        foreach (var piece in probability.Split(';'))
            if (piece.Split('|') is [var share, var key]) grainPrintShopAwardList.Add((GameUtil.IntParse(key), GameUtil.FloatParse(share)));
    }
}
