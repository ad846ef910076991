namespace Engine;

/// <summary>
/// Work beside the main thread that takes no game time: reading, decoding, transfers. Whoever moves the clock by hand
/// waits until none is pending.
/// </summary>
public static class Background
{
    static int s_pending;

    public static int Pending => Volatile.Read(ref s_pending);

    public static Task<T> Run<T>(Func<T> work) => Run(() => Task.Run(work));

    public static Task<T> Run<T>(Func<Task<T>> work)
    {
        Interlocked.Increment(ref s_pending);
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        _ = Follow();
        return done.Task;

        async Task Follow()
        {
            try { done.SetResult(await work().ConfigureAwait(false)); }
            catch (Exception e) { done.SetException(e); }
            Interlocked.Decrement(ref s_pending); // only now: whoever sees none pending finds the result
        }
    }
}
