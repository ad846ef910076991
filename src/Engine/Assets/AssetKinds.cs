using System.Collections.Concurrent;
using Engine.Assets;

namespace Engine;

/// <summary>A text that came as a file.</summary>
public sealed record TextAsset(string Name, byte[] Bytes)
{
    public string Text
    {
        get
        {
            using var reader = new StreamReader(new MemoryStream(Bytes)); // takes off a byte order mark
            return reader.ReadToEnd();
        }
    }
}

/// <summary>How one kind of file becomes an asset; the reader gets the name without extension.</summary>
public sealed record AssetKind(string Extension, Func<string, Blob, object?> Read, bool OnMainThread);

/// <summary>The kinds of file by type of asset; a type may be stored under several extensions.</summary>
public static class AssetKinds
{
    static readonly ConcurrentDictionary<Type, AssetKind[]> s_kinds = new();

    static AssetKinds()
    {
        foreach (var extension in (string[])[".txt", ".json"]) Add(extension, static (name, file) => new TextAsset(name, file.Read()));
        foreach (var extension in (string[])[".webp", ".png"]) Add(extension, static (name, file) => LazyImage.Load($"{name} in {file.File}", file.Read));
        Add(".atlas", Atlas.Open);
        Add(".film", static (name, file) => new VideoClip(name, file));
        Add(".font", static (name, file) => new FontAsset(name, new TextAsset(name, file.Read()).Text.Trim()));
        foreach (var extension in (string[])[".wav", ".ogg"]) Add(extension, AudioClip.Read);
    }

    /// <summary>A reader that makes nodes belongs on the main thread.</summary>
    public static void Add<T>(string extension, Func<string, Blob, T?> read, bool onMainThread = false) where T : class
    {
        var kind = new AssetKind(extension, read, onMainThread);
        s_kinds.AddOrUpdate(typeof(T), _ => [kind], (_, kinds) => [.. kinds.Where(k => k.Extension != extension), kind]);
    }

    public static IReadOnlyList<AssetKind> Of(Type type) => s_kinds.GetValueOrDefault(type, []);
}
