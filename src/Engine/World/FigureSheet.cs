using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>One posture of a figure, at the size in which it is seen.</summary>
readonly record struct Posture(string Name, string State, int Moment, int Dye, int Pixels, int Width = 0);

/// <summary>
/// Keeps the postures that were drawn, each as one picture. A crowd then costs a picture a head instead of twenty parts; only who does
/// something new is drawn part by part. Where there is no room any more, it takes the place of what nobody has shown for longest.
/// </summary>
sealed class FigureSheet : LazyImage
{
    const int Wide = 4096, High = 2048, Step = 16, Largest = 300 * 300, PartEffort = 150, MostAtOnce = 40, FewAtOnce = 10, LongestWait = 8;

    /// <summary>Pictures for which a posture wasn't shown before another may take its place, and before it belongs to another time.</summary>
    const int Unseen = 30, LongUnseen = 150;

    /// <summary>A room may be so much larger than what takes it over.</summary>
    const float Slack = 1.3f;

    [ThreadStatic] static FigureSheet? s_here;
    public static FigureSheet Here => s_here ??= new();

    record struct Slot(SKRect Cell, Vector2 Foot, int Seen);
    readonly record struct Lesson(Posture Posture, LazyImage Image, BatchPart[] Parts, SKRect Box);

    readonly Dictionary<Posture, Slot> _known = [];
    readonly Dictionary<int, (int X, int Y)> _shelves = []; // by the height of what stands on them
    readonly List<Lesson> _lessons = [];
    SKSurface? _surface;
    Canvas? _canvas;
    int _used, _picture, _full;
    bool _studying;
    int _waited;
    Task? _touched;

    FigureSheet() : base(Wide, High) { }

    /// <summary>Draws a posture with its foot at a place, if it is known. The scale leads from the units of the canvas to pixels.</summary>
    public bool Draw(Canvas canvas, in Posture posture, Vector2 foot, float scale, bool mirrored, SKColor tint)
    {
        ref var slot = ref CollectionsMarshal.GetValueRefOrNullRef(_known, posture);
        if (Unsafe.IsNullRef(ref slot)) return false;
        slot.Seen = _picture;
        // On whole pixels the picture stays as sharp as it was drawn.
        var at = new Vector2(MathF.Round(foot.X * scale), MathF.Round(foot.Y * scale)) / scale;
        var place = Matrix3x2.CreateTranslation(-slot.Foot) * Matrix3x2.CreateScale((mirrored ? -1 : 1) / scale, 1 / scale) * Matrix3x2.CreateTranslation(at);
        var part = new BatchPart(slot.Cell, place, tint);
        canvas.DrawBatch(this, new(in part));
        return true;
    }

    /// <summary>Takes in a posture for the pictures to come; its parts lie around the foot, in pixels.</summary>
    public void Learn(in Posture posture, LazyImage image, ReadOnlySpan<BatchPart> parts)
    {
        if (_lessons.Count >= MostAtOnce || _picture < _full || parts.IsEmpty) return;
        foreach (var lesson in _lessons) if (lesson.Posture == posture) return;
        if (Box(parts) is { } box) _lessons.Add(new(posture, image, parts.ToArray(), box));
    }

    /// <summary>What the parts cover; nothing where a picture would cost more than they do, as with sparks that fly far.</summary>
    static SKRect? Box(ReadOnlySpan<BatchPart> parts)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var effort = 0f;
        foreach (ref readonly var part in parts)
        {
            effort += PartEffort + part.Source.Width * part.Source.Height * MathF.Abs(part.Place.GetDeterminant());
            var (right, bottom) = (part.Source.Width, part.Source.Height);
            foreach (var at in (ReadOnlySpan<Vector2>)[new(0, 0), new(right, 0), new(0, bottom), new(right, bottom)])
            {
                var corner = Vector2.Transform(at, part.Place);
                (low, high) = (Vector2.Min(low, corner), Vector2.Max(high, corner));
            }
        }
        return (high.X - low.X) * (high.Y - low.Y) > MathF.Min(effort, Largest) ? null : new(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>Paints what was learned since the last picture; once for all who are going to be drawn.</summary>
    public void Study(Canvas canvas)
    {
        _picture++;
        // Its memory is fetched at once, behind the first pages, and not in the midst of the first fight.
        if (_surface != null && (_lessons.Count == 0 || _lessons.Count < FewAtOnce && ++_waited < LongestWait)) return;
        (_studying, _waited) = (true, 0);
        For(canvas.Device, false);
        _studying = false;
    }

    /// <summary>Its pictures lie on whole pixels.</summary>
    private protected override SKFilterMode Filter => SKFilterMode.Nearest;

    private protected override SKImage? Current(GraphicsDevice device)
    {
        if (_canvas != null && _canvas.Device != device) Release();
        if (!_studying) return Shown;
        if (_surface == null)
        {
            // Without a card the driver clears memory that may never have been touched, for which a virtual machine takes ten times as long.
            _touched ??= device is { Software: true, Context: not null } ? Task.Run(TouchMemory) : Task.CompletedTask;
            if (!_touched.IsCompleted) return Shown;
            _surface = device.CreateSurface(Wide, High);
            _canvas = new Canvas(_surface, device);
            return Shown; // the memory for it is work enough for one picture
        }
        Replace(null); // else the surface would keep a copy of the old picture
        _canvas!.Continue(Matrix3x2.Identity, new(0, 0, Wide, High));
        foreach (var lesson in _lessons) Paint(lesson);
        _lessons.Clear();
        _canvas!.End();
        Replace(_surface.Snapshot());
        return Shown;
    }

    /// <summary>The system gives out next what was given back last.</summary>
    static unsafe void TouchMemory()
    {
        const int size = Wide * High * 4;
        var memory = NativeMemory.Alloc(size);
        NativeMemory.Clear(memory, size);
        NativeMemory.Free(memory);
    }

    /// <summary>Adds one picture. The parts never reach beyond their room, so that all lessons can go to the card together.</summary>
    void Paint(in Lesson lesson)
    {
        if (_canvas!.Find(lesson.Image) == null) return;
        var foot = new Vector2(MathF.Ceiling(-lesson.Box.Left), MathF.Ceiling(-lesson.Box.Top));
        var (width, height) = ((int)MathF.Ceiling(lesson.Box.Right + foot.X), (int)MathF.Ceiling(lesson.Box.Bottom + foot.Y));
        if ((Room(width, height) ?? TakeOver(width, height)) is not { } cell) return;
        _canvas.PushMatrix(Matrix3x2.CreateTranslation(foot + new Vector2(cell.Left, cell.Top)));
        _canvas.DrawBatch(lesson.Image, lesson.Parts);
        _canvas.Pop();
        _known[lesson.Posture] = new(cell, foot, _picture);
    }

    SKRect? Room(int width, int height)
    {
        height = (height + Step - 1) / Step * Step;
        if (!_shelves.TryGetValue(height, out var shelf) || shelf.X + width > Wide)
        {
            if (_used + height > High) return null;
            shelf = (0, _used);
            _used += height;
        }
        _shelves[height] = (shelf.X + width, shelf.Y);
        return SKRect.Create(shelf.X, shelf.Y, width, height);
    }

    static readonly SKPaint s_wipe = new() { BlendMode = SKBlendMode.Clear };

    /// <summary>The room of what was shown longest ago, among all that fit.</summary>
    SKRect? TakeOver(int width, int height)
    {
        var (longest, current, found) = (_picture - Unseen, 0, default(KeyValuePair<Posture, Slot>));
        foreach (var known in _known)
        {
            var (cell, _, seen) = known.Value;
            if (seen > _picture - LongUnseen) current++;
            if (seen >= longest || cell.Width < width || cell.Height < height || cell.Width * cell.Height > width * height * Slack) continue;
            (longest, found) = (seen, known);
        }
        if (_known.Remove(found.Key))
        {
            _canvas!.Skia.DrawRect(found.Value.Cell, s_wipe);
            return found.Value.Cell;
        }
        if (current < _known.Count / 2) // full of sizes and states of long ago
        {
            Forget();
            return Room(width, height);
        }
        _full = _picture + Unseen; // the parts have to do for a while
        return null;
    }

    void Forget()
    {
        _used = 0;
        _known.Clear();
        _shelves.Clear();
        _canvas?.Skia.Clear(SKColors.Transparent);
    }

    public override void Release()
    {
        base.Release();
        _surface?.Dispose();
        (_surface, _canvas, _touched) = (null, null, null);
        Forget();
        _lessons.Clear();
    }
}
