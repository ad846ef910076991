using Game.Channel;
using Game.Equip;

namespace Game.Login;

/// <summary>The role. Updates carry only the members that changed.</summary>
public sealed class Release_RoleMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public string rolename = "";
    [AMessageMember(3)] public long userid;
    [AMessageMember(4)] public int coin;
    [AMessageMember(5)] public int gold;
    [AMessageMember(6)] public int level;
    [AMessageMember(7)] public long exp;
    [AMessageMember(8)] public int serverId;
    [AMessageMember(9)] public int serverIndex;
    [AMessageMember(10)] public int imageId;
    [AMessageMember(11)] public int camp;
    [AMessageMember(13)] public int gainLevel;
    [AMessageMember(14)] public int vipExp;
    [AMessageMember(15)] public int gain;
    [AMessageMember(16)] public int food;
    [AMessageMember(17)] public int marble;
    [AMessageMember(18)] public int ironOre;
    [AMessageMember(20)] public string param = "";
    [AMessageMember(21)] public int grain_capacity;
    [AMessageMember(22)] public int silver_capacity;
    [AMessageMember(23)] public int marble_capacity;
    [AMessageMember(26)] public int manorCityId;
    [AMessageMember(27)] public DateTime feoffeeTime;
    [AMessageMember(28)] public int officialPosition;
    [AMessageMember(29)] public int fame;
    [AMessageMember(30)] public DateTime createTime;
    [AMessageMember(31)] public int anger;
    [AMessageMember(32)] public DateTime angerRecoverTimer;
    [AMessageMember(33)] public DateTime beforeRefreshGoveAffTime;
    [AMessageMember(34)] public int state;
    [AMessageMember(35)] public DateTime militaryTime;
    [AMessageMember(36)] public int vipLevel;
    [AMessageMember(37)] public int lastUnlockMainTaskId;
    [AMessageMember(38)] public int technologyPoint;
    [AMessageMember(39)] public int step;
    [AMessageMember(40)] public int amount;
    [AMessageMember(41)] public int strategicsFlagLevel;
    [AMessageMember(42)] public int worldLevel;
    [AMessageMember(43)] public DateTime freeSupplementStartTime;
    [AMessageMember(44)] public int armyFlagId;
    [AMessageMember(45)] public int rcvOblast;
    [AMessageMember(46)] public int achievePoint;
    [AMessageMember(47)] public int expTotalRate;
    [AMessageMember(48)] public int hasForumComment;
    [AMessageMember(49)] public int avgLevel;

    /// <summary>Building queues, and the experience bonus as a factor; reckoned here, never sent.</summary>
    public int maxBuildCount;
    public float expRate;

    public void UpdateMaxBuildCount() =>
        maxBuildCount = CurConfigManager.g_Ins.InitBuildCount + (level >= CurConfigManager.g_Ins.AddBuildCountPlayerLevel ? 1 : 0)
            + (vipLevel >= CurConfigManager.g_Ins.AddBuildCountVipLevel ? 1 : 0);

    public void UpdateExpRate() => expRate = expTotalRate / 100f;

    /// <summary>Who lags behind the world learns more from sieges; in percent.</summary>
    public int WorldLevelBonus => (worldLevel - level) switch
    {
        < 4 => 0,
        > 12 => 100,
        var gap => gap * 10 - 30,
    };

    public void UpdateInfo()
    {
        UpdateMaxBuildCount();
        UpdateExpRate();
    }

    /// <summary>What the channel is told about the role.</summary>
    public ChannelRole? gameRoleInfo;

    public ChannelRole GetGameRoleInfo()
    {
        var (info, server) = (gameRoleInfo ??= new(), Release_RoleData.Ins.GetCurServer());
        info.Balance = gold.ToString();
        info.Id = roleid.ToString();
        info.Level = level.ToString();
        info.Name = rolename;
        info.PartyId = camp.ToString();
        info.PartyName = "无魏蜀吴"[camp is > 0 and <= 3 ? camp : 0].ToString();
        info.ServerId = (server?.serverId ?? serverId).ToString();
        info.ServerName = server?.serverName ?? "";
        info.VipLevel = vipLevel.ToString();
        info.CreateTime = TimeHelper.ConvertDateTimeToTimestamp(createTime).ToString();
        info.Power = fame.ToString();
        return info;
    }
}

public sealed class Release_RoleDataPushMsgMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RoleMessageVo? role;
}

public sealed class PlayerCreateSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long userid;
    [AMessageMember(2)] public long serverId;
    [AMessageMember(3)] public int imageId;
    [AMessageMember(4)] public string? rolename;
    [AMessageMember(5)] public int serverIndex;
    [AMessageMember(6)] public int area;
    [AMessageMember(7)] public int platform;
    [AMessageMember(8)] public int channel;
    [AMessageMember(9)] public string? packageName;
    [AMessageMember(10)] public string? versionName;
    [AMessageMember(11)] public int language;
    [AMessageMember(12)] public string? imei;
}

public sealed class PlayerCreateMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RoleMessageVo? role;
}

public sealed class PlayerEnterSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long userId;
    [AMessageMember(2)] public long roleId;
    [AMessageMember(3)] public int serverId;
    [AMessageMember(4)] public int serverIndex;
    [AMessageMember(5)] public int area;
    [AMessageMember(7)] public int platform;
    [AMessageMember(8)] public int channel;
    [AMessageMember(9)] public string? packageName;
    [AMessageMember(10)] public string? versionName;
    [AMessageMember(11)] public int language;
    [AMessageMember(12)] public string? imei;
}

public sealed class Release_PlayerDataReqSendVo : Release_BaseSendVo;

public sealed class PlayerLightningReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int x;
    [AMessageMember(2)] public int y;
}

public sealed class PlayerLightningRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int x;
    [AMessageMember(2)] public int y;
    [AMessageMember(3)] public int scenceid;
}

public sealed class Release_GetRecommendCampSendVo : Release_BaseSendVo;

public sealed class Release_GetRecommendCampMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int recommendCamp;
    [AMessageMember(2)] public int disrecommendCamp;
}

public sealed class Release_PlayerCampSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int camp;
    [AMessageMember(2)] public bool isRandom;
}

public sealed class Release_PlayerCampMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ItemMessageVo> rewards = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? res;
}

public sealed class Release_GetRoleDetailSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public int serverid;
}

public sealed class Release_GetRoleDetailMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RoleDetailMessageVo? detail;
}

public sealed class Release_GetGeneralDetailSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public int generalType;
}

public sealed class Release_GetGeneralDetailMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GeneralDetailMessageVo? general;
}

public sealed class Release_GetEquipDetailSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public long equipid;
}

public sealed class Release_GetEquipDetailMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_EquipMessageVo? equip;
}

public sealed class Release_RoleDetailMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public string rolename = "";
    [AMessageMember(3)] public int level;
    [AMessageMember(4)] public int vipLevel;
    [AMessageMember(5)] public int imageId;
    [AMessageMember(6)] public int camp;
    [AMessageMember(7)] public int officialPosition;
    [AMessageMember(8)] public int lastUnlockMainTaskId;
    [AMessageMember(9)] public List<Release_GeneralDetailMessageVo> generalDetail = [];
}

public sealed class Release_GeneralDetailMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int leaderId;
    [AMessageMember(3)] public int attack;
    [AMessageMember(4)] public int defense;
    [AMessageMember(5)] public int commander;
    [AMessageMember(6)] public int courage;
    [AMessageMember(7)] public int fightPoint;
    [AMessageMember(8)] public int hp;
    [AMessageMember(9)] public bool grant;
}
