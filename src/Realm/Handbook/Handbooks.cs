using Game.Activity;
using Game.General;
using Game.Handbook;
using Game.Login;
using Game.Strategics;
using Realm.General;
using Realm.Recruit;
using Realm.Strategics;

namespace Realm.Handbook;

/// <summary>Awards for having had many generals of a kind: goods once, and something for good.</summary>
public sealed class Handbooks : Feature, IStrengthen
{
    public sealed class Collection
    {
        public List<int> Claimed = [];
    }

    static List<int> Claimed(Role role) => role.State<Collection>().Claimed;

    IEnumerable<Release_HandbookConfigVo> Won(Role role) =>
        Claimed(role).Select(id => Realm.Tables.Get<Release_HandbookConfigVo>(id)).OfType<Release_HandbookConfigVo>();

    /// <summary>By how many percent generals ask for less.</summary>
    public int Discount(Role role) => Won(role).Sum(static row => row.decrease);

    public void Strengthen(Role role, Func<int, Release_GlobalPropertyMessageVo> generalsOf) =>
        generalsOf(Strategies.AllGenerals).loyalLimitAdd += Won(role).Sum(static row => row.loyalty);

    // ---- what is told -----------------------------------------------------------------------------------------

    /// <summary>Whoever served once counts, unless the handbook doesn't know him.</summary>
    int Collected(Role role, ERare rarity) => role.State<Army>().Officers.Count(o =>
        Realm.Tables.Get<Release_LeaderConfigVo>(o.Type * 100) is { } row && row.eGeneralRare == rarity && row.leaderShowType != LeaderHandBookShowType.Hide);

    Release_TaskMessageVo Describe(Role role, Release_HandbookConfigVo row) =>
        new() { taskId = row.id, progress = Collected(role, row.requireGeneralRare), receiveProgress = Claimed(role).Contains(row.id) ? 1 : 0 };

    List<Release_TaskMessageVo> All(Role role) => [.. (Realm.Tables.GetList<Release_HandbookConfigVo>() ?? []).Select(row => Describe(role, row))];

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.tasks = All(role);

    [Request(302033)]
    void Ask(Session s, Release_GetHandBookTasksSendVo request) => s.Reply(new Release_GetHandBookTasksMessageVo { tasks = All(s.Role) });

    /// <summary>No window asks by itself, so a new face is told of.</summary>
    public void Tell(Role role) => role.Push(new Release_GetHandBookTasksMessageVo { tasks = All(role) });

    // ---- claiming ---------------------------------------------------------------------------------------------

    [Request(302035)]
    void Claim(Session s, Release_ReceiveHandBookTaskRewardSendVo request)
    {
        var role = s.Role;
        var row = RowOf<Release_HandbookConfigVo>(request.taskId);
        Refused.If(Claimed(role).Contains(row.id), Codes.Claimed);
        Refused.If(Collected(role, row.requireGeneralRare) < row.requireGeneralNum, Codes.NotReached);
        Claimed(role).Add(row.id);
        role.Record.fame += row.reputation;
        var rewards = role.Reward(row.dicItemId_Num.Select(static award => (award.Key, award.Value)));
        role.Did(Deed.HandbookClaimed, row.id);
        s.Reply(new Release_ReceiveHandBookTaskRewardMessageVo { rewards = rewards, resource = role.Changes(), task = Describe(role, row) });
        if (row.loyalty > 0) Get<Strategies>().TellBonuses(role);
        if (row.decrease > 0) Get<Taverns>().AskLess(role);
    }
}
