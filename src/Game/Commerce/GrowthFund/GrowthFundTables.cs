namespace Game.Activity;

/// <summary>A tab of the growth fund; row 6601 is its purchase.</summary>
public sealed class Release_ActFundConfigVo : Release_BaseConfigVo
{
    public string name_chinese = "", text = "", help = "", type = "", level = "", details1 = "";
    public string details2 = ""; // "requirement|param1|param2" for each task
    public string probability = "", reward = "", number = "", extra_probability = "", extra_id = "", extra_number = "";
    public string cost1 = "", cost2 = "", cost3 = "", costtips = "", limit = "", limit_det = "", text1 = "";

    public string requirement = "", param1 = "", param2 = "", sortParam1 = "";

    public string name => name_chinese;

    public override void Init()
    {
        var groups = details2.Split(';').Select(g => g.Split('|')).ToList();
        (requirement, param1, param2) = (Values(0), Values(1), Values(2));

        string Values(int place) => string.Join(';', groups.Where(g => g.Length > place).Select(g => g[place]));
    }

    public List<int> GetDesIDList() => Cells.Ints(text);
    public List<int> GetParam1List() => Cells.Ints(param1);
    public List<string> GetDetail1List() => [.. details1.Split(';', StringSplitOptions.RemoveEmptyEntries)];
}
