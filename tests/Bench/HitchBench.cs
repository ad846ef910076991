using Pilot;

/// <summary>Whether the game stands still when a battle begins or a window opens for the first time, against a frame of the busy scene.</summary>
sealed class HitchBench : Bench
{
    public override IEnumerable<Figure> Run()
    {
        using var busy = new BusyScene();
        using var play = new Play("build/bench", true, false);
        foreach (var line in (string[])["fresh", "enter 40 1", "run 3"]) play.Do(line);
        play.Slowest();
        BattleBench.Begin(play, 60);
        yield return new("the first battle begins, the slowest frame against one of the busy scene", play.Slowest() / busy.Work(), 14);
        foreach (var line in (string[])["restart", "enter", "run 3"]) play.Do(line);
        var (window, slowest) = play.Tour().MaxBy(static window => window.Value);
        yield return new($"any window opens for the first time, the same ({window} is the slowest)", slowest / busy.Work(), BusyScene.Hitch);
    }
}
