namespace Game.Achieve;

/// <summary>A tier of an achievement. The tiers of one type stand next to each other.</summary>
public sealed class Release_AchieveConfigVo : Release_BaseConfigVo
{
    public string namec = "", describc = "";
    public int point, belong, type;
    public string require = "", reward = "";
    public int nextid;

    public ItemSimpleInfo[] rewardsList = [];
    public long m_require;

    public string name => namec;
    public string describ => describc;

    public override void Init()
    {
        rewardsList = [.. Cells.Amounts(reward).Select(r => new ItemSimpleInfo(r.id, r.count))];
        m_require = GameUtil.LongParse(require.Split(';')[^1]);
    }
}

/// <summary>What a sum of achievement points brings.</summary>
public sealed class Release_AchievePointConfigVo : Release_BaseConfigVo
{
    public string icon = "", titlec = "";
    public int require;
    public string reward = "";

    public ItemSimpleInfo[] rewardsList = [];

    public string title => titlec;

    public override void Init() => rewardsList = [.. Cells.Amounts(reward).Select(r => new ItemSimpleInfo(r.id, r.count))];
}
