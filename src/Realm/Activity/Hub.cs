using Game.Activity;

namespace Realm.Activity;

/// <summary>Pictures of what is worth a look today, each with the hours of its activity. They are known for weeks ahead, so nothing has to be told.</summary>
public sealed class Hub : ActivityKind
{
    const int FirstTab = 4102, Ahead = 14;

    public sealed class Sign { public bool Covered; }

    public override bool Is(ActivityType type) => type == ActivityType.Advertisement;
    public override bool IsInside => true;
    public override IEnumerable<Goal> Goals(ActivityRow row) => [];

    public override Run? For(Role role, Run run) => Realm.Store.Get<Sign>(0).Covered ? null : run;

    [Operator("hub", "on or off: the pictures that greet who comes in")]
    void Cover(string state) => Realm.Store.Get<Sign>(0).Covered = state == "off";

    /// <summary>A picture for what is still there for the player, for as long as he has it.</summary>
    protected override IEnumerable<Release_Act_insideMessageVo> Tabs(Role role, ActivityRow hub)
    {
        var runs = Activities.Running.Concat(Calendar.Ins.Between(Now, Now.AddDays(Ahead))).Distinct().ToList();
        foreach (var (place, row) in Calendar.Ins.Rows.Where(static row => row.picture != "").Index())
        {
            if (runs.Find(run => run.Id == row.id) is not { } run || Activities.KindOf(row.Type).For(role, run) is not { } own) continue;
            yield return new()
            {
                id = FirstTab + place, nameChinese = row.nameChinese, textChinese = $"{row.picture};{row.id}",
                details1 = Seconds(own.Start), details2 = Seconds(own.Stop),
            };
        }
    }

    static string Seconds(DateTime time) => $"{(long)Math.Clamp((time - TimeSystemMgr.DateStart).TotalSeconds, 0, int.MaxValue)}";
}
