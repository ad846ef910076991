using System.Numerics;
using Game.Assistant;

namespace Game.Flag;

/// <summary>One of the flags to choose from.</summary>
public sealed class Release_ComponentFlagView : Release_BaseComponentView
{
    Release_Sprite sp_selcet_icon = null!, sp_flag_icon = null!, go_red_point = null!;
    Release_Label lbl_name = null!;
    Release_GameObject go_unOpen = null!;
    Release_Button btn_item_border = null!;

    public int curFlagId { get; private set; }

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_item_border.SetClickDelegate(BtnClickItem);
        ControlSelectShow(false);
    }

    void BtnClickItem(Release_Button source)
    {
        Screen<Release_FlagMediator>()?.UpdateSelectFlagUI(curFlagId);
        if (curFlagId == (int)FlagType.TortoiseType) Guidance.CheckAssistantStep(AssistantStepTypes.ClickFlagFirst);
    }

    public void UpdateUI(int flagId)
    {
        curFlagId = flagId;
        if (Release_FlagData.Ins.GetFlagVo(flagId) is not { configVo: { } row } flag) return;
        sp_flag_icon.SetSpriteName(row.icon);
        sp_flag_icon.SetSpriteColor(flag.isOpen ? Color.White : new Color(0.5f, 0.5f, 0.5f));
        lbl_name.Text = row.name;
        lbl_name.SetColor(flag.isOpen ? Release_Const.yellowTextColor : Release_Const.whiteTextColor);
        go_unOpen.SetActive(!flag.isOpen);
        UpdateTabRedPointShow();
    }

    public void UpdateTabRedPointShow()
    {
        if (Release_FlagData.Ins.GetFlagVo(curFlagId) is { configVo: not null } flag) go_red_point.SetActive(Release_FlagData.Ins.IsReady(flag));
    }

    public void ControlSelectShow(bool isShow) => sp_selcet_icon.SetActive(isShow);
}

/// <summary>All about the chosen flag: what it gives now and next, its skill, and how it grows or where it comes from.</summary>
public sealed class Release_ComponentSelectedFlagDetailsView : Release_BaseComponentView
{
    const float IconScale = 0.7f;

    static readonly Vector2 s_namePlace = new(308, 226), s_namePlaceBesideMark = new(376, 226);

    Release_GameObject go_type0 = null!, go_type1 = null!, go_type2 = null!, go_type3 = null!, go_type4 = null!,
        go_next_attribute = null!, go_strength_tip = null!, go_noMax = null!;
    Release_Label lbl_flag_name = null!, state_title = null!, lbl_state = null!, lbl_state_progress = null!;
    Release_Label lbl_curAttact_num = null!, lbl_curDef_num = null!, lbl_curHp_num = null!,
        lbl_nextAttact_num = null!, lbl_nextDef_num = null!, lbl_nextHp_num = null!;
    Release_Sprite sp_flagSkill_icon = null!;
    Release_Label lbl_flagSkill_tip = null!, lbl_flagSkill_content = null!;
    Release_Label lbl_strength_max = null!, lbl_success_tip = null!, lbl_success_value = null!, lbl_get = null!, lbl_btnGet = null!, lbl_flag_intro = null!;
    Release_Label lbl_upLevel_max = null!, lbl_upLevel = null!, lbl_day_accumulate = null!, lbl_progressValue = null!;
    BCProgressBar pb_progress = null!;

    public Release_ScrollPanel spl_strength_items = null!;
    public Release_Button btn_strength = null!, btn_get = null!, btn_addUpLevel = null!;

    static Release_FlagData Flags => Release_FlagData.Ins;
    static string? Tip(int id) => Row<Release_TipsConfigVo>(id)?.textChinese;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        panel.SetTexts(
            ("state_title", 1514), ("lbl_state_progress", 3069), ("cur_attribute", 670),
            ("lbl_curAttact", 1515), ("lbl_nextAttact", 1515), ("lbl_curDef", 1516), ("lbl_nextDef", 1516), ("lbl_curHp", 1517), ("lbl_nextHp", 1517),
            ("lbl_success_tip", 1518), ("label_strength", 1519), ("lbl_get_tip", 1520), ("lbl_flag_intro_title", 1521),
            ("lbl_upLevel_tip", 1522), ("lbl_accumulate_tip", 1523), ("lbl_level_tip", 1524), ("label_addUpLevel", 502));
        Caption(go_next_attribute, 674);
        Caption(go_strength_tip, 1525);

        static void Caption(Release_GameObject group, int text)
        {
            if (group.Go.GetComponentBelow<Label>(true) is { } label) label.Text = Text(text);
        }
    }

    public void ShowSelectFlagUI(int flagId, int previous, Release_FlagVo flag, Dictionary<int, Release_ComponentFlagView> items)
    {
        if (Flags.curSelectFlagVo == null || flag.configVo is not { } row) return;
        lbl_flag_name.Text = row.name;
        lbl_flag_name.SetColor(Release_Const.GetRareColor((ERare)row.quality));
        var (source, growth) = (FlagType)flagId switch
        {
            FlagType.TortoiseType => (120, 0), FlagType.BirdType => (121, 0), FlagType.TigerType => (122, 124), FlagType.DragonType => (123, 125), _ => (0, 0),
        };
        if (Tip(source) is { } from) lbl_get.Text = from;
        if (Tip(growth) is { } by) lbl_upLevel.Text = by;
        items.GetValueOrDefault(previous)?.ControlSelectShow(false);
        items.GetValueOrDefault(flagId)?.ControlSelectShow(true);
        ActiveGoTypeGameObjectByUIType(flag, row);
    }

    void ActiveGoTypeGameObjectByUIType(Release_FlagVo flag, Release_FlagConfigVo row)
    {
        var (kind, more) = ((FlagUIType)row.ui_type, row.next_level != 0);
        if (kind is < FlagUIType.ContainOtherSteps or > FlagUIType.Mormal) return;
        go_type0.SetActive(kind != FlagUIType.Special);
        go_type1.SetActive(kind == FlagUIType.ContainOtherSteps);
        go_type2.SetActive(kind == FlagUIType.Special || kind == FlagUIType.Mormal && !flag.isOpen);
        go_type3.SetActive(kind == FlagUIType.Special);
        go_type4.SetActive(kind == FlagUIType.Mormal && flag.isOpen);
        state_title.SetActive(kind != FlagUIType.Special);
        lbl_state.SetActive(kind != FlagUIType.Special);
        btn_get.SetEnable(!flag.isOpen);
        lbl_btnGet.Text = Text(flag.isOpen ? 99 : 100);
        switch (kind)
        {
            case FlagUIType.Special:
                lbl_flag_intro.Text = Release_Language.AddLineBreak(row.Explain);
                return;
            case FlagUIType.ContainOtherSteps:
                go_strength_tip.SetActive(more);
                lbl_strength_max.SetActive(!more);
                lbl_success_tip.SetActive(more);
                ControlBtnStrengthShow();
                var state = Release_FlagData.GetStateByFlagConfigId(row.id);
                lbl_state.Text = Text(96, state, Release_FlagData.GetLevelByFlagConfigId(row.id));
                if (state != 0) ShowSkill(row, Tip(129)?.Replace("%s1", state.ToString()).Replace("%s2", row.Str_skill_level.ToString()));
                if (ChanceOf(row, flag.messageVo.upgradeTime) is { } chance) lbl_success_value.Text = chance;
                break;
            case FlagUIType.Mormal:
                btn_addUpLevel.SetEnable(more);
                go_noMax.SetActive(more);
                lbl_upLevel_max.SetActive(!more);
                lbl_state.Text = Release_FlagData.GetLevelByFlagConfigId(row.id) + Text(97);
                ShowSkill(row, Tip(130)?.Replace("%s", row.Str_skill_level.ToString()));
                UpdateProgressValue(FlagStrengthType.UpLevelByOnlineTime);
                UpdateProgressValue(FlagStrengthType.UpLevelByCityWarKillEnemies);
                break;
        }
        ShowStats(row, lbl_curAttact_num, lbl_curDef_num, lbl_curHp_num);
        if (!more) go_next_attribute.SetActive(false);
        else if (Row<Release_FlagConfigVo>(row.next_level) is { } next)
        {
            go_next_attribute.SetActive(true);
            ShowStats(next, lbl_nextAttact_num, lbl_nextDef_num, lbl_nextHp_num);
        }
        else Log.Error("找不到军旗表ID:" + row.next_level);
    }

    static void ShowStats(Release_FlagConfigVo row, Release_Label attack, Release_Label defence, Release_Label life) =>
        (attack.Text, defence.Text, life.Text) = ($"+{row.atk}", $"+{row.def}", $"+{row.hp}");

    void ShowSkill(Release_FlagConfigVo row, string? condition)
    {
        sp_flagSkill_icon.SetSpriteName(row.Streng_icon);
        lbl_flagSkill_content.Text = row.Str_skill_txt;
        if ((row.Streng_level < row.Str_skill_level ? condition : Tip(131)) is { } tip) lbl_flagSkill_tip.Text = tip;
    }

    /// <summary>After each failure the next chance holds, in the end the last one.</summary>
    static string? ChanceOf(Release_FlagConfigVo row, int failures)
    {
        var chances = Cells.Ints(row.Streng_probab);
        return (FlagStrengthType)row.Streng_type switch
        {
            FlagStrengthType.Unknowns => failures >= 0 && chances.Count > 0 ? $"{chances[Math.Min(failures, chances.Count - 1)] / 100}%" : null,
            FlagStrengthType.CanStrength => chances is [var only] ? $"{only / 100}%" : null,
            _ => "",
        };
    }

    /// <summary>Only the state that the flag has can be strengthened.</summary>
    public void ControlBtnStrengthShow()
    {
        if (Flags.curSelectFlagVo is not { configVo: { } row }) return;
        btn_strength.SetSpriteName(Lacking(row) == 0 ? "ui_button_red" : "ui_button_red_disabled"); // a click says what is missing
        btn_strength.SetEnable(row.next_level != 0 && Release_FlagData.StateIdOf(row.id) == Flags.curStateId);
    }

    public void UpdateProgressValue(FlagStrengthType type)
    {
        if (Flags.curSelectFlagVo is not { isOpen: true, DayCap: > 0 and var most, configVo: { ui_type: (int)FlagUIType.Mormal } row } flag) return;
        if (row.Streng_type != (int)type) return;
        btn_addUpLevel.SetSpriteName(Flags.IsReady(flag) ? "ui_button_red" : "ui_button_red_disabled"); // a click says what is missing
        lbl_day_accumulate.Text = $"{flag.DayExp}/{most}";
        pb_progress.SetValue((float)flag.LevelExp / row.Streng_up);
        lbl_progressValue.Text = $"{flag.LevelExp}/{row.Streng_up}";
    }

    /// <summary>The line over the flag. While another state is looked at, a mark here says that this one is his own.</summary>
    public void RefreshTipShow(Release_FlagVo flag, Release_FlagConfigVo? browsed, Release_Label tip)
    {
        switch ((FlagUIType?)flag.configVo?.ui_type)
        {
            case FlagUIType.Special or FlagUIType.Mormal:
                MarkAsOwn(false);
                tip.Text = flag.configVo!.desc;
                return;
            case FlagUIType.ContainOtherSteps:
                if (Release_FlagData.StatesOf(flag.flagId) is not { } states) return;
                var (own, state) = (Release_FlagData.StateIdOf(flag.flagConfigId), Flags.curStateId % 100);
                MarkAsOwn(Flags.curStateId != own);
                if (Flags.curStateId > own) tip.Text = Tip(128)?.Replace("%s", (state - 1).ToString()) ?? tip.Text;
                else if (Flags.curStateId == own && state == states) tip.Text = Tip(127) ?? tip.Text;
                else if (browsed != null && Release_FlagData.FirstRowOf(Flags.curStateId + 1) is { } next)
                    tip.Text = Tip(126)?.Replace("%s1", state.ToString()).Replace("%s2", next.name) ?? tip.Text;
                return;
            default:
                Log.Error("没有该军旗ui类型");
                return;
        }
    }

    void MarkAsOwn(bool marked)
    {
        lbl_state_progress.SetActive(marked);
        lbl_flag_name.Position = marked ? s_namePlaceBesideMark : s_namePlace;
    }

    // ---- what the national flag's next step costs -------------------------------------------------------------

    public void UpdateStrengthConsumItemsUI(Dictionary<int, Release_ComponentItemView> icons)
    {
        icons.Clear();
        spl_strength_items.ClearItem();
        foreach (var (id, count) in Flags.GetFirstFlagVo()?.configVo?.Costs ?? [])
            if (spl_strength_items.AddItem<Release_ComponentItemView>() is { } icon)
            {
                icons[id] = icon;
                RefreshConsumItemNum(icon, id, count);
            }
        spl_strength_items.Reposition(true, false);
        ControlBtnStrengthShow();
    }

    /// <summary>Who lacks silver is led to more of it.</summary>
    static int HeldOf(int itemId, int count) => itemId == Release_Const.ITEM_COIN ? count : (int)Release_ItemManager.g_Ins.GetItemNum(itemId);

    /// <summary>What he has too little of for the next level, 0 for nothing.</summary>
    public static int Lacking(Release_FlagConfigVo row) => row.Costs.Find(static cost => HeldOf(cost.Id, cost.Count) < cost.Count).Id;

    public static void RefreshConsumItemNum(Release_ComponentItemView icon, int itemId, int count)
    {
        if (Row<Release_ItemConfigVo>(itemId) == null) return;
        icon.ShowItem(itemId, HeldOf(itemId, count), IconScale, "", count);
        if (itemId == Release_Const.ITEM_COIN && Release_ItemManager.g_Ins.GetItemNum(itemId) < count)
            icon.lbl_item_num.Text = Release_Const.GetColorString(icon.lbl_item_num.Text, "dd3030");
    }
}
