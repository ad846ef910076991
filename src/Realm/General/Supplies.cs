using Game.General;
using Game.Login;
using Realm.Item;

namespace Realm.General;

/// <summary>Fresh troops march to the generals one after another, and run when they are paid.</summary>
public sealed class Supplies : Feature
{
    public sealed class Columns
    {
        public List<(int General, int Seconds)> Waiting = [];
        public DateTime Started;
        public int Grain;
    }

    sealed record Arrival;

    /// <summary>A client sends for the troops by itself when their free time ends; that request is still free.</summary>
    const int Grace = 10;

    public override void Created(Role role) => role.Record.freeSupplementStartTime = Now;

    public static bool Running(Role role) => role.State<Columns>().Waiting.Count > 0;

    /// <summary>Sends troops on their way, after those that march already.</summary>
    public void Send(Role role, int general, TimeSpan way, int grain)
    {
        var columns = role.State<Columns>();
        columns.Waiting.Add((general, (int)Math.Ceiling(way.TotalSeconds)));
        columns.Grain = grain;
        if (columns.Waiting.Count == 1) March(role, Now);
        else Tell(role); // hurrying them all costs more now
    }

    void March(Role role, DateTime since)
    {
        var columns = role.State<Columns>();
        columns.Started = since;
        role.At(since.AddSeconds(columns.Waiting[0].Seconds), new Arrival());
        Tell(role);
    }

    /// <summary>The next set out when these arrived, which may have been while the realm was closed.</summary>
    [Timer]
    void Arrived(Role role, Arrival arrival)
    {
        var columns = role.State<Columns>();
        var arrived = columns.Started.AddSeconds(columns.Waiting[0].Seconds);
        columns.Waiting.RemoveAt(0);
        if (Running(role)) March(role, arrived);
    }

    void Tell(Role role)
    {
        var columns = role.State<Columns>();
        role.Push(new Release_GeneralSupplyMessageVo
        {
            generalType = columns.Waiting[0].General, needTime = columns.Waiting[0].Seconds, totalNeedTime = columns.Waiting.Sum(c => c.Seconds),
            passTime = (int)(Now - columns.Started).TotalSeconds, consumeFood = columns.Grain, useGold = true,
        });
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        if (Running(role)) Tell(role);
    }

    /// <summary>All arrive at once. It is free while a lord is new.</summary>
    [Request(302037)]
    void Hurry(Session s)
    {
        var columns = s.Role.State<Columns>();
        Refused.If(!Running(s.Role), Codes.Over);
        var left = columns.Waiting.Sum(c => c.Seconds) - (Now - columns.Started).TotalSeconds;
        if (Now >= s.Role.Record.freeSupplementStartTime.AddSeconds(Realm.Constants.FreeSupplySeconds + Grace))
            s.Role.Take(Resources.Gold, (int)Math.Ceiling(left / Math.Max(1, Realm.Constants.GeneralSupplyOneGoldSeconds)));
        End(s.Role);
    }

    /// <summary>Who has left needs none any more, and nobody could hurry them.</summary>
    public void CallOff(Role role, int general)
    {
        var columns = role.State<Columns>();
        var marches = columns.Waiting.FindIndex(column => column.General == general) == 0;
        if (columns.Waiting.RemoveAll(column => column.General == general) == 0) return;
        if (!marches)
        {
            Tell(role);
            return;
        }
        role.Cancel<Arrival>();
        if (Running(role)) March(role, Now);
        else TellEnd(role, general);
    }

    /// <summary>A client lets go of troops that have no way left.</summary>
    static void TellEnd(Role role, int general) => role.Push(new Release_GeneralSupplyMessageVo { generalType = general });

    static void End(Role role)
    {
        role.Cancel<Arrival>();
        role.State<Columns>().Waiting.Clear();
    }

    [Operator("supply end", "whatever marches to a player's generals is there")]
    public void ArriveAll(Role role)
    {
        if (!Running(role)) return;
        TellEnd(role, role.State<Columns>().Waiting[^1].General);
        End(role);
    }

    [Operator("supply", "troops for a general of the team, 60 seconds away")]
    void Send(Role role, int seconds = 60, int place = 0)
    {
        var general = role.State<Army>().Team.ElementAtOrDefault(place);
        if (general == 0) throw new OperatorException("nobody stands there");
        Send(role, general, TimeSpan.FromSeconds(seconds), seconds * 10);
    }
}
