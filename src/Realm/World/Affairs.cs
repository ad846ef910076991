using Game.Login;
using Game.World;
using Realm.Building;
using Realm.General;

namespace Realm.World;

/// <summary>Government affairs: paid for, busy for a while, then rewarded.</summary>
public sealed class Affairs : Feature
{
    const int SilverShare = 19;

    sealed class Desk
    {
        public long Last;
        public List<Release_GoveAffProgressInfoMessageVo> Running = [];
    }

    sealed record Done(long Affair);

    Towns Towns => Get<Towns>();
    Gatherings Gatherings => Get<Gatherings>();

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.progressInfos = role.State<Desk>().Running;

    [Request(307041)]
    void Execute(Session s, Release_ExecGASendVo request)
    {
        var role = s.Role;
        var row = RowOf<Release_EventConfigVo>(request.gaId);
        var town = Towns.Find(request.cityId).Record;
        var desk = role.State<Desk>();
        Refused.If(town.camp != role.Camp, Codes.NotAvailable);
        Refused.If(!Towns.IsCapital(town.cityid) && desk.Running.Exists(a => a.cityId == town.cityid), Codes.Full);
        Refused.If(!row.level_cvList.Contains((int)Math.Ceiling(role.Level / (double)Realm.Constants.GetCurConfigValue(2603))), Codes.BadRequest);
        var drawn = row.type2 is (int)LittleType.Tonden or (int)LittleType.Mining or SilverShare;
        Refused.If(request.rewardNumber != 0 && !(drawn && row.reward_numList.Contains(request.rewardNumber)), Codes.BadRequest);
        var costs = row.need_idList.Zip(row.need_numList).ToList();
        role.Need(costs);
        if (Towns.IsCapital(town.cityid)) Gatherings.TakePart(role, (LittleType)row.type2);
        foreach (var (id, count) in costs) role.Take(id, count);
        var affair = new Release_GoveAffProgressInfoMessageVo
        {
            id = ++desk.Last, gaId = row.id, cityId = town.cityid, startTime = Now, isAuto = request.isAuto,
            rewardNumber = drawn && request.rewardNumber == 0 ? row.reward_numList[0] : request.rewardNumber,
        };
        desk.Running.Add(affair);
        role.At(Now.AddSeconds(row.time), new Done(affair.id));
        s.Reply(new Release_ExecGAMessageVo { proInfo = affair, resource = role.Changes() });
        if (Towns.IsCapital(town.cityid)) Gatherings.Tell(role);
    }

    [Timer]
    void Finish(Role role, Done done)
    {
        var desk = role.State<Desk>();
        if (desk.Running.Find(a => a.id == done.Affair) is not { } affair) return;
        desk.Running.Remove(affair);
        if (Realm.Tables.Get<Release_EventConfigVo>(affair.gaId) is not { } row) return;
        var awards = row.reward_idList
            .Zip(row.reward_numList, (id, number) => (id, Amount(role, row, affair, number) * Get<Buildings>().TimesRewarded(role))).ToList();
        if (row.type2 == (int)LittleType.RecruitSoldiers) Get<Supplies>().ArriveAll(role);
        if (row.type2 == (int)LittleType.NewMilitaryAffairs) Get<Military.Tasks>().Hurry(role);
        role.Did(Deed.AffairDone, row.type2);
        if (!role.Online)
        {
            role.Award(row.name, awards);
            return;
        }
        role.Push(new Release_GAExeFinishPushMsgMessageVo
        {
            awards = role.Reward(awards), gaProgressId = affair.id, cityId = affair.cityId, isAutoState = affair.isAuto, resource = role.Changes(),
        });
    }

    /// <summary>Grain and taxes are counted in percent of what the role's stores hold.</summary>
    static int Amount(Role role, Release_EventConfigVo row, Release_GoveAffProgressInfoMessageVo affair, float number) => row.type2 switch
    {
        (int)LittleType.Tonden => (int)(affair.rewardNumber / 100 * role.Record.grain_capacity),
        SilverShare => (int)(affair.rewardNumber / 100 * role.Record.silver_capacity),
        (int)LittleType.Mining => (int)affair.rewardNumber,
        _ => (int)number,
    };
}
