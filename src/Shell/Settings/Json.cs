using System.Text.Json;

/// <summary>Reads flat records: every field that the object names and that has a text, a number or a truth value.</summary>
public static class Json
{
    static readonly JsonDocumentOptions s_options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <exception cref="JsonException">It is no object, or a value does not fit its field.</exception>
    public static T Read<T>(string text) where T : new()
    {
        using var document = JsonDocument.Parse(text, s_options);
        if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException("not an object");
        object record = new T();
        foreach (var field in typeof(T).GetFields())
        {
            if (!document.RootElement.TryGetProperty(field.Name, out var value) || value.ValueKind == JsonValueKind.Null) continue;
            try { field.SetValue(record, Convert.ChangeType(value.ToString(), field.FieldType, System.Globalization.CultureInfo.InvariantCulture)); }
            catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
            {
                throw new JsonException($"{field.Name}: {e.Message}");
            }
        }
        return (T)record;
    }
}
