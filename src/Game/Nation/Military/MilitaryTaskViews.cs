using Game.Assistant;
using Game.Building;
using Game.World;

namespace Game.Military;

/// <summary>What both views of a task's place share: its row, and the time until it gets its next task.</summary>
public abstract class MilitaryTaskView : Release_BaseComponentView
{
    const int RefreshMinutes = 2201;

    public Release_MilitaryMessageVo? curMilitaryMessageVo;

    protected Release_MilitaryTaskConfigVo? Row =>
        curMilitaryMessageVo is { militaryTaskId: not 0 and var id } ? Row<Release_MilitaryTaskConfigVo>(id) : null;
    protected bool IsWaiting => curMilitaryMessageVo is not { militaryTaskId: not 0 };

    /// <summary>Asked for once a second. False where there is no wait, or nothing says how long.</summary>
    public bool ShowWait()
    {
        if (!IsWaiting || Row<Release_CurConfigConfigVo>(RefreshMinutes) is not { } row || curMilitaryMessageVo is not { } slot) return false;
        ShowWait(Release_WorldData.Ins.GetDeltaTime(slot.creatTime.AddMinutes(GameUtil.IntParse(row.parameterChinese))));
        return true;
    }

    protected abstract void ShowWait(int seconds);
}

/// <summary>A task at the edge of map and city: a touch takes the reward of a finished one, else it opens the window.</summary>
public sealed class Release_ComponentMilitaryTaskSmallView : MilitaryTaskView
{
    static readonly Color s_goldTop = Color.FromBytes(250, 210, 80), s_goldFoot = Color.FromBytes(195, 135, 50), s_done = Color.FromBytes(85, 185, 120);

    Release_Label lbl_exploit_name = null!, lbl_progress_txt = null!;
    Release_Sprite sp_task_icon = null!;
    Release_Button btn_bg = null!;
    Node? obj_finish_effect;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_bg.SetClickDelegate(BtnClickBg);
    }

    public void UpdateUI(Release_MilitaryMessageVo slot)
    {
        curMilitaryMessageVo = slot;
        if (IsWaiting)
        {
            if (!ShowWait()) return;
            lbl_exploit_name.Text = Text(131);
            lbl_exploit_name.uiLabel.SetGradient(Color.White, Color.White);
            sp_task_icon.SetSpriteName("ui_jg_0003_03");
            return;
        }
        if (Row is not { } row) return;
        lbl_exploit_name.Text = row.nameChinese;
        lbl_exploit_name.uiLabel.SetGradient(s_goldTop, s_goldFoot);
        var done = slot.progressNum >= row.finishNumber;
        lbl_progress_txt.Text = done ? Text(132) : $"{Math.Max(slot.progressNum, 0)}/{row.finishNumber}";
        lbl_progress_txt.SetColor(done ? s_done : Color.White);
        obj_finish_effect?.Destroy();
        obj_finish_effect = done ? Release_EffectManager.g_Ins.PlayUiEffect("junwuwancheng", sp_task_icon.Go, sp_task_icon.uiSprite, 0, true) : null;
        if (row.type is 1 or 2) sp_task_icon.SetSpriteName($"ui_jg_0003_0{row.type}");
    }

    protected override void ShowWait(int seconds)
    {
        lbl_progress_txt.SetColor(Color.White);
        lbl_progress_txt.Text = GameUtil.GetTimeStringFilterHour(seconds);
    }

    public void BtnClickBg(Release_Button source)
    {
        if (!IsWaiting && Row == null) return;
        if (Row is { } row && curMilitaryMessageVo!.progressNum >= row.finishNumber)
            Release_MilitaryExploitsData.Ins.SendMilitarysReceive(curMilitaryMessageVo.militaryId);
        else Screen<Release_MilitaryExploitsMediator>()?.BtnClickMilitary(source);
    }
}

/// <summary>A task in the window: what it brings, the way to where it is done, and the way out of it.</summary>
public sealed class Release_ComponentMilitaryTaskView : MilitaryTaskView
{
    const int GoldOfDay = 2202;
    const float IconScale = 0.8f;
    static readonly int[] s_recruiting = [30400, 30401, 30402, 30403], s_mining = [20300, 20301, 20302, 20303];

    Release_Label lbl_task_name = null!, lbl_btn_name = null!, lbl_progress_state = null!, lbl_task_countdown_time = null!, lbl_refresh_time_tip = null!;
    Release_Button btn_task_state = null!, btn_give_up = null!;
    Release_GameObject go_ahead = null!;
    Release_ScrollPanel spl_coin_items = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_task_state.SetClickDelegate(BtnClickState);
        btn_give_up.SetClickDelegate(BtnClickGiveUp);
    }

    public void UpdateUI(Release_MilitaryMessageVo slot)
    {
        curMilitaryMessageVo = slot;
        if (!IsWaiting && Row == null) return;
        go_ahead.SetActive(!IsWaiting);
        lbl_refresh_time_tip.SetActive(IsWaiting);
        lbl_task_countdown_time.SetActive(IsWaiting);
        if (Row is not { } row)
        {
            ShowWait();
            return;
        }
        lbl_task_name.Text = row.nameChinese;
        var done = slot.progressNum >= row.finishNumber;
        lbl_progress_state.Text = done ? Text(132) : $"{slot.progressNum}/{row.finishNumber}";
        lbl_btn_name.Text = Text(done ? 16 : 17);
        btn_task_state.SetSpriteName(done ? "ui_button_red" : "ui_button_jade");
        btn_give_up.SetEnable(!done);
        spl_coin_items.ClearItem();
        foreach (var entry in row.rewardItemArray)
            if (entry.Split('|') is [var item, var count]) Show(GameUtil.IntParse(item), GameUtil.IntParse(count));
        spl_coin_items.Reposition(true, false);
    }

    /// <summary>Tasks bring only so much gold a day.</summary>
    void Show(int itemId, int count)
    {
        if (spl_coin_items.AddItem<Item.Release_ComponentItemView>() is not { } icon) return;
        icon.ShowItem(itemId, count, IconScale);
        icon.SetActive(itemId != Release_Const.ITEM_GOLD
            || Release_MilitaryExploitsData.Ins.curMeritMessageVoInfo is not { } merit
            || Row<Release_CurConfigConfigVo>(GoldOfDay) is not { } most
            || merit.todayGold < GameUtil.IntParse(most.parameterChinese));
    }

    protected override void ShowWait(int seconds) => lbl_task_countdown_time.Text = GameUtil.GetTimeString(seconds);

    // ---- buttons ----------------------------------------------------------------------------------------------

    public void BtnClickState(Release_Button source)
    {
        if (Row is not { } row) return;
        if (curMilitaryMessageVo!.progressNum < row.finishNumber) BtnClickGo(source);
        else Release_MilitaryExploitsData.Ins.SendMilitarysReceive(curMilitaryMessageVo.militaryId);
    }

    public void BtnClickGiveUp(Release_Button source)
    {
        if (Row is { } row && curMilitaryMessageVo!.progressNum < row.finishNumber)
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(133), BtnClickSureSendCancelND, BtnClickCancelSendCancelND, Text(1), "", strCancel: Text(134));
    }

    public void BtnClickSureSendCancelND() => Release_MilitaryExploitsData.Ins.SendMilitarysGiveUp(curMilitaryMessageVo!.militaryId);
    public void BtnClickCancelSendCancelND() => Screen<Release_TipMediator>()?.Close();

    public void BtnClickGo(Release_Button source)
    {
        if (Row is { } row)
        {
            Screen<Release_MilitaryExploitsAlertMediator>()?.BtnClickMask(source);
            if (row.type2 is 3 or 4 && GoToAffair(row.type2 == 3 ? s_recruiting : s_mining, row.type2 == 3 ? 3059 : 135)) return;
            switch (row.type2)
            {
                case 1: Release_BuildingMediator.GoTo(EBuildingType.farm_01); break;
                case 2: Release_BuildingMediator.GoTo(EBuildingType.market_01); break;
                case 5 or 6 or 7 or 8 or 10 or 11: GoToFinishTask(AtkState.atkState); break;
                case 9 or 12 or 13: GoToFinishTask(AtkState.defState); break;
                case 14: MediatorMgr.g_Ins.OpenScreen("Release_InstanceMediator"); break;
                case 15: MediatorMgr.g_Ins.OpenScreen("Release_SacrificeMediator"); break;
                case 16: MediatorMgr.g_Ins.OpenScreen("Release_StrategicsMediator"); break;
                case 17: MediatorMgr.g_Ins.OpenScreen("Release_GemMediator"); break;
            }
        }
        Guidance.CheckAssistantStep(AssistantStepTypes.MilitaryTaskFirstPos);
    }

    public void GoToFinishTask(AtkState state)
    {
        MediatorMgr.g_Ins.OpenWorld();
        Screen<Release_AtkTaskMediator>()?.OpenUIByState(state);
    }

    /// <summary>To the first town of the camp that has such an affair in hand.</summary>
    static bool GoToAffair(int[] affairs, int tip)
    {
        var (world, map) = (Release_WorldData.Ins, Screen<Release_WorldMapMediator>());
        map?.RenewAffairs();
        var town = Role is { } role
            ? world.GetTownListByCamp(role.camp).Find(id => world.GetTown(id)?.affairVo is { } affair && affairs.Contains(affair.gaId)) : 0;
        if (town == 0)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(tip);
            return false;
        }
        MediatorMgr.g_Ins.OpenWorld();
        map?.SetMapPos(town, DirectArrowState.AffairDirect);
        return true;
    }
}
