using System.Collections;
using Engine;

namespace Game.Tool;

/// <summary>Starts and stops resumable tasks on the entry object.</summary>
public static class CoroutineHelper
{
    public static Component? gameEntry;

    public static void Init(Component component) => gameEntry = component;

    /// <summary>The first step runs at once, the others on the main thread as <see cref="Routines"/> describes.</summary>
    public static Routine StartCoroutine(IEnumerator task) => (gameEntry?.Node.Stage ?? Stage.Current).Routines.Start(task, gameEntry?.Node);

    public static void StopCoroutine(Routine? handle) => handle?.Stop();

    public static void YieldAndCallback(object? pToYield, Action? pCallBack) => StartCoroutine(Routine(pToYield, pCallBack));

    static IEnumerator Routine(object? pToYield, Action? pCallBack)
    {
        yield return pToYield;
        pCallBack?.Invoke();
    }
}
