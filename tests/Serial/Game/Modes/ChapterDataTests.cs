using Game.Activity;
using Game.Arena;
using Game.Item;
using Game.Login;
using Game.ThreeKindomsWar;
using Game.World;
using Xunit;

/// <summary>What the challenge chapters and the campaign know of the player's progress.</summary>
public sealed class ChapterDataTests : IDisposable
{
    const int Tally = 1080101;
    readonly Player _player = new();

    static Release_ArenaData Challenges => Release_ArenaData.Ins;
    static Release_ThreeKindomsWarData Campaign => Release_ThreeKindomsWarData.Ins;

    public ChapterDataTests()
    {
        _player.Add(new Release_ArenaData(), new Release_ThreeKindomsWarData(), new Release_ItemData(), new Release_WorldData());
        var challenges = Stages(501001, 72, id => id % 10 < 6 ? id + 1 : id == 512006 ? 0 : id + 995);
        _player.Table("instance_maintask", ["id,openlevel,nextid", "int,int,int", .. challenges]);
        var battles = Stages(701101, 6, id => id == 701106 ? 0 : id + 1).Select(static row => row.Insert(7, "1,1,"));
        _player.Table("instance_war", ["id,warid,chapter_map,openlevel,nextid", "int,int,int,int,int", .. battles]);
        _player.Table("commonitem", "id,nameChinese,param1,param3,max", "int,string,string,string,int", $"{Tally},虎符,2,10;20;40,10");
        _player.Role = new Release_RoleMessageVo { level = 7 };
    }

    /// <summary>Each opens a level after the one before.</summary>
    static IEnumerable<string> Stages(int first, int count, Func<int, int> next)
    {
        for (var (id, level) = (first, 5); count-- > 0; id = next(id), level++) yield return $"{id},{level},{next(id)}";
    }

    public void Dispose()
    {
        EventMgr.g_Ins.CleanAllGlobal();
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    [Theory]
    [InlineData(0, 1, 3, 2, 2, 0, 0, 0)]
    [InlineData(501003, 1, 4, 4, 4, 1, 0, 0)]
    [InlineData(501006, 2, 1, 0, 0, 0, 0, 0)]
    [InlineData(512006, 12, 4, 4, 4, 4, 4, 4)]
    public void Stages_are_won_next_or_still_closed(int won, int chapter, params int[] states)
    {
        _player.Role!.lastUnlockMainTaskId = won;
        Assert.Equal(chapter, Challenges.ChapterToShow);
        Challenges.UpdateArena(chapter);
        Assert.Equal(states, Challenges.dicChapterArenaType[chapter].Values.Select(static stage => (int)stage.state));
    }

    [Fact]
    public void After_the_last_stage_the_map_opens_where_a_chest_waits_until_there_is_none()
    {
        _player.Role!.lastUnlockMainTaskId = 512006;
        Challenges.InitRedPointData([4, 14]);
        Assert.Equal((4, false), (Challenges.ChapterToShow, Challenges.IsFinished));
        Challenges.UpdateBoxProgressState([new() { taskId = 504002, progress = 1 }], 4);
        Challenges.curChapterId = 5; // he turns on before the answer comes
        Challenges.UpdateBoxProgressState(new Release_TaskMessageVo { taskId = 504002, progress = 1, receiveProgress = 1 }, 4);
        Assert.Equal((12, true), (Challenges.ChapterToShow, Challenges.IsFinished));
    }

    [Fact]
    public void The_last_stage_of_a_line_remains_to_be_fought_though_it_is_won()
    {
        Campaign.curLastUnlockDupWarInfoVo.lastUnlockMainTaskId1 = 701106;
        Assert.Equal((701106, true, 6), (Campaign.GetCurSceneID(1), Campaign.IsWon(701106), Campaign.ProgressOf(1)));
        Assert.Equal((702101, -1), (Campaign.GetCurSceneID(2), Campaign.GetCurSceneID(4)));
    }

    [Theory]
    [InlineData(3, -90, 6)]
    [InlineData(3, -600, 10)]
    [InlineData(12, -600, 12)]  // bought beyond what there is room for
    [InlineData(3, 90, 3)]      // a clock that was set back
    [InlineData(3, null, 3)]    // the realm has never said since when
    public void Tallies_grow_by_the_hour_as_far_as_there_is_room(int held, int? minutes, int shown)
    {
        TimeSystemMgr.g_Ins.SetServerTime(new(2030, 1, 1, 12, 0, 0));
        var since = minutes is { } m ? $"{Release_WorldData.Ins.CsahpeTimeToJavaTime(TimeSystemMgr.g_Ins.ServerTime.AddMinutes(m))}" : "";
        Release_ItemData.g_Ins.UpdateItem(new Release_ItemMessageVo { itemid = Tally, itemNum = held, param = $"0;0;{since}" });
        Assert.Equal(shown, Campaign.Tallies);
    }
}
