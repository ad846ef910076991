namespace Realm;

/// <summary>
/// The realm's time: the machine's date and hour, moved by an offset. Within a run it never goes back and keeps to one time zone, so that
/// what waits for its hour comes neither late nor early when somebody sets the machine's clock or summer time begins.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    readonly TimeSpan _zone = source.LocalTimeZone.GetUtcOffset(source.GetUtcNow());
    DateTimeOffset _last;
    TimeSpan _read;

    public TimeSpan Offset { get; private set; }

    /// <summary>Local date and time, the form in which messages and tables speak of time.</summary>
    public DateTime Now
    {
        get
        {
            var (now, elapsed) = (source.GetUtcNow() + Offset, Elapsed);
            if (now < _last)
            {
                var even = _last + (elapsed - _read);
                Offset += even - now;
                now = even;
            }
            (_last, _read) = (now, elapsed);
            return DateTime.SpecifyKind(now.UtcDateTime + _zone, DateTimeKind.Local);
        }
    }

    /// <summary>Time that only runs forward, whatever the operator does to the date.</summary>
    public TimeSpan Elapsed => source.GetElapsedTime(0);

    public void Set(DateTime now)
    {
        var by = now - Now;
        Offset += by;
        _last = default;
    }
}
