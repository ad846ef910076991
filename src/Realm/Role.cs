using System.Reflection;
using Game.General;
using Game.Item;
using Game.Login;

namespace Realm;

/// <summary>What the realm itself keeps of every role.</summary>
public sealed class Life
{
    /// <summary>The role as the client knows it.</summary>
    public Release_RoleMessageVo Record = Login.Roles.Young();
    /// <summary>Invented people have no account and never connect.</summary>
    public bool Invented;
    public DateTime LastSeen;
    /// <summary>Counters that start at 0 every day and every week.</summary>
    public Dictionary<string, int> Today = [], ThisWeek = [];
}

/// <summary>A player's role, or one of the invented people: one and the same to every feature.</summary>
public sealed class Role
{
    /// <summary>What the client is told as it changes. The step of the tutorial is confirmed by itself.</summary>
    static readonly FieldInfo[] s_members =
        [.. Records.MembersOf(typeof(Release_RoleMessageVo)).Where(static f => f.Name != nameof(Release_RoleMessageVo.step))];

    readonly object?[] _told = new object?[s_members.Length];

    internal Role(Server realm, long id)
    {
        Realm = realm;
        Id = id;
    }

    public Server Realm { get; }
    internal Life Life => Realm.Store.Get<Life>(Id);

    /// <summary>The role's own record. Change it freely: the client is told what changed.</summary>
    public Release_RoleMessageVo Record => Life.Record;

    public long Id { get; }
    public string Name => Record.rolename;
    public int Camp => Record.camp;
    public int Level => Record.level;
    public bool Invented => Life.Invented;
    public Dictionary<string, int> Today => Life.Today;
    public Dictionary<string, int> ThisWeek => Life.ThisWeek;

    /// <summary>The connection on which the role plays, while it does, and the one on which it chats.</summary>
    public Session? Session { get; internal set; }
    public Session? Chat { get; internal set; }
    public bool Online => Session != null;
    /// <summary>When he did something last, not his client by itself.</summary>
    public DateTime ActedAt { get; internal set; }

    /// <summary>A feature's saved state of this role, made with its defaults at first. Ask each time instead of keeping it.</summary>
    public T State<T>() where T : class, new() => Realm.Store.Get<T>(Id);

    /// <summary>Sends a message if the role is online.</summary>
    public void Push(Release_BaseMessageVo message) => Session?.Push(message);

    /// <summary>Calls the <see cref="TimerAttribute"/> method that takes such a thing when the time has come, also after a restart.</summary>
    public void At(DateTime due, object what) => Realm.At(due, what, this);
    public void Cancel<T>(Func<T, bool>? which = null) => Realm.Cancel(which, this);

    /// <summary>Reports a deed to whoever counts it. Nobody counts what invented people do.</summary>
    public void Did(Deed deed, long subject = 0, long count = 1)
    {
        if (!Invented && count > 0) Realm.Each(f => f.Did(this, deed, subject, count));
    }

    /// <summary>Tells of a new level, perhaps of several at once.</summary>
    internal void Rise(int from)
    {
        if (Invented) return;
        Realm.Each(f => f.Rose(this, from));
        Did(Deed.LevelReached, Level, Level - from);
    }

    // ---- possessions: everything with an id of the shared id space, from silver to generals

    public long Count(int id) => Realm.KeeperOf(id).Count(this, id);

    /// <summary>Gives what fits and says how much that was. An id that nobody knows is a fault of the tables, not of the player.</summary>
    public long Give(int id, long count) => Give(id, count, keeper => keeper.Give(this, id, count));

    /// <summary>Gives it all, also where there is no room: for what he has earned, or holds already in another form, such as a chest.</summary>
    public long GiveAll(int id, long count) => Give(id, count, keeper => keeper.Add(this, id, count));

    /// <summary>Gives all awards, and lists what he got for those who show it.</summary>
    public List<Release_ShowItemMessageVo> Reward(IEnumerable<(int Id, int Count)> awards)
    {
        var got = new OrderedDictionary<int, long>();
        foreach (var (id, count) in awards)
            if (GiveAll(id, count) is > 0 and var more) got[id] = got.GetValueOrDefault(id) + more;
        return [.. got.Select(static g => new Release_ShowItemMessageVo { itemId = g.Key, itemNum = (int)g.Value })];
    }

    /// <summary>Gives all awards and shows them; who is away learns at his next entry what he got, and why.</summary>
    public void Award(string reason, IEnumerable<(int Id, int Count)> awards) => Realm.Get<Item.Awards>().Pay(this, reason, awards);

    /// <summary>Gives what a fight of his brought and lists it for its result; who has gone meanwhile finds it in his mail.</summary>
    public List<Release_ShowItemMessageVo> Win(string fight, IEnumerable<(int Id, int Count)> awards)
    {
        if (Online) return Reward(awards);
        Award(fight, awards);
        return [];
    }

    long Give(int id, long count, Func<IKeeper, long> give)
    {
        if (count <= 0) return 0;
        try { return give(Realm.KeeperOf(id)); }
        catch (Refused)
        {
            Engine.Log.Error($"realm: {Name} was to get {count} of {id}, which doesn't exist");
            return 0;
        }
    }

    /// <summary>Takes it all, or refuses the request when the role has less.</summary>
    public void Take(int id, long count)
    {
        Refused.If(count < 0, Codes.BadRequest);
        Refused.If(Count(id) < count, Codes.NotEnough);
        if (count > 0) Realm.KeeperOf(id).Take(this, id, count);
    }

    /// <summary>Refuses the request when the role lacks any of several costs, so that none is taken in vain.</summary>
    public void Need(IEnumerable<(int Id, int Count)> costs)
    {
        foreach (var (id, count) in costs) Refused.If(Count(id) < count, Codes.NotEnough);
    }

    // ---- what the client doesn't know yet

    /// <summary>Keepers add the records they changed.</summary>
    public Release_CurrencyMessageVo News { get; private set; } = new();

    /// <summary>
    /// Everything that changed since the client was last told, with the new totals: the member "resource" of many answers.
    /// What no answer carries is pushed after the request.
    /// </summary>
    public Release_CurrencyMessageVo Changes()
    {
        var news = News;
        News = new();
        news.role = ChangedRecord();
        return news;
    }

    /// <summary>The changed members of the role's own record, null when there are none.</summary>
    public Release_RoleMessageVo? ChangedRecord()
    {
        Release_RoleMessageVo? changed = null;
        for (var i = 0; i < s_members.Length; i++)
        {
            var now = s_members[i].GetValue(Record);
            if (Equals(now, _told[i])) continue;
            s_members[i].SetValue(changed ??= Realm.Messages.Blank<Release_RoleMessageVo>(), _told[i] = now);
        }
        return changed;
    }

    /// <summary>The client has just been told everything.</summary>
    internal void Told()
    {
        News = new();
        for (var i = 0; i < s_members.Length; i++) _told[i] = s_members[i].GetValue(Record);
    }

    internal void ForgetNews() => News = new();

    internal void PushChanges()
    {
        if (!Online) return;
        var news = Changes();
        if (news.items.Count + news.gems.Count + news.equips.Count + news.grainPrintings.Count > 0)
        {
            Push(new Release_PushResourceMessageVo { resource = news });
            return;
        }
        if (news.generals.Count > 0) Push(new Release_PushGeneralDataMessageVo { general = news.generals });
        PushRecord(news.role);
    }

    /// <summary>For what the client can only understand when it knows the role as it is now.</summary>
    public void PushRecord() => PushRecord(ChangedRecord());

    void PushRecord(Release_RoleMessageVo? changed)
    {
        if (changed != null) Push(new Release_RoleDataPushMsgMessageVo { role = changed });
    }
}

/// <summary>A feature that keeps possessions of one section of the id space.</summary>
public interface IKeeper
{
    (int First, int Last) Section { get; }
    long Count(Role role, int id);
    /// <summary>Gives what fits and says how much that was.</summary>
    long Give(Role role, int id, long count);
    /// <summary>Gives it all, whether it fits or not. Where a limit holds all the same, less is given.</summary>
    long Add(Role role, int id, long count) => Give(role, id, count);
    void Take(Role role, int id, long count);
}
