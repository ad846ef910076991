/// <summary>One track of music and four channels of effects.</summary>
public sealed class SoundManager : Singleton<SoundManager>
{
    public readonly BgmPlayer bgmPlayer = new();
    public readonly SePlayer sePlayer = new();
    public readonly List<string> listSe = [];

    public void Init()
    {
        bgmPlayer.Init(new Node("BBgmPlayer", CoroutineHelper.gameEntry?.Node));
        sePlayer.Init(new Node("BSePlayer", CoroutineHelper.gameEntry?.Node));
        bgmPlayer.Volume = Release_LocalDataMgr.g_Ins.GetBgmVolume();
        sePlayer.Volume = Release_LocalDataMgr.g_Ins.GetSeVolume();
        listSe.AddRange(BSoundConst.Preloaded);
        Release_Button.PlaySound = sePlayer.PlaySE;
    }

    public void Update(float deltaTime) => bgmPlayer.Update(deltaTime);

    public void Pause()
    {
        sePlayer.PauseAll();
        bgmPlayer.PauseAll();
    }

    public void Resume()
    {
        sePlayer.ResumeAll();
        bgmPlayer.ResumeAll();
    }

    public void OnDesotry()
    {
        bgmPlayer.OnDesotry();
        sePlayer.OnDesotry();
        listSe.Clear();
    }
}
