namespace Game.Levy;

/// <summary>A kind of levy.</summary>
public sealed class Release_TreasureConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int cost, openlevel;
    public int limit;            // a day, -1 without a limit
    public string increase = ""; // step and cap of the rising price
    public int getitem, getnumber;
    public float crtical;
    public string crticalnumber = "";

    public List<int> increaseList = [];

    public string name => nameChinese;
    public int GetBaseCost => cost;

    /// <summary>The price after so many levies in a day, where it rises.</summary>
    public int PriceAfter(int levies) => increaseList.Count < 2 ? 0 : Math.Min(cost + levies * increaseList[0], increaseList[1]);

    public override void Init() => increaseList = Cells.AllInts(increase);
}
