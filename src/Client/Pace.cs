using System.Diagnostics;

namespace Client;

/// <summary>Holds the frame back until its turn has come, and tells how long the last one took.</summary>
sealed class Pace
{
    long _last = Stopwatch.GetTimestamp();

    public float Next(int framesPerSecond)
    {
        var due = _last + Stopwatch.Frequency / framesPerSecond;
        var left = Stopwatch.GetElapsedTime(Stopwatch.GetTimestamp(), due);
        if (left > TimeSpan.Zero) Thread.Sleep(left);
        var now = Stopwatch.GetTimestamp();
        var seconds = (float)Stopwatch.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        return seconds;
    }
}
