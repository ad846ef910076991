using Game.Login;
using Game.MonthCard;
using Realm.Recharge;
using static Game.MonthCard.Release_MonthCardMessageVo;

namespace Realm.MonthCard;

/// <summary>A feature that serves those who hold a month card: it asks <see cref="MonthCards.Services"/> which of its services they have.</summary>
public interface IServeCardHolders
{
    void ServicesChanged(Role role);
}

/// <summary>The two month cards: a reward each day, and services of the aide. The honourable one never ends, and can be tried for a while.</summary>
public sealed class MonthCards : Feature, ISellForMoney
{
    const int Month = (int)CardType.MonthType, Honorable = (int)CardType.HonorableType;
    const int TrialLevels = 8703, TrialSeconds = 8704;

    public sealed class Wallet
    {
        /// <summary>The day on which the month card no longer holds.</summary>
        public DateTime MonthEnds;
        public bool Honorable;
        public DateTime TrialBegan;
    }

    sealed record TrialEnd;

    IReadOnlyList<Release_MonthCardConfigVo> Cards => Realm.Tables.GetList<Release_MonthCardConfigVo>() ?? [];

    public bool Holds(Role role, int card, DateTime? when = null) => card switch
    {
        Month => role.State<Wallet>().MonthEnds > (when ?? Now),
        Honorable => role.State<Wallet>().Honorable,
        _ => false,
    };

    DateTime TrialEnds(Role role) => role.State<Wallet>().TrialBegan.AddSeconds(Realm.Constants.GetCurConfigValue(TrialSeconds));

    bool IsTrialLevel(int level) =>
        Cells.AllInts(Realm.Constants.GetCurCurConfigValue(TrialLevels), '|') is [var first, var end] && first <= level && level < end;

    /// <summary>What the aide does for him now, or did at a time that has passed, by the cards that he holds or tries.</summary>
    public HashSet<MonthCardLockType> Services(Role role, DateTime? when = null) => [.. Cards
        .Where(card => Holds(role, card.id, when) || card.id == Honorable && (when ?? Now) < TrialEnds(role))
        .SelectMany(static card => card.unlockList).Select(static service => (MonthCardLockType)service)];

    static string Claimed(int card) => $"card {card}";

    /// <summary>Who doesn't hold a card has nothing to claim, or its red point would stay for ever.</summary>
    Release_MonthCardMessageVo Describe(Role role, int card)
    {
        var wallet = role.State<Wallet>();
        var holds = Holds(role, card);
        return new()
        {
            cardid = card, cardStats = holds ? Held : card == Honorable ? TrialOf(role) : None, expStartTime = wallet.TrialBegan,
            days = holds && card == Month ? (wallet.MonthEnds - Now.Date).Days : 0, receiveStats = holds && !role.Today.ContainsKey(Claimed(card)) ? 0 : 1,
        };
    }

    int TrialOf(Role role)
    {
        if (Now < TrialEnds(role)) return OnTrial;
        if (!IsTrialLevel(role.Level)) return None;
        return role.State<Wallet>().TrialBegan == default ? Offered : TrialOver;
    }

    void Tell(Role role, int card) => role.Push(new Release_MonthCardPushMessageVo { card = Describe(role, card) });

    void TellServices(Role role)
    {
        foreach (var feature in Realm.Features.OfType<IServeCardHolders>()) feature.ServicesChanged(role);
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) =>
        snapshot.monthCards = [Describe(role, Month), Describe(role, Honorable)];

    public override void Rose(Role role, int from)
    {
        if (IsTrialLevel(role.Level) && !IsTrialLevel(from)) Tell(role, Honorable);
    }

    public override void NewDay(Role role)
    {
        if (role.Invented) return;
        Tell(role, Month);
        Tell(role, Honorable);
        if (role.State<Wallet>().MonthEnds == Now.Date) TellServices(role);
    }

    [Request(330001)]
    void Claim(Session s, Release_MonthCardRewardReqSendVo request)
    {
        var role = s.Role;
        Refused.If(!Holds(role, request.cardId), Codes.NeedsCard);
        Refused.If(!role.Today.TryAdd(Claimed(request.cardId), 1), Codes.Claimed);
        var card = Realm.Tables.Get<Release_MonthCardConfigVo>(request.cardId)!;
        var items = role.Reward(card.rewardIdList.Zip(card.rewardNumList));
        s.Reply(new Release_MonthCardRewardRespMessageVo { card = Describe(role, request.cardId), items = items, resource = role.Changes() });
    }

    // ---- the trial ------------------------------------------------------------------------------------------------

    [Request(330003)]
    void Try(Session s, Release_MonthCardExperienceReqSendVo request)
    {
        var role = s.Role;
        Refused.If(request.cardId != Honorable, Codes.BadRequest);
        Refused.If(Holds(role, Honorable) || TrialOf(role) != Offered, Codes.NotAvailable);
        role.State<Wallet>().TrialBegan = Now;
        role.At(TrialEnds(role), new TrialEnd());
        s.Reply(new Release_MonthCardExperienceRespMessageVo { card = Describe(role, Honorable), success = true });
        TellServices(role);
    }

    [Timer]
    void EndTrial(Role role, TrialEnd end)
    {
        Tell(role, Honorable);
        TellServices(role);
    }

    // ---- for money ------------------------------------------------------------------------------------------------

    Release_MonthCardConfigVo? Sold(int product) => Cards.FirstOrDefault(card => card.Products.Contains(product));

    public bool Sells(int product) => Sold(product) != null;

    public void Check(Role role, int product) => Refused.If(Sold(product)!.id == Honorable && Holds(role, Honorable), Codes.HoldsCard);

    public void Deliver(Role role, int product, DateTime paid) => Give(role, Sold(product)!.id);

    /// <summary>Bought again, the month card holds so many days longer.</summary>
    [Operator("card", "gives a player a month card, 1 or 2, as if he had paid for it")]
    void Give(Role role, int card)
    {
        var row = Realm.Tables.Get<Release_MonthCardConfigVo>(card) ?? throw new OperatorException($"there is no card {card}");
        var wallet = role.State<Wallet>();
        if (card == Month) wallet.MonthEnds = (Holds(role, Month) ? wallet.MonthEnds : Now.Date).AddDays(row.day);
        else wallet.Honorable = true;
        Tell(role, card);
        TellServices(role);
    }

    [Operator("cards", "the aide's services that a player's cards open")]
    string Show(Role role) => string.Join(' ', Services(role).Order());
}
