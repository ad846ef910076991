namespace Game.Building;

/// <summary>One technology and how far it is learnt. The id is its type times 100 plus the level, at level 0 that of the first.</summary>
public class BTechnologyVo(int type)
{
    public readonly int type = type;
    public int id = type * 100 + 1, level, maxLevel;
}

/// <summary>Granted by extending buildings.</summary>
public sealed class BExtendTechnologyVo(int type) : BTechnologyVo(type);

/// <summary>Learnt with technology points once the military building is high enough.</summary>
public sealed class BMilitaryTechnologyVo(int type) : BTechnologyVo(type)
{
    public bool isUnlock { get; private set; }
    public int unlockLevel { get; private set; }

    public void CheckUnlock()
    {
        (isUnlock, unlockLevel) = (false, 0);
        if (Release_BuildingData.Ins.GetBuilding((int)EBuildingType.military) is not { configVo: { } row } building) return;
        var index = row.technologyList.FindIndex(id => id / 100 == type);
        if (index < 0 || index >= row.extendBuildingLevelList.Count) return;
        unlockLevel = row.extendBuildingLevelList[index];
        isUnlock = building.level >= unlockLevel;
    }
}

public sealed class Release_BuildingTechnologyData : Release_BaseData
{
    readonly Dictionary<int, BMilitaryTechnologyVo> dicMilitaryTechType_Vo = [];
    readonly Dictionary<int, BExtendTechnologyVo> dicExtendTechType_Vo = [];

    public static Release_BuildingTechnologyData Ins => DataMgr.g_Ins.GetBaseData<Release_BuildingTechnologyData>()!;

    public Action? updateMilitaryTechnologyDelegate;

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_BuildingTechnologyConfigVo>() ?? [])
            if (row.cost_point < 1) AddExtendTechnology(row.id);
            else AddMilitaryTechnology(row.id);
    }

    public void AddExtendTechnology(int techId) => Add(dicExtendTechType_Vo, techId, static type => new(type));
    public void AddMilitaryTechnology(int techId) => Add(dicMilitaryTechType_Vo, techId, static type => new(type));

    static void Add<T>(Dictionary<int, T> all, int id, Func<int, T> make) where T : BTechnologyVo
    {
        if (!all.TryGetValue(id / 100, out var technology)) all.Add(id / 100, technology = make(id / 100));
        technology.maxLevel = Math.Max(technology.maxLevel, id % 10);
    }

    public override void Reset()
    {
        dicMilitaryTechType_Vo.Clear();
        dicExtendTechType_Vo.Clear();
        updateMilitaryTechnologyDelegate = null;
    }

    public void UpdateMilitaryTechnology(List<int> techIds)
    {
        Learn(dicMilitaryTechType_Vo, techIds, "Update MilitaryTechnology techId Error : ");
        updateMilitaryTechnologyDelegate?.Invoke();
        Role?.UpdateExpRate();
    }

    public void UpdateExtendTechnology()
    {
        var built = Release_BuildingData.Ins.GetBuildingList().Where(b => b.messageVo != null);
        Learn(dicExtendTechType_Vo, built.SelectMany(b => b.configVo.technologyList.Take(b.extLevel)), "Update ExtendTechnology techId Error : ");
    }

    static void Learn<T>(Dictionary<int, T> all, IEnumerable<int> ids, string unknown) where T : BTechnologyVo
    {
        foreach (var id in ids)
            if (!all.TryGetValue(id / 100, out var technology)) Log.Error(unknown + id);
            else if (id >= technology.id) (technology.id, technology.level) = (id, id % 10);
    }

    public void ClearMilitaryTechnologyVo()
    {
        foreach (var technology in dicMilitaryTechType_Vo.Values) (technology.id, technology.level) = (technology.type * 100 + 1, 0);
        updateMilitaryTechnologyDelegate?.Invoke();
    }

    public BMilitaryTechnologyVo? GetMilitaryTechnologyVo(int techType) => Find(dicMilitaryTechType_Vo, techType);
    public BExtendTechnologyVo? GetExtendTechnologyVo(int techType) => Find(dicExtendTechType_Vo, techType);
    public List<BMilitaryTechnologyVo> GetMilitaryTechnologyVoList() => [.. dicMilitaryTechType_Vo.Values];

    static T? Find<T>(Dictionary<int, T> all, int type) where T : BTechnologyVo
    {
        if (!all.TryGetValue(type, out var technology)) Log.Error("GetBuildingTechnologyVo techType Error : " + type);
        return technology;
    }

    /// <summary>The player has the points for something that he could learn now.</summary>
    public bool CanLearn => dicMilitaryTechType_Vo.Values.Any(static technology =>
    {
        technology.CheckUnlock();
        return technology.isUnlock && technology.level < technology.maxLevel
            && Row<Release_BuildingTechnologyConfigVo>(technology.type * 100 + technology.level + 1)?.cost_point <= Role?.technologyPoint;
    });

    public bool IsTechUnLock(int type)
    {
        var technology = new BMilitaryTechnologyVo(type);
        technology.CheckUnlock();
        return technology.isUnlock;
    }

    public void SendGetTechnologyList() => NetManager.Ins.SendSocket(new Release_GetTechnologyListSendVo());
    public void SendUpgradeTechnology(int techType) => NetManager.Ins.SendSocket(new Release_UpgradeTechnologySendVo { techType = techType });
    public void SendResetTechnology() => NetManager.Ins.SendSocket(new Release_ResetTechnologySendVo());

    // ---- what they give ---------------------------------------------------------------------------------------

    /// <summary>The row of the learnt level, whichever family the type belongs to.</summary>
    Release_BuildingTechnologyConfigVo? Learnt(int type)
    {
        var technology = dicExtendTechType_Vo.GetValueOrDefault(type) ?? (BTechnologyVo?)dicMilitaryTechType_Vo.GetValueOrDefault(type);
        return technology is { level: > 0 } ? Row<Release_BuildingTechnologyConfigVo>(technology.id) : null;
    }

    int Whole(int type, int none = 0) => Learnt(type) is { } row ? GameUtil.IntParse(row.value1) : none;
    int Whole2(int type, int none) => Learnt(type) is { } row ? GameUtil.IntParse(row.value2) : none;
    float Real(int type, float none = 0) => Learnt(type) is { } row ? GameUtil.FloatParse(row.value1) : none;

    static List<int> Rounds(string? cell) => [.. (cell ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries).Select(GameUtil.IntParse)];

    public int MarketProduceAdd => Whole(1);
    public int FarmProduceAdd => Whole(2);
    public int GrainCapacityAdd => Whole(4);
    public int SilverCapacityAdd => Whole(5);
    public int MonarchRewardCoinAdd => Whole(6);
    public int TradeLimitAdd => Whole(7);
    public int ExpeditionCount => Whole(8, 1);
    public int StrategicBookProductionAdd => Whole(9);
    public bool HasExpeditionStrategicBookRewardTech => dicExtendTechType_Vo.GetValueOrDefault(10) is { level: > 0 };
    public int ExpeditionStrategicBookRewardPlayerLevel => Whole(10);
    public float ExpeditionStrategicBookRewardMultiplying => Learnt(10) is { } row ? GameUtil.FloatParse(row.value2) : 1;
    public List<int> ExpeditionRewardRoundList => Rounds(Learnt(11)?.value1);
    public int ExpeditionRewardMultiplying => Whole2(11, 1);
    public float StrategicBookProductionMultiplying => Real(12, 1);
    public float EquipReinforceAddRate => Real(13);
    public int TacticsExpMultiplying => Whole(14, 1);
    public float ClaimMilitaryExploitMinRate => ExploitRate(0);
    public float ClaimMilitaryExploitMaxRate => ExploitRate(1);
    public int AtkCityRankAdd => Whole(16);
    public int TaskMilitaryExploitMultiplying => Whole2(17, 1);
    public int AtkCityRankMaxGrade => Whole(18, 3);
    public float AtkCityExpAddRate => Real(19);
    public float ArenaExpAddRate => Real(20);
    public int ExpFlagTimeAdd => Whole(21);
    public int MilitaryExploitFlagTimeAdd => Whole(22);
    public List<int> MonarchRewardGiftRoundList => Rounds(Learnt(23)?.value2);
    public bool IsPreciousGift => Learnt(24) != null;

    float ExploitRate(int end) => Learnt(15)?.value2.Split('|') is { Length: 2 } ends && ends[end] != "" ? GameUtil.FloatParse(ends[end]) : 0;
}

public sealed class Release_GetTechnologyListReceive : Release_BaseReceive<Release_GetTechnologyListMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetTechnologyListMessageVo message)
    {
        Release_BuildingTechnologyData.Ins.UpdateMilitaryTechnology(message.techIds);
        Screen<Release_BuildingInfoMediator>()?.Close();
        Screen<Release_BuildingTechnologyMediator>()?.Open();
    }
}

public sealed class BUpgradeTechnologyReceive : Release_BaseReceive<Release_UpgradeTechnologyMessageVo>
{
    protected override void ProcessDataSuccess(Release_UpgradeTechnologyMessageVo message)
    {
        Release_CurrencyData.Ins.UpdateResource(message.resource);
        Release_BuildingTechnologyData.Ins.UpdateMilitaryTechnology(message.techIds);
    }
}

public sealed class Release_ResetTechnologyReceive : Release_BaseReceive<Release_ResetTechnologyMessageVo>
{
    protected override void ProcessDataSuccess(Release_ResetTechnologyMessageVo message)
    {
        Release_CurrencyData.Ins.UpdateResource(message.resource);
        Release_BuildingTechnologyData.Ins.ClearMilitaryTechnologyVo();
    }
}
