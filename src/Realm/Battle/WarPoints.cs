using Game.Fight;
using Game.Rank;
using Game.World;

namespace Realm.Battle;

/// <summary>Who does most in the country war's battles of a day, and the cheers of those who wait for a place in them.</summary>
public sealed class WarPoints : Feature
{
    const string Points = "war points";
    const int PerEnemy = 8009, LeastForRank = 8007, CheerRest = 8006;

    readonly Dictionary<Role, DateTime> _cheered = [];

    int Setting(int row) => (int)Realm.Constants.GetCurConfigValue(row);

    /// <summary>Before his captain's deeds are paid for.</summary>
    public void Score(Captain captain)
    {
        var felled = captain.Kills - captain.KillsPaid;
        if (felled > 0) captain.Role.Today[Points] = PointsOf(captain.Role) + felled * Setting(PerEnemy);
    }

    static int PointsOf(Role role) => role.Today.GetValueOrDefault(Points);

    List<Role> Ranked => [.. Realm.Roles.Where(r => PointsOf(r) >= Math.Max(1, Setting(LeastForRank))).OrderByDescending(PointsOf).ThenBy(r => r.Id)];

    [Request(318001)]
    void Rank(Session s, Release_GetRankMetaReqSendVo request)
    {
        Refused.If(request.type != (int)RankTagType.CountryWarDayPointType, Codes.NotAvailable);
        var ranked = Ranked;
        s.Reply(new Release_GetRankMetaRespMessageVo { type = request.type, rankSize = ranked.Count, myRank = ranked.IndexOf(s.Role), cityWarPoint = PointsOf(s.Role) });
    }

    [Request(318003)]
    void List(Session s, Release_GetRankReqSendVo request)
    {
        Refused.If(request.type != (int)RankTagType.CountryWarDayPointType, Codes.NotAvailable);
        Refused.If(request.start < 0 || request.end - request.start is < 0 or > 20, Codes.BadRequest);
        s.Reply(new Release_GetRankRespMessageVo
        {
            type = request.type,
            ranklist = [.. Ranked.Select((role, rank) => new Release_RankMessageVo { rank = rank, name = role.Name, level = role.Level, camp = role.Camp, roleid = role.Id, contrywarDayIntegral = PointsOf(role) })
                .Skip(request.start).Take(request.end - request.start + 1)],
        });
    }

    /// <summary>Lifts a side's spirits by a little, now in attack, now in defence, and sometimes not at all.</summary>
    [Request(301035)]
    void Cheer(Session s, Release_CheerReqSendVo request)
    {
        var role = s.Role;
        if (Get<Battles>().Find(request.sceneid) is not DecisiveBattle fight) throw new Refused(Codes.NotAvailable);
        Refused.If(role.Camp != fight.Place.Attacker && role.Camp != fight.Place.Defender, Codes.NotAvailable);
        Refused.If(_cheered.TryGetValue(role, out var last) && Now - last < TimeSpan.FromSeconds(Setting(CheerRest) - 1), Codes.NotAvailable);
        _cheered[role] = Now;
        var side = role.Camp == fight.Place.Attacker ? EGroupCamp.attack : EGroupCamp.def;
        var kind = Realm.Random.Next(5) switch { 0 => 0, 1 or 2 => 1, _ => 2 };
        s.Reply(new Release_CheerRespMessageVo { sceneid = fight.Id, cdlefttime = Setting(CheerRest), addtiontype = kind, addtion = kind == 0 ? 0 : fight.Cheer(side, kind) });
        Get<Battles>().Tell(fight.Id, fight.Describe());
    }
}
