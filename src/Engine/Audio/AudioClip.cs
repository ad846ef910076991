using System.Runtime.InteropServices;
using Engine.Assets;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A sound, ready to be played.</summary>
public sealed unsafe class AudioClip
{
    AudioClip(string name, SDL_AudioSpec spec, byte[] data)
    {
        (Name, Spec, Data) = (name, spec, data);
        Seconds = (float)((double)data.Length / ((int)spec.format & 0xFF) * 8 / spec.channels / spec.freq);
    }

    public string Name { get; }
    public float Seconds { get; }

    internal SDL_AudioSpec Spec { get; }

    /// <summary>Stays in its place, so that the mixer reads it without a copy.</summary>
    internal byte[] Data { get; }

    /// <summary>Reads a WAV file.</summary>
    public static AudioClip Read(string name, Blob file)
    {
        var content = file.Read();
        SDL_AudioSpec spec;
        byte* samples;
        uint length;
        fixed (byte* start = content)
            if (!SDL_LoadWAV_IO(SDL_IOFromConstMem((nint)start, (nuint)content.Length), true, &spec, &samples, &length)) throw new InvalidDataException(SDL_GetError());
        try
        {
            if (length == 0) throw new InvalidDataException("no sound in it");
            var data = GC.AllocateUninitializedArray<byte>((int)length, pinned: true);
            Marshal.Copy((nint)samples, data, 0, data.Length);
            return new(name, spec, data);
        }
        finally
        {
            SDL_free(samples);
        }
    }
}
