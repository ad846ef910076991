using System.Collections.Specialized;
using System.Globalization;
using System.Security.Cryptography;
using Game.Item;
using Game.Login;
using Game.Recharge;
using Realm.Item;

namespace Realm.Recharge;

/// <summary>A feature that sells something for money: a card, a bag. The product's gold comes from its order, all else from the feature.</summary>
public interface ISellForMoney
{
    bool Sells(int product);

    /// <summary>Refuses a player who can't have it now. Asked when he orders, and again before he pays.</summary>
    void Check(Role role, int product);

    /// <summary>Gives what was paid for, maybe days ago, and tells his client.</summary>
    void Deliver(Role role, int product, DateTime paid);
}

/// <summary>
/// What players buy for money. An order is for one product; it is paid at its address on the web side and delivered once, at once, or when
/// the client hands in the receipt that a store gave it.
/// </summary>
public sealed class Orders : Feature
{
    /// <summary>Where orders are paid. Without "take" it only tells how things stand.</summary>
    public const string Page = "/recharge";

    /// <summary>The type of products that bring nothing but gold.</summary>
    const int Gold = 1;
    const int MostUnpaid = 10;

    public sealed class Book
    {
        public List<Order> Orders = [];
        /// <summary>Every product he has ever bought.</summary>
        public List<int> Bought = [];
        public DateTime FirstBought;
    }

    public sealed class Order
    {
        public string Id = "";
        public int Product;
        /// <summary>Proves that it is paid.</summary>
        public string? Receipt;
        public DateTime Paid;
        public bool Delivered;
    }

    public override void Start() => Realm.Serve(Page, Answer);

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.rgInfo = Describe(role);

    /// <summary>Status 1 would show the button of the first recharge for ever.</summary>
    static Release_RechargeInfoMessageVo Describe(Role role) => new() { roleid = role.Id, status = 0, list = [.. role.State<Book>().Bought] };

    Release_RechargeConfigVo Product(int id) => RowOf<Release_RechargeConfigVo>(id);

    ISellForMoney? SellerOf(int product) => Realm.Features.OfType<ISellForMoney>().FirstOrDefault(seller => seller.Sells(product));

    void Check(Role role, Release_RechargeConfigVo product)
    {
        var seller = SellerOf(product.id);
        Refused.If(seller == null && product.recharge_type != Gold, Codes.NotAvailable);
        seller?.Check(role, product.id);
    }

    [Request(321001)]
    void Open(Session s, Release_GetOrderReqSendVo request)
    {
        var product = Product(request.rgid);
        Check(s.Role, product);
        var orders = s.Role.State<Book>().Orders;
        if (orders.Where(static order => order.Receipt == null).Skip(MostUnpaid - 1).Any()) orders.Remove(orders.First(static order => order.Receipt == null));
        // Nobody can guess it: whoever names it may pay it.
        var order = new Order { Id = $"{s.Role.Id}-{RandomNumberGenerator.GetHexString(32, lowercase: true)}", Product = product.id };
        orders.Add(order);
        s.Reply(new Release_GetOrderRespMessageVo { orderId = order.Id });
    }

    (Role Role, Order Order)? Find(string? id)
    {
        if (!long.TryParse(id?.Split('-')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var owner) || Realm.Find(owner) is not { } role) return null;
        return role.State<Book>().Orders.Find(order => order.Id == id) is { } order ? (role, order) : null;
    }

    /// <summary>"take" is "goods" for who wants them at once, "receipt" for a store, whose client brings it.</summary>
    object? Answer(NameValueCollection query)
    {
        if (Find(query["order"]) is not var (role, order)) return null;
        var take = query["take"];
        var paid = order.Receipt != null || take != null && Pay(role, order);
        if (paid && take == "goods") Deliver(role, order);
        return new { purse = Get<Purses>().Of(role).Yuan, paid, receipt = take == "receipt" ? order.Receipt : null };
    }

    bool Pay(Role role, Order order)
    {
        // What he has paid for and not fetched is his first, or he would pay twice for what is sold once.
        foreach (var earlier in role.State<Book>().Orders.Where(earlier => earlier.Product == order.Product && earlier.Receipt != null)) Deliver(role, earlier);
        try
        {
            var product = Product(order.Product);
            Check(role, product);
            Get<Purses>().Take(role, (decimal)product.money);
            (order.Receipt, order.Paid) = (RandomNumberGenerator.GetHexString(32, lowercase: true), Now);
            return true;
        }
        catch (Refused)
        {
            role.Push(new Release_PayNotifyMessageVo { orderId = order.Id, status = 0, rgInfo = Describe(role) });
            return false;
        }
    }

    /// <summary>The answer with a receipt may have been lost, and then nobody brings it.</summary>
    public override void Settled(Role role)
    {
        foreach (var order in role.State<Book>().Orders.Where(static order => order.Receipt != null)) Deliver(role, order);
    }

    void Deliver(Role role, Order order)
    {
        if (order.Delivered) return;
        order.Delivered = true;
        var (product, book) = (Product(order.Product), role.State<Book>());
        var bought = book.Bought;
        if (book.FirstBought == default) book.FirstBought = Now;
        var extra = bought.Contains(product.id) ? product.give_gold : product.first_give;
        role.Push(new Release_PushShowItemsMessageVo { showItems = role.Reward([(Resources.Gold, product.get_gold + extra)]) });
        if (!bought.Contains(product.id)) bought.Add(product.id);
        Get<Resources>().Bought(role, product.get_gold);
        role.Push(new Release_PayNotifyMessageVo { orderId = order.Id, status = 1, rgInfo = Describe(role) });
        SellerOf(product.id)?.Deliver(role, product.id, order.Paid);
        role.Did(Deed.GoldBought, count: product.get_gold);
    }

    /// <summary>Confirms a receipt as often as it comes; only the first time brings the goods.</summary>
    [Request(321003)]
    void Verify(Session s, Release_OrderVerifyReq request)
    {
        if (Find(request.orderId) is not var (role, order) || role != s.Role) throw new Refused(Codes.NotFound);
        Refused.If(order.Receipt == null || order.Receipt != request.receipt, Codes.BadRequest);
        Deliver(role, order);
        s.Reply(new Release_OrderVerifyMessageVo { orerid = order.Id });
    }
}
