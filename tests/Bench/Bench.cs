using System.Diagnostics;

/// <summary>One line of the result.</summary>
sealed record Figure(string Name, double Value, double Limit, string Unit = "times")
{
    public bool Fine => Value <= Limit;
    public override string ToString() => $"{(Fine ? "    " : "OVER")} {Value,8:0.###} {Unit} (at most {Limit:0.###})  {Name}";
}

/// <summary>Measures one subject. A bench takes part by existing.</summary>
abstract class Bench
{
    public abstract IEnumerable<Figure> Run();

    /// <summary>
    /// How many times as long the first takes as the second. Both run by turns, and the middle one of all pairs counts, so
    /// that whatever else the machine does falls on both.
    /// </summary>
    protected static double Ratio(Action one, Action other, int pairs = 40)
    {
        var ratios = new double[pairs];
        for (var i = -5; i < pairs; i++)
        {
            var (a, b) = (Time(one), Time(other));
            if (i >= 0) ratios[i] = a / b;
        }
        Array.Sort(ratios);
        return ratios[pairs / 2];
    }

    static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
