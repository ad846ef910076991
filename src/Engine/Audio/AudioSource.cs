using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// One channel that plays a clip. Where it stands follows the clock and not the device, so it is the same with and without one.
/// </summary>
public sealed unsafe class AudioSource : Component
{
    const int Ahead = 2, Portion = 4; // seconds: a slow frame is bridged, and the file is read only now and then

    static readonly List<nint> s_fading = []; // streams that nobody owns any more
    static byte[] s_buffer = [];

    SDL_AudioStream* _stream;
    AudioClip? _clip;
    int _fed; // bytes of the clip, in the round that is being handed out
    double _begun, _passed; // real time of the last start or resume; seconds of the clip played before it
    bool _running, _paused;
    float _volume = 1, _pitch = 1;

    public override Steps Wants => Steps.Update;

    /// <summary>Another clip ends the one that plays.</summary>
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (_clip == value) return;
            Stop();
            _clip = value;
        }
    }

    public bool Loop { get; set; }

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = Math.Max(value, 0);
            if (_stream != null) SDL_SetAudioStreamGain(_stream, _volume);
        }
    }

    /// <summary>Speed and height: 2 is an octave up in half the time.</summary>
    public float Pitch
    {
        get => _pitch;
        set
        {
            _passed = Position;
            _begun = Now;
            _pitch = Math.Clamp(value, 0.01f, 100);
            if (_stream != null) SDL_SetAudioStreamFrequencyRatio(_stream, _pitch);
        }
    }

    /// <summary>Seconds in which a stopped sound dies away; cut off within a wave, it would click.</summary>
    public float FadeOut { get; set; } = 0.01f;

    static double Now => FrameClock.Current.RealTime;

    /// <summary>Seconds of the clip played so far, all rounds of a loop counted.</summary>
    double Position => _running && !_paused ? _passed + (Now - _begun) * _pitch : _passed;

    public bool Playing => _running && !_paused && (Loop || Position < _clip!.Seconds);

    /// <summary>Plays from the beginning, or goes on where it was paused.</summary>
    public void Play()
    {
        if (_paused)
        {
            Resume();
            return;
        }
        Stop();
        if (_clip == null) return;
        (_running, _begun, _passed) = (true, Now, 0);
        if (!Speaker.Enabled) return;
        var spec = _clip.Spec;
        _stream = SDL_CreateAudioStream(&spec, &spec);
        SDL_SetAudioStreamGain(_stream, _volume);
        SDL_SetAudioStreamFrequencyRatio(_stream, _pitch);
        _fed = 0;
        Feed();
        if (_stream != null && !Speaker.Connect(_stream)) Release();
    }

    public void Pause()
    {
        if (!Playing) return;
        _passed = Position;
        _paused = true;
        if (_stream != null) SDL_UnbindAudioStream(_stream);
    }

    public void Resume()
    {
        if (!_paused) return;
        (_paused, _begun) = (false, Now);
        if (_stream != null) Speaker.Connect(_stream);
    }

    public void Stop()
    {
        (_running, _paused, _passed) = (false, false, 0);
        Release();
    }

    void Release()
    {
        s_fading.RemoveAll(static fading =>
        {
            var stream = (SDL_AudioStream*)fading;
            if (SDL_GetAudioStreamAvailable(stream) > 0) return false;
            SDL_DestroyAudioStream(stream);
            return true;
        });
        if (_stream == null) return;
        if (Fade()) s_fading.Add((nint)_stream);
        else SDL_DestroyAudioStream(_stream);
        _stream = null;
    }

    /// <summary>Puts a short end in the place of what is still waiting. False when nothing would be heard of it.</summary>
    bool Fade()
    {
        if (SDL_GetAudioStreamDevice(_stream) == 0) return false;
        SDL_LockAudioStream(_stream);
        try
        {
            var (clip, left) = (_clip!, SDL_GetAudioStreamQueued(_stream));
            if (left <= 0) return false;
            _fed = Loop ? (_fed - left % clip.Length + clip.Length) % clip.Length : _fed - left;
            var end = MemoryMarshal.Cast<byte, short>(Next((int)(FadeOut * clip.Spec.freq) * clip.BytesPerSecond / clip.Spec.freq));
            for (var i = 0; i < end.Length; i++) end[i] = (short)(end[i] * (1 - (float)i / end.Length));
            SDL_ClearAudioStream(_stream);
            Put(MemoryMarshal.AsBytes(end));
            SDL_FlushAudioStream(_stream);
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            return false;
        }
        finally
        {
            SDL_UnlockAudioStream(_stream);
        }
    }

    void Feed()
    {
        var clip = _clip!;
        if (SDL_GetAudioStreamQueued(_stream) >= Ahead * _pitch * clip.BytesPerSecond) return;
        try
        {
            var part = Next((int)(Portion * Math.Max(_pitch, 1)) * clip.BytesPerSecond);
            if (part.IsEmpty) return;
            Put(part);
            if (_fed == clip.Length) SDL_FlushAudioStream(_stream);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.Error($"{clip.Name} broke off: {e.Message}");
            Release();
        }
    }

    /// <summary>The next samples of the clip. A loop is one round after the other in the same stream, so that no seam is heard.</summary>
    Span<byte> Next(int length)
    {
        var (clip, taken) = (_clip!, 0);
        if (s_buffer.Length < length) s_buffer = new byte[length];
        while (taken < length && _fed < clip.Length)
        {
            var part = s_buffer.AsSpan(taken, Math.Min(length - taken, clip.Length - _fed));
            clip.Read(_fed, part);
            taken += part.Length;
            _fed += part.Length;
            if (Loop && _fed == clip.Length) _fed = 0;
        }
        return s_buffer.AsSpan(0, taken);
    }

    void Put(ReadOnlySpan<byte> samples)
    {
        fixed (byte* start = samples) SDL_PutAudioStreamData(_stream, (nint)start, samples.Length);
    }

    public override void Update(float seconds)
    {
        if (!_running || _paused) return;
        if (!Playing) Stop();
        else if (_stream != null) Feed();
    }

    protected override void OnDisable() => Stop();

    /// <summary>The copy is silent until it is played.</summary>
    public override Component Copy()
    {
        var copy = (AudioSource)base.Copy();
        copy._stream = null;
        (copy._running, copy._paused, copy._passed) = (false, false, 0);
        return copy;
    }
}
