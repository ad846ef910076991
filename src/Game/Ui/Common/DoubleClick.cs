/// <summary>
/// Recognises a second click, for buttons whose request can succeed only once: the same is asked for again before the screen that waits for
/// a late answer covers them.
/// </summary>
public sealed class DoubleClick
{
    const double Moment = 3;

    string? _wish;
    double _at;

    public bool Repeats(string wish)
    {
        var now = FrameClock.Current.RealTime;
        var repeats = wish == _wish && now - _at < Moment;
        if (!repeats) (_wish, _at) = (wish, now);
        return repeats;
    }
}
