using System.Numerics;
using Game.Assistant;
using Game.Guide;

namespace Game.General;

/// <summary>The team of five that fights for the player, and the list of all who serve him.</summary>
public sealed class Release_GeneralTeamMediator : Release_BaseMediator
{
    const int Places = 5, c_GeneralViewCount = 20, None = -1;
    const int PlaceWidth = 186; // from one place to the next
    const int InLine = 5, LineHeight = 240; // of all generals

    static readonly int[] s_gifts =
        [Release_Const.ITEM_GRANT_ORANGE, Release_Const.ITEM_GRANT_RED, Release_GeneralVo.LoyaltyGift, Release_GeneralVo.BetterLoyaltyGift];

    readonly List<Release_Checkbox> checkboxGroup = [];
    readonly List<Release_ComponentGeneralTeamView> teamViewList = [];
    readonly List<Release_ComponentGeneralView> m_GeneralViewList = [];

    Release_Button btn_help = null!, btn_handbook = null!;
    Release_Checkbox cb_team = null!, cb_general = null!;
    Release_Sprite sp_redpoint_cb_team = null!, sp_redpoint_cb_general = null!, sp_redpoint_btn_handbook = null!;
    Release_GameObject go_team = null!, go_general = null!, go_general_fighting = null!;
    Release_Grid grid_general_team = null!;
    Release_Label lbl_general_fighting = null!;
    Release_ScrollPanel spl_general = null!;
    BCMultiWarp go_generalMultiWarp = null!;

    List<Release_GeneralVo> m_GeneralVoList = [];

    /// <summary>The place last clicked. It outlives the screen: who takes it is chosen in others.</summary>
    public int curSelectTeamIndex { get; private set; } = None;

    public Release_GeneralTeamMediator() => Hear(
        (EventID.E_GENERAL_LINEUP_FIGHT_HIDE, _ => ShowFighting(false)), (EventID.E_GENERAL_LINEUP_FIGHT_SHOW, _ => ShowFighting(true)),
        (EventID.E_UPDATE_HANDBOOK_AWARD, _ => RefreshRedPoints()), (EventID.E_UPDATE_ROLE, _ => RefreshRedPoints()),
        (EventID.E_UPDATE_ITEM, _ => { if (s_gifts.Contains(Release_ItemData.g_Ins.GetTempItemID())) RefreshRedPoints(); }),
        (EventID.E_UPDATE_ROLE_LEVEL, _ => RefreshTeam()), (EventID.E_UPDATE_TEAM, _ => RefreshTeam()),
        (EventID.E_UPDATE_TEAM_FIGHTING, _ => RefreshFighting()),
        (EventID.E_UPDATE_GENERAL_LIST, _ => { RefreshTeam(); RefreshList(); }),
        (EventID.E_ADD_GENERAL, _ => RefreshList()), (EventID.E_DELETE_GENERAL, _ => RefreshList()), (EventID.E_UPDATE_GENERAL, _ => OnUpdateGeneral()));

    static Release_GeneralData Generals => Release_GeneralData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    // ---- life -------------------------------------------------------------------------------------------------

    protected override void Init()
    {
        base.Init();
        Com<Release_Label>("lbl_d_title").Text = Text(699);
        Com<Release_Label>("lbl_d_handbook").Text = Text(683);
        for (var i = 0; i < Places; i++) AddPlace(i);
        Release_EffectManager.g_Ins.PlayUiEffect("zhanli_01_da", go_general_fighting.Go, lbl_general_fighting.GetWidget(), 0, false);
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, false);
        btn_help.SetClickDelegate(_ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.general, null, Text(1), Text(169)));
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_handbook.SetClickDelegate(_ => Screen<Handbook.Release_HandbookMediator>()?.Open(StepAside()));
        BindTab(cb_team, AssistantStepTypes.GeneralTeam);
        BindTab(cb_general, AssistantStepTypes.GeneralGeneral);
    }

    void BindTab(Release_Checkbox box, AssistantStepTypes step)
    {
        box.SetGroup(checkboxGroup);
        box.SetOnClick(_ => Guidance.CheckAssistantStep(step));
        box.SetStateChange((_, chosen) =>
        {
            if (!chosen) return;
            go_team.SetActive(box == cb_team);
            go_general.SetActive(box == cb_general);
        });
    }

    protected override void FirstOpen()
    {
        m_GeneralViewList.Clear();
        for (var i = 0; i < c_GeneralViewCount; i++)
        {
            if (go_generalMultiWarp.AddItem<Release_ComponentGeneralView>() is not { } view) continue;
            view.go!.Name = i.ToString();
            view.SetActive(true);
            m_GeneralViewList.Add(view);
        }
        go_generalMultiWarp.InitMultiWarp(c_GeneralViewCount, FillView, spl_general);
        curSelectTeamIndex = None;
        cb_general.IsChecked = true;
        Gem.Release_GemData.Ins.updateGemDelegate += _ => RefreshRedPoints();
    }

    public override void Open()
    {
        base.Open();
        if (Release_GuideMgr.Ins.FillsTeam) cb_team.IsChecked = true;
    }

    public override void UpdateWin()
    {
        spl_general.Reposition(true, false);
        RefreshTeam();
        RefreshFighting();
        RefreshList();
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        if (IsOpen) return;
        foreach (var view in teamViewList) view.UnloadPortrait();
        foreach (var view in m_GeneralViewList) view.UnloadPortrait();
    }

    protected override void Destory()
    {
        checkboxGroup.Clear();
        teamViewList.Clear();
        curSelectTeamIndex = None;
    }

    // ---- what others ask --------------------------------------------------------------------------------------

    public void SetCurEFunctionType(bool isTeamState, Action? pBack)
    {
        Open(pBack);
        ChooseTab(isTeamState);
    }

    public void SetCurEFunctionType(bool isTeamState, EM_WinRecord pRecord)
    {
        Open(pRecord);
        ChooseTab(isTeamState);
    }

    void ChooseTab(bool team)
    {
        if (isInit) (team ? cb_team : cb_general).IsChecked = true;
    }

    public bool IsChecked(int page) => page switch { 1 => cb_team.IsChecked, 2 => cb_general.IsChecked, _ => false };

    /// <summary>Walkthroughs number the pages the other way round here.</summary>
    public void CheckedPage(int page)
    {
        if (page is 1 or 2) ChooseTab(team: page == 2);
    }

    /// <summary>Scrolls to the one whose bonds are to be looked at.</summary>
    public void ShowBonded()
    {
        ChooseTab(team: false);
        spl_general.dragOffset = new(0, -LineHeight * (m_GeneralVoList.FindIndex(static general => general == Generals.GetBonded()) / InLine));
        if (spl_general.uiScrollView is { } list) list.Move(list.Overshoot());
    }

    /// <summary>Asks who is to take his place, or leads to the tavern while nobody of a better kind is free.</summary>
    public void Replace(Release_GeneralVo general)
    {
        Open();
        ChooseTab(team: true);
        if (teamViewList.Find(view => view.generalVo == general) is not { } place) return;
        ChoosePlace(place);
        if (!Generals.GetGeneralList().Exists(g => g.messageVo?.state == (int)EGeneralState.idle && g.configVo?.eGeneralRare > general.configVo?.eGeneralRare))
            Screen<Release_GeneralTeamChangeMediator>()?.GoToTavern();
    }

    public void ShowFighting(bool show) => go_general_fighting.SetActive(show);

    /// <summary>Puts a general into the place last clicked.</summary>
    public void JoinTeam(int generalType) => Generals.SendGeneralTeamChange(curSelectTeamIndex, generalType);

    public Vector2 CbTeamPos => Guidance.GetGoPos(cb_team.Go);
    public Vector2 CbGeneralPos => Guidance.GetGoPos(cb_general.Go);
    public Vector2 GetFirstGeneralPos => PlaceOf(m_GeneralViewList.FirstOrDefault());
    public Vector2 GetGeneralFivePos => teamViewList is [.., var last] ? Guidance.GetGoPos(last.btn_general_team.Go) : default;
    public Vector2 GetFirstLoyalPos => teamViewList.Find(view => view.IsLoyalUnLocked) is { } view ? Guidance.GetGoPos(view.btn_general_loyal.Go) : Vector2.One;
    public Vector2 GetFirstGemPos => teamViewList.Find(view => view.IsGemUnLocked) is { } view ? Guidance.GetGoPos(view.btn_general_gem.Go) : default;
    public Vector2 GetGeneralListFirstRed => PlaceOf(m_GeneralViewList.Find(view => view.generalVo?.configVo?.eGeneralRare == ERare.hong));
    public Vector2 GetMaxFightGeneralPos =>
        PlaceOf(m_GeneralViewList.Find(view => view.generalVo?.id == Generals.GetTeamMaxFightGeneralID()) ?? m_GeneralViewList.FirstOrDefault());

    public Vector2 GetBondedGeneralPos => PlaceOf(m_GeneralViewList.Find(view => view.generalVo == Generals.GetBonded()));

    static Vector2 PlaceOf(Release_ComponentGeneralView? view) => view?.go is { } go ? Guidance.GetGoPos(go) : default;

    // ---- the team ---------------------------------------------------------------------------------------------

    void AddPlace(int index)
    {
        if (grid_general_team.AddItem<Release_ComponentGeneralTeamView>() is not { } view) return;
        view.go!.Name = index.ToString();
        view.index = index;
        view.btn_general_team.SetClickDelegate(_ => ChoosePlace(view));
        var home = view.dragItem.Node.LocalPosition;
        view.dragItem.SetLocalPositionLimit(home.X - index * PlaceWidth, home.X + (Places - 1 - index) * PlaceWidth, home.Y, home.Y + 1);
        view.dragItem.SetStartDragDelegate(_ => view.StartDrag());
        view.dragItem.SetContainerChangeDelegate((before, now) =>
        {
            Find(before)?.OnHover(false);
            Find(now)?.OnHover(true);
        });
        view.dragItem.SetReleaseOnContainerDelegate((_, container) => Swap(view, Find(container)));
        view.dragItem.SetEndDragDelegate(_ =>
        {
            foreach (var place in teamViewList) place.OnHover(false);
            view.EndDrag();
        });
        teamViewList.Add(view);
    }

    Release_ComponentGeneralTeamView? Find(DropArea? container) => container == null ? null : teamViewList.Find(view => view.dropContainer == container);

    void ChoosePlace(Release_ComponentGeneralTeamView view)
    {
        curSelectTeamIndex = view.index;
        Release_OneKeyChangeEquipData.g_Ins.generalVo_old = view.generalVo;
        Screen<Release_GeneralTeamChangeMediator>()?.Open();
        if (view.index == Places - 1) Guidance.CheckAssistantStep(AssistantStepTypes.GeneralTeamFivePos);
    }

    void Swap(Release_ComponentGeneralTeamView from, Release_ComponentGeneralTeamView? to)
    {
        if (to == null || !Generals.IsTeamLocationUnlock(to.index)) return;
        var team = Generals.GetTeam();
        (team[from.index], team[to.index]) = (team[to.index], team[from.index]);
        Generals.SendGeneralTeamChange(team);
    }

    void RefreshTeam()
    {
        if (!IsOpen) return;
        foreach (var view in teamViewList)
        {
            view.generalVo = Generals.GetTeamGeneral(view.index);
            view.UpdateGeneral();
        }
        RefreshRedPoints();
    }

    void OnUpdateGeneral()
    {
        if (Generals.GetGeneral(Generals.m_TempGeneralType) is { } general)
        {
            teamViewList.Find(view => view.generalVo == general)?.UpdateGeneral();
            foreach (var view in m_GeneralViewList) if (view.generalVo == general) view.UpdateGeneral(false);
        }
        RefreshRedPoints();
    }

    void RefreshFighting() => lbl_general_fighting.Text = Generals.teamFighting.ToString();

    void RefreshRedPoints()
    {
        if (!IsOpen) return;
        foreach (var view in teamViewList) view.RefreshRedPoints();
        foreach (var view in m_GeneralViewList) MarkNews(view);
        var news = Generals.HasTeamRedPoint();
        sp_redpoint_cb_team.SetActive(news);
        sp_redpoint_cb_general.SetActive(news);
        sp_redpoint_btn_handbook.SetActive(Handbook.Release_HandbookData.Ins.HasRedPoint());
    }

    // ---- all generals -----------------------------------------------------------------------------------------

    void RefreshList()
    {
        if (!IsOpen) return;
        m_GeneralVoList = Generals.GetGeneralList();
        go_generalMultiWarp.RenewContent(m_GeneralVoList.Count);
        RefreshRedPoints();
    }

    void FillView(int place, int index, bool beyond)
    {
        if (place >= m_GeneralViewList.Count) return;
        var view = m_GeneralViewList[place];
        view.SetActive(!beyond);
        if (beyond) return;
        view.generalVo = m_GeneralVoList[index];
        view.UpdateGeneral(false);
        MarkNews(view);
    }

    /// <summary>Whom the red point of the page is about.</summary>
    static void MarkNews(Release_ComponentGeneralView view) =>
        view.ShowNews(view.generalVo is { } general && Generals.CheckGeneralByTeam(general.type) && (general.HasGemRedPoint() || general.HasLoyalRedPoint()));
}
