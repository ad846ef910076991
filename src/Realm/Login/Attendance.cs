using Game.Login;

namespace Realm.Login;

/// <summary>Counts the days on which a player came, and the minutes he stayed.</summary>
public sealed class Attendance : Feature
{
    /// <summary>What a client takes to read its snapshot and show the city.</summary>
    static readonly TimeSpan s_settles = TimeSpan.FromSeconds(5);

    sealed record Minute(bool First);

    /// <summary>Before a client has its snapshot, the day is already in it.</summary>
    public void Come(Role role)
    {
        if (role.Today.TryAdd(nameof(Attendance), 1)) role.Did(Deed.DayBegun);
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        Left(role);
        role.At(Now + s_settles, new Minute(true));
    }

    public override void Left(Role role) => role.Cancel<Minute>();

    /// <summary>Whoever plays on past midnight begins the new day, too.</summary>
    public override void NewDay(Role role)
    {
        if (role.Online) Come(role);
    }

    [Timer]
    void Pass(Role role, Minute minute)
    {
        if (!role.Online) return;
        role.At(Now.AddMinutes(1), new Minute(false));
        if (minute.First) Realm.Each(f => f.Settled(role));
        else role.Did(Deed.MinuteOnline);
    }
}
