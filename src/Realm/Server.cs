using System.Collections.Specialized;
using System.Reflection;
using System.Text.Json;
using Engine;
using Game.Login;
using Game.World;

namespace Realm;

/// <summary>Everything that is true in the realm: its features, roles, timers and days. Lives on one thread.</summary>
public sealed class Server
{
    /// <summary>Only reports something: the number behind it is a push that means something else.</summary>
    const int SceneEntered = 308019;
    const int ChatModule = 6;

    static readonly TimeSpan s_untilNextTry = TimeSpan.FromSeconds(10), s_betweenMarks = TimeSpan.FromMinutes(1);

    readonly Loop _loop;
    readonly Clock _clock;
    readonly Dictionary<Type, Feature> _features = [];
    readonly Dictionary<int, Handler> _requests = [];
    readonly Dictionary<string, (Type Type, Handler Handler)> _timers = [];
    readonly List<IKeeper> _keepers;
    readonly Dictionary<long, Role> _roles = [];
    List<Action>? _leaving;

    internal Server(Loop loop, Clock clock, Web web, Store store, MessageCodec messages, TableStore tables)
    {
        _loop = loop;
        _clock = clock;
        Web = web;
        Store = store;
        Messages = messages;
        Tables = tables;
        Constants = new CurConfigManager(tables);
        foreach (var type in typeof(Server).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract) Add((Feature)Activator.CreateInstance(type)!);
        _keepers = [.. _features.Values.OfType<IKeeper>().OrderBy(k => k.Section.Last - k.Section.First)];
    }

    public Store Store { get; }
    public MessageCodec Messages { get; }
    public TableStore Tables { get; }
    /// <summary>The named constants of the table "curconfig".</summary>
    public CurConfigManager Constants { get; }
    public DateTime Now => _clock.Now;
    /// <summary>Where clients find the realm.</summary>
    public string Address { get; internal set; } = "";
    /// <summary>Opens a door to the chat for one account and says where it is.</summary>
    internal Func<long, string> ChatFor = _ => "";
    /// <summary>The folder of the battlefields' grids.</summary>
    public string Fields { get; internal set; } = "";

    /// <summary>All chance in the realm comes from here, so that a realm with a given seed repeats itself.</summary>
    public Random Random { get; internal init; } = new();

    /// <summary>What every roll comes out as while an operator wants it so.</summary>
    internal double? Luck;

    /// <summary>From 0 to below 1.</summary>
    public double Roll() => Luck ?? Random.NextDouble();
    public bool Chance(double rate) => Roll() < rate;

    internal Faults Faults { get; } = new();
    internal Operators Operators { get; } = new();
    internal Web Web { get; }

    public T Get<T>() where T : Feature => (T)_features[typeof(T)];
    public IEnumerable<Feature> Features => _features.Values;

    void Add(Feature feature)
    {
        feature.Realm = this;
        _features.Add(feature.GetType(), feature);
        foreach (var method in feature.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (method.GetCustomAttribute<RequestAttribute>() is { Number: var number })
            {
                var sent = method.GetParameters().FirstOrDefault(p => p.ParameterType.IsAssignableTo(typeof(Release_BaseSendVo)))?.ParameterType;
                if (sent != null && sent != Messages.GetSendVoByProtocol(number))
                    throw new InvalidOperationException($"{feature}.{method.Name}: request {number} is no {sent.Name}");
                _requests.Add(number, new Handler(feature, method));
            }
            if (method.GetCustomAttribute<OperatorAttribute>() is { } command) Operators.Add(command, feature, method);
            if (!method.IsDefined(typeof(TimerAttribute))) continue;
            var what = method.GetParameters()[^1].ParameterType;
            _timers.Add(what.FullName!, (what, new Handler(feature, method)));
        }
    }

    internal void Start()
    {
        CatchUp();
        foreach (var (id, _) in Store.All<Life>()) Add(new Role(this, id));
        foreach (var feature in _features.Values) feature.Start();
        Turn();
    }

    // ---- roles

    /// <summary>Every role there is, invented people included.</summary>
    public IReadOnlyCollection<Role> Roles => _roles.Values;
    public IEnumerable<Role> Online => _roles.Values.Where(r => r.Online);

    public Role? Find(long id) => _roles.GetValueOrDefault(id);
    public Role? Find(string name) => _roles.Values.FirstOrDefault(r => r.Name == name);

    Role Add(Role role)
    {
        _roles.Add(role.Id, role);
        return role;
    }

    /// <summary>Begins a role's life. Its id is given here; every feature adds what is its own.</summary>
    public Role Create(Action<Life> describe)
    {
        var id = Math.Max(100000, _roles.Count == 0 ? 0 : _roles.Keys.Max()) + 1;
        var life = Store.Get<Life>(id);
        describe(life);
        life.Record.roleid = id;
        life.Record.createTime = Now;
        var role = Add(new Role(this, id));
        try { Each(f => f.Created(role)); }
        catch
        {
            _roles.Remove(id);
            throw;
        }
        return role;
    }

    /// <summary>A connection plays one role, and a role is played on one connection: whoever was there before has left.</summary>
    internal void Enter(Role role, Session session)
    {
        if (session.HasRole && session.Role != role) Leave(session);
        if (role.Session is { } other && other != session)
        {
            Leave(other);
            role.Chat?.Bind(null);
            role.Chat = null;
        }
        role.Session = session;
        session.Bind(role);
    }

    internal void EnterChat(Role role, Session session)
    {
        Refused.If(session is { HasRole: true, OnlyChats: false }, Codes.BadRequest);
        if (session.HasRole) Leave(session);
        role.Chat?.Bind(null);
        role.Chat = session;
        session.Bind(role);
    }

    void Leave(Session session)
    {
        var role = session.Role;
        session.Bind(null);
        if (role.Chat == session) role.Chat = null;
        if (role.Session != session) return;
        role.Session = null;
        role.Life.LastSeen = Now;
        Each(f => f.Left(role));
    }

    /// <summary>The sections of the id space lie with the features that keep them.</summary>
    public IKeeper KeeperOf(int id) =>
        _keepers.Find(k => id >= k.Section.First && id <= k.Section.Last) ?? throw new Refused(Codes.NotAvailable);

    /// <summary>Lets every feature have its say, in no particular order.</summary>
    public void Each(Action<Feature> say)
    {
        foreach (var feature in _features.Values) say(feature);
    }

    // ---- requests

    internal void Received(Session session, byte[] body)
    {
        var request = Messages.UnSerializeRequest(body, out var number);
        if (Messages.GetSendVoByProtocol(number) == null)
        {
            Log.Info($"realm: nobody knows request {number}");
            return;
        }
        var asked = Messages.GetMessageVoByProtocol(number + 1) == null ? 0 : number;
        session.Asked = asked;
        if (session is { HasRole: true, OnlyChats: false } && !ComesByItself(request)) session.Role.ActedAt = Now;
        var code = request == null ? Codes.BadRequest : Answer(session, number, request);
        if (code != 0) session.Asked = asked;
        if (session.Asked != 0 && (code != 0 || number != SceneEntered)) session.Reply(new Release_BaseMessageVo { ret = code });
        foreach (var role in Online) role.PushChanges();
        if (code == 0 && request!.step != 0 && session is { HasRole: true, OnlyChats: false })
            Try("a step of the tutorial", () => Get<Guide.Tutorial>().Keep(session.Role, request.step));
    }

    /// <summary>What a client sends though nobody touches it: also the aide takes up affairs, and an open fief asks for its iron.</summary>
    static bool ComesByItself(Release_BaseSendVo? request) =>
        request is Release_HeartBeatSendVo or Release_RefreshInroReqSendVo or Release_ExecGASendVo { isAuto: true };

    /// <summary>
    /// Work that fails leaves nothing behind, neither in the documents nor on the wire, so a handler may take first and find out
    /// later that it must refuse.
    /// </summary>
    internal void Do(Action work)
    {
        _leaving = [];
        try { Store.Do(work); }
        catch
        {
            _leaving = null;
            foreach (var role in Online) role.ForgetNews();
            throw;
        }
        var leaving = _leaving;
        _leaving = null;
        foreach (var send in leaving) send();
    }

    /// <summary>Sends, or does what can't be taken back, when the work under way has succeeded.</summary>
    internal void Leave(Action send)
    {
        if (_leaving != null) _leaving.Add(send);
        else send();
    }

    int Answer(Session session, int number, Release_BaseSendVo request)
    {
        if (!_requests.TryGetValue(number, out var handler)) return Codes.NotOpen;
        if (session.OnlyChats && ASocketNetPack.GetDestModule(number) != ChatModule) return Codes.NotEntered;
        return Judge(number, () => handler.Call(session, request));
    }

    /// <summary>Goes on with a request whose handler had to wait for something.</summary>
    internal void GoOn(Session session, int asked, Action work)
    {
        session.Asked = asked;
        var code = Judge(asked, work);
        session.Asked = code == 0 ? session.Asked : asked;
        if (session.Asked != 0) session.Reply(new Release_BaseMessageVo { ret = code });
    }

    int Judge(int number, Action work)
    {
        try
        {
            Do(work);
            return 0;
        }
        catch (Refused refused) { return refused.Code; }
        catch (Exception e)
        {
            Log.Error($"realm: request {number} failed: {e}");
            return Codes.Failed;
        }
    }

    /// <summary>
    /// Answers an address of the web side with what is written as JSON, null for what doesn't exist: as a whole or not at all, like a
    /// request.
    /// </summary>
    public void Serve(string path, Func<NameValueCollection, object?> answer) => Web.Pages[path] = async query =>
    {
        object? said = null;
        await _loop.Run(() => Try(path, () => said = answer(query)));
        return said;
    };

    internal void Ended(Session session)
    {
        if (session.HasRole) Try($"the leave of {session.Role.Name}", () => Leave(session));
    }

    /// <summary>Sends a message to everybody who plays, or to a camp.</summary>
    public void PushAll(Release_BaseMessageVo message, int camp = 0)
    {
        foreach (var role in Online)
            if (camp == 0 || role.Camp == camp) role.Push(message);
    }

    // ---- time

    /// <summary>What is due when, and for whom.</summary>
    sealed class Agenda
    {
        public DateTime Day;
        /// <summary>The latest minute that the realm has seen.</summary>
        public DateTime Seen;
        public List<Entry> Entries = [];

        public sealed record Entry(DateTime Due, long Role, string What, JsonElement Details);
    }

    /// <summary>Calls the <see cref="TimerAttribute"/> method that takes such a thing when the time has come, also after a restart.</summary>
    public void At(DateTime due, object what, Role? role = null)
    {
        var type = what.GetType();
        if (!_timers.ContainsKey(type.FullName!)) throw new ArgumentException($"no timer method takes {type.Name}");
        Note(new Agenda.Entry(due, role?.Id ?? 0, type.FullName!, JsonSerializer.SerializeToElement(what, type, Store.Json)));
    }

    void Note(Agenda.Entry entry)
    {
        var entries = Store.Get<Agenda>(0).Entries;
        var place = entries.FindIndex(e => e.Due > entry.Due);
        entries.Insert(place < 0 ? entries.Count : place, entry);
        _loop.After(entry.Due - Now, static () => { });
    }

    public void Cancel<T>(Func<T, bool>? which = null, Role? role = null) => Store.Get<Agenda>(0).Entries.RemoveAll(e =>
        e.What == typeof(T).FullName && e.Role == (role?.Id ?? 0) && (which == null || which(e.Details.Deserialize<T>(Store.Json)!)));

    public void SetClock(DateTime now)
    {
        _clock.Set(now);
        Store.Get<Agenda>(0).Seen = now;
    }

    /// <summary>
    /// A machine whose clock was set back since the last run doesn't take the realm along, or all that is under way would end so much later.
    /// Whole days keep the hour of the day.
    /// </summary>
    void CatchUp()
    {
        var behind = Store.Get<Agenda>(0).Seen - Now;
        if (behind > TimeSpan.Zero) _clock.Set(Now + (behind.TotalDays < 1 ? behind : TimeSpan.FromDays(Math.Ceiling(behind.TotalDays))));
    }

    /// <summary>Does something in a moment. Forgotten when the realm stops.</summary>
    public void After(TimeSpan delay, Action work) => _loop.After(delay, work);

    /// <summary>Does something long on another thread and goes on here, whether it came to an end or failed. A realm that is stepped has no other thread.</summary>
    internal void Beside<T>(Func<T> work, Action<Task<T>> then)
    {
        var task = new Task<T>(work);
        task.ContinueWith(done => _loop.Post(() => then(done)), TaskContinuationOptions.ExecuteSynchronously);
        if (_loop.HasThread) task.Start(TaskScheduler.Default);
        else task.RunSynchronously(TaskScheduler.Default);
    }

    /// <summary>Called whenever the realm has nothing else to do, at least once a second.</summary>
    internal void Turn()
    {
        while (Store.Get<Agenda>(0).Entries is [var next, ..] && next.Due <= Now)
        {
            if (next.Due > Now.Date && BeginDay()) continue; // what a closed realm has missed counts for the day on which it was due
            Store.Get<Agenda>(0).Entries.RemoveAt(0);
            var role = Find(next.Role);
            if (next.Role != 0 && role == null || !_timers.TryGetValue(next.What, out var timer)) continue;
            if (!Try(next.What, () => timer.Handler.Call(role, next.Details.Deserialize(timer.Type, Store.Json)!)))
                Note(next with { Due = Now + s_untilNextTry }); // or a war that goes on from turn to turn would have ended
        }
        BeginDay();
        if (Now - Store.Get<Agenda>(0).Seen > s_betweenMarks) Store.Get<Agenda>(0).Seen = Now;
        foreach (var role in Online) role.PushChanges();
    }

    /// <summary>The day that the last midnight has ended: longer ago than yesterday when the realm was closed.</summary>
    public DateTime LastDay { get; private set; }

    /// <summary>The midnights since that day. Who gets something for each has no more of them than for a week away.</summary>
    public int Midnights => Math.Clamp((Now.Date - LastDay).Days, 1, 7);

    /// <summary>False when it has begun already.</summary>
    bool BeginDay()
    {
        if (Store.Get<Agenda>(0).Day == Now.Date) return false;
        LastDay = Store.Get<Agenda>(0).Day;
        var newWeek = Monday(LastDay) != Monday(Now);
        Store.Get<Agenda>(0).Day = Now.Date;
        foreach (var role in _roles.Values.ToList())
            Try($"the new day of {role.Name}", () =>
            {
                Each(f => f.DayOver(role, newWeek));
                role.Today.Clear();
                if (newWeek) role.ThisWeek.Clear();
                Each(f => f.NewDay(role));
                if (newWeek) Each(f => f.NewWeek(role));
            });
        return true;

        static DateTime Monday(DateTime day) => day.Date.AddDays(-(((int)day.DayOfWeek + 6) % 7));
    }

    bool Try(string what, Action work)
    {
        try
        {
            Do(work);
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"realm: {what} failed: {e}");
            return false;
        }
    }
}

/// <summary>A feature's method. Gets as many of the arguments as it has parameters: both, or the only one it names.</summary>
sealed class Handler(Feature feature, MethodInfo method)
{
    readonly MethodInvoker _invoke = MethodInvoker.Create(method);
    readonly Type[] _parameters = [.. method.GetParameters().Select(p => p.ParameterType)];

    public void Call(object? first, object second)
    {
        if (_parameters.Length == 2) _invoke.Invoke(feature, first, second);
        else _invoke.Invoke(feature, _parameters[0].IsInstanceOfType(second) ? second : first);
    }
}
