using Game.Activity;
using Game.Item;
using Realm.Item;

namespace Realm.Activity;

/// <summary>What a game or shop costs and gives players of ten levels, or a tab of the flags: a row as the activity's record carries it.</summary>
public sealed class FestivalRow : Release_BaseConfigVo
{
    public int activity, help;
    public string level = "", nameChinese = "", textChinese = "", details1 = "", details2 = "", probability = "", reward = "", number = "";
    public string extra_probability = "", extra_id = "", extra_number = "", cost1 = "", cost2 = "", cost3 = "", limit = "", limit_det = "";

    static readonly List<FestivalRow> s_rows = OwnTable.Read<FestivalRow>("festivals");

    public static IEnumerable<FestivalRow> Of(int activity) => s_rows.Where(row => row.activity == activity);

    public Release_Act_insideMessageVo Record => new()
    {
        id = id, help = help, level = level, nameChinese = nameChinese, textChinese = textChinese, details1 = details1, details2 = details2,
        probability = probability, reward = reward, number = number,
        extra_probability = extra_probability, extra_id = extra_id, extra_number = extra_number,
        cost1 = cost1, cost2 = cost2, cost3 = cost3, limit = limit, limit_det = limit_det,
    };
}

/// <summary>How a player stands with a game or shop.</summary>
public sealed class Feast
{
    /// <summary>What he has done towards the next free thing, and how many of those he has had.</summary>
    public int Done, Earned;
    /// <summary>Whose turn it is where free things take turns.</summary>
    public int Turn;
    /// <summary>By task: what he may still have for nothing, and how often he has paid, which makes the next one dearer.</summary>
    public Dictionary<int, int> Free = [], Paid = [];
    /// <summary>Where his wheel has stopped.</summary>
    public int Slot;
    /// <summary>How far the gifts that wait for him have been raised.</summary>
    public List<int> Gifts = [];

    public int PaidFor(int task) => Paid.GetValueOrDefault(task);
    public void Pay(int task) => Paid[task] = PaidFor(task) + 1;
}

/// <summary>
/// A game or a shop that is open for a few days. Its row for the player's level says what everything costs and gives, and for which deeds there is
/// something free; the first task counts those. What the row is to do with it, each kind says for itself.
/// </summary>
public abstract class Festival(ActivityType type, int openLevelRow) : ActivityKind
{
    /// <summary>The first task, which stands for the whole.</summary>
    protected const int Whole = 0;

    public override bool Is(ActivityType other) => other == type;
    public override bool IsInside => true;
    public override IEnumerable<Goal> Goals(ActivityRow row) => [];
    protected override IEnumerable<Release_Act_insideMessageVo> Tabs(Role role, ActivityRow row) => FestivalRow.Of(row.id).Select(static tier => tier.Record);

    /// <summary>What counts begins anew at midnight, otherwise with each run.</summary>
    protected virtual bool IsDaily => true;

    protected Feast FeastOf(Role role, Run run) => Activities.PartOf(role, run).Feast ??= new();

    protected int TierOf(Role role) => (int)MathF.Ceiling(role.Level / Realm.Constants.GetCurConfigValue(Release_InsActivityInfoMessageVo.TierWidth));

    /// <summary>What holds for the player's level; refuses who has not come so far.</summary>
    protected Release_Act_insideMessageVo RowFor(Role role, Run run) => FindRow(role, run) ?? throw new Refused(Codes.LevelTooLow);

    protected Release_Act_insideMessageVo? FindRow(Role role, Run run) => role.Level < Realm.Constants.GetCurConfigValue(openLevelRow) ? null
        : FestivalRow.Of(run.Id).FirstOrDefault(row => Cells.Ints(row.level).Contains(TierOf(role)))?.Record;

    /// <summary>The run of this kind that an own request names.</summary>
    protected (Run Run, Release_Act_insideMessageVo Row, Feast Feast) Visited(Role role, int activity)
    {
        var (run, kind) = Activities.Taken(role, activity);
        Refused.If(kind != this, Codes.BadRequest);
        return (run, RowFor(role, run), FeastOf(role, run));
    }

    // ---- free things

    /// <summary>"k|n|m": for every m of a deed one thing is free, n at most. The number k stands for the deed.</summary>
    static bool Counts(int k, Deed deed, long subject) => k switch
    {
        1 => deed == Deed.AffairDone,
        2 => deed is Deed.SiegeJoined or Deed.DefenceJoined,
        3 => deed == Deed.Spent && subject == Resources.Silver,
        4 => deed == Deed.StrategyRaised,
        5 => deed is Deed.InstanceWon or Deed.CampaignWon or Deed.ChallengeWon,
        _ => false,
    };

    public override void Did(Role role, Deed deed, long subject, long count)
    {
        if (Current is not { } run || FindRow(role, run) is not { } row) return;
        if (Cells.Ints(row.limit, '|') is not [var counted, var most, > 0 and var each] || !Counts(counted, deed, subject)) return;
        var feast = FeastOf(role, run);
        if (feast.Earned >= most) return;
        feast.Done = (int)Math.Min(int.MaxValue, feast.Done + count);
        List<Release_TaskMessageVo> changed = [];
        for (; feast.Done >= each && feast.Earned < most; feast.Done -= each)
        {
            feast.Earned++;
            if (Earn(role, run, row, feast) is { } task) changed.Add(task);
        }
        if (feast.Earned >= most) feast.Done = 0;
        Activities.Report(role, run, [First(feast), .. changed]);
    }

    /// <summary>He has earned a free thing; says which task that changed.</summary>
    protected abstract Release_TaskMessageVo? Earn(Role role, Run run, Release_Act_insideMessageVo row, Feast feast);

    protected virtual Release_TaskMessageVo First(Feast feast) => new() { taskId = Whole, progress = feast.Done, receiveProgress = feast.Earned };

    public override void NewDay(Role role)
    {
        if (!IsDaily || role.Invented || Current is not { } run) return;
        var feast = FeastOf(role, run);
        (feast.Done, feast.Earned) = (0, 0);
        feast.Paid.Clear();
        Activities.Report(role, run, Tasks(role, run));
    }

    // ---- what is given

    /// <summary>A place in a list of weights. The last is the luckiest.</summary>
    protected int Draw(string weights)
    {
        var all = Cells.Ints(weights);
        var roll = Realm.Roll() * all.Sum();
        var place = all.Count - 1;
        for (; place > 0 && roll >= all[place]; place--) roll -= all[place];
        return place;
    }

    /// <summary>One thing of a list such as "1|2|3", with its count.</summary>
    protected (int Id, int Count) Draw(string ids, string counts)
    {
        var (things, numbers) = (Cells.Ints(ids, '|'), Cells.Ints(counts, '|'));
        var place = Realm.Random.Next(things.Count);
        return (things[place], numbers[place]);
    }

    /// <summary>The n-th entry of lists for several tasks.</summary>
    protected static string At(string list, int place) => list.Split(';').ElementAtOrDefault(place) ?? "";

    /// <summary>Gives things one by one, as the player is to see each of them, also equal ones.</summary>
    protected static List<Release_ShowItemMessageVo> Hand(Role role, IEnumerable<(int Id, int Count)> gifts)
    {
        List<Release_ShowItemMessageVo> shown = [];
        foreach (var (id, count) in gifts) shown.AddRange(role.Reward([(id, count)]));
        return shown;
    }

    protected bool IsLucky(string percent) => Realm.Chance(GameUtil.FloatParse(percent) / 100);
}
