using System.Diagnostics;
using Game.Login;
using TLVCodec;
using Xunit;

namespace Net;

/// <summary>Frames bent in every way, for both ends.</summary>
public class HostileFrameTests
{
    const int Frames = 100_000;

    /// <summary>What never ends, or grows with the square of its size, takes longer than any busy machine.</summary>
    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);

    readonly MessageCodec codec = new();

    public HostileFrameTests()
    {
        codec.Init();
        ConnectMessages.Register(codec);
    }

    [Fact]
    public void No_frame_brings_a_decoder_down()
    {
        var random = new Random(20261224);
        byte[][] answers = [.. ConnectMessages.All.Where(e => e.Class?.BaseType == typeof(Release_BaseMessageVo)).Select(e => Body(Sample.Make(e.Class!, random)))];
        byte[][] requests = [.. ConnectMessages.All.Where(e => e.Class?.BaseType == typeof(Release_BaseSendVo)).Select(e => Body(Sample.Make(e.Class!, random)))];
        var (read, most, slowest) = (0, 0L, TimeSpan.Zero);
        for (var i = 0; i < Frames; i++)
        {
            var (answer, request) = (Bend(answers[i % answers.Length], random), Bend(requests[i % requests.Length], random));
            var (before, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            if (codec.UnSerialize(answer, out _) != null) read++;
            if (codec.UnSerializeRequest(request, out _) != null) read++;
            if (i < answers.Length) continue; // the first of each class compiles it
            most = Math.Max(most, (GC.GetAllocatedBytesForCurrentThread() - before) / (answer.Length + request.Length + 100));
            slowest = TimeSpan.FromTicks(Math.Max(slowest.Ticks, Stopwatch.GetElapsedTime(start).Ticks));
        }
        Assert.InRange(read, Frames / 2, Frames * 2 - 1); // neither all sound nor all refused
        Assert.True(most < 100, $"{most} bytes were taken for one that arrived");
        Assert.True(slowest < s_patience, slowest.ToString());
    }

    /// <summary>Few bytes that claim much, again and again in one body.</summary>
    [Theory]
    [InlineData("45 45 FF FF FF 7F 41")] // a team of 134 million generals
    [InlineData("45 44 FF FF 7F 41")] // one of a million, which the body could nearly hold
    [InlineData("41 FF FF 7F")] // a long value that isn't there
    [InlineData("42 44 FF FF 7F 41")]
    [InlineData("46 43 42 40 40")] // empty records
    public void A_claim_costs_no_more_than_it_brings(string claim)
    {
        var unit = Convert.FromHexString(claim.Replace(" ", ""));
        codec.AddProtocolMessageVo(999999, typeof(Claimed));
        var writer = new BWriter();
        writer.WriteByte(0);
        writer.WriteIntAndCompress(999999);
        for (var i = 0; i < 300_000; i++) writer.WriteBytes(unit);
        var (before, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        codec.UnSerialize(writer.ToArray(), out _);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 40L * writer.Length);
        Assert.InRange(Stopwatch.GetElapsedTime(start), TimeSpan.Zero, s_patience);
    }

    public class Claimed : Release_BaseMessageVo
    {
        [AMessageMember(1)] public long number;
        [AMessageMember(2)] public string text = "";
        [AMessageMember(5)] public long[] many = [];
        [AMessageMember(6)] public List<Claimed> inside = [];
    }

    byte[] Body(object message)
    {
        var writer = new BWriter();
        writer.WriteByte(2);
        if (message is Release_BaseSendVo request) codec.Encode(request, writer);
        else codec.Encode((Release_BaseMessageVo)message, writer);
        return writer.ToArray();
    }

    static byte[] Bend(byte[] body, Random random)
    {
        var bytes = random.Next(4) switch
        {
            0 => body[..random.Next(body.Length + 1)],
            1 => [.. body, .. body.AsSpan(random.Next(body.Length))],
            _ => (byte[])body.Clone(),
        };
        for (var changes = random.Next(4); changes > 0 && bytes.Length > 4; changes--)
            bytes[random.Next(4, bytes.Length)] = random.Next(3) == 0 ? (byte)0xFF : (byte)random.Next(256);
        return bytes;
    }
}
