using System.Numerics;
using Game.General;

namespace Game.Fight;

/// <summary>What leaders and monsters share: they walk, they are seen over their heads, and their figures are lent.</summary>
public abstract class Soldier : Creature
{
    public override void Init(CreatureConfigVo cfgVo, Node go)
    {
        base.Init(cfgVo, go);
        creatureInfo.Init(this);
        Visible = true;
    }

    public override void DoClear()
    {
        base.DoClear();
        if (isRemove) return;
        Visible = false;
        Battlefield.Ins.After(Release_Const.BodyDisappearTime, () => isRemove = true);
    }
}

/// <summary>The troop of a player's general.</summary>
public sealed class Leader : Soldier
{
    public Release_LeaderConfigVo? generalConfigVo { get; private set; }

    public override void Init(CreatureConfigVo cfgVo, Node go)
    {
        generalConfigVo = cfgVo as Release_LeaderConfigVo;
        base.Init(cfgVo, go);
    }

    public override void Release()
    {
        if (tf && creatureConfigVo != null) FightCacheMgr.g_Ins.SetRole(creatureConfigVo.res, tf!);
    }
}

/// <summary>Guards, helpers, invaders and towers.</summary>
public sealed class Monster : Soldier
{
    public Release_MonsterConfigVo? monsterConfigVo { get; private set; }

    public override void Init(CreatureConfigVo cfgVo, Node go)
    {
        monsterConfigVo = cfgVo as Release_MonsterConfigVo;
        base.Init(cfgVo, go);
    }

    public override void Release()
    {
        creatureInfo.Clear();
        if (tf && creatureConfigVo != null) FightCacheMgr.g_Ins.SetMoster(creatureConfigVo.res, tf!);
    }
}

/// <summary>The wall of a besieged city: a band of cells instead of one.</summary>
public sealed class CityWall : Creature
{
    public Release_CityWallConfigVo? cityWallConfigVo { get; private set; }
    public readonly List<PosPoint> wallPointList = [], wallAttackPointList = [];

    static Release_MapManager Map => Release_MapManager.g_Ins;

    public override void Init(CreatureConfigVo cfgVo, Node go)
    {
        cityWallConfigVo = cfgVo as Release_CityWallConfigVo;
        base.Init(cfgVo, go);
        creatureInfo.Init(this);
    }

    public override void DoIdle() => ChangeFSM(CreatureStateType.idle);

    /// <summary>Finds its own cells and those before it, from which it is attacked.</summary>
    public void InitGroup()
    {
        var defends = eGroupCamp == EGroupCamp.def;
        wallPointList.AddRange(Map.currentMapJsonData.Cells(defends ? ECellType.wall : ECellType.wall2));
        wallAttackPointList.AddRange(Map.currentMapJsonData.Cells(defends ? ECellType.wallAttack : ECellType.wallAttack2));
    }

    public override Vector3 GetHitPosition(Vector3 pos) => Map.ChangePointTo3D(GetNearestPoint(Map.Change3DToPoint(pos)));
    public override Vector3 GetAtkPosition(Vector3 pos) => GetHitPosition(pos);
    public override Vector3 GetHitPositionBind(EBindPoint bp, Vector3 pos) => Map.ChangePointTo3D(GetNearestAttackPoint(Map.Change3DToPoint(pos)));
    public override Vector3 GetAtkPositionBind(EBindPoint bp, Vector3 pos) => GetHitPositionBind(bp, pos);

    public PosPoint GetNearestPoint(PosPoint point) => Nearest(wallPointList, point);
    public PosPoint GetNearestAttackPoint(PosPoint pos) => Nearest(wallAttackPointList, pos);

    static PosPoint Nearest(List<PosPoint> cells, PosPoint to)
    {
        var (best, nearest) = (PosPoint.Zero, float.MaxValue);
        foreach (var cell in cells)
            if (PosPointUtil.Distance(cell, to) is var distance && distance < nearest) (best, nearest) = (cell, distance);
        return best;
    }
}

/// <summary>Warns of a skill that strikes an area of the ground.</summary>
public sealed class RegionEntity
{
    public const string Rectangle = "square", Circle8 = "square_circle", Circle6 = "square_circle_3";

    public enum RegionType { None, Circle, Fan, Rectangle }

    Node? go;
    bool visible;

    public static RegionType ConvertToRegionType(ESkillAreaType type) => type switch
    {
        ESkillAreaType.SelfCircle or ESkillAreaType.PositionCircle or ESkillAreaType.SurroundPositionCircle => RegionType.Circle,
        ESkillAreaType.SelfFaceFan => RegionType.Fan,
        ESkillAreaType.SelfRectangle => RegionType.Rectangle,
        _ => RegionType.None,
    };

    public void Init(float r, ESkillAreaType areaType, Vector3 pos)
    {
        var shape = ConvertToRegionType(areaType);
        if (shape is not (RegionType.Circle or RegionType.Rectangle))
        {
            Log.Error("regionType error" + shape);
            return;
        }
        go = new Node(shape == RegionType.Circle ? Circle8 : Rectangle) { LocalPosition = pos };
        go.AddComponent<GroundMark>().Init(r, shape == RegionType.Circle);
        Visible = false;
    }

    public bool Visible
    {
        get => visible;
        set
        {
            visible = value;
            if (go) go!.SetActive(value);
        }
    }

    public void Release()
    {
        go?.Destroy();
        go = null;
    }
}

/// <summary>A coloured patch of ground.</summary>
sealed class GroundMark : Scenic
{
    static readonly Color s_warning = new(0.85f, 0.15f, 0.1f, 0.35f);

    float m_Radius;
    bool m_Round;

    public void Init(float radius, bool round) => (m_Radius, m_Round, Radius, Order) = (radius, round, radius, -2);

    protected override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        var (at, wide) = (place.Translation, m_Radius * camera.Scale);
        var area = new SkiaSharp.SKRect(at.X - wide, at.Y - wide * CameraMgr.sinCameraAngle, at.X + wide, at.Y + wide * CameraMgr.sinCameraAngle);
        using var paint = new SkiaSharp.SKPaint { Color = (SkiaSharp.SKColor)s_warning, IsAntialias = true };
        if (m_Round) canvas.Skia.DrawOval(area, paint);
        else canvas.Skia.DrawRect(area, paint);
    }
}
