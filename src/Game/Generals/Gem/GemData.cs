namespace Game.Gem;

/// <summary>How many tries a request stands for.</summary>
public enum GemUpLevelType { One, Ten }

/// <summary>A kind and level of gem, whether the player has any or not.</summary>
public sealed class BGemVo(int gemId, Release_GemMessageVo? record)
{
    public readonly int id = gemId;
    public Release_GemMessageVo? messageVo = record;
    public readonly Release_GemConfigVo? configVo = Row<Release_GemConfigVo>(gemId);

    public int Count => messageVo?.gemcount ?? 0;

    public void UpdateInfo() { }
}

/// <summary>All gems that there are, with the copies that the player holds.</summary>
public sealed class Release_GemData : Release_BaseData
{
    const int Plenty = 50;

    public static Release_GemData Ins => DataMgr.g_Ins.GetBaseData<Release_GemData>()!;

    readonly OrderedDictionary<int, BGemVo> dicGemId_Vo = [];
    public Action<int>? updateGemDelegate;

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_GemConfigVo>() ?? []) AddGem(row.id);
    }

    public override void Reset()
    {
        dicGemId_Vo.Clear();
        updateGemDelegate = null;
    }

    public BGemVo AddGem(int gemId)
    {
        if (!dicGemId_Vo.TryGetValue(gemId, out var gem)) dicGemId_Vo.Add(gemId, gem = new(gemId, null));
        return gem;
    }

    public void UpdateGem(List<Release_GemMessageVo> records)
    {
        foreach (var record in records) UpdateGem(record);
    }

    public BGemVo? UpdateGem(Release_GemMessageVo? record)
    {
        if (record == null) return null;
        var gem = AddGem(record.gemid);
        if (gem.messageVo is { } held) held.UpdateData(record);
        else gem.messageVo = record;
        updateGemDelegate?.Invoke(gem.id);
        return gem;
    }

    public BGemVo? GetGem(int gemId)
    {
        if (dicGemId_Vo.TryGetValue(gemId, out var gem)) return gem;
        Log.Info("GetGem Error : " + gemId);
        return null;
    }

    public List<BGemVo> GetGemList() => [.. dicGemId_Vo.Values];
    public bool IsHadGem() => dicGemId_Vo.Values.Any(static gem => gem.Count > 0);

    /// <summary>There is a gem of a higher level than the worn one.</summary>
    public bool HoldsGemAbove(int gemId)
    {
        var worn = Row<Release_GemConfigVo>(gemId)?.gemlevel ?? 0;
        return dicGemId_Vo.Values.Any(gem => gem.Count > 0 && gem.configVo?.gemlevel > worn);
    }

    /// <summary>So many of one gem lie about that the player should look; once he has, he knows.</summary>
    public bool HasRedPoint() => MediatorMgr.g_Ins.IsSystemOpen<Release_GemMediator>(false)
        && Screen<Release_GemMediator>() is { isNoOpen: true } && dicGemId_Vo.Values.Any(static gem => gem.Count >= Plenty);

    public void SendUpgradeGem(int gemId, int operation) => NetManager.Ins.SendSocket(new Release_UpgradeGemSendVo { gemId = gemId, operation = operation });
}

/// <summary>The screen shows what came of it before the counts change.</summary>
public sealed class Release_UpgradeGemReceive : Release_BaseReceive<Release_UpgradeGemMessageVo>
{
    protected override void ProcessDataSuccess(Release_UpgradeGemMessageVo vo) => Screen<Release_GemMediator>()?.GemLvUpResult(vo);
}
