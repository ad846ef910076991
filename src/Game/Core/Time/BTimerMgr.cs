/// <summary>Counts ids up from 1; after the largest comes 1 again.</summary>
public class OneInstanceID
{
    protected int pt;
    public int GetInstanceID() => pt = pt == int.MaxValue ? 1 : pt + 1;
}

/// <summary>
/// Timers of the features, in seconds of frame time. A new timer is taken in at the end of the next step and first advanced in the
/// one after, so callbacks may add and remove timers as they like.
/// </summary>
public sealed class BTimerMgr : OneInstanceID
{
    public enum eTaskType { OneTime, Repeat }

    /// <summary>Gets the timer's id and then the values that were given with it.</summary>
    public delegate void ParamsDelegate(object?[] args);

    public static readonly BTimerMgr Ins = new();

    /// <summary>
    /// For a repeating timer's callback: the seconds since it was called last. That is more than the period by what the frames overshot, a third
    /// of a second at times while the window is minimised; a clock that counts whole periods falls behind.
    /// </summary>
    public static float Passed { get; private set; }

    readonly Dictionary<int, ATaskItem> dic = [];
    readonly List<ATaskItem> listAdd = [];
    readonly List<int> listRemove = [];

    public int AddTimer(ParamsDelegate? callback, float delayTime) => AddTimer(callback, delayTime, eTaskType.OneTime, 0);
    public int AddTimerOnePram(ParamsDelegate? callback, float delayTime, params object?[] args) => AddTimer(callback, delayTime, eTaskType.OneTime, 0, args);
    public int AddTimerRepeat(ParamsDelegate? callback, float frequency) => AddTimer(callback, 0, eTaskType.Repeat, frequency);

    public int AddTimer(ParamsDelegate? callback, float delayTime, eTaskType taskType, float frequency, params object?[] args)
    {
        if (callback == null) return 0;
        var id = GetInstanceID();
        listAdd.Add(ATaskFactory.CreateTask(callback, delayTime, taskType, frequency, [id, .. args]));
        return id;
    }

    public void RemoveTimer(int id)
    {
        if (dic.TryGetValue(id, out var task)) task.isRemove = true;
    }

    public void Update(float deltaTime)
    {
        listRemove.Clear();
        foreach (var (id, task) in dic) // a callback may clear the timers; that ends the walk
            if (task.isRemove) listRemove.Add(id);
            else task.Update(deltaTime);
        foreach (var id in listRemove) dic.Remove(id);
        for (var i = listAdd.Count - 1; i >= 0; i--) dic[listAdd[i].InstanceID] = listAdd[i];
        listAdd.Clear();
    }

    public void Clear()
    {
        dic.Clear();
        listAdd.Clear();
    }

    public abstract class ATaskItem(ParamsDelegate callback, float delayTime, object?[] args)
    {
        public readonly int InstanceID = (int)args[0]!;
        public bool isRemove;
        protected float delayTime = delayTime;

        public abstract void Update(float deltaTime);
        protected void Call() => callback(args);
    }

    sealed class AOneTimeTaskItem(ParamsDelegate callback, float delayTime, object?[] args) : ATaskItem(callback, delayTime, args)
    {
        public override void Update(float deltaTime)
        {
            if ((delayTime -= deltaTime) > 0) return;
            isRemove = true; // before the call, so that one that fails isn't called again
            Call();
        }
    }

    sealed class ARepeatTaskItem(ParamsDelegate callback, float delayTime, float frequency, object?[] args) : ATaskItem(callback, delayTime, args)
    {
        float timer, passed;
        bool isFirstExcute = true;

        public override void Update(float deltaTime)
        {
            if (delayTime > 0 && (delayTime -= deltaTime) > 0) return;
            passed += deltaTime;
            if (!isFirstExcute && (timer -= deltaTime) > 0) return;
            isFirstExcute = false;
            timer = frequency;
            (Passed, passed) = (passed, 0);
            Call();
        }
    }

    static class ATaskFactory
    {
        public static ATaskItem CreateTask(ParamsDelegate callback, float delayTime, eTaskType taskType, float frequency, object?[] args) =>
            taskType == eTaskType.Repeat ? new ARepeatTaskItem(callback, delayTime, frequency, args) : new AOneTimeTaskItem(callback, delayTime, args);
    }
}
