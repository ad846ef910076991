namespace Pilot;

/// <summary>Notes which sprites are seen together, so that they come to lie on the same pages of their atlases.</summary>
sealed class Album(string file)
{
    const int Often = 8;

    readonly Dictionary<string, HashSet<string>> _layouts = [];
    readonly List<string> _sprites = [];
    int _looks;

    public void Look(IsolatedClient client)
    {
        const int pause = 10;
        if (_looks++ % pause != 0) return;
        foreach (var pair in client.Sprites().Select(static p => p.Split(' ')))
        {
            if (!_layouts.TryGetValue(pair[1], out var layouts))
            {
                _layouts[pair[1]] = layouts = [];
                _sprites.Add(pair[1]);
            }
            layouts.Add(pair[0]);
        }
    }

    /// <summary>A line for what most windows show, then one for each layout in the order of their appearance.</summary>
    public void Write() => File.WriteAllLines(file,
        from sprite in _sprites
        let layouts = _layouts[sprite]
        group sprite by layouts.Count >= Often ? "often" : layouts.First() into line
        orderby line.Key != "often"
        select $"{line.Key}: {string.Join(' ', line.Order(StringComparer.Ordinal))}");
}
