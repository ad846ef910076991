using Game.Assistant;
using Game.General;
using Realm.Building;
using Realm.General;
using Realm.Item;

namespace Realm.Recruit;

/// <summary>What lies under the cards.</summary>
public sealed partial class Taverns
{
    /// <summary>One card for each free place, as the table "recruit" has it.</summary>
    [Request(302021)]
    void Draw(Session s, Release_GeneralRecruitSendVo request)
    {
        var (role, tab) = (s.Role, Enter(s.Role, request.type));
        var free = FreeCards(role, tab);
        Refused.If(free.Count == 0, Codes.NoSeat);
        if (tab == ERecruitType.banquet)
        {
            Refused.If(role.Today.GetValueOrDefault(Banquets) >= (int)Realm.Constants.GetCurConfigValue(BanquetLimit), Codes.NoBanquetLeft);
            role.Today[Banquets] = role.Today.GetValueOrDefault(Banquets) + 1;
            role.Take(Resources.Gold, Realm.Constants.RecruitBanquetBaseCost);
        }
        else role.Take(Resources.Silver, Realm.Constants.RecruitTavernBaseCost);

        var book = role.State<GuestBook>();
        var first = book.Drawn ? Away : free[Realm.Random.Next(free.Count)];
        book.Drawn = true;
        List<Release_RecruitGeneralInfoMessageVo> guests = [];
        var cards = free.ConvertAll(card =>
        {
            var turned = new Release_RecruitItemInfoMessageVo { index = card, isNew = true };
            if (card != first || !Meet(role, tab, ERare.lv, turned, guests)) Turn(role, tab, turned, guests);
            return turned;
        });
        role.Did(Deed.CardDrawn, request.type);
        s.Reply(new Release_GeneralRecruitMessageVo
        {
            recruitItemInfos = cards, type = request.type, resource = role.Changes(), recruitGeneralInfos = guests, recruitRenownInfo = Renown(role),
        });
        if (tab == ERecruitType.banquet) SendOff(role);
    }

    /// <summary>An extended hall gives its lord something to give away after some of the day's banquets.</summary>
    void SendOff(Role role)
    {
        var hall = Get<Buildings>();
        if (hall.Extended(role, HallGifts) is { } row && Cells.Ints(row.value2, '|').Contains(role.Today[Banquets]))
            role.Award(row.name, [(hall.Extended(role, HallDelicacies) == null ? Gift : PreciousGift, 1)]);
    }

    void Turn(Role role, ERecruitType tab, Release_RecruitItemInfoMessageVo card, List<Release_RecruitGeneralInfoMessageVo> guests)
    {
        var roll = Realm.Roll();
        foreach (var row in Realm.Tables.GetList<Release_RecruitConfigVo>() ?? [])
        {
            if (row.way != (int)tab || role.Level < row.openlevel) continue;
            var kind = (ERecruitItemType)row.type;
            var chance = GameUtil.FloatParse(row.probability);
            if (kind == ERecruitItemType.general) chance *= 1 + Get<Buildings>().Extension(role, (int)Game.Building.EBuildingType.pub) / 100f;
            if ((roll -= chance) >= 0) continue;
            var (items, number) = (Cells.Ints(row.item), GameUtil.IntParse(row.number));
            var item = items.Count > 0 ? items[Realm.Random.Next(items.Count)] : 0;
            switch (kind)
            {
                case ERecruitItemType.general: Meet(role, tab, (ERare)item, card, guests); break;
                case ERecruitItemType.generalLoyal: Endear(role, number, card); break;
                default: Find(role, kind, item, number, card); break;
            }
            return;
        }
    }

    /// <summary>Things that the renown level limits come only up to its limits.</summary>
    void Find(Role role, ERecruitItemType kind, int item, int number, Release_RecruitItemInfoMessageVo card)
    {
        var limits = Realm.Tables.Get<Release_ReputationConfigVo>(role.Record.fame) ?? new();
        var (what, most) = kind == ERecruitItemType.gem ? (Gems, limits.gem)
            : item == Book ? (Books, limits.strategics)
            : IsMaterial(item) ? (Materials, limits.material) : ("", 0);
        if (what != "")
        {
            var had = role.Today.GetValueOrDefault(what);
            if ((number = Math.Min(number, most - had)) <= 0) return;
            role.Today[what] = had + number;
        }
        (card.itemType, card.itemId, card.itemNum) = ((int)kind, item, (int)role.GiveAll(item, number));
    }

    static bool IsMaterial(int item) => item / 100 == 10402;

    /// <summary>A general of that rarity who neither serves the role nor sits somewhere sits down at the card, for as long as he is courted.</summary>
    bool Meet(Role role, ERecruitType tab, ERare rarity, Release_RecruitItemInfoMessageVo card, List<Release_RecruitGeneralInfoMessageVo> guests)
    {
        if (role.Level < Realm.Constants.GeneralOpenLevel(rarity)) return false;
        var strangers = (Realm.Tables.GetList<Release_LeaderConfigVo>() ?? [])
            .Where(row => row.id % 100 == 0 && row.eGeneralRare == rarity && row.leaderShowType != LeaderHandBookShowType.Hide)
            .Select(static row => row.id / 100)
            .Where(general => Generals.Find(role, general) == null && !Sits(role, general)).ToList();
        if (strangers.Count == 0) return false;
        var general = strangers[Realm.Random.Next(strangers.Count)];
        var guest = Seat(role, general, tab, card.index, FindLord(role, general));
        (card.itemType, card.itemId, card.itemNum) = ((int)ERecruitItemType.general, general * 100, 1);
        var record = Describe(role, general, guest);
        // What he was paid before may be all that he asks for by now.
        if (guest.Paid >= record.needCoin) (record.operate, card.general) = (Gone, Join(role, general, guest));
        guests.Add(record);
        return true;
    }

    /// <summary>The level from which on generals may have another lord, and lords take them from each other.</summary>
    public int OthersGeneralsLevel => Realm.Tables.Get<Release_SystemOpenConfigVo>(OthersGenerals)?.LevelUnLock is [var level, ..] ? level : int.MaxValue;

    /// <summary>The lord whom a general has, who will lose him.</summary>
    long FindLord(Role role, int general)
    {
        if (role.Level < OthersGeneralsLevel || !Realm.Chance(HasLord)) return 0;
        return Realm.Roles.FirstOrDefault(r => r.Invented && Generals.Find(r, general) != null)?.Id ?? 0;
    }

    /// <summary>One of the role's own generals hears well of his lord.</summary>
    void Endear(Role role, int loyalty, Release_RecruitItemInfoMessageVo card)
    {
        var most = Worth.MaxLoyalty(role);
        var officers = role.State<Army>().Officers.FindAll(o => o.Serves && o.Loyalty < most);
        if (officers.Count == 0) return;
        var officer = officers[Realm.Random.Next(officers.Count)];
        (card.itemType, card.itemId, card.itemNum) = ((int)ERecruitItemType.generalLoyal, officer.Row, Math.Min(loyalty, most - officer.Loyalty));
        officer.Loyalty += card.itemNum;
        card.general = Generals.TellApart(role, officer);
    }
}
