using Game.Flag;
using Game.Login;
using Game.Strategics;
using Realm.Battle;
using Realm.General;
using Realm.Strategics;

namespace Realm.Flag;

public sealed class Colours
{
    /// <summary>By flag: the national one is 701, those of the beasts follow.</summary>
    public SortedDictionary<int, Release_ArmyFlagMessageVo> Flags = [];
}

/// <summary>Army flags: how they are won, grow and strengthen the generals, and which of them stands over the army.</summary>
public sealed class Flags : Feature, IKeeper, IStrengthen
{
    const int National = 7010100, States = 8, LevelsForState = 6;
    /// <summary>A client reckons by whole seconds, so it may be early by one.</summary>
    const int Early = 1;

    static readonly int[] s_kinds = [1, 2, 3, 4, 5];

    public (int First, int Last) Section => (7000001, 9000000);

    static int FlagOf(int row) => row / 10000;
    static Release_ArmyFlagMessageVo? Find(Role role, int flag) => role.State<Colours>().Flags.GetValueOrDefault(flag);
    static Release_FlagConfigVo? Row(Role role, int row) => role.Realm.Tables.Get<Release_FlagConfigVo>(row);

    /// <summary>The national flag is shown by its states, the others as they are.</summary>
    static int Shown(Release_FlagConfigVo row) => row.ui_type == (int)FlagUIType.ContainOtherSteps ? row.id / 100 * 100 : row.id;

    // ---- winning them

    public long Count(Role role, int id) => Find(role, FlagOf(id)) is { } flag && flag.flagConfigId >= id ? 1 : 0;

    /// <summary>A flag that he has already only rises.</summary>
    public long Give(Role role, int id, long count)
    {
        if (Row(role, id) == null) throw new Refused(Codes.NotFound);
        if (Count(role, id) > 0) return 0;
        var flag = Find(role, FlagOf(id)) ?? new() { expStartTime = Now };
        flag.flagConfigId = id;
        role.State<Colours>().Flags[FlagOf(id)] = flag;
        role.Push(new Release_ArmyFlagPushMessageVo { flag = flag, role = role.ChangedRecord(), props = Strategies.Bonuses(role) });
        return 1;
    }

    public void Take(Role role, int id, long count) => throw new Refused(Codes.NotAvailable);

    /// <summary>For who had got so far before there were flags.</summary>
    public override void Start()
    {
        foreach (var role in Realm.Roles.Where(static role => !role.Invented)) RaiseFirst(role);
    }

    public override void Rose(Role role, int from) => RaiseFirst(role);

    void RaiseFirst(Role role)
    {
        if (role.Level < Realm.Constants.FlagOpenPlayerLevel || Find(role, FlagOf(National)) != null || Row(role, National) == null) return;
        role.Record.armyFlagId = National;
        Give(role, National, 1);
    }

    /// <summary>Only time online counts, so an interval begins anew with each entry.</summary>
    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        snapshot.armyFlagVo = [.. role.State<Colours>().Flags.Values];
        foreach (var flag in snapshot.armyFlagVo) flag.expStartTime = Now;
    }

    // ---- growing

    /// <summary>Credits what the time online has brought by now.</summary>
    void Credit(Role role)
    {
        foreach (var flag in role.State<Colours>().Flags.Values)
        {
            if (Row(role, flag.flagConfigId) is not { Streng_type: (int)FlagStrengthType.UpLevelByOnlineTime } row) continue;
            if (row.Streng_paramList is not [var interval, var gain, var most]) continue;
            while (flag.dayexp < most && flag.expStartTime.AddSeconds(interval - Early) <= Now)
            {
                Gain(flag, gain, most);
                flag.expStartTime = flag.expStartTime.AddSeconds(interval);
            }
        }
    }

    static void Gain(Release_ArmyFlagMessageVo flag, int gain, int most)
    {
        gain = Math.Min(gain, most - flag.dayexp);
        flag.dayexp += gain;
        flag.levelexp += gain;
    }

    public override void Left(Role role) => Credit(role);

    public override void Did(Role role, Deed deed, long subject, long count)
    {
        if (deed == Deed.MinuteOnline) Credit(role);
        if (deed is not (Deed.AttackersFelled or Deed.DefendersFelled)) return;
        foreach (var flag in role.State<Colours>().Flags.Values)
        {
            if (Row(role, flag.flagConfigId) is not { Streng_type: (int)FlagStrengthType.UpLevelByCityWarKillEnemies } row) continue;
            if (row.Streng_paramList is not [_, var gain, var most] || flag.dayexp >= most) continue;
            Gain(flag, (int)Math.Min(gain * count, most), most);
            Tell(role, flag);
        }
    }

    static void Tell(Role role, Release_ArmyFlagMessageVo flag) => role.Push(new Release_ArmyFlagPushMessageVo { flag = flag });

    /// <summary>Told at once, or the client would go on from yesterday's hour.</summary>
    public override void NewDay(Role role)
    {
        if (role.Online) Credit(role);
        foreach (var flag in role.State<Colours>().Flags.Values)
        {
            if (Row(role, flag.flagConfigId) is not { Streng_paramList.Count: > 0 }) continue;
            (flag.dayexp, flag.expStartTime) = (0, Now);
            Tell(role, flag);
        }
    }

    /// <summary>The national flag is strengthened with things and luck, the others rise by what they have gained.</summary>
    [Request(329001)]
    void Upgrade(Session s, Release_UpgradeArmyFlagReqSendVo request)
    {
        var role = s.Role;
        var flag = Find(role, FlagOf(request.flagID));
        Refused.If(flag == null || flag.flagConfigId != request.flagID, Codes.BadRequest);
        var row = Row(role, request.flagID)!;
        Refused.If(row.next_level == 0, Codes.Highest);
        var raised = true;
        if (row.ui_type == (int)FlagUIType.ContainOtherSteps)
        {
            role.Need(row.Costs);
            foreach (var (id, count) in row.Costs) role.Take(id, count);
            var chances = Cells.Ints(row.Streng_probab);
            raised = Realm.Chance(chances[Math.Min(flag!.upgradeTime, chances.Count - 1)] / 10_000f);
            flag.upgradeTime = raised ? 0 : flag.upgradeTime + 1;
        }
        else
        {
            Credit(role);
            Refused.If(flag!.levelexp < row.Streng_up, Codes.NotReached);
            flag.levelexp -= row.Streng_up;
        }
        if (raised)
        {
            flag.flagConfigId = row.next_level;
            if (role.Record.armyFlagId == Shown(row)) Hoist(role, Shown(Row(role, row.next_level)!));
            role.Did(Deed.FlagRaised, row.next_level);
        }
        s.Reply(new Release_UpgradeArmyFlagRespMessageVo
        {
            flag = flag, succeed = raised, role = raised ? role.ChangedRecord() : null, res = role.Changes(), props = Strategies.Bonuses(role),
        });
    }

    // ---- the flag over the army

    /// <summary>Where he fights, it is seen at once.</summary>
    void Hoist(Role role, int row)
    {
        role.Record.armyFlagId = row;
        Get<Battles>().Tell(role);
    }

    [Request(329003)]
    void Change(Session s, Release_ChangeArmyFlagReqSendVo request)
    {
        var (flag, row) = (Find(s.Role, FlagOf(request.flagID)), Row(s.Role, request.flagID));
        Refused.If(flag == null || row == null || Shown(row) != row.id, Codes.NotFound);
        Refused.If(row!.id > flag!.flagConfigId, Codes.NotReached);
        Hoist(s.Role, row.id);
        s.Reply(new Release_ChangeArmyFlagRespMessageVo { role = s.Role.ChangedRecord() });
    }

    /// <summary>The flag under which somebody fights. Invented people have one that fits their level; who has none yet stands under the plainest.</summary>
    public static int Over(Role role)
    {
        if (!role.Invented) return role.Record.armyFlagId is > 0 and var own ? own : National;
        var state = (role.Level - role.Realm.Constants.FlagOpenPlayerLevel) / LevelsForState;
        return National + Math.Clamp(state, 0, States - 1) * 100;
    }

    /// <summary>
    /// What it does for his generals in battle. Until it has got as far as that in the state that is shown, it does what it did in the one before:
    /// an army is never weaker for a better flag.
    /// </summary>
    public static string SkillOver(Role role)
    {
        if (Row(role, role.Record.armyFlagId) is not { } shown || Find(role, FlagOf(shown.id)) is not { } flag) return "";
        var state = shown.id / 100 * 100;
        return (flag.flagConfigId >= state + shown.Str_skill_level ? shown : Row(role, state - 100))?.i_skill_id ?? "";
    }

    // ---- strength

    public void Strengthen(Role role, Func<int, Release_GlobalPropertyMessageVo> generalsOf)
    {
        foreach (var flag in role.State<Colours>().Flags.Values)
        {
            if (Row(role, flag.flagConfigId) is not { } row) continue;
            foreach (var kind in s_kinds.Select(generalsOf))
            {
                kind.atkAdd += row.atk;
                kind.defAdd += row.def;
                kind.hpAdd += row.hp;
            }
        }
    }

    [Operator("flag", "puts one of the player's flags at a row")]
    string Put(Role role, int row, int experience = 0)
    {
        if (Row(role, row) is not { } there) throw new OperatorException($"there is no flag {row}");
        if (Find(role, FlagOf(row)) == null) Give(role, row, 1);
        var flag = Find(role, FlagOf(row))!;
        (flag.flagConfigId, flag.levelexp, flag.upgradeTime) = (row, experience, 0);
        role.Push(new Release_ArmyFlagPushMessageVo { flag = flag, props = Strategies.Bonuses(role) });
        return there.name;
    }
}
