using Game.Assistant;
using Game.Else;
using Game.General;
using Game.Home;
using Game.Login;
using Game.Strategics;
using Xunit;

public sealed class MainScreenTests : IDisposable
{
    readonly Player _player = new();

    public void Dispose()
    {
        EventMgr.g_Ins.CleanAllGlobal();
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    [Fact]
    public void A_screen_opened_again_and_again_hears_each_event_once()
    {
        var heard = 0;
        var listeners = new Listeners((EventID.E_UPDATE_ITEM, _ => heard++));
        for (var i = 0; i < 20; i++) listeners.Listen(true);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ITEM);
        Assert.Equal(1, heard);
        listeners.Listen(false);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ITEM);
        Assert.Equal(1, heard);
    }

    [Theory]
    [InlineData(27, 30, 0)]
    [InlineData(26, 30, 10)]
    [InlineData(20, 30, 70)]
    [InlineData(10, 22, 90)]
    [InlineData(10, 23, 100)]
    public void Who_lags_behind_the_world_earns_more(int level, int world, int percent) =>
        Assert.Equal(percent, new Release_RoleMessageVo { level = level, worldLevel = world }.WorldLevelBonus);

    [Fact]
    public void Advice_goes_on_to_the_next_goal_once_one_is_reached()
    {
        _player.Add(new Release_GeneralData(), new Release_StrategicsData(), new Release_PlayerInfoData());
        _player.Table("curconfig", "id,parameterChinese", "int,string", "901,3");
        _player.Table("leader", "id,quality,advancedLevel", "int,int,int", "10100,3,5", "10200,5,5", "10300,6,1", "10400,4,9", "10500,6,9");
        _player.Table("fighting", "id,type,level,denominator,parameter1,follow", "int,int,int,int,int,int",
            "101,1,1,10,0,102", "102,1,13,20,0,0", "201,2,4,5,3,202", "202,2,14,5,5,203", "203,2,24,5,6,0", "701,7,18,5,40,0");
        var generals = Release_GeneralData.Ins;
        generals.teamMessageVo = new() { generalTypes = [101, 102, 103, 104, 105] };
        foreach (var type in generals.GetTeam())
            generals.UpdateGeneral(new Release_GeneralMessageVo { type = type, leaderId = type * 100, isExist = true, loyal = 50 }, false);
        Release_PlayerInfoData.Ins.InitDicDateFromConfig();

        static (int, int)? Advise(BattleAddItemType type, int level) =>
            Release_PlayerInfoData.Ins.Advise(type, level) is var (row, reached) ? (row.id, reached) : null;
        Assert.Equal((102, 15), Advise(BattleAddItemType.MainManUpLevel, 15));
        Assert.Equal((202, 3), Advise(BattleAddItemType.GeneralRecruit, 1));
        Assert.Equal((701, 2), Advise(BattleAddItemType.GeneralFaith, 20)); // the third isn't bound by loyalty yet
        Assert.Null(Advise(BattleAddItemType.Gem, 20));
    }

    [Fact]
    public void The_adviser_says_nothing_twice_before_he_has_said_it_all()
    {
        _player.Add(new Release_AssistantBubbleData());
        _player.Table("tips", "id,textChinese", "int,string", "116,a|b|c|d|e|f");
        var (row, said) = (new MenuBottomView(), new List<string>());
        for (var i = 0; i < 12; i++)
        {
            row.StartShowAssistantTips();
            said.Add(Release_AssistantBubbleData.Ins.bubbleList[^1]);
        }
        Assert.All(said.Chunk(6), static round => Assert.Equal(6, round.Distinct().Count()));
    }
}
