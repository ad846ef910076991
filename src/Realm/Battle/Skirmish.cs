using Game.Fight;

namespace Realm.Battle;

/// <summary>Two crowds without a wall. Who falls is replaced, so the fight goes on for as long as somebody looks. For rehearsals and measurements.</summary>
public sealed class Skirmish(TableStore tables, Release_MapJsonData grid, Random random, PosPoint middle, int units, int attackingCamp = 1)
    : Melee(tables, grid, random)
{
    static readonly string[] s_attackers = ["Spearman", "Swordsman", "LightCavalry", "Archer", "HeavyCavalry", "Crossbowman", "Ram"];
    static readonly string[] s_defenders = ["Swordsman", "Archer", "Spearman", "Crossbowman", "HeavyCavalry", "Elephant", "Catapult"];

    /// <summary>How many fight on both sides together. When there are too many, who falls isn't replaced.</summary>
    public int Units { get; set; } = units;

    protected override int Sight(Fighter f) => 100;

    protected override void Command(float seconds)
    {
        foreach (var side in (ReadOnlySpan<EGroupCamp>)[EGroupCamp.attack, EGroupCamp.def])
            for (var missing = Units / 2 - Fighters.Count(f => f.Side == side); missing > 0 && Recruit(side); missing--) { }
    }

    bool Recruit(EGroupCamp side)
    {
        var (kinds, kind, away) = side == EGroupCamp.attack ? (s_attackers, EBattleCamp.monster_help_atk, 1) : (s_defenders, EBattleCamp.monster_help_def, -1);
        var model = kinds[Random.Next(kinds.Length + 6) % kinds.Length];
        var row = Tables.GetList<Release_MonsterConfigVo>()!.First(m => m.res == model && !SceneEntity.IsTower(m.mon_type));
        return Join(row, kind, side, new(middle.x + Random.Next(-9, 9) - away * 7, middle.y + Random.Next(-9, 9) + away * 7),
            f => f.Camp = side == EGroupCamp.attack ? attackingCamp : attackingCamp % 3 + 1) != null;
    }
}
