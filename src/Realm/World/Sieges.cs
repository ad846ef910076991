using Game.World;
using Realm.Battle;
using Realm.Conquer;

namespace Realm.World;

/// <summary>
/// The slow war between the camps: border towns are attacked by the people of the realm, hold out or fall, lie in ruins and are rebuilt.
/// </summary>
public sealed class Sieges : Feature
{
    const int Most = 5, Least = 16, Fewest = 8, Crowd = 9;
    static readonly TimeSpan s_turn = TimeSpan.FromSeconds(15), s_raid = TimeSpan.FromMinutes(4), s_revolt = TimeSpan.FromMinutes(8), s_calm = TimeSpan.FromHours(1);

    sealed class War
    {
        public bool Rests;
    }

    sealed record Turn;
    sealed record Rebuilt;

    Towns Towns => Get<Towns>();

    public override void Start()
    {
        Realm.Cancel<Turn>();
        Realm.At(Now.AddSeconds(1), new Turn());
        // A realm that has just been founded is at war already.
        if (!Rests && Towns.Forts.Values.All(f => f.Record.status == (int)EM_CityStatus.Peace)) for (var i = 0; i < Most - 1; i++) Begin();
    }

    [Timer]
    void Go(Turn turn)
    {
        Realm.At(Now + s_turn, turn);
        Towns.FillSeats();
        if (!Rests) Pass();
    }

    void Pass()
    {
        Rebuild();
        var fought = new List<Fort>();
        foreach (var fort in Towns.Forts.Values.Where(f => Get<Battles>().Find(f.Record.cityid) == null).ToArray())
            switch ((EM_CityStatus)fort.Record.status)
            {
                case EM_CityStatus.NationalDefense or EM_CityStatus.Pounce:
                    if (!Fight(fort)) fought.Add(fort);
                    break;
                case EM_CityStatus.Defense when Now - fort.Since > s_raid:
                case EM_CityStatus.Rebellion when Now - fort.Since > s_revolt:
                    Towns.SetState(fort, EM_CityStatus.Peace);
                    break;
            }
        Towns.Tell(fought);
        Begin(onlyForIdle: Towns.Forts.Values.Count(IsUnderAttack) >= Most || Realm.Random.Next(3) != 0);
        if (Realm.Random.Next(60) == 0 && Pick(Towns.Forts.Values.Where(f => IsQuiet(f) && !f.Record.border && Now - f.Since > s_calm)) is { } rebels) Revolt(rebels);
    }

    TimeSpan TimeToRebuild => TimeSpan.FromSeconds(Realm.Constants.GetCurConfigValue(1403));
    internal void AwaitRebuilding() => Realm.At(Now + TimeToRebuild, new Rebuilt());

    /// <summary>To the second, as maps count it down.</summary>
    [Timer]
    void Rebuild(Rebuilt? _ = null)
    {
        foreach (var fort in Towns.Forts.Values.Where(f => f.Record.status == (int)EM_CityStatus.Construct && Now >= f.Since + TimeToRebuild).ToArray())
            Towns.SetState(fort, EM_CityStatus.Peace);
    }

    void Revolt(Fort fort)
    {
        Towns.SetState(fort, EM_CityStatus.Rebellion);
        Get<Chat.Chats>().TellCamp(fort.Record.camp, Chat.Chats.TownRevolts, $"{fort.Record.cityid}", Towns.RowOf(fort.Record.cityid).nameChinese);
    }

    public bool Rests => Realm.Store.Get<War>(0).Rests;

    public static bool IsQuiet(Fort f) => f.Record.status == (int)EM_CityStatus.Peace && !Towns.IsCapital(f.Record.cityid);
    public static bool IsUnderAttack(Fort f) =>
        (EM_CityStatus)f.Record.status is EM_CityStatus.Defense or EM_CityStatus.NationalDefense or EM_CityStatus.Pounce;

    T? Pick<T>(IEnumerable<T> from) where T : class => from.ToArray() is { Length: > 0 } all ? all[Realm.Random.Next(all.Length)] : null;

    /// <summary>A siege that others can join, and who lays it.</summary>
    static int Besieger(Fort f) => (EM_CityStatus)f.Record.status is EM_CityStatus.NationalDefense or EM_CityStatus.Pounce ? f.Record.atkCamp : 0;

    /// <summary>
    /// A camp marches on a border town: first one whose people have no siege to join, rather on a town that it needs for its conquest, and
    /// rather on who holds much. Who holds little is left alone, so that no camp dies out, unless somebody's people would have no siege at all.
    /// </summary>
    void Begin(bool onlyForIdle = false)
    {
        var held = Towns.Forts.Values.CountBy(f => f.Record.camp).ToDictionary();
        (Fort Target, int By)[] MarchesOn(int least) => [.. Towns.Forts.Values.Where(f => IsQuiet(f) && f.Record.border && held[f.Record.camp] > least)
            .SelectMany(target => Attackers(target).Select(from => (target, from.Record.camp)))];
        var marches = MarchesOn(Least);
        var busy = Towns.Forts.Values.Select(Besieger).ToHashSet();
        var urgent = Array.FindAll(marches, m => !busy.Contains(m.By));
        if (urgent.Length == 0) urgent = Array.FindAll(MarchesOn(Fewest), m => !busy.Contains(m.By));
        if (urgent.Length > 0) marches = urgent;
        else if (onlyForIdle) return;
        var wanted = marches.Where(m => Get<Conquests>().Wants(m.By, m.Target.Record.cityid)).ToArray();
        var some = wanted.Length > 0 && Realm.Random.Next(2) == 0 ? wanted : marches;
        if (some.Length == 0) return;
        var (fort, camp) = Enumerable.Range(0, 3).Select(_ => some[Realm.Random.Next(some.Length)]).MaxBy(m => held[m.Target.Record.camp]);
        Attack(fort, camp, urgent.Length > 0 ? EM_CityStatus.NationalDefense : AnyKind());
    }

    EM_CityStatus AnyKind() => Realm.Random.Next(8) switch
    {
        0 => EM_CityStatus.Pounce,
        1 or 2 => EM_CityStatus.Defense,
        _ => EM_CityStatus.NationalDefense,
    };

    /// <summary>Towns next to it whose people may march on it.</summary>
    IEnumerable<Fort> Attackers(Fort target) => Towns.Neighbours(target.Record.cityid)
        .Where(n => n.Record.status != (int)EM_CityStatus.Construct && !Get<Alliance.Alliances>().StandTogether(n.Record.camp, target.Record.camp));

    public void Attack(Fort fort, int camp, EM_CityStatus kind)
    {
        var town = fort.Record;
        (town.atkPlayers, town.defPlayers) = (1 + Realm.Random.Next(Crowd), 1 + Realm.Random.Next(Crowd));
        (town.enemyNum, town.defNum) = (30 + 6 * town.atkPlayers, 10 * town.guardNum + 4 * town.defPlayers);
        fort.Wanted.Clear();
        Towns.SetState(fort, kind, camp);
        if (town.camp == 0) return;
        Get<Chat.Chats>().TellCamp(town.camp, Chat.Chats.TownAttacked, $"{town.cityid}", Towns.NameOf(camp), Towns.RowOf(town.cityid).nameChinese);
    }

    /// <summary>A quarter of a minute of fighting; true when it decided the matter.</summary>
    bool Fight(Fort fort)
    {
        var town = fort.Record;
        var luck = 0.5 + Realm.Random.NextDouble();
        town.defNum = Math.Max(0, town.defNum - (int)Math.Ceiling(town.enemyNum * 0.025 * luck));
        town.enemyNum = Math.Max(0, town.enemyNum - (int)Math.Ceiling(town.defNum * 0.065 * (1.5 - luck / 2)));
        fort.Hp = Math.Max(0, fort.Hp - (int)(town.enemyNum * luck * Towns.MaxHp(town.towntap) / 3000));
        if (Realm.Random.Next(3) == 0) Join(town, Realm.Random.Next(2) == 0 || Towns.IsCutOff(fort));
        if (fort.Hp == 0 || town.defNum == 0) Conquer(fort, town.atkCamp);
        else if (town.enemyNum < 4) Towns.Hold(fort);
        else return false;
        return true;
    }

    /// <summary>A town falls to a camp. Those who stormed it are honoured if their people wanted it.</summary>
    public void Conquer(Fort fort, int camp, params IEnumerable<Captain> stormers)
    {
        var wanted = Get<Conquests>().Wants(camp, fort.Record.cityid);
        Towns.Fall(fort, camp);
        Get<Rewards>().ShareConquest(fort);
        if (wanted) Get<Conquests>().Honour(camp, stormers);
    }

    static void Join(Release_TownMessageVo town, bool attacks)
    {
        if (attacks) (town.atkPlayers, town.enemyNum) = (town.atkPlayers + 1, town.enemyNum + 8);
        else (town.defPlayers, town.defNum) = (town.defPlayers + 1, town.defNum + 7);
    }

    // ---- for operators and play scripts

    [Operator("war stop", "brings peace, and no camp fights by itself any more")]
    void Stop()
    {
        Realm.Store.Get<War>(0).Rests = true;
        foreach (var fort in Towns.Forts.Values.Where(f => f.Record.status != (int)EM_CityStatus.Peace).ToArray()) Towns.SetState(fort, EM_CityStatus.Peace);
    }

    [Operator("war begin", "the camps fight again")]
    void Resume() => Realm.Store.Get<War>(0).Rests = false;

    [Operator("war turn", "lets the war go on for some quarters of a minute at once")]
    void PassTurns(int turns = 1)
    {
        for (var i = 0; i < turns; i++) Pass();
    }

    [Operator("town", "a town's state: peace, defense, nationaldefense, rebellion, decisivebattle, construct, pounce, invade; and who attacks")]
    void SetTown(int town, EM_CityStatus status, int camp = 0)
    {
        var fort = Towns.Find(town);
        if (status is EM_CityStatus.Defense or EM_CityStatus.NationalDefense or EM_CityStatus.Pounce) Attack(fort, camp, status);
        else if (status == EM_CityStatus.Invade) Get<Invasions>().Begin(fort);
        else if (status == EM_CityStatus.DecisiveBattle) Get<CountryWars>().Begin(fort, camp);
        else if (status == EM_CityStatus.Rebellion) Revolt(fort);
        else Towns.SetState(fort, status, camp);
    }

    [Operator("town take", "a town falls to a camp")]
    void Take(int town, int camp) => Conquer(Towns.Find(town), camp);
}
