namespace Game.Gem;

/// <summary>A gem of one kind and level.</summary>
public sealed class Release_GemConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int gemopenlevel, gemlevel;
    public int framelevel;           // rarity
    public int maxquantity;
    public int cost;                 // silver for taking it out of a general
    public int atk, def, hp, brave;
    public string contestup = "";
    public int flaglevel;            // 1 general's, 2 great general's, 3 king's, 4 emperor's flag
    public int lvlupway;
    public int expend;               // copies for an upgrade
    public string probability = "", gemicon = "";
    public int nextid;

    public ERare eGemRare;
    public List<float> contestUpList = [], probabilityList = [];

    public string gemname => nameChinese;

    public override void Init()
    {
        eGemRare = (ERare)framelevel;
        contestUpList = Cells.Floats(contestup);
        probabilityList = Cells.Floats(probability);
    }
}
