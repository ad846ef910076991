namespace Game.Instance;

/// <summary>What a player has done of a kind of instances today.</summary>
public sealed class Release_DupInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int dupType;
    [AMessageMember(2)] public int count;
    [AMessageMember(3)] public int purchaseCount;
    [AMessageMember(4)] public int doubleRecieveCount;
}

public sealed class Release_GetDupInfosReqSendVo : Release_BaseSendVo;

public sealed class Release_GetDupInfosRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_DupInfoMessageVo> dups = [];
}

public sealed class Release_PurchaseDupReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int dupType;
}

public sealed class Release_PurchaseDupRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_DupInfoMessageVo? dupInfo;
}

public sealed class Release_DoubleReceiveReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int dupType;
}

public sealed class Release_DoubleReceiveRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int dupId;
    [AMessageMember(2)] public Release_DupInfoMessageVo? dupInfo;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> itemList = [];
    [AMessageMember(4)] public Release_CurrencyMessageVo? resource;
}

// ---- the line-up for strategy books: ten places, 0 for an empty one -------------------------------------------

public sealed class Release_GetDupTeamReqSendVo : Release_BaseSendVo;

public sealed class Release_GetDupTeamRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int[] team = [];
}

public sealed class Release_SetDupTeamReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int index;
    [AMessageMember(2)] public int generalType;
}

public sealed class Release_SetDupTeamRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int index;
    [AMessageMember(2)] public int generalType;
}

/// <summary>The servers fill it.</summary>
public sealed class Release_FastSetDupTeamReqSendVo : Release_BaseSendVo;

public sealed class Release_FastSetDupTeamRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int[] team = [];
}

public sealed class Release_ChangedTeamIndexReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int index1;
    [AMessageMember(2)] public int index2;
}

public sealed class Release_ChangedTeamIndexRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int index1;
    [AMessageMember(2)] public int generalType1;
    [AMessageMember(3)] public int index2;
    [AMessageMember(4)] public int generalType2;
}

// ---- the fight, also of the challenge chapters and the campaign -----------------------------------------------

/// <summary>The client has loaded the field: the enemy may come.</summary>
public sealed class Release_DupSceneEnterFinishUPNotifySendVo : Release_BaseSendVo;

/// <summary>A wave. With type 1 it has just come, with 0 it has been there for a while.</summary>
public sealed class Release_DuplicateNextLevelNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public int level;
    [AMessageMember(3)] public int type;
}

/// <summary>When the fight began.</summary>
public sealed class Release_DupSceneLevelStartTimeNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public DateTime startTime;
}

/// <summary>Enemies who are left, those to come included.</summary>
public sealed class Release_DupMonsterRemaingPushMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int reaming;
    [AMessageMember(2)] public int totalNum;
}

/// <summary>Who fights: first those who stand on the field, then those who follow.</summary>
public sealed class Release_DuplicateTeamNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int[] team = [];
}

public sealed class Release_DuplicateFightOverNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public bool isWin;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(4)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(5)] public Release_DupInfoMessageVo? dupinfo;
    [AMessageMember(6)] public List<Release_ShowItemMessageVo> extraRewards = [];
}
