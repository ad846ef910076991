using Game.Equip;
using Game.Strategics;

namespace Game.General;

/// <summary>A general's five stats with everything that adds to them.</summary>
public readonly record struct GeneralStats(int Attack, int Defense, int Hp, int Command, int Courage);

/// <summary>What a general is worth in battle, as one number. Client and servers count alike.</summary>
public static class FightingPower
{
    /// <summary>The order of the operations decides about the last digit.</summary>
    public static int Of(Release_LeaderConfigVo leader, in GeneralStats stats, Func<int, Release_StrategicsConfigVo?> strategics, CurConfigManager constants)
    {
        var army = leader.eArmyType;
        var own = (int)army * 100;
        var learnt = army switch
        {
            EArmyType.qibing or EArmyType.bubing or EArmyType.gongbing =>
                Add(own + 21) / 3 + Add(own + 22) / 3 + Add(own + 31) * 0.5f + Add(own + 32) * 0.5f + Share(Level(own + 41), constants.FightingStrategicsParam),
            EArmyType.che => Add(421) * 0.25f + Add(431),
            _ => 0,
        };
        if (army is >= EArmyType.qibing and <= EArmyType.teshu) learnt += Share(Level(542), constants.FightingAngerStrategicsParam);
        var factor = (learnt + (constants.BraveAddDamageRate * (2 * stats.Courage) + leader.skill_add)) * 0.5f + 1;
        var body = factor * (factor * (constants.FightingHpParam * stats.Hp));
        var power = army == EArmyType.che ? stats.Attack * 0.5f + stats.Defense + body : body + (stats.Attack + stats.Defense);
        var led = power * (constants.FightingCommanderParam + stats.Command) * constants.FightingScaleRate;
        return (int)MathF.Ceiling(constants.FightingCommanderValue * Level(532) + (constants.FightingWineValue * Level(512) + led));

        float Add(int type) => strategics(type)?.strategicsAddValue ?? 0;
        float Level(int type) => strategics(type)?.level ?? 0;
        static float Share(float level, float divisor) => divisor == 0 ? 0 : level / divisor;
    }
}

/// <summary>A worn piece as the suits look at it.</summary>
public readonly record struct SuitPiece(int Quality, int Stars, int Reinforced)
{
    bool Reaches(Release_EquipSuitConfigVo suit) => suit.method == (int)EEquipSuitType.quality
        ? Quality >= suit.quality && Stars >= suit.star_level : Reinforced >= suit.reinforce_level;

    /// <summary>The best suit of a method that all pieces reach; a free slot reaches none.</summary>
    public static Release_EquipSuitConfigVo? BestSuit(
        IEnumerable<Release_EquipSuitConfigVo> suits, EEquipSuitType method, IReadOnlyCollection<SuitPiece?> worn) =>
        suits.Where(suit => suit.method == (int)method).TakeWhile(suit => worn.All(piece => piece?.Reaches(suit) == true)).LastOrDefault();
}
