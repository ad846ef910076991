/*
 * Stages 3D models before a separate camera and offers the resulting texture to screens. Init has
 * to run first, since it finds the stands, the camera and the first texture that the rest relies
 * on. Add loads a creature's model and keeps it hidden under a key; Show then hides the kept ones,
 * sizes the texture and presents the chosen one. CreateFlag presents a model that is not kept.
 * Whatever was presented last is what a drag turns: a press stores the starting point and angles,
 * and Update rotates from them until the release.
 */
using System.Numerics;
using Game.Fight;

public enum EDisplayPanelType { None = 0, CreatePlayer = 1, UIShow = 2, DialogPortrait = 3 }

/// <summary>Shows one model before a camera of its own, whose picture a screen puts into a texture. Dragging turns the model.</summary>
public sealed class Release_DisplayManager : Singleton<Release_DisplayManager>
{
    public const int Layer = 14;
    const int createPlayerSize = 800, npcPortraitSize = 400, UsualSize = 500;
    const float rotateSpeed = 1; // degrees for each unit that the pointer travels

    /// <summary>
    /// Holds models from Add only, once they are loaded. Flags from CreateFlag are not in here, so
    /// HideAll and Clear don't touch them.
    /// </summary>
    readonly Dictionary<string, Node> dicNameMode = [];
    Camera? displayCamera;
    /// <summary>
    /// showMode is not reset when its model is destroyed, which is why its users test Alive first.
    /// </summary>
    Node? showMode, tfCreatePlayer, tfUIShow, tfNpcPortrait;
    Vector3 startEulerAngles;
    /// <summary>
    /// Zero stands for no touch, and Update turns nothing while it is zero.
    /// </summary>
    Vector2 touchStartPos;

    public RenderTexture? renderTexture { get; private set; }
    public EDisplayPanelType curDisplayType { get; private set; }

    /// <summary>Called after the picture may have become another one: whoever shows it takes it anew.</summary>
    public Action? renderTextureChangeDelegate;

    public void Init()
    {
        if (GameEnter.g_Ins is { Node: var entry }) Init(entry); // a battlefield alone has none
    }

    public void Init(Node entry)
    {
        tfCreatePlayer = entry.Find("Display/CreatePlayer");
        tfUIShow = entry.Find("Display/UIShow");
        tfNpcPortrait = entry.Find("Display/NpcPortrait");
        displayCamera = entry.Find("Display/DisplayCamera")?.GetComponent<Camera>();
        renderTexture?.Release();
        renderTexture = displayCamera?.Target;
    }

    public void SetRenderTextureSize(EDisplayPanelType displayType)
    {
        curDisplayType = displayType;
        var size = displayType switch
        {
            EDisplayPanelType.CreatePlayer => createPlayerSize,
            EDisplayPanelType.DialogPortrait => npcPortraitSize,
            _ => UsualSize,
        };
        // The textures made here are square, so the width alone tells whether one fits. A missing
        // texture has a null width, which differs from any size, so the first call makes one.
        // Going from UIShow to DialogPortrait replaces 500 by 400.
        if (renderTexture?.Width != size) // screens ask for the same again and again
        {
            renderTexture?.Release();
            renderTexture = displayCamera?.DrawInto(size, size);
        }
        renderTextureChangeDelegate?.Invoke();
    }

    public void Show2(EDisplayPanelType displayType) => SetRenderTextureSize(displayType);

    /// <summary>Puts an army flag before the camera, in place of the one that stood there.</summary>
    public Node? CreateFlag(string flagName, string effectName)
    {
        if (tfCreatePlayer is not { Alive: true } stand) return null;
        if (stand.Children.Count > 1)
        {
            Log.Error("军旗数量超过1个");
            return null;
        }
        // Matches exactly one child; an empty stand goes straight on to loading. The old flag goes
        // before the new one is requested, so a failed load leaves the stand empty.
        if (stand.Children is [var before]) before.Destroy();
        return Load(EM_ResPathType.ModelFlag, flagName, stand, Present);
    }

    /// <summary>
    /// Returns the model only if the callback has run before LoadPrefabObj returns. Otherwise the
    /// result is null and a model that arrives later reaches only the loaded callback, so work on
    /// it belongs there.
    /// </summary>
    static Node? Load(EM_ResPathType kind, string name, Node? parent, Action<Node> loaded)
    {
        Node? model = null;
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(kind, name), asset =>
        {
            if (asset is not Node node) return;
            UITool.AddChild(node, parent);
            UITool.SetAllLayer(node, Layer);
            loaded(model = node);
        }, false, true, false);
        return model;
    }

    void Present(Node model)
    {
        showMode = model;
        model.SetActive(true);
        // HideAll switches the camera off, so each presentation has to switch it on again.
        displayCamera?.Node.SetActive(true);
    }

    // ---- turning ----------------------------------------------------------------------------------------------

    public void AddTouchEvent(Release_Button button)
    {
        button.SetPressDownDeleate(TouchDown);
        button.SetPressUpDeleate(TouchUp);
    }

    /// <summary>From the lower left corner of the picture, so that zero means no touch.</summary>
    static Vector2 Pointer => UiRootMgr.g_Ins.v_UiRoot is { Alive: true } root ? root.Pointer + new Vector2(root.DesignWidth, root.DesignHeight) / 2 : default;

    public void TouchDown(Release_Button? source)
    {
        touchStartPos = Pointer;
        // The angles at the press are the base for the whole drag; Rotate adds to them and not to
        // the current angles.
        if (showMode is { Alive: true } model) startEulerAngles = model.LocalEulerAngles;
        Log.Info("TouchBtnPressDown " + touchStartPos);
    }

    public void TouchUp(Release_Button? source)
    {
        touchStartPos = default;
        Log.Info("TouchBtnPressUp");
    }

    public void Update(float deltaTime)
    {
        // Measured from the press each time, so the angle depends on distance and not on frame
        // rate. A press at x 300 with the pointer now at 250 gives 50 degrees, at 340 it gives
        // -40.
        if (touchStartPos != default) Rotate((touchStartPos.X - Pointer.X) * rotateSpeed);
    }

    public void Rotate(float angle)
    {
        if (showMode is not { Alive: true } model) return;
        model.LocalEulerAngles = startEulerAngles + new Vector3(0, angle, 0);
        renderTexture?.Repaint();
    }

    // ---- models that are kept, by the ids of their rows -------------------------------------------------------

    static string Key(int cfgId, EDisplayPanelType displayType) => $"{cfgId}{displayType}";

    /// <summary>Makes a creature's model ready to be shown.</summary>
    public void Add(int cfgId, EDisplayPanelType displayType)
    {
        // Id 101 with UIShow gives the key "101UIShow". Remove builds the same key from its name,
        // so that name has to be the id as text.
        var key = Key(cfgId, displayType);
        if (dicNameMode.ContainsKey(key))
        {
            Log.Error("AddDisplayMode 重复键值：key = " + key);
            return;
        }
        if (BIdSectionUtil.g_Ins.GetConfigVo(cfgId) is not CreatureConfigVo row) return;
        var parent = displayType switch
        {
            EDisplayPanelType.CreatePlayer => tfCreatePlayer,
            EDisplayPanelType.DialogPortrait => tfNpcPortrait,
            _ => tfUIShow,
        };
        // The key is stored only when the model has arrived; until then Show and Remove report it
        // as not found.
        Load(EM_ResPathType.ModelRole, row.res, parent, model =>
        {
            model.SetActive(false);
            dicNameMode[key] = model;
        });
    }

    public void Remove(string name, EDisplayPanelType displayType)
    {
        if (dicNameMode.Remove(name + displayType, out var model)) model.Destroy();
        else Log.Error("RemoveDisplayMode 未找到键值：key = " + name + displayType);
    }

    public void Clear()
    {
        foreach (var model in dicNameMode.Values) model.Destroy();
        dicNameMode.Clear();
    }

    public void Show(int cfgId, EDisplayPanelType displayType)
    {
        if (!dicNameMode.TryGetValue(Key(cfgId, displayType), out var model))
        {
            Log.Error("ShowMode 未找到键值：key = " + Key(cfgId, displayType));
            return;
        }
        // Has to come before Present, because it hides this model too and turns the camera off.
        HideAll();
        SetRenderTextureSize(displayType);
        (model.LocalPosition, model.LocalEulerAngles) = (default, default);
        Present(model);
    }

    public void HideAll()
    {
        foreach (var model in dicNameMode.Values) model.SetActive(false);
        displayCamera?.Node.SetActive(false);
    }
}
