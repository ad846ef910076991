using System.Numerics;
using Game.Fight;

/// <summary>Plays effects by name: above or below a widget, at a place in the world, or bound to something that moves.</summary>
public sealed class Release_EffectManager : Singleton<Release_EffectManager>
{
    /// <summary>What plays at places of the world hangs below this node.</summary>
    public Node? tfInstance { get; private set; }

    public void Init(Node? pTrans) => tfInstance = pTrans;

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

    /// <summary>Plays a battle effect at a place, turned towards another, for so many seconds.</summary>
    public void PlayWorldEffectPos(string path, Vector3 pos, float life, Vector3 vecLook)
    {
        if (path != "") FightCacheMgr.g_Ins.GetSkillEffect(path, effect => ProcessorEffectGo(path, effect, tfInstance, life, vecLook, pos));
    }

    /// <summary>The same on something that moves.</summary>
    public void PlayBindEffect(string path, Node? tf, float life, Vector3 vecLook)
    {
        if (path != "") FightCacheMgr.g_Ins.GetSkillEffect(path, effect => ProcessorEffectGo(path, effect, tf, life, vecLook, null));
    }

    static void ProcessorEffectGo(string path, Node effect, Node? parent, float life, Vector3 vecLook, Vector3? pos)
    {
        if (parent) UITool.AddChild(effect, parent);
        if (pos is { } place) effect.Position = place;
        EffectEntity.Surround(effect, pos == null ? EBindPoint.zero : EBindPoint.center);
        effect.Rotation = Game3dUtil.LookAlong(vecLook - effect.Position);
        UITool.ShowFightEffect(effect);
        if (life > 0) effect.GetOrAddComponent<DelayDestroy>().Init(path, life, true);
    }
}
