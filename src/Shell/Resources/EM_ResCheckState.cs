namespace Game.Enum;

public enum EM_ResCheckState { ShowGameAdvice, UnpackApkRes, HttpApp, CheckResVer, DownRes, DownResFinished, GameInit }

/// <summary>Folder names on the resource server.</summary>
public enum EM_ChannelName { KMB = 1 }

public enum EM_PlatformName { iOS = 1, Android = 2 }
