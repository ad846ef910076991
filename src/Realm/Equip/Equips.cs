using Game.Building;
using Game.Equip;
using Game.General;
using Game.Login;
using Realm.Activity;
using Realm.Building;
using Realm.Chat;
using Realm.General;
using Realm.GrainPrinting;
using Realm.Item;

namespace Realm.Equip;

public sealed class Armoury
{
    public List<Release_EquipMessageVo> Pieces = [];
    public long LastId;
}

/// <summary>Equipment. Each piece is one of its kind, with an id of its own.</summary>
public sealed class Equips : Feature, IKeeper
{
    /// <summary>The extension of the forge that makes reinforcing surer.</summary>
    const int SkilledSmiths = 13;

    public (int First, int Last) Section => (3000001, 4000000);

    public long Count(Role role, int id) => role.State<Armoury>().Pieces.Count(p => p.equipid == id);

    public long Give(Role role, int id, long count)
    {
        var row = RowOf<Release_EquipConfigVo>(id);
        var armoury = role.State<Armoury>();
        for (var i = 0; i < count; i++)
        {
            var piece = new Release_EquipMessageVo
            {
                id = role.Id * 100_000 + ++armoury.LastId, equipid = id, roleid = role.Id,
                level = row.quality * 100 + 1, atk = row.atk, def = row.def, hp = row.hp,
            };
            armoury.Pieces.Add(piece);
            role.News.equips.Add(piece);
        }
        Get<Seals>().Equipped(role);
        return count;
    }

    /// <summary>The quality of the best piece for a slot, worn or not; 0 without any.</summary>
    public static int BestQuality(Role role, int slot) =>
        role.State<Armoury>().Pieces.Select(piece => role.Realm.Tables.Get<Release_EquipConfigVo>(piece.equipid))
            .Where(row => row?.type == slot).Max(static row => row?.quality) ?? 0;

    /// <summary>A piece is for ever: clients have no way to lose one.</summary>
    public void Take(Role role, int id, long count) => throw new Refused(Codes.NotAvailable);

    public static Release_EquipMessageVo? Find(Role role, long id) => id <= 0 ? null : role.State<Armoury>().Pieces.Find(p => p.id == id);

    /// <summary>The piece's record, to change it; the client is told.</summary>
    public static Release_EquipMessageVo Open(Role role, long id)
    {
        var piece = Find(role, id) ?? throw new Refused(Codes.NotFound);
        if (!role.News.equips.Contains(piece)) role.News.equips.Add(piece);
        return piece;
    }

    /// <summary>Invented people wear what players of their level do: first a weapon, then more and better pieces.</summary>
    public void Outfit(Role role)
    {
        var armoury = role.State<Armoury>();
        armoury.Pieces.Clear();
        var rows = (Realm.Tables.GetList<Release_EquipConfigVo>() ?? []).FindAll(row => row.quality == Math.Clamp(role.Level / 15, 1, 6));
        foreach (var officer in role.State<Army>().Officers)
            for (var slot = 0; slot < Math.Min(officer.Equips.Length, (role.Level - Realm.Constants.EquipOpenPlayerLevel) / 5); slot++)
            {
                var army = Realm.Tables.Get<Release_LeaderConfigVo>(officer.Row)?.eArmyType;
                if (rows.Find(row => row.type == slot + 1 && row.eArmyTypeList.Exists(fits => fits == army)) is not { } row) continue;
                Give(role, row.id, 1);
                var piece = armoury.Pieces[^1];
                (piece.generalsType, officer.Equips[slot]) = (officer.Type, piece.id);
                piece.strengthenLevel = Math.Min(Smithing.Cap(row.eEquipRare, Realm.Constants), role.Level / 4);
                Reckon(role, piece);
            }
    }

    // ---- the smithy

    /// <summary>What a piece is worth follows from its rows; so does what its wearer is worth.</summary>
    void Reckon(Role role, Release_EquipMessageVo piece)
    {
        var (row, star) = (RowOf<Release_EquipConfigVo>(piece.equipid), RowOf<Release_EquipLevelConfigVo>(piece.level));
        var worth = Smithing.Worth(row, star, RowOf<Release_EquipReinforceConfigVo>(piece.strengthenLevel));
        (piece.atk, piece.def, piece.hp) = (worth.Attack, worth.Defense, worth.Hp);
        if (Generals.Find(role, piece.generalsType) is { } wearer) Generals.Tell(role, wearer);
    }

    /// <summary>The piece apart from what else changed.</summary>
    static Release_EquipMessageVo Answer(Role role, Release_EquipMessageVo piece)
    {
        role.News.equips.Remove(piece);
        return piece;
    }

    [Request(306001)]
    void Forge(Session s, Release_EquipForgeSendVo request)
    {
        Refused.If(s.Role.Level < Realm.Constants.EquipOpenPlayerLevel, Codes.LevelTooLow);
        var row = RowOf<Release_EquipConfigVo>(request.equipsId);
        Refused.If(row.costItemId == 0, Codes.NotAvailable);
        s.Role.Take(row.costItemId, row.costItemNum);
        s.Role.Give(row.id, 1);
        s.Role.Did(Deed.EquipForged, row.quality);
        Get<Fame>().Forged(s.Role, s.Role.State<Armoury>().Pieces[^1]);
        s.Reply(new Release_EquipForgeMessageVo { equip = Answer(s.Role, s.Role.State<Armoury>().Pieces[^1]), resource = s.Role.Changes() });
    }

    /// <summary>Silver and hammer are used up either way, but no hammer where nothing can fail without one.</summary>
    [Request(306003)]
    void Reinforce(Session s, Release_EquipLevelUpSendVo request)
    {
        var (role, type) = (s.Role, (AEEquipReinforceType)request.type);
        Refused.If(role.Level < Realm.Constants.EquipOpenPlayerLevel, Codes.LevelTooLow);
        Refused.If(!System.Enum.IsDefined(type), Codes.BadRequest);
        var piece = Open(role, request.id);
        var (row, level) = (RowOf<Release_EquipConfigVo>(piece.equipid), RowOf<Release_EquipReinforceConfigVo>(piece.strengthenLevel));
        var cap = Smithing.Cap(row.eEquipRare, Realm.Constants);
        Refused.If(piece.strengthenLevel >= cap, Codes.Highest);
        var (city, forge) = (Get<Buildings>(), EBuildingType.forging);
        var needsHammer = ChanceWith(AEEquipReinforceType.silver) < 100;
        if (needsHammer && type == AEEquipReinforceType.hammer_normal) role.Take(Smithing.Hammer, 1);
        if (needsHammer && type == AEEquipReinforceType.hammer_advanced) role.Take(Smithing.FineHammer, 1);
        var reduction = city.Standing<Release_BuildingForgingConfigVo>(role, forge)?.enhanced_reduction ?? 0;
        role.Take(Resources.Silver, Smithing.Price(row, level, reduction, Get<Doubles>().Discount(row.type)));
        var success = Realm.Chance(ChanceWith(type) / 100);
        if (success)
        {
            piece.strengthenLevel++;
            Reckon(role, piece);
            role.Did(Deed.EquipReinforced, piece.strengthenLevel);
            Get<Fame>().Reinforced(role, piece, piece.strengthenLevel == cap);
        }
        s.Reply(new Release_EquipLevelUpMessageVo { success = success, equip = Answer(role, piece), resource = role.Changes() });

        float ChanceWith(AEEquipReinforceType support) =>
            Smithing.Chance(level, support, city.SettledBonus(role, forge), city.Granted(role, forge, SkilledSmiths));
    }

    [Request(306005)]
    void RaiseStar(Session s, Release_EquipStarUpSendVo request)
    {
        var role = s.Role;
        Refused.If(role.Level < Realm.Constants.EquipOpenPlayerLevel, Codes.LevelTooLow);
        var piece = Open(role, request.id);
        var (row, star) = (RowOf<Release_EquipConfigVo>(piece.equipid), RowOf<Release_EquipLevelConfigVo>(piece.level));
        var next = Realm.Tables.Get<Release_EquipLevelConfigVo>(piece.level + 1) ?? throw new Refused(Codes.Highest);
        foreach (var (item, count) in star.dicCostItemId_Num) role.Take(item, Smithing.For(row, count));
        role.Take(Resources.Silver, Smithing.For(row, star.cost2));
        piece.level = next.id;
        Reckon(role, piece);
        role.Did(Deed.EquipStarRaised, next.star_level);
        Get<Fame>().Starred(role, piece, next.star_level);
        s.Reply(new Release_EquipStarUpMessageVo { equip = Answer(role, piece), resource = role.Changes() });
    }

    [Request(301033)]
    void Detail(Session s, Release_GetEquipDetailSendVo request)
    {
        var owner = Realm.Find(request.roleid) ?? throw new Refused(Codes.NotFound);
        s.Reply(new Release_GetEquipDetailMessageVo
        {
            equip = owner.State<Armoury>().Pieces.Find(p => p.id == request.equipid) ?? throw new Refused(Codes.NotFound),
        });
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        snapshot.equips = role.State<Armoury>().Pieces;
        foreach (var piece in snapshot.equips) if (piece.level % 100 == 0) piece.level++; // stars once began at none
    }
}
