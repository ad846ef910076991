using System.Numerics;
using Game.World;

namespace Game.Conquer;

/// <summary>The region that the camp conquers: its towns, those taken, and what it brings.</summary>
public sealed class Release_ConquerMediator : Release_BaseMediator
{
    const int max_cityNum = 5, TownRewards = 3700;
    const float SmallIcon = 0.6f;
    const string Conquered = "ui_zfz_0006_01";

    readonly List<Release_ComponentConquerCity> citys = [];

    Release_Button btn_help = null!, btn_getrewards = null!;
    Release_Label lbl_sheave = null!, lbl_state_name = null!, lbl_conquername = null!, lbl_congratulate = null!, lbl_getrewards = null!;
    Release_Label lbl_cd = null!, lbl_d_tip = null!;
    Release_Sprite sp_state = null!, sp_conquered_bg = null!;
    Release_ScrollPanel spl_city_rewards = null!, spl_state_rewards = null!;
    Release_GameObject go_citys = null!, go_not_conquer = null!, go_conuqered_rewards = null!;
    Release_Grid grid_rewards = null!;
    bool isShowCD;
    double leftTime;

    static Release_ConquerData Data => Release_ConquerData.Ins;

    public string GetCurStateName => Release_ConquerData.RegionOf(Data.curConquerMessageVo)?.nameChinese ?? "";

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        for (var i = 0; i < max_cityNum; i++)
            if (go_citys.AddItem<Release_ComponentConquerCity>() is { } view) citys.Add(view);
        spl_city_rewards.ShowRewards(Cells.Amounts(CurConfigManager.g_Ins.GetCurCurConfigValue(TownRewards)), SmallIcon);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_help.SetClickDelegate(static _ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.conquer, null, "", Text(297)));
        btn_getrewards.SetClickDelegate(static _ => Data.SendGetRewardsReq());
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, false);
    }

    protected override void FirstOpen()
    {
        Data.OnGetRewards += GetRewrdsRspBack;
        Data.OnANewSheave += RefreshAll;
        Data.OnConquered += OnConquered;
        Data.OnUpdateCitys += OnUpdateCitys;
        Release_WorldData.Ins.UpdateCityDataPushMsgDelegate += towns =>
        {
            if (IsOpen) foreach (var town in towns) UpdateCitys(town.cityid);
        };
        BTimerMgr.Ins.AddTimerRepeat(_ => CallBackRefreshTime(), 1);
    }

    protected override void Destory() => citys.Clear();

    public override void UpdateWin() => RefreshAll();

    // ---- showing ----------------------------------------------------------------------------------------------

    public void RefreshAll()
    {
        if (!isInit) return;
        isShowCD = false;
        if (Data.curConquerMessageVo is not { } record) return;
        isShowCD = record.conquered;
        go_not_conquer.SetActive(!record.conquered);
        go_conuqered_rewards.SetActive(record.conquered);
        lbl_cd.SetActive(record.conquered);
        lbl_d_tip.SetActive(!record.conquered);
        sp_conquered_bg.SetSpriteAlpha(record.conquered ? 1 : 0);
        ShowRegion(record);
        if (record.conquered) ShowSpoils(record);
        lbl_sheave.Text = Text(295, record.inning);
        CallBackRefreshTime();
    }

    void ShowSpoils(Release_ConquerMessageVo record)
    {
        var waits = Role?.rcvOblast < record.inning;
        btn_getrewards.SetEnable(waits);
        lbl_getrewards.Text = Text(waits ? 16 : 15);
        sp_conquered_bg.SetSpriteName(Conquered);
        lbl_congratulate.Text = record.conquerworld ? Text(293) : Text(294, GetCurStateName);
        grid_rewards.ClearItem();
        foreach (var reward in record.conquerworld ? Data.conquerWordRewards : Release_ConquerData.RegionOf(record)?.rewards ?? [])
            grid_rewards.AddItem<Release_ComponentItemView>()?.ShowItem(reward.id, reward.num);
        grid_rewards.Reposition();
    }

    void ShowRegion(Release_ConquerMessageVo record)
    {
        if (Release_ConquerData.RegionOf(record) is not { } row) return;
        sp_state.SetSpriteName(row.pic);
        sp_state.Snap();
        lbl_state_name.Text = row.nameChinese;
        lbl_conquername.Text = Text(296, row.nameChinese);
        foreach (var (place, view) in citys.Index())
        {
            view.SetActive(place < row.citys.Length);
            if (place >= row.citys.Length) continue;
            view.PlayEffZF(false);
            view.go!.LocalPosition = new(place < row.positions.Length ? row.positions[place] : default, 0);
            view.RefreshUI(row.citys[place]);
        }
        spl_state_rewards.ShowRewards(row.rewards.Select(static r => (r.id, r.num)), SmallIcon);
    }

    public void UpdateCitys(int cityID)
    {
        if (Data.curConquerMessageVo is not { conquered: false }) return;
        foreach (var view in citys.Where(view => view.cityID == cityID)) view.RefreshUI(cityID);
    }

    void CallBackRefreshTime()
    {
        if (!IsOpen || !isShowCD || Data.curConquerMessageVo is not { } record) return;
        leftTime = (record.nextTime - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds;
        if (leftTime > 0) lbl_cd.Text = Text(784) + "　" + GameUtil.GetTimeString((int)leftTime);
    }

    // ---- what the model tells ---------------------------------------------------------------------------------

    void GetRewrdsRspBack()
    {
        lbl_getrewards.Text = Text(15);
        btn_getrewards.SetEnable(false);
    }

    /// <summary>The moment of victory: banners over all towns, then the great one, then the spoils.</summary>
    void OnConquered(bool world)
    {
        if (!IsOpen) return;
        foreach (var view in citys) view.PlayEffZF(true);
        BTimerMgr.Ins.AddTimer(_ =>
        {
            sp_conquered_bg.SetSpriteName(Conquered);
            Stage.Current.Tweens.Start(0f, 1f, 0.5f, sp_conquered_bg.SetSpriteAlpha);
            BTimerMgr.Ins.AddTimer(_ => RefreshAll(), 1);
        }, 1);
    }

    void OnUpdateCitys(List<int> taken)
    {
        if (!IsOpen) return;
        foreach (var town in taken) citys.Find(view => view.cityID == town && !view.IsMarked)?.RefreshUI(town);
    }
}

/// <summary>A town of the region. A click leads to it on the map.</summary>
public sealed class Release_ComponentConquerCity : Release_BaseComponentView
{
    const string Taken = "ui_zfz_0002_01";

    /// <summary>Where name and mark stand, by the class of the town.</summary>
    static readonly (Vector2 Name, Vector2 Mark)[] s_places =
    [
        (new(0, -61), new(0, 0)),
        (new(8, -41), new(2, 37)),
        (new(6, -28), new(3, 44)),
        (new(20, -24), new(9, 40)),
    ];

    Release_Sprite sp_city = null!, sp_state = null!;
    Release_Label lbl_name = null!;
    Release_Button btn_city = null!;
    Node? eff_zf;

    public Release_TownVo? townVo;
    public int cityID;

    public bool IsMarked => sp_state.GetActive();

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_city.SetClickDelegate(_ => OnBtnCityClicked());
    }

    public void RefreshUI(int town)
    {
        cityID = town;
        townVo = Release_WorldData.Ins.GetTownVo(town);
        if (townVo is not { messageVo: { } record }) return;
        sp_city.SetSpriteName(BCountryWarMgr.Ins.GetTownSpriteName(record));
        lbl_name.Text = townVo.configVo?.nameChinese ?? "";
        sp_state.SetActive(Release_ConquerData.Ins.curConquerMessageVo?.conqueredCitys.Contains(town) == true);
        sp_state.SetSpriteName(Taken);
        if (record.towntap is < 1 or > 4) return;
        (lbl_name.Position, sp_state.Position) = s_places[record.towntap - 1];
    }

    public void PlayEffZF(bool show)
    {
        if (show) eff_zf ??= Release_EffectManager.g_Ins.PlayUiEffect("zhengfuzhou", sp_city.Go, sp_city.GetWidget(), 0, true);
        eff_zf?.SetActive(show);
    }

    void OnBtnCityClicked()
    {
        Screen<Release_ConquerMediator>()?.Close();
        MediatorMgr.g_Ins.OpenWorld();
        Screen<Release_WorldMapMediator>()?.SetMapPos(cityID, DirectArrowState.CityDirect);
    }
}
