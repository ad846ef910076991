/// <summary>An attribute that generals, seals and fetters raise.</summary>
public sealed class Release_AttConfigVo : Release_BaseConfigVo
{
    public string att_txt = "", Remarks = "";
    public int numtype; // 1: a share, shown in percent

    public string txt => att_txt;
}
