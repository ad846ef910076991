using System.Text;

namespace Engine.Assets;

/// <summary>
/// An archive of named entries: "BNDL", the length of the table, the table (name, offset, length), the entries.
/// Entries are sorted by name and carry no time, so the same contents always give the same bytes.
/// </summary>
public sealed class Bundle
{
    static ReadOnlySpan<byte> Mark => "BNDL"u8;

    readonly Dictionary<string, Blob> _entries = new(StringComparer.Ordinal);

    Bundle(string file) => File = file;

    public string File { get; }
    public IReadOnlyCollection<string> Names => _entries.Keys;

    public bool TryFind(string name, out Blob entry) => _entries.TryGetValue(name, out entry);

    /// <summary>Opens an archive. One that is missing or broken writes one error line and is empty.</summary>
    public static Bundle Open(string file)
    {
        var bundle = new Bundle(file);
        try
        {
            var whole = Blob.Whole(file);
            var head = whole.Part(0, 8).Read();
            if (!head.AsSpan(0, 4).SequenceEqual(Mark)) throw new InvalidDataException("not an archive");
            var table = whole.Part(8, BitConverter.ToInt32(head, 4)).Read();
            using var reader = new BinaryReader(new MemoryStream(table));
            for (var left = reader.ReadInt32(); left > 0; left--)
                bundle._entries.Add(reader.ReadString(), whole.Part(reader.ReadInt64(), reader.ReadInt32()));
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException or UnauthorizedAccessException or OverflowException)
        {
            bundle._entries.Clear();
            Log.Error($"{file} can't be opened: {e.Message}");
        }
        return bundle;
    }

    public static void Write(Stream target, IEnumerable<KeyValuePair<string, byte[]>> entries)
    {
        var sorted = entries.OrderBy(e => e.Key, StringComparer.Ordinal).ToArray();
        var size = 4 + sorted.Sum(e => Measure(e.Key) + 12);
        using var writer = new BinaryWriter(target, Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write(size);
        writer.Write(sorted.Length);
        var offset = 8L + size;
        foreach (var (name, bytes) in sorted)
        {
            writer.Write(name);
            writer.Write(offset);
            writer.Write(bytes.Length);
            offset += bytes.Length;
        }
        foreach (var (_, bytes) in sorted) writer.Write(bytes);
    }

    /// <summary>The length of a text as a writer stores it: its bytes behind their count in groups of seven bits.</summary>
    static int Measure(string text)
    {
        var bytes = Encoding.UTF8.GetByteCount(text);
        return bytes + (bytes < 0x80 ? 1 : bytes < 0x4000 ? 2 : 3);
    }
}
