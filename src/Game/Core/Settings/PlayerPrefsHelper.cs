namespace Game.Tool;

/// <summary>Small values of the current role.</summary>
public static class PlayerPrefsHelper
{
    public static void SetString(string tag, string value) => Preferences.Current.Set(Release_LocalDataMgr.ForRole(tag), value);
    public static string GetString(string tag) => Preferences.Current.GetText(Release_LocalDataMgr.ForRole(tag));
    public static void SetInt(string tag, int value) => Preferences.Current.Set(Release_LocalDataMgr.ForRole(tag), value);
    public static int GetInt(string tag) => Preferences.Current.GetInt(Release_LocalDataMgr.ForRole(tag));
}
