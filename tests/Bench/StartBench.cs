using System.Diagnostics;
using Client;
using Engine;
using SkiaSharp;

/// <summary>How long the player waits for the first picture, against a program that opens a window and draws one sprite.</summary>
sealed class StartBench : Bench
{
    public override IEnumerable<Figure> Run()
    {
        yield return new("start to first picture, against a window with one sprite", Ratio(static () => Start("game"), static () => Start("sprite"), 7), 2);
    }

    public static string Start(string what, string folder = "")
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["start", what, folder]) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var child = Process.Start(start)!;
        var said = child.StandardOutput.ReadToEnd();
        child.WaitForExit();
        return child.ExitCode == 0 ? said.TrimEnd().Split('\n')[^1] : throw new InvalidOperationException(child.StandardError.ReadToEnd());
    }

    /// <summary>What the started program does.</summary>
    public static int Child(string what, string folder)
    {
        if (what == "game") StartGame();
        else if (what is "first" or "enter") EnterBench.Child(folder, what == "first");
        else if (what is "battle" or "windows") HitchBench.Child(what);
        else DrawSprite();
        Environment.Exit(0); // what is cleaned up afterwards doesn't count
        return 0;
    }

    static void DrawSprite()
    {
        using var window = new Window("sprite", offscreen: true);
        var canvas = window.Begin();
        canvas.DrawSprite(Engine.Assets.StandIn.Sprite, SKRect.Create(600, 300, 64, 64));
        using var picture = window.Capture();
        window.Present();
        if (!Shows(picture)) throw new InvalidOperationException("the sprite isn't seen");
    }

    static void StartGame()
    {
        Folders.Data = Directory.CreateTempSubdirectory("bench").FullName;
        _ = Task.Run(Fonts.Prepare);
        using var realm = new LocalRealm();
        using var window = new Window("game", offscreen: true);
        using var game = new Host(window, TimeProvider.System);
        for (var shows = false; !shows;)
        {
            game.Frame();
            game.Paint(window, out var picture);
            using (picture) shows = Shows(picture);
        }
        Directory.Delete(Folders.Data, true);
    }

    static bool Shows(SKImage picture)
    {
        using var pixels = picture.PeekPixels();
        for (var x = 0; x < pixels.Width; x += 8)
            for (var y = 0; y < pixels.Height; y += 8)
                if (pixels.GetPixelColor(x, y) is { Red: > 0 } or { Green: > 0 } or { Blue: > 0 }) return true;
        return false;
    }
}
