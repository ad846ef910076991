using Game.LimitPlay;
using Game.Login;
using Game.World;
using Realm.Login;
using Realm.World;

namespace Realm.Battle;

/// <summary>The hours at which the country war is fought and aliens come.</summary>
public sealed class Timetable : Feature
{
    const int WarHours = 8001, Aliens = 3, AtWar = 3, Invaded = 2;
    static readonly TimeSpan s_look = TimeSpan.FromSeconds(10), s_shortest = TimeSpan.FromMinutes(10);

    /// <summary>What has been begun, on which day that was seen last, the day and the week whose points are paid, and when somebody looked last.</summary>
    public sealed class Rung
    {
        public DateTime War, Invasion, Day, PaidDay, PaidWeek, Seen;
    }

    sealed record Look;
    sealed record Reopening;
    sealed record Reckoning;

    Towns Towns => Get<Towns>();

    public override void Start()
    {
        Realm.Cancel<Look>();
        Realm.Cancel<Reckoning>();
        Realm.At(Now.Date.AddTicks(-1), new Reckoning());
        Realm.Cancel<Reopening>();
        Realm.At(Now, new Reopening());
        LookAgain();
    }

    /// <summary>Also a second after the full hour: whoever waits for a war looks at his clock. By then what ended with the hour has been counted.</summary>
    void LookAgain() => Realm.At(Now.AddTicks(s_look.Ticks - (Now.Ticks - TimeSpan.TicksPerSecond) % s_look.Ticks), new Look());

    /// <summary>What came to its end while the realm was closed is paid before a new day takes the points away.</summary>
    [Timer]
    void PayLate(Reckoning _) => Reckon();

    /// <summary>The wars whose hours passed while the realm was closed were fought, too: no town changed hands.</summary>
    [Timer]
    void Remember(Reopening _)
    {
        const int longest = 7;
        var (seen, claims) = (Realm.Store.Get<Rung>(0).Seen, Claims.ToArray());
        if (seen == default || claims.Length == 0) return;
        for (var day = seen.Date; day <= Now.Date; day = day.AddDays(1))
            foreach (var (hour, minutes) in WarHoursOfADay)
            {
                var (begin, end) = (day.AddHours(hour), day.AddHours(hour).AddMinutes(minutes));
                if (begin < seen || end > Now || end < Now.AddDays(-longest) || !Get<Servers>().HasBegun(Later.CountryWar, begin)) continue;
                Realm.Random.Shuffle(claims);
                foreach (var (fort, attacker) in claims.DistinctBy(static claim => claim.Fort).Take(AtWar)) Get<WarPoints>().Recall(fort.Record, attacker, end);
            }
    }

    (int Hour, int Minutes)[] WarHoursOfADay =>
        [.. Cells.Amounts(Realm.Constants.GetCurCurConfigValue(WarHours)).Select(static h => (h.id, h.count))];

    /// <summary>The one of a day's hours that had come by then and wasn't over.</summary>
    static (DateTime Begin, DateTime End)? Running(IEnumerable<(int Hour, int Minutes)> hours, DateTime time)
    {
        foreach (var (hour, minutes) in hours)
            if (time.Date.AddHours(hour) is var begin && begin <= time && time < begin.AddMinutes(minutes)) return (begin, begin.AddMinutes(minutes));
        return null;
    }

    (DateTime Begin, DateTime End)? War => WarAt(Now);
    internal (DateTime Begin, DateTime End)? WarAt(DateTime time) =>
        Get<Servers>().HasBegun(Later.CountryWar, time) ? Running(WarHoursOfADay, time) : null;

    (DateTime Begin, DateTime End)? Invasion
    {
        get
        {
            if (!Get<Servers>().HasBegun(Later.Invasion)) return null;
            if (Realm.Tables.Get<Release_LimitPlayConfigVo>(Aliens) is not { openTimeDic: { } days } row) return null;
            var today = Now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)Now.DayOfWeek;
            return days.TryGetValue(today, out var hours) ? Running(hours.Select(h => (h, row.continuetime)), Now) : null;
        }
    }

    int SecondsOfWar => War is var (_, end) ? (int)(end - Now).TotalSeconds : 0;

    [Timer]
    void Go(Look look)
    {
        LookAgain();
        Realm.Store.Get<Rung>(0).Seen = Now;
        if (Reckon()) Realm.PushAll(new Release_OpenCountryWarMessageVo { remaingTime = SecondsOfWar });
        if (Get<Sieges>().Rests) return;
        var rung = Realm.Store.Get<Rung>(0);
        var fought = Towns.Forts.Values.Count(static f => f.Record.status == (int)EM_CityStatus.DecisiveBattle);
        if (fought < AtWar && War is var (_, end) && Now + s_shortest <= end) Declare();
        if (Invasion is var (begin, _) && rung.Invasion != begin)
        {
            rung.Invasion = begin;
            for (var camp = 1; camp <= 3; camp++) Invade(camp);
        }
    }

    /// <summary>Pays for the war that is over, and for the points of a day and of a week after their last war. True when a war has begun or ended.</summary>
    bool Reckon()
    {
        var (rung, points, war) = (Realm.Store.Get<Rung>(0), Get<WarPoints>(), War?.Begin ?? default);
        var changed = war != rung.War;
        if (changed && rung.War != default) points.Settle(rung.War);
        var week = WarPoints.Monday(rung.Day);
        if (rung.PaidDay < rung.Day && LastWarOf(rung.Day) <= Now)
        {
            rung.PaidDay = rung.Day;
            points.PayDay();
        }
        if (rung.PaidWeek < week && LastWarOf(week.AddDays(6)) <= Now)
        {
            rung.PaidWeek = week;
            points.PayWeek();
        }
        (rung.War, rung.Day) = (war, Now.Date);
        return changed;
    }

    /// <summary>When a day's last war ends.</summary>
    DateTime LastWarOf(DateTime day) =>
        WarHoursOfADay is [.., var (hour, minutes)] ? day.AddHours(hour).AddMinutes(minutes) : day.AddDays(1);

    /// <summary>Aliens come to towns of a camp that lie apart.</summary>
    void Invade(int camp)
    {
        var towns = Towns.Forts.Values.Where(f => f.Record.camp == camp && Sieges.IsQuiet(f) && Get<Invasions>().CanBegin(f)).ToList();
        for (var i = 0; i < Invaded && towns.Count > 0; i++)
        {
            var fort = towns[Realm.Random.Next(towns.Count)];
            Get<Invasions>().Begin(fort);
            var around = Towns.Neighbours(fort.Record.cityid).Append(fort).ToHashSet();
            towns.RemoveAll(around.Contains);
        }
    }

    /// <summary>A camp claims a border town of a neighbour. The two that fight least come first, or a camp could look on for an hour.</summary>
    void Declare()
    {
        var wars = Towns.Forts.Values.Select(static f => f.Record).Where(static town => town.status == (int)EM_CityStatus.DecisiveBattle).ToArray();
        int Fights(int camp) => wars.Count(town => town.camp == camp || town.atkCamp == camp);
        var claims = Claims.GroupBy(claim => Fights(claim.Attacker) + Fights(claim.Fort.Record.camp)).MinBy(static rank => rank.Key)?.ToArray();
        if (claims != null && claims[Realm.Random.Next(claims.Length)] is var (fort, attacker)) Get<CountryWars>().Begin(fort, attacker);
    }

    /// <summary>The quiet border towns, each with the camps that could claim it.</summary>
    IEnumerable<(Fort Fort, int Attacker)> Claims => Towns.Forts.Values.Where(f => Sieges.IsQuiet(f) && f.Record.border)
        .SelectMany(f => Towns.Neighbours(f.Record.cityid).Select(n => (Fort: f, Attacker: n.Record.camp)))
        .Where(claim => !Get<Alliance.Alliances>().StandTogether(claim.Attacker, claim.Fort.Record.camp));

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.contrywarRemaingTime = SecondsOfWar;
}
