using System.Numerics;
using Engine;
using Game.Fight;
using Game.Item;
using Game.Login;
using Game.World;
using Xunit;
using Battlefield = Game.Fight.Battlefield;

/// <summary>What the battle screen shows, without a realm that fights.</summary>
public sealed class BattleScreenTests : IDisposable
{
    const int Town = 303010, Arena = 501001, CountryArena = 821001;

    readonly Player _player = new();
    readonly Rehearsal _rehearsal = new();

    static BattleMgr Battle => BattleMgr.g_Ins;
    static Release_BattleMediator Screen => MediatorMgr.g_Ins.GetBaseMediator<Release_BattleMediator>()!;

    public BattleScreenTests()
    {
        _player.Role = new Release_RoleMessageVo { roleid = 7, level = 40, camp = 1, imageId = 1 };
        Release_MapManager.g_Ins.Init();
        Battlefield.Ins.Init();
    }

    public void Dispose()
    {
        Battle.Reset();
        _rehearsal.Dispose();
        _player.Dispose();
    }

    static void Enter(int scene, EBattleState state = EBattleState.battle, EM_CityStatus status = EM_CityStatus.NationalDefense, int camp = 2)
    {
        Release_WorldData.Ins.UpdateTown([new() { cityid = Town, status = (int)status, camp = camp, star = 1, towntap = 2, guardNum = 4 }]);
        Battle.EnterBattle(scene);
        (Battle.curSceneState, Battle.curTownSelfMaxNum) = ((int)state, 5);
        Screen.ShowUIByBattleType();
    }

    static Node Find(string node) => Screen.GetCom(node)!.Go;
    static string Text(string label) => ((Release_Label)Screen.GetCom($"(Label){label}")!).Text;

    [Theory]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.NationalDefense, 2, "pb_wall_hp go_rank go_flag btn_skill btn_item go_seek_help go_leave btn_return")]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.Defense, 2, "pb_wall_hp go_flag btn_skill btn_item go_seek_help go_leave btn_return")]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.NationalDefense, 1, "pb_wall_hp btn_skill btn_item go_seek_help go_leave btn_return")]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.Invade, 1, "pb_wall_hp btn_skill btn_item go_seek_help go_leave btn_return go_alien_integral")]
    [InlineData(Town, EBattleState.wait, EM_CityStatus.Defense, 1, "pb_wall_hp go_battle_tip go_leave btn_return")]
    [InlineData(Town, EBattleState.watch, EM_CityStatus.Defense, 1, "pb_wall_hp go_battle_tip go_gather btn_return")]
    [InlineData(Arena, EBattleState.battle, EM_CityStatus.Peace, 2, "go_instance_title btn_skill go_leave btn_return")]
    [InlineData(CountryArena, EBattleState.battle, EM_CityStatus.Peace, 2,
        "pb_wall_hp btn_skill btn_item go_seek_help go_leave btn_return sp_country_arena_left_time")]
    public void A_battle_shows_what_belongs_to_its_kind_and_to_the_players_part(int scene, EBattleState state, EM_CityStatus status, int camp, string expected)
    {
        Enter(scene, state, status, camp);
        string[] blocks =
        [
            "(ProgressBar)pb_wall_hp", "(GameObject)go_instance_title", "(GameObject)go_rank", "(GameObject)go_flag", "(GameObject)go_battle_tip",
            "(Button)btn_skill", "(Button)btn_item", "(GameObject)go_seek_help", "(GameObject)go_gather", "(GameObject)go_leave", "(Button)btn_return",
            "(GameObject)go_alien_integral", "(GameObject)sp_country_arena_left_time",
        ];
        Assert.Equal(expected, string.Join(' ', blocks.Where(b => Find(b).ActiveInHierarchy).Select(static b => b[(b.IndexOf(')') + 1)..])));
        Assert.Equal(scene == Town, Find("(Button)btn_weak").ActiveInHierarchy); // his camp has hardly a town left, which helps him on either side
    }

    [Fact]
    public void Guards_leave_the_wall_one_by_one_and_a_rumour_drives_off_the_last()
    {
        Enter(Town);
        var wall = new CityWall();
        wall.InitAttribute(61, 100);
        Battle.InitWall(wall);
        var guards = Find("(GameObject)go_city_guard").Children;
        string Lit() => string.Concat(guards.Select(static g => g.GetComponentBelow<Sprite>()!.SpriteName == "icon_zd_0004_01" ? '1' : '0'));
        Assert.Equal([62, 124, 186, 248], guards.Select(static g => g.LocalPosition.X));
        Assert.Equal("1110", Lit());
        BattleFlagMgr.g_Ins.StartSY();
        Assert.Equal("1100", Lit());
        Screen.UpdateWallHp(61, 60);
        Assert.Equal("1100", Lit());
        BattleFlagMgr.g_Ins.StopSY();
        Assert.Equal("1110", Lit());
        Screen.UpdateWallHp(45, 35);
        Assert.Equal("1000", Lit());
    }

    [Fact]
    public void The_field_goes_along_with_the_hand_and_stays_where_it_is_below_a_click()
    {
        Enter(Town);
        MediatorMgr.g_Ins.GetBaseMediator("Release_ProgressMediator")!.Close();
        var (root, field, from) = (_rehearsal.Hall.Interface, Release_MapManager.g_Ins, new Vector2(100, -50));
        field.SetMapFocus(0, 0, false, null);
        var middle = MediatorMgr.g_Ins.GetBaseMediator<Release_SceneMapMediator>()!.mapCenter;
        root.PointerDown(0, from);
        Screen.Update(0.1f);
        Assert.Equal(Vector2.Zero, field.mapFocus);
        root.PointerMove(0, from + new Vector2(60, 40));
        Screen.Update(0.1f);
        Assert.Equal(middle + new Vector2(-60, 40), field.mapFocus);
        root.PointerUp(0, from + new Vector2(60, 40));
        Assert.Equal(middle + new Vector2(-60, 40), field.mapFocus);
    }

    [Fact]
    public void Until_the_realm_tells_of_the_next_battle_nothing_of_the_last_one_is_shown()
    {
        Enter(Town);
        var wall = new CityWall();
        wall.InitAttribute(61, 100);
        Battle.InitWall(wall);
        Screen.FightRoleAnger(Town, 90, 80);
        Assert.Equal("61/100", Text("lbl_wall_hp"));
        Enter(CountryArena);
        Screen.Update(0);
        Assert.Equal(("", "0"), (Text("lbl_wall_hp"), Text("lbl_skill_power")));
    }

    [Fact]
    public void A_country_wars_last_minutes_are_announced_there_and_nowhere_else()
    {
        void EnterWar(int town, int secondsLeft)
        {
            Release_WorldData.Ins.UpdateTown([new() { cityid = town, status = (int)EM_CityStatus.DecisiveBattle, camp = 2, atkCamp = 1, towntap = 2 }]);
            Battle.EnterBattle(town);
            Screen.Update(0.1f);
            Screen.countryWarBattleView.UpdateCheer(new() { sceneid = town, endTime = TimeSystemMgr.g_Ins.ServerTime.AddSeconds(secondsLeft) });
        }
        bool Announced(float seconds)
        {
            Screen.Update(seconds);
            return Find("(GameObject)go_decisive").ActiveSelf;
        }
        Release_CountryWarData.Ins.Init();
        var last = Release_CountryWarData.Ins.decisiveTime;
        EnterWar(Town, last + 10);
        Assert.False(Announced(5));
        Enter(Arena);
        Assert.False(Announced(10));
        EnterWar(Town, last + 10);
        Assert.True(Announced(15));
        EnterWar(Town + 10, last + 600);
        Assert.False(Announced(1));
    }

    [Theory]
    [InlineData(Town, 1)]
    [InlineData(Arena, 0)]
    public void Words_that_came_while_he_looked_at_the_map_are_not_shown_over_another_battle(int next, int shown)
    {
        Enter(Town);
        Screen.Close();
        Screen.ShowCutRoad();
        Enter(next);
        Assert.Equal(shown, Find("(ProgressBar)pb_wall_hp").Parent!.GetComponentsBelow<DelayDestroy>(false).Count);
    }

    [Fact]
    public void Each_lords_flag_tells_his_own_camp_where_allies_fight_side_by_side()
    {
        Enter(Town);
        string? Plant(int role, EGroupCamp side, ENationCamp camp)
        {
            Battle.AddAndUpdateFightRoleCallback(Town, new() { roleid = role, battleCamp = (int)side, camp = (int)camp, strategicsFlagLevel = 7010100 });
            return Battlefield.Ins.GetPositionPlayerFlagByRoleId(role)?.tf?.Name;
        }
        Assert.Equal("position_01_wei_self", Plant(7, EGroupCamp.attack, ENationCamp.wei));
        Assert.Equal("position_01_wu_friend", Plant(8, EGroupCamp.attack, ENationCamp.wu));
        Assert.Equal("position_01_shu_enemy", Plant(9, EGroupCamp.def, ENationCamp.shu));
    }

    [Fact]
    public void Gains_rise_one_after_the_other_for_those_who_fight()
    {
        Enter(Town);
        Battle.SetBattleSceneId(Town);
        var column = Find("(GameObject)go_wall_show_item");
        for (var i = 0; i < 3; i++) Screen.EnqueueShowItem(new() { itemId = Release_Const.ITEM_EXPLOIT, itemNum = i }, ShowItemViewType.LEFT, 0.3f);
        List<int> shown = [];
        for (var i = 0; i < 16; i++)
        {
            Screen.Update(0.1001f);
            shown.Add(column.Children.Count);
        }
        Assert.Equal([1, 1, 1, 2, 2, 2, 3, 2, 2, 2, 1, 1, 1, 0, 0, 0], shown);

        Battle.SetBattleSceneId(Town + 1);
        Screen.EnqueueShowItem(new() { itemId = Release_Const.ITEM_EXPLOIT, itemNum = 1 }, ShowItemViewType.LEFT, 0.3f);
        Screen.Update(1);
        Assert.Empty(column.Children);
    }

    [Fact]
    public void The_bar_offers_what_the_player_has_for_his_side()
    {
        foreach (var (item, count) in new Dictionary<int, int> { [1010101] = 3, [1020101] = 4, [1020102] = 5, [1020103] = 0, [1020404] = 2 })
            Release_ItemData.g_Ins.UpdateItem(new Release_ItemMessageVo { itemid = item, itemNum = count });
        string[] Offered(int camp)
        {
            Enter(Town, camp: camp);
            Screen.UpdateItem(1010101);
            return [.. Find("(ScrollPanel)spl_items").Find("offset")!.Children.Where(static c => c.ActiveSelf).Select(static c => c.Name)];
        }
        Assert.Equal(["0", "2"], Offered(2));
        Assert.Equal(["0", "8"], Offered(1));
    }

    [Theory]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.NationalDefense, 2, "破城功绩")]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.NationalDefense, 1, "封地", "守住城池", "犒赏")]
    [InlineData(Town, EBattleState.wait, EM_CityStatus.NationalDefense, 1, "排队")]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.DecisiveBattle, 2, "破城奖励")]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.DecisiveBattle, 1, "封地", "守城之功")]
    [InlineData(Town, EBattleState.battle, EM_CityStatus.Invade, 1, "名次")]
    [InlineData(CountryArena, EBattleState.battle, EM_CityStatus.Peace, 2, "本国", "奖励")]
    [InlineData(Arena, EBattleState.battle, EM_CityStatus.Peace, 2, "随时再来")]
    public void Who_thinks_of_leaving_reads_what_he_gives_up(int scene, EBattleState state, EM_CityStatus status, int camp, params string[] prices)
    {
        Release_CountryWarData.Ins.Init();
        _player.Role!.manorCityId = Town;
        Enter(scene, state, status, camp);
        Screen.LeaveBtnClick(null!);
        var question = ((Release_Label)MediatorMgr.g_Ins.GetBaseMediator<Release_PopInfoMediator>()!.GetCom("(Label)lbl_content")!).Text;
        Assert.All(prices, price => Assert.Contains(price, question));
        Assert.Equal(prices.Contains("封地"), question.Contains("封地"));
    }

    [Fact]
    public void Who_leaves_sees_how_long_it_takes_and_is_out_when_his_troops_are()
    {
        Enter(Town);
        Battle.SetBattleSceneId(Town);
        void Leave(int seconds) => Screen.FightRoleLeave(new() { sceneId = Town, leaveRoleId = 7, LeaveLastTime = seconds, timer = seconds });
        Leave(5);
        Screen.Update(0.1f);
        Assert.Equal((true, false, "5秒后撤离战场"), (Find("(GameObject)go_fast_leave").ActiveSelf, Find("(GameObject)go_leave").ActiveSelf, Text("lbl_battle_tip")));
        Leave(-1);
        Assert.Equal(Town, Battle.curSceneId);
        for (var i = 0; i < 40; i++) _player.Pass(1 / 30f);
        Assert.Equal((0, 0, false), (Battle.curSceneId, Battle.battleSceneId, Screen.IsOpen));
    }
}
