using Game.Assistant;
using Game.Guide;

namespace Game.Fight;

/// <summary>Fingers that help new players after the tutorial: at the tactic, over the generals, at the first general who can go.</summary>
public sealed partial class Release_BattleMediator
{
    const string Finger = "xinshoudianji";
    const int FirstGeneral = -533, GeneralWidth = 100, SetsOut = 2; // seconds until a general stands on the field who was sent

    Release_GameObject go_function_finger = null!, go_function_finger_arms = null!, go_finger_dispatch = null!;
    Release_Label lbl_function_finger_explain = null!, lbl_function_dispatch_explain = null!;
    Node? eff_guide_skill, eff_guide_arms, eff_guide_dispatch;
    Release_RoleMessageVo? currRoleVo;
    bool canGuideDispatch;
    int loop;

    /// <summary>The first who can be sent now: a defender's rams can't, nor anybody while his lord looks on.</summary>
    int ReadyGeneral => Array.FindIndex(generalViewArr, static view => view.generalType != 0 && view.btn_battle_army.GetEnable());

    void HideSkillPointers() => Show(false, go_function_finger, go_function_finger_arms);

    void HidePointers()
    {
        HideSkillPointers();
        go_finger_dispatch.SetActive(false);
    }

    void StartPointers()
    {
        HidePointers();
        var started = ++loop;
        BTimerMgr.Ins.AddTimer(_ => DoSkillGuideLoop(started), 5);
        BTimerMgr.Ins.AddTimer(_ => canGuideDispatch = isInit, 10);
    }

    /// <summary>Looks every second whether help is needed, until the screen closes or opens anew.</summary>
    void DoSkillGuideLoop(int started)
    {
        if (started != loop || !IsOpen) return;
        BTimerMgr.Ins.AddTimer(_ =>
        {
            if (started != loop || !IsOpen) return;
            StartSkillGuide();
            DoSkillGuideLoop(started);
        }, 1);
    }

    void StartSkillGuide()
    {
        if (MediatorMgr.g_Ins.Top() != this) // none shines through a window, such as the result
        {
            HidePointers();
            return;
        }
        if (!Release_GuideMgr.Ins.isGuideComplete || Release_AssistantMgr.g_Ins.curConfigVo != null || Battle.IsAutoDispatch || Leaves) return;
        if (CurConfigManager.g_Ins.SkillGuideParams is not [var min, var max, var leaders, var anger, ..]) return;
        if (Role is not { } role || role.level < min || role.level > max) return;
        var own = Battlefield.Ins.GetPlayerLeaderListByRoleId(role.roleid).Count;
        var taken = ItemsShown || go_spe_denfender.Go.ActiveInHierarchy; // they open where the finger speaks
        var ready = Battle.v_CurSceneType == ESceneType.town ? ReadyGeneral : -1;
        if (own == 0 || taken) go_function_finger.SetActive(false); // whoever could have used the tactic has fallen
        if (ready < 0) go_function_finger_arms.SetActive(false);
        if (go_function_finger.GetActive() || go_function_finger_arms.GetActive()) return;
        if (go_skill_cd_effect.GetActive()) return; // a tactic that still charges hides both
        if (own >= leaders && curAnger >= anger && !taken) Point(go_function_finger, ref eff_guide_skill);
        else if (own == 0 && ready >= 0 && TimeSystemMgr.g_Ins.ServerTime > lastDispatchTime.AddSeconds(SetsOut))
        {
            go_function_finger_arms.Position = new(FirstGeneral + GeneralWidth * ready, 0);
            Point(go_function_finger_arms, ref eff_guide_arms);
        }
    }

    void DoDispatchGuide(int curSelfNum)
    {
        if (Battle.curSceneState != (int)EBattleState.battle) go_finger_dispatch.SetActive(false); // left from the last battle
        else if (canGuideDispatch && !BTriggerGuideMgr.Ins.done_dispatch_guide) PointAtGeneral(curSelfNum);
    }

    void PointAtGeneral(int curSelfNum)
    {
        if (Battle.IsAutoDispatch || Leaves || Release_AssistantMgr.g_Ins.curConfigVo != null) return;
        currRoleVo = Role;
        if (currRoleVo == null || CurConfigManager.g_Ins.DispatchGuideParams is not [var min, var max, ..]) return;
        if (currRoleVo.level < min || currRoleVo.level > max || curSelfNum >= selfMaxNum) return;
        if (ReadyGeneral is not (>= 0 and var ready)) return;
        BTriggerGuideMgr.Ins.done_dispatch_guide = true;
        go_finger_dispatch.Position = Guidance.GetGoPos(generalViewArr[ready].go!);
        Point(go_finger_dispatch, ref eff_guide_dispatch);
    }

    void Point(Release_GameObject finger, ref Node? effect)
    {
        finger.SetActive(true);
        if (!effect) effect = Release_EffectManager.g_Ins.PlayUiEffect(Finger, finger.Go, btn_skill.GetWidget(), 0, true);
    }

    // ---- what the tutorial calls ------------------------------------------------------------------------------

    public void GuideStepProcess()
    {
        if (!IsOpen) return;
        UpdateSkillBtnState();
        UpdateItemBtnState();
    }

    public void OnGuideComplete()
    {
        if (isInit) ShowAutoDispatch(true);
    }
}
