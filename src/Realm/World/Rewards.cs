using Game.Activity;
using Game.Item;
using Game.Login;
using Game.Vip;
using Game.World;
using Realm.Activity;

namespace Realm.World;

/// <summary>Shares in sieges. Each waits for a while to be claimed, once.</summary>
public sealed class Rewards : Feature
{
    const int Percent = 401, ForVoters = 704;

    public sealed class Share
    {
        public long Id;
        public int Town, Rank;
        public DateTime Earned;
        public List<int> Rows = [];
    }

    sealed class Shares
    {
        public long Last;
        public List<Share> Waiting = [];
    }

    Towns Towns => Get<Towns>();

    List<Share> Of(Role role)
    {
        var waiting = role.State<Shares>().Waiting;
        waiting.RemoveAll(share => Now >= share.Earned.AddMinutes(Realm.Constants.GetCurConfigValue(1401)));
        return waiting;
    }

    /// <summary>
    /// Gives a role his share: his rank, and the rows of "atk_wall" that he earned. Who has also voted for the siege finds all in one, whichever
    /// comes first.
    /// </summary>
    public void Earn(Role role, int town, int rank, params IEnumerable<int> rows)
    {
        if (role.Invented) return;
        var shares = role.State<Shares>();
        var earned = rows.Where(row => Realm.Tables.Get<Release_AtkWallConfigVo>(row) != null).ToList();
        var other = Of(role).Find(waiting => waiting.Town == town && (waiting.Rows is [ForVoters] || earned is [ForVoters]));
        var share = new Share
        {
            Id = other?.Id ?? ++shares.Last, Town = town, Rank = Math.Max(rank, other?.Rank ?? 0), Earned = Now, Rows = [.. earned, .. other?.Rows ?? []],
        };
        if (other != null) shares.Waiting.Remove(other);
        else if (Get<Guide.Aides>().Keep(role, share)) return;
        shares.Waiting.Add(share);
        role.Push(new Release_AtkCityAwardInfoNotifyMessageVo { info = Notice(share) });
    }

    /// <summary>Those who called for a town's conquest are rewarded, too.</summary>
    public void ShareConquest(Fort fort)
    {
        foreach (var id in fort.Wanted) if (Realm.Find(id) is { } role) Earn(role, fort.Record.cityid, 0, ForVoters);
        fort.Wanted.Clear();
    }

    static Release_AtkCityAwardInfoMessageVo Notice(Share share) => new() { id = share.Id, cityId = share.Town, createTime = share.Earned };

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.awardInfos = [.. Of(role).Select(Notice)];

    Share Find(Role role, long id) => Of(role).Find(share => share.Id == id) ?? throw new Refused(Codes.Over);

    [Request(307017)]
    void GetContent(Session s, Release_GetAtkCityAwardContentReqSendVo request)
    {
        var share = Find(s.Role, request.awardId);
        s.Reply(new Release_GetAtkCityAwardContentRespMessageVo { id = share.Id, cityId = share.Town, rank = share.Rank, csvIds = [.. share.Rows] });
    }

    [Request(307019)]
    void Claim(Session s, Release_ReceiveAtkCityAwardReqSendVo request)
    {
        if (request.awardId == Guide.Tutorial.Scene)
        {
            var items = Get<Guide.Tutorial>().ClaimShare(s.Role);
            s.Reply(new Release_ReceiveAtkCityAwardRespMessageVo { items = items, resource = s.Role.Changes(), rewardId = request.awardId });
            return;
        }
        var share = Find(s.Role, request.awardId);
        Of(s.Role).Remove(share);
        s.Reply(new Release_ReceiveAtkCityAwardRespMessageVo
        {
            items = Pay(s.Role, share.Rows), resource = s.Role.Changes(), cityId = share.Town, rewardId = share.Id,
        });
    }

    /// <summary>Gives what stands in rows of "atk_wall".</summary>
    public List<Release_ShowItemMessageVo> Pay(Role role, params IEnumerable<int> rows) =>
        role.Reward(rows.Select(id => Realm.Tables.Get<Release_AtkWallConfigVo>(id)!)
            .SelectMany(row => row.rewardIdList.Zip(row.rewardNumList, (item, number) => (item, Amount(role, row.id, item, number)))));

    /// <summary>Merit grows with the role's VIP level, and all on days that reward sieges, as the window shows it.</summary>
    int Amount(Role role, int row, int item, int number)
    {
        var factor = Get<Doubles>().For(ActivityType.CityWallDouble, row / 100);
        var amount = number * factor;
        if (row == Percent) return ShareOfStore(role, item, (int)amount);
        if (item != Release_Const.ITEM_EXPLOIT) return (int)amount;
        return (int)MathF.Ceiling(amount * (1 + (Realm.Tables.Get<Release_VipConfigVo>(role.Record.vipLevel)?.city_mili ?? 0)));
    }

    /// <summary>The city's tax is counted in percent of what the role's stores hold.</summary>
    static int ShareOfStore(Role role, int item, int percent) =>
        (int)((item == Item.Resources.Silver ? role.Record.silver_capacity : role.Record.grain_capacity) * (long)percent / 100);

    [Operator("reward", "a share in a siege: the town, the rank, and a row of atk_wall or several with commas")]
    void Give(Role role, int town, int rank = 1, string rows = "102,301") => Earn(role, town, rank, rows.Split(',').Select(int.Parse));
}
