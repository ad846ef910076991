using Game.Activity;
using Game.Building;
using Game.Item;
using Game.Login;
using Game.Vip;
using Realm.Activity;
using Realm.World;
using Resources = Realm.Item.Resources;

namespace Realm.Building;

public sealed class City
{
    public List<Release_BuildingMessageVo> Buildings = [];
    public Release_BuildEventInfo Events = new();
    /// <summary>When the constructions that are under way end.</summary>
    public Dictionary<int, DateTime> Ends = [];
    /// <summary>Military technologies learnt.</summary>
    public List<int> Technologies = [];
}

/// <summary>Building, speeding up and collecting.</summary>
public sealed partial class Buildings : Feature
{
    const int StrategyBook = 1030101;
    const float WhileTrading = 1.2f;
    /// <summary>The technologies of strategy books.</summary>
    const int Added = 9, Multiplied = 12;
    // Military technologies.
    internal const int TacticsExperience = 14, SiegeExperience = 19, ChallengeExperience = 20;
    internal const int SiegeRank = 16, SiegeGrade = 18; // better ones than were earned
    internal const int DailyMerit = 15, OrdersMerit = 17;
    internal const int LongerExperienceFlag = 21, LongerMeritFlag = 22;

    sealed record Finished(int Building, DateTime Due);

    /// <summary>A young city: every building has its place. What asks for nothing stands already, but for the field on which the lord tries his hand.</summary>
    public override void Created(Role role)
    {
        if (role.Invented) return;
        foreach (var row in Realm.Tables.GetList<Release_BuildingConfigVo>() ?? [])
        {
            var stands = row.level_demand <= 1 && row.dicBuildingId_Level.Count == 0 && row.id != (int)EBuildingType.farm_01;
            var building = new Release_BuildingMessageVo { buildingid = row.id, roleid = role.Id, level = stands ? 1 : 0, startProduceTime = Now };
            role.State<City>().Buildings.Add(building);
            Reckon(role, building);
        }
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        var city = role.State<City>();
        snapshot.builds = Begun(role);
        snapshot.techIds = city.Technologies;
        snapshot.buildEventInfo = city.Events;
    }

    /// <summary>Those that stand or are being built; players hear of no others.</summary>
    List<Release_BuildingMessageVo> Begun(Role role) =>
        [.. role.State<City>().Buildings.Where(static b => b.level > 0 || b.constructState != (int)EConstructState.Empty).Select(b => Current(role, b))];

    /// <summary>With what is left of a construction now: to be asked before a building is told of that may be growing.</summary>
    Release_BuildingMessageVo Current(Role role, Release_BuildingMessageVo building)
    {
        if (role.State<City>().Ends.TryGetValue(building.buildingid, out var end)) building.finishConstructRemainTime = Left(end);
        return building;
    }

    float Left(DateTime end) => (float)Math.Max(0, (end - Now).TotalSeconds);

    static Release_BuildingMessageVo Find(Role role, int id) => role.State<City>().Buildings.Find(b => b.buildingid == id) ?? throw new Refused(Codes.NotFound);
    Release_BuildingConfigVo Row(int id) => RowOf<Release_BuildingConfigVo>(id);
    BBuildingSubConfigVo? Level(Release_BuildingMessageVo building, int level) => Realm.Tables.GetBuildingLevel((EBuildingType)building.buildingid, level);
    static (int Item, int Count) Price(BBuildingSubConfigVo row) =>
        row.need_silver > 0 ? (Resources.Silver, row.need_silver) : (Resources.Marble, row.need_marble);

    (int Item, int Count) NextPrice(Release_BuildingMessageVo building) => Price(Level(building, building.level + 1)!);

    int Slots(Role role) => Realm.Constants.InitBuildCount + (role.Level >= Realm.Constants.AddBuildCountPlayerLevel ? 1 : 0)
        + (role.Record.vipLevel >= Realm.Constants.AddBuildCountVipLevel ? 1 : 0);

    // ---- building ---------------------------------------------------------------------------------------------

    [Request(303003)]
    void Construct(Session s, Release_BuildingConstructionSendVo request)
    {
        var building = Begin(s.Role, request.buildingId);
        s.Reply(new Release_BuildingConstructionMessageVo { building = building, resource = s.Role.Changes() });
    }

    [Request(303005)]
    void Upgrade(Session s, Release_BuildingUpgradeSendVo request)
    {
        var building = Begin(s.Role, request.buildingId);
        s.Reply(new Release_BuildingUpgradeMessageVo { building = building, resource = s.Role.Changes() });
    }

    Release_BuildingMessageVo Begin(Role role, int id) => Begin(role, id, Now);

    Release_BuildingMessageVo Begin(Role role, int id, DateTime when)
    {
        var building = Find(role, id);
        if (Obstacle(role, building) is not 0 and var why) throw new Refused(why);
        var next = Level(building, building.level + 1)!;
        var (item, count) = Price(next);
        role.Take(item, count);

        role.Today.Remove(Stopped(id));
        building.product = Made(building, when, FactorOf(building));
        building.constructState = (int)(building.level == 0 ? EConstructState.Building : EConstructState.Upgrading);
        Schedule(role, building, when.AddSeconds(Get<Guide.Tutorial>().TimeToBuild(role, next.time)));
        role.Did(Deed.BuildingBegun, id);
        return building;
    }

    /// <summary>Why nobody can begin the next level of a building, 0 when it only has to be paid for.</summary>
    int Obstacle(Role role, Release_BuildingMessageVo building)
    {
        var (row, city) = (Row(building.buildingid), role.State<City>());
        return city.Ends.ContainsKey(row.id) ? Codes.BadRequest
            : city.Ends.Count >= Slots(role) ? Codes.BuildersBusy
            : role.Level < row.level_demand ? Codes.LevelTooLow
            : row.dicBuildingId_Level.Any(need => Find(role, need.Key).level < need.Value) ? Codes.NotReached
            : building.level > 0 && building.level >= role.Level ? Codes.TooYoung
            : Level(building, building.level + 1) == null ? Codes.Highest
            : 0;
    }

    static string Stopped(int building) => "stopped" + building;

    /// <summary>
    /// Begins the cheapest level that somebody could begin himself, but for what he has stopped today. False when no builder is free, or nothing is left.
    /// </summary>
    public bool RaiseCheapest(Role role, Func<int, bool> allowed, DateTime when)
    {
        var next = role.State<City>().Buildings.Where(b => allowed(b.buildingid) && !role.Today.ContainsKey(Stopped(b.buildingid)) && Obstacle(role, b) == 0)
            .Where(b => NextPrice(b) is var (item, count) && role.Count(item) >= count).MinBy(b => NextPrice(b).Count);
        if (next == null) return false;
        var begun = Begin(role, next.buildingid, when);
        begun.isAuto = true;
        role.Push(new Release_BuildingConstructionMessageVo { building = begun, resource = role.Changes() });
        return true;
    }

    void Schedule(Role role, Release_BuildingMessageVo building, DateTime end)
    {
        role.State<City>().Ends[building.buildingid] = end;
        building.finishConstructRemainTime = Left(end);
        role.At(end, new Finished(building.buildingid, end));
    }

    [Timer]
    void Finish(Role role, Finished done)
    {
        if (!role.State<City>().Ends.TryGetValue(done.Building, out var end) || end != done.Due) return; // sped up or stopped meanwhile
        role.Push(new Release_BuildingConstractFinishNotifyMessageVo { building = Complete(role, Find(role, done.Building), end) });
    }

    Release_BuildingMessageVo Complete(Role role, Release_BuildingMessageVo building, DateTime end)
    {
        role.State<City>().Ends.Remove(building.buildingid);
        building.level++;
        (building.constructState, building.isAuto) = ((int)EConstructState.BuildComplete, false);
        (building.finishConstructRemainTime, building.startProduceTime) = (0, end);
        Reckon(role, building);
        role.Did(Deed.BuildingRaised, building.buildingid);
        if (Level(building, building.level) is not { } row) return building;
        role.Give(Resources.Experience, row.exp);
        if (row is Release_BuildingMilitaryConfigVo military) role.Record.technologyPoint += military.technological_point;
        return building;
    }

    [Request(303007)]
    void SpeedUp(Session s, Release_BuildingConstructSpeedUpSendVo request)
    {
        var (role, building) = (s.Role, Find(s.Role, request.buildingId));
        Refused.If(!role.State<City>().Ends.TryGetValue(building.buildingid, out var end), Codes.Over);
        var left = Left(end);
        var saved = left;
        if (request.propId == ESpeedUpType.Gold) role.Take(Resources.Gold, BuildingLevels.GoldFor(left));
        else
        {
            var vip = Realm.Tables.Get<Release_VipConfigVo>(role.Record.vipLevel);
            var more = request.propId switch
            {
                ESpeedUpType.LowHammer => vip?.acc_time ?? 0,
                ESpeedUpType.InHammer => vip?.acc_intermediate ?? 0,
                ESpeedUpType.HighHammer => vip?.acc_senior ?? 0,
                _ => throw new Refused(Codes.BadRequest),
            };
            role.Take(request.propId, 1);
            saved = GameUtil.IntParse(Realm.Tables.Get<Release_ItemConfigVo>(request.propId)!.param1) + more;
        }
        if (saved >= left) Complete(role, building, Now);
        else Schedule(role, building, end.AddSeconds(-saved));
        s.Reply(new Release_BuildingConstructSpeedUpMessageVo { building = building, resource = role.Changes() });
    }

    [Request(303009)]
    void Stop(Session s, Release_CancelConstructionSendVo request)
    {
        var (role, building) = (s.Role, Find(s.Role, request.buildingId));
        Refused.If(!role.State<City>().Ends.Remove(building.buildingid), Codes.Over);
        role.Today[Stopped(building.buildingid)] = 1;
        var (item, count) = NextPrice(building);
        role.GiveAll(item, count);
        (building.constructState, building.isAuto) = ((int)(building.level == 0 ? EConstructState.Empty : EConstructState.BuildComplete), false);
        (building.finishConstructRemainTime, building.startProduceTime) = (0, Now);
        s.Reply(new Release_CancelConstructionMessageVo { building = building, resource = role.Changes() });
    }

    // ---- what buildings yield ---------------------------------------------------------------------------------

    /// <summary>Speed and room of a building's output, and the stores of the role, after a change of level or extension.</summary>
    void Reckon(Role role, Release_BuildingMessageVo building)
    {
        var type = (EBuildingType)building.buildingid;
        switch (Level(building, building.level))
        {
            case Release_BuildingMarketFarmConfigVo row:
                var (yield, room) = type <= EBuildingType.market_04 ? (row.market_yield, row.market_capacity) : (row.farmland_yield, row.farmland_capacity);
                var more = Extension(building); // an extended store fills in the same time
                (building.productSpeed, building.productUpperLimit) = (3600 * room / (yield * (room + more)), Holds(building, room + more));
                if (type <= EBuildingType.market_04 && Trades.Runs(role)) building.productSpeed /= WhileTrading;
                break;
            case Release_BuildingArmyConfigVo row:
                var books = BuildingLevels.BooksADay(row, Granted(building, Multiplied, 1), Granted(building, Added, 0));
                (building.productSpeed, building.productUpperLimit) = (86400 / books, (int)MathF.Ceiling(books * Realm.Constants.GetCurConfigValue(7103)));
                break;
            case Release_BuildingWarehouseConfigVo row when type == EBuildingType.warehouse_money:
                role.Record.silver_capacity = Realm.Constants.SilverCapacity + row.silver_capacity + Extension(building);
                role.Record.marble_capacity = row.marble_capacity;
                break;
            case Release_BuildingWarehouseConfigVo row:
                role.Record.grain_capacity = Realm.Constants.SilverCapacity + row.grain_capacity + Extension(building);
                break;
            case Release_BuildingInnConfigVo:
                building.product = Math.Max(0, Trades.Merchants(role) - Extension(building)); // an extension's rooms are taken first
                break;
        }
    }

    /// <summary>Tells how many rooms of the inn are taken.</summary>
    internal void ReckonInn(Role role)
    {
        var inn = Find(role, (int)EBuildingType.inn);
        Reckon(role, inn);
        role.Push(new Release_PushBuildMessageVo { builds = [Current(role, inn)] });
    }

    /// <summary>A full store is doubled, too, and what such a day has left there stays until it is collected.</summary>
    int Holds(Release_BuildingMessageVo building, int room) => Math.Max(building.product, (int)(room * FactorOf(building)));

    /// <summary>A merchant has begun to trade, or has left.</summary>
    internal void ReckonMarkets(Role role)
    {
        var markets = role.State<City>().Buildings.FindAll(static b => b.buildingid <= (int)EBuildingType.market_04 && b.level > 0);
        foreach (var market in markets)
        {
            PutBy(role, market, Now, FactorOf(market));
            Reckon(role, market);
        }
        role.Push(new Release_PushBuildMessageVo { builds = [.. markets.Select(m => Current(role, m))] });
    }

    /// <summary>What the extensions of the training ground have granted so far.</summary>
    float Granted(Release_BuildingMessageVo building, int technology, float none) =>
        Row(building.buildingid).technologyList.Take(building.extLevel).LastOrDefault(id => id / 100 == technology) is > 0 and var id
            ? GameUtil.FloatParse(Realm.Tables.Get<Release_BuildingTechnologyConfigVo>(id)!.value1) : none;

    /// <summary>What a building's extension grants as a share.</summary>
    internal float Granted(Role role, EBuildingType type, int technology) =>
        role.State<City>().Buildings.Find(b => b.buildingid == (int)type) is { } building ? Granted(building, technology, 0) : 0;

    /// <summary>The row of a technology that an extension of one of his buildings grants, null while none does.</summary>
    internal Release_BuildingTechnologyConfigVo? Extended(Role role, int technology) => role.State<City>().Buildings
        .Select(building => Row(building.buildingid).technologyList.Take(building.extLevel).LastOrDefault(id => id / 100 == technology))
        .Select(Realm.Tables.Get<Release_BuildingTechnologyConfigVo>).FirstOrDefault(row => row != null);

    /// <summary>The row of the level that a building of the role has, null while there is none.</summary>
    internal T? Standing<T>(Role role, EBuildingType type) where T : BBuildingSubConfigVo =>
        role.State<City>().Buildings.Find(b => b.buildingid == (int)type) is { } building ? Level(building, building.level) as T : null;

    /// <summary>What a military technology adds at the level that the role has learnt.</summary>
    internal float Bonus(Role role, int technology) => Learnt(role, technology) is { } row ? GameUtil.FloatParse(row.value1) : 0;

    /// <summary>The row of a military technology that the role has learnt, null while he hasn't.</summary>
    internal Release_BuildingTechnologyConfigVo? Learnt(Role role, int technology) =>
        Realm.Tables.Get<Release_BuildingTechnologyConfigVo>(role.State<City>().Technologies.Find(id => id / 100 == technology));

    /// <summary>What a building's extension adds to its output or room.</summary>
    internal int Extension(Role role, int building) => role.State<City>().Buildings.Find(b => b.buildingid == building) is { } found ? Extension(found) : 0;

    int Extension(Release_BuildingMessageVo building) =>
        building.extLevel > 0 && Row(building.buildingid).technologyList is { } technologies && technologies.Count >= building.extLevel
        && Realm.Tables.Get<Release_BuildingTechnologyConfigVo>(technologies[building.extLevel - 1]) is { } row ? GameUtil.IntParse(row.value1) : 0;

    /// <summary>How many times over a building brings what it makes now.</summary>
    float FactorOf(Release_BuildingMessageVo building) => Get<Doubles>().For(ActivityType.BuildingDouble, building.buildingid);

    static int Made(Release_BuildingMessageVo building, DateTime by, float factor)
    {
        if (building.level == 0 || building.productSpeed <= 0) return building.product;
        var made = building.product + Math.Truncate((by - building.startProduceTime).TotalSeconds / building.productSpeed * factor);
        return (int)Math.Max(building.product, Math.Min(made, building.productUpperLimit));
    }

    /// <summary>What has been made by then no longer depends on how fast more is made, nor on what more is worth.</summary>
    static void PutBy(Role role, Release_BuildingMessageVo building, DateTime by, float factor)
    {
        if (!role.State<City>().Ends.ContainsKey(building.buildingid)) (building.product, building.startProduceTime) = (Made(building, by, factor), by);
    }

    /// <summary>The same for all that a day makes worth more, when it begins and when it ends.</summary>
    internal void PutBy(Role role, DateTime by, List<int> buildings, Func<int, float> factorOf)
    {
        var makers = role.State<City>().Buildings.FindAll(b => b is { level: > 0, productSpeed: > 0 } && buildings.Contains(b.buildingid));
        foreach (var building in makers)
        {
            PutBy(role, building, by, factorOf(building.buildingid));
            Reckon(role, building);
        }
        role.Push(new Release_PushBuildMessageVo { builds = [.. makers.Select(b => Current(role, b))] });
    }

    [Request(303011)]
    void Collect(Session s, Release_HarvestProductsSendVo request)
    {
        var (role, building) = (s.Role, Find(s.Role, request.buildId));
        Refused.If(role.State<City>().Ends.ContainsKey(building.buildingid), Codes.BadRequest);
        var made = Made(building, Now, FactorOf(building));
        Refused.If(made == 0 || building.productSpeed <= 0, Codes.BadRequest);
        var fitted = role.Give((EBuildingType)building.buildingid switch
        {
            <= EBuildingType.market_04 => Resources.Silver,
            <= EBuildingType.farm_04 => Resources.Grain,
            _ => StrategyBook,
        }, made);
        Refused.If(fitted == 0, Codes.Full);
        (building.product, building.startProduceTime) = (made - (int)fitted, Now);
        Reckon(role, building);
        role.Did(Deed.Harvested, building.buildingid);
        s.Reply(new Release_HarvestProductsMessageVo { building = building, resource = role.Changes() });
    }

    /// <summary>How many times over an affair is rewarded: the department doubles some.</summary>
    internal int TimesRewarded(Role role) =>
        Standing<Release_BuildingDepartmentConfigVo>(role, EBuildingType.department) is { } row && Realm.Chance(row.reward_crit_rate1) ? 2 : 1;

    /// <summary>Adds a merit to those on the stele. True when they are enough for a great reward, and are counted anew.</summary>
    internal bool Engrave(Role role)
    {
        if (Standing<Release_BuildingSteleConfigVo>(role, EBuildingType.stele) is not { } row) return false;
        var stele = Current(role, Find(role, (int)EBuildingType.stele));
        var full = ++stele.product >= row.crit_number;
        if (full) stele.product = 0;
        role.Push(new Release_PushBuildMessageVo { builds = [stele] });
        return full;
    }

    // ---- extending and learning -------------------------------------------------------------------------------

    [Request(303016)]
    void Extend(Session s, Release_ExtBuildSendVo request)
    {
        var (role, building, row) = (s.Role, Find(s.Role, request.buildingId), Row(request.buildingId));
        Refused.If((EBuildingType)row.id is EBuildingType.department or EBuildingType.stele or EBuildingType.military, Codes.NotAvailable);
        Refused.If(building.level == 0 || role.State<City>().Ends.ContainsKey(row.id), Codes.BadRequest);
        var (steps, reached) = row.extendBuildingLevelList.Count > 0 ? (row.extendBuildingLevelList, building.level) : (row.extendPlayerLevelList, role.Level);
        Refused.If(building.extLevel >= steps.Count, Codes.Highest);
        Refused.If(reached < steps[building.extLevel], Codes.NotReached);
        PutBy(role, building, Now, FactorOf(building));
        building.extLevel++;
        Reckon(role, building);
        s.Reply(new Release_ExtBuildMessageVo { build = building, resource = role.Changes() });
    }

    [Request(319001)]
    void Technologies(Session s, Release_GetTechnologyListSendVo request) =>
        s.Reply(new Release_GetTechnologyListMessageVo { techIds = s.Role.State<City>().Technologies });

    [Request(319003)]
    void Learn(Session s, Release_UpgradeTechnologySendVo request)
    {
        var (role, learnt, row) = (s.Role, s.Role.State<City>().Technologies, Row((int)EBuildingType.military));
        var place = row.technologyList.FindIndex(id => id / 100 == request.techType);
        Refused.If(place < 0 || Find(role, row.id).level < row.extendBuildingLevelList[place], Codes.NotReached);
        var known = learnt.FindIndex(id => id / 100 == request.techType);
        var level = known < 0 ? request.techType * 100 + 1 : learnt[known] + 1;
        var next = Realm.Tables.Get<Release_BuildingTechnologyConfigVo>(level) ?? throw new Refused(Codes.Highest);
        Refused.If(role.Record.technologyPoint < next.cost_point, Codes.FewPoints);
        role.Record.technologyPoint -= next.cost_point;
        if (known < 0) learnt.Add(next.id);
        else learnt[known] = next.id;
        role.Did(Deed.TechnologyRaised, request.techType);
        s.Reply(new Release_UpgradeTechnologyMessageVo { techIds = learnt, resource = role.Changes() });
    }

    /// <summary>Gives back all points for gold.</summary>
    [Request(319005)]
    void Forget(Session s, Release_ResetTechnologySendVo request)
    {
        var (role, learnt) = (s.Role, s.Role.State<City>().Technologies);
        Refused.If(learnt.Count == 0, Codes.BadRequest);
        role.Take(Resources.Gold, (long)Realm.Constants.GetCurConfigValue(3001));
        foreach (var id in learnt)
            for (var level = id / 100 * 100 + 1; level <= id; level++)
                role.Record.technologyPoint += Realm.Tables.Get<Release_BuildingTechnologyConfigVo>(level)!.cost_point;
        learnt.Clear();
        s.Reply(new Release_ResetTechnologyMessageVo { techIds = learnt, resource = role.Changes() });
    }

    [Operator("city", "how far a player's buildings have come")]
    string ShowCity(Role role) => string.Join(' ', role.State<City>().Buildings.Where(static b => b.level > 0)
        .Select(b => $"{Realm.Tables.Get<Release_BuildingConfigVo>(b.buildingid)?.namec} {b.level}"));

    [Operator("building", "a building's level, for example: building 12 1 for an inn")]
    void SetLevel(Role role, int building, int level)
    {
        var record = role.State<City>().Buildings.Find(b => b.buildingid == building) ?? throw new OperatorException($"there is no building {building}");
        role.State<City>().Ends.Remove(building);
        (record.level, record.startProduceTime, record.constructState) = (level, Now, level > 0 ? (int)EConstructState.BuildComplete : 0);
        Reckon(role, record);
        role.Push(new Release_PushBuildMessageVo { builds = [record] });
    }
}
