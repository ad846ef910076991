using Engine;
using Engine.Assets;
using Layout;

Log.Written += static (text, error) => (error ? Console.Error : Console.Out).WriteLine(text);
System.Runtime.CompilerServices.RuntimeHelpers.RunClassConstructor(typeof(ButtonEvent).TypeHandle); // layouts name behaviours of the shell
return args switch
{
    ["draw", var name, var target, .. var options] => Draw(name, target, options),
    ["new", var file, .. var names] => Skeleton.Write(file, names),
    ["check"] => Check(),
    _ => Help(),
};

static int Help()
{
    Console.Error.WriteLine("""
        usage: layout COMMAND
          draw NAME|FILE OUT.png [--plain] [NODE...]
                                             draws a layout with its sample texts, or as the game gets it; the nodes are shown
                                             if the layout hides them and hidden if it shows them: go_login go_enter
          new NAME|FILE NODE...              writes a skeleton from the node names that the code asks for
          check                              draws every layout and reports what is broken or overflows
        """);
    return 2;
}

static int Draw(string name, string target, string[] options)
{
    var painter = new Painter(options.Contains("--plain"));
    if (!painter.Draw(name, target, options.Where(static o => o != "--plain"))) return 1;
    Console.WriteLine(target);
    return Log.Errors > 0 ? 1 : 0;
}

static int Check()
{
    var painter = new Painter(plain: false);
    var count = 0;
    foreach (var file in Directory.EnumerateFiles("content/layouts", "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
    {
        if (Path.GetFileName(Path.GetDirectoryName(file)) == "templates") continue;
        painter.Check(file);
        count++;
    }
    Console.WriteLine($"{count} layouts, {Log.Errors} faults");
    return Log.Errors > 0 ? 1 : 0;
}
