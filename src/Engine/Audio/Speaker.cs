using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The way out for all sound. It opens when the first sound plays; without a device the sounds go on unheard.</summary>
public static unsafe class Speaker
{
    static SDL_AudioDeviceID? s_device;

    /// <summary>Whether sounds may be heard at all; a test switches this off before the first.</summary>
    public static bool Enabled { get; set; } = true;

    internal static bool Connect(SDL_AudioStream* stream) => Enabled && (s_device ??= Open()) is { } device && device != 0 && SDL_BindAudioStream(device, stream);

    static SDL_AudioDeviceID Open()
    {
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) && SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null) is var device && device != 0) return device;
        Log.Info($"no sound device: {SDL_GetError()}");
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return 0;
    }
}
