namespace Game.ArenaPvP;

/// <summary>The rewards of a band of ranks.</summary>
public sealed class ArenaRewardConfigVo : Release_BaseConfigVo
{
    public int startid, endid;
    public string item = "", number = "";

    public List<int> itemList = [], numList = [];

    public override void Init()
    {
        itemList = Cells.Ints(item, '|');
        numList = Cells.Ints(number, '|');
    }
}
