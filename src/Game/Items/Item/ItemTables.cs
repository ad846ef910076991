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
    public List<string> eParam1 = [], eParam2 = [], eParam3 = [];

    public string name => nameChinese;
    public string desc => descChinese;
    public string desc1 => descChinese1;

    public override void Init()
    {
        eItemRare = (ERare)quality;
        eItemTopType = (ItemTopType)type;
    }
}
