using Game.BattleFlag;
using Game.Fight;
using Game.Item;
using Game.Login;
using Realm.Building;
using Realm.Item;
using Realm.World;

namespace Realm.Battle;

/// <summary>Experience and merit for every enemy felled, and the flags that make more of them.</summary>
public sealed class Spoils : Feature
{
    const int MeritFlag = 1030301, ExperienceFlag = 1030302, BlowsAnEnemy = 7, FlagShare = 2, AgainstRebels = 2, Own = 1, OfHelpers = 3, AttackersWall = 4, DefendersWall = 5;
    /// <summary>Attackers come in crowds to who waits behind a wall, so each of them teaches him less.</summary>
    const float BehindWall = 0.5f;

    public void Pay(Siege siege, Captain captain)
    {
        var (felled, broken) = (captain.Kills - captain.KillsPaid, captain.WallDamage - captain.WallDamageTold);
        (captain.KillsPaid, captain.WallDamageTold) = (captain.Kills, captain.WallDamage);
        if (captain.Role.Invented) return;
        if (Get<Towns>().Forts.ContainsKey(siege.Id)) Report(siege, captain, felled, broken);
        List<Release_ShowItemMessageVo> gains = [];
        // Once the field is cleared, the wall teaches those who strike it.
        var (lessons, blows) = Math.DivRem(captain.WallBlows, BlowsAnEnemy);
        captain.WallBlows = blows;
        lessons += felled;
        if (lessons > 0 && Realm.Tables.Get<Release_PlayersLevelConfigVo>(captain.Role.Level + 1) != null)
        {
            var learns = captain.Role.Record.expTotalRate / 100f * (1 + captain.Role.Record.WorldLevelBonus / 100f)
                * (1 + Get<Buildings>().Bonus(captain.Role, Buildings.SiegeExperience));
            var each = Realm.Tables.Get<Release_PlayersLevelConfigVo>(captain.Role.Level)?.exp_people ?? 0;
            var place = captain.Side == EGroupCamp.def ? BehindWall : 1;
            var experience = (int)(lessons * each * place * RateOf(siege) * learns);
            Gain(Resources.Experience, experience + Gather(siege.ExperienceFlag, experience));
        }
        captain.MeritOwed += Get<Military.Merits>().OfBattle(captain.Role, felled, broken) * (siege.Place.Revolts ? AgainstRebels : 1);
        if ((int)captain.MeritOwed is > 0 and var merit)
        {
            captain.MeritOwed -= merit;
            Gain(Release_Const.ITEM_EXPLOIT, merit + Gather(siege.MeritFlags.GetValueOrDefault(captain.Role), merit));
        }
        var damage = new Release_ShowItemMessageVo { itemId = Release_Const.ITEM_WALL_HP, itemNum = broken };
        if (broken > 0 && siege is DecisiveBattle) Show(captain.Role, captain.Side == EGroupCamp.attack ? DefendersWall : AttackersWall, [damage]);
        else if (broken > 0) gains.Add(damage);
        Show(captain.Role, Own, gains);

        List<Release_ShowItemMessageVo> help = [];
        if (captain.HelpersLost > 0) help.Add(new() { itemId = Release_Const.ITEM_YUAN_JUN, itemNum = captain.HelpersLost });
        if (captain.HelpersKills > 0)
        {
            var earned = (int)captain.Role.GiveAll(Release_Const.ITEM_EXPLOIT, captain.HelpersKills);
            captain.Merit += earned;
            help.Add(new() { itemId = Release_Const.ITEM_EXPLOIT, itemNum = earned });
        }
        (captain.HelpersKills, captain.HelpersLost) = (0, 0);
        Show(captain.Role, OfHelpers, help);

        void Gain(int id, int amount)
        {
            if (captain.Role.GiveAll(id, amount) is not (> 0 and var fits)) return;
            gains.Add(new() { itemId = id, itemNum = (int)fits });
            if (id == Release_Const.ITEM_EXPLOIT) captain.Merit += (int)fits;
        }
    }

    /// <summary>Whose client was closed meanwhile is told again what the fight has brought him, as its result will show the sum.</summary>
    public static void Remind(Captain captain)
    {
        List<Release_ShowItemMessageVo> sums = [];
        if (captain.WallDamageTold > 0) sums.Add(new() { itemId = Release_Const.ITEM_WALL_HP, itemNum = captain.WallDamageTold });
        if (captain.Merit > 0) sums.Add(new() { itemId = Release_Const.ITEM_EXPLOIT, itemNum = captain.Merit });
        Show(captain.Role, Own, sums);
        TellEaten(captain, captain.Eaten);
    }

    public static void TellEaten(Captain captain, int grain)
    {
        if (grain > 0) Show(captain.Role, Own, [new() { itemId = Resources.Grain, itemNum = grain }]);
    }

    static void Report(Siege siege, Captain captain, int felled, int broken)
    {
        var (role, attacks) = (captain.Role, captain.Side == EGroupCamp.attack);
        if (captain.HasSent && siege.Joined.Add(role))
        {
            role.Did(attacks ? Deed.SiegeJoined : Deed.DefenceJoined, siege.Id);
            if (siege is DecisiveBattle) role.Did(Deed.CountryWarJoined, siege.Id);
            if (siege is Invasion) role.Did(Deed.InvasionJoined, siege.Id);
        }
        role.Did(attacks ? Deed.DefendersFelled : Deed.AttackersFelled, siege.Id, felled);
        role.Did(Deed.GeneralsFelled, siege.Id, captain.Generals);
        role.Did(Deed.WallDamaged, siege.Id, broken);
        captain.Generals = 0;
    }

    /// <summary>A fight for a town is over: who has joined it and is still there has won.</summary>
    public static void Honour(Siege siege)
    {
        foreach (var role in siege.Captains.Where(c => c.HasSent && c.Side == siege.Winners).Select(static c => c.Role).ToList())
        {
            role.Did(siege.Winners == EGroupCamp.attack ? Deed.SiegeWon : Deed.DefenceHeld, siege.Id);
            if (siege.Winners == EGroupCamp.attack) role.Did(Deed.TownTaken, siege.Id);
        }
    }

    static void Show(Role role, int column, List<Release_ShowItemMessageVo> news)
    {
        if (news.Count > 0) role.Push(new Release_PushShowItemsMessageVo { type = column, showItems = news });
    }

    /// <summary>What the town's size makes of experience.</summary>
    float RateOf(Siege siege) => Realm.Constants.GetCurConfigValue(305 + Math.Clamp(siege.Place.Star, 0, 2));

    /// <summary>Whose arm has a tactic of its own learns from using it. The client reckons the same and shows it over each general.</summary>
    public void Teach(Siege siege, Role role, List<Fighter> able)
    {
        var rate = RateOf(siege) * role.Record.expTotalRate / 100f * Math.Max(1, Get<Buildings>().Bonus(role, Buildings.TacticsExperience));
        foreach (var general in able)
            if (general.Row is Game.General.Release_LeaderConfigVo { eArmyType: not EArmyType.teshu } row)
                role.Give(Resources.Experience, (long)(rate * row.tactic_exp));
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

    /// <summary>Tells what the flags have gathered, and takes down those whose time is over.</summary>
    public void Tend(Engagement fight)
    {
        if (fight.ExperienceFlag is { } shared)
        {
            Get<Battles>().Tell(fight, Experience(fight, shared));
            if (shared.Until <= Now) fight.ExperienceFlag = null;
        }
        foreach (var (role, own) in fight.MeritFlags)
        {
            role.Push(Service(fight, own));
            if (own.Until <= Now) fight.MeritFlags.Remove(role);
        }
    }

    /// <summary>For who comes into the scene.</summary>
    public void Introduce(Role role, Engagement fight)
    {
        if (fight.ExperienceFlag is { } shared) role.Push(Experience(fight, shared));
        if (fight.MeritFlags.TryGetValue(role, out var own)) role.Push(Service(fight, own));
    }

    Release_ExpFlagMessageVo Experience(Engagement fight, Banner flag) => new()
    {
        sceneid = fight.Id, roleid = flag.Planter, createTime = flag.Planted, endTime = flag.Until, exp = flag.Gathered, operate = flag.Until <= Now ? 1 : 0,
    };

    Release_MilitiaryFlagMessageVo Service(Engagement fight, Banner flag) => new()
    {
        sceneid = fight.Id, roleid = flag.Planter, createTime = flag.Planted, endTime = flag.Until, militiary = flag.Gathered,
        operate = flag.Until <= Now ? 1 : 0,
    };

    /// <summary>One for everybody who fights here.</summary>
    [Request(326001)]
    void PlantForExperience(Session s, Release_UseExpFlagReqSendVo request)
    {
        var (fight, _) = Get<Battles>().Fighting(s.Role);
        Refused.If(fight.Id != request.sceneid || fight.ExperienceFlag != null, Codes.NotAvailable);
        var flag = fight.ExperienceFlag = Plant(s.Role, ExperienceFlag);
        s.Reply(new Release_UseExpFlagRespMessageVo { flag = Experience(fight, flag), resource = s.Role.Changes() });
        Get<Battles>().Tell(fight, Experience(fight, flag));
    }

    [Request(326003)]
    void PlantForMerit(Session s, Release_UseMilitaryFlagReqSendVo request)
    {
        var (fight, _) = Get<Battles>().Fighting(s.Role);
        Refused.If(fight.Id != request.sceneid || fight.MeritFlags.ContainsKey(s.Role), Codes.NotAvailable);
        var flag = fight.MeritFlags[s.Role] = Plant(s.Role, MeritFlag);
        s.Reply(new Release_UseMilitaryFlagRespMessageVo { flag = Service(fight, flag), resource = s.Role.Changes() });
    }

    /// <summary>Who has no flag buys one. Each of a day costs more than the last; the client reads how many there were from the item.</summary>
    Banner Plant(Role role, int item)
    {
        var row = RowOf<Release_ItemConfigVo>(item);
        if (role.Count(item) == 0)
        {
            var price = Cells.AllInts(row.param3);
            var offer = new Tariff($"flag {item}", [price[0]], Step: price[1]);
            offer.Buy(role);
            Items.Open(role, item).param = $"{Tallies.Milliseconds(Now.Date)};{offer.Had(role)}";
            role.GiveAll(item, 1);
            role.Did(Deed.ItemBought, item);
        }
        role.Take(item, 1);
        var longer = Get<Buildings>().Bonus(role, item == ExperienceFlag ? Buildings.LongerExperienceFlag : Buildings.LongerMeritFlag);
        return new(role.Id, Now, Now.AddSeconds(int.Parse(row.param1) + longer));
    }
}
