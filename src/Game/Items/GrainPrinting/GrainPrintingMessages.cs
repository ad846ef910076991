using Game.Strategics;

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
    /// <summary>How many slots the equipment allows.</summary>
    [AMessageMember(3)] public int limit;
}

/// <summary>What is done to slots: one of them, or with the last all that are free.</summary>
public enum SealOperation { Set = 1, Replace, SetAll }
public enum SealRemoval { One = 1, All }

public sealed class Release_GrainPrintingUpgradeSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int grainPrintingId;
    [AMessageMember(2)] public int count;
}

public sealed class Release_GrainPrintingUpgradeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GrainPrintingMessageVo? grainPrinting;
    [AMessageMember(2)] public Release_GrainPrintingMessageVo? nextGrainPrinting;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(4)] public List<Release_GlobalPropertyMessageVo> grainPrintingProps = [];
}

public sealed class Release_GrainPrintingOperateAllSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int lunPanType;
    [AMessageMember(2)] public int operateType;
    [AMessageMember(3)] public int grainPrintsId;
    [AMessageMember(4)] public int slotId;
}

public sealed class Release_GrainPrintingOperateAllMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_WheelDiscMessageVo? wheelDisc;
    [AMessageMember(2)] public int optionType;
    [AMessageMember(3)] public List<Release_GrainPrintingMessageVo> grainPrintingList = [];
    [AMessageMember(4)] public List<Release_GlobalPropertyMessageVo> grainPrintingProps = [];
}

public sealed class Release_UnInstallGrainPrintSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int wheelDiscType;
    [AMessageMember(2)] public int optionType;
    [AMessageMember(3)] public int slotId;
}

public sealed class Release_UnInstallGrainPrintMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_WheelDiscMessageVo? wheelDisc;
    [AMessageMember(2)] public int optionType;
    [AMessageMember(3)] public List<Release_GrainPrintingMessageVo> grainPrintingList = [];
    [AMessageMember(4)] public List<Release_GlobalPropertyMessageVo> grainPrintingProps = [];
}

/// <summary>Never sent: the realm opens slots by itself.</summary>
public sealed class Release_UnlockWheelDiscSlotSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int wheelDiscId;
    [AMessageMember(2)] public int wheelDiscSlotId;
}

public sealed class Release_UnlockWheelDiscSlotMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_WheelDiscMessageVo? wheelDisc;
    [AMessageMember(2)] public int[] unlockslotIds = [];
}

public sealed class Release_PushWheelDiscMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_WheelDiscMessageVo> wheelDiscs = [];
}
