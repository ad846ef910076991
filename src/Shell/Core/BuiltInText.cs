/// <summary>Texts that are needed before the tables are there, or when nothing can be reached.</summary>
public static class BuiltInText
{
    public const string Preload = "加载本地配置，不消耗流量";
    public const string PreloadConfig = "加载本地配置，不消耗流量";
    public const string PreloadPlayerInfo = "加载用户信息，不消耗流量";
    public const string PreloadBuilding = "加载主城本地资源，不消耗流量";
    public const string PreloadCtiy = "加载本地配置，不消耗流量";
    public const string PreloadFight = " 加载战斗资源，不消耗流量";
    public const string UnpackApkRes = "解压本地文件，不消耗流量";
    public const string CheckResVer = "比较服务器版本号";
    public const string DonwRes = "下载资源";
    public const string FileSize = "文件大小:";
    public const string ver = "版本";
    public const string resVer = "资源版本";
    public const string connectLogin_ConnectMediator = "正在连接登录服务器";
    public const string connectGame_ConnectMediator = "正在连接游戏服务器";
    public const string connetError = "连接中...";
    public const string connectGameError = "连接服务器失败\n请检查您的网络";
    public const string connectLoginError = "连接服务器失败\n请检查您的网络或者等待服务器开放";
    public const string serverGameError = "游戏服务器断开\n请重新进入服务器";
    public const string netError = "网络错误";
    public const string tip = "提示";
    public const string sure = "确定";
    public const string retry = "重试";
    public const string reLogin = "重新登录";
}
