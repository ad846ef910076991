using Art;
using Client;
using Engine;
using SkiaSharp;

Log.Written += static (text, error) => (error ? Console.Error : Console.Out).WriteLine(text);

if (args is ["realm", .. var options]) return Realm.RealmConsole.Run(options);

foreach (var setting in args) if (setting.Split('=', 2) is [var key, var value]) AppSetting.Override(key, value);
using var realm = new LocalRealm();
using var window = new Window("三国 · 群雄逐鹿");
window.SetIcon(static () =>
{
    using var seal = SKSurface.Create(new SKImageInfo(128, 128));
    Icons.Draw(seal.Canvas, "鹿", SKRect.Create(128, 128));
    return seal.Snapshot();
});
using var game = new Host(window, TimeProvider.System);
realm.Join();
while (game.Running)
{
    game.Frame();
    game.Draw();
    if (FrameClock.Current.Left is var left && left > TimeSpan.Zero) Thread.Sleep(left);
}
return 0;
