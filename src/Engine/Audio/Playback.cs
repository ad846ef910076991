using System.Buffers;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// A clip on its way to the speaker. One thread reads and decodes for all of them: no frame waits for it, and no slow frame is heard.
/// </summary>
sealed unsafe class Playback
{
    const double Ahead = 1, Portion = 0.25; // seconds

    static readonly Queue<Playback> s_begun = new();
    static readonly AutoResetEvent s_bell = new(false);
    static Thread? s_thread;

    readonly AudioClip _clip;
    readonly bool _loop;
    readonly SDL_AudioStream* _stream;
    int _fed; // bytes of the clip, in the round that is being handed out
    float _pitch = 1;
    volatile float _end = -1; // seconds in which it is to die away, once it has been stopped
    volatile bool _paused;
    bool _dying, _connected;

    Playback(AudioClip clip, bool loop)
    {
        (_clip, _loop) = (clip, loop);
        var spec = clip.Spec;
        _stream = SDL_CreateAudioStream(&spec, &spec);
    }

    /// <summary>Nothing where no sound is wanted. Whoever gets one ends it, too.</summary>
    public static Playback? Begin(AudioClip clip, bool loop, float volume, float pitch)
    {
        if (!Speaker.Enabled) return null;
        var playback = new Playback(clip, loop) { Volume = volume, Pitch = pitch };
        if (Speaker.Tape is { } tape)
        {
            tape.Begin(playback, clip.Name, volume, pitch);
            return playback;
        }
        if (s_thread == null) (s_thread = new Thread(Serve) { IsBackground = true, Name = "sound", Priority = ThreadPriority.AboveNormal }).Start();
        lock (s_begun) s_begun.Enqueue(playback);
        s_bell.Set();
        return playback;
    }

    public float Volume { set => SDL_SetAudioStreamGain(_stream, value); }

    public float Pitch
    {
        set
        {
            _pitch = value;
            SDL_SetAudioStreamFrequencyRatio(_stream, value);
        }
    }

    public void Pause() => Pause(true);

    public void Resume() => Pause(false);

    void Pause(bool paused)
    {
        _paused = paused;
        s_bell.Set();
    }

    /// <summary>The first one opens the device, which may take longer than a frame.</summary>
    void Connect()
    {
        if (_connected != _paused) return;
        if (_paused) SDL_UnbindAudioStream(_stream);
        _connected = !_paused && Speaker.Connect(_stream);
    }

    public void End(float fade)
    {
        _end = fade;
        s_bell.Set();
    }

    static void Serve()
    {
        for (var playing = new List<Playback>(); ; s_bell.WaitOne(playing.Count > 0 ? (int)(Portion * 1000) : Timeout.Infinite))
        {
            lock (s_begun) while (s_begun.TryDequeue(out var begun)) playing.Add(begun);
            playing.RemoveAll(static playback => playback.Finished());
        }
    }

    internal bool Finished()
    {
        var plays = _end < 0; // it may be stopped in the midst of this
        try
        {
            if (plays)
            {
                Feed();
                Connect();
            }
            else if (!_dying) _dying = Fade();
        }
        catch (Exception e) // damaged data must not end the thread
        {
            Log.Error($"{_clip.Name} broke off: {e.Message}");
            (_fed, _dying) = (_clip.Length, false);
        }
        if (plays || _dying && SDL_GetAudioStreamAvailable(_stream) > 0) return false;
        SDL_DestroyAudioStream(_stream);
        return true;
    }

    /// <summary>What would be heard next, for a tape. Says how many samples there are.</summary>
    internal int Take(Span<float> into)
    {
        if (_paused) return 0;
        fixed (float* start = into) return SDL_GetAudioStreamData(_stream, (nint)start, into.Length * sizeof(float)) / sizeof(float);
    }

    void Feed()
    {
        while (_fed < _clip.Length && SDL_GetAudioStreamQueued(_stream) < Ahead * _pitch * _clip.BytesPerSecond)
        {
            Put(Portion, fade: false);
            if (_fed == _clip.Length) SDL_FlushAudioStream(_stream);
        }
    }

    /// <summary>Puts a short end in the place of what is still waiting. False when nothing would be heard of it.</summary>
    bool Fade()
    {
        if (Speaker.Tape == null && SDL_GetAudioStreamDevice(_stream) == 0) return false;
        SDL_LockAudioStream(_stream);
        try
        {
            var left = SDL_GetAudioStreamQueued(_stream);
            if (left <= 0) return false;
            if (left > _clip.BytesPerSecond / 10) Speaker.Tape?.Note($"{_clip.Name} is cut off");
            _fed = _loop ? (_fed - left % _clip.Length + _clip.Length) % _clip.Length : _fed - left;
            SDL_ClearAudioStream(_stream);
            Put(_end, fade: true);
            SDL_FlushAudioStream(_stream);
            return true;
        }
        finally
        {
            SDL_UnlockAudioStream(_stream);
        }
    }

    /// <summary>Hands out the next samples. A loop is one round after the other in the same stream, so that no seam is heard.</summary>
    void Put(double seconds, bool fade)
    {
        var (length, taken) = ((int)(seconds * _clip.Spec.freq) * (_clip.BytesPerSecond / _clip.Spec.freq), 0);
        var buffer = ArrayPool<byte>.Shared.Rent(length);
        while (taken < length && _fed < _clip.Length)
        {
            var part = buffer.AsSpan(taken, Math.Min(length - taken, _clip.Length - _fed));
            _clip.Read(_fed, part);
            taken += part.Length;
            _fed += part.Length;
            if (_loop && _fed == _clip.Length) _fed = 0;
        }
        if (fade)
        {
            var samples = MemoryMarshal.Cast<byte, short>(buffer.AsSpan(0, taken));
            for (var i = 0; i < samples.Length; i++) samples[i] = (short)(samples[i] * (1 - (float)i / samples.Length));
        }
        fixed (byte* start = buffer) SDL_PutAudioStreamData(_stream, (nint)start, taken);
        ArrayPool<byte>.Shared.Return(buffer);
    }
}
