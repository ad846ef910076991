using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// One channel that plays a clip. Where it stands follows the clock and not the device, so it is the same with and without one.
/// </summary>
public sealed unsafe class AudioSource : Component
{
    // The mixer reads the clips where they lie, so they live as long as their streams, whatever becomes of the nodes.
    static readonly Dictionary<nint, AudioClip> s_heard = [];

    SDL_AudioStream* _stream;
    AudioClip? _clip;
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
        s_heard[(nint)_stream] = _clip;
        SDL_SetAudioStreamGain(_stream, _volume);
        SDL_SetAudioStreamFrequencyRatio(_stream, _pitch);
        Feed();
        if (!Loop) SDL_FlushAudioStream(_stream);
        if (!Speaker.Connect(_stream)) Release();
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
        s_heard.Remove((nint)_stream);
        _stream = null;
    }

    // A loop is one clip after the other, always two seconds ahead, which bridges a slow frame.
    void Feed()
    {
        var data = _clip!.Data;
        var ahead = Loop ? Math.Max(_clip.Spec.freq * _clip.Spec.channels * ((int)_clip.Spec.format & 0xFF) / 4, 1) : 1;
        fixed (byte* start = data)
            while (SDL_GetAudioStreamQueued(_stream) < ahead && SDL_PutAudioStreamDataNoCopy(_stream, (nint)start, data.Length, null, 0)) { }
    }

    public override void Update(float seconds)
    {
        if (!_running || _paused) return;
        if (Loop && _stream != null) Feed();
        else if (!Playing) Stop();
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
