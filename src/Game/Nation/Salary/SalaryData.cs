namespace Game.Salary;

public enum SalaryType { NoGet, Get, HasGet }

/// <summary>The salary of an office, and whether the player may have it today.</summary>
public sealed class Release_FiefSalaryVo(int id)
{
    public readonly int id = id;
    public SalaryType state;
    public readonly Release_SalaryConfigVo? configVo = Row<Release_SalaryConfigVo>(id);
}

/// <summary>What the player earned yesterday by his office.</summary>
public sealed class Release_FiefSalaryData : Release_BaseData
{
    public static Release_FiefSalaryData Ins => DataMgr.g_Ins.GetBaseData<Release_FiefSalaryData>()!;

    public readonly Dictionary<int, Release_FiefSalaryVo> dicFiefSalaryVos = [];
    /// <summary>The office that yesterday's salary is for, 0 until the realm has told.</summary>
    public int curSalaryId;
    public Action<int>? updateFiefSalaryDelegate;
    public Action<bool>? updateRedPointDelegate;

    static int Offices => Release_ConfigManager.g_Ins.GetList<Release_SalaryConfigVo>()?.Count ?? 0;

    /// <summary>A salary waits to be claimed.</summary>
    public static bool Waits =>
        DataMgr.g_Ins.GetBaseData<Release_FiefSalaryData>() is { } data && data.GetFiefSalaryVo(data.curSalaryId)?.state == SalaryType.Get;

    public override void Init() => InitData();

    public void InitData()
    {
        for (var id = 1; id <= Offices; id++) Of(id);
    }

    public override void Reset()
    {
        dicFiefSalaryVos.Clear();
        curSalaryId = 0;
        (updateFiefSalaryDelegate, updateRedPointDelegate) = (null, null);
    }

    Release_FiefSalaryVo Of(int id) => dicFiefSalaryVos.TryGetValue(id, out var known) ? known : dicFiefSalaryVos[id] = new(id);

    public Release_FiefSalaryVo? GetFiefSalaryVo(int id) => dicFiefSalaryVos.GetValueOrDefault(id);

    public Release_FiefSalaryVo? UpdateFiefSalary(Release_FiefSalaryMessageVo? record)
    {
        if (record == null) return null;
        var (previous, isPaid) = (curSalaryId, record.office <= Offices);
        curSalaryId = record.office;
        var salary = isPaid ? Of(record.office) : null;
        if (salary != null) salary.state = record.received ? SalaryType.HasGet : SalaryType.Get;
        if (previous != 0 && previous != record.office)
        {
            if (GetFiefSalaryVo(previous) is { } former)
            {
                former.state = SalaryType.NoGet;
                updateFiefSalaryDelegate?.Invoke(previous);
            }
            else if (isPaid) Log.Info("昨日俸禄的id出错：" + previous); // he had no paid office
        }
        updateFiefSalaryDelegate?.Invoke(record.office);
        updateRedPointDelegate?.Invoke(salary?.state == SalaryType.Get);
        return salary;
    }

    public void SendReceiveSalaryRewardReq() => NetManager.Ins.SendSocket(new Release_ReceiveSalaryRewardReqSendVo());
}

public sealed class BFiefSalaryReceive : Release_BaseReceive<Release_FiefSalaryMessageVo>
{
    protected override void ProcessDataSuccess(Release_FiefSalaryMessageVo vo) => Release_FiefSalaryData.Ins.UpdateFiefSalary(vo);
}

public sealed class Release_ReceiveSalaryRewardRespReceive : Release_BaseReceive<Release_ReceiveSalaryRewardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveSalaryRewardRespMessageVo vo)
    {
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.rewards);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_FiefSalaryData.Ins.UpdateFiefSalary(vo.salary);
    }
}
