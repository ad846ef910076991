using Game.Building;
using Game.General;
using Game.Login;
using Game.Vip;
using Realm.Building;
using Realm.General;
using Realm.Handbook;
using Realm.Item;

namespace Realm.Recruit;

/// <summary>A general who can be won: where he sits, what he has been paid, and whom he serves meanwhile.</summary>
public sealed class Guest
{
    public int[] Cards = [Taverns.Away, Taverns.Away]; // in the tavern and at the banquet
    public int Paid;
    public long Lord;
    /// <summary>He came when every card was taken, and sits down at the next that is free.</summary>
    public bool Waits;

    public bool Sits => Cards.Any(static card => card != Taverns.Away);
}

public sealed class GuestBook
{
    /// <summary>By general. Who was sent away is remembered for what he was paid.</summary>
    public Dictionary<int, Guest> Guests = [];
    /// <summary>The tavern has been visited before.</summary>
    public bool Drawn;
}

/// <summary>Cards turned over for silver or gold, and the generals who sit on some of them until silver and gifts have won them.</summary>
public sealed partial class Taverns : Feature
{
    public const int Away = -1;
    const int Cards = 10, Hundred = 100, Gone = 1;
    const int Book = 1030101, PreciousGift = 1030202, Gift = 1030201, PressesOfPreciousGift = 5;
    const int BanquetLimit = 1820, HallGifts = 23, HallDelicacies = 24;
    const int OthersGenerals = 30014; // of "system_open"
    const double HasLord = 0.3;

    const string Gems = "recruited gems", Books = "recruited books", Materials = "recruited materials", Banquets = "banquets";

    sealed record CardFree;

    static Dictionary<int, Guest> Guests(Role role) => role.State<GuestBook>().Guests;

    Release_LeaderConfigVo Row(int general) => RowOf<Release_LeaderConfigVo>(general * 100);

    // ---- what is told -----------------------------------------------------------------------------------------

    Release_RecruitGeneralInfoMessageVo Describe(Role role, int general, Guest guest)
    {
        var lord = Realm.Find(guest.Lord);
        return new()
        {
            id = general, leaderId = general * 100, ownerName = lord?.Name ?? "", ownerCamp = lord?.Camp ?? 0,
            costCoin = guest.Paid, needCoin = Price(role, general), indexArr = guest.Cards,
        };
    }

    static Release_RecruitRenownInfoMessageVo Renown(Role role) => new()
    {
        gem = role.Today.GetValueOrDefault(Gems), stra = role.Today.GetValueOrDefault(Books), material = role.Today.GetValueOrDefault(Materials),
        goldRecruitCount = role.Today.GetValueOrDefault(Banquets),
    };

    Release_GetGeneralRecruitInfosMessageVo All(Role role) => new()
    {
        recruitGeneralInfos = [.. Guests(role).Where(static g => g.Value.Sits).Select(g => Describe(role, g.Key, g.Value))], recruitRenownInfo = Renown(role),
    };

    /// <summary>To be called when something has changed what generals ask for.</summary>
    public void Tell(Role role) => role.Push(All(role));

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        var all = All(role);
        (snapshot.recruitGeneralInfos, snapshot.recruitRenownInfo) = (all.recruitGeneralInfos, all.recruitRenownInfo);
    }

    public override void NewDay(Role role) => Tell(role);

    [Request(302019)]
    void Ask(Session s, Release_GetGeneralRecruitInfosSendVo request) => s.Reply(All(s.Role));

    // ---- seats ------------------------------------------------------------------------------------------------

    static int Place(ERecruitType tab) => (int)tab - 1;

    static List<int> FreeCards(Role role, ERecruitType tab)
    {
        var taken = Guests(role).Values.Select(guest => guest.Cards[Place(tab)]).ToHashSet();
        return [.. Enumerable.Range(0, Cards).Where(card => !taken.Contains(card))];
    }

    static bool Sits(Role role, int general) => Guests(role).GetValueOrDefault(general) is { Sits: true };

    Guest Seat(Role role, int general, ERecruitType tab, int card, long lord)
    {
        if (!Guests(role).TryGetValue(general, out var guest)) Guests(role)[general] = guest = new();
        (guest.Cards[Place(tab)], guest.Lord, guest.Waits) = (card, lord, card == Away);
        return guest;
    }

    /// <summary>
    /// Somebody who served the role takes the next free card of the tavern. None when all are taken: then he waits for one. Whom a new lord has
    /// lured away still thinks of the old one: half of what he asks for is forgiven.
    /// </summary>
    public Release_RecruitGeneralInfoMessageVo? Welcome(Role role, int general, Role? lord = null)
    {
        if (role.Invented) return null;
        var card = FreeCards(role, ERecruitType.tavern) is [var free, ..] ? free : Away;
        var guest = Seat(role, general, ERecruitType.tavern, card, lord?.Id ?? 0);
        if (lord != null) guest.Paid = Math.Max(guest.Paid, Price(role, general) / 2);
        return guest.Sits ? Describe(role, general, guest) : null;
    }

    /// <summary>He serves the role now, however it won him: his card is free.</summary>
    public void FreeSeatOf(Role role, int general)
    {
        if (!Guests(role).Remove(general, out var guest) || !guest.Sits) return;
        CallIn(role);
        var gone = Describe(role, general, guest);
        gone.operate = Gone;
        role.Push(new Release_GetGeneralRecruitInfosMessageVo { recruitGeneralInfos = [gone] });
    }

    /// <summary>A card is free. Whoever waits for one takes it when the player knows that.</summary>
    void CallIn(Role role)
    {
        if (Guests(role).Values.Any(static guest => guest.Waits)) role.At(Now, new CardFree());
    }

    [Timer]
    void SitDown(Role role, CardFree free)
    {
        var waiting = Guests(role).Where(static g => g.Value.Waits).Select(static g => (g.Key, g.Value.Lord)).ToList();
        var seated = waiting.Select(g => Welcome(role, g.Key, Realm.Find(g.Lord))).OfType<Release_RecruitGeneralInfoMessageVo>().ToList();
        if (seated.Count > 0) role.Push(new Release_GetGeneralRecruitInfosMessageVo { recruitGeneralInfos = seated });
    }

    /// <summary>The tab that a request names, if the role may go there.</summary>
    ERecruitType Enter(Role role, int type)
    {
        var tab = (ERecruitType)type;
        Refused.If(!Enum.IsDefined(tab), Codes.BadRequest);
        Refused.If(role.State<City>().Buildings.Find(static b => b.buildingid == (int)EBuildingType.pub) is not { level: > 0 }, Codes.NoTavern);
        Refused.If(tab == ERecruitType.banquet && role.Level < Realm.Constants.BanquetOpenPlayerLevel, Codes.LevelTooLow);
        return tab;
    }

    [Request(302027)]
    void SendAway(Session s, Release_GeneralRelieveColumnSendVo request)
    {
        var place = Place(Enter(s.Role, request.type));
        var (general, guest) = Guests(s.Role).FirstOrDefault(g => g.Value.Cards[place] == request.index && request.index != Away);
        Refused.If(guest == null, Codes.GuestGone);
        guest!.Cards[place] = Away;
        CallIn(s.Role);
        s.Reply(new Release_GeneralRelieveColumnMessageVo
        {
            recruitGeneralInfo = Describe(s.Role, general, guest), type = request.type, index = request.index,
        });
    }

    /// <summary>A famous general is invited for gold, to be courted like the others.</summary>
    [Request(302029)]
    void Invite(Session s, Release_GeneralSeniorRecruitSendVo request)
    {
        var (role, tab) = (s.Role, Enter(s.Role, (int)ERecruitType.tavern));
        Refused.If(!Realm.Constants.AdvanceRecruitLeaderIdList.Contains(request.generalType * 100), Codes.NotFound);
        Refused.If(role.Level < Realm.Constants.GeneralOpenLevel(Row(request.generalType).eGeneralRare), Codes.LevelTooLow);
        Refused.If(Generals.Find(role, request.generalType) != null || Sits(role, request.generalType), Codes.NotAvailable);
        var free = FreeCards(role, tab);
        Refused.If(free.Count == 0, Codes.NoSeat);
        role.Take(Resources.Gold, Realm.Constants.RecruitAdvancedCost);
        var card = free.Contains(request.index) ? request.index : free[0]; // somebody may have sat down there since
        var guest = Seat(role, request.generalType, tab, card, 0);
        s.Reply(new Release_GeneralSeniorRecruitMessageVo { recruitGeneralInfo = Describe(role, request.generalType, guest), resource = role.Changes() });
    }

    /// <summary>Generals ask for less now. Whoever has been paid as much already joins.</summary>
    public void AskLess(Role role)
    {
        Tell(role);
        foreach (var (general, guest) in Guests(role).Where(g => g.Value.Sits && g.Value.Paid >= Price(role, g.Key)).ToList())
        {
            var gone = Describe(role, general, guest);
            gone.operate = Gone;
            role.Push(new Release_GeneralCoinRecruitMessageVo { recruitGeneralInfo = gone, general = Join(role, general, guest), resource = new() });
        }
    }

    // ---- courting ---------------------------------------------------------------------------------------------

    /// <summary>What it takes to win a general, in whole hundreds: collected awards of the handbook take something off.</summary>
    public int Price(Role role, int general)
    {
        var prices = Realm.Constants.RecruitPriceList;
        var price = prices[Math.Clamp((int)Row(general).eGeneralRare - (int)ERare.lv, 0, prices.Count - 1)];
        return (int)(price * (100L - Get<Handbooks>().Discount(role)) / 100) / Hundred * Hundred;
    }

    float Privilege(Role role) => Realm.Tables.Get<Release_VipConfigVo>(role.Record.vipLevel)?.reward ?? 0;

    (int General, Guest Guest) Courted(Role role, int leader)
    {
        var general = leader / 100;
        var guest = Guests(role).GetValueOrDefault(general);
        Refused.If(guest is not { Sits: true }, Codes.GuestGone);
        return (general, guest!);
    }

    [Request(302023)]
    void Pay(Session s, Release_GeneralCoinRecruitSendVo request)
    {
        var role = s.Role;
        var (general, guest) = Courted(role, request.leaderId);
        var silver = Release_RecruitGeneralInfoMessageVo.NextPress(Price(role, general), guest.Paid, Privilege(role));
        role.Take(Resources.Silver, silver);
        var (record, joined) = Please(role, general, guest, silver * (1 + Privilege(role)));
        s.Reply(new Release_GeneralCoinRecruitMessageVo { resource = role.Changes(), recruitGeneralInfo = record, general = joined });
    }

    [Request(302025)]
    void Present(Session s, Release_GeneralGiftRecruitSendVo request)
    {
        var role = s.Role;
        var (general, guest) = Courted(role, request.leaderId);
        var gift = role.Count(PreciousGift) > 0 ? PreciousGift : Gift;
        role.Take(gift, 1);
        role.Did(Deed.GiftGiven, general);
        var luck = Luck();
        var presses = gift == PreciousGift ? PressesOfPreciousGift : 1;
        var worth = Release_RecruitGeneralInfoMessageVo.Press(Price(role, general)) * presses * luck * (1 + Privilege(role));
        var (record, joined) = Please(role, general, guest, worth);
        s.Reply(new Release_GeneralGiftRecruitMessageVo { resource = role.Changes(), recruitGeneralInfo = record, general = joined, critMultiple = luck });
    }

    /// <summary>By how much a gift pleases more than it should, the rarest first.</summary>
    int Luck()
    {
        var roll = Realm.Roll();
        foreach (var (multiple, chance) in Cells.Shares(Realm.Constants.GiftRecruitLuck)) if ((roll -= chance) < 0) return multiple;
        return 1;
    }

    /// <summary>He thinks better of the role, and joins it once he has all that he asks for.</summary>
    (Release_RecruitGeneralInfoMessageVo Record, Release_GeneralMessageVo? Joined) Please(Role role, int general, Guest guest, float by)
    {
        var price = Price(role, general);
        guest.Paid = (int)Math.Min(price, guest.Paid + MathF.Round(by));
        var record = Describe(role, general, guest);
        if (guest.Paid < price) return (record, null);
        record.operate = Gone;
        return (record, Join(role, general, guest));
    }

    Release_GeneralMessageVo Join(Role role, int general, Guest guest)
    {
        Guests(role).Remove(general);
        CallIn(role);
        role.Give(general * 100, 1);
        if (Realm.Find(guest.Lord) is { } lord && Generals.Find(lord, general) is { } his) Generals.Leave(lord, his);
        role.Did(Deed.GeneralRecruited, (int)Row(general).eGeneralRare);
        return Generals.TellApart(role, Generals.Find(role, general)!);
    }

    [Operator("guest", "seats a general in the tavern, perhaps with so much paid already")]
    string Seat(Role role, int general, int paid = 0)
    {
        if (Generals.Find(role, general) != null) throw new OperatorException($"{Row(general).name} serves {role.Name} already");
        if (Welcome(role, general) == null) throw new OperatorException("no card is free");
        if (paid > 0) Guests(role)[general].Paid = paid;
        Tell(role);
        return $"{Row(general).name} sits in the tavern and asks for {Price(role, general)}";
    }

    [Operator("banquets", "how many the player has given today")]
    void SetBanquets(Role role, int count)
    {
        role.Today[Banquets] = count;
        Tell(role);
    }
}
