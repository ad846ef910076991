using Game.Expedition;
using Game.Fight;
using Game.Login;
using Realm.General;

namespace Realm.Battle;

/// <summary>Two lords without walls or soldiers. Neither commands: each general goes four times, and both sides are led alike.</summary>
public sealed class Duel : Engagement
{
    const int Times = 4;
    const float Longest = 300;

    readonly Release_ExpeditionFieldConfigVo _field;
    readonly int _most;

    public Duel(Server realm, int scene, Role owner, int most, Random? random = null, Action<Release_BaseMessageVo>? tell = null)
        : this(realm, realm.Tables.Get<Release_ExpeditionFieldConfigVo>(scene) ?? throw new Refused(Codes.NotFound), owner, most,
            random ?? realm.Random, tell ?? owner.Push) { }

    Duel(Server realm, Release_ExpeditionFieldConfigVo field, Role owner, int most, Random random, Action<Release_BaseMessageVo> tell)
        : base(realm.Tables, realm.Constants, realm.Get<Battles>().GridOf(field.battleFieldId), random, field.id, tell)
    {
        (_field, _most, Owner, Waits) = (field, most, owner, true);
    }

    /// <summary>His team as it fights here.</summary>
    public static List<Lieutenant> TeamOf(Role role) => TeamOf(role, Generals.DescribeTeam(role));

    public static List<Lieutenant> TeamOf(Role role, List<Release_GeneralDetailMessageVo> team) =>
        [.. team.Select(general => new Lieutenant(general, Generals.Find(role, general.type)?.Gem ?? 0, Times))];

    /// <summary>
    /// His team, made as strong as a share of somebody else's. Its numbers are measured one by one: fighting power also counts how often a general can be
    /// sent, which makes no difference here.
    /// </summary>
    public static List<Release_GeneralDetailMessageVo> Match(Role role, Role other, double share)
    {
        var (team, model, each) = (Generals.DescribeTeam(role), Generals.DescribeTeam(other), Math.Sqrt(share)); // who hits harder also stands longer
        var (attack, defence, hp) = (each * Ratio(static g => g.attack), each * Ratio(static g => g.defense), each * Ratio(static g => g.hp));
        var power = share * Ratio(static g => g.fightPoint);
        foreach (var g in team)
            (g.attack, g.defense, g.hp, g.fightPoint) =
                ((int)(g.attack * attack), (int)(g.defense * defence), Math.Max(1, (int)(g.hp * hp)), (int)(g.fightPoint * power));
        return team;

        double Ratio(Func<Release_GeneralDetailMessageVo, int> part) => (double)model.Sum(part) / Math.Max(1, team.Sum(part));
    }

    public override List<PosPoint> Points(EGroupCamp side) => side == EGroupCamp.attack ? _field.atkPointList : _field.defPointList;
    public override int MostOf(EGroupCamp side) => _most;
    protected override int MostTogether(EGroupCamp side) => _most;
    public override bool GoByThemselves => true;
    public override bool ServesWine => Id == ExpeditionSpoils.Field;
    public override bool CostsTroops => false;
    protected override bool UsesTactics(Captain captain) => AngerOf(captain) >= AngerFor(captain.Role);
    protected override int Sight(Fighter f) => 100;

    /// <summary>One side is the other's mirror image, or it would have the shorter way.</summary>
    protected override PosPoint PostOf(EGroupCamp side, PosPoint flag, int others) =>
        base.PostOf(side, flag, others) is var post && side == EGroupCamp.attack ? post : new(2 * flag.x - post.x, 2 * flag.y - post.y);

    /// <summary>Those on the field and those to come.</summary>
    int Left(EGroupCamp side) => Captains.Find(c => c.Side == side) is { } captain ? captain.Team.Sum(g => g.Left) + GeneralsOf(captain).Count() : 0;

    protected override void Command(float seconds)
    {
        if (Outcome != EOutcome.open) return;
        var (attackers, defenders) = (Left(EGroupCamp.attack), Left(EGroupCamp.def));
        if (defenders == 0) Outcome = EOutcome.fallen;
        else if (attackers == 0) Outcome = EOutcome.held;
        else if (Clock >= Longest) Outcome = attackers > defenders ? EOutcome.fallen : EOutcome.held;
        else Lead();
    }

    /// <summary>Fights it out at once, with nobody looking on.</summary>
    public static (bool Won, float Seconds) Decide(Server realm, int scene, Role challenger, Role defender, int most, Random? random = null)
    {
        var duel = new Duel(realm, scene, challenger, most, random, static _ => { });
        duel.Enlist(challenger, EGroupCamp.attack, TeamOf(challenger));
        duel.Enlist(defender, EGroupCamp.def, TeamOf(defender));
        return (duel.Finish() == EOutcome.fallen, duel.Clock);
    }
}
