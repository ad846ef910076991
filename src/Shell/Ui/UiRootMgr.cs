using System.Numerics;
using Engine;

/// <summary>The places in the scene that the interface hangs on.</summary>
public sealed class UiRootMgr : Singleton<UiRootMgr>
{
    public const string c_path = "Camera/Anchor/";

    public Node? v_UiRootGo { get; private set; }
    public UiRoot? v_UiRoot { get; private set; }
    /// <summary>The parent of every screen.</summary>
    public Node? v_GoAnchor { get; private set; }
    public Node? v_PanelHud { get; private set; }
    public Node? v_HubCache { get; private set; }

    public void Init()
    {
        v_UiRootGo = Stage.Current.Roots.FirstOrDefault(r => r.Name == "UIRoot(2D)");
        v_UiRoot = v_UiRootGo?.GetComponent<UiRoot>();
        v_GoAnchor = v_UiRootGo?.Find("Camera/Anchor");
        v_PanelHud = v_GoAnchor?.Find("Hud");
        v_HubCache = v_GoAnchor?.Find("HubCache");
    }

    public Node? FindTransform(string path)
    {
        if (!v_UiRootGo) return null;
        var node = v_UiRootGo!.Find(c_path + path);
        if (node == null) Log.Error("搜索的路径错误" + path);
        return node;
    }

    /// <summary>A world position as the interface counts it.</summary>
    public Vector2 GetTrasnsPosByUiRoot(Vector3 pos)
    {
        if (!v_UiRoot)
        {
            Log.Error("======> uiroot  error");
            return Vector2.Zero;
        }
        var local = v_UiRootGo!.ToLocal(pos);
        return new(local.X, local.Y);
    }
}
