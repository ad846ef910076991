using Pilot;

/// <summary>How busy the processor is while nobody touches anything, against as many seconds of the busy scene.</summary>
sealed class IdleBench : Bench
{
    const float Seconds = 4;
    const int Rate = 30;

    /// <summary>Where a player lingers, the way there, and the most that it may cost.</summary>
    static readonly (string Place, double Limit, string[] Way)[] s_places =
    [
        ("the login", 0.4, ["date 2026-12-21 10:00", "start", "wait Release_LoginMediator", "run 10"]),
        ("the map", 0.45, ["enter 11 1", "realm war stop", "run 6"]),
        ("the city", 0.36, ["click (Button)btn_building in Release_MenuMediator", "wait Release_BuildingMediator 20", "run 4"]),
        ("a lord's story", 0.3, ["click (Button)btn_rank", "run 2",
            "click (Button)btn_look #1 in Release_RankMediator", "wait Release_RoleIntroMediator", "run 2"]),
        ("a new level", 1.25, ["click (Button)btn_close in Release_RoleIntroMediator",
            "click (Button)btn_close in Release_RankMediator", "realm level 12", "run 4"]),
        ("a new flag", 1, ["click (Button)btn_close in Release_RoleUpgradeMediator", "run 4"]),
        ("the army flags", 0.65, ["click (Button)btn_mask in Release_FlagGainMediator", "run 1", "open Release_ArmyFlagActivityMediator", "run 4"]),
        ("a battle behind the bag", 0.32, [.. BattleBench.Way(40, 303010), "open Release_BagMediator", "run 2"]),
    ];

    public override IEnumerable<Figure> Run()
    {
        using var busy = new BusyScene();
        using var play = new Play("build/bench", window: true, log: false);
        play.Do("fresh");
        foreach (var (place, limit, way) in s_places)
        {
            foreach (var line in way) play.Do(line);
            var before = Environment.CpuUsage.TotalTime;
            for (var i = 0; i < Rate * 2; i++) busy.Frame(20);
            var second = (Environment.CpuUsage.TotalTime - before).TotalSeconds / 2;
            yield return new($"an idle second at {place}, against one of the busy scene", play.Idle(Seconds) / second, limit);
        }
    }
}
