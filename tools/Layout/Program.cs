using Engine;
using Engine.Assets;
using Layout;

Log.Written += Log.ToConsole;
foreach (var type in (Type[])[typeof(ButtonEvent), typeof(Client.Panorama)]) // layouts name behaviours of the shell and what moves
    System.Runtime.CompilerServices.RuntimeHelpers.RunClassConstructor(type.TypeHandle);
return args switch
{
    ["draw", var name, var target, .. var options] => Draw(name, target, options),
    ["new", var file, .. var names] => Skeleton.Write(file, names),
    ["check", .. var names] => Check(names),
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
          check [NAME...]                    opens every layout, or the named ones, with the code that uses it: reports what is broken,
                                             what the code asks for and doesn't find, texts without room or hard to read, buttons out of reach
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

static int Check(string[] names)
{
    var count = new Lint(new Painter(plain: false)).Run(names);
    Console.WriteLine($"{count} layouts, {Log.Errors} faults");
    return Log.Errors > 0 ? 1 : 0;
}
