namespace Game.Equip;

/// <summary>What supports a reinforcement: no hammer, a common one, an advanced one.</summary>
public enum AEEquipReinforceType { silver = 1, hammer_normal = 2, hammer_advanced = 3 }

/// <summary>What a piece of equipment is worth, what it costs to better it and how likely that succeeds. Client and servers count alike.</summary>
public static class Smithing
{
    public const int Hammer = 1040101, FineHammer = 1040102;

    /// <summary>Says that nothing is taken off.</summary>
    public const float NoDiscount = 999;

    public readonly record struct Stats(int Attack, int Defense, int Hp);

    public static Stats Worth(Release_EquipConfigVo row, Release_EquipLevelConfigVo? star, Release_EquipReinforceConfigVo? reinforced)
    {
        var factor = (star?.value ?? 0) + (reinforced?.value ?? 0);
        return new((int)(factor * row.atk), (int)(factor * row.def), (int)(factor * row.hp));
    }

    /// <summary>One number by which pieces are compared.</summary>
    public static float Score(Release_EquipMessageVo? piece, CurConfigManager constants) =>
        piece == null ? 0 : (piece.hp / 15f + (piece.atk + piece.def)) * constants.EquipScoreCoefficient;

    /// <summary>The highest reinforce level of a quality.</summary>
    public static int Cap(ERare quality, CurConfigManager constants) => quality switch
    {
        ERare.bai => constants.Rare1ReinforceLimit,
        ERare.lv => constants.Rare2ReinforceLimit,
        ERare.lan => constants.Rare3ReinforceLimit,
        ERare.zi => constants.Rare4ReinforceLimit,
        ERare.cheng => constants.Rare5ReinforceLimit,
        ERare.hong => constants.Rare6ReinforceLimit,
        _ => 0,
    };

    /// <summary>Weapons cost twice as much as the rest.</summary>
    public static int For(Release_EquipConfigVo piece, int cost) => piece.eEquipType == EEquipType.wuqi ? cost * 2 : cost;

    /// <summary>Silver for the next level.</summary>
    /// <param name="reduction">The share that the forge takes off.</param>
    public static int Price(Release_EquipConfigVo piece, Release_EquipReinforceConfigVo level, float reduction, float discount = NoDiscount)
    {
        var price = For(piece, level.cost) * (1 - reduction);
        return (int)(discount is > 0 and <= 1 ? (1 - discount) * price : price);
    }

    /// <summary>What an activity takes off a slot's price: it names slots, and a share for each.</summary>
    public static float Discount(Release_EquipConfigVo? piece, string? slots, string? shares)
    {
        if (piece == null || slots == null || shares == null) return NoDiscount;
        var (types, parts) = (slots.Trim().Split(';'), shares.Trim().Split(';'));
        for (var i = 0; i < Math.Min(types.Length, parts.Length); i++)
            if (GameUtil.IntParse(types[i]) == piece.type) return GameUtil.FloatParse(parts[i]);
        return NoDiscount;
    }

    /// <summary>The chance of the next level in percent.</summary>
    /// <param name="incident">What a settled event at the forge adds to it, as a share of itself.</param>
    /// <param name="technology">What the forge's extension adds outright.</param>
    public static float Chance(Release_EquipReinforceConfigVo? level, AEEquipReinforceType type, float incident, float technology)
    {
        float chance = type switch
        {
            AEEquipReinforceType.silver => level?.probability,
            AEEquipReinforceType.hammer_normal => level?.probability1,
            AEEquipReinforceType.hammer_advanced => level?.probability2,
            _ => null,
        } ?? 100;
        return Math.Min(chance * (1 + incident) + technology * 100, 100);
    }
}
