using Engine;
using Pack;

Log.Written += Log.ToConsole;
if (args is not [var command, .. var rest] || !Commands.All.TryGetValue(command, out var run))
{
    Console.Error.WriteLine("usage: pack COMMAND [ARGUMENT...]");
    foreach (var line in Commands.Help) Console.Error.WriteLine($"  {line}");
    return 2;
}
return run(rest);
