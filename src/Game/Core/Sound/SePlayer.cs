using System.Numerics;

/// <summary>Short effects on four channels. When all are taken, the newest effect cuts off the one on the last.</summary>
public sealed class SePlayer
{
    public const int MAX_NUM_UNIT = 4;

    const double Together = 0.12; // seconds

    public sealed record SeUnit(Node go, AudioSource audioSource);

    readonly Dictionary<string, AudioClip?> dic = [];
    SeUnit[] arrSeUnit = [];
    Node? m_Transform;
    float userVolume = 1;
    bool paused;
    string lastOfCrowd = "";
    double crowdHeard;
    float turn;

    public void Init(Node transform)
    {
        m_Transform = transform;
        arrSeUnit = [.. Enumerable.Range(0, MAX_NUM_UNIT).Select(i =>
        {
            var go = new Node(i.ToString(), transform);
            return new SeUnit(go, go.AddComponent<AudioSource>());
        })];
    }

    public bool IsHeard(string name) => Array.Exists(arrSeUnit, u => u.audioSource.Playing && u.go.Name == name);

    /// <summary>
    /// One sound of a crowd. It begins only where it leaves so many channels to what must be heard, and no two follow each other at the same height: the
    /// hundredth blow isn't the first once more. What strikes many at once is heard once.
    /// </summary>
    public void PlayAmong(string name, float volume, int left)
    {
        var now = FrameClock.Current.RealTime;
        if (arrSeUnit.Count(static u => !u.audioSource.Playing) <= left || name == lastOfCrowd && now - crowdHeard < Together) return;
        (lastOfCrowd, crowdHeard, turn) = (name, now, (turn + 0.382f) % 1);
        PlaySECache(name, Vector3.Zero, volume, false, 0.93f + 0.14f * turn);
    }

    public void PlaySE(string name) => PlaySECache(name, Vector3.Zero, 1, false, 1);

    public void PlaySECache(string name, Vector3 point, float volume, bool loop, float pitch)
    {
        if (!paused && userVolume * volume > 0) PlayAudioClip(GetSE(name), point, userVolume * volume, loop, pitch);
    }

    /// <summary>Loads an effect once; one that is missing is not looked for again.</summary>
    public AudioClip? GetSE(string name)
    {
        if (name == "") return null;
        if (!dic.TryGetValue(name, out var clip))
            AssetMgr.g_Ins.LoadSound(PathHelper.GetResPath(EM_ResPathType.SoundWav, name), asset => dic[name] = clip = asset as AudioClip, false, false);
        return clip;
    }

    public void Keep(AudioClip clip) => dic[clip.Name] = clip;

    void PlayAudioClip(AudioClip? clip, Vector3 point, float volume, bool loop, float pitch)
    {
        if (clip == null || arrSeUnit.Length == 0) return;
        var unit = Array.Find(arrSeUnit, static u => !u.audioSource.Playing) ?? arrSeUnit[^1];
        var source = unit.audioSource;
        source.Stop();
        unit.go.LocalPosition = point;
        unit.go.Name = clip.Name;
        (source.Clip, source.Volume, source.Loop, source.Pitch) = (clip, volume, loop, pitch);
        source.Play();
    }

    public void StopSe(string name) => Array.Find(arrSeUnit, u => u.go.Name == name)?.audioSource.Stop();

    /// <summary>The player's choice, kept for the next start. Effects that sound already keep theirs.</summary>
    public float Volume
    {
        get => Release_LocalDataMgr.g_Ins.GetSeVolume();
        set
        {
            Release_LocalDataMgr.g_Ins.SetSeVolume(value);
            SetVolume(IsMute ? 0 : value);
        }
    }

    public bool IsMute
    {
        get => Release_LocalDataMgr.g_Ins.GetSeMute();
        set
        {
            Release_LocalDataMgr.g_Ins.SetSeMute(value);
            SetVolume(value ? 0 : Volume);
        }
    }

    public void SetVolume(float volume) => userVolume = volume;

    /// <summary>Holds what sounds; what would begin until <see cref="ResumeAll"/> is left out.</summary>
    public void PauseAll()
    {
        paused = true;
        foreach (var unit in arrSeUnit) unit.audioSource.Pause();
    }

    public void ResumeAll()
    {
        paused = false;
        foreach (var unit in arrSeUnit) unit.audioSource.Resume();
    }

    public void OnDesotry()
    {
        m_Transform?.Destroy();
        (m_Transform, arrSeUnit, paused) = (null, [], false);
        dic.Clear();
    }
}
