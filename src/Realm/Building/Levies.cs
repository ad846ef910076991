using Game.Levy;
using Resources = Realm.Item.Resources;

namespace Realm.Building;

/// <summary>The levy: so often a day, for a token or a price.</summary>
public sealed class Levies : Feature
{
    const int Token = 1030400; // plus the kind

    static string Count(int kind) => "levy" + kind;

    static Release_SacrificMessageVo Record(Role role, Release_TreasureConfigVo row)
    {
        var used = role.Today.GetValueOrDefault(Count(row.id));
        return new() { type = row.id, leftCount = used, consume = row.PriceAfter(used) };
    }

    [Request(313001)]
    void List(Session s, Release_GetSacrificesSendVo request)
    {
        var rows = Realm.Tables.GetList<Release_TreasureConfigVo>() ?? [];
        s.Reply(new Release_GetSacrificesMessageVo { sacrifics = rows.ConvertAll(row => Record(s.Role, row)) });
    }

    [Request(313003)]
    void Raise(Session s, Release_StartSacrificeSendVo request)
    {
        var role = s.Role;
        var row = RowOf<Release_TreasureConfigVo>(request.type);
        var used = role.Today.GetValueOrDefault(Count(row.id));
        Refused.If(role.Level < Math.Max(row.openlevel, Realm.Constants.SacrificeOpenPlayerLevel), Codes.LevelTooLow);
        var stones = (SacrificeItemType)row.id is SacrificeItemType.stone_coin or SacrificeItemType.stone_gold;
        Refused.If(request.count < 1 || request.count > (stones ? 1000 : 1), Codes.BadRequest);
        var token = !stones && role.Count(Token + row.id) > 0; // is good for a levy even when the day's are used up
        Refused.If(!token && row.limit >= 0 && used + request.count > row.limit, Codes.NoneLeft);

        if (stones) role.Take((SacrificeItemType)row.id == SacrificeItemType.stone_coin ? Resources.Silver : Resources.Gold, (long)row.cost * request.count);
        else if (token) role.Take(Token + row.id, 1);
        else role.Take(Resources.Gold, row.PriceAfter(used));

        var luck = !stones && Realm.Chance(row.crtical) ? Multiple(row) : 1;
        var got = row.getnumber * request.count * luck;
        role.GiveAll(row.getitem, got);
        role.Today[Count(row.id)] = row.limit < 0 ? used + request.count : Math.Min(used + request.count, row.limit);
        role.Did(stones ? Deed.StonesLevied : Deed.Levied, row.id, stones ? got : 1);
        var changes = role.Changes();
        s.Reply(new Release_StartSacrificeMessageVo
        {
            sacrific = Record(role, row), role = changes.role, item = changes.items.FirstOrDefault(), Crit = luck, showNum = got,
        });
    }

    /// <summary>One of the multiples, by the weights beside them.</summary>
    int Multiple(Release_TreasureConfigVo row)
    {
        var multiples = Cells.Amounts(row.crticalnumber);
        var roll = Realm.Roll() * multiples.Sum(m => m.count);
        foreach (var (multiple, weight) in multiples) if ((roll -= weight) < 0) return multiple;
        return 1;
    }
}
