using System.Text.RegularExpressions;
using Xunit;

public sealed partial class ClockRuleTests
{
    [GeneratedRegex(@"\bDateTime(Offset)?\.(Now|UtcNow|Today)\b|\bStopwatch\.|\bEnvironment\.TickCount")]
    private static partial Regex OtherClocks { get; }

    /// <summary>Whoever reads the machine's own clock is at another time than everybody else in a play, and across a changed clock.</summary>
    [Fact]
    public void Game_realm_and_shell_read_only_the_clock_that_is_handed_to_them()
    {
        var source = Path.Combine(ContentTables.Root, "src");
        Assert.Empty(from folder in (string[])["Game", "Realm", "Shell"]
                     from file in Directory.EnumerateFiles(Path.Combine(source, folder), "*.cs", SearchOption.AllDirectories)
                     where OtherClocks.IsMatch(File.ReadAllText(file))
                     select Path.GetRelativePath(source, file));
    }
}
