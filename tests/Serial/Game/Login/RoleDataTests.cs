using Engine;
using Game.General;
using Game.Login;
using Game.Vip;
using TLVCodec;
using Xunit;

public sealed class RoleDataTests : IDisposable
{
    readonly Player _player = new();
    readonly MessageCodec _codec = new();
    readonly List<string> _heard = [];

    static Release_RoleData Data => Release_RoleData.Ins;

    public RoleDataTests()
    {
        if (DataMgr.g_Ins.GetBaseData<Release_GeneralData>() == null) DataMgr.g_Ins.AddBaseData(new Release_GeneralData());
        foreach (var (id, name) in (ReadOnlySpan<(int, string)>)
        [
            (EventID.E_ROLE_LEVEL_CHANGE, "world"), (EventID.E_UPDATE_ROLE, "role"), (EventID.E_UPDATE_ROLE_LEVEL, "level"),
            (EventID.E_WORLD_UPDATE_CONQUER_RED_POINT, "conquest"),
        ])
            EventMgr.g_Ins.AddGlobalListen(id, _ => _heard.Add(name));
        _codec.Init();
        ConnectMessages.Register(_codec);
    }

    public void Dispose()
    {
        EventMgr.g_Ins.CleanAllGlobal();
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    /// <summary>An update as it arrives: only what was assigned is in it.</summary>
    string Update(Action<Release_RoleMessageVo> change)
    {
        var update = _codec.Blank<Release_RoleMessageVo>();
        change(update);
        using var writer = new BWriter();
        writer.WriteByte(0);
        _codec.Encode(new Release_RoleDataPushMsgMessageVo { role = update }, writer);
        _heard.Clear();
        Data.UpdateCurRole(((Release_RoleDataPushMsgMessageVo)_codec.UnSerialize(writer.ToArray(), out _)!).role!);
        return string.Join(' ', _heard);
    }

    [Fact]
    public void Updates_merge_and_tell_what_rose()
    {
        List<int> resources = [];
        Assert.Equal("role", Update(r => (r.roleid, r.level, r.worldLevel, r.rcvOblast, r.coin) = (7, 9, 5, 1, 100)));
        Assert.Equal((9, 9), (Data.curLevel, Data.proLevel));
        Data.updateRoleResourceDelegate += resources.Add;
        Assert.Equal("role", Update(r => (r.coin, r.food) = (0, 50)));
        Assert.Equal((0, 50, 9, 7L), (Data.curRoleMessageVo!.coin, Data.curRoleMessageVo.food, Data.curRoleMessageVo.level, Data.GetCurRoleID()));
        Assert.Equal([Release_Const.ITEM_COIN], resources);
        Assert.Equal("role level", Update(r => r.level = 12));
        Assert.Equal("world conquest role", Update(r => (r.worldLevel, r.rcvOblast) = (6, 2)));
        Data.Reset();
        Assert.Equal((0, 0L, -1), (Data.GetCurRoleCamp(), Data.GetCurRoleID(), Data.disrecommendCamp));
    }

    [Fact]
    public void A_vip_level_beyond_the_last_brings_the_gifts_that_there_are()
    {
        _player.Table("vip", "id,gold", "int,int", "0,0", "1,10", "2,100");
        Update(r => r.vipLevel = 1);
        Update(r => r.vipLevel = 90);
        Assert.Equal([1, 2], Release_VipData.Ins.dicVip_Vo.Keys);
    }

    [Theory]
    [InlineData("2026-12-20", 1)]
    [InlineData("2026-12-01", 20)]
    [InlineData("2025-12-30", 356)] // a year counts 365 days
    public void The_opening_day_is_day_one(string opened, int day)
    {
        Data.SetCurServer(new() { openTime = DateTime.Parse(opened) });
        TimeSystemMgr.g_Ins.SetServerTime(new DateTime(2026, 12, 20, 9, 0, 0));
        Assert.Equal(day, Data.GetCurServerOpenDay());
    }
}
