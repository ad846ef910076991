using Game.Alliance;
using Game.World;
using Realm.World;

namespace Realm.Alliance;

/// <summary>When a camp has grown too great, the two others stand together until they hold enough again.</summary>
public sealed class Alliances : Feature
{
    const int Great = 2700, Together = 2701, RewardOfOffices = 2704, OfficesWithOwn = 3, Allied = 1;

    sealed class Pact
    {
        /// <summary>The camp that the two others have allied against, 0 while there is no alliance.</summary>
        public int Against;
    }

    Towns Towns => Get<Towns>();
    Pact Current => Realm.Store.Get<Pact>(0);

    static IEnumerable<int> Camps => [1, 2, 3];

    /// <summary>Camps that don't fight each other; each also stands by itself.</summary>
    public bool StandTogether(int camp, int other)
    {
        return camp == other || Current.Against != 0 && IsAllied(camp) && IsAllied(other);

        bool IsAllied(int one) => one is >= 1 and <= 3 && one != Current.Against;
    }

    Release_GetAllianceCampsMessageVo Describe() =>
        Current.Against == 0 ? new() : new() { state = Allied, allianceCamps = [.. Camps.Where(camp => camp != Current.Against)] };

    [Request(307005)]
    void Ask(Session s) => s.Reply(Describe());

    /// <summary>A town has changed hands. An alliance ends before another one forms.</summary>
    public void Weigh()
    {
        if (Current.Against != 0)
        {
            if (Camps.Where(camp => camp != Current.Against).Sum(Towns.HeldBy) >= Realm.Constants.GetCurConfigValue(Together)) Set(0);
        }
        else if (Realm.Constants.GetCurConfigValue(Great) is > 0 and var most)
        {
            var great = Camps.FirstOrDefault(camp => Towns.HeldBy(camp) >= most);
            if (great != 0) Set(great);
        }
    }

    void Set(int against)
    {
        Current.Against = against;
        Realm.PushAll(Describe());
        if (against == 0) return;
        Get<Votes>().Spare();
        var betweenAllies = Towns.Forts.Values.Where(f => StandTogether(f.Record.camp, f.Record.atkCamp)
            && (Sieges.IsUnderAttack(f) || f.Record.status == (int)EM_CityStatus.DecisiveBattle));
        foreach (var fort in betweenAllies.ToArray()) Towns.SetState(fort, EM_CityStatus.Peace);
        foreach (var role in Realm.Roles.Where(r => !r.Invented && r.Camp == against).ToArray())
        {
            var office = role.Record.officialPosition;
            var setting = RewardOfOffices + (office is >= 1 and <= OfficesWithOwn ? office : OfficesWithOwn + 1);
            role.Award("大国觉醒", Cells.Amounts(Realm.Constants.GetCurCurConfigValue(setting)));
        }
    }

    [Operator("alliance", "two camps ally against the third, such as 1; without one, the alliance ends")]
    void SetNow(int against = 0)
    {
        if (Current.Against != 0 && against != 0) Set(0);
        Set(against);
    }
}
