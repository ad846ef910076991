using Engine;
using Game.Enum;
using Game.Mgr;
using Game.Tool;

/// <summary>Shows portraits by their names on the texture of its node.</summary>
public sealed class TextureHandle : Component
{
    string texSpriteName = "";

    /// <summary>Hiding the node lets go of the portrait; it stays empty until a name is set again.</summary>
    public bool unLoadOnDisable { get; set; }

    Picture? tex => Node.GetComponent<Picture>();

    public string TexSpriteName
    {
        get => texSpriteName;
        set
        {
            texSpriteName = value;
            MLoadTexture();
        }
    }

    protected override void OnEnable() => MLoadTexture();

    protected override void OnDisable()
    {
        if (!unLoadOnDisable || tex?.Part == null) return;
        UnLoadTexture();
        texSpriteName = "";
    }

    public void MLoadTexture()
    {
        var name = texSpriteName;
        if (name == "" || tex is not { } shown || shown.Source == name) return;
        AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.TextureHead, name), asset =>
        {
            if (Alive && name == texSpriteName) LoadTextureBg(asset); // another one may be wanted by now
        }, false, true);
    }

    void LoadTextureBg(object? asset)
    {
        if (asset is LazyImage image) tex?.Show(new ImagePart(image), texSpriteName);
        else UnLoadTexture();
    }

    public void UnLoadTexture() => tex?.Show(null);

    public void SetPivot(Pivot pivot)
    {
        if (tex is { } shown) shown.Pivot = pivot;
    }
}
