namespace Game.Gem;

/// <summary>The flag under which the wearer of a gem fights: a general's, a great general's, the king's, the emperor's.</summary>
public enum EGemFlagType { 普通将旗 = 1, 大将旗, 王旗, 皇旗 }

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
    public int flaglevel;            // EGemFlagType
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
