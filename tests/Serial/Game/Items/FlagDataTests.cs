using Game.Flag;
using Game.Item;
using Game.Login;
using Game.World;
using Xunit;

public sealed class FlagDataTests : IDisposable
{
    readonly Player _player = new();

    static Release_FlagData Flags => Release_FlagData.Ins;

    public FlagDataTests()
    {
        _player.Add(new Release_ItemData(), new Release_FlagData(), new Release_WorldData());
        _player.Table("flag", "id,ui_type,Streng_type,Streng_param,Streng_up,Streng_consume,next_level", "int,int,int,string,int,string,int",
            "7010100,1,1,,0,1000002|500,7010101", "7010101,1,0,,0,,0", "7020100,2,0,,0,,0",
            "7040100,3,3,60;10;50,100,,7040101", "7040101,3,0,60;10;50,0,,0", "7050100,3,4,0;1;50,20,,7050101");
        _player.Table("commonitem", "id,nameChinese", "int,string", "1000002,银币");
        _player.Table("curconfig", "id,parameterChinese", "int,string", "8204,701;702;704", "8205,8;1;1;1;1");
        _player.Role = new Release_RoleMessageVo { coin = 500 };
    }

    public void Dispose()
    {
        EventMgr.g_Ins.CleanAllGlobal();
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    static Release_FlagVo Own(int row, int experience = 0, int today = 0, DateTime start = default)
    {
        var flag = new Release_ArmyFlagMessageVo { flagConfigId = row, levelexp = experience, dayexp = today, expStartTime = start };
        return Flags.UpdateArmyFlag(Wire.Carry(new Release_ArmyFlagPushMessageVo { flag = flag }).flag)!;
    }

    [Fact]
    public void Flags_still_to_be_won_are_listed_after_those_he_has()
    {
        Own(7050100, 20);
        Flags.InitData();
        Assert.Equal([(705, true), (702, false), (704, false)], Flags.GetSpecialFlagVoList().Select(f => (f.flagId, f.isOpen)));
        Assert.Equal((705, 70501), (Flags.curSelectFlagVo!.flagId, Flags.curStateId)); // the one that is ready
        var tiger = Flags.GetFlagVo(704);
        Assert.Same(tiger, Own(7040100));
        Assert.True(tiger!.isOpen);
    }

    [Theory]
    [InlineData(7010100, 0, 500, true)]
    [InlineData(7010100, 0, 499, false)]
    [InlineData(7010101, 0, 500, false)] // as high as it can be
    [InlineData(7020100, 0, 500, false)]
    [InlineData(7040100, 99, 0, false)]
    [InlineData(7040100, 100, 0, true)]
    [InlineData(7040101, 100, 0, false)]
    public void A_flag_is_ready_when_its_next_step_is_paid_for(int row, int experience, int silver, bool ready)
    {
        _player.Role!.coin = silver;
        Assert.Equal(ready, Flags.IsReady(Own(row, experience)));
    }

    [Fact]
    public void Time_online_counts_interval_by_interval_up_to_the_days_cap()
    {
        var start = new DateTime(2026, 12, 20, 9, 0, 0);
        TimeSystemMgr.g_Ins.SetServerTime(start.AddSeconds(150));
        var (flag, told) = (Own(7040100, 85, 35, start), new List<int>());
        Flags.UpdateTabRedPointDelegate = _ => told.Add(flag.LevelExp);
        for (var second = 0; second < 4; second++) Flags.UpdateInlineProgressData();
        Assert.Equal((50, 100, start.AddSeconds(120)), (flag.DayExp, flag.LevelExp, flag.messageVo.expStartTime));
        Assert.Equal([100], told);
    }
}
