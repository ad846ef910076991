/// <summary>A named constant.</summary>
public sealed class Release_CurConfigConfigVo : Release_BaseConfigVo
{
    public string parameterChinese = "";
    public string descChinese = ""; // for the table's editors

    public string parameter => parameterChinese;
    public string desc => descChinese;
}

/// <summary>The text behind a feature's help button.</summary>
public sealed class Release_HelpConfigVo : Release_BaseConfigVo
{
    public string titleChinese = "";
    public string textChinese = "";
    public string textChinese1 = ""; // while recharging is closed
    public int size;

    public string title => titleChinese;
    public string text => textChinese;
    public string text1 => textChinese1;
}

/// <summary>A floating tip or a label of several parts.</summary>
public sealed class Release_TipsConfigVo : Release_BaseConfigVo
{
    public string textChinese = "";
    public string[] txt = [];

    public string text => textChinese;

    public override void Init()
    {
        textChinese = Release_Language.AddLineBreak(textChinese);
        txt = textChinese.Split('|');
    }
}

/// <summary>A result code of the server.</summary>
public sealed class Release_ErrorCodeConfigVo : Release_BaseConfigVo
{
    public string descChinese = ""; // for the table's editors
    public string clientChinese = "";

    public string desc => descChinese;
    public string client => clientChinese;
}

public sealed class Release_LanguageConfigVo : Release_BaseConfigVo
{
    public string Chinese = "";
}
