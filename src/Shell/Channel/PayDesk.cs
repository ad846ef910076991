using Engine;
using Game.Enum;
using Game.Mgr;
using Game.Tool;

namespace Game.Channel;

public enum PayOutcome { Paid, Refused, Cancelled, Unreachable }

/// <summary>
/// Where orders are paid on this desktop: with play money, which the realm keeps in a purse for each account. The order's callback address
/// tells what is in it, takes the price and delivers the goods.
/// </summary>
static class PayDesk
{
    const int InFront = 240;

    /// <summary>What is had for the price: the goods at once, or a receipt for them.</summary>
    public const string Goods = "goods", Receipt = "receipt";

    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(5);

    public sealed class Answer
    {
        public double purse;
        public bool paid;
        public string receipt = "";
    }

    static Release_Panel? s_window;

    static Task<Answer?> Ask(ChannelOrder order, string take = "") => Background.Run(async () =>
    {
        using var patience = new CancellationTokenSource(s_patience);
        try
        {
            var address = $"{order.CallbackAddress}?order={Uri.EscapeDataString(order.GameOrderId)}{(take == "" ? "" : "&take=" + take)}";
            return Json.Read<Answer>(await HttpManager.Client.GetStringAsync(address, patience.Token).ConfigureAwait(false));
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or InvalidOperationException or System.Text.Json.JsonException)
        {
            Log.Info($"an order can't be paid: {e.Message}");
            return null;
        }
    });

    /// <summary>Pays without asking.</summary>
    public static void Take(ChannelOrder order, string what, Action<PayOutcome, string> done)
    {
        var taken = Ask(order, what);
        CoroutineHelper.YieldAndCallback(taken, () =>
        {
            if (taken.Result is not { } answer) ShowWindow(order, null, done, what);
            else done(answer.paid ? PayOutcome.Paid : PayOutcome.Refused, answer.receipt);
        });
    }

    /// <summary>Shows the player what he gets for how much, and pays if he likes.</summary>
    public static void Open(ChannelOrder order, Action<PayOutcome, string> done, string what = Goods)
    {
        var asked = Ask(order);
        CoroutineHelper.YieldAndCallback(asked, () => ShowWindow(order, asked.Result, done, what));
    }

    /// <summary>Without an answer from the purse it says that nothing can be paid now.</summary>
    static void ShowWindow(ChannelOrder order, Answer? answer, Action<PayOutcome, string> done, string what)
    {
        if (s_window?.go is not { Alive: true }) s_window = Show("p_pay");
        if (s_window is not { } window)
        {
            done(PayOutcome.Unreachable, "");
            return;
        }
        window.Com<Release_Label>("lbl_goods").Text = order.GoodsName;
        window.Com<Release_Label>("lbl_price").Text = $"{order.Amount:0.##} 元";
        window.Com<Release_Label>("lbl_purse").Text = answer == null ? "" : $"{answer.purse:0.##} 元";
        window.Com<Release_Label>("lbl_short").Text = answer == null ? "暂时无法连接" : answer.purse < order.Amount ? "余额不足" : "";
        window.Com<Release_Button>("btn_take").SetEnable(answer?.purse >= order.Amount);
        Bind("btn_take", () => Take(order, what, done));
        Bind("btn_cancel", () => done(answer == null ? PayOutcome.Unreachable : PayOutcome.Cancelled, ""));
        window.SetActive(true);

        void Bind(string button, Action act) => window.Com<Release_Button>(button).SetClickDelegate(_ =>
        {
            window.SetActive(false);
            act();
        });
    }

    /// <summary>Puts a window of the channel in front of everything.</summary>
    public static Release_Panel? Show(string layout)
    {
        Release_Panel? panel = null;
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(EM_ResPathType.UiPanel, layout), asset =>
        {
            if (asset is not Node root || !UITool.AddChild(root, UiRootMgr.g_Ins.v_GoAnchor)) return;
            panel = BUILibUtil.Ins.CreatePanel(root);
            panel.SetDepthOffset(InFront);
        }, false, true, false);
        return panel;
    }
}
