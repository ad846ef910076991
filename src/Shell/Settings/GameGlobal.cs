/// <summary>Fixed names of the resource update, and a few ids.</summary>
public static class GameGlobal
{
    public const string c_AbRootName = "AllRes";
    public const string c_VerFileName = "ver.txt";
    public const string c_AbInfoFileName = "files.txt";
    public const string c_AbInfoFIleZipName = "files.zip";
    public const string c_BeDependentConfig = "beDependentConfig.txt";
    public const string c_LocalSaveAbInfoName = "localSaveAbConfig.txt";
    public const string c_DbConfigZipName = "config.zip";
    public const string c_DbConfigName = "config.db";
    public const string c_TempFileName = "tempFile";
    public const string c_TempHotResFileName = "tempHotResFile";
    public const string c_HotUpResPath = "UpFiles";
    public const string c_AbExtern = "assetbundle";
    public const string c_LuaAbName = "lua.assetbundle";
    public const string c_HotDllZipName = "hotfix.zip", c_HotDllName = "hotfix.dll", c_HotPdbName = "hotfix.pdb";
    public const string c_Password = "";
    public const string c_Build = "build", c_Column = "column";
    public const int c_PrestigeId = 1000009, c_Prestige2Id = 1000017;
    public static readonly string c_ResWebUrl = "http://127.0.0.1:9800/";
}
