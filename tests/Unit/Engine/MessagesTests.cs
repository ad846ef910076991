using System.Diagnostics;
using Xunit;

public sealed class MessagesTests
{
    [Fact]
    public void Why_the_game_does_not_start_stands_in_a_file_of_the_players_folder()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "the player's own folder can't be another one there");
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            for (var i = 0; i < 2; i++)
            {
                using var game = Process.Start(new ProcessStartInfo("dotnet", ["exec", Path.Combine(AppContext.BaseDirectory, "Client.dll")])
                {
                    Environment = { ["XDG_DATA_HOME"] = folder.FullName, ["SDL_VIDEO_DRIVER"] = "none of them" }, RedirectStandardError = true,
                })!;
                Assert.Contains("no display", game.StandardError.ReadToEnd());
                game.WaitForExit();
                Assert.Equal(1, game.ExitCode);
            }
            var messages = Directory.GetFiles(Path.Combine(folder.FullName, "ThreeKingdoms", "messages"), "*.txt");
            Assert.Equal(2, messages.Length);
            Assert.All(messages, static file => Assert.Contains("no display", File.ReadAllText(file)));
        }
        finally { folder.Delete(recursive: true); }
    }
}
