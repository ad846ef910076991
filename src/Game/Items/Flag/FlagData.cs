using Game.General;
using Game.Strategics;
using Game.World;

namespace Game.Flag;

/// <summary>The national flag and the four of the beasts.</summary>
public enum FlagType { None = 0, StateType = 701, TortoiseType, BirdType, TigerType, DragonType }

/// <summary>One flag as the screens see it.</summary>
public sealed class Release_FlagVo
{
    public Release_FlagVo(int configId, Release_ArmyFlagMessageVo message)
    {
        (flagId, messageVo) = (Release_FlagData.FlagOf(configId), message);
        Follow(configId);
    }

    public int flagId { get; }
    public int flagConfigId { get; private set; }
    public Release_ArmyFlagMessageVo messageVo { get; }
    public Release_FlagConfigVo? configVo { get; private set; }
    /// <summary>Experience of the time online since the server's last record.</summary>
    public int accumulateNum;

    public bool isOpen => messageVo.isOpen;
    public int LevelExp => messageVo.levelexp + accumulateNum;
    public int DayExp => messageVo.dayexp + accumulateNum;
    /// <summary>The most experience of a day; 0 for flags that don't gain any.</summary>
    public int DayCap => configVo?.Streng_paramList is [_, _, var most] ? most : 0;

    public void UpdateInfo()
    {
        messageVo.isOpen = true;
        Follow(messageVo.flagConfigId);
    }

    void Follow(int configId)
    {
        (flagConfigId, accumulateNum) = (configId, 0);
        configVo = Row<Release_FlagConfigVo>(configId);
    }
}

/// <summary>The role's army flags, and which of them the flag screen looks at.</summary>
public sealed class Release_FlagData : Release_BaseData
{
    const int ListedFlags = 8204, StatesOfFlags = 8205;

    public static Release_FlagData Ins => DataMgr.g_Ins.GetBaseData<Release_FlagData>()!;

    public readonly Dictionary<int, Release_FlagVo> dicArmyFlag_Vo = []; // in the order in which they came
    public Release_FlagVo? curSelectFlagVo;
    /// <summary>Flag and state that are looked at: the first digits of a row's id.</summary>
    public int curStateId;
    public bool isFirstFlagTipShow;

    /// <summary>A flag's record has come.</summary>
    public Action<int>? updateFlagDelegate;
    /// <summary>A flag has gained enough for its next level.</summary>
    public Action<int>? UpdateTabRedPointDelegate;
    /// <summary>The role may stand under another flag.</summary>
    public Action? UpdatEChangeArmyFlagDelegate;

    public override void Reset()
    {
        dicArmyFlag_Vo.Clear();
        (curSelectFlagVo, curStateId, isFirstFlagTipShow) = (null, 0, false);
        (updateFlagDelegate, UpdateTabRedPointDelegate, UpdatEChangeArmyFlagDelegate) = (null, null, null);
    }

    // ---- ids --------------------------------------------------------------------------------------------------

    public static int FlagOf(int configId) => configId / 10000;
    public static int StateIdOf(int configId) => configId / 100;
    public static bool IsState(int stateId) => stateId / 100 == (int)FlagType.StateType;
    public static int GetStateByFlagConfigId(int configId) => configId % 10000 / 100;
    public static int GetLevelByFlagConfigId(int configId) => configId % 100;
    public static Release_FlagConfigVo? FirstRowOf(int stateId) => Row<Release_FlagConfigVo>(stateId * 100);

    /// <summary>How many states a flag goes through; none when that isn't told.</summary>
    public static int? StatesOf(int flagId)
    {
        var states = CurConfigManager.g_Ins.GetCurCurConfigValue(StatesOfFlags);
        return states == "" ? null : Cells.AllInts(states).ElementAtOrDefault(flagId % 10 - 1) is > 0 and var own ? own : 1;
    }

    // ---- records ----------------------------------------------------------------------------------------------

    public void UpdateArmyFlag(List<Release_ArmyFlagMessageVo>? flags)
    {
        foreach (var flag in flags ?? []) UpdateArmyFlag(flag);
    }

    public Release_FlagVo? UpdateArmyFlag(Release_ArmyFlagMessageVo? message)
    {
        if (message == null) return null;
        var key = FlagOf(message.flagConfigId);
        if (dicArmyFlag_Vo.TryGetValue(key, out var flag)) flag.messageVo.UpdateData(message);
        else dicArmyFlag_Vo[key] = flag = new(message.flagConfigId, message);
        flag.UpdateInfo();
        updateFlagDelegate?.Invoke(key);
        return flag;
    }

    /// <summary>Lists the flags that can still be won, and looks at the one that is ready for something.</summary>
    public void InitData()
    {
        var listed = CurConfigManager.g_Ins.GetCurCurConfigValue(ListedFlags);
        if (listed == "") return;
        foreach (var id in Cells.AllInts(listed))
            if (id != 0 && id * 10000 + 100 is var first) dicArmyFlag_Vo.TryAdd(id, new(first, new() { flagConfigId = first, isOpen = false }));
        UpdateCurData(GetFlagVo(FindSelectFlagId()));
    }

    public int FindSelectFlagId()
    {
        var found = (int)FlagType.StateType;
        foreach (var (id, flag) in dicArmyFlag_Vo)
            if (flag is { isOpen: true, configVo: { ui_type: (int)FlagUIType.Mormal, next_level: not 0 } row }
                && flag.messageVo.levelexp >= row.Streng_up) found = id;
        return found;
    }

    public void UpdateCurData(Release_FlagVo? flag)
    {
        if (flag != null) (curSelectFlagVo, curStateId) = (flag, StateIdOf(flag.flagConfigId));
    }

    public Release_FlagVo? GetFlagVo(int flagId) => dicArmyFlag_Vo.GetValueOrDefault(flagId);
    public Release_FlagVo? GetFirstFlagVo() => GetFlagVo((int)FlagType.StateType);
    public List<Release_FlagVo> GetFlagVoList() => [.. dicArmyFlag_Vo.Values];

    /// <summary>The beasts' flags, those that he has first.</summary>
    public List<Release_FlagVo> GetSpecialFlagVoList() => [.. dicArmyFlag_Vo.Values
        .Where(static flag => flag.flagId != (int)FlagType.StateType)
        .OrderByDescending(static flag => flag.isOpen).ThenBy(static flag => flag.flagId)];

    // ---- growing ----------------------------------------------------------------------------------------------

    /// <summary>Called every second: reckons the experience of the time online as the server does, one interval at a time.</summary>
    public void UpdateInlineProgressData()
    {
        foreach (var flag in dicArmyFlag_Vo.Values)
        {
            if (flag is not { isOpen: true, configVo: { ui_type: (int)FlagUIType.Mormal } row }) continue;
            if (row is not { Streng_type: (int)FlagStrengthType.UpLevelByOnlineTime, Streng_paramList: [var interval, var gain, var most] }) continue;
            var next = flag.messageVo.expStartTime.AddSeconds(interval);
            if (Release_WorldData.Ins.GetDeltaTime(next) > 0 || flag.DayExp >= most) continue;
            flag.accumulateNum += Math.Min(gain, most - flag.DayExp);
            flag.messageVo.expStartTime = next;
            if (flag.LevelExp >= row.Streng_up) UpdateTabRedPointDelegate?.Invoke(flag.flagId);
        }
    }

    /// <summary>Whether the next step of the national flag can be paid.</summary>
    public bool JudgeIsEnoughConsume() =>
        GetFirstFlagVo()?.configVo is not { } row || row.next_level != 0 && row.Costs.All(static cost =>
            Row<Release_ItemConfigVo>(cost.Id) == null || (int)Release_ItemManager.g_Ins.GetItemNum(cost.Id) >= cost.Count);

    /// <summary>The flag can take its next step now.</summary>
    public bool IsReady(Release_FlagVo flag)
    {
        if (flag is not { isOpen: true, configVo: { } row }) return false;
        switch ((FlagUIType)row.ui_type)
        {
            case FlagUIType.ContainOtherSteps: return JudgeIsEnoughConsume();
            case FlagUIType.Special: return false;
            case FlagUIType.Mormal: return row.next_level != 0 && flag.LevelExp >= row.Streng_up;
            default:
                Log.Error("没有该军旗的ui类型");
                return false;
        }
    }

    public bool IsShowhFlagRedPoint(int _) => MediatorMgr.g_Ins.IsSystemOpen<Release_FlagMediator>(false) && dicArmyFlag_Vo.Values.Any(IsReady);

    /// <summary>The national flag that a level has raised when he was away, or just before he left.</summary>
    public void RecallRaised()
    {
        const int None = 1;
        var held = GetFirstFlagVo() is { isOpen: true } flag ? flag.flagConfigId : None;
        if (StateIdOf(held) > StateIdOf(Release_LocalDataMgr.g_Ins.SeenFlag ??= held)) TellRaised(held);
    }

    public static void TellRaised(int configId) => MediatorMgr.g_Ins.Tell(News.Flag, () => Screen<Release_FlagGainMediator>()?.ShowUI(configId));

    public void RefreshChangeArmyFlag() => UpdatEChangeArmyFlagDelegate?.Invoke();

    // ---- requests ---------------------------------------------------------------------------------------------

    /// <summary>One step after the other: each begins where the last has led, which only its answer tells.</summary>
    public void SendUpgradeArmyFlagReq(int flagID)
    {
        if (!NetManager.Ins.Awaits<Release_UpgradeArmyFlagReqSendVo>()) NetManager.Ins.SendSocket(new Release_UpgradeArmyFlagReqSendVo { flagID = flagID });
    }

    public void SendChangeArmyFlagReq(int flagID) => NetManager.Ins.SendSocket(new Release_ChangeArmyFlagReqSendVo { flagID = flagID });
}

public sealed class Release_UpgradeArmyFlagRespReceive : Release_BaseReceive<Release_UpgradeArmyFlagRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_UpgradeArmyFlagRespMessageVo vo)
    {
        if (vo.flag is not { } message)
        {
            Log.Error("军功实体强化升级数据为null");
            return;
        }
        var flags = Release_FlagData.Ins;
        var screen = Screen<Release_FlagMediator>();
        Release_CurrencyData.Ins.UpdateResource(vo.res);
        var before = Release_FlagData.StateIdOf(flags.GetFlagVo(Release_FlagData.FlagOf(message.flagConfigId))?.flagConfigId ?? 0);
        var row = flags.UpdateArmyFlag(message)?.configVo;
        var national = row is { ui_type: (int)FlagUIType.ContainOtherSteps };
        if (!vo.succeed)
        {
            if (national) screen?.ShowEffect("junqiqianghuashibai");
            return;
        }
        Release_StrategicsData.Ins.UpdateGlobalProperty(vo.props);
        if (vo.role != null)
        {
            Release_RoleData.Ins.UpdateCurRole(vo.role);
            flags.RefreshChangeArmyFlag();
        }
        Release_GeneralData.Ins.UpdateTeamFighting(true);
        screen?.RefreshBrowsing();
        if (row == null) return;
        screen?.ShowEffect(national ? "junqiqianghuachenggong" : "junqishenjichenggong");
        if (national && Release_FlagData.StateIdOf(row.id) > before) Screen<Release_FlagGainMediator>()?.ShowUI(row.id);
    }

    protected override void ProcessDataRefused(Release_UpgradeArmyFlagRespMessageVo vo) => Screen<Release_FlagMediator>()?.ShowLacking();
}

public sealed class Release_ChangeArmyFlagRespReceive : Release_BaseReceive<Release_ChangeArmyFlagRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ChangeArmyFlagRespMessageVo vo)
    {
        if (vo.role != null) Release_RoleData.Ins.UpdateCurRole(vo.role);
        Release_FlagData.Ins.RefreshChangeArmyFlag();
    }
}

/// <summary>A flag was won or has gained experience. A new one is celebrated, and the national flag each time.</summary>
public sealed class Release_ArmyFlagPushReceive : Release_BaseReceive<Release_ArmyFlagPushMessageVo>
{
    protected override void ProcessDataSuccess(Release_ArmyFlagPushMessageVo vo)
    {
        var flags = Release_FlagData.Ins;
        if (vo.flag is { } message)
        {
            var flag = Release_FlagData.FlagOf(message.flagConfigId);
            var isNew = flags.GetFlagVo(flag) is not { isOpen: true };
            flags.UpdateArmyFlag(message);
            if (flag == (int)FlagType.StateType) Release_FlagData.TellRaised(message.flagConfigId); // it comes with a level
            else if (isNew) Screen<Release_FlagGainMediator>()?.ShowUI(message.flagConfigId);
        }
        Release_StrategicsData.Ins.UpdateGlobalProperty(vo.props);
        if (vo.role != null)
        {
            Release_RoleData.Ins.UpdateCurRole(vo.role);
            flags.RefreshChangeArmyFlag();
        }
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}
