using System.Numerics;

namespace Game.Fight;

/// <summary>Distances in cells, reach, and the choice of a skill.</summary>
public sealed class SkillUtil
{
    public const int Buff_SuperArmor = 1005;
    public const float LONG = 4;

    public static readonly SkillUtil Ins = new();

    static Release_SkillConfigVo? Row(int skillId) => Row<Release_SkillConfigVo>(skillId);

    public Attack CreateAt(int skillId)
    {
        var row = Row(skillId);
        if (row == null) Log.Error("skillConfigVo null error id:" + skillId);
        return new() { skillConfigVo = row };
    }

    public void TurnToTarget(Creature creatureFire, Attack at)
    {
        if (creatureFire is CityWall || at.CreatureTarMust is not { } target) return;
        var way = (target.GetHitPosition(creatureFire.Position) - creatureFire.Position) with { Y = 0 };
        if (way.LengthSquared() >= 1e-10f) creatureFire.Rotation = Game3dUtil.LookAlong(way);
    }

    // ---- distances --------------------------------------------------------------------------------------------

    public int Distance(PosPoint a, PosPoint b) => PosPointUtil.Steps(a, b);

    public int Distance(Creature cFire, Creature? cTar)
    {
        var map = Release_MapManager.g_Ins;
        if (cTar == null) return 0;
        if (cTar is CityWall) return Distance(cFire.navInfo.currentPoint, map.Change3DToPoint(cTar.GetHitPosition(cFire.Position)));
        if (cFire is CityWall) return Distance(cTar.navInfo.currentPoint, map.Change3DToPoint(cFire.GetAtkPosition(cTar.Position)));
        return Distance(cFire.navInfo.currentPoint, cTar.navInfo.currentPoint);
    }

    public bool CanReach(int skillId, Creature cFire, Creature cTar) => (Row(skillId)?.maxDis ?? 0) >= Distance(cFire, cTar);
    public bool IsReach(Release_SkillConfigVo row, float dis) => dis <= row.maxDis;
    public bool IsNear(Creature cFire, Creature cTar) => Distance(cFire, cTar) < LONG;
    public bool IsNextTo(Creature cFire, Creature cTar) =>
        GetMinAttDis(cFire.creatureConfigVo) is > 0 and var reach ? reach >= Distance(cFire, cTar) : Distance(cFire, cTar) < 2;
    public float GetMinAttDis(CreatureConfigVo? row) => row?.listSkill is [var first, ..] ? Row(first)?.maxDis ?? 0 : 0;

    // ---- skills -----------------------------------------------------------------------------------------------

    public bool IsCd(Creature c, int skillId) => c.skillGroup.GetSkill(skillId) is not { IsInCD: false };
    public bool IsLongSkill(Release_SkillConfigVo? row) => row?.maxDis >= LONG;
    public float GetDamageRate(int skillId) => Row(skillId)?.rate ?? 0;
    public bool IsPower(int skillId, int id) => GetDamageRate(id) > GetDamageRate(skillId);
    public float GetBuffRate(int skillId) => Row<Release_BuffConfigVo>(Row(skillId)?.buff ?? 0)?.rate ?? 0;
    public bool CanSkill(Creature c) => !c.IsCreatureStateType(CreatureStateType.cast);
    public bool CanSkillSim(Creature c) => c.CanMove;

    /// <summary>Rams want the wall, all others everything else. Less is better.</summary>
    public int GetPriority(Creature fire, Creature target) =>
        fire.creatureConfigVo?.eArmyType == EArmyType.che ? GetRamPriority(fire, target) : GetSpearmanPriority(fire, target);

    const int LastChoice = 100;
    static bool IsWall(Creature c) => c.creatureConfigVo?.eArmyType == EArmyType.chengqiang;
    public int GetRamPriority(Creature fire, Creature target) => IsWall(target) ? Distance(fire, target) : LastChoice;
    public int GetSpearmanPriority(Creature fire, Creature target) => IsWall(target) ? LastChoice : Distance(fire, target);

    public List<int> RemoveCdAndReach(Creature c, float dis) => [c.creatureConfigVo!.skillId];

    /// <summary>1 when the second skill is the better one from near, 2 when the first is, 0 when both are alike.</summary>
    public int IsNearFirst(int skillId, int id) => (IsLongSkill(Row(skillId)), IsLongSkill(Row(id))) switch { (true, false) => 1, (false, true) => 2, _ => 0 };

    public int SelectSkill(Creature c, Creature cTar)
    {
        var distance = Distance(c, cTar);
        var best = 0;
        foreach (var id in RemoveCdAndReach(c, distance))
        {
            var near = best == 0 || distance >= LONG ? 0 : IsNearFirst(best, id);
            if (best == 0 || near == 1 || near == 0 && IsPower(best, id)) best = id;
        }
        return best;
    }

    public List<Vector3> GetSurroundPosList(Node casterTransform, Release_SkillConfigVo row) =>
        row.listAreaParm.Count < 6 ? [] : [casterTransform.Position + Game3dUtil.Forward(casterTransform.Rotation) * row.listAreaParm[4]];

    public List<Vector3> GetScatterDirectionList(Node casterTransform, Release_SkillConfigVo row) => [Game3dUtil.Forward(casterTransform.Rotation)];
}

/// <summary>Whom a skill reaches on the shown field.</summary>
public sealed class AoeSkillUtil
{
    public static readonly AoeSkillUtil Ins = new();

    static List<Creature> Candidates(Creature fire, Release_SkillConfigVo? row) =>
        Battlefield.Ins.GetCampListCreatures(fire, row?.eSkillTargetCamp == ESkillTargetCamp.Friend);
    static float Area(Release_SkillConfigVo row, int index) => index < row.listAreaParm.Count ? row.listAreaParm[index] : 0;

    public List<Creature> GetListTargetAll(Attack at) => at.cFire is { } fire ? Candidates(fire, at.skillConfigVo) : [];
    public List<Creature> GetListTargetSingle(Creature? target, Release_SkillConfigVo row) =>
        target != null && row.eSkillAreaType == ESkillAreaType.Single ? [target] : [];

    public List<Creature> GetListTargetWallSim(Attack at) =>
        [.. GetListTargetAll(at).Where(c => SkillUtil.Ins.Distance(at.cFire!, c) <= Area(at.skillConfigVo!, 0) + c.creatureConfigVo!.bodyRadius + 0.01f)];

    public List<Creature> GetCanAttackCreatureCircleSim(Creature fire, Release_SkillConfigVo row, Vector3 center) =>
        [.. Candidates(fire, row).Where(c => SkillAreas.InCircle(c.Position, center, Area(row, 0)))];

    public List<Creature> GetCanAttackCreatureFaceFanSim(Creature fire, Release_SkillConfigVo row, Vector3 pos) =>
        [.. Candidates(fire, row).Where(c => SkillAreas.InFan(c.Position, pos, Game3dUtil.Forward(fire.Rotation), Area(row, 0), Area(row, 1)))];

    public List<Creature> GetCanAttackCreatureRectangleSim(Creature fire, Release_SkillConfigVo row) =>
        [.. Candidates(fire, row).Where(c => CanAttackRectangle(fire, c, Area(row, 2), Area(row, 3)))];

    public bool CanAttackRectangle(Creature fire, Creature target, float rectangleHeight, float rectangleWidth) =>
        SkillAreas.InRectangle(target.Position, fire.Position, fire.Rotation, rectangleHeight, rectangleWidth);
}
