namespace Art;

/// <summary>Numbers that look random but follow from what is asked, so that the same moment always looks the same.</summary>
public readonly struct Luck(int seed, int number, int turn = 0)
{
    readonly uint root = Mix((uint)seed * 0x9E3779B1u + (uint)number * 0x85EBCA77u + (uint)turn * 0xC2B2AE3Du + 1);

    /// <summary>A number from 0 to 1; each use has its own.</summary>
    public float this[int use] => (Mix(root + (uint)use * 0x27D4EB2Fu) >> 8) / 16777216f;

    /// <summary>A number from 0 to 1 that keeps its distance from those of the neighbours, so that few things fill a place evenly.</summary>
    public float Even(float step)
    {
        var place = number * step + turn * 0.371f + this[99] * 0.12f;
        return place - MathF.Floor(place);
    }

    /// <summary>A number around 1, at most "spread" away.</summary>
    public float Around(int use, float spread) => 1 + (this[use] * 2 - 1) * spread;

    static uint Mix(uint x)
    {
        x = (x ^ (x >> 16)) * 0x7FEB352Du;
        x = (x ^ (x >> 15)) * 0x846CA68Bu;
        return x ^ (x >> 16);
    }
}
