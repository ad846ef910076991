namespace Realm;

/// <summary>
/// The realm's time: the machine's date and hour, moved by an offset. Within a run it never goes back, and the hour by which summer time
/// begins or ends is caught up with little by little, long before midnight: what waits for its time then comes neither at once nor never.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    const int HoursToCatchUp = 10;

    TimeSpan _zone = source.LocalTimeZone.GetUtcOffset(source.GetUtcNow());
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
            if (_last != default)
            {
                var most = (now - _last) / HoursToCatchUp;
                var behind = source.LocalTimeZone.GetUtcOffset(now) - _zone;
                _zone += behind > most ? most : behind < -most ? -most : behind;
            }
            (_last, _read) = (now, elapsed);
            return DateTime.SpecifyKind(now.UtcDateTime + _zone, DateTimeKind.Local);
        }
    }

    /// <summary>Time that only runs forward, whatever the operator does to the date.</summary>
    public TimeSpan Elapsed => source.GetElapsedTime(0);

    public void Set(DateTime now)
    {
        _zone = source.LocalTimeZone.GetUtcOffset(DateTime.SpecifyKind(now, DateTimeKind.Unspecified));
        Offset = new DateTimeOffset(now.Ticks, TimeSpan.Zero) - _zone - source.GetUtcNow();
        _last = default;
    }
}
