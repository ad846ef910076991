using Game.Gem;
using Game.Login;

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

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.gems = [.. role.State<GemCase>().Gems.Values];
}
