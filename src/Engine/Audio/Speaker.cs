using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The way out for all sound. The thread that hands out sounds opens it for the first one; without a device they go on unheard.
/// </summary>
public static unsafe class Speaker
{
    static SDL_AudioDeviceID? s_device;
    static bool s_told;
    static volatile bool s_again;

    /// <summary>Whether sounds may be heard at all; a test switches this off before the first.</summary>
    public static bool Enabled { get; set; } = true;

    /// <summary>Takes down all sound in place of a device, from the first one on.</summary>
    public static Tape? Tape { get; set; }

    internal static bool Connect(SDL_AudioStream* stream)
    {
        if (Tape != null) return Tape.Connect(stream);
        if (!Enabled) return false;
        if (s_again && s_device is { } missing && missing == 0) s_device = null;
        s_again = false;
        return (s_device ??= Open()) is var device && device != 0 && SDL_BindAudioStream(device, stream);
    }

    /// <summary>A device that was missing may be there by now.</summary>
    public static void LookAgain() => s_again = true;

    static SDL_AudioDeviceID Open()
    {
        Hush();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) && SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null) is var device && device != 0) return device;
        if (!s_told) Log.Error($"no sound device: {SDL_GetError()}");
        s_told = true;
        return 0; // the library stays open: closing it would free the streams of all sounds that have begun
    }

    /// <summary>The system's sound library writes a page to the terminal where it finds no device. One line of ours is enough.</summary>
    static void Hush()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { snd_lib_error_set_handler(&Ignore); }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    [DllImport("libasound.so.2")]
    static extern int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
}
