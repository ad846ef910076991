using Engine;

// Prints one line a figure. Names of classes as arguments run only these; a figure over its limit makes the run fail.
Log.Written += static (text, error) => { if (error) Console.Error.WriteLine(text); };
if (args is ["start", var what, var folder]) return StartBench.Child(what, folder);

var fine = true;
var benches = typeof(Bench).Assembly.GetTypes().Where(static t => t.IsSubclassOf(typeof(Bench))).OrderBy(static t => t.Name);
foreach (var type in benches)
{
    if (args.Length > 0 && !args.Contains(type.Name, StringComparer.OrdinalIgnoreCase)) continue;
    foreach (var figure in ((Bench)Activator.CreateInstance(type)!).Run())
    {
        fine &= figure.Fine;
        Console.WriteLine(figure);
    }
}
return fine ? 0 : 1;
