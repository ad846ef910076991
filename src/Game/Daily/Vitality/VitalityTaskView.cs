using Game.General;
using Game.Military;
using Game.World;

namespace Game.Activity;

/// <summary>A task of the day: how far it has come, and the way to where it is done.</summary>
public sealed class Release_ComponentVitalityView : Release_BaseComponentView
{
    static readonly Color s_done = new(85 / 255f, 185 / 255f, 120 / 255f);

    Release_Label lbl_task_name = null!, lbl_task_progress_value = null!, lbl_vitality_Total_value = null!;
    Release_Sprite sp_icon = null!, sp_finish_icon = null!;
    Release_Button btn_task_state = null!;
    Release_ActivityConfigVo? shown;

    public int curTaskId => shown?.id ?? 0;

    static CurConfigManager Levels => CurConfigManager.g_Ins;
    static MediatorMgr Screens => MediatorMgr.g_Ins;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_task_state.SetClickDelegate(BtnClickTaskState);
    }

    public void RefreshItem(Release_ActivityConfigVo row)
    {
        shown = row;
        Refresh();
    }

    public void Refresh()
    {
        if (shown is not { } row) return;
        var progress = Release_VitalityData.Ins.dicVitalityItem_Vo.GetValueOrDefault(row.id)?.messageVo?.progress ?? 0;
        var done = progress >= row.number;
        lbl_task_name.Text = row.require;
        lbl_vitality_Total_value.Text = row.active + Text(73);
        sp_icon.SetSpriteName(row.icon);
        lbl_task_progress_value.Text = (done ? row.number : progress) + "/" + row.number;
        lbl_task_progress_value.SetColor(done ? s_done : Color.White);
        btn_task_state.SetActive(!done);
        sp_finish_icon.SetActive(done);
    }

    // ---- the way there ----------------------------------------------------------------------------------------

    /// <summary>The level that opens a task's way, and the text that says so.</summary>
    static (int Level, int Locked) GateOf(int task) => task switch
    {
        1 => (Levels.EquipOpenPlayerLevel, 65),
        2 => (Levels.GemOpenPlayerLevel, 66),
        3 => (Levels.StrategicsOpenPlayerLevel, 67),
        4 => (Levels.GeneralOpenPlayerLevel, 68),
        7 => (Levels.InstanceOpenPlayerLevel, 69),
        9 => (Levels.TavernOpenPlayerLevel, 70),
        10 => (Levels.ExpeditionOpenPlayerLevel, 71),
        11 => (Levels.GeneralOpenPlayerLevel, 72),
        12 or 20 => (Levels.FlagOpenPlayerLevel, 1616),
        13 => (Release_CountryWarData.Ins.countryWarOpenPlayerLevel, 729),
        16 => (Levels.FiefOpenPlayerLevel, 728),
        21 => (Levels.WenYinOpenPlayerLevel, 3120),
        22 => (Levels.v_TreasureOpenPlayerLevel, 3121),
        _ => default,
    };

    public void BtnClickTaskState(Release_Button source)
    {
        if (Role is not { } role) return;
        var (level, locked) = GateOf(curTaskId);
        if (role.level < level) Screens.OpenTipsMediator(Text(locked, level));
        else Go();
    }

    void Go()
    {
        switch (curTaskId)
        {
            case 1:
                Above("Release_EquipMediator");
                Equip.Release_EquipMediator.OpenAt(Equip.EFunctionType.Reinforce);
                break;
            case 2: Above("Release_GemMediator"); break;
            case 3: Above("Release_StrategicsMediator"); break;
            case 5:
                CloseVitalityMediator();
                Screens.OpenBuilding();
                break;
            case 6:
                CloseVitalityMediator();
                Screens.OpenWorld();
                GoToAttackCity(Screen<Release_WorldMapMediator>()?.GetNationAttackCityId() ?? 0);
                break;
            case 7: AndBack("Release_InstanceMediator"); break;
            case 8 or 15:
                CloseVitalityMediator();
                Screen<Release_MilitaryExploitsMediator>()?.BtnClickMilitary(null);
                break;
            case 9:
                AndBack("Release_RecruitMediator");
                Screen<Release_RecruitMediator>()?.SetTab(ERecruitType.tavern); // banquets take gold
                break;
            case 10: Above("Release_ExpeditionMediator"); break;
            case 4 or 11: Screen<Release_GeneralTeamMediator>()?.SetCurEFunctionType(false, EM_WinRecord.RecordOpen); break;
            case 12 or 20:
                Above("Release_FlagMediator");
                Flag.Release_FlagMediator.TurnToRaise();
                break;
            case 13:
                Screens.OpenWorld();
                Above("Release_CountryWarMediator");
                break;
            case 14:
                CloseVitalityMediator();
                Screens.OpenWorld();
                Screen<Release_WorldMapMediator>()?.RenewAffairs();
                if (Release_WorldData.Ins.GetAutoAffairVo() is { cityId: not 0 and var town }) MoveTo(town, DirectArrowState.AffairDirect);
                break;
            case 16: Above("Release_FiefBuildingMediator"); break;
            case 17: Above("Release_SacrificeMediator"); break;
            case 18 or 19:
                CloseVitalityMediator();
                Screens.OpenScreen("Release_LimitPlayMediator");
                break;
            case 21:
                Above("Release_GrainPrintingMediator");
                GrainPrinting.Release_GrainPrintingMediator.TurnToRaise();
                break;
            case 22: AndBack("Release_GrainPrintShopMediator"); break;
            default: Log.Error("没有此活跃任务id： " + curTaskId); break;
        }
    }

    static void Above(string screen) => Screens.OpenScreen(screen, EM_WinRecord.RecordOpen);

    static void AndBack(string screen)
    {
        if (Screens.GetBaseMediator(screen) is not { } place || !place.IsWithinReach()) return;
        CloseVitalityMediator();
        place.Open(OpenVitalityMediator);
    }

    public static void CloseVitalityMediator() => Screen<Release_VitalityMediator>()?.Close();
    public static void OpenVitalityMediator() => Above("Release_VitalityMediator");

    public static void GoToAttackCity(int TownID)
    {
        if (TownID != 0) MoveTo(TownID, DirectArrowState.CityDirect);
    }

    static void MoveTo(int town, DirectArrowState arrow) => Screen<Release_WorldMapMediator>()?.SetMapPos(town, arrow);
}
