using System.Numerics;

/// <summary>Plays effects by name: above or below a widget, at a place in the world, or bound to something that moves.</summary>
public sealed class Release_EffectManager : Singleton<Release_EffectManager>
{
    /// <summary>Loads an effect and leaves it inactive; a late one only reaches the callback.</summary>
    public Node? LoadResourcesEffect(string name, bool isUi, Action<Node>? pCallBack)
    {
        if (name == "") return null;
        Node? effect = null;
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(isUi ? EM_ResPathType.UiEffect : EM_ResPathType.Effect, name), asset =>
        {
            if (asset is not Node node) return;
            node.SetActive(false);
            effect = node;
            pCallBack?.Invoke(node);
        }, false, true, false);
        return effect;
    }

    /// <summary>An effect that goes after so many seconds, or with its parent when that is 0.</summary>
    public Node? PlayUiEffect(string path, Node? tfParent, Widget? uiWidget, float life, bool isUp) => AddUiEffect(path, tfParent, uiWidget, isUp, life);

    public Node? AddUiEffect(string path, Node? tfParent, Widget? uiWidget, bool isUp, float life)
    {
        if (path == "" || !tfParent || !uiWidget)
        {
            Log.Info("======> 添加ui特效失败 " + path);
            return null;
        }
        if (LoadResourcesEffect(path, true, null) is not { } effect) return null;
        foreach (var widget in effect.GetComponentsBelow<Widget>(true)) widget.Depth += uiWidget!.Depth;
        var attachment = effect.GetOrAddComponent<Attachment>();
        (attachment.Target, attachment.Over) = (uiWidget, isUp);
        UITool.AddChild(effect, tfParent);
        UITool.ShowEffect(effect);
        if (life > 0) effect.GetOrAddComponent<DelayDestroy>().Init(path, life, false);
        return effect;
    }
}
