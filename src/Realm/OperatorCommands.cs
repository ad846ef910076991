using System.Globalization;
using Realm.General;
using Realm.Login;

namespace Realm;

/// <summary>The operator's basic commands. Features bring their own.</summary>
public sealed class OperatorCommands : Feature
{
    [Operator("create", "a player with his account, the password is the account's name")]
    string Create(string account, string name, int level = 1, int camp = 0, int server = 12)
    {
        var accounts = Get<Accounts>();
        var owner = accounts.Find(account) ?? accounts.Open(account, account);
        var role = Get<Roles>().Create(owner, server, name, 1);
        role.Record.camp = camp;
        SetLevel(role, level);
        return $"{role.Name} is {role.Id}";
    }

    [Operator("give", "any id of items, resources, gems, equipment, generals, seals")]
    string Give(Role role, int id, long count = 1)
    {
        var given = role.Give(id, count);
        // A general would introduce himself, which is no help to whoever prepares something.
        if (Realm.KeeperOf(id) is not General.Generals) Item.Awards.Show(role, [new() { itemId = id, itemNum = (int)given }]);
        return $"{role.Name} got {given}";
    }

    [Operator("take")]
    void Take(Role role, int id, long count = 1) => role.Take(id, count);

    [Operator("level")]
    void SetLevel(Role role, int level)
    {
        var before = role.Level;
        (role.Record.level, role.Record.exp) = (level, 0);
        role.Rise(before);
        Get<Generals>().FillPlaces(role);
    }

    /// <summary>Any number of the role's own record, by its name on the wire.</summary>
    [Operator("set", "a member of the role's record, for example: set officialPosition 2")]
    void Set(Role role, string member, long value)
    {
        var field = Records.MembersOf(typeof(Game.Login.Release_RoleMessageVo)).FirstOrDefault(f => f.Name == member && f.FieldType.IsPrimitive);
        if (field == null) throw new OperatorException($"a role has no number {member}");
        field.SetValue(role.Record, Convert.ChangeType(value, field.FieldType, CultureInfo.InvariantCulture));
    }

    [Operator("clock", "shows or sets the realm's date and time")]
    string SetClock(string now = "")
    {
        if (now != "")
        {
            if (!DateTime.TryParse(now.Trim('"'), CultureInfo.InvariantCulture, out var date)) throw new OperatorException($"{now} is no date");
            Realm.SetClock(date);
        }
        return Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
    }

    [Operator("who", "the players, and who is online")]
    string Who() => string.Join('\n', Realm.Roles.Where(r => !r.Invented)
        .Select(r => $"{r.Id} {r.Name} level {r.Level} camp {r.Camp}{(r.Online ? " online" : "")}"));

    [Operator("luck", "how every roll comes out: good, bad, or fair again")]
    void SetLuck(string luck) => Realm.Luck = luck switch
    {
        "good" => 0,
        "bad" => 0.999999,
        "fair" => null,
        _ => throw new OperatorException($"luck is good, bad or fair, not {luck}"),
    };

    [Operator("kick", "a result code on the game connection, then its end")]
    void Kick(Role role, int code = Codes.Kicked)
    {
        role.Push(new Game.Login.Release_GateNotfiyMessageVo { ret = code });
        role.Session?.Close();
    }

    [Operator("playtime", "what a minor has left to play, and has paid so far")]
    void PlayTime(Role role, int minutes, int paid = 0) => role.Push(new Game.Auth.IndulgeNotifyMsgVo
    {
        endTime = new DateTimeOffset(Now.AddMinutes(minutes)).ToUnixTimeMilliseconds(), cny = paid,
    });

    // ---- faults: each spoils the next answer with that number, or with any

    [Operator("fault delay", "milliseconds")]
    void Delay(int time, int number = 0) => Realm.Faults.Add(new Fault(FaultKind.Delay, number, time));

    [Operator("fault drop", "no answer at all")]
    void Drop(int number = 0) => Realm.Faults.Add(new Fault(FaultKind.Drop, number));

    [Operator("fault close", "the connection ends instead")]
    void Close(int number = 0) => Realm.Faults.Add(new Fault(FaultKind.Close, number));

    [Operator("fault half", "half a frame, then the end")]
    void Half(int number = 0) => Realm.Faults.Add(new Fault(FaultKind.Half, number));

    [Operator("fault huge", "a frame that claims two gigabytes")]
    void Huge(int number = 0) => Realm.Faults.Add(new Fault(FaultKind.Huge, number));

    [Operator("fault error", "a result code")]
    void Error(int code, int number = 0) => Realm.Faults.Add(new Fault(FaultKind.Error, number, code));

    [Operator("fault none", "forgets the faults that still wait")]
    void NoFaults() => Realm.Faults.Clear();

    [Operator("web", "how the version check goes: none, refused, silent, broken, newer, review")]
    void Web(WebFault fault) => Realm.Web.Fault = fault;
}
