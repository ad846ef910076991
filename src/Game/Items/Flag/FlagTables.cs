namespace Game.Flag;

/// <summary>How the flag screen shows a flag: strengthened through states, only explained, levelled by experience.</summary>
public enum FlagUIType { ContainOtherSteps = 1, Special, Mormal }

public enum FlagStrengthType { CantStrengthNoUpLevel, CanStrength, Unknowns, UpLevelByOnlineTime, UpLevelByCityWarKillEnemies }

/// <summary>An army flag of one state and level. The id is flag × 10000 + state × 100 + level.</summary>
public sealed class Release_FlagConfigVo : Release_BaseConfigVo
{
    public string descChinese = "", desc2Chinese = "", nameChinese = "", res = "", eff = "", icon = "";
    public string eff_coordinate = "", num_coordinate = ""; // "x;y;z" on the model
    public int quality, ui_type;
    public int Advanced;                                    // 1: has states to look through
    public int atk, def, hp;
    public string i_skill_id = "", ExplainChinese = "";
    public int Streng_level, Streng_type;
    public string Streng_param = "";
    public int Streng_up;                                   // experience for the next level
    public string Streng_probab = "";                       // hundredths of a percent
    public string Streng_consume = "";
    public int Str_skill_level;
    public string skillTxtChinese = "", Streng_icon = "";
    public int next_level;

    public List<int> Streng_paramList = [];
    public List<(int Id, int Count)> Costs = [];

    /// <summary>Its picture and its model: whose it is stands behind the name.</summary>
    public string GetFlagResName(string suffix) => res + suffix;

    public string name => nameChinese;
    public string desc => descChinese;
    public string desc2 => desc2Chinese;
    public string Str_skill_txt => skillTxtChinese;
    public string Explain => ExplainChinese;

    public override void Init()
    {
        if (Streng_param != "") Streng_paramList = Cells.AllInts(Streng_param);
        Costs = Cells.Amounts(Streng_consume);
    }
}
