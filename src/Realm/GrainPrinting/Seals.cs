using Game.GrainPrinting;
using Game.Login;
using Game.Strategics;
using Realm.Equip;
using Realm.General;
using Realm.Strategics;

namespace Realm.GrainPrinting;

public sealed class SealCase
{
    public Dictionary<int, Release_GrainPrintingMessageVo> Seals = [];
    /// <summary>By type.</summary>
    public SortedDictionary<int, Release_WheelDiscMessageVo> Discs = [];
}

/// <summary>Seals and the four wheel discs that hold them. What lies in a disc strengthens all generals.</summary>
public sealed class Seals : Feature, IKeeper, IStrengthen
{
    const int Slots = 5, Locked = -1, Free = 0;
    /// <summary>Rows of "curconfig": levels and slots by quality that open a disc's places, and how many seals of an element it holds.</summary>
    const int SlotLevels = 8303, SlotsByQuality = 8304, MostOfElement = 8306;

    static readonly int[] s_armies = [1, 2, 3, 4, 5];

    // ---- the seals in the bag

    public (int First, int Last) Section => (9000101, int.MaxValue);

    public long Count(Role role, int id) => role.State<SealCase>().Seals.GetValueOrDefault(id)?.grainPrintingCount ?? 0;

    public long Give(Role role, int id, long count)
    {
        Refused.If(Row(id) == null, Codes.NotFound);
        Open(role, id).grainPrintingCount += (int)count;
        return count;
    }

    public void Take(Role role, int id, long count) => Open(role, id).grainPrintingCount -= (int)count;

    static Release_GrainPrintingMessageVo Open(Role role, int id)
    {
        var seals = role.State<SealCase>().Seals;
        if (!seals.TryGetValue(id, out var seal)) seals[id] = seal = new Release_GrainPrintingMessageVo { grainPrintingId = id };
        if (!role.News.grainPrintings.Contains(seal)) role.News.grainPrintings.Add(seal);
        return seal;
    }

    /// <summary>The stacks that changed, apart from what else did.</summary>
    static List<Release_GrainPrintingMessageVo> Answer(Role role)
    {
        List<Release_GrainPrintingMessageVo> changed = [.. role.News.grainPrintings];
        role.News.grainPrintings.Clear();
        return changed;
    }

    Release_GrainPrintingConfigVo? Row(int id) => Realm.Tables.Get<Release_GrainPrintingConfigVo>(id);

    void CheckLevel(Role role) => Refused.If(role.Level < Realm.Constants.WenYinOpenPlayerLevel, Codes.LevelTooLow);

    [Request(333001)]
    void Raise(Session s, Release_GrainPrintingUpgradeSendVo request)
    {
        var role = s.Role;
        CheckLevel(role);
        var row = Row(request.grainPrintingId) ?? throw new Refused(Codes.NotFound);
        Refused.If(request.count < 1, Codes.BadRequest);
        Refused.If(row.nextid == 0, Codes.Highest);
        role.Take(row.id, (long)row.expend * request.count);
        role.Take(Item.Resources.Silver, (long)row.coinExpend * request.count);
        role.Give(row.nextid, request.count);
        role.Did(Deed.SealRaised, row.wenyinlevel + 1, request.count);
        var (from, to) = (Open(role, row.id), Open(role, row.nextid));
        Answer(role);
        s.Reply(new Release_GrainPrintingUpgradeMessageVo { grainPrinting = from, nextGrainPrinting = to, resource = role.Changes() });
    }

    // ---- the discs

    static Release_WheelDiscMessageVo Disc(Role role, int type)
    {
        var discs = role.State<SealCase>().Discs;
        if (!discs.TryGetValue(type, out var disc)) discs[type] = disc = new() { wheelDiscType = type, grainPrintsId = [.. Enumerable.Repeat(Locked, Slots)] };
        return disc;
    }

    static IEnumerable<Release_WheelDiscMessageVo> Discs(Role role) => Enum.GetValues<WheelDiscType>().Select(type => Disc(role, (int)type));

    Release_WheelDiscMessageVo Asked(Role role, int type)
    {
        CheckLevel(role);
        Refused.If(!Enum.IsDefined((WheelDiscType)type), Codes.BadRequest);
        return Disc(role, type);
    }

    /// <summary>A slot stays open, whatever becomes of the equipment.</summary>
    void OpenSlots(Role role, bool tell)
    {
        if (role.Invented) return;
        var levels = Cells.AllInts(Realm.Constants.GetCurCurConfigValue(SlotLevels));
        var byQuality = Cells.AllInts(Realm.Constants.GetCurCurConfigValue(SlotsByQuality));
        var limited = new List<Release_WheelDiscMessageVo>();
        foreach (var disc in Discs(role))
        {
            var before = disc.limit;
            disc.limit = Math.Max(before, byQuality.ElementAtOrDefault(Equips.BestQuality(role, disc.wheelDiscType) - 1));
            var opened = Enumerable.Range(1, Slots).Where(slot => disc.grainPrintsId[slot - 1] == Locked
                && slot <= disc.limit && slot <= levels.Count && role.Level >= levels[slot - 1]).ToArray();
            foreach (var slot in opened) disc.grainPrintsId[slot - 1] = Free;
            if (opened.Length > 0 && tell)
            {
                role.PushRecord(); // clients don't tell of slots below the level that opens the first
                role.Push(new Release_UnlockWheelDiscSlotMessageVo { wheelDisc = disc, unlockslotIds = opened });
            }
            else if (disc.limit != before) limited.Add(disc);
        }
        if (limited.Count > 0 && tell) role.Push(new Release_PushWheelDiscMessageVo { wheelDiscs = limited });
    }

    public override void Rose(Role role, int from) => OpenSlots(role, true);

    /// <summary>To be called when equipment has come.</summary>
    public void Equipped(Role role) => OpenSlots(role, true);

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        OpenSlots(role, false);
        snapshot.wheelDiscs = [.. Discs(role)];
        snapshot.grainPrintings = [.. role.State<SealCase>().Seals.Values];
    }

    bool HasRoom(Release_WheelDiscMessageVo disc, int element)
    {
        var most = Cells.AllInts(Realm.Constants.GetCurCurConfigValue(MostOfElement).Split(';')[0])[0];
        return disc.grainPrintsId.Count(seal => Row(seal)?.wenyintype == element) < most;
    }

    /// <summary>A full element stays full when one of it is to be replaced: that one has to be taken out first.</summary>
    void Set(Role role, Release_WheelDiscMessageVo disc, int slot, Release_GrainPrintingConfigVo seal)
    {
        Refused.If(!HasRoom(disc, seal.wenyintype), Codes.Full);
        role.Take(seal.id, 1);
        TakeOut(role, disc, slot);
        disc.grainPrintsId[slot - 1] = seal.id;
        role.Did(Deed.SealSet, seal.id);
    }

    static void TakeOut(Role role, Release_WheelDiscMessageVo disc, int slot)
    {
        if (disc.grainPrintsId[slot - 1] is > Free and var seal) role.Give(seal, 1);
        if (disc.grainPrintsId[slot - 1] != Locked) disc.grainPrintsId[slot - 1] = Free;
    }

    [Request(333003)]
    void Set(Session s, Release_GrainPrintingOperateAllSendVo request)
    {
        var role = s.Role;
        var disc = Asked(role, request.lunPanType);
        var operation = (SealOperation)request.operateType;
        if (operation == SealOperation.SetAll) Refused.If(!Fill(role, disc), Codes.NoSealFits);
        else
        {
            Refused.If(operation is not (SealOperation.Set or SealOperation.Replace) || request.slotId is < 1 or > Slots, Codes.BadRequest);
            Refused.If(disc.grainPrintsId[request.slotId - 1] == Locked, Codes.NotReached);
            Refused.If(disc.grainPrintsId[request.slotId - 1] == Free != (operation == SealOperation.Set), Codes.BadRequest);
            Set(role, disc, request.slotId, Row(request.grainPrintsId) ?? throw new Refused(Codes.NotFound));
        }
        s.Reply(new Release_GrainPrintingOperateAllMessageVo
        {
            wheelDisc = disc, optionType = request.operateType, grainPrintingList = Answer(role), grainPrintingProps = Strategies.Bonuses(role),
        });
    }

    /// <summary>Puts the highest seals that fit into the free slots. False when none does.</summary>
    bool Fill(Role role, Release_WheelDiscMessageVo disc)
    {
        var seals = role.State<SealCase>().Seals.Values.Where(static stack => stack.grainPrintingCount > 0)
            .Select(stack => Row(stack.grainPrintingId)).OfType<Release_GrainPrintingConfigVo>()
            .OrderByDescending(static seal => seal.wenyinlevel).ThenBy(static seal => seal.wenyintype).ToList();
        var set = false;
        for (var slot = 1; slot <= Slots; slot++)
        {
            if (disc.grainPrintsId[slot - 1] != Free) continue;
            if (seals.Find(seal => Count(role, seal.id) > 0 && HasRoom(disc, seal.wenyintype)) is not { } best) break;
            Set(role, disc, slot, best);
            set = true;
        }
        return set;
    }

    [Request(333005)]
    void TakeOut(Session s, Release_UnInstallGrainPrintSendVo request)
    {
        var role = s.Role;
        var disc = Asked(role, request.wheelDiscType);
        var all = request.optionType == (int)SealRemoval.All;
        Refused.If(!all && (request.optionType != (int)SealRemoval.One || request.slotId is < 1 or > Slots), Codes.BadRequest);
        int[] slots = [.. (all ? Enumerable.Range(1, Slots) : [request.slotId]).Where(slot => disc.grainPrintsId[slot - 1] > Free)];
        Refused.If(slots.Length == 0, Codes.NotAvailable);
        foreach (var slot in slots) TakeOut(role, disc, slot);
        s.Reply(new Release_UnInstallGrainPrintMessageVo
        {
            wheelDisc = disc, optionType = request.optionType, grainPrintingList = Answer(role), grainPrintingProps = Strategies.Bonuses(role),
        });
    }

    // ---- strength

    /// <summary>Each level that a disc has reached adds its own share.</summary>
    public void Strengthen(Role role, Func<int, Release_GlobalPropertyMessageVo> generalsOf)
    {
        foreach (var disc in role.State<SealCase>().Discs.Values)
        {
            var seals = disc.grainPrintsId.Select(Row).OfType<Release_GrainPrintingConfigVo>().ToList();
            if (seals.Count == 0) continue;
            var level = seals.Sum(static seal => seal.wenyinlevel);
            var reached = (Realm.Tables.GetList<Release_WheelDiscConfigVo>() ?? [])
                .Where(row => (int)row.lunPanType == disc.wheelDiscType && row.unlocklevel <= level);
            var bonuses = seals.SelectMany(static seal => seal.propertyAddDic).Concat(reached.SelectMany(static row => row.propertyAddDic));
            foreach (var (attribute, value) in bonuses)
                foreach (var kind in s_armies.Select(generalsOf))
                    switch ((SealAttribute)attribute)
                    {
                        case SealAttribute.Attack: kind.atkAdd += (int)value; break;
                        case SealAttribute.Defence: kind.defAdd += (int)value; break;
                        case SealAttribute.Troops: kind.hpAdd += (int)value; break;
                        case SealAttribute.Command: kind.commanderAdd += (int)value; break;
                        case SealAttribute.Courage: kind.courageAdd += (int)value; break;
                    }
        }
    }
}
