namespace Game.General;

/// <summary>A level of a bond between generals.</summary>
public sealed class Release_FetterConfigVo : Release_BaseConfigVo
{
    public int pre_type_id;
    public string pre_name = "", leader = "";
    public int level;
    public int level_parameter;            // how many of the generals it takes
    public string att = "", att_rob = "";  // bonuses, and those left while others hold some of the generals
    public string Reach = "";

    public int[] leaderArr = [];
    public string[] addAttrs = [], addAttrs_Rob = [];
    public bool isShowAttrRob;

    public string name => pre_name;

    public override void Init()
    {
        leaderArr = [.. Cells.AllInts(leader)];
        addAttrs = att.Split(';');
        addAttrs_Rob = att_rob.Split(';');
    }
}
