namespace Game.Military;

public sealed class Release_MeritMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public int totalMerit;
    [AMessageMember(3)] public int todayMerit;
    [AMessageMember(4)] public int levelMerirt;
    [AMessageMember(5)] public int meritLevel;
    [AMessageMember(6)] public int todayGold;
    [AMessageMember(7)] public bool canClaimCredit;
}

public sealed class Release_MilitaryMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long militaryId;
    [AMessageMember(2)] public long roleId;
    [AMessageMember(3)] public int militaryTaskId;
    [AMessageMember(4)] public int progressNum;
    [AMessageMember(5)] public DateTime creatTime;
}

/// <summary>A share of the silver for the troops.</summary>
public sealed class Release_CoinAddMessageVo : Release_BaseMessageVo
{
    /// <summary>The shares that come from no building.</summary>
    public const int OfLevel = 998, OfTrade = 999;

    [AMessageMember(1)] public int type; // a building, or one of those above
    [AMessageMember(2)] public int num;
}

public sealed class Release_MeritInfoSendVo : Release_BaseSendVo;

/// <summary>What the full bar is worth.</summary>
public sealed class Release_MeritInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(2)] public List<Release_CoinAddMessageVo> coinAdds = [];
    [AMessageMember(3)] public float critNum; // multiplies the silver; 0 for none
}

public sealed class Release_MeritRewardSendVo : Release_BaseSendVo;

public sealed class Release_MeritRewardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_MilitarysGiveUpSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long militaryId;
}

public sealed class Release_MilitarysGiveUpMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_MilitaryMessageVo> militarys = [];
}

public sealed class Release_MilitarysReceiveSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long militaryId;
}

public sealed class Release_MilitarysReceiveMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_MilitaryMessageVo> militarys = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(4)] public Release_MeritMessageVo? merit;
}

public sealed class Release_ClaimCreditReqSendVo : Release_BaseSendVo;

public sealed class Release_ClaimCreditRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public Release_MeritMessageVo? merit;
}

public sealed class Release_PushMilitarysDataMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_MilitaryMessageVo> militarys = [];
}

public sealed class Release_PushMeritDataMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_MeritMessageVo? merit;
}
