namespace Game.World;

/// <summary>Kinds of government affairs.</summary>
public enum LittleType
{
    NewMilitaryAffairs = 1, Tonden, Mining, RecruitSoldiers, GemShopper, RecruitCarpenter, presedentShopper, SellFood, CallWorker, BigGet, MarbleMining,
}

/// <summary>A government affair, as it can appear on a town.</summary>
public sealed class Release_EventConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", icon = "";
    public int type1;                          // 6 runs at once, without a window
    public int type2;                          // a LittleType
    public string level_cv = "";               // the level bands in which it appears
    public string need_id = "", need_num = "";
    public int time;                           // seconds
    public string reward_id = "", reward_num = "", ButtonChinese = "";

    public List<int> level_cvList = [], need_idList = [], need_numList = [], reward_idList = [];
    public List<float> reward_numList = [];

    public string name => nameChinese;
    public string Button => ButtonChinese;

    public override void Init()
    {
        level_cvList = Cells.Ints(level_cv);
        need_idList = Cells.Ints(need_id);
        need_numList = Cells.Ints(need_num);
        reward_idList = Cells.Ints(reward_id);
        reward_numList = Cells.Floats(reward_num);
    }
}

/// <summary>Which affairs are drawn together.</summary>
public sealed class Release_EventRandomConfigVo : Release_BaseConfigVo
{
    public string Random_type = ""; // 1: each kind by its own chance, 2: one of them by weight
    public string Random_id = "", probability = "", RemarksChinese = "";

    public string Remarks => RemarksChinese;
}
