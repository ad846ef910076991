public static partial class GameUtil
{
    /// <summary>Sign, days, hours of the day, minutes and seconds of a count of seconds.</summary>
    static (string Sign, long Days, long Hours, long Minutes, long Seconds) Split(int second)
    {
        var s = Math.Abs((long)second);
        return (second < 0 ? "-" : "", s / 86400, s / 3600 % 24, s / 60 % 60, s % 60);
    }

    /// <summary>27:46:40</summary>
    public static string GetTimeString(int second) => Split(second) is var (sign, d, h, m, s) ? $"{sign}{d * 24 + h:d2}:{m:d2}:{s:d2}" : "";

    public static string GetTimeStringWithDay(int second) =>
        Split(second) is var (sign, d, h, m, s) ? $"{sign}{d:d2}{Text(6)}{h:d2}:{m:d2}:{s:d2}" : "";

    public static string GetTimeStringFilterHour(int second) => Split(second) is var (sign, _, _, m, s) ? $"{sign}{m:d2}:{s:d2}" : "";
    public static string GetTimeStringFilterHourMin(int second) => Split(second) is var (sign, _, _, _, s) ? $"{sign}{s:d2}" : "";

    public static string GetTimeStringWithChinese(int second, int id) =>
        Split(second) is var (sign, d, h, m, s) ? Text(id, $"{sign}{d * 24 + h:d2}", $"{m:d2}", $"{s:d2}") : "";

    public static string GetTimeStringChinese(int second)
    {
        var (sign, d, h, m, s) = Split(second);
        return sign + Text(611, d) + Text(612, h)
            + Text(613, m) + Text(614, s);
    }

    public static string GetReadDateString(DateTime dateTime) =>
        Text(615, dateTime.Year, dateTime.Month, dateTime.Day) + GetHMSDateString(dateTime);

    public static string GetHMSDateString(DateTime dateTime) => $"{dateTime:HH:mm:ss}";
    public static string GetHMSDateString(TimeSpan timeSpan) => $"{timeSpan.Hours:d2}:{timeSpan.Minutes:d2}:{timeSpan.Seconds:d2}";

    /// <summary>Reads yyyyMMddHHmmss as a moment in UTC.</summary>
    public static DateTime TransStringToDateTimeSecond(string text)
    {
        if (text == "0") return DateTime.MinValue;
        int Part(int start, int length = 2) => IntParse(text.Substring(start, length));
        return new DateTime(Part(0, 4), Part(4), Part(6), Part(8), Part(10), Part(12), DateTimeKind.Utc);
    }
}
