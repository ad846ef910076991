using Game.Fight;
using Game.NationArena;
using Realm.Battle;

namespace Realm.NationArena;

/// <summary>A level of a camp's arena: its people storm a wall until it falls or the contest's time is over.</summary>
public sealed class Contest(
    TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Release_BattlefieldConfigVo field, Stronghold place,
    Release_CountryContestConfigVo row, DateTime until, Random random, Func<DateTime> now, Action<Release_BaseMessageVo> tell)
    : Siege(tables, settings, grid, field, place, Endless, row.defsum, random, now, tell)
{
    /// <summary>Friends from among the people come again and again.</summary>
    const int Endless = 10000;

    public readonly Release_CountryContestConfigVo Row = row;

    /// <summary>One level follows the other, too fast for fresh troops to march.</summary>
    public override bool CostsTroops => false;
    protected override List<int> Helpers => Place.Garrison;
    public override int MostOf(EGroupCamp side) => Row.armylimit;
    protected override int MostTogether(EGroupCamp side) => Row.totalarmylimit;

    protected override void Judge()
    {
        if (Now() >= until) Outcome = EOutcome.held;
    }
}
