using System.Runtime.InteropServices;
using Engine;

namespace Realm;

/// <summary>The realm alone, with its operator at the keyboard. Without a keyboard it runs until it is told to end.</summary>
public static class RealmConsole
{
    const int UsualPort = 9800;

    /// <param name="args">Optionally a port and a folder.</param>
    public static int Run(string[] args)
    {
        var port = UsualPort;
        if (args.Length > 2 || args.Length > 0 && !(int.TryParse(args[0], out port) && port is >= 0 and <= 65535))
        {
            Log.Error("realm [PORT] [FOLDER]");
            return 2;
        }
        var options = new RealmOptions { Port = port };
        if (args.Length > 1) options = options with { Folder = args[1] };
        RealmHost host;
        try { host = RealmHost.Start(options); }
        catch (IOException e)
        {
            Log.Error(e.Message);
            return 1;
        }
        using (host)
        {
            using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
            using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
            Console.WriteLine($"{host.Address}  (help lists the commands, an empty input ends the realm)");
            string? line;
            while ((line = Console.ReadLine()) is { Length: > 0 })
                try { Console.WriteLine(host.Command(line)); }
                catch (OperatorException e) { Console.WriteLine(e.Message); }
            if (line == null && Console.IsInputRedirected) Thread.Sleep(Timeout.Infinite);
        }
        return 0;

        void End(PosixSignalContext signal)
        {
            host.Dispose();
            Environment.Exit(0);
        }
    }
}
