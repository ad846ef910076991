using Game.Assistant;

public sealed partial class MediatorMgr
{
    /// <summary>What a role needs for a screen: its level, the world's, days since the server opened, and a running event where there is one.</summary>
    sealed record Gate(Func<int> Level, Func<int>? World = null, int OpenDayRow = 0, Func<float>? SecondsLeft = null, int LockText = 0);

    const int NotNow = 13, LevelOpens = 77;

    static int Constant(int id) => (int)CurConfigManager.g_Ins.GetCurConfigValue(id);

    static readonly Dictionary<string, Gate> s_gates = new()
    {
        ["Release_EquipMediator"] = new(() => Constant(802), LockText: 723),
        ["Release_GemMediator"] = new(() => Constant(801), LockText: 724),
        ["Release_StrategicsMediator"] = new(() => Constant(803), LockText: 725),
        ["Release_GuardMediator"] = new(() => Constant(3302), () => Constant(3301), 6, LockText: 727),
        ["Release_FiefBuildingMediator"] = new(() => Constant(2014), LockText: 728),
        ["Release_CountryWarMediator"] = new(() => Game.World.Release_CountryWarData.Ins.countryWarOpenPlayerLevel, OpenDayRow: 2, LockText: 729),
        ["Release_ConquerMediator"] = new(() => 0, () => Constant(3702), 1, LockText: 730),
        ["Release_GrainPrintingMediator"] = new(() => Constant(8301)),
        ["Release_FlagMediator"] = new(() => Constant(804)),
        ["Release_SacrificeMediator"] = new(() => Constant(118)),
        ["Release_NationArenaAwardMediator"] =
            new(() => Constant(9003), OpenDayRow: 4, SecondsLeft: () => Game.NationArena.Release_NationArenaData.Ins.SecondsLeft),
        ["Release_AlienInvasionMediator"] =
            new(() => Constant(8801), OpenDayRow: 5, SecondsLeft: () => Game.AlienInvasion.Release_AlienInvasionData.Ins.SecondsLeft),
        ["Release_GrainPrintShopMediator"] = new(() => Constant(9402)),
        ["Release_MainCityBuildEventMediator"] = new(() => Constant(8607)),
    };

    /// <summary>How many days it takes until a screen's feature begins in this world, 0 or less when it has.</summary>
    public static int OpensIn(string screen)
    {
        if (s_gates.GetValueOrDefault(screen) is not { OpenDayRow: > 0 and var id }) return 0;
        return (Row<Release_SysOpenDayConfigVo>(id)?.openday ?? 0) - Release_RoleData.Ins.GetCurServerOpenDay();
    }

    /// <summary>The day of the world on which a screen first opens, in words; nothing when it has come.</summary>
    public static string OpensOn(string screen) => OpensIn(screen) is > 0 and var wait ? Text(790, Release_RoleData.Ins.GetCurServerOpenDay() + wait) : "";

    public bool IsSystemOpen<T>(bool m_showTip) where T : Release_BaseMediator => IsSystemOpen(typeof(T).Name, m_showTip);

    /// <summary>Whether the role may use a screen; when not, a tip can say why.</summary>
    public bool IsSystemOpen(string screen, bool m_showTip)
    {
        if (Role is not { } role || !ScreenInfo.All.Any(info => info.Name == screen)) return false;
        if (!s_gates.TryGetValue(screen, out var gate)) return true;
        var open = role.level >= gate.Level() && role.worldLevel >= (gate.World?.Invoke() ?? 0) && OpensIn(screen) <= 0
            && (gate.SecondsLeft?.Invoke() ?? 1) > 0;
        if (!open && m_showTip)
            OpenTipsMediator(gate.LockText != 0 ? Text(gate.LockText) : role.level < gate.Level() ? Text(LevelOpens, gate.Level()) : Text(NotNow));
        return open;
    }
}
