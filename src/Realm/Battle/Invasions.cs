using Game.AlienInvasion;
using Game.Fight;
using Game.Login;
using Game.World;
using Realm.World;

namespace Realm.Battle;

/// <summary>Towns that aliens have fallen upon. Their own people defend them until the aliens' time is over.</summary>
public sealed class Invasions : Feature, IBattleground
{
    const int Friends = 2, Garrison = 200;
    const double HoldsAlone = 0.8;

    public sealed class Season
    {
        public DateTime Opened = new(1970, 1, 1, 8, 0, 0);
    }

    /// <summary>What a player has done since the aliens came.</summary>
    public sealed class Deeds
    {
        public DateTime Since;
        public int Score;
    }

    sealed record Over(int Town);

    Towns Towns => Get<Towns>();
    TownFights TownFights => Get<TownFights>();
    Season Current => Realm.Store.Get<Season>(0);
    public DateTime Opened => Current.Opened;
    public bool CanBegin(Fort fort) => Realm.Tables.Get<Release_CountrydefenseConfigVo>(RowIdOf(fort)) != null;

    int RowIdOf(Fort fort) => 810000 + Towns.RowOf(fort.Record.cityid).battleFieldId * 100 + fort.Record.towntap;
    Release_CountrydefenseConfigVo RowOf(Fort fort) => RowOf<Release_CountrydefenseConfigVo>(RowIdOf(fort));

    // ---- when they come

    public void Begin(Fort fort)
    {
        var row = RowOf(fort);
        if (Now >= Current.Opened.AddMinutes(row.wartime))
        {
            Current.Opened = Now;
            Realm.PushAll(new Release_AlienInvasionOpenNotifyMessageVo { opentime = Now });
            Get<InvasionAwards>().Begin();
        }
        Towns.SetState(fort, EM_CityStatus.Invade);
        Get<Chat.Chats>().TellCamp(fort.Record.camp, Chat.Chats.AliensCome, $"{fort.Record.cityid}", Towns.RowOf(fort.Record.cityid).nameChinese);
        Realm.At(Current.Opened.AddMinutes(row.wartime), new Over(fort.Record.cityid));
    }

    /// <summary>Where nobody looked, the town has mostly held out.</summary>
    [Timer]
    void Leave(Over over)
    {
        var fort = Towns.Find(over.Town);
        if (fort.Record.status == (int)EM_CityStatus.Invade && Get<Battles>().Find(over.Town) == null) Settle(fort, Realm.Chance(HoldsAlone));
    }

    /// <summary>A town that they overrun lies in ruins, but they don't stay.</summary>
    void Settle(Fort fort, bool held)
    {
        Towns.SetState(fort, held ? EM_CityStatus.Peace : EM_CityStatus.Construct);
        var (news, town) = (held ? Chat.Chats.AliensLeft : Chat.Chats.AliensWon, fort.Record.cityid);
        Get<Chat.Chats>().TellCamp(fort.Record.camp, news, $"{town}", Towns.RowOf(town).nameChinese);
    }

    // ---- the fight

    public bool Owns(int scene) => Towns.Forts.TryGetValue(scene, out var fort) && fort.Record.status == (int)EM_CityStatus.Invade;

    public EGroupCamp SideOf(Role role, Engagement fight) => EGroupCamp.def;
    public List<Lieutenant> TeamOf(Role role, Engagement fight) => Battles.TeamForTown(role);

    public Engagement Open(Role role, int scene, bool withTroops, Engagement? running)
    {
        var fort = Towns.Find(scene);
        var row = RowOf(fort);
        Refused.If(!Towns.CanEnter(role, fort), Codes.NotAvailable);
        Refused.If(role.Level < row.requirelevel, Codes.LevelTooLow);
        return running ?? Stage(fort, row);
    }

    Invasion Stage(Fort fort, Release_CountrydefenseConfigVo row)
    {
        var (town, most) = (fort.Record, Towns.MaxHp(fort.Record.towntap));
        var field = RowOf<Release_BattlefieldConfigVo>(row.battleFieldId);
        var posts = new Posts([], row.defPointList, row.monsterPointList, Cells.Points(row.guardsPoint));
        var place = TownFights.Describe(fort, posts, (int)(fort.Hp * row.wallhp), (int)(most * row.wallhp)) with { Attacker = 0 };
        var fight = new Invasion(Realm.Tables, Realm.Constants, Get<Battles>().GridOf(field), field, place, row, Current.Opened, Garrison,
            Realm.Random, () => Now, message => Get<Battles>().Tell(town.cityid, message));
        TownFights.Call(fight, EGroupCamp.def, town.camp, Friends);
        return fight;
    }

    public void Introduce(Role role, Engagement fight, Captain? captain)
    {
        TownFights.Introduce(role, fight, captain);
        role.Push(((Invasion)fight).NextRaid());
        role.Push(new Release_AlienIntegralUpdateNotifyMessageVo { integral = ScoreOf(role) });
    }

    public void Report(Engagement fight)
    {
        Score(fight);
        TownFights.Report(fight);
    }

    void Score(Engagement fight)
    {
        foreach (var captain in fight.Captains.Where(c => !c.Role.Invented && c.Kills > c.KillsPaid))
        {
            var deeds = captain.Role.State<Deeds>();
            (deeds.Score, deeds.Since) = (ScoreOf(captain.Role) + (captain.Kills - captain.KillsPaid) * ((Invasion)fight).Row.enemykill, Current.Opened);
            captain.Role.Push(new Release_AlienIntegralUpdateNotifyMessageVo { integral = deeds.Score });
            Get<InvasionAwards>().Fell(captain.Role, captain.Kills - captain.KillsPaid);
        }
    }

    int ScoreOf(Role role) => role.State<Deeds>() is var deeds && deeds.Since == Current.Opened ? deeds.Score : 0;

    public bool End(Engagement fight)
    {
        var held = fight.Outcome == EOutcome.held;
        Score(fight);
        foreach (var captain in fight.Captains) Get<Spoils>().Pay((Siege)fight, captain);
        Spoils.Honour((Siege)fight);
        if (held) Get<InvasionAwards>().Rank(fight);
        Get<Battles>().Tell(fight, new Release_AlienFightOverNotifyMessageVo { sceneid = fight.Id, victory = held });
        if (Owns(fight.Id)) Settle(Towns.Find(fight.Id), held);
        return true;
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) =>
        (snapshot.alienInvasionOpenTime, snapshot.alienIntegral) = (Current.Opened, ScoreOf(role));
}
