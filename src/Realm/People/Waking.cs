namespace Realm.People;

/// <summary>When the invented people play: two or three times a day, a third of them at most hours, and few at night.</summary>
static class Waking
{
    const double DayLong = 16, Played = 1 / 3.0;
    /// <summary>One in so many turns night into day.</summary>
    const int Owls = 8;

    public static bool IsAwake(long person, DateTime at)
    {
        var day = at.AddHours(person % Owls == 0 ? -15 : -6 - person % 5 / 2.0);
        var times = 2 + (int)(person % 2);
        var part = DayLong / times;
        var (time, into) = ((int)(day.TimeOfDay.TotalHours / part), day.TimeOfDay.TotalHours % part);
        if (time >= times) return false;
        var begins = (person * 7919 + day.DayOfYear * 613 + time * 389) % 1009 / 1009.0 * part * (1 - Played);
        return into >= begins && into < begins + part * Played;
    }

    /// <summary>The nearest moment at which he is awake, looked for in steps of so many minutes.</summary>
    public static DateTime Nearest(long person, DateTime from, int step)
    {
        while (!IsAwake(person, from)) from = from.AddMinutes(step);
        return from;
    }
}
