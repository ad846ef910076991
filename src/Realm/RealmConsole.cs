using Engine;

namespace Realm;

/// <summary>The realm alone, with its operator at the keyboard.</summary>
public static class RealmConsole
{
    const int UsualPort = 9800;

    /// <param name="args">Optionally a port and a folder.</param>
    public static int Run(string[] args)
    {
        var options = new RealmOptions { Port = args.Length > 0 ? int.Parse(args[0]) : UsualPort };
        if (args.Length > 1) options = options with { Folder = args[1] };
        using var host = RealmHost.Start(options);
        Console.WriteLine($"{host.Address}  (help lists the commands, an empty input ends the realm)");
        while (Console.ReadLine() is { Length: > 0 } line)
            try { Console.WriteLine(host.Command(line)); }
            catch (OperatorException e) { Console.WriteLine(e.Message); }
        return 0;
    }
}
