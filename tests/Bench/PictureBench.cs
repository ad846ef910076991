using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Engine.Assets;
using Pilot;
using SkiaSharp;

/// <summary>How fast the pictures of the main screen come, and how much room the textures of the whole game take.</summary>
sealed partial class PictureBench : Bench
{
    static readonly string[] s_mainScreen = ["ui_kit", "ui_Menu", "ui_Game", "ui_Head"];
    static readonly string[] s_screens =
        ["Release_BagMediator", "Release_PlayerInfoMediator", "Release_FiefBuildingMediator", "Release_AtkTaskMediator"];

    [GeneratedRegex(@"(\d+) MB of textures")]
    private static partial Regex Textures { get; }

    public override IEnumerable<Figure> Run()
    {
        var atlases = s_mainScreen.Select(static name => Atlas.Open($"build/content/AllRes/ab/atlas/{name}.atlas")).ToArray();
        var pages = atlases.SelectMany(static atlas => Enumerable.Range(0, atlas.Pages).Select(page => Png(atlas.Page(page)))).ToArray();
        var bitmaps = new SKBitmap?[pages.Length]; // kept like those of the atlases: memory that nobody touched before takes its time
        yield return new("loading the atlases of the main screen, against decoding their pages as PNG", Ratio(
            () =>
            {
                foreach (var atlas in atlases) atlas.Release();
                Task.WaitAll(atlases.Select(static atlas => atlas.Load()));
            },
            () =>
            {
                foreach (var bitmap in bitmaps) bitmap?.Dispose();
                Task.WaitAll(pages.Select((page, i) => Task.Run(() => bitmaps[i] = SKBitmap.Decode(page))));
            }, 7), 1.5);
        foreach (var bitmap in bitmaps) bitmap?.Dispose();
        foreach (var atlas in atlases) atlas.Release();

        using var play = new Play("build/bench", false, false);
        foreach (var line in (string[])["fresh", "enter 40 1", "run 3"]) play.Do(line);
        var most = 0.0;
        foreach (var (x, y) in ((int, int)[])[(600, 400), (-600, -200), (-600, -300), (-500, 300)])
        {
            play.Do($"drag (Button)btn_bg {x} {y}");
            Look();
        }
        foreach (var screen in s_screens)
        {
            play.Do("open " + screen);
            play.Do("run 1");
            Look();
            play.Do("key Escape");
        }
        BattleBench.Begin(play, 150);
        Look();
        yield return new("textures at their most on a tour of map, windows and battle", most, 300, "MB");

        void Look() => most = Math.Max(most, double.Parse(Textures.Match(play.Stats()).Groups[1].Value, CultureInfo.InvariantCulture));
    }

    static byte[] Png(LazyImage page)
    {
        using var png = page.Pixels().Encode(SKEncodedImageFormat.Png, 90);
        return png.ToArray();
    }
}
