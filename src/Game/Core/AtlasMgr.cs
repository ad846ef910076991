using Engine.Assets;

/// <summary>Loads sounds ahead at the start, fonts and sprite atlases.</summary>
public sealed class AtlasMgr : Singleton<AtlasMgr>
{
    public const string GeneralHead = "ui_Head", ItemIcon = "ui_Icon";
    public const string font_text = "UiSansCN-Medium", font_title = "UiSansCN-Bold";

    static Release_ProgressMediator? LoadingScreen => Screen<Release_ProgressMediator>();

    readonly Dictionary<string, FontAsset?> dicFont = [];

    /// <summary>Sounds are still being loaded ahead.</summary>
    public bool IsLoading { get; private set; }

    public void InitAll()
    {
        IsLoading = true;
        StartPreloadWav();
        MediatorMgr.g_Ins.GetBaseMediator("Release_VideoPlayerMediator")?.Open();
    }

    void StartPreloadWav()
    {
        Log.Info("======> 预加载音频文件  start");
        var names = SoundManager.g_Ins.listSe;
        if (names.Count == 0)
        {
            PreloadWavEnd();
            return;
        }
        var left = names.Count;
        LoadingScreen?.BeforeLoginGameStartProgress(Release_Language.Preload, null);
        foreach (var name in names)
            AssetMgr.g_Ins.LoadSound(PathHelper.GetResPath(EM_ResPathType.SoundWav, name), asset =>
            {
                if (asset is AudioClip clip) SoundManager.g_Ins.sePlayer.Keep(clip);
                if (--left > 0) LoadingScreen?.BeforeLoginGameSetProgressBarValue(1 - (float)left / names.Count);
                else PreloadWavEnd();
            }, true, false);
    }

    void PreloadWavEnd()
    {
        IsLoading = false;
        Log.Info("======> 预加载音频文件  end");
        ResInitMgr.g_Ins.Init();
    }

    public void LoadDefaultFont()
    {
        LoadFont(font_text);
        LoadFont(font_title);
    }

    public void LoadFont(string name) =>
        AssetMgr.g_Ins.LoadFont(PathHelper.GetResPath(EM_ResPathType.ResFont, name), asset => dicFont[name] = asset as FontAsset);

    /// <summary>Hands over an atlas when it has come; one that is missing never comes.</summary>
    public void GetAtlas(string name, Action<Atlas> callback) =>
        AssetMgr.g_Ins.LoadAtlas(PathHelper.GetResPath(EM_ResPathType.Atlas, name), asset => { if (asset is Atlas atlas) callback(atlas); }, true);

    public void DynamicSetFont(Label? label, string name)
    {
        if (label && name != "" && dicFont.TryGetValue(name, out var font) && font != null) label!.Font = font.Face;
    }

    public void Reset() => dicFont.Clear();
}
