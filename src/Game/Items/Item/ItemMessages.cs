using Game.Equip;
using Game.Gem;
using Game.General;
using Game.GrainPrinting;

namespace Game.Item;

/// <summary>A held item with the count that is held now.</summary>
public sealed class Release_ItemMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int itemid;
    [AMessageMember(2)] public long roleid;
    [AMessageMember(3)] public int itemNum;
    [AMessageMember(4)] public string param = "";
}

/// <summary>An item and an amount of it, shown to the player.</summary>
public sealed class Release_ShowItemMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int itemId;
    [AMessageMember(2)] public int itemNum;

    /// <summary>How a gain of wall health is drawn: 0, 1 or 2.</summary>
    public int hpSign;
}

/// <summary>What changed in the player's possessions, with the new totals.</summary>
public sealed class Release_CurrencyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_GemMessageVo> gems = [];
    [AMessageMember(2)] public List<Release_ItemMessageVo> items = [];
    [AMessageMember(3)] public List<Release_EquipMessageVo> equips = [];
    [AMessageMember(4)] public Release_RoleMessageVo? role;
    [AMessageMember(5)] public List<Release_GeneralMessageVo> generals = [];
    [AMessageMember(6)] public List<Release_GrainPrintingMessageVo> grainPrintings = [];
}

public sealed class Release_PushResourceMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_PushShowItemsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> showItems = [];
    [AMessageMember(2)] public int type;
    [AMessageMember(3)] public string param = "";
}

public sealed class Release_BuyReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int count;
}

public sealed class Release_BuyWineRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(2)] public Release_ShowItemMessageVo? item;
}
