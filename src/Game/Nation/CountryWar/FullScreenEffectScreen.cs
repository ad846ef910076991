namespace Game.World;

/// <summary>Effects over everything else, which touches pass through.</summary>
public sealed class Release_FullScreenEffectMediator : Release_BaseMediator
{
    Release_GameObject go_effect_parent = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
    }

    /// <summary>A battle closes it, and what it has played would begin anew with the next effect.</summary>
    protected override void UnloadBigRes()
    {
        foreach (var played in go_effect_parent.Go.Children.ToArray()) played.Destroy();
    }

    public void PlayEffect(string effectName)
    {
        Open();
        if (IsOpen) Release_EffectManager.g_Ins.PlayUiEffect(effectName, go_effect_parent.Go, go_effect_parent.GetWidget(), 0, true);
    }
}
