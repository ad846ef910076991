using Engine;
using Game.Tool;
using Xunit;

public sealed class TimeSystemTests : IDisposable
{
    readonly Player _player = new();
    public void Dispose() => _player.Dispose();

    [Fact]
    public void The_servers_time_runs_on_between_replies()
    {
        var time = TimeSystemMgr.g_Ins;
        time.SetServerTime(new(2030, 1, 1));
        _player.Pass(90.5);
        time.SetServerTime(DateTime.MinValue); // a reply without a time
        Assert.Equal(new DateTime(2030, 1, 1, 0, 1, 30, 500), time.ServerTime);
        Assert.Equal(30, TimeHelper.TimestampToSec(new DateTimeOffset(2030, 1, 1, 0, 2, 0, 500, TimeSpan.FromHours(8)).ToUnixTimeMilliseconds(), true));
        Assert.Equal(1_893_427_200, TimeHelper.ConvertDateTimeToTimestamp(new(2030, 1, 1)));
    }

    [Theory]
    [InlineData(1, 13)]
    [InlineData(7, 14)]
    public void Timestamps_tell_the_hour_that_the_clock_shows_in_winter_and_in_summer(int month, int hour)
    {
        static TimeZoneInfo.TransitionTime On(int month) => TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 2, 0, 0), month, 28);
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1), On(3), On(10));
        var here = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(1), "here", "here", "summer", [summer]);
        FrameClock.Current = new(new ManualClock(DateTimeOffset.UnixEpoch, here));
        var noon = new DateTimeOffset(2030, month, 5, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        Assert.Equal(new DateTime(2030, month, 5, hour, 0, 0), TimeHelper.TicksToDateTime(noon, false));
        Assert.Equal(noon, TimeHelper.ConvertDateTimeToTimestamp(new(2030, month, 5, hour, 0, 0)));
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(12, 1)] // 1 January: an earlier day of a later month and year
    public void A_new_local_date_begins_a_new_day_once(int days, int changes)
    {
        var settings = Release_LocalDataMgr.g_Ins;
        var seen = 0;
        TimeSystemMgr.g_Ins.Init();
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += () => seen++;
        for (var i = 0; i < 3; i++) _player.Pass(5);
        Assert.Equal(0, seen); // nobody plays
        _player.Role = new() { roleid = 1, serverId = 1 };
        settings.SetCurData();
        settings.SetOtherConsumeMute(true);
        _player.Time.SetDate(_player.Time.GetUtcNow().AddDays(days));
        for (var i = 0; i < 3; i++) _player.Pass(5);
        Assert.Equal((changes, changes == 0), (seen, settings.GetOtherConsumeMute()));
    }
}
