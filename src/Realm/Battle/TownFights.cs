using Game.AlienInvasion;
using Game.Fight;
using Game.World;
using Realm.Building;
using Realm.Item;
using Realm.World;

namespace Realm.Battle;

/// <summary>
/// Sieges on the battlefield. Where nobody looks, the slow war of the world goes on by itself; its numbers are what a siege begins with, and
/// what it leaves behind.
/// </summary>
public sealed class TownFights : Feature, IBattleground
{
    /// <summary>A wall is worth so many attackers for each that the world counts.</summary>
    const int Assault = 3;
    /// <summary>Against men a wall stands so many times as long as the world counts, so that there is time to come to its help.</summary>
    public const int Firmness = 10;
    const float ReliefTakes = 12;
    const int MostFriends = 3, Match = 3, LeastSoldiers = 30, Foremost = 3, PlainGrade = 3, TaxGrade = 4, TaxShare = 401, ArmyShare = 701;
    /// <summary>Tiers of "atk_wall" that are earned by damage to the wall, from the least to the most. The 4th is the tax.</summary>
    static readonly int[] s_boxes = [1, 2, 3, 5, 6];

    /// <summary>Boxes that somebody has earned in a siege and not opened yet.</summary>
    public sealed class Unopened
    {
        public int Town, Rank;
        public List<int> Boxes = [];
    }

    Towns Towns => Get<Towns>();
    Battles Battles => Get<Battles>();

    public bool Owns(int scene) => Towns.Forts.TryGetValue(scene, out var fort) && !IsOverrun(fort.Record);

    /// <summary>Something greater than a siege goes on there.</summary>
    static bool IsOverrun(Release_TownMessageVo town) => (EM_CityStatus)town.status is EM_CityStatus.Invade or EM_CityStatus.DecisiveBattle;

    // ---- the beginning

    public static bool IsFought(Release_TownMessageVo town) =>
        (EM_CityStatus)town.status is EM_CityStatus.Defense or EM_CityStatus.NationalDefense or EM_CityStatus.Pounce or EM_CityStatus.Rebellion;

    /// <summary>Who fights stays on his side, whatever the camps agree on meanwhile.</summary>
    public EGroupCamp SideOf(Role role, Engagement fight)
    {
        if (fight.Find(role) is { } captain) return captain.Side;
        var defends = ((Siege)fight).Place is { Revolts: false } place && Get<Alliance.Alliances>().StandTogether(place.Defender, role.Camp);
        return defends ? EGroupCamp.def : EGroupCamp.attack;
    }

    public List<Lieutenant> TeamOf(Role role, Engagement fight) => Battles.TeamForTown(role);

    public Engagement Open(Role role, int scene, bool withTroops, Engagement? running)
    {
        var fort = Towns.Find(scene);
        if (!withTroops) Refused.If(running == null && !IsFought(fort.Record), Codes.Over);
        else
        {
            var peaceful = fort.Record.status == (int)EM_CityStatus.Peace;
            Refused.If(!Towns.CanEnter(role, fort) || !peaceful && !IsFought(fort.Record), peaceful ? Codes.Over : Codes.NotAvailable);
            if (peaceful) Get<Sieges>().Attack(fort, role.Camp, EM_CityStatus.NationalDefense);
        }
        return running ?? Begin(fort);
    }

    Siege Begin(Fort fort)
    {
        var (town, row) = (fort.Record, Towns.RowOf(fort.Record.cityid));
        var field = RowOf<Release_BattlefieldConfigVo>(row.battleFieldId);
        var posts = new Posts(row.atkPointList, row.defPointList, row.monsterPointList, Cells.Points(row.guardsPoint));
        var place = Describe(fort, posts, fort.Hp * Firmness, Towns.MaxHp(town.towntap) * Firmness) with { HasRoomForMore = true };
        var (attackers, defenders) = (Math.Max(LeastSoldiers, town.enemyNum) * Assault, Math.Max(LeastSoldiers, town.defNum));
        var siege = new Siege(Realm.Tables, Realm.Constants, Battles.GridOf(field), field, place, attackers, defenders,
            Realm.Random, () => Now, message => Battles.Tell(town.cityid, message));
        Call(siege, EGroupCamp.attack, place.Attacker, town.atkPlayers);
        if (!place.Revolts) Call(siege, EGroupCamp.def, place.Defender, town.defPlayers);
        if (!place.Revolts && Towns.IsCutOff(fort)) siege.CutOff();
        return siege;
    }

    /// <summary>A town as its besiegers find it.</summary>
    public Stronghold Describe(Fort fort, Posts posts, int hp, int most)
    {
        var (town, row, level) = (fort.Record, Towns.RowOf(fort.Record.cityid), CityLevel);
        var revolts = town.status == (int)EM_CityStatus.Rebellion;
        var wall = Realm.Tables.Get<Release_CityWallConfigVo>(6000000 + row.towntap * 10 + Math.Min(town.star, 2))
            ?? throw new InvalidDataException($"no wall for {town.cityid}");
        return new(town.cityid, wall, posts, hp, most)
        {
            Town = row, Status = (EM_CityStatus)town.status, Revolts = revolts, Star = town.star,
            Defender = revolts ? 0 : town.camp, Attacker = revolts ? town.camp : town.atkCamp,
            Guards = town.guardNum, CityLevel = level, Garrison = Soldiers(1), Reinforcements = Soldiers(2),
        };

        List<int> Soldiers(int kind)
        {
            for (var strength = level; strength > 0; strength--)
            {
                var id = Release_MonsterRandomConfigVo.IdOf(town.star, row.towntap, revolts, kind, strength);
                if (Realm.Tables.Get<Release_MonsterRandomConfigVo>(id) is { } soldiers) return Cells.Ints(soldiers.random_id);
            }
            return [];
        }
    }

    /// <summary>How strong soldiers are by now.</summary>
    public int CityLevel
    {
        get
        {
            var (first, step) = (Realm.Constants.GetCurConfigValue(105), Realm.Constants.GetCurConfigValue(104));
            return Math.Max(1, (int)((Get<Login.Roles>().WorldLevel - first) / Math.Max(1, step)));
        }
    }

    /// <summary>Invented people take part on both sides. One point is left for a player.</summary>
    public void Call(Siege siege, EGroupCamp side, int camp, int number, int leastLevel = 0)
    {
        var places = Math.Clamp(number, 1, Math.Min(MostFriends, siege.Points(side).Count - 1));
        foreach (var friend in Idle(siege, camp).Where(r => r.Level >= leastLevel).Take(places).ToList())
            siege.Enlist(friend, side, Battles.TeamForTown(friend));
    }

    /// <summary>Friends of players first, and who sleeps last. Among the others a player meets his equals, not the lords who are far ahead.</summary>
    IEnumerable<Role> Idle(Siege siege, int camp)
    {
        var level = Realm.Roles.Where(static r => r is { Invented: false, Online: true }).Select(static r => r.Level).DefaultIfEmpty().Max();
        return Realm.Roles.Where(r => r.Invented && r.Camp == camp && !Battles.IsFighting(r))
            .OrderByDescending(r => Get<Friends.Friends>().Eagerness(r, siege.Id)).ThenBy(r => Math.Abs(r.Level - level) / Match)
            .ThenBy(r => (r.Id * 7919 + siege.Id) % 1009);
    }

    public void Introduce(Role role, Engagement fight, Captain? captain)
    {
        var siege = (Siege)fight;
        role.Push(Standing(siege, captain));
        Get<Spoils>().Introduce(role, siege);
        role.Push(siege.NextWave());
        role.Push(siege.NextTactic());
        if (siege.IsCutOff && Battles.Sees(role, siege)) TellCutOff(siege, role);
    }

    // ---- the course and the end

    /// <summary>Brings the town's record up to the siege, and the players' standings; notices when the world has decided the matter.</summary>
    public void Report(Engagement fight)
    {
        var (siege, fort) = ((Siege)fight, Towns.Find(fight.Id));
        var town = fort.Record;
        if (town.status != (int)siege.Place.Status)
        {
            siege.Decide(IsOverrun(town) || HaveAllied(siege) ? EOutcome.stopped : town.camp == siege.Place.Attacker ? EOutcome.fallen : EOutcome.held);
            return;
        }
        fort.Hp = (int)((long)siege.Wall.Hp * Towns.MaxHp(town.towntap) / siege.Wall.MaxHp);
        (town.enemyNum, town.defNum) = ((siege.Strength(EGroupCamp.attack) + Assault - 1) / Assault, siege.Strength(EGroupCamp.def));
        (town.atkPlayers, town.defPlayers) = (siege.Captains.Count(c => c.Side == EGroupCamp.attack), siege.Captains.Count(c => c.Side == EGroupCamp.def));
        Towns.Tell(fort);
        foreach (var captain in siege.Captains.Where(c => !c.Role.Invented))
        {
            captain.Role.Push(Standing(siege, captain));
            Get<Spoils>().Pay(siege, captain);
            Relieve(siege, captain);
            Note(siege, captain);
        }
        Get<Spoils>().Tend(siege);
    }

    /// <summary>Whose troops are used up fights on with men from home, a few at a time, for as long as he can feed them.</summary>
    static void Relieve(Siege siege, Captain captain)
    {
        var team = captain.Team.FindAll(general => general.Marches && siege.Needs(captain, general));
        var grain = (int)team.Sum(general => Battles.GrainFor(captain, general, 1));
        var waits = captain is { HasSent: true, LeavesAt: null, AwaySince: null } && siege.IsSpent(captain);
        var (could, fed) = (captain.CanFeedMore, captain.Role.Count(Resources.Grain) >= grain);
        if (waits && could && !fed) captain.Role.Push(new Release_UseItemMessageVo { msg = "无粮不发援兵，收粮再战" });
        if (waits) captain.CanFeedMore = fed;
        if (!waits || !fed)
        {
            captain.KnowsHeIsSpent |= waits;
            captain.ReliefAt = null;
            return;
        }
        if (!captain.KnowsHeIsSpent || !could) captain.Role.Push(new Release_UseItemMessageVo { msg = $"援兵将至，耗粮{grain}" });
        captain.KnowsHeIsSpent = true;
        captain.ReliefAt ??= siege.Clock + ReliefTakes;
        if (siege.Clock < captain.ReliefAt) return;
        captain.ReliefAt = null;
        Battles.Feed(captain, grain);
        foreach (var general in team) general.Replenish();
        siege.TellCommands(captain);
    }

    /// <summary>Both camps have become friends: nobody wins, and everybody goes home.</summary>
    public bool HaveAllied(Siege siege) => siege.Place is { Revolts: false } place && Get<Alliance.Alliances>().StandTogether(place.Attacker, place.Defender);

    public bool End(Engagement fight)
    {
        var (siege, fort) = ((Siege)fight, Towns.Find(fight.Id));
        var undecided = fort.Record.status == (int)siege.Place.Status;
        foreach (var captain in siege.Captains) Get<Spoils>().Pay(siege, captain);
        Spoils.Honour(siege);
        switch (siege.Outcome)
        {
            case EOutcome.fallen:
                Battles.Tell(siege, new Release_FightOverNotifyMessageVo { sceneId = siege.Id });
                if (undecided && !siege.Place.Revolts) Get<Sieges>().Conquer(fort, siege.Place.Attacker, siege.Captains);
                Reward(siege, EGroupCamp.attack);
                break;
            case EOutcome.held:
                Battles.Tell(siege, role => new Release_DecisiveFightOverMessageVo { sceneid = siege.Id, isWin = SideOf(role, siege) == EGroupCamp.def });
                Reward(siege, EGroupCamp.def);
                break;
            case EOutcome.stopped when fort.Record.status == (int)EM_CityStatus.Invade:
                Reward(siege, EGroupCamp.none);
                Battles.Tell(siege, new Release_OpenAlienInvasionFightNotifyMessageVo { sceneid = siege.Id });
                break;
            case EOutcome.stopped when fort.Record.status == (int)EM_CityStatus.DecisiveBattle:
                Reward(siege, EGroupCamp.none);
                Battles.Tell(siege, new Release_OpenDecisiveFightMessageVo { sceneid = siege.Id });
                break;
            case EOutcome.stopped:
                Reward(siege, EGroupCamp.none);
                return false;
        }
        if (siege.Winners != EGroupCamp.none)
            Get<Friends.Friends>().FoughtTogether(siege.Captains.Where(c => c.Side == siege.Winners).Select(static c => c.Role).ToList());
        if (undecided && siege.Place.Revolts) Towns.SetState(fort, EM_CityStatus.Peace);
        else if (undecided && siege.Outcome == EOutcome.held) Towns.Hold(fort);
        return true;
    }

    /// <summary>
    /// Nobody can come to a town any more whose last friendly neighbour has fallen. The notice names no town: whoever fights here and looks at
    /// another battle would take it for that one's, and gets it when he comes back.
    /// </summary>
    public void CutOff(Fort fort)
    {
        if (Battles.Find(fort.Record.cityid) is not Siege siege) return;
        siege.CutOff();
        foreach (var role in Battles.Viewers(siege)) TellCutOff(siege, role);
    }

    /// <summary>Who doesn't fight reads in the same place why, and how he can join in.</summary>
    static void TellCutOff(Siege siege, Role role)
    {
        if (siege.Find(role) != null) role.Push(new Release_CityInterruptNotifyMessageVo());
    }

    // ---- the share in it

    /// <summary>The highest tier that somebody can earn: the better ones have to be learnt.</summary>
    int GradeOf(Role? role) => role == null ? PlainGrade : Math.Max(PlainGrade, (int)Get<Buildings>().Bonus(role, Buildings.SiegeGrade));

    /// <summary>The row of "atk_wall" that his next box is, null when he has had them all.</summary>
    Release_AtkWallConfigVo? Box(Siege siege, Role? role, int index)
    {
        if (index >= s_boxes.Length || s_boxes[index] > GradeOf(role)) return null;
        return Realm.Tables.Get<Release_AtkWallConfigVo>(s_boxes[index] * 100 + Math.Clamp(siege.Place.Star, 0, 2) + 1);
    }

    Release_AtkCityInfoMessageVo Standing(Siege siege, Captain? captain)
    {
        var (box, damage) = (Box(siege, captain?.Role, captain?.Boxes ?? 0), captain?.WallDamage ?? 0);
        return new()
        {
            sceneId = siege.Id, atkCityHurtPoint = damage, atkCityRanking = RankOf(siege, damage), nextAwardId = box?.id ?? 0,
            rewardProgress = Math.Min(damage, box?.para ?? 1), rewardMaxProgress = box?.para ?? 1,
        };
    }

    /// <summary>0 for who hasn't touched the wall.</summary>
    static int RankOf(Siege siege, int damage) => damage == 0 ? 0 : 1 + siege.Captains.Count(c => c.WallDamage > damage);

    /// <summary>Defenders are ranked by whom they felled.</summary>
    static int RankOfDefender(Siege siege, Captain captain) =>
        captain.Kills == 0 ? 0 : 1 + siege.Captains.Count(c => c.Side == EGroupCamp.def && c.Kills > captain.Kills);

    [Request(307023)]
    void OpenBox(Session s, Release_ReciveAtkCityRankAwardSendVo request)
    {
        var (fight, captain) = Battles.Fighting(s.Role);
        if (fight is not Siege siege || siege.Id != request.sceneId || Box(siege, s.Role, captain.Boxes) is not { } box) throw new Refused(Codes.NotAvailable);
        Refused.If(captain.WallDamage < box.para, Codes.NotReached);
        var awards = Get<Rewards>().Pay(s.Role, box.id);
        captain.Boxes++;
        s.Role.State<Unopened>().Boxes.Remove(box.id);
        s.Reply(new Release_ReciveAtkCityRankAwardMessageVo { aci = Standing(siege, captain), awards = awards, resource = s.Role.Changes() });
    }

    List<int> BoxesFor(Siege siege, Captain captain)
    {
        List<int> boxes = [];
        for (var i = captain.Boxes; Box(siege, captain.Role, i) is { } box && captain.WallDamage >= box.para; i++) boxes.Add(box.id);
        return boxes;
    }

    void Note(Siege siege, Captain captain)
    {
        var left = captain.Role.State<Unopened>();
        (left.Town, left.Rank, left.Boxes) = (siege.Id, RankOf(siege, captain.WallDamage), BoxesFor(siege, captain));
    }

    /// <summary>Who leaves before the end takes along what he has earned; who is away finds it when he comes back.</summary>
    void IBattleground.Dismissed(Engagement fight, Captain captain)
    {
        if (captain.Role.Invented) return;
        Note((Siege)fight, captain);
        if (captain.Role.Online) Settled(captain.Role);
    }

    /// <summary>The realm may have been closed in the middle of the siege.</summary>
    public override void Settled(Role role)
    {
        var left = role.State<Unopened>();
        if (left.Boxes.Count == 0 || Battles.Find(left.Town)?.Find(role) != null) return;
        Get<Rewards>().Earn(role, left.Town, left.Rank, left.Boxes);
        left.Boxes = [];
    }

    /// <summary>
    /// For those who sent anybody: the boxes that they earned and didn't open. The winners also get the army's reward, and the three foremost
    /// of them the tax, if they have learnt to ask for it.
    /// </summary>
    void Reward(Siege siege, EGroupCamp winners)
    {
        foreach (var captain in siege.Captains.Where(c => c is { HasSent: true, Role.Invented: false }))
        {
            var rank = captain.Side == EGroupCamp.attack ? RankOf(siege, captain.WallDamage) : RankOfDefender(siege, captain);
            var rows = BoxesFor(siege, captain);
            captain.Boxes += rows.Count;
            if (captain.Side == winners)
            {
                var more = Get<Buildings>().Bonus(captain.Role, Buildings.SiegeRank);
                if ((more > 0 || GradeOf(captain.Role) >= TaxGrade) && rank > 0 && rank <= Foremost + more) rows.Add(TaxShare);
                rows.Add(ArmyShare + Math.Clamp(siege.Place.Star, 0, 2));
            }
            if (rows.Count > 0) Get<Rewards>().Earn(captain.Role, siege.Id, rank, rows);
        }
    }

    // ---- for operators and play scripts

    Siege Find(int town) => Battles.Find(town) as Siege ?? throw new OperatorException("nobody fights there unit by unit");

    [Operator("siege", "how a siege stands")]
    string Describe(int town)
    {
        var siege = Find(town);
        var captains = siege.Captains.OrderBy(c => c.Role.Invented)
            .Select(c => $"{c.Role.Name} {c.Side}: {siege.GeneralsOf(c).Count()} there, {c.WallDamage} damage, {c.Kills} felled");
        return $"{siege.Clock:0} s, wall {siege.Wall.Hp}/{siege.Wall.MaxHp}, attackers {siege.Strength(EGroupCamp.attack)}, "
            + $"defenders {siege.Strength(EGroupCamp.def)}, {string.Join(", ", captains)}";
    }

    [Operator("siege reserve", "soldiers who still wait to join the attack and the defence")]
    void SetReserve(int town, int attackers, int defenders) => Find(town).SetReserve(attackers, defenders);

    [Operator("siege full", "invented people take every place of the attackers, and so many more wait for one")]
    void Fill(int town, int waiting = 0)
    {
        var siege = Find(town);
        var places = siege.Points(EGroupCamp.attack).Count - siege.Captains.Count(c => c.Side == EGroupCamp.attack);
        foreach (var friend in Idle(siege, siege.Place.Attacker).Take(places + waiting).ToList())
            siege.Line.Add(new(friend, EGroupCamp.attack, Battles.TeamForTown(friend)));
        siege.Admit();
    }

    [Operator("siege share", "credits a player with damage to the wall, and with enemies felled")]
    void Credit(Role role, int damage, int felled = 0)
    {
        var captain = Battles.Fighting(role).Captain;
        (captain.WallDamage, captain.Kills) = (captain.WallDamage + damage, captain.Kills + felled);
    }

    [Operator("siege spent", "a player's generals have no troops left that they could lead out")]
    void Spend(Role role)
    {
        var (fight, captain) = Battles.Fighting(role);
        foreach (var general in captain.Team.Where(general => fight.Needs(captain, general))) general.Left = 0;
        fight.TellCommands(captain);
    }

    [Operator("siege wall", "breaks the wall down to so many percent")]
    void SetWall(int town, int percent) => Find(town).SetWall(percent);
}
