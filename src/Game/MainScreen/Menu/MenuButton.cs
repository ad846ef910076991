using Game.Assistant;
using Game.Else;

/// <summary>
/// A button of the menu's upper rows. It stands with its feature and registers by existing; its place, picture and words are a line of the
/// layout "p_menu".
/// </summary>
public abstract class MenuButton(string name, string screen, string? redPoint = null)
{
    Release_Sprite? point;

    protected Release_Button Button { get; private set; } = null!;

    /// <summary>Whether the player has it now; asked when levels or activities have changed.</summary>
    protected virtual bool IsShown => true;
    /// <summary>Whether its red point is lit. Who changes the answer calls <see cref="RefreshNews{T}"/>.</summary>
    protected virtual bool HasNews => false;
    /// <summary>What plays on it all the time.</summary>
    protected virtual string? Effect => null;
    /// <summary>The walkthrough step that a click ends.</summary>
    protected virtual AssistantStepTypes Step => 0;

    public static void RefreshNews<T>() where T : MenuButton => Screen<Release_MenuMediator>()?.menuUpMediatorView.RefreshNews<T>();

    // ---- what the menu does with it ---------------------------------------------------------------------------

    internal static MenuButton[] MakeAll() => [.. typeof(MenuButton).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(MenuButton)) && !type.IsAbstract).Select(static type => (MenuButton)Activator.CreateInstance(type)!)];

    internal void Init(Release_Panel panel)
    {
        Button = panel.Com<Release_Button>(name);
        point = redPoint == null ? null : panel.Com<Release_Sprite>(redPoint);
        Button.SetActive(false);
        Button.SetClickDelegate(_ => Open());
        Button.SetClickSound("ui_dianji2");
        if (Effect != null) Release_EffectManager.g_Ins.PlayUiEffect(Effect, Button.Go, Button.GetWidget(), 0, true);
    }

    void Open()
    {
        Screen<Release_MenuMediator>()?.multiMenuView.HideMMask();
        MediatorMgr.g_Ins.OpenScreen(screen);
        if (Step != 0) Guidance.CheckAssistantStep(Step);
    }

    internal virtual void Refresh() => Button.SetActive(IsShown);
    internal void RefreshNews() => point?.SetActive(HasNews);
}
