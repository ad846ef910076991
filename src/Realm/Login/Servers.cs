using Game.Assistant;
using Game.Login;

namespace Realm.Login;

/// <summary>What begins only some days after the world did: rows of the table "system_dailyopen".</summary>
public enum Later { Conquest = 1, CountryWar, CampArena = 4, Invasion, Guard }

/// <summary>The game servers on offer. All of them lead into this one world, as merged servers do.</summary>
public sealed class Servers : Feature
{
    public const int Area = 1;
    const int Closed = 0, New = 1, Hot = 2, Maintained = 3;

    static readonly (string Name, int Flag)[] s_servers =
    [
        ("桃园结义", Hot), ("虎牢关", Hot), ("官渡之战", Hot), ("千里单骑", Hot), ("三顾茅庐", Hot), ("长坂坡", Maintained),
        ("赤壁鏖兵", Hot), ("单刀赴会", Hot), ("定军山", Hot), ("水淹七军", Closed), ("白帝托孤", Hot), ("七擒孟获", New),
    ];

    sealed class Opening
    {
        public DateTime Day;
    }

    /// <summary>The day on which the world began. Another feature's start may ask before this one's.</summary>
    public DateTime OpenTime => Realm.Store.Get<Opening>(0) is var opening && opening.Day == default ? opening.Day = Now.Date : opening.Day;

    public override void Start() => _ = OpenTime;

    /// <summary>The day that it is in now, from 1.</summary>
    public int Day => DayOf(Now);

    int DayOf(DateTime time) => (time.Date - OpenTime.Date).Days + 1;

    public bool HasBegun(Later feature) => HasBegun(feature, Now);
    public bool HasBegun(Later feature, DateTime time) => DayOf(time) >= (Realm.Tables.Get<Release_SysOpenDayConfigVo>((int)feature)?.openday ?? 0);

    /// <summary>The newest first, with a way to the chat that only this account knows; none for who hasn't logged in here.</summary>
    public List<Release_ServerMessageVo> List(Session asker)
    {
        var chat = asker.Account == 0 ? "" : Realm.ChatFor(asker.Account);
        return [.. s_servers.Select((s, i) => Describe(s, i, chat)).Reverse()];
    }

    Release_ServerMessageVo Describe((string Name, int Flag) s, int i, string chat) => new()
    {
        serverIndex = i + 1, serverId = i + 1, sortIndex = i + 1, serverName = s.Name, serverFlag = s.Flag, Recommend = s.Flag == New,
        address = Realm.Address, chatAddress = chat, serverAreaId = Area, openTime = OpenTime,
    };

    /// <summary>Refuses a server that doesn't exist or lets nobody in.</summary>
    public static void Check(long server) =>
        Refused.If(server < 1 || server > s_servers.Length || s_servers[server - 1].Flag is Closed or Maintained, Codes.ServerClosed);
}
