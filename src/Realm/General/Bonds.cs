using Game.General;

namespace Realm.General;

/// <summary>
/// What generals are worth to each other. Whoever served once counts for a bond; while some of them serve other lords it brings less.
/// </summary>
public sealed class Bonds : Feature
{
    const int Attack = 1, Defence = 2, Troops = 3; // rows of the table "att"

    static IEnumerable<Release_FetterConfigVo> Rows(Role role) => role.Realm.Tables.GetList<Release_FetterConfigVo>() ?? [];

    /// <summary>The shares of his own stats that his bonds add to a general's attack, defence and troops.</summary>
    public static (float Attack, float Defence, float Troops) Of(Role role, int general)
    {
        var (attack, defence, troops) = (0f, 0f, 0f);
        if (role.Level < role.Realm.Constants.FetterOpenPlayerLevel) return default;
        var officers = role.State<Army>().Officers;
        foreach (var bond in Rows(role).Where(row => row.leaderArr.Contains(general)).GroupBy(row => row.pre_type_id))
        {
            var reached = bond.OrderBy(row => row.level).FirstOrDefault(row => officers.Count(o => row.leaderArr.Contains(o.Type)) >= row.level_parameter);
            if (reached == null) continue;
            foreach (var (att, share) in Shares(IsWhole(officers, reached) ? reached.att : reached.att_rob))
                _ = att switch { Attack => attack += share, Defence => defence += share, Troops => troops += share, _ => 0 };
        }
        return (attack, defence, troops);
    }

    static IEnumerable<(int Att, float Share)> Shares(string cell) =>
        cell.Split(';').Select(part => part.Split('|')).Where(part => part.Length == 2)
            .Select(part => (GameUtil.IntParse(part[0]), GameUtil.FloatParse(part[1])));

    static bool IsWhole(List<Officer> officers, Release_FetterConfigVo row) =>
        officers.Count(o => o.Serves && row.leaderArr.Contains(o.Type)) >= row.level_parameter;

    /// <summary>Somebody came, left or came back: those who are bound to him are worth more or less now.</summary>
    public static void Changed(Role role, int general)
    {
        if (role.Level < role.Realm.Constants.FetterOpenPlayerLevel) return;
        var friends = Rows(role).Where(row => row.leaderArr.Contains(general)).SelectMany(row => row.leaderArr).ToHashSet();
        foreach (var officer in role.State<Army>().Officers.Where(o => o.Serves && o.Type != general && friends.Contains(o.Type))) Generals.Tell(role, officer);
    }

    /// <summary>Tells of the bonds that a newcomer completes.</summary>
    public static void Tell(Role role, int newcomer)
    {
        var officers = role.State<Army>().Officers;
        foreach (var bond in Rows(role))
            if (bond.leaderArr.Contains(newcomer) && officers.Count(o => bond.leaderArr.Contains(o.Type)) == bond.level_parameter)
                role.Push(new Release_GeneralFetterNotifyMsgVo { preId = bond.id, rob = !IsWhole(officers, bond) });
    }

    public override void Rose(Role role, int from)
    {
        var opens = Realm.Constants.FetterOpenPlayerLevel;
        if (from >= opens || role.Level < opens) return;
        foreach (var officer in role.State<Army>().Officers.Where(o => o.Serves)) Generals.Tell(role, officer);
    }
}
