using Game.GrainPrinting;
using Game.GrainPrintingShop;
using Game.Item;
using Game.Login;

namespace Realm.GrainPrinting;

public sealed class Expertise
{
    /// <summary>By kind of stone.</summary>
    public SortedDictionary<int, Release_GrainPrintStoreFreeMessageVo> Stones = [];
}

/// <summary>The shop where stones are broken open for what is in them.</summary>
public sealed class Appraisals : Feature
{
    const int Converted = -1, Fragment = 0, Ten = 10;
    const int OpenLevel = 9402, ConvertedInto = 9401;
    /// <summary>A client reckons by whole seconds, so it may be early by one.</summary>
    const int Early = 1;

    static Release_GrainPrintStoreFreeMessageVo Record(Role role, int stone)
    {
        var stones = role.State<Expertise>().Stones;
        if (!stones.TryGetValue(stone, out var record)) stones[stone] = record = new() { type = stone, freeTime = DateTime.UnixEpoch.AddDays(1) };
        return record;
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) =>
        snapshot.storeFreeList = [.. (Realm.Tables.GetList<Release_GrainPrintStoreTypeConfigVo>() ?? []).Select(row => Record(role, row.id))];

    /// <summary>A free draw pays for one stone, never for ten.</summary>
    [Request(338001)]
    void Appraise(Session s, Release_GrainPrintAppraisalSendVo request)
    {
        var role = s.Role;
        Refused.If(role.Level < Realm.Constants.GetCurConfigValue(OpenLevel), Codes.LevelTooLow);
        var pool = RowOf<Release_GrainPrintStoreConfigVo>(request.poolType);
        var stone = RowOf<Release_GrainPrintStoreTypeConfigVo>(request.stoneType);
        Refused.If((AppraisalType)request.type is not (AppraisalType.One or AppraisalType.Ten), Codes.BadRequest);
        Refused.If(role.State<Expertise>().Stones.Values.Sum(static record => record.identificationCount) < pool.times, Codes.NotReached);

        var record = Record(role, stone.id);
        var draws = (AppraisalType)request.type == AppraisalType.One ? 1 : Ten;
        if (draws == 1 && record.freeCount < stone.freelimittimes && record.freeTime.AddMinutes(stone.freelasttime).AddSeconds(-Early) <= Now)
        {
            record.freeTime = Now;
            record.freeCount++;
        }
        else role.Take(StoneItems.Of((StoneType)stone.id), draws == 1 ? stone.onetimecost : stone.tentimescost);
        record.identificationCount += draws;

        List<Release_ShowItemMessageVo> found = [];
        for (var i = 0; i < draws; i++) found.Add(new() { itemId = Draw(role, pool, stone), itemNum = 1 });
        role.Did(Deed.StonesAppraised, pool.id, draws);
        s.Reply(new Release_GrainPrintAppraisalMessageVo { rewards = found, resources = role.Changes(), storeFreeInfo = record });
    }

    /// <summary>Gives what is in a stone, and says what it is.</summary>
    int Draw(Role role, Release_GrainPrintStoreConfigVo pool, Release_GrainPrintStoreTypeConfigVo stone)
    {
        var element = Choose(pool.grainPrintTypeList);
        var kind = Choose(stone.grainPrintShopAwardList);
        if (kind == Converted)
        {
            if (Cells.AllInts(Realm.Constants.GetCurCurConfigValue(ConvertedInto)) is [var item, var count]) role.GiveAll(item, count);
            return Converted;
        }
        var found = kind == Fragment ? Release_GrainPrintingConfigVo.Fragments + element : SealOf(element, kind);
        role.GiveAll(found, 1);
        return found;
    }

    int SealOf(int element, int level) =>
        Realm.Tables.GetList<Release_GrainPrintingConfigVo>()!.Find(seal => seal.wenyintype == element && seal.wenyinlevel == level)?.id
        ?? throw new Refused(Codes.NotFound);

    int Choose(List<(int Key, float Weight)> choices)
    {
        var left = Realm.Roll() * choices.Sum(static choice => choice.Weight);
        foreach (var (key, weight) in choices) if ((left -= weight) < 0) return key;
        return choices[^1].Key;
    }
}
