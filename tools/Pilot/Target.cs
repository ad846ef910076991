namespace Pilot;

/// <summary>A node as a script names it, in one text so that it can cross into a client: name, screen, number, text beside it.</summary>
public static class Target
{
    const char Gap = '\u001f';

    public static string Read(Words words)
    {
        var (name, screen, number, text) = (words.Next("node"), "", "", "");
        while (true)
            if (words.Try("in")) screen = words.Next("screen");
            else if (words.Numbered() is { } which) number = which;
            else if (words.Try("with")) text = words.Quoted() ?? throw new ScriptException("the text after \"with\" is missing");
            else return string.Join(Gap, name, screen, number, text);
    }

    public static (string Name, string Screen, int Number, string Text) Split(string target)
    {
        if (target.Split(Gap) is not [var name, var screen, var number, var text]) throw new ArgumentException(target);
        return (name, screen, int.TryParse(number, out var which) ? which : 0, text);
    }
}
