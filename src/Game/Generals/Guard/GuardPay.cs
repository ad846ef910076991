namespace Game.General;

/// <summary>What a guard costs and earns, by the general's troops and command. Clients show what the realm takes and pays.</summary>
public readonly record struct GuardPay(int Hp, int Command, float ExperienceFactor, Release_GuardConfigVo? Row)
{
    static float Hours(int seconds) => seconds / 3600f;

    public int Food(int seconds, float factor) => (int)(Hours(seconds) * (Hp * Command / 10f) * factor);
    public int Experience(int seconds, float rate = 1) => (int)(Hours(seconds) * (Hp * Command) * ExperienceFactor * rate);
    public int Merit(int seconds) => (int)(Hours(seconds) * (Row?.military ?? 0));

    /// <summary>The longest of the durations that has passed, from 1; 0 before the first.</summary>
    public static int Reached(int seconds, IReadOnlyList<int> durations)
    {
        for (var i = durations.Count; i > 0; i--) if (seconds >= durations[i - 1]) return i;
        return 0;
    }

    /// <summary>What may come in addition for a duration.</summary>
    public Dictionary<int, int> Finds(int duration) =>
        (duration switch { 1 => Row?.dicItemId_Num_1, 2 => Row?.dicItemId_Num_2, 3 => Row?.dicItemId_Num_3, _ => null }) ?? [];

    public string Chances(int duration) => (duration switch { 1 => Row?.probability1, 2 => Row?.probability2, 3 => Row?.probability3, _ => null }) ?? "";
}
