using Game.Activity;

namespace Realm.Activity;

/// <summary>An activity of the calendar: when it runs, how it looks, what it asks for and gives. Its lists have an entry for each task.</summary>
public sealed class ActivityRow : Release_BaseConfigVo
{
    public int kind, uiType, length, priority;
    /// <summary>"3|8": in the third of every eight weeks, "1|0" in the first of a month; several separated by ";". Empty for every week.</summary>
    public string turn = "";
    /// <summary>The weekdays on which it begins, Monday being 1. Empty for what always runs.</summary>
    public string days = "";
    public string nameChinese = "", describe = "", picture = "";
    public string requirement = "", param1 = "", param2 = "";
    /// <summary>Several things for one task are joined by "|".</summary>
    public string reward = "", number = "";
    /// <summary>What an offer costs, "1000001|50", how often it may be had, and what is taken off, in tenths.</summary>
    public string price = "", limit = "", discount = "";

    public ActivityType Type => (ActivityType)kind;
    public bool IsAlways => days == "";
}

/// <summary>A tab of an in-game activity, as its record carries it, with the prices of what it offers.</summary>
public sealed class TabRow : Release_BaseConfigVo
{
    public int activity;
    public string nameChinese = "", textChinese = "", details1 = "", details2 = "", reward = "", number = "", extra_id = "", extra_probability = "";
    public string price = "", limit = "";
}

/// <summary>A gift bag of an activity, for gold or, with a product of its own, for money.</summary>
public sealed class BagRow : Release_BaseConfigVo
{
    public int activity;
    public string nameChinese = "", textChinese = "";
    /// <summary>Minutes: after how many it is on sale, and for how many.</summary>
    public int opens, lasts;
    public int limit, level, worth;
    public int gold, product;
    public string reward = "", number = "";

    public IEnumerable<(int Id, int Count)> Awards => Cells.Ints(reward).Zip(Cells.Ints(number));
}

/// <summary>A time for which an activity runs.</summary>
public sealed record Run(int Id, DateTime Start, DateTime Stop)
{
    public bool At(DateTime time) => Start <= time && time < Stop;
}

/// <summary>The realm's own tables of activities. What runs follows from the date alone.</summary>
public sealed class Calendar
{
    /// <summary>A Monday, from which the weeks are counted.</summary>
    static readonly DateTime s_first = new(2024, 1, 1), s_never = new(2099, 1, 1);

    public static readonly Calendar Ins = new();

    public readonly List<ActivityRow> Rows = OwnTable.Read<ActivityRow>("activities");
    public readonly List<TabRow> Tabs = OwnTable.Read<TabRow>("activity_tabs");

    public readonly List<BagRow> Bags = OwnTable.Read<BagRow>("gift_bags");

    public ActivityRow? Find(int id) => Rows.Find(row => row.id == id);

    /// <summary>The times that have begun or begin between two dates.</summary>
    public IEnumerable<Run> Between(DateTime from, DateTime to)
    {
        foreach (var row in Rows)
        {
            if (row.IsAlways)
            {
                yield return new(row.id, s_first, s_never);
                continue;
            }
            var days = Cells.Ints(row.days);
            for (var day = from.Date.AddDays(-row.length); day <= to; day = day.AddDays(1))
            {
                if (!days.Contains(((int)day.DayOfWeek + 6) % 7 + 1) || !IsTurn(row.turn, day)) continue;
                var run = new Run(row.id, day, day.AddDays(row.length));
                if (run.Stop > from) yield return run;
            }
        }
    }

    static bool IsTurn(string turn, DateTime day)
    {
        var (weekOfMonth, week) = ((day.Day - 1) / 7, (day - s_first).Days / 7);
        return turn == "" || Cells.Amounts(turn).Any(entry => entry.id - 1 == (entry.count == 0 ? weekOfMonth : week % entry.count));
    }

    /// <summary>What runs at a time.</summary>
    public IEnumerable<Run> At(DateTime time) => Between(time, time);
}
