using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Microsoft.Data.Sqlite;

namespace Realm;

/// <summary>
/// The realm's memory: small typed documents by owner (a role, an account, or the realm itself as owner 0) in one SQLite file.
/// A save writes everything that changed in one transaction, so a killed realm wakes up in a state that once was.
/// </summary>
public sealed class Store : IDisposable
{
    internal static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { Records.KeepMembersOnly } },
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    sealed class Document(object value, byte[] saved)
    {
        public readonly object Value = value;
        public byte[] Saved = saved;
        public bool Touched;
    }

    readonly SqliteConnection _db;
    readonly Dictionary<(long Owner, Type Type), Document> _open = [];
    readonly HashSet<long> _deleted = [];

    /// <summary>What the work under way may have changed, as it was before; null between works.</summary>
    Dictionary<(long Owner, Type Type), byte[]>? _before;
    readonly List<long> _deletedNow = [];

    public Store(string file)
    {
        _db = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        _db.Open();
        Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
        Run("CREATE TABLE IF NOT EXISTS documents (owner INTEGER, name TEXT, json TEXT NOT NULL, PRIMARY KEY (owner, name)) WITHOUT ROWID");
    }

    static string NameOf(Type type) => type.FullName!.Replace("Realm.", "").Replace('+', '.');

    /// <summary>An owner's document, made with its defaults when there is none. Ask again each time instead of keeping it.</summary>
    public T Get<T>(long owner) where T : class, new()
    {
        if (!_open.TryGetValue((owner, typeof(T)), out var document))
        {
            using var select = Command("SELECT json FROM documents WHERE owner = $owner AND name = $name", owner, NameOf(typeof(T)));
            var json = _deleted.Contains(owner) ? null : select.ExecuteScalar() as string;
            document = Open<T>(owner, json);
        }
        Remember((owner, typeof(T)), document);
        document.Touched = true;
        return (T)document.Value;
    }

    /// <summary>Does something as a whole or not at all: when it throws, every document is as it was before.</summary>
    public void Do(Action work)
    {
        _before = [];
        _deletedNow.Clear();
        try { work(); }
        catch
        {
            foreach (var owner in _deletedNow) _deleted.Remove(owner);
            foreach (var (key, json) in _before)
                if (json.Length == 0) _open.Remove(key);
                else _open[key] = new Document(JsonSerializer.Deserialize(json, key.Type, Json)!, _open.GetValueOrDefault(key)?.Saved ?? []) { Touched = true };
            throw;
        }
        finally { _before = null; }
    }

    void Remember((long Owner, Type Type) key, Document document)
    {
        if (_before == null || _before.ContainsKey(key)) return;
        _before[key] = document.Touched ? JsonSerializer.SerializeToUtf8Bytes(document.Value, key.Type, Json) : document.Saved;
    }

    Document Open<T>(long owner, string? json) where T : class, new()
    {
        var document = json == null
            ? new Document(new T(), [])
            : new Document(JsonSerializer.Deserialize<T>(json, Json)!, System.Text.Encoding.UTF8.GetBytes(json));
        _open[(owner, typeof(T))] = document;
        return document;
    }

    /// <summary>Every owner that has such a document.</summary>
    public List<(long Owner, T Value)> All<T>() where T : class, new()
    {
        using var select = Command("SELECT owner, json FROM documents WHERE name = $name", 0, NameOf(typeof(T)));
        using (var rows = select.ExecuteReader())
            while (rows.Read())
            {
                var owner = rows.GetInt64(0);
                if (!_deleted.Contains(owner) && !_open.ContainsKey((owner, typeof(T)))) Open<T>(owner, rows.GetString(1));
            }
        return [.. _open.Where(d => d.Key.Type == typeof(T)).OrderBy(d => d.Key.Owner).Select(d => (d.Key.Owner, (T)d.Value.Value))];
    }

    public void Delete(long owner)
    {
        foreach (var (key, document) in _open.Where(d => d.Key.Owner == owner).ToList())
        {
            Remember(key, document);
            _open.Remove(key);
        }
        if (_deleted.Add(owner)) _deletedNow.Add(owner);
    }

    /// <summary>Writes what changed since the last save. The realm's own documents are always looked at, others when they were asked for.</summary>
    public void Save()
    {
        var changed = new List<(long Owner, string Name, Document Document, byte[] Json)>();
        foreach (var ((owner, type), document) in _open)
        {
            if (!document.Touched && owner != 0) continue;
            document.Touched = false;
            var json = JsonSerializer.SerializeToUtf8Bytes(document.Value, type, Json);
            if (!json.AsSpan().SequenceEqual(document.Saved)) changed.Add((owner, NameOf(type), document, json));
        }
        if (changed.Count + _deleted.Count == 0) return;
        using var transaction = _db.BeginTransaction();
        foreach (var owner in _deleted) Run("DELETE FROM documents WHERE owner = $owner", owner);
        foreach (var (owner, name, document, json) in changed)
        {
            Run("INSERT INTO documents VALUES ($owner, $name, $json) ON CONFLICT DO UPDATE SET json = $json",
                owner, name, System.Text.Encoding.UTF8.GetString(json));
            document.Saved = json;
        }
        transaction.Commit();
        _deleted.Clear();
    }

    SqliteCommand Command(string sql, long owner = 0, string name = "", string json = "")
    {
        var command = _db.CreateCommand();
        command.CommandText = sql;
        command.Parameters.AddWithValue("$owner", owner);
        command.Parameters.AddWithValue("$name", name);
        command.Parameters.AddWithValue("$json", json);
        return command;
    }

    void Run(string sql, long owner = 0, string name = "", string json = "")
    {
        using var command = Command(sql, owner, name, json);
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        Save();
        _db.Dispose();
    }
}
