using System.Globalization;
using System.Text.RegularExpressions;
using Pilot;

/// <summary>What a frame of a great battle costs, and whether battles leave something behind.</summary>
sealed partial class BattleBench : Bench
{
    const int Rounds = 5;

    [GeneratedRegex(@"([\d.]+) ms p95")]
    private static partial Regex Slowest { get; }

    [GeneratedRegex(@"(\d+) MB in use")]
    private static partial Regex Memory { get; }

    public override IEnumerable<Figure> Run()
    {
        using var busy = new BusyScene();
        using var play = new Play("build/bench", false, false);
        foreach (var line in (string[])["fresh", "enter 30 2", "run 1"]) play.Do(line);
        var (small, large) = (Fight(play, busy, 150), Fight(play, busy, 300));
        yield return new("150 units fighting, a slow frame against one of the busy scene", small, 1.2);
        yield return new("300 units fighting, against 150", large / small, 2.2);

        List<double> memory = [];
        for (var battle = 0; battle <= 10; battle++)
        {
            Begin(play, 60, battle % 2 == 0 ? 101010 : 102010);
            memory.Add(Read(Memory, play.Stats()));
        }
        yield return new("memory in the tenth battle in a row, against the second", memory[10] / memory[1], 1.1);
    }

    internal static void Begin(Play play, int units, int? town = null)
    {
        foreach (var line in Way(units, town)) play.Do(line);
    }

    internal static string[] Way(int units, int? town = null) =>
        [$"realm rehearse {units} {town}", "run 1", "wait Release_BattleMediator", "expect closed Release_ProgressMediator", "run 6"];

    /// <summary>In frames of the busy scene; both are measured by turns.</summary>
    static double Fight(Play play, BusyScene busy, int units)
    {
        Begin(play, units, 101010);
        var ratios = new double[Rounds];
        for (var i = 0; i < Rounds; i++) ratios[i] = Read(Slowest, play.Stats()) / busy.SlowFrame();
        Array.Sort(ratios);
        return ratios[Rounds / 2];
    }

    static double Read(Regex figure, string stats) => double.Parse(figure.Match(stats).Groups[1].Value, CultureInfo.InvariantCulture);
}
