namespace Game.Activity;

/// <summary>The first recharge's stages. A slot is one place in the lists; its stage stands in "requirement".</summary>
public sealed class Release_ActFirstConfigVo : Release_BaseConfigVo
{
    public string name = "";
    public int uiType, actType, reset, type;
    public string desID = "", requirement = "", param1 = "", param2 = "";
    public string props1 = "", number1 = "", props2 = "", number2 = "", props3 = "", number3 = "";
    public string props4 = "", number4 = "", props5 = "", number5 = "", props6 = "", number6 = "";
}
