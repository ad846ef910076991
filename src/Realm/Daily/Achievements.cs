using Game.Achieve;
using Game.Activity;
using Game.General;
using Game.Login;
using Realm.Equip;
using Realm.General;

namespace Realm.Daily;

/// <summary>
/// Tiers that greet what a player has reached. What he owns is read where it is kept and what he did from the annals, so an old role has its due.
/// </summary>
public sealed class Achievements : Feature
{
    static readonly TimeSpan s_pause = TimeSpan.FromSeconds(1.5), s_untilHeIsBack = TimeSpan.FromSeconds(3);

    public sealed class Medals
    {
        /// <summary>The last tier claimed, by type.</summary>
        public Dictionary<int, int> Claimed = [];
        /// <summary>Every tier that was reached. Generals may leave, but what he reached with them is his.</summary>
        public HashSet<int> Reached = [];
        public HashSet<int> Sums = [];
    }

    sealed record Look;

    /// <summary>What each client knows of its player's types.</summary>
    readonly Dictionary<Role, Dictionary<int, (float, string)>> _told = [];

    List<Release_AchieveConfigVo> Tiers => Realm.Tables.GetList<Release_AchieveConfigVo>() ?? [];
    List<Release_AchievePointConfigVo> Sums => Realm.Tables.GetList<Release_AchievePointConfigVo>() ?? [];

    // ---- what counts ------------------------------------------------------------------------------------------

    static long Done(Role role, params ReadOnlySpan<Deed> deeds)
    {
        long sum = 0;
        foreach (var deed in deeds) sum += Annals.Of(role, deed);
        return sum;
    }

    /// <summary>The table names types by these numbers, which also decide where a click leads.</summary>
    /// <param name="least">What something must have at least to count, for types that ask for it.</param>
    long Count(Role role, int type, int least) => type switch
    {
        1 => Done(role, Deed.ChallengeWon),
        3 => role.State<Army>().Officers.Count(static officer => officer.Serves),
        4 => role.State<Army>().Officers.Count(officer => officer.Serves && Realm.Tables.Get<Release_LeaderConfigVo>(officer.Row)?.advancedLevel >= least),
        5 => Done(role, Deed.EquipForged),
        7 => role.State<Armoury>().Pieces.Count(piece => piece.strengthenLevel >= least),
        9 => Done(role, Deed.GemRaised),
        12 => Done(role, Deed.StrategyRaised),
        13 => Done(role, Deed.Levied),
        17 => Done(role, Deed.SiegeJoined),
        18 => Done(role, Deed.TownTaken),
        19 => Done(role, Deed.DefenceHeld),
        21 => Done(role, Deed.ExpeditionFought),
        22 => Done(role, Deed.ExpeditionWon),
        26 => Done(role, Deed.TaskClaimed),
        30 => role.Level,
        31 => Done(role, Deed.BuildingRaised),
        32 => Done(role, Deed.Harvested),
        42 => Done(role, Deed.GeneralRecruited),
        44 => Done(role, Deed.CardDrawn),
        45 => Done(role, Deed.GiftGiven),
        46 => Done(role, Deed.AttackersFelled, Deed.DefendersFelled),
        48 => Done(role, Deed.FlagRaised),
        49 => Done(role, Deed.CountryWarJoined),
        58 => Done(role, Deed.InvasionJoined),
        62 => Done(role, Deed.SealRaised),
        66 => Done(role, Deed.StonesAppraised),
        _ => 0,
    };

    static bool HasOwnProgress(int type) => Release_AchieveData.speType_List.Contains(type);

    Release_TaskMessageVo Describe(Role role, int type)
    {
        var task = new Release_TaskMessageVo { taskId = type, receiveProgress = role.State<Medals>().Claimed.GetValueOrDefault(type) };
        var tiers = Tiers.FindAll(row => row.type == type);
        if (type == Release_AchieveData.Collection)
        {
            var members = Cells.Ints(tiers[0].require.Split(';')[0], '|');
            var reached = Tiers.FindAll(row => members.Contains(row.id) && ProgressOf(role, row) >= row.m_require);
            (task.progress, task.otherData) = (reached.Count, string.Join(';', reached.Select(static row => row.id)));
        }
        else if (!HasOwnProgress(type)) task.progress = tiers.Max(row => ProgressOf(role, row));
        else task.otherData = string.Join(';', tiers.Select(row => $"{row.id}|{ProgressOf(role, row)}"));
        return task;
    }

    long ProgressOf(Role role, Release_AchieveConfigVo row)
    {
        var (count, medals) = (Count(role, row.type, GameUtil.IntParse(row.require.Split(';')[0])), role.State<Medals>());
        if (count >= row.m_require || medals.Claimed.GetValueOrDefault(row.type) >= row.id) medals.Reached.Add(row.id);
        return medals.Reached.Contains(row.id) ? Math.Max(count, row.m_require) : count;
    }

    List<Release_TaskMessageVo> All(Role role) => [.. Tiers.Select(static row => row.type).Distinct().Select(type => Describe(role, type))];

    /// <summary>Points count when a tier is reached, whether it was claimed or not.</summary>
    int Points(List<Release_TaskMessageVo> tasks) => tasks.Sum(task => Tiers
        .Where(row => row.type == task.taskId && Release_AchieveData.ProgressOf(row, task) >= row.m_require).Sum(static row => row.point));

    static Release_TaskMessageVo Describe(Role role, Release_AchievePointConfigVo row) =>
        new() { taskId = row.id, progress = role.Record.achievePoint, receiveProgress = role.State<Medals>().Sums.Contains(row.id) ? 1 : 0 };

    // ---- telling ----------------------------------------------------------------------------------------------

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => role.Record.achievePoint = Points(All(role));

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        snapshot.achiveTasks = All(role);
        snapshot.achivePointTasks = [.. Sums.Select(row => Describe(role, row))];
        _told[role] = snapshot.achiveTasks.ToDictionary(static task => task.taskId, static task => (task.progress, task.otherData));
    }

    public override void Left(Role role)
    {
        _told.Remove(role);
        role.Cancel<Look>();
    }

    public override void Did(Role role, Deed deed, long subject, long count) => LookSoon(role);
    public override void Rose(Role role, int from) => LookSoon(role);

    /// <summary>Much may happen at once, so it waits a moment.</summary>
    void LookSoon(Role role)
    {
        if (!_told.ContainsKey(role)) return;
        role.Cancel<Look>();
        role.At(Now + s_pause, new Look());
    }

    [Timer]
    void See(Role role, Look look)
    {
        if (!_told.TryGetValue(role, out var told)) return;
        if (Get<Battle.Battles>().IsFighting(role))
        {
            role.At(Now + s_untilHeIsBack, look);
            return;
        }
        var tasks = All(role);
        var changed = tasks.FindAll(task => told.GetValueOrDefault(task.taskId) != (task.progress, task.otherData));
        if (changed.Count == 0) return;
        foreach (var task in changed) told[task.taskId] = (task.progress, task.otherData);
        role.Push(new Release_AchiveTaskPushMessageVo { type = Release_AchieveData.Tiers, tasks = changed });
        var points = Points(tasks);
        if (points == role.Record.achievePoint) return;
        role.Record.achievePoint = points;
        role.Push(new Release_AchiveTaskPushMessageVo { type = Release_AchieveData.Points, tasks = [.. Sums.Select(row => Describe(role, row))] });
    }

    // ---- claiming ---------------------------------------------------------------------------------------------

    [Request(331001)]
    void Claim(Session s, Release_ReciveAchiveRewardReq request)
    {
        var (role, medals) = (s.Role, s.Role.State<Medals>());
        Refused.If(role.Level < Realm.Constants.AchieveOpenLevel, Codes.LevelTooLow);
        ItemSimpleInfo[] rewards;
        Func<Release_TaskMessageVo> told;
        if (request.type == Release_AchieveData.Points)
        {
            var row = RowOf<Release_AchievePointConfigVo>(request.taskID);
            Refused.If(role.Record.achievePoint < row.require, Codes.NotReached);
            Refused.If(!medals.Sums.Add(row.id), Codes.Claimed);
            rewards = row.rewardsList;
            told = () => Describe(role, row);
        }
        else
        {
            Refused.If(request.type != Release_AchieveData.Tiers || Tiers.All(row => row.type != request.taskID), Codes.NotFound);
            var row = Tiers.Find(row => row.type == request.taskID && row.id > medals.Claimed.GetValueOrDefault(row.type)) ?? throw new Refused(Codes.Claimed);
            Refused.If(Release_AchieveData.ProgressOf(row, Describe(role, row.type)) < row.m_require, Codes.NotReached);
            medals.Claimed[row.type] = row.id;
            rewards = row.rewardsList;
            told = () => Describe(role, row.type);
        }
        var got = role.Reward(rewards.Select(static r => (r.id, r.num)));
        s.Reply(new Release_ReciveAchiveRewardMessageVo { type = request.type, rewards = got, res = role.Changes(), task = told() });
    }
}
