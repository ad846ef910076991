using System.Numerics;
using Game.Assistant;
using Game.Bag;
using Game.Building;
using Game.Flag;
using Game.GrainPrinting;
using Game.Strategics;

namespace Game.Else;

/// <summary>The lower row: what the player builds up. Some of its buttons lie in the groups that fold out of it.</summary>
public sealed partial class MenuBottomView : Release_BaseView
{
    const int MostButtons = 7, FullWidth = 750, Step = 77, Height = 38;

    Release_Grid grid_menu_bottom = null!;
    Release_Sprite sp_bottom_bg = null!, sp_equip_double_activity = null!, sp_double_activity_instance = null!;
    Release_Label lbl_equip_double = null!, lbl_double_activity_instance = null!;

    public Release_Button btn_general = null!, btn_tavern = null!, btn_gem = null!, btn_equip = null!, btn_strategics = null!, btn_flag = null!,
        btn_backpack = null!, btn_sacrifice = null!, btn_instance = null!, btn_grainPrint = null!, btn_lotto = null!, btn_assistant = null!,
        btn_tips = null!;
    public Release_Sprite sp_unlocklevel_gem = null!, sp_unlocklevel_equip = null!, sp_unlocklevel_strategics = null!;
    public Release_Label lbl_unlocklevel_gem = null!, lbl_unlocklevel_equip = null!, lbl_unlocklevel_strategics = null!;

    static CurConfigManager Levels => CurConfigManager.g_Ins;
    static Release_MenuMediator Menu => Screen<Release_MenuMediator>()!;

    public Vector2 BtnGeneral => Release_MenuMediator.Place(btn_general);
    public Vector2 BtnTavern => Release_MenuMediator.Place(btn_tavern);
    public Vector2 BtnGem => Release_MenuMediator.Place(btn_gem);
    public Vector2 BtnFlag => Release_MenuMediator.Place(btn_flag);
    public Vector2 BtnInstancePos => Release_MenuMediator.Place(btn_instance);
    public Vector2 BtnGrainPrint => Release_MenuMediator.Place(btn_grainPrint);
    public Vector3 BtnEquip => Release_MenuMediator.Place3(btn_equip);
    public Vector3 BtnStrategics => Release_MenuMediator.Place3(btn_strategics);
    public Vector3 BtnSacrifice => Release_MenuMediator.Place3(btn_sacrifice);

    public override void GetCom() => mRelease_Panel.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        ReadOnlySpan<Release_Button> buttons =
        [
            btn_lotto, btn_assistant, btn_general, btn_tavern, btn_gem, btn_equip,
            btn_strategics, btn_flag, btn_backpack, btn_sacrifice, btn_instance, btn_grainPrint, btn_tips,
        ];
        foreach (var button in buttons)
        {
            button.SetClickDelegate(CommonBtnClick);
            if (button != btn_lotto) button.SetClickSound("ui_dianji2");
        }
        lbl_equip_double.Text = Text(1690);
    }

    public void FirstOpen()
    {
        lbl_tips.SetActive(false);
        Release_RoleData.Ins.updateRoleResourceDelegate += RefreshFlagRedPointShow;
        Release_FlagData.Ins.updateFlagDelegate += RefreshFlagRedPointShow;
        Release_FlagData.Ins.UpdateTabRedPointDelegate += RefreshFlagRedPointShow;
        Release_StrategicsData.Ins.updateStrategicsDelegate += _ => RefreshRedPointStrategics();
        Gem.Release_GemData.Ins.updateGemDelegate += _ =>
        {
            RefreshRedPointGem();
            RefreshRedPointGeneral(); // one of them could wear it
        };
        Release_GrainPrintingData.Ins.updateWheelDiscDelegate += UpdateWheelDisc;
        Release_GrainPrintingData.Ins.UpdateGrainPrintingsDelegate += UpdateGrainPrints;
        Release_RoleData.Ins.updateRoleResourceDelegate += UpdateGrainPrints; // a seal rises for silver
        Release_AssistantBubbleData.Ins.UpdateBubbleDelegate += UpdateBubble;
        Release_PrivilegeAssistantData.Ins.AddAtkTownRewardDelegate += UpdateAssistantRedPointShow;
        Release_PrivilegeAssistantData.Ins.DeleteAtkTownRewardDelegate += UpdateAssistantRedPointShow;
        Building.Release_BuildingData.Ins.updateBuildingDelegate += _ => RefreshRedPointTavern(); // it may have been built just now
        RefreshAllRedPoints();
        InitFlagTip();
        BTimerMgr.Ins.AddTimerRepeat(_ => CountTips(), 0.2f); // a busy player opens several windows in a second or two
    }

    // ---- levels -----------------------------------------------------------------------------------------------

    public void CheckOpenLevel(int playerLevel)
    {
        btn_general.SetActive(playerLevel >= Levels.GeneralOpenPlayerLevel);
        btn_tavern.SetActive(playerLevel >= Levels.TavernOpenPlayerLevel);
        RefreshRedPointTavern();
        Gate(btn_gem, sp_unlocklevel_gem, Levels.GemOpenPlayerLevel, SysOpenType.gem);
        btn_grainPrint.SetActive(playerLevel >= Levels.WenYinOpenPlayerLevel);
        if (Gate(btn_equip, sp_unlocklevel_equip, Levels.EquipOpenPlayerLevel, SysOpenType.equip)) lbl_equip_double.SetColor(Color.White);
        Gate(btn_strategics, sp_unlocklevel_strategics, Levels.StrategicsOpenPlayerLevel, SysOpenType.strategies);
        btn_flag.SetActive(playerLevel >= Levels.FlagOpenPlayerLevel);
        if (btn_flag.GetActive())
        {
            RefreshFlagRedPointShow(0);
            StartFlagTipShow();
        }
        btn_backpack.SetActive(playerLevel >= Levels.BackpackOpenPlayerLevel);
        btn_sacrifice.SetActive(playerLevel >= Levels.SacrificeOpenPlayerLevel);
        RefreshLottoRedPoint();
        btn_instance.SetActive(playerLevel >= Levels.InstanceOpenPlayerLevel);
        btn_assistant.SetActive(playerLevel >= Levels.AssistantOpenPlayerLevel);
        if (!btn_assistant.GetActive() || !isFirstTimeShowTips) return;
        isFirstTimeShowTips = false;
        StartShowAssistantTips();

        bool Gate(Release_Button button, Release_Sprite mark, int level, SysOpenType system)
        {
            var open = playerLevel >= level;
            button.SetActive(open || Release_MenuMediator.IsOnPreview(system));
            if (open) Release_MenuMediator.Unlock(button, mark);
            return open;
        }
    }

    public void InactiveAllBtn()
    {
        ReadOnlySpan<Release_Button> buttons =
        [
            btn_general, btn_tavern, btn_gem, btn_equip, btn_strategics,
            btn_flag, btn_backpack, btn_sacrifice, btn_instance, btn_assistant,
        ];
        foreach (var button in buttons) button.SetActive(false);
    }

    public void SetBgPos()
    {
        sp_bottom_bg.Size = new(FullWidth - (MostButtons - Release_MenuMediator.CountActive(grid_menu_bottom)) * Step, Height);
        grid_menu_bottom.Reposition();
    }

    // ---- clicks -----------------------------------------------------------------------------------------------

    public void CommonBtnClick(Release_Button source)
    {
        if (source == btn_assistant || source == btn_tips) Open("Release_AssistantMediator", AssistantStepTypes.ClickMenuAssistant);
        else if (source == btn_grainPrint) Open("Release_GrainPrintingMediator", AssistantStepTypes.ClickWenYin);
        else if (source == btn_general) Open("Release_GeneralTeamMediator", AssistantStepTypes.SpreadGeneral);
        else if (source == btn_gem)
        {
            Open("Release_GemMediator", AssistantStepTypes.Gem);
            RefreshRedPointGem(); // he knows now
        }
        else if (source == btn_equip) Open("Release_EquipMediator", AssistantStepTypes.Equip);
        else if (source == btn_strategics) Open("Release_StrategicsMediator", AssistantStepTypes.Strategies);
        else if (source == btn_sacrifice) Open("Release_SacrificeMediator", AssistantStepTypes.Levy);
        else if (source == btn_instance) Open("Release_InstanceMediator", AssistantStepTypes.Instances);
        else if (source == btn_flag) Open("Release_FlagMediator", AssistantStepTypes.ClickFlagT);
        else if (source == btn_backpack) Screen<Release_BagMediator>()?.RefreshUIByTagType(BagItemType.PropType);
        else if (source == btn_lotto) MediatorMgr.g_Ins.OpenScreen("Release_GrainPrintShopMediator");
        else if (source == btn_tavern && !EnterTavern()) return;
        Menu.multiMenuView.HideMMask();

        static void Open(string screen, AssistantStepTypes step)
        {
            MediatorMgr.g_Ins.OpenScreen(screen);
            Guidance.CheckAssistantStep(step);
        }
    }

    /// <summary>False while something happens in the tavern; the group stays open then.</summary>
    static bool EnterTavern()
    {
        const int Tavern = (int)EBuildingType.pub;
        if (Release_BuildingData.Ins.IsBuildingContainBuildEvent(Tavern))
        {
            MediatorMgr.g_Ins.OpenTipsMediator(1602);
            if (Release_AssistantMgr.g_Ins.GetCurStepType() == (int)AssistantStepTypes.Tavern) Release_AssistantMgr.g_Ins.EndAssistant();
            return false;
        }
        MediatorMgr.g_Ins.OpenScreen("Release_RecruitMediator"); // or the lot where it can be built
        if (Release_BuildingData.Ins.IsBuildingBuild(EBuildingType.pub)) Guidance.CheckAssistantStep(AssistantStepTypes.Tavern);
        return true;
    }
}
