using Client;
using Engine;

Log.Written += static (text, error) => (error ? Console.Error : Console.Out).WriteLine(text);

using var screen = new Screen("三国 · 群雄逐鹿", 1280, 720);
var pace = new Pace();
while (screen.Pump())
{
    var seconds = pace.Next(screen.Minimised ? 3 : 30);
    Stage.Current.Update(seconds);
    Stage.Current.LateUpdate(seconds);
    screen.Draw();
}
return 0;
