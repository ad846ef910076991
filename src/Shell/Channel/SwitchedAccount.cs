using Engine;

namespace Game.Channel;

/// <summary>The channel's user that the player switched to. He waits here, protected, until the game has started again.</summary>
public static class SwitchedAccount
{
    const string Account = "c_channel_account_info", Waiting = "c_channel_switch";

    public static void Keep(string token, string userId, string userName) => Write(token, userId, userName, 1);

    /// <summary>Gives him once.</summary>
    public static (string Token, string UserId, string UserName)? Take()
    {
        var (token, userId, userName) = (Read(".token"), Read(".userid"), Read(".username"));
        if (Preferences.Current.GetInt(Waiting) != 1 || token == "") return null;
        Write("", "", "", 0);
        return (token, userId, userName);

        static string Read(string part) => ProtectedStore.Current.GetText(Account + part);
    }

    static void Write(string token, string userId, string userName, int waiting)
    {
        ProtectedStore.Current.Set(Account + ".token", token);
        ProtectedStore.Current.Set(Account + ".userid", userId);
        ProtectedStore.Current.Set(Account + ".username", userName);
        Preferences.Current.Set(Waiting, waiting);
        Preferences.Current.Save();
    }
}
