using Game.Assistant;
using Game.Vip;

namespace Game.World;

/// <summary>Something that the fief can make, and how far it is.</summary>
public sealed class Release_BuildItemComponent : Release_BaseComponentView
{
    public Release_Button btn_item = null!;
    Release_Sprite sp_item_border = null!, sp_reward_image = null!, sp_selected_icon = null!, sp_build_statebg = null!;
    public Release_Sprite sp_redPoint = null!;
    Release_Label lbl_build_state = null!, lbl_build_name = null!, lbl_time = null!;
    BCProgressBar time_hp = null!;

    int itemID;

    public override void GetCom() => panel!.Fill(this);

    public void RefreshItem(int configId)
    {
        if (Row<Release_ProductionConfigVo>(configId) is not { } row) return;
        itemID = configId;
        lbl_build_name.Text = row.name;
        if (row.frame is >= 1 and <= 6) sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + row.frame);
        sp_reward_image.SetSpriteName(row.icon);
        UpdateUI(configId);
    }

    public void UpdateUI(int itemID)
    {
        if (Release_FiefBuildingData.Ins.GetFiefBuildingVo(itemID) is not { configVo: { } row } item) return;
        time_hp.SetActive(item.State == ItemBuildState.Building);
        sp_build_statebg.SetActive(item.State != ItemBuildState.NoBuilding);
        lbl_build_state.Text = item.State switch
        {
            ItemBuildState.Building => Text(245),
            ItemBuildState.FinishBuild => Text(246),
            ItemBuildState.Lock => Text(78, row.level),
            _ => "",
        };
        var tint = item.State == ItemBuildState.Lock ? Release_Const.ColorGray2 : Color.White;
        sp_reward_image.SetSpriteColor(tint);
        sp_item_border.SetSpriteColor(tint);
    }

    /// <summary>At its end the realm says that it is finished.</summary>
    public void ShowTime()
    {
        if (Release_FiefBuildingData.Ins.GetFiefBuildingVo(itemID) is not { configVo: { } row, SecondsLeft: var left }) return;
        lbl_time.Text = GameUtil.GetTimeString(left);
        time_hp.SetValue((row.time - left) / (float)row.time);
    }

    public void RefreshSelectUI(bool chosen) => sp_selected_icon.SetActive(chosen);
}

/// <summary>The chosen thing in detail, and the fief itself.</summary>
public sealed class Release_ComponentFiefInfoView : Release_BaseComponentView
{
    const int NoFiefTip = 319, QueueFull = 1033;

    Release_Label lbl_fief_name = null!, lbl_apply_fief = null!, lbl_applyFief_time = null!, lbl_build_name = null!, lbl_build_time = null!;
    Release_Label lbl_reward_textTip = null!, lbl_reward1 = null!, lbl_reward2 = null!, lbl_production = null!, lbl_consume_txt = null!;
    Release_Label label_empty_tip = null!;
    readonly Release_Label[] costs = new Release_Label[2];
    readonly Release_Sprite[] costIcons = new Release_Sprite[2];
    Release_Sprite sp_offical_icon = null!, sp_applyFief_redPoint = null!, sp_applyFief_time = null!, sp_salary_redPoint = null!;
    Release_Sprite sp_item_frame = null!, sp_build_image = null!, sp_direct = null!;
    Release_Grid grid_reward_Icon = null!;
    Release_GameObject go_info_empty = null!;
    public Release_Button btn_apply_fief = null!, btn_salary = null!, btn_production = null!;

    public Release_FiefBuildingMediator fiefBuildingMediator = null!;

    static Release_FiefBuildingData Data => Release_FiefBuildingData.Ins;
    static float Setting(int id) => CurConfigManager.g_Ins.GetCurConfigValue(id);

    public override void GetCom()
    {
        panel!.Fill(this);
        for (var i = 0; i < costs.Length; i++)
            (costIcons[i], costs[i]) = (Com<Release_Sprite>($"rewardIcon{i + 1}"), Com<Release_Label>($"lbl_reward_num{i + 1}"));
        Com<Release_Label>("fengdi").Text = Text(1567);
        Com<Release_Label>("guanzhi").Text = Text(1568);
        Com<Release_Label>("labelGet").Text = Text(1569);
        lbl_apply_fief.Text = Text(1612);
        Com<Release_Label>("lbl_salary").Text = Text(1613);
        lbl_consume_txt.Text = Text(1066);
    }

    // ---- the fief ---------------------------------------------------------------------------------------------

    /// <summary>Shows the fief and its lord's office; returns what it yields in an hour.</summary>
    public string RefreshUI()
    {
        if (Role is not { } role) return "";
        var (monarch, office) = (role.officialPosition == 1, role.officialPosition);
        sp_direct.SetActive(role.manorCityId == -1);
        lbl_fief_name.Text = Row<Release_TownConfigVo>(role.manorCityId)?.name ?? Text(154);
        btn_apply_fief.SetEnable(!monarch);
        sp_applyFief_redPoint.SetActive(office == 6);
        sp_salary_redPoint.SetActive(Game.Salary.Release_FiefSalaryData.Waits);
        if (office is >= 1 and <= 6) sp_offical_icon.SetSpriteName("icon_fd_0001_0" + office);
        if (Setting(2009) is not (> 0 and var threshold)) return "";
        var offices = CurConfigManager.g_Ins.GetCurCurConfigValue(2012).Split(';');
        var ofOffice = offices.ElementAtOrDefault(office - 1)?.Split('|') is [_, var rate] ? MathF.Ceiling(GameUtil.FloatParse(rate) * 3600) : 0;
        var towns = Release_WorldData.Ins.GetMyTampTown().Count;
        var ofTowns = (int)(Setting(2010) * 3600) + (towns >= threshold ? (towns - threshold) * 45 : 0);
        return $"{ofOffice + (int)(Setting(2008) * 3600) + ofTowns}/{Text(253)}";
    }

    /// <summary>Counts down to the next application.</summary>
    public void CoolDown()
    {
        if (fiefBuildingMediator.curApplyFiefState != ApplyFiefState.CDState) return;
        var left = fiefBuildingMediator.SecondsToApply;
        var waits = left > 0;
        sp_applyFief_time.SetActive(waits);
        btn_apply_fief.SetActive(!waits);
        if (waits) lbl_applyFief_time.Text = GameUtil.GetTimeString(left);
        else fiefBuildingMediator.curApplyFiefState = ApplyFiefState.Normal;
    }

    /// <summary>Leads to the map, where the towns show their free seats.</summary>
    public void BtnClickApplyFief(Release_Button source)
    {
        Release_WorldData.Ins.SendGetCityInfos();
        fiefBuildingMediator.Close();
        if (Screen<Release_WorldMapMediator>() is { } map)
        {
            if (map.IsOpen) BeginChoice(map);
            else if (MediatorMgr.g_Ins.GetBaseMediator("Release_BuildingMediator") is { IsOpen: true })
            {
                MediatorMgr.g_Ins.OpenWorld();
                BTimerMgr.Ins.AddTimer(_ => BeginChoice(map), 0.02f);
            }
        }
        Guidance.CheckAssistantStep(AssistantStepTypes.ApplyFief);
    }

    static void BeginChoice(Release_WorldMapMediator map)
    {
        map.SetMapPos(Release_WorldData.Ins.LocalMapPos(true), DirectArrowState.None);
        map.ControlShowByFiefState(false);
    }

    // ---- the chosen thing -------------------------------------------------------------------------------------

    void ShowNoFief()
    {
        if (Role is not { } role) return;
        var none = role.manorCityId == -1;
        go_info_empty.SetActive(none);
        grid_reward_Icon.SetActive(!none);
        lbl_consume_txt.SetActive(!none);
        if (none && Row<Release_TipsConfigVo>(NoFiefTip)?.text is { Length: > 0 } tip) label_empty_tip.Text = tip;
    }

    public void RefreshInfomaitonUI(Release_ProductionConfigVo row)
    {
        ShowNoFief();
        if (row.frame is >= 1 and <= 6) sp_item_frame.SetSpriteName(Release_ComponentItemView.Frame + row.frame);
        lbl_build_time.Text = GameUtil.GetTimeString(row.time);
        sp_build_image.SetSpriteName(row.icon);
        lbl_build_name.Text = Release_Const.GetColorString(row.name, Release_Const.GetRareColorStr((ERare)row.frame));
        lbl_reward_textTip.Text = Release_Language.AddLineBreak(row.desc);
        ShowCosts(row);
        sp_item_frame.Tells(GameUtil.IntParse(row.reward_id));
        if (ItemLook.Of(GameUtil.IntParse(row.reward_id)) is not { } look) return;
        lbl_reward1.SetActive(GameUtil.IntParse(row.reward_num) != 0);
        lbl_reward1.Text = $"{look.Name}x{row.reward_num}";
        if (Role is not { } role || Row<Release_VipConfigVo>(role.vipLevel) is not { } vip) return;
        var experience = (int)MathF.Ceiling(role.expRate * row.exp * (vip.Fief_exp + 1));
        lbl_reward2.SetActive(experience > 0);
        lbl_reward2.Text = $"{Text(258)}x{experience}";
    }

    /// <summary>What he lacks is red, so that he knows why he can't begin.</summary>
    void ShowCosts(Release_ProductionConfigVo row)
    {
        var (ids, counts) = (Cells.AllInts(row.need_id, '|'), row.need_num.Split('|'));
        var lack = Data.GetFiefBuildingVo(row.id)?.State == ItemBuildState.NoBuilding ? Data.IsEnoughResourcesToBuild(row.id) : BuildEnoughResources.Enough;
        ReadOnlySpan<bool> lacking = [lack is BuildEnoughResources.LackIron or BuildEnoughResources.LackFoodAndIron,
            lack is BuildEnoughResources.LackFood or BuildEnoughResources.LackFoodAndIron];
        for (var i = 0; i < costs.Length; i++)
        {
            costIcons[i].SetActive(i < ids.Count);
            if (i >= ids.Count || i >= counts.Length || ItemLook.Of(ids[i]) is not { } look) continue;
            costIcons[i].SetSpriteName(look.Icon);
            costs[i].Text = i < lacking.Length && lacking[i] ? Release_Const.GetColorString(counts[i], Release_Const.redTextColorStr) : counts[i];
        }
        grid_reward_Icon.Reposition();
    }

    public void RefreshBtnProduceState(int id)
    {
        if (Role == null) return;
        if (Data.dicNDItem_Vo.GetValueOrDefault(id) is not { } item)
        {
            Log.Info("没有建设物品的id：" + id);
            return;
        }
        if (item.State == ItemBuildState.FinishBuild) SetButton(24, true);
        else if (!Release_FiefBuildingData.HasFief) SetButton(256, false);
        else if (item.State == ItemBuildState.Building) SetButton(257, true);
        else SetButton(256, item.State == ItemBuildState.NoBuilding && !Data.IsFull && Data.IsEnoughResourcesToBuild(id) == BuildEnoughResources.Enough);
        lbl_build_time.SetActive(item.State != ItemBuildState.Building);
        if (Row<Release_ProductionConfigVo>(id) is { } row) ShowCosts(row);
        ShowNoFief();
    }

    void SetButton(int text, bool enabled)
    {
        lbl_production.Text = Text(text);
        btn_production.SetEnable(enabled);
    }

    public void BtnClickProduction(int id)
    {
        Guidance.CheckAssistantStep(AssistantStepTypes.Production);
        if (Data.GetFiefBuildingVo(id) is not { } item) return;
        if (item.State == ItemBuildState.FinishBuild) ProductItem(item);
        else if (!Release_FiefBuildingData.HasFief) return;
        else if (item.State == ItemBuildState.NoBuilding) Begin(id);
        else if (item.State == ItemBuildState.Building)
            MediatorMgr.g_Ins.AskWhile(() => item.State == ItemBuildState.Building, () =>
                MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(250), () => Data.SendCancelNDConstract(id),
                    static () => Screen<Release_TipMediator>()?.Close(), Text(1), Text(267)));
    }

    static void Begin(int id)
    {
        if (Data.IsEnoughResourcesToBuild(id) == BuildEnoughResources.Enough) Data.SendNDConstract(id);
        else TellWhyNot(id);
    }

    /// <summary>What keeps him from making it, where nothing else says so.</summary>
    public static void TellWhyNot(int id)
    {
        if (!Release_FiefBuildingData.HasFief || Data.GetFiefBuildingVo(id) is not { State: ItemBuildState.NoBuilding }) return;
        MediatorMgr.g_Ins.OpenTipsMediator(Data.IsFull ? QueueFull : Data.IsEnoughResourcesToBuild(id) switch
        {
            BuildEnoughResources.LackFood => 248,
            BuildEnoughResources.LackIron => 247,
            _ => 249,
        });
    }

    static void ProductItem(Release_FiefBuildingVo item)
    {
        var reward = GameUtil.IntParse(item.configVo?.reward_id);
        if (Release_ItemData.g_Ins.IsFull(reward)) MediatorMgr.g_Ins.OpenTipsMediator(ItemLook.Of(reward)?.Name + Text(251));
        else Data.SendReciveNDAward(item.itemId);
    }
}
