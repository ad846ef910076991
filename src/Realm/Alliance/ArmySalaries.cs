using Game.Alliance;
using Game.Login;
using Realm.World;

namespace Realm.Alliance;

/// <summary>What every soldier's lord is paid for the towns that his camp holds, once in the hours of each row of "armysalary".</summary>
public sealed class ArmySalaries : Feature
{
    const int Claimable = 1, Claimed = 2;

    public sealed class Pay
    {
        /// <summary>The row that was paid last, and on which day.</summary>
        public int Row;
        public DateTime Day;
    }

    sealed record Turn;

    Release_ArmysalaryConfigVo? Row => Realm.Tables.GetList<Release_ArmysalaryConfigVo>()?.Find(row => Now.Hour >= row.beginTime && Now.Hour < row.endTime);

    public override void Start()
    {
        Realm.Cancel<Turn>();
        Wait();
    }

    void Wait()
    {
        if (Row is { } row) Realm.At(Now.Date.AddHours(row.endTime), new Turn());
    }

    /// <summary>The next row holds from now on: everybody can claim again.</summary>
    [Timer]
    void Go(Turn turn)
    {
        Wait();
        foreach (var role in Realm.Online) role.Push(new Release_ArmySalaryResp { salary = Describe(role) });
    }

    Release_ArmySalaryRespMessageVo? Describe(Role role)
    {
        if (Row is not { } row) return null;
        var (paid, towns) = (role.State<Pay>(), Get<Towns>());
        return new()
        {
            csvid = row.id, worldLevel = Get<Login.Roles>().WorldLevel, cityNum1 = towns.HeldBy(1), cityNum2 = towns.HeldBy(2), cityNum3 = towns.HeldBy(3),
            status = paid.Row == row.id && paid.Day == Now.Date ? Claimed : Claimable,
        };
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.armySalay = Describe(role);

    [Request(329005)]
    void Ask(Session s) => s.Reply(new Release_ArmySalaryResp { salary = Describe(s.Role) });

    [Request(329007)]
    void Claim(Session s)
    {
        var salary = Describe(s.Role) ?? throw new Refused(Codes.NotAvailable);
        Refused.If(salary.status == Claimed, Codes.Claimed);
        var paid = s.Role.State<Pay>();
        (paid.Row, paid.Day) = (salary.csvid, Now.Date);
        var items = s.Role.Reward(Row!.RewardsOf(salary, s.Role.Camp));
        s.Reply(new Release_ArmySalaryRewardRespMessageVo { salary = Describe(s.Role), items = items, resource = s.Role.Changes() });
    }
}
