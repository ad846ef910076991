namespace Game.Military;

/// <summary>A merit level.</summary>
public sealed class Release_MilitaryConfigVo : Release_BaseConfigVo
{
    public int level;
    public float number; // merit it needs, times the factor of the role's level
    public int military_flag;
    public float kill, wall;
    public string reward = "";
}

public sealed class Release_MilitaryTaskConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int type;  // picks the icon
    public int type2; // where the button leads
    public string require = "", reward = "";

    public int finishNumber;
    public string[] rewardItemArray = [];

    public string name => nameChinese;

    public override void Init()
    {
        finishNumber = GameUtil.IntParse(require);
        rewardItemArray = reward.Split(';');
    }
}
