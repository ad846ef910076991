using System.Numerics;
using Game.Assistant;

namespace Game.Strategics;

public enum StrategicViewType { Strategics, Commander }

/// <summary>The strategy tree in five tabs, what the chosen strategy gives and costs, and the flag that all of them together have earned.</summary>
public sealed class Release_StrategicsMediator : Release_BaseMediator
{
    const int c_ClickMax = 3, c_ClickTips = 8, FlagNames = 405, FlagTexts = 401, HighestFlag = 3, LevelsSoFar = 5191;
    const string FlagPicture = "icon_bf_0001_0{0}";
    const float UnlockedTime = 5;

    static readonly int[] s_strategics =
    [
        121, 122, 131, 132, 141,
        221, 222, 231, 232, 241,
        321, 322, 331, 332, 341,
        421, 431,
        511, 512, 521, 531, 532, 541, 542,
    ];
    static readonly int[] s_commanders = [123, 223, 323, 422];

    readonly Dictionary<StrategicViewType, Dictionary<int, BBaseStrategicView>> strategicsView = [];
    readonly Dictionary<int, bool> dicStrategicsType_OldUnlock = [];
    readonly List<Release_Checkbox> tabCheckboxGroup = [], strategicsCheckboxGroup = [];

    Release_Checkbox cb_common = null!, cb_cavalry = null!, cb_infantry = null!, cb_archer = null!, cb_ram = null!;
    Release_GameObject go_common = null!, go_cavalry = null!, go_infantry = null!, go_archer = null!, go_ram = null!, StrategicsInfo = null!;
    Release_ScrollPanel spl_strategics_tree = null!;
    Release_Button btn_help = null!, btn_flag = null!;
    Release_Sprite sp_flag = null!;
    Release_Label lbl_flag_name = null!;

    Release_ComponentStrategicsDetailsView? strategicsDetailsView;
    int currentSelectStrategicsType, m_ClickCount;

    /// <summary>Each tab with its tree and the strategy that it begins with.</summary>
    (Release_Checkbox Tab, Release_GameObject Tree, int First)[] tabs = [];

    static Release_StrategicsData Data => Release_StrategicsData.Ins;
    static int FlagLevel => Role?.strategicsFlagLevel ?? 0;

    public Release_StrategicsMediator() => Hear(
        (EventID.E_UPDATE_ROLE_LEVEL, _ =>
        {
            CheckUnlock(true);
            ShowChosen();
        }),
        (EventID.E_UPDATE_ITEM, _ => ShowChosen()), (EventID.E_UPDATE_ROLE, _ => UpdateFlag()));

    /// <summary>Where the walkthroughs point.</summary>
    public Vector2 CbCavalry => Guidance.GetGoPos(cb_cavalry.Go);

    // ---- building ---------------------------------------------------------------------------------------------

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        tabs =
        [
            (cb_common, go_common, 511), (cb_cavalry, go_cavalry, 121), (cb_infantry, go_infantry, 221), (cb_archer, go_archer, 321), (cb_ram, go_ram, 421),
        ];
    }

    protected override void Init()
    {
        base.Init();
        var (strategies, commanders) = (strategicsView[StrategicViewType.Strategics] = [], strategicsView[StrategicViewType.Commander] = []);
        foreach (var type in s_strategics)
        {
            if (Add<Release_ComponentStrategicsView>("go_strategics_", type) is not { } view) continue;
            strategies[type] = view;
            dicStrategicsType_OldUnlock[type] = false;
            view.cb_strategics.SetGroup(strategicsCheckboxGroup);
            view.cb_strategics.SetStateChange((_, chosen) => { if (chosen) Choose(type); });
        }
        foreach (var type in s_commanders)
        {
            if (Add<Release_ComponentStrategicsCommandView>("go_command_", type) is not { } view) continue;
            commanders[type] = view;
            view.btn_command.SetClickDelegate(_ =>
            {
                if (view.strategicsVo?.configVo is { } row) MediatorMgr.g_Ins.OpenPopInfoMediatorOne(Release_Language.AddLineBreak(row.nameChinese), null, Text(1), Text(400));
            });
        }
        StrategicsInfo.ClearItem();
        strategicsDetailsView = StrategicsInfo.AddItem<Release_ComponentStrategicsDetailsView>();
        if (strategicsDetailsView is { btn_lvlup: var rise })
        {
            rise.SetClickSound("ui_bingshu");
            rise.SetClickDelegate(_ => LevelUpBtnClick(), repeats: true);
            rise.SetLongPressDeleate(_ => { if (rise.GetEnable()) Data.SendUpgradeStrategics(currentSelectStrategicsType); });
        }
        foreach (var (tab, tree, first) in tabs)
        {
            tab.SetGroup(tabCheckboxGroup);
            tab.SetStateChange((_, chosen) => TabStateChange(tab, tree, first, chosen));
        }
        btn_help.SetClickDelegate(static _ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.strategics, null, "", Text(399)));
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_flag.SetClickDelegate(_ => FlagBtnClick());
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, false);

        T? Add<T>(string holder, int type) where T : BBaseStrategicView, new() => Com<Release_GameObject>(holder + type).AddItem<T>();
    }

    protected override void FirstOpen()
    {
        currentSelectStrategicsType = 0;
        Data.updateStrategicsDelegate += UpdateStrategics;
        RefreshStrategicInfo(false);
    }

    public override void UpdateWin()
    {
        UpdateFlag();
        Screen<Home.Release_MainMediator>()?.ForgetFound(AssistantStepTypes.Strategies); // a defeat's advice leads here, too
        cb_common.IsChecked = true;
        CheckUnlock(true); // he may have risen in the meantime
        m_ClickCount = 0;
    }

    protected override void Destory()
    {
        strategicsDetailsView = null;
        tabCheckboxGroup.Clear();
        strategicsCheckboxGroup.Clear();
        dicStrategicsType_OldUnlock.Clear();
        strategicsView.Clear();
    }

    // ---- choosing ---------------------------------------------------------------------------------------------

    void TabStateChange(Release_Checkbox tab, Release_GameObject tree, int first, bool chosen)
    {
        spl_strategics_tree.dragOffset = default;
        if (!chosen) return;
        foreach (var other in tabs) other.Tree.SetActive(other.Tree == tree);
        if (NodeOf(first) is { } node) node.cb_strategics.IsChecked = true;
        if (tab == cb_cavalry) Guidance.CheckAssistantStep(AssistantStepTypes.Rider);
    }

    void Choose(int type)
    {
        currentSelectStrategicsType = type;
        ShowChosen();
    }

    void ShowChosen()
    {
        if (currentSelectStrategicsType != 0) strategicsDetailsView?.Show(currentSelectStrategicsType);
    }

    Release_ComponentStrategicsView? NodeOf(int type) =>
        strategicsView.GetValueOrDefault(StrategicViewType.Strategics)?.GetValueOrDefault(type) as Release_ComponentStrategicsView;

    // ---- showing ----------------------------------------------------------------------------------------------

    void RefreshStrategicInfo(bool showEffect)
    {
        foreach (var (type, view) in strategicsView.Values.SelectMany(static views => views))
        {
            view.strategicsVo = Data.GetStrategics(type);
            view.strategicsVo?.Init();
            view.UpdateData();
        }
        CheckUnlock(showEffect);
    }

    /// <summary>A strategy that becomes open while the player has this screen flashes once.</summary>
    void CheckUnlock(bool showEffect)
    {
        foreach (var (type, view) in strategicsView.Values.SelectMany(static views => views))
        {
            view.ShowUnlocked();
            if (view is not Release_ComponentStrategicsView node || !node.IsUnlocked || dicStrategicsType_OldUnlock.GetValueOrDefault(type)) continue;
            dicStrategicsType_OldUnlock[type] = true;
            if (!showEffect) continue;
            Release_EffectManager.g_Ins.PlayUiEffect("bingfa_liuguang", node.cb_strategics.Go, node.cb_strategics.GetWidget(), UnlockedTime, true);
        }
    }

    void UpdateStrategics(int type)
    {
        if (!isInit) return;
        CheckUnlock(true);
        foreach (var views in strategicsView.Values) views.GetValueOrDefault(type)?.UpdateData();
        if (type == currentSelectStrategicsType) ShowChosen();
    }

    void UpdateFlag()
    {
        var level = FlagLevel is >= 0 and <= HighestFlag ? FlagLevel : 0;
        if (level != FlagLevel) Log.Error("flagLevel Error : level = " + FlagLevel);
        sp_flag.SetSpriteName(string.Format(FlagPicture, level + 1));
        sp_flag.Snap();
        lbl_flag_name.Text = Text(FlagNames + level);
    }

    static void FlagBtnClick()
    {
        if (FlagLevel is not (>= 0 and <= HighestFlag))
        {
            Log.Error("flagLevel Error : level = " + FlagLevel);
            return;
        }
        var text = Text(FlagTexts + FlagLevel);
        if (FlagLevel < HighestFlag) text += "\n" + Text(LevelsSoFar, s_strategics.Sum(static type => Data.GetStrategics(type)?.GetLevel() ?? 0));
        MediatorMgr.g_Ins.OpenPopHelpMediator(text, null, "", Text(FlagNames + FlagLevel));
    }

    // ---- studying ---------------------------------------------------------------------------------------------

    void LevelUpBtnClick()
    {
        m_ClickCount++;
        Data.SendUpgradeStrategics(currentSelectStrategicsType);
        if (m_ClickCount is >= c_ClickMax and <= c_ClickTips) MediatorMgr.g_Ins.OpenTipsMediator(3106);
    }

    /// <summary>What came of a study is celebrated while its strategy is shown.</summary>
    public void UpgradeResult(int strategicsType, int eventId, bool isLevelUp)
    {
        if (IsOpen) strategicsDetailsView?.UpgradeResult(strategicsType, eventId, isLevelUp);
    }
}
