using Game.Login;

namespace Realm.Login;

/// <summary>Counts the days on which a player came, and the minutes he stayed.</summary>
public sealed class Attendance : Feature
{
    /// <summary>Until a client that has just entered has asked for everything that it lists.</summary>
    static readonly TimeSpan s_settled = TimeSpan.FromSeconds(10);

    sealed record Minute(bool First);

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        Left(role);
        role.At(Now + s_settled, new Minute(true));
    }

    public override void Left(Role role) => role.Cancel<Minute>();

    /// <summary>Whoever plays on past midnight begins the new day, too.</summary>
    [Timer]
    void Pass(Role role, Minute minute)
    {
        if (!role.Online) return;
        role.At(Now.AddMinutes(1), new Minute(false));
        if (role.Today.TryAdd(nameof(Attendance), 1)) role.Did(Deed.DayBegun);
        if (!minute.First) role.Did(Deed.MinuteOnline);
    }
}
