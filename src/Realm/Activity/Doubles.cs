using Game.Activity;
using Realm.Building;

namespace Realm.Activity;

/// <summary>Days on which something brings more or costs less. The feature that pays asks here by how much.</summary>
public sealed class Doubles : ActivityKind
{
    public override bool Is(ActivityType type) => type is >= ActivityType.BuildingDouble and <= ActivityType.EquipForceDiscount;
    public override IEnumerable<Goal> Goals(ActivityRow row) => [];

    /// <summary>The factor beside a subject: a building, a tier of siege rewards; 1 when nothing doubles it.</summary>
    public float For(ActivityType type, int subject) => Entry(type, subject) is { } factor ? GameUtil.FloatParse(factor) : 1;

    /// <summary>The factor for things that count by a level or by the day's attempts, where the subject takes part.</summary>
    public float For(ActivityType type, int subject, int number) =>
        Activities.Find(type) is { } row && Cells.Ints(row.param1).Contains(subject) ? Release_DBOActivityData.Step(row.param2, number) : 1;

    /// <summary>What is taken off the price of reinforcing a piece for a slot, as a share.</summary>
    public float Discount(int slot) => Entry(ActivityType.EquipForceDiscount, slot) is { } share ? GameUtil.FloatParse(share) : 0;

    string? Entry(ActivityType type, int subject) => Activities.Find(type) is { } row ? Entry(row, subject) : null;

    static string? Entry(ActivityRow row, int subject)
    {
        var place = Cells.Ints(row.param1).IndexOf(subject);
        return place < 0 ? null : row.param2.Split(';').ElementAtOrDefault(place);
    }

    // ---- what lies uncollected when such a day begins or ends is worth as much as when it was made

    public override void Begun(ActivityRow row, Run run) => PutBy(row, run.Start, static _ => 1);

    public override DateTime? SettlesAfter(ActivityRow row, Run run, DateTime settled) =>
        row.Type == ActivityType.BuildingDouble && settled < run.Stop ? run.Stop : null;

    public override void Settle(ActivityRow row, Run run, DateTime when) =>
        PutBy(row, when < Now ? when : Now, building => GameUtil.FloatParse(Entry(row, building) ?? "1"));

    void PutBy(ActivityRow row, DateTime by, Func<int, float> factorOf)
    {
        if (row.Type != ActivityType.BuildingDouble) return;
        foreach (var role in Realm.Roles.Where(static role => !role.Invented)) Get<Buildings>().PutBy(role, by, Cells.Ints(row.param1), factorOf);
    }
}
