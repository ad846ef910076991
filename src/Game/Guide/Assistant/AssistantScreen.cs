using System.Numerics;

namespace Game.Assistant;

/// <summary>All that the assistant remembers: the walkthroughs, what opens at which level and on which day, and the aide's services.</summary>
public sealed class Release_AssistantMediator : Release_BaseMediator
{
    const int FirstEntry = 100, PastEntries = 1000, c_FunMultiViewCount = 6, AtVipPage = 30, MostShares = 4607, CardLevel = 134, RowHeight = 112;
    const int Shares = (int)PrivilegeAssistantType.AutoGetAtkWallReward;
    const int TipShares = 136, TipBuildings = 137, TipLocked = 140, TipAffairs = 141;
    static readonly int[] s_worldEntries = [105, 503, 704];

    /// <summary>The switches and what they stand for, in the order in which the realm is told of them.</summary>
    static readonly (string Name, int Id)[] s_affairs = [("field", 2), ("iron", 3), ("milTask", 1), ("callWorker", 9)];
    static readonly (string Name, int Id)[] s_buildings =
    [
        ("granary", 3), ("exchequer", 4), ("farm", 2), ("market", 1), ("inn", 5), ("department", 6),
        ("banquet", 7), ("forging", 8), ("firm", 9), ("stele", 10), ("army", 11), ("military", 12),
    ];
    static readonly (string Label, int Text)[] s_texts =
    [
        ("lbl_title", 521), ("lbl_go_tip", 1037), ("lbl_all_get", 1038), ("lbl_goto_active", 1058),
        ("lbl_affair_title", 1039), ("lbl_field", 1040), ("lbl_iron", 1041), ("lbl_milTask", 1042), ("lbl_callWorker", 1043),
        ("lbl_resource_building", 1044), ("lbl_granary", 1045), ("lbl_exchequer", 1046), ("lbl_farm", 1047), ("lbl_market", 1048),
        ("lbl_fun_building", 1049), ("lbl_inn", 1050), ("lbl_department", 1051), ("lbl_banquet", 1052), ("lbl_forging", 1053),
        ("lbl_firm", 1054), ("lbl_stele", 1055), ("lbl_army", 1056), ("lbl_military", 1057),
    ];

    readonly List<Release_Checkbox> checkboxGroup = [], guideboxGroup = [], privilegeboxGroup = [];
    readonly List<(Release_Checkbox Box, int Id)> affairboxGroup = [], buildingboxGroup = [];
    readonly List<Release_ComponentAssistantLeftItem> leftItems = [];
    readonly List<Release_ComponentAssistantRightItem> rightItems = [];
    readonly List<Release_ComponentAssistantPrivilegeLeftItem> privilegeLeftItems = [];
    readonly List<Release_OpenDayComponentView> funItems_openDay = [];
    readonly List<Release_ComponentAssistantFunItem> m_FunMultiViewList = [];
    readonly Dictionary<long, Release_ComponentAssistantAtkRewardItem> dicAssistantAtkRewardItem = [];
    List<Release_SysUnLockConfigVo> m_FunMultiDataList = [];

    Release_Checkbox cb_guide = null!, cb_function = null!, cb_openday = null!, cb_privilege = null!;
    Release_GameObject go_guide_assistant = null!, go_fun_assistant = null!, go_openday = null!, go_privilege = null!;
    Release_GameObject go_affair = null!, go_atkReward = null!, go_build_add_level = null!, go_NoOen = null!;
    Release_Sprite sp_privilege_redPoint = null!;
    Release_ScrollPanel spl_guide_left = null!, spl_guide_right = null!, spl_fun_right = null!, spl_openday = null!;
    Release_ScrollPanel spl_privilege_left = null!, spl_privilege_atkReward = null!;
    BCMultiWarp go_fun_MultiWarp = null!;
    Release_Label lbl_affair_tip = null!, lbl_auto_build_tip = null!, lbl_atkReward_tip = null!, lbl_atkReward_empty = null!, lbl_goto_tip = null!;

    public Release_AssistantMediator() => Hear((EventID.E_UPDATE_ROLE_LEVEL, _ => ShowWhatLevelOpens()));

    public Vector2 CBFunctionPos => Release_AssistantMgr.GetGoPos(cb_function.Go);
    public Vector2 CBOpenPos => Release_AssistantMgr.GetGoPos(cb_openday.Go);

    static Release_PrivilegeAssistantData Aide => Release_PrivilegeAssistantData.Ins;
    static IEnumerable<T> Rows<T>() where T : Release_BaseConfigVo => Release_ConfigManager.g_Ins.GetList<T>() ?? [];

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(s_texts);
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_guide, cb_function, cb_openday, cb_privilege])
        {
            tab.SetGroup(checkboxGroup);
            tab.SetStateChange((box, on) => { if (on) ShowPage(box); });
        }
        cb_privilege.SetActive(!AppSetting.v_IsCloseRecharge);
        FillCatalogue();
        for (var service = 1; service <= 3; service++)
        {
            if (spl_privilege_left.AddItem<Release_ComponentAssistantPrivilegeLeftItem>() is not { } row) continue;
            var id = service;
            row.Show(id);
            row.cb_left.SetGroup(privilegeboxGroup);
            row.cb_left.SetStateChange((_, on) => { if (on) ShowService(id); });
            privilegeLeftItems.Add(row);
        }
        AddSwitches(affairboxGroup, s_affairs);
        AddSwitches(buildingboxGroup, s_buildings);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_all_get").SetClickDelegate(static _ =>
        {
            if (Aide.dicAtkTownRewardType_Vo.Count > 0) Aide.SendReceiveAideAtkCityAwardReq(Release_PrivilegeAssistantData.Everything);
        });
        Com<Release_Button>("btn_goto").SetClickDelegate(static _ =>
        {
            if (Role?.level >= CurConfigManager.g_Ins.GetCurConfigValue(CardLevel)) MediatorMgr.g_Ins.OpenScreen("Release_MonthCardMediator");
            else MediatorMgr.g_Ins.OpenTipsMediator(323);
        });
    }

    void AddSwitches(List<(Release_Checkbox Box, int Id)> group, (string Name, int Id)[] switches)
    {
        foreach (var (name, id) in switches)
        {
            var box = Com<Release_Checkbox>("cb_" + name);
            box.canEmpty = true;
            group.Add((box, id));
        }
    }

    protected override void FirstOpen()
    {
        Aide.AddAtkTownRewardDelegate += AddShare;
        Aide.DeleteAtkTownRewardDelegate += DeleteShare;
        Aide.OpenPrivilegeTabDelegate += ServicesChanged;
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += () => { if (IsOpen && cb_openday.IsChecked) spl_openday.Stay(ShowDays); };
        m_FunMultiDataList = [.. Rows<Release_SysUnLockConfigVo>().Where(static row => row.id != AtVipPage || !AppSetting.v_IsCloseRecharge)];
        for (var i = 0; i < c_FunMultiViewCount; i++)
            if (go_fun_MultiWarp.AddItem<Release_ComponentAssistantFunItem>() is { } view)
            {
                view.go!.Name = i.ToString();
                m_FunMultiViewList.Add(view);
            }
        go_fun_MultiWarp.InitMultiWarp(m_FunMultiViewList.Count, FillFunction, spl_fun_right);
        foreach (var share in Aide.GetAtkTownRewardList()) AddShare(share.rewardId);
        foreach (var (box, id) in affairboxGroup) if (Aide.dicOpenAffairType.TryGetValue(id, out var on)) box.IsChecked = on;
        foreach (var (box, id) in buildingboxGroup) if (Aide.dicOpenBuildingType.TryGetValue(id, out var on)) box.IsChecked = on;
        lbl_affair_tip.Text = Row<Release_TipsConfigVo>(TipAffairs)?.textChinese ?? "";
        lbl_auto_build_tip.Text = Row<Release_TipsConfigVo>(TipBuildings)?.textChinese ?? "";
        SharesChanged();
    }

    public override void Open()
    {
        base.Open();
        if (!IsOpen) return;
        ShowGroups();
        if (privilegeboxGroup is [var service, ..]) service.IsChecked = true;
        cb_guide.IsChecked = true;
        if (guideboxGroup is [var first, ..]) first.IsChecked = true;
        ShowPage(cb_guide);
    }

    /// <summary>What the next level opens is in sight.</summary>
    public void OpenFun()
    {
        Open();
        if (!IsOpen) return;
        cb_function.IsChecked = true;
        Reveal(spl_fun_right, m_FunMultiDataList.FindIndex(static row => row.IsAnnounced));
    }

    /// <summary>What the next days open is in sight.</summary>
    public void OpenOpenDay()
    {
        Open();
        if (!IsOpen) return;
        cb_openday.IsChecked = true;
        Reveal(spl_openday, funItems_openDay.FindIndex(static day => day.configVo.openday > Login.Release_RoleData.Ins.GetCurServerOpenDay()));
    }

    static void Reveal(Release_ScrollPanel list, int row)
    {
        list.dragOffset = new(0, Math.Min(0, list.clipSize.Y - (row + 1) * RowHeight));
        if (list.uiScrollView is { } view) view.Move(view.Overshoot());
    }

    protected override void Destory()
    {
        foreach (var group in (ReadOnlySpan<List<Release_Checkbox>>)[checkboxGroup, guideboxGroup, privilegeboxGroup]) group.Clear();
        affairboxGroup.Clear();
        buildingboxGroup.Clear();
        leftItems.Clear();
        rightItems.Clear();
        privilegeLeftItems.Clear();
        funItems_openDay.Clear();
        m_FunMultiViewList.Clear();
        dicAssistantAtkRewardItem.Clear();
    }

    void ShowPage(Release_Checkbox tab)
    {
        go_guide_assistant.SetActive(tab == cb_guide);
        go_fun_assistant.SetActive(tab == cb_function);
        go_openday.SetActive(tab == cb_openday);
        go_privilege.SetActive(tab == cb_privilege);
        if (tab == cb_function)
        {
            Release_AssistantMgr.g_Ins.CheckAssistantStep(AssistantStepTypes.ClickAssistantFunPage);
            go_fun_MultiWarp.InitContent(m_FunMultiDataList.Count);
        }
        else if (tab == cb_openday)
        {
            Release_AssistantMgr.g_Ins.CheckAssistantStep(AssistantStepTypes.ClickAssistantOpenPage);
            ShowDays();
        }
    }

    // ---- walkthroughs -----------------------------------------------------------------------------------------

    void FillCatalogue()
    {
        foreach (var row in Rows<Release_AssistantConfigVo>())
            if (row.id < FirstEntry && spl_guide_left.AddItem<Release_ComponentAssistantLeftItem>() is { } group)
            {
                group.Show(row);
                group.cb_left.SetGroup(guideboxGroup);
                group.cb_left.SetStateChange((_, on) => { if (on) ShowEntries(row.id); });
                leftItems.Add(group);
            }
            else if (row.id is >= FirstEntry and < PastEntries && spl_guide_right.AddItem<Release_ComponentAssistantRightItem>() is { } entry)
            {
                entry.Show(row);
                rightItems.Add(entry);
            }
    }

    static bool Reached(Release_AssistantConfigVo row) => Role is { } role && role.level >= row.limitLevels.FirstOrDefault()
        && (!s_worldEntries.Contains(row.id) || role.worldLevel >= row.limitLevels.ElementAtOrDefault(1));

    void ShowGroups()
    {
        foreach (var group in leftItems) group.SetActive(Reached(group.configVo));
        spl_guide_left.Reposition(true, false);
    }

    void ShowEntries(int group)
    {
        foreach (var entry in rightItems) entry.SetActive(entry.configVo.id / 100 == group && Reached(entry.configVo));
        spl_guide_right.Reposition(true, false);
    }

    // ---- what opens when --------------------------------------------------------------------------------------

    /// <summary>He rises while he looks, and stays where he is.</summary>
    void ShowWhatLevelOpens()
    {
        spl_guide_left.Stay(ShowGroups);
        if (leftItems.Find(static group => group.cb_left.IsChecked) is { } chosen) spl_guide_right.Stay(() => ShowEntries(chosen.configVo.id));
        if (cb_function.IsChecked) go_fun_MultiWarp.RenewContent(m_FunMultiDataList.Count);
        else if (cb_openday.IsChecked) spl_openday.Stay(ShowDays);
    }

    void FillFunction(int view, int index, bool beyond)
    {
        if (view < 0 || view >= m_FunMultiViewList.Count) return;
        m_FunMultiViewList[view].SetActive(!beyond);
        if (!beyond) m_FunMultiViewList[view].RefreshFunItem(m_FunMultiDataList[index], m_FunMultiDataList.ElementAtOrDefault(index - 1));
    }

    void ShowDays()
    {
        if (funItems_openDay.Count == 0)
            foreach (var row in Rows<Release_SysOpenDayConfigVo>().OrderBy(static row => row.sort))
                if (spl_openday.AddItem<Release_OpenDayComponentView>() is { } day)
                {
                    day.configVo = row;
                    funItems_openDay.Add(day);
                }
        foreach (var day in funItems_openDay) day.RefreshFunItem(day.configVo);
        spl_openday.Reposition(true, false);
    }

    // ---- the aide ---------------------------------------------------------------------------------------------

    void ServicesChanged()
    {
        if (!IsOpen || privilegeboxGroup is not [var first, ..]) return;
        cb_privilege.IsChecked = true;
        first.IsChecked = true;
        ShowService(1);
    }

    /// <summary>What the aide has put by is the player's, also when no card lets him serve any more.</summary>
    void ShowService(int service)
    {
        var open = Aide.dicOpenPrivilegeTab.GetValueOrDefault(service) || service == Shares && Aide.dicAtkTownRewardType_Vo.Count > 0;
        go_affair.SetActive(open && service == 1);
        go_atkReward.SetActive(open && service == Shares);
        go_build_add_level.SetActive(open && service == 3);
        go_NoOen.SetActive(!open);
        if (Row<Release_TipsConfigVo>(TipLocked)?.textChinese.Split('|').ElementAtOrDefault(service - 1) is { } why) lbl_goto_tip.Text = why;
    }

    public override void Close(Release_Button? source)
    {
        Instruct(source != null);
        base.Close(source);
    }

    /// <summary>The aide hears what he is to leave alone, also from who leaves by a link or ends the game.</summary>
    public void Instruct(bool always = false)
    {
        if (!IsOpen) return;
        Tell(Release_PrivilegeAssistantData.Affairs, affairboxGroup, Aide.dicOpenAffairType);
        Tell(Release_PrivilegeAssistantData.Buildings, buildingboxGroup, Aide.dicOpenBuildingType);

        void Tell(int kind, List<(Release_Checkbox Box, int Id)> switches, Dictionary<int, bool> known)
        {
            if (always || switches.Exists(s => s.Box.IsChecked != known.GetValueOrDefault(s.Id)))
                Aide.SendUpdateAideConfigReq(kind, [.. switches.Where(static s => !s.Box.IsChecked).Select(static s => s.Id)]);
        }
    }

    void AddShare(long id)
    {
        if (!isInit || Aide.GetAtkTownRewardVo(id) is not { } share) return;
        if (!dicAssistantAtkRewardItem.ContainsKey(id) && spl_privilege_atkReward.AddItem<Release_ComponentAssistantAtkRewardItem>() is { } row)
        {
            row.Show(share);
            dicAssistantAtkRewardItem.Add(id, row);
        }
        SharesChanged();
    }

    void DeleteShare(long id)
    {
        if (!isInit) return;
        foreach (var gone in id == Release_PrivilegeAssistantData.Everything ? dicAssistantAtkRewardItem.Keys.ToList() : [id])
            if (dicAssistantAtkRewardItem.Remove(gone, out var row)) spl_privilege_atkReward.RemoveItem(row);
        SharesChanged();
        if (go_atkReward.GetActive()) ShowService(Shares);
    }

    void SharesChanged()
    {
        spl_privilege_atkReward.Stay(() => spl_privilege_atkReward.Reposition(true, false));
        var (count, most) = (Aide.dicAtkTownRewardType_Vo.Count, (int)CurConfigManager.g_Ins.GetCurConfigValue(MostShares));
        if (Row<Release_TipsConfigVo>(TipShares) is { } tip)
        {
            var shares = count < most ? $"{count}/{most}" : Release_Const.GetColorString($"{count}/{most}", Release_Const.redTextColorStr);
            lbl_atkReward_tip.Text = Release_Language.AddLineBreak(tip.textChinese).Replace("%s", shares);
        }
        lbl_atkReward_empty.SetActive(count == 0);
        Com<Release_Button>("btn_all_get").SetEnable(count > 0);
        sp_privilege_redPoint.SetActive(count > 0);
        if (privilegeLeftItems.ElementAtOrDefault(Shares - 1) is { } keeper) keeper.sp_redPoint.SetActive(count > 0);
    }
}
