using System.Numerics;
using Game.Assistant;
using Game.Guide;

namespace Game.World;

public enum AtkState { atkState, defState, sideState }

/// <summary>Remembers the tab of the task window.</summary>
public sealed class Release_AtkTaskData : Release_BaseData
{
    public static Release_AtkTaskData Ins => DataMgr.g_Ins.GetBaseData<Release_AtkTaskData>()!;

    public AtkState curAtkState;

    public override void Reset() => curAtkState = AtkState.atkState;
}

public sealed partial class Release_WorldData
{
    List<Release_TownVo> Tasks(params RealState[] states) => Role is not { } role ? []
        : [.. dicWorldTownType_Vo.Values.Where(t => !IsCapital(t.townId) && states.Contains(getCityRealState(role.camp, t.messageVo)))];

    /// <summary>Towns that the camp attacks, or has to win back from rebels.</summary>
    public List<Release_TownVo> GetAtkTaskTownVoListBySort()
    {
        var list = Tasks(RealState.nationAttackState, RealState.rebelState, RealState.strike);
        SortUtil.SortAtkTask(list);
        return list;
    }

    public List<Release_TownVo> GetDefTaskTownVoListBySort()
    {
        var list = Tasks(RealState.nationDefineState);
        SortUtil.SortDefTask(list);
        return list;
    }

    /// <summary>Own border towns that are raided, and what can be attacked from the border.</summary>
    public List<Release_TownVo> GetSideTaskTownVoListBySort()
    {
        var list = new List<Release_TownVo>();
        if (Role is not { } role) return list;
        foreach (var town in dicWorldTownType_Vo.Values)
        {
            if (IsCapital(town.townId) || !town.messageVo.border || town.messageVo.camp != role.camp) continue;
            if (getCityRealState(role.camp, town.messageVo) == RealState.defineState) list.Add(town);
            if (town.configVo is not { } row || Game.Alliance.Release_AllianceData.Current == null) continue;
            var around = Cells.Ints(row.side_town).Select(id => GetTown(id)).OfType<Release_TownVo>();
            list.AddRange(around.Where(near => !list.Contains(near) && IsOpenToAttack(role.camp, near)));
        }
        SortUtil.SortAtkTask(list);
        return list;
    }

    bool IsOpenToAttack(int camp, Release_TownVo near)
    {
        if (IsCapital(near.townId) || near.messageVo.camp == camp) return false;
        var allied = CheckCampInAllianceCamps(camp) && CheckCampInAllianceCamps(near.messageVo.camp);
        return !allied && getCityRealState(camp, near.messageVo) <= RealState.attackState;
    }
}

/// <summary>Where the camp has work to do: towns to attack, to defend, and along the border.</summary>
public sealed class Release_AtkTaskMediator : Release_BaseMediator
{
    static readonly Color Rebels = new(0.4627451f, 0.09411765f, 0.76862746f);

    sealed record Tab(AtkState State, string Name, string Icon, int Title, int Caption, AssistantStepTypes? Step, Func<List<Release_TownVo>> Towns);

    static readonly Tab[] s_tabs =
    [
        new(AtkState.atkState, "atk", "icon_sj_0001_01", 3098, 1170, null, () => Release_WorldData.Ins.GetAtkTaskTownVoListBySort()),
        new(AtkState.defState, "def", "icon_sj_0002_01", 3096, 1171, AssistantStepTypes.DefendTab, () => Release_WorldData.Ins.GetDefTaskTownVoListBySort()),
        new(AtkState.sideState, "side", "icon_sj_0003_01", 3097, 1172, AssistantStepTypes.Border, () => Release_WorldData.Ins.GetSideTaskTownVoListBySort()),
    ];

    Release_Sprite sp_State_icon = null!;
    Release_Label lbl_title = null!;
    Release_ScrollPanel spl_item = null!;
    Release_GameObject go_empty = null!;
    readonly Release_Button[] buttons = new Release_Button[3];
    readonly Release_Sprite[] marks = new Release_Sprite[3];
    readonly List<Release_ComponentTaskText> rows = [];

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        for (var i = 0; i < s_tabs.Length; i++)
        {
            var tab = s_tabs[i];
            buttons[i] = Com<Release_Button>("btn_" + tab.Name);
            marks[i] = Com<Release_Sprite>("sp_checkmark_" + tab.Name);
            Com<Release_Label>($"lbl_{tab.Name}_title").Text = Text(tab.Caption);
            buttons[i].SetClickDelegate(_ => { if (Release_AtkTaskData.Ins.curAtkState != tab.State) Show(tab.State); });
        }
        var border = Com<Release_Button>("btn_border");
        border.StateColor(false);
        border.SetClickDelegate(_ => { if (!Release_GuideMgr.Ins.isGuideComplete) Close(); });
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    /// <summary>Who finds nothing to do need not open the window again and again to see whether there is something by now.</summary>
    protected override void FirstOpen() => Release_WorldData.Ins.UpdateCityDataPushMsgDelegate += _ => { if (IsOpen && rows.Count == 0) ShowTowns(); };

    public void OpenUIByState(AtkState state)
    {
        if (!Array.Exists(s_tabs, tab => tab.State == state))
        {
            Log.Error("没有该任务面板类型：" + state);
            return;
        }
        Release_AtkTaskData.Ins.curAtkState = state;
        Open();
    }

    public override void UpdateWin() => Show(Release_AtkTaskData.Ins.curAtkState);

    void Show(AtkState state)
    {
        var place = Array.FindIndex(s_tabs, tab => tab.State == state);
        var tab = s_tabs[place];
        Release_AtkTaskData.Ins.curAtkState = state;
        for (var i = 0; i < marks.Length; i++) marks[i].SetActive(i == place);
        sp_State_icon.SetSpriteName(tab.Icon);
        lbl_title.Text = Text(tab.Title);
        ShowTowns();
        if (tab.Step is { } step) Guidance.CheckAssistantStep(step);
    }

    void ShowTowns()
    {
        var state = Release_AtkTaskData.Ins.curAtkState;
        spl_item.ClearItem();
        rows.Clear();
        foreach (var town in Array.Find(s_tabs, tab => tab.State == state)!.Towns())
        {
            if (spl_item.AddItem<Release_ComponentTaskText>() is not { } row) continue;
            rows.Add(row);
            row.RefreshUI(state, town);
            row.btn_item.SetClickDelegate(_ => BtnClickTaskText(row));
            var revolts = IsRebel(town);
            row.lbl_name.uiLabel.SetGradient(Color.White, Color.White);
            if (revolts) row.lbl_name.SetColor(Rebels);
            else row.lbl_name.ResetDefaultColor();
        }
        spl_item.Reposition(true, false);
        go_empty.SetActive(rows.Count == 0);
    }

    static bool IsRebel(Release_TownVo town) =>
        Release_WorldData.Ins.getCityRealState(Login.Release_RoleData.Ins.GetCurRoleCamp(), town.messageVo) == RealState.rebelState;

    void BtnClickTaskText(Release_ComponentTaskText row)
    {
        Screen<Release_WorldMapMediator>()?.SetMapPos(row.TownID, DirectArrowState.CityDirect);
        Close();
        var seeksRebels = Release_AssistantMgr.g_Ins.curEventID == (int)SysOpenType.levy_silver;
        Guidance.CheckAssistantStep(seeksRebels ? AssistantStepTypes.ClickRebel : AssistantStepTypes.CityWarFirstPos);
    }

    protected override void Destory() => rows.Clear();

    // ---- for the walkthroughs ---------------------------------------------------------------------------------

    public bool HadAtkTask() => Release_AtkTaskData.Ins.curAtkState == AtkState.atkState && rows.Count > 0;

    public Vector2 FirstAtkTaskPos => rows is [{ go: { } first }, ..] ? UiRootMgr.g_Ins.GetTrasnsPosByUiRoot(first.Position) : default;
    public Vector2 FirstSideTaskPos => rows is [{ go: { } first }, ..] ? Guidance.GetGoPos(first) : default;
    public Vector2 BtnSidePos => Guidance.GetGoPos(buttons[2].Go);
    public Vector2 BtnDefPos => Guidance.GetGoPos(buttons[1].Go);

    /// <summary>The first town in revolt, scrolled into view.</summary>
    public Vector2 RebelPos
    {
        get
        {
            var place = rows.FindIndex(row => Release_WorldData.Ins.GetTown(row.TownID) is { } town && IsRebel(town));
            if (place < 0) return Vector2.One;
            if (place >= 4) spl_item.dragOffset = new(0, place / 2 * 110 - 225);
            return Guidance.GetGoPos(rows[place].go!);
        }
    }
}

/// <summary>A town where there is something to do.</summary>
public sealed class Release_ComponentTaskText : Release_BaseComponentView
{
    public Release_Label lbl_name = null!;
    public Release_Button btn_item = null!;
    Release_Sprite sp_icon = null!, sp_conquer_state = null!;
    Release_Label lbl_atk_umber = null!;

    public int TownID;

    public override void GetCom() => panel!.Fill(this);

    public void RefreshUI(AtkState state, Release_TownVo town)
    {
        if (town.configVo is not { } row) return;
        TownID = town.townId;
        lbl_name.Text = row.name;
        var record = town.messageVo;
        var (attack, defence) = (Text(260) + record.atkPlayers, Text(261) + record.defPlayers);
        lbl_atk_umber.Text = state == AtkState.sideState ? $"{defence}  {attack}" : $"{attack}  {defence}";
        sp_icon.SetSpriteName($"pic_sj_000{record.towntap}_0{record.camp}");
        if (record.towntap is >= 1 and <= 4)
            sp_icon.Position = record.towntap switch { 1 => new(-8, 48), 2 => new(-14, 38), 3 => new(-14, 26), _ => new(-14, 20) };
        var target = Game.Conquer.Release_ConquerData.IsWanted(TownID);
        sp_conquer_state.SetActive(target);
        if (target) sp_conquer_state.SetSpriteName(record.status == (int)EM_CityStatus.Pounce ? "ui_zfz_0001_01" : "ui_zfz_0001_02");
    }
}

/// <summary>A mark on the map of the alliance screen, which fills it.</summary>
public sealed class Release_ComponentCityRemarkView : Release_BaseComponentView
{
    public Release_Sprite sp_item_icon = null!;
    public int curCityId;
    public RealState curCityState;
    public Node? obj_attack_effect;

    public override void GetCom() => sp_item_icon = Com<Release_Sprite>("sp_item_icon");
}
