using Game.Building;
using Game.Item;
using Game.Login;
using Xunit;

public sealed class SpeedUpTests : IDisposable
{
    const int Small = ESpeedUpType.LowHammer, Middle = ESpeedUpType.InHammer, Large = ESpeedUpType.HighHammer;

    readonly Player _player = new();

    public SpeedUpTests()
    {
        _player.Add(new Release_ItemData());
        _player.Table("commonitem", "id,param1", "int,string", $"{Small},300", $"{Middle},1800", $"{Large},7200");
        _player.Table("vip", "id,acc_time,acc_intermediate,acc_senior", "int,int,int,int", "2,60,600,1200");
        _player.Role = new Release_RoleMessageVo { vipLevel = 2 };
    }

    public void Dispose()
    {
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    [Theory]
    [InlineData(60, ESpeedUpType.Gold)]
    [InlineData(60, Large, Large)]                 // wasteful, but nothing else is there
    [InlineData(2400, Small, Small, Middle, Large)] // the middle one takes 2400 from this VIP: it isn't used up whole
    [InlineData(2401, Middle, Small, Middle, Large)]
    [InlineData(8401, Large, Small, Middle, Large)]
    public void The_largest_hammer_that_is_used_up_whole_is_offered_else_a_larger_one_else_gold(float left, int offered, params int[] held)
    {
        foreach (var id in held) Release_ItemData.g_Ins.UpdateItem(new Release_ItemMessageVo { itemid = id, itemNum = 1 });
        Assert.Equal(offered, new AccelerateSelectUseTool().GetApplayAccelerate(left).GoodsId);
    }
}
