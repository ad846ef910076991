using System.Numerics;

namespace Game.Guide;

/// <summary>
/// Lies over everything while the tutorial runs. It keeps touches from the game but for a hole over the one thing to use, points there, lets people
/// speak, and looks every frame whether the step is done.
/// </summary>
public sealed class Release_GuideMediator : Release_BaseMediator
{
    const float LineEvery = 1, LineLife = 3, Fade = 1;
    const int PlayerSpeaks = 532, Next = 522, Done = 533, EnterWar = 745, SpeakerAside = 290, SpeakerHeight = -220;

    Release_Button btn_mask = null!, btn_dialog_next = null!, btn_button = null!, btn_skip = null!;
    Release_GameObject go_introduce = null!, go_dialog = null!, go_button = null!, go_task = null!, go_task_effect = null!, go_skip = null!;
    Release_GameObject go_function = null!, go_function_center = null!, go_function_finger = null!, go_function_finger_explain = null!;
    Release_GameObject go_function_arrow = null!, go_function_arrow_explain = null!;
    Release_Table table_introduce = null!;
    Release_Sprite sp_dialog_role_image = null!, sp_function_finger = null!, sp_function_frame = null!, sp_tip = null!;
    Release_Sprite sp_function_finger_explain_bg = null!, sp_function_arrow_explain_bg = null!;
    Release_Texture tx_dialog_role_texture = null!;
    Release_Label lbl_dialog_role_name = null!, lbl_dialog_content = null!, lbl_dialog_next = null!, lbl_task_name = null!, lbl_task_progress = null!;
    Release_Label lbl_function_finger_explain = null!, lbl_function_arrow_explain = null!;
    Release_Button[] strips = [];

    readonly List<Release_ComponentGuideIntroduceView> introduceViewList = [];
    readonly Queue<string> introduceQueue = [];
    float introduceIntervalTimer, introduceDisAppearTimer;
    Node? eff_introduce;

    public EGuideViewType eGuideViewType { get; private set; }

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        strips = [.. new[] { "up", "right", "down", "left" }.Select(side => Com<Release_Button>("btn_function_mask_" + side))];
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        Com<Release_Label>("lbl_d_enterwar").Text = Text(EnterWar);
        Release_EffectManager.g_Ins.PlayUiEffect("renwuwancheng_01", go_task_effect.Go, lbl_task_progress.uiLabel, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("xinshoudianji", go_function_finger.Go, sp_function_finger.uiSprite, 0, false);
        Highlight.Lead(go_function_center, sp_function_finger_explain_bg, sp_function_arrow_explain_bg);
        btn_dialog_next.SetClickDelegate(static _ => Release_GuideMgr.Ins.NextStep());
        btn_skip.SetClickDelegate(static _ => Release_GuideMgr.Ins.NextStep());
        btn_button.SetClickDelegate(static _ =>
        {
            if (!Release_GuideMgr.Ins.isGuideComplete) General.Release_GeneralData.Ins.SendGeneralGoldSupplement();
            Release_GuideMgr.Ins.NextStep();
        });
        foreach (var still in (ReadOnlySpan<Release_Button>)[btn_mask, btn_dialog_next, .. strips])
        {
            still.StateColor(false);
            still.MuteClick();
        }
    }

    protected override void FirstOpen() => Forget();

    protected override void Destory()
    {
        Forget();
        eff_introduce = null;
    }

    void Forget()
    {
        introduceViewList.Clear();
        introduceQueue.Clear();
        (introduceIntervalTimer, introduceDisAppearTimer, eGuideViewType) = (0, 0, EGuideViewType.wait);
    }

    // ---- views ------------------------------------------------------------------------------------------------

    void Show(EGuideViewType view, bool mask)
    {
        Open();
        eGuideViewType = view;
        Show(mask, view == EGuideViewType.introduceGuide, view == EGuideViewType.dialogGuide, view == EGuideViewType.operationGuide);
    }

    void Show(bool mask, bool introduction, bool dialog, bool operation)
    {
        if (!isInit) return;
        btn_mask.SetActive(mask);
        go_introduce.SetActive(introduction);
        go_dialog.SetActive(dialog);
        go_function.SetActive(operation);
        go_skip.SetActive(false);
    }

    /// <summary>Nothing to be seen; with the mask the player can do nothing either.</summary>
    public void Wait(bool showMask) => Show(EGuideViewType.wait, showMask);

    public void OnlyShowMask() => Show(true, false, false, false);

    /// <summary>Points at something, which alone can be touched if the rest is masked.</summary>
    public void OperationGuide(Vector2 centerPosition, Vector2 centerSize, EGuideArrowDirection direction, string explain, bool showMask)
    {
        Show(EGuideViewType.operationGuide, false);
        if (!isInit) return;
        go_function_center.Position = centerPosition;
        Highlight.Place(go_function_center, strips, sp_function_frame, centerSize);
        foreach (var strip in strips) strip.SetActive(showMask);
        var finger = direction == EGuideArrowDirection.finger;
        go_function_finger.SetActive(finger);
        go_function_arrow.SetActive(!finger);
        go_function_finger_explain.SetActive(finger && explain != "");
        go_function_arrow_explain.SetActive(!finger && explain != "");
        if (finger) PlaceFinger(centerPosition, centerSize, explain);
        else PlaceArrow(direction, centerSize, explain);
    }

    void PlaceFinger(Vector2 at, Vector2 size, string explain)
    {
        lbl_function_finger_explain.Text = explain;
        var bubble = sp_function_finger_explain_bg.Size = lbl_function_finger_explain.uiLabel.PrintedSize + new Vector2(80, 30);
        go_function_finger_explain.Position = Highlight.Beside(at, size, bubble, -Vector2.UnitX);
    }

    void PlaceArrow(EGuideArrowDirection direction, Vector2 size, string explain)
    {
        lbl_function_arrow_explain.Text = explain;
        var bubble = sp_function_arrow_explain_bg.Size = lbl_function_arrow_explain.uiLabel.PrintedSize + new Vector2(80, 30);
        var (towards, turn) = direction switch
        {
            EGuideArrowDirection.top => (new Vector2(0, 1), 0), EGuideArrowDirection.bottom => (new Vector2(0, -1), 180),
            EGuideArrowDirection.left => (new Vector2(-1, 0), 90), _ => (new Vector2(1, 0), 270),
        };
        const int arrow = 44;
        go_function_arrow.Position = towards * (size / 2 + new Vector2(arrow));
        go_function_arrow.Go.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn * MathF.PI / 180);
        go_function_arrow_explain.Position = towards * (size / 2 + new Vector2(2 * arrow) + bubble / 2);
    }

    /// <summary>Somebody speaks: an adviser, a general, or the player himself.</summary>
    public void DialogGuide(string roleName, string roleImage, string content)
    {
        Show(EGuideViewType.dialogGuide, false);
        if (!isInit) return;
        go_button.SetActive(false);
        var player = roleName == Text(PlayerSpeaks) ? Role : null;
        lbl_dialog_role_name.Text = player?.rolename ?? roleName;
        ShowSpeaker(player == null ? roleImage : "pic_rwyh_0001_0" + player.imageId, player != null);
        lbl_dialog_content.Text = content;
        lbl_dialog_next.Text = Text(Next);
        sp_tip.SetActive(Release_GuideMgr.Ins.SpecialStep == EGuideSpecialStep.Battle_Restrain_2001041);
    }

    void ShowSpeaker(string picture, bool right)
    {
        var sprite = !picture.StartsWith("touxiang_", StringComparison.Ordinal); // a general has a portrait of his own
        sp_dialog_role_image.SetActive(sprite);
        tx_dialog_role_texture.SetActive(!sprite);
        if (sprite) sp_dialog_role_image.SetSpriteName(picture);
        else tx_dialog_role_texture.Go.GetOrAddComponent<TextureHandle>().TexSpriteName = picture.Split('_') is [_, var name, ..] ? name : picture;
        foreach (var figure in (ReadOnlySpan<Release_GameObject>)[sp_dialog_role_image, tx_dialog_role_texture])
        {
            figure.Position = new(right ? SpeakerAside : -SpeakerAside, SpeakerHeight);
            figure.Go.LocalScale = new(right ? -1 : 1, 1, 1);
        }
    }

    public void ShowButtonOnDialog() => go_button.SetActive(true);

    /// <summary>Lines that appear one after the other, and go together.</summary>
    public void IntroduceGuide(string content, string bgSpriteName)
    {
        Show(EGuideViewType.introduceGuide, true);
        if (!isInit) return;
        eff_introduce ??= Release_EffectManager.g_Ins.PlayUiEffect("xinshouyindao_xiaoyan", go_introduce.Go, btn_skip.GetWidget(), 0, true);
        introduceViewList.Clear();
        table_introduce.ClearItem();
        introduceQueue.Clear();
        foreach (var line in content.Split('|')) introduceQueue.Enqueue(line);
        introduceIntervalTimer = Release_GuideMgr.Ins.SpecialStep == EGuideSpecialStep.GuideStart ? 0 : LineEvery;
    }

    /// <summary>What there is to do, and how much of it is done.</summary>
    public void TaskGuide(string taskName, string taskProgress)
    {
        Open();
        if (!isInit) return;
        go_task.SetActive(taskName != "");
        if (taskName == "") return;
        (lbl_task_name.Text, lbl_task_progress.Text) = (taskName, taskProgress);
        go_task_effect.SetActive(taskProgress.Contains(Text(Done)));
    }

    // ---- every frame ------------------------------------------------------------------------------------------

    public override void Update(float deltaTime)
    {
        if (!isInit) return;
        if (eGuideViewType == EGuideViewType.introduceGuide) Introduce(deltaTime);
        else if (eGuideViewType == EGuideViewType.dialogGuide) return;
        else if (Release_GuideMgr.Ins.CheckStepComplete()) Release_GuideMgr.Ins.NextStep();
        else Release_GuideMgr.Ins.Follow();
    }

    void Introduce(float deltaTime)
    {
        if (introduceQueue.Count > 0 && (introduceIntervalTimer += deltaTime) >= LineEvery)
        {
            introduceIntervalTimer = 0;
            if (table_introduce.AddItem<Release_ComponentGuideIntroduceView>() is { } line)
            {
                line.Begin(introduceQueue.Dequeue(), LineLife);
                introduceViewList.Add(line);
                table_introduce.Reposition();
            }
        }
        var appears = false;
        foreach (var line in introduceViewList) appears |= line.Appear(deltaTime);
        if (appears || introduceQueue.Count > 0) return;
        introduceDisAppearTimer += deltaTime;
        foreach (var line in introduceViewList) line.Alpha = Math.Max(0, 1 - introduceDisAppearTimer / Fade);
        if (introduceDisAppearTimer <= Fade) return;
        introduceDisAppearTimer = 0;
        introduceViewList.Clear();
        table_introduce.ClearItem();
        Release_GuideMgr.Ins.NextStep();
    }
}

/// <summary>A place that alone can be touched, with a lit frame: four strips around it keep touches from everything else.</summary>
static class Highlight
{
    const int Frame = 12, Finger = 70, Gap = 14;

    /// <summary>Where a text stands that belongs to the place: on the side asked for, or across from it where the screen ends.</summary>
    public static Vector2 Beside(Vector2 at, Vector2 size, Vector2 text, Vector2 side)
    {
        var half = new Vector2(UiRootMgr.g_Ins.v_UiRoot!.DesignWidth, UiRootMgr.g_Ins.v_UiRoot.DesignHeight) / 2 - text / 2;
        Vector2 From(Vector2 towards)
        {
            var hand = towards.X > 0 || towards.Y < 0 ? Gap : 0; // it reaches to the lower right
            return towards * (text / 2 + Vector2.Max(new(Finger), size / 2 + new Vector2(Gap)) + new Vector2(hand));
        }
        bool Fits(Vector2 place) => Vector2.Clamp(place, -half, half) is var inside && Math.Abs(Vector2.Dot(place - inside, side)) < 1;
        var stands = at + From(side);
        if (!Fits(stands)) stands = at + From(-side);
        return Vector2.Clamp(stands, -half, half) - at;
    }

    /// <summary>Whoever presses the words beside the place presses what lies there.</summary>
    public static void Lead(Release_GameObject centre, params ReadOnlySpan<Release_GameObject> beside)
    {
        foreach (var part in beside)
            if (part.GetWidget() is { } widget) (widget.Touchable, widget.TouchesAt) = (true, centre.Go);
    }

    /// <param name="strips">Above, right, below and left, each larger than the screen.</param>
    public static void Place(Release_GameObject centre, Release_Button[] strips, Release_Sprite frame, Vector2 size)
    {
        var (width, height) = ((int)size.X, (int)size.Y);
        centre.Go.GetComponent<Widget>()!.SetSize(width, height);
        frame.Size = new(width + Frame, height + Frame);
        var sides = (ReadOnlySpan<(int X, int Y)>)[(0, 1), (1, 0), (0, -1), (-1, 0)];
        for (var i = 0; i < strips.Length; i++)
        {
            var strip = strips[i];
            if (sides[i].X != 0) strip.Size = strip.Size with { Y = height };
            strip.Position = new Vector2(sides[i].X, sides[i].Y) * (strip.Size + size) / 2;
        }
    }
}

/// <summary>A line of the introduction.</summary>
public sealed class Release_ComponentGuideIntroduceView : Release_BaseComponentView
{
    Release_Label lbl_introduce = null!;
    float lifeTime, timer;

    public override void GetCom() => panel!.Fill(this);

    public float Alpha { set => lbl_introduce.uiLabel.Alpha = value; }

    public void Begin(string text, float life)
    {
        (lbl_introduce.Text, lifeTime, timer, Alpha) = (text, life, 0, 0);
    }

    /// <summary>False once it is there in full.</summary>
    public bool Appear(float deltaTime)
    {
        if (timer >= lifeTime) return false;
        timer += deltaTime;
        Alpha = Math.Min(1, timer);
        return true;
    }
}
