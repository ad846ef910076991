using System.Collections.Concurrent;

namespace Engine.Assets;

/// <summary>Finds sprites by name in all atlases that were added. Of two with the same name the later one wins, as an update needs it.</summary>
public sealed class SpriteBook
{
    readonly ConcurrentDictionary<string, AtlasSprite> _all = new(StringComparer.Ordinal);
    readonly ConcurrentDictionary<string, bool> _missed = new(StringComparer.Ordinal);

    public void Add(Atlas atlas)
    {
        foreach (var sprite in atlas.Sprites) _all[sprite.Name] = sprite;
        _missed.Clear();
    }

    public bool Contains(string name) => _all.ContainsKey(name);

    /// <summary>The sprite of a name. An unknown one writes one error line, whoever asks how often, and gives the stand-in.</summary>
    public AtlasSprite Find(string name)
    {
        if (_all.TryGetValue(name, out var sprite)) return sprite;
        if (_missed.TryAdd(name, true)) Log.Error($"no sprite named \"{name}\"");
        return StandIn.Sprite;
    }
}
