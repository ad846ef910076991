using Game.AlienInvasion;
using Game.Building;
using Game.NationArena;
using Game.World;

namespace Game.LimitPlay;

public enum eLimitPlayType { CountryWar = 1, MainCityEvent, AlienInvasion, CountryArena, HolyBeast }
public enum eLimitPlayState { None, Continuing, NotOpened, Finished, Ended }

/// <summary>How a play stands, gathered from the feature it belongs to.</summary>
public sealed class LimitPlayMessageVo : Release_BaseMessageVo
{
    public int id;
    public DateTime openTime = TimeSystemMgr.DateStart;
    public int progress, maxProgress = LimitPlayVo.Endless;
}

/// <summary>One of the plays that open at fixed hours.</summary>
public sealed class LimitPlayVo
{
    public const int Endless = 999;
    internal const int MostEvents = 8605;
    const int EventMinutes = 8602;

    public readonly int id;
    public LimitPlayMessageVo? messageVo;
    public Release_LimitPlayConfigVo? configVo;

    public LimitPlayVo(int id, LimitPlayMessageVo? messageVo)
    {
        (this.id, this.messageVo) = (id, messageVo);
        Init();
    }

    public void Init()
    {
        if (Row<Release_LimitPlayConfigVo>(id) is { } row) configVo = row;
        else Log.Error("LimitPlayVo Init BLimitPlayConfigVo 未找到：id = " + id);
    }

    /// <summary>From this level on a player may take part.</summary>
    public int OpenLevel => (eLimitPlayType)id switch
    {
        eLimitPlayType.CountryWar => Row<Release_WorldWarConfigVo>(800001)?.requirelevel ?? 0,
        eLimitPlayType.MainCityEvent => (int)Constant(8607),
        eLimitPlayType.AlienInvasion => (int)Constant(8801),
        eLimitPlayType.CountryArena => (int)Constant(9003),
        _ => 0,
    };

    /// <summary>The world is old enough for it.</summary>
    public bool HasBegun => MediatorMgr.OpensIn((eLimitPlayType)id switch
    {
        eLimitPlayType.CountryWar => "Release_CountryWarMediator",
        eLimitPlayType.AlienInvasion => "Release_AlienInvasionMediator",
        eLimitPlayType.CountryArena => "Release_NationArenaAwardMediator",
        _ => "",
    }) <= 0;

    public bool IsTooHigh => Login.Release_RoleData.Ins?.curLevel < OpenLevel;

    static DateTime Now => TimeSystemMgr.g_Ins.ServerTime;
    static float Constant(int row) => CurConfigManager.g_Ins.GetCurConfigValue(row);

    internal static bool EventsAreOpen => MediatorMgr.g_Ins.IsSystemOpen<Release_MainCityBuildEventMediator>(false);

    public eLimitPlayState GetLimitPlayTaskState() => configVo?.limitPlayUIType switch
    {
        eLimitPlayUIType.ShowNum or eLimitPlayUIType.ShowProgress when ReachMaxProgress((eLimitPlayType)id) => eLimitPlayState.Finished,
        null or < eLimitPlayUIType.Nothing or > eLimitPlayUIType.ShowProgress => eLimitPlayState.None,
        _ when IsRunning => eLimitPlayState.Continuing,
        _ => HasNextOpenTime() ? eLimitPlayState.NotOpened : eLimitPlayState.Ended,
    };

    bool IsRunning => (eLimitPlayType)id switch
    {
        eLimitPlayType.CountryWar => BCountryWarMgr.Ins.IsCountryOpen(),
        eLimitPlayType.MainCityEvent => GetPlayLeftTime(id) > 0 && EventsAreOpen,
        _ => GetPlayLeftTime(id) > 0,
    };

    /// <summary>In seconds.</summary>
    public float GetPlayLeftTime(int id)
    {
        if (messageVo is not { } record) return 0;
        return (eLimitPlayType)id switch
        {
            eLimitPlayType.CountryWar => BCountryWarMgr.Ins.SecondsLeft,
            eLimitPlayType.MainCityEvent => Left(Constant(EventMinutes) * 60),
            eLimitPlayType.AlienInvasion => Left(Release_LimitPlayData.Ins.GetPlayContinueTime(id)),
            eLimitPlayType.CountryArena when Contest() is { } row => Left(row.contestcontinue * 60),
            _ => 0,
        };

        float Left(float seconds) => Release_WorldData.Ins.GetDeltaTime(record.openTime.AddSeconds(seconds));

        static Release_CountryContestConfigVo? Contest() => Release_NationArenaData.Ins is { nationArenaRoundMessageVo: not null } arena
            ? Row<Release_CountryContestConfigVo>(arena.GetNationArenaConfigId()) : null;
    }

    // ---- today's hours ----------------------------------------------------------------------------------------

    List<int>? Today => configVo?.openTimeDic?.GetValueOrDefault(Now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)Now.DayOfWeek);

    /// <summary>The hour at which it opens next today, or -1.</summary>
    public int GetNextOpenTime()
    {
        foreach (var hour in Today ?? [])
        {
            if (hour <= Now.Hour) continue;
            if (hour > 24) Log.Error("今日玩法开启时间配置不合法： " + hour);
            return hour;
        }
        return -1;
    }

    public bool HasNextOpenTime() => Today is { } hours && (hours.Count == 0 || hours[^1] == -1 || Now.Hour < hours[^1]);

    public bool IsWithinAnHour() => GetNextOpenTime() is not -1 and var hour && (Now.Date.AddHours(hour) - Now).TotalSeconds <= 3600;

    /// <summary>Nothing is left of today's events.</summary>
    public bool ReachMaxProgress(eLimitPlayType limitPlayType) =>
        limitPlayType == eLimitPlayType.MainCityEvent && messageVo is { } record && (int)Constant(MostEvents) is not 0 and var most && record.progress >= most;
}

/// <summary>The timetable of the plays that open at fixed hours. It asks their features anew each time.</summary>
public sealed class Release_LimitPlayData : Release_BaseData
{
    public static Release_LimitPlayData Ins => DataMgr.g_Ins.GetBaseData<Release_LimitPlayData>()!;

    /// <summary>Gets the play that changed.</summary>
    public Action<int>? updateLimitPlayDelegate;

    readonly OrderedDictionary<int, LimitPlayVo> limitPlayVoDic = [];

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_LimitPlayConfigVo>() ?? [])
            if (!limitPlayVoDic.ContainsKey(row.id)) limitPlayVoDic.Add(row.id, new(row.id, new() { id = row.id }));
    }

    public override void Reset()
    {
        limitPlayVoDic.Clear();
        updateLimitPlayDelegate = null;
    }

    public void UpdateLimitPlayMessageByType(int limitPlayType) => updateLimitPlayDelegate?.Invoke(limitPlayType);

    public LimitPlayVo? UpdateLimitPlayVo(LimitPlayMessageVo? record)
    {
        if (record == null) return null;
        if (!limitPlayVoDic.TryGetValue(record.id, out var play)) limitPlayVoDic.Add(record.id, play = new(record.id, record));
        else
        {
            play.messageVo = record;
            play.Init();
        }
        return play;
    }

    public LimitPlayMessageVo? GetMessageVoById(int id) => (eLimitPlayType)id switch
    {
        eLimitPlayType.CountryWar => new() { id = id },
        eLimitPlayType.MainCityEvent when Release_BuildingData.Ins.buildEventInfo is { } events => new()
        {
            id = id, openTime = events.startRefreshEventTime,
            progress = events.disposeEventCount, maxProgress = (int)CurConfigManager.g_Ins.GetCurConfigValue(LimitPlayVo.MostEvents),
        },
        eLimitPlayType.AlienInvasion => new()
        {
            id = id, openTime = Release_AlienInvasionData.Ins.alienInvasionOpenTime, progress = Release_AlienInvasionData.Ins.alienInvasionIntegral,
        },
        eLimitPlayType.CountryArena when Release_NationArenaData.Ins?.nationArenaRoundMessageVo is { } round =>
            new() { id = id, openTime = round.openTime, progress = round.totalIntergral },
        _ => null,
    };

    public List<LimitPlayVo> GetLimitPlayVoList() => Sorted(static _ => true);

    /// <summary>What runs now or opens within the hour.</summary>
    public List<LimitPlayVo> GetLimitPlayVoListToSmall() => Sorted(static play => (eLimitPlayType)play.id switch
    {
        eLimitPlayType.CountryWar => BCountryWarMgr.Ins.IsCountryOpen() || play.IsWithinAnHour(),
        eLimitPlayType.MainCityEvent => LimitPlayVo.EventsAreOpen && (play.GetPlayLeftTime(play.id) > 0 || play.IsWithinAnHour()),
        _ => play.GetPlayLeftTime(play.id) > 0 || play.IsWithinAnHour(),
    });

    List<LimitPlayVo> Sorted(Predicate<LimitPlayVo> which)
    {
        foreach (var id in limitPlayVoDic.Keys.ToArray()) UpdateLimitPlayVo(GetMessageVoById(id));
        List<LimitPlayVo> plays = [.. limitPlayVoDic.Values.Where(p => p.HasBegun && which(p))];
        plays.Sort(SortUtil.CompareLimitPlayVo);
        return plays;
    }

    public LimitPlayVo? GetFirstOpenLimitPlayVo() => GetLimitPlayVoListToSmall().Find(static p => p.GetLimitPlayTaskState() == eLimitPlayState.Continuing);

    /// <summary>In seconds.</summary>
    public float GetPlayContinueTime(int id) => (Row<Release_LimitPlayConfigVo>(id)?.continuetime ?? 0) * 60;
}
