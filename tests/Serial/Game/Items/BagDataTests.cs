using Game.Bag;
using Game.Item;
using Game.Login;
using Xunit;

public sealed class BagDataTests : IDisposable
{
    readonly Player _player = new();

    static Release_ItemData Items => Release_ItemData.g_Ins;
    static Release_BagData Bag => Release_BagData.g_Ins;

    public BagDataTests()
    {
        _player.Add(new Release_ItemData(), new Release_BagData());
        _player.Table("commonitem", "id,nameChinese,descChinese,descChinese1,type,subType,useType,max,priority", "int,string,string,string,int,int,int,int,int",
            "1000001,元宝,可充值,可获得,0,0,0,0,9", "1000002,银币,,,0,1,1,0,9", "1000003,粮草,,,0,1,1,0,8", "1000007,功勋,,,0,1,1,0,1",
            "1010101,酒,,,1,1,2,10,5", "1040101,锤,,,4,1,2,0,5", "1040201,铁,Vip可得,可得,4,2,2,0,7", "1080001,片,,,8,1,2,0,7", "1060101,箱,,,6,1,2,0,6");
        _player.Table("vip", "id,Alc_max,lig_max", "int,int,int", "1,5,0");
        _player.Table("language", "id,Chinese", "int,string", "22,满仓");
        _player.Role = new Release_RoleMessageVo { coin = 300, food = 999999, vipLevel = 1, silver_capacity = 300, grain_capacity = 1000000 };
    }

    public void Dispose()
    {
        EventMgr.g_Ins.CleanAllGlobal();
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    static void Hold(int id, int count)
    {
        var push = Wire.Carry(new Release_PushResourceMessageVo { resource = new() { items = [new() { itemid = id, itemNum = count }] } });
        Items.UpdateItem(push.resource!.items);
    }

    [Fact]
    public void The_bag_sorts_what_may_lie_in_it_into_two_tabs()
    {
        Assert.Empty(Bag.GetBagItemVoList(BagItemType.PropType));
        Hold(1060101, 3);
        Bag.UpdateBagData();
        Bag.UpdateBagData();
        Assert.Equal([(1000002, 300), (1000003, 999999), (1060101, 3), (1040101, 0), (1010101, 0), (1000007, 0)],
            Bag.GetBagItemVoList(BagItemType.PropType).Select(e => (e.itemId, e.number)));
        Assert.Equal([1080001, 1040201], Bag.GetBagItemVoList(BagItemType.MaterialType).Select(e => e.itemId));
    }

    [Fact]
    public void Gains_are_told_and_losses_only_shown()
    {
        var (gained, changed) = (new List<int>(), new List<int>());
        Items.v_OnGetItemDelegate = gained.Add;
        EventMgr.g_Ins.AddGlobalListen(EventID.E_UPDATE_ITEM, _ => changed.Add(Items.GetItemCount(Items.GetTempItemID())));
        foreach (var count in (int[])[5, 3, 4]) Hold(1010101, count);
        Assert.Equal([5, 3, 4], changed);
        Assert.Equal([1010101, 1010101], gained);
    }

    [Theory]
    [InlineData(1010101, 14, false, "14/15")] // five more with the VIP level
    [InlineData(1010101, 15, true, "15/15")]
    [InlineData(1000002, 300, true, "300")]
    [InlineData(1000003, 999999, false, "满仓")]
    [InlineData(1000006, int.MaxValue, false, "2147483647")]
    public void What_is_held_is_compared_with_the_most(int id, int count, bool full, string text)
    {
        if (id > 1000008) Hold(id, count);
        Assert.Equal(full, Items.IsFull(id));
        Assert.Equal(text, Release_ItemManager.g_Ins.GetNumOfMostText(id, count));
    }

    [Theory]
    [InlineData(false, 1000001, "可充值")]
    [InlineData(true, 1000001, "可获得")]
    [InlineData(true, 1040201, "可得")]
    [InlineData(false, 1040201, "Vip可得")]
    public void Nothing_speaks_of_buying_where_nothing_is_sold(bool closed, int id, string text)
    {
        var before = AppSetting.v_IsCloseRecharge;
        AppSetting.v_IsCloseRecharge = closed;
        try { Assert.Equal(text, Release_ConfigManager.g_Ins.Get<Release_ItemConfigVo>(id)!.ShownDesc); }
        finally { AppSetting.v_IsCloseRecharge = before; }
    }
}
