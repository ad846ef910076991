using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace TLVCodec;

/// <summary>A growable stream of bytes in the format of the wire.</summary>
public sealed class BWriter : IDisposable
{
    byte[] data = new byte[256];
    int length;

    /// <summary>The record being written sends only what it was given.</summary>
    internal bool OnlySaid;

    public int Length => length;
    public ReadOnlySpan<byte> Written => data.AsSpan(0, length);

    public void WriteByte(byte value)
    {
        if (length == data.Length) Grow(1);
        data[length++] = value;
    }

    public void WriteBool(bool value) => WriteByte(value ? (byte)1 : (byte)0);

    public void WriteIntAndCompress(int value) => WriteLongAndCompress(value);

    /// <summary>Six bits and a sign in the first byte, seven in each further one, lowest first; the top bit says that more follow.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void WriteLongAndCompress(long value)
    {
        if (length + 10 > data.Length) Grow(10);
        if ((ulong)(value + 64) < 128) data[length++] = (byte)(value + 64);
        else WriteGroups(value);
    }

    void WriteGroups(long value)
    {
        var sign = value < 0 ? 0 : 0x40;
        var at = length;
        data[at++] = (byte)((int)value & 0x3F | sign | 0x80);
        value >>= 6;
        // The last group of a negative number has no bit to show its sign, so -128 still fits into it.
        while (value is >= 128 or < -128)
        {
            data[at++] = (byte)(value & 0x7F | 0x80);
            value >>= 7;
        }
        data[at++] = (byte)(value & 0x7F);
        length = at;
    }

    public void WriteFloat(float value)
    {
        if (length + 4 > data.Length) Grow(4);
        BinaryPrimitives.WriteSingleLittleEndian(data.AsSpan(length), value);
        length += 4;
    }

    public void WriteString(string value)
    {
        var count = Encoding.UTF8.GetByteCount(value);
        WriteIntAndCompress(count);
        if (length + count > data.Length) Grow(count);
        length += Encoding.UTF8.GetBytes(value, data.AsSpan(length));
    }

    public void WriteBytes(ReadOnlySpan<byte> bytes)
    {
        if (length + bytes.Length > data.Length) Grow(bytes.Length);
        bytes.CopyTo(data.AsSpan(length));
        length += bytes.Length;
    }

    /// <summary>Keeps a place for the length of what is written from here to <see cref="Close"/>.</summary>
    public int Open()
    {
        WriteByte(0);
        return length;
    }

    public void Close(int start)
    {
        var count = length - start;
        if (count < 64)
        {
            data[start - 1] = (byte)(count + 64);
            return;
        }
        // A long value moves up by the bytes that its length needs beyond the one kept.
        var end = length;
        WriteIntAndCompress(count);
        Span<byte> head = stackalloc byte[10];
        head = head[..(length - end)];
        data.AsSpan(end, head.Length).CopyTo(head);
        data.AsSpan(start, count).CopyTo(data.AsSpan(start - 1 + head.Length));
        head.CopyTo(data.AsSpan(start - 1));
        length = end + head.Length - 1;
    }

    public byte[] ToArray() => Written.ToArray();

    public void Dispose() => length = 0;

    void Grow(int more) => Array.Resize(ref data, Math.Max(data.Length * 2, length + more));
}
