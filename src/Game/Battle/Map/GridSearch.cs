namespace Game.Fight;

/// <summary>A cell on the way, how it was reached and how far it seems to the goal.</summary>
public sealed class AStarNode(PosPoint point, AStarNode? parent = null, float costG = 0, float costH = 0)
{
    public readonly PosPoint point = point;
    public AStarNode? parent = parent;
    public float costG = costG, costH = costH;

    public float costF => costG + costH;
    public override string ToString() => point.ToString();
}

/// <summary>Finds ways over a grid of cells. It knows the grid only by what it is told of each cell, so client and server share it.</summary>
public sealed class GridSearch(Func<PosPoint, bool> isAvailable, Func<PosPoint, bool> isObstacle)
{
    readonly List<AStarNode> forwardOpenedList = [], forwardClosedList = [], backwardOpenedList = [], backwardClosedList = [];

    /// <summary>Expansions of the last search.</summary>
    public int recursionCount { get; private set; }

    public bool IsEmpty(PosPoint point) => isAvailable(point) && !isObstacle(point);

    // ---- free cells -------------------------------------------------------------------------------------------

    /// <summary>The cell itself or a free one around it, ring by ring; none is (0, 0).</summary>
    public PosPoint FindEmptyPoint(PosPoint point, int maxDistance) => IsEmpty(point) ? point : FindEmptyPointRecursion(point, maxDistance, 1);

    public bool HasEmptyPoint(PosPoint point, int distance) => FindEmptyPointRecursion(point, distance, 1) != PosPoint.Zero;

    public PosPoint FindEmptyPointRecursion(PosPoint point, int maxDistance, int curDistance)
    {
        for (var d = curDistance; d <= maxDistance; d++)
        {
            var (x, y) = (point.x - d, point.y - d);
            foreach (var (stepX, stepY) in (ReadOnlySpan<(int, int)>)[(1, 0), (0, 1), (-1, 0), (0, -1)])
                for (var i = 0; i < 2 * d; i++)
                {
                    (x, y) = (x + stepX, y + stepY);
                    if (IsEmpty(new(x, y))) return new(x, y);
                }
        }
        return PosPoint.Zero;
    }

    // ---- ways -------------------------------------------------------------------------------------------------

    /// <summary>The free neighbour that lies nearest to the goal.</summary>
    public PosPoint FindSimpleNextPoint(PosPoint start, PosPoint destination)
    {
        CheckEnds(start, destination);
        var (best, nearest) = (PosPoint.Zero, float.MaxValue);
        foreach (var direction in PosPointUtil.allDirections)
        {
            var point = PosPointUtil.GetAdjacentPoint(start, direction);
            var distance = PosPointUtil.Distance(point, destination);
            if (distance < nearest && IsEmpty(point)) (best, nearest) = (point, distance);
        }
        return best;
    }

    void CheckEnds(PosPoint start, PosPoint destination)
    {
        if (!isAvailable(start) || !isAvailable(destination)) Log.Error("Start APoint or Destination APoint is unavailable!");
    }

    public List<PosPoint>? FindAStarPath(PosPoint start, PosPoint destination)
    {
        CheckEnds(start, destination);
        Begin(start, destination);
        while (forwardOpenedList.Count > 0)
        {
            recursionCount++;
            if (AStarCirculation(forwardOpenedList, forwardClosedList, destination) is var node && node.point == destination) return BuildPath(node, null);
        }
        return null;
    }

    /// <summary>Searches from both ends at once, which looks at far fewer cells.</summary>
    public List<PosPoint>? FindInteractiveAStarPath(PosPoint start, PosPoint destination)
    {
        Begin(start, destination);
        while (forwardOpenedList.Count > 0 && backwardOpenedList.Count > 0)
        {
            recursionCount++;
            var forward = AStarCirculation(forwardOpenedList, forwardClosedList, destination);
            var met = GetNodeFromList(backwardClosedList, forward.point) ?? GetNodeFromList(backwardOpenedList, forward.point);
            if (met != null) return BuildPath(forward, met);
            var backward = AStarCirculation(backwardOpenedList, backwardClosedList, start);
            met = GetNodeFromList(forwardClosedList, backward.point) ?? GetNodeFromList(forwardOpenedList, backward.point);
            if (met != null) return BuildPath(met, backward);
        }
        return null;
    }

    void Begin(PosPoint start, PosPoint destination)
    {
        foreach (var list in (ReadOnlySpan<List<AStarNode>>)[forwardOpenedList, forwardClosedList, backwardOpenedList, backwardClosedList]) list.Clear();
        forwardOpenedList.Add(new(start));
        backwardOpenedList.Add(new(destination));
        recursionCount = 0;
    }

    /// <summary>Looks around the most promising open cell. The goal is found although it may not be free.</summary>
    AStarNode AStarCirculation(List<AStarNode> open, List<AStarNode> closed, PosPoint destination)
    {
        var parent = GetMinCostFNodeFromList(open)!;
        open.Remove(parent);
        closed.Add(parent);
        foreach (var direction in PosPointUtil.allDirections)
        {
            var point = PosPointUtil.GetAdjacentPoint(parent.point, direction);
            if (point == destination) return new(destination, parent);
            if (GetNodeFromList(closed, point) != null || !IsEmpty(point)) continue;
            var cost = parent.costG + 1;
            if (GetNodeFromList(open, point) is not { } known) open.Add(new(point, parent, cost, PosPointUtil.Distance(point, destination)));
            else if (cost < known.costG) (known.parent, known.costG) = (parent, cost);
        }
        return parent;
    }

    static AStarNode? GetNodeFromList(List<AStarNode> list, PosPoint point)
    {
        foreach (var node in list) if (node.point == point) return node;
        return null;
    }

    static AStarNode? GetMinCostFNodeFromList(List<AStarNode> list)
    {
        AStarNode? best = null;
        foreach (var node in list) if (best == null || node.costF < best.costF) best = node;
        return best;
    }

    /// <summary>From the start to where the searches met, and on to the goal.</summary>
    static List<PosPoint> BuildPath(AStarNode forwardNode, AStarNode? backwardNode)
    {
        List<PosPoint> path = [];
        for (AStarNode? node = forwardNode; node != null; node = node.parent) path.Add(node.point);
        path.Reverse();
        for (var node = backwardNode?.parent; node != null; node = node.parent) path.Add(node.point);
        return path;
    }
}
