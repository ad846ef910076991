using Game.Fight;
using Game.Login;
using Game.NationArena;
using Realm.Battle;
using Realm.Login;
using Realm.World;

namespace Realm.NationArena;

/// <summary>Every evening each camp storms the levels of its arena, all of its people together.</summary>
public sealed class Contests : Feature, IBattleground
{
    const int Hours = 9001, LeastLevel = 9003, FirstScene = 820000, Friends = 3, Kill1 = 1, Kill2 = 2, Kill3 = 3, Part = 4;
    static readonly TimeSpan s_look = TimeSpan.FromSeconds(5);

    /// <summary>The contest that runs, or the last one.</summary>
    sealed class Evening
    {
        public DateTime Opened = new(1970, 1, 1, 8, 0, 0);
        public bool Runs;
        /// <summary>The highest level that each camp has won.</summary>
        public Dictionary<int, int> Won = [];
        /// <summary>Camps that have won them all.</summary>
        public List<int> Done = [];
    }

    /// <summary>What a player has of it.</summary>
    public sealed class Share
    {
        public int Claimed, Points;
        /// <summary>The contest in which he fought last.</summary>
        public DateTime Fought;
        public Dictionary<int, int> Progress = [];
        public List<int> Paid = [];
    }

    sealed record Look;

    Battles Battles => Get<Battles>();
    Evening Current => Realm.Store.Get<Evening>(0);
    int WonBy(int camp) => Current.Won.GetValueOrDefault(camp);
    bool Fights(int camp) => Current.Runs && !Current.Done.Contains(camp);
    bool MayCome(Role role) => role.Level >= Realm.Constants.GetCurConfigValue(LeastLevel);

    Release_CountryContestConfigVo? Row(int camp, int level) => Realm.Tables.Get<Release_CountryContestConfigVo>(FirstScene + camp * 1000 + level);
    DateTime End => Current.Opened.AddMinutes(Row(1, 1)?.contestcontinue ?? 0);

    // ---- when

    public override void Start()
    {
        Realm.Cancel<Look>();
        Realm.At(Now + s_look, new Look());
    }

    [Timer]
    void Go(Look look)
    {
        Realm.At(Now + s_look, look);
        if (Current.Runs && Now >= End) Close();
        if (!Get<Servers>().HasBegun(Later.CampArena)) return;
        var today = Now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)Now.DayOfWeek;
        foreach (var (day, hour) in Cells.Amounts(Realm.Constants.GetCurCurConfigValue(Hours)))
        {
            if (day != today) continue;
            var begin = Now.Date.AddHours(hour);
            var isTime = Now >= begin && Now < begin.AddMinutes(Row(1, 1)?.contestcontinue ?? 0);
            if (isTime && Current.Opened < begin && !Get<Sieges>().Rests) Open(begin);
        }
    }

    /// <summary>What nobody fetched of the last contest's rewards is paid before all begins anew.</summary>
    void Open(DateTime begin)
    {
        foreach (var role in Realm.Roles.Where(r => !r.Invented && MayCome(r)).ToArray())
        {
            var share = role.State<Share>();
            var unclaimed = Enumerable.Range(share.Claimed + 1, Math.Max(0, WonBy(role.Camp) - share.Claimed));
            List<(int, int)> left = [.. unclaimed.SelectMany(level => AwardsOf(role.Camp, level))];
            if (left.Count > 0) role.Award("国家演武场", left);
            (share.Claimed, share.Points) = (0, 0);
            Get<Chat.Chats>().Tell(role, Chat.Chats.ArenaOpens, "");
        }
        (Current.Opened, Current.Runs) = (begin, true);
        Current.Won.Clear();
        Current.Done.Clear();
        foreach (var role in Realm.Online)
        {
            role.Push(new Release_CountryArenaUpdateNotifyMessageVo { messageVo = Describe(role) });
            role.Push(new Release_CountryArenaOpenNotifyMessageVo { openTime = begin });
        }
    }

    void Close()
    {
        Current.Runs = false;
        for (var camp = 1; camp <= 3; camp++)
            if (!Current.Done.Contains(camp)) Finish(camp);
    }

    void Finish(int camp) => Realm.PushAll(new Release_CountryArenaOverNotifyMessageVo { curLevel = WonBy(camp) }, camp);

    // ---- what clients know

    Release_NationArenaRoundAwardMessageVo Describe(Role role) => new()
    {
        roundLevel = WonBy(role.Camp), openTime = Current.Opened,
        minRoundLevel = role.State<Share>().Claimed, totalIntergral = role.State<Share>().Points,
    };

    static Release_NationArenaTaskMessageVo Describe(Role role, int task) =>
        new() { id = task, progress = role.State<Share>().Progress.GetValueOrDefault(task), state = role.State<Share>().Paid.Contains(task) };

    IEnumerable<int> Tasks => (Realm.Tables.GetList<Release_CountryContestPointConfigVo>() ?? []).Select(static row => row.id);

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        snapshot.nationArenaRoundAwardMessageVo = Describe(role);
        snapshot.nationArenaTasks = [.. Tasks.Select(task => Describe(role, task))];
    }

    public override void DayOver(Role role, bool weekOver)
    {
        if (!weekOver || role.Invented) return;
        var share = role.State<Share>();
        var left = (Realm.Tables.GetList<Release_CountryContestPointConfigVo>() ?? [])
            .Where(row => !share.Paid.Contains(row.id) && share.Progress.GetValueOrDefault(row.id) >= row.number);
        Get<Email.Mails>().SendForgotten(role, "国家演武场", left.SelectMany(static row => row.awards).Select(static a => (a.Key, a.Value)));
    }

    /// <summary>Every week has the same tasks.</summary>
    public override void NewWeek(Role role)
    {
        if (role.Invented) return;
        role.State<Share>().Progress.Clear();
        role.State<Share>().Paid.Clear();
        role.Push(new Release_CountryArenaTasksUpdateNotifyMessageVo { list = [.. Tasks.Select(task => Describe(role, task))] });
    }

    // ---- the fight

    bool IBattleground.Owns(int scene) => Realm.Tables.Get<Release_CountryContestConfigVo>(scene) != null;

    EGroupCamp IBattleground.SideOf(Role role, Engagement fight) => EGroupCamp.attack;

    Engagement IBattleground.Open(Role role, int scene, bool withTroops, Engagement? running)
    {
        var row = Realm.Tables.Get<Release_CountryContestConfigVo>(scene)!;
        Refused.If(row.camp != role.Camp, Codes.OtherCamp);
        Refused.If(!Fights(row.camp) || row.level != WonBy(row.camp) + 1, Codes.Over);
        Refused.If(!MayCome(role), Codes.LevelTooLow);
        return running ?? Stage(row, End);
    }

    Contest Stage(Release_CountryContestConfigVo row, DateTime until)
    {
        var field = RowOf<Release_BattlefieldConfigVo>(row.battleFieldId);
        var wall = RowOf<Release_CityWallConfigVo>(row.wall);
        var place = new Stronghold(row.id, wall, new(row.atkPointList, row.monterPointList, row.monterPointList, row.guardPointList), wall.hp, wall.hp)
        {
            Attacker = row.camp, Guards = row.mapskillwave, Garrison = Cells.Ints(row.randommonster), CityLevel = Get<TownFights>().CityLevel,
        };
        var fight = new Contest(
            Realm.Tables, Realm.Constants, Battles.GridOf(field), field, place, row, until,
            Realm.Random, () => Now, message => Battles.Tell(row.id, message));
        Get<TownFights>().Call(fight, EGroupCamp.attack, row.camp, Friends, (int)Realm.Constants.GetCurConfigValue(LeastLevel));
        return fight;
    }

    void IBattleground.Introduce(Role role, Engagement fight, Captain? captain)
    {
        var siege = (Contest)fight;
        Get<Spoils>().Introduce(role, siege);
        role.Push(siege.NextWave());
        role.Push(siege.NextTactic());
    }

    void IBattleground.Report(Engagement fight)
    {
        Count((Contest)fight);
        Get<Spoils>().Tend(fight);
    }

    /// <summary>Counts what players have done since the last time, and pays for it.</summary>
    void Count(Contest fight)
    {
        foreach (var captain in fight.Captains.Where(static c => c is { HasSent: true, Role.Invented: false }))
        {
            var (role, share, felled) = (captain.Role, captain.Role.State<Share>(), captain.Kills - captain.KillsPaid);
            List<int> changed = [];
            if (fight.Joined.Add(role)) role.Did(Deed.ArenaFought, fight.Id);
            if (share.Fought != Current.Opened)
            {
                share.Fought = Current.Opened;
                Advance(Part, 1);
            }
            if (felled > 0)
            {
                share.Points += felled * fight.Row.enemykill;
                foreach (var task in (ReadOnlySpan<int>)[Kill1, Kill2, Kill3]) Advance(task, felled);
            }
            Get<Spoils>().Pay(fight, captain);
            if (changed.Count > 0) role.Push(new Release_CountryArenaTasksUpdateNotifyMessageVo { list = [.. changed.Select(task => Describe(role, task))] });

            void Advance(int task, int by)
            {
                var before = share.Progress.GetValueOrDefault(task);
                if (Realm.Tables.Get<Release_CountryContestPointConfigVo>(task) is not { } row || before >= row.number) return;
                share.Progress[task] = Math.Min(row.number, before + by);
                changed.Add(task);
            }
        }
    }

    bool IBattleground.End(Engagement fight)
    {
        var (contest, won) = ((Contest)fight, fight.Outcome == EOutcome.fallen);
        Count(contest);
        Battles.Tell(fight, new Release_CountryArenaFightOverNotifyMessageVo { sceneId = fight.Id, vectory = won });
        if (won && Fights(contest.Row.camp) && WonBy(contest.Row.camp) == contest.Row.level - 1)
            Win(contest.Row, contest.Captains.Where(static c => c.HasSent).Select(static c => c.Role));
        return true;
    }

    void Win(Release_CountryContestConfigVo row, IEnumerable<Role> fighters)
    {
        Current.Won[row.camp] = row.level;
        foreach (var role in fighters.ToList()) role.Did(Deed.ArenaWon, row.level);
        foreach (var role in Realm.Online.Where(r => r.Camp == row.camp))
            role.Push(new Release_CountryArenaUpdateNotifyMessageVo { messageVo = Describe(role) });
        if (Row(row.camp, row.level + 1) != null) return;
        Current.Done.Add(row.camp);
        Finish(row.camp);
    }

    // ---- rewards

    IEnumerable<(int, int)> AwardsOf(int camp, int level) => Row(camp, level)?.awards.Select(static a => (a.Key, a.Value)) ?? [];

    [Request(336001)]
    void ClaimLevel(Session s)
    {
        var share = s.Role.State<Share>();
        Refused.If(!MayCome(s.Role), Codes.LevelTooLow);
        Refused.If(share.Claimed >= WonBy(s.Role.Camp), Codes.NotReached);
        var awards = s.Role.Reward(AwardsOf(s.Role.Camp, ++share.Claimed));
        s.Reply(new Release_RecieveNationArenaLevelReAwardMessageVo { messageVo = Describe(s.Role), awards = awards, resource = s.Role.Changes() });
    }

    [Request(336003)]
    void ClaimTask(Session s, Release_RecieveNationArenaTaskReAwardSendVo request)
    {
        var row = RowOf<Release_CountryContestPointConfigVo>(request.id);
        var share = s.Role.State<Share>();
        Refused.If(share.Paid.Contains(row.id), Codes.Claimed);
        Refused.If(share.Progress.GetValueOrDefault(row.id) < row.number, Codes.NotReached);
        share.Paid.Add(row.id);
        var awards = s.Role.Reward(row.awards.Select(static a => (a.Key, a.Value)));
        s.Reply(new Release_RecieveNationArenaTaskReAwardMessageVo { messageVo = Describe(s.Role, row.id), awards = awards, resource = s.Role.Changes() });
    }

    // ---- for operators and play scripts

    [Operator("contest", "the next step in a player's arena: a contest begins, or the level that is fought falls")]
    string Step(Role role)
    {
        if (!Fights(role.Camp))
        {
            Open(Now);
            return "begun";
        }
        var row = Row(role.Camp, WonBy(role.Camp) + 1)!;
        if (Battles.Find(row.id) is { } fight) fight.Decide(EOutcome.fallen);
        else Win(row, []);
        return $"level {row.level}";
    }

    [Operator("contest end", "its time is over")]
    void Stop()
    {
        for (var camp = 1; camp <= 3; camp++) if (Row(camp, WonBy(camp) + 1) is { } row) Battles.Find(row.id)?.Decide(EOutcome.held);
        if (Current.Runs) Close();
    }

    [Operator("contest foresee", "how long a player and his friends need for a level, in seconds")]
    string Foresee(Role role, int level)
    {
        if (Row(role.Camp, level) is not { } row) throw new OperatorException($"there is no level {level}");
        var fight = Stage(row, Now.AddMinutes(row.contestcontinue));
        fight.Enlist(role, EGroupCamp.attack, Battles.TeamOf(role)).Auto = true;
        return $"{fight.Finish()} {fight.Clock:0}";
    }
}
