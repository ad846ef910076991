using Game.Fight;
using Realm.Battle;

namespace Realm.Guide;

/// <summary>
/// A new player's first siege, which can only end well: the garrison stays inside until he sends somebody,
/// his generals never tire nor fall, and the gate falls when he has learnt all.
/// </summary>
/// <param name="stands">Whether the gate still has to stand.</param>
sealed class Lesson(
    TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Release_BattlefieldConfigVo field, Stronghold place,
    int garrison, Random random, Func<DateTime> now, Action<Release_BaseMessageVo> tell, Func<bool> stands)
    : Siege(tables, settings, grid, field, place, 0, garrison, random, now, tell)
{
    /// <summary>What is left of the gate for the end, and of a general while his lord still learns, in percent.</summary>
    const int Remains = 30, Endures = 20;

    public override bool CostsTroops => false;
    public override int AngerOf(Captain captain) => Settings.MaxAnger;

    protected override void Reinforce()
    {
        if (Captains.Exists(static c => c.HasSent)) base.Reinforce();
    }

    /// <summary>Who has learnt all can look on: his generals finish it by themselves.</summary>
    protected override void Judge()
    {
        if (!stands()) foreach (var captain in Captains) captain.Auto = true;
    }

    protected override void Hurt(Fighter fighter, Fighter by, int damage)
    {
        base.Hurt(fighter, by, damage);
        if ((fighter.IsWall || fighter.Owner != 0) && stands()) fighter.Hp = Math.Max(fighter.Hp, fighter.MaxHp * (fighter.IsWall ? Remains : Endures) / 100);
    }
}
