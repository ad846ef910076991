using System.Globalization;
using Game.General;
using Game.Strategics;

namespace Game.GrainPrinting;

/// <summary>The player's seals and the four discs into which he sets them.</summary>
public sealed class Release_GrainPrintingData : Release_BaseData
{
    const int Slots = 5, Locked = -1, SlotLevels = 8303, SlotsByQuality = 8304, NeedsLevel = 329, NeedsEquipment = 330, SlotOpened = 333;
    const int ElementNames = 1580, DiscNames = 1576, WholeArmy = 1604, WithoutArmy = 28;

    public static Release_GrainPrintingData Ins => DataMgr.g_Ins.GetBaseData<Release_GrainPrintingData>()!;

    /// <summary>Both in the order in which they came. A stack stays when its last seal is gone.</summary>
    public readonly OrderedDictionary<int, Release_WheelDiscVo> dicWheelDiscType_Vo = [];
    public readonly OrderedDictionary<int, BGrainPrintingVo> dicGrainPrintType_Vo = [];

    public Action<int>? updateWheelDiscDelegate, UpdateGrainPrintingsDelegate;
    public Action<int, int[]>? UnLockSlotSucessDelegate;
    public Action<bool>? LevelUpGrainPrintDelegate;
    /// <summary>The disc that the player looks at.</summary>
    public int curSelectWheelDiscType;

    public override void Init()
    {
        foreach (var type in System.Enum.GetValues<WheelDiscType>()) AddWheelDisc((int)type, [.. Enumerable.Repeat(Locked, Slots)]);
    }

    public override void Reset()
    {
        dicWheelDiscType_Vo.Clear();
        dicGrainPrintType_Vo.Clear();
        (updateWheelDiscDelegate, UpdateGrainPrintingsDelegate, UnLockSlotSucessDelegate, LevelUpGrainPrintDelegate) = (null, null, null, null);
        curSelectWheelDiscType = 0;
    }

    // ---- records ----------------------------------------------------------------------------------------------

    public Release_WheelDiscVo AddWheelDisc(int WheelDiscId, int[] defaultState)
    {
        if (!dicWheelDiscType_Vo.TryGetValue(WheelDiscId, out var disc))
            dicWheelDiscType_Vo.Add(WheelDiscId, disc = new(WheelDiscId, new() { wheelDiscType = WheelDiscId, grainPrintsId = defaultState }));
        return disc;
    }

    public void UpdateWheelDiscs(List<Release_WheelDiscMessageVo>? list)
    {
        foreach (var record in list ?? []) UpdateWheelDisc(record);
    }

    public Release_WheelDiscVo? UpdateWheelDisc(Release_WheelDiscMessageVo? record)
    {
        if (record == null) return null;
        if (!dicWheelDiscType_Vo.TryGetValue(record.wheelDiscType, out var disc))
        {
            disc = new(record.wheelDiscType, record);
            dicWheelDiscType_Vo.Add(record.wheelDiscType, disc);
        }
        else
        {
            if (disc.messageVo is { } held) held.UpdateData(record);
            else disc.messageVo = record;
            disc.UpdateInfo();
        }
        updateWheelDiscDelegate?.Invoke(record.wheelDiscType);
        return disc;
    }

    public void UpdateGrainPrintings(List<Release_GrainPrintingMessageVo>? list)
    {
        foreach (var record in list ?? []) UpdateGrainPrint(record);
    }

    public BGrainPrintingVo? UpdateGrainPrint(Release_GrainPrintingMessageVo? record)
    {
        if (record == null) return null;
        if (!dicGrainPrintType_Vo.TryGetValue(record.grainPrintingId, out var seal))
        {
            seal = new(record.grainPrintingId, record);
            dicGrainPrintType_Vo.Add(record.grainPrintingId, seal);
        }
        else
        {
            if (seal.messageVo is { } held) held.UpdateData(record);
            else seal.messageVo = record;
            seal.UpdateInfo();
        }
        UpdateGrainPrintingsDelegate?.Invoke(record.grainPrintingId);
        return seal;
    }

    public Release_WheelDiscVo? GetWheelDisc(int wd_type) => dicWheelDiscType_Vo.GetValueOrDefault(wd_type);
    public BGrainPrintingVo? GetGrainPrint(int id) => dicGrainPrintType_Vo.GetValueOrDefault(id);
    public List<Release_WheelDiscVo> GetWheelDiscList() => [.. dicWheelDiscType_Vo.Values];

    /// <summary>What is in the bag, the highest first.</summary>
    public List<BGrainPrintingVo> GetGrainPrintList() => [.. dicGrainPrintType_Vo.Values
        .Where(static seal => seal is { Count: > 0, configVo: not null })
        .OrderByDescending(static seal => seal.GetLevel()).ThenBy(static seal => seal.configVo!.wenyintype)];

    public BGrainPrintingVo? GetFirstGrainPrint() => GetGrainPrintList().FirstOrDefault();

    public void LevelUpGrainPrintDel(bool success) => LevelUpGrainPrintDelegate?.Invoke(success);

    // ---- how they are shown -----------------------------------------------------------------------------------

    /// <summary>One attribute with its value, as the table "att" words it.</summary>
    public string GetDesc(int type, float delta)
    {
        if (Row<Release_AttConfigVo>(type) is not { txt: not "" } row) return "";
        if (row.numtype is not (1 or 2))
        {
            Log.Error($"att.csv表中配置了没有意义的数值加成类型： 错误id：{type}   错误类型：{row.numtype}");
            return "";
        }
        var text = row.txt.Replace("%s", (row.numtype == 2 ? delta * 100 : delta).ToString("G7", CultureInfo.InvariantCulture));
        return type == WithoutArmy ? text : Text(WholeArmy) + text;
    }

    public string GetPropertyDesc(Release_GrainPrintingConfigVo? configVo) =>
        configVo == null ? "" : string.Join('\n', configVo.propertyAddDic.Select(property => GetDesc(property.Key, property.Value)));

    static string Named(int type, int most, Func<int, string> name) => type >= 1 && type <= most ? name(type) : "";

    public string GetGrainPrintTypeStrByType(int type) => Named(type, 5, static element => Text(ElementNames + element));
    public string GetWheelDiscTypeName(int type) => Named(type, 4, static disc => Text(DiscNames + disc));
    public string GetWheelDiscIcon(int type) => Named(type, 4, static disc => $"ui_wy_{6 + disc:d4}_01");
    public string GetMiddleSpriteNameByType(int type, bool allSlotUnlocked) => Named(type, 4, disc => $"ui_wy_{10 + disc:d4}_0{(allSlotUnlocked ? 2 : 1)}");

    public List<Release_GrainPrintingConfigVo> GetGrainPrintListByType(int wenyinType) =>
        (Release_ConfigManager.g_Ins.GetList<Release_GrainPrintingConfigVo>() ?? []).FindAll(row => row.wenyintype == wenyinType);

    public int GetGrainPrintFragmentIdByType(int wenyinType) => wenyinType is >= 1 and <= 5 ? Release_GrainPrintingConfigVo.Fragments + wenyinType : -1;

    // ---- what opens a slot ------------------------------------------------------------------------------------

    /// <summary>Tells the player why a slot is locked. True when it isn't, or when the realm is about to open it.</summary>
    public bool CheckEquipQualityAndLevelLimit(int slotId, int wheelDiscType)
    {
        var slots = Cells.Ints(CurConfigManager.g_Ins.GetCurCurConfigValue(SlotsByQuality));
        var levels = Cells.Ints(CurConfigManager.g_Ins.GetCurCurConfigValue(SlotLevels));
        if (slotId < 1 || slotId > slots.Count || slotId > levels.Count)
        {
            Log.Error("孔位id异常 id = " + slotId);
            return false;
        }
        if (GetWheelDisc(curSelectWheelDiscType) is not { messageVo: { } record } disc || disc.SlotValue(slotId) is not (< 0 and > int.MinValue)) return true;
        if (record.limit < slotId)
        {
            var rarity = GetUnlockSlotNeedEquipQuality(slotId, [.. slots.Select(static (count, i) => (i + 1, count))]);
            Tell(NeedsEquipment, ("%s1", Release_Const.GetColorName((ERare)rarity)), ("%s2", Release_Language.GetEEquipTypeDesc((EEquipType)wheelDiscType)));
            return false;
        }
        if (Role is not { } role || role.level >= levels[slotId - 1]) return true;
        Tell(NeedsLevel, ("%s", levels[slotId - 1].ToString()));
        return false;
    }

    /// <summary>The rarity that opens a slot, of pairs of a rarity and how many slots it opens.</summary>
    public int GetUnlockSlotNeedEquipQuality(int slotid, List<(int Rarity, int Slots)> list) =>
        list.Find(pair => pair.Slots >= slotid) is { Rarity: not 0 and var rarity } ? rarity : list.LastOrDefault().Rarity;

    static void Tell(int tip, params ReadOnlySpan<(string Place, string Word)> words)
    {
        if (Row<Release_TipsConfigVo>(tip)?.textChinese is not { Length: > 0 } text) return;
        foreach (var (place, word) in words) text = text.Replace(place, word);
        MediatorMgr.g_Ins.OpenTipsMediator(text);
    }

    public void TellOfSlots(int wheelDiscType, int[] slots)
    {
        foreach (var slot in slots) if (slot > 0) Tell(SlotOpened, ("%s1", GetWheelDiscTypeName(wheelDiscType)), ("%s2", slot.ToString()));
        SoundManager.g_Ins.sePlayer.PlaySE("ui_baoshishengji");
    }

    /// <summary>0 asks about the seals themselves, another number about the discs.</summary>
    public bool HasRedPoint(int type) => MediatorMgr.g_Ins.IsSystemOpen("Release_GrainPrintingMediator", false) && (type == 0
        ? dicGrainPrintType_Vo.Values.Any(static seal => seal.HasGrainPrintRedPoint())
        : dicWheelDiscType_Vo.Values.Any(static disc => disc.HasWheelDiscRedPoint()));

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendUpGradeGrainPrint(int grainPrintingId, int count) =>
        NetManager.Ins.SendSocket(new Release_GrainPrintingUpgradeSendVo { grainPrintingId = grainPrintingId, count = count });
    public void SendSetGrainPrint(int operateType, int lunPanType, int grainPrintsId, int slotId) => NetManager.Ins.SendSocket(
        new Release_GrainPrintingOperateAllSendVo { lunPanType = lunPanType, operateType = operateType, grainPrintsId = grainPrintsId, slotId = slotId });
    public void SendUnInstallGrainPrint(int operateType, int lunPanType, int slotId) =>
        NetManager.Ins.SendSocket(new Release_UnInstallGrainPrintSendVo { wheelDiscType = lunPanType, optionType = operateType, slotId = slotId });

    internal void Changed(Release_WheelDiscMessageVo? disc, List<Release_GrainPrintingMessageVo> seals, List<Release_GlobalPropertyMessageVo> props)
    {
        UpdateGrainPrintings(seals);
        UpdateWheelDisc(disc);
        Release_StrategicsData.Ins.UpdateGlobalProperty(props);
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}

public sealed class Release_UpgradeGrainPrintingReceive : Release_BaseReceive<Release_GrainPrintingUpgradeMessageVo>
{
    protected override void ProcessDataSuccess(Release_GrainPrintingUpgradeMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_GrainPrintingData.Ins.UpdateGrainPrint(vo.grainPrinting);
        Release_GrainPrintingData.Ins.UpdateGrainPrint(vo.nextGrainPrinting);
        Release_GrainPrintingData.Ins.LevelUpGrainPrintDel(true);
        Release_StrategicsData.Ins.UpdateGlobalProperty(vo.grainPrintingProps);
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}

public sealed class Release_GrainPrintingOperateAllReceive : Release_BaseReceive<Release_GrainPrintingOperateAllMessageVo>
{
    protected override void ProcessDataSuccess(Release_GrainPrintingOperateAllMessageVo vo) =>
        Release_GrainPrintingData.Ins.Changed(vo.wheelDisc, vo.grainPrintingList, vo.grainPrintingProps);
}

public sealed class Release_UnInstallGrainPrintReceive : Release_BaseReceive<Release_UnInstallGrainPrintMessageVo>
{
    protected override void ProcessDataSuccess(Release_UnInstallGrainPrintMessageVo vo) =>
        Release_GrainPrintingData.Ins.Changed(vo.wheelDisc, vo.grainPrintingList, vo.grainPrintingProps);
}

/// <summary>Slots have opened. Once the window has been seen it shows that; before, a few words do.</summary>
public sealed class Release_UnlockWheelDiscSlotReceive : Release_BaseReceive<Release_UnlockWheelDiscSlotMessageVo>
{
    protected override void ProcessDataSuccess(Release_UnlockWheelDiscSlotMessageVo vo)
    {
        var seals = Release_GrainPrintingData.Ins;
        seals.UpdateWheelDisc(vo.wheelDisc);
        if (vo.wheelDisc == null) return;
        if (seals.UnLockSlotSucessDelegate is { } listeners) listeners(vo.wheelDisc.wheelDiscType, vo.unlockslotIds);
        else if (Role?.level >= CurConfigManager.g_Ins.WenYinOpenPlayerLevel)
            seals.TellOfSlots(vo.wheelDisc.wheelDiscType, vo.unlockslotIds);
    }
}

public sealed class Release_PushWheelDiscReceive : Release_BaseReceive<Release_PushWheelDiscMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushWheelDiscMessageVo vo) => Release_GrainPrintingData.Ins.UpdateWheelDiscs(vo.wheelDiscs);
}
