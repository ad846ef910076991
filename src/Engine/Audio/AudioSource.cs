using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// One channel that plays a clip. Where it stands follows the clock and not the device, so it is the same with and without one.
/// </summary>
public sealed unsafe class AudioSource : Component
{
    const int Ahead = 2, Portion = 4; // seconds: a slow frame is bridged, and the file is read only now and then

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
        if (_stream == null) return;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
    }

    // A loop is one round after the other in the same stream, so that no seam is heard.
    void Feed()
    {
        var clip = _clip!;
        if (SDL_GetAudioStreamQueued(_stream) >= Ahead * _pitch * clip.BytesPerSecond) return;
        var portion = (int)(Portion * Math.Max(_pitch, 1)) * clip.BytesPerSecond;
        if (s_buffer.Length < portion) s_buffer = new byte[portion];
        while (portion > 0 && _fed < clip.Length)
        {
            var part = s_buffer.AsSpan(0, Math.Min(portion, clip.Length - _fed));
            try
            {
                clip.Read(_fed, part);
            }
            catch (Exception e) when (e is IOException or InvalidDataException)
            {
                Log.Error($"{clip.Name} broke off: {e.Message}");
                Release();
                return;
            }
            fixed (byte* start = part) SDL_PutAudioStreamData(_stream, (nint)start, part.Length);
            portion -= part.Length;
            _fed += part.Length;
            if (_fed < clip.Length) continue;
            if (Loop) _fed = 0;
            else SDL_FlushAudioStream(_stream);
        }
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
