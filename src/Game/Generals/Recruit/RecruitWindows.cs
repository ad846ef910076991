using System.Numerics;
using Game.Assistant;

namespace Game.General;

/// <summary>Famous generals who can be invited to a free card for gold.</summary>
public sealed class Release_RecruitAdvancedMediator : Release_BaseMediator
{
    readonly List<Release_ComponentGeneralView> generalViewList = [];

    Release_Button btn_close = null!;
    Release_ScrollPanel spl_general = null!;
    Release_GameObject go_cost = null!;
    Release_Label lbl_empty = null!, lbl_cost = null!, title = null!;
    int curViewIndex, generalType;

    /// <summary>A new level brings more of them, and one may sit down by himself.</summary>
    public Release_RecruitAdvancedMediator() => Hear(
        (EventID.E_UPDATE_ROLE_LEVEL, _ => spl_general.Stay(UpdateWin)), (EventID.E_UPDATE_RECRUIT_GENERAL_INFO, _ => spl_general.Stay(UpdateWin)),
        (EventID.E_UPDATE_ROLE, _ => ShowCost()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        title.Text = Text(618);
        lbl_empty.Text = Text(1605);
    }

    protected override void Destory()
    {
        generalViewList.Clear();
        (curViewIndex, generalType) = (0, 0);
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        foreach (var view in generalViewList) view.UnloadPortrait();
    }

    /// <summary>Those neither on a card of either tab nor in the player's service, as far as his level allows.</summary>
    public List<int> GetAdvancedRecruitList()
    {
        if (Role is not { } role) return [];
        var banquet = Release_RecruitData.Ins.GetRecruitGeneralInfoList().Where(static guest => guest.CardOn(ERecruitType.banquet) >= 0);
        var known = Release_GeneralData.Ins.GetGeneralList().Select(static general => general.type)
            .Concat(BRecruitManager.g_Ins.GetRecruitingGeneralTypeList()).Concat(banquet.Select(static guest => guest.leaderId / 100)).ToHashSet();
        List<int> types = [];
        foreach (var id in CurConfigManager.g_Ins.AdvanceRecruitLeaderIdList)
        {
            if (Row<Release_LeaderConfigVo>(id) is not { eGeneralRare: var rare })
            {
                Log.Error("1812.高级招募武将ID组 配置错误！leaderId = " + id);
                continue;
            }
            var open = rare is ERare.cheng or ERare.hong && role.level >= CurConfigManager.g_Ins.GeneralOpenLevel(rare);
            if (open && known.Add(id / 100)) types.Add(id / 100);
        }
        SortUtil.Sort(types, ESortType.intDesc);
        return types;
    }

    public void Show(int viewIndex)
    {
        curViewIndex = viewIndex;
        Open();
    }

    public override void UpdateWin()
    {
        spl_general.ClearItem();
        generalViewList.Clear();
        var types = GetAdvancedRecruitList();
        lbl_empty.SetActive(types.Count == 0);
        go_cost.SetActive(types.Count > 0);
        ShowCost();
        foreach (var type in types)
        {
            if (Row<Release_LeaderConfigVo>(type * 100) is not { } row) continue;
            if (spl_general.AddItem<Release_ComponentGeneralView>() is not { } view) continue;
            view.btn_general.SetClickDelegate(_ => Choose(row));
            view.leaderConfigVo = row;
            view.UpdateByLeaderConfig();
            generalViewList.Add(view);
        }
        spl_general.Reposition(true, false);
    }

    void ShowCost() => Release_RecruitMediator.ShowPrice(lbl_cost, CurConfigManager.g_Ins.RecruitAdvancedCost, Role?.gold ?? 0);

    void Choose(Release_LeaderConfigVo row)
    {
        generalType = row.id / 100;
        var cost = CurConfigManager.g_Ins.RecruitAdvancedCost;
        var friendship = Release_Language.GetBigValueString(CurConfigManager.g_Ins.RecruitPriceList.ElementAtOrDefault(row.eGeneralRare - ERare.lv));
        MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() =>
        {
            Release_RecruitData.Ins.SendGeneralSeniorRecruit(generalType, curViewIndex);
            Close();
        }, Release_Const.ITEM_GOLD, cost, true, Text(617, cost, row.nameChinese, friendship), Text(618), Close);
    }
}

/// <summary>What the player's renown still allows today, and what the next level will.</summary>
public sealed class Release_RecruitRenownMediator : Release_BaseMediator
{
    /// <summary>Rows of "recruit" that say from which level on such goods come at all.</summary>
    const int Materials = 4, Books = 5, Gems = 6;
    const string Calm = "bebeb7", None = "dd3030";

    static readonly (string Label, int Text)[] s_texts =
    [
        ("label_title", 1508), ("label_current_level", 1532), ("label_current_gem", 1533), ("label_current_equip", 1534), ("label_current_strategics", 1535),
        ("label_next_level", 1536), ("label_next_gem", 1533), ("label_next_equip", 1534), ("label_next_strategics", 1535),
    ];

    Release_Button btn_close = null!;
    Release_Grid grid_next = null!;
    Release_Label lbl_current_level = null!, lbl_current_gem = null!, lbl_current_equip_material = null!, lbl_current_strategics = null!;
    Release_Label lbl_next_level = null!, lbl_next_gem = null!, lbl_next_equip_material = null!, lbl_next_strategics = null!;
    Release_Label desc = null!, lbl_max_level = null!;

    /// <summary>Midnight allows it all again.</summary>
    public Release_RecruitRenownMediator() => Hear((EventID.E_UPDATE_RECRUIT_RENOWN, _ => UpdateWin()), (EventID.E_UPDATE_ROLE, _ => UpdateWin()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        mRelease_Panel!.SetTexts(s_texts);
    }

    static Release_ReputationConfigVo? Level(int renown) => Row<Release_ReputationConfigVo>(renown);

    public void ShowRenown()
    {
        if (Level(Role?.fame ?? 0) != null) Open();
    }

    public override void UpdateWin()
    {
        if (Role is not { } role || Level(role.fame) is not { } now) return;
        desc.Text = Text(1634).Replace(';', '\n');
        var had = Release_RecruitData.Ins.GetRecruitRenownInfo() ?? new();
        lbl_current_level.Text = role.fame.ToString();
        var next = Level(role.fame + 1);
        grid_next.SetActive(next != null);
        lbl_max_level.SetActive(next == null);
        lbl_next_level.Text = Release_Const.GetColorString($"{role.fame + 1}", Release_Const.greenTextColor);
        Show(Gems, lbl_current_gem, now.gem - had.gem, lbl_next_gem, next?.gem);
        Show(Materials, lbl_current_equip_material, now.material - had.material, lbl_next_equip_material, next?.material);
        Show(Books, lbl_current_strategics, now.strategics - had.stra, lbl_next_strategics, next?.strategics);

        void Show(int goods, Release_Label current, int left, Release_Label later, int? most)
        {
            var opens = Row<Release_RecruitConfigVo>(goods)?.openlevel ?? 0;
            if (role.level < opens)
            {
                current.Text = Release_Const.GetColorString(Text(1576, opens), Calm);
                later.Text = Release_Const.GetColorString(Text(1576, opens), Release_Const.yellowTextColor);
                return;
            }
            current.Text = Release_Const.GetColorString($"{left}", left > 0 ? Calm : None);
            later.Text = Release_Const.GetColorString($"{most}", Release_Const.greenTextColor);
        }
    }
}

/// <summary>Introduces new generals, one after the other, wherever they came from.</summary>
public sealed class Release_RecruitSuccessMediator : Release_BaseMediator
{
    /// <summary>So long he is seen, however fast the player has tapped to win him.</summary>
    const float Introduction = 1.5f;

    readonly Queue<int> recruitGeneralTypeQueue = [];

    Release_Texture sp_general_image = null!;
    Release_Label lbl_recruit_success = null!, label_show = null!;
    Release_Button btn_show = null!;
    int curShowGeneralType;
    double shownAt, endedAt = double.NegativeInfinity;

    /// <summary>For so many seconds nobody has been introduced.</summary>
    public double Rests => IsOpen ? 0 : FrameClock.Current.GameTime - endedAt;

    public Vector2 BtnShow => Guidance.GetGoPos(btn_show.Go);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Release_EffectManager.g_Ins.PlayUiEffect("zhaomuchenggong_beijing", sp_general_image.Go, sp_general_image.GetWidget(), 0, false);
        maskView?.btn_mask.SetClickDelegate(_ =>
        {
            var asked = !Guide.Release_GuideMgr.Ins.isGuideComplete; // the tutorial's finger points at him
            if (asked || FrameClock.Current.GameTime - shownAt >= Introduction) ShowNextNewGeneral();
        });
        btn_show.SetClickDelegate(_ => ShowBtnClick());
        label_show.Text = Text(1541);
        sp_general_image.GetWidget()!.TakeTouches(lbl_recruit_success.GetWidget()!); // the tutorial's finger means his name, too
    }

    protected override void Destory()
    {
        recruitGeneralTypeQueue.Clear();
        curShowGeneralType = 0;
    }

    public void EnqueueNewGeneral(int generalType) => recruitGeneralTypeQueue.Enqueue(generalType);

    /// <summary>Shows the generals among what was gained, if there are any.</summary>
    public static void Introduce(IEnumerable<Release_ShowItemMessageVo> gains)
    {
        if (Screen<Release_RecruitSuccessMediator>() is not { } screen) return;
        foreach (var gain in gains) if (Activity.Release_ActivityData.IsGeneral(gain)) screen.EnqueueNewGeneral(gain.itemId / 100);
        if (screen.recruitGeneralTypeQueue.Count == 0) return;
        Release_GeneralData.Ins.UpdateTeamFighting(false); // he may complete a bond of those who march
        screen.Open();
    }

    public override void Open()
    {
        if (IsOpen) return; // whoever came meanwhile waits for his turn
        base.Open();
    }

    public override void UpdateWin()
    {
        btn_show.SetActive(Guide.Release_GuideMgr.Ins.isGuideComplete); // the tutorial leads on by itself
        ShowNextNewGeneral();
    }

    void ShowNextNewGeneral()
    {
        if (!recruitGeneralTypeQueue.TryDequeue(out curShowGeneralType))
        {
            endedAt = FrameClock.Current.GameTime;
            Close();
            return;
        }
        shownAt = FrameClock.Current.GameTime;
        if (Release_GeneralData.Ins.GetGeneral(curShowGeneralType)?.configVo is { } row)
        {
            sp_general_image.ShowPortrait(row);
            lbl_recruit_success.Text = Text(3025, Release_Const.GetColorString(row.nameChinese, Release_Const.GetRareColorStr(row.eGeneralRare))) + "！";
            Release_AssistantMgr.g_Ins.CheckGuideBind(row.eGeneralRare, Release_GeneralData.Ins.GetGeneral(curShowGeneralType)?.messageVo?.grantState ?? 0);
        }
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_recruit_general_get);
    }

    void ShowBtnClick()
    {
        var type = curShowGeneralType;
        if (Screen<Release_GeneralInfoMediator>() is { } info)
        {
            info.Open();
            info.ShowGeneral(type, EGeneralInfoTab.role);
        }
        ShowNextNewGeneral();
        Guidance.CheckAssistantStep(AssistantStepTypes.LookOverGeneral);
    }
}
