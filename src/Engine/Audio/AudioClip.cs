using System.Buffers.Binary;
using Engine.Assets;
using SDL;

namespace Engine;

/// <summary>A sound, ready to be played. A short one is in memory, a long one is read while it plays.</summary>
public sealed class AudioClip
{
    const int BytesPerSample = 2, Short = 1 << 20;

    readonly Blob _samples;
    readonly byte[]? _loaded;

    AudioClip(string name, Blob samples, int channels, int rate)
    {
        (Name, _samples) = (name, samples);
        Spec = new() { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = channels, freq = rate };
        if (samples.Length <= Short) _loaded = samples.Read();
    }

    public string Name { get; }
    public float Seconds => (float)Length / BytesPerSecond;

    internal SDL_AudioSpec Spec { get; }
    internal int Length => _samples.Length;
    internal int BytesPerSecond => Spec.freq * Spec.channels * BytesPerSample;

    internal void Read(int start, Span<byte> into)
    {
        if (_loaded != null) _loaded.AsSpan(start, into.Length).CopyTo(into);
        else _samples.Read(start, into);
    }

    /// <summary>Reads a WAV file with samples of 16 bits.</summary>
    public static AudioClip Read(string name, Blob file)
    {
        var head = file.Part(0, Math.Min(file.Length, 4096)).Read();
        if (head.Length < 12 || !head.AsSpan(0, 4).SequenceEqual("RIFF"u8) || !head.AsSpan(8, 4).SequenceEqual("WAVE"u8)) throw new InvalidDataException("not a WAV file");
        var (channels, rate) = (0, 0);
        for (var at = 12; at + 8 <= head.Length;)
        {
            var length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(head.AsSpan(at + 4)), (uint)(file.Length - at - 8));
            if (head.AsSpan(at, 4).SequenceEqual("fmt "u8) && length >= 16 && at + 24 <= head.Length)
            {
                var format = head.AsSpan(at + 8, 16);
                if (BinaryPrimitives.ReadInt16LittleEndian(format) != 1 || BinaryPrimitives.ReadInt16LittleEndian(format[14..]) != 8 * BytesPerSample)
                    throw new InvalidDataException("its samples are not plain ones of 16 bits");
                (channels, rate) = (BinaryPrimitives.ReadInt16LittleEndian(format[2..]), BinaryPrimitives.ReadInt32LittleEndian(format[4..]));
            }
            else if (head.AsSpan(at, 4).SequenceEqual("data"u8) && channels is 1 or 2 && rate is > 0 and <= 384_000 && length >= BytesPerSample * channels)
                return new(name, file.Part(at + 8, length - length % (BytesPerSample * channels)), channels, rate);
            at += 8 + length + length % 2;
        }
        throw new InvalidDataException("no sound in it");
    }
}
