using Game.Arena;
using Game.ThreeKindomsWar;
using Xunit;

public class ChapterGroundTests
{
    [Fact]
    public void The_painted_roads_lead_through_the_places_where_the_stages_stand()
    {
        var grounds = File.ReadLines(Path.Combine(ContentTables.Root, "content", "art", "atlas", "ui_Game.csv"))
            .Where(static row => row.StartsWith("Ins_")).Select(static row => row.Split(','))
            .ToDictionary(static cells => int.Parse(cells[0]["Ins_".Length..]), static cells => cells[2].Split(' ')[1..].Select(int.Parse).ToArray());
        Assert.Equal(ChapterMapMediator.Places.Length, grounds.Count);
        for (var chapter = 1; chapter <= grounds.Count; chapter++)
            Assert.Equal(ChapterMapMediator.Places[chapter - 1].SelectMany(static place => (int[])[place.X, place.Y]), grounds[chapter]);
    }

    [Fact]
    public void Each_chapter_of_the_campaign_has_a_ground() => Assert.All(ContentTables.Store.GetList<Release_InstanceWarTypeConfigVo>()!, static line =>
    {
        Assert.Equal(line.number, line.groundList.Count);
        Assert.All(line.groundList, static ground => Assert.InRange(ground, 1, ChapterMapMediator.Places.Length));
    });
}
