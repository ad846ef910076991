using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace TLVCodec;

/// <summary>
/// A read position over one body. Reading past the end yields zeros. What can't be honest (a negative length, one beyond the whole
/// body) makes the reader fail: it then has nothing left, and whoever decodes the current record drops it.
/// </summary>
public sealed class BReader(byte[] data) : IDisposable
{
    const int MaxDepth = 64;
    const int MaxRecords = 1 << 17;
    const int MaxComplaints = 16;

    int position;
    int end = data.Length;
    int depth;
    int records;
    long missing;
    int complaints;

    public bool HasRemain => position < end;
    public string? Failure { get; private set; }

    public byte ReadByte()
    {
        if (position < end) return data[position++];
        Complain("ReadByteByLen error  ");
        return 0;
    }

    public bool ReadBool() => ReadByte() != 0;

    public int ReadIntAndDecompression() => (int)ReadLongAndDecompression();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public long ReadLongAndDecompression()
    {
        var at = position;
        if (at < end && data[at] < 128)
        {
            position = at + 1;
            return data[at] - 64;
        }
        return ReadGroups();
    }

    long ReadGroups()
    {
        var first = ReadByte();
        if (first < 128) return first - 64;
        long value = first & 0x3F;
        var shift = 6;
        int next;
        do
        {
            next = ReadByte();
            if (shift < 64) value |= (long)(next & 0x7F) << shift;
            shift += 7;
        }
        while (next >= 128);
        return (first & 0x40) == 0 && shift < 64 ? value | -1L << shift : value;
    }

    public float ReadFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public string ReadString()
    {
        var count = ReadCount();
        return count > 0 ? Encoding.UTF8.GetString(Take(count)) : "";
    }

    public byte[] ReadByteByLen(int count) => Take(count).ToArray();

    /// <summary>
    /// The number of elements or bytes that follow, 0 for none. More of them than bytes left is borne only as far as the body is long,
    /// so that a few bytes can't claim memory without end.
    /// </summary>
    public int ReadCount()
    {
        var count = ReadIntAndDecompression();
        if (count <= end - position) return Math.Max(count, 0);
        missing += Math.Min(count, data.Length) - (end - position);
        if (count <= data.Length && missing <= data.Length) return count;
        Fail("count " + count);
        return 0;
    }

    /// <summary>Narrows the reader to the next bytes. Give the result to <see cref="Leave"/>.</summary>
    internal Window Enter(int length)
    {
        var window = new Window(position + length, end);
        if ((uint)length <= (uint)(end - position)) end = position + length;
        else if (length < 0 || length > data.Length) Fail("length " + length);
        else
        {
            Complain("ReadByteByLen error len: " + length);
            window = new Window(position, end);
            end = position;
        }
        return window;
    }

    internal void Leave(Window window)
    {
        if (Failure != null) return;
        position = window.Next;
        end = window.End;
    }

    /// <summary>Begins a record, down to a depth and up to a number that no honest message has.</summary>
    internal bool Descend()
    {
        depth++;
        if (depth > MaxDepth || ++records > MaxRecords) Fail($"{records} records, {depth} deep");
        return Failure == null;
    }

    /// <summary>Ends a record. When it failed, gives the reason, and the reader is sound again for the record around it.</summary>
    internal string? Ascend()
    {
        depth--;
        var failure = Failure;
        if (records <= MaxRecords) Failure = null;
        return failure;
    }

    internal void Fail(string reason)
    {
        Failure ??= reason;
        position = end;
    }

    /// <summary>A body made of nothing but faults doesn't fill the log.</summary>
    internal void Complain(string text)
    {
        if (complaints++ < MaxComplaints) Engine.Log.Error(text);
    }

    public void Dispose() => position = end;

    ReadOnlySpan<byte> Take(int count)
    {
        if (count <= end - position)
        {
            position += count;
            return data.AsSpan(position - count, count);
        }
        Complain("ReadByteByLen error len: " + count);
        return new byte[count];
    }

    internal readonly record struct Window(int Next, int End);
}
