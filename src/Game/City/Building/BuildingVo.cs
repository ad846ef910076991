namespace Game.Building;

public enum EBuildingType
{
    none, market_01, market_02, market_03, market_04, farm_01, farm_02, farm_03, farm_04, pub, warehouse_food, warehouse_money, inn,
    department, banquet, forging, firm, stele, army, military,
}

/// <summary>How far the server is with a building.</summary>
public enum EConstructState { Empty = 0, Building = 1, BuildComplete = 2, Upgrading = 3 }

/// <summary>How the city shows a building.</summary>
public enum EBuildingUIState { empty = 0, tip = 1, canBuild = 2, building = 3, buildComplete = 4, upgrading = 5 }

/// <summary>One building: its row, the server's record of it, and what follows from both.</summary>
public sealed partial class Release_BuildingVo
{
    public const int COLLECT_INTERVAL = 20;

    public readonly int id;
    public readonly EBuildingType type;
    public readonly Release_BuildingConfigVo configVo;
    public readonly int maxLevel, maxExtendLevel;
    public Release_BuildingMessageVo? messageVo;
    public Release_BuildEventConfigVo? buildEventConfigVo;
    public DateTime lastCollectTime = DateTime.MinValue, finishTime;

    public Release_BuildingVo(Release_BuildingConfigVo row, Release_BuildingMessageVo? record)
    {
        (id, type, configVo, messageVo) = (row.id, (EBuildingType)row.id, row, record);
        maxLevel = GetMaxLevel();
        maxExtendLevel = row.technologyList.Count;
        if (record != null) buildEventConfigVo = EventRow(record);
    }

    public EBuildingUIState state { get; private set; }
    public int level { get; private set; }
    public int extLevel { get; private set; }
    public BBuildingSubConfigVo? currentSubConfigVo { get; private set; }
    public BBuildingSubConfigVo? nextSubConfigVo { get; private set; }

    static Release_BuildEventConfigVo? EventRow(Release_BuildingMessageVo record) => Row<Release_BuildEventConfigVo>(record.eventId);

    public void UpdateInfo()
    {
        if (messageVo != null)
        {
            (level, extLevel) = (messageVo.level, messageVo.extLevel);
            buildEventConfigVo = EventRow(messageVo);
        }
        state = GetBuildingState();
        currentSubConfigVo = GetSubConfigVo(level);
        nextSubConfigVo = GetSubConfigVo(level + 1);
    }

    public EBuildingUIState GetBuildingState() => (EConstructState?)messageVo?.constructState switch
    {
        EConstructState.Building => EBuildingUIState.building,
        EConstructState.Upgrading => EBuildingUIState.upgrading,
        _ when level != 0 => EBuildingUIState.buildComplete,
        _ when CanBuild() => EBuildingUIState.canBuild,
        null => EBuildingUIState.tip,
        _ => EBuildingUIState.empty,
    };

    // ---- levels -----------------------------------------------------------------------------------------------

    public BBuildingSubConfigVo? GetSubConfigVo(int level) => Release_ConfigManager.g_Ins.GetBuildingLevel(type, level);
    public int GetMaxLevel() => Release_ConfigManager.g_Ins.GetBuildingLevels(type);

    static int RoleLevel => Role?.level ?? 0;

    public bool CanBuild() => RoleLevel >= configVo.level_demand
        && configVo.dicBuildingId_Level.All(need => Release_BuildingData.Ins.GetBuildingLevel(need.Key) >= need.Value);

    public bool IsTip() => messageVo == null && !CanBuild();

    public bool CanLevelUp() => messageVo != null && state == EBuildingUIState.buildComplete && level < maxLevel && level < RoleLevel;

    public bool CanExtend()
    {
        if (messageVo == null || state != EBuildingUIState.buildComplete) return false;
        if (type is EBuildingType.department or EBuildingType.stele or EBuildingType.military) return false;
        var (steps, reached) = configVo.extendBuildingLevelList.Count > 0
            ? (configVo.extendBuildingLevelList, level) : (configVo.extendPlayerLevelList, RoleLevel);
        return extLevel < steps.Count && reached >= steps[extLevel];
    }

    // ---- output -----------------------------------------------------------------------------------------------

    /// <summary>What could be collected now.</summary>
    public int GetProduct(float curMultiple)
    {
        if (messageVo is not { productSpeed: > 0 } record || state != EBuildingUIState.buildComplete) return 0;
        var now = TimeSystemMgr.g_Ins.ServerTime;
        if (lastCollectTime != DateTime.MinValue && (now - lastCollectTime).TotalSeconds < COLLECT_INTERVAL) return 0;
        var made = record.product + Math.Truncate((now - record.startProduceTime).TotalSeconds / record.productSpeed * curMultiple);
        return (int)Math.Min(record.productUpperLimit, Math.Max(0, made));
    }

    /// <summary>What stands on its button: in the while after a collection, what had no room in the store.</summary>
    public int GetStored(float curMultiple)
    {
        var made = GetProduct(curMultiple);
        return made < 1 && this is { state: EBuildingUIState.buildComplete, type: not EBuildingType.stele, messageVo: { product: >= 1 } record }
            ? Math.Min(record.product, record.productUpperLimit) : made;
    }

    /// <summary>False, with a tip, when the store is full.</summary>
    public bool CanCollect()
    {
        if (GetStored(1) <= 0 || type > EBuildingType.farm_04 && type != EBuildingType.army) return false;
        if (!IsStoreFull) return true;
        var tip = Row<Release_TipsConfigVo>(type <= EBuildingType.market_04 ? 1 : 2);
        if (tip != null) MediatorMgr.g_Ins.OpenTipsMediator(tip.textChinese);
        return false;
    }

    /// <summary>Vault or granary can't take what is made here.</summary>
    public bool IsStoreFull => Role is var role && type switch
    {
        <= EBuildingType.market_04 => (role?.coin ?? 0) >= (role?.silver_capacity ?? 0),
        <= EBuildingType.farm_04 => (role?.food ?? 0) >= (role?.grain_capacity ?? 0),
        _ => false,
    };

    /// <summary>What the extension of a market or farm adds to its store.</summary>
    public static int GetFramAndMarketExtAddCapacity(int id, int extLevel)
    {
        if (id <= 0 || extLevel <= 0) return 0;
        if (Row<Release_BuildingConfigVo>(id) is not { } row || row.technologyList.Count < extLevel) return 0;
        var technology = Row<Release_BuildingTechnologyConfigVo>(row.technologyList[extLevel - 1]);
        return technology == null ? 0 : GameUtil.IntParse(technology.value1);
    }
}

/// <summary>The level tables by building, a row's id being the level, and what both sides reckon from them.</summary>
public static class BuildingLevels
{
    /// <summary>The gold that ends a construction with so many seconds left.</summary>
    public static int GoldFor(float seconds) => (int)MathF.Ceiling(seconds switch
    {
        > 7200 => (seconds - 7200) / 60 + 190,
        > 3600 => (seconds - 3600) / 50 + 118,
        > 1800 => (seconds - 1800) / 40 + 73,
        > 720 => (seconds - 720) / 30 + 37,
        > 300 => (seconds - 300) / 25 + 20,
        >= 0 => seconds / 15,
        _ => 0,
    });

    /// <summary>Strategy books in a day, with what the training ground's extensions grant.</summary>
    public static float BooksADay(Release_BuildingArmyConfigVo row, float multiplied, float added) => multiplied * (86400f / row.book_production) + added;

    /// <summary>The price of the so-many-th time by a list "count|price;...": each price holds until the next count.</summary>
    public static int PriceOf(string list, int times)
    {
        List<(int Count, int Price)> steps = Cells.Amounts(list);
        return steps.LastOrDefault(step => step.Count <= times, steps.FirstOrDefault()).Price;
    }

    static string Table(EBuildingType type) => type switch
    {
        >= EBuildingType.market_01 and <= EBuildingType.farm_04 => "build_market_farm",
        EBuildingType.warehouse_food or EBuildingType.warehouse_money => "build_warehouse",
        EBuildingType.pub or EBuildingType.inn or EBuildingType.department or EBuildingType.banquet or EBuildingType.forging or EBuildingType.firm
            or EBuildingType.stele or EBuildingType.army or EBuildingType.military => "build_" + type,
        _ => "",
    };

    public static BBuildingSubConfigVo? GetBuildingLevel(this TableStore tables, EBuildingType type, int level) =>
        tables.Get(Table(type), level) as BBuildingSubConfigVo;
    public static int GetBuildingLevels(this TableStore tables, EBuildingType type) => tables.GetDic(Table(type))?.Count ?? 1;
}
