using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Concentus;

namespace Engine;

/// <summary>Music: Opus in an Ogg file, decoded while it plays.</summary>
sealed class OpusClip : AudioClip
{
    const int Rate = 48000, Frame = 960; // samples of a packet
    const int RunUp = 6; // packets after which a decoder that began in the middle agrees with one that came from the start
    const int Heads = 2; // packets that tell about the sound

    readonly byte[] _packets;
    readonly List<int> _ends;
    readonly int _skip; // bytes that are decoded before the sound begins
    readonly IOpusDecoder _decoder;
    readonly short[] _decoded;
    int _next = Heads;

    static OpusClip() => OpusCodecFactory.AttemptToUseNativeLibrary = false; // whichever the machine happens to have

    OpusClip(string name, byte[] packets, List<int> ends, int channels, int skip, int samples) : base(name, channels, Rate, samples * channels * BytesPerSample)
    {
        (_packets, _ends, _skip) = (packets, ends, skip * channels * BytesPerSample);
        _decoder = OpusCodecFactory.CreateDecoder(Rate, channels);
        _decoded = new short[Frame * channels];
    }

    internal override void Read(int start, Span<byte> into)
    {
        lock (_decoder)
            for (var at = _skip + start; !into.IsEmpty;)
            {
                var decoded = MemoryMarshal.AsBytes(_decoded.AsSpan());
                Decode(Heads + at / decoded.Length);
                var part = decoded[(at % decoded.Length)..];
                part = part[..Math.Min(part.Length, into.Length)];
                part.CopyTo(into);
                into = into[part.Length..];
                at += part.Length;
            }
    }

    void Decode(int packet)
    {
        if (packet == _next - 1 && _next > Heads) return;
        if (packet != _next)
        {
            _decoder.ResetState();
            _next = Math.Max(packet - RunUp, Heads);
        }
        for (; _next <= packet; _next++)
            if (_decoder.Decode(_packets.AsSpan(_ends[_next - 1].._ends[_next]), _decoded, Frame) != Frame) throw new InvalidDataException("a packet of another length");
    }

    /// <summary>Moves the packets together where the file lies, as music is large.</summary>
    internal static OpusClip Parse(string name, byte[] file)
    {
        var (packets, ends, filled, position) = (file, new List<int>(), 0, 0L);
        for (var rest = file.AsSpan(); !rest.IsEmpty;)
        {
            if (rest.Length < 27 || !rest.StartsWith("OggS"u8) || rest.Length < 27 + rest[26]) throw new InvalidDataException("a page is damaged");
            position = BinaryPrimitives.ReadInt64LittleEndian(rest[6..]);
            var lengths = rest.Slice(27, rest[26]);
            var size = 0;
            foreach (var length in lengths)
            {
                size += length;
                if (length < 255) ends.Add(filled + size);
            }
            rest = rest[(27 + lengths.Length)..];
            if (rest.Length < size) throw new InvalidDataException("it is cut short");
            rest[..size].CopyTo(packets.AsSpan(filled));
            filled += size;
            rest = rest[size..];
        }
        if (!packets.AsSpan().StartsWith("OpusHead"u8) || ends[0] < 19) throw new InvalidDataException("not a sound in Opus");
        var (channels, skip) = (packets[9], BinaryPrimitives.ReadUInt16LittleEndian(packets.AsSpan(10)));
        if (channels is not (1 or 2) || position <= skip || position > (long)(ends.Count - Heads) * Frame) throw new InvalidDataException("its length can't be");
        return new(name, packets, ends, channels, skip, checked((int)position - skip));
    }
}
