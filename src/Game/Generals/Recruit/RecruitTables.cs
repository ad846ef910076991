namespace Game.General;

public sealed class Release_RecruitConfigVo : Release_BaseConfigVo
{
    public int way;
    public string probability = "", item = "";
    public int type;
    public string number = "";
    public int openlevel; // of the role
}

/// <summary>What a renown level allows.</summary>
public sealed class Release_ReputationConfigVo : Release_BaseConfigVo
{
    public int level, gem, strategics, material;
}
