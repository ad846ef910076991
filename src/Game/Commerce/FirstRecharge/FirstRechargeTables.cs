namespace Game.Activity;

/// <summary>The first recharge's stages. A slot is one place in the lists; its stage stands in "requirement".</summary>
public sealed class Release_ActFirstConfigVo : Release_BaseConfigVo
{
    public string name = "";
    public int uiType, actType, reset, type;
    public string desID = "", requirement = "", param1 = "", param2 = "";
    public string props1 = "", number1 = "", props2 = "", number2 = "", props3 = "", number3 = "";
    public string props4 = "", number4 = "", props5 = "", number5 = "", props6 = "", number6 = "";

    public List<int> GetDesIDList() => Cells.Ints(desID);
    public List<int> GetRewardIdByIndex(int index) => At(index, props1, props2, props3, props4, props5, props6);
    public List<int> GetRewardNumByIndex(int index) => At(index, number1, number2, number3, number4, number5, number6);

    static List<int> At(int index, params ReadOnlySpan<string> columns)
    {
        var found = new List<int>();
        foreach (var column in columns)
            if (column != "" && Cells.AllInts(column).ElementAtOrDefault(index) is not 0 and var value) found.Add(value);
        return found;
    }

    /// <summary>The slots of a stage, one for each of its days.</summary>
    public List<int> SlotsOf(int stage) => [.. Cells.AllInts(requirement).Index().Where(slot => slot.Item == stage).Select(static slot => slot.Index)];
}
