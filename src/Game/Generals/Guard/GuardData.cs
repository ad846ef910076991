namespace Game.General;

/// <summary>A post that is held.</summary>
public sealed class Release_GuardVo(Release_GuardMessageVo record)
{
    public int id = record.index;
    public Release_GuardMessageVo? messageVo = record;

    public void UpdateInfo() { }

    /// <summary>Whole seconds since the guard began.</summary>
    public int Passed => messageVo == null ? 0 : (int)(TimeSystemMgr.g_Ins.ServerTime - messageVo.startGuardTime).TotalSeconds;
}

/// <summary>The posts that generals guard.</summary>
public sealed class Release_GuardData : Release_BaseData
{
    public const int Posts = 4;

    public static Release_GuardData Ins => DataMgr.g_Ins.GetBaseData<Release_GuardData>()!;

    public readonly OrderedDictionary<int, Release_GuardVo> dicGuardId_Vo = [];
    /// <summary>Called whenever the posts have changed.</summary>
    public Action? updateGuardDelegate;

    public override void Reset()
    {
        dicGuardId_Vo.Clear();
        updateGuardDelegate = null;
    }

    /// <summary>All posts anew: one that isn't listed is free.</summary>
    public void UpdateGuard(List<Release_GuardMessageVo>? team)
    {
        dicGuardId_Vo.Clear();
        foreach (var record in team ?? []) dicGuardId_Vo[record.index] = new(record);
        updateGuardDelegate?.Invoke();
    }

    public Release_GuardVo? GetGuard(int index) => dicGuardId_Vo.GetValueOrDefault(index);
    public List<Release_GuardVo> GetGuardList() => [.. dicGuardId_Vo.Values];

    public static Release_GuardUnlockConfigVo? Post(int index) => Row<Release_GuardUnlockConfigVo>(index + 1);

    /// <summary>Who has nothing to do and is good enough for a post.</summary>
    public static List<Release_GeneralVo> Fitting(int index)
    {
        if (Post(index) is not { } post) return [];
        return Release_GeneralData.Ins.GetGeneralList().FindAll(general => general.messageVo?.state == (int)EGeneralState.idle
            && general.configVo?.quality >= post.quality && general.GetFighting() >= post.fighting);
    }

    public bool HasGuardRedPoint(int index) => GetGuard(index)?.messageVo is not { generalType: > 0 }
        && Post(index) is { } post && Role is { } role && role.level >= post.level && role.vipLevel >= post.vip_level && Fitting(index).Count > 0;

    public bool HassGuardRedPoint() => Enumerable.Range(0, Posts).Any(HasGuardRedPoint);

    /// <summary>What a general would cost and earn there at his present worth.</summary>
    public static GuardPay PayOf(Release_GeneralVo general)
    {
        var ofLevel = Row<Release_PlayersLevelConfigVo>(Role?.level ?? 0);
        var ofQuality = Row<Release_GuardConfigVo>(general.configVo?.quality ?? 0);
        return new(general.GetHp(), general.GetCommand(), ofLevel?.exp_guarp ?? 0, ofQuality);
    }

    public void SendGetGuardTream() => NetManager.Ins.SendSocket(new Release_GetGuardTreamSendVo());
    public void SendAddGuardGeneral(int generalType, int position, int timeIndex) =>
        NetManager.Ins.SendSocket(new Release_AddGuardGeneralSendVo { generalType = generalType, position = position, timeIndex = timeIndex });
    public void SendRecallGuardGeneral(int position) => NetManager.Ins.SendSocket(new Release_RecallGuardGeneralSendVo { position = position });
    public void SendBudgetGuardAward(int position) => NetManager.Ins.SendSocket(new Release_BudgetGuardAwardSendVo { position = position });
}

// ---- answers

public sealed class BGetGuardTreamReceive : Release_BaseReceive<Release_GetGuardTreamMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetGuardTreamMessageVo vo) => Release_GuardData.Ins.UpdateGuard(vo.team);
}

public sealed class Release_AddGuardGeneralReceive : Release_BaseReceive<Release_AddGuardGeneralMessageVo>
{
    protected override void ProcessDataSuccess(Release_AddGuardGeneralMessageVo vo)
    {
        if (vo.role != null) Release_RoleData.Ins.UpdateCurRole(vo.role);
        Release_GeneralData.Ins.UpdateGeneral(vo.general, true);
        Release_GuardData.Ins.UpdateGuard(vo.team);
    }
}

public sealed class Release_RecallGuardGeneralReceive : Release_BaseReceive<Release_RecallGuardGeneralMessageVo>
{
    protected override void ProcessDataSuccess(Release_RecallGuardGeneralMessageVo vo)
    {
        Release_GeneralData.Ins.UpdateGeneral(vo.general, true);
        Release_GuardData.Ins.UpdateGuard(vo.team);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
    }
}

public sealed class Release_RecallNotifyReceive : Release_BaseReceive<Release_RecallNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_RecallNotifyMessageVo vo)
    {
        Release_GeneralData.Ins.UpdateGeneral(vo.general, true);
        Release_GuardData.Ins.UpdateGuard(vo.team);
    }
}

public sealed class Release_BudgetGuardAwardReceive : Release_BaseReceive<Release_BudgetGuardAwardMessageVo>;
