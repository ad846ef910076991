using Game.Else;

namespace Game.Flag;

/// <summary>A new flag is raised.</summary>
public sealed class Release_FlagGainMediator : Release_BaseMediator
{
    readonly FlagStage m_Stage = new(new(200, 13), new(197, 36));

    /// <summary>Won while he still looks at another.</summary>
    readonly Queue<int> m_Waiting = [];

    Release_Label lbl_name = null!;
    Release_Sprite name_bg = null!;
    Release_GameObject go_effect_pos = null!;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        m_Stage.Init(mRelease_Panel);
    }

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
        Release_EffectManager.g_Ins.PlayUiEffect("jiesuoxinjunqi", go_effect_pos.Go, name_bg.GetWidget(), 0, true);
        m_Stage.Prepare(name_bg.GetWidget());
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ =>
    {
        if (IsOpen && isInit) FlagStage.Renew();
    }, 1);

    public void ShowUI(int flagConfigId)
    {
        if (IsOpen)
        {
            m_Waiting.Enqueue(flagConfigId);
            TellNext();
            return;
        }
        Open();
        if (!IsOpen || Row<Release_FlagConfigVo>(flagConfigId) is not { } row) return;
        MediatorMgr.g_Ins.Lift(this, MediatorMgr.QuestionDepth); // a level brings one whatever he is reading
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_general_lv_up_success);
        if (Release_FlagData.FlagOf(row.id) == (int)FlagType.StateType) Release_LocalDataMgr.g_Ins.SeenFlag = row.id;
        FlagStage.Renew();
        m_Stage.ShowFlag(row);
        m_Stage.RefreshEffectShow(row);
        lbl_name.Text = row.name;
        lbl_name.SetColor(Release_Const.GetRareColor((ERare)row.quality));
        if ((FlagType)Release_FlagData.FlagOf(row.id) is FlagType.TigerType or FlagType.DragonType && !Release_FlagData.Ins.isFirstFlagTipShow)
            Screen<Release_MenuMediator>()?.menuBottomView?.StartFlagTipShow();
    }

    void TellNext()
    {
        if (m_Waiting.Count > 0) MediatorMgr.g_Ins.Tell(News.NextFlag, () =>
        {
            ShowUI(m_Waiting.Dequeue());
            TellNext();
        });
    }

    /// <summary>The window behind it gets its own flag back.</summary>
    public override void Close(Release_Button? source)
    {
        base.Close(source);
        Release_BaseMediator?[] windows = [Screen<Activity.Release_ArmyFlagActivityMediator>(), Screen<Release_FlagMediator>()];
        if (Array.Find(windows, static window => window is { IsOpen: true }) is { } behind) behind.UpdateWin();
        else Release_DisplayManager.g_Ins.HideAll();
    }

    protected override void Destory()
    {
        m_Stage.Dismiss();
        m_Waiting.Clear();
    }
}
