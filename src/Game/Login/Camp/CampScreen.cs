namespace Game.Login;

/// <summary>Wei, Shu or Wu: the choice that can't be taken back.</summary>
public sealed class Release_CampSelectMediator : Release_BaseMediator
{
    /// <summary>Where the badge that advises against a camp hangs on its banner.</summary>
    static readonly System.Numerics.Vector2[] s_badge = [new(107, 130), new(-123, -35), new(144, -30)];

    /// <summary>An earlier choice has arrived, but not its answer.</summary>
    const int HasCamp = 40108;

    readonly List<Release_Checkbox> campCheckboxGroup = [];
    Release_Label lbl_camp = null!, lbl_camp_desc = null!;
    Release_GameObject go_disrecommend = null!;
    Release_Button btn_select = null!, btn_sure_select = null!;
    ENationCamp selectNationCamp;

    /// <summary>Shows itself when the server has said what it recommends. As nothing else leads on, it asks again if the answer got lost.</summary>
    public override void Open()
    {
        const float Patience = 5;
        Release_RoleData.Ins.SendGetRecommendCamp();
        BTimerMgr.Ins.AddTimer(_ =>
        {
            var isThere = BSocketManager.Ins.socketGame.GetSocketState() == ESocketState.connected;
            if (isThere && Role is { camp: 0 } && Release_RoleData.Ins.recommendCamp == 0) Open();
        }, Patience);
    }

    public void RealOpen() => base.Open();

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        foreach (var name in (ReadOnlySpan<string>)["cb_wei", "cb_shu", "cb_wu"]) Com<Release_Checkbox>(name).SetGroup(campCheckboxGroup);
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(true);
        Com<Release_Label>("lbl_d_chose").Text = Text(779);
        Com<Release_Label>("lbl_select_tip").Text = Text(1684);
        if (Row(4106) is { } warning) Com<Release_Label>("lbl_disrecommend").Text = Release_Language.AddLineBreak(warning);
        foreach (var box in campCheckboxGroup) box.SetStateChange(CampStateChange);
        btn_select.SetClickDelegate(SelectBtnClick);
        btn_sure_select.SetClickDelegate(BtnClickSureSelect);
    }

    static string? Row(int id) => Row<Release_CurConfigConfigVo>(id)?.parameterChinese;

    protected override void FirstOpen()
    {
        btn_sure_select.SetEnable(false);
        selectNationCamp = ENationCamp.none;
        foreach (var box in campCheckboxGroup) box.Follow(false);
        if (Row(4103)?.Split('|') is [var id, var count] && Row<Release_ItemConfigVo>(GameUtil.IntParse(id)) is { } item)
        {
            Com<Release_Sprite>("sp_select_reward").SetSpriteName(item.icon);
            Com<Release_Label>("lbl_select_rewardNum").Text = "+" + count; // a gift, no price
        }
        lbl_camp.SetActive(false);
        lbl_camp_desc.SetActive(false);
    }

    void CampStateChange(Release_Checkbox checkbox, bool state)
    {
        if (!state) return;
        selectNationCamp = (ENationCamp)(campCheckboxGroup.IndexOf(checkbox) + 1);
        Refresh();
    }

    void Refresh()
    {
        lbl_camp.SetActive(true);
        lbl_camp_desc.SetActive(true);
        var (name, description) = selectNationCamp switch
        {
            ENationCamp.wei => (529, CurConfigManager.g_Ins.WeiCampDesc),
            ENationCamp.shu => (530, CurConfigManager.g_Ins.ShuCampDesc),
            ENationCamp.wu => (531, CurConfigManager.g_Ins.WuCampDesc),
            _ => default,
        };
        if (name != 0) (lbl_camp.Text, lbl_camp_desc.Text) = (Text(name), Release_Language.AddLineBreak(description));
        RefreshDisrecommend();
    }

    void RefreshDisrecommend()
    {
        var advisedAgainst = Release_RoleData.Ins.disrecommendCamp is >= 1 and <= 3 and var camp && camp == (int)selectNationCamp;
        go_disrecommend.SetActive(advisedAgainst);
        btn_sure_select.SetEnable(!advisedAgainst);
        if (!advisedAgainst) return;
        UITool.AddChild(go_disrecommend.Go, campCheckboxGroup[(int)selectNationCamp - 1].Go);
        go_disrecommend.Position = s_badge[(int)selectNationCamp - 1];
    }

    public void SetRecommendCamp(Release_GetRecommendCampMessageVo messageVo)
    {
        selectNationCamp = (ENationCamp)messageVo.recommendCamp;
        Refresh();
        for (var i = 0; i < campCheckboxGroup.Count; i++) campCheckboxGroup[i].Follow(i + 1 == messageVo.recommendCamp);
    }

    void BtnClickSureSelect(Release_Button source)
    {
        if (selectNationCamp == ENationCamp.none) MediatorMgr.g_Ins.OpenTipsMediator(528);
        else Ask((int)selectNationCamp, false);
    }

    void SelectBtnClick(Release_Button source)
    {
        btn_select.SetEnable(false);
        btn_sure_select.SetEnable(false);
        Ask(Release_RoleData.Ins.recommendCamp, true);
    }

    static void Ask(int camp, bool isRandom) => Screen<Release_CampSelectResultMediator>()?.RefreshUI(camp, isRandom);

    /// <summary>The server has refused: whoever has no camp yet may choose again, and who has one logs in anew.</summary>
    public static void GiveBack(int code)
    {
        Screen<Release_ProgressMediator>()?.ProgressComplete();
        if (Screen<Release_CampSelectMediator>() is not { IsOpen: true } screen) return;
        if (code == HasCamp || Release_RoleData.Ins.GetCurRoleCamp() != 0)
            MediatorMgr.g_Ins.OpenSysPopMediatorOne(Release_Language.connectGameError, ResInitMgr.g_Ins.RestartToStart, Release_Language.reLogin);
        screen.ChooseAgain();
    }

    public void ChooseAgain()
    {
        btn_select.SetEnable(true);
        RefreshDisrecommend();
    }

    protected override void Destory()
    {
        campCheckboxGroup.Clear();
        selectNationCamp = ENationCamp.none;
    }
}

/// <summary>The chosen banner, to be sworn to.</summary>
public sealed class Release_CampSelectResultMediator : Release_BaseMediator
{
    static readonly (string Picture, int Title)[] s_camps = [("ui_dl_0014_01", 1734), ("ui_dl_0015_01", 1735), ("ui_dl_0016_01", 1736)];

    Release_Label lbl_title = null!;
    Release_Sprite sp_icon = null!;
    int curCamp;
    bool m_IsRandom;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_sure").SetClickDelegate(BtnSure);
        Com<Release_Label>("lbl_sure").Text = Text(1);
        Com<Release_Button>("btn_canel").SetClickDelegate(ThinkAgain);
        Com<Release_Label>("lbl_canel").Text = Text(134);
    }

    void ThinkAgain(Release_Button source)
    {
        Close();
        Screen<Release_CampSelectMediator>()?.ChooseAgain();
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(true);
    }

    public void RefreshUI(int camp, bool isRandom)
    {
        (curCamp, m_IsRandom) = (camp, isRandom);
        Open();
        if (camp is < 1 or > 3)
        {
            Log.Error("没有此阵营：" + camp);
            return;
        }
        sp_icon.SetSpriteName(s_camps[camp - 1].Picture);
        lbl_title.Text = Text(s_camps[camp - 1].Title);
    }

    void BtnSure(Release_Button resource)
    {
        Close();
        Release_RoleData.Ins.SendPlayerCamp(curCamp, m_IsRandom);
        if (Screen<Release_ProgressMediator>() is not { } progress) return;
        progress.StartProgress(Text(527), null);
        progress.SetProgressBarValue(0.75f);
    }
}

public sealed class Release_ComponentCampAwardView : Release_BaseComponentView
{
    public Release_Sprite sp_camp_award_icon { get; private set; } = null!;
    public Release_Label lbl_camp_award_num { get; private set; } = null!;

    public override void GetCom()
    {
        sp_camp_award_icon = Com<Release_Sprite>("sp_camp_award_icon");
        lbl_camp_award_num = Com<Release_Label>("lbl_camp_award_num");
    }
}

public sealed class Release_GetRecommendCampReceive : Release_BaseReceive<Release_GetRecommendCampMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetRecommendCampMessageVo vo)
    {
        (Release_RoleData.Ins.recommendCamp, Release_RoleData.Ins.disrecommendCamp) = (vo.recommendCamp, vo.disrecommendCamp);
        if (Screen<Release_CampSelectMediator>() is not { IsOpen: false } screen) return; // asked twice, he is choosing already
        screen.RealOpen();
        screen.SetRecommendCamp(vo);
    }
}

public sealed class Release_PlayerCampReceive : Release_BaseReceive<Release_PlayerCampMessageVo>
{
    protected override void ProcessDataSuccess(Release_PlayerCampMessageVo vo)
    {
        Release_ItemData.g_Ins.UpdateItem(vo.rewards);
        Release_CurrencyData.Ins.UpdateResource(vo.res);
        Release_RoleData.Ins.SendPlayerDataReq();
        Release_RoleData.Ins.ConnectChatServer();
    }

    protected override void ProcessDataRefused(Release_PlayerCampMessageVo vo) => Release_CampSelectMediator.GiveBack(vo.ret);
}
