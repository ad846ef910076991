namespace Game.Timer;

/// <summary>A callback of the update queue, due at a moment of game time.</summary>
public abstract class UpdateTimerData
{
    public uint m_nTimerId;
    public float m_EndTime, m_IntervalTime;
    public abstract Delegate Action { get; set; }
    public abstract void DoAction();
}

public sealed class UpdateData(Action action) : UpdateTimerData
{
    public override Delegate Action { get => action; set => action = (Action)value; }
    public override void DoAction() => action();
}

public sealed class UpdateData<T>(Action<T> action, T arg1) : UpdateTimerData
{
    public T m_arg1 = arg1;
    public override Delegate Action { get => action; set => action = (Action<T>)value; }
    public override void DoAction() => action(m_arg1);
}

public sealed class UpdateData<T, U>(Action<T, U> action, T arg1, U arg2) : UpdateTimerData
{
    public T m_arg1 = arg1;
    public U m_arg2 = arg2;
    public override Delegate Action { get => action; set => action = (Action<T, U>)value; }
    public override void DoAction() => action(m_arg1, m_arg2);
}

public sealed class UpdateData<T, U, V>(Action<T, U, V> action, T arg1, U arg2, V arg3) : UpdateTimerData
{
    public T m_arg1 = arg1;
    public U m_arg2 = arg2;
    public V m_arg3 = arg3;
    public override Delegate Action { get => action; set => action = (Action<T, U, V>)value; }
    public override void DoAction() => action(m_arg1, m_arg2, m_arg3);
}

/// <summary>A callback of the tick queue, due at a tick of one millisecond.</summary>
public abstract class AbsTimerData
{
    public uint m_nTimerId;
    public int m_nInterval;
    public ulong m_unNextTick;
    public abstract Delegate Action { get; set; }
    public abstract void DoAction();
}

public sealed class TimerData(Action action) : AbsTimerData
{
    public override Delegate Action { get => action; set => action = (Action)value; }
    public override void DoAction() => action();
}

public sealed class TimerData<T>(Action<T> action, T arg1) : AbsTimerData
{
    public T m_arg1 = arg1;
    public override Delegate Action { get => action; set => action = (Action<T>)value; }
    public override void DoAction() => action(m_arg1);
}

public sealed class TimerData<T, U>(Action<T, U> action, T arg1, U arg2) : AbsTimerData
{
    public T m_arg1 = arg1;
    public U m_arg2 = arg2;
    public override Delegate Action { get => action; set => action = (Action<T, U>)value; }
    public override void DoAction() => action(m_arg1, m_arg2);
}

public sealed class TimerData<T, U, V>(Action<T, U, V> action, T arg1, U arg2, V arg3) : AbsTimerData
{
    public T m_arg1 = arg1;
    public U m_arg2 = arg2;
    public V m_arg3 = arg3;
    public override Delegate Action { get => action; set => action = (Action<T, U, V>)value; }
    public override void DoAction() => action(m_arg1, m_arg2, m_arg3);
}
