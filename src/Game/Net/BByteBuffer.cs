using System.Buffers.Binary;

/// <summary>Received bytes that wait for the rest of their frame. It grows only by what has really arrived.</summary>
public sealed class BByteBuffer
{
    const int BUF_UNIT = 512;
    const int Roomy = BUF_UNIT * 10;

    byte[] buf = new byte[BUF_UNIT];
    int position;
    int limit;

    public int Remaing => limit - position;

    /// <summary>Appends a part of the array.</summary>
    public void WriteBytes(byte[] pBytes, int pStart, int pEnd)
    {
        if (pEnd < pStart || pStart < 0 || pStart >= pBytes.Length || pEnd > pBytes.Length) throw new ArgumentOutOfRangeException(nameof(pEnd));
        var count = pEnd - pStart;
        if (position + count > buf.Length)
        {
            var more = count <= BUF_UNIT ? BUF_UNIT : pBytes.Length;
            Array.Resize(ref buf, Math.Max(buf.Length + more, buf.Length * 2));
        }
        Array.Copy(pBytes, pStart, buf, position, count);
        position = limit = position + count;
    }

    /// <summary>The next four bytes as a number, without taking them.</summary>
    public int PeekInt() => BinaryPrimitives.ReadInt32BigEndian(Next(4));

    public int ReadInt()
    {
        var value = PeekInt();
        position += 4;
        return value;
    }

    public byte[] ReadBytes(int pCount)
    {
        var bytes = Next(pCount).ToArray();
        position += pCount;
        return bytes;
    }

    public void Flip() => position = 0;

    /// <summary>Keeps what was not read and makes ready for more.</summary>
    public void Compact()
    {
        if (position > 0) Array.Copy(buf, position, buf, 0, Remaing);
        position = limit = Remaing;
    }

    public void Clear()
    {
        position = limit = 0;
        if (buf.Length > Roomy) buf = new byte[BUF_UNIT];
    }

    ReadOnlySpan<byte> Next(int count) => count <= Remaing ? buf.AsSpan(position, count) : throw new InvalidOperationException("buffer under flow");
}
