/// <summary>Questions that wait for equipment.</summary>
public static partial class LaterFeatures
{
    public static void UpdateEquips(List<Game.Equip.Release_EquipMessageVo> equips) { }
    /// <summary>A piece of equipment that the role owns.</summary>
    public static Game.General.SuitPiece? GetEquip(long id) => null;
    /// <summary>Something unworn that is better than the piece worn in a slot, 0 for an empty one.</summary>
    public static bool HoldsBetterEquip(int slot, EArmyType army, long worn) => false;
    public static void ShowEquip(Game.Equip.Release_EquipMessageVo? equip) { }
    /// <summary>0 forging, 1 reinforcing, 2 stars.</summary>
    public static void OpenEquip(int page) => MediatorMgr.g_Ins.OpenScreen("Release_EquipMediator");
    public static void OpenReinforcing() => MediatorMgr.g_Ins.OpenScreen("Release_EquipMediator");
    public static void OpenForging() => MediatorMgr.g_Ins.OpenScreen("Release_EquipMediator");
    public static bool EquipRedPoint => false;
}
