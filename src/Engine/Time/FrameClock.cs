namespace Engine;

/// <summary>
/// The time that frames are made of, read from one <see cref="TimeProvider"/>. Game time follows <see cref="Scale"/> and stands
/// still within a frame; real time never stops.
/// </summary>
public sealed class FrameClock
{
    public const float FixedSeconds = 0.02f;
    const int MaxFixedSteps = 17; // after a long frame the rest is dropped, so that catching up cannot take ever longer

    readonly long _start;
    long _last, _due;
    double _unfixed;

    public FrameClock(TimeProvider source)
    {
        Source = source;
        _start = _last = _due = source.GetTimestamp();
    }

    /// <summary>The clock of this program's frames.</summary>
    public static FrameClock Current { get; set; } = new(TimeProvider.System);

    public TimeProvider Source { get; }
    public long Frame { get; private set; }

    /// <summary>Length of the last frame in game time and in real time.</summary>
    public float Seconds { get; private set; }
    public float RealSeconds { get; private set; }

    /// <summary>Seconds since the start.</summary>
    public double GameTime { get; private set; }
    public double RealTime => Source.GetElapsedTime(_start).TotalSeconds;

    public DateTime LocalNow => Source.GetLocalNow().DateTime;

    public float Scale { get; set; } = 1;

    /// <summary>Frames a second that are aimed at.</summary>
    public int Rate { get; set; } = 30;

    /// <summary>The game is loading: the next frame may come at once.</summary>
    public bool Hurry { get; set; }

    /// <summary>All is loaded, and time has to pass: frames in a hurry would bring nothing, and take the processor from those who paint.</summary>
    public bool Waits { get; set; }

    /// <summary>How long the next frame should still be held back.</summary>
    public TimeSpan Left
    {
        get
        {
            if (Hurry && !Waits) return TimeSpan.Zero;
            var left = Source.GetElapsedTime(Source.GetTimestamp(), _due);
            return left > TimeSpan.Zero ? left : TimeSpan.Zero;
        }
    }

    /// <summary>Begins a frame and returns its length in game time.</summary>
    public float Next()
    {
        var now = Source.GetTimestamp();
        var real = Source.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        _due = Math.Clamp(_due, now - Source.TimestampFrequency / Rate, now) + Source.TimestampFrequency / Rate;
        Frame++;
        RealSeconds = (float)real;
        Seconds = (float)(real * Scale);
        GameTime += real * Scale;
        _unfixed = Math.Min(_unfixed + real * Scale, MaxFixedSteps * FixedSeconds);
        return Seconds;
    }

    /// <summary>True as often as fixed steps are due in this frame.</summary>
    public bool TakeFixedStep()
    {
        if (_unfixed < FixedSeconds) return false;
        _unfixed -= FixedSeconds;
        return true;
    }
}
