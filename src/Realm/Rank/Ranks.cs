using Game.Arena;
using Game.Rank;
using Realm.General;

namespace Realm.Rank;

/// <summary>A feature that keeps boards of its own.</summary>
public interface IKeepBoards
{
    /// <summary>The rows from the first on, null for a board of somebody else. Their places are filled in.</summary>
    IEnumerable<Release_RankMessageVo>? Rows(RankTagType type, int activity);
    /// <summary>What the role has for such a board, also when that is too little for a place.</summary>
    int PointsOf(Role role, RankTagType type) => 0;
    /// <summary>The order is that of the moment, instead of standing for a minute.</summary>
    bool Moves => false;
}

/// <summary>The leaderboards. Everybody has a place on those of the lords, invented people included.</summary>
public sealed class Ranks : Feature, IKeepBoards
{
    const int MostRows = 20;
    static readonly TimeSpan s_standing = TimeSpan.FromMinutes(1);

    readonly Dictionary<(int Type, int Activity), (DateTime Made, List<Release_RankMessageVo> Rows)> _standing = [];

    (IKeepBoards Keeper, List<Release_RankMessageVo> Rows) Board(int type, int activity)
    {
        foreach (var keeper in Realm.Features.OfType<IKeepBoards>())
        {
            if (!keeper.Moves && _standing.TryGetValue((type, activity), out var board) && Now - board.Made < s_standing) return (keeper, board.Rows);
            if (keeper.Rows((RankTagType)type, activity)?.ToList() is not { } rows) continue;
            for (var i = 0; i < rows.Count; i++) rows[i].rank = i;
            if (!keeper.Moves) _standing[(type, activity)] = (Now, rows);
            return (keeper, rows);
        }
        throw new Refused(Codes.NotAvailable);
    }

    [Request(318001)]
    void Describe(Session s, Release_GetRankMetaReqSendVo request)
    {
        var (keeper, rows) = Board(request.type, request.activityId);
        s.Reply(new Release_GetRankMetaRespMessageVo
        {
            type = request.type, rankSize = rows.Count, myRank = rows.FindIndex(row => row.roleid == s.Role.Id),
            cityWarPoint = keeper.PointsOf(s.Role, (RankTagType)request.type),
        });
    }

    [Request(318003)]
    void List(Session s, Release_GetRankReqSendVo request)
    {
        Refused.If(request.start < 0 || request.end - request.start is < 0 or > MostRows, Codes.BadRequest);
        var shown = Board(request.type, request.activityId).Rows.Skip(request.start).Take(request.end - request.start + 1).ToList();
        foreach (var row in shown) row.name = Realm.Find(row.roleid)?.Name ?? row.name; // the order stands, a new name doesn't wait for it
        s.Reply(new Release_GetRankRespMessageVo { type = request.type, ranklist = shown });
    }

    // ---- the lords' own

    public IEnumerable<Release_RankMessageVo>? Rows(RankTagType type, int activity)
    {
        var lords = Realm.Roles.Where(static role => role.Camp != 0);
        return type switch
        {
            RankTagType.MyRankType => lords.OrderByDescending(static role => (role.Level, role.Record.exp)).Select(Row),
            RankTagType.MyMilitalyType => lords.Select(Strength).OrderByDescending(static row => row.fp),
            RankTagType.GeneralMilitalyType => lords.Select(BestGeneral).OrderByDescending(static row => row.leaderfp),
            RankTagType.UnifyStateType => lords.Select(Progress).OrderByDescending(static row => (row.maintaskid, row.level)),
            _ => null,
        };
    }

    /// <summary>A role as every board shows it.</summary>
    public static Release_RankMessageVo Row(Role role) => new()
    {
        roleid = role.Id, name = role.Name, level = role.Level, camp = role.Camp,
        viplevel = role.Record.vipLevel, offece = role.Record.officialPosition,
    };

    static Release_RankMessageVo Strength(Role role)
    {
        var row = Row(role);
        row.fp = Generals.TeamPower(role);
        return row;
    }

    static Release_RankMessageVo BestGeneral(Role role)
    {
        var row = Row(role);
        var best = role.State<Army>().Officers.Where(static officer => officer.Serves).Select(officer => officer.Detail(role))
            .MaxBy(static general => general.fightPoint);
        (row.leaderid, row.leaderfp) = (best?.leaderId ?? 0, best?.fightPoint ?? 0);
        return row;
    }

    int StageFor(int level)
    {
        var stages = Realm.Tables.GetList<Release_InstanceMainTaskConfigVo>() ?? [];
        return stages.Where(stage => stage.openlevel <= level).Select(static stage => stage.id).DefaultIfEmpty().Max();
    }

    /// <summary>Invented people have got as far with the challenges as their level lets them.</summary>
    public int StageOf(Role role) => role.Invented ? StageFor(role.Level) : role.Record.lastUnlockMainTaskId;

    Release_RankMessageVo Progress(Role role)
    {
        var row = Row(role);
        row.maintaskid = StageOf(role);
        return row;
    }
}
