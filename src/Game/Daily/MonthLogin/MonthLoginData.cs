namespace Game.MonthLogin;

public enum MonthLoginItemState { HadSignState, ResignState, CurSignState, NoAchieveState }

/// <summary>A day of this month: month × 100 + day.</summary>
public sealed class Release_MonthLoginVo(int id, MonthLoginItemState state)
{
    public readonly int id = id;
    public readonly Release_SignmonthlyConfigVo? configVo = Row<Release_SignmonthlyConfigVo>(id);
    public MonthLoginItemState state = state;
}

/// <summary>The days of this month on which the player has signed, and what their number brings next.</summary>
public sealed class Release_MonthLoginData : Release_BaseData
{
    const int Factors = 8402;

    public static Release_MonthLoginData Ins => DataMgr.g_Ins.GetBaseData<Release_MonthLoginData>()!;

    public Release_MonthLoginMessageVo curMonthLoginMessageVo = new();
    public readonly OrderedDictionary<int, Release_MonthLoginVo> dicMonthLoginVo = [];
    /// <summary>Modules that the realm has closed: 1 monthly sign-in, 2 the second first recharge, 3 the second growth fund.</summary>
    public List<int> closeModuleList = [];
    public Action? updateCurMonthLoginDelegate, updateAccumulateRewardDelegate;
    public Action<int>? updateMonthLoginItemDelegate;

    public override void Reset()
    {
        (updateCurMonthLoginDelegate, updateAccumulateRewardDelegate, updateMonthLoginItemDelegate) = (null, null, null);
        curMonthLoginMessageVo = new();
        dicMonthLoginVo.Clear();
    }

    public void UpdateModule(List<int> closeList) => closeModuleList = closeList;

    public void UpdateCurMonthLoginData(Release_MonthLoginMessageVo? record)
    {
        if (record == null) return;
        curMonthLoginMessageVo.UpdateData(record);
        InitDate();
        updateCurMonthLoginDelegate?.Invoke();
    }

    /// <summary>The month's days by the device's date. What was signed in another month counts as nothing.</summary>
    public void InitDate()
    {
        var today = FrameClock.Current.LocalNow.Date;
        var now = today.Month * 100 + today.Day;
        dicMonthLoginVo.Clear();
        foreach (var day in Enumerable.Range(1, DateTime.DaysInMonth(today.Year, today.Month)))
        {
            var id = today.Month * 100 + day;
            dicMonthLoginVo[id] = new(id, id.CompareTo(now) switch
            {
                < 0 => MonthLoginItemState.ResignState,
                0 => MonthLoginItemState.CurSignState,
                _ => MonthLoginItemState.NoAchieveState,
            });
        }
        var signed = curMonthLoginMessageVo.hadSignDayList;
        if (signed is [var first, ..] && first / 100 != today.Month) Log.Info($"当前月份与服务器月份时间不符合：{today.Month}:{first / 100}");
        foreach (var id in signed)
            if (dicMonthLoginVo.TryGetValue(id, out var day)) day.state = MonthLoginItemState.HadSignState;
    }

    /// <summary>The realm's day may end before the device's or after it, and only then it takes gold for it.</summary>
    internal static bool IsOver(int id) => TimeSystemMgr.g_Ins.ServerTime is var now && now.Month * 100 + now.Day > id;

    public void UpdateMonthLoginItem(int id, MonthLoginItemState state)
    {
        if (!dicMonthLoginVo.TryGetValue(id, out var day)) return;
        day.state = state;
        updateMonthLoginItemDelegate?.Invoke(id);
    }

    public List<Release_MonthLoginVo> GetMonthLoginVoList() => [.. dicMonthLoginVo.Values];

    public Release_MonthLoginVo? GetMonthLoginVo(int id)
    {
        if (dicMonthLoginVo.TryGetValue(id, out var day)) return day;
        Log.Error("GetMonthLogin Error : " + id);
        return null;
    }

    public void CheckAcrossDay()
    {
        curMonthLoginMessageVo.dayReSignTimes = 0;
        InitDate();
        RefreshMenu();
    }

    public int GetHadSignNum() => dicMonthLoginVo.Values.Count(static day => day.state == MonthLoginItemState.HadSignState);

    /// <summary>The factor on the price of signing late, which rises with the times of that day.</summary>
    public int GetCostByResignNum(int count) => FactorFor(Row<Release_CurConfigConfigVo>(Factors)?.parameterChinese, count);

    public static int FactorFor(string? tiers, int count)
    {
        var steps = (tiers ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(static tier => Cells.Ints(tier, '|')).Where(static tier => tier.Count == 2).ToList();
        return steps.Count == 0 ? 0 : (steps.FindLast(tier => tier[0] <= count) ?? steps[0])[1];
    }

    public bool IsShowMonthLoginRedPoint() => dicMonthLoginVo.Values.Any(static day => day.state == MonthLoginItemState.CurSignState)
        || GetHadSignNum() >= NextReward?.signdayaccumulate;

    /// <summary>What so many signed days bring next; null when all is claimed.</summary>
    public Release_SignAccumulateConfigVo? NextReward => Row<Release_SignAccumulateConfigVo>(curMonthLoginMessageVo.acSignRewardIndex);

    public void SendMonthLoginReq(int dayOfMonth) => NetManager.Ins.SendSocket(new Release_MonthLoginReqSendVo { dayOfMonth = dayOfMonth });
    public void SendReceiveAccSignAwardReq(int awardId) => NetManager.Ins.SendSocket(new Release_ReceiveAccSignAwardReqSendVo { awardId = awardId });

    // ---- answers ----------------------------------------------------------------------------------------------

    internal static void ShowGains(Release_CurrencyMessageVo? resource, List<Release_ShowItemMessageVo> items)
    {
        Release_CurrencyData.Ins.UpdateResource(resource);
        foreach (var item in items) MediatorMgr.g_Ins.OpenTipItemMediator(item.itemId, item.itemNum);
    }

    internal static void RefreshMenu() => MenuButton.RefreshNews<MonthLoginButton>();
}

public sealed class BMonthLoginRespReceive : Release_BaseReceive<Release_MonthLoginRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_MonthLoginRespMessageVo vo)
    {
        var data = Release_MonthLoginData.Ins;
        Release_MonthLoginData.ShowGains(vo.resource, vo.items);
        data.curMonthLoginMessageVo.dayReSignTimes = vo.resign;
        if (!data.curMonthLoginMessageVo.hadSignDayList.Contains(vo.dayOfMonth)) data.curMonthLoginMessageVo.hadSignDayList.Add(vo.dayOfMonth);
        data.UpdateMonthLoginItem(vo.dayOfMonth, MonthLoginItemState.HadSignState);
        Release_MonthLoginData.RefreshMenu();
    }
}

public sealed class Release_ReceiveAccSignAwardRespReceive : Release_BaseReceive<Release_ReceiveAccSignAwardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveAccSignAwardRespMessageVo vo)
    {
        var data = Release_MonthLoginData.Ins;
        Release_MonthLoginData.ShowGains(vo.resource, vo.items);
        data.curMonthLoginMessageVo.acSignRewardIndex = vo.awardId;
        data.updateAccumulateRewardDelegate?.Invoke();
        Release_MonthLoginData.RefreshMenu();
    }
}

public sealed class Release_PushMonthLoginReceive : Release_BaseReceive<Release_PushMonthLoginMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushMonthLoginMessageVo vo)
    {
        Release_MonthLoginData.Ins.UpdateCurMonthLoginData(vo.monthLogin);
        Release_MonthLoginData.RefreshMenu();
    }
}
