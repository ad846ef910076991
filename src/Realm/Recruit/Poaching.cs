using Game.General;
using Realm.General;

namespace Realm.Recruit;

/// <summary>Once a week at most another lord lures away a general who isn't loyal enough. Whom a seal binds, and who stands on guard, stays.</summary>
public sealed class Poaching : Feature
{
    const int SafeLoyalty = 80;
    const double ADay = 0.25;
    const string Lured = "lured away";

    public override void NewDay(Role role)
    {
        if (!role.Invented && Realm.Chance(ADay)) Lure(role);
    }

    bool Lure(Role role)
    {
        if (role.Level < Get<Taverns>().OthersGeneralsLevel || role.ThisWeek.ContainsKey(Lured)) return false;
        var wavering = role.State<Army>().Officers.FindAll(IsWavering);
        var rivals = Realm.Roles.Where(r => r.Invented && r.Camp != role.Camp).OrderByDescending(static r => r.Level).Take(10).ToList();
        if (wavering.Count == 0 || rivals.Count == 0) return false;
        role.ThisWeek[Lured] = 1;
        Generals.Rob(role, wavering[Realm.Random.Next(wavering.Count)], rivals[Realm.Random.Next(rivals.Count)]);
        return true;
    }

    bool IsWavering(Officer officer) =>
        officer is { Serves: true, Loyalty: < SafeLoyalty, Seal: < EGeneralGrantState.Grant, State: not EGeneralState.guard }
        && Realm.Tables.Get<Release_LeaderConfigVo>(officer.Row)?.eGeneralRare >= ERare.cheng;

    [Operator("lure", "another lord tries to take a general away, as he may once a week")]
    string Try(Role role) => Lure(role) ? "he has taken one" : "nobody would go";
}
