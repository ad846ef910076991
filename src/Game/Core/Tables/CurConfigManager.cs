using Game.Assistant;

/// <summary>
/// The named constants of the table "curconfig". A value is converted on first use and kept for the life of the process,
/// except that 0 and the empty text are looked up again.
/// </summary>
public sealed class CurConfigManager(TableStore tables) : Singleton<CurConfigManager>
{
    public CurConfigManager() : this(Release_ConfigManager.g_Ins) { }

    // Feature unlock levels
    public int RankOpenPlayerLevel => GetInt(ref field, 113);
    public int BuildOpenPlayerLevel => GetInt(ref field, 114);
    public int TaskOpenPlayerLevel => GetInt(ref field, 115);
    public int BackpackOpenPlayerLevel => GetInt(ref field, 116);
    public int TavernOpenPlayerLevel => GetInt(ref field, 117);
    public int SacrificeOpenPlayerLevel => GetInt(ref field, 118);
    public int GeneralOpenPlayerLevel => GetInt(ref field, 119);
    public int WorldOpenPlayerLevel => GetInt(ref field, 124);
    public int VitalityOpenPlayerLevel => GetInt(ref field, 126);
    public int FetterOpenPlayerLevel => GetInt(ref field, 139);
    public int LoyalOpenPlayerLevel => GetInt(ref field, 140);
    public int GemOpenPlayerLevel => GetInt(ref field, 801);
    public int EquipOpenPlayerLevel => GetInt(ref field, 802);
    public int StrategicsOpenPlayerLevel => GetInt(ref field, 803);
    public int FlagOpenPlayerLevel => GetInt(ref field, 804);
    public int BanquetOpenPlayerLevel => GetInt(ref field, 1810);
    public int FiefOpenPlayerLevel => GetInt(ref field, 2014);
    public int InstanceOpenPlayerLevel => GetInt(ref field, 3220);
    public int GuardOpenWorldLevel => GetInt(ref field, 3301);
    public int GuardOpenPlayerLevel => GetInt(ref field, 3302);
    public int ExpeditionOpenPlayerLevel => GetInt(ref field, 3600);
    public int AssistantOpenPlayerLevel => GetInt(ref field, 4601);
    public int ActivityOpenPlayerLevel => GetInt(ref field, 5001);
    public int AchieveOpenLevel => GetInt(ref field, 5100);
    public int v_ArenaOpenPlayerLevel => GetInt(ref field, 5201);
    public int WenYinOpenPlayerLevel => GetInt(ref field, 8301);
    public int MainCityEventOpenPlayerLevel => GetInt(ref field, 8607);
    public int AlienInvasionOpenPlayerLevel => GetInt(ref field, 8801);
    public int CountryArenaOpenPlayerLevel => GetInt(ref field, 9003);
    public int v_TreasureOpenPlayerLevel => GetInt(ref field, 9816);

    // Team and battle
    public int FourthGeneralOpenLevel => GetInt(ref field, 102);
    public int FifthGeneralOpenLevel => GetInt(ref field, 103);
    public int SeekHelpCd => GetInt(ref field, 121);
    public int AtkPlayerStar0TotalGeneralMaxCount => GetInt(ref field, 203);
    public int AtkPlayerStar1TotalGeneralMaxCount => GetInt(ref field, 204);
    public int AtkPlayerStar2TotalGeneralMaxCount => GetInt(ref field, 205);
    public int DefPlayerTotalGeneralMaxCount => GetInt(ref field, 206);
    public int AtkPlayerSingleGeneralMaxCount => GetInt(ref field, 209);
    public int DefPlayerSingleGeneralMaxCount => GetInt(ref field, 210);
    public int MaxAnger => GetInt(ref field, 211);
    public int SkillAnger => GetInt(ref field, 212);
    public int[]? WallDamagedHpArr => field ??= Row(213)?.parameter.Split(';').Select(GameUtil.IntParse).ToArray();
    public float CityStar0ExpRate => GetFloat(ref field, 305);
    public float CityStar1ExpRate => GetFloat(ref field, 306);
    public float CityStar2ExpRate => GetFloat(ref field, 307);
    public int AutoDispatchOpenVipLevel => GetInt(ref field, 701);
    public List<float> PlayerFlagScaleList => GetList(ref field, 7001, GameUtil.FloatParse);

    // Generals and recruiting
    public int GeneralLoyalOpenGeneralLevel => GetInt(ref field, 901);
    public int GeneralBaseMaxLoyal => GetInt(ref field, 1201);
    public int RelieveGrantParam => GetInt(ref field, 1208);
    public int GreenGeneralOpenLevel => GetInt(ref field, 1802);
    public int BlueGeneralOpenLevel => GetInt(ref field, 1803);
    public int PurpleGeneralOpenLevel => GetInt(ref field, 1804);
    public int OrangeGeneralOpenLevel => GetInt(ref field, 1805);
    public int RedGeneralOpenLevel => GetInt(ref field, 1806);
    /// <summary>The role's level from which generals of a rarity can be recruited.</summary>
    public int GeneralOpenLevel(ERare rarity) => rarity switch
    {
        ERare.lv => GreenGeneralOpenLevel, ERare.lan => BlueGeneralOpenLevel, ERare.zi => PurpleGeneralOpenLevel,
        ERare.cheng => OrangeGeneralOpenLevel, ERare.hong => RedGeneralOpenLevel, _ => 0,
    };

    public int RecruitTavernBaseCost => GetInt(ref field, 1807);
    public int RecruitBanquetBaseCost => GetInt(ref field, 1808);
    public int RecruitAdvancedCost => GetInt(ref field, 1809);
    public string GeneralRobContentText => GetString(ref field, 1811);
    public List<int> AdvanceRecruitLeaderIdList => GetList(ref field, 1812, GameUtil.IntParse);
    public string RecruitExplain => GetString(ref field, 1813);
    public List<string> GiftRecruitGeneralSayList => GetList(ref field, 1814, text => text);
    /// <summary>What generals of each rarity ask for, green ones first.</summary>
    public List<int> RecruitPriceList => GetList(ref field, 1821, GameUtil.IntParse);
    /// <summary>By what a gift pleases more than usual, and how often.</summary>
    public string GiftRecruitLuck => GetString(ref field, 1822);
    public string GreenGeneralUnlockContentText => GetString(ref field, 1815);
    public string BlueGeneralUnlockContentText => GetString(ref field, 1816);
    public string PurpleGeneralUnlockContentText => GetString(ref field, 1817);
    public string OrangeGeneralUnlockContentText => GetString(ref field, 1818);
    public string RedGeneralUnlockContentText => GetString(ref field, 1819);
    public float BraveAddDamageRate => GetFloat(ref field, 2501);
    public float FightingCommanderParam => GetFloat(ref field, 3501);
    public float FightingScaleRate => GetFloat(ref field, 3502);
    public float FightingWineValue => GetFloat(ref field, 3503);
    public float FightingCommanderValue => GetFloat(ref field, 3504);
    public float FightingStrategicsParam => GetFloat(ref field, 3505);
    public float FightingAngerStrategicsParam => GetFloat(ref field, 3506);
    public float FightingHpParam => GetFloat(ref field, 3507);
    public int GeneralSupplyOneGoldSeconds => GetInt(ref field, 4505);
    /// <summary>How long fresh troops hurry for nothing after a role was made.</summary>
    public int FreeSupplySeconds => GetCurCurConfigValue(4506).Split(';') is [_, var seconds] ? GameUtil.IntParse(seconds) : 0;

    // Equipment
    public int Rare1ReinforceLimit => GetInt(ref field, 1701);
    public int Rare2ReinforceLimit => GetInt(ref field, 1702);
    public int Rare3ReinforceLimit => GetInt(ref field, 1703);
    public int Rare4ReinforceLimit => GetInt(ref field, 1704);
    public int Rare5ReinforceLimit => GetInt(ref field, 1705);
    public int Rare6ReinforceLimit => GetInt(ref field, 1706);
    public float EquipScoreCoefficient => GetFloat(ref field, 1708);

    // City
    public int SilverCapacity => GetInt(ref field, 109);
    public int InitBuildCount => GetInt(ref field, 4901);
    public int AddBuildCountPlayerLevel => GetInt(ref field, 4902);
    public int AddBuildCountVipLevel => GetInt(ref field, 4903);

    // Chat
    public int ChatSystemQueueCount => GetInt(ref field, 3100);
    public int ChatShowTimeInterval => GetInt(ref field, 3101);
    public int ChatWorldCountryQueueCount => GetInt(ref field, 3102);
    public int ChatPrivateQueueCount => GetInt(ref field, 3103);
    public int MaxBlacklistCount => GetInt(ref field, 3105);
    public int MaxMarqueeQueueCount => GetInt(ref field, 3106);

    // Instances and arena
    /// <summary>Experience rate by level difference.</summary>
    public Dictionary<int, float> DicLevelDifArenaExpRate => field ??= GetCurCurConfigValue(3221).Split(';', StringSplitOptions.RemoveEmptyEntries)
        .Select(item => item.Split('|')).Where(parts => parts.Length == 2)
        .DistinctBy(parts => parts[0]).ToDictionary(parts => GameUtil.IntParse(parts[0]), parts => GameUtil.FloatParse(parts[1]));
    /// <summary>What a stage whose reference level is so high makes of the experience of a role of a level.</summary>
    public float ArenaExpRate(int reference, int level)
    {
        var ahead = Math.Clamp(reference - level, -7, 2);
        if (DicLevelDifArenaExpRate.TryGetValue(ahead, out var rate)) return rate;
        Log.Info("找不到经验加成系数：" + ahead);
        return 1;
    }

    public int InitArenaExpLevel => GetInt(ref field, 3224);
    public int ArenaExpRateOpenPlayerLevel => GetInt(ref field, 3225);

    // Guard posts
    public int[]? GuardDurationArr => field ??= Row(3304)?.parameter.Split(';') is { Length: 3 } parts ? [.. parts.Select(GameUtil.IntParse)] : null;
    public int GuardThirdDurationVipLevel => GetInt(ref field, 3308);
    public int GuardShowAwardSeconds => GetInt(ref field, 3309);
    public float GuardCostParm => GetFloat(ref field, 3312);

    // Camp choice
    public string WeiCampDesc => GetString(ref field, 4100);
    public string ShuCampDesc => GetString(ref field, 4101);
    public string WuCampDesc => GetString(ref field, 4102);
    public List<Release_ShowItemMessageVo> RecommendCampReward =>
        field ??= [.. Cells.Amounts(Row(4103)?.parameter ?? "").Select(reward => new Release_ShowItemMessageVo { itemId = reward.id, itemNum = reward.count })];
    public string DisrecommendText => GetString(ref field, 4106);

    // Assistant and menu tips
    public int AssistantTipsInterval => GetInt(ref field, 4610);
    public int AssistantTipsSingle => GetInt(ref field, 4611);
    public int FlagTipsKeepInterval => GetInt(ref field, 8202);
    public int FlagTipsHideInterval => GetInt(ref field, 8203);

    // Nation arena
    /// <summary>Opening hours of the nation arena.</summary>
    public Dictionary<int, List<int>> CountryArenaOpenTimeDic
    {
        get
        {
            var times = new Dictionary<int, List<int>>();
            foreach (var item in GetCurCurConfigValue(9001).Split(';', StringSplitOptions.RemoveEmptyEntries))
            {
                if (item.Split('|') is not [var key, var value]) Log.Error("curconfig配置数据错误: 9001");
                else if (times.TryGetValue(GameUtil.IntParse(key), out var list)) list.Add(GameUtil.IntParse(value));
                else times.Add(GameUtil.IntParse(key), [GameUtil.IntParse(value)]);
            }
            return times;
        }
    }

    // Parameters of tutorial steps, kept in "system_open"
    public int[]? DispatchGuideParams => GetGuideParams(ref field, 30062);
    public int[]? SkillGuideParams => GetGuideParams(ref field, 30063);
    public int[]? GKAndLCUpdadeGuideParams => GetGuideParams(ref field, 30064);
    public int[]? GKAndLCBuildGuideParams => GetGuideParams(ref field, 30066);
    public int[]? ArenaGuideParams => GetGuideParams(ref field, 30069);

    // What a minor may recharge at once and in all, and how many minutes a day he may play. Others have no such limit.
    public int GetOnceRechargeLimit() => Minor(9802, 9805);
    public int GetRechargeLimit() => Minor(9803, 9806);
    public int GetOnlineTime() => Minor(9804, 9807);

    int Minor(int child, int youth)
    {
        var limit = 0; // read anew each time: another user may be of another age
        return Release_LoginData.g_Ins.GetCurUser()?.age switch
        {
            >= 8 and <= 15 => GetInt(ref limit, child),
            16 or 17 => GetInt(ref limit, youth),
            _ => 0,
        };
    }

    /// <summary>A constant that has no name here, with real line breaks.</summary>
    public string GetCurCurConfigValue(int id) => tables.Get<Release_CurConfigConfigVo>(id)?.parameter.Trim().Replace("\\n", "\n") ?? "";

    public float GetCurConfigValue(int id) => GetCurCurConfigValue(id) is { Length: > 0 } text ? GameUtil.FloatParse(text) : 0;

    int GetInt(ref int cache, int id) => cache != 0 || Row(id) is not { } row ? cache : cache = GameUtil.IntParse(row.parameter);

    float GetFloat(ref float cache, int id) =>
        !GameUtil.EqualsFloat(cache, 0) || Row(id) is not { } row ? cache : cache = GameUtil.FloatParse(row.parameter);

    string GetString(ref string? cache, int id) => string.IsNullOrEmpty(cache) ? cache = Row(id)?.parameter ?? "" : cache;

    List<T> GetList<T>(ref List<T>? cache, int id, Func<string, T> parse) =>
        cache ??= [.. (Row(id)?.parameter ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries).Select(parse)];

    int[]? GetGuideParams(ref int[]? cache, int id) =>
        cache ??= tables.Get<Release_SystemOpenConfigVo>(id)?.level_unlock.Split('|').Select(GameUtil.IntParse).ToArray();

    Release_CurConfigConfigVo? Row(int id)
    {
        var row = tables.Get<Release_CurConfigConfigVo>(id);
        if (row == null) Log.Error("BCurConfigConfigVo not found : id = " + id);
        return row;
    }
}
