using Game.Activity;
using Game.Login;
using Realm.Email;
using Realm.Item;

namespace Realm.Daily;

/// <summary>The goals of the day, the boxes that their points open, and the rewards of the week.</summary>
public sealed class Vitality : Feature
{
    const string Points = "vitality", FullDays = "vitality full";

    static string Task(int id) => "vitality " + id;
    static string Box(int id) => "vitality box " + id;
    static string Week(int id) => "vitality week " + id;

    List<Release_ActivityConfigVo> Goals => Realm.Tables.GetList<Release_ActivityConfigVo>() ?? [];
    List<Release_ActivityRewardConfigVo> Boxes => Realm.Tables.GetList<Release_ActivityRewardConfigVo>() ?? [];
    List<Release_ActivityWeekConfigVo> Weeks => Realm.Tables.GetList<Release_ActivityWeekConfigVo>() ?? [];

    // ---- what is told -----------------------------------------------------------------------------------------

    static Release_TaskMessageVo Describe(Role role, Release_ActivityConfigVo row) =>
        new() { taskId = row.id, progress = role.Today.GetValueOrDefault(Task(row.id)) };

    static Release_TaskMessageVo Describe(Role role, Release_ActivityRewardConfigVo row) => new()
    {
        taskId = row.id, progress = role.Today.GetValueOrDefault(Points) >= row.require ? 1 : 0,
        receiveProgress = role.Today.GetValueOrDefault(Box(row.id)),
    };

    static Release_TaskMessageVo Describe(Role role, Release_ActivityWeekConfigVo row) => new()
    {
        taskId = row.id, progress = role.ThisWeek.GetValueOrDefault(Points) >= row.require ? 1 : 0,
        receiveProgress = role.ThisWeek.GetValueOrDefault(Week(row.id)), achieve = role.ThisWeek.GetValueOrDefault(FullDays),
    };

    Release_GetVitalityInfoMessageVo All(Role role) => new()
    {
        vitalNum = role.Today.GetValueOrDefault(Points), weekVitalNum = role.ThisWeek.GetValueOrDefault(Points),
        vitaltasks = [.. Goals.Select(row => Describe(role, row))],
        vitalNumtasks = [.. Boxes.Select(row => Describe(role, row))],
        weekVitalNumTasks = [.. Weeks.Select(row => Describe(role, row))],
    };

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        var all = All(role);
        (snapshot.vitalNum, snapshot.vitalWeekNum) = (all.vitalNum, all.weekVitalNum);
        (snapshot.vitaltasks, snapshot.vitalNumtasks, snapshot.vitalWeekNumtasks) = (all.vitaltasks, all.vitalNumtasks, all.weekVitalNumTasks);
    }

    [Request(312001)]
    void Ask(Session s, Release_GetVitalityInfoSendVo request) => s.Reply(All(s.Role));

    /// <summary>A device whose date changed earlier has asked too soon.</summary>
    public override void NewDay(Role role) => role.Push(All(role));

    // ---- counting ---------------------------------------------------------------------------------------------

    /// <summary>Each task counts what its button leads to.</summary>
    static int TaskOf(Deed deed) => deed switch
    {
        Deed.EquipReinforced => 1,
        Deed.GemRaised => 2,
        Deed.StrategyStudied => 3,
        Deed.GeneralAdvanced => 4,
        Deed.BuildingBegun => 5,
        Deed.SiegeJoined => 6,
        Deed.InstanceFought or Deed.CampaignFought or Deed.ChallengeWon => 7,
        Deed.TaskClaimed => 8,
        Deed.CardDrawn => 9,
        Deed.ExpeditionFought => 10,
        Deed.GiftGiven => 11,
        Deed.FlagRaised => 12,
        Deed.CountryWarJoined => 13,
        Deed.AffairDone => 14,
        Deed.FiefProduced => 16,
        Deed.Levied => 17,
        Deed.InvasionJoined => 18,
        Deed.ArenaFought => 19,
        Deed.SealRaised => 21,
        Deed.StonesAppraised => 22,
        _ => 0,
    };

    /// <summary>Deeds whose count isn't a number of times.</summary>
    static bool IsOnce(Deed deed) => deed is Deed.GemRaised or Deed.SealRaised;

    public override void Did(Role role, Deed deed, long subject, long count)
    {
        if (TaskOf(deed) is not (> 0 and var id) || Goals.Find(row => row.id == id) is not { } row) return;
        if (role.Level < Math.Max(row.openlevel, Realm.Constants.VitalityOpenPlayerLevel)) return;
        var before = role.Today.GetValueOrDefault(Task(id));
        if (before >= row.number) return;
        role.Today[Task(id)] = (int)Math.Min(row.number, before + (IsOnce(deed) ? 1 : count));
        if (role.Today[Task(id)] == row.number) Add(role, row.active);
        var all = All(role);
        role.Push(new Release_VitalTaskChangedNotifyMessageVo
        {
            vitalNum = all.vitalNum, vitalWeekNum = all.weekVitalNum, vitaltask = Describe(role, row),
            vitalNumtasks = all.vitalNumtasks, weekVitalNumtasks = all.weekVitalNumTasks,
        });
    }

    void Add(Role role, int points)
    {
        var (before, full) = (role.Today.GetValueOrDefault(Points), Boxes[^1].require);
        role.Today[Points] = before + points;
        role.ThisWeek[Points] = role.ThisWeek.GetValueOrDefault(Points) + points;
        if (before < full && before + points >= full) role.ThisWeek[FullDays] = role.ThisWeek.GetValueOrDefault(FullDays) + 1;
    }

    // ---- claiming ---------------------------------------------------------------------------------------------

    static IEnumerable<(int, int)> AwardsOf(Release_ActivityRewardConfigVo row) => row.rewardIDList.Zip(row.rewardNumList);

    /// <summary>The extra, which stands first, grows with the days that were filled.</summary>
    static IEnumerable<(int, int)> AwardsOf(Role role, Release_ActivityWeekConfigVo row)
    {
        var factor = Cells.Amounts(row.extrareward).Any() ? row.GetPropertyNum(role.ThisWeek.GetValueOrDefault(FullDays)) : 1;
        return row.rewardIDList.Zip(row.rewardNumList.Select((count, i) => i == 0 ? (int)MathF.Round(count * factor) : count));
    }

    static bool Waits(Release_TaskMessageVo task) => task is { progress: > 0, receiveProgress: 0 };

    public override void DayOver(Role role, bool weekOver)
    {
        var boxes = Boxes.Where(row => Waits(Describe(role, row))).SelectMany(AwardsOf);
        var weeks = Weeks.Where(row => weekOver && Waits(Describe(role, row))).SelectMany(row => AwardsOf(role, row));
        Get<Mails>().SendForgotten(role, "活跃度", boxes.Concat(weeks));
    }

    [Request(312003)]
    void Claim(Session s, Release_ReceiveVitalityAwardSendVo request)
    {
        var (role, id) = (s.Role, request.taskID);
        Func<Release_TaskMessageVo> told;
        if (request.type == Release_VitalityData.Box)
        {
            var row = Boxes.Find(row => row.id == id) ?? throw new Refused(Codes.NotFound);
            told = () => Describe(role, row);
            Pay(role, told(), role.Today, Box(id), AwardsOf(row));
        }
        else
        {
            Refused.If(request.type != Release_VitalityData.Week, Codes.BadRequest);
            var row = Weeks.Find(row => row.id == id) ?? throw new Refused(Codes.NotFound);
            told = () => Describe(role, row);
            Pay(role, told(), role.ThisWeek, Week(id), AwardsOf(role, row));
        }
        s.Reply(new Release_ReceiveVitalityAwardMessageVo { task = told(), resource = role.Changes(), type = request.type });
    }

    static void Pay(Role role, Release_TaskMessageVo task, Dictionary<string, int> claims, string mark, IEnumerable<(int, int)> awards)
    {
        Refused.If(task.receiveProgress != 0, Codes.Claimed);
        Refused.If(task.progress == 0, Codes.NotReached);
        claims[mark] = 1;
        Awards.Show(role, role.Reward(awards));
    }

    [Operator("vitality", "gives a player points of the day and the week")]
    void Give(Role role, int points)
    {
        Add(role, points);
        role.Push(All(role));
    }
}
