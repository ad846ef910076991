/// <summary>Questions that wait for strategies.</summary>
public static partial class LaterFeatures
{
    /// <summary>What came of an upgrade: its luck, and whether it brought a level.</summary>
    public static void ShowStrategics(int strategicsType, int luck, bool levelRose) { }
}
