namespace Game.Tool;

/// <summary>Between timestamps since 1970 in UTC, local times, and countdowns from the server's time.</summary>
public static class TimeHelper
{
    /// <summary>The beginning of 1970 in UTC, as this device's clock would have shown it.</summary>
    public static DateTime TIMESTAMP_START_TIME => ToLocal(DateTime.UnixEpoch);

    static TimeSpan Zone(DateTime time) => FrameClock.Current.Source.LocalTimeZone.GetUtcOffset(time);

    /// <summary>What this device's clock shows at a time in UTC, in summer as in winter.</summary>
    public static DateTime ToLocal(DateTime utc) => DateTime.SpecifyKind(utc + Zone(utc), DateTimeKind.Local);

    /// <summary>How long after the beginning of 1970 in UTC this device's clock shows a time.</summary>
    public static TimeSpan Since1970(DateTime time) =>
        time - DateTime.UnixEpoch - (time.Kind == DateTimeKind.Utc ? TimeSpan.Zero : Zone(DateTime.SpecifyKind(time, DateTimeKind.Unspecified)));

    /// <summary>Minutes and seconds, before them the hours unless they are 0. Whole days are dropped.</summary>
    public static string GetTimeByMinutes(int pSecond)
    {
        static string Two(int part) => part is >= 0 and < 10 ? "0" + part : part.ToString();
        var (hours, minutes, seconds) = (pSecond % 86400 / 3600, pSecond % 3600 / 60, pSecond % 60);
        return (hours == 0 ? "" : Two(hours) + ":") + Two(minutes) + ":" + Two(seconds);
    }

    /// <param name="pBoo">Whether the time counts milliseconds instead of seconds.</param>
    public static DateTime TicksToDateTime(long pTime, bool pBoo) =>
        ToLocal(DateTime.UnixEpoch.AddTicks(pTime * (pBoo ? TimeSpan.TicksPerMillisecond : TimeSpan.TicksPerSecond)));

    public static int TimestampToSec(long pTime, bool pBoo) => (int)(TicksToDateTime(pTime, pBoo) - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds;
    public static string TimestampToTimeStr(long pTime, bool pBoo) => GetTimeByMinutes(Math.Max(TimestampToSec(pTime, pBoo), 0));

    /// <summary>By how many milliseconds this device is ahead of the server.</summary>
    public static long GetTimestamp()
    {
        var now = FrameClock.Current.LocalNow;
        Log.Info(now.ToString());
        return (long)(now - TimeSystemMgr.g_Ins.ServerTime).TotalMilliseconds;
    }

    public static long ConvertDateTimeToTimestamp(DateTime convertDateTime) => (long)Since1970(convertDateTime).TotalSeconds;
}
