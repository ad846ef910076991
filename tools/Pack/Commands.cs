using System.Diagnostics;
using Art;
using Engine;
using Engine.Assets;
using Game.Enum;
using Sound;

namespace Pack;

/// <summary>What the tool can be asked to do.</summary>
static class Commands
{
    public static readonly string[] Help =
    [
        "build [FOLDER]           bring all content up to date (build/content)",
        "module                   build the logic as a signed replacement module and package it",
        "publish VERSION [FOLDER] publish content and module as an update (for the local realm)",
        "sheets FOLDER            paint contact sheets of all painters and of all sprites with their names",
        "lint                     name every picture, effect and sound that is asked for and doesn't exist",
        "guide                    bring the lists of sprites in docs up to date",
        "sounds FOLDER [NAME...]  render all music and effects, or the named ones, as WAV",
    ];

    public static readonly Dictionary<string, Func<string[], int>> All = new()
    {
        ["build"] = args =>
        {
            Release.Update(House.At("build/client.ico"), ProgramIcon.Make());
            return new ContentBuild(args.Length > 0 ? args[0] : House.At("build/content")).Run();
        },
        ["module"] = _ => Sign(Path.Combine(Packaged, GameGlobal.c_HotDllZipName)),
        ["publish"] = Publish,
        ["sheets"] = PaintSheets,
        ["lint"] = FindMissing,
        ["guide"] = WriteGuide,
        ["sounds"] = RenderSounds,
    };

    static string Packaged => House.At("build/content/AllRes");

    static int Sign(string archive)
    {
        Module.Write(archive);
        return 0;
    }

    static int Publish(string[] args)
    {
        if (args is not [var version, .. var rest]) return 2;
        if (All["build"]([]) is not 0 and var faults) return faults; // an update brings what was edited last, too
        var settings = ContentBuild.Settings();
        var folder = rest.Length > 0 ? rest[0] : Path.Combine(Folders.Data, "realm", "res",
            $"{(EM_ChannelName)settings.v_Channel}", $"{(EM_PlatformName)settings.v_Platform}", settings.v_PackageName!, GameGlobal.c_AbRootName);
        var module = House.At("build", GameGlobal.c_HotDllZipName);
        Module.Write(module);
        Console.WriteLine($"{folder}: version {version}, {new Release(Packaged, version, module).Publish(folder)} files new");
        return 0;
    }

    static int PaintSheets(string[] args)
    {
        var folder = args.Length > 0 ? args[0] : House.At("build/sheets");
        Sheets.Paint(folder);
        var build = new ContentBuild(House.At("build/content"));
        var result = build.Run();
        Parallel.ForEach(Directory.EnumerateFiles(Path.Combine(build.Resources, "ab/atlas"), "*.atlas"), file => Catalogue.Paint(Atlas.Open(file), folder));
        return result;
    }

    static int FindMissing(string[] args)
    {
        var missing = Lint.Missing(PictureTable.Atlases(), PictureTable.Textures());
        foreach (var (place, kind, name) in missing) Console.WriteLine($"{place}: no {kind.ToString().ToLowerInvariant()} is called \"{name}\"");
        Console.WriteLine($"{missing.Count} names without a picture, an effect or a sound");
        return missing.Count > 0 ? 1 : 0;
    }

    static int WriteGuide(string[] args)
    {
        Catalogue.Guide(House.At("docs/ui-kit.md"), "atlas/ui_kit");
        Catalogue.Guide(House.At("docs/pictures.md"), "atlas/ui_Icon", "atlas/ui_Head", "atlas/ui_Game", "atlas/ui_World", "textures");
        Catalogue.CityGuide(House.At("docs/pictures.md"));
        return 0;
    }

    static int RenderSounds(string[] args)
    {
        var folder = args.Length > 0 ? args[0] : "build/sounds";
        string[] names = args.Length > 1 ? args[1..] : [.. Library.Music, .. Library.Effects];
        Directory.CreateDirectory(folder);
        var watch = Stopwatch.StartNew();
        var lines = new SortedDictionary<string, string>(StringComparer.Ordinal);
        Parallel.ForEach(names, name =>
        {
            var clip = Library.Render(name);
            File.WriteAllBytes(Path.Combine(folder, name + ".wav"), clip.ToWave());
            var line = Describe(clip);
            lock (lines) lines[name] = line;
        });
        foreach (var line in lines.Values) Console.WriteLine(line);
        Console.WriteLine($"{names.Length} sounds in {watch.Elapsed.TotalSeconds:0.0} s");
        return 0;
    }

    static string Describe(Clip clip)
    {
        var music = clip.Channels.Length == 2;
        var peak = clip.Channels.Max(channel => channel.Max(Math.Abs));
        var loudness = music ? Loudness.Measure(clip.Channels) : Loudness.Peak(clip.Channels[0]);
        var seam = clip.Channels.Max(channel => Math.Abs(channel[0] - channel[^1]));
        return $"{clip.Name,-28}{clip.Seconds,7:0.00} s {Calc.Decibels(peak),6:0.0} dBFS {loudness,6:0.0} LUFS"
            + (music ? $", step at the seam {seam:0.0000}" : "");
    }
}
