using Game.Login;
using Game.Salary;

namespace Realm.Salary;

/// <summary>Who holds an office at midnight is paid for it the next day.</summary>
public sealed class Salaries : Feature
{
    const int Commoner = 6;

    public sealed class Due
    {
        public int Office = Commoner;
        public bool Received;
    }

    static Release_FiefSalaryMessageVo Describe(Role role) => new() { office = role.State<Due>().Office, received = role.State<Due>().Received };

    /// <summary>What he didn't fetch, and what he held his office for on days on which the realm was closed.</summary>
    public override void DayOver(Role role, bool weekOver)
    {
        var due = role.State<Due>();
        var offices = Enumerable.Repeat(role.Record.officialPosition, Realm.Midnights - 1);
        if (!due.Received) offices = offices.Append(due.Office);
        Get<Email.Mails>().SendForgotten(role, "官职俸禄", offices.Select(Realm.Tables.Get<Release_SalaryConfigVo>).OfType<Release_SalaryConfigVo>()
            .SelectMany(static row => row.rewardIdList.Zip(row.rewardNumList)));
    }

    public override void NewDay(Role role)
    {
        if (role.Invented) return;
        var due = role.State<Due>();
        (due.Office, due.Received) = (role.Record.officialPosition, false);
        role.Push(Describe(role));
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.fiefSalaryMessageVo = Describe(role);

    [Request(307069)]
    void Claim(Session s)
    {
        var due = s.Role.State<Due>();
        var row = Realm.Tables.Get<Release_SalaryConfigVo>(due.Office) ?? throw new Refused(Codes.NotAvailable);
        Refused.If(due.Received, Codes.Claimed);
        due.Received = true;
        s.Reply(new Release_ReceiveSalaryRewardRespMessageVo
        {
            rewards = s.Role.Reward(row.rewardIdList.Zip(row.rewardNumList)), resource = s.Role.Changes(), salary = Describe(s.Role),
        });
    }

    [Operator("salary", "pays a player for the office that he holds, as if a new day had come")]
    string Pay(Role role)
    {
        NewDay(role);
        return Realm.Tables.Get<Release_SalaryConfigVo>(role.State<Due>().Office)?.RemarksChinese ?? "no office";
    }
}
