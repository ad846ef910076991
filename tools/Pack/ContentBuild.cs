using System.Collections.Concurrent;
using System.Diagnostics;
using Art;
using Sound;

namespace Pack;

/// <summary>Brings a folder of finished content up to date with the tables and painters; what hasn't changed is left alone.</summary>
sealed class ContentBuild(string target)
{
    readonly Cache _cache = new();
    readonly Watch _watch = new();
    readonly ConcurrentBag<string> _present = [GameGlobal.c_AbInfoFIleZipName, GameGlobal.c_HotDllZipName];

    /// <summary>Where the game looks for the resources that come with it.</summary>
    public string Resources { get; } = Path.Combine(target, "AllRes");

    sealed class Watch { public int Made, Kept; public readonly Stopwatch Time = Stopwatch.StartNew(); }

    public int Run()
    {
        var pictures = new PictureBuild(_cache);
        var (tables, textures) = (PictureTable.Atlases(), PictureTable.Textures());
        var faults = PictureTable.Check([.. tables, textures]);
        tables = [.. tables, PictureTable.Seals(Lint.Missing(tables, textures))];
        var texts = new List<string>();
        _watch.Made += TextContent.Copy(House.At("content"), Resources, texts);
        Action[] jobs = // the longest first, so that no core waits for one at the end
        [
            .. Sounds().Select(Job),
            .. tables.Select(table => (Action)(() => BuildAtlas(table, pictures))),
            .. textures.Pictures.Select(picture => (Action)(() =>
                Write($"{picture.Name}.webp", Cache.Key("single", pictures.Key(picture)), () => pictures.PaintWhole(picture)))),
            .. Grounds.All().Concat(Fields.Pictures()).Append(Puppets()).Select(Job),
        ];
        Parallel.ForEach(Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering), job => job());
        var changed = Sweep([.. _present, .. texts]) | _watch.Made > 0;
        if (changed || !File.Exists(Path.Combine(Resources, GameGlobal.c_AbInfoFIleZipName))) Release.WritePackaged(Resources, Settings().v_Version!);
        faults.AddRange(pictures.Faults.Order());
        foreach (var fault in faults) Console.Error.WriteLine(fault);
        Console.WriteLine($"{_watch.Made} files made, {_watch.Kept} were up to date, {_watch.Time.Elapsed.TotalSeconds:0.0} s");
        return faults.Count > 0 ? 1 : 0;
    }

    Action Job((string Path, string Key, Func<byte[]> Make) work) => () => Write(work.Path, work.Key, work.Make);

    public static AppSettingInfo Settings() => AppSetting.Parse(File.ReadAllText(House.At("content/settings/appsettinginfo.json")));

    static IEnumerable<(string Path, string Key, Func<byte[]> Make)> Sounds()
    {
        var code = House.Hash("src/Sound");
        var music = House.Hash("src/Sound/Instruments", "src/Sound/Music", "src/Sound/Scores", "src/Sound/Signal"); // it takes minutes, an effect none
        foreach (var name in Library.Music)
            yield return ($"ab/sound/mp3/{name}.ogg", Cache.Key("opus 1", music, name), () => Opus.Loop(Library.Render(name)));
        foreach (var name in Library.Effects)
            yield return ($"ab/sound/wav/{name}.wav", Cache.Key(code, name), () => Library.Render(name).ToWave());
    }

    /// <summary>The pieces of all puppets on one picture.</summary>
    static (string Path, string Key, Func<byte[]> Make) Puppets()
    {
        var code = House.Hash("src/Art/Tools", "src/Art/People", "src/Art/Places");
        return ("ab/prefabs/model/puppets.webp", Cache.Key("puppets", code), static () =>
        {
            using var image = PuppetAtlas.Standard.Paint();
            return Compression.Exact(image);
        });
    }

    void BuildAtlas(PictureTable table, PictureBuild build)
    {
        var name = Path.GetFileNameWithoutExtension(table.File);
        var key = Cache.Key(["atlas 5", .. table.Pictures.Select(p => $"{p.Name} {AtlasBuild.Scene(p.Name)} {p.Border} {build.Key(p)}")]);
        Write($"ab/atlas/{name}.atlas", key, () =>
        {
            var painted = new Painted[table.Pictures.Count];
            Parallel.For(0, painted.Length, i => painted[i] = build.Paint(table.Pictures[i]));
            return AtlasBuild.Pack(painted);
        });
    }

    /// <summary>Deletes what was renamed or removed since it was made; tells whether there was anything.</summary>
    bool Sweep(HashSet<string> present)
    {
        var swept = false;
        foreach (var file in Directory.EnumerateFiles(Resources, "*", SearchOption.AllDirectories))
        {
            if (present.Contains(Path.GetRelativePath(Resources, file).Replace('\\', '/'))) continue;
            File.Delete(file);
            swept = true;
        }
        return swept;
    }

    /// <summary>Writes a file unless it was last written with the same key.</summary>
    void Write(string path, string key, Func<byte[]> make)
    {
        _present.Add(path);
        var file = Path.Combine(Resources, path);
        var stamp = Path.Combine(target, ".stamps", path);
        if (File.Exists(file) && File.Exists(stamp) && File.ReadAllText(stamp) == key)
        {
            Interlocked.Increment(ref _watch.Kept);
            return;
        }
        var bytes = _cache.Get(key, make);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Directory.CreateDirectory(Path.GetDirectoryName(stamp)!);
        File.Delete(stamp);
        File.WriteAllBytes(file, bytes);
        File.WriteAllText(stamp, key);
        Interlocked.Increment(ref _watch.Made);
    }
}
