using System.Diagnostics;
using Engine;

namespace Game.Timer;

/// <summary>
/// Delays of the shell, in milliseconds. The update queue counts game time and is stepped by every frame; the tick queue counts
/// true milliseconds and is stepped by whoever calls <see cref="Tick"/>. Timers may be added from any thread.
/// </summary>
public static class TimerHeap
{
    static readonly Lock m_UpdateQueueLock = new(), m_queueLock = new();
    static readonly KeyedPriorityQueue<uint, UpdateTimerData, float> m_UpdateQueue = new();
    static readonly KeyedPriorityQueue<uint, AbsTimerData, ulong> m_queue = new();
    static readonly Stopwatch m_stopWatch = new();
    static uint m_nNextTimerId, m_unTick;

    static float Now => (float)FrameClock.Current.GameTime;

    public static uint AddTimer(uint start, int interval, Action handler, bool IsUseUpdate) =>
        IsUseUpdate ? Add(start, interval, new UpdateData(handler)) : Add(start, interval, new TimerData(handler));

    public static uint AddTimer<T>(uint start, int interval, Action<T> handler, T arg1, bool IsUseUpdate) =>
        IsUseUpdate ? Add(start, interval, new UpdateData<T>(handler, arg1)) : Add(start, interval, new TimerData<T>(handler, arg1));

    public static uint AddTimer<T, U>(uint start, int interval, Action<T, U> handler, T arg1, U arg2, bool IsUseUpdate) =>
        IsUseUpdate ? Add(start, interval, new UpdateData<T, U>(handler, arg1, arg2)) : Add(start, interval, new TimerData<T, U>(handler, arg1, arg2));

    public static uint AddTimer<T, U, V>(uint start, int interval, Action<T, U, V> handler, T arg1, U arg2, V arg3, bool IsUseUpdate) =>
        IsUseUpdate ? Add(start, interval, new UpdateData<T, U, V>(handler, arg1, arg2, arg3))
        : Add(start, interval, new TimerData<T, U, V>(handler, arg1, arg2, arg3));

    static uint Add(uint start, int interval, UpdateTimerData timer)
    {
        timer.m_nTimerId = Interlocked.Increment(ref m_nNextTimerId);
        timer.m_IntervalTime = interval / 1000f;
        timer.m_EndTime = Now + start / 1000f + timer.m_IntervalTime;
        lock (m_UpdateQueueLock) m_UpdateQueue.Enqueue(timer.m_nTimerId, timer, timer.m_EndTime);
        return timer.m_nTimerId;
    }

    static uint Add(uint start, int interval, AbsTimerData timer)
    {
        timer.m_nTimerId = Interlocked.Increment(ref m_nNextTimerId);
        timer.m_nInterval = interval;
        lock (m_queueLock)
        {
            timer.m_unNextTick = start + m_unTick + 1;
            m_queue.Enqueue(timer.m_nTimerId, timer, timer.m_unNextTick);
        }
        return timer.m_nTimerId;
    }

    public static void DelTimer(uint timerId)
    {
        lock (m_queueLock) m_queue.Remove(timerId);
        lock (m_UpdateQueueLock) m_UpdateQueue.Remove(timerId);
    }

    /// <summary>Runs what is due by game time. A repeating timer counts its interval from now, so it runs once a frame at most.</summary>
    public static void UpdateTick()
    {
        while (true)
        {
            UpdateTimerData timer;
            lock (m_UpdateQueueLock)
            {
                if (m_UpdateQueue.Peek() is not { } head || Now < head.m_EndTime) return;
                timer = head;
                m_UpdateQueue.Dequeue();
                if (timer.m_IntervalTime > 0)
                {
                    // after hours a short interval can vanish in the precision of the time: it must still not be due again now
                    timer.m_EndTime = Math.Max(Now + timer.m_IntervalTime, MathF.BitIncrement(Now));
                    m_UpdateQueue.Enqueue(timer.m_nTimerId, timer, timer.m_EndTime);
                }
            }
            timer.DoAction();
        }
    }

    public static void Tick()
    {
        m_unTick += (uint)m_stopWatch.ElapsedMilliseconds;
        m_stopWatch.Restart();
        while (true)
        {
            AbsTimerData timer;
            lock (m_queueLock)
            {
                if (m_queue.Peek() is not { } head || head.m_unNextTick > m_unTick) return;
                timer = head;
                m_queue.Dequeue();
                if (timer.m_nInterval >= 1) m_queue.Enqueue(timer.m_nTimerId, timer, timer.m_unNextTick += (ulong)timer.m_nInterval);
            }
            timer.DoAction();
        }
    }

    public static void Reset()
    {
        m_nNextTimerId = m_unTick = 0;
        lock (m_queueLock) while (m_queue.Dequeue() != null) { }
        lock (m_UpdateQueueLock) while (m_UpdateQueue.Dequeue() != null) { }
    }
}
