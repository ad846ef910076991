using Game.Bag;
using Game.Item;
using Realm;
using Xunit;

/// <summary>Using up what is in the bag, in a realm with the game's own tables.</summary>
public sealed class BagTests : WithRealm
{
    const int Chest = 1060101, Pack = 1060202, Choice = 1060301, Wine = 1010101, Fragment = 1080003, Card = 1090101;

    public BagTests()
    {
        _client.Enter("liubei", "刘玄德", 10, 2);
        foreach (var (id, count) in (ReadOnlySpan<(int, int)>)[(Chest, 3), (Pack, 1), (Choice, 2), (Fragment, 35), (Card, 1)])
            _realm.Host.Command($"give {id} {count}");
    }

    static IEnumerable<(int, int)> Amounts(List<Release_ShowItemMessageVo> shown) => shown.Select(s => (s.itemId, s.itemNum));
    static IEnumerable<(int, int)> Amounts(List<Release_ItemMessageVo> held) => held.Select(i => (i.itemid, i.itemNum)).Order();

    [Fact]
    public void Chests_stay_closed_for_a_wrong_count_or_choice()
    {
        foreach (var (id, num, code) in (ReadOnlySpan<(int, int, int)>)
        [
            (Chest, 0, Codes.BadRequest), (Chest, -1, Codes.BadRequest), (Chest, 100, Codes.BadRequest), // more than may be opened at once
            (Chest, 4, Codes.NotEnough), (Wine, 1, Codes.BadRequest),
            (Choice, -1, Codes.BadRequest), (Choice, 4, Codes.BadRequest), // there are four things in it
        ])
            Assert.Equal((id, num, code), (id, num, _client.Refusal(new Release_OpenTreasureChestsReqSendVo { id = id, num = num })));
    }

    [Fact]
    public void A_pack_is_given_whole_even_when_the_stores_are_full()
    {
        _realm.Host.Command("set coin 50000");
        var opened = _client.Ask<Release_OpenTreasureChestsRespMessageVo>(new Release_OpenTreasureChestsReqSendVo { id = Pack, num = 1 });
        Assert.Equal([(1000002, 20000), (1000004, 500), (1030502, 3), (1030503, 1)], Amounts(opened.awards));
        Assert.Equal([(1030502, 3), (1030503, 1), (Pack, 0)], Amounts(opened.resource!.items));
        Assert.Equal(70000, opened.resource.role!.coin);
    }

    [Fact]
    public void Chests_opened_together_tell_each_thing_once()
    {
        var opened = _client.Ask<Release_OpenTreasureChestsRespMessageVo>(new Release_OpenTreasureChestsReqSendVo { id = Chest, num = 3 });
        Assert.Equal(3, opened.awards.Sum(a => a.itemId switch { 1030501 => a.itemNum, 1030101 => a.itemNum / 5, _ => a.itemNum / 1000 }));
        Assert.Equal(opened.awards.Count, opened.awards.DistinctBy(a => a.itemId).Count());
        Assert.Contains((Chest, 0), Amounts(opened.resource!.items));
    }

    [Fact]
    public void A_choice_costs_one_box()
    {
        var opened = _client.Ask<Release_OpenTreasureChestsRespMessageVo>(new Release_OpenTreasureChestsReqSendVo { id = Choice, num = 3 });
        Assert.Equal([(1030101, 50)], Amounts(opened.awards));
        Assert.Equal([(1030101, 50), (Choice, 1)], Amounts(opened.resource!.items));
    }

    [Fact]
    public void Ten_fragments_make_a_seal()
    {
        Assert.Equal(Codes.NotEnough, _client.Refusal(new Release_SynthesisGrainPrintSendVo { fragmentId = Fragment, count = 4 }));
        var joined = _client.Ask<Release_SynthesisGrainPrintMessageVo>(new Release_SynthesisGrainPrintSendVo { fragmentId = Fragment, count = 3 });
        Assert.Equal([(9000301, 3)], Amounts(joined.rewards));
        Assert.Equal(3, Assert.Single(joined.resource!.grainPrintings).grainPrintingCount);
        Assert.Equal([(Fragment, 5)], Amounts(joined.resource.items));
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_SynthesisGrainPrintSendVo { fragmentId = Fragment, count = 0 }));
    }

    [Fact]
    public void A_card_buys_one_good_name()
    {
        _realm.Host.Command("create caocao 曹孟德");
        foreach (var (name, code) in (ReadOnlySpan<(string, int)>)
                 [("", Codes.BadName), ("[b]张飞", Codes.BadName), ("\u3164\u3164", Codes.BadName), ("曹孟德\u200B", Codes.BadName),
                  ("赵钱孙李周吴郑", Codes.BadName), ("曹孟德", Codes.NameTaken)])
            Assert.Equal(code, _client.Refusal(new Release_ReNameReqSendVo { newName = name }));
        var renamed = _client.Ask<Release_ReNameRespMessageVo>(new Release_ReNameReqSendVo { newName = "刘皇叔" });
        Assert.Equal("刘皇叔", renamed.role!.rolename);
        Assert.Equal([(Card, 0)], Amounts(renamed.resource!.items));
        Assert.Equal(Codes.NotEnough, _client.Refusal(new Release_ReNameReqSendVo { newName = "刘备" }));
    }
}
