namespace Game.World;

/// <summary>What damage to a town's wall earns. The first row of a tier is the tier times 100 plus 1.</summary>
public sealed class Release_AtkWallConfigVo : Release_BaseConfigVo
{
    public int ID, type, para;
    public string award_id = "", award_num = "", commentc = "";

    public List<int> rewardIdList = [], rewardNumList = [];

    public string comment => commentc;

    public override void Init()
    {
        rewardIdList = Cells.AllInts(award_id);
        rewardNumList = type == 7
            ? [.. award_num.Split(';').Select(piece => GameUtil.IntParse(piece.Split('|')[0]))]
            : Cells.AllInts(award_num);
    }
}
