namespace Game.World;

/// <summary>What a fief can produce.</summary>
public sealed class Release_ProductionConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", descChinese = "", icon = "";
    public int level;                           // of the role
    public int frame;                           // rarity
    public string need_id = "", need_num = "";  // iron ore and grain, with a "|" between
    public int time;                            // seconds
    public int exp;
    public string reward_id = "", reward_num = "";

    public string name => nameChinese;
    public string desc => descChinese;
}
