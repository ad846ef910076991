using Game.GrainPrinting;
using Game.GrainPrintingShop;
using Game.Login;
using Game.Strategics;
using Realm;
using Xunit;

/// <summary>Seals, their discs and their shop, in a realm with the game's own tables.</summary>
public sealed class SealTests : WithRealm
{
    const int Metal = 9000101, Wood = 9000201, Water = 9000301, Fine = 3010102, Rare = 3010105, Stone = 1000010, Locked = -1;

    readonly PlayerEnterMessageVo _entered;

    public SealTests() => _entered = _client.Enter("liubei", "刘玄德", 25, 2);

    void Give(params ReadOnlySpan<(int, int)> things)
    {
        foreach (var (id, count) in things) _realm.Host.Command($"give {id} {count}");
    }

    static Release_GrainPrintingOperateAllSendVo Setting(SealOperation operation, int seal = 0, int slot = 0, int disc = 1) =>
        new() { lunPanType = disc, operateType = (int)operation, grainPrintsId = seal, slotId = slot };
    static Release_UnInstallGrainPrintSendVo TakingOut(SealRemoval kind, int slot = 0) => new() { wheelDiscType = 1, optionType = (int)kind, slotId = slot };

    Release_GrainPrintingOperateAllMessageVo Set(SealOperation operation, int seal = 0, int slot = 0) =>
        _client.Ask<Release_GrainPrintingOperateAllMessageVo>(Setting(operation, seal, slot));
    static int AttackOf(List<Release_GlobalPropertyMessageVo> props) =>
        Assert.Single(props.Where(static p => p.type is >= 1 and <= 5).Select(static p => p.atkAdd).Distinct());
    static IEnumerable<(int, int)> Stacks(List<Release_GrainPrintingMessageVo> seals) =>
        seals.Select(static s => (s.grainPrintingId, s.grainPrintingCount)).Order();

    [Fact]
    public void Slots_open_with_equipment_and_level_and_stay_open()
    {
        Assert.Equal([1, 2, 3, 4], _entered.wheelDiscs.Select(static disc => disc.wheelDiscType));
        Assert.All(_entered.wheelDiscs, static disc => Assert.Equal((0, 5), (disc.limit, disc.grainPrintsId.Count(static slot => slot == Locked))));

        Give((Fine, 1));
        var first = _client.Next<Release_UnlockWheelDiscSlotMessageVo>();
        Assert.Equal((1, 1), (first.wheelDisc!.wheelDiscType, first.wheelDisc.limit));
        Assert.Equal([1], first.unlockslotIds);

        Give((Rare, 1)); // allows four, for which the level doesn't suffice yet
        var limited = Assert.Single(_client.Next<Release_PushWheelDiscMessageVo>().wheelDiscs);
        Assert.Equal((4, 4), (limited.limit, limited.grainPrintsId.Count(static slot => slot == Locked)));

        _realm.Host.Command("level 36");
        Assert.Equal([2, 3], _client.Next<Release_UnlockWheelDiscSlotMessageVo>().unlockslotIds);
    }

    [Fact]
    public void Set_seals_strengthen_everybody_and_come_back_whole()
    {
        Give((Rare, 1), (Metal, 4), (Wood, 1), (Metal + 4, 1));
        _realm.Host.Command("level 43");
        var flag = AttackOf(_entered.straProps);
        var set = Set(SealOperation.SetAll);
        Assert.Equal([Metal + 4, Metal, Metal, Wood, Locked], set.wheelDisc!.grainPrintsId); // three of an element at most
        Assert.Equal([(Metal, 2), (Metal + 4, 0), (Wood, 0)], Stacks(set.grainPrintingList));
        Assert.Equal(flag + 30 + 8 + 8 + 20, AttackOf(set.grainPrintingProps)); // eight levels in all reach the disc's first

        Give((Water, 1));
        var replaced = Set(SealOperation.Replace, Water, 4);
        Assert.Equal([(Wood, 1), (Water, 0)], Stacks(replaced.grainPrintingList));

        var empty = _client.Ask<Release_UnInstallGrainPrintMessageVo>(TakingOut(SealRemoval.All));
        Assert.Equal([0, 0, 0, 0, Locked], empty.wheelDisc!.grainPrintsId);
        Assert.Equal([(Metal, 4), (Metal + 4, 1), (Water, 1)], Stacks(empty.grainPrintingList));
        Assert.Equal(flag, AttackOf(empty.grainPrintingProps));
    }

    [Fact]
    public void What_no_disc_holds_is_refused()
    {
        Give((Rare, 1), (Metal, 5));
        _realm.Host.Command("level 43");
        Assert.Equal(Codes.NotEnough, _client.Refusal(Setting(SealOperation.Set, Wood, 1)));
        for (var slot = 1; slot <= 3; slot++) Set(SealOperation.Set, Metal, slot);
        foreach (var (code, request) in (ReadOnlySpan<(int, Release_BaseSendVo)>)
        [
            (Codes.Full, Setting(SealOperation.Set, Metal, 4)), (Codes.Full, Setting(SealOperation.Replace, Metal, 1)),
            (Codes.BadRequest, Setting(SealOperation.Set, Metal, 1)), (Codes.BadRequest, Setting(SealOperation.Replace, Metal, 4)),
            (Codes.BadRequest, Setting(SealOperation.Set, Metal, 6)), (Codes.BadRequest, Setting(SealOperation.Set, Metal, 1, 5)),
            (Codes.NotReached, Setting(SealOperation.Set, Metal, 5)), (Codes.NoSealFits, Setting(SealOperation.SetAll)),
            (Codes.NotAvailable, TakingOut(SealRemoval.One, 4)), (Codes.NotAvailable, TakingOut(SealRemoval.One, 5)),
        ])
            Assert.Equal(code, _client.Refusal(request));
    }

    [Fact]
    public void Three_seals_and_silver_make_a_better_one()
    {
        Give((Metal, 7), (Metal + 9, 3));
        _realm.Host.Command("set coin 1999");
        static Release_GrainPrintingUpgradeSendVo Raise(int seal, int count) => new() { grainPrintingId = seal, count = count };
        foreach (var (code, seal, count) in (ReadOnlySpan<(int, int, int)>)
        [
            (Codes.NotEnough, Metal, 2), (Codes.NotEnough, Metal, 3), (Codes.NotEnough, Metal, int.MaxValue),
            (Codes.BadRequest, Metal, 0), (Codes.Highest, Metal + 9, 1),
        ])
            Assert.Equal(code, _client.Refusal(Raise(seal, count)));
        _realm.Host.Command("set coin 2500");
        var raised = _client.Ask<Release_GrainPrintingUpgradeMessageVo>(Raise(Metal, 2));
        Assert.Equal((1, 2, 500), (raised.grainPrinting!.grainPrintingCount, raised.nextGrainPrinting!.grainPrintingCount, raised.resource!.role!.coin));
    }

    Release_GrainPrintAppraisalMessageVo Appraise(AppraisalType draws, int pool = 1, StoneType stone = StoneType.CommonStone) =>
        _client.Ask<Release_GrainPrintAppraisalMessageVo>(Appraisal(draws, pool, stone));
    static Release_GrainPrintAppraisalSendVo Appraisal(AppraisalType draws, int pool = 1, StoneType stone = StoneType.CommonStone) =>
        new() { poolType = pool, type = (int)draws, stoneType = (int)stone };

    [Fact]
    public void A_free_draw_comes_back_with_time_and_never_pays_for_ten()
    {
        Assert.Equal(Codes.NotEnough, _client.Refusal(Appraisal(AppraisalType.Ten)));
        var free = Appraise(AppraisalType.One);
        Assert.Equal((1, 1), (free.storeFreeInfo!.freeCount, free.storeFreeInfo.identificationCount));
        Assert.Equal(1, Assert.Single(free.rewards).itemNum);
        if (free.rewards[0].itemId == -1) _realm.Host.Command($"take {Stone} 1"); // it had turned into another stone
        Assert.Equal(Codes.NotEnough, _client.Refusal(Appraisal(AppraisalType.One)));
        Assert.Equal(Codes.NotReached, _client.Refusal(Appraisal(AppraisalType.One, 2)));
        _realm.Pass(TimeSpan.FromMinutes(480));
        Assert.Equal(2, Appraise(AppraisalType.One).storeFreeInfo!.freeCount);
    }

    /// <summary>Thousands of stones, with the deviation that chance allows.</summary>
    [Fact]
    public void The_odds_are_those_of_the_preview()
    {
        const int Tens = 400, Draws = Tens * 10;
        var found = new Dictionary<(int Element, int Kind), int>();
        for (var i = 0; i < Tens; i++)
        {
            Give((Stone, 10));
            foreach (var reward in Appraise(AppraisalType.Ten).rewards)
            {
                var what = reward.itemId switch { -1 => (0, -1), < 2_000_000 => (reward.itemId % 10, 0), _ => (reward.itemId / 100 % 10, reward.itemId % 100) };
                found[what] = found.GetValueOrDefault(what) + 1;
            }
        }
        foreach (var (kind, odds) in (ReadOnlySpan<(int, double)>)[(0, 0.5), (1, 0.3), (2, 0.1), (-1, 0.1)])
            Assert.Equal(odds, found.Where(f => f.Key.Kind == kind).Sum(static f => f.Value) / (double)Draws, 0.04);
        for (var element = 1; element <= 5; element++)
            Assert.Equal(0.18, found.Where(f => f.Key.Element == element).Sum(static f => f.Value) / (double)Draws, 0.03);
    }
}
