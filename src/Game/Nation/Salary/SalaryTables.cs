namespace Game.Salary;

/// <summary>The salary of an office.</summary>
public sealed class Release_SalaryConfigVo : Release_BaseConfigVo
{
    public string reward_id = "", reward_num = "", Icon = "";
    public string RemarksChinese = ""; // the office's name

    public List<int> rewardIdList = [], rewardNumList = [];

    public string Remarks => RemarksChinese;

    public override void Init()
    {
        rewardIdList = Cells.AllInts(reward_id);
        rewardNumList = Cells.AllInts(reward_num);
    }
}
