using Game.Login;
using Game.MonthLogin;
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
        (calendar.Month, calendar.Days) = (ThisMonth, []);
        calendar.NextReward = Realm.Tables.GetList<Release_SignAccumulateConfigVo>()?.FirstOrDefault()?.id ?? AllClaimed;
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
        var rows = Realm.Tables.GetList<Release_SignAccumulateConfigVo>()!;
        var at = rows.FindIndex(row => row.id == calendar.NextReward);
        Refused.If(calendar.Days.Count < rows[at].signdayaccumulate, Codes.NotReached);
        calendar.NextReward = at + 1 < rows.Count ? rows[at + 1].id : AllClaimed;
        var (row, vip) = (rows[at], role.Record.vipLevel);
        var awards = row.rewardIDList.Zip(row.rewardNumsList).ToList();
        if (vip > 0 && Release_MonthLoginMediator.GetAccumulateVipShowIndex(row.viprequeirementList, vip) is >= 0 and var extra)
            awards.Add((row.extrarewardList[extra], row.extranumbersList[extra]));
        s.Reply(new Release_ReceiveAccSignAwardRespMessageVo { awardId = calendar.NextReward, items = role.Reward(awards), resource = role.Changes() });
    }
}
