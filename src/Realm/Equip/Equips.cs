using Game.Equip;
using Game.Login;

namespace Realm.Equip;

public sealed class Armoury
{
    public List<Release_EquipMessageVo> Pieces = [];
    public long LastId;
}

/// <summary>Equipment. Each piece is one of its kind, with an id of its own.</summary>
public sealed class Equips : Feature, IKeeper
{
    public (int First, int Last) Section => (3000001, 4000000);

    public long Count(Role role, int id) => role.State<Armoury>().Pieces.Count(p => p.equipid == id);

    public long Give(Role role, int id, long count)
    {
        var row = Realm.Tables.Get<Release_EquipConfigVo>(id) ?? throw new Refused(Codes.NotFound);
        var armoury = role.State<Armoury>();
        for (var i = 0; i < count; i++)
        {
            var piece = new Release_EquipMessageVo
            {
                id = role.Id * 100_000 + ++armoury.LastId, equipid = id, roleid = role.Id, level = row.quality * 100, atk = row.atk, def = row.def, hp = row.hp,
            };
            armoury.Pieces.Add(piece);
            role.News.equips.Add(piece);
        }
        return count;
    }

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

    [Request(301033)]
    void Detail(Session s, Release_GetEquipDetailSendVo request)
    {
        var owner = Realm.Find(request.roleid) ?? throw new Refused(Codes.NotFound);
        s.Reply(new Release_GetEquipDetailMessageVo
        {
            equip = owner.State<Armoury>().Pieces.Find(p => p.id == request.equipid) ?? throw new Refused(Codes.NotFound),
        });
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.equips = role.State<Armoury>().Pieces;
}
