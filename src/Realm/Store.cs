using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Engine;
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

    /// <summary>The file itself and the log of what isn't in it yet.</summary>
    static readonly string[] s_parts = ["", "-wal"];

    sealed class Document(object value, byte[] saved)
    {
        public readonly object Value = value;
        public byte[] Saved = saved;
        public bool Touched;
    }

    readonly string _file;
    readonly SqliteConnection _db;
    readonly SqliteCommand _select; // kept, as preparing it takes longer than the rest
    readonly Dictionary<(long Owner, Type Type), Document> _open = [];
    readonly HashSet<long> _deleted = [];

    /// <summary>What the work under way may have changed, as it was before; null between works.</summary>
    Dictionary<(long Owner, Type Type), byte[]>? _before;
    readonly List<long> _deletedNow = [];

    /// <summary>The file was damaged, and some of what came last may be missing.</summary>
    public bool WasDamaged { get; }

    /// <summary>
    /// Opens the memory. A damaged one is set aside: what can still be read of it takes its place, and all else is as it was at the last start.
    /// </summary>
    public Store(string file)
    {
        _file = file;
        var (saved, copy) = (file + ".saved", file + ".copy");
        if (!File.Exists(file) && File.Exists(saved))
        {
            Replace(file, saved, "its rescue was interrupted");
            WasDamaged = true;
        }
        var isNew = !File.Exists(file);
        try { _db = Open(file); }
        catch (SqliteException e) when (IsDamage(e))
        {
            Rescue(file, copy, saved);
            Replace(file, saved, e.Message);
            _db = Open(file);
            WasDamaged = true;
        }
        _select = Command("SELECT json FROM documents WHERE owner = $owner AND name = $name");
        if (!isNew) Copy(copy);
    }

    void Copy(string copy)
    {
        var fresh = copy + ".new";
        try
        {
            Clear(fresh);
            using var vacuum = _db.CreateCommand();
            vacuum.CommandText = "VACUUM INTO $file";
            vacuum.Parameters.AddWithValue("$file", fresh);
            vacuum.ExecuteNonQuery();
            SafeFile.Patiently(() => File.Move(fresh, copy, overwrite: true));
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"realm: its memory can't be copied: {e.Message}"); // the last copy stays
            try { Clear(fresh); }
            catch (Exception held) when (held is IOException or UnauthorizedAccessException) { } // the next start does
        }
    }

    /// <summary>Takes away what an interrupted start has left.</summary>
    static void Clear(string file)
    {
        foreach (var part in (string[])[.. s_parts, "-journal", "-shm"]) SafeFile.Patiently(() => File.Delete(file + part));
    }

    static bool IsDamage(SqliteException e) => e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB;

    /// <summary>Writes all that can be read into a file of its own: until that is whole, the damaged one stays where it is.</summary>
    static void Rescue(string file, string copy, string saved)
    {
        Clear(saved);
        var documents = Salvage(file);
        var read = documents.Count;
        if (File.Exists(copy)) foreach (var (key, json) in Salvage(copy)) documents.TryAdd(key, json);
        using var db = Open(saved);
        using var transaction = db.BeginTransaction();
        foreach (var ((owner, name), json) in documents)
        {
            using var insert = Command(db, "INSERT INTO documents VALUES ($owner, $name, $json)", owner, name, json);
            insert.ExecuteNonQuery();
        }
        transaction.Commit();
        Log.Error($"realm: {read} documents were saved from the damaged memory, {documents.Count - read} are older");
    }

    /// <summary>The log follows its file, which without it could look sound and be older.</summary>
    static void Replace(string file, string saved, string reason)
    {
        foreach (var part in s_parts) if (File.Exists(file + part)) SafeFile.SetAside(file + part, reason);
        SafeFile.Patiently(() => File.Move(saved, file));
    }

    /// <summary>Reads from both ends towards each damage, and on from the next owner behind it, each document by itself.</summary>
    static Dictionary<(long Owner, string Name), string> Salvage(string file)
    {
        const int near = 100; // roles have numbers in a row, accounts any
        var saved = new Dictionary<(long, string), string>();
        using var db = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        foreach (var (from, order, sign) in ((string, string, int)[])[(">=", "ASC", 1), ("<=", "DESC", -1)])
        {
            var missed = 0;
            Int128 next = sign > 0 ? 0 : long.MaxValue, step = 1;
            while (next >= 0 && next <= long.MaxValue)
                try
                {
                    db.Open();
                    using var list = db.CreateCommand();
                    // The first line lets a file that was cut off be read as far as it goes.
                    list.CommandText = $"""
                        PRAGMA writable_schema = ON;
                        SELECT owner, name FROM documents WHERE owner {from} $next ORDER BY owner {order}, name {order}
                        """;
                    list.Parameters.AddWithValue("$next", (long)next);
                    using var keys = list.ExecuteReader();
                    while (keys.Read())
                    {
                        var (owner, name) = (keys.GetInt64(0), keys.GetString(1));
                        (next, step, missed) = (owner, 1, 0);
                        if (!saved.ContainsKey((owner, name)) && ReadAlone(db, owner, name) is { } json) saved[(owner, name)] = json;
                    }
                    break;
                }
                catch (Exception e) when (e is SqliteException or InvalidOperationException)
                {
                    next += sign * step;
                    if (++missed > near) step *= 2;
                }
        }
        return saved;
    }

    static string? ReadAlone(SqliteConnection db, long owner, string name)
    {
        using var select = db.CreateCommand();
        select.CommandText = "SELECT json FROM documents WHERE owner = $owner AND name = $name";
        select.Parameters.AddWithValue("$owner", owner);
        select.Parameters.AddWithValue("$name", name);
        try { return select.ExecuteScalar() as string; }
        catch (SqliteException e) when (IsDamage(e)) { return null; }
    }

    static SqliteConnection Open(string file)
    {
        var db = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            db.Open();
            using var prepare = db.CreateCommand();
            prepare.CommandText = """
                PRAGMA journal_mode = WAL;
                PRAGMA synchronous = NORMAL;
                CREATE TABLE IF NOT EXISTS documents (owner INTEGER, name TEXT, json TEXT NOT NULL, PRIMARY KEY (owner, name)) WITHOUT ROWID;
                """;
            prepare.ExecuteNonQuery();
            prepare.CommandText = "PRAGMA integrity_check(1)";
            if (prepare.ExecuteScalar() is not "ok") throw new SqliteException("its pages don't fit together", SQLitePCL.raw.SQLITE_CORRUPT);
            return db;
        }
        catch
        {
            db.Dispose();
            throw;
        }
    }

    static string NameOf(Type type) => type.FullName!.Replace("Realm.", "").Replace('+', '.');

    /// <summary>An owner's document, made with its defaults when there is none. Ask again each time instead of keeping it.</summary>
    public T Get<T>(long owner) where T : class, new()
    {
        if (!_open.TryGetValue((owner, typeof(T)), out var document))
        {
            Fill(_select, owner, NameOf(typeof(T)));
            var json = _deleted.Contains(owner) ? null : _select.ExecuteScalar() as string;
            _open[(owner, typeof(T))] = document = Read<T>(owner, json) ?? new Document(new T(), []);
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

    /// <summary>A document that no longer fits its class stays in the file under another name.</summary>
    Document? Read<T>(long owner, string? json) where T : class
    {
        if (json == null) return null;
        try { return new Document(JsonSerializer.Deserialize<T>(json, Json)!, System.Text.Encoding.UTF8.GetBytes(json)); }
        catch (JsonException e)
        {
            Log.Error($"realm: {NameOf(typeof(T))} of {owner} can't be read and begins anew: {e.Message}");
            Run("UPDATE OR REPLACE documents SET name = name || '.broken' WHERE owner = $owner AND name = $name", owner, NameOf(typeof(T)));
            return null;
        }
    }

    /// <summary>Every owner that has such a document.</summary>
    public List<(long Owner, T Value)> All<T>() where T : class, new()
    {
        var saved = new List<(long Owner, string Json)>();
        using (var select = Command("SELECT owner, json FROM documents WHERE name = $name", 0, NameOf(typeof(T))))
        using (var rows = select.ExecuteReader())
            while (rows.Read()) saved.Add((rows.GetInt64(0), rows.GetString(1)));
        foreach (var (owner, json) in saved)
        {
            if (_deleted.Contains(owner) || _open.ContainsKey((owner, typeof(T)))) continue;
            if (Read<T>(owner, json) is { } document) _open[(owner, typeof(T))] = document;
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
        try
        {
            using var transaction = _db.BeginTransaction();
            foreach (var owner in _deleted) Run("DELETE FROM documents WHERE owner = $owner", owner);
            using var write = Command("INSERT INTO documents VALUES ($owner, $name, $json) ON CONFLICT DO UPDATE SET json = $json");
            foreach (var (owner, name, _, json) in changed)
            {
                Fill(write, owner, name, System.Text.Encoding.UTF8.GetString(json));
                write.ExecuteNonQuery();
            }
            transaction.Commit();
        }
        catch
        {
            foreach (var change in changed) change.Document.Touched = true; // the next save tries again
            throw;
        }
        foreach (var change in changed) change.Document.Saved = change.Json;
        _deleted.Clear();
    }

    /// <summary>
    /// Brings what was saved through a loss of power, too. That takes as long as the disk does, so it belongs on another thread. True when it is there.
    /// </summary>
    public bool Flush()
    {
        try
        {
            using var log = File.OpenHandle(_file + s_parts[1], FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(log);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info($"realm: its memory waits for the disk: {e.Message}");
            return false;
        }
    }

    SqliteCommand Command(string sql, long owner = 0, string name = "", string json = "") => Command(_db, sql, owner, name, json);

    static SqliteCommand Command(SqliteConnection db, string sql, long owner, string name, string json)
    {
        var command = db.CreateCommand();
        command.CommandText = sql;
        foreach (var parameter in (string[])["$owner", "$name", "$json"]) command.Parameters.Add(new() { ParameterName = parameter });
        Fill(command, owner, name, json);
        return command;
    }

    static void Fill(SqliteCommand command, long owner, string name, string json = "") =>
        (command.Parameters[0].Value, command.Parameters[1].Value, command.Parameters[2].Value) = (owner, name, json);

    void Run(string sql, long owner = 0, string name = "", string json = "")
    {
        using var command = Command(sql, owner, name, json);
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        try { Save(); }
        finally
        {
            _select.Dispose();
            _db.Dispose();
        }
    }
}
