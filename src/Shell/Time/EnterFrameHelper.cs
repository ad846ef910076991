namespace Game.Tool;

/// <summary>
/// Callbacks of every frame, every fixed step and every frame's end. Registering is safe from any thread and, during a run, counts
/// from the next one.
/// </summary>
public static class EnterFrameHelper
{
    static event Action? OnEnterFrame, OnFixUpdate, OnLateUpdate;

    public static void RegisterUpdate(Action callback) => OnEnterFrame += callback;
    public static void UnRegisterUpdate(Action callback) => OnEnterFrame -= callback;
    public static void RegisterFixUpdate(Action callback) => OnFixUpdate += callback;
    public static void UnRegisterFixUpdate(Action callback) => OnFixUpdate -= callback;
    public static void RegisterLateUpdate(Action callback) => OnLateUpdate += callback;
    public static void UnRegisterLateUpdate(Action callback) => OnLateUpdate -= callback;

    public static void DoUpdate() => OnEnterFrame?.Invoke();
    public static void DoFixedUpdate() => OnFixUpdate?.Invoke();
    public static void DoLateUpdate() => OnLateUpdate?.Invoke();
}
