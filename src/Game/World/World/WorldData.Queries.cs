using Game.Activity;
using Game.AlienInvasion;

namespace Game.World;

public sealed partial class Release_WorldData
{
    readonly List<Release_TownVo> countryWarList = [];

    static int MyCamp => Role?.camp ?? 0;
    static bool Rebels(Release_TownVo town) => town.messageVo.status == (int)EM_CityStatus.Rebellion;

    // ---- towns ------------------------------------------------------------------------------------------------

    List<int> Ids(Func<Release_TownVo, bool> which) => [.. from town in dicWorldTownType_Vo.Values where which(town) select town.townId];

    public List<int> GetMyTampTown() => GetTownListByCamp(MyCamp);
    public List<int> GetTownListByCamp(int camp) => Ids(t => t.messageVo.camp == camp && !Rebels(t));
    public List<int> GetMyTampTownByTap(int townTap) => Ids(t => t.messageVo.camp == MyCamp && t.messageVo.towntap == townTap);

    /// <summary>Towns that the own side may attack: those across the alliance line, or all foreign ones while there is no alliance.</summary>
    public List<int> GetArmyTownList() => Game.Alliance.Release_AllianceData.Current is { State: not 0 }
        ? Ids(t => CheckCampInAllianceCamps(MyCamp) != CheckCampInAllianceCamps(t.messageVo.camp) && !Rebels(t))
        : Ids(t => t.messageVo.camp != MyCamp && !Rebels(t));

    public bool CheckCampInAllianceCamps(int camp) => Game.Alliance.Release_AllianceData.Current?.Camps.Contains(camp) == true;

    /// <summary>A camp stands by itself and, while there is an alliance, by its ally.</summary>
    public static bool StandTogether(int camp, int other)
    {
        if (camp == other) return true;
        return Game.Alliance.Release_AllianceData.Current is { State: not 0 } alliance && alliance.Camps.Contains(camp) && alliance.Camps.Contains(other);
    }

    public int GetArmyStarCityID() => GetArmyTownList().Find(id => GetTown(id)!.messageVo.star > 0);

    /// <summary>The towns of the country war, in a list that the next call fills anew.</summary>
    public List<Release_TownVo> GetAllCountryWarTownVo()
    {
        countryWarList.Clear();
        if (Role is { } role) countryWarList.AddRange(dicWorldTownType_Vo.Values.Where(t => getCityRealState(role.camp, t.messageVo) == RealState.bothBattle));
        return countryWarList;
    }

    public List<Release_TownVo> GetAlienInvasionList(int camp) =>
        [.. dicWorldTownType_Vo.Values.Where(t => t.messageVo.status == (int)EM_CityStatus.Invade && t.messageVo.camp == camp)];

    public bool HadMyCampRebel() =>
        Role is { } role && dicWorldTownType_Vo.Values.Any(t => !IsCapital(t.townId) && getCityRealState(role.camp, t.messageVo) == RealState.rebelState);

    public static bool IsCapital(int town) => Capitals.Contains((KindCityID)town);

    public int FindKindCityByCamp()
    {
        if (Role is not { } role) return 0;
        if (role.camp is >= 1 and <= 3) return (int)Capitals[role.camp - 1];
        Log.Info("找不到都城城池ID");
        return 0;
    }

    public string GetStateNameByID(int state)
    {
        if (state is >= 1 and <= 13) return Text(196 + state);
        Log.Error("没有该州名字类型");
        return "";
    }

    /// <summary>How an invaded town is defended.</summary>
    public Release_CountrydefenseConfigVo? GetCountryDefConfigByTownVo(int cityId) => GetTown(cityId) is { configVo: { } row, messageVo: var record }
        ? Row<Release_CountrydefenseConfigVo>(810000 + row.battleFieldId * 100 + record.towntap) : null;

    /// <summary>What the city-wall activity makes of a reward.</summary>
    public float GetDoubleDelta(long rewardId)
    {
        if (Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.CityWallDouble)?.messageVo is not { } activity) return 1;
        var rank = Release_AtkTownRewardData.Ins.dicAtkTownRewardType_Vo.GetValueOrDefault(rewardId)?.rankIndex ?? -1;
        var place = Math.Max(0, Cells.Ints(activity.param1).IndexOf(rank));
        return activity.param2.Split(';').ElementAtOrDefault(place) is { } factor ? GameUtil.FloatParse(factor) : 1;
    }

    // ---- government affairs -----------------------------------------------------------------------------------

    /// <summary>Affairs differ by bands of so many levels.</summary>
    public static int AffairBand => (int)Math.Ceiling((Role?.level ?? 0) / (double)CurConfigManager.g_Ins.GetCurConfigValue(2603));

    static List<Release_EventConfigVo> Events => Release_ConfigManager.g_Ins.GetList<Release_EventConfigVo>() ?? [];
    static Release_EventConfigVo? Event(int id) => Row<Release_EventConfigVo>(id);

    /// <summary>The affairs on offer now. One that several kinds drew stands there several times, each for a town of its own.</summary>
    public List<int> FindAffairId()
    {
        var (types, band) = (RandomAffairID(), AffairBand);
        var running = goveAffProgressInfosList.Select(a => a.gaId).ToHashSet();
        return
        [
            .. from row in Events
               where !running.Contains(row.id)
               from type in types
               where row.type2 == type
               from level in row.level_cvList
               where level == band
               select row.id,
        ];
    }

    /// <summary>Own towns without an affair, the larger ones first. Capitals get none.</summary>
    public List<int> FindAllocationTowns()
    {
        var busy = goveAffProgressInfosList.Select(a => a.cityId).ToHashSet();
        return [.. GetMyTampTownByTap(2).Concat(GetMyTampTownByTap(3)).Concat(GetMyTampTownByTap(4)).Where(id => !busy.Contains(id))];
    }

    const int DrawnInCountryWar = 101, DrawnInNeedOfGrain = 100;

    public List<int> RandomAffairID()
    {
        var drawn = new List<int>();
        var war = BCountryWarMgr.Ins.IsCountryOpen();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_EventRandomConfigVo>() ?? [])
        {
            if (row.id == DrawnInCountryWar != war) continue;
            var (kinds, chances) = (Cells.AllInts(row.Random_id), Cells.AllInts(row.probability));
            if (war || row.Random_type == "1")
            {
                if (row.id == DrawnInNeedOfGrain && !NeedsGrain()) continue;
                drawn.AddRange(kinds.Zip(chances).Where(pair => RandomSelectAll(pair.Second)).Select(pair => pair.First));
            }
            else if (row.Random_type == "2")
            {
                if (RandomSelectOne(chances) is >= 0 and var place && place < kinds.Count) drawn.Add(kinds[place]);
                else Log.Info("N选1下标找不到");
            }
        }
        return drawn;
    }

    static bool NeedsGrain()
    {
        if (Role is not { } role) return false;
        if (role.grain_capacity != 0) return (float)role.food / role.grain_capacity < CurConfigManager.g_Ins.GetCurConfigValue(2612);
        Log.Info("分母不能为0");
        return false;
    }

    static int Roll() => 1 + RandomUtil.RandomInt(99);

    /// <summary>A roll in percent.</summary>
    public bool RandomSelectAll(int prob) => Roll() < prob;

    /// <summary>The place of the first of the rising thresholds that a roll doesn't pass, or -1.</summary>
    public int RandomSelectOne(List<int> probArray)
    {
        var roll = Roll();
        return probArray.FindIndex(threshold => threshold >= roll);
    }

    public int FindAffairEventID(int littleType)
    {
        var band = AffairBand.ToString();
        return Events.FindLast(row => row.type2 == littleType && (littleType != (int)LittleType.CallWorker || row.level_cv == band))?.id ?? 0;
    }

    /// <summary>An own town where there is land to farm, else one with a mine.</summary>
    public int FindAffairsCityID()
    {
        var towns = GetMyTampTown();
        int With(LittleType type) => towns.Find(id => GetTown(id)?.affairVo is { } affair && Event(affair.gaId)?.type2 == (int)type);
        return With(LittleType.Tonden) is not 0 and var town ? town : With(LittleType.Mining);
    }

    /// <summary>The first offered affair that the aide may handle, before all others one that the player can pay for.</summary>
    public Release_GoveAffProgressInfoMessageVo? GetAutoAffairVo()
    {
        var aide = Assistant.Release_PrivilegeAssistantData.Ins;
        return GetMyTampTown().Select(id => GetTown(id)!.affairVo)
            .Where(affair => affair is { isStart: false } && Event(affair.gaId) is { } row && aide.Handles(row.type2))
            .OrderByDescending(static affair => IsPayable(affair!.gaId)).FirstOrDefault();
    }

    public static bool IsPayable(int gaId) => Event(gaId) is { } row
        && row.need_idList.Zip(row.need_numList).All(static cost => MediatorMgr.g_Ins.GetLackItemDelegate(cost.First, cost.Second) == null);

    /// <summary>The road behind the troops in battle is cut.</summary>
    public void ShowCutRoadEffect() => Screen<Fight.Release_BattleMediator>()?.ShowCutRoad();

    // ---- the server's time ------------------------------------------------------------------------------------

    /// <summary>Whole seconds until then, 0 when it is past.</summary>
    public int GetDeltaTime(DateTime endTime) => Math.Max(0, (int)(endTime - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds);

    /// <summary>Whole seconds since then, 0 when it is still to come.</summary>
    public int GetDeltaTimeStart(DateTime startTime) => Math.Max(0, (int)(TimeSystemMgr.g_Ins.ServerTime - startTime).TotalSeconds);

    /// <summary>Milliseconds since 1970 in UTC, as a local time.</summary>
    public DateTime JavaTimeToCshapeTime(long javaTime) => TimeHelper.TicksToDateTime(javaTime, true);
    public long CsahpeTimeToJavaTime(DateTime cshapeTime) => TimeHelper.Since1970(cshapeTime).Ticks / TimeSpan.TicksPerMillisecond;
}
