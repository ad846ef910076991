namespace Game.Alliance;

/// <summary>What an army earns for the towns it holds. A reward is "item|amount|per world level|towns|factor for each town above".</summary>
public sealed class Release_ArmysalaryConfigVo : Release_BaseConfigVo
{
    const int Numbers = 5, Always = 2;

    public int beginTime, endTime; // hours
    public int modulus;
    public string reward1 = "", reward2 = "", reward3 = "", reward4 = "";
    public int nextid;

    public List<List<float>> rewardList = [];

    public override void Init() => rewardList = [.. new[] { reward1, reward2, reward3, reward4 }.Select(SetReward)];

    static List<float> SetReward(string reward)
    {
        var numbers = Cells.AllFloats(reward, '|');
        if (numbers.Count != Numbers) Log.Error("军资奖励配置  ArmysalaryConfigVo 配置错误  reward = " + reward);
        return numbers;
    }

    /// <summary>What a camp's army is paid. The last two are only for those who hold more towns than are asked for.</summary>
    public List<(int Id, int Count)> RewardsOf(Release_ArmySalaryRespMessageVo salary, int camp)
    {
        var towns = camp switch { 1 => salary.cityNum1, 2 => salary.cityNum2, 3 => salary.cityNum3, _ => 0 };
        var rewards = new List<(int, int)>();
        foreach (var (index, reward) in rewardList.Index())
        {
            if (reward is not [var item, var amount, var perLevel, var threshold, var perTown] || index >= Always && towns <= threshold) continue;
            var factor = (towns - threshold) * perTown + 1;
            if (index >= Always) factor = MathF.Truncate(factor);
            if ((amount + perLevel * salary.worldLevel) * modulus * factor is > 0 and var count) rewards.Add(((int)item, (int)count));
        }
        return rewards;
    }
}
