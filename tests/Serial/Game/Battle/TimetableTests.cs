using Game.Building;
using Game.LimitPlay;
using Game.Login;
using Game.World;
using Xunit;

/// <summary>When the plays of fixed hours run and open.</summary>
public sealed class TimetableTests : IDisposable
{
    readonly Player _player = new();

    public TimetableTests()
    {
        Release_ConfigManager.g_Ins.Reset();
        _player.Table("limitplay",
            "id,nameChinese,describChinese,limit,opentime,continuetime,rewardpreview,smallicon,icon,pic",
            "int,string,string,int,string,int,string,string,string,string",
            "1,war,,0,3|12;3|20,60,1,,,", "2,events,,2,3|0,1440,1,,,", "3,aliens,,0,3|21;7|8,40,1,,,", "5,none,,3,,40,1,,,");
        _player.Table("curconfig", "id,parameterChinese", "int,string", "8602,1440", "8605,10", "8607,1");
        _player.Add(new Release_WorldData(), new Release_BuildingData(), new Game.AlienInvasion.Release_AlienInvasionData(), new Release_LimitPlayData());
        _player.Role = new Release_RoleMessageVo { roleid = 7, level = 40, camp = 1 };
        BCountryWarMgr.Ins.SetCountryWarEndTime(-1);
        Release_LimitPlayData.Ins.Init();
    }

    public void Dispose()
    {
        BCountryWarMgr.Ins.SetCountryWarEndTime(-1);
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    static LimitPlayVo Play(int id) => Release_LimitPlayData.Ins.GetLimitPlayVoList().Find(p => p.id == id)!;

    [Theory]
    [InlineData("2026-06-03 11:30", 12, true, true)] // a Wednesday
    [InlineData("2026-06-03 12:30", 20, false, true)]
    [InlineData("2026-06-03 19:10", 20, true, true)]
    [InlineData("2026-06-03 20:05", -1, false, false)]
    [InlineData("2026-06-04 11:30", -1, false, false)]
    public void A_play_knows_its_next_hour_of_the_day(string now, int next, bool soon, bool opens)
    {
        TimeSystemMgr.g_Ins.SetServerTime(DateTime.Parse(now));
        Assert.Equal((next, soon, opens), (Play(1).GetNextOpenTime(), Play(1).IsWithinAnHour(), Play(1).HasNextOpenTime()));
    }

    [Fact]
    public void Sunday_is_the_seventh_day()
    {
        TimeSystemMgr.g_Ins.SetServerTime(new(2026, 6, 7, 7, 30, 0));
        Assert.Equal(8, Play(3).GetNextOpenTime());
    }

    [Fact]
    public void What_runs_comes_first_and_then_what_opens_next()
    {
        TimeSystemMgr.g_Ins.SetServerTime(new(2026, 6, 3, 19, 30, 0));
        string Shown() => string.Join(' ', Release_LimitPlayData.Ins.GetLimitPlayVoList().Select(static p => $"{p.id}{p.GetLimitPlayTaskState()}"));
        Assert.Equal("5None 1NotOpened 3NotOpened 2Ended", Shown());
        Assert.Equal([1], Release_LimitPlayData.Ins.GetLimitPlayVoListToSmall().Select(static p => p.id));

        BCountryWarMgr.Ins.SetCountryWarEndTime(60);
        Game.AlienInvasion.Release_AlienInvasionData.Ins.UpdateAlienInvasionOpenTime(new(2026, 6, 3, 19, 0, 0));
        Assert.Equal("5None 1Continuing 3Continuing 2Ended", Shown());
        Assert.Equal(600, Play(3).GetPlayLeftTime(3));
        Assert.Equal(1, Release_LimitPlayData.Ins.GetFirstOpenLimitPlayVo()!.id);

        Release_BuildingData.Ins.UpdateBuildEventGlobalParas(Wire.Carry(new Release_BuildEventInfo { disposeEventCount = 10 }));
        Assert.Equal(eLimitPlayState.Finished, Play(2).GetLimitPlayTaskState());
    }
}
