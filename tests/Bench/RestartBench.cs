using Client;
using Engine;

/// <summary>Whether a game that is started again and again in one program keeps what it should have let go.</summary>
sealed class RestartBench : Bench
{
    public override IEnumerable<Figure> Run()
    {
        Folders.Data = Directory.CreateTempSubdirectory("bench").FullName;
        using var realm = new LocalRealm();
        using var window = new Window("game", offscreen: true);
        var time = new ManualClock(DateTimeOffset.UtcNow);
        using var game = new Host(window, time);
        realm.Join(needed: true);
        List<(long Objects, long All)> memory = [];
        for (var start = 0; start <= 10; start++)
        {
            Play(game, time);
            GC.Collect();
            GC.WaitForPendingFinalizers();
            memory.Add((GC.GetTotalMemory(true), Environment.WorkingSet));
            SceneMgr.g_Ins.CancellationGame(true);
        }
        yield return new("memory after ten restarts, against that after the second", (double)memory[10].All / memory[2].All, 1.1);
        yield return new("the same, objects of the program alone", (double)memory[10].Objects / memory[2].Objects, 1.1);
    }

    static void Play(Host game, ManualClock time)
    {
        for (var frame = 0; frame < 600; frame++)
        {
            SpinWait.SpinUntil(static () => Background.Pending == 0, 1000);
            time.Advance(TimeSpan.FromSeconds(1 / 30.0));
            game.Frame();
            game.Draw();
        }
    }
}
