using System.Diagnostics;
using System.Globalization;

namespace Pilot;

/// <summary>What a thread has done so far, in milliseconds. Where the system doesn't tell, time passed counts, and whatever else the machine does with it.</summary>
static class Work
{
    const string Account = "/proc/thread-self/schedstat";

    static readonly bool s_told = File.Exists(Account);

    public static double Now => s_told
        ? long.Parse(File.ReadAllText(Account).Split(' ')[0], CultureInfo.InvariantCulture) / 1e6
        : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;
}
