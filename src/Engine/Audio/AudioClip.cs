using System.Buffers.Binary;
using Engine.Assets;
using SDL;

namespace Engine;

/// <summary>A sound, ready to be played: samples of 16 bits, however they are stored.</summary>
public abstract class AudioClip
{
    private protected const int BytesPerSample = 2;

    private protected AudioClip(string name, int channels, int rate, int length)
    {
        (Name, Length) = (name, length);
        Spec = new() { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = channels, freq = rate };
    }

    public string Name { get; }
    public float Seconds => (float)Length / BytesPerSecond;

    internal SDL_AudioSpec Spec { get; }
    internal int Length { get; }
    internal int BytesPerSecond => Spec.freq * Spec.channels * BytesPerSample;

    internal abstract void Read(int start, Span<byte> into);

    /// <summary>Reads a WAV file with plain samples or an Ogg file with Opus.</summary>
    public static AudioClip Read(string name, Blob file)
    {
        var bytes = file.Read();
        return bytes.AsSpan().StartsWith("OggS"u8) ? OpusClip.Parse(name, bytes) : PlainClip.Parse(name, bytes);
    }
}

/// <summary>An effect, so short that its samples lie in memory as they are.</summary>
sealed class PlainClip : AudioClip
{
    readonly ReadOnlyMemory<byte> _samples;

    PlainClip(string name, ReadOnlyMemory<byte> samples, int channels, int rate) : base(name, channels, rate, samples.Length) => _samples = samples;

    internal override void Read(int start, Span<byte> into) => _samples.Span.Slice(start, into.Length).CopyTo(into);

    internal static PlainClip Parse(string name, byte[] file)
    {
        if (file.Length < 12 || !file.AsSpan(0, 4).SequenceEqual("RIFF"u8) || !file.AsSpan(8, 4).SequenceEqual("WAVE"u8)) throw new InvalidDataException("not a WAV file");
        var (channels, rate) = (0, 0);
        for (var at = 12; at + 8 <= file.Length;)
        {
            var length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(at + 4)), (uint)(file.Length - at - 8));
            if (file.AsSpan(at, 4).SequenceEqual("fmt "u8) && length >= 16)
            {
                var format = file.AsSpan(at + 8, 16);
                if (BinaryPrimitives.ReadInt16LittleEndian(format) != 1 || BinaryPrimitives.ReadInt16LittleEndian(format[14..]) != 8 * BytesPerSample)
                    throw new InvalidDataException("its samples are not plain ones of 16 bits");
                (channels, rate) = (BinaryPrimitives.ReadInt16LittleEndian(format[2..]), BinaryPrimitives.ReadInt32LittleEndian(format[4..]));
            }
            else if (file.AsSpan(at, 4).SequenceEqual("data"u8) && channels is 1 or 2 && rate is > 0 and <= 384_000 && length >= BytesPerSample * channels)
                return new(name, file.AsMemory(at + 8, length - length % (BytesPerSample * channels)), channels, rate);
            at += 8 + length + length % 2;
        }
        throw new InvalidDataException("no sound in it");
    }
}
