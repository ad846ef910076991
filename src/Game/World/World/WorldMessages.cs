namespace Game.World;

public sealed class Release_TownMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int cityid;
    [AMessageMember(2)] public int status;
    [AMessageMember(3)] public int camp;
    [AMessageMember(4)] public int star;
    [AMessageMember(5)] public int towntap;
    [AMessageMember(6)] public int atkCamp;
    [AMessageMember(7)] public DateTime submergeTime;
    [AMessageMember(8)] public int enemyNum;
    [AMessageMember(9)] public int defNum;
    [AMessageMember(10)] public int guardNum;
    [AMessageMember(11)] public int atkPlayers;
    [AMessageMember(12)] public int defPlayers;
    [AMessageMember(13)] public bool border;
}

public sealed class Release_GoveAffProgressInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int gaId;
    [AMessageMember(3)] public DateTime startTime;
    [AMessageMember(4)] public int cityId;
    [AMessageMember(5)] public float rewardNumber;
    [AMessageMember(6)] public bool isAuto;

    /// <summary>It runs; otherwise the map only offers it.</summary>
    public bool isStart;
}

/// <summary>The lords and the strength of a town.</summary>
public sealed class Release_CityInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int cityid;
    [AMessageMember(2)] public string castellanRolename = "";
    [AMessageMember(3)] public string deputyCastellanRolename = "";
    [AMessageMember(5)] public int pepole;
    [AMessageMember(6)] public int hp;
    [AMessageMember(7)] public int castellanRoleLevel;
    [AMessageMember(8)] public int deputyCastellanRoleLevel;
    [AMessageMember(9)] public long castellanRoleId;       // -1 for a free seat
    [AMessageMember(10)] public long deputyCastellanRoleId;
    [AMessageMember(11)] public bool canEnter;
    [AMessageMember(12)] public int maxhp;

    /// <summary>An arrow led here; the town window points on.</summary>
    public bool isShowArrow;
}

public sealed class Release_GetCityInfoSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int cityId;
}

public sealed class Release_GetCityInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CityInfoMessageVo? cityInfo;
}

public sealed class Release_GetCityInfosSendVo : Release_BaseSendVo;

public sealed class Release_GetCityInfosMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_CityInfoMessageVo> cityInfos = [];
}

public sealed class Release_ExecGASendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int gaId;
    [AMessageMember(2)] public int cityId;
    [AMessageMember(3)] public float rewardNumber;
    [AMessageMember(4)] public bool isAuto;
}

public sealed class Release_ExecGAMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GoveAffProgressInfoMessageVo? proInfo;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_CityDataPushMsgMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_TownMessageVo> citys = [];
}

public sealed class Release_GAExeFinishPushMsgMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> awards = [];
    [AMessageMember(2)] public long gaProgressId;
    [AMessageMember(3)] public int cityId;
    [AMessageMember(4)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(5)] public bool isAutoState;
}

/// <summary>The road behind the player's troops is cut.</summary>
public sealed class Release_CityInterruptNotifyMessageVo : Release_BaseMessageVo;
