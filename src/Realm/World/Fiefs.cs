using Game.Login;
using Game.Vip;
using Game.World;

namespace Realm.World;

/// <summary>A role's town: how he gets it, the iron that it yields, and what is made there.</summary>
public sealed class Fiefs : Feature
{
    const int None = -1;

    sealed class Workshop
    {
        public Dictionary<int, Release_NDItemMessageVo> Items = [];
        /// <summary>Until when the iron was brought in, and what was left over of a piece.</summary>
        public DateTime Mined;
        public double Rest;
    }

    sealed record Made(int Item);

    Towns Towns => Get<Towns>();

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.items = [.. role.State<Workshop>().Items.Values];

    // ---- the town

    [Request(307031)]
    void Take(Session s, Release_TackManorSendVo request)
    {
        var (role, fort) = (s.Role, Towns.Find(request.cityId));
        Refused.If(role.Level < Realm.Constants.FiefOpenPlayerLevel, Codes.LevelTooLow);
        Refused.If(role.Record.officialPosition == 1, Codes.NotAvailable);
        Refused.If(Now < role.Record.feoffeeTime.AddSeconds(Realm.Constants.GetCurConfigValue(1601)), Codes.TooSoon);
        Refused.If(fort.Record.camp != role.Camp || fort.Record.status == (int)EM_CityStatus.Rebellion, Codes.NotAvailable);
        var lord = IsBetter(role, fort.Lord);
        Refused.If(request.cityId == role.Record.manorCityId && !lord, Codes.NotAvailable); // there only a deputy can rise
        Refused.If(!lord && !IsBetter(role, fort.Deputy), Codes.SeatHeld);
        Mine(role);
        if (Realm.Find(lord ? fort.Lord : fort.Deputy) is { } before) Towns.Evict(before, role.Name);
        Towns.Seat(role, fort, lord);
        Get<Trades>().Close(role, request.cityId);
        role.Record.feoffeeTime = Now;
        s.Reply(new Release_TackManorMessageVo());
    }

    /// <summary>A seat goes to whoever stands higher.</summary>
    bool IsBetter(Role role, long holder) => Realm.Find(holder) is not { } other || other.Level < role.Level;

    // ---- iron

    [Request(307065)]
    void Refresh(Session s, Release_RefreshInroReqSendVo request)
    {
        Mine(s.Role);
        s.Reply(new Release_RefreshInroRespMessageVo { role = s.Role.ChangedRecord() ?? Realm.Messages.Blank<Release_RoleMessageVo>() });
    }

    /// <summary>Brings in what has been mined since the last time, at the yield of his office. So it comes before he gets another.</summary>
    internal void Mine(Role role)
    {
        var workshop = role.State<Workshop>();
        if (workshop.Mined != default)
        {
            var iron = workshop.Rest + (Now - workshop.Mined).TotalSeconds * Yield(role);
            role.Give(Item.Resources.Iron, (long)iron);
            workshop.Rest = iron % 1;
        }
        workshop.Mined = Now;
    }

    /// <summary>Pieces a second: a base, the office's, and the camp's towns'.</summary>
    double Yield(Role role)
    {
        var offices = Realm.Constants.GetCurCurConfigValue(2012).Split(';');
        var ofOffice = offices.ElementAtOrDefault(role.Record.officialPosition - 1)?.Split('|').ElementAtOrDefault(1);
        var towns = Math.Max(0, Towns.HeldBy(role.Camp) - Realm.Constants.GetCurConfigValue(2009));
        var ofCamp = Realm.Constants.GetCurConfigValue(2010) + towns * 45 / 3600;
        return GameUtil.FloatParse(ofOffice ?? "0") + Realm.Constants.GetCurConfigValue(2008) + ofCamp;
    }

    // ---- production

    static Release_NDItemMessageVo ItemOf(Role role, int id) =>
        role.State<Workshop>().Items.GetValueOrDefault(id) ?? new(id, -1, (int)ItemBuildState.NoBuilding);

    Release_ProductionConfigVo RowOf(int id) => RowOf<Release_ProductionConfigVo>(id);

    static IEnumerable<(int Id, int Count)> Costs(Release_ProductionConfigVo row) =>
        row.need_id.Split('|').Zip(row.need_num.Split('|'), static (id, count) => (int.Parse(id), int.Parse(count)));

    static Release_NDItemMessageVo Set(Role role, int id, ItemBuildState state, long start = -1) =>
        role.State<Workshop>().Items[id] = new(id, start, (int)state);

    int Slots(Role role) => 1 + Realm.Constants.GetCurCurConfigValue(2001).Split(';').Count(level => role.Level >= int.Parse(level));

    [Request(307025)]
    void GetAll(Session s, Release_GetNDItemsSendVo request) => s.Reply(new Release_GetNDItemsMessageVo { items = [.. s.Role.State<Workshop>().Items.Values] });

    [Request(307027)]
    void Begin(Session s, Release_NDConstractSendVo request)
    {
        var (role, row) = (s.Role, RowOf(request.itemId));
        Refused.If(role.Level < row.level, Codes.LevelTooLow);
        Refused.If(role.Record.manorCityId == None || ItemOf(role, row.id).state != (int)ItemBuildState.NoBuilding, Codes.NotAvailable);
        var taken = role.State<Workshop>().Items.Values.Count(i => i.state is (int)ItemBuildState.Building or (int)ItemBuildState.FinishBuild);
        Refused.If(taken >= Slots(role), Codes.Full);
        Mine(role);
        role.Need(Costs(row));
        foreach (var (id, count) in Costs(row)) role.Take(id, count);
        role.At(Now.AddSeconds(row.time), new Made(row.id));
        var item = Set(role, row.id, ItemBuildState.Building, new DateTimeOffset(Now).ToUnixTimeMilliseconds());
        s.Reply(new Release_NDConstractMessageVo { item = item, resource = role.Changes() });
    }

    [Timer]
    void Finish(Role role, Made made)
    {
        if (ItemOf(role, made.Item).state != (int)ItemBuildState.Building) return;
        role.Push(new Release_NDItemChangedNotifyMessageVo { item = Set(role, made.Item, ItemBuildState.FinishBuild) });
    }

    /// <summary>Half of the costs come back.</summary>
    [Request(307053)]
    void Cancel(Session s, Release_CancelNDConstractSendVo request)
    {
        var (role, row) = (s.Role, RowOf(request.proId));
        Refused.If(ItemOf(role, row.id).state != (int)ItemBuildState.Building, Codes.Over);
        role.Cancel<Made>(made => made.Item == row.id);
        foreach (var (id, count) in Costs(row)) role.GiveAll(id, count / 2);
        s.Reply(new Release_CancelNDConstractMessageVo { item = Set(role, row.id, ItemBuildState.NoBuilding) });
    }

    [Request(307029)]
    void Collect(Session s, Release_ReciveNDAwardSendVo request)
    {
        var (role, row) = (s.Role, RowOf(request.itemid));
        Refused.If(ItemOf(role, row.id).state != (int)ItemBuildState.FinishBuild, Codes.NotReached);
        var (reward, count) = (int.Parse(row.reward_id), int.Parse(row.reward_num));
        var given = role.Give(reward, count);
        Refused.If(given == 0, Codes.Full);
        role.GiveAll(reward, count - given);
        role.Did(Deed.FiefProduced, role.Record.manorCityId);
        var bonus = Realm.Tables.Get<Release_VipConfigVo>(role.Record.vipLevel)?.Fief_exp ?? 0;
        var experience = role.Give(Item.Resources.Experience, (long)Math.Ceiling(role.Record.expTotalRate / 100f * row.exp * (bonus + 1)));
        var item = Set(role, row.id, ItemBuildState.NoBuilding);
        s.Reply(new Release_ReciveNDAwardMessageVo
        {
            items =
            [
                new() { itemId = reward, itemNum = count },
                new() { itemId = Item.Resources.Experience, itemNum = (int)experience },
            ],
            ndItem = item, resource = role.Changes(),
        });
    }
}
