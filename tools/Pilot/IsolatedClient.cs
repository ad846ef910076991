using Realm;

namespace Pilot;

/// <summary>
/// A client with statics of its own, as if it were a program of its own. Its assemblies are loaded once more for it, so only types of
/// the framework can pass between it and the others.
/// </summary>
sealed class IsolatedClient : IDisposable
{
    readonly Func<string, object?[], object?> _call;

    public IsolatedClient(
        string folder, RealmHost realm, IReadOnlyDictionary<string, string> settings, DateTimeOffset now, bool window, bool alone,
        Action<string, bool> log)
    {
        var hands = alone // the program's own statics will do
            ? typeof(Hands)
            : new IsolatedContext("Pilot").LoadFromAssemblyName(typeof(Hands).Assembly.GetName()).GetType(typeof(Hands).FullName!)!;
        var all = new Dictionary<string, string>(RealmHost.SettingsFor("127.0.0.1:9800")) { ["seed"] = "1" };
        foreach (var (key, value) in settings) all[key] = value;
        var own = Activator.CreateInstance(hands, folder, (Func<Stream>)realm.Connect, realm.Http, all, now, window, log)!;
        _call = hands.GetMethod(nameof(Hands.Call))!.CreateDelegate<Func<string, object?[], object?>>(own);
    }

    T Call<T>(string operation, params object?[] arguments) => (T)_call(operation, arguments)!;

    public bool Running => Call<bool>(nameof(Hands.IsRunning));
    public bool Busy => Call<bool>(nameof(Hands.IsBusy));
    public bool Hurried => Call<bool>(nameof(Hands.IsHurried));
    public void Step(TimeSpan time) => _call(nameof(Hands.Step), [time]);
    public void SetDate(DateTimeOffset date) => _call(nameof(Hands.SetDate), [date]);
    public bool IsOpen(string screen) => Call<bool>(nameof(Hands.IsOpen), screen);
    public bool GoTo(string screen) => Call<bool>(nameof(Hands.GoTo), screen);
    public string[] Screens(bool open = false) => Call<string[]>(nameof(Hands.Screens), open);
    public void Show(string screen, bool open) => _call(nameof(Hands.Show), [screen, open]);
    public string[] Ticks(string screen, bool set) => Call<string[]>(nameof(Hands.Ticks), screen, set);
    public void Scroll(string screen, Dictionary<string, float> places) => _call(nameof(Hands.Scroll), [screen, places]);
    public float[] Wind(string screen, params float[] to) => Call<float[]>(nameof(Hands.Wind), screen, to);
    public Dictionary<string, float> Places(string screen) => Call<Dictionary<string, float>>(nameof(Hands.Places), screen);
    public bool Tick(string screen, string name) => Call<bool>(nameof(Hands.Tick), screen, name);
    public string[] Seen(string screen) => Call<string[]>(nameof(Hands.Seen), screen);
    public string[] Sprites() => Call<string[]>(nameof(Hands.Sprites));
    public double Slowest() => Call<double>(nameof(Hands.Slowest));
    public string[] Missed() => Call<string[]>(nameof(Hands.Missed));
    public bool Lead(int walkthrough) => Call<bool>(nameof(Hands.Lead), walkthrough);
    public int[] Led => Call<int[]>(nameof(Hands.Led));
    public string? Guided(out bool shown)
    {
        var answer = Call<string?>(nameof(Hands.Guided));
        shown = answer != "";
        return answer;
    }
    public string? Follow() => Call<string?>(nameof(Hands.Follow));
    public string? Press(string target) => Call<string?>(nameof(Hands.Press), target);
    public string? Wander(int roll) => Call<string?>(nameof(Hands.Wander), roll);
    public string[] Invitations() => Call<string[]>(nameof(Hands.Invitations));
    public void PressAt(float x, float y) => _call(nameof(Hands.PressAt), [x, y]);
    public string? Unfinished() => Call<string?>(nameof(Hands.Unfinished));
    public string? Wheel(string target, float notches) => Call<string?>(nameof(Hands.Wheel), target, notches);
    public string Read(string node) => Call<string>(nameof(Hands.Read), Target.Read(new Words(node)));
    public string? Expect(string target, string wanted) => Call<string?>(nameof(Hands.Expect), target, wanted);
    public void Move(float x, float y) => _call(nameof(Hands.Move), [x, y]);
    public string? MoveTo(string target) => Call<string?>(nameof(Hands.MoveTo), target);
    public void Tell(string happened) => _call(nameof(Hands.Tell), [happened]);
    public void Release() => _call(nameof(Hands.Release), []);
    public void PressAgain() => _call(nameof(Hands.PressAgain), []);
    public string? Type(string text) => Call<string?>(nameof(Hands.Type), text);
    public void PressKey(string key) => _call(nameof(Hands.PressKey), [key]);
    public void Resize(int width, int height) => _call(nameof(Hands.Resize), [width, height]);
    public void Shoot(string file) => _call(nameof(Hands.Shoot), [file]);
    public string Measure(Action step) => Call<string>(nameof(Hands.Measure), step);
    public void Dispose() => _call(nameof(Hands.Quit), []);
}
