using Game.Arena;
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
}
