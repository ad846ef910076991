using Game.General;
using Game.Login;
using Realm.General;
using Realm.Item;
using Realm.Login;
using Realm.Military;

namespace Realm.Guard;

/// <summary>Generals who have nothing to do stand guard for some hours, and bring home what they earned, also while their lord is away.</summary>
public sealed class GuardPosts : Feature
{
    public sealed class Watch
    {
        public List<Release_GuardMessageVo> Posts = [];
    }

    sealed record Over(int Post, DateTime Since);

    const int Posts = 4;

    static List<Release_GuardMessageVo> Held(Role role) => role.State<Watch>().Posts;

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.guardInfos = [.. Held(role)];

    [Request(307055)]
    void Ask(Session s, Release_GetGuardTreamSendVo request) => s.Reply(new Release_GetGuardTreamMessageVo { team = [.. Held(s.Role)] });

    // ---- going ------------------------------------------------------------------------------------------------

    [Request(307057)]
    void Send(Session s, Release_AddGuardGeneralSendVo request)
    {
        var (role, constants) = (s.Role, Realm.Constants);
        var durations = constants.GuardDurationArr ?? [];
        Refused.If(request.position is < 0 or >= Posts || request.timeIndex < 1 || request.timeIndex > durations.Length, Codes.BadRequest);
        Refused.If(!Get<Servers>().HasBegun(Later.Guard) || role.Record.worldLevel < constants.GuardOpenWorldLevel, Codes.NotAvailable);
        var post = Realm.Tables.Get<Release_GuardUnlockConfigVo>(request.position + 1) ?? throw new Refused(Codes.NotAvailable);
        Refused.If(role.Level < Math.Max(post.level, constants.GuardOpenPlayerLevel), Codes.LevelTooLow);
        var vip = request.timeIndex == 3 ? Math.Max(post.vip_level, constants.GuardThirdDurationVipLevel) : post.vip_level;
        Refused.If(role.Record.vipLevel < vip, Codes.NotReached);
        Refused.If(Held(role).Exists(held => held.index == request.position), Codes.PostHeld);
        var officer = Generals.Find(role, request.generalType);
        Refused.If(officer is not { State: EGeneralState.idle }, Codes.NotFound);
        var quality = Realm.Tables.Get<Release_LeaderConfigVo>(officer!.Row)!.quality;
        Refused.If(quality < post.quality || officer.Detail(role).fightPoint < post.fighting, Codes.NotReached);

        var seconds = durations[request.timeIndex - 1];
        role.Take(Resources.Grain, PayOf(role, officer).Food(seconds, constants.GuardCostParm));
        officer.State = EGeneralState.guard;
        Held(role).Add(new() { index = request.position, generalType = officer.Type, startGuardTime = Now, guardTimeDuration = seconds });
        role.At(Now.AddSeconds(seconds), new Over(request.position, Now));
        role.Did(Deed.GuardSent, request.position);
        s.Reply(new Release_AddGuardGeneralMessageVo { general = Generals.TellApart(role, officer), role = role.ChangedRecord(), team = [.. Held(role)] });
    }

    GuardPay PayOf(Role role, Officer officer)
    {
        var detail = officer.Detail(role);
        return new(detail.hp, detail.commander, Realm.Tables.Get<Release_PlayersLevelConfigVo>(role.Level)?.exp_guarp ?? 0,
            Realm.Tables.Get<Release_GuardConfigVo>(Realm.Tables.Get<Release_LeaderConfigVo>(officer.Row)?.quality ?? 0));
    }

    // ---- coming home ------------------------------------------------------------------------------------------

    [Request(307059)]
    void Recall(Session s, Release_RecallGuardGeneralSendVo request)
    {
        var held = Held(s.Role).Find(held => held.index == request.position) ?? throw new Refused(Codes.Over);
        var officer = Finish(s.Role, held);
        s.Reply(new Release_RecallGuardGeneralMessageVo
        {
            general = officer, team = [.. Held(s.Role)], position = request.position, resource = s.Role.Changes(),
        });
    }

    [Timer]
    void End(Role role, Over over)
    {
        if (Held(role).Find(held => held.index == over.Post && held.startGuardTime == over.Since) is { } held) BringHome(role, held);
    }

    /// <summary>He leaves his lord, and so his post.</summary>
    public void Relieve(Role role, Officer officer)
    {
        if (Held(role).Find(held => held.generalType == officer.Type) is { } held) BringHome(role, held);
    }

    void BringHome(Role role, Release_GuardMessageVo held)
    {
        var officer = Finish(role, held);
        role.Push(new Release_RecallNotifyMessageVo { general = officer, team = [.. Held(role)], position = held.index });
    }

    /// <summary>Pays for the time that he stood there.</summary>
    Release_GeneralMessageVo? Finish(Role role, Release_GuardMessageVo held)
    {
        Held(role).Remove(held);
        role.Cancel<Over>(over => over.Post == held.index);
        if (Generals.Find(role, held.generalType) is not { } officer) return null;
        officer.State = EGeneralState.idle;
        var seconds = (int)Math.Clamp((Now - held.startGuardTime).TotalSeconds, 0, held.guardTimeDuration);
        var pay = PayOf(role, officer);
        List<(int, int)> earned = [(Resources.Experience, pay.Experience(seconds, role.Record.expTotalRate / 100f)), (Merits.Exploit, pay.Merit(seconds))];
        var reached = GuardPay.Reached(seconds, Realm.Constants.GuardDurationArr ?? []);
        var chances = Cells.Floats(pay.Chances(reached));
        earned.AddRange(pay.Finds(reached).Where((_, i) => i >= chances.Count || Realm.Chance(chances[i])).Select(static find => (find.Key, find.Value)));
        role.Award("武将驻守", earned.Where(static e => e.Item2 > 0));
        return Generals.TellApart(role, officer);
    }
}
