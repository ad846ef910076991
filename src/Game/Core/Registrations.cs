using System.Reflection;

namespace Game.Core;

/// <summary>The lists that lie beside the code: everything that is registered, by name and in order. A class registers by existing.</summary>
public static class Registrations
{
    public static IEnumerable<string[]> Read(string file)
    {
        using var reader = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(file)!);
        while (reader.ReadLine() is { } line)
            if (line is not ("" or ['#', ..])) yield return line.Split(' ');
    }

    public static IEnumerable<string> Models => Read("models.txt").Select(w => w[0]);
    public static IEnumerable<(string Name, string Layout)> Items => Read("items.txt").Select(w => (w[0], w[1]));
}
