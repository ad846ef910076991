using Game.Activity;
using Game.General;
using Game.Instance;
using Game.Login;
using Game.Vip;
using Realm.Activity;
using Realm.Battle;
using Realm.General;
using Realm.Item;

namespace Realm.Instance;

/// <summary>Four kinds of fights for every day: for experience, silver, gems and strategy books.</summary>
public sealed class Instances : Stages
{
    const int Silver = 4, Books = 6, Places = 10;
    static readonly int[] s_kinds = [3, 4, 5, 6];

    public sealed class Spoils
    {
        /// <summary>What the last victory of a kind brought, until it is doubled.</summary>
        public Dictionary<int, Dictionary<int, int>> Won = [];
    }

    /// <summary>Who fights for strategy books, 0 in an empty place; null before anybody was chosen.</summary>
    public sealed class LineUp { public int[]? Places; }

    /// <summary>The line-up as each client was last told of it.</summary>
    readonly Dictionary<Role, int[]> _told = [];

    // ---- what a day allows

    Release_InstanceTypeConfigVo TypeOf(int kind)
    {
        Refused.If(!s_kinds.Contains(kind), Codes.NotFound);
        return RowOf<Release_InstanceTypeConfigVo>(kind);
    }

    (int Free, int Limit) PrivilegeOf(Role role, int kind) =>
        Realm.Tables.GetList<Release_VipConfigVo>()?.LastOrDefault(vip => vip.id <= role.Record.vipLevel)?.Privilege(kind) ?? default;

    // What the day has seen of a kind.
    static string Fought(int kind) => $"instance {kind}";
    static string Bought(int kind) => $"instance bought {kind}";
    static string Doubled(int kind) => $"instance doubled {kind}";

    Tariff Attempts(Role role, int kind)
    {
        if (InstanceTariffs.AttemptPrice(Realm.Constants, kind) is not var (first, step)) throw new Refused(Codes.NotFound);
        return new(Bought(kind), [first], Most: PrivilegeOf(role, kind).Limit, Step: step);
    }

    Tariff Doubles(Role role, int kind)
    {
        if (InstanceTariffs.DoublePrice(Realm.Constants, kind) is not var (level, first, step)) throw new Refused(Codes.NotFound);
        Refused.If(role.Level < level, Codes.LevelTooLow);
        return new(Doubled(kind), [first], Step: step);
    }

    static Release_DupInfoMessageVo Describe(Role role, int kind)
    {
        var (fought, bought) = (role.Today.GetValueOrDefault(Fought(kind)), role.Today.GetValueOrDefault(Bought(kind)));
        return new() { dupType = kind, count = fought - bought, purchaseCount = bought, doubleRecieveCount = role.Today.GetValueOrDefault(Doubled(kind)) };
    }

    static List<Release_DupInfoMessageVo> DescribeAll(Role role) => [.. s_kinds.Select(kind => Describe(role, kind))];

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.dups = DescribeAll(role);

    [Request(316001)]
    void Tell(Session s) => s.Reply(new Release_GetDupInfosRespMessageVo { dups = DescribeAll(s.Role) });

    [Request(325004)]
    void Buy(Session s, Release_PurchaseDupReqSendVo request)
    {
        Refused.If(s.Role.Level < TypeOf(request.dupType).openlevel, Codes.LevelTooLow);
        Attempts(s.Role, request.dupType).Buy(s.Role);
        s.Reply(new Release_PurchaseDupRespMessageVo { dupInfo = Describe(s.Role, request.dupType) });
    }

    // ---- the fight

    public override Stage? Find(int scene) => Realm.Tables.Get<Release_InstanceConfigVo>(scene) is { } row
        ? new(scene, row.battleFieldId, row.playerPoint, row.brushIdList, row.armylimit, row.timeLimit)
        {
            Wall = row.wall, Defends = row.type == Silver, Delay = row.timestart, TacticEvery = GameUtil.IntParse(row.skilltime),
            GoByThemselves = row.type == Books,
        } : null;

    Release_InstanceConfigVo RowOf(Stage stage) => Realm.Tables.Get<Release_InstanceConfigVo>(stage.Scene)!;

    protected override void Admit(Role role, Stage stage)
    {
        var row = RowOf(stage);
        var kind = TypeOf(row.type);
        Refused.If(role.Level < Math.Max(kind.openlevel, row.openlevel), Codes.LevelTooLow);
        Refused.If(row.id % 1000 != Release_InstanceConfigVo.IdOf(row.type, 0, role.Level, Realm.Constants.GetCurConfigValue(3200)) % 1000, Codes.OtherBand);
        Refused.If(kind.day_number + PrivilegeOf(role, kind.id).Free <= Describe(role, kind.id).count, Codes.NoneLeft);
        Refused.If(row.type == Books && PlacesOf(role).All(type => type == 0), Codes.NobodyChosen);
    }

    protected override void Begin(Role role, Stage stage)
    {
        var kind = RowOf(stage).type;
        role.Today[Fought(kind)] = role.Today.GetValueOrDefault(Fought(kind)) + 1;
        role.Did(Deed.InstanceFought, kind);
    }

    protected override void Refund(Role role, Stage stage)
    {
        var fought = Fought(RowOf(stage).type);
        role.Today[fought] = Math.Max(0, role.Today.GetValueOrDefault(fought) - 1); // a new day has forgotten it already
    }

    protected override void End(Role role, Stage stage, bool won)
    {
        var row = RowOf(stage);
        Dictionary<int, int> reward = won ? new() { [row.reward] = row.AmountFor(role.Level) } : [];
        if (won)
        {
            // The client shows the factor of a festive day beside the reward.
            var factor = Get<Doubles>().For(ActivityType.InstanceDouble, row.type, Math.Max(1, Describe(role, row.type).count));
            var paid = role.State<Spoils>().Won[row.type] = reward.ToDictionary(static r => r.Key, r => (int)(r.Value * factor));
            role.Win(row.name, paid.Select(static r => (r.Key, r.Value)));
            role.Did(Deed.InstanceWon, row.type);
        }
        _told.Remove(role);
        role.Push(new Release_DuplicateFightOverNotifyMessageVo
        {
            sceneId = stage.Scene, isWin = won, resource = role.Changes(), dupinfo = Describe(role, row.type),
            rewards = [.. reward.Select(static r => new Game.Item.Release_ShowItemMessageVo { itemId = r.Key, itemNum = r.Value })],
        });
    }

    [Request(316015)]
    void Double(Session s, Release_DoubleReceiveReqSendVo request)
    {
        var (role, kind) = (s.Role, TypeOf(request.dupType).id);
        Refused.If(!role.State<Spoils>().Won.Remove(kind, out var won), Codes.Claimed);
        Doubles(role, kind).Buy(role);
        var got = role.Reward(won!.Select(static r => (r.Key, r.Value)));
        s.Reply(new Release_DoubleReceiveRespMessageVo { dupInfo = Describe(role, kind), itemList = got, resource = role.Changes() });
    }

    // ---- ten generals for strategy books, each of whom goes once

    /// <summary>Until the lord has chosen it is his team. Who has left the service or stands on guard isn't there.</summary>
    static int[] PlacesOf(Role role)
    {
        int[] places = role.State<LineUp>().Places ?? [.. role.State<Army>().Team, .. new int[Places - role.State<Army>().Team.Length]];
        for (var i = 0; i < places.Length; i++)
            if (Generals.Find(role, places[i]) is not { State: not EGeneralState.guard }) places[i] = 0;
        return places;
    }

    public override List<Lieutenant> TeamOf(Role role, Engagement fight)
    {
        if (!((IStaged)fight).Stage.GoByThemselves) return base.TeamOf(role, fight);
        var officers = PlacesOf(role).Select(type => Generals.Find(role, type)).OfType<Officer>();
        return [.. officers.Select(officer => new Lieutenant(officer.Detail(role), officer.Gem, 1))];
    }

    public override void Prepare(Role role, Engagement fight)
    {
        if (!fight.GoByThemselves) return;
        _told.Remove(role);
        TellTeam(role, fight);
    }

    public override void Report(Engagement fight)
    {
        if (fight.GoByThemselves && fight.Owner is { } role) TellTeam(role, fight);
    }

    /// <summary>First those who stand on the field, then those who follow.</summary>
    void TellTeam(Role role, Engagement fight)
    {
        var captain = fight.Find(role);
        var standing = captain == null ? [] : fight.GeneralsOf(captain).Select(f => f.Row.id / 100).ToList();
        int[] team = [.. standing, .. (captain?.Team ?? TeamOf(role, fight)).Where(g => g.Left > 0).Select(g => g.General.type)];
        if (_told.TryGetValue(role, out var told) && told.SequenceEqual(team)) return;
        _told[role] = team;
        role.Push(new Release_DuplicateTeamNotifyMessageVo { team = team });
    }

    public override void Left(Role role) => _told.Remove(role);

    [Request(316003)]
    void TellLineUp(Session s) => s.Reply(new Release_GetDupTeamRespMessageVo { team = PlacesOf(s.Role) });

    [Request(316005)]
    void Choose(Session s, Release_SetDupTeamReqSendVo request)
    {
        var places = PlacesOf(s.Role);
        Refused.If(request.index is < 0 or >= Places || places.Contains(request.generalType), Codes.BadRequest);
        Refused.If(Generals.Find(s.Role, request.generalType) is not { State: not EGeneralState.guard }, Codes.NotFound);
        places[request.index] = request.generalType;
        s.Role.State<LineUp>().Places = places;
        s.Reply(new Release_SetDupTeamRespMessageVo { index = request.index, generalType = request.generalType });
    }

    /// <summary>The strongest first.</summary>
    [Request(316007)]
    void Fill(Session s)
    {
        var best = s.Role.State<Army>().Officers.Where(o => o is { Serves: true, State: not EGeneralState.guard })
            .OrderByDescending(o => o.Detail(s.Role).fightPoint).Select(o => o.Type).Take(Places).ToList();
        int[] places = [.. best, .. new int[Places - best.Count]];
        s.Role.State<LineUp>().Places = places;
        s.Reply(new Release_FastSetDupTeamRespMessageVo { team = places });
    }

    [Request(316009)]
    void Change(Session s, Release_ChangedTeamIndexReqSendVo request)
    {
        var (places, one, other) = (PlacesOf(s.Role), request.index1, request.index2);
        Refused.If(one is < 0 or >= Places || other is < 0 or >= Places, Codes.BadRequest);
        (places[one], places[other]) = (places[other], places[one]);
        s.Role.State<LineUp>().Places = places;
        s.Reply(new Release_ChangedTeamIndexRespMessageVo { index1 = one, generalType1 = places[one], index2 = other, generalType2 = places[other] });
    }
}
