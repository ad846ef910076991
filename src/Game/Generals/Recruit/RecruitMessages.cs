namespace Game.General;

/// <summary>A general who is being courted.</summary>
public sealed class Release_RecruitGeneralInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int leaderId;
    [AMessageMember(3)] public string ownerName = ""; // whom he serves meanwhile
    [AMessageMember(4)] public int ownerCamp;
    [AMessageMember(5)] public int costCoin;          // paid so far
    [AMessageMember(6)] public int needCoin;
    [AMessageMember(7)] public int[] indexArr = [];   // his card in the tavern and at the banquet, -1 where he has none

    const int Presses = 20, Hundred = 100;

    /// <summary>The share of his price that is paid.</summary>
    public float Progress => needCoin > 0 ? (float)costCoin / needCoin : 0;

    /// <summary>A twentieth of a price, as the player presses again and again.</summary>
    public static int Press(int price) => (price + Presses * Hundred - 1) / (Presses * Hundred) * Hundred;

    /// <summary>What the next press costs somebody whose silver counts for so much more.</summary>
    public static int NextPress(int price, int paid, float privilege) =>
        Math.Min(Press(price), (int)MathF.Ceiling(Math.Max(price - paid, 0) / (1 + privilege)));
}

/// <summary>What cards have brought today, against the limits of the renown level.</summary>
public sealed class Release_RecruitRenownInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int gem;
    [AMessageMember(2)] public int stra;
    [AMessageMember(3)] public int material;
    [AMessageMember(4)] public int goldRecruitCount; // banquets
}

/// <summary>The two ways to receive generals.</summary>
public enum ERecruitType { tavern = 1, banquet = 2 }

/// <summary>What a card holds.</summary>
public enum ERecruitItemType { empty = 0, item = 1, general = 2, gem = 4, generalLoyal = 7 }

public sealed class Release_RecruitItemInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int index;      // the card, 0 to 9
    [AMessageMember(2)] public int itemType;
    [AMessageMember(3)] public int itemId;
    [AMessageMember(4)] public int itemNum;
    [AMessageMember(5)] public Release_GeneralMessageVo? general;
    [AMessageMember(6)] public bool isNew;     // turned over one after the other

    public Release_RecruitItemInfoMessageVo() { }

    public Release_RecruitItemInfoMessageVo(int index, int itemType, int itemId, int itemNum, Release_GeneralMessageVo? general) =>
        (this.index, this.itemType, this.itemId, this.itemNum, this.general) = (index, itemType, itemId, itemNum, general);
}

// ---- requests and their answers

public sealed class Release_GetGeneralRecruitInfosSendVo : Release_BaseSendVo;

public sealed class Release_GetGeneralRecruitInfosMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_RecruitGeneralInfoMessageVo> recruitGeneralInfos = [];
    [AMessageMember(2)] public Release_RecruitRenownInfoMessageVo? recruitRenownInfo;
}

public sealed class Release_GeneralRecruitSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
}

public sealed class Release_GeneralRecruitMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_RecruitItemInfoMessageVo> recruitItemInfos = [];
    [AMessageMember(2)] public int type;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(4)] public List<Release_RecruitGeneralInfoMessageVo> recruitGeneralInfos = [];
    [AMessageMember(5)] public Release_RecruitRenownInfoMessageVo? recruitRenownInfo;
}

public sealed class Release_GeneralCoinRecruitSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int leaderId;
}

public sealed class Release_GeneralCoinRecruitMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(2)] public Release_RecruitGeneralInfoMessageVo? recruitGeneralInfo;
    [AMessageMember(3)] public Release_GeneralMessageVo? general;
}

public sealed class Release_GeneralGiftRecruitSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int leaderId;
}

public sealed class Release_GeneralGiftRecruitMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GeneralMessageVo? general;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public Release_RecruitGeneralInfoMessageVo? recruitGeneralInfo;
    [AMessageMember(4)] public int critMultiple;
}

public sealed class Release_GeneralRelieveColumnSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int index;
    [AMessageMember(2)] public int type;
}

public sealed class Release_GeneralRelieveColumnMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RecruitGeneralInfoMessageVo? recruitGeneralInfo;
    [AMessageMember(2)] public int type;
    [AMessageMember(3)] public int index;
}

public sealed class Release_GeneralSeniorRecruitSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int generalType;
    [AMessageMember(2)] public int index;
}

public sealed class Release_GeneralSeniorRecruitMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RecruitGeneralInfoMessageVo? recruitGeneralInfo;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}
