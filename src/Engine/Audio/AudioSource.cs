namespace Engine;

/// <summary>
/// One channel that plays a clip. Where it stands follows the clock and not the device, so it is the same with and without one.
/// </summary>
public sealed class AudioSource : Component
{
    Playback? _sound;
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
            if (_sound != null) _sound.Volume = _volume;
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
            if (_sound != null) _sound.Pitch = _pitch;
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
        _sound = Playback.Begin(_clip, Loop, _volume, _pitch);
    }

    public void Pause()
    {
        if (!Playing) return;
        _passed = Position;
        _paused = true;
        _sound?.Pause();
    }

    public void Resume()
    {
        if (!_paused) return;
        (_paused, _begun) = (false, Now);
        _sound?.Resume();
    }

    public void Stop()
    {
        (_running, _paused, _passed) = (false, false, 0);
        _sound?.End(FadeOut);
        _sound = null;
    }

    public override void Update(float seconds)
    {
        if (_running && !_paused && !Playing) Stop();
    }

    protected override void OnDisable() => Stop();

    /// <summary>The copy is silent until it is played.</summary>
    public override Component Copy()
    {
        var copy = (AudioSource)base.Copy();
        copy._sound = null;
        (copy._running, copy._paused, copy._passed) = (false, false, 0);
        return copy;
    }
}
