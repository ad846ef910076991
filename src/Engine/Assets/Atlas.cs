using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Engine.Assets;

/// <summary>
/// Many small pictures on few large pages, in one file: "ATLS", the length of the index, the index, the pages as
/// compressed images. The index is read at once, a page when one of its sprites is first drawn or when it is loaded ahead.
/// </summary>
public sealed class Atlas
{
    static ReadOnlySpan<byte> Mark => "ATLS"u8;

    readonly Dictionary<string, AtlasSprite> _sprites = new(StringComparer.Ordinal);
    LazyImage[] _pages = [];

    Atlas(string name) => Name = name;

    public string Name { get; }
    public IReadOnlyCollection<AtlasSprite> Sprites => _sprites.Values;
    public int Pages => _pages.Length;

    /// <summary>The memory that the decoded pages take.</summary>
    public long Memory => _pages.Sum(page => page.Memory);

    public AtlasSprite? Find(string name) => _sprites.GetValueOrDefault(name);

    /// <summary>Opens an atlas. One that is missing or broken writes one error line and has no sprites.</summary>
    public static Atlas Open(string file)
    {
        try
        {
            return Open(Path.GetFileNameWithoutExtension(file), Blob.Whole(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or OverflowException)
        {
            Log.Error($"{file} can't be opened: {e.Message}");
            return new Atlas(Path.GetFileNameWithoutExtension(file));
        }
    }

    /// <summary>Opens an atlas that lies in a bundle.</summary>
    public static Atlas Open(string name, Blob file)
    {
        var atlas = new Atlas(name);
        try
        {
            atlas.ReadIndex(file);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException or UnauthorizedAccessException or OverflowException)
        {
            atlas._sprites.Clear();
            Log.Error($"{file.File} is no sound atlas: {e.Message}");
        }
        return atlas;
    }

    /// <summary>An atlas of one sprite that covers a whole image.</summary>
    public static AtlasSprite Single(string name, SKImage image, float scale = 1)
    {
        var atlas = new Atlas(name) { _pages = [new LazyImage(image, name)] };
        var sprite = new AtlasSprite { Name = name, Scale = scale, Atlas = atlas };
        atlas._sprites.Add(name, sprite);
        return sprite;
    }

    void ReadIndex(Blob file)
    {
        var head = file.Part(0, 8).Read();
        if (!head.AsSpan(0, 4).SequenceEqual(Mark)) throw new InvalidDataException("it has another format");
        var index = file.Part(8, BitConverter.ToInt32(head, 4)).Read();
        using var reader = new BinaryReader(new MemoryStream(index));
        var at = 8L + index.Length;
        _pages = new LazyImage[reader.ReadByte()];
        for (var i = 0; i < _pages.Length; i++)
        {
            var page = file.Part(at, reader.ReadInt32());
            _pages[i] = new LazyImage($"{i} of {file.File}", page.Read) { Shrinks = true };
            at += page.Length;
        }
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var sprite = new AtlasSprite
            {
                Name = reader.ReadString(), PageIndex = reader.ReadByte(),
                Source = SKRectI.Create(reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadUInt16()),
                Scale = reader.ReadSingle(), Size = new Vector2(reader.ReadSingle(), reader.ReadSingle()),
                Border = ReadEdges(reader), Reach = ReadEdges(reader), Atlas = this,
            };
            if (sprite.PageIndex >= _pages.Length || !(sprite.Scale > 0 && sprite.Size.X > 0 && sprite.Size.Y > 0)) throw new InvalidDataException($"sprite {sprite.Name} is damaged");
            _sprites.Add(sprite.Name, sprite);
        }
    }

    static Edges ReadEdges(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    public LazyImage Page(int index) => _pages[index];

    /// <summary>Decodes all pages, side by side, so that the first picture shows them whole.</summary>
    public Task Load() => Task.WhenAll(_pages.Select(page => page.Load()));

    /// <summary>Lets the decoded pages go; they come back when they are drawn again.</summary>
    public void Release()
    {
        foreach (var page in _pages) page.Release();
    }

    /// <summary>Writes an atlas from compressed pages and the sprites on them.</summary>
    public static void Write(Stream target, IReadOnlyList<byte[]> pages, IEnumerable<AtlasSprite> sprites)
    {
        var index = new MemoryStream();
        using var writer = new BinaryWriter(index, Encoding.UTF8);
        writer.Write(checked((byte)pages.Count));
        foreach (var page in pages) writer.Write(page.Length);
        var sorted = sprites.OrderBy(s => s.Name, StringComparer.Ordinal).ToArray();
        writer.Write(sorted.Length);
        foreach (var sprite in sorted)
        {
            writer.Write(sprite.Name);
            writer.Write((byte)sprite.PageIndex);
            foreach (var number in (ReadOnlySpan<int>)[sprite.Source.Left, sprite.Source.Top, sprite.Source.Width, sprite.Source.Height]) writer.Write(checked((ushort)number));
            foreach (var number in (ReadOnlySpan<float>)[sprite.Scale, sprite.Size.X, sprite.Size.Y]) writer.Write(number);
            WriteEdges(writer, sprite.Border);
            WriteEdges(writer, sprite.Reach);
        }
        target.Write(Mark);
        target.Write(BitConverter.GetBytes((int)index.Length));
        index.WriteTo(target);
        foreach (var page in pages) target.Write(page);
    }

    static void WriteEdges(BinaryWriter writer, Edges edges)
    {
        foreach (var number in (ReadOnlySpan<float>)[edges.Left, edges.Top, edges.Right, edges.Bottom]) writer.Write(number);
    }
}
