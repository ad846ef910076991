using System.Collections.Concurrent;
using System.Globalization;
using Art;
using Engine;
using SkiaSharp;

namespace Pack;

/// <summary>A painted picture without its empty margins, and how far it reaches beyond its size.</summary>
sealed record Painted(Picture Picture, SKImage Image, Edges Reach);

/// <summary>Paints pictures and keeps them, so that each is painted once.</summary>
sealed class PictureBuild(Cache cache)
{
    const string Version = "1";
    const int Faint = 3;

    /// <summary>Rows that their painter could not paint; a carved seal stands in for them.</summary>
    public ConcurrentBag<string> Faults { get; } = [];

    readonly string _fonts = $"{Ink.Title.FamilyName} {Ink.Text.FamilyName}";
    readonly Dictionary<string, string> _code = [];

    /// <summary>A key for all that decides what a picture looks like.</summary>
    public string Key(Picture picture)
    {
        var rooms = Painters.Rooms(picture.Painter);
        string code;
        lock (_code)
            if (!_code.TryGetValue(rooms, out code!))
                _code[rooms] = code = House.Hash([.. rooms.Split(' ').Select(room => $"src/Art/{room}")]);
        return Cache.Key(Version, code, _fonts, picture.Painter, picture.Words, Text(picture.Width), Text(picture.Height), Text(picture.Scale));
    }

    static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);

    public Painted Paint(Picture picture)
    {
        try { return Get(picture); }
        catch (Exception e) when (e is ArgumentException or IndexOutOfRangeException or KeyNotFoundException)
        {
            Faults.Add($"{picture.Name}: {picture.Painter} can't paint \"{picture.Words}\": {e.Message}");
            return Get(picture with { Painter = "icon", Words = "?" });
        }
    }

    Painted Get(Picture picture)
    {
        var key = Key(picture);
        var bytes = cache.Get(key, () =>
        {
            var (image, reach) = PaintNow(picture);
            using var png = image.PeekPixels().Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1))!;
            image.Dispose();
            float[] edges = [reach.Left, reach.Top, reach.Right, reach.Bottom];
            return [.. edges.SelectMany(static edge => BitConverter.GetBytes(edge)), .. png.Span];
        });
        float Number(int at) => BitConverter.ToSingle(bytes, at * 4);
        using var bitmap = SKBitmap.Decode(bytes.AsSpan(16));
        bitmap.SetImmutable();
        return new Painted(picture, SKImage.FromBitmap(bitmap), new Edges(Number(0), Number(1), Number(2), Number(3)));
    }

    /// <summary>A single picture that fills its size and nothing more.</summary>
    public byte[] PaintWhole(Picture picture)
    {
        using var surface = Surface(picture.Width * picture.Scale, picture.Height * picture.Scale);
        surface.Canvas.Scale(picture.Scale);
        picture.Work.Paint(surface.Canvas, SKRect.Create(picture.Width, picture.Height), new Words(picture.Words));
        using var image = surface.Snapshot();
        return Compression.Smallest(image);
    }

    static SKSurface Surface(float width, float height) =>
        SKSurface.Create(new SKImageInfo((int)width, (int)height, SKColorType.Rgba8888, SKAlphaType.Premul));

    static (SKImage, Edges) PaintNow(Picture picture)
    {
        var scale = picture.Scale;
        var margin = MathF.Ceiling(Math.Clamp(Math.Max(picture.Width, picture.Height) * 0.35f, 12, 64));
        using var surface = Surface(MathF.Ceiling((picture.Width + margin * 2) * scale), MathF.Ceiling((picture.Height + margin * 2) * scale));
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(margin, margin);
        picture.Work.Paint(surface.Canvas, SKRect.Create(picture.Width, picture.Height), new Words(picture.Words));
        using var whole = surface.Snapshot();
        var seen = Seen(whole);
        if (seen.IsEmpty) seen = SKRectI.Create((int)(margin * scale), (int)(margin * scale), 1, 1);
        var reach = new Edges(
            margin - seen.Left / scale, margin - seen.Top / scale, seen.Right / scale - margin - picture.Width, seen.Bottom / scale - margin - picture.Height);
        var pixels = whole.PeekPixels().ExtractSubset(seen);
        return (SKImage.FromPixelCopy(pixels), reach);
    }

    /// <summary>The part of a picture that isn't empty.</summary>
    static SKRectI Seen(SKImage image)
    {
        using var pixels = image.PeekPixels();
        var span = pixels.GetPixelSpan<uint>();
        var (width, height) = (image.Width, image.Height);
        var (left, top, right, bottom) = (width, height, 0, 0);
        for (var y = 0; y < height; y++)
        {
            var row = span.Slice(y * width, width);
            var first = row.IndexOfAnyInRange((uint)Faint << 24, uint.MaxValue);
            if (first < 0) continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyInRange((uint)Faint << 24, uint.MaxValue) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        return right == 0 ? SKRectI.Empty : new SKRectI(left, top, right, bottom);
    }
}
