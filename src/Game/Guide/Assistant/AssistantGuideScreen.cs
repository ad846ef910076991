using System.Numerics;
using Game.Guide;

namespace Game.Assistant;

/// <summary>Shows what a walkthrough says and where it points. Two presses beside the place that it means leave it.</summary>
public sealed class Release_AssistantGuideMediator : Release_BaseMediator
{
    const int Speaker = 521, Next = 522, Go = 523, GoThere = 794, LeaveHint = 799, Finger = 2, Arrow = 1;
    const float DoubleClick = 2, Settles = 0.5f, LongestFrame = 0.05f, Patience = 3;
    /// <summary>Where the finger's text stands: above, below, left, right.</summary>
    static readonly Vector2[] s_sides = [Vector2.UnitY, -Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX];

    Release_GameObject go_dialog = null!, go_normal_dialog = null!, go_tip_dialog = null!, go_interrupt_tip = null!, go_btn_go = null!, go_mask = null!;
    Release_GameObject go_function = null!, go_function_center = null!, go_function_finger = null!, go_function_finger_explain = null!;
    Release_GameObject go_function_arrow = null!, go_function_arrow_explain = null!;
    Release_Button btn_dialog_next = null!, btn_go = null!;
    Release_Sprite sp_function_finger = null!, sp_function_finger_explain_bg = null!, sp_function_arrow_explain_bg = null!, sp_function_frame = null!;
    Release_Label lbl_dialog_role_name = null!, lbl_dialog_content = null!, lbl_dialog_next = null!, lbl_dialog_arrowtxt = null!;
    Release_Label lbl_function_finger_explain = null!, lbl_function_arrow_explain = null!, lbl_interrupt_tip = null!;
    Release_Button[] strips = [];
    Release_GameObject[] pointers = [];
    double lastClickTime = -DoubleClick;
    (Vector2 Place, Vector2 Size) shown;
    bool points;
    /// <summary>The window that the pointer points into, which may still be opening at first.</summary>
    Release_BaseMediator? below;
    float settling, missing;

    static Release_AssistantMgr Engine => Release_AssistantMgr.g_Ins;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        strips = [.. new[] { "up", "right", "down", "left" }.Select(side => Com<Release_Button>("btn_function_mask_" + side))];
        pointers = [.. new[] { "up", "down", "left", "right" }.Select(side => Com<Release_GameObject>("go_" + side))];
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        Release_EffectManager.g_Ins.PlayUiEffect("xinshoudianji", go_function_finger.Go, sp_function_finger.uiSprite, 0, false);
        Release_EffectManager.g_Ins.PlayUiEffect("cuowutishi", lbl_interrupt_tip.Go, lbl_interrupt_tip.uiLabel, 0, false);
        Highlight.Lead(go_function_center, sp_function_finger_explain_bg, sp_function_arrow_explain_bg);
        btn_dialog_next.SetClickDelegate(_ => OnDialogBoxClicked());
        btn_go.SetClickDelegate(_ => OnBtnGo());
        foreach (var strip in strips) strip.SetClickDelegate(_ => OnFunctionMask(), repeats: true);
        foreach (var still in (ReadOnlySpan<Release_Button>)[btn_dialog_next, .. strips])
        {
            still.StateColor(false);
            still.MuteClick();
        }
        Com<Release_Label>("lbl_d_go").Text = Text(GoThere);
        lbl_interrupt_tip.Text = Text(LeaveHint);
        go_interrupt_tip.SetActive(false);
    }

    // ---- what is shown ----------------------------------------------------------------------------------------

    public void ShowNone()
    {
        if (!isInit) return;
        go_dialog.SetActive(false);
        go_function.SetActive(points = false);
    }

    /// <summary>Points at a place, with a finger or an arrow, and says what for.</summary>
    public void ShowArrow(Vector2 target, int kind, string text)
    {
        if (!isInit) return;
        go_dialog.SetActive(false);
        go_function.SetActive(points = true);
        (below, settling, missing) = (null, Settles, 0);
        go_mask.SetActive(true);
        var finger = kind == Finger;
        go_function_finger.SetActive(finger);
        go_function_finger_explain.SetActive(finger && text != "");
        go_function_arrow.SetActive(!finger);
        go_function_arrow_explain.SetActive(!finger && text != "");
        var (label, bubble) = finger
            ? (lbl_function_finger_explain, sp_function_finger_explain_bg)
            : (lbl_function_arrow_explain, sp_function_arrow_explain_bg);
        label.Text = text;
        bubble.Size = label.uiLabel.PrintedSize + new Vector2(60, 30);
        Place(target);
        if (finger) PlaceText(target, bubble.Size);
    }

    void Place(Vector2 target)
    {
        if (shown == (target, Engine.curCenterSize)) return;
        shown = (target, Engine.curCenterSize);
        go_function_center.Position = target;
        Highlight.Place(go_function_center, strips, sp_function_frame, Engine.curCenterSize);
    }

    void PlaceText(Vector2 target, Vector2 size)
    {
        var side = Engine.curConfigVo?.fingerDirections.ElementAtOrDefault(Engine.curAssistantStepIndex) is >= 1 and <= 4 and var named ? named - 1 : 2;
        go_function_finger_explain.Position = Highlight.Beside(target, Engine.curCenterSize, size, s_sides[side]);
    }

    public void ShowDialog(string text)
    {
        if (!isInit) return;
        go_function.SetActive(points = false);
        go_dialog.SetActive(true);
        go_normal_dialog.SetActive(true);
        go_tip_dialog.SetActive(false);
        (lbl_dialog_role_name.Text, lbl_dialog_content.Text) = (Text(Speaker), text);
        var step = (AssistantStepTypes)Engine.GetCurStepID();
        lbl_dialog_next.Text = Text((int)step < (int)AssistantStepTypes.DialogNext ? Go : Next);
        var leads = step is AssistantStepTypes.DialogWithGoBuilding or AssistantStepTypes.DialogWithGoWorld or AssistantStepTypes.GoToWeaponList;
        go_btn_go.SetActive(leads);
        lbl_dialog_next.SetActive(!leads);
    }

    public void ShowDialogTip(string text)
    {
        if (!isInit || Engine.curConfigVo is not { } row) return;
        go_function.SetActive(points = false);
        go_dialog.SetActive(true);
        go_normal_dialog.SetActive(false);
        go_tip_dialog.SetActive(true);
        lbl_dialog_arrowtxt.Text = text;
        go_tip_dialog.Position = row.GetDialogTipPos(Engine.curAssistantStepIndex);
        for (var i = 0; i < pointers.Length; i++) pointers[i].SetActive(row.GetDialogTipDire(Engine.curAssistantStepIndex) == i + 1);
    }

    /// <summary>
    /// The pointer keeps to its control, which may still fly in or be pulled about, and steps aside for a question or greeting
    /// that comes to lie over it.
    /// </summary>
    public override void Update(float deltaTime)
    {
        if (!isInit || !points) return;
        if (Engine.curConfigVo == null)
        {
            Close(); // what it pointed at came to its end by itself
            return;
        }
        var top = MediatorMgr.g_Ins.Top(this);
        var interrupts = top is QueuedPopUp or Release_SystemOpenMediator
            or Login.Release_RoleUpgradeMediator or Flag.Release_FlagGainMediator or Achieve.Release_AchieveReachMediator
            or Alliance.Release_AllianceTipMediator;
        var step = (AssistantStepTypes)Engine.GetCurStepType();
        var hides = step == AssistantStepTypes.ClickFastBuBing // its sign lies beside the menu, and after a challenge the list of them comes back
            && top is not (World.Release_WorldMapMediator or Building.Release_BuildingMediator or Fight.Release_BattleMediator);
        if (settling > 0 && !interrupts && !hides) below = top;
        settling -= MathF.Min(deltaTime, LongestFrame); // one in which a city is built up takes longer than all of this
        var covered = interrupts || top?.depthOffset > (below?.depthOffset ?? 0);
        var place = covered ? Vector2.One : BssistantSteps.GetGuidePosition(step);
        var found = place != Vector2.One;
        go_function.SetActive(found);
        if (found && place != default) Place(place);
        if (found || covered) missing = 0;
        else if ((missing += MathF.Min(deltaTime, LongestFrame)) > Patience) Leave(); // its control isn't there for this player
    }

    // ---- what is pressed --------------------------------------------------------------------------------------

    void OnDialogBoxClicked()
    {
        ShowNone();
        if (Engine.curConfigVo == null)
        {
            Close(); // the last word was said
            return;
        }
        var atField = Engine.GetCurStepID() == (int)AssistantStepTypes.FarmlandOne;
        Engine.CheckAssistantStep(atField ? AssistantStepTypes.FarmlandOne : AssistantStepTypes.DialogNext);
    }

    void OnBtnGo()
    {
        var step = (AssistantStepTypes)Engine.GetCurStepID();
        switch (step)
        {
            case AssistantStepTypes.DialogWithGoBuilding: MediatorMgr.g_Ins.OpenBuilding(); break;
            case AssistantStepTypes.GoToWeaponList: MediatorMgr.g_Ins.OpenScreen("Release_GeneralTeamMediator"); break;
            case AssistantStepTypes.DialogWithGoWorld:
                MediatorMgr.g_Ins.GetBaseMediator("Release_PopInfoMediator")?.Close();
                MediatorMgr.g_Ins.OpenWorld();
                break;
            default: return;
        }
        Engine.CheckAssistantStep(step);
    }

    void OnFunctionMask()
    {
        var now = FrameClock.Current.RealTime;
        var again = now - lastClickTime <= DoubleClick;
        lastClickTime = now;
        if (again) Leave();
        else if (!go_interrupt_tip.GetActive())
        {
            go_interrupt_tip.SetActive(true);
            BTimerMgr.Ins.AddTimer(_ => { if (isInit) go_interrupt_tip.SetActive(false); }, DoubleClick);
        }
    }

    void Leave()
    {
        Engine.EndAssistant();
        Close();
    }

    /// <summary>A press beside one walkthrough says nothing about the next.</summary>
    public override void Close(Release_Button? source)
    {
        lastClickTime = -DoubleClick;
        if (isInit) go_interrupt_tip.SetActive(false);
        base.Close(source);
    }

    protected override void Destory() => (lastClickTime, shown, points) = (-DoubleClick, default, false);
}
