namespace Realm;

/// <summary>The realm's time: the one clock that is handed in, moved by the operator's offset.</summary>
public sealed class Clock(TimeProvider source)
{
    public TimeSpan Offset { get; private set; }

    /// <summary>Local date and time, the form in which messages and tables speak of time.</summary>
    public DateTime Now => DateTime.SpecifyKind(TimeZoneInfo.ConvertTime(source.GetUtcNow() + Offset, source.LocalTimeZone).DateTime, DateTimeKind.Local);

    /// <summary>Time that only runs forward, whatever the operator does to the date.</summary>
    public TimeSpan Elapsed => source.GetElapsedTime(0);

    public void Set(DateTime now) => Offset += now - Now;
}
