namespace Game.GrainPrintingShop;

public enum StoneType { None, CommonStone, AdvancedStone }
public enum AppraisalType { None, One, Ten }

/// <summary>Free draws and appraisals of one kind of stone.</summary>
public sealed class Release_GrainPrintStoreFreeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public DateTime freeTime;
    [AMessageMember(3)] public int freeCount;
    [AMessageMember(4)] public int identificationCount;
}

public sealed class Release_GrainPrintAppraisalSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int poolType;
    [AMessageMember(2)] public int type;
    [AMessageMember(3)] public int stoneType;
}

public sealed class Release_GrainPrintAppraisalMessageVo : Release_BaseMessageVo
{
    /// <summary>An id of -1 is a stone that turned into something else.</summary>
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resources;
    [AMessageMember(3)] public Release_GrainPrintStoreFreeMessageVo? storeFreeInfo;
}
