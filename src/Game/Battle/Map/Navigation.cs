using System.Numerics;

namespace Game.Fight;

/// <summary>Ways over the battlefield that is shown, around the units on it.</summary>
public sealed class AStarNavigation : Singleton<AStarNavigation>
{
    readonly GridSearch m_Search;
    List<PosPoint> obstacleList = [];

    public AStarNavigation() => m_Search = new(IsAvailable, IsObstacle);

    static Release_MapJsonData Map => Release_MapManager.g_Ins.currentMapJsonData;

    public int recursionCount => m_Search.recursionCount;

    public void Init() { }

    public void AddDynamicObstacle() => obstacleList = [.. Battlefield.Ins.GetListCreature().Select(static c => c.navInfo.currentPoint)];

    public bool IsAvailable(PosPoint point) => point != PosPoint.Zero && Map.IsOpen(point);
    public bool IsObstacle(PosPoint point) => obstacleList.Contains(point);
    public bool IsEmpty(PosPoint point) => m_Search.IsEmpty(point);

    public PosPoint FindEmptyPoint(PosPoint point, int maxDistance) => m_Search.FindEmptyPoint(point, maxDistance);
    public bool HasEmptyPoint(PosPoint point, int distance) => m_Search.HasEmptyPoint(point, distance);
    public PosPoint FindSimpleNextPoint(PosPoint start, PosPoint destination) => m_Search.FindSimpleNextPoint(start, destination);
    public List<PosPoint>? FindAStarPath(PosPoint start, PosPoint destination) => m_Search.FindAStarPath(start, destination);
    public List<PosPoint>? FindInteractiveAStarPath(PosPoint start, PosPoint destination) => m_Search.FindInteractiveAStarPath(start, destination);

    public List<PosPoint>? FindInteractiveAStarPath(Creature creature)
    {
        var path = m_Search.FindInteractiveAStarPath(creature.navInfo.currentPoint, creature.navInfo.destPoint);
        creature.navInfo.recursionCount = recursionCount;
        return path;
    }
}

/// <summary>Places, turns and steers units on their cells.</summary>
public static class ANavigationUtil
{
    public const float MOVE_STOP_DISTANCE = 0.2f;

    public static void SetPosition(Creature creature, PosPoint point)
    {
        creature.SetCurPoint(point);
        creature.Position = Release_MapManager.g_Ins.ChangePointTo3D(point);
        creature.mon_type = creature.creatureConfigVo?.mon_type ?? 0; // from here on a tower keeps its pose
        creature.Rotation = Angles.ToRotation(Release_Const.DEFAULT_BATTLE_ENTITY_ROTATION);
        creature.navInfo.Clear();
    }

    public static void TurnTo(Creature creature, Vector3 moveDir)
    {
        if (moveDir.Length() > MOVE_STOP_DISTANCE) creature.Rotation = Game3dUtil.LookAlong(moveDir with { Y = 0 });
    }

    // ---- steering on the client -------------------------------------------------------------------------------

    public static void AStarMoveToUpdate(Creature creature, PosPoint destPoint)
    {
        creature.navInfo.destPoint = destPoint;
        CheckMoveUpdate(creature);
    }

    public static void CheckMoveUpdate(Creature creature)
    {
        if (creature.navInfo.destPoint is var goal && goal != PosPoint.Zero && goal != creature.navInfo.currentPoint) AStarMoveToUpdate(creature);
    }

    public static void AStarMoveToUpdate(Creature creature)
    {
        var nav = creature.navInfo;
        if (nav.realNextPoint != PosPoint.Zero && Release_MapManager.g_Ins.ChangePointTo3D(nav.realNextPoint) is var centre
            && Vector3.Distance(centre, creature.Position) < MOVE_STOP_DISTANCE)
        {
            creature.Position = centre;
            creature.SetCurPoint(nav.realNextPoint);
            nav.wantNextPoint = nav.realNextPoint = PosPoint.Zero;
        }
        var next = nav.wantNextPoint = GetNextPoint(creature);
        // Of two that want the same cell, one waits.
        if (next != PosPoint.Zero && Battlefield.Ins.GetListCreature().Exists(c => c != creature && c.navInfo.realNextPoint == next)) next = PosPoint.Zero;
        nav.realNextPoint = next;
        Move(creature);
    }

    static PosPoint GetNextPoint(Creature creature)
    {
        var nav = creature.navInfo;
        var next = PosPoint.Zero;
        if (!nav.IsDestChange)
        {
            next = nav.GetCurrentNextPoint;
            if (next != PosPoint.Zero && AStarNavigation.g_Ins.IsEmpty(next)) return next;
        }
        nav.Clear();
        if (AStarNavigation.g_Ins.FindInteractiveAStarPath(creature) is not { Count: >= 3 } path) return next;
        nav.path = path;
        return path[1];
    }

    static void Move(Creature creature)
    {
        var nav = creature.navInfo;
        if (nav.realNextPoint == PosPoint.Zero) return;
        var way = Release_MapManager.g_Ins.ChangePointTo3D(nav.realNextPoint) - creature.Position;
        TurnTo(creature, way);
        if (way.Length() > 1e-5f) creature.Position += Vector3.Normalize(way) * nav.speed * FrameClock.Current.Seconds;
        creature.DoMove();
    }
}

public static class Game3dUtil
{
    /// <summary>Less than a unit apart.</summary>
    public static bool IsArrive(Vector3 curPos, Vector3 destPos) => Vector3.DistanceSquared(curPos, destPos) < 1;

    public static float GetDot(Node transform, Vector3 targetPos)
    {
        var way = targetPos - transform.Position;
        return way.Length() > 1e-5f ? Vector3.Dot(Forward(transform.Rotation), Vector3.Normalize(way)) : 0;
    }

    public static Vector3 Forward(Quaternion rotation) => Vector3.Transform(Vector3.UnitZ, rotation);

    /// <summary>Straight towards a point, never past it.</summary>
    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float most)
    {
        var way = to - from;
        var length = way.Length();
        return length <= most || length < 1e-9f ? to : from + way / length * most;
    }

    /// <summary>The rotation whose front points along a direction, upright; none for no direction.</summary>
    public static Quaternion LookAlong(Vector3 direction)
    {
        if (direction.Length() <= 1e-5f) return Quaternion.Identity;
        var front = Vector3.Normalize(direction);
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(front.X, front.Z), -MathF.Asin(Math.Clamp(front.Y, -1, 1)), 0);
    }
}

public enum CreatureStateType { none, idle, move, cast, dead, stun, hit }

public sealed class BFSM
{
    public CreatureStateType nextStateID;

    public bool IsCreatureStateType(CreatureStateType type) => nextStateID == type;
    public void ChangeState(CreatureStateType type) => nextStateID = type;
}
