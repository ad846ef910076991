namespace Game.GrainPrinting;

public sealed class Release_GrainPrintingMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int grainPrintingId;
    [AMessageMember(2)] public int grainPrintingCount;
}

/// <summary>A disc and its slots: a seal's id, 0 for an empty slot, -1 for a locked one.</summary>
public sealed class Release_WheelDiscMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int wheelDiscType;
    [AMessageMember(2)] public int[] grainPrintsId = [];
    [AMessageMember(3)] public int limit;
}
