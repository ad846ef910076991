using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;

/// <summary>What travels between a connection and the code that understands it.</summary>
public abstract class ABaseNetPack
{
    public int protocol;

    public abstract byte[] Serialize();
    public abstract void UnSerialize(byte[] pBytes);
}

/// <summary>One packet of a socket: a whole frame on its way out, or the body of a frame that came in.</summary>
public sealed class ASocketNetPack : ABaseNetPack
{
    public const string Dest0 = "1", Dest1 = "2", Dest6 = "6";

    public int sendVoProtocol;
    public byte[] baseSendVo = [];
    public byte[] baseMessageVo = [];

    public override byte[] Serialize() => baseSendVo;
    public override void UnSerialize(byte[] pBytes) => baseMessageVo = pBytes;

    /// <summary>The server behind the connection, told by the first digit of the number.</summary>
    public byte GetDestModule() => GetDestModule(sendVoProtocol);

    public static byte GetDestModule(int pProtocol) => pProtocol.ToString(CultureInfo.InvariantCulture)[..1] switch
    {
        Dest0 => 1,
        Dest1 => 0,
        Dest6 => 6,
        _ => 2,
    };
}

/// <summary>The reply of the realm's web side.</summary>
public sealed class AJsonNetPack : ABaseNetPack
{
    public JsonNode jsonData = new JsonObject();
    public Release_BaseSendVo? vo;

    public override byte[] Serialize() => Encoding.UTF8.GetBytes(jsonData.ToJsonString());
    public override void UnSerialize(byte[] pBytes) => jsonData = JsonNode.Parse(pBytes) ?? new JsonObject();

    public string ToUrl() => vo?.ToUrl() ?? "";
}
