using System.Globalization;
using System.Text.RegularExpressions;
using Pilot;

/// <summary>What a frame costs while the world map is pulled across, with every town on it alive.</summary>
sealed partial class MapBench : Bench
{
    const float Pull = 26;

    [GeneratedRegex(@"([\d.]+) ms p95")]
    private static partial Regex Slowest { get; }

    public override IEnumerable<Figure> Run()
    {
        using var busy = new BusyScene();
        using var play = new Play("build/bench", false, false);
        foreach (var line in (string[])["fresh", "enter 30 1", "run 5"]) play.Do(line);
        var ratios = new List<double>();
        // From corner to corner and along the borders between the camps, where there is most to see.
        foreach (var (x, y) in ((float, float)[])[(1, 1), (-1, -0.5f), (-1, -0.5f), (1, 0.3f), (0, -1), (0.5f, 1), (-1, 0), (1, -1), (-0.5f, 1)])
            ratios.Add(double.Parse(Slowest.Match(play.Stats("(Button)btn_bg", x * Pull, y * Pull)).Groups[1].Value, CultureInfo.InvariantCulture) / busy.SlowFrame());
        ratios.Sort();
        yield return new("pulling the world map across, slowest of twenty frames, against the busy scene", ratios[ratios.Count / 2], 0.7);
    }
}
