using Game.Bag;
using Game.General;
using Game.Rank;
using Realm;
using Xunit;

public sealed class RankTests : WithRealm
{
    Release_GetRankMetaRespMessageVo Ask(int type) => _client.Ask<Release_GetRankMetaRespMessageVo>(new Release_GetRankMetaReqSendVo { type = type });
    List<Release_RankMessageVo> Rows(int type, int start, int end) =>
        _client.Ask<Release_GetRankRespMessageVo>(new Release_GetRankReqSendVo { type = type, start = start, end = end }).ranklist;

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Everybody_has_a_place_and_pages_fit_together(int type)
    {
        var me = _client.Enter("liubei", "刘备", 9, 2).role!.roleid;
        var board = Ask(type);
        var rows = Enumerable.Range(0, (board.rankSize + 6) / 7).SelectMany(page => Rows(type, page * 7, page * 7 + 6)).ToList();
        Assert.Equal(Enumerable.Range(0, board.rankSize), rows.Select(static row => row.rank));
        Assert.Equal(me, rows[board.myRank].roleid);
        int Value(Release_RankMessageVo row) => type switch { 1 => row.level, 2 => row.fp, 3 => row.leaderfp, _ => row.maintaskid };
        Assert.Equal(rows.Select(Value).OrderDescending(), rows.Select(Value));
        Assert.True(Value(rows[0]) > 0);
    }

    [Fact]
    public void An_order_stands_for_a_minute_but_shows_new_names()
    {
        _client.Enter("liubei", "刘备", 9, 2);
        var before = Ask(1).myRank;
        _realm.Host.Command($"level 60");
        Assert.Equal(before, Ask(1).myRank);
        _realm.Host.Command($"give {Release_Const.CHANGE_NAME_CARD}");
        _client.Ask<Release_ReNameRespMessageVo>(new Release_ReNameReqSendVo { newName = "刘皇叔" });
        Assert.Equal("刘皇叔", Rows(1, before, before)[0].name);
        _realm.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(0, Ask(1).myRank);
        Assert.Equal(Codes.NotAvailable, _client.Refusal(new Release_GetRankMetaReqSendVo { type = 99 }));
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_GetRankReqSendVo { type = 1, start = 5, end = 500 }));
    }

    /// <summary>He has advanced five blue generals as far as he can, armed them plainly and learnt half of what is open to him.</summary>
    [Fact]
    public void A_well_prepared_player_is_stronger_than_lords_of_his_level_but_not_by_far()
    {
        const int Level = 20, Steps = 8;
        _client.Enter("liubei", "刘备", Level, 2);
        int[] generals = [21320, 21136, 21321, 21239, 21134], strategies = [511, 512, 121, 221, 321, 122, 222, 322, 421, 521];
        foreach (var general in generals) _realm.Host.Command($"give {general}00");
        _client.Ask<Release_GeneralTeamChangeMessageVo>(new Release_GeneralTeamChangeSendVo { generalTypes = generals });
        foreach (var general in generals) _realm.Host.Command($"advance {general} {Steps}");
        foreach (var weapon in Enumerable.Range(1, 5)) _realm.Host.Command($"give 3010{weapon}01");
        foreach (var piece in (int[])[3020901, 3030901, 3040901]) _realm.Host.Command($"give {piece} 5");
        _realm.Host.Command("dress");
        foreach (var strategy in strategies) _realm.Host.Command($"strategy {strategy} {(strategy > 500 ? 6 : 4)}");
        var own = int.Parse(_realm.Host.Command("team power"));

        _realm.Pass(TimeSpan.FromDays(1)); // some strive for his level
        var equals = Rows(2, 20, 40).Where(static row => row is { level: Level, name: not "刘备" }).ToList();
        Assert.NotEmpty(equals);
        Assert.All(equals, row => Assert.InRange(row.fp, own * 0.45, own * 0.9));
    }
}
