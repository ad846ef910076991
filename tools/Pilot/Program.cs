using System.Diagnostics;
using Pilot;

const string usage = """
    usage: pilot [--window] [--log] [--out FOLDER] [--album FILE] SCRIPT...
    SCRIPT is a file such as tests/play/bag/uses.play, or - for what is typed. What it can say: docs/pilot.md
    """;
var (window, log) = (false, false);
var output = "build/pilot";
Album? album = null;
List<string> scripts = [];
for (var i = 0; i < args.Length; i++)
    if (args[i] == "--window") window = true;
    else if (args[i] == "--log") log = true;
    else if (args[i] == "--out" && i + 1 < args.Length) output = args[++i];
    else if (args[i] == "--album" && i + 1 < args.Length) album = new(args[++i]);
    else scripts.Add(args[i]);
if (scripts.Count == 0 || scripts.Exists(static script => script.StartsWith("--")))
{
    Console.Error.WriteLine(usage);
    return 2;
}
if (scripts.Find(static script => script != "-" && !File.Exists(script)) is { } missing)
{
    Console.Error.WriteLine($"there is no script {missing}");
    return 2;
}
if (scripts.Count > 1) return scripts.Count(Alone) == scripts.Count ? 0 : 1;

using var play = new Play(Path.Combine(output, Path.GetFileNameWithoutExtension(scripts[0])), window, log, album);
if (scripts[0] == "-")
{
    play.Converse();
    return 0;
}
if (play.Run(scripts[0]) is not { } failure)
{
    album?.Write();
    return 0;
}
Console.Error.WriteLine(failure);
return 1;

// The clients of a play are loaded for it alone and stay in memory as long as their process.
bool Alone(string script)
{
    string[] words = [typeof(Play).Assembly.Location, .. args.Where(word => !scripts.Contains(word)), script];
    using var process = Process.Start("dotnet", words);
    process.WaitForExit();
    return process.ExitCode == 0;
}
