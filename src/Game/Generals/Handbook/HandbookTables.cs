namespace Game.Handbook;

/// <summary>A step of the collection awards. The first step of a chain ends on 001.</summary>
public sealed class Release_HandbookConfigVo : Release_BaseConfigVo
{
    public string require = ""; // "rarity|count"
    public string reward = "";
    public int decrease, loyalty, reputation, nextid;
    public string descChinese = "";

    public ERare requireGeneralRare;
    public int requireGeneralNum;
    public Dictionary<int, int> dicItemId_Num = [];

    public string desc => descChinese;

    public override void Init()
    {
        if (require.Split('|') is [var rare, var number]) (requireGeneralRare, requireGeneralNum) = ((ERare)GameUtil.IntParse(rare), GameUtil.IntParse(number));
        dicItemId_Num = Cells.Amounts(reward).ToMap("奖励ID重复 id： ");
    }
}
