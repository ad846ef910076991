using Pilot;
using Xunit;

/// <summary>A script can do only what a player can, and says what kept it from the rest.</summary>
public sealed class PilotTests : IDisposable
{
    readonly Play _play = new(Path.Combine(Path.GetTempPath(), "pilot"), window: false, log: false);

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_line_that_no_player_could_follow_fails()
    {
        string[] way =
            ["fresh", "enter 10", "realm give 1060101 2", "run 1", "open Release_BagMediator", "expect (Label)lbl_item_name \"木宝箱\"", "click (Button)btn_use"];
        foreach (var line in way) _play.Do(line);
        foreach (var (line, reason) in new (string, string)[]
        {
            ("click (Button)btn_nothing", "there is no (Button)btn_nothing"),
            ("click (Button)btn_building in Release_MenuMediator", "(Button)btn_building is covered by"),
            ("click (Button)btn_add_one", "(Button)btn_add_one is disabled"),
            ("click (Button)btn_sure in Release_PopInfoMediator", "Release_PopInfoMediator is not open"),
            ("expect hidden (Button)btn_add_one", "(Button)btn_add_one is shown"),
            ("expect (Label)lbl_use_count \"3\"", "shows \"2\", not \"3\""),
            ("expect (Label)lbl_use_count >= 3", "shows 2, not >= 3"),
            ("type (Button)btn_reduce_one \"2\"", "there is no field to type into"),
            ("wait Release_PopInfoMediator 1", "did not open within 1 s"),
            ("click", "node is missing"),
            ("run 1 2", "too much: 2"),
            ("jump", "there is no command jump"),
        })
            Assert.Contains(reason, Assert.Throws<ScriptException>(() => _play.Do(line)).Message);
    }

    [Fact]
    public void A_play_goes_on_from_where_another_was_kept()
    {
        var kept = Directory.CreateTempSubdirectory("kept-").FullName;
        try
        {
            Assert.Contains("holds something else", Assert.Throws<ScriptException>(() => _play.Do($"keep {kept}")).Message);
            string[] way =
            [
                "fresh", "enter 12", $"keep {kept}/fourth", "fresh", $"return {kept}/fourth", "enter", "expect (Label)lbl_player_level \"12\"",
            ];
            foreach (var line in way) _play.Do(line);
        }
        finally { Directory.Delete(kept, true); }
    }
}

/// <summary>What a player is told in passing, he has to be able to read.</summary>
public sealed class ReadingTests : IDisposable
{
    readonly Player _player = new();
    readonly Rehearsal _rehearsal = new();

    public void Dispose()
    {
        _rehearsal.Dispose();
        _player.Dispose();
    }

    [Fact]
    public void A_text_that_goes_before_it_could_be_read_is_named()
    {
        const float look = 0.2f;
        var reading = new Reading(() => _rehearsal.Hall.Interface);
        foreach (var words in (string[])["军令已下", "三军将士一路辛苦，先饮此杯再谈军情"])
        {
            MediatorMgr.g_Ins.OpenTipsMediator(words);
            for (var i = 0; i < 20; i++)
            {
                _rehearsal.Hall.Hand.Wait(look);
                reading.Look(look);
            }
        }
        var told = reading.Report();
        Assert.StartsWith("1 of 2 texts", told[0]);
        Assert.Contains("1 x 三军将士一路辛苦，先饮此杯再谈军情: 2.", told[1]);
    }
}
