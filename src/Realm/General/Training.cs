using Game.Equip;
using Game.Gem;
using Game.General;
using Realm.Chat;
using Realm.Equip;
using Realm.Item;
using Realm.Recruit;

namespace Realm.General;

/// <summary>What a lord does for one of his generals: advance him, bind him, arm him, win his heart.</summary>
public sealed class Training : Feature
{
    const int OrangeSeal = 1050101, RedSeal = 1050102;

    /// <summary>Gifts and how much they please; the dearer goes first.</summary>
    static readonly (int Item, int Loyalty)[] s_gifts = [(1030202, 10), (1030201, 2)];

    static Officer Find(Session s, int type) => Generals.Find(s.Role, type) ?? throw new Refused(Codes.NotFound);

    Release_LeaderConfigVo Row(int id) => Realm.Tables.Get<Release_LeaderConfigVo>(id) ?? throw new Refused(Codes.Highest);

    static void Reply<T>(Session s, Officer officer, T answer) where T : GeneralAnswerVo
    {
        answer.general = Generals.TellApart(s.Role, officer);
        answer.resource = s.Role.Changes();
        s.Reply(answer);
    }

    // ---- advancement

    [Request(302001)]
    void Advance(Session s, Release_GeneralUpgradeSendVo request)
    {
        var officer = Find(s, request.generalType);
        var (row, next) = (Row(officer.Row), Row(officer.Row + 1));
        Refused.If(s.Role.Level < next.needLevel, Codes.LevelTooLow);
        s.Role.Take(row.propsid, row.strongCost);
        if (Realm.Chance(officer.Chance))
        {
            Advance(officer, next);
            s.Role.Did(Deed.GeneralAdvanced, next.advancedLevel);
            Get<Fame>().Advanced(s.Role, next);
        }
        else officer.Chance = Math.Min(officer.Chance + Comfort(row), row.strongMaxRate);
        Reply(s, officer, new Release_GeneralUpgradeMessageVo());
    }

    static void Advance(Officer officer, Release_LeaderConfigVo next) => (officer.Row, officer.Chance) = (next.id, next.strongRate);

    /// <summary>By how much a failure improves the next chance.</summary>
    float Comfort(Release_LeaderConfigVo row)
    {
        var range = Cells.Floats(row.failAddRate.Replace('|', ';'));
        return range is [var least, .., var most] ? least + (most - least) * (float)Realm.Roll() : range.FirstOrDefault();
    }

    [Operator("advance", "a general by his type, free and without fail")]
    string AdvanceAtOnce(Role role, int type, int steps = 1)
    {
        var officer = Generals.Find(role, type) ?? throw new OperatorException($"no general {type} serves {role.Name}");
        for (; steps > 0; steps--) Advance(officer, Row(officer.Row + 1));
        role.Push(new Release_GeneralUpgradeMessageVo { general = officer.Record(role), resource = new() });
        return $"{Row(officer.Row).name} is {officer.Row}";
    }

    // ---- seals

    [Request(302003)]
    void Bind(Session s, Release_GeneralGrantSendVo request)
    {
        var officer = Find(s, request.generalType);
        Refused.If(officer.Seal != EGeneralGrantState.NotGrant, Codes.NotAvailable);
        s.Role.Take(SealFor(officer), 1);
        officer.Seal = EGeneralGrantState.Grant;
        s.Role.Did(Deed.GeneralBound, officer.Type);
        Get<Fame>().Bound(s.Role, Row(officer.Row));
        Reply(s, officer, new Release_GeneralGrantMessageVo());
    }

    int SealFor(Officer officer) => Row(officer.Row).eGeneralRare == ERare.hong ? RedSeal : OrangeSeal;

    /// <summary>Each release costs more. The seal comes back, the general goes.</summary>
    [Request(302005)]
    void Release(Session s, Release_GeneralGrantRelieveSendVo request)
    {
        var officer = Find(s, request.generalType);
        Refused.If(officer.Seal != EGeneralGrantState.Grant, Codes.NotAvailable);
        s.Role.Take(Resources.Gold, Realm.Constants.RelieveGrantParam * ++officer.SealsReleased);
        s.Role.Give(SealFor(officer), 1);
        officer.Seal = EGeneralGrantState.NotGrant;
        Generals.Leave(s.Role, officer);
        Reply(s, officer, new Release_GeneralGrantRelieveMessageVo
        {
            team = new() { generalTypes = s.Role.State<Army>().Team }, recruitGeneralInfo = Get<Taverns>().Welcome(s.Role, officer.Type),
        });
    }

    // ---- the gem

    [Request(302007)]
    void SetGem(Session s, Release_GeneralGemInSendVo request)
    {
        var officer = Find(s, request.generalType);
        Refused.If(Realm.Tables.Get<Release_GemConfigVo>(request.gemId) == null, Codes.NotFound);
        Refused.If(s.Role.Level < Realm.Constants.GemOpenPlayerLevel, Codes.LevelTooLow);
        Refused.If(s.Role.Count(request.gemId) == 0, Codes.NoSuchGem);
        s.Role.Take(request.gemId, 1);
        TakeGem(s.Role, officer);
        officer.Gem = request.gemId;
        s.Role.Did(Deed.GemSet, officer.Type);
        Reply(s, officer, new Release_GeneralGemInMessageVo());
    }

    [Request(302009)]
    void RemoveGem(Session s, Release_GeneralGemOutSendVo request)
    {
        var officer = Find(s, request.generalType);
        Refused.If(officer.Gem == 0, Codes.NotFound);
        TakeGem(s.Role, officer);
        Reply(s, officer, new Release_GeneralGemOutMessageVo());
    }

    /// <summary>Out of its setting, which has its price, and back into the case.</summary>
    void TakeGem(Role role, Officer officer)
    {
        if (officer.Gem == 0) return;
        role.Take(Resources.Silver, Realm.Tables.Get<Release_GemConfigVo>(officer.Gem)?.cost ?? 0);
        role.Give(officer.Gem, 1);
        officer.Gem = 0;
    }

    // ---- equipment

    bool Fits(Officer officer, Release_EquipMessageVo piece, int slot) => Realm.Tables.Get<Release_EquipConfigVo>(piece.equipid) is { } row
        && row.type == slot + 1 && row.eArmyTypeList.Contains(Row(officer.Row).eArmyType);

    /// <summary>Puts a piece on, whoever wore it before. The general who loses it is told of too.</summary>
    static void Wear(Role role, Officer officer, int slot, long id)
    {
        if (officer.Equips[slot] > 0) Equips.Open(role, officer.Equips[slot]).generalsType = 0;
        var piece = Equips.Open(role, id);
        if (Generals.Find(role, piece.generalsType) is { } before)
        {
            before.Equips[slot] = 0;
            Generals.Tell(role, before);
        }
        piece.generalsType = officer.Type;
        officer.Equips[slot] = id;
    }

    [Request(302011)]
    void Equip(Session s, Release_GeneralEquipsInSendVo request)
    {
        var officer = Find(s, request.generalType);
        Refused.If(s.Role.Level < Realm.Constants.EquipOpenPlayerLevel, Codes.LevelTooLow);
        var piece = Equips.Find(s.Role, request.equipId) ?? throw new Refused(Codes.NotFound);
        var slot = (Realm.Tables.Get<Release_EquipConfigVo>(piece.equipid)?.type ?? 0) - 1;
        Refused.If(!Fits(officer, piece, slot) || piece.generalsType == officer.Type, Codes.BadRequest);
        Wear(s.Role, officer, slot, piece.id);
        s.Role.Did(Deed.GeneralArmed, officer.Type);
        Reply(s, officer, new Release_GeneralEquipsInMessageVo());
    }

    /// <summary>The best that nobody wears into every slot that it improves.</summary>
    [Request(302013)]
    void EquipAll(Session s, Release_GeneralEquipsAllInSendVo request)
    {
        var officer = Find(s, request.generalType);
        Refused.If(s.Role.Level < Realm.Constants.EquipOpenPlayerLevel, Codes.LevelTooLow);
        var before = officer.Equips.ToArray();
        WearBest(s.Role, officer);
        if (!officer.Equips.SequenceEqual(before)) s.Role.Did(Deed.GeneralArmed, officer.Type);
        Reply(s, officer, new Release_GeneralEquipsAllInMessageVo());
    }

    void WearBest(Role role, Officer officer)
    {
        for (var slot = 0; slot < officer.Equips.Length; slot++)
        {
            var best = role.State<Armoury>().Pieces.Where(piece => piece.generalsType == 0 && Fits(officer, piece, slot)).MaxBy(Use);
            if (best != null && Use(best) > Use(Equips.Find(role, officer.Equips[slot]))) Wear(role, officer, slot, best.id);
        }
    }

    /// <summary>Clients show a red point by the same score.</summary>
    float Use(Release_EquipMessageVo? piece) => piece == null ? -1 : Smithing.Score(piece, Realm.Constants);

    [Operator("dress", "the best that lies unused for every general of the team")]
    string Dress(Role role)
    {
        foreach (var officer in role.State<Army>().Team.Select(type => Generals.Find(role, type)).OfType<Officer>())
        {
            WearBest(role, officer);
            Generals.Tell(role, officer);
        }
        return $"{role.State<Armoury>().Pieces.Count(piece => piece.generalsType != 0)} pieces are worn";
    }

    [Request(302015)]
    void TakeOff(Session s, Release_GeneralEquipsOutSendVo request)
    {
        var officer = Find(s, request.generalType);
        var slot = request.equipId > 0 ? Array.IndexOf(officer.Equips, request.equipId) : -1;
        Refused.If(slot < 0, Codes.NotFound);
        Equips.Open(s.Role, request.equipId).generalsType = 0;
        officer.Equips[slot] = 0;
        Reply(s, officer, new Release_GeneralEquipsOutMessageVo());
    }

    /// <summary>Pieces go from one general to the free slots of another, the gem for the price of taking it out.</summary>
    [Request(302039)]
    void HandOver(Session s, Release_GeneralOneKeyChangeEquipSendVo request)
    {
        var (from, to) = (Find(s, request.generalTypeOld), Find(s, request.generalTypeNew));
        Refused.If(from == to || request.changeIndexArr is not { Length: 5 }, Codes.BadRequest);
        for (var slot = 0; slot < to.Equips.Length; slot++)
        {
            var id = request.changeIndexArr![slot];
            if (id == 0) continue;
            Refused.If(from.Equips[slot] != id || to.Equips[slot] != 0 || !Fits(to, Equips.Open(s.Role, id), slot), Codes.BadRequest);
            Wear(s.Role, to, slot, id);
        }
        if (request.changeIndexArr![4] is not 0 and var gem)
        {
            Refused.If(from.Gem != gem || to.Gem != 0, Codes.BadRequest);
            s.Role.Take(Resources.Silver, Realm.Tables.Get<Release_GemConfigVo>(from.Gem)?.cost ?? 0);
            (from.Gem, to.Gem) = (0, from.Gem);
        }
        Generals.Tell(s.Role, from);
        Generals.Tell(s.Role, to);
        s.Reply(new Release_GeneralOneKeyChangeEquipMessageVo { resource = s.Role.Changes() });
    }

    // ---- loyalty

    [Request(302031)]
    void Please(Session s, Release_GeneralAddLoyalsSendVo request)
    {
        var officer = Find(s, request.generalType);
        Refused.If(s.Role.Level < Realm.Constants.LoyalOpenPlayerLevel, Codes.LevelTooLow);
        Refused.If(Row(officer.Row).advancedLevel < Realm.Constants.GeneralLoyalOpenGeneralLevel, Codes.NotReached);
        Refused.If(officer.Loyalty >= Worth.MaxLoyalty(s.Role), Codes.Highest);
        var gift = Array.Find(s_gifts, gift => s.Role.Count(gift.Item) > 0);
        Refused.If(gift.Item == 0, Codes.NotEnough);
        s.Role.Take(gift.Item, 1);
        s.Role.Did(Deed.GiftGiven, officer.Type);
        officer.Loyalty = Math.Min(officer.Loyalty + gift.Loyalty, Worth.MaxLoyalty(s.Role));
        Reply(s, officer, new Release_GeneralAddLoyalsMessageVo());
    }
}
