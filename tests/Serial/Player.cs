using Engine;
using Game.Login;
using Game.Mgr;

/// <summary>A player's device for a test: its own clock, standing still in Beijing, its own settings, and perhaps a role.</summary>
public sealed class Player : IDisposable
{
    readonly (FrameClock Clock, Preferences Preferences) _before = (FrameClock.Current, Preferences.Current);
    readonly string _folder = Directory.CreateTempSubdirectory("player").FullName;

    public readonly ManualClock Time = new(
        new(2026, 12, 20, 12, 0, 0, TimeSpan.FromHours(8)), TimeZoneInfo.CreateCustomTimeZone("+8", TimeSpan.FromHours(8), null, null));

    public Release_RoleMessageVo? Role
    {
        get => Release_RoleData.Ins.curRoleMessageVo;
        set => Release_RoleData.Ins.curRoleMessageVo = value;
    }

    public Player()
    {
        AssetMgr.g_Ins.ClearQueue(); // what an earlier test didn't wait for
        FrameClock.Current = new(Time);
        Preferences.Current = new(Path.Combine(_folder, "preferences.json"));
        Need<Release_RoleData>();
        Need<Game.Activity.Release_InsideActivityData>();
        Need<Game.Military.Release_MilitaryPledgeData>();
        Need<Game.Activity.Release_VitalityData>();
        Need<Game.MonthLogin.Release_MonthLoginData>();
        Need<Game.Achieve.Release_AchieveData>();
        Need<Game.Vip.Release_VipData>();
        Need<Game.MonthCard.Release_MonthCardData>();
        Need<Game.Salary.Release_FiefSalaryData>();
        Need<Game.Alliance.Release_AllianceData>();
        Need<Game.NationArena.Release_NationArenaData>();
        TimeSystemMgr.g_Ins.Update();
        Game.Guide.Release_GuideMgr.Ins.Init(); // he has the tutorial behind him
    }

    /// <summary>Models that hear of a role or of a new day.</summary>
    static void Need<T>() where T : Release_BaseData, new()
    {
        if (DataMgr.g_Ins.GetBaseData<T>() == null) DataMgr.g_Ins.AddBaseData(new T());
    }

    /// <summary>Models that the test needs beyond those of every player.</summary>
    public void Add(params ReadOnlySpan<Release_BaseData> models)
    {
        foreach (var model in models) DataMgr.g_Ins.AddBaseData(model);
    }

    /// <summary>A table of the client's: its columns, their types, then the rows.</summary>
    public void Table(string name, params string[] lines) => Release_ConfigManager.g_Ins.Add(name, string.Join("\r\n", [name, .. lines]));

    public void Pass(double seconds)
    {
        Time.Advance(TimeSpan.FromSeconds(seconds));
        FrameClock.Current.Next();
        BTimerMgr.Ins.Update(TimeSystemMgr.g_Ins.Update());
    }

    /// <summary>What is on the disk, as the next start would find it.</summary>
    public void Restart()
    {
        Preferences.Current.Save();
        Preferences.Current = new(Path.Combine(_folder, "preferences.json"));
    }

    public void Dispose()
    {
        Preferences.Current.Save();
        (FrameClock.Current, Preferences.Current) = _before;
        Game.Guide.Release_GuideMgr.Ins.Reset();
        DataMgr.g_Ins.Clear();
        BTimerMgr.Ins.Clear();
        TimeSystemMgr.g_Ins.Reset();
        Directory.Delete(_folder, true);
    }
}
