/// <summary>Chance for shows and tips; nothing that must not be guessed.</summary>
public static class RandomUtil
{
    public static int RandomInt(int n) => Random.Shared.Next(n);
    public static bool RandomBool() => RandomInt(2) == 0;

    /// <summary>Distinct numbers between two bounds, both included; 10 at most.</summary>
    public static List<int> getNoRepeatIntList(int count, int minValue, int maxValue)
    {
        var pool = Enumerable.Range(minValue, maxValue - minValue + 1).ToArray();
        Random.Shared.Shuffle(pool);
        return [.. pool.Take(Math.Min(count, 10))];
    }

    public static void Shuffle<T>(List<T> list) => Random.Shared.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list));
}
