namespace Game.Home;

/// <summary>Advice on how to gain fighting power. The id is the type times 100 plus a step.</summary>
public sealed class Release_FightingConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", descChinese = "", desc2Chinese = "", icon = "";
    public int type, level;
    public int denominator;            // the target
    public int parameter1, parameter2; // what each general is measured by
    public int follow;                 // the next advice once this one is followed

    public string name => nameChinese;
    public string describe => descChinese;
    public string describe2 => desc2Chinese;
}
