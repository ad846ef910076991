using Game.Fight;
using Game.Rank;

namespace Game.World;

public enum StateOfWar { Atk, Def, None }

/// <summary>A town over which the country war is fought: how both sides hold out, and whether the player has a part in it.</summary>
public sealed class Release_ComponentWarOrderItem : Release_BaseComponentView
{
    const int Decided = 497, NotOurs = 498, Go = 17, NoPart = 499;

    Release_Sprite sp_city = null!;
    Release_Label lbl_city = null!, lbl_atk_camp = null!, lbl_atk_hp = null!, lbl_def_camp = null!, lbl_def_hp = null!;
    Release_Label lbl_wait_count = null!, lbl_tip = null!;
    Release_Button btn_go = null!;

    public int curCityID { get; private set; }
    public StateOfWar myState { get; private set; } = StateOfWar.None;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_go.SetClickDelegate(_ => OnBtnGoClicked());
        panel.SetTexts(("lbl_d_atk", 664), ("lbl_d_def", 665), ("lbl_d_wait", 666));
    }

    public void UpdateItem(Release_TownVo town)
    {
        curCityID = town.townId;
        if (town.messageVo is not { } record) return;
        var war = BCountryWarMgr.Ins;
        sp_city.SetSpriteName(war.GetTownSpriteName(record));
        lbl_city.Text = town.configVo?.name ?? "";
        (lbl_atk_camp.Text, lbl_def_camp.Text) = (war.GetCampName(record.atkCamp), war.GetCampName(record.camp));
        (lbl_atk_hp.Text, lbl_def_hp.Text) = ($"({record.enemyNum}%)", $"({record.defNum}%)");
        lbl_wait_count.Text = GetMyCampWaitNum(record).ToString();
        var decided = Math.Abs(record.enemyNum - record.defNum) >= 100;
        lbl_tip.Text = Text(decided ? Decided : myState == StateOfWar.None ? NotOurs : Go);
        btn_go.SetEnable(!decided);
        btn_go.SetSpriteName(myState == StateOfWar.None ? "ui_button_red_disabled" : "ui_button_red"); // a click says why he can't go
    }

    /// <summary>How many of the player's side are there; tells his part too.</summary>
    public int GetMyCampWaitNum(Release_TownMessageVo record)
    {
        if (Role is not { } role || Game.Alliance.Release_AllianceData.Current is not { } alliance) return 0;
        var isOurs = alliance.State != 0
            ? alliance.Camps.Contains(record.camp) == alliance.Camps.Contains(role.camp)
            : record.camp == role.camp;
        var mayAttack = alliance.State != 0 || record.atkCamp == role.camp;
        myState = isOurs ? StateOfWar.Def : mayAttack ? StateOfWar.Atk : StateOfWar.None;
        return myState switch { StateOfWar.Atk => record.atkPlayers, StateOfWar.Def => record.defPlayers, _ => 0 };
    }

    public void UpdateView()
    {
        if (Release_WorldData.Ins.GetTown(curCityID) is { } town) UpdateItem(town);
    }

    void OnBtnGoClicked()
    {
        if (myState == StateOfWar.None) MediatorMgr.g_Ins.OpenTipsMediator(NoPart);
        else if (BattleMgr.g_Ins.curSceneId == curCityID) MediatorMgr.g_Ins.OpenBattle();
        else
        {
            Screen<Release_CountryWarMediator>()?.Close();
            MediatorMgr.g_Ins.OpenWorld();
            Screen<Release_WorldMapMediator>()?.SetMapPos(curCityID, DirectArrowState.None);
        }
    }
}

/// <summary>A camp among the three, by the wars that it won this week.</summary>
public sealed class Release_ComponentWarRankItem : Release_BaseComponentView
{
    const int Vacant = 616;

    Release_Sprite sp_rank_num = null!, sp_country = null!;
    Release_Label lbl_country = null!, lbl_win_count = null!, lbl_monarch_name = null!;
    public Release_ScrollPanel spl_warrank_view = null!;
    public int index { get; private set; }

    public override void GetCom() => panel!.Fill(this);

    public void Init(int index)
    {
        this.index = index;
        sp_rank_num.SetSpriteName(BCountryWarMgr.Ins.GetRankSprName(index));
        lbl_monarch_name.SetColor(BCountryWarMgr.Ins.GetRankColor(index));
        ShowRewards(index);
    }

    void ShowRewards(int index)
    {
        var (ids, counts) = (Release_CountryWarData.Ins.warRankRewardsID, Release_CountryWarData.Ins.warRankRewardsNum);
        if (index >= ids.Length || index >= counts.Length) return;
        foreach (var (id, count) in ids[index].Split('|').Zip(counts[index].Split('|')))
            spl_warrank_view.AddItem<Release_ComponentItemView>()?.ShowItem(GameUtil.IntParse(id), GameUtil.IntParse(count), 0.7f);
        spl_warrank_view.Reposition(true, false);
    }

    public void UpdateItem(int country, int winCount, string name)
    {
        BCountryWarMgr.Ins.SetCountryFlag(country, sp_country, lbl_country, 1);
        lbl_win_count.Text = winCount.ToString();
        lbl_monarch_name.Text = name == "" ? Text(Vacant) : name;
    }
}

/// <summary>One of the few rows that show a long board. It asks for what comes next when it is moved there.</summary>
public abstract class CountryWarBoardRow : Release_BaseComponentView
{
    const int Page = 5, FirstTrigger = -8;

    int lastIndex;
    public int curIndex { get; private set; }

    protected abstract RankTagType Board { get; }
    protected abstract void Show(Release_RankMessageVo row);

    public override void GetCom() => panel!.Fill(this);

    /// <summary>Places are counted downwards: 0, -1, -2.</summary>
    public void SetIndex(int index)
    {
        curIndex = index;
        if (index > FirstTrigger) return;
        if ((FirstTrigger - index) % Page == 0)
        {
            if (index < lastIndex) Ask(5 - index, 9 - index);
            else if (index > lastIndex && index < -10) Ask(-index - 9, -index - 5);
            else if (index > lastIndex) Ask(0, 3);
        }
        lastIndex = index;
    }

    void Ask(int start, int end) => Release_CountryWarData.Ins.SendGetRankReq(Board, start, end);

    public void UpdateItem(List<Release_RankMessageVo> rows)
    {
        if (rows.Find(r => r.rank == -curIndex) is { } row) Show(row);
    }
}

/// <summary>A player among those with the most points.</summary>
public sealed class Release_ComponentPointRankItem : CountryWarBoardRow
{
    Release_Sprite sp_rank_num = null!, sp_country = null!;
    Release_Label lbl_rank_num = null!, lbl_name = null!, lbl_country = null!, lbl_point = null!, lbl_reward_count = null!;

    static bool Today => Screen<Release_CountryWarMediator>() is { IsPointRankTodayChecked: true };

    protected override RankTagType Board => Screen<Release_CountryWarMediator>()!.GetPointRankReqType;

    protected override void Show(Release_RankMessageVo row)
    {
        var war = BCountryWarMgr.Ins;
        var medal = war.GetRankSprName(row.rank);
        sp_rank_num.SetActive(medal != "");
        sp_rank_num.SetSpriteName(medal);
        lbl_rank_num.SetActive(medal == "");
        lbl_rank_num.Text = (row.rank + 1).ToString();
        lbl_name.Text = row.name;
        lbl_name.SetColor(war.GetRankColor(row.rank));
        lbl_point.Text = (Today ? row.contrywarDayIntegral : row.contrywarTotalIntegral).ToString();
        lbl_reward_count.Text = war.GetRewardsCountByRank(Today ? 1 : 2, row.rank).ToString();
        war.SetCountryFlag(row.camp, sp_country, lbl_country, 1);
    }
}

/// <summary>How a fight over a town ended.</summary>
public sealed class Release_ComponentWarReportItem : CountryWarBoardRow
{
    Release_Sprite sp_atk_resultbg = null!, sp_atk_country1 = null!, sp_atk_country2 = null!, sp_atk_result = null!;
    Release_Sprite sp_def_resultbg = null!, sp_def_country1 = null!, sp_def_country2 = null!, sp_def_result = null!;
    Release_Label lbl_atk_country1 = null!, lbl_atk_country2 = null!, lbl_def_country1 = null!, lbl_def_country2 = null!;
    Release_Label lbl_center_cityname = null!, lbl_endtime = null!;

    protected override RankTagType Board => RankTagType.CountryWarReportType;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        panel.SetTexts(("lbl_d_atk", 661), ("lbl_d_def", 662), ("lbl_d_fight", 663));
    }

    protected override void Show(Release_RankMessageVo row)
    {
        Side(row.contrywar_atkcamp, sp_atk_country1, lbl_atk_country1, sp_atk_country2, lbl_atk_country2);
        Side(row.contrywar_defcamp, sp_def_country1, lbl_def_country1, sp_def_country2, lbl_def_country2);
        Result(row.contrywar_atkvectory, sp_atk_resultbg, sp_atk_result);
        Result(!row.contrywar_atkvectory, sp_def_resultbg, sp_def_result);
        sp_atk_resultbg.Go.LocalScale = sp_def_resultbg.Go.LocalScale = new(row.contrywar_atkvectory ? -1 : 1, 1, 1);
        lbl_center_cityname.Text = Release_WorldData.Ins.GetTown(row.contrywar_cityid)?.configVo?.name ?? "";
        lbl_endtime.Text = row.contrywar_over_time.ToString("yyyy-MM-dd HH:mm:ss", System.Globalization.CultureInfo.InvariantCulture);
    }

    static void Side(int[] camps, Release_Sprite flag, Release_Label name, Release_Sprite otherFlag, Release_Label otherName)
    {
        if (camps.Length > 0) BCountryWarMgr.Ins.SetCountryFlag(camps[0], flag, name, 1);
        otherFlag.SetActive(camps.Length > 1);
        otherName.SetActive(camps.Length > 1);
        if (camps.Length > 1) BCountryWarMgr.Ins.SetCountryFlag(camps[1], otherFlag, otherName, 1);
    }

    static void Result(bool won, Release_Sprite ground, Release_Sprite word)
    {
        ground.SetSpriteName(won ? "ui_Gz_Part02" : "ui_Gz_Part03");
        word.SetSpriteName(won ? "ui_Gz_win01" : "ui_Gz_Fail01");
    }
}
