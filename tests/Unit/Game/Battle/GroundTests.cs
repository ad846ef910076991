using System.Numerics;
using Game.Fight;
using Xunit;

public sealed class GroundTests
{
    static GridSearch Search(params string[] map) =>
        new(p => p.x >= 0 && p.y >= 0 && p.y < map.Length && p.x < map[p.y].Length && map[p.y][p.x] != '#', p => map[p.y][p.x] == 'o');

    [Theory]
    [InlineData(4, "A...B")]                                    // straight on
    [InlineData(3, "A...", "....", "....", "...B")]             // corner to corner
    [InlineData(6, "A.#.B", "..#..", "..#..", ".....")]         // around a wall
    [InlineData(6, "A.o.B", "..o..", "..o..", ".....")]         // around those who stand there
    [InlineData(2, "A.B", "###")]
    [InlineData(null, "A.#B", "..#.")]                          // there is no way
    public void Both_searches_find_a_shortest_way(int? steps, params string[] map)
    {
        PosPoint Find(char mark) => map.Select((row, y) => new PosPoint(row.IndexOf(mark), y)).First(p => p.x >= 0);
        var (from, to) = (Find('A'), Find('B'));
        foreach (var way in (List<PosPoint>?[])[Search(map).FindAStarPath(from, to), Search(map).FindInteractiveAStarPath(from, to)])
        {
            Assert.Equal(steps, way?.Count - 1);
            if (way == null) continue;
            Assert.Equal((from, to), (way[0], way[^1]));
            Assert.All(way.Zip(way.Skip(1)), pair => Assert.Equal(1, PosPointUtil.Steps(pair.First, pair.Second)));
            Assert.All(way, p => Assert.DoesNotContain(map[p.y][p.x], "#o"));
        }
    }

    [Fact]
    public void A_unit_walks_up_to_a_goal_that_is_taken()
    {
        var search = Search("A.o");
        Assert.Equal([new(0, 0), new(1, 0), new(2, 0)], search.FindAStarPath(new(0, 0), new(2, 0))!);
    }

    [Theory]
    [InlineData(0, 0, 0, "...", ".o.", "...")]      // no distance, no place
    [InlineData(1, 1, 0, "...", ".o.", "...")]      // the ring begins at its upper side
    [InlineData(1, 0, 0, ".oo", "ooo", "ooo")]      // and ends at its corner
    [InlineData(2, 3, 0, "#oo.", "ooo.", "ooo.", "####")]
    public void Who_finds_his_place_taken_looks_around_it_ring_by_ring(int distance, int x, int y, params string[] map) =>
        Assert.Equal(new PosPoint(x, y), Search(map).FindEmptyPoint(new(1, 1), distance));

    [Fact]
    public void Cells_lie_as_diamonds_on_the_map()
    {
        var map = new Release_MapJsonData();
        map.Init("""{"mapId":"1","cellWidth":40,"cellHeight":20,"cellWidthCount":3,"cellHeightCount":2,"cellArray":"120345"}""", 2000);
        Assert.Equal([0, 3, 5, 0, 0], new[] { map[new(2, 0)], map[new(0, 1)], map[new(2, 1)], map[new(-1, 0)], map[new(3, 0)] });
        Assert.Equal(new Vector2(1000, -480), map.CentreOf(new(0, 0)));
        foreach (var cell in (PosPoint[])[new(0, 0), new(2, 1), new(30, 17)]) Assert.Equal(cell, map.CellAt(map.CentreOf(cell)));
    }

    [Theory]
    [InlineData(0, 1.4f, true)]
    [InlineData(0, 1.5f, false)]
    [InlineData(2, 2.8f, true)]
    [InlineData(2, 3, false)]
    public void A_circle_reaches_so_many_cells(float radius, float away, bool hit) =>
        Assert.Equal(hit, SkillAreas.InCircle(new(away, 0, 0), new(0, 5, 0), radius));

    [Theory]
    [InlineData(44, 5, true)]
    [InlineData(46, 5, false)]
    [InlineData(-44, 5, true)]
    [InlineData(0, 5.1f, false)]
    [InlineData(180, 1, false)]
    public void A_fan_opens_to_the_front(float degrees, float away, bool hit)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        Assert.Equal(hit, SkillAreas.InFan(new Vector3(sin, 0, cos) * away, default, Vector3.UnitZ, 5, 90));
    }

    [Theory]
    [InlineData(3.9f, 0, true)]
    [InlineData(4.1f, 0, false)]
    [InlineData(-0.1f, 0, false)]
    [InlineData(2, 0.9f, true)]
    [InlineData(2, -1.1f, false)]
    public void A_charge_hits_what_lies_before_it(float ahead, float aside, bool hit)
    {
        var east = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2); // its front points along x
        Assert.Equal(hit, SkillAreas.InRectangle(new(10 + ahead, 0, 10 + aside), new(10, 0, 10), east, 4, 2));
    }
}
