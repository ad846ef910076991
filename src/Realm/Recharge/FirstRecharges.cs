using Game.Activity;
using Game.Login;

namespace Realm.Recharge;

/// <summary>Gifts that a purchase opens: one at once, and each midnight the next.</summary>
static class GiftDays
{
    /// <summary>How many are open.</summary>
    public static int Open(DateTime bought, DateTime now) => bought == default ? 0 : (now.Date - bought.Date).Days + 1;

    /// <summary>In the client's words a day that only waits for its midnight is below 0.</summary>
    public static int Progress(int day, DateTime bought, DateTime now) => bought == default ? 0 : day <= Open(bought, now) ? 1 : -1;
}

/// <summary>An offer beside the gifts of the very first purchase: stages whose gifts each wait for another purchase.</summary>
public sealed class FirstRecharges : Feature
{
    const int Row = 10001;

    public sealed class Offer
    {
        public int Stage = 1;
        public DateTime Bought;
        public List<int> Claimed = [];
    }

    Release_ActFirstConfigVo? Config => Realm.Tables.Get<Release_ActFirstConfigVo>(Row);

    /// <summary>Without days once all stages are done.</summary>
    Release_FirstRechargeMessageVo Describe(Role role)
    {
        var offer = role.State<Offer>();
        return new()
        {
            stage = offer.Stage,
            taskList = [.. Enumerable.Range(1, Config?.SlotsOf(offer.Stage).Count ?? 0).Select(day => new Release_TaskMessageVo
            {
                taskId = day, execTime = offer.Bought, progress = GiftDays.Progress(day, offer.Bought, Now),
                receiveProgress = offer.Claimed.Contains(day) ? 1 : 0,
            })],
        };
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.firstRecharge = Describe(role);

    void Tell(Role role) => role.Push(new Release_FirstRechargePushMessageVo { firstRecharge = Describe(role) });

    public override void Did(Role role, Deed deed, long subject, long count)
    {
        var offer = role.State<Offer>();
        if (deed != Deed.GoldBought || offer.Bought != default || Config?.SlotsOf(offer.Stage) is not { Count: > 0 }) return;
        offer.Bought = Now;
        Tell(role);
    }

    public override void NewDay(Role role)
    {
        if (role.Online && role.State<Offer>().Bought != default) Tell(role);
    }

    [Request(311015)]
    void Claim(Session s, Release_ReceiveFirstRechargeAwardReqSendVo request)
    {
        var (role, offer) = (s.Role, s.Role.State<Offer>());
        var slots = Config?.SlotsOf(offer.Stage) ?? [];
        Refused.If(request.taskId < 1 || request.taskId > slots.Count, Codes.NotFound);
        Refused.If(request.taskId > GiftDays.Open(offer.Bought, Now), Codes.NotReached);
        Refused.If(offer.Claimed.Contains(request.taskId), Codes.Claimed);
        offer.Claimed.Add(request.taskId);
        var slot = slots[request.taskId - 1];
        var items = role.Reward(Config!.GetRewardIdByIndex(slot).Zip(Config.GetRewardNumByIndex(slot)));
        if (offer.Claimed.Count == slots.Count) (offer.Stage, offer.Bought, offer.Claimed) = (offer.Stage + 1, default, []);
        s.Reply(new Release_ReceiveFirstRechargeAwardRespMessageVo { firstRecharge = Describe(role), resource = role.Changes(), items = items });
    }
}
