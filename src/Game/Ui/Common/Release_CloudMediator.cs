/// <summary>Two halves of cloud that close over the game or part to reveal it. Whoever uses them closes the screen.</summary>
public sealed class Release_CloudMediator : Release_BaseMediator
{
    const int Parted = 944;

    Release_GameObject go_left = null!, go_right = null!;
    Tween? tweenPosition;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
    }

    protected override void FirstOpen() => tweenPosition = null;

    public void CloudAppear(Action? callback, bool smooth) => Move(Parted, 0, callback, smooth);
    public void CloudDisappear(Action? callback, bool smooth) => Move(0, Parted, callback, smooth);
    public void CloudMask(bool isMask) => Place(isMask ? 0 : Parted);
    public bool IsTweenComplete() => tweenPosition is not { Finished: false };

    void Move(float from, float to, Action? callback, bool smooth)
    {
        Open();
        tweenPosition?.Stop();
        Place(smooth ? from : to);
        if (smooth) tweenPosition = Stage.Current.Tweens.Start(from, to, 1, Place).On(go_left.Go, "clouds").Then(callback);
        else callback?.Invoke();
    }

    void Place(float x)
    {
        go_left.Position = new(-MathF.Truncate(x), 0);
        go_right.Position = new(MathF.Truncate(x), 0);
    }
}
