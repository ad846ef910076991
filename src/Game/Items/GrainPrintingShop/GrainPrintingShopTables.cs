namespace Game.GrainPrintingShop;

public static class StoneItems
{
    const int Common = 1000010, Advanced = 1000011;

    /// <summary>The item that a draw of this kind uses up.</summary>
    public static int Of(StoneType type) => type == StoneType.AdvancedStone ? Advanced : Common;
}

/// <summary>A pool of seals.</summary>
public sealed class Release_GrainPrintStoreConfigVo : Release_BaseConfigVo
{
    const int Elements = 5, AllElements = 1704;

    public string type = ""; // "element|weight"
    public int times;        // appraisals before the pool is shown

    public List<(int type, float weight)> grainPrintTypeList = [];

    public override void Init() => grainPrintTypeList = Cells.Shares(type);

    /// <summary>Its elements one by one, unless it has all five.</summary>
    public string ChangeTypeToName()
    {
        var elements = grainPrintTypeList.Select(static share => share.type).Where(static element => element is >= 1 and <= Elements).ToList();
        return elements.Distinct().Count() == Elements ? Text(AllElements) : string.Concat(elements.Select(static element => Text(AllElements + element)));
    }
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
