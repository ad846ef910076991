using Game.GrainPrinting;
using Game.GrainPrintingShop;
using Xunit;

public sealed class SealDataTests : IDisposable
{
    readonly Player _player = new();

    static Release_GrainPrintingData Seals => Release_GrainPrintingData.Ins;

    public SealDataTests()
    {
        _player.Table("wenyin", "id,wenyintype,wenyinlevel", "int,int,int", "9000101,1,1", "9000103,1,3", "9000202,2,2");
        _player.Table("wenyinlunpan", "id,lunpantype", "int,string", "1001,1", "2001,2", "3001,3", "4001,4");
        _player.Table("curconfig", "id,parameterChinese", "int,string", "8306,2;满");
        _player.Table("att", "id,att_txt,numtype", "int,string,int", "11,攻击+%s,1", "28,功勋+%s%,2");
        _player.Table("language", "id,Chinese", "int,string", "1604,全军", "1704,五行", "1705,金", "1706,木", "1707,水", "1708,火", "1709,土");
        _player.Add(new Release_GrainPrintingData());
        Seals.Init();
    }

    public void Dispose()
    {
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    /// <summary>Two seals of an element are the most here.</summary>
    [Theory]
    [InlineData("0 -1 -1 -1 -1", 0, false)] // nothing in the bag
    [InlineData("0 -1 -1 -1 -1", 9000101, true)]
    [InlineData("-1 -1 -1 -1 -1", 9000101, false)]
    [InlineData("9000101 -1 -1 -1 -1", 9000202, true)]
    [InlineData("9000103 -1 -1 -1 -1", 9000202, false)]
    [InlineData("9000101 9000101 -1 -1 -1", 9000103, true)] // better, though one has to be taken out first
    [InlineData("9000202 9000202 -1 -1 -1", 9000101, false)]
    [InlineData("9000101 9000101 0 -1 -1", 9000101, false)]
    [InlineData("9000101 9000101 0 -1 -1", 9000202, true)]
    public void A_disc_calls_for_what_betters_it(string slots, int inBag, bool calls)
    {
        if (inBag != 0) Seals.UpdateGrainPrint(new() { grainPrintingId = inBag, grainPrintingCount = 1 });
        var disc = new Release_WheelDiscMessageVo { wheelDiscType = 1, grainPrintsId = [.. slots.Split(' ').Select(int.Parse)] };
        Seals.UpdateWheelDiscs(Wire.Carry(new Release_PushWheelDiscMessageVo { wheelDiscs = [disc] }).wheelDiscs);
        Assert.Equal(calls, Seals.GetWheelDisc(1)!.HasWheelDiscRedPoint());
    }

    [Theory]
    [InlineData("0;1;2;3;4;5", 1, 2)]
    [InlineData("0;1;2;3;4;5", 5, 6)]
    [InlineData("2;2;3;5;5;5", 4, 4)]
    [InlineData("1;1;2;3;4;4", 5, 6)] // no quality opens so many
    public void Better_equipment_opens_more_slots(string slots, int slot, int rarity) =>
        Assert.Equal(rarity, Seals.GetUnlockSlotNeedEquipQuality(slot, [.. Cells.AllInts(slots).Select(static (count, i) => (i + 1, count))]));

    [Theory]
    [InlineData("1|0.2;2|0.2;3|0.2;4|0.2;5|0.2", "五行")]
    [InlineData("1|0.3;2|0.45", "金木")] // the weights have digits, too
    [InlineData("3|1", "水")]
    public void A_pool_is_named_after_its_elements(string cell, string name)
    {
        var pool = new Release_GrainPrintStoreConfigVo { type = cell };
        pool.Init();
        Assert.Equal(name, pool.ChangeTypeToName());
    }

    [Fact]
    public void Attributes_say_whom_they_strengthen()
    {
        Assert.Equal("全军攻击+12.5", Seals.GetDesc(11, 12.5f));
        Assert.Equal("功勋+5%", Seals.GetDesc(28, 0.05f));
        Assert.Equal("", Seals.GetDesc(99, 1));
    }
}
