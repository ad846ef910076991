using Game.Fight;
using Game.LimitPlay;
using Game.World;

namespace Game.AlienInvasion;

/// <summary>An award for deeds against the aliens: its row and how far the player is.</summary>
public sealed class Release_AlienInvasionDefenseAwardVo
{
    public readonly int id;
    public Release_AlienInvasionDefenseAwardMessageVo? messageVo;
    public Release_CountrydefenserewardConfigVo? configVo;

    public Release_AlienInvasionDefenseAwardVo(int id, Release_AlienInvasionDefenseAwardMessageVo? messageVo)
    {
        (this.id, this.messageVo) = (id, messageVo);
        Init();
    }

    public void Init()
    {
        if (Row<Release_CountrydefenserewardConfigVo>(id) is { } row) configVo = row;
        else Log.Error("DefenseAwardVo Init BCountrydefenserewardConfigVo 未找到：id = " + id);
    }

    /// <summary>1 can be claimed, 0 is not reached, -1 was claimed.</summary>
    public int GeteAlienInvasionAwardState() => (configVo, messageVo) switch
    {
        (null, _) or (_, null) => 0,
        (_, { state: true }) => -1,
        var (row, held) => held.progress >= row.number ? 1 : 0,
    };
}

/// <summary>When the aliens came, what the player has done against them and what it earns him.</summary>
public sealed class Release_AlienInvasionData : Release_BaseData
{
    const int Play = 3, ClaimingSeconds = 8803;

    public static Release_AlienInvasionData Ins => DataMgr.g_Ins.GetBaseData<Release_AlienInvasionData>()!;

    /// <summary>Gets the award.</summary>
    public Action<int>? updateDefenseAwardDelegate;
    public DateTime alienInvasionOpenTime { get; private set; } = new(1970, 1, 1, 8, 0, 0);
    public int alienInvasionIntegral { get; set; }

    readonly Dictionary<int, Release_AlienInvasionDefenseAwardVo> dicDefenseAward_Vo = [];

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_CountrydefenserewardConfigVo>() ?? [])
            dicDefenseAward_Vo.TryAdd(row.id, new(row.id, new() { id = row.id }));
    }

    public override void Reset()
    {
        dicDefenseAward_Vo.Clear();
        updateDefenseAwardDelegate = null;
    }

    // ---- awards -----------------------------------------------------------------------------------------------

    public Release_AlienInvasionDefenseAwardVo? GetAlienInvasionDefenseAwardVo(int id) => dicDefenseAward_Vo.GetValueOrDefault(id);

    public void UpdateDefenseAwards(List<Release_AlienInvasionDefenseAwardMessageVo> list)
    {
        foreach (var record in list) UpdateDefenseAward(record);
    }

    public Release_AlienInvasionDefenseAwardVo? UpdateDefenseAward(Release_AlienInvasionDefenseAwardMessageVo? record)
    {
        if (record == null) return null;
        if (!dicDefenseAward_Vo.TryGetValue(record.id, out var award)) dicDefenseAward_Vo[record.id] = award = new(record.id, record);
        else
        {
            if (award.messageVo == null) award.messageVo = record;
            else award.messageVo.UpdateData(record);
            award.Init();
        }
        updateDefenseAwardDelegate?.Invoke(record.id);
        return award;
    }

    /// <summary>What can be claimed first, what was claimed last.</summary>
    public List<Release_AlienInvasionDefenseAwardVo> GetListByViewType(int viewtype)
    {
        List<Release_AlienInvasionDefenseAwardVo> awards = [.. dicDefenseAward_Vo.Values.Where(a => a.configVo?.viewtype == viewtype)];
        awards.Sort(SortUtil.CompareAlienInvasionConfigVo);
        return awards;
    }

    public bool HasRedPointByViewType(int viewtype) => GetListByViewType(viewtype).Exists(static a => a.GeteAlienInvasionAwardState() == 1);

    /// <summary>Something waits to be claimed, and there is still time for it.</summary>
    public bool HasAwards => SecondsLeft > 0 && dicDefenseAward_Vo.Values.Any(static a => a.GeteAlienInvasionAwardState() == 1);

    public void SendRecieveAwardReq(int id) => NetManager.Ins.SendSocket(new Release_RecieveAwardSendVo { id = id });

    // ---- the hour of the invasion -----------------------------------------------------------------------------

    public void UpdateAlienInvasionOpenTime(DateTime time)
    {
        alienInvasionOpenTime = time;
        LimitPlay.Release_LimitPlayData.Ins?.UpdateLimitPlayMessageByType(Play);
    }

    public int SecondsLeft
    {
        get
        {
            var minutes = Row<Release_LimitPlayConfigVo>(Play)?.continuetime ?? 0;
            return Release_WorldData.Ins.GetDeltaTime(alienInvasionOpenTime.AddMinutes(minutes));
        }
    }

    /// <summary>Awards are claimed while the invasion draws to its end.</summary>
    public bool IsShowAlienInvasionRewardView() => SecondsLeft is > 0 and var left && left <= CurConfigManager.g_Ins.GetCurConfigValue(ClaimingSeconds);
}

public sealed class Release_RecieveDefAwardReceive : Release_BaseReceive<Release_RecieveAwardMessageVo>
{
    protected override void ProcessDataSuccess(Release_RecieveAwardMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_AlienInvasionData.Ins.UpdateDefenseAward(vo.defenseAwardMessageVo);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.awards);
    }
}

public sealed class Release_PushDefAwardMessageReceive : Release_BaseReceive<Release_PushDefAwardDataMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushDefAwardDataMessageVo vo) =>
        Release_AlienInvasionData.Ins.UpdateDefenseAward(vo.defenseAwardMessageVo);
}

public sealed class Release_AlienInvasionOpenNotifyMessageReceive : Release_BaseReceive<Release_AlienInvasionOpenNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_AlienInvasionOpenNotifyMessageVo vo) =>
        Release_AlienInvasionData.Ins.UpdateAlienInvasionOpenTime(vo.opentime);
}

public sealed class Release_AlienIntegralUpdateNotifyReceive : Release_BaseReceive<Release_AlienIntegralUpdateNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_AlienIntegralUpdateNotifyMessageVo vo) =>
        Release_AlienInvasionData.Ins.alienInvasionIntegral = vo.integral;
}

// ---- in the invaded town --------------------------------------------------------------------------------------

public sealed class Release_OpenAlienInvasionFightNotifyReceive : Release_BaseReceive<Release_OpenAlienInvasionFightNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_OpenAlienInvasionFightNotifyMessageVo vo)
    {
        if (vo.sceneid == BattleMgr.g_Ins.curSceneId) Screen<Release_TownBattleResultMediator>()?.ShowExitWin();
        else BattleMgr.g_Ins.ExitBattle(vo.sceneid);
    }
}

public sealed class Release_AlienRefreshAdvanceNotifyReceive : Release_BaseReceive<Release_AlienRefreshAdvanceNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_AlienRefreshAdvanceNotifyMessageVo vo) =>
        Screen<Release_BattleMediator>()?.AlienInvasionRefreshMonster(vo);
}

public sealed class Release_AlienTactHickAdvanceNotifyReceive : Release_BaseReceive<Release_AlienTactickAdvanceNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_AlienTactickAdvanceNotifyMessageVo vo) =>
        Screen<Release_BattleMediator>()?.FightMonsterTactics(vo);
}

public sealed class Release_AlienFightTipNotifyReceive : Release_BaseReceive<Release_AlienFightTipNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_AlienFightTipNotifyMessageVo vo) => Screen<Release_BattleMediator>()?.ShowMonsterTip(vo);
}

public sealed class Release_AlienFightOverNotifyReceive : Release_BaseReceive<Release_AlienFightOverNotifyMessageVo>
{
    const int Play = 3;

    protected override void ProcessDataSuccess(Release_AlienFightOverNotifyMessageVo vo)
    {
        if (vo.sceneid == BattleMgr.g_Ins.curSceneId)
            Screen<Release_BattleMediator>()?.FightOverSpecialBattle(vo.victory, eBattleResultType.AlienInvasionBattleResult, 2);
        else BattleMgr.g_Ins.EndUnseen(vo.sceneid, vo.victory);
        Log.Info("异族入侵战场结束通知");
        MediatorMgr.g_Ins.GetBaseMediator("Release_AlienInvasionMediator")?.Close();
        LimitPlay.Release_LimitPlayData.Ins?.UpdateLimitPlayMessageByType(Play);
    }
}
