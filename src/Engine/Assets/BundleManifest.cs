using System.Text.Json;

namespace Engine;

/// <summary>Which bundles each bundle needs, directly; a JSON object of lists by relative name.</summary>
public sealed class BundleManifest(Dictionary<string, string[]> needs)
{
    static readonly JsonSerializerOptions s_json = new()
    {
        WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static BundleManifest Open(string file)
    {
        try
        {
            var needs = JsonSerializer.Deserialize<Dictionary<string, string[]>>(File.ReadAllBytes(file));
            return new(needs ?? throw new InvalidDataException("an empty manifest"));
        }
        catch (JsonException e) { throw new InvalidDataException(e.Message, e); }
    }

    public byte[] ToBytes() => JsonSerializer.SerializeToUtf8Bytes(new SortedDictionary<string, string[]>(needs, StringComparer.Ordinal), s_json);

    /// <summary>All that a bundle needs, directly or through others, each once and without itself.</summary>
    public List<string> AllDependencies(string name)
    {
        List<string> all = [name];
        for (var i = 0; i < all.Count; i++)
            foreach (var need in needs.GetValueOrDefault(all[i], []))
                if (!all.Contains(need)) all.Add(need);
        all.RemoveAt(0);
        return all;
    }
}
