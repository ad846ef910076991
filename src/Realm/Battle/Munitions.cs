using Game.Fight;
using Game.Item;
using Game.Login;
using Realm.Item;

namespace Realm.Battle;

/// <summary>What is thrown, called or poured out in a siege.</summary>
public sealed class Munitions : Feature
{
    const int Wine = 1010101, Lightning = 1010201, Tower = 1100101;
    const int Charge = 1020401, Assault = 1020402, Rumours = 1020403, Fire = 1020404, Volunteers = 1020405;
    const int Hurried = 30281, Stormed = 30291, Burning = 30403, Stoned = 30505, Showered = 30506;
    const int GuardKind = 12, BoltPercent = 45;

    [Request(301023)]
    void Strike(Session s, PlayerLightningReqSendVo request)
    {
        var (fight, captain) = Get<Battles>().Fighting(s.Role);
        Refused.If(fight.Owner != null, Codes.NotAvailable);
        s.Role.Take(Lightning, 1);
        Refused.If(!fight.Strike(new(request.x, request.y), 2.5f, BoltPercent, captain), Codes.NobodyThere);
        s.Reply(new PlayerLightningRespMessageVo { x = request.x, y = request.y, scenceid = fight.Id });
    }

    [Request(301025)]
    void Use(Session s, Release_PlayerFightItemReqSendVo request)
    {
        var (fight, captain) = Get<Battles>().Fighting(s.Role);
        var row = RowOf<Release_ItemConfigVo>(request.itemId);
        var fits = row.eItemTopType switch
        {
            ItemTopType.battlefield_props_def => row.id == Wine || row.id != Lightning && captain.Side == EGroupCamp.def,
            ItemTopType.battlefield_props_atk => captain.Side == EGroupCamp.attack || fight is DecisiveBattle, // there each side has a wall to storm
            ItemTopType.battlefield_props_special => true,
            _ => false,
        };
        Refused.If(!fits, Codes.BadRequest);
        Refused.If(captain.LeavesAt != null, Codes.NotAvailable);
        Refused.If(row.id == Wine ? !fight.ServesWine : fight.Owner != null, Codes.NotAvailable);
        // The client measures from the answer, so it must never be ready before the realm is.
        var coolDown = GameUtil.IntParse(row.eItemTopType == ItemTopType.battlefield_props_special ? row.param1 : row.param4) - 1;
        var (now, held) = (Tallies.Milliseconds(Now), Items.Open(s.Role, row.id));
        Refused.If(long.TryParse(held.param, out var last) && now < last + coolDown * 1000, Codes.TooSoon);
        s.Role.Take(row.id, row.id == Wine ? Math.Max(1, fight.GeneralsOf(captain).Count()) : 1);
        Refused.If(!(row.id == Wine ? fight.Feast(captain) : fight is Siege siege && Work(siege, captain, row, request.location)), Codes.NotAvailable);
        held.param = $"{now}"; // whoever comes back to a battle reads there how long he still has to wait
        s.Role.Push(new Release_PushResourceMessageVo { resource = s.Role.Changes() }); // at the answer the client counts what is left
        s.Reply(new Release_PlayerFightItemRespMessageVo());
        Get<Battles>().Tell(fight, new Release_UseItemMessageVo { msg = $"{s.Role.Name}使用了{row.nameChinese}" });
    }

    bool Work(Siege siege, Captain captain, Release_ItemConfigVo row, int location)
    {
        bool Own(Fighter f) => f.Owner == captain.Role.Id;
        bool Engine(Fighter f) => Own(f) && f.Row.eArmyType == EArmyType.che;
        bool Foe(Fighter f) => f.Side != captain.Side;
        var post = siege.Points(captain.Side)[captain.Location];
        switch (row.id)
        {
            case Charge or Assault:
                siege.Affect(row.id == Charge ? Own : Engine, row.id == Charge ? Hurried : Stormed);
                Get<Spoils>().Teach(siege, captain.Role, [.. siege.GeneralsOf(captain).Where(Engine)]); // clients take it for their own tactic
                return true;
            case Rumours: siege.SpreadRumours(captain.Side == EGroupCamp.attack ? EGroupCamp.def : EGroupCamp.attack); return true;
            case Fire: siege.BurnOil(); return true;
            case Volunteers: return siege.Muster(captain.Side, siege.Place.Reinforcements, -1, post, 6, caller: captain.Role.Id) > 0;
            case Tower: return Build(siege, captain, location);
            case >= 1100202 and <= 1100204:
                Refused.If(siege.CountOf(GuardKind, captain.Side) >= siege.Place.Town?.defstrongguardLimit, Codes.Full);
                return captain.Side == EGroupCamp.def && siege.Place.Town != null && siege.Call(captain, Elite(siege, row.id % 10), post, -1);
        }
        var at = siege.Thickest(captain);
        Refused.If(at == PosPoint.Zero, Codes.NobodyThere);
        siege.Affect(f => Foe(f) && PosPointUtil.Distance(f.At, at) <= 4, row.subType switch { 1 => Stoned, 2 => Burning, _ => Showered });
        return siege.Strike(at, 4, GameUtil.IntParse(row.param1), captain);
    }

    bool Build(Siege siege, Captain captain, int location)
    {
        var places = siege.Place.Town?.speTowersPointList ?? [];
        Refused.If(siege.HasTowerAt(location), Codes.PlaceTaken);
        var fits = captain.Side == EGroupCamp.attack && location >= 0 && location < places.Count;
        return fits && siege.Call(captain, Elite(siege, 1), places[location], location);
    }

    static Release_MonsterConfigVo Elite(Siege siege, int kind) => siege.Elite(kind) ?? throw new Refused(Codes.NotFound);
}
