using Game.Guide;
using Game.Login;
using Game.ThreeKindomsWar;
using Xunit;

/// <summary>Where a new player goes on after a break, and what ends a step that only a look at the game can end.</summary>
public sealed class TutorialTests : IDisposable
{
    readonly Player _player = new();

    static Release_GuideMgr Guide => Release_GuideMgr.Ins;

    public TutorialTests()
    {
        _player.Add(new Release_ThreeKindomsWarData());
        Guide.Reset();
    }

    void Steps(params string[] rows) =>
        _player.Table("guide", ["id,nextid,restartStep,finish,type,details1", "int,int,int,int,string,string", .. rows]);

    public void Dispose()
    {
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    [Theory]
    [InlineData(0, 2001000)]        // nobody has begun
    [InlineData(1, 2)]              // done: the next
    [InlineData(2, 1)]              // done, but what it did is gone
    [InlineData(3, 3)]              // only the game shows whether it is done
    [InlineData(9999999, 9999999)]
    public void A_player_goes_on_where_he_was(int saved, int step)
    {
        Steps("1,2,0,1,Camp_Select,", "2,3,1,1,Battle_Dispatch,", "3,4,0,1,Building_SpeedUp,");
        _player.Role = new Release_RoleMessageVo { step = saved };
        Guide.Init();
        Assert.Equal(step, Guide.CurGuideStep);
        Assert.Equal(saved == 9999999, Guide.isGuideComplete);
    }

    [Theory]
    [InlineData("Check_Three_Success", "701102", 701101, 0, false)]
    [InlineData("Check_Three_Success", "701102", 701102, 0, true)]
    [InlineData("Check_Arena_Success", "501002", 0, 501001, false)]
    [InlineData("Check_Arena_Success", "501002", 0, 501003, true)]
    [InlineData("Check_Upgrade", "5", 0, 0, true)]
    [InlineData("Check_Upgrade", "6", 0, 0, false)]
    public void A_look_at_the_game_ends_a_step(string type, string wanted, int campaign, int challenge, bool done)
    {
        Steps($"1,2,0,0,{type},{wanted}");
        _player.Role = new Release_RoleMessageVo { step = 1, level = 5, lastUnlockMainTaskId = challenge };
        Release_ThreeKindomsWarData.Ins.curLastUnlockDupWarInfoVo.lastUnlockMainTaskId1 = campaign;
        Guide.CurGuideStep = 1;
        Assert.Equal(done, Guide.CheckStepComplete());
    }
}
