using SkiaSharp;

namespace Art;

/// <summary>A piece of the sheet of motes, and how it is turned, scaled, placed and dyed.</summary>
public readonly record struct PlacedMote(SKRect Area, SKRotationScaleMatrix Turn, SKColor Colour);

/// <summary>Collects motes and draws them in as few steps as possible. Allocates nothing once its arrays exist.</summary>
public sealed class MoteBatch
{
    const int Smallest = 16;
    const int Largest = 1024;
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>The canvas takes whole arrays only, so there is one set for each power of two.</summary>
    sealed class Load(int size)
    {
        public readonly SKRect[] Areas = new SKRect[size];
        public readonly SKRotationScaleMatrix[] Turns = new SKRotationScaleMatrix[size];
        public readonly SKColor[] Colours = new SKColor[size];
    }

    readonly Load all = new(Largest);
    readonly Load?[] loads = new Load?[11];
    readonly SKPaint paint = new();
    SKCanvas canvas = null!;
    SKImage? sheet;
    int count;

    /// <param name="motes">The sheet as the target's graphics card has it, if it does.</param>
    public void Begin(SKCanvas target, SKImage? motes) => (canvas, sheet) = (target, motes);

    /// <summary>Takes the motes that weren't drawn yet to somebody who draws them by other means.</summary>
    public void Take(List<PlacedMote> motes)
    {
        for (var i = 0; i < count; i++) motes.Add(new(all.Areas[i], all.Turns[i], all.Colours[i]));
        count = 0;
    }

    /// <summary>Whether the next motes add their light to what is under them instead of covering it.</summary>
    public bool Lit { get; set; }

    /// <summary>One mote: its longer side is "size", it is turned clockwise by "turn" radians, and a share of it is seen from the left.</summary>
    public void Put(Mote mote, SKPoint at, float size, float turn, SKColor colour, float seen = 1)
    {
        if (size <= 0.2f || colour.Alpha == 0 || seen <= 0) return;
        var (area, pivot, ink) = Motes.Of(mote);
        var scale = size / Math.Max(area.Width, area.Height);
        ink.Right = Math.Min(ink.Right, area.Left + area.Width * seen);
        if (ink.Width > 0) Add(ink, pivot + area.Location - ink.Location, at, scale, turn, colour);
    }

    /// <summary>A piece of a band between two points. "way" is the share of the whole line that lies before it, "whole" the length of that line:
    /// the picture's first quarter runs on from the beginning and the rest up to the end, however long the line is.</summary>
    public void Band(Mote band, SKPoint from, SKPoint to, float width, SKColor colour, float way = 0, float whole = 0)
    {
        var along = to - from;
        var length = along.Length;
        if (width <= 0.2f || length <= 0.01f || colour.Alpha == 0) return;
        var area = Motes.Of(band).Area;
        var scale = width / area.Height;
        if (length > area.Width * scale)
        {
            var half = new SKPoint((from.X + to.X) / 2, (from.Y + to.Y) / 2);
            Band(band, from, half, width, colour, way, whole);
            Band(band, half, to, width, colour, way, whole);
            return;
        }
        var cut = Math.Min(length / scale, area.Width);
        var used = whole / scale;
        var left = used > area.Width ? way * (area.Width - cut) : way < 0.25f ? way * used : area.Width - (1 - way) * used;
        left = area.Left + Math.Clamp(left, 0, area.Width - cut);
        Add(new SKRect(left, area.Top, left + cut, area.Bottom), new SKPoint(0, area.Height / 2), from, scale, MathF.Atan2(along.Y, along.X), colour);
    }

    /// <summary>One of several pictures that lie side by side in a mote; "at" is its upper left corner, "width" its width.</summary>
    public void Slice(Mote mote, int picture, int pictures, SKPoint at, float width, SKColor colour)
    {
        var area = Motes.Of(mote).Area;
        var step = area.Width / pictures;
        Add(SKRect.Create(area.Left + step * picture, area.Top, step, area.Height), default, at, width / step, 0, colour);
    }

    void Add(SKRect area, SKPoint pivot, SKPoint at, float scale, float turn, SKColor colour)
    {
        if (count == Largest) Flush();
        var (sin, cos) = MathF.SinCos(turn);
        var (s, c) = (sin * scale, cos * scale);
        if (Lit) area.Offset(0, Motes.Lit);
        all.Areas[count] = area;
        all.Turns[count] = new SKRotationScaleMatrix(c, s, at.X - c * pivot.X + s * pivot.Y, at.Y - s * pivot.X - c * pivot.Y);
        all.Colours[count++] = colour;
    }

    public void Flush()
    {
        if (count == 0) return;
        var (load, size) = Fitting(count);
        if (load != all)
        {
            Array.Copy(all.Areas, load.Areas, count);
            Array.Copy(all.Turns, load.Turns, count);
            Array.Copy(all.Colours, load.Colours, count);
        }
        Array.Clear(load.Turns, count, size - count);
        canvas.DrawAtlas(sheet ?? Motes.Sheet, load.Areas, load.Turns, load.Colours, SKBlendMode.Modulate, Smooth, paint);
        count = 0;
    }

    (Load, int) Fitting(int wanted)
    {
        var (size, step) = (Smallest, 0);
        while (size < wanted) (size, step) = (size * 2, step + 1);
        return size == Largest ? (all, size) : (loads[step] ??= new Load(size), size);
    }
}
