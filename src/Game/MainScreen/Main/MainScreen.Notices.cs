using Game.Assistant;
using Game.Building;
using Game.General;
using Game.MonthCard;
using static Game.MonthCard.Release_MonthCardMessageVo;

namespace Game.Home;

/// <summary>The row of notices: a general was taken, better ones can be recruited, the trial of the honourable card, the world's advance.</summary>
public sealed partial class Release_MainMediator
{
    const int TrialCard = (int)CardType.HonorableType, TrialLevels = 8703;
    const int WorldExpLevel = 10;

    readonly List<Release_ComponentSystemNewView> sysNewViews = [];
    /// <summary>What can be recruited since the last level; white while there is no notice.</summary>
    ERare unlockGeneralRare = ERare.bai;

    Release_Button btn_general_unlock = null!, btn_general_rob = null!, btn_month_card = null!, btn_world_level_exp = null!;
    Release_Label lbl_general_unlock = null!, lbl_general_rob = null!, lbl_month_card = null!, lbl_world_level_exp_rate = null!;

    void InitNotices()
    {
        CheckMonthCardLevel();
        foreach (var (button, click) in ((Release_Button, Action)[])[(btn_general_unlock, ClickUnlockedGeneral), (btn_general_rob, ClickRobbedGeneral)])
        {
            Release_EffectManager.g_Ins.PlayUiEffect("tujian", button.Go, button.GetWidget(), 0, true);
            button.SetClickDelegate(_ => click());
            button.SetClickSound("ui_dianji2");
        }
        btn_month_card.SetClickDelegate(_ =>
        {
            if (Trial is { cardStats: not Held }) MediatorMgr.g_Ins.OpenScreen("Release_MonthCardProMediator");
        });
        btn_world_level_exp.SetClickDelegate(_ => OpenPlayerInfo());
    }

    void ForgetNotices()
    {
        foreach (var view in sysNewViews) view.Destroy();
        sysNewViews.Clear();
        unlockGeneralRare = ERare.bai;
        btn_general_unlock.SetActive(false);
        btn_general_rob.SetActive(false);
    }

    public void AddNewSystemGo(Release_SystemOpenConfigVo vo)
    {
        if (!isInit || grid_function.AddItem<Release_ComponentSystemNewView>() is not { } view) return;
        view.RefreshView(vo, () => Take(view));
        sysNewViews.Add(view);
        SignsChanged();
    }

    void Take(Release_ComponentSystemNewView view)
    {
        sysNewViews.Remove(view);
        grid_function.RemoveItem(view);
        SignsChanged();
    }

    /// <summary>Who has found a feature by himself is not called to it any more. What the adviser has said of one tells nothing of the others.</summary>
    public void ForgetFound(AssistantStepTypes done)
    {
        if (done == AssistantStepTypes.DialogNext) return;
        foreach (var view in sysNewViews.ToArray()) if (view.LeadsTo == done) Take(view);
    }

    void SignsChanged()
    {
        KeepWaiting();
        RepositionGrid();
    }

    /// <summary>Notes what the player hasn't heard of yet, in case the game is closed before.</summary>
    public void KeepWaiting()
    {
        Release_LocalDataMgr.g_Ins.WaitingFeatures = [.. BSystemOpenMgr.Ins.Waiting, .. sysNewViews.Select(static view => view.Feature)];
    }

    /// <summary>What waited to be touched when the game was closed still waits.</summary>
    void RecallSigns()
    {
        foreach (var id in Release_LocalDataMgr.g_Ins.WaitingFeatures.ToList())
            if (!BSystemOpenMgr.Ins.Waiting.Contains(id) && Row<Release_SystemOpenConfigVo>(id) is { } row) AddNewSystemGo(row);
        ForgetBuilt((int)EBuildingType.inn);
        ForgetBuilt((int)EBuildingType.pub);
    }

    /// <summary>Nobody is called to build what stands: the adviser builds, too, also while the player is away.</summary>
    void ForgetBuilt(int building)
    {
        if (!Release_BuildingData.Ins.IsBuildingBuild((EBuildingType)building)) return;
        if (building == (int)EBuildingType.inn) ForgetFound(AssistantStepTypes.ClickPost);
        if (building == (int)EBuildingType.pub) ForgetFound(AssistantStepTypes.ClickTavern);
    }

    // ---- generals ---------------------------------------------------------------------------------------------

    /// <summary>Better ones opened, perhaps the last time he played, and he hasn't looked yet.</summary>
    void RecallUnlocked()
    {
        var open = Release_GeneralData.Ins.GetOpenGeneralRare(Role?.level ?? 0);
        if (open > (Release_LocalDataMgr.g_Ins.KnownRare ??= open)) GeneralOpen(open);
    }

    public void GeneralOpen(ERare eRare)
    {
        if (!isInit) return;
        unlockGeneralRare = eRare;
        lbl_general_unlock.Text = Release_Language.GetERareDesc(eRare) + Text(544);
        btn_general_unlock.SetActive(true);
        RepositionGrid();
    }

    void ClickUnlockedGeneral()
    {
        var name = Release_Const.GetColorString(Release_Language.GetERareDesc(unlockGeneralRare) + Text(605), Release_Const.GetRareColorStr(unlockGeneralRare));
        Say("pic_rwyh_0003_01", Text(268), Release_Language.GetERareUnLockDesc(unlockGeneralRare).Replace("%s", name), 606, Release_RecruitMediator.GoToTavern);
        if (!Release_BuildingData.Ins.IsBuildingBuild(EBuildingType.pub)) return; // they still wait when he has a tavern
        Release_LocalDataMgr.g_Ins.KnownRare = unlockGeneralRare;
        unlockGeneralRare = ERare.bai;
        btn_general_unlock.SetActive(false);
        RepositionGrid();
    }

    /// <summary>Neither what he has read already is told nor who has come back since.</summary>
    void ForgetRobbed()
    {
        var (generals, read) = (Release_GeneralData.Ins, Release_LocalDataMgr.g_Ins.RobberyRead);
        while (generals.RobGeneralPeek() is { } notice && (notice.curTime <= read || generals.GetGeneral(notice.robbedGeneralId / 100) != null))
            generals.RobGeneralDequeue();
        CheckRobbedGeneral();
    }

    void CheckRobbedGeneral()
    {
        if (!isInit) return;
        var notice = Release_GeneralData.Ins.RobGeneralPeek();
        btn_general_rob.SetActive(notice != null);
        if (notice != null && Leader(notice) is { } leader) lbl_general_rob.Text = leader.nameChinese + Text(543);
        RepositionGrid();
    }

    void ClickRobbedGeneral()
    {
        if (Release_GeneralData.Ins.RobGeneralDequeue() is { } notice && Leader(notice) is { } leader)
        {
            Release_LocalDataMgr.g_Ins.RobberyRead = notice.curTime;
            var name = Release_Const.GetColorString(leader.nameChinese, Release_Const.GetRareColorStr(leader.eGeneralRare));
            Say("pic_rwyh_0001_0" + notice.robberIcon, notice.robberName + "：", CurConfigManager.g_Ins.GeneralRobContentText.Replace("%s", name), 604,
                () => Release_RecruitMediator.GoTo(leader));
        }
        CheckRobbedGeneral();
    }

    static Release_LeaderConfigVo? Leader(Release_GeneralRobInfoMessageVo notice) => Row<Release_LeaderConfigVo>(notice.robbedGeneralId);

    static void Say(string portrait, string speaker, string text, int answer, Action go) =>
        Screen<Release_DialogPopUpMediator>()?.Show(
            portrait, speaker, Release_Const.GetColorString(text, Release_Const.whiteTextColorStr), Text(answer), go);

    // ---- the world's advance ----------------------------------------------------------------------------------

    void RefreshWorldLevelExp()
    {
        if (Role is not { } role) return;
        var bonus = role.level < WorldExpLevel ? 0 : role.WorldLevelBonus;
        btn_world_level_exp.SetActive(bonus > 0);
        lbl_world_level_exp_rate.Text = bonus + "%";
        RepositionGrid();
    }

    // ---- the trial of the honourable card ---------------------------------------------------------------------

    static Release_MonthCardMessageVo? Trial => Release_MonthCardData.Ins.GetMonthCard(TrialCard)?.messageVo;

    /// <summary>Unless he has looked at it by himself.</summary>
    static void OfferTrial()
    {
        if (Trial is { cardStats: Offered } && Screen<Release_MonthCardProMediator>() is { isNoOpen: true } offer) offer.Open();
    }

    /// <summary>One level offers the trial, a later one ends the offer. A new VIP level, which is told like a level, does neither.</summary>
    void CheckMonthCardLevel()
    {
        if (AppSetting.v_IsCloseRecharge || Trial is not { } card || Role is not { } role || role.level == trialLevel) return;
        trialLevel = role.level;
        if (CurConfigManager.g_Ins.GetCurCurConfigValue(TrialLevels).Split('|') is not [var first, var last]) return;
        if (role.level == GameUtil.IntParse(first))
        {
            if (card.cardStats == None) card.cardStats = Offered;
            Release_MonthCardData.Ins.UpdateMonthCard(card);
            btn_month_card.SetActive(card.cardStats != Held);
            lbl_month_card.Text = Text(1623);
            MediatorMgr.g_Ins.Tell(News.Trial, OfferTrial);
        }
        else if (role.level >= GameUtil.IntParse(last) && card.cardStats != Held)
        {
            card.cardStats = None;
            Release_MonthCardData.Ins.UpdateMonthCard(card);
            btn_month_card.SetActive(false);
            CloseTrial();
        }
        RepositionGrid();
    }

    public void RefreshProMonthCardUI(int id)
    {
        if (id != TrialCard) return;
        var state = AppSetting.v_IsCloseRecharge ? None : Trial?.cardStats ?? None;
        btn_month_card.SetActive(state is Offered or OnTrial or TrialOver);
        if (state == Held) CloseTrial();
        else if (state is Offered or TrialOver) lbl_month_card.Text = Text(state == Offered ? 1623 : 1624);
        RefreshMonthCardTime();
        RepositionGrid();
    }

    void RefreshMonthCardTime()
    {
        if (Trial is not { cardStats: OnTrial } card) return;
        var left = Release_MonthCardData.TrialSecondsLeft(card);
        if (left <= 0) card.cardStats = TrialOver;
        lbl_month_card.Text = left > 0 ? GameUtil.GetTimeString(left) : Text(1624);
        Screen<Release_MonthCardProMediator>()?.RefreshProMonthCardTime();
    }

    static void CloseTrial() => MediatorMgr.g_Ins.GetBaseMediator("Release_MonthCardProMediator")?.Close();
}
