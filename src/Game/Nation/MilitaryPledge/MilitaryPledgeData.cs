namespace Game.Military;

public enum eAwardState { Recieved = -1, NotReach = 0, CanRecieve = 1 }

/// <summary>A pledge with the record of its progress.</summary>
public sealed class Release_MilitaryPledgeVo
{
    public readonly int id;
    public Release_MilitaryPledgeTaskMessageVo? messageVo;
    public Release_MilitaryPledgeConfigVo? configVo;

    public Release_MilitaryPledgeVo(int pledgeId, Release_MilitaryPledgeTaskMessageVo? record)
    {
        (id, messageVo) = (pledgeId, record);
        Init();
    }

    public void Init()
    {
        if (Row<Release_MilitaryPledgeConfigVo>(id) is { } row) configVo = row;
        else Log.Error("BMilitaryPledgeVo Init BMilitaryPledgeConfigVo 未找到：id = " + id);
    }

    public void UpdateInfo() => Init();

    public void Merge(Release_MilitaryPledgeTaskMessageVo record)
    {
        if (messageVo is { } kept) kept.UpdateData(record);
        else messageVo = record;
        Init();
    }

    public bool IsFinished() => configVo != null && messageVo is { } record && record.progress >= record.requireProgress;
    public bool HasRedPoint() => IsFinished() && messageVo is { state: false };
    public int GetMilitaryPledgeProgress() => messageVo?.progress ?? 0;
    public int GetMilitaryPledgeRequireProgress() => messageVo?.requireProgress ?? 0;

    /// <summary>How much of the goal is reached, never more than all of it.</summary>
    public float Share => messageVo is { requireProgress: > 0 } record ? Math.Clamp(record.progress / (float)record.requireProgress, 0, 1) : 0;

    public eAwardState GetMilitaryPledgeState() => messageVo switch
    {
        { state: true } => eAwardState.Recieved,
        { } record when record.progress >= record.requireProgress => eAwardState.CanRecieve,
        _ => eAwardState.NotReach,
    };
}

/// <summary>The pledges of the day and of the week.</summary>
public sealed class Release_MilitaryPledgeData : Release_BaseData
{
    public const int Daily = 1, Weekly = 2;
    const int BandWidth = 8904, NoGoal = 999;

    public static Release_MilitaryPledgeData Ins => DataMgr.g_Ins.GetBaseData<Release_MilitaryPledgeData>()!;

    public readonly Records<int, Release_MilitaryPledgeVo, Release_MilitaryPledgeTaskMessageVo> dicMilitaryPledge_Vo = new(static record => record.id,
        static record => new(record.id, record), static (pledge, record) => pledge.Merge(record));

    DateTime m_ToldOn;

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_MilitaryPledgeConfigVo>() ?? []) dicMilitaryPledge_Vo.TryAdd(row.id, Fresh(row.id));
    }

    public override void Reset() => dicMilitaryPledge_Vo.Reset();

    // ---- what has not been heard of yet -----------------------------------------------------------------------

    /// <summary>The row of a pledge's step for the band of levels that the role is in.</summary>
    public int GetMilitaryPledgeTaskDataId(int pledgeId, int level)
    {
        var width = CurConfigManager.g_Ins.GetCurConfigValue(BandWidth);
        return width == 0 ? 0 : level + pledgeId * 100000 + (int)MathF.Ceiling(Release_RoleData.Ins.curLevel / width) * 100;
    }

    Release_MilitaryPledgeVo Fresh(int id) => new(id, new()
    {
        id = id, requireProgress = Row<Release_MilitaryPledgeLevelConfigVo>(GetMilitaryPledgeTaskDataId(id, 0))?.require ?? NoGoal,
    });

    public void InitMilitaryPledgeDefaultData(Release_MilitaryPledgeVo pledge) => dicMilitaryPledge_Vo[pledge.id] = Fresh(pledge.id);

    /// <summary>What got no goal before the role's level was known.</summary>
    public void InitMilitaryPledges()
    {
        foreach (var pledge in GetMilitaryPledgeTaskVoList())
            if (pledge.messageVo is { requireProgress: NoGoal }) InitMilitaryPledgeDefaultData(pledge);
    }

    /// <summary>What the realm told on entering today is today's already.</summary>
    public void ResetMilitaryPledge(int type)
    {
        if (m_ToldOn == FrameClock.Current.LocalNow.Date) return;
        foreach (var pledge in GetMilitaryPledgeTaskVoList())
            if (pledge.configVo?.type == type) InitMilitaryPledgeDefaultData(pledge);
    }

    // ---- questions --------------------------------------------------------------------------------------------

    /// <summary>All of a type; of any with 0.</summary>
    public List<Release_MilitaryPledgeVo> GetListByType(int type) =>
        [.. dicMilitaryPledge_Vo.Values.Where(pledge => type == 0 || pledge.configVo?.type == type)];

    public List<Release_MilitaryPledgeVo> GetMilitaryPledgeTaskVoList() => [.. dicMilitaryPledge_Vo.Values];
    public Release_MilitaryPledgeVo? GetMilitaryPledgeTaskVo(int id) => dicMilitaryPledge_Vo.GetValueOrDefault(id);
    public bool HasRedPointByType(int type) => GetListByType(type).Exists(static pledge => pledge.HasRedPoint());
    public bool HasNotFinishTask() => GetListByType(0).Exists(static pledge => pledge is { configVo: not null, messageVo: not null } && !pledge.IsFinished());
    public bool IsFinishAllTask(int type) => GetListByType(type).TrueForAll(static pledge => pledge.IsFinished());

    // ---- records ----------------------------------------------------------------------------------------------

    public void UpdateMilitaryPledgeTasks(List<Release_MilitaryPledgeTaskMessageVo> records)
    {
        m_ToldOn = FrameClock.Current.LocalNow.Date;
        dicMilitaryPledge_Vo.Take(records);
    }

    public Release_MilitaryPledgeVo? UpdateMilitaryPledgeTask(Release_MilitaryPledgeTaskMessageVo? record) => dicMilitaryPledge_Vo.Take(record);

    public void SendRecieveMilitaryPledgeTaskAwardReq(int id) => NetManager.Ins.SendSocket(new Release_RecieveMilitaryPledgeTaskSendVo { id = id });
}

public sealed class Release_RecieveMilitaryPledgeTaskReceive : Release_BaseReceive<Release_RecieveMilitaryPledgeTaskMessageVo>
{
    protected override void ProcessDataSuccess(Release_RecieveMilitaryPledgeTaskMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_MilitaryPledgeData.Ins.UpdateMilitaryPledgeTask(vo.militaryPledgeMessageVo);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.awards);
    }
}

public sealed class Release_PushMilityPledgeTaskMessageReceive : Release_BaseReceive<Release_PushMilityPledgeTaskMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushMilityPledgeTaskMessageVo vo) =>
        Release_MilitaryPledgeData.Ins.UpdateMilitaryPledgeTask(vo.militaryPledgeMessageVo);
}
