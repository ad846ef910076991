using Game.Fight;
using Game.Guide;
using Game.Rank;

namespace Game.World;

/// <summary>The rules of the country war, as its battles and windows use them.</summary>
public sealed class Release_CountryWarData : Release_BaseData
{
    const int Rules = 800001;

    public static Release_CountryWarData Ins => DataMgr.g_Ins.GetBaseData<Release_CountryWarData>()!;

    public int countryWarOpenWorldLevel { get; private set; }
    public int countryWarOpenPlayerLevel { get; private set; }
    /// <summary>The hour at which each of the day's wars begins, and how many minutes it lasts.</summary>
    public int[] countryWarSrartHours { get; private set; } = [];
    public int[] countryWarDurationMin { get; private set; } = [];
    public int countryWarSelfMaxNum { get; private set; }
    public int countryWarTotalMaxNum { get; private set; }
    public int countryWarBattleFieldId { get; private set; }
    public List<int> countryWarCanUseItems { get; private set; } = [];
    /// <summary>What the camps earn by their places: items and counts of each place, with | between them.</summary>
    public string[] warRankRewardsID { get; private set; } = [];
    public string[] warRankRewardsNum { get; private set; } = [];
    /// <summary>The places from which on there are so many points' rewards, for a day's points and for all.</summary>
    public List<int> pointRankGearsToday { get; private set; } = [];
    public List<int> pointRankNumToday { get; private set; } = [];
    public List<int> pointRankGearsTotal { get; private set; } = [];
    public List<int> pointRankNumTotal { get; private set; } = [];
    /// <summary>Points of a day that a place on the board takes.</summary>
    public int todayRankNeedPoint { get; private set; }
    /// <summary>The most that cheering gives a side, in percent.</summary>
    public int cheerAtkLimit { get; private set; }
    public int cheerHamfLimit { get; private set; }
    /// <summary>A guard leaves when his wall has no more than so many percent.</summary>
    public int[] coutryWarGuards { get; private set; } = [];
    /// <summary>The decisive phase: the last seconds, or a wall with so many percent.</summary>
    public int decisiveTime { get; private set; }
    public int decisiveHp { get; private set; }

    /// <summary>A war was entered that the battle screen hasn't shown yet.</summary>
    public bool enterNewCountryWar { get; set; }

    public override void Init()
    {
        var settings = CurConfigManager.g_Ins;
        var windows = Cells.Amounts(settings.GetCurCurConfigValue(8001));
        (countryWarSrartHours, countryWarDurationMin) = ([.. windows.Select(static w => w.id)], [.. windows.Select(static w => w.count)]);
        todayRankNeedPoint = (int)settings.GetCurConfigValue(8007);
        countryWarCanUseItems = Cells.Ints(settings.GetCurCurConfigValue(8020));
        (warRankRewardsID, warRankRewardsNum) = (settings.GetCurCurConfigValue(8004).Split(';'), settings.GetCurCurConfigValue(8005).Split(';'));
        (pointRankGearsToday, pointRankNumToday) = (Cells.Ints(settings.GetCurCurConfigValue(8010)), Cells.Ints(settings.GetCurCurConfigValue(8011)));
        (pointRankGearsTotal, pointRankNumTotal) = (Cells.Ints(settings.GetCurCurConfigValue(8013)), Cells.Ints(settings.GetCurCurConfigValue(8014)));
        if (Row<Release_WorldWarConfigVo>(Rules) is not { } row) return;
        (countryWarOpenWorldLevel, countryWarOpenPlayerLevel) = (row.openlevel, row.requirelevel);
        (countryWarSelfMaxNum, countryWarTotalMaxNum, countryWarBattleFieldId) = (row.armylimit, row.totalarmylimit, row.battleFieldId);
        (cheerAtkLimit, cheerHamfLimit) = ((int)row.fighting_atk_limit, (int)row.fighting_dgerdt_limit);
        (coutryWarGuards, decisiveTime, decisiveHp) = (row.guards, row.last_time * 60, row.last_hp);
    }

    public override void Reset() => enterNewCountryWar = false;

    public void SendReqCheer() => NetManager.Ins.SendSocket(new Release_CheerReqSendVo { sceneid = BattleMgr.g_Ins.curSceneId });

    // ---- boards -----------------------------------------------------------------------------------------------

    static BCountryWarBattleView? Shown => Screen<Release_BattleMediator>() is { IsOpen: true } screen ? screen.countryWarBattleView : null;

    public void SendGetRankReq(RankTagType type, int start, int end) =>
        NetManager.Ins.SendSocket(new Release_GetRankReqSendVo { type = (int)type, start = start, end = end });
    public void SendGetRankMetaReq(RankTagType type) => NetManager.Ins.SendSocket(new Release_GetRankMetaReqSendVo { type = (int)type });

    /// <summary>The rows that the window has been sent since its list began.</summary>
    public readonly List<Release_RankMessageVo> curPointRankList = [], curReportRankList = [];

    static Release_CountryWarMediator? Window => Screen<Release_CountryWarMediator>() is { IsOpen: true } window ? window : null;

    /// <summary>The window takes only rows of the board that it shows, as those of the other may come late. The battle shows the day's.</summary>
    public void UpdateGameCountryRank(Release_GetRankRespMessageVo vo)
    {
        var board = (RankTagType)vo.type;
        if (board == RankTagType.CountryWarDayPointType) Shown?.RefreshGameRank(vo.ranklist);
        if (Window is { } window && window.GetPointRankReqType == board) window.OnGetPointRankBack(Merge(curPointRankList, vo.ranklist));
    }

    public void UpdateWarRank(Release_GetRankRespMessageVo vo) => Window?.UpdateWarRankViews(vo.ranklist);

    public void UpdateReportRank(Release_GetRankRespMessageVo vo)
    {
        if (Window is { } window) window.OnGetReportRankBack(Merge(curReportRankList, vo.ranklist));
    }

    static int Merge(List<Release_RankMessageVo> kept, List<Release_RankMessageVo> rows)
    {
        foreach (var row in rows)
            if (kept.FindIndex(r => r.rank == row.rank) is >= 0 and var place) kept[place] = row;
            else kept.Add(row);
        return kept.Count;
    }

    public void UpdateMyRankInGame(Release_GetRankMetaRespMessageVo vo)
    {
        Shown?.UpdateMyRank(vo);
        Window?.ShowOwnPoints(vo.cityWarPoint);
    }
}

/// <summary>Until when a country war lasts, and its sides and camps, as they are named and painted.</summary>
public sealed class BCountryWarMgr
{
    public static readonly BCountryWarMgr Ins = new();

    /// <summary>By the server's time.</summary>
    public DateTime countryWarEndTime { get; private set; }
    public int SecondsLeft => World.Release_WorldData.Ins.GetDeltaTime(countryWarEndTime);

    public void SetCountryWarEndTime(int leftTime) => countryWarEndTime = leftTime > 0 ? TimeSystemMgr.g_Ins.ServerTime.AddSeconds(leftTime) : default;
    public bool IsCountryOpen() => TimeSystemMgr.g_Ins.ServerTime < countryWarEndTime;

    public void OnCountryWarStart(int remaingTime)
    {
        SetCountryWarEndTime(remaingTime);
        Log.Info("国战剩余时间：" + countryWarEndTime);
        var effect = remaingTime > 0 ? "guozhankaishi" : "guozhanjieshu";
        if (Release_GuideMgr.Ins.isGuideComplete) Screen<Release_FullScreenEffectMediator>()?.PlayEffect(effect);
        Screen<Else.Release_MenuMediator>()?.multiMenuView.RefreshBtnCountryWar();
        Screen<Release_CountryWarMediator>()?.OnCountryWarOpenOrEnd(remaingTime);
    }

    /// <summary>A town's walls have suffered.</summary>
    public void OnTownHpUpdate(int cityID)
    {
        if (Screen<Release_CountryWarMediator>() is { IsOpen: true } window) window.UpdateOrderItemHp(cityID);
    }

    public string GetCountryName(int country) => country is >= 1 and <= 3 ? Text(154 + country) : "";

    public string GetCampName(int camp) => Game.Alliance.Release_AllianceData.Current switch
    {
        null => "",
        { State: not 0, Camps: [var first, var second, ..] } when camp == first || camp == second => Text(272, GetCountryName(first), GetCountryName(second)),
        _ => Text(273, GetCountryName(camp)),
    };

    /// <summary>Whether the player's side attacks in the battle that is shown.</summary>
    public bool IsAtkOnCountryWar()
    {
        if (Role is not { } role) return false;
        if (Release_WorldData.Ins?.GetTown(BattleMgr.g_Ins.curSceneId)?.messageVo is not { } town) return false;
        if (Game.Alliance.Release_AllianceData.Current is not { } alliance) return false;
        return alliance.State != 0 && !alliance.Camps.Contains(town.camp) ? role.camp != town.camp : role.camp == town.atkCamp;
    }

    /// <summary>A camp's plate, tall as a flag or flat; 99 is the two that stand together.</summary>
    public void SetCampBgAndWorld(int camp, Release_Sprite sp_camp, Release_Label lbl_camp, bool isSetFlag)
    {
        var (text, flag, plate, top, bottom) = camp switch
        {
            1 => (155, "ui_gz0009_04", "ui_gz0001_02", "fff2dd", "89fff5"),
            2 => (156, "ui_gz0009_02", "ui_gz0001_01", "ffffff", "a06d32"),
            3 => (157, "ui_gz0009_03", "ui_gz0001_03", "ffffff", "72cd0a"),
            _ => (274, "ui_gz0009_01", "ui_gz0009_01", "ffffff", "f59d2b"),
        };
        sp_camp.SetSpriteName(isSetFlag ? flag : plate);
        lbl_camp.Text = Text(text);
        lbl_camp.uiLabel.SetGradient(Release_Const.GetColor(top), Release_Const.GetColor(bottom));
    }

    public void SetCountryFlag(int country, Release_Sprite sp_country, Release_Label lbl_country, int uiType)
    {
        lbl_country.Text = Text(154 + country);
        sp_country.SetSpriteName(uiType == 1 ? $"icon_ph_000{country}_01" : "");
    }

    /// <summary>Medals and colours of the first three places, counted from 0.</summary>
    public string GetRankSprName(int index) => index is >= 0 and <= 2 ? $"word_ph_000{index + 1}_01" : "";
    public Engine.Color GetRankColor(int index) => Release_Const.GetColor(index switch { 0 => "E1DB79", 1 => "5966A3", 2 => "8D685A", _ => "DCDCD2" });

    /// <summary>What a place earns by a day's points (1) or by all of them (2).</summary>
    public int GetRewardsCountByRank(int type, int rank)
    {
        var data = Release_CountryWarData.Ins;
        if (rank < 0 || type is not (1 or 2)) return 0;
        var (gears, counts) = type == 1 ? (data.pointRankGearsToday, data.pointRankNumToday) : (data.pointRankGearsTotal, data.pointRankNumTotal);
        return gears.Zip(counts).TakeWhile(gear => rank + 1 >= gear.First).LastOrDefault().Second;
    }

    public string GetTownSpriteName(Release_TownMessageVo town) =>
        town is { towntap: >= 2 and <= 4, camp: >= 1 and <= 3 } ? $"pic_sj_000{town.towntap}_0{town.camp}" : "";
}
