using Game.Login;
using Game.World;
using Realm.Alliance;
using Realm.Battle;
using Realm.Chat;
using Realm.Conquer;

namespace Realm.World;

/// <summary>A town with what the client sees of it and what only its details tell.</summary>
public sealed class Fort
{
    public Release_TownMessageVo Record = new();
    public int Hp;
    /// <summary>The roles who hold the seats, -1 for a free one.</summary>
    public long Lord = -1, Deputy = -1;
    /// <summary>Who voted for the attack that is under way.</summary>
    public List<long> Wanted = [];
    /// <summary>Since when it is as it is.</summary>
    public DateTime Since;
}

public sealed class Map
{
    public Dictionary<int, Fort> Forts = [];
}

/// <summary>The towns: whose they are, who sits in them, who may fight for them.</summary>
public sealed class Towns : Feature
{
    const int NoSeat = -1, Commoner = 6;

    public Dictionary<int, Fort> Forts => Realm.Store.Get<Map>(0).Forts;
    public Fort Find(int town) => Forts.GetValueOrDefault(town) ?? throw new Refused(Codes.NotFound);
    public Release_TownConfigVo RowOf(int town) => Realm.Tables.Get<Release_TownConfigVo>(town)!;

    /// <summary>Every town of the table is on the map, also one that an author added since.</summary>
    public override void Start()
    {
        foreach (var row in Realm.Tables.GetList<Release_TownConfigVo>() ?? [])
            if (!Forts.ContainsKey(row.id))
                Forts.Add(row.id, new()
                {
                    Record = new()
                    {
                        cityid = row.id, camp = row.camp, status = (int)EM_CityStatus.Peace, star = row.star, towntap = row.towntap, guardNum = row.guard_num,
                    },
                    Hp = MaxHp(row.towntap), Since = Now,
                });
        foreach (var fort in Forts.Values) (fort.Record.border, fort.Record.guardNum) = (IsBorder(fort.Record), RowOf(fort.Record.cityid).guard_num);
    }

    /// <summary>Everybody begins without an office.</summary>
    public override void Created(Role role) => role.Record.officialPosition = Commoner;

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.citys = [.. Forts.Values.Select(f => f.Record)];

    // ---- neighbours

    public IEnumerable<Fort> Neighbours(int town) =>
        RowOf(town).side_town.Split(';').Select(id => int.TryParse(id, out var n) ? Forts.GetValueOrDefault(n) : null).OfType<Fort>();

    /// <summary>None of its neighbours stands by its camp.</summary>
    public bool IsCutOff(Fort fort) => Neighbours(fort.Record.cityid).All(n => n.Record.camp != fort.Record.camp);

    bool IsBorder(Release_TownMessageVo town) => Neighbours(town.cityid).Any(n => n.Record.camp != town.camp);

    /// <summary>How many towns stand by a camp.</summary>
    public int HeldBy(int camp) => Forts.Values.Count(f => f.Record.camp == camp && f.Record.status != (int)EM_CityStatus.Rebellion);

    /// <summary>A camp that has so few left fights harder.</summary>
    public bool IsWeak(int camp) => HeldBy(camp) <= Realm.Constants.GetCurConfigValue(2704);

    public static bool IsCapital(int town) => town is 101010 or 201010 or 301010;
    public static int CapitalOf(int camp) => camp * 100000 + 1010;

    // ---- changes

    public int MaxHp(int towntap) => 24000 * (6 - towntap);

    /// <summary>Tells everybody how strong both sides of towns are now. Clients greet every state that arrives as a new one, so it isn't repeated.</summary>
    public void Tell(params IEnumerable<Fort> forts)
    {
        var push = new Release_CityDataPushMsgMessageVo { citys = [.. forts.Select(Strengths)] };
        if (push.citys.Count > 0) Realm.PushAll(push);
    }

    Release_TownMessageVo Strengths(Fort fort)
    {
        var (now, news) = (fort.Record, Realm.Messages.Blank<Release_TownMessageVo>());
        (news.cityid, news.border) = (now.cityid, now.border);
        (news.enemyNum, news.defNum, news.atkPlayers, news.defPlayers) = (now.enemyNum, now.defNum, now.atkPlayers, now.defPlayers);
        return news;
    }

    public void SetState(Fort fort, EM_CityStatus status, int atkCamp = 0)
    {
        var record = fort.Record;
        var revolted = record.status == (int)EM_CityStatus.Rebellion;
        (record.status, record.atkCamp, fort.Since) = ((int)status, atkCamp, Now);
        if (status is not (EM_CityStatus.Defense or EM_CityStatus.NationalDefense or EM_CityStatus.Pounce or EM_CityStatus.DecisiveBattle))
            record.enemyNum = record.defNum = record.atkPlayers = record.defPlayers = 0;
        if (status == EM_CityStatus.Construct)
        {
            record.submergeTime = Now;
            Get<Sieges>().AwaitRebuilding();
        }
        if (status == EM_CityStatus.Peace) fort.Hp = MaxHp(record.towntap);
        if (!TownFights.IsFought(record)) Get<Friends.Friends>().TakeBack(record.cityid);
        var news = Strengths(fort);
        (news.status, news.camp, news.atkCamp, news.submergeTime) = (record.status, record.camp, record.atkCamp, record.submergeTime);
        Realm.PushAll(new Release_CityDataPushMsgMessageVo { citys = [news] });
        if (revolted && status == EM_CityStatus.Peace) Get<Alliances>().Weigh(); // its camp holds it again
    }

    /// <summary>The town changes hands and lies in ruins until it is rebuilt. Its lords lose their seats.</summary>
    public void Fall(Fort fort, int camp)
    {
        foreach (var id in (long[])[fort.Lord, fort.Deputy])
            if (Realm.Find(id) is { } role) Evict(role, NameOf(camp));
        Get<Trades>().Close(fort.Record.cityid);
        var before = fort.Record.camp;
        fort.Record.camp = camp;
        fort.Hp = 0;
        SetState(fort, EM_CityStatus.Construct);
        var around = Neighbours(fort.Record.cityid).Append(fort).Where(f => f.Record.border != IsBorder(f.Record)).ToList();
        foreach (var near in around) near.Record.border = !near.Record.border;
        Tell(around);
        foreach (var near in Neighbours(fort.Record.cityid))
            if (near.Record.camp == before && Sieges.IsUnderAttack(near) && IsCutOff(near)) Get<TownFights>().CutOff(near);
        Get<Chats>().Tell(Chats.TownFell, $"{fort.Record.cityid}", NameOf(camp), RowOf(fort.Record.cityid).nameChinese);
        Get<Votes>().Spare();
        Get<Conquests>().Take(camp, fort.Record.cityid);
        Get<Alliances>().Weigh();
    }

    /// <summary>Its attackers give up.</summary>
    public void Hold(Fort fort)
    {
        SetState(fort, EM_CityStatus.Peace);
        Get<Chats>().TellCamp(fort.Record.camp, Chats.TownHeld, $"{fort.Record.cityid}", RowOf(fort.Record.cityid).nameChinese);
    }

    public static string NameOf(int camp) => camp switch { 1 => "魏国", 2 => "蜀国", 3 => "吴国", _ => "" };

    // ---- seats

    /// <summary>Invented people sit in the towns of their camps, the foremost in the capitals. Some of the smaller ones stay free for players.</summary>
    public void FillSeats()
    {
        foreach (var camp in Forts.Values.GroupBy(f => f.Record.camp))
        {
            var seated = Forts.Values.SelectMany(f => new[] { f.Lord, f.Deputy }).ToHashSet();
            var people = new Queue<Role>(Realm.Roles.Where(r => r.Invented && r.Camp == camp.Key && !seated.Contains(r.Id)).OrderByDescending(r => r.Level));
            foreach (var fort in camp.OrderBy(f => f.Record.towntap))
            {
                if (fort.Record.status != (int)EM_CityStatus.Peace) continue;
                var getsLord = fort.Record.towntap < 3 || fort.Record.cityid / 10 % 3 != 0;
                if (getsLord && fort.Lord == NoSeat && people.TryDequeue(out var lord)) Seat(lord, fort, true);
                if (fort.Deputy == NoSeat && IsCapital(fort.Record.cityid) && people.TryDequeue(out var minister)) Seat(minister, fort, false);
            }
        }
    }

    public void Seat(Role role, Fort fort, bool asLord)
    {
        Leave(role);
        if (asLord) fort.Lord = role.Id;
        else fort.Deputy = role.Id;
        role.Record.manorCityId = fort.Record.cityid;
        role.Record.officialPosition = OfficeOf(fort.Record, asLord);
        Get<Gatherings>().FollowOffice(role);
    }

    /// <summary>The lord of a capital is the monarch, his deputy and the lords of great towns his ministers.</summary>
    static int OfficeOf(Release_TownMessageVo town, bool lord) => (town.towntap, lord) switch
    {
        (1, true) => 1,
        (1, false) => 2,
        (2, true) => 3,
        (_, true) => 4,
        _ => 5,
    };

    /// <summary>Takes a role from his seat.</summary>
    public void Leave(Role role)
    {
        if (Forts.GetValueOrDefault(role.Record.manorCityId) is { } fort)
        {
            if (fort.Lord == role.Id) fort.Lord = NoSeat;
            if (fort.Deputy == role.Id) fort.Deputy = NoSeat;
        }
        (role.Record.manorCityId, role.Record.officialPosition) = (NoSeat, Commoner);
    }

    /// <summary>Somebody else has his town now. He learns it also when he was away, by letter, as a night's news bury every line.</summary>
    public void Evict(Role role, string winner)
    {
        var town = role.Record.manorCityId;
        if (!role.Invented) Get<Fiefs>().Mine(role);
        Leave(role);
        Get<Gatherings>().FollowOffice(role);
        role.PushChanges();
        if (role.Invented) return;
        Get<Chats>().Tell(role, Chats.FiefLost, "", RowOf(town).nameChinese, winner);
        Get<Email.Mails>().Send(role, Email.Mails.FiefLost, [], RowOf(town).nameChinese, winner);
    }

    // ---- details

    /// <summary>
    /// Who may fight in a town: both sides of a siege and their allies, its own people against rebels, and anybody who begins one across the border.
    /// </summary>
    public bool CanEnter(Role role, Fort fort)
    {
        var town = fort.Record;
        var (own, friendly) = (town.camp == role.Camp, Get<Alliances>().StandTogether(town.camp, role.Camp));
        return (EM_CityStatus)town.status switch
        {
            EM_CityStatus.Defense or EM_CityStatus.NationalDefense or EM_CityStatus.Pounce or EM_CityStatus.DecisiveBattle =>
                friendly || Get<Alliances>().StandTogether(town.atkCamp, role.Camp),
            EM_CityStatus.Rebellion or EM_CityStatus.Invade => own,
            EM_CityStatus.Peace => !friendly && !IsCapital(town.cityid) && Neighbours(town.cityid).Any(n => n.Record.camp == role.Camp),
            _ => false,
        };
    }

    Release_CityInfoMessageVo Describe(Role role, Fort fort)
    {
        var (lord, deputy, most) = (Realm.Find(fort.Lord), Realm.Find(fort.Deputy), MaxHp(fort.Record.towntap));
        var isWar = fort.Record.status == (int)EM_CityStatus.DecisiveBattle; // whose walls are told in percent
        return new()
        {
            cityid = fort.Record.cityid, pepole = RowOf(fort.Record.cityid).people,
            hp = isWar ? (int)(most * (long)fort.Record.defNum / 100) : fort.Hp, maxhp = most, canEnter = CanEnter(role, fort),
            castellanRolename = lord?.Name ?? "", castellanRoleLevel = lord?.Level ?? 0, castellanRoleId = lord?.Id ?? NoSeat,
            deputyCastellanRolename = deputy?.Name ?? "", deputyCastellanRoleLevel = deputy?.Level ?? 0, deputyCastellanRoleId = deputy?.Id ?? NoSeat,
        };
    }

    [Request(307035)]
    void GetInfo(Session s, Release_GetCityInfoSendVo request) =>
        s.Reply(new Release_GetCityInfoMessageVo { cityInfo = Describe(s.Role, Find(request.cityId)) });

    /// <summary>The towns of the role's own camp, for the choice of a fief. The capital makes its lord the monarch.</summary>
    [Request(307037)]
    void GetInfos(Session s, Release_GetCityInfosSendVo request) =>
        s.Reply(new Release_GetCityInfosMessageVo { cityInfos = [.. Forts.Values.Where(f => f.Record.camp == s.Role.Camp).Select(f => Describe(s.Role, f))] });
}
