using Pilot;

var (window, log) = (false, false);
var output = "build/pilot";
List<string> scripts = [];
for (var i = 0; i < args.Length; i++)
    if (args[i] == "--window") window = true;
    else if (args[i] == "--log") log = true;
    else if (args[i] == "--out" && i + 1 < args.Length) output = args[++i];
    else scripts.Add(args[i]);
if (scripts.Count == 0)
{
    Console.Error.WriteLine("usage: pilot [--window] [--log] [--out FOLDER] SCRIPT...");
    return 2;
}

var failed = 0;
foreach (var file in scripts)
{
    using var play = new Play(Path.Combine(output, Path.GetFileNameWithoutExtension(file)), window, log);
    if (play.Run(file) is not { } failure) continue;
    Console.Error.WriteLine(failure);
    failed++;
}
return failed == 0 ? 0 : 1;
