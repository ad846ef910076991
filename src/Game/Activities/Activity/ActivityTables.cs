namespace Game.Activity;

/// <summary>Texts and pictures of an activity.</summary>
public sealed class Release_ActivityDescribeConfigVo : Release_BaseConfigVo
{
    public string act_desChinese = "";
    public string list_desChinese = ""; // a task: "%s1" to "%s3" and "%i" stand for its parameters
    public string list_txtChinese = ""; // what a parameter selects by its number
    public string act_icon = "", des_chart = "", Remarks = "";

    public string act_des => act_desChinese;
    public string list_des => list_desChinese;
    public string list_txt => list_txtChinese;
}
