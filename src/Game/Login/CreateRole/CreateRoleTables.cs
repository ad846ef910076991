namespace Game.Login;

/// <summary>Parts of random names. "0" stands for nothing, so the columns may differ in length.</summary>
public sealed class Release_RandomNameConfigVo : Release_BaseConfigVo
{
    public string firstnameChinese = "", maleChinese = "", femaleChinese = "";
}
