using System.Globalization;
using Pilot;

/// <summary>
/// Whether the game stands still when a battle begins or a window opens for the first time, against a frame of the busy scene. Each is played
/// in a program of its own, where all that is precompiled in the game is precompiled, too.
/// </summary>
sealed class HitchBench : Bench
{
    public override IEnumerable<Figure> Run()
    {
        using var busy = new BusyScene();
        var battle = Enumerable.Range(0, 3).Select(_ => Start("battle").Slowest).Order().ElementAt(1);
        yield return new("the first battle begins, the slowest frame against one of the busy scene", battle, 14);
        var (slowest, window) = Start("windows");
        yield return new($"any window opens for the first time, the same ({window} is the slowest)", slowest, BusyScene.Hitch);

        (double Slowest, string Where) Start(string what)
        {
            var said = StartBench.Start(what).Split(' ');
            return (double.Parse(said[0], CultureInfo.InvariantCulture) / busy.Work(), said[1]);
        }
    }

    /// <summary>Writes what the slowest frame took, and where it was.</summary>
    public static void Child(string what)
    {
        using var play = new Play("build/bench", window: true, log: false, alone: true);
        foreach (var line in (string[])["fresh", "enter 40 1", "run 3"]) play.Do(line);
        play.Slowest();
        if (what == "battle") BattleBench.Begin(play, 60);
        var (where, slowest) = what == "battle" ? new(what, play.Slowest()) : play.Tour().MaxBy(static window => window.Value);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{slowest} {where}"));
    }
}
