using System.Diagnostics;
using System.Globalization;
using Client;
using Engine;
using Pilot;
using Realm;

/// <summary>How long a player who comes back waits for the login and for the game, and how long the program stands still meanwhile.</summary>
sealed class EnterBench : Bench
{
    const string Name = "bench";
    const int Starts = 5;
    const double Pages = 1, Pause = 1;

    public override IEnumerable<Figure> Run()
    {
        var folder = Directory.CreateTempSubdirectory("bench").FullName;
        using (var realm = RealmHost.Start(new RealmOptions { Folder = Path.Combine(folder, "realm") })) realm.Command($"create {Name} {Name} 30 1");
        using var busy = new BusyScene();
        StartBench.Start("first", folder); // he agrees to the terms and reads the news
        double[][] times = [.. Enumerable.Range(0, Starts).Select(_ => Read(StartBench.Start("enter", folder)).Concat([Sprite(), busy.Work()]).ToArray())];
        Directory.Delete(folder, true);
        var (login, game) = (Middle(static t => t[0]), Middle(static t => t[1]));
        yield return new($"start to the login ({login:0.0} s) without its notice pages, against a window with one sprite", Middle(static t => (t[0] - Pages) / t[3]), 4);
        yield return new($"from there into the game ({game:0.0} s) without the map's pause, against the same", Middle(static t => (t[1] - Pause) / t[3]), 4);
        yield return new("the slowest frame on the way into the game, against one of the busy scene", Middle(static t => t[2] / t[4]), BusyScene.Hitch);

        double Middle(Func<double[], double> figure) => times.Select(figure).Order().ElementAt(Starts / 2);
    }

    static double Sprite()
    {
        var start = Stopwatch.GetTimestamp();
        StartBench.Start("sprite");
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    static IEnumerable<double> Read(string numbers) => numbers.Split(' ').Select(static n => double.Parse(n, CultureInfo.InvariantCulture));

    /// <summary>Logs in as soon as each button is there, and writes what it took.</summary>
    public static void Child(string folder, bool first)
    {
        Folders.Data = folder;
        _ = Task.Run(Fonts.Prepare);
        using var realm = new LocalRealm();
        using var window = new Window("game", offscreen: true);
        using var game = new Host(window, TimeProvider.System);
        var eyes = new Eyes(game);
        var (begun, slowest) = (Work.Now, 0.0);
        game.Play(realm, () => Look() && eyes.Screen("Release_LoginMediator") != null);
        var (login, entered) = (DateTime.Now, DateTime.Now);
        slowest = 0;
        Queue<string> way = new(["(Input)input_account", Name, "(Input)input_password", Name, "(Button)btn_login"]);
        if (first) way.Enqueue("(Checkbox)cb_agree");
        way.Enqueue("(Button)btn_enter in Release_LoginMediator");
        game.Play(realm, () => Look() && Go() && eyes.Screen("Release_WorldMapMediator") != null && eyes.Screen("Release_ProgressMediator") == null);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{(login - Process.GetCurrentProcess().StartTime).TotalSeconds} {(DateTime.Now - entered).TotalSeconds} {slowest}"));

        bool Look()
        {
            slowest = Math.Max(slowest, Work.Now - begun);
            begun = Work.Now;
            return true;
        }

        bool Go()
        {
            if (Press("(Button)btn_sure in Release_NoticeMediator") || !way.TryPeek(out var next)) return way.Count == 0;
            if (next == Name) foreach (var e in (ReadOnlySpan<InputEvent>)[InputEvent.Press(Key.A, KeyMods.Control), InputEvent.Type(Name)]) window.Post(e);
            else if (!Press(next)) return false;
            way.Dequeue();
            entered = DateTime.Now;
            return false;
        }

        bool Press(string target)
        {
            if (eyes.Reach(Target.Read(new Words(target)), out var at) != null) return false;
            game.Interface!.ForgetClick(); // nobody has to read first
            foreach (var e in (ReadOnlySpan<InputEvent>)[InputEvent.Move(at), InputEvent.Down(at), InputEvent.Up(at)]) window.Post(e);
            return true;
        }
    }
}
