using System.Numerics;
using Game.Activity;
using Game.Arena;
using Game.Assistant;
using Game.General;
using Game.ThreeKindomsWar;

namespace Game.Instance;

/// <summary>The way into the battle modes: a card for each.</summary>
public sealed class Release_InstanceMediator : Release_BaseMediator
{
    const int Help = 110;

    readonly OrderedDictionary<int, Release_ComponentInsTypeItemView> dicInsTypeItem = [];

    Release_ScrollPanel spl_items = null!;
    Release_Button btn_help = null!;
    Release_GameObject go_general_supply = null!;
    Release_ComponentGeneralSupplyView? generalSupplyView;

    public Release_InstanceMediator() => Hear(
        (EventID.E_UPDATE_INSTANCE_TYPE, _ => dicInsTypeItem.GetValueOrDefault(Release_InstanceData.Ins.GetTempInstanceType())?.RefreshItem()),
        (EventID.E_ARENA_UPDATE_RED_POINT, _ => dicInsTypeItem.GetValueOrDefault((int)DupType.ArenaType)?.RefreshRedPoint()),
        (EventID.E_UPDATE_ROLE_LEVEL, _ => RefreshCards()), (EventID.E_UPDATE_ITEM, _ => RefreshTallies()),
        (EventID.E_UPDATE_THREE_KINDOMS_WAR_NUM, _ => RefreshTallies()),
        (EventID.E_UPDATE_DOUBLE_ACTIVITY, _ => RefreshDoubleActivityUI(Release_DBOActivityData.Ins.GetTempDoubleActivity)));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_help.SetClickDelegate(HelpBtnClick);
        generalSupplyView = go_general_supply.AddItem<Release_ComponentGeneralSupplyView>();
        BTimerMgr.Ins.AddTimerRepeat(_ => { if (IsOpen) generalSupplyView?.UpdateData(); }, 1);
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, false);
    }

    protected override void FirstOpen()
    {
        Release_InstanceData.Ins.InitRefreshDicInstanceDate();
        spl_items.ClearItem();
        dicInsTypeItem.Clear();
        foreach (var kind in Release_InstanceData.Ins.GetInstanceTypeList())
            if (spl_items.AddItem<Release_ComponentInsTypeItemView>() is { } card)
            {
                card.insType = kind.id;
                dicInsTypeItem[kind.id] = card;
            }
    }

    protected override void RemoveListen()
    {
        base.RemoveListen();
        generalSupplyView?.CloseView();
    }

    public override void UpdateWin()
    {
        generalSupplyView?.OpenView();
        RefreshCards();
        RefreshDoubleActivityUI((int)ActivityType.InstanceDouble);
        spl_items.Reposition(true, false);
    }

    protected override void Destory()
    {
        dicInsTypeItem.Clear();
        generalSupplyView = null;
    }

    void RefreshCards()
    {
        foreach (var card in dicInsTypeItem.Values) card.RefreshItem();
    }

    void RefreshTallies() => dicInsTypeItem.GetValueOrDefault((int)DupType.ThreeKindomsWar)?.RefreshTallies();

    void RefreshDoubleActivityUI(int type)
    {
        if (type != (int)ActivityType.InstanceDouble) return;
        foreach (var (kind, card) in dicInsTypeItem)
        {
            var doubled = Release_InstanceData.IsDoubled(kind);
            card.sp_double_activity.SetActive(doubled);
            if (doubled) card.lbl_double_activity.Text = Text(1689, Release_InstanceData.Ins.GetInstanceResultDoubleDelta(kind, false).ToString());
        }
    }

    static void HelpBtnClick(Release_Button source)
    {
        if (Row<Release_HelpConfigVo>(Help) is { } row)
            MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.instance, null, Text(1), row.title);
    }

    // ---- where a walkthrough points ---------------------------------------------------------------------------

    public Vector2 GetTargetPos(int index) => index < dicInsTypeItem.Count ? Guidance.GetGoPos(dicInsTypeItem.GetAt(index).Value.go!) : default;
}

/// <summary>The card of a kind of instances: what it is about, and how often it can be fought today.</summary>
public sealed class Release_ComponentInsTypeItemView : Release_BaseComponentView
{
    const int Exhausted = 115;
    static readonly Color s_some = Release_Const.GetColor("BEFA33"), s_locked = new(1, 0.3137255f, 0.3137255f),
        s_grey = new(0.5f, 0.5f, 0.5f), s_tallies = new(0.33333334f, 0.7254902f, 0.47058824f);

    /// <summary>What a walkthrough calls a tap on the card of each kind.</summary>
    static readonly Dictionary<int, AssistantStepTypes> s_steps = new()
    {
        [3] = AssistantStepTypes.ExperienceCar, [4] = AssistantStepTypes.AttackArmy, [5] = AssistantStepTypes.StrikeArmyCity,
        [6] = AssistantStepTypes.GenaralWuLian, [7] = AssistantStepTypes.UnifyingKyushu, [8] = AssistantStepTypes.ThreeKindom,
    };

    public Release_Sprite sp_double_activity = null!;
    public Release_Label lbl_double_activity = null!;
    Release_Button btn_Bg = null!, btn_add_left_num = null!, btn_add_tiger_num = null!;
    Release_Sprite sp_type_bg = null!, sp_lock_icon = null!, sp_redPoint = null!;
    Release_Label lbl_title_name = null!, lbl_tip_txt = null!, lbl_reward_name = null!, lbl_left_time = null!,
        lbl_left_num = null!, lbl_lock_level = null!, lbl_name = null!, lbl_tiger_num = null!;

    public int insType;

    static Release_InstanceData Data => Release_InstanceData.Ins;
    static int Level => Role?.level ?? 0;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_Bg.SetClickDelegate(BtnClick);
        btn_add_left_num.SetClickDelegate(BtnClickAddLeftNum);
        btn_add_tiger_num.SetClickDelegate(static _ => Release_ThreeKindomsWarData.Ins.OfferTally(true));
    }

    public void RefreshItem()
    {
        if (Data.GetInstanceVoByType(insType) is not { configVo: { } row } kind) return;
        (lbl_title_name.Text, lbl_reward_name.Text, lbl_tip_txt.Text) = (row.name, row.descReward, Release_Language.AddLineBreak(row.descInstance));
        sp_type_bg.SetSpriteName(row.icon);
        var open = Level >= row.openlevel;
        sp_lock_icon.SetActive(!open);
        lbl_lock_level.Text = open ? "" : row.openlevel + Text(112);
        sp_type_bg.SetSpriteColor(open ? Color.White : s_grey);
        foreach (var words in (ReadOnlySpan<Release_Label>)[lbl_title_name, lbl_reward_name])
            if (open) words.ResetDefaultColor();
            else words.SetColor(s_grey);
        btn_add_left_num.SetActive(false);
        lbl_name.SetActive(false);
        var tallies = open && insType == (int)DupType.ThreeKindomsWar;
        lbl_tiger_num.SetActive(tallies);
        btn_add_tiger_num.SetActive(tallies && !AppSetting.v_IsCloseRecharge);
        RefreshRedPoint();
        var counts = !open || insType < (int)DupType.ArenaType;
        lbl_left_time.SetActive(counts);
        lbl_left_num.SetActive(counts);
        if (!open)
        {
            lbl_left_time.Text = Text(122) + ":";
            lbl_left_num.Text = row.openlevel.ToString();
            lbl_left_num.SetColor(s_locked);
        }
        else switch ((DupType)insType)
        {
            case DupType.ArenaType: ShowNextStage(); break;
            case DupType.ThreeKindomsWar: RefreshTallies(); break;
            default: ShowAttempts(Data.AttemptsLeft(kind)); break;
        }
    }

    void ShowAttempts(int left)
    {
        var closed = left <= 0 && AppSetting.v_IsCloseRecharge;
        if (closed) sp_type_bg.SetSpriteColor(s_grey);
        lbl_left_time.Text = Text(121) + ":";
        lbl_left_num.Text = Math.Max(0, left).ToString();
        lbl_left_num.SetColor(left > 0 ? s_some : s_locked);
        btn_add_left_num.SetActive(left <= 0 && !closed);
        btn_Bg.SetEnable(!closed);
    }

    void ShowNextStage()
    {
        lbl_name.SetActive(true);
        lbl_name.Text = Row<Release_InstanceMainTaskConfigVo>(Release_ArenaData.NextStage)?.name ?? Text(124);
    }

    public void RefreshTallies()
    {
        var (held, most) = (Release_ThreeKindomsWarData.Ins.Tallies, Release_ThreeKindomsWarData.MostTallies);
        var colour = held == 0 ? s_locked : held < most ? s_tallies : Release_Const.yellowTextColor;
        lbl_tiger_num.Text = Text(1128) + ": "
            + Release_Const.GetColorString($"{Math.Min(held, most)}", colour) + Release_Const.GetColorString($"/{most}", s_tallies);
    }

    public void RefreshRedPoint() => sp_redPoint.SetActive(insType == (int)DupType.ArenaType && Release_ArenaData.Ins.CheckCanOpenBox());

    // ---- its deeds --------------------------------------------------------------------------------------------

    void BtnClick(Release_Button source)
    {
        if (Data.GetInstanceVoByType(insType) is not { configVo: { } row } kind) return;
        if (Level < row.openlevel) MediatorMgr.g_Ins.OpenTipsMediator(Text(77, row.openlevel));
        else if (insType == (int)DupType.ArenaType) OpenChallenges();
        else if (insType == (int)DupType.ThreeKindomsWar) Enter<Release_ThreeKindomsWarMediator>();
        else if (Data.AttemptsLeft(kind) < 1)
        {
            BtnClickAddLeftNum(source);
            MediatorMgr.g_Ins.OpenTipsMediator(120);
        }
        else
        {
            Data.GetInstanceList(insType);
            Screen<Release_InstanceDetailMediator>()?.Open();
        }
        if (s_steps.TryGetValue(insType, out var step)) Guidance.CheckAssistantStep(step);
    }

    static void OpenChallenges()
    {
        if (Release_ArenaData.Ins.IsFinished) MediatorMgr.g_Ins.OpenTipsMediator(119);
        else Enter<Release_ArenaMediator>();
    }

    /// <summary>The list makes way for a map.</summary>
    static void Enter<T>() where T : Release_BaseMediator
    {
        Screen<Release_InstanceMediator>()?.Close();
        Screen<T>()?.Open();
    }

    /// <summary>One more attempt for gold, unless midnight brings new ones meanwhile.</summary>
    void BtnClickAddLeftNum(Release_Button source) =>
        MediatorMgr.g_Ins.AskWhile(() => Data.GetInstanceVoByType(insType) is { } kind && Data.AttemptsLeft(kind) <= 0, OfferAttempt);

    void OfferAttempt()
    {
        if (Data.NextAttempt(insType) is not var (bought, limit, price)) return;
        if (bought < limit)
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(
                EnoughCallBack, Release_Const.ITEM_GOLD, price, true, Text(115, bought, limit - bought, price), Text(114), isCloseCurWin: true);
        else if (Release_LocalDataMgr.g_Ins.GetOtherConsumeMute())
        {
            if (Row<Release_TipsConfigVo>(Exhausted) is { } tip) MediatorMgr.g_Ins.OpenTipsMediator(tip.textChinese);
        }
        else MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(113, bought), static () => MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator"), Text(114));
    }

    void EnoughCallBack() => Data.SendPurchaseDupReq(insType);
}
