using Game.Login;
using Realm.Activity;
using Realm.General;
using Realm.Item;

namespace Realm.People;

/// <summary>The invented people: a hundred lords who live in the realm, so that a player is never alone in it.</summary>
public sealed class People : Feature
{
    const int Count = 120, Portraits = 5, FemalePortraits = 4;
    /// <summary>One in so many strives: he keeps to a place of his own, from so many to so many percent of the best player's level.</summary>
    const int Rivals = 5, LowestGoal = 70, HighestGoal = 110;

    static readonly TimeSpan s_longestAbsence = TimeSpan.FromDays(7);

    sealed class History
    {
        public DateTime Grown;
    }

    sealed record Hour;
    sealed record Minute;

    readonly HashSet<Role> _awake = [];

    /// <summary>A player who plays, or one of the invented people at his hours, or called out of them to a fight.</summary>
    public bool IsAwake(Role role) => role.Online || role.Invented && (Waking.IsAwake(role.Id, Now) || Get<Battle.Battles>().IsFighting(role));

    /// <summary>When he can hear of something at the earliest.</summary>
    public DateTime NextAwake(Role role) => role.Invented ? Waking.Nearest(role.Id, Now, 5) : Now;

    public override void Start()
    {
        Populate();
        foreach (var role in Realm.Roles.Where(r => r.Invented))
        {
            var (seen, opened) = (Waking.Nearest(role.Id, Now, -5), Get<Login.Servers>().OpenTime);
            role.Life.LastSeen = seen > opened ? seen : opened; // nobody was here before
            if (IsAwake(role)) _awake.Add(role);
        }
        Realm.Cancel<Minute>();
        Realm.At(Now.AddMinutes(1), new Minute());
    }

    /// <summary>People come and go, and their friends see it.</summary>
    [Timer]
    void Pass(Minute minute)
    {
        Realm.At(Now.AddMinutes(1), minute);
        foreach (var role in Realm.Roles.Where(r => r.Invented))
        {
            var awake = IsAwake(role);
            if (awake) role.Life.LastSeen = Now;
            if (awake ? _awake.Add(role) : _awake.Remove(role)) Get<Friends.Friends>().TellOf(role);
        }
        Get<Friends.Friends>().SeekHelp();
    }

    void Populate()
    {
        if (Realm.Roles.Any(r => r.Invented)) return;
        var random = new Random(1);
        for (var i = 0; i < Count; i++)
        {
            var portrait = 1 + random.Next(Portraits);
            var name = NewName(random, portrait >= FemalePortraits);
            if (name == null) break;
            // Few are far ahead and most have just begun.
            var level = 3 + (int)(27 * Math.Pow(random.NextDouble(), 2.5));
            Realm.Create(life =>
            {
                life.Invented = true;
                life.Record.rolename = name;
                life.Record.imageId = portrait;
                life.Record.camp = 1 + i % 3;
                life.Record.level = level;
                life.Record.serverId = life.Record.serverIndex = 1 + random.Next(5);
            });
        }
        if (!Realm.Roles.Any(r => r.Invented)) return;
        Realm.Store.Get<History>(0).Grown = Now;
        Realm.At(Now.AddHours(1), new Hour());
    }

    /// <summary>A lord who begins is free to bear the name.</summary>
    public void Rename(Role role) => role.Record.rolename = NewName(Realm.Random, role.Record.imageId >= FemalePortraits) ?? role.Name;

    /// <summary>What a lord like him is called who lives elsewhere: always the same.</summary>
    public string NameElsewhere(Role role) => NewName(new Random((int)role.Id), role.Record.imageId >= FemalePortraits) ?? role.Name;

    string? NewName(Random random, bool female)
    {
        var rows = Realm.Tables.GetList<Release_RandomNameConfigVo>() ?? [];
        var families = rows.Select(r => r.firstnameChinese).Where(n => n != "0").ToList();
        var names = rows.Select(r => female ? r.femaleChinese : r.maleChinese).Where(n => n != "0").ToList();
        if (families.Count == 0 || names.Count == 0) return null;
        for (var tries = 0; tries < 100; tries++)
        {
            var name = families[random.Next(families.Count)] + names[random.Next(names.Count)];
            if (Realm.Find(name) == null) return name;
        }
        return null;
    }

    /// <summary>Everybody learns a little every hour, also in the hours in which the realm was closed.</summary>
    [Timer]
    void Grow(Hour hour)
    {
        var history = Realm.Store.Get<History>(0);
        var hours = Math.Clamp((Now - history.Grown).TotalHours, 0, s_longestAbsence.TotalHours);
        history.Grown = Now;
        var best = Realm.Roles.Where(r => !r.Invented).Select(r => r.Level).DefaultIfEmpty().Max();
        foreach (var role in Realm.Roles.Where(r => r.Invented))
        {
            var next = Realm.Tables.Get<Release_PlayersLevelConfigVo>(role.Level + 1)?.exp ?? 0;
            var before = role.Level;
            // The higher the level, the more days it takes to the next.
            role.Give(Resources.Experience, (long)(next * hours / 24 / Math.Max(1, role.Level / 8.0) * (0.5 + role.Id % 7 / 6.0)));
            if (role.Id % Rivals == 0) Strive(role, best, (int)Math.Round(hours));
            if (role.Level > before) Get<Generals>().Muster(role);
        }
        Get<GrowthFund>().TellBuyers();
        Get<SecondFund>().TellBuyers();
        Realm.At(Now.AddHours(1), hour);
    }

    /// <summary>A level an hour at most, so that nobody leaps past a player.</summary>
    static void Strive(Role role, int best, int hours)
    {
        var goal = best * (LowestGoal + (int)(role.Id / Rivals % 9) * (HighestGoal - LowestGoal) / 8) / 100;
        if (role.Level < goal) (role.Record.level, role.Record.exp) = (Math.Min(goal, role.Level + hours), 0);
    }
}
