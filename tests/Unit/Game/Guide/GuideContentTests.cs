using Game.Assistant;
using Game.Guide;
using Xunit;

/// <summary>Nothing that leads a player may end in the air.</summary>
public sealed class GuideContentTests
{
    const int First = 2001000, Last = 9999999, FirstLesson = 2001010, LastLesson = 2001320, MostAtOnce = 4;

    static IEnumerable<T> Rows<T>() where T : Release_BaseConfigVo => ContentTables.Store.GetList<T>() ?? [];

    [Fact]
    public void The_tutorial_leads_from_its_first_step_to_its_last_wherever_a_player_comes_back()
    {
        var rows = Rows<Release_GuideConfigVo>().ToDictionary(static row => row.id);
        bool Ends(int step)
        {
            for (var steps = 0; steps <= rows.Count && rows.TryGetValue(step, out var row); steps++, step = row.nextid) if (step == Last) return true;
            return false;
        }
        Assert.All(rows.Values, row => Assert.True(row.id == Last || Ends(row.nextid), $"step {row.id} leads nowhere"));
        Assert.All(rows.Values.Where(static row => row is { finish: 1, id: <= LastLesson }), static row => Assert.Equal(FirstLesson, row.restartStep));
        Assert.True(Ends(First));
    }

    [Fact]
    public void Every_step_of_a_walkthrough_is_reported_by_a_screen()
    {
        var reports = string.Concat(Directory.EnumerateFiles(Path.Combine(ContentTables.Root, "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .Where(static file => Path.GetFileName(file) is not ("AssistantStepTypes.cs" or "AssistantMgr.cs" or "StepTargets.cs")).Select(File.ReadAllText));
        var silent = Rows<Release_GuideStepConfigVo>().SelectMany(static row => row.guideSteps).Distinct()
            .Where(step => !reports.Contains("AssistantStepTypes." + (AssistantStepTypes)step)).ToList();
        Assert.True(silent.Count == 0, "nothing reports " + string.Join(", ", silent));
    }

    [Fact]
    public void Every_notice_leads_on_and_no_level_opens_too_much()
    {
        var notices = Rows<Release_SystemOpenConfigVo>().Where(static row => row.face == 1).ToList();
        Assert.All(notices, static row => Assert.True(Walkthrough(row.guideid) != null, $"{row.nameChinese} leads nowhere"));
        Assert.All(notices.GroupBy(static row => row.LevelUnLock![^1]), static level =>
            Assert.True(level.Count() <= MostAtOnce, $"level {level.Key} opens {level.Count()} things"));
        Assert.All(Rows<Release_AssistantConfigVo>().Where(static row => row.id >= 100), static row => Assert.NotNull(Walkthrough(row.guideid)));

        static Release_GuideStepConfigVo? Walkthrough(int id) => ContentTables.Store.Get<Release_GuideStepConfigVo>(id);
    }

    /// <summary>Notices, the assistant's list and the constants by which buttons show themselves tell the same level.</summary>
    [Theory]
    [InlineData(30001, 127), InlineData(30003, 2014), InlineData(30004, 126), InlineData(30007, 801), InlineData(30009, 802)]
    [InlineData(30015, 803), InlineData(30017, 3600), InlineData(30022, 3302), InlineData(30025, 118), InlineData(30050, 115)]
    [InlineData(30054, 8905), InlineData(30056, 5100), InlineData(30058, 804), InlineData(30061, 8301), InlineData(30065, 135)]
    [InlineData(30070, 4601), InlineData(30071, 5201), InlineData(30072, 117)]
    public void A_notice_comes_with_its_button(int feature, int constant)
    {
        var level = ContentTables.Store.Get<Release_SystemOpenConfigVo>(feature)!.LevelUnLock![^1];
        Assert.Equal(new CurConfigManager(ContentTables.Store).GetCurConfigValue(constant), level);
    }
}
