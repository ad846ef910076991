/// <summary>The music. A new track starts with the next frame, so of several asked for in one frame only the last is loaded.</summary>
public sealed class BgmPlayer
{
    Node? m_Transform;
    AudioSource? audioMain;
    string nextMainName = "";
    bool paused;

    public void Init(Node transform)
    {
        m_Transform = transform;
        audioMain = (transform.Find("audio") ?? new Node("audio", transform)).GetOrAddComponent<AudioSource>();
        (audioMain.Loop, audioMain.FadeOut) = (true, 0.4f);
    }

    public void Play(string mainName)
    {
        if (IsPlaying(mainName, audioMain)) return;
        audioMain?.Stop();
        nextMainName = mainName;
    }

    public void Update(float deltaTime)
    {
        if (paused || nextMainName == "") return;
        var name = nextMainName;
        nextMainName = "";
        RealPlay(name);
    }

    void RealPlay(string name) => AssetMgr.g_Ins.LoadSound(PathHelper.GetResPath(EM_ResPathType.SoundMp3, name), asset =>
    {
        if (asset is not AudioClip clip || audioMain == null) return;
        Speaker.LookAgain();
        audioMain.Clip = clip;
        audioMain.Play();
    }, false, false);

    public static bool IsPlaying(string name, AudioSource? audio) => audio is { Playing: true } && audio.Clip?.Name == name;

    /// <summary>The player's choice, kept for the next start.</summary>
    public float Volume
    {
        get => Release_LocalDataMgr.g_Ins.GetBgmVolume();
        set
        {
            Release_LocalDataMgr.g_Ins.SetBgmVolume(value);
            SetVolume(IsMute ? 0 : value);
        }
    }

    public bool IsMute
    {
        get => Release_LocalDataMgr.g_Ins.GetBgmMute();
        set
        {
            Release_LocalDataMgr.g_Ins.SetBgmMute(value);
            SetVolume(value ? 0 : Volume);
        }
    }

    public void SetVolume(float volume) { if (audioMain != null) audioMain.Volume = volume; }

    /// <summary>Holds the music. A track asked for meanwhile begins after <see cref="ResumeAll"/>.</summary>
    public void PauseAll()
    {
        paused = true;
        audioMain?.Pause();
    }

    public void ResumeAll()
    {
        paused = false;
        audioMain?.Resume();
    }

    public void StopAll() => audioMain?.Stop();

    public void Release()
    {
        StopAll();
        if (audioMain != null) audioMain.Clip = null;
    }

    public void OnDesotry()
    {
        m_Transform?.Destroy();
        (m_Transform, audioMain, nextMainName, paused) = (null, null, "", false);
    }
}
