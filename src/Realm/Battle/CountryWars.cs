using Game.Fight;
using Game.World;
using Realm.World;

namespace Realm.Battle;

/// <summary>Towns over which two camps fight it out in the country war.</summary>
public sealed class CountryWars : Feature, IBattleground
{
    const int Rules = 800001, Friends = 2, Soldiers = 300;
    const int Wear = 4, Lead = 3; // percent that a wall loses at most in a minute, and by which it must stand firmer to win
    static readonly TimeSpan s_length = TimeSpan.FromMinutes(30);

    sealed record Over(int Town, DateTime Since);
    sealed record Minute(int Town, DateTime Since, int Number = 1);

    Towns Towns => Get<Towns>();
    Battles Battles => Get<Battles>();
    Release_WorldWarConfigVo Row => RowOf<Release_WorldWarConfigVo>(Rules);

    public void Begin(Fort fort, int attacker)
    {
        Refused.If(attacker is < 1 or > 3 || attacker == fort.Record.camp, Codes.BadRequest);
        (fort.Record.enemyNum, fort.Record.defNum, fort.Record.atkPlayers, fort.Record.defPlayers) = (100, 100, Friends, Friends);
        Towns.SetState(fort, EM_CityStatus.DecisiveBattle, attacker);
        Get<Votes>().Spare();
        Get<Chat.Chats>().Tell(Chat.Chats.WarBegins, $"{fort.Record.cityid}", Towns.NameOf(attacker), Towns.RowOf(fort.Record.cityid).nameChinese);
        Realm.At(EndOf(fort), new Over(fort.Record.cityid, fort.Since));
        Realm.At(fort.Since.AddMinutes(1), new Minute(fort.Record.cityid, fort.Since));
    }

    /// <summary>What is declared late in a war ends with it.</summary>
    DateTime EndOf(Fort fort) => Get<Timetable>().WarAt(fort.Since) is var (_, end) && end < fort.Since + s_length ? end : fort.Since + s_length;

    bool IsUnseen(int town, DateTime since) => Owns(town) && Towns.Find(town).Since == since && Battles.Find(town) == null;

    /// <summary>Where nobody looks, both walls crumble all the same; whoever comes later finds them so.</summary>
    [Timer]
    void GoOn(Minute minute)
    {
        var (fort, next) = (Towns.Find(minute.Town), minute with { Number = minute.Number + 1 });
        if (fort.Since == minute.Since && next.Number < s_length.TotalMinutes) Realm.At(fort.Since.AddMinutes(next.Number), next);
        if (!IsUnseen(minute.Town, minute.Since)) return;
        (fort.Record.enemyNum, fort.Record.defNum) = (Worn(fort.Record.enemyNum), Worn(fort.Record.defNum));
        Towns.Tell(fort);

        int Worn(int wall) => Math.Max(Math.Min(wall, Wear), wall - Realm.Random.Next(Wear));
    }

    /// <summary>The firmer wall decides; in doubt the town has held out.</summary>
    [Timer]
    void End(Over over)
    {
        if (!IsUnseen(over.Town, over.Since)) return;
        var fort = Towns.Find(over.Town);
        Get<WarPoints>().Imagine(fort.Record.atkCamp, fort.Record.camp);
        Settle(fort, fort.Record.enemyNum >= fort.Record.defNum + Lead, []);
    }

    void Settle(Fort fort, bool taken, IEnumerable<Captain> captains)
    {
        var attacker = fort.Record.atkCamp;
        var latest = EndOf(fort); // a realm that was closed hears of it later
        Get<WarPoints>().Note(fort.Record, attacker, taken, latest < Now ? latest : Now, captains);
        if (taken) Get<Sieges>().Conquer(fort, attacker, captains);
        else Towns.SetState(fort, EM_CityStatus.Peace);
    }

    public bool Owns(int scene) => Towns.Forts.TryGetValue(scene, out var fort) && fort.Record.status == (int)EM_CityStatus.DecisiveBattle;

    public EGroupCamp SideOf(Role role, Engagement fight) =>
        fight.Find(role)?.Side ?? (Get<Alliance.Alliances>().StandTogether(((Siege)fight).Place.Attacker, role.Camp) ? EGroupCamp.attack : EGroupCamp.def);

    public List<Lieutenant> TeamOf(Role role, Engagement fight) => Battles.TeamForTown(role);

    /// <summary>The third camp may look on.</summary>
    public Engagement Open(Role role, int scene, bool withTroops, Engagement? running)
    {
        var fort = Towns.Find(scene);
        bool StandsWith(int camp) => Get<Alliance.Alliances>().StandTogether(camp, role.Camp);
        Refused.If(withTroops && !StandsWith(fort.Record.camp) && !StandsWith(fort.Record.atkCamp), Codes.NotAvailable);
        Refused.If(withTroops && role.Level < Row.requirelevel, Codes.LevelTooLow);
        return running ?? Stage(fort);
    }

    DecisiveBattle Stage(Fort fort)
    {
        var (town, row, hp) = (fort.Record, Row, Towns.MaxHp(fort.Record.towntap) * TownFights.Firmness);
        var field = RowOf<Release_BattlefieldConfigVo>(row.battleFieldId);
        var place = Get<TownFights>().Describe(fort, new(row.cAtkPointList, row.cDefPointList, [], []), Left(town.defNum), hp) with { Guards = 0 };
        var fight = new DecisiveBattle(Realm.Tables, Realm.Constants, Battles.GridOf(field), field, place, Left(town.enemyNum), row, EndOf(fort), Soldiers,
            Realm.Random, () => Now, message => Battles.Tell(town.cityid, message));
        Get<TownFights>().Call(fight, EGroupCamp.attack, place.Attacker, Friends);
        Get<TownFights>().Call(fight, EGroupCamp.def, place.Defender, Friends);
        return fight;

        int Left(int percent) => (int)(Math.Clamp(percent, 1, 100) * (long)hp / 100);
    }

    public void Introduce(Role role, Engagement fight, Captain? captain)
    {
        var state = ((DecisiveBattle)fight).Describe();
        state.cheer_leftcdtime = Get<WarPoints>().RestOf(role);
        role.Push(state);
    }

    public void Report(Engagement fight)
    {
        var (battle, fort) = ((DecisiveBattle)fight, Towns.Find(fight.Id));
        if (!Owns(fight.Id))
        {
            var decided = fort.Record.camp == battle.Place.Attacker ? EOutcome.fallen : EOutcome.held;
            battle.Decide(Get<TownFights>().HaveAllied(battle) ? EOutcome.stopped : decided);
            return;
        }
        (fort.Record.enemyNum, fort.Record.defNum) = (battle.StrengthOf(EGroupCamp.attack), battle.StrengthOf(EGroupCamp.def));
        (fort.Record.atkPlayers, fort.Record.defPlayers) = (battle.Captains.Count(c => c.Side == EGroupCamp.attack), battle.Captains.Count(c => c.Side == EGroupCamp.def));
        Towns.Tell(fort);
        Pay(battle);
    }

    void Pay(DecisiveBattle battle)
    {
        foreach (var captain in battle.Captains)
        {
            Get<WarPoints>().Score(captain);
            Get<Spoils>().Pay(battle, captain);
        }
    }

    public bool End(Engagement fight)
    {
        var (battle, fort) = ((DecisiveBattle)fight, Towns.Find(fight.Id));
        Pay(battle);
        Spoils.Honour(battle);
        if (battle.Outcome == EOutcome.stopped) return false;
        Battles.Tell(fight, role => new Release_DecisiveFightOverMessageVo
        {
            sceneid = fight.Id, isWin = SideOf(role, fight) == EGroupCamp.attack == (battle.Outcome == EOutcome.fallen),
        });
        if (Owns(fight.Id)) Settle(fort, battle.Outcome == EOutcome.fallen, battle.Captains);
        return true;
    }
}
