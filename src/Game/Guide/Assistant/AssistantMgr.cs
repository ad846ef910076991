using System.Numerics;
using Game.Building;
using Game.Equip;
using Game.Fight;
using Game.General;
using Game.Guide;
using Game.Military;
using Game.World;
using Step = Game.Assistant.AssistantStepTypes;

namespace Game.Assistant;

/// <summary>
/// Leads the player through a feature: a row of "guidestep" names what he has to do, one step after the other. Every screen reports what he does; a
/// report out of turn ends the walkthrough.
/// </summary>
public sealed class Release_AssistantMgr : Singleton<Release_AssistantMgr>
{
    public const int BuBing = 8000;
    const int Gathering = 305, HandleCityFirst = 1602;
    const int OrangeSealItem = 1050101, RedSealItem = 1050102, OrangeGuide = 58, RedGuide = 59;

    public int curEventID { get; private set; }
    public Release_GuideStepConfigVo? curConfigVo { get; private set; }
    public int curAssistantStepIndex { get; private set; } = -1;
    public bool curIsForceGuide { get; private set; }
    public Vector2 curCenterSize = Vector2.One;

    /// <summary>Changes with every walkthrough, so that a timer or a glide of one that has ended does nothing.</summary>
    int run;

    static Release_AssistantGuideMediator? Overlay => Screen<Release_AssistantGuideMediator>();

    /// <summary>Where a node stands in the space of all screens.</summary>
    public static Vector2 GetGoPos(Node node) => UiRootMgr.g_Ins.v_GoAnchor?.ToLocal(node.Position) is { } place ? new(place.X, place.Y) : default;

    // ---- beginning and end ------------------------------------------------------------------------------------

    /// <summary>False when another walkthrough runs, there is none of that number, or it can't begin now.</summary>
    public bool Start(int eventID, int guideID, bool isForce)
    {
        if (curConfigVo != null || Row<Release_GuideStepConfigVo>(guideID) is not { } row) return false;
        MediatorMgr.g_Ins.GetBaseMediator("Release_AssistantMediator")?.Close();
        MediatorMgr.g_Ins.GetBaseMediator("Release_MonthLoginMediator")?.Close();
        if (Refusal(eventID) is not 0 and var why)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(why);
            return false;
        }
        if (Screen<Else.Release_MenuMediator>() is { isInit: true } menu) menu.menuBottomView.HideAssistantBubbleTip(); // he says one thing at a time
        run++;
        (curIsForceGuide, curConfigVo, curEventID, curAssistantStepIndex) = (isForce, row, eventID, -1);
        ProcessStep();
        return true;
    }

    /// <summary>The text that says why a walkthrough can't begin, 0 when it can.</summary>
    static int Refusal(int eventID) => eventID switch
    {
        102 or 201 or 205 when BattleMgr.g_Ins.curSceneId != 0 => 508,
        103 or 203 when BattleMgr.g_Ins.v_CurSceneType is not (ESceneType.none or ESceneType.town) => 510,
        206 when Release_MilitaryExploitsData.Ins.curMeritMessageVoInfo is not { canClaimCredit: true } =>
            Release_BuildingTechnologyData.Ins.IsTechUnLock(15) ? 511 : 512,
        Gathering when Release_InteralRefreshData.Ins.getGAGatherEventMessageVo.state == 0 => 513,
        _ => 0,
    };

    public void EndAndStartNew(int eventID, int guideID)
    {
        EndAssistant();
        Start(eventID, guideID, false);
    }

    public void EndAssistant()
    {
        run++;
        (curConfigVo, curEventID, curAssistantStepIndex) = (null, 0, -1);
    }

    void Finish()
    {
        EndAssistant();
        Overlay?.Close();
    }

    /// <summary>What the last step said is read first; then the walkthrough is over.</summary>
    void Conclude(string text)
    {
        GuideDialog(text);
        EndAssistant();
    }

    /// <summary>The walkthrough hands over to the one with its number times 100.</summary>
    void FollowUp()
    {
        var (eventId, next) = (curEventID, (curConfigVo?.id ?? 0) * 100);
        EndAssistant();
        if (!Start(eventId, next, false)) Overlay?.Close();
    }

    /// <summary>A new general of rank may be bound by a seal, if the player has one.</summary>
    public void CheckGuideBind(ERare rare, int grantState)
    {
        if (grantState == (int)EGeneralGrantState.Grant || AppSetting.v_Unguided) return;
        if (rare == ERare.hong && Item.Release_ItemData.g_Ins.GetItemCount(RedSealItem) > 0) Start((int)SysOpenType.red_bind, RedGuide, false);
        if (rare == ERare.cheng && Item.Release_ItemData.g_Ins.GetItemCount(OrangeSealItem) > 0) Start((int)SysOpenType.orange_bind, OrangeGuide, false);
    }

    // ---- reports ----------------------------------------------------------------------------------------------

    public int GetCurStepType() => curConfigVo?.guideSteps.ElementAtOrDefault(curAssistantStepIndex) ?? 0;
    public int GetCurStepID() => GetCurStepType();

    /// <summary>A screen reports what the player has done.</summary>
    public void CheckAssistantStep(Step stepType, float waitTime = 0.05f)
    {
        Screen<Home.Release_MainMediator>()?.ForgetFound(stepType);
        if (curConfigVo == null) return;
        if (waitTime == 0)
        {
            CheckStep(stepType);
            return;
        }
        if (Overlay is { IsOpen: true } overlay) overlay.ShowNone();
        Later(waitTime, () => CheckStep(stepType));
    }

    void Later(float seconds, Action then)
    {
        var mine = run;
        BTimerMgr.Ins.AddTimer(_ => { if (mine == run && curConfigVo != null) then(); }, seconds);
    }

    void CheckStep(Step stepType)
    {
        if (Overlay is not { IsOpen: true }) EndAssistant();
        else if (stepType == Step.CityInfoEntry && Release_GeneralData.Ins.isSupplying) Conclude(Text(514));
        else if (GetCurStepType() == (int)stepType) ProcessStep();
        else Finish();
    }

    // ---- steps ------------------------------------------------------------------------------------------------

    void ProcessStep()
    {
        if (curConfigVo is not { } row) return;
        if (++curAssistantStepIndex >= row.guideSteps.Count)
        {
            Finish();
            return;
        }
        var (index, step) = (curAssistantStepIndex, (Step)GetCurStepType());
        if (!Release_GuideMgr.Ins.isGuideComplete || IsGuideSuspend(step))
        {
            Finish();
            return;
        }
        Log.Info("DoStep 执行步骤：" + (int)step);
        var texts = (row.guideContents.ElementAtOrDefault(index) ?? "").Split('&');
        DoStep(step, row.guideTypes.ElementAtOrDefault(index), texts[0], texts.ElementAtOrDefault(1) ?? "");
    }

    /// <summary>There is nothing to lead to any more.</summary>
    static bool IsGuideSuspend(Step step)
    {
        if (Role is not { } role) return true;
        var city = Release_BuildingData.Ins;
        return step switch
        {
            Step.ClickGranary => city.IsBuildingBuild(EBuildingType.warehouse_food),
            Step.ClickSilver => city.IsBuildingBuild(EBuildingType.warehouse_money),
            Step.ClickTavern => city.IsBuildingBuild(EBuildingType.pub),
            Step.ClickHammer => Screen<Release_BuildingMediator>()?.HasHammer(LotOf(step)) != true,
            Step.ClickBuildUpgrate => city.GetBuildingLevel((int)EBuildingType.warehouse_food) >= role.level,
            Step.ClickBuildUpgrateSliver => city.GetBuildingLevel((int)EBuildingType.warehouse_money) >= role.level,
            _ => false,
        };
    }

    void DoStep(Step step, int kind, string text, string other)
    {
        void Show() => ShowGuideUI(step, kind, text);
        if (LotOf(step) is not 0 and var lot)
        {
            Overlay?.ShowNone();
            var mine = run;
            Screen<Release_BuildingMediator>()?.FocusPosition(lot, () =>
            {
                if (mine != run) return;
                if (MediatorMgr.g_Ins.Top(Overlay) is Release_BuildingMediator) Show();
                else Finish(); // the player was quicker, and a window covers the lot
            }, true);
        }
        else if (IsDone(step) is { } done)
        {
            if (!done) Show();
            else if (step is Step.IngotRecruit or Step.GeneralTeam or Step.GeneralGeneral) Later(0.1f, ProcessStep);
            else ProcessStep();
        }
        else if (step == Step.Tavern && Release_BuildingData.Ins.IsBuildingContainBuildEvent((int)EBuildingType.pub)) Conclude(Text(HandleCityFirst));
        else if (IsPossible(step) is { } possible)
        {
            if (possible) Show();
            else Conclude(other);
        }
        else if (!DoInOwnWay(step, kind, other, Show)) Show();
    }

    /// <summary>The building that a step is about, which the city shows first.</summary>
    static int LotOf(Step step) => step switch
    {
        Step.FarmlandOne => 5,
        Step.Marketone => 1,
        Step.ForgingWorkshop => 15,
        Step.GrandCouncilTactics => 18,
        Step.TavernExtend or Step.ClickTavern => 9,
        Step.ClickGranary or Step.ClickGranaryR or Step.ClickBuildUpgrate => 10,
        Step.ClickSilver or Step.ClickSilverR or Step.ClickBuildUpgrateSliver => 11,
        Step.ClickPost or Step.ClickPostR => 12,
        Step.ClickHammer => Screen<Release_BuildingBuildMediator>()?.Chosen ?? 0,
        _ => 0,
    };

    /// <summary>Whether the player is already where a step would lead him, which is then passed over.</summary>
    static bool? IsDone(Step step) => step switch
    {
        Step.Word => BSystemOpenMgr.WorldShown,
        Step.Build => BSystemOpenMgr.CityShown,
        Step.Levy => MediatorMgr.g_Ins.IsScreenOpen("Release_SacrificeMediator"),
        Step.Strategies => MediatorMgr.g_Ins.IsScreenOpen("Release_StrategicsMediator"),
        Step.SpreadGeneral => Screen<Release_GeneralTeamMediator>() is { IsOpen: true },
        Step.MilitaryTaskFirstPos => BssistantSteps.GetGuidePosition(step) == Vector2.One,
        Step.IngotRecruit when Screen<Release_RecruitMediator>() is { IsBanqueActivited: true } tavern => tavern.IsChecked,
        Step.GeneralTeam => Screen<Release_GeneralTeamMediator>()?.IsChecked(1) == true,
        Step.GeneralGeneral => Screen<Release_GeneralTeamMediator>()?.IsChecked(2) == true,
        Step.GeneralEquip => Screen<Release_GeneralInfoMediator>()?.IsChecked(1) == true,
        Step.GeneralAdvance => Screen<Release_GeneralInfoMediator>()?.IsChecked(4) == true,
        Step.UpStars => Screen<Release_EquipMediator>()?.IsChecked(1) == true,
        Step.Strengthen => Screen<Release_EquipMediator>()?.IsChecked(2) == true,
        Step.Fogging => Screen<Release_EquipMediator>()?.IsChecked(3) == true,
        _ => null,
    };

    /// <summary>Whether a step can be done now; where it can't, the walkthrough ends and says why.</summary>
    bool? IsPossible(Step step)
    {
        switch (step)
        {
            case Step.General when curEventID == (int)SysOpenType.red_seal: return Release_GeneralData.Ins.HadNotGrantRedGeneral();
            case Step.CityWar: return Screen<Else.Release_MenuMediator>() is { IsBtnTaskActive: true };
            case Step.Tavern: return Release_BuildingData.Ins.IsBuildingBuild(EBuildingType.pub);
            case Step.CountryWar: return Screen<Else.Release_MenuMediator>() is { multiMenuView.IsCountryWarShown: true };
            case Step.LevySilver: return Item.Release_ItemData.g_Ins.GetItemCount(Levy.Release_SacrificeData.Token + 1) > 0;
            case Step.LevyFood: return Item.Release_ItemData.g_Ins.GetItemCount(Levy.Release_SacrificeData.Token + 2) > 0;
            case Step.IngotRecruit: return false; // nobody gives a banquet now
            case Step.GeneralLoyal: return BssistantSteps.GetGuidePosition(step) != Vector2.One;
            case Step.GeneralEmptyGoTo: return Screen<Release_GeneralTeamChangeMediator>() is { IsBtnToTavernActive: true };
            case Step.ClickCreateWeapon:
                Screen<Release_EquipMediator>()?.ChoseWeapon();
                return Screen<Release_EquipMediator>() is { CanCreate: true };
            default: return null;
        }
    }

    /// <summary>Steps that first move something, or lead elsewhere. False for all others.</summary>
    bool DoInOwnWay(Step step, int kind, string other, Action show)
    {
        switch (step)
        {
            case Step.Expedition when Role!.level < CurConfigManager.g_Ins.ExpeditionOpenPlayerLevel: GuideDialog(other); break;
            case Step.Dialog when curEventID == Gathering && Release_InteralRefreshData.Ins.getGAGatherEventMessageVo.state == 2:
                ShowGuideUI(step, kind, other);
                break;
            case Step.CityWarFirstPos when Screen<Release_AtkTaskMediator>()?.HadAtkTask() != true:
                if ((SysOpenType)curEventID is SysOpenType.exp_flag or SysOpenType.military_flag) FollowUp();
                else Conclude(other);
                break;
            case Step.CityInfoEntry:
                show(); // opens the overlay, which must be there to hear of it
                Overlay?.ShowNone();
                break;
            case Step.BackToWar when BattleMgr.g_Ins.curSceneId == 0: FollowUp(); break;
            case Step.Industry: ShowAffair(other); break;
            case Step.CityPos: PointAtStar(); break;
            case Step.GeneralWithBond when Release_GeneralData.Ins.GetBonded() == null: FollowUp(); break;
            case Step.GeneralWithBond:
                Screen<Release_GeneralTeamMediator>()?.ShowBonded();
                show();
                break;
            case Step.ClickMaxFightGeneral:
                Screen<Release_GeneralTeamMediator>()?.CheckedPage(1);
                show();
                break;
            case Step.ClickGeneralEquip_Weapon or Step.SelectFirstWeapon or Step.WeaponInfo_Upgrade:
                Overlay?.ShowNone();
                Later(0.2f, show);
                break;
            case Step.ClickFiefChangeOrApply when Screen<Release_WorldMapMediator>() is { } map && map.GetAChoseTownID() is not 0 and var town:
                Overlay?.ShowNone();
                map.SetMapPos(town, DirectArrowState.None);
                Later(1, show);
                break;
            case Step.ClickFiefChangeOrApply: FollowUp(); break;
            default: return false;
        }
        return true;
    }

    /// <summary>The map points at a town with an affair by itself; the walkthrough waits until it is begun.</summary>
    void ShowAffair(string none)
    {
        Screen<Release_WorldMapMediator>()?.RenewAffairs();
        if (Release_WorldData.Ins.FindAffairsCityID() is not (not 0 and var city))
        {
            MediatorMgr.g_Ins.OpenTipsMediator(none);
            Finish();
            return;
        }
        Screen<Release_WorldMapMediator>()?.SetMapPos(city, DirectArrowState.AffairDirect);
        Overlay?.Open();
        Overlay?.ShowNone();
    }

    void PointAtStar()
    {
        if (Release_WorldData.Ins.GetArmyStarCityID() is not 0 and var city)
        {
            Screen<Release_WorldMapMediator>()?.SetMapPos(city, DirectArrowState.CityDirect);
            ProcessStep();
        }
        else if (curConfigVo?.guideContents.ElementAtOrDefault(3) is { Length: > 0 } text) Conclude(text);
        else Finish();
    }

    // ---- what the player sees ---------------------------------------------------------------------------------

    void ShowGuideUI(Step step, int kind, string text)
    {
        BssistantSteps.SetCenterSize(step);
        if (kind is 1 or 2)
        {
            Overlay?.Open();
            Overlay?.ShowArrow(BssistantSteps.GetGuidePosition(step), kind, text);
        }
        else if (kind is 3 or 4) GuideDialog(text);
        else if (kind == 5)
        {
            Overlay?.Open();
            Overlay?.ShowDialogTip(text);
        }
    }

    static void GuideDialog(string text)
    {
        Overlay?.Open();
        Overlay?.ShowDialog(text);
    }
}
