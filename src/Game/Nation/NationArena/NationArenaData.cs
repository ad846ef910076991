using Game.Fight;
using Game.LimitPlay;
using Game.World;

namespace Game.NationArena;

/// <summary>A task of the arena and how far the player has come with it.</summary>
public sealed class Release_NationArenaVo
{
    public readonly int id;
    public Release_NationArenaTaskMessageVo? messageVo;
    public Release_CountryContestPointConfigVo? configVo;

    public Release_NationArenaVo(int id, Release_NationArenaTaskMessageVo? record)
    {
        (this.id, messageVo) = (id, record);
        Init();
    }

    public void Init()
    {
        if (Row<Release_CountryContestPointConfigVo>(id) is { } row) configVo = row;
        else Log.Error("BNationArenaVo Init BCountryContestPointConfigVo 未找到：id = " + id);
    }

    public void UpdateInfo() => Init();

    /// <summary>1 to be claimed, 0 not reached, -1 claimed.</summary>
    public int GetNationArenaAwardState() =>
        configVo is not { } row || messageVo is not { } record ? 0 : record.state ? -1 : record.progress >= row.number ? 1 : 0;
}

/// <summary>The contest in the camp's arena: its levels, which are won one after the other, and its tasks.</summary>
public sealed class Release_NationArenaData : Release_BaseData
{
    const int FirstScene = 820000, TownOfCamp = 100000;

    public static Release_NationArenaData Ins => DataMgr.g_Ins.GetBaseData<Release_NationArenaData>()!;

    public readonly Dictionary<int, Release_NationArenaVo> dicNationArena_Vo = [];
    public Release_NationArenaRoundAwardMessageVo? nationArenaRoundMessageVo;
    public Action<Release_NationArenaRoundAwardMessageVo>? updateNationArenaRoundAwardDelegate;
    public Action<int>? updateNationArenaRankTaskDelegate;
    /// <summary>The realm has ended the contest, perhaps before its time.</summary>
    public bool isBattleEnd;

    static int Camp => Role?.camp ?? 0;

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_CountryContestPointConfigVo>() ?? [])
            dicNationArena_Vo[row.id] = new(row.id, new() { id = row.id });
        nationArenaRoundMessageVo = new() { openTime = new(1970, 1, 1, 8, 0, 0) };
    }

    public override void Reset()
    {
        (updateNationArenaRoundAwardDelegate, updateNationArenaRankTaskDelegate) = (null, null);
        dicNationArena_Vo.Clear();
        isBattleEnd = false;
    }

    // ---- records ----------------------------------------------------------------------------------------------

    public void UpdateNationArenaRoundData(Release_NationArenaRoundAwardMessageVo? record)
    {
        if (record != null)
        {
            if (nationArenaRoundMessageVo == null) nationArenaRoundMessageVo = record;
            else if (nationArenaRoundMessageVo != record) nationArenaRoundMessageVo.UpdateData(record);
            updateNationArenaRoundAwardDelegate?.Invoke(record);
        }
        Release_LimitPlayData.Ins?.UpdateLimitPlayMessageByType((int)eLimitPlayType.CountryArena);
    }

    public void UpdateNationArenaMessageVoList(List<Release_NationArenaTaskMessageVo> records)
    {
        foreach (var record in records) UpdateNationArenaMessageVo(record);
    }

    public Release_NationArenaVo? UpdateNationArenaMessageVo(Release_NationArenaTaskMessageVo? record)
    {
        if (record == null) return null;
        if (!dicNationArena_Vo.TryGetValue(record.id, out var task)) dicNationArena_Vo[record.id] = task = new(record.id, record);
        else
        {
            if (task.messageVo == null) task.messageVo = record;
            else task.messageVo.UpdateData(record);
            task.UpdateInfo();
        }
        updateNationArenaRankTaskDelegate?.Invoke(record.id);
        return task;
    }

    public Release_NationArenaVo? GetNationArenaTaskById(int id) => dicNationArena_Vo.GetValueOrDefault(id);

    /// <summary>What can be claimed comes first, what was claimed last.</summary>
    public List<Release_NationArenaVo> GetNationArenaTaskListByCamp(int camp) =>
        [
            .. dicNationArena_Vo.Values
                .OrderBy(static task => task.configVo == null)
                .ThenByDescending(static task => task.GetNationArenaAwardState())
                .ThenBy(static task => task.configVo?.id),
        ];

    // ---- levels -----------------------------------------------------------------------------------------------

    /// <summary>The next one, as long as there is one.</summary>
    int After(int level) => GetMaxLevel() is var max && (level < max || max == -1) ? level + 1 : max;

    public int GetMaxLevel() =>
        Camp == 0 ? -1 : Release_ConfigManager.g_Ins.GetList<Release_CountryContestConfigVo>()?.FindLast(static row => row.camp == Camp)?.level ?? -1;

    /// <summary>The level that is to be fought.</summary>
    public int GetShowLevel() => nationArenaRoundMessageVo is { roundLevel: not 0 and var won } ? After(won) : 1;

    public int GetNationArenaSceneId() => Camp == 0 || nationArenaRoundMessageVo == null ? -1 : FirstScene + Camp * 1000 + GetShowLevel();

    /// <summary>The level whose reward is claimed next.</summary>
    public int GetRecievedRewardLevel() => nationArenaRoundMessageVo is { minRoundLevel: not 0 and var claimed } ? After(claimed) : 1;

    /// <summary>Its row, by which the contest's length is known, too.</summary>
    public int GetNationArenaConfigId()
    {
        if (Camp == 0 || nationArenaRoundMessageVo is not { } round) return 0;
        var next = round.roundLevel == 0 || round.minRoundLevel < GetMaxLevel();
        return FirstScene + Camp * 1000 + round.minRoundLevel + (next ? 1 : 0);
    }

    public bool IsClearRance() => nationArenaRoundMessageVo is { } round && GetMaxLevel() is not -1 and var max && round.roundLevel >= max;
    public bool IsRecieveAllAward() => nationArenaRoundMessageVo is { roundLevel: not 0 } round && round.minRoundLevel >= GetMaxLevel();
    public bool IsNotFinished() => nationArenaRoundMessageVo is { } round && (round.roundLevel == 0 || round.roundLevel < GetRecievedRewardLevel());

    /// <summary>Seconds until the contest ends.</summary>
    public int SecondsLeft
    {
        get
        {
            if (isBattleEnd || nationArenaRoundMessageVo is not { } round) return 0;
            return Row<Release_CountryContestConfigVo>(GetNationArenaConfigId()) is { } row
                ? Release_WorldData.Ins.GetDeltaTime(round.openTime.AddMinutes(row.contestcontinue)) : 0;
        }
    }

    public string GetNationArenaTownIcon(int camp, bool open)
    {
        var icon = camp switch { 1 => "ui_gj_wei_0", 2 => "ui_gj_shu_0", 3 => "ui_gj_wu_0", _ => "" };
        return icon == "" ? "" : icon + (open ? 2 : 1);
    }

    public int GetNationArenaTwonIdByCamp(int camp) => camp is >= 1 and <= 3 ? camp * TownOfCamp : -1;

    /// <summary>Who is below the arena's level has no part in its rewards either.</summary>
    public bool MayCome => Release_RoleData.Ins.GetCurRoleLevel() >= CurConfigManager.g_Ins.CountryArenaOpenPlayerLevel;

    /// <summary>0 is about levels, 1 about tasks.</summary>
    public bool HasRedPoint(int type) => MayCome && type switch
    {
        0 => nationArenaRoundMessageVo is { } round && round.minRoundLevel < round.roundLevel,
        1 => dicNationArena_Vo.Values.Any(static task => task.GetNationArenaAwardState() == 1),
        _ => false,
    };

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendRecieveNationArenaLevelRewardReq() => NetManager.Ins.SendSocket(new Release_RecieveNationArenaLevelReAwardSendVo());
    public void SendRecieveNationArenaIntegralRewardReq(int taskId) =>
        NetManager.Ins.SendSocket(new Release_RecieveNationArenaTaskReAwardSendVo { id = taskId });
}

public sealed class Release_RecieveNationArenaLevelReAwardReceive : Release_BaseReceive<Release_RecieveNationArenaLevelReAwardMessageVo>
{
    protected override void ProcessDataSuccess(Release_RecieveNationArenaLevelReAwardMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_NationArenaData.Ins.UpdateNationArenaRoundData(vo.messageVo);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.awards);
    }
}

public sealed class Release_RecieveNationArenaTaskReAwardReceive : Release_BaseReceive<Release_RecieveNationArenaTaskReAwardMessageVo>
{
    protected override void ProcessDataSuccess(Release_RecieveNationArenaTaskReAwardMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_NationArenaData.Ins.UpdateNationArenaMessageVo(vo.messageVo);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.awards);
    }
}

public sealed class Release_CountryArenaOpenNotifyReceive : Release_BaseReceive<Release_CountryArenaOpenNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_CountryArenaOpenNotifyMessageVo vo)
    {
        var arena = Release_NationArenaData.Ins;
        arena.isBattleEnd = false;
        if (arena.nationArenaRoundMessageVo is not { } round) return;
        round.openTime = vo.openTime;
        Log.Info("国家擂台开启时间：" + vo.openTime);
        arena.UpdateNationArenaRoundData(round);
    }
}

public sealed class Release_CountryArenaOverNotifyReceive : Release_BaseReceive<Release_CountryArenaOverNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_CountryArenaOverNotifyMessageVo vo)
    {
        var arena = Release_NationArenaData.Ins;
        arena.isBattleEnd = true;
        if (arena.nationArenaRoundMessageVo is not { } round) return;
        round.roundLevel = vo.curLevel;
        arena.UpdateNationArenaRoundData(round);
    }
}

public sealed class BCountryArenaUpdateNotifyReceive : Release_BaseReceive<Release_CountryArenaUpdateNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_CountryArenaUpdateNotifyMessageVo vo) =>
        Release_NationArenaData.Ins.UpdateNationArenaRoundData(vo.messageVo);
}

public sealed class Release_CountryArenaTasksUpdateNotifyReceive : Release_BaseReceive<Release_CountryArenaTasksUpdateNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_CountryArenaTasksUpdateNotifyMessageVo vo) =>
        Release_NationArenaData.Ins.UpdateNationArenaMessageVoList(vo.list);
}

public sealed class Release_CountryArenaFightOverNotifyReceive : Release_BaseReceive<Release_CountryArenaFightOverNotifyMessageVo>
{
    const float Delay = 2;

    protected override void ProcessDataSuccess(Release_CountryArenaFightOverNotifyMessageVo vo)
    {
        if (BattleMgr.g_Ins.curSceneId != vo.sceneId) BattleMgr.g_Ins.EndUnseen(vo.sceneId, vo.vectory);
        else Screen<Release_BattleMediator>()?.FightOverSpecialBattle(vo.vectory, eBattleResultType.CountryArenaBattleResult, Delay);
    }
}
