using Game.Login;

namespace Realm;

/// <summary>Marks the method that answers a request: <c>void Open(Session s, Release_OpenTreasureChestsReqSendVo request)</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RequestAttribute(int number) : Attribute
{
    public int Number => number;
}

/// <summary>Marks the method that a timer calls: <c>void Built(Role role, BuildingDone what)</c>, or without the role.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TimerAttribute : Attribute;

/// <summary>Marks an operator command. Its words become the method's arguments; a text it returns is shown.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OperatorAttribute(string name, string help = "") : Attribute
{
    public string Name => name;
    public string Help => help;
}

/// <summary>
/// One feature's side of the realm. A class that derives from this takes part by existing: the realm makes one of each at start
/// and calls it only on its own thread.
/// </summary>
public abstract class Feature
{
    public Server Realm { get; internal set; } = null!;

    protected DateTime Now => Realm.Now;
    protected T Get<T>() where T : Feature => Realm.Get<T>();
    /// <summary>A row of a table. Who asks for one that isn't there is refused.</summary>
    protected T RowOf<T>(int id) where T : Release_BaseConfigVo => Realm.Tables.Get<T>(id) ?? throw new Refused(Codes.NotFound);

    /// <summary>The realm has loaded its state and is about to open.</summary>
    public virtual void Start() { }

    /// <summary>A role begins its life: give it what the feature wants it to have.</summary>
    public virtual void Created(Role role) { }

    /// <summary>A role enters: fill the feature's members of the first snapshot.</summary>
    public virtual void Enter(Role role, PlayerEnterMessageVo snapshot) { }

    /// <summary>The same for the second snapshot, which a role asks for once it has a camp.</summary>
    public virtual void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) { }

    /// <summary>A player has come, and his client has all that it lists: now he can be told what happened meanwhile.</summary>
    public virtual void Settled(Role role) { }

    /// <summary>A player's role has reached a new level, perhaps several at once.</summary>
    public virtual void Rose(Role role, int from) { }

    /// <summary>A player has done something worth counting.</summary>
    public virtual void Did(Role role, Deed deed, long subject, long count) { }

    /// <summary>A role has gone offline.</summary>
    public virtual void Left(Role role) { }

    /// <summary>A day is over, and perhaps a week with it. The role's counters still stand: the last time to pay what they earned and nobody fetched.</summary>
    public virtual void DayOver(Role role, bool weekOver) { }

    /// <summary>A new day for this role, invented people included. Its counters of the day are already empty.</summary>
    public virtual void NewDay(Role role) { }

    public virtual void NewWeek(Role role) { }
}

/// <summary>Refuses the request that is being answered, with a code of the table "error_code".</summary>
public sealed class Refused(int code) : Exception($"refused with {code}")
{
    public int Code => code;

    public static void If(bool wrong, int code)
    {
        if (wrong) throw new Refused(code);
    }
}
