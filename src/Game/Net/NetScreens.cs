using Engine;

/// <summary>What the network layer shows, and what it asks of the features around it. In one place, because it serves them all.</summary>
public static class NetScreens
{
    /// <summary>While the login screen is open, a game server that goes away sends nobody back to the start.</summary>
    public static Func<bool> LoginIsOpen = static () => false;

    public static Action CloseRoleCreation = static () => { };

    /// <summary>Tells a chat server that has just been reached who is playing.</summary>
    public static Action IntroduceToChat = static () => { };

    public static void Tip(string text) => Call<Action<string>>("MediatorMgr.OpenTipsMediator", show => show(text), text);

    /// <summary>A pop-up with one button.</summary>
    public static void Ask(string content, Action sure, string button) =>
        Call<Action<string, Action, string>>("MediatorMgr.OpenSysPopMediatorOne", show => show(content, sure, button), content);

    public static void AskRestart(string content, string button) => Ask(content, ResInitMgr.g_Ins.RestartToStart, button);

    /// <summary>The overlay that says what is being waited for; without a text it stays as it is.</summary>
    public static void OpenConnect(string text) => Call<Action<string>>("MediatorMgr.OpenConnectMediator", show => show(text), text);

    public static void CloseConnect() => Call<Action>("MediatorMgr.CloseConnectMediator", close => close(), "");

    static void Call<T>(string operation, Action<T> call, string text) where T : Delegate
    {
        if (Operation.Find<T>(operation) is { } found) call(found);
        else if (text != "") Log.Info("======> " + text);
    }
}
