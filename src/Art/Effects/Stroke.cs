using SkiaSharp;

namespace Art;

/// <summary>A way through or around an area, from 0 to 1.</summary>
public delegate SKPoint Way(float share, SKRect area);

public static class Ways
{
    /// <summary>Around the edge of the area, with corners rounded by a share of its shorter side (0.5 makes a circle of a square).</summary>
    public static Way Frame(float round) => (share, area) =>
    {
        var radius = round * Math.Min(area.Width, area.Height);
        float across = area.Width - 2 * radius, down = area.Height - 2 * radius, bow = radius * MathF.PI / 2;
        var left = (share - MathF.Floor(share)) * 2 * (across + down + 2 * bow);
        for (var side = 0; ; side++)
        {
            var length = side % 2 == 0 ? across : down;
            if (left <= length || side == 4) return Edge(area, side, left, radius);
            left -= length;
            if (left <= bow) return Corner(area, side, left / bow, radius);
            left -= bow;
        }
    };

    static SKPoint Edge(SKRect r, int side, float along, float radius) => side switch
    {
        0 or 4 => new(r.Left + radius + along, r.Top),
        1 => new(r.Right, r.Top + radius + along),
        2 => new(r.Right - radius - along, r.Bottom),
        _ => new(r.Left, r.Bottom - radius - along),
    };

    static SKPoint Corner(SKRect r, int side, float share, float radius)
    {
        var (sin, cos) = MathF.SinCos((side - 1 + share) * MathF.PI / 2);
        var x = side is 0 or 1 ? r.Right - radius : r.Left + radius;
        var y = side is 1 or 2 ? r.Bottom - radius : r.Top + radius;
        return new(x + cos * radius, y + sin * radius);
    }

    /// <summary>Circles around the middle, flattened and shifted as wished; more than one turn makes a coil that rises.</summary>
    public static Way Coil(float radius, float turns = 1, float flat = 1, float y = 0, float rise = 0, float start = -0.25f) => (share, area) =>
    {
        var unit = Math.Min(area.Width, area.Height);
        var (sin, cos) = MathF.SinCos((start + share * turns) * MathF.Tau);
        return new(area.MidX + cos * unit * radius, area.MidY + y * area.Height + (sin * radius * flat - rise * share) * unit);
    };

    /// <summary>A line that swings up and down like a ribbon in the wind.</summary>
    public static Way Wind(float y, float swing, float waves, float width = 1) => (share, area) => new(
        area.MidX + (share - 0.5f) * area.Width * width,
        area.MidY + y * area.Height + MathF.Sin(share * waves * MathF.Tau) * swing * Math.Min(area.Width, area.Height));
}

/// <summary>A band along a way: a brush that writes, a light that runs around a frame. Motes that are no bands are strung like beads.</summary>
public sealed record Stroke(Mote Band, SKColor Colour, float Width, Way Way) : Part
{
    public int Pieces { get; init; } = 24;
    /// <summary>The share of the span in which the line is written, and the one after which it is wiped from its beginning.</summary>
    public float Written { get; init; } = 0.4f;
    public float Wiped { get; init; } = 0.7f;
    public Curve Fade { get; init; } = Curves.Full;
    /// <summary>The way has two ends: what runs over it comes in at one and goes out at the other.</summary>
    public bool Open { get; init; }
    /// <summary>Laps a second of a light that runs without end, how much of the way it covers, and how many run.</summary>
    public float Laps { get; init; }
    public float Length { get; init; } = 0.3f;
    public int Runners { get; init; } = 1;
    /// <summary>How thick the band is between its end and its head.</summary>
    public Curve Shape { get; init; } = Curves.Full;
    /// <summary>Carries a spark on its head.</summary>
    public bool Headed { get; init; }

    protected override void Draw(in Moment now, float share)
    {
        var strength = Fade(share);
        if (Laps != 0)
            for (var i = 0; i < Runners; i++)
            {
                var head = now.Time * Laps + i / (float)Runners;
                if (Open) head %= 1 + Length;
                DrawRun(now, Open ? Math.Max(0, head - Length) : head - Length, Open ? Math.Min(1, head) : head, strength);
            }
        else
            DrawRun(now, share <= Wiped ? 0 : Curves.Out((share - Wiped) / (1 - Wiped)), Curves.Out(Math.Min(1, share / Written)), strength);
    }

    void DrawRun(in Moment now, float tail, float head, float strength)
    {
        if (head - tail < 0.002f) return;
        var from = Way(tail, now.Area);
        for (var i = 0; i < Pieces; i++)
        {
            var place = (i + 1f) / Pieces;
            var way = tail + (head - tail) * place;
            var to = Way(way, now.Area);
            var width = Width * now.Unit * Shape(place);
            var seen = now.Dye(Colour, strength * (Laps != 0 ? place * place : 1));
            if (Band is not (Mote.Beam or Mote.Brush)) now.Batch.Put(Band, to, width, 0, seen);
            else now.Batch.Band(Band, from, to, width, seen, way - (head - tail) / Pieces, (to - from).Length * Pieces / (head - tail));
            from = to;
        }
        if (!Headed) return;
        now.Batch.Put(Mote.Glow, from, Width * now.Unit * 3.5f, 0, now.Dye(Colour, strength));
        now.Batch.Put(Mote.Glint, from, Width * now.Unit * 3.5f, now.Time, now.Dye(Palette.Light(Colour, 0.75f), strength));
    }
}
