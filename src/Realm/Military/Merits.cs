using Game.Activity;
using Game.Building;
using Game.Item;
using Game.Login;
using Game.Military;
using Realm.Activity;
using Realm.Building;
using Realm.Item;

namespace Realm.Military;

/// <summary>Merit fills a bar; a full one rewards the troops with silver and brings the next level.</summary>
public sealed class Merits : Feature, IKeeper
{
    public const int Exploit = 1000007;
    const int Markets = 4, HalfAnHour = 1800, SharePerTeam = 10, Great = 2, RoyalSilver = 6;

    public sealed class Bounty
    {
        public bool Ready, IsGreat;
        public List<int> Sources = [], Silver = [];
    }

    public (int First, int Last) Section => (Exploit, Exploit);

    internal static Release_MeritMessageVo Merit(Role role) => role.State<Release_MeritMessageVo>();

    public long Count(Role role, int id) => Merit(role).levelMerirt;

    Release_MilitaryConfigVo? Level(Role role) => Realm.Tables.Get<Release_MilitaryConfigVo>(Merit(role).meritLevel);

    /// <summary>Whole points, and enough for a need that ends in a fraction.</summary>
    int Capacity(Role role, int level) =>
        (int)MathF.Ceiling((Level(role)?.number ?? 0) * (Realm.Tables.Get<Release_PlayersLevelConfigVo>(level)?.military ?? 0));

    public long Give(Role role, int id, long count) =>
        Add(role, id, Math.Clamp(Capacity(role, role.Level) - Merit(role).levelMerirt, 0, count));

    /// <summary>What he has earned beyond a full bar begins the next ones.</summary>
    public long Add(Role role, int id, long count)
    {
        var merit = Merit(role);
        merit.levelMerirt += (int)count;
        merit.todayMerit += (int)count;
        merit.totalMerit += (int)count;
        if (count > 0) Tell(role);
        return count;
    }

    internal void NeedRoom(Role role) =>
        Refused.If(Capacity(role, role.Level) is > 0 and var full && Merit(role).levelMerirt >= Release_MilitaryExploitsData.MostBars * full, Codes.MeritFull);

    public void Take(Role role, int id, long count)
    {
        Merit(role).levelMerirt -= (int)count;
        Tell(role);
    }

    static void Tell(Role role) => role.Push(new Release_PushMeritDataMessageVo { merit = Merit(role) });

    /// <summary>What a fight is worth at the role's merit level.</summary>
    internal float OfBattle(Role role, int felled, int wall) => felled * (Level(role)?.kill ?? 1) + wall / 100f * (Level(role)?.wall ?? 1);

    public override void Created(Role role)
    {
        Merit(role).roleid = role.Id;
        Merit(role).meritLevel = 1;
        Merit(role).canClaimCredit = true;
    }

    public override void NewDay(Role role)
    {
        var merit = Merit(role);
        merit.todayMerit = merit.todayGold = 0;
        merit.canClaimCredit = true;
        Tell(role);
    }

    /// <summary>A bar that was full stays full.</summary>
    public override void Rose(Role role, int from)
    {
        var merit = Merit(role);
        if (merit.levelMerirt >= Capacity(role, from)) merit.levelMerirt = Math.Max(merit.levelMerirt, Capacity(role, role.Level));
        Tell(role);
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.merit = Merit(role);

    // ---- the daily credit and the troops' reward --------------------------------------------------------------

    [Request(309021)]
    void Credit(Session s, Release_ClaimCreditReqSendVo request)
    {
        Refused.If(!Merit(s.Role).canClaimCredit, Codes.Claimed);
        NeedRoom(s.Role);
        Merit(s.Role).canClaimCredit = false;
        var luck = Get<Buildings>().Learnt(s.Role, Buildings.DailyMerit)?.value2.Split('|') is [var least, var most]
            ? float.Lerp(GameUtil.FloatParse(least), GameUtil.FloatParse(most), (float)Realm.Roll()) : 1;
        var rewards = s.Role.Reward([(Exploit, (int)(Capacity(s.Role, s.Role.Level) / 2 * luck))]);
        s.Reply(new Release_ClaimCreditRespMessageVo { rewards = rewards, resource = s.Role.Changes(), merit = Merit(s.Role) });
    }

    void NeedFull(Role role) => Refused.If(Capacity(role, role.Level) is var full && (full == 0 || Merit(role).levelMerirt < full), Codes.NotReached);

    [Request(309015)]
    void Preview(Session s, Release_MeritInfoSendVo request)
    {
        NeedFull(s.Role);
        var bounty = Fix(s.Role);
        s.Reply(new Release_MeritInfoMessageVo
        {
            items = [.. Awards(s.Role, bounty).Select(static award => new Release_ShowItemMessageVo { itemId = award.Id, itemNum = award.Count })],
            coinAdds = [.. bounty.Sources.Zip(bounty.Silver, static (source, silver) => new Release_CoinAddMessageVo { type = source, num = silver })],
            critNum = bounty.IsGreat ? Great : 0,
        });
    }

    /// <summary>What was shown once is what is paid.</summary>
    Bounty Fix(Role role)
    {
        var bounty = role.State<Bounty>();
        if (bounty.Ready) return bounty;
        bounty.Ready = true;
        (bounty.Sources, bounty.Silver) = ([], []);
        var ofLevel = Cells.Amounts(Level(role)?.reward ?? "").Where(static award => award.id == Resources.Silver);
        Add(Release_CoinAddMessageVo.OfLevel, ofLevel.Sum(static award => award.count));
        foreach (var market in role.State<City>().Buildings.Where(static b => b.buildingid <= Markets && b.level > 0 && b.productSpeed > 0))
            Add(market.buildingid, (int)(HalfAnHour / market.productSpeed));
        Add(Release_CoinAddMessageVo.OfTrade, bounty.Silver.Sum() * Get<World.Trades>().Teams(role) / SharePerTeam);
        var (city, hall) = (Get<Buildings>(), EBuildingType.banquet);
        var bonus = city.Standing<Release_BuildingBanquetConfigVo>(role, hall)?.reward_bonus ?? 0;
        Add((int)hall, bounty.Silver.Sum() / 100 * bonus + (int)city.Granted(role, hall, RoyalSilver));
        return bounty;

        void Add(int source, int silver)
        {
            if (silver <= 0) return;
            bounty.Sources.Add(source);
            bounty.Silver.Add(silver);
        }
    }

    List<(int Id, int Count)> Awards(Role role, Bounty bounty) =>
    [
        (Resources.Silver, bounty.Silver.Sum() * (bounty.IsGreat ? Great : 1)),
        .. Cells.Amounts(Level(role)?.reward ?? "").Where(static award => award.id != Resources.Silver),
    ];

    [Request(309003)]
    void RewardTroops(Session s, Release_MeritRewardSendVo request)
    {
        var (role, merit) = (s.Role, Merit(s.Role));
        NeedFull(role);
        merit.levelMerirt -= Capacity(role, role.Level);
        var bounty = Fix(role);
        var items = role.Reward(Awards(role, bounty)
            .Select(award => (award.Id, (int)(award.Count * Get<Doubles>().For(ActivityType.MilitaryExploitsDouble, award.Id, merit.meritLevel)))));
        if (Realm.Tables.Get<Release_MilitaryConfigVo>(merit.meritLevel + 1) != null) merit.meritLevel++;
        (bounty.Ready, bounty.IsGreat) = (false, Get<Buildings>().Engrave(role));
        role.Did(Deed.TroopsRewarded);
        s.Reply(new Release_MeritRewardMessageVo { items = items, resource = role.Changes() });
        Tell(role);
    }

    [Operator("merit full", "fills the bar of merit")]
    void Fill(Role role) => Give(role, Exploit, int.MaxValue);
}
