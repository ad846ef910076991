using TLVCodec;

/// <summary>Carries a message from a server to the client, which merges only what has arrived.</summary>
static class Wire
{
    static readonly Lazy<MessageCodec> s_codec = new(() =>
    {
        var codec = new MessageCodec();
        codec.Init();
        ConnectMessages.Register(codec);
        return codec;
    });

    public static T Carry<T>(T message) where T : Release_BaseMessageVo
    {
        using var writer = new BWriter();
        writer.WriteByte(0);
        s_codec.Value.Encode(message, writer);
        return (T)s_codec.Value.UnSerialize(writer.ToArray(), out _)!;
    }

    /// <summary>A record of which only what is assigned here is carried.</summary>
    public static T Part<T>(Action<T> assign) where T : Release_BaseMessageVo, new()
    {
        var record = s_codec.Value.Blank<T>();
        assign(record);
        return record;
    }
}
