/// <summary>Rarity of items, equipment and generals: white, green, blue, purple, orange, red.</summary>
public enum ERare { none, bai, lv, lan, zi, cheng, hong }

/// <summary>Cavalry, infantry, archers, chariots, special troops, city wall.</summary>
public enum EArmyType { none, qibing, bubing, gongbing, che, teshu, chengqiang }

/// <summary>Equipment slot: weapon, armour, mount, ornament.</summary>
public enum EEquipType { none, wuqi, kuijia, zuoqi, shipin }

/// <summary>An item and a count.</summary>
public record struct ItemSimpleInfo(int id, int num);
