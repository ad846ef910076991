using SkiaSharp;

namespace Art;

/// <summary>Where the motes of a swarm begin.</summary>
public enum Source { Middle, Rim, Inside, Foot, Top, Ground }

/// <summary>Many motes that fly, fall, rise or gather.</summary>
public sealed record Swarm(int Count, SKColor Colour, params Mote[] Motes) : Part
{
    /// <summary>The colour they end with.</summary>
    public SKColor? Later { get; init; }
    public Source From { get; init; }
    /// <summary>How far around the source they begin, in units.</summary>
    public float Reach { get; init; }
    /// <summary>How long one mote lives, and for how long new ones appear; a swarm that flows never stops.</summary>
    public float Life { get; init; } = 0.8f;
    public float Over { get; init; }
    public bool Flows { get; init; }
    /// <summary>Units a second, towards an angle in degrees (-90 is up) within a fan of so many degrees.</summary>
    public float Speed { get; init; }
    public float Towards { get; init; } = -90;
    public float Fan { get; init; } = 360;
    /// <summary>What pulls them down, slows them, swings them to the sides and carries them round.</summary>
    public float Pull { get; init; }
    public float Drag { get; init; }
    public float Sway { get; init; }
    public float Swirl { get; init; }
    public float Size { get; init; } = 0.1f;
    public float Vary { get; init; } = 0.4f;
    public Curve Grow { get; init; } = Curves.Full;
    public Curve Fade { get; init; } = Curves.Fade;
    /// <summary>Degrees it may lean at first, and degrees a second it may turn.</summary>
    public float Tilt { get; init; }
    public float Spin { get; init; }
    /// <summary>Points where it flies, turned by so many degrees.</summary>
    public bool Follows { get; init; }
    public float Turn { get; init; }
    /// <summary>Arrives at its place at the end of its life instead of leaving it.</summary>
    public bool Arrives { get; init; }
    /// <summary>Flashes as it turns over, like gold leaf.</summary>
    public float Glitter { get; init; }
    /// <summary>Has a pale heart.</summary>
    public bool Hot { get; init; }

    protected override void Draw(in Moment now, float share)
    {
        var flows = Flows || now.End == 0;
        for (var i = 0; i < Count; i++)
        {
            var luck = new Luck(now.Seed, i);
            var life = Life * luck.Around(0, 0.3f);
            var own = flows ? now.Time / life + luck[1] : (now.Time - luck[1] * Over) / life;
            if (own < 0 || (!flows && own >= 1)) continue;
            var round = (int)own;
            if (round > 0) luck = new Luck(now.Seed, i, round);
            DrawOne(now, luck, own - round, life);
        }
    }

    void DrawOne(in Moment now, Luck luck, float share, float life)
    {
        var (at, heading) = Fly(now, luck, Arrives ? (1 - share) * life : share * life);
        var size = Size * now.Unit * luck.Around(2, Vary) * Grow(share);
        var turn = Follows ? heading + Turn * Degree : ((luck[3] * 2 - 1) * Tilt + (luck[4] * 2 - 1) * Spin * share * life) * Degree;
        var colour = Later is { } later ? Palette.Mix(Colour, later, share) : Colour;
        if (Glitter > 0) colour = Flashing(colour, share * life * 2.2f + luck[5]);
        var mote = Motes[(int)(luck[6] * Motes.Length)];
        var strength = Fade(share);
        now.Batch.Put(mote, at, size, turn, now.Dye(colour, strength));
        if (Hot) now.Batch.Put(mote, at, size * 0.55f, turn, now.Dye(Palette.Light(Colour, 0.8f), strength * (1 - share)));
    }

    SKColor Flashing(SKColor colour, float turns)
    {
        var lit = MathF.Sin(turns * MathF.Tau) * Glitter;
        return lit > 0 ? Palette.Light(colour, lit * 0.55f) : Palette.Dark(colour, -lit * 0.4f);
    }

    (SKPoint At, float Heading) Fly(in Moment now, Luck luck, float time)
    {
        var (start, outward) = Begin(now, luck);
        var angle = From == Source.Rim ? outward : Turned(now, (Towards + (luck.Even(0.754878f) - 0.5f) * Fan) * Degree);
        var speed = Speed * now.Unit * luck.Around(8, Vary);
        var way = Drag > 0 ? (1 - MathF.Exp(-Drag * time)) / Drag : time;
        var (sin, cos) = MathF.SinCos(angle);
        var fall = Pull * now.Unit * time;
        var sway = Sway * now.Unit * MathF.Sin((time * 0.7f * luck.Around(9, 0.4f) + luck[10]) * MathF.Tau);
        var at = start + new SKPoint(cos * speed * way + sway, sin * speed * way + fall * time / 2);
        if (Swirl != 0) at = SKMatrix.CreateRotationDegrees(Swirl * time, now.Area.MidX, now.Area.MidY).MapPoint(at);
        var slowed = speed * (Drag > 0 ? MathF.Exp(-Drag * time) : 1);
        var heading = MathF.Atan2(sin * slowed + fall, cos * slowed);
        return (at, Arrives ? heading + MathF.PI : heading);
    }

    (SKPoint At, float Outward) Begin(in Moment now, Luck luck)
    {
        var spread = luck.Even(0.618034f);
        var angle = spread * MathF.Tau;
        var reach = Reach * now.Unit;
        var middle = now.Place(X, Y);
        switch (From)
        {
            case Source.Rim: return (Away(middle, angle, reach), angle);
            case Source.Inside: return (now.Place(X + spread - 0.5f, Y + luck[12] - 0.5f), 0);
            case Source.Foot: return (now.Place(X + (spread - 0.5f) * (1 + Reach), Y + 0.5f), 0);
            case Source.Top: return (now.Place(X + (spread - 0.5f) * (1 + Reach), Y - 0.5f), 0);
            case Source.Ground:
                var spot = Away(default, angle, reach * MathF.Sqrt(luck[12]));
                return (now.Place(X, Y + 0.5f) + new SKPoint(spot.X, spot.Y * 0.5f), angle);
            default: return (Away(middle, angle, reach * MathF.Sqrt(luck[12])), angle);
        }
    }
}
