using Game.Building;
using Game.Login;
using Game.Military;
using Game.World;
using Realm.Item;
using Realm.Strategics;

namespace Realm.Military;

/// <summary>Three tasks at a time. A place that becomes free gets its next task after a while, first of a kind that has just opened.</summary>
public sealed class Tasks : Feature
{
    const int RefreshMinutes = 2201, GoldOfDay = 2202, Gone = 1, Study = 16;
    static readonly int[] s_first = [1, 2, 5];

    /// <summary>The level at which each kind opens.</summary>
    static readonly Dictionary<int, int> s_levels = new()
    {
        [1] = 1, [2] = 1, [3] = 10, [4] = 10, [5] = 1, [6] = 2, [7] = 2, [8] = 6, [9] = 4,
        [10] = 5, [11] = 4, [12] = 5, [13] = 6, [14] = 6, [15] = 7, [16] = 8, [17] = 9,
    };

    public sealed class Orders
    {
        public List<Release_MilitaryMessageVo> Places = [];
        public List<int> Known = [];
    }

    sealed record Next(long Place);

    static Orders Of(Role role) => role.State<Orders>();
    Release_MilitaryTaskConfigVo? Row(Release_MilitaryMessageVo place) => Realm.Tables.Get<Release_MilitaryTaskConfigVo>(place.militaryTaskId);

    public override void Created(Role role)
    {
        if (!role.Invented) Begin(role);
    }

    void Begin(Role role)
    {
        for (var i = 0; i < s_first.Length; i++)
        {
            Of(role).Places.Add(new() { militaryId = i + 1, roleId = role.Id, creatTime = Now });
            Assign(role, Of(role).Places[i], s_first[i]);
        }
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        if (Of(role).Places.Count == 0) Begin(role);
        snapshot.militaries = Of(role).Places;
    }

    void Assign(Role role, Release_MilitaryMessageVo place, int kind)
    {
        var rows = (Realm.Tables.GetList<Release_MilitaryTaskConfigVo>() ?? []).Where(row => row.type2 == kind).ToList();
        if (rows.Count == 0) return;
        place.militaryTaskId = rows[Math.Clamp((role.Level - 1) / 10, 0, rows.Count - 1)].id;
        place.progressNum = 0;
        if (!Of(role).Known.Contains(kind)) Of(role).Known.Add(kind);
    }

    [Timer]
    void Fill(Role role, Next next)
    {
        var orders = Of(role);
        if (orders.Places.Find(p => p.militaryId == next.Place && p.militaryTaskId == 0) is not { } place) return;
        var taken = orders.Places.Select(p => Row(p)?.type2).ToHashSet();
        if (!Strategies.HasLessons(role)) taken.Add(Study);
        var open = s_levels.Keys.Where(kind => role.Level >= s_levels[kind] && !taken.Contains(kind)).ToList();
        var fresh = open.Where(kind => !orders.Known.Contains(kind)).ToList();
        Assign(role, place, fresh.Count > 0 ? fresh[0] : open[Realm.Random.Next(open.Count)]);
        Tell(role, place);
    }

    /// <summary>A place that still waits gets its task now.</summary>
    public void Hurry(Role role)
    {
        if (Of(role).Places.Find(static p => p.militaryTaskId == 0) is not { } place) return;
        role.Cancel<Next>(next => next.Place == place.militaryId);
        Fill(role, new(place.militaryId));
    }

    static void Tell(Role role, Release_MilitaryMessageVo place) => role.Push(new Release_PushMilitarysDataMessageVo { militarys = [place] });

    // ---- progress ---------------------------------------------------------------------------------------------

    static int KindOf(Deed deed, long subject) => deed switch
    {
        Deed.Harvested or Deed.BuildingRaised when subject is >= (int)EBuildingType.farm_01 and <= (int)EBuildingType.farm_04 => 1,
        Deed.Harvested or Deed.BuildingRaised when subject is >= (int)EBuildingType.market_01 and <= (int)EBuildingType.market_04 => 2,
        Deed.AffairDone when subject == (int)LittleType.RecruitSoldiers => 3,
        Deed.AffairDone when subject == (int)LittleType.Mining => 4,
        Deed.SiegeJoined => 5,
        Deed.DefendersFelled => 6,
        Deed.WallDamaged => 7,
        Deed.GeneralsFelled => 8,
        Deed.DefenceJoined => 9,
        Deed.TownTaken => 10,
        Deed.SiegeWon => 11,
        Deed.AttackersFelled => 12,
        Deed.DefenceHeld => 13,
        Deed.InstanceFought or Deed.CampaignFought or Deed.ChallengeWon => 14,
        Deed.Levied => 15,
        Deed.StrategyStudied => Study,
        Deed.GemRaised => 17,
        _ => 0,
    };

    public override void Did(Role role, Deed deed, long subject, long count)
    {
        // An order to take part may have come in the midst of the fight.
        if (deed == Deed.SiegeWon) Did(role, Deed.SiegeJoined, subject, count);
        if (deed == Deed.DefenceHeld) Did(role, Deed.DefenceJoined, subject, count);
        if (KindOf(deed, subject) is not (> 0 and var kind) || Of(role).Places.Find(p => Row(p)?.type2 == kind) is not { } place) return;
        var goal = Row(place)!.finishNumber;
        if (place.progressNum >= goal) return;
        place.progressNum = (int)Math.Min(goal, place.progressNum + count);
        Tell(role, place);
    }

    // ---- claiming and giving up -------------------------------------------------------------------------------

    Release_MilitaryMessageVo Place(Role role, long id) =>
        Of(role).Places.Find(p => p.militaryId == id && p.militaryTaskId != 0) ?? throw new Refused(Codes.NotFound);

    /// <summary>The old record as gone, and the empty place that follows it.</summary>
    List<Release_MilitaryMessageVo> Clear(Role role, Release_MilitaryMessageVo old)
    {
        var empty = new Release_MilitaryMessageVo { militaryId = old.militaryId, roleId = role.Id, creatTime = Now };
        Of(role).Places.Remove(old);
        Of(role).Places.Add(empty);
        role.At(Now.AddMinutes(Realm.Constants.GetCurConfigValue(RefreshMinutes)), new Next(old.militaryId));
        var gone = new Release_MilitaryMessageVo
        {
            militaryId = old.militaryId, roleId = role.Id, militaryTaskId = old.militaryTaskId,
            progressNum = old.progressNum, creatTime = old.creatTime, operate = Gone,
        };
        return [gone, empty];
    }

    [Request(309013)]
    void Claim(Session s, Release_MilitarysReceiveSendVo request)
    {
        var role = s.Role;
        var place = Place(role, request.militaryId);
        var row = Row(place) ?? throw new Refused(Codes.NotFound);
        Refused.If(place.progressNum < row.finishNumber, Codes.NotReached);
        Get<Merits>().NeedRoom(role);
        var merit = Merits.Merit(role);
        var awards = Cells.Amounts(row.reward);
        if (merit.todayGold >= Realm.Constants.GetCurConfigValue(GoldOfDay)) awards.RemoveAll(static award => award.id == Resources.Gold);
        merit.todayGold += awards.Where(static award => award.id == Resources.Gold).Sum(static award => award.count);
        var times = Get<Building.Buildings>().Learnt(role, Building.Buildings.OrdersMerit) is { } orders ? GameUtil.IntParse(orders.value2) : 1;
        var items = role.Reward(awards.Select(award => award.id == Merits.Exploit ? (award.id, award.count * times) : award));
        var militarys = Clear(role, place);
        role.Did(Deed.TaskClaimed, row.type2);
        s.Reply(new Release_MilitarysReceiveMessageVo { militarys = militarys, resource = role.Changes(), items = items, merit = merit });
    }

    /// <summary>Not one that was done while its lord was asked whether he means it: its reward waits.</summary>
    [Request(309011)]
    void GiveUp(Session s, Release_MilitarysGiveUpSendVo request)
    {
        var place = Place(s.Role, request.militaryId);
        Refused.If(place.progressNum >= Row(place)?.finishNumber, Codes.Over);
        s.Reply(new Release_MilitarysGiveUpMessageVo { militarys = Clear(s.Role, place) });
    }

    [Operator("task", "gives the first place a task of a kind, and how far it is done")]
    void Give(Role role, int kind, int progress = 0)
    {
        Refused.If(!s_levels.ContainsKey(kind), Codes.NotFound);
        var place = Of(role).Places[0];
        Assign(role, place, kind);
        place.progressNum = progress;
        Tell(role, place);
    }
}
