using Game.AlienInvasion;
using Game.LimitPlay;
using Game.Login;

namespace Realm.Battle;

/// <summary>What players earn from an invasion: for the aliens they felled, and for being among the foremost who held a town.</summary>
public sealed class InvasionAwards : Feature
{
    const int Play = 3, ForFelled = 1;

    /// <summary>A player's part in the invasion that came at a time.</summary>
    public sealed class Honours
    {
        public DateTime Since;
        public int Felled, Place;
        public List<int> Claimed = [];
    }

    sealed record Over(DateTime Since);

    DateTime Opened => Get<Invasions>().Opened;
    List<Release_CountrydefenserewardConfigVo> Rows => Realm.Tables.GetList<Release_CountrydefenserewardConfigVo>() ?? [];

    Honours Of(Role role)
    {
        var honours = role.State<Honours>();
        if (honours.Since != Opened) (honours.Since, honours.Felled, honours.Place, honours.Claimed) = (Opened, 0, 0, []);
        return honours;
    }

    /// <summary>An award for a place among the foremost names the last place in its details.</summary>
    static Release_AlienInvasionDefenseAwardMessageVo Describe(Release_CountrydefenserewardConfigVo row, Honours honours) => new()
    {
        id = row.id, state = honours.Claimed.Contains(row.id),
        progress = row.type == ForFelled ? Math.Min(honours.Felled, row.number)
            : honours.Place > 0 && honours.Place <= GameUtil.IntParse(row.details) ? row.number : 0,
    };

    void Tell(Role role, Func<Release_CountrydefenserewardConfigVo, bool> which)
    {
        foreach (var row in Rows.Where(which)) role.Push(new Release_PushDefAwardDataMessageVo { defenseAwardMessageVo = Describe(row, Of(role)) });
    }

    DateTime End => Opened.AddMinutes(Realm.Tables.Get<Release_LimitPlayConfigVo>(Play)?.continuetime ?? 0);

    /// <summary>New aliens, new awards.</summary>
    public void Begin()
    {
        Realm.At(End, new Over(Opened));
        foreach (var row in Rows) Realm.PushAll(new Release_PushDefAwardDataMessageVo { defenseAwardMessageVo = Describe(row, new()) });
    }

    /// <summary>What nobody has claimed by then comes by itself, also to those who have left long ago.</summary>
    [Timer]
    void PayRest(Over over)
    {
        foreach (var role in Realm.Roles.Where(r => !r.Invented && r.State<Honours>().Since == over.Since).ToList())
        {
            var honours = role.State<Honours>();
            var earned = Rows.Where(row => Describe(row, honours) is { state: false } award && award.progress >= row.number).ToList();
            honours.Claimed.AddRange(earned.Select(static row => row.id));
            if (earned.Count > 0) role.Award("抗击异族", earned.SelectMany(static row => row.awards).Select(static a => (a.Key, a.Value)));
            foreach (var row in earned) role.Push(new Release_PushDefAwardDataMessageVo { defenseAwardMessageVo = Describe(row, honours) });
        }
    }

    public void Fell(Role role, int aliens)
    {
        Of(role).Felled += aliens;
        Tell(role, static row => row.type == ForFelled);
    }

    /// <summary>The town was held.</summary>
    public void Rank(Engagement fight)
    {
        var place = 0;
        foreach (var captain in fight.Captains.Where(static c => c.Kills > 0).OrderByDescending(static c => c.Kills))
        {
            place++;
            if (captain.Role.Invented) continue;
            var honours = Of(captain.Role);
            honours.Place = honours.Place == 0 ? place : Math.Min(honours.Place, place);
            Tell(captain.Role, static row => row.type != ForFelled);
        }
    }

    [Request(334001)]
    void Claim(Session s, Release_RecieveAwardSendVo request)
    {
        var row = RowOf<Release_CountrydefenserewardConfigVo>(request.id);
        var honours = Of(s.Role);
        Refused.If(Now >= End, Codes.Over);
        var award = Describe(row, honours);
        Refused.If(award.state, Codes.Claimed);
        Refused.If(award.progress < row.number, Codes.NotReached);
        honours.Claimed.Add(row.id);
        s.Reply(new Release_RecieveAwardMessageVo
        {
            defenseAwardMessageVo = Describe(row, honours),
            awards = s.Role.Reward(row.awards.Select(static a => (a.Key, a.Value))),
            resource = s.Role.Changes(),
        });
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.alienIncasionDefAwards = [.. Rows.Select(row => Describe(row, Of(role)))];
}
