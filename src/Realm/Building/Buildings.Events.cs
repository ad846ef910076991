using Game.Building;
using Resources = Realm.Item.Resources;

namespace Realm.Building;

/// <summary>What happens at the buildings: a new thing every half an hour until the day has had its share, or at once for gold.</summary>
public sealed partial class Buildings
{
    sealed record NextEvent(DateTime Due);

    int Setting(int id) => (int)Realm.Constants.GetCurConfigValue(id);

    /// <summary>
    /// Begins a round of events for a player who is here and old enough. What nobody can settle doesn't happen, and doesn't count.
    /// Who comes on a new day finds its events, also when he came later the day before.
    /// </summary>
    void OpenEvents(Role role, bool comes = false)
    {
        var events = role.State<City>().Events;
        var goesOn = events.startRefreshEventTime.AddMinutes(Setting(8602)) > Now && !(comes && events.startRefreshEventTime.Date < Now.Date);
        if (!role.Online || role.Level < Setting(8607) || goesOn) return;
        (events.startRefreshEventTime, events.disposeEventCount, events.refreshEventCount, events.manualRefreshEventCount) = (Now, 0, 0, 0);
        for (var i = 0; i < 3; i++) Happen(role);
        Await(role);
        role.Push(new Release_PushBuildEventInfoMessageVo { buildEventInfo = events });
        role.Push(new Release_PushBuildMessageVo { builds = Begun(role) });
    }

    void Await(Role role)
    {
        var events = role.State<City>().Events;
        var due = Now.AddMinutes(Math.Max(1, Setting(8603))); // a table without it must not stop the realm
        var over = events.startRefreshEventTime.AddMinutes(Setting(8602));
        if (over > Now && over < due) due = over; // the next round begins at once
        events.nextRefreshEventTime = due;
        role.At(due, new NextEvent(due));
    }

    [Timer]
    void ComeAgain(Role role, NextEvent next)
    {
        var events = role.State<City>().Events;
        if (events.nextRefreshEventTime != next.Due) return;
        if (events.startRefreshEventTime.AddMinutes(Setting(8602)) <= Now) OpenEvents(role);
        else
        {
            if (role.Online && events.refreshEventCount < Setting(8608) && events.disposeEventCount < Setting(8605) && Happen(role) is { } building)
            {
                events.refreshEventCount++;
                role.Push(new Release_PushBuildMessageVo { builds = [building] });
            }
            Await(role);
            role.Push(new Release_PushBuildEventInfoMessageVo { buildEventInfo = events });
        }
    }

    public override void PlayerData(Role role, Game.Login.Release_PlayerDataRespMessageVo snapshot) => OpenEvents(role, comes: true);
    public override void NewDay(Role role) => OpenEvents(role);

    public override void Rose(Role role, int from)
    {
        if (role.Online) OpenEvents(role);
    }

    /// <summary>Something at a building where nothing waits; none when all are busy.</summary>
    Release_BuildingMessageVo? Happen(Role role, int place = 0)
    {
        var rows = Realm.Tables.GetList<Release_BuildEventConfigVo>() ?? [];
        var free = role.State<City>().Buildings.FindAll(b =>
            b.level > 0 && (place == 0 || b.buildingid == place) && !Waits(b) && rows.Exists(r => r.buildid == b.buildingid));
        if (free.Count == 0) return null;
        var building = Current(role, free[(int)(Realm.Roll() * free.Count)]);
        var own = rows.FindAll(r => r.buildid == building.buildingid);
        (building.eventId, building.triggerEventTime, building.isEventDispose) = (own[(int)(Realm.Roll() * own.Count)].id, Now, false);
        return building;
    }

    bool Waits(Release_BuildingMessageVo building) => !building.isEventDispose && Realm.Tables.Get<Release_BuildEventConfigVo>(building.eventId) is { } row
        && building.triggerEventTime.AddSeconds(row.eventtime) > Now;

    [Request(303013)]
    void Settle(Session s, Release_CancelBuildEventSendVo request)
    {
        var (role, building, events) = (s.Role, Current(s.Role, Find(s.Role, request.buildId)), s.Role.State<City>().Events);
        Refused.If(!Waits(building), Codes.BadRequest);
        Refused.If(events.disposeEventCount >= Setting(8605), Codes.NoneLeft);
        var row = Realm.Tables.Get<Release_BuildEventConfigVo>(building.eventId)!;
        (building.isEventDispose, building.eventDisposeTime) = (true, Now);
        Close(building);
        if (++events.disposeEventCount >= Setting(8605)) CloseAll(role);
        role.Did(Deed.EventSettled, building.buildingid);
        var awards = role.Reward(row.rewardDic.Select(static r => (r.Key, r.Value)));
        s.Reply(new Release_CancelBuildEventMessageVo { building = building, buildEventInfo = events, awards = awards, resource = role.Changes() });
    }

    /// <summary>What the event that was settled last at a building adds to what is done there.</summary>
    internal float SettledBonus(Role role, EBuildingType type) =>
        role.State<City>().Buildings.Find(b => b.buildingid == (int)type) is { eventId: not 0, isEventDispose: true } building
        && Realm.Tables.Get<Release_BuildEventConfigVo>(building.eventId) is { } row ? GameUtil.FloatParse(row.eventnumber) : 0;

    /// <summary>Leaves an event no more time: for clients a building is busy as long as its event has some, settled or not.</summary>
    void Close(Release_BuildingMessageVo building)
    {
        var row = Realm.Tables.Get<Release_BuildEventConfigVo>(building.eventId)!;
        building.triggerEventTime = Now.AddSeconds(-row.eventtime);
    }

    /// <summary>The day has had its share. What still waits could never be settled and would only keep the buildings from their work.</summary>
    void CloseAll(Role role)
    {
        var rest = role.State<City>().Buildings.FindAll(Waits);
        rest.ForEach(Close);
        role.Push(new Release_PushBuildMessageVo { builds = [.. rest.Select(b => Current(role, b))] });
    }

    [Request(303018)]
    void Refresh(Session s, Release_RefreshBuildEventReq request)
    {
        var (role, events) = (s.Role, s.Role.State<City>().Events);
        Refused.If(role.Level < Setting(8607), Codes.LevelTooLow);
        Refused.If(events.refreshEventCount >= Setting(8608) || events.disposeEventCount >= Setting(8605), Codes.NoneLeft);
        role.Take(Resources.Gold, BuildingLevels.PriceOf(Realm.Constants.GetCurCurConfigValue(8606) ?? "", events.manualRefreshEventCount + 1));
        var building = Happen(role) ?? throw new Refused(Codes.Full);
        events.manualRefreshEventCount++;
        events.refreshEventCount++;
        s.Reply(new Release_RefreshBuildEventMessageVo { buildingMessageVo = building, buildEventInfo = events, resources = role.Changes() });
    }

    [Operator("incident", "something happens in the city, perhaps at a given building")]
    string MakeHappen(Role role, int building = 0)
    {
        var record = Happen(role, building) ?? throw new OperatorException("every building is busy");
        role.Push(new Release_PushBuildMessageVo { builds = [record] });
        return Row(record.buildingid).name;
    }
}
