using Game.GrainPrinting;
using Game.Login;

namespace Realm.GrainPrinting;

public sealed class SealCase
{
    public Dictionary<int, Release_GrainPrintingMessageVo> Seals = [];
}

public sealed class Seals : Feature, IKeeper
{
    public (int First, int Last) Section => (9000101, int.MaxValue);

    public long Count(Role role, int id) => role.State<SealCase>().Seals.GetValueOrDefault(id)?.grainPrintingCount ?? 0;

    public long Give(Role role, int id, long count)
    {
        Refused.If(Realm.Tables.Get<Release_GrainPrintingConfigVo>(id) == null, Codes.NotFound);
        Open(role, id).grainPrintingCount += (int)count;
        return count;
    }

    public void Take(Role role, int id, long count) => Open(role, id).grainPrintingCount -= (int)count;

    static Release_GrainPrintingMessageVo Open(Role role, int id)
    {
        var seals = role.State<SealCase>().Seals;
        if (!seals.TryGetValue(id, out var seal)) seals[id] = seal = new Release_GrainPrintingMessageVo { grainPrintingId = id };
        if (!role.News.grainPrintings.Contains(seal)) role.News.grainPrintings.Add(seal);
        return seal;
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.grainPrintings = [.. role.State<SealCase>().Seals.Values];
}
