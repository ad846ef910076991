using Game.Fight;
using Game.Login;
using Realm.General;

namespace Realm.Battle;

/// <summary>A feature whose scenes are stages, each fought by a player for himself. It says which there are, who may come, and what winning brings.</summary>
public abstract class Stages : Feature, IBattleground
{
    /// <summary>The stage at which somebody fights.</summary>
    public sealed class Underway { public int Scene; }

    /// <summary>The stage of a scene, null when it isn't one of this feature's.</summary>
    public abstract Stage? Find(int scene);
    /// <summary>Refuses who may not fight there.</summary>
    protected abstract void Admit(Role role, Stage stage);
    /// <summary>The enemy comes: what the fight costs is paid now.</summary>
    protected abstract void Begin(Role role, Stage stage);
    /// <summary>Pays the winner, and tells the outcome.</summary>
    protected abstract void End(Role role, Stage stage, bool won);
    /// <summary>The realm was closed in the middle of it: whoever paid for the fight has his price back.</summary>
    protected virtual void Refund(Role role, Stage stage) { }
    public virtual List<Lieutenant> TeamOf(Role role, Engagement fight) => Of(fight).Times is > 0 and var times
        ? [.. Battles.TeamOf(role).Select(g => new Lieutenant(g.General, g.Gem, times))] : Battles.TeamOf(role);
    public virtual void Prepare(Role role, Engagement fight) { }
    public virtual void Report(Engagement fight) { }

    static Stage Of(Engagement fight) => ((IStaged)fight).Stage;

    bool IBattleground.Owns(int scene) => Find(scene) != null;
    bool IBattleground.IsPrivate => true;
    EGroupCamp IBattleground.SideOf(Role role, Engagement fight) => Of(fight).Side;

    Engagement IBattleground.Open(Role role, int scene, bool withTroops, Engagement? running)
    {
        var stage = Find(scene)!;
        Refused.If(Supplies.Running(role), Codes.TroopsMarch);
        Admit(role, stage);
        return running ?? Stage(stage, role, Realm.Random, role.Push);
    }

    void IBattleground.Begin(Engagement fight)
    {
        fight.Owner!.State<Underway>().Scene = fight.Id;
        Begin(fight.Owner, Of(fight));
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        if (Find(role.State<Underway>().Scene) is not { } stage || Get<Battles>().Find(stage.Scene, role) != null) return;
        role.State<Underway>().Scene = 0;
        Refund(role, stage);
    }

    void IBattleground.Introduce(Role role, Engagement fight, Captain? captain) => ((IStaged)fight).Waves.Introduce(role);

    bool IBattleground.End(Engagement fight)
    {
        fight.Owner!.State<Underway>().Scene = 0;
        End(fight.Owner, Of(fight), fight.Outcome == Of(fight).Won);
        return true;
    }

    Engagement Stage(Stage stage, Role owner, Random random, Action<Release_BaseMessageVo> tell)
    {
        var field = RowOf<Release_BattlefieldConfigVo>(stage.Field);
        var grid = Get<Battles>().GridOf(field);
        if (stage.Wall == 0) return new Raid(stage, Realm.Tables, Realm.Constants, grid, random, () => Now, tell) { Owner = owner, Waits = true };
        var wall = RowOf<Release_CityWallConfigVo>(stage.Wall);
        List<PosPoint> post = [stage.Post];
        var place = new Stronghold(stage.Scene, wall, stage.Defends ? new([], post, [], []) : new(post, [], [], []), wall.hp, wall.hp);
        return new Assault(stage, Realm.Tables, Realm.Constants, grid, field, place, random, () => Now, tell) { Owner = owner, Waits = true };
    }

    /// <summary>How somebody would fare who sends all he can as fast as he can, with generals so many times as strong as his.</summary>
    public Forecast Foresee(Role role, Stage stage, float strength = 1)
    {
        var fight = Stage(stage, role, new Random(stage.Scene), static _ => { });
        var (team, each) = (TeamOf(role, fight), MathF.Sqrt(strength)); // who hits harder also stands longer
        foreach (var g in team.Select(static g => g.General))
            (g.attack, g.defense, g.hp) = ((int)(g.attack * each), (int)(g.defense * each), (int)(g.hp * each));
        var captain = fight.Enlist(role, stage.Side, team);
        captain.Auto = captain.Hurries = true;
        var outcome = fight.Finish();
        return new(outcome == stage.Won, fight.Clock, captain.Team.Sum(g => g.Lost), ((IStaged)fight).Waves.Left);
    }
}

/// <summary>How a fight would end.</summary>
/// <param name="Lost">Troops that he would have lost, those who still stand included.</param>
public sealed record Forecast(bool Won, float Seconds, int Lost, int EnemiesLeft);

/// <summary>Fights that take place only in the mind of an operator, or of a test.</summary>
public sealed class Oracle : Feature
{
    const long Nobody = -1;

    [Operator("forecast", "who wins against a stage: the player with his team, or a common lord of a level; and the power that his team has instead")]
    string Foresee(Role role, int scene, int level = 0, int power = 0)
    {
        var (won, seconds, lost, left) = level > 0 ? ForeseeLord(scene, level, power) : Foresee(role, scene, power);
        return $"{(won ? "won" : "lost")} in {seconds:0} s, {lost} generals sent, {left} enemies left";
    }

    static Forecast Foresee(Role role, int scene, int power)
    {
        var strength = power > 0 ? (float)power / Generals.TeamPower(role) : 1;
        return role.Realm.Features.OfType<Stages>()
            .Select(feature => feature.Find(scene) is { } stage ? feature.Foresee(role, stage, strength) : null)
            .FirstOrDefault(f => f != null) ?? throw new OperatorException("there is no such stage");
    }

    /// <summary>Against a lord as the realm invents them.</summary>
    Forecast ForeseeLord(int scene, int level, int power)
    {
        try
        {
            var lord = new Role(Realm, Nobody);
            (lord.Life.Invented, lord.Record.level, lord.Record.camp) = (true, level, 1);
            Get<Generals>().Muster(lord);
            return Foresee(lord, scene, power);
        }
        finally { Realm.Store.Delete(Nobody); }
    }
}
