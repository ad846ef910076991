using Game.Bag;
using Game.Item;
using Realm.Battle;
using Realm.Login;

namespace Realm.Bag;

/// <summary>Items that are used up: chests, fragments of seals and the card for a new name.</summary>
public sealed class UsedItems : Feature
{
    /// <summary>What kinds of chests give: one thing by chance, everything in them, the one thing that the player points at.</summary>
    const int Chance = 1, Pack = 2, Choice = 3;

    readonly record struct Prize(int Id, int Count, int Weight);

    [Request(317001)]
    void Open(Session s, Release_OpenTreasureChestsReqSendVo request)
    {
        if (Realm.Tables.Get<Release_ItemConfigVo>(request.id) is not { eItemTopType: ItemTopType.treasureBox } chest) throw new Refused(Codes.BadRequest);
        var inside = Inside(chest);
        var chosen = chest.subType == Choice ? inside.ElementAtOrDefault(request.num) : default;
        var count = chest.subType == Choice ? 1 : request.num;
        Refused.If(chest.subType == Choice && chosen.Id == 0 || count < 1 || count > MostAtOnce, Codes.BadRequest);

        s.Role.Take(chest.id, count);
        var prizes = Enumerable.Range(0, count).SelectMany(_ => chest.subType switch { Chance => [Draw(inside)], Pack => inside, _ => [chosen] });
        s.Reply(new Release_OpenTreasureChestsRespMessageVo
        {
            awards = s.Role.Reward(prizes.Select(static prize => (prize.Id, prize.Count))), resource = s.Role.Changes(),
        });
    }

    int MostAtOnce => (int)Realm.Constants.GetCurConfigValue(107);

    static Prize[] Inside(Release_ItemConfigVo chest) =>
        [.. chest.eParam1.Select((id, i) => new Prize(int.Parse(id), int.Parse(chest.eParam2[i]), int.Parse(chest.eParam3.ElementAtOrDefault(i) ?? "0")))];

    Prize Draw(Prize[] prizes)
    {
        var left = Realm.Random.Next(prizes.Sum(static prize => prize.Weight));
        return prizes.First(prize => (left -= prize.Weight) < 0);
    }

    /// <summary>A fragment's row tells how many make a seal, and which.</summary>
    [Request(317003)]
    void Join(Session s, Release_SynthesisGrainPrintSendVo request)
    {
        var fragment = Realm.Tables.Get<Release_ItemConfigVo>(request.fragmentId);
        if (fragment is not { eItemTopType: ItemTopType.frag_ment }) throw new Refused(Codes.BadRequest);
        Refused.If(request.count < 1, Codes.BadRequest);
        s.Role.Take(fragment.id, (long)request.count * int.Parse(fragment.param1));
        var seal = int.Parse(fragment.param2.Split(';')[0]);
        s.Reply(new Release_SynthesisGrainPrintMessageVo { rewards = s.Role.Reward([(seal, request.count)]), resource = s.Role.Changes() });
    }

    [Request(301037)]
    void Rename(Session s, Release_ReNameReqSendVo request)
    {
        Get<Roles>().CheckName(request.newName);
        s.Role.Take(Release_Const.CHANGE_NAME_CARD, 1);
        s.Role.Record.rolename = request.newName;
        Get<Battles>().Tell(s.Role);
        s.Reply(new Release_ReNameRespMessageVo { role = s.Role.ChangedRecord(), resource = s.Role.Changes() });
    }
}
