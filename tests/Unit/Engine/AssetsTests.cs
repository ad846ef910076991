using System.Numerics;
using Engine;
using Engine.Assets;
using SkiaSharp;
using Xunit;

public sealed class AssetsTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("assets").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    static byte[] Png(int width, int height, SKColor colour)
    {
        using var bitmap = new SKBitmap(width, height);
        bitmap.Erase(colour);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static readonly AtlasSprite Button = new()
    {
        Name = "button", Source = SKRectI.Create(10, 4, 120, 60), Scale = 2, PageIndex = 1,
        Size = new Vector2(56, 26), Border = new Edges(20, 0, 20, 0), Reach = new Edges(2, 2, 2, 2),
    };

    string WriteAtlas()
    {
        var file = Path.Combine(_folder, "kit.atlas");
        using var stream = File.Create(file);
        var icon = new AtlasSprite { Name = "icon", Source = SKRectI.Create(64, 64), Size = new Vector2(64, 64) };
        Atlas.Write(stream, [Png(64, 64, SKColors.Red), Png(256, 128, SKColors.Blue)], [Button, icon]);
        return file;
    }

    [Fact]
    public void An_atlas_comes_back_as_it_was_written()
    {
        var atlas = Atlas.Open(WriteAtlas());
        var button = atlas.Find("button")!;
        Assert.Equal((Button.Source, Button.Size, Button.Border, Button.Reach, 2f), (button.Source, button.Size, button.Border, button.Reach, button.Scale));
        Assert.Equal(0, atlas.Memory);
        Assert.Equal(SKColors.Blue, button.Image.Pixels().PeekPixels().GetPixelColor(30, 30));
        atlas.Release();
        Assert.Equal(256, button.Image.Pixels().Width);
    }

    [Fact]
    public void Broken_files_give_the_stand_in_and_one_error_line_that_names_them()
    {
        var file = WriteAtlas();
        var bytes = File.ReadAllBytes(file);
        var (cut, noise, page) = (Path.Combine(_folder, "cut.atlas"), Path.Combine(_folder, "noise.atlas"), Path.Combine(_folder, "page.atlas"));
        File.WriteAllBytes(cut, bytes[..60]);
        File.WriteAllBytes(noise, [.. bytes.Select((b, i) => (byte)(i * 31))]);
        Array.Clear(bytes, bytes.Length - 40, 40);
        File.WriteAllBytes(page, bytes);
        var lines = new List<string>();
        void Note(string line, bool error) { if (line.Contains(_folder)) lines.Add(line); }
        Log.Written += Note;
        try
        {
            Assert.Empty(Atlas.Open(cut).Sprites);
            Assert.Empty(Atlas.Open(noise).Sprites);
            Assert.Empty(Atlas.Open(Path.Combine(_folder, "missing.atlas")).Sprites);
            var broken = Atlas.Open(page).Find("button")!;
            Assert.Same(StandIn.Seal, broken.Image.Pixels());
            Assert.True(broken.Image.Broken);
        }
        finally { Log.Written -= Note; }
        Assert.Equal(["cut", "noise", "missing", "page"], lines.Select(Broken));

        string Broken(string line) => Path.GetFileNameWithoutExtension(line.Split(' ').First(word => word.Contains(_folder)).TrimEnd(':'));
    }

    [Fact]
    public void A_bundle_has_the_same_bytes_whatever_the_order_of_its_entries()
    {
        byte[] Pack(params (string Name, byte[] Bytes)[] entries)
        {
            var stream = new MemoryStream();
            Bundle.Write(stream, entries.Select(e => KeyValuePair.Create(e.Name, e.Bytes)));
            return stream.ToArray();
        }
        var (a, b) = (("字.txt", new byte[] { 1, 2, 3 }), (new string('n', 200), new byte[] { 9 }));
        Assert.Equal(Pack(a, b), Pack(b, a));
        var file = Path.Combine(_folder, "x.bundle");
        File.WriteAllBytes(file, Pack(a, b));
        var bundle = Bundle.Open(file);
        Assert.True(bundle.TryFind("字.txt", out var entry));
        Assert.Equal([1, 2, 3], entry.Read());
        Assert.False(bundle.TryFind("other", out _));
    }

    [Fact]
    public void A_border_keeps_its_shape_when_the_sprite_is_stretched()
    {
        float[] u = new float[4], v = new float[4], x = new float[4], y = new float[4];
        // A button twice as high and much wider: its ends grow with its height, only the middle is stretched.
        Button.Slice(SKRect.Create(0, 0, 300, 52), u, v, x, y);
        Assert.Equal([10, 54, 86, 130], u);
        Assert.Equal([-4, 40, 260, 304], x);
        Assert.Equal([-4, -4, 56, 56], y);

        var panel = new AtlasSprite { Name = "panel", Source = SKRectI.Create(60, 60), Size = new Vector2(60, 60), Border = new Edges(20, 20, 20, 20) };
        panel.Slice(SKRect.Create(0, 0, 100, 80), u, v, x, y);
        Assert.Equal([0, 20, 60, 80], y);
        // Less room than the border needs: it shrinks evenly.
        panel.Slice(SKRect.Create(0, 0, 100, 20), u, v, x, y);
        Assert.Equal([0, 10, 10, 20], y);
        Assert.Equal([0, 10, 90, 100], x);
    }
}
