namespace Game.Alliance;

/// <summary>What an army earns for the towns it holds. A reward is "item|amount|per world level|towns|factor for each town above".</summary>
public sealed class Release_ArmysalaryConfigVo : Release_BaseConfigVo
{
    public int beginTime, endTime, modulus;
    public string reward1 = "", reward2 = "", reward3 = "", reward4 = "";
    public int nextid;

    public List<List<float>> rewardList = [];

    public override void Init() =>
        rewardList = [Cells.AllFloats(reward1, '|'), Cells.AllFloats(reward2, '|'), Cells.AllFloats(reward3, '|'), Cells.AllFloats(reward4, '|')];
}
