/// <summary>The opening film: it plays while the tables load on the first start, and never again once it was seen.</summary>
public sealed class Release_VideoPlayerMediator : Release_BaseMediator
{
    Film m_VideoPlayer = null!;

    protected override void Init()
    {
        m_VideoPlayer = mRelease_Panel!.go!.GetOrAddComponent<Film>();
        m_VideoPlayer.SetSize(1280, 720);
        m_VideoPlayer.Skippable = false; // it ends with the loading
    }

    public override void Open()
    {
        base.Open();
        if (Release_LocalDataMgr.g_Ins.CheckVideoPlayer())
        {
            DestoryWin();
            return;
        }
        Log.Info("加载视频" + FrameClock.Current.GameTime);
        AssetMgr.g_Ins.LoadVideo(PathHelper.GetResPath(EM_ResPathType.ResVideo, "vd"), asset =>
        {
            if (asset is not VideoClip clip || !IsOpen) return;
            Log.Info("显示视频" + FrameClock.Current.GameTime);
            m_VideoPlayer.Play(clip);
        }, true, false);
    }

    public void AllClose()
    {
        if (!IsOpen) return;
        if (!Release_LocalDataMgr.g_Ins.CheckVideoPlayer())
        {
            if (DllToGameUtil.AppInfo().type == 0) Release_LocalDataMgr.g_Ins.SetVideoPlayer();
            m_VideoPlayer.Stop();
        }
        DestoryWin();
    }
}
