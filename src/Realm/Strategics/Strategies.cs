using Game.Login;
using Game.Strategics;
using Realm.General;

namespace Realm.Strategics;

public sealed class Studies
{
    /// <summary>By type. What was never studied is missing.</summary>
    public Dictionary<int, Release_StrategicsMessageVo> Strategics = [];
}

/// <summary>The strategy tree, and the bonuses that all generals of a kind share.</summary>
public sealed class Strategies : Feature, IStrengthen
{
    public const int AllGenerals = -1;
    const int Book = 1030101, SuddenInsight = -1;

    static readonly int[] s_kinds = [1, 2, 3, 4, 5], s_commanders = [123, 223, 323, 422];

    /// <summary>The levels of all strategies together that earn the first, second and third flag.</summary>
    static readonly int[] s_flagLevels = [40, 150, 350];

    static Release_StrategicsMessageVo Study(Role role, int type) =>
        role.State<Studies>().Strategics.GetValueOrDefault(type) ?? new() { type = type, strategicsId = type * 100 };

    /// <summary>The level that the role has reached.</summary>
    public static Release_StrategicsConfigVo? Find(Role role, int type) => role.Realm.Tables.Get<Release_StrategicsConfigVo>(Study(role, type).strategicsId);

    static IEnumerable<Release_StrategicsConfigVo> Learnt(Role role) => role.State<Studies>().Strategics.Values
        .Select(study => role.Realm.Tables.Get<Release_StrategicsConfigVo>(study.strategicsId)).OfType<Release_StrategicsConfigVo>();

    // ---- what they are good for

    /// <summary>By how much strategies raise the attack of an army type, as a fraction.</summary>
    public static float AttackOf(Role role, int army) => Learnt(role).Where(row => row.army == army.ToString()).Sum(row => row.property_up) / 100;

    /// <summary>What generals of an army type make of their lord's strategies in battle.</summary>
    public static Dictionary<EStrategicsAttributeType, float> DrillOf(Role role, int army)
    {
        Dictionary<EStrategicsAttributeType, float> drill = [];
        foreach (var row in Learnt(role).Where(row => row.army == "0" || row.army == army.ToString()))
            foreach (var (attribute, value) in row.dicAttributeType_Value)
                drill[(EStrategicsAttributeType)attribute] = drill.GetValueOrDefault((EStrategicsAttributeType)attribute) + value;
        return drill;
    }

    /// <summary>The bonuses of all generals together.</summary>
    public static Release_GlobalPropertyMessageVo BonusesOfAll(Role role) => Bonuses(role).Find(static b => b.type == AllGenerals)!;

    /// <summary>The bonuses of every army type and those of all generals, whoever grants them.</summary>
    public static List<Release_GlobalPropertyMessageVo> Bonuses(Role role)
    {
        List<Release_GlobalPropertyMessageVo> bonuses = [.. s_kinds.Append(AllGenerals).Select(type => new Release_GlobalPropertyMessageVo { type = type })];
        role.Realm.Each(feature => (feature as IStrengthen)?.Strengthen(role, type => bonuses.Find(b => b.type == type)!));
        return bonuses;
    }

    /// <summary>To be called when something else than a strategy changed them.</summary>
    [Operator("bonuses", "tells the player once more what strengthens his generals")]
    public void TellBonuses(Role role) => role.Push(new Release_PushGlobalPropertyMessageVo { props = Bonuses(role) });

    public void Strengthen(Role role, Func<int, Release_GlobalPropertyMessageVo> generalsOf)
    {
        foreach (var row in Learnt(role))
            foreach (var (attribute, value) in row.dicAttributeType_Value)
            {
                var (all, points) = (generalsOf(AllGenerals), (int)value);
                foreach (var kind in s_kinds.Select(generalsOf))
                    switch ((EStrategicsAttributeType)attribute)
                    {
                        case EStrategicsAttributeType.全兵种攻击: kind.atkAdd += points; break;
                        case EStrategicsAttributeType.全兵种防御: kind.defAdd += points; break;
                        case EStrategicsAttributeType.全兵种血量: kind.hpAdd += points; break;
                        case EStrategicsAttributeType.统帅增加: kind.commanderAdd += points; break;
                    }
                switch ((EStrategicsAttributeType)attribute)
                {
                    case EStrategicsAttributeType.美酒效果: all.wine_bonuses += points; break;
                    case EStrategicsAttributeType.释放战术需求怒气: all.angerRemission_bonuses += points; break;
                    case EStrategicsAttributeType.城战上兵上限: all.troops_capacity += points; break;
                }
            }
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        var beginnings = (Realm.Tables.GetList<Release_StrategicsConfigVo>() ?? []).Where(static row => row.id % 100 == 0);
        snapshot.stras = [.. beginnings.Select(row => Study(role, row.id / 100))];
        snapshot.straProps = Bonuses(role);
    }

    // ---- learning

    [Request(305003)]
    void Learn(Session s, Release_StrategicsUpgradeSendVo request)
    {
        Refused.If(s_commanders.Contains(request.strategicsType), Codes.NotAvailable);
        var row = Find(s.Role, request.strategicsType) ?? throw new Refused(Codes.NotFound);
        Refused.If(s.Role.Level < Math.Max(row.unlockLevel, Realm.Constants.StrategicsOpenPlayerLevel), Codes.LevelTooLow);
        Refused.If(!KnowsWhatNeeds(s.Role, row), Codes.NotReached);
        Refused.If(row.nextid == 0, Codes.Highest);
        s.Role.Take(Book, row.per_cost);

        var study = Study(s.Role, request.strategicsType);
        var luck = Luck(s.Role, row);
        study.progress += luck == SuddenInsight ? row.cost - study.progress : row.per_cost * luck;
        Rise(study);
        s.Role.Did(Deed.StrategyStudied, study.type);
        s.Role.Did(Deed.StrategyRaised, study.type, study.strategicsId - row.id);
        Tell(s.Role, study, luck, s.Reply);
        RaiseCommanders(s.Role);
    }

    /// <summary>How many times over a book counts, or that he understands all at once.</summary>
    int Luck(Role role, Release_StrategicsConfigVo row)
    {
        if (role.Level >= row.sudden_open && Realm.Chance(row.sudden_learn / 1_000_000)) return SuddenInsight;
        if (!Realm.Chance(row.crtical / 10_000)) return 1;
        return Cells.Ints(row.crticalnumber) is { Count: > 0 } multiples ? multiples[(int)(Realm.Roll() * multiples.Count)] : 1;
    }

    static bool KnowsWhatNeeds(Role role, Release_StrategicsConfigVo row) =>
        !row.preStrategicsIdList.Exists(needed => Study(role, needed / 100).strategicsId < needed);

    /// <summary>A lord of that level has something left to study.</summary>
    public static bool HasLessons(Role role) => (role.Realm.Tables.GetList<Release_StrategicsConfigVo>() ?? [])
        .Where(static row => row.id % 100 == 0 && !s_commanders.Contains(row.id / 100)).Select(row => Find(role, row.id / 100))
        .Any(row => row is { nextid: not 0 } && role.Level >= row.unlockLevel && KnowsWhatNeeds(role, row));

    public override void Rose(Role role, int from) => RaiseCommanders(role);

    /// <summary>Nobody studies for a commander: he stands at the highest level whose conditions hold.</summary>
    void RaiseCommanders(Role role)
    {
        foreach (var study in Promoted(role)) Tell(role, study, 1, role.Push);
    }

    IEnumerable<Release_StrategicsMessageVo> Promoted(Role role)
    {
        foreach (var type in s_commanders)
        {
            var row = Find(role, type);
            while (row != null && Next(row) is { } next && role.Level >= next.unlockLevel && KnowsWhatNeeds(role, next)) row = next;
            if (row != null && row.id > Study(role, type).strategicsId) yield return new() { type = type, strategicsId = row.id };
        }
    }

    /// <summary>Invented people know half of what players of their level can.</summary>
    public void Educate(Role role)
    {
        var level = role.Level;
        var strategies = (Realm.Tables.GetList<Release_StrategicsConfigVo>() ?? []).GroupBy(static row => row.id / 100);
        foreach (var levels in strategies.Where(static type => !s_commanders.Contains(type.Key)).OrderBy(static type => type.First().stra_stage))
        {
            var open = levels.Count(row => row.nextid != 0 && row.unlockLevel <= level);
            if (open > 1 && KnowsWhatNeeds(role, levels.First())) Note(role, new() { type = levels.Key, strategicsId = levels.Key * 100 + open / 2 });
        }
        foreach (var study in Promoted(role)) Note(role, study);
    }

    Release_StrategicsConfigVo? Next(Release_StrategicsConfigVo row) => Realm.Tables.Get<Release_StrategicsConfigVo>(row.nextid);

    /// <summary>Progress beyond a level counts for the next, but there is none beyond the last.</summary>
    void Rise(Release_StrategicsMessageVo study)
    {
        while (Realm.Tables.Get<Release_StrategicsConfigVo>(study.strategicsId) is { } row && study.progress >= row.cost)
        {
            study.progress = row.nextid == 0 ? 0 : study.progress - row.cost;
            if (row.nextid == 0) return;
            study.strategicsId = row.nextid;
        }
    }

    static void Note(Role role, Release_StrategicsMessageVo study)
    {
        role.State<Studies>().Strategics[study.type] = study;
        var levels = role.State<Studies>().Strategics.Values.Where(static s => !s_commanders.Contains(s.type)).Sum(static s => s.strategicsId % 100);
        role.Record.strategicsFlagLevel = s_flagLevels.Count(needed => levels >= needed);
    }

    static void Tell(Role role, Release_StrategicsMessageVo study, int luck, Action<Release_BaseMessageVo> send)
    {
        Note(role, study);
        foreach (var officer in role.State<Army>().Officers.Where(o => o.Serves)) Generals.Tell(role, officer);
        send(new Release_StrategicsUpgradeMessageVo { strategics = study, resource = role.Changes(), eventId = luck, strategicsProps = Bonuses(role) });
    }

    [Operator("strategy", "the level of a strategy by its type")]
    string SetLevel(Role role, int type, int level)
    {
        var row = Realm.Tables.Get<Release_StrategicsConfigVo>(type * 100 + level)
            ?? throw new OperatorException($"strategy {type} has no level {level}");
        Tell(role, new() { type = type, strategicsId = row.id }, 1, role.Push);
        RaiseCommanders(role);
        return $"{row.name} {row.level}";
    }
}
