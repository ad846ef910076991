using Engine;
using Game.Login;
using Game.Rank;
using Game.World;
using Xunit;

/// <summary>The country war's window with its real layouts.</summary>
public sealed class CountryWarTests : IDisposable
{
    readonly Player _player = new();
    readonly Rehearsal _rehearsal = new();

    static Release_CountryWarMediator Window => MediatorMgr.g_Ins.GetBaseMediator<Release_CountryWarMediator>()!;
    static BCountryWarMgr War => BCountryWarMgr.Ins;

    public CountryWarTests()
    {
        _player.Role = new Release_RoleMessageVo { roleid = 7, level = 40, camp = 1, worldLevel = 40 };
        Release_CountryWarData.Ins.Init();
    }

    public void Dispose()
    {
        War.SetCountryWarEndTime(-1);
        _rehearsal.Dispose();
        _player.Dispose();
    }

    static Node Find(string node) => Window.GetCom(node)!.Go;
    static void Tick(string tab) => ((Release_Checkbox)Window.GetCom($"(Checkbox){tab}")!).IsChecked = true;

    static string Texts(string place, string label) =>
        string.Join(' ', Find(place).GetComponentsBelow<Label>(false).Where(l => l.Node.Name == $"(Label){label}").Select(static l => l.Text));

    [Fact]
    public void Towns_that_the_player_attacks_come_first_and_others_are_not_his()
    {
        Release_WorldData.Ins.UpdateTown([Town(103040, 2, 3), Town(303010, 1, 2), Town(203010, 2, 1)]);
        Window.Open();
        Assert.True(Find("(Label)lbl_notopen").ActiveSelf);
        War.OnCountryWarStart(600);
        Assert.False(Find("(Label)lbl_notopen").ActiveSelf);
        Assert.Equal("前往 前往 与我国无关", Texts("(ScrollPanel)spl_war_view", "lbl_tip"));
        Assert.Equal("魏军 蜀军 吴军", Texts("(ScrollPanel)spl_war_view", "lbl_atk_camp"));

        static Release_TownMessageVo Town(int id, int camp, int attacker) => new()
        {
            cityid = id, status = (int)EM_CityStatus.DecisiveBattle, camp = camp, atkCamp = attacker, towntap = 3, enemyNum = 100, defNum = 60,
        };
    }

    [Fact]
    public void A_board_shows_as_many_rows_as_there_are_and_the_first_of_many()
    {
        Window.Open();
        Tick("cb_point_rank");
        Answer(RankTagType.CountryWarDayPointType, 3);
        Assert.Equal("P0 P1 P2", Texts("(GameObject)go_uiwrapcontent", "lbl_name"));
        Tick("cb_rank_total");
        Answer(RankTagType.CountryWarDayPointType, 3); // asked for before, and late
        Assert.Equal("", Texts("(GameObject)go_uiwrapcontent", "lbl_name"));
        Answer(RankTagType.CountryWarTotalPointType, 15);
        Assert.Equal("P0 P1 P2 P3 P4", Texts("(GameObject)go_uiwrapcontent", "lbl_name"));
        Assert.Equal("240", Texts("(GameObject)go_uiwrapcontent", "lbl_reward_count").Split(' ')[1]);

        static void Answer(RankTagType board, int rows) => Release_CountryWarData.Ins.UpdateGameCountryRank(new()
        {
            type = (int)board,
            ranklist = [.. Enumerable.Range(0, rows).Select(static i => new Release_RankMessageVo { rank = i, name = $"P{i}", camp = 1 + i % 3 })],
        });
    }

    [Fact]
    public void Who_has_fought_meanwhile_sees_only_the_end_of_a_war_announced()
    {
        var banner = MediatorMgr.g_Ins.GetBaseMediator<Release_FullScreenEffectMediator>()!;
        banner.PlayEffect("guozhankaishi");
        MediatorMgr.g_Ins.CloseAllMediator();
        banner.PlayEffect("guozhanjieshu");
        Assert.Equal("guozhanjieshu", Assert.Single(banner.GetCom("(GameObject)go_effect_parent")!.Go.GetComponentsBelow<UiEffect>(false)).Effect);
    }

    [Theory]
    [InlineData(1, -1, 0)]
    [InlineData(1, 0, 100)]
    [InlineData(1, 2, 80)]
    [InlineData(1, 50, 40)]
    [InlineData(2, 3, 180)]
    [InlineData(3, 0, 0)]
    public void A_place_earns_what_its_bracket_says(int type, int rank, int reward) => Assert.Equal(reward, War.GetRewardsCountByRank(type, rank));
}
