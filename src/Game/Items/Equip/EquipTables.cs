namespace Game.Equip;

public sealed class Release_EquipConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", icon = "";
    public string army = "";   // the army types it fits
    public int type;           // slot
    public int quality, star_level;
    public string cost = "";   // "item|count" to forge it, empty when it can't be
    public int atk, def, hp, nextid;

    public List<EArmyType> eArmyTypeList = [];
    public EEquipType eEquipType;
    public ERare eEquipRare;
    public int costItemId, costItemNum;

    public string name => nameChinese;

    public override void Init()
    {
        eArmyTypeList = Cells.AllInts(army).ConvertAll(a => (EArmyType)a);
        eEquipType = (EEquipType)type;
        eEquipRare = (ERare)quality;
        if (cost.Split('|') is [var item, var count]) (costItemId, costItemNum) = (GameUtil.IntParse(item), GameUtil.IntParse(count));
    }
}

/// <summary>A star step of one quality. The next step is the row after it.</summary>
public sealed class Release_EquipLevelConfigVo : Release_BaseConfigVo
{
    public int quality, star_level;
    public float value;       // factor of the stats
    public string cost1 = ""; // items for the next star
    public int cost2;         // silver for the next star

    public ERare eEquipRare;
    public Dictionary<int, int> dicCostItemId_Num = [];

    public override void Init()
    {
        eEquipRare = (ERare)quality;
        dicCostItemId_Num = Cells.Amounts(cost1).ToDictionary();
    }
}

/// <summary>A reinforce level, with the price and the chances of the next one.</summary>
public sealed class Release_EquipReinforceConfigVo : Release_BaseConfigVo
{
    public int level;
    public float value;                                // added to the star factor
    public int cost;
    public int probability, probability1, probability2; // percent: without a hammer, with a common one, with an advanced one
}

/// <summary>What a suit asks of all its pieces.</summary>
public enum EEquipSuitType { quality = 1, reinforce }

/// <summary>The bonus of four pieces that all reach a quality (1001 on) or a reinforce level (2001 on).</summary>
public sealed class Release_EquipSuitConfigVo : Release_BaseConfigVo
{
    public int method, level, quality, star_level, reinforce_level, number;
    public int atk, def, hp;
    public string contestup = "", descChinese = "";
    public int nextid;

    public ERare eRare;

    public string desc => descChinese;

    /// <summary>What it adds to attack and defence in fights for towns.</summary>
    public float ContestShare => contestup is [.. var percent, '%'] ? GameUtil.FloatParse(percent) / 100 : 0;

    public override void Init() => eRare = (ERare)quality;
}
