namespace Game.Home;

/// <summary>Shows for a moment how the team's fighting power has changed.</summary>
public sealed class Release_FightingChangeMediator : Release_BaseMediator
{
    const float PANEL_LIFE_TIME = 2, FIGHTING_CHANGE_LABEL_DISAPPEAR = 1.5f, FIGHTING_LABEL_CHANGE_TIME = 1;

    Release_GameObject go_fighting_change = null!;
    Release_Label lbl_fighting = null!, lbl_fighting_change = null!;
    Tween? tweener;
    int fighting;
    float timer = PANEL_LIFE_TIME;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
    }

    protected override void FirstOpen()
    {
        (tweener, fighting, timer) = (null, 0, PANEL_LIFE_TIME);
        BTimerMgr.Ins.AddTimerRepeat(_ => Tick(), 1);
    }

    public void FightingChange(int oldFighting, int newFighting)
    {
        Open();
        timer = 0;
        tweener?.Stop();
        fighting = oldFighting;
        var change = newFighting - oldFighting;
        tweener = Stage.Current.Tweens.Start(0f, 1f, FIGHTING_LABEL_CHANGE_TIME, share => fighting = oldFighting + (int)((double)change * share));
        lbl_fighting.Text = oldFighting.ToString();
        lbl_fighting_change.Text = change > 0 ? "+" + change : change.ToString();
        lbl_fighting_change.Color = change > 0 ? Release_Const.greenTextColor : Release_Const.redTextColor;
    }

    void Tick()
    {
        if (!IsOpen) return;
        go_fighting_change.SetActive(timer < PANEL_LIFE_TIME);
        if (timer >= PANEL_LIFE_TIME) return;
        timer++;
        lbl_fighting.Text = fighting.ToString();
        lbl_fighting_change.SetActive(timer < FIGHTING_CHANGE_LABEL_DISAPPEAR);
    }
}
