using Game.Gem;
using Game.Login;
using Realm.Chat;

namespace Realm.Gem;

public sealed class GemCase
{
    public Dictionary<int, Release_GemMessageVo> Gems = [];
}

public sealed class Gems : Feature, IKeeper
{
    public (int First, int Last) Section => (4000001, 5000000);

    public long Count(Role role, int id) => role.State<GemCase>().Gems.GetValueOrDefault(id)?.gemcount ?? 0;

    public long Give(Role role, int id, long count)
    {
        Refused.If(Realm.Tables.Get<Release_GemConfigVo>(id) == null, Codes.NotFound);
        Open(role, id).gemcount += (int)count;
        return count;
    }

    public void Take(Role role, int id, long count) => Open(role, id).gemcount -= (int)count;

    static Release_GemMessageVo Open(Role role, int id)
    {
        var gems = role.State<GemCase>().Gems;
        if (!gems.TryGetValue(id, out var gem)) gems[id] = gem = new Release_GemMessageVo { gemid = id };
        if (!role.News.gems.Contains(gem)) role.News.gems.Add(gem);
        return gem;
    }

    /// <summary>Several become a better one, or break.</summary>
    [Request(304003)]
    void Raise(Session s, Release_UpgradeGemSendVo request)
    {
        var (role, tries) = (s.Role, request.operation == (int)GemUpLevelType.Ten ? 10 : 1);
        Refused.If(role.Level < Realm.Constants.GemOpenPlayerLevel, Codes.LevelTooLow);
        var row = RowOf<Release_GemConfigVo>(request.gemId);
        var next = Realm.Tables.Get<Release_GemConfigVo>(row.nextid) ?? throw new Refused(Codes.Highest);
        role.Take(row.id, row.expend * tries);
        var raised = Enumerable.Range(0, tries).Count(_ => Realm.Chance(row.probabilityList.FirstOrDefault(1)));
        if (raised > 0)
        {
            role.Give(next.id, raised);
            role.Did(Deed.GemRaised, next.gemlevel, raised);
            Get<Fame>().Raised(role, next);
        }
        var answer = new Release_UpgradeGemMessageVo
        {
            gem = Open(role, row.id), nextlevelGem = Open(role, next.id), failcount = tries - raised, operation = request.operation,
        };
        role.News.gems.RemoveAll(gem => gem == answer.gem || gem == answer.nextlevelGem); // the client shows the tries before it counts
        s.Reply(answer);
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.gems = [.. role.State<GemCase>().Gems.Values];
}
