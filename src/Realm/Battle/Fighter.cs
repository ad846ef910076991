using Game.Fight;
using Game.Strategics;

namespace Realm.Battle;

/// <summary>A unit of a running fight: somebody's general, a soldier, a tower or a wall.</summary>
public sealed class Fighter
{
    public required long Id;
    public required CreatureConfigVo Row;
    public required EBattleCamp Kind;
    public required EGroupCamp Side;
    /// <summary>The role whose general it is, 0 for everybody else.</summary>
    public long Owner;
    /// <summary>The role who called this soldier to his help.</summary>
    public long Caller;
    public int Camp, Gem, Location = -1;
    public int Hp, MaxHp, Attack, Defence;
    /// <summary>What courage adds to the damage of his blows, as a share.</summary>
    public float Courage;
    /// <summary>What his lord's strategies have taught him.</summary>
    public Dictionary<EStrategicsAttributeType, float> Drill = s_untaught;
    static readonly Dictionary<EStrategicsAttributeType, float> s_untaught = [];
    /// <summary>Troops that the last wine still brings back, as soon as so many are missing.</summary>
    public int Refreshment;
    /// <summary>Cells a second; 0 for what stands where it was built.</summary>
    public float Pace;

    /// <summary>Where it stands, or where its step leads while <see cref="Arrives"/> is still to come.</summary>
    public PosPoint At, From;
    public float Arrives, Busy;
    public List<PosPoint> Way = [];
    public float NextSearch;

    public Release_SkillConfigVo? Blow;
    public List<Release_SkillConfigVo> Arts = [];
    public Dictionary<int, float> ReadyAt = [];
    /// <summary>Ordered together with the one that he is using.</summary>
    public Queue<Release_SkillConfigVo> NextArts = new();
    public List<Ailment> Ailments = [];
    public List<int> NewBuffs = [], LostBuffs = [];

    public bool IsWall => Kind == EBattleCamp.wall;
    public bool Stands => Pace == 0;

    /// <summary>As a share.</summary>
    public float Drilled(EStrategicsAttributeType lesson) => Drill.GetValueOrDefault(lesson) / 100;

    public bool Has(int buff) => Ailments.Exists(a => a.Row.id == buff);

    /// <summary>By how much the lasting effects of a kind change a number.</summary>
    public float Sum(EBuffType kind) => Ailments.Sum(a => a.Row.eBuffType == kind ? a.Row.rate : 0);
}

/// <summary>A good or bad thing that lasts for a while.</summary>
public sealed record Ailment(Release_BuffConfigVo Row, float Until)
{
    public float NextHurt;
}
