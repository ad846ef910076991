using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Art;
using Client;
using Engine;

if (OperatingSystem.IsWindows())
{
    if (args is ["realm", ..]) _ = Messages.OpenConsole();
    Console.OutputEncoding = Encoding.UTF8; // its consoles write Chinese as question marks
}
Log.Written += Log.ToConsole;
// The build asks for this, too, but the environment can overrule it, and under an Arabic system "-1" would be no number.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

if (args is ["realm", .. var options]) return Realm.RealmConsole.Run(options);

Messages.Keep();
foreach (var setting in args) if (setting.Split('=', 2) is [var key, var value]) AppSetting.Override(key, value);
var fonts = Task.Run(Fonts.Prepare);
using var realm = new LocalRealm();
Window opened;
try { opened = new Window("三国 · 群雄逐鹿"); }
catch (InvalidOperationException e)
{
    Log.Error(e.Message);
    Messages.Tell(e.Message);
    Task.WaitAny(fonts); // native code that is still at work breaks as the program ends
    return 1;
}
using var window = opened;
window.FitDesktop();
window.SetIcon(static () => Icons.OfGame(128));
if (Folders.Trouble() is { } trouble)
{
    Log.Error(trouble);
    Notice.Show(window, "游戏无法保存进度\n请检查磁盘空间和文件夹权限，然后重新启动游戏\n\n" + trouble);
    return 1;
}
if (!Directory.Exists(Path.Combine(Folders.Packaged, "AllRes")))
{
    Log.Error($"the game's content is missing: {Folders.Packaged}");
    Notice.Show(window, "游戏文件不完整\n请重新安装游戏\n\n" + Folders.Packaged);
    return 1;
}
using var game = new Host(window, TimeProvider.System);
// Whoever ends the program from outside leaves like a player.
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Leave);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Leave);
if (!Fonts.CanWrite('汉'))
{
    const string noFont = "No font on this computer has Chinese characters.\nPlease install one, such as Noto Sans CJK, and start again.";
    Log.Error(noFont);
    if (Fonts.CanWrite('A')) Notice.Show(window, noFont + "\n\nClick anywhere to play without text.", goesOn: true);
}
game.Play(realm, () => realm.Trouble != null || realm.WasDamaged);
if (realm.Trouble is { } closed)
{
    Notice.Show(window, "游戏存档无法打开\n请检查磁盘空间和文件夹权限，然后重新启动游戏\n\n" + closed + "\n\n" + Messages.Place);
    return 1;
}
if (realm.WasDamaged) Notice.Show(window, "游戏存档已损坏，能读出的内容都已恢复\n近期进度可能有缺失，敬请谅解\n\n点击任意处继续游戏", goesOn: true);
game.Play(realm);
return 0;

static void Leave(PosixSignalContext signal)
{
    signal.Cancel = true;
    Device.Quit();
}
