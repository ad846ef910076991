using Game.BattleFlag;
using Game.Fight;
using Game.Item;
using Realm.Item;

namespace Realm.Battle;

/// <summary>Experience and merit for every enemy felled, and the flags that make more of them.</summary>
public sealed class Spoils : Feature
{
    const int Merit = 1000007, MeritFlag = 1030301, ExperienceFlag = 1030302, PerEnemy = 5, FlagShare = 2;

    public void Pay(Siege siege, Captain captain)
    {
        var felled = captain.Kills - captain.KillsPaid;
        captain.KillsPaid = captain.Kills;
        if (captain.Role.Invented) return;
        if (felled > 0)
        {
            var experience = (int)(felled * PerEnemy * Realm.Constants.GetCurConfigValue(305 + Math.Clamp(siege.Place.Star, 0, 2)));
            captain.Role.Give(Resources.Experience, experience + Gather(captain.ExperienceFlag, experience));
            captain.Role.Give(Merit, felled + Gather(captain.MeritFlag, felled));
        }
        var over = (captain.ExperienceFlag?.Until <= Now, captain.MeritFlag?.Until <= Now);
        if (felled > 0 || over is (true, _) or (_, true)) Tell(siege, captain);
        if (over.Item1) captain.ExperienceFlag = null;
        if (over.Item2) captain.MeritFlag = null;
    }

    /// <summary>What a flag adds.</summary>
    int Gather(Banner? flag, int amount)
    {
        if (flag == null || flag.Until <= Now) return 0;
        var more = Math.Max(1, amount / FlagShare);
        flag.Gathered += more;
        return more;
    }

    // ---- flags

    Release_ExpFlagMessageVo? Experience(Engagement fight, Captain captain) => captain.ExperienceFlag is not { } flag ? null : new()
    {
        sceneid = fight.Id, roleid = captain.Role.Id, createTime = flag.Planted, endTime = flag.Until, exp = flag.Gathered, operate = flag.Until <= Now ? 1 : 0,
    };

    Release_MilitiaryFlagMessageVo? Service(Engagement fight, Captain captain) => captain.MeritFlag is not { } flag ? null : new()
    {
        sceneid = fight.Id, roleid = captain.Role.Id, createTime = flag.Planted, endTime = flag.Until, militiary = flag.Gathered, operate = flag.Until <= Now ? 1 : 0,
    };

    public void Tell(Engagement fight, Captain captain)
    {
        if (Experience(fight, captain) is { } experience) captain.Role.Push(experience);
        if (Service(fight, captain) is { } merit) captain.Role.Push(merit);
    }

    [Request(326001)]
    void PlantForExperience(Session s, Release_UseExpFlagReqSendVo request)
    {
        var (fight, captain) = Get<Battles>().Fighting(s.Role);
        Refused.If(fight.Id != request.sceneid || captain.ExperienceFlag != null, Codes.NotAvailable);
        captain.ExperienceFlag = Plant(s.Role, ExperienceFlag);
        s.Reply(new Release_UseExpFlagRespMessageVo { flag = Experience(fight, captain), resource = s.Role.Changes() });
    }

    [Request(326003)]
    void PlantForMerit(Session s, Release_UseMilitaryFlagReqSendVo request)
    {
        var (fight, captain) = Get<Battles>().Fighting(s.Role);
        Refused.If(fight.Id != request.sceneid || captain.MeritFlag != null, Codes.NotAvailable);
        captain.MeritFlag = Plant(s.Role, MeritFlag);
        s.Reply(new Release_UseMilitaryFlagRespMessageVo { flag = Service(fight, captain), resource = s.Role.Changes() });
    }

    /// <summary>Who has no flag buys one. Each of a day costs more than the last; the client reads how many there were from the item.</summary>
    Banner Plant(Role role, int item)
    {
        var row = Realm.Tables.Get<Release_ItemConfigVo>(item) ?? throw new Refused(Codes.NotFound);
        if (role.Count(item) > 0) role.Take(item, 1);
        else
        {
            var price = Cells.AllInts(row.param3);
            var key = $"flag {item}";
            var bought = role.Today.GetValueOrDefault(key);
            role.Take(Resources.Gold, price[0] + bought * price[1]);
            role.Today[key] = bought + 1;
            Items.Open(role, item).param = $"{new DateTimeOffset(Now).ToUnixTimeMilliseconds()};{bought + 1}";
        }
        return new(Now, Now.AddSeconds(int.Parse(row.param1)));
    }
}
