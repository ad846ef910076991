namespace Game.General;

/// <summary>What an hour of guarding earns a general of this quality.</summary>
public sealed class Release_GuardConfigVo : Release_BaseConfigVo
{
    public float exp;
    public int military;
    public string prop_id1 = "", prop_num1 = "", prop_id2 = "", prop_num2 = "", prop_id3 = "", prop_num3 = "";
    public string probability1 = "", probability2 = "", probability3 = "";

    public Dictionary<int, int> dicItemId_Num_1 = [], dicItemId_Num_2 = [], dicItemId_Num_3 = []; // by duration

    public override void Init()
    {
        dicItemId_Num_1 = Pair(prop_id1, prop_num1);
        dicItemId_Num_2 = Pair(prop_id2, prop_num2);
        dicItemId_Num_3 = Pair(prop_id3, prop_num3);
    }

    static Dictionary<int, int> Pair(string ids, string numbers)
    {
        var (id, number) = (ids.Split(';'), numbers.Split(';'));
        if (id.Length != number.Length) return [];
        return id.Zip(number).Where(p => p.First != "" && p.Second != "").ToDictionary(p => GameUtil.IntParse(p.First), p => GameUtil.IntParse(p.Second));
    }
}

/// <summary>What a guard post asks for.</summary>
public sealed class Release_GuardUnlockConfigVo : Release_BaseConfigVo
{
    public int level, vip_level, quality, fighting;
}
