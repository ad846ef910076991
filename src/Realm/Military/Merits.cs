using Game.Login;
using Game.Military;

namespace Realm.Military;

/// <summary>Exploits: merit that is gathered towards the next level, as much as one level holds.</summary>
public sealed class Merits : Feature, IKeeper
{
    const int Exploit = 1000007;

    public (int First, int Last) Section => (Exploit, Exploit);

    static Release_MeritMessageVo Merit(Role role) => role.State<Release_MeritMessageVo>();

    public long Count(Role role, int id) => Merit(role).levelMerirt;

    long Capacity(Role role) => (long)((Realm.Tables.Get<Release_MilitaryConfigVo>(Merit(role).meritLevel)?.number ?? 0)
        * (Realm.Tables.Get<Release_PlayersLevelConfigVo>(role.Level)?.military ?? 0));

    public long Give(Role role, int id, long count)
    {
        var fits = (int)Math.Clamp(Capacity(role) - Merit(role).levelMerirt, 0, count);
        Merit(role).levelMerirt += fits;
        Merit(role).todayMerit += fits;
        Merit(role).totalMerit += fits;
        return fits;
    }

    public void Take(Role role, int id, long count) => Merit(role).levelMerirt -= (int)count;

    public override void Created(Role role)
    {
        Merit(role).roleid = role.Id;
        Merit(role).meritLevel = 1;
    }

    public override void NewDay(Role role) => Merit(role).todayMerit = Merit(role).todayGold = 0;

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.merit = Merit(role);
}
