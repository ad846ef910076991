/// <summary>Chance for shows and tips; nothing that must not be guessed.</summary>
public static class RandomUtil
{
    static Random s_random = Random.Shared;

    /// <summary>From here on the same choices come in the same order.</summary>
    public static void Seed(int seed) => s_random = new(seed);

    public static int RandomInt(int n) => s_random.Next(n);
    public static bool RandomBool() => RandomInt(2) == 0;

    /// <summary>Distinct numbers between two bounds, both included; 10 at most.</summary>
    public static List<int> getNoRepeatIntList(int count, int minValue, int maxValue)
    {
        var pool = Enumerable.Range(minValue, maxValue - minValue + 1).ToArray();
        s_random.Shuffle(pool);
        return [.. pool.Take(Math.Min(count, 10))];
    }

    public static void Shuffle<T>(List<T> list) => s_random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list));
}
