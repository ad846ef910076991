using System.Diagnostics;
using Client;
using Engine;
using SkiaSharp;

/// <summary>How long the player waits for the first picture, against a program that opens a window and draws one sprite.</summary>
sealed class StartBench : Bench
{
    public override IEnumerable<Figure> Run()
    {
        yield return new("start to first picture, against a window with one sprite", Ratio(() => Start("game"), () => Start("sprite"), 7), 2);
    }

    static void Start(string what)
    {
        using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["start", what]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        child.WaitForExit();
        if (child.ExitCode != 0) throw new InvalidOperationException(child.StandardError.ReadToEnd());
    }

    /// <summary>What the started program does.</summary>
    public static int Child(string what)
    {
        if (what == "game") StartGame();
        else DrawSprite();
        Environment.Exit(0); // what is cleaned up afterwards doesn't count
        return 0;
    }

    static void DrawSprite()
    {
        using var window = new Window("sprite", offscreen: true);
        var canvas = window.Begin();
        canvas.DrawSprite(Engine.Assets.StandIn.Sprite, SKRect.Create(600, 300, 64, 64));
        window.Present();
        window.Device.Finish();
    }

    static void StartGame()
    {
        Folders.Data = Directory.CreateTempSubdirectory("bench").FullName;
        using var realm = new LocalRealm();
        using var window = new Window("game", offscreen: true);
        using var game = new Host(window, TimeProvider.System);
        realm.Join();
        do
        {
            game.Frame();
            game.Draw();
        } while (!Shows(game, window));
        Directory.Delete(Folders.Data, true);
    }

    static bool Shows(Host game, Window window)
    {
        if (game.Interface is not { } shown) return false;
        shown.Draw(window.Begin());
        using var picture = window.Capture();
        using var pixels = picture.PeekPixels();
        for (var x = 0; x < 1280; x += 8)
            for (var y = 0; y < 720; y += 8)
                if (pixels.GetPixelColor(x, y) != SKColors.Black) return true;
        return false;
    }
}
