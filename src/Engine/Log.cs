namespace Engine;

/// <summary>The program's log. Tests and the console hang their own sinks on it; errors are counted.</summary>
public static class Log
{
    static int s_errors;

    public static bool Enabled { get; set; } = true;
    public static int Errors => s_errors;

    /// <summary>Gets each line and whether it is an error. Called on the thread that logs.</summary>
    public static event Action<string, bool>? Written;

    /// <summary>A sink for programs. What the desktop makes of it may lie on a disk that is full, which must not end the program.</summary>
    public static void ToConsole(string text, bool error)
    {
        try { (error ? Console.Error : Console.Out).WriteLine(text); }
        catch (IOException) { }
    }

    public static void Info(string text)
    {
        if (Enabled) Written?.Invoke(text, false);
    }

    /// <summary>Errors are written even while the log is switched off.</summary>
    public static void Error(string text)
    {
        Interlocked.Increment(ref s_errors);
        Written?.Invoke(text, true);
    }
}
