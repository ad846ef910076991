using System.Text;
using Game.General;

namespace Game.Strategics;

/// <summary>What a level of a strategy changes, as the column "property" counts it.</summary>
public enum EStrategicsAttributeType
{
    全兵种攻击 = 1, 全兵种防御, 全兵种血量, 统帅增加, 释放战术需求怒气, 攻击距离, 防卫时间, 城战上兵上限, 美酒效果, 攻击骑兵伤害, 攻击步兵伤害,
    普攻伤害, 战术伤害, 齐射伤害加成, 攻城伤害加成, 战术伤害减免, 弓兵伤害减免, 伤害减免, 格挡概率增加, 普攻伤害减免, 击杀概率增加,
}

/// <summary>One strategy and the level that the role has reached in it.</summary>
public sealed class Release_StrategicsVo
{
    public int type, id;
    public Release_StrategicsMessageVo? messageVo;
    public Release_StrategicsConfigVo? configVo;

    public Release_StrategicsVo(int strategicsType, Release_StrategicsMessageVo? strategicsMessageVo)
    {
        (type, messageVo) = (strategicsType, strategicsMessageVo);
        Init();
    }

    public void Init()
    {
        var row = messageVo?.strategicsId ?? type * 100;
        if (Row<Release_StrategicsConfigVo>(row) is { } found) (id, configVo) = (row, found);
        else Log.Error("BStrategicsVo Init BStrategicsConfigVo 未找到：id = " + row);
    }

    public void UpdateInfo() => Init();

    public int GetLevel() => configVo?.level ?? 0;
    public bool IsMaxLevel() => configVo?.nextid == 0;

    public bool GetUnlock() => configVo != null && Release_RoleData.Ins.GetCurRoleLevel() >= configVo.unlockLevel
        && configVo.preStrategicsIdList.TrueForAll(static row => Release_StrategicsData.Ins.GetStrategics(row / 100)?.id >= row);

    /// <summary>Progress to the next level, from 0 to 1.</summary>
    public float GetExpRate()
    {
        if (messageVo == null || configVo == null) return 0;
        if (IsMaxLevel()) return 1;
        return configVo.cost == 0 ? 0 : (float)messageVo.progress / configVo.cost;
    }

    public string GetExpRateDesc() => messageVo != null && IsMaxLevel() ? Text(312)
        : $"{(configVo?.cost == 0 ? 0 : messageVo?.progress ?? 0)}/{configVo?.cost ?? 0}";

    /// <summary>The level, or what it takes to begin.</summary>
    public string GetDesc()
    {
        if (configVo == null) return "";
        if (GetUnlock()) return Text(313) + configVo.level;
        var needs = new List<string>();
        if (configVo.unlockLevel != 0) needs.Add(Text(314, configVo.unlockLevel));
        foreach (var row in configVo.preStrategicsIdList)
            if (Row<Release_StrategicsConfigVo>(row) is { } needed) needs.Add(Text(315, needed.name, needed.level));
        return Text(316) + "：" + string.Join('，', needs);
    }

    public string GetCostDesc() => $"{Release_ItemData.g_Ins.GetItemCount(Release_Const.ITEM_STRATEGICS_BOOK)}/{configVo?.per_cost ?? 0}";
}

/// <summary>The strategy tree, and the bonuses that strategies, seals and flags give to generals of one army type or to all.</summary>
public sealed class Release_StrategicsData : Release_BaseData
{
    const int BooksForRedPoint = 100;

    /// <summary>The tree, then the commanders.</summary>
    static readonly int[] s_types =
    [
        121, 122, 131, 132, 141, 221, 222, 231, 232, 241, 321, 322, 331, 332, 341, 421, 431, 511, 512, 521, 531, 532, 541, 542,
        123, 223, 323, 422,
    ];

    public static Release_StrategicsData Ins => DataMgr.g_Ins.GetBaseData<Release_StrategicsData>()!;

    public readonly Dictionary<int, Release_StrategicsVo> dicStrategicsType_Vo = [];
    public readonly Dictionary<int, Release_GlobalPropertyMessageVo> dicStrategicsPropsType_Vo = [];
    public Action<int>? updateStrategicsDelegate, updateStrategicsPropsDelegate;

    public override void Init()
    {
        foreach (var type in s_types) AddStrategics(type);
    }

    public override void Reset()
    {
        dicStrategicsType_Vo.Clear();
        dicStrategicsPropsType_Vo.Clear();
        (updateStrategicsDelegate, updateStrategicsPropsDelegate) = (null, null);
    }

    // ---- strategies -------------------------------------------------------------------------------------------

    public Release_StrategicsVo AddStrategics(int strategicsType) =>
        dicStrategicsType_Vo.TryGetValue(strategicsType, out var known) ? known : dicStrategicsType_Vo[strategicsType] = new(strategicsType, null);

    public Release_StrategicsVo? GetStrategics(int strategicsType) => dicStrategicsType_Vo.GetValueOrDefault(strategicsType);
    public List<Release_StrategicsVo> GetStrategicsList() => [.. dicStrategicsType_Vo.Values];

    public Release_StrategicsVo? UpdateStrategics(Release_StrategicsMessageVo? record)
    {
        if (record == null) return null;
        if (!dicStrategicsType_Vo.TryGetValue(record.type, out var strategics)) dicStrategicsType_Vo[record.type] = strategics = new(record.type, record);
        else
        {
            if (strategics.messageVo == null) strategics.messageVo = record;
            else strategics.messageVo.UpdateData(record);
            strategics.Init();
        }
        updateStrategicsDelegate?.Invoke(record.type);
        return strategics;
    }

    public void UpdateStrategics(List<Release_StrategicsMessageVo> records)
    {
        foreach (var record in records) UpdateStrategics(record);
    }

    // ---- bonuses ----------------------------------------------------------------------------------------------

    public Release_GlobalPropertyMessageVo? GetGlobalProperty(int strategicsPropsType)
    {
        if (dicStrategicsPropsType_Vo.TryGetValue(strategicsPropsType, out var bonus)) return bonus;
        Log.Error("GetStrategicsProps Error : " + strategicsPropsType);
        return null;
    }

    public List<Release_GlobalPropertyMessageVo> GetGlobalPropertyList() => [.. dicStrategicsPropsType_Vo.Values];

    public Release_GlobalPropertyMessageVo? UpdateGlobalProperty(Release_GlobalPropertyMessageVo? record)
    {
        if (record == null) return null;
        if (dicStrategicsPropsType_Vo.TryGetValue(record.type, out var kept)) kept.UpdateData(record);
        else dicStrategicsPropsType_Vo[record.type] = kept = record;
        updateStrategicsPropsDelegate?.Invoke(record.type);
        return kept;
    }

    public void UpdateGlobalProperty(List<Release_GlobalPropertyMessageVo> records)
    {
        foreach (var record in records) UpdateGlobalProperty(record);
    }

    // ---- what the screens show --------------------------------------------------------------------------------

    /// <summary>Enough books, and something to spend them on.</summary>
    public bool HasRedPoint() => MediatorMgr.g_Ins.IsSystemOpen("Release_StrategicsMediator", false)
        && Release_ItemData.g_Ins.GetItemCount(Release_Const.ITEM_STRATEGICS_BOOK) >= BooksForRedPoint
        && dicStrategicsType_Vo.Values.Any(static strategics => strategics.configVo != null && !strategics.IsMaxLevel() && strategics.GetUnlock());

    /// <summary>A line for each bonus of a level, the values in the colour of the next level or of this one.</summary>
    public string GetStrategicsAttributeDesc(int id, bool isNext)
    {
        if (Row<Release_StrategicsConfigVo>(id) is not { } row) return Text(359);
        var lines = new StringBuilder();
        foreach (var (attribute, value) in row.dicAttributeType_Value)
            if (attribute is >= 1 and <= 21) Add(Name(attribute), Amount((EStrategicsAttributeType)attribute, value));
        if (row.property_up > 0 && GameUtil.IntParse(row.army) is >= 1 and <= 4 and var army) Add(Text(379 + army), $"+{row.property_up}%");
        var text = lines.ToString();
        return text[..Math.Max(0, text.LastIndexOf('\n'))];

        void Add(string name, string amount)
        {
            var coloured = Release_Const.GetColorString(amount + "\n", isNext ? Release_Const.greenTextColorStr : Release_Const.yellowTextColorStr);
            lines.Append(Release_Const.GetColorString(name + coloured, Release_Const.whiteTextColorStr));
        }

        // To the player volleys are tactics. A long name has a line to itself.
        static string Name(int attribute) =>
            Text(attribute + (attribute < (int)EStrategicsAttributeType.齐射伤害加成 ? 359 : 358)) + (attribute is 5 or 10 or 11 or >= 15 ? "\n" : "");

        static string Amount(EStrategicsAttributeType attribute, float value) => attribute switch
        {
            EStrategicsAttributeType.释放战术需求怒气 => $"-{value}",
            EStrategicsAttributeType.防卫时间 => $"+{value}{Text(255)}",
            <= EStrategicsAttributeType.城战上兵上限 => $"+{value}",
            _ => $"+{value}%",
        };
    }

    public void SendUpgradeStrategics(int strategicsType) => NetManager.Ins.SendSocket(new Release_StrategicsUpgradeSendVo { strategicsType = strategicsType });
}

public sealed class Release_StrategicsUpgradeReceive : Release_BaseReceive<Release_StrategicsUpgradeMessageVo>
{
    protected override void ProcessDataSuccess(Release_StrategicsUpgradeMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        if (vo.strategics is { } strategics)
        {
            var rose = Release_StrategicsData.Ins.GetStrategics(strategics.type)?.id < strategics.strategicsId;
            Release_StrategicsData.Ins.UpdateStrategics(strategics);
            Screen<Release_StrategicsMediator>()?.UpgradeResult(strategics.type, vo.eventId, rose);
        }
        Release_StrategicsData.Ins.UpdateGlobalProperty(vo.strategicsProps);
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}

public sealed class Release_PushGlobalPropertyReceive : Release_BaseReceive<Release_PushGlobalPropertyMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushGlobalPropertyMessageVo vo) => Release_StrategicsData.Ins.UpdateGlobalProperty(vo.props);
}
