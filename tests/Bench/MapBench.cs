using System.Globalization;
using System.Text.RegularExpressions;
using Pilot;

/// <summary>What a frame costs while the world map or the city is pulled across, with everything on it alive.</summary>
sealed partial class MapBench : Bench
{
    const float Step = 26;

    [GeneratedRegex(@"([\d.]+) ms p95")]
    private static partial Regex Slowest { get; }

    public override IEnumerable<Figure> Run()
    {
        using var busy = new BusyScene();
        using var play = new Play("build/bench", false, false);
        foreach (var line in (string[])["fresh", "enter 30 1", "run 5"]) play.Do(line);
        yield return new("pulling the world map across, slowest of twenty frames, against the busy scene", Pull(play, busy), 1);
        foreach (var line in (string[])["click (Button)btn_building in Release_MenuMediator", "wait Release_BuildingMediator 20", "run 5"]) play.Do(line);
        yield return new("dragging the city, slowest of twenty frames, against the busy scene", Pull(play, busy), 1);
    }

    /// <summary>From corner to corner and along the borders between the camps, where there is most to see.</summary>
    static double Pull(Play play, BusyScene busy)
    {
        var ratios = new List<double>();
        (float X, float Y)[] pulls = [(1, 1), (-1, -0.5f), (-1, -0.5f), (1, 0.3f), (0, -1), (0.5f, 1), (-1, 0), (1, -1), (-0.5f, 1)];
        foreach (var (x, y) in pulls)
        {
            var slowest = Slowest.Match(play.Stats("(Button)btn_bg", x * Step, y * Step)).Groups[1].Value;
            ratios.Add(double.Parse(slowest, CultureInfo.InvariantCulture) / busy.SlowFrame());
        }
        ratios.Sort();
        return ratios[ratios.Count / 2];
    }
}
