namespace Game.Military;

public sealed class Release_MilitaryPledgeConfigVo : Release_BaseConfigVo
{
    public int type;             // 1 daily, 2 weekly
    public string requirec = ""; // the name
    public string describc = ""; // "%s" stands for the target
    public int desperate;        // picks the icon
    public string details = "";

    public string require => requirec;
    public string describ => describc;
}

/// <summary>A level of a pledge.</summary>
public sealed class Release_MilitaryPledgeLevelConfigVo : Release_BaseConfigVo
{
    public int require;
    public string reward = "";

    public Dictionary<int, int> awards = [];

    public override void Init() => awards = Cells.Amounts(reward).ToMap("奖励列表配置重复： id：");
}
