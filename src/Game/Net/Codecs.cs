namespace TLVCodec;

/// <summary>Turns the values of one field type into bytes and back.</summary>
public abstract class ABaseCodec
{
    public abstract Type GetTargetType();
    public abstract void Encode(object value, BWriter writer);
    public abstract object? Decode(BReader reader, Type fieldType);
}

/// <summary>The same without boxing: what the compiled message layouts call.</summary>
public abstract class Codec<T> : ABaseCodec where T : notnull
{
    public abstract void Write(T value, BWriter writer);
    public abstract T? Read(BReader reader);

    public override Type GetTargetType() => typeof(T);
    public override void Encode(object value, BWriter writer) => Write((T)value, writer);
    public override object? Decode(BReader reader, Type fieldType) => Read(reader);
}

public sealed class BByteCodec : Codec<byte>
{
    public override void Write(byte value, BWriter writer) => writer.WriteByte(value);
    public override byte Read(BReader reader) => reader.ReadByte();
}

public sealed class BIntCodec : Codec<int>
{
    public override void Write(int value, BWriter writer) => writer.WriteIntAndCompress(value);
    public override int Read(BReader reader) => reader.ReadIntAndDecompression();
}

public sealed class BLongCodec : Codec<long>
{
    public override void Write(long value, BWriter writer) => writer.WriteLongAndCompress(value);
    public override long Read(BReader reader) => reader.ReadLongAndDecompression();
}

public sealed class BFloatCodec : Codec<float>
{
    public override void Write(float value, BWriter writer) => writer.WriteFloat(value);
    public override float Read(BReader reader) => reader.ReadFloat();
}

public sealed class BStringCodec : Codec<string>
{
    public override void Write(string value, BWriter writer) => writer.WriteString(value);
    public override string Read(BReader reader) => reader.ReadString();
}

public sealed class BBoolCodec : Codec<bool>
{
    public override void Write(bool value, BWriter writer) => writer.WriteBool(value);
    public override bool Read(BReader reader) => reader.ReadBool();
}

/// <summary>Milliseconds since 1970 in UTC on the wire, the local time of the program's clock inside.</summary>
public sealed class BDateTimeCodec : Codec<DateTime>
{
    static readonly DateTime s_first = DateTime.MinValue.AddDays(1), s_last = DateTime.MaxValue.AddDays(-1);

    public override void Write(DateTime value, BWriter writer) =>
        writer.WriteLongAndCompress(TimeHelper.Since1970(value).Ticks / TimeSpan.TicksPerMillisecond);

    public override DateTime Read(BReader reader)
    {
        var milliseconds = reader.ReadLongAndDecompression();
        if (milliseconds <= (s_first - DateTime.UnixEpoch).TotalMilliseconds || milliseconds >= (s_last - DateTime.UnixEpoch).TotalMilliseconds)
        {
            reader.Fail("time " + milliseconds);
            return default;
        }
        return TimeHelper.TicksToDateTime(milliseconds, true);
    }
}

/// <summary>Fixed arrays carry their elements bare, one after the other.</summary>
public abstract class BArrayCodec<T>(Codec<T> element) : Codec<T[]> where T : notnull
{
    public override void Write(T[] value, BWriter writer)
    {
        writer.WriteIntAndCompress(value.Length);
        foreach (var item in value) element.Write(item, writer);
    }

    public override T[] Read(BReader reader)
    {
        var count = reader.ReadCount();
        if (count == 0) return [];
        var items = new T[count];
        for (var i = 0; i < count && reader.Failure == null; i++) items[i] = element.Read(reader)!;
        return items;
    }
}

public sealed class BByteArrayCodec() : BArrayCodec<byte>(new BByteCodec());
public sealed class BIntArrayCodec() : BArrayCodec<int>(new BIntCodec());
public sealed class BLongArrayCodec() : BArrayCodec<long>(new BLongCodec());
public sealed class BFloatArrayCodec() : BArrayCodec<float>(new BFloatCodec());
public sealed class BStringArrayCodec() : BArrayCodec<string>(new BStringCodec());
public sealed class BBoolArrayCodec() : BArrayCodec<bool>(new BBoolCodec());

/// <summary>A record inside another: its fields up to the end of the value.</summary>
public sealed class BBaseMessageVoCodec<T>(MessageCodec messages) : Codec<T> where T : Release_BaseMessageVo
{
    public override void Write(T value, BWriter writer) => messages.EncodeFields(value, writer);
    public override T? Read(BReader reader) => (T?)messages.Decode(messages.GetProtocolByMessageVo(typeof(T)), reader);
}

/// <summary>Growable lists carry each element behind its own length. An element that can't be read is left out.</summary>
public sealed class ListCodec<T>(Codec<T> element) : Codec<List<T>> where T : notnull
{
    public override void Write(List<T> value, BWriter writer)
    {
        writer.WriteIntAndCompress(value.Count);
        foreach (var item in value)
        {
            var start = writer.Open();
            element.Write(item, writer);
            writer.Close(start);
        }
    }

    public override List<T> Read(BReader reader)
    {
        var count = reader.ReadCount();
        var items = new List<T>(count);
        for (var i = 0; i < count; i++)
        {
            var window = reader.Enter(reader.ReadIntAndDecompression());
            if (reader.Failure != null) break;
            if (element.Read(reader) is { } item) items.Add(item);
            reader.Leave(window);
        }
        return items;
    }
}
