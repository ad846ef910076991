using System.Numerics;
using Game.Assistant;

namespace Game.World;

/// <summary>After a change of fief the player can't apply for another one for a while.</summary>
public enum ApplyFiefState { Normal, CDState }

/// <summary>The player's fief: its iron, what can be made there, and the way to a better one.</summary>
public sealed class Release_FiefBuildingMediator : Release_BaseMediator
{
    const int ApplyCooldown = 1601, IronCapacity = 2013, AsksForIron = 30;

    Release_Label lbl_out_perhour = null!, lbl_bulid_queue = null!, lbl_time = null!;
    BCProgressBar reward_hp = null!;
    Release_ScrollPanel spl_build_items = null!;
    Release_GameObject node_info = null!;

    readonly Dictionary<int, Release_BuildItemComponent> dicbuildItem = [];
    Release_ComponentFiefInfoView? selectFiefItemInfoView;
    int curSelectBuildItemID;

    public ApplyFiefState curApplyFiefState;
    public int SecondsToApply => Role is { } role
        ? Release_WorldData.Ins.GetDeltaTime(role.feoffeeTime.AddSeconds(CurConfigManager.g_Ins.GetCurConfigValue(ApplyCooldown))) : 0;

    static Release_FiefBuildingData Data => Release_FiefBuildingData.Ins;
    static Release_ProductionConfigVo? Row(int id) => Row<Release_ProductionConfigVo>(id);
    static List<Release_ProductionConfigVo> Rows => Release_ConfigManager.g_Ins.GetList<Release_ProductionConfigVo>() ?? [];

    // ---- building ---------------------------------------------------------------------------------------------

    public Release_FiefBuildingMediator() => Hear(
        (EventID.E_UPDATE_ROLE, _ => RoleChanged()), (EventID.E_UPDATE_ROLE_LEVEL, _ => RefreshInfomaitonUI(curSelectBuildItemID)));

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_help").SetClickDelegate(_ => ShowHelp());
        Com<Release_Label>("oreyield").Text = Text(1565);
        Com<Release_Label>("buildingQueue").Text = Text(1566);
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        if (node_info.AddItem<Release_ComponentFiefInfoView>() is { } info)
        {
            selectFiefItemInfoView = info;
            info.fiefBuildingMediator = this;
            info.btn_production.SetClickDelegate(_ => info.BtnClickProduction(curSelectBuildItemID));
            info.btn_production.uiButton.Refusal = () => Release_ComponentFiefInfoView.TellWhyNot(curSelectBuildItemID);
            info.btn_apply_fief.SetClickDelegate(info.BtnClickApplyFief);
            info.btn_salary.SetClickDelegate(static _ => MediatorMgr.g_Ins.OpenScreen("Release_FiefSalaryMediator"));
        }
        foreach (var row in Rows)
        {
            if (spl_build_items.AddItem<Release_BuildItemComponent>() is not { } item) continue;
            dicbuildItem[row.id] = item;
            item.btn_item.SetClickDelegate(_ =>
            {
                RefreshInfomaitonUI(row.id);
                selectFiefItemInfoView?.RefreshBtnProduceState(row.id);
                Guidance.CheckAssistantStep(AssistantStepTypes.MaxLevelMine);
            });
        }
        spl_build_items.Reposition(true, false);
    }

    protected override void FirstOpen()
    {
        Data.dicNDItem_Vo.Changed += UpdateFiefBuilding;
        Data.UpdateTackManorInfoDelegate += RefreshSelectItemID;
        Data.UpdateIronDateDelegate += RefreshIronNum;
        Salary.Release_FiefSalaryData.Ins.updateRedPointDelegate += _ => RefreshOutput();
        Release_WorldData.Ins.UpdateCityDataPushMsgDelegate += _ => { if (IsOpen) RefreshOutput(); }; // each town of the camp adds to it
        foreach (var item in Data.GetFiefBuildingList()) RefreshItem(item.itemId);
        if (Rows is [var first, ..]) curSelectBuildItemID = first.id;
        BTimerMgr.Ins.AddTimerRepeat(_ => Tick(), 1);
        BTimerMgr.Ins.AddTimerRepeat(_ => { if (IsOpen) Data.SendRefreshInroReq(); }, AsksForIron);
    }

    protected override void Destory()
    {
        (selectFiefItemInfoView, curApplyFiefState, curSelectBuildItemID) = (null, ApplyFiefState.Normal, 0);
        dicbuildItem.Clear();
    }

    // ---- opening ----------------------------------------------------------------------------------------------

    public override void UpdateWin()
    {
        Data.CheckOpenLevel();
        RefreshSelectItemID();
        if (SecondsToApply > 0) curApplyFiefState = ApplyFiefState.CDState;
        Tick(); // what counts down shows its time at once
        Data.SendRefreshInroReq();
    }

    // ---- showing ----------------------------------------------------------------------------------------------

    /// <summary>What can be collected or begun first is chosen.</summary>
    void RefreshSelectItemID()
    {
        if (!IsOpen) return;
        var list = Data.GetFiefBuildingList();
        if (list.Exists(item => item.itemId != curSelectBuildItemID && item.State != ItemBuildState.Lock)) Choose(list[0].itemId);
        RefreshRedPoint();
        RefreshOutput();
        RefreshIronNum();
        RefreshProductionNum();
        RefreshInfomaitonUI(curSelectBuildItemID);
        selectFiefItemInfoView?.RefreshBtnProduceState(curSelectBuildItemID);
    }

    void Choose(int id)
    {
        dicbuildItem.GetValueOrDefault(curSelectBuildItemID)?.RefreshSelectUI(false);
        curSelectBuildItemID = id;
        dicbuildItem.GetValueOrDefault(id)?.RefreshSelectUI(true);
    }

    void RefreshInfomaitonUI(int id)
    {
        if (Row(id) is not { } row) return;
        Choose(id);
        selectFiefItemInfoView?.RefreshInfomaitonUI(row);
    }

    void RefreshOutput()
    {
        if (selectFiefItemInfoView?.RefreshUI() is { Length: > 0 } output) lbl_out_perhour.Text = output;
    }

    /// <summary>His office decides what the fief brings, his iron and grain what can be made.</summary>
    void RoleChanged()
    {
        RefreshOutput();
        RefreshIronNum();
        RefreshRedPoint();
        selectFiefItemInfoView?.RefreshBtnProduceState(curSelectBuildItemID);
    }

    void RefreshIronNum()
    {
        if (!isInit || Role is not { } role || CurConfigManager.g_Ins.GetCurConfigValue(IronCapacity) is not (> 0 and var most)) return;
        var iron = Math.Min(role.ironOre, most);
        lbl_time.Text = $"{iron}/{most}";
        reward_hp.SetValue(iron / most);
    }

    void RefreshProductionNum()
    {
        if (Data.GetMaxBuildNum() is > 0 and var most) lbl_bulid_queue.Text = $"{Data.GetBuildingStateNum()}/{most}";
    }

    void RefreshRedPoint()
    {
        foreach (var (id, view) in dicbuildItem) view.sp_redPoint.SetActive(id == curSelectBuildItemID && WaitsForPlayer(id));
    }

    /// <summary>A piece is finished, or could be begun.</summary>
    static bool WaitsForPlayer(int id)
    {
        if (!Release_FiefBuildingData.HasFief || Data.GetFiefBuildingVo(id) is not { } item) return false;
        if (item.State != ItemBuildState.NoBuilding) return item.State == ItemBuildState.FinishBuild;
        return !Data.IsFull && Data.IsEnoughResourcesToBuild(id) == BuildEnoughResources.Enough;
    }

    void UpdateFiefBuilding(int itemID)
    {
        dicbuildItem.GetValueOrDefault(itemID)?.UpdateUI(itemID);
        RefreshSelectItemID();
    }

    void RefreshItem(int itemId) => dicbuildItem.GetValueOrDefault(itemId)?.RefreshItem(itemId);

    void Tick()
    {
        if (!IsOpen) return;
        selectFiefItemInfoView?.CoolDown();
        foreach (var item in Data.dicNDItem_Vo.Values)
            if (item.State == ItemBuildState.Building) dicbuildItem.GetValueOrDefault(item.itemId)?.ShowTime();
    }

    static void ShowHelp() => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.fief,
        static () => Screen<Release_TipMediator>()?.Close(), Text(1), Text(252));

    // ---- for the walkthroughs ---------------------------------------------------------------------------------

    public Vector2 GetMaxStonePos()
    {
        bool IsOpen(int id) => dicbuildItem.ContainsKey(id) && Data.dicNDItem_Vo.GetValueOrDefault(id) is { State: not ItemBuildState.Lock };
        var best = Array.Find([1003, 1002, 1001], IsOpen);
        return dicbuildItem.GetValueOrDefault(best != 0 ? best : 1001)?.go is { } item ? Guidance.GetGoPos(item) : default;
    }

    public Vector2 BtnProductionPos => selectFiefItemInfoView is { } info ? Guidance.GetGoPos(info.btn_production.Go) : default;
    public Vector2 BtnApplyFief => selectFiefItemInfoView is { } info ? Guidance.GetGoPos(info.btn_apply_fief.Go) : default;
}
