using TLVCodec;
using Xunit;

namespace Net;

public class OpenChestsSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int num;
}

public class AwardVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int itemId;
    [AMessageMember(2)] public int itemNum;
}

public class RoleVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public string? name;
    [AMessageMember(3)] public int level;
    [AMessageMember(4)] public bool online;
    [AMessageMember(5)] public float luck;
    [AMessageMember(6)] public int[]? team;
    [AMessageMember(7)] public List<int> days = [];
}

public class BundleVo : Release_BaseMessageVo
{
    [AMessageMember(2)] public List<AwardVo> items = [];
    [AMessageMember(4)] public RoleVo? role;
}

public class OpenChestsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public BundleVo? resource;
    [AMessageMember(2)] public List<AwardVo> awards = [];
}

/// <summary>Bytes worked out by hand: both ends share the codec, so a mistake on both sides must not hide.</summary>
public class CodecTests
{
    readonly MessageCodec codec = new();

    public CodecTests()
    {
        codec.Init();
        codec.AddSendVoProtocol(typeof(OpenChestsSendVo), 317001);
        codec.AddProtocolMessageVo(317002, typeof(OpenChestsMessageVo));
        codec.AddProtocolMessageVo(399033, typeof(AwardVo));
        codec.AddProtocolMessageVo(399047, typeof(BundleVo));
        codec.AddProtocolMessageVo(399004, typeof(RoleVo));
    }

    static byte[] Hex(string bytes) => Convert.FromHexString(bytes.Replace(" ", ""));
    static string Hex(BWriter writer) => string.Join(' ', writer.ToArray().Select(b => b.ToString("X2")));

    [Theory]
    [InlineData(0, "40")]
    [InlineData(63, "7F")]
    [InlineData(64, "C0 01")]
    [InlineData(8191, "FF 7F")]
    [InlineData(8192, "C0 80 01")]
    [InlineData(317001, "C9 D9 26")]
    [InlineData(2147483647, "FF FF FF FF 0F")]
    [InlineData(-1, "3F")]
    [InlineData(-64, "00")]
    [InlineData(-65, "BF 7E")]
    [InlineData(-128, "80 7E")]
    [InlineData(-8192, "80 00")]
    [InlineData(-8193, "BF FF 7E")]
    [InlineData(-2147483648, "80 80 80 80 70")]
    [InlineData(1700000000000, "C0 A0 AB FE F9 62")]
    public void Integers_take_as_few_bytes_as_they_need(long value, string bytes)
    {
        var writer = new BWriter();
        writer.WriteLongAndCompress(value);
        Assert.Equal(bytes, Hex(writer));
        Assert.Equal(value, new BReader(Hex(bytes)).ReadLongAndDecompression());
        if (value == (int)value) Assert.Equal(value, new BReader(Hex(bytes)).ReadIntAndDecompression());
    }

    [Fact]
    public void Every_width_of_integer_survives()
    {
        for (var shift = 0; shift < 64; shift++)
            foreach (var value in (long[])[1L << shift, -1L << shift, (1L << shift) - 1, long.MaxValue, long.MinValue])
            {
                var writer = new BWriter();
                writer.WriteLongAndCompress(value);
                Assert.Equal(value, new BReader(writer.ToArray()).ReadLongAndDecompression());
            }
    }

    [Fact]
    public void A_request_writes_its_fields_in_order_and_then_the_step()
    {
        var writer = new BWriter();
        codec.Encode(new OpenChestsSendVo { id = 1001, num = 5, step = 1050 }, writer);
        Assert.Equal("C9 D9 26 41 42 E9 0F 42 41 45 E6 01 42 DA 10", Hex(writer));
        var back = Assert.IsType<OpenChestsSendVo>(codec.UnSerializeRequest([2, .. writer.ToArray()], out var protocol));
        Assert.Equal((317001, 1001, 5, 1050), (protocol, back.id, back.num, back.step));
    }

    [Fact]
    public void A_response_knows_what_arrived()
    {
        var message = Assert.IsType<OpenChestsMessageVo>(codec.UnSerialize(
            Hex("02 CA D9 26 42 51 42 47 41 42 E9 0F 42 41 42 47 41 41 47 42 42 EC 04 7C 42 40 40 E3 01 41 40"), out var protocol));
        Assert.Equal(317002, protocol);
        Assert.Equal([(1001, 2), (7, 300)], message.awards.Select(a => (a.itemId, a.itemNum)));
        Assert.Equal(["awards", "ret"], message.lists.Select(f => f.fieldInfo.Name));
        Assert.True(message.ContainFieldInfo("ret"));
        Assert.False(message.ContainFieldInfo("curTime"));
    }

    [Fact]
    public void Records_nest()
    {
        var message = (OpenChestsMessageVo)codec.UnSerialize(Hex("02 CA D9 26 41 45 44 43 41 41 45"), out _)!;
        Assert.Equal(5, message.resource!.role!.roleid);
    }

    [Fact]
    public void A_blank_record_sends_what_it_was_given_and_zeros_too()
    {
        var role = codec.Blank<RoleVo>();
        role.level = 0;
        role.online = false;
        role.name = "abc";
        var writer = new BWriter();
        codec.Encode(role, writer);
        Assert.Equal("DC DA 30 42 44 43 61 62 63 43 41 40 44 41 00", Hex(writer));
    }

    [Fact]
    public void A_whole_record_survives_the_wire()
    {
        var role = new RoleVo
        {
            roleid = long.MinValue, name = new string('曹', 5000), level = -7, online = true, luck = 1.5f, team = [1, -70, 100000],
            days = [.. Enumerable.Range(0, 300)], curTime = new DateTime(2026, 12, 24, 23, 59, 1, DateTimeKind.Local),
        };
        var writer = new BWriter();
        codec.Encode(new OpenChestsMessageVo { resource = new BundleVo { role = role } }, writer);
        var back = ((OpenChestsMessageVo)codec.UnSerialize([2, .. writer.ToArray()], out _)!).resource!.role!;
        Assert.Equal((role.roleid, role.name, role.level, role.online, role.luck, role.curTime),
            (back.roleid, back.name, back.level, back.online, back.luck, back.curTime));
        Assert.Equal(role.team, back.team);
        Assert.Equal(role.days, back.days);
    }

    [Fact]
    public void An_update_changes_what_arrived_and_nothing_else()
    {
        var kept = new BundleVo
        {
            items = [new() { itemId = 1, itemNum = 10 }, new() { itemId = 2, itemNum = 20, operate = 7 }],
            role = new() { roleid = 5, name = "old" },
        };
        var first = kept.items[1];

        var update = codec.Blank<BundleVo>();
        update.items = [codec.Blank<AwardVo>(), new() { itemId = 3 }];
        (update.items[0].itemId, update.items[0].itemNum) = (2, 0);
        kept.UpdateData(Travel(update));
        Assert.Equal([(1, 10), (2, 0), (3, 0)], kept.items.Select(i => (i.itemId, i.itemNum)));
        Assert.Same(first, kept.items[1]);
        Assert.Equal(7, first.operate);
        Assert.Equal("old", kept.role.name);

        kept.UpdateData(Travel(new BundleVo { role = new() { roleid = 6 } }));
        Assert.Equal(3, kept.items.Count); // an empty list of records takes nothing away
        Assert.Null(kept.role.name); // a record inside is replaced whole
    }

    BundleVo Travel(BundleVo bundle)
    {
        var writer = new BWriter();
        writer.WriteByte(2);
        codec.Encode(bundle, writer);
        return (BundleVo)codec.UnSerialize(writer.ToArray(), out _)!;
    }
}
