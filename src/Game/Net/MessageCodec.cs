using System.Collections.Concurrent;
using TLVCodec;

/// <summary>
/// The numbers of all messages, and their way into bytes and back. An ordinary class: the client has one, the realm another.
/// Filled at start and only read afterwards.
/// </summary>
public class MessageCodec
{
    readonly Dictionary<string, int> dicSendVo_Protocol = [];
    readonly Dictionary<int, Type> dicProtocol_SendVo = [];
    readonly Dictionary<int, Type> dicProtocol_MessageVo = [];
    readonly Dictionary<Type, int> dicMessageVo_Protocol = [];
    readonly Dictionary<Type, ABaseCodec> dicFieldType_Codec = [];
    readonly ConcurrentDictionary<Type, MessageLayout> layouts = new();
    readonly ConcurrentDictionary<Type, Release_BaseMessageVo> blanks = new();

    /// <summary>Registers the value codecs.</summary>
    public virtual void Init()
    {
        foreach (ABaseCodec codec in (ABaseCodec[])[
            new BByteCodec(), new BIntCodec(), new BLongCodec(), new BFloatCodec(), new BStringCodec(), new BBoolCodec(),
            new BDateTimeCodec(), new BByteArrayCodec(), new BIntArrayCodec(), new BLongArrayCodec(), new BFloatArrayCodec(),
            new BStringArrayCodec(), new BBoolArrayCodec()])
            RegistCodec(codec);
    }

    public virtual void Clear()
    {
        dicSendVo_Protocol.Clear();
        dicProtocol_SendVo.Clear();
        dicProtocol_MessageVo.Clear();
        dicMessageVo_Protocol.Clear();
        dicFieldType_Codec.Clear();
        layouts.Clear();
    }

    public void AddSendVoProtocol(Type pClass, int pProtocol)
    {
        dicSendVo_Protocol[pClass.FullName!] = pProtocol;
        dicProtocol_SendVo[pProtocol] = pClass;
    }

    public void AddProtocolMessageVo(int pProtocol, Type pClass)
    {
        if (!dicProtocol_MessageVo.TryAdd(pProtocol, pClass))
            Engine.Log.Error($"dicProtocol_MessageVo Add Dup Key : {pProtocol} Value : {pClass.Name}");
        if (!dicMessageVo_Protocol.TryAdd(pClass, pProtocol))
            Engine.Log.Error($"dicMessageVo_Protocol Add Dup Key : {pClass.Name} Value : {pProtocol}");
    }

    public int GetSendVoProtocol(string pClassName) => dicSendVo_Protocol.GetValueOrDefault(pClassName);
    public Type? GetSendVoByProtocol(int pProtocol) => dicProtocol_SendVo.GetValueOrDefault(pProtocol);
    public Type? GetMessageVoByProtocol(int pProtocol) => dicProtocol_MessageVo.GetValueOrDefault(pProtocol);
    public int GetProtocolByMessageVo(Type pClass) => dicMessageVo_Protocol.GetValueOrDefault(pClass);

    public void RegistCodec(ABaseCodec pCodec) => dicFieldType_Codec[pCodec.GetTargetType()] = pCodec;

    public ABaseCodec? GetCodec(Type pType) => pType.BaseType == typeof(Release_BaseMessageVo)
        ? (ABaseCodec)Activator.CreateInstance(typeof(BBaseMessageVoCodec<>).MakeGenericType(pType), this)!
        : dicFieldType_Codec.GetValueOrDefault(pType);

    public Codec<T> GetCodec<T>() where T : notnull =>
        GetCodec(typeof(T)) as Codec<T> ?? throw new NotSupportedException("序列化成员 不支持的类型:" + typeof(T).FullName);

    public Dictionary<int, BMyFieldInfo> GetDicFieldInfo(Type pClass) => MessageMember.Of(pClass).ToDictionary(m => m.Id, m => new BMyFieldInfo(m));

    MessageLayout Layout(Type type) => layouts.GetOrAdd(type, static (t, me) => MessageLayout.Make(t, me), this);

    // ---- out

    /// <summary>Number and fields of a request. One that has no number writes nothing.</summary>
    public void Encode(Release_BaseSendVo pSendVo, BWriter pWriter) => Encode(pSendVo, GetSendVoProtocol(pSendVo.GetType().FullName!), pWriter);

    /// <summary>Number and fields of a response or push.</summary>
    public void Encode(Release_BaseMessageVo pMessage, BWriter pWriter) => Encode(pMessage, GetProtocolByMessageVo(pMessage.GetType()), pWriter);

    /// <summary>
    /// A record that sends only what is assigned to it from now on, zeros and false included, while a record made with new sends every
    /// number it has. For a record that the client merges into its own. Its lists are null until they are assigned.
    /// </summary>
    public T Blank<T>() where T : Release_BaseMessageVo, new() => (T)blanks.GetOrAdd(typeof(T), static (_, me) =>
    {
        var blank = new T();
        me.Layout(typeof(T)).Hush(blank);
        return blank;
    }, this).CopyAsBlank();

    internal void EncodeFields(object message, BWriter writer)
    {
        var outer = writer.OnlySaid;
        writer.OnlySaid = message is Release_BaseMessageVo { IsBlank: true };
        if (message.GetType() != typeof(Release_BaseMessageVo)) Layout(message.GetType()).Write(message, writer);
        writer.OnlySaid = outer;

        if (message is Release_BaseSendVo request) MessageLayout.Put(writer, 102, request.step, GetCodec<int>());
        if (message is not Release_BaseMessageVo common) return;
        if (common.ret != 0) MessageLayout.Put(writer, 99, common.ret, GetCodec<int>());
        MessageLayout.Put(writer, 100, common.curTime, GetCodec<DateTime>());
        if (common.operate != 0) MessageLayout.Put(writer, 101, common.operate, GetCodec<int>());
    }

    /// <summary>The same under a number of one's own: an answer that only refuses has no class.</summary>
    public void Encode(object message, int protocol, BWriter writer)
    {
        if (protocol == 0)
        {
            Engine.Log.Error("vo protocol 0 " + message);
            return;
        }
        writer.WriteIntAndCompress(protocol);
        EncodeFields(message, writer);
    }

    // ---- in

    /// <summary>Decodes the body of a frame that came from the server. Null when it can't be read.</summary>
    public Release_BaseMessageVo? UnSerialize(byte[] pBody, out int pProtocol)
    {
        var reader = Open(pBody, out pProtocol);
        var message = Decode(pProtocol, reader);
        if (message == null) Engine.Log.Error("协议号错误或者是没有相应的baseMessageVo类." + pProtocol);
        return message;
    }

    /// <summary>Decodes the body of a frame that came from a client. Null when it can't be read.</summary>
    public Release_BaseSendVo? UnSerializeRequest(byte[] pBody, out int pProtocol)
    {
        var reader = Open(pBody, out pProtocol);
        return GetSendVoByProtocol(pProtocol) is { } type ? (Release_BaseSendVo?)DecodeFields(pProtocol, type, reader) : null;
    }

    /// <summary>Fills a record of the class registered under the number from the rest of the reader.</summary>
    public Release_BaseMessageVo? Decode(int pProtocol, BReader pReader)
    {
        if (pProtocol < 1) pReader.Complain("protocol error:" + pProtocol);
        else if (GetMessageVoByProtocol(pProtocol) is { } type) return (Release_BaseMessageVo?)DecodeFields(pProtocol, type, pReader);
        else pReader.Complain("MessageVo 未注册:" + pProtocol);
        return null;
    }

    static BReader Open(byte[] body, out int protocol)
    {
        var reader = new BReader(body);
        reader.ReadByte();
        protocol = reader.ReadIntAndDecompression();
        return reader;
    }

    object? DecodeFields(int protocol, Type type, BReader reader)
    {
        var layout = Layout(type);
        var message = reader.Descend() ? layout.Create() : null;
        var record = message as Release_BaseMessageVo;
        while (message != null && reader.HasRemain)
        {
            var id = reader.ReadIntAndDecompression();
            if (id < 1)
            {
                reader.Complain($"idField error!!! protocol : {protocol} ,idField = {id}");
                break;
            }
            var window = reader.Enter(reader.ReadIntAndDecompression());
            if (reader.Failure != null) break;
            if (layout.Read(message, id, reader) || ReadCommon(message, id, reader)) record?.AddArrived(id);
            reader.Leave(window);
        }
        if (reader.Ascend() is not { } failure) return message;
        reader.Complain($"{protocol} Decode Error : {failure}");
        return null;
    }

    bool ReadCommon(object message, int id, BReader reader)
    {
        switch (message)
        {
            case Release_BaseMessageVo record when id == 99: record.ret = reader.ReadIntAndDecompression(); return true;
            case Release_BaseMessageVo record when id == 100: record.curTime = GetCodec<DateTime>().Read(reader); return true;
            case Release_BaseMessageVo record when id == 101: record.operate = reader.ReadIntAndDecompression(); return true;
            case Release_BaseSendVo request when id == 102: request.step = reader.ReadIntAndDecompression(); return true;
            default: return false;
        }
    }
}
