public enum PointDirections { North = 1, NorthEast, East, SouthEast, South, SouthWest, West, NorthWest }

public static class PosPointUtil
{
    /// <summary>The order in which every search visits the neighbours; it decides between equals.</summary>
    public static readonly List<PointDirections> allDirections =
    [
        PointDirections.East, PointDirections.West, PointDirections.South, PointDirections.North,
        PointDirections.SouthEast, PointDirections.SouthWest, PointDirections.NorthEast, PointDirections.NorthWest,
    ];

    public static List<PointDirections> GetAllDirections() => allDirections;

    public static PosPoint GetAdjacentPoint(PosPoint current, PointDirections direction) => direction switch
    {
        PointDirections.North => new(current.x, current.y - 1),
        PointDirections.NorthEast => new(current.x + 1, current.y - 1),
        PointDirections.East => new(current.x + 1, current.y),
        PointDirections.SouthEast => new(current.x + 1, current.y + 1),
        PointDirections.South => new(current.x, current.y + 1),
        PointDirections.SouthWest => new(current.x - 1, current.y + 1),
        PointDirections.West => new(current.x - 1, current.y),
        PointDirections.NorthWest => new(current.x - 1, current.y - 1),
        _ => current,
    };

    public static float Distance(PosPoint a, PosPoint b)
    {
        var (x, y) = (a.x - b.x, a.y - b.y);
        return (float)Math.Sqrt(x * x + y * y);
    }

    /// <summary>Steps from one cell to the other when a step may lead to any of the eight neighbours.</summary>
    public static int Steps(PosPoint a, PosPoint b) => Math.Max(Math.Abs(a.x - b.x), Math.Abs(a.y - b.y));
}
