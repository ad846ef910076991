namespace Game.General;

public enum EGeneralGrantState { CanNotGrant, NotGrant, Grant, Perpetual }

/// <summary>What a general is busy with: nothing, the team, a guard post.</summary>
public enum EGeneralState { idle, battle, guard }

/// <summary>A general as the server keeps him.</summary>
public sealed class Release_GeneralMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int leaderId;              // the row he has reached
    [AMessageMember(3)] public long roleid;
    [AMessageMember(5)] public int loyal;
    [AMessageMember(6)] public int grantState;
    [AMessageMember(7)] public float strongRate;          // chance of the next step, 0 to 1
    [AMessageMember(8)] public int loyalHp;
    [AMessageMember(9)] public int loyalAttack;
    [AMessageMember(10)] public int loyalDefense;
    [AMessageMember(11)] public int gemId;                // 0 for none
    [AMessageMember(12)] public int state;
    [AMessageMember(13)] public int hp;
    [AMessageMember(14)] public int attack;
    [AMessageMember(15)] public int defense;
    [AMessageMember(16)] public int commander;
    [AMessageMember(17)] public int courage;
    [AMessageMember(18)] public int maxLoyal;
    [AMessageMember(19)] public int relieveGrantCount;
    [AMessageMember(20)] public float moveSpeed;
    [AMessageMember(21)] public long[] equipArr = [];     // a piece for each slot, 0 for none
    [AMessageMember(22)] public int equipSuitQualityId;
    [AMessageMember(23)] public int equipSuitReinforceId;
    [AMessageMember(24)] public bool isExist;             // he serves this role
}

/// <summary>Five slots, each with a general's type or 0.</summary>
public sealed class Release_TeamMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int[] generalTypes = [];
}

public sealed class Release_GeneralRobInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int robbedGeneralId;
    [AMessageMember(2)] public string robberName = "";
    [AMessageMember(3)] public int robberCamp;
    [AMessageMember(4)] public int robberIcon;
}

/// <summary>Troops that are on their way to a general.</summary>
public sealed class Release_GeneralSupplyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int generalType;
    [AMessageMember(2)] public int needTime;      // seconds
    [AMessageMember(3)] public int leftTimeLimit; // the countdown waits there
    [AMessageMember(4)] public int passTime;
    [AMessageMember(5)] public int totalNeedTime;
    [AMessageMember(6)] public int consumeFood;
    [AMessageMember(7)] public bool useGold;

    public float curLeftTime;

    /// <summary>Seconds until the last of the columns is there that march one after the other.</summary>
    public float AllLeft => curLeftTime - needTime + totalNeedTime;
}

// ---- requests about one general, and their answers

public abstract class GeneralSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int generalType;
}

public abstract class GeneralAnswerVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GeneralMessageVo? general;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_GeneralUpgradeSendVo : GeneralSendVo;
public sealed class Release_GeneralUpgradeMessageVo : GeneralAnswerVo;

public sealed class Release_GeneralGrantSendVo : GeneralSendVo;
public sealed class Release_GeneralGrantMessageVo : GeneralAnswerVo;

public sealed class Release_GeneralGrantRelieveSendVo : GeneralSendVo;

public sealed class Release_GeneralGrantRelieveMessageVo : GeneralAnswerVo
{
    [AMessageMember(3)] public Release_TeamMessageVo? team;
    [AMessageMember(4)] public Release_RecruitGeneralInfoMessageVo? recruitGeneralInfo;
}

public sealed class Release_GeneralGemInSendVo : GeneralSendVo
{
    [AMessageMember(2)] public int gemId;
}

public sealed class Release_GeneralGemInMessageVo : GeneralAnswerVo;
public sealed class Release_GeneralGemOutSendVo : GeneralSendVo;
public sealed class Release_GeneralGemOutMessageVo : GeneralAnswerVo;

public sealed class Release_GeneralEquipsInSendVo : GeneralSendVo
{
    [AMessageMember(2)] public long equipId;
}

public sealed class Release_GeneralEquipsInMessageVo : GeneralAnswerVo;
public sealed class Release_GeneralEquipsAllInSendVo : GeneralSendVo;
public sealed class Release_GeneralEquipsAllInMessageVo : GeneralAnswerVo;

public sealed class Release_GeneralEquipsOutSendVo : GeneralSendVo
{
    [AMessageMember(2)] public long equipId;
}

public sealed class Release_GeneralEquipsOutMessageVo : GeneralAnswerVo;
public sealed class Release_GeneralAddLoyalsSendVo : GeneralSendVo;
public sealed class Release_GeneralAddLoyalsMessageVo : GeneralAnswerVo;

// ---- the team and its troops

public sealed class Release_GeneralTeamChangeSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int[] generalTypes = [];
}

public sealed class Release_GeneralTeamChangeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_TeamMessageVo? team;
    [AMessageMember(2)] public List<Release_GeneralMessageVo> generals = [];
}

public sealed class Release_GeneralGoldSupplementSendVo : Release_BaseSendVo;
public sealed class Release_GeneralGoldSupplementMessageVo : Release_BaseMessageVo;

/// <summary>Moves pieces from one general to another: four slots of equipment and the gem, 0 for what stays.</summary>
public sealed class Release_GeneralOneKeyChangeEquipSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int generalTypeOld;
    [AMessageMember(2)] public int generalTypeNew;
    [AMessageMember(3)] public long[] changeIndexArr = new long[5];
}

public sealed class Release_GeneralOneKeyChangeEquipMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
}

// ---- pushes

public sealed class Release_PushGeneralDataMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_GeneralMessageVo> general = [];
}

public sealed class Release_GeneralRobbedNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_TeamMessageVo? team;
    [AMessageMember(2)] public Release_GeneralMessageVo? general;
    [AMessageMember(3)] public Release_GeneralRobInfoMessageVo? generalRobInfo;
    [AMessageMember(4)] public Release_RecruitGeneralInfoMessageVo? recruitGeneralInfo;
}

/// <summary>A bond between generals has been reached.</summary>
public sealed class Release_GeneralFetterNotifyMsgVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int preId;
    [AMessageMember(2)] public bool rob;
}
