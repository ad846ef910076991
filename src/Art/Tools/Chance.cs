namespace Art;

/// <summary>Repeatable chance: the same place looks the same on every machine and in every tile.</summary>
public static class Chance
{
    /// <summary>A number from 0 to 1 that belongs to a cell of the plane.</summary>
    public static float At(int x, int y, int seed)
    {
        unchecked
        {
            var h = (uint)x * 374761393u + (uint)y * 668265263u + (uint)seed * 2246822519u;
            h = (h ^ (h >> 15)) * 2246822519u;
            h = (h ^ (h >> 13)) * 3266489917u;
            return ((h ^ (h >> 16)) & 0xFFFFFF) / 16777216f;
        }
    }

    /// <summary>Smooth noise from 0 to 1 with features one unit wide; with a period it repeats without a seam.</summary>
    public static float Smooth(float x, float y, int seed, int period = 1 << 20)
    {
        var (cx, cy) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (fx, fy) = (Ease(x - cx), Ease(y - cy));
        var (x0, x1, y0, y1) = (Wrap(cx, period), Wrap(cx + 1, period), Wrap(cy, period), Wrap(cy + 1, period));
        var top = float.Lerp(At(x0, y0, seed), At(x1, y0, seed), fx);
        var bottom = float.Lerp(At(x0, y1, seed), At(x1, y1, seed), fx);
        return float.Lerp(top, bottom, fy);
    }

    static int Wrap(int cell, int period) => (cell % period + period) % period;

    /// <summary>Smooth noise with finer and finer detail, from 0 to 1.</summary>
    public static float Cloud(float x, float y, int seed, int octaves = 4, int period = 1 << 12)
    {
        var (sum, weight, total) = (0f, 1f, 0f);
        for (var i = 0; i < octaves; i++, x *= 2, y *= 2, period *= 2, weight *= 0.5f)
        {
            sum += Smooth(x, y, seed + i, period) * weight;
            total += weight;
        }
        return sum / total;
    }

    static float Ease(float t) => t * t * (3 - 2 * t);
}

/// <summary>A seeded die for one picture.</summary>
public struct Dice(int seed)
{
    int rolls;

    public float Next() => Chance.At(rolls++, 77, seed);
    public float Between(float low, float high) => low + (high - low) * Next();
}
