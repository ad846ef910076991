using Game.Arena;
using Game.Fight;
using Game.General;
using Game.Instance;

namespace Realm.Battle;

/// <summary>A fight of one player against soldiers who come in waves, as a row of a table describes it.</summary>
public sealed record Stage(int Scene, int Field, PosPoint Post, List<int> Waves, int MostGenerals, int TimeLimit)
{
    /// <summary>The row of the wall that he attacks, or defends; 0 where there is none.</summary>
    public int Wall { get; init; }
    public bool Defends { get; init; }
    /// <summary>Whether he may send rams out of his own gate.</summary>
    public bool SendsRams { get; init; }
    /// <summary>Seconds until the first wave, and between the enemy's tactics.</summary>
    public float Delay { get; init; }
    public float TacticEvery { get; init; }
    /// <summary>His generals go by themselves.</summary>
    public bool GoByThemselves { get; init; }
    /// <summary>How often each of them goes, and at once while few stand, so that nobody looks on for minutes; 0 where their troops decide it.</summary>
    public int Times { get; init; }
    public bool ServesWine { get; init; } = true;

    public EGroupCamp Side => Defends ? EGroupCamp.def : EGroupCamp.attack;
    public EGroupCamp Foes => Defends ? EGroupCamp.attack : EGroupCamp.def;
    public EOutcome Won => Defends ? EOutcome.held : EOutcome.fallen;
    public EOutcome Lost => Defends ? EOutcome.fallen : EOutcome.held;
}

/// <summary>A fight that a stage describes.</summary>
public interface IStaged
{
    Stage Stage { get; }
    Waves Waves { get; }
}

/// <summary>The enemies of a stage, as the rows of "instance_brush" bring them.</summary>
public sealed class Waves(Stage stage, TableStore tables, Engagement fight, Func<DateTime> now, Action<Release_BaseMessageVo> tell)
{
    readonly List<Release_InstanceBrushConfigVo> _rows =
        [.. stage.Waves.Select(id => tables.Get<Release_InstanceBrushConfigVo>(id) ?? throw new InvalidDataException($"no wave {id}"))];
    int _come, _told = -1;
    float _nextTactic = stage.Delay + stage.TacticEvery;

    DateTime At(float time) => now().AddSeconds(time - fight.Clock);

    /// <summary>Those to come included.</summary>
    public int Left => fight.Soldiers(stage.Foes) + _rows.Skip(_come).Sum(wave => wave.numberList.Sum());

    public void Go()
    {
        for (; _come < _rows.Count && fight.Clock >= stage.Delay + GameUtil.IntParse(_rows[_come].time); _come++) Come(_rows[_come]);
        if (stage.TacticEvery > 0 && fight.Clock >= _nextTactic)
        {
            fight.Rally(stage.Foes);
            _nextTactic = fight.Clock + stage.TacticEvery;
            tell(NextTactic());
        }
        if (Left != _told) tell(Count());
    }

    void Come(Release_InstanceBrushConfigVo wave)
    {
        var place = 0;
        foreach (var (monster, number) in wave.monsterList.Zip(wave.numberList))
            for (var i = 0; i < number; i++) fight.Bring(stage.Foes, tables.Get<Release_MonsterConfigVo>(monster)!, wave.refreshPoint, place++);
        tell(new Release_DuplicateNextLevelNotifyMessageVo { sceneid = stage.Scene, level = wave.stage, type = 1 });
        tell(Begun()); // a wave stops the clients' clock
    }

    /// <summary>
    /// A wall decides by itself, when it falls. Otherwise the player has won when no enemy is left, and lost when his troops are used up or he has ordered
    /// them back; whoever still defends his wall when the time is over has held it.
    /// </summary>
    public EOutcome Judge()
    {
        if (fight.Captains.Find(c => c.Side == stage.Side) is not { } captain) return stage.Lost;
        if (Left == 0 && (stage.Defends || stage.Wall == 0)) return stage.Won;
        if (fight.Clock >= stage.TimeLimit) return EOutcome.held;
        return !stage.Defends && fight.IsSpent(captain) && !fight.GeneralsOf(captain).Any() ? EOutcome.held : EOutcome.open;
    }

    // ---- what a client shows

    Release_DupMonsterRemaingPushMessageVo Count() => new() { reaming = _told = Left, totalNum = _rows.Sum(wave => wave.numberList.Sum()) };

    Release_DupSceneLevelStartTimeNotifyMessageVo Begun() => new() { startTime = At(0) };

    Release_FightMonsterTacticsMessageVo NextTactic() =>
        new() { sceneId = stage.Scene, startTime = At(_nextTactic - stage.TacticEvery), endTime = At(_nextTactic) };

    /// <summary>For who comes into the scene, perhaps in the middle of it.</summary>
    public void Introduce(Role role)
    {
        if (_come > 0) role.Push(new Release_DuplicateNextLevelNotifyMessageVo { sceneid = stage.Scene, level = _rows[_come - 1].stage });
        if (!fight.Waits) role.Push(Begun());
        if (stage.TacticEvery > 0) role.Push(NextTactic());
        role.Push(Count());
    }
}

/// <summary>Against waves on open ground.</summary>
public sealed class Raid : Engagement, IStaged
{
    const int Few = 3;

    public Raid(Stage stage, TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Random random, Func<DateTime> now,
        Action<Release_BaseMessageVo> tell) : base(tables, settings, grid, random, stage.Scene, tell) =>
        (Stage, Waves) = (stage, new(stage, tables, this, now, tell));

    public Stage Stage { get; }
    public Waves Waves { get; }

    public override List<PosPoint> Points(EGroupCamp side) => side == Stage.Side ? [Stage.Post] : [];
    public override int MostOf(EGroupCamp side) => Stage.MostGenerals;
    protected override int MostTogether(EGroupCamp side) => Stage.MostGenerals;
    public override bool GoByThemselves => Stage.GoByThemselves;
    public override bool ServesWine => Stage.ServesWine;
    protected override int Sight(Fighter f) => 100;
    protected override int PauseOf(Captain captain) => Stage.Times > 0 && GeneralsOf(captain).Count() < Few ? 1 : base.PauseOf(captain);

    protected override void Command(float seconds)
    {
        if (Outcome != EOutcome.open) return;
        Waves.Go();
        Outcome = Waves.Judge();
        Lead();
    }
}

/// <summary>Against waves behind a wall, or before the player's own.</summary>
public sealed class Assault : Siege, IStaged
{
    public Assault(Stage stage, TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Release_BattlefieldConfigVo field,
        Stronghold place, Random random, Func<DateTime> now, Action<Release_BaseMessageVo> tell)
        : base(tables, settings, grid, field, place, 0, 0, random, now, tell) =>
        (Stage, Waves) = (stage, new(stage, tables, this, now, tell));

    public Stage Stage { get; }
    public Waves Waves { get; }

    public override int MostOf(EGroupCamp side) => Stage.MostGenerals;
    protected override int MostTogether(EGroupCamp side) => Stage.MostGenerals;
    public override bool GoByThemselves => Stage.GoByThemselves;
    public override bool ServesWine => Stage.ServesWine;
    protected override bool CanSend(Captain captain, Release_LeaderConfigVo row) => !Stage.Defends || Stage.SendsRams || row.eArmyType != EArmyType.che;

    /// <summary>His generals look for the enemy wherever he stands before the wall.</summary>
    protected override int Sight(Fighter f) => Stage.Defends && f.Side == Stage.Side ? 30 : base.Sight(f);

    protected override void Reinforce()
    {
        Waves.Go();
        Outcome = Waves.Judge();
    }

    protected override void Judge() { } // done before the captains are told that their troops are used up
}
