using System.Collections;
using Engine;
using Game.Mgr;

// Scenes that come in bundles, which none does at present.
public sealed partial class SceneMgr
{
    public static IEnumerator LoadAbScene(string path, string name, Action? completed, Action<float>? progress)
    {
        yield return LoadAbSceneByDependent(path);
        Log.Info("场景ab加载完成");
        Stage.Current.LoadScene(name);
    }

    public static IEnumerator LoadAbSceneByDependent(string path)
    {
        if (!File.Exists(path))
        {
            Log.Error(path + "加载ab包出现了问题，内容为：file not found");
            yield break;
        }
        yield return AssetMgr.g_Ins.LoadAsyncDependentAb(path, null);
    }
}

/// <summary>An older way to change scenes.</summary>
public sealed class BMySceneManager
{
    public const string Main = "main";
    public static readonly BMySceneManager Ins = new();
    public string curScene = "";

    public void ChangeSequence(string next)
    {
        if (next == "" || next == curScene) return;
        curScene = next;
        Stage.Current.LoadScene(next);
    }

    public void CheckChangeSequence(string next) => AssetMgr.g_Ins.GC();
}
