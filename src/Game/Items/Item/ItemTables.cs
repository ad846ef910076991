namespace Game.Item;

public enum ItemTopType
{
    baseResources, battlefield_props_def, battlefield_props_atk, Strategics, equipment, general, treasureBox, inline_activity, frag_ment,
    change_name_card, battlefield_props_special,
}

public sealed class Release_ItemConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", descChinese = "", descChinese1 = "";
    public int quality;
    public string icon = "";
    public int type, subType, useType;
    public string param1 = "", param2 = "", param3 = "", param4 = "";
    public int max;                    // the most that a role may hold
    public int priority, eff_control;

    public ERare eItemRare;
    public ItemTopType eItemTopType;
    public List<string> eParam1 = [], eParam2 = [], eParam3 = []; // what a chest holds: ids, counts, chances

    /// <summary>What the player reads about the item. Where nothing can be bought, nothing speaks of buying.</summary>
    public string ShownDesc => AppSetting.v_IsCloseRecharge && SpeaksOfBuying ? descChinese1 : descChinese;
    bool SpeaksOfBuying => id == Release_Const.ITEM_GOLD || descChinese.Contains("vip", StringComparison.OrdinalIgnoreCase);

    public string name => nameChinese;
    public string desc => descChinese;
    public string desc1 => descChinese1;

    public override void Init()
    {
        eItemRare = (ERare)quality;
        eItemTopType = (ItemTopType)type;
        if (eItemTopType != ItemTopType.treasureBox || subType is < 1 or > 3) return;
        foreach (var piece in param1.Split(';'))
        {
            var parts = piece.Split('|');
            if (parts.Length != (subType == 1 ? 3 : 2)) continue;
            eParam1.Add(parts[0]);
            eParam2.Add(parts[1]);
            if (subType == 1) eParam3.Add(parts[2]);
        }
    }
}
