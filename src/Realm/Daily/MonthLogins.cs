using Game.Login;
using Game.MonthLogin;
using Realm.Email;
using Realm.Item;

namespace Realm.Daily;

/// <summary>Every day of the month has its reward, for whoever signs, and many days together a greater one.</summary>
public sealed class MonthLogins : Feature
{
    const int Factors = 8402, AllClaimed = -1;
    const string Late = "signed late";

    public sealed class Calendar
    {
        /// <summary>The month that the days belong to, counted from year 0.</summary>
        public int Month;
        public List<int> Days = [];
        public int NextReward;
    }

    int ThisMonth => Now.Year * 12 + Now.Month;

    Calendar Of(Role role)
    {
        var calendar = role.State<Calendar>();
        if (calendar.Month == ThisMonth) return calendar;
        List<(int, int)> left = [];
        while (Reached(calendar) is { } row) left.AddRange(Take(role, calendar, row));
        Get<Mails>().SendForgotten(role, "累计签到", left);
        (calendar.Month, calendar.Days) = (ThisMonth, []);
        calendar.NextReward = Rows.FirstOrDefault()?.id ?? AllClaimed;
        return calendar;
    }

    Release_MonthLoginMessageVo Describe(Role role) =>
        new() { hadSignDayList = Of(role).Days, dayReSignTimes = role.Today.GetValueOrDefault(Late), acSignRewardIndex = Of(role).NextReward };

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.monthLoginmesssVo = Describe(role);

    public override void NewDay(Role role)
    {
        if (role.State<Calendar>().Month != ThisMonth) role.Push(new Release_PushMonthLoginMessageVo { monthLogin = Describe(role) });
    }

    [Request(311009)]
    void Sign(Session s, Release_MonthLoginReqSendVo request)
    {
        var (role, calendar, today) = (s.Role, Of(s.Role), Now.Month * 100 + Now.Day);
        var row = Realm.Tables.Get<Release_SignmonthlyConfigVo>(request.dayOfMonth);
        Refused.If(row == null || row.month != Now.Month || row.id > today, Codes.NotReached);
        Refused.If(calendar.Days.Contains(row!.id), Codes.Claimed);
        if (row.id < today)
        {
            var times = role.Today.GetValueOrDefault(Late);
            var factor = Release_MonthLoginData.FactorFor(Realm.Tables.Get<Release_CurConfigConfigVo>(Factors)?.parameterChinese, times);
            role.Take(Resources.Gold, factor * row.complementcost);
            role.Today[Late] = times + 1;
        }
        calendar.Days.Add(row.id);
        var doubled = row.viprequeirement > 0 && role.Record.vipLevel >= row.viprequeirement;
        var items = role.Reward([(row.signreward, row.numbers * (doubled ? row.doublereward : 1))]);
        s.Reply(new Release_MonthLoginRespMessageVo
        {
            dayOfMonth = row.id, items = items, resign = role.Today.GetValueOrDefault(Late), resource = role.Changes(),
        });
    }

    [Request(311011)]
    void Claim(Session s, Release_ReceiveAccSignAwardReqSendVo request)
    {
        var (role, calendar) = (s.Role, Of(s.Role));
        Refused.If(calendar.NextReward == AllClaimed || request.awardId != calendar.NextReward, Codes.Claimed);
        var items = role.Reward(Take(role, calendar, Reached(calendar) ?? throw new Refused(Codes.NotReached)));
        s.Reply(new Release_ReceiveAccSignAwardRespMessageVo { awardId = calendar.NextReward, items = items, resource = role.Changes() });
    }

    List<Release_SignAccumulateConfigVo> Rows => Realm.Tables.GetList<Release_SignAccumulateConfigVo>() ?? [];

    /// <summary>The next reward for many days, when he has signed so many.</summary>
    Release_SignAccumulateConfigVo? Reached(Calendar calendar) =>
        Rows.Find(row => row.id == calendar.NextReward) is { } next && calendar.Days.Count >= next.signdayaccumulate ? next : null;

    List<(int, int)> Take(Role role, Calendar calendar, Release_SignAccumulateConfigVo row)
    {
        calendar.NextReward = Rows.SkipWhile(next => next.id != row.id).Skip(1).FirstOrDefault()?.id ?? AllClaimed;
        var (awards, vip) = (row.rewardIDList.Zip(row.rewardNumsList).ToList(), role.Record.vipLevel);
        if (vip > 0 && Release_MonthLoginMediator.GetAccumulateVipShowIndex(row.viprequeirementList, vip) is >= 0 and var extra)
            awards.Add((row.extrarewardList[extra], row.extranumbersList[extra]));
        return awards;
    }
}
