using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values that outlive the program: whole numbers, numbers and texts by key. Changes are on their way to the disk at once,
/// written beside the game; <see cref="Save"/> waits for them. A value of another kind than asked for reads as its default.
/// Several windows of one player share the file: each writes only what it has changed.
/// </summary>
public sealed class Preferences
{
    static Preferences? s_current;

    readonly string _path;
    readonly Dictionary<string, object> _values;
    readonly Lock _writing = new();
    readonly HashSet<string> _changed = [];
    bool _writerCalled;

    public Preferences(string path)
    {
        _path = path;
        _values = SafeFile.Read(path, Parse) ?? [];
    }

    /// <summary>The player's own, unless a host gave others.</summary>
    public static Preferences Current
    {
        get => s_current ??= new(Path.Combine(Folders.Data, "preferences.json"));
        set => s_current = value;
    }

    public int GetInt(string key, int fallback = 0) => Get(key, fallback);
    public float GetFloat(string key, float fallback = 0) => Get(key, fallback);
    public string GetText(string key, string fallback = "") => Get(key, fallback);

    T Get<T>(string key, T fallback) { lock (_values) return _values.TryGetValue(key, out var value) && value is T found ? found : fallback; }

    public void Set(string key, int value) => Set((key, value));
    public void Set(string key, float value) => Set((key, value));
    public void Set(string key, string value) => Set((key, value));

    /// <summary>Several values that are stored together or not at all.</summary>
    public void Set(params ReadOnlySpan<(string Key, object Value)> changes)
    {
        lock (_values)
        {
            foreach (var (key, value) in changes)
            {
                if (value is not (int or float or string)) throw new ArgumentException($"{key} cannot be a {value.GetType().Name}");
                if (_values.TryGetValue(key, out var old) && old.Equals(value)) continue;
                _values[key] = value;
                _changed.Add(key);
            }
            if (_changed.Count > 0) CallWriter();
        }
    }

    public void Delete(string key)
    {
        lock (_values)
        {
            if (!_values.Remove(key)) return;
            _changed.Add(key);
            CallWriter();
        }
    }

    void CallWriter()
    {
        if (_writerCalled) return;
        _writerCalled = true;
        Task.Run(Save);
    }

    /// <summary>Returns once everything that was set before is on the disk.</summary>
    public void Save()
    {
        lock (_writing)
        {
            string[] keys = [];
            try
            {
                while (TakeChanges() is var (taken, content))
                {
                    keys = taken;
                    SafeFile.Write(_path, content);
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"{_path} cannot be written: {e.Message}");
                lock (_values)
                {
                    _changed.UnionWith(keys);
                    _writerCalled = false; // the next change tries again
                }
            }
        }
    }

    (string[] Keys, byte[] Content)? TakeChanges()
    {
        lock (_values)
        {
            if (_changed.Count == 0)
            {
                _writerCalled = false;
                return null;
            }
            if (SafeFile.Read(_path, Parse) is { } stored) TakeOver(stored);
            string[] keys = [.. _changed];
            _changed.Clear();
            using var content = new MemoryStream();
            using (var json = new Utf8JsonWriter(content, new() { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
            {
                json.WriteStartObject();
                foreach (var (key, value) in _values)
                {
                    json.WritePropertyName(key);
                    if (value is string text) json.WriteStringValue(text);
                    else if (value is int whole) json.WriteNumberValue(whole);
                    else json.WriteRawValue(Write((float)value));
                }
                json.WriteEndObject();
            }
            return (keys, content.ToArray());
        }
    }

    /// <summary>Reads what other windows have written since.</summary>
    public void Refresh()
    {
        lock (_values) if (SafeFile.Read(_path, Parse) is { } stored) TakeOver(stored);
    }

    void TakeOver(Dictionary<string, object> stored)
    {
        foreach (var key in _values.Keys) if (!stored.ContainsKey(key) && !_changed.Contains(key)) _values.Remove(key);
        foreach (var (key, value) in stored) if (!_changed.Contains(key)) _values[key] = value;
    }

    // A number keeps its point, which tells it from a whole number.
    static string Write(float value)
    {
        if (!float.IsFinite(value)) return "0.0";
        var text = value.ToString("R", CultureInfo.InvariantCulture);
        return text.AsSpan().ContainsAny(".E") ? text : text + ".0";
    }

    static Dictionary<string, object> Parse(byte[] content)
    {
        using var json = JsonDocument.Parse(content);
        var values = new Dictionary<string, object>();
        foreach (var entry in json.RootElement.EnumerateObject())
            values[entry.Name] = entry.Value.ValueKind switch
            {
                JsonValueKind.String => entry.Value.GetString()!,
                JsonValueKind.Number when !entry.Value.GetRawText().Contains('.') && entry.Value.TryGetInt32(out var whole) => whole,
                JsonValueKind.Number => entry.Value.GetSingle(),
                _ => throw new FormatException($"{entry.Name} is neither number nor text"),
            };
        return values;
    }
}
