/// <summary>The texts behind the help buttons.</summary>
public sealed class HelpManager : Singleton<HelpManager>
{
    public string fief => Text(101);
    public string guard => Text(102);
    public string interalRefresh => Text(103);
    public string recruit => Text(104);
    public string general => Text(105);
    public string gem => Text(106);
    public string equip => Text(107);
    public string strategics => Text(108);
    public string sacrifice => Text(109);
    public string instance => Text(110, AppSetting.v_IsCloseRecharge);
    public string militaryExploits => Text(111);
    public string countryWar => Text(112);
    public string conquer => Text(113);
    public string grainPrinting => Text(115);
    public string threeVisit => Text(201);
    public string peachSworn => Text(202);
    public string arenaPvP => Text(203);

    static string Text(int id, bool alternative = false) => Row<Release_HelpConfigVo>(id) is { } row
        ? (alternative ? row.text1 : row.text).Replace("\\n", "\n") : "";
}
