using Game.Equip;
using Game.Fight;
using Game.Flag;
using Game.Gem;
using Game.General;
using Game.GrainPrinting;

/// <summary>Items, generals, equipment, gems, monsters, walls, flags and seals share one space of ids, cut into sections of a million.</summary>
public sealed class BIdSectionUtil : Singleton<BIdSectionUtil>
{
    public Release_BaseConfigVo? GetConfigVo(int id) => GetConfigVo(Release_ConfigManager.g_Ins, id);

    public string GetItemName(int id) => id <= 2000000 ? Release_ItemManager.g_Ins.GetItemName(id) : GetName(GetConfigVo(id));

    public static Release_BaseConfigVo? GetConfigVo(TableStore tables, int id) => (id <= 0 ? 0 : (id - 1) / 1000000) switch
    {
        0 => null,
        1 => tables.Get<Release_ItemConfigVo>(id),
        2 => tables.Get<Release_LeaderConfigVo>(id),
        3 => tables.Get<Release_EquipConfigVo>(id),
        4 => tables.Get<Release_GemConfigVo>(id),
        5 => tables.Get<Release_MonsterConfigVo>(id),
        6 => tables.Get<Release_CityWallConfigVo>(id),
        7 or 8 => tables.Get<Release_FlagConfigVo>(id),
        _ => tables.Get<Release_GrainPrintingConfigVo>(id),
    };

    public static string GetName(Release_BaseConfigVo? row) => row switch
    {
        Release_ItemConfigVo item => item.name,
        CreatureConfigVo unit => unit.name,
        Release_EquipConfigVo equip => equip.name,
        Release_GemConfigVo gem => gem.gemname,
        Release_FlagConfigVo flag => flag.name,
        Release_GrainPrintingConfigVo seal => seal.name,
        _ => "",
    };
}
