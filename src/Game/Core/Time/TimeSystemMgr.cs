using Game.Else;
using Game.Home;

/// <summary>The time since the start, the server's time, and the change of the local date.</summary>
public sealed class TimeSystemMgr : Singleton<TimeSystemMgr>
{
    const float CheckEvery = 5;

    public static readonly DateTime DateStart = new(1970, 1, 1, 8, 0, 0);

    DateTime serverTimeStart;
    float clientTimeStart;

    /// <summary>Seconds since the start, sampled once a frame; the connections measure with it.</summary>
    public float RealTime { get; private set; }

    /// <summary>Runs when the local date has changed, in the order of adding.</summary>
    public Action? CheckAcrossDayDelegate;

    public void Init() => BTimerMgr.Ins.AddTimerRepeat(_ => CheckAcrossDay(), CheckEvery);

    /// <summary>Returns the frame's length in game time.</summary>
    public float Update()
    {
        RealTime = (float)FrameClock.Current.RealTime;
        return FrameClock.Current.Seconds;
    }

    public DateTime ServerTime => serverTimeStart.AddMilliseconds(Math.Round((RealTime - clientTimeStart) * 1000.0));

    /// <summary>A reply without a time changes nothing.</summary>
    public void SetServerTime(DateTime time)
    {
        if (time == DateTime.MinValue) return;
        serverTimeStart = time;
        clientTimeStart = RealTime;
    }

    /// <summary>Local seconds since 1970.</summary>
    public int GetCreatetime() => (int)Math.Round((FrameClock.Current.LocalNow - DateStart).TotalSeconds);

    public void Reset() => CheckAcrossDayDelegate = null;

    // ---- a new day --------------------------------------------------------------------------------------------

    /// <summary>A clock that was set back starts no new day.</summary>
    public void CheckAcrossDay()
    {
        if (Role == null) return;
        var settings = Release_LocalDataMgr.g_Ins;
        var now = FrameClock.Current.LocalNow;
        if ((settings.GetCurYear(), settings.GetCurMonth(), settings.GetCurDay()).CompareTo((now.Year, now.Month, now.Day)) < 0) RefreshAcrossDay();
    }

    void RefreshAcrossDay()
    {
        ResetConsumeCBoxState();
        Game.MonthLogin.Release_MonthLoginData.Ins.CheckAcrossDay();
        Release_LocalDataMgr.g_Ins.SetMilitaryPledgeState(false);
        Game.Activity.Release_VitalityData.Ins.BeginDay();
        Game.ThreeKindomsWar.Release_ThreeKindomsWarData.Ins?.BeginDay();
        Game.Instance.Release_InstanceData.Ins?.SendGetDupInfosReq();
        CheckAcrossDayDelegate?.Invoke();
        if (FrameClock.Current.LocalNow.DayOfWeek == DayOfWeek.Monday) Game.Military.Release_MilitaryPledgeData.Ins.ResetMilitaryPledge(2);
        Game.Military.Release_MilitaryPledgeData.Ins.ResetMilitaryPledge(1);
        Release_LocalDataMgr.g_Ins.SetCurData();
        Screen<Release_MenuMediator>()?.RefreshOpenDayUI();
    }

    /// <summary>Spending is confirmed again, and the advertisement may show itself again.</summary>
    void ResetConsumeCBoxState()
    {
        Release_LocalDataMgr.g_Ins.SetOtherConsumeMute(false);
        Release_LocalDataMgr.g_Ins.SetBuildingAddSpeedMute(false);
        if (Screen<Release_PlayerInfoMediator>() is { IsOpen: true } settings) settings.RefreshCheckBoxState(true);
        Release_LocalDataMgr.g_Ins.SetAdvertisementMute(false);
    }
}
