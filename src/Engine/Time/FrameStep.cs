using System.Diagnostics;

namespace Engine;

/// <summary>
/// One named part of a frame's work with a figure of what it costs. A step that fails says so, once for each kind of failure, and
/// the frame goes on with the next.
/// </summary>
public sealed class FrameStep
{
    static readonly List<FrameStep> s_all = [];

    readonly Action<float> _run;
    readonly HashSet<string> _failures = [];
    long _ticks, _count;

    public FrameStep(string name, Action<float> run)
    {
        (Name, _run) = (name, run);
        lock (s_all) s_all.Add(this);
    }

    public FrameStep(string name, Action run) : this(name, _ => run()) { }

    public string Name { get; }

    public void Run(float seconds)
    {
        var start = Stopwatch.GetTimestamp();
        try { _run(seconds); }
        catch (Exception e)
        {
            if (_failures.Add(e.GetType().Name + e.StackTrace?.Split('\n')[0])) Log.Error($"{Name}: {e}");
        }
        _ticks += Stopwatch.GetTimestamp() - start;
        _count++;
    }

    /// <summary>What each step took on average since the last call, in microseconds, in the order in which the steps were made.</summary>
    public static List<(string Name, double Microseconds)> TakeFigures()
    {
        lock (s_all)
        {
            var figures = s_all.Where(s => s._count > 0).Select(s => (s.Name, s._ticks * 1e6 / Stopwatch.Frequency / s._count)).ToList();
            foreach (var step in s_all) step._ticks = step._count = 0;
            return figures;
        }
    }
}
