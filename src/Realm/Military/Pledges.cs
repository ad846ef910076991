using Game.Login;
using Game.Military;
using Realm.Email;

namespace Realm.Military;

/// <summary>What a lord pledges for the day and for the week, in three steps each. A running goal stays as it was pledged.</summary>
public sealed class Pledges : Feature
{
    const int BandWidth = 8904, OpenLevel = 8905, Daily = 1, Weekly = 2, Steps = 3, AfterMidnight = 12;

    public sealed class Sworn { public List<Release_MilitaryPledgeTaskMessageVo> All = []; }
    sealed record Renewed;

    static List<Release_MilitaryPledgeTaskMessageVo> Of(Role role) => role.State<Sworn>().All;

    Release_MilitaryPledgeLevelConfigVo? Step(Role role, int pledge, int step)
    {
        var band = (int)MathF.Ceiling(role.Level / Realm.Constants.GetCurConfigValue(BandWidth));
        return Realm.Tables.Get<Release_MilitaryPledgeLevelConfigVo>(pledge * 100000 + band * 100 + step);
    }

    bool IsOpen(Role role) => role.Level >= Realm.Constants.GetCurConfigValue(OpenLevel);

    void Renew(Role role, int type)
    {
        Of(role).RemoveAll(p => Realm.Tables.Get<Release_MilitaryPledgeConfigVo>(p.id) is not { } row || row.type == type);
        foreach (var row in (Realm.Tables.GetList<Release_MilitaryPledgeConfigVo>() ?? []).Where(row => row.type == type))
            if (Step(role, row.id, 1) is { } first) Of(role).Add(new() { id = row.id, order = 1, requireProgress = first.require });
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        if (IsOpen(role) && Of(role).Count == 0) Begin(role);
        snapshot.militaryPledgeTasks = Of(role);
    }

    void Begin(Role role)
    {
        Renew(role, Daily);
        Renew(role, Weekly);
    }

    public override void Rose(Role role, int from)
    {
        if (!IsOpen(role) || Of(role).Count > 0) return;
        Begin(role);
        TellAll(role, new());
    }

    public override void NewDay(Role role) => Renew(role, Daily, role.Invented);
    public override void NewWeek(Role role) => Renew(role, Weekly, role.Invented);

    /// <summary>The client forgets at its own midnight what came before, so it hears a little later.</summary>
    void Renew(Role role, int type, bool invented)
    {
        if (invented || !IsOpen(role)) return;
        Renew(role, type);
        role.At(Now.AddSeconds(AfterMidnight), new Renewed());
    }

    [Timer]
    void TellAll(Role role, Renewed _)
    {
        foreach (var pledge in Of(role)) Tell(role, pledge);
    }

    static void Tell(Role role, Release_MilitaryPledgeTaskMessageVo pledge) =>
        role.Push(new Release_PushMilityPledgeTaskMessageVo { militaryPledgeMessageVo = pledge });

    static ReadOnlySpan<int> Counting(Deed deed) => deed switch
    {
        Deed.DefendersFelled or Deed.AttackersFelled => [1, 5],
        Deed.SiegeJoined => [2],
        Deed.DefenceJoined => [3],
        Deed.WallDamaged => [4],
        Deed.TownTaken => [6],
        Deed.GeneralsFelled => [7],
        Deed.SiegeWon or Deed.DefenceHeld => [8],
        _ => [],
    };

    public override void Did(Role role, Deed deed, long subject, long count)
    {
        foreach (var id in Counting(deed)) Advance(role, id, count);
    }

    static void Advance(Role role, int id, long count)
    {
        if (Of(role).Find(p => p.id == id && !p.state) is not { } pledge) return;
        pledge.progress = (int)Math.Min(int.MaxValue, pledge.progress + count);
        Tell(role, pledge);
    }

    static bool Waits(Release_MilitaryPledgeTaskMessageVo pledge) => !pledge.state && pledge.progress >= pledge.requireProgress;

    /// <summary>Goes on to the pledge's next step, and says what the one that is reached brings.</summary>
    List<(int, int)> Fulfil(Role role, Release_MilitaryPledgeTaskMessageVo pledge)
    {
        List<(int, int)> awards = [.. Step(role, pledge.id, pledge.order)?.awards.Select(static award => (award.Key, award.Value)) ?? []];
        if (pledge.order < Steps && Step(role, pledge.id, pledge.order + 1) is { } next)
            (pledge.order, pledge.requireProgress) = (pledge.order + 1, next.require);
        else
        {
            pledge.state = true;
            role.Did(Deed.PledgeFulfilled, pledge.id);
        }
        return awards;
    }

    public override void DayOver(Role role, bool weekOver)
    {
        List<(int, int)> left = [];
        foreach (var pledge in Of(role).Where(p => weekOver || Realm.Tables.Get<Release_MilitaryPledgeConfigVo>(p.id)?.type == Daily))
            while (Waits(pledge)) left.AddRange(Fulfil(role, pledge));
        Get<Mails>().SendForgotten(role, "军令状", left);
    }

    [Request(335001)]
    void Claim(Session s, Release_RecieveMilitaryPledgeTaskSendVo request)
    {
        var role = s.Role;
        var pledge = Of(role).Find(p => p.id == request.id) ?? throw new Refused(Codes.NotFound);
        Refused.If(pledge.state, Codes.Claimed);
        Refused.If(!Waits(pledge), Codes.NotReached);
        var awards = role.Reward(Fulfil(role, pledge));
        s.Reply(new Release_RecieveMilitaryPledgeTaskMessageVo { militaryPledgeMessageVo = pledge, awards = awards, resource = role.Changes() });
    }

    [Operator("pledge", "adds progress to a pledge")]
    void Add(Role role, int pledge, int count) => Advance(role, pledge, count);
}
