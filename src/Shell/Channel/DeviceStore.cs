using Engine;

namespace Game.Channel;

/// <summary>
/// Stands in for the store of a phone. It always ends by calling back one of the game's operations by its name: the store can't be used,
/// it doesn't have the product, the purchase is complete ("product,order,time,receipt") or has failed.
/// </summary>
public static class DeviceStore
{
    public static void Buy(ChannelOrder order, string product, Action<string, string> callback)
    {
        if (order.CallbackAddress == "") callback("OnIAPCanMakePaymentsError", "");
        else if (product == "") callback("OnIAPProductConfigError", order.GoodsId);
        else
            PayDesk.Open(order, (outcome, receipt) =>
            {
                if (outcome == PayOutcome.Paid)
                    callback("OnIAPCompleteTransaction", $"{product},{order.GameOrderId},{FrameClock.Current.Source.GetUtcNow().ToUnixTimeSeconds()},{receipt}");
                else callback(outcome == PayOutcome.Unreachable ? "OnIAPCanMakePaymentsError" : "OnIAPFailedTransaction", $"{outcome}");
            }, PayDesk.Receipt);
    }
}
