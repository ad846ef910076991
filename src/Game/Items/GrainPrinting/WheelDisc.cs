namespace Game.GrainPrinting;

/// <summary>One line of what a disc's levels add.</summary>
public readonly record struct AAttributeInfo(bool showNumInfo, bool showLevelInfo, bool showLock, string attrDesc, int level, int unLockLevel, string color);

/// <summary>One of the four discs, with the seals in it.</summary>
public sealed class Release_WheelDiscVo
{
    const int Elements = 5, SlotLevels = 8303, MostOfElement = 8306;
    const string Reached = "16bc0a", NotReached = "bebeb7";

    public int wheelDiscType;
    public Release_WheelDiscMessageVo? messageVo;
    public Release_WheelDiscConfigVo? configVo;

    public Release_WheelDiscVo(int _wheelDiscType, Release_WheelDiscMessageVo? _messageVo)
    {
        (wheelDiscType, messageVo) = (_wheelDiscType, _messageVo);
        Init();
    }

    static Release_GrainPrintingData Data => Release_GrainPrintingData.Ins;
    static Release_GrainPrintingConfigVo? Row(int seal) => seal > 0 ? Row<Release_GrainPrintingConfigVo>(seal) : null;

    public void Init()
    {
        var first = wheelDiscType * 1000 + 1;
        if (Row<Release_WheelDiscConfigVo>(first) is { } row) configVo = row;
        else Log.Error("BWheelDiscVo Init BWheelDiscConfigVo 未找到：id = " + first);
    }

    public void UpdateInfo() => Init();

    // ---- the seals in it --------------------------------------------------------------------------------------

    /// <summary>What a slot holds: a seal, 0 when it is free, less when it is locked or there is none.</summary>
    public int SlotValue(int slot) =>
        messageVo != null && slot >= 1 && slot <= messageVo.grainPrintsId.Length ? messageVo.grainPrintsId[slot - 1] : int.MinValue;
    public bool HasFreeSlot => messageVo?.grainPrintsId.Contains(0) == true;

    IEnumerable<Release_GrainPrintingConfigVo> Set => (messageVo?.grainPrintsId ?? []).Select(Row).OfType<Release_GrainPrintingConfigVo>();

    /// <summary>How many there are of each element, metal first.</summary>
    public int[] GetCountByType() => [.. Enumerable.Range(1, Elements).Select(GetSetGrainDiscCountByType)];
    public int GetSetGrainDiscCountByType(int type) => Set.Count(seal => seal.wenyintype == type);
    public List<Release_GrainPrintingConfigVo> GetOneGrainPrintListByType(int type) =>
        [.. Set.Where(seal => seal.wenyintype == type).OrderByDescending(static seal => seal.wenyinquality)];
    public int GetGrainPrintTotalLevel() => Set.Sum(static seal => seal.wenyinlevel);

    public bool isReachMaxCount(int type) =>
        CurConfigManager.g_Ins.GetCurCurConfigValue(MostOfElement).Split(';') is [{ Length: > 0 } most, ..]
        && GetSetGrainDiscCountByType(type) >= GameUtil.IntParse(most);

    // ---- its levels -------------------------------------------------------------------------------------------

    static IEnumerable<Release_WheelDiscConfigVo> LevelsOf(int type) =>
        (Release_ConfigManager.g_Ins.GetList<Release_WheelDiscConfigVo>() ?? []).Where(row => (int)row.lunPanType == type);

    /// <summary>The highest level that so many levels of seals reach.</summary>
    public Release_WheelDiscConfigVo? GetWheelDiscName(int type, int totalLevel) =>
        LevelsOf(type).LastOrDefault(row => row.unlocklevel <= totalLevel);
    public int ConvertWheelDiscLevelToGrainPrintLevel(int type, int wheelDiscLevel) =>
        LevelsOf(type).LastOrDefault(row => row.lunpanlevel == wheelDiscLevel)?.unlocklevel ?? -1;

    /// <summary>What the levels of the disc that is looked at add.</summary>
    public List<AAttributeInfo> GetUnLockAttributeList(int level)
    {
        var lines = new List<AAttributeInfo>();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_WheelDiscConfigVo>() ?? [])
        {
            if (row.id / 1000 != Data.curSelectWheelDiscType) continue;
            var locked = level < row.unlocklevel;
            foreach (var (i, (type, value)) in row.propertyAddDic.Index())
            {
                var first = i == 0;
                lines.Add(new(first, first, first && locked, Data.GetDesc(type, value), row.lunpanlevel, row.unlocklevel, locked ? NotReached : Reached));
            }
        }
        return lines;
    }

    /// <summary>The role level that opens a slot.</summary>
    public int GetWheelDiscSlotUnlockLevel(int slotId) => Cells.AllInts(CurConfigManager.g_Ins.GetCurCurConfigValue(SlotLevels)).ElementAtOrDefault(slotId - 1);

    // ---- red points -------------------------------------------------------------------------------------------

    /// <summary>A seal from the bag could be set there, or is better than the one there. Of an element that is full, that one has to come out first.</summary>
    public bool HasSlotRedPoint(int slot) => SlotValue(slot) is >= 0 and var set && Data.GetGrainPrintList().Exists(seal => seal.configVo is { } row
        && (set == 0 || row.id % 100 > set % 100) && (row.wenyintype == Row(set)?.wenyintype || !isReachMaxCount(row.wenyintype)));

    /// <summary>Whether some seal fits into a free slot.</summary>
    public bool CanFill => messageVo != null && Enumerable.Range(1, messageVo.grainPrintsId.Length).Any(slot => SlotValue(slot) == 0 && HasSlotRedPoint(slot));

    public bool HasWheelDiscRedPoint() => messageVo != null && Enumerable.Range(1, messageVo.grainPrintsId.Length).Any(HasSlotRedPoint);
}

/// <summary>Seals of one kind and level.</summary>
public sealed class BGrainPrintingVo
{
    public int id;
    public Release_GrainPrintingMessageVo? messageVo;
    public Release_GrainPrintingConfigVo? configVo;

    public BGrainPrintingVo(int _id, Release_GrainPrintingMessageVo? _messageVo)
    {
        (id, messageVo) = (_id, _messageVo);
        UpdateInfo();
    }

    public int Count => messageVo?.grainPrintingCount ?? 0;

    public void UpdateInfo()
    {
        if (Row<Release_GrainPrintingConfigVo>(id) is { } row) configVo = row;
        else Log.Error("BGrainPrintingVo Init BGrainPrintingConfigVo 未找到：id = " + id);
    }

    public int GetLevel() => configVo?.wenyinlevel ?? 0;
    public bool IsMaxCount() => messageVo != null && Count >= configVo?.maxquantity;
    public bool IsMaxLevel() => configVo?.nextid == 0;

    public bool HasGrainPrintRedPoint() => configVo is { nextid: not 0 } row && Count >= row.expend && Role?.coin >= row.coinExpend;
}
