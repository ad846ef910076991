using System.Globalization;
using Game.Bag;
using Game.Guide;
using Game.NationArena;

namespace Game.Fight;

/// <summary>A thing to use in battle, with its cool-down.</summary>
public sealed class Release_ComponentBattleItemView : Release_BaseComponentView
{
    public Release_Button btn_battle_item = null!;
    public Release_Sprite sp_battle_item_image = null!, sp_skill_cd_mask = null!;
    public Release_Label lbl_battle_item_num = null!, lbl_battle_item_name = null!, lbl_countDown_time = null!;
    public BCProgressBar pb_skill_cd = null!;
    public Release_GameObject go_skill_cd_effect = null!, go_skill_complete_effect = null!;

    public int curItemId { get; private set; }
    /// <summary>Seconds that have passed since it was used, and how many have to.</summary>
    public float curItemCDTime { get; private set; }
    public float ItemTimeLimitCDTime { get; private set; }

    bool Ready => curItemCDTime >= ItemTimeLimitCDTime;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        Release_EffectManager.g_Ins.PlayUiEffect("zhanshulengque_01", go_skill_cd_effect.Go, sp_battle_item_image.uiSprite, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("zhanshulengque", go_skill_complete_effect.Go, sp_battle_item_image.uiSprite, 0, true);
    }

    public override void GetCom() => panel!.Fill(this);

    /// <summary>With the cool-down of the slot's thing, of which some may be left from before a new start.</summary>
    public void InitData(int index)
    {
        if (index is < 0 or >= BBattleItemView.Slots) Log.Error("战场没有该道具的标号index:" + index);
        else
        {
            var item = BBattleItemView.CoolingItem(index) ?? 0;
            var seconds = Row<Release_ItemConfigVo>(item)?.param4;
            ItemTimeLimitCDTime = string.IsNullOrEmpty(seconds) ? 0 : GameUtil.FloatParse(seconds);
            curItemCDTime = ItemTimeLimitCDTime - Release_BattleData.RestOf(item, ItemTimeLimitCDTime);
        }
        SwitchLongPressOff();
    }

    public void SetCurItemCDTime(float time) => curItemCDTime = time;

    public void SwitchLongPressOff() => btn_battle_item.Go.GetComponent<ButtonEvent>()!.OnOffLongPress = false;

    public void ShowItem(int itemId, int itemNum, float scale)
    {
        curItemId = itemId;
        SetActive(itemNum != 0);
        if (itemNum == 0) return;
        btn_battle_item.Go.Parent!.LocalScale = new(scale);
        if (BIdSectionUtil.g_Ins.GetConfigVo(itemId) is not Release_ItemConfigVo row) return;
        btn_battle_item.SetSpriteName("border_ty_0001_0" + (int)row.eItemRare);
        sp_battle_item_image.SetSpriteName(row.icon);
        lbl_battle_item_num.Text = itemNum.ToString();
        lbl_battle_item_name.Text = row.nameChinese;
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (Ready) return; // it also cools down while there is none, or another battle has no use for it
        curItemCDTime = Math.Min(curItemCDTime + deltaTime, ItemTimeLimitCDTime);
        var rest = (ItemTimeLimitCDTime - curItemCDTime) / ItemTimeLimitCDTime;
        go_skill_complete_effect.SetActive(rest <= 0);
        go_skill_cd_effect.SetActive(rest > 0);
        pb_skill_cd.SetActive(true);
        pb_skill_cd.SetValue(rest);
        var seconds = ItemTimeLimitCDTime - (int)curItemCDTime;
        lbl_countDown_time.SetActive(seconds > 0);
        lbl_countDown_time.Text = seconds.ToString(CultureInfo.InvariantCulture);
    }

    // ---- touched ----------------------------------------------------------------------------------------------

    public void BtnClickBattleItem(Release_Button source)
    {
        if (BIdSectionUtil.g_Ins.GetConfigVo(curItemId) is not Release_ItemConfigVo) return;
        if (Screen<Release_BattleMediator>()?.IsPastOrders() == true) return;
        switch (curItemId)
        {
            case Release_Const.ITEM_WINE:
                if (Ready) Feast();
                break;
            case Release_Const.ITEM_TJ when Leaders == 0: MediatorMgr.g_Ins.OpenTipsMediator(630); break;
            case Release_Const.ITEM_QC when Battlefield.Ins.GetPlayerLeaderListByJob((int)EArmyType.che).Count == 0:
                MediatorMgr.g_Ins.OpenTipsMediator(631);
                break;
            case Release_Const.ITEM_TJ or Release_Const.ITEM_QC or Release_Const.ITEM_SY or Release_Const.ITEM_HY or Release_Const.ITEM_QS:
                if (Ready) Use();
                break;
            case Release_Const.ITEM_LIGHNING: // the next touch of the field is its aim
                Release_BattleData.Ins.IsLightingState = true;
                Screen<Release_BattleMediator>()?.SetGridItemExtendShow(false);
                break;
            default: Use(); break;
        }
    }

    static int Leaders => Role is { } role ? Battlefield.Ins.GetPlayerLeaderListByRoleId(role.roleid).Count : 0;

    /// <summary>There must be a cup for every general on the field.</summary>
    void Feast()
    {
        if (!Release_GuideMgr.Ins.IsGuideBattleComplete)
        {
            Release_GuideMgr.Ins.SendGuildOpt(EGuideOptType.DrinkWine);
            return;
        }
        var (cups, leaders) = (Release_ItemData.g_Ins.GetItemCount(curItemId), Leaders);
        if (cups == 0 || leaders == 0) MediatorMgr.g_Ins.OpenTipsMediator(603);
        else if (cups < leaders) MediatorMgr.g_Ins.OpenTipsMediator(602);
        else Use();
    }

    void Use() => Release_BattleData.Ins.SendPlayerFightItemReq(curItemId, 0);

    /// <summary>Explains the thing for as long as the finger stays.</summary>
    public void BtnLongPressBattleItem(Release_Button source)
    {
        if (!Release_GuideMgr.Ins.isGuideComplete) return;
        if (Screen<Release_ItemInfoMediator>() is { IsOpen: false } info) info.OpenUI(curItemId);
    }

    public void BtnUpBattleItem(Release_Button source)
    {
        if (Release_GuideMgr.Ins.isGuideComplete && Screen<Release_ItemInfoMediator>() is { IsOpen: true } info) info.Close();
    }
}

/// <summary>The things that can be used in this battle, on this side.</summary>
public sealed class BBattleItemView
{
    public const int Slots = 10;
    const int Tip = 1139, Nothing = 1137, Width = 302;

    /// <summary>The slots that hold one thing; the others show the best of three kinds.</summary>
    static readonly Dictionary<int, int> s_single = new()
    {
        [0] = Release_Const.ITEM_WINE, [1] = Release_Const.ITEM_LIGHNING, [5] = Release_Const.ITEM_TJ, [6] = Release_Const.ITEM_QC, [7] = Release_Const.ITEM_SY,
        [8] = Release_Const.ITEM_HY, [9] = Release_Const.ITEM_QS,
    };

    readonly Release_ComponentBattleItemView[] itemViewArr = new Release_ComponentBattleItemView[Slots];
    Release_Panel panel = null!;
    Release_ScrollPanel spl_items = null!;
    Release_Sprite sp_itemPanel_bg = null!;
    Release_GameObject go_item_extend = null!;
    Release_Label lbl_battle_item_tip = null!;
    float foot;

    /// <summary>What a slot cools down after.</summary>
    public static int? CoolingItem(int index) => index != 1 && s_single.TryGetValue(index, out var item) ? item : null;

    public void Init(Release_Panel panel)
    {
        this.panel = panel;
        panel.Fill(this);
        foot = go_item_extend.Position.Y - sp_itemPanel_bg.Size.Y;
        for (var i = 0; i < Slots; i++)
        {
            var view = itemViewArr[i] = spl_items.AddItem<Release_ComponentBattleItemView>()!;
            view.go!.Name = i.ToString();
            view.btn_battle_item.SetClickDelegate(view.BtnClickBattleItem, repeats: true);
            view.btn_battle_item.SetLongPressDeleate(view.BtnLongPressBattleItem);
            view.btn_battle_item.SetPressUpDeleate(view.BtnUpBattleItem);
        }
    }

    public void FirstOpen()
    {
        Release_BattleData.Ins.OnBattleUseItem += OnBattleUseItem;
        for (var i = 0; i < Slots; i++) itemViewArr[i].InitData(i);
        go_item_extend.SetActive(false);
    }

    public void Update(float deltaTime)
    {
        foreach (var view in itemViewArr) view.Update(deltaTime);
    }

    // ---- the panel --------------------------------------------------------------------------------------------

    public void SetGridItemExtendShow(bool show) => go_item_extend.SetActive(show);
    public void Close() => SetGridItemExtendShow(false);
    public void OpenExtend() => SetGridItemExtendShow(!GetGridItemExtendShow());
    public bool GetGridItemExtendShow() => Screen<Release_BattleMediator>() is { IsOpen: true } && go_item_extend.GetActive();

    // ---- what can be used -------------------------------------------------------------------------------------

    public void UpdateItem(int itemId)
    {
        if (panel == null!) return;
        var kind = Row<Release_ItemConfigVo>(itemId)?.eItemTopType;
        if (kind is ItemTopType.battlefield_props_def or ItemTopType.battlefield_props_atk)
        {
            var before = Shown;
            ShowSlots();
            spl_items.Reposition(Shown != before, false); // who uses one thing after the other stays where he scrolled to
        }
        ControlItemPanelShow();
    }

    int Shown => itemViewArr.Count(static v => v.ActiveSelf);

    void ShowSlots()
    {
        var battle = BattleMgr.g_Ins;
        if (battle.v_CurSceneType is not (>= ESceneType.town and <= ESceneType.CountryArena)) return;
        HideItemViewAndResetLongPressState();
        switch (battle.v_CurSceneType)
        {
            case ESceneType.town when battle.curCityWarType == ECityWarType.CountryWar:
                foreach (var id in World.Release_CountryWarData.Ins.countryWarCanUseItems) ShowFunItem(id, SlotOf(id));
                break;
            case ESceneType.town:
                ShowHeld(0, 1);
                switch (Release_BattleData.Ins.GetPlayerBattleCamp())
                {
                    case EGroupCamp.attack:
                        ShowStones();
                        ShowArrows();
                        ShowOil();
                        ShowHeld(5, 6, 7);
                        break;
                    case EGroupCamp.def: ShowHeld(8, 9); break;
                }
                break;
            case ESceneType.instance or ESceneType.expedition or ESceneType.threeKindomsWar: ShowFunItem(Release_Const.ITEM_WINE, 0); break;
            case ESceneType.CountryArena:
                foreach (var id in Row<Release_CountryContestConfigVo>(battle.curSceneId)?.itemLimitList ?? []) ShowAllowed(id);
                break;
        }
    }

    void ShowAllowed(int id)
    {
        var kind = id % 10 is >= 1 and <= 3 ? id / 100 : 0;
        if (kind == 10201) ShowStones();
        else if (kind == 10203) ShowArrows();
        else if (kind == 10202) ShowOil();
        else ShowFunItem(id, SlotOf(id));
    }

    /// <summary>Each thing has a slot of its own everywhere, with its cool-down.</summary>
    int SlotOf(int id) => id == Release_Const.ITEM_LIGHNING ? 1 : GetItemIndexByItemId(id);

    void ShowStones() => SetItemViewShow(itemViewArr[2], 1020103, 1020102, 1020101);
    void ShowArrows() => SetItemViewShow(itemViewArr[3], 1020303, 1020302, 1020301);
    void ShowOil() => SetItemViewShow(itemViewArr[4], 1020203, 1020202, 1020201);

    void ShowHeld(params ReadOnlySpan<int> slots)
    {
        foreach (var slot in slots) ShowFunItem(s_single[slot], slot);
    }

    public void ShowFunItem(int itemId, int index) => itemViewArr[index].ShowItem(itemId, Release_ItemData.g_Ins.GetItemCount(itemId), 1);

    /// <summary>The best that the player has.</summary>
    static void SetItemViewShow(Release_ComponentBattleItemView view, int seniorID, int middleID, int primaryID)
    {
        foreach (var id in (ReadOnlySpan<int>)[seniorID, middleID, primaryID])
        {
            view.ShowItem(id, Release_ItemData.g_Ins.GetItemCount(id), 1);
            if (view.ActiveSelf) return;
        }
    }

    void HideItemViewAndResetLongPressState()
    {
        foreach (var view in itemViewArr)
        {
            view.SetActive(false);
            view.SwitchLongPressOff();
        }
    }

    /// <summary>The panel is as high as its rows and stands on its foot.</summary>
    void ControlItemPanelShow()
    {
        var height = Shown switch { <= 3 => 110, <= 6 => 200, _ => 240 };
        sp_itemPanel_bg.Size = new(Width, height);
        go_item_extend.Position = go_item_extend.Position with { Y = foot + height };
        lbl_battle_item_tip.Text = Text(Shown > 0 ? Tip : Nothing);
    }

    public int GetItemIndexByItemId(int itemId) => itemId is >= Release_Const.ITEM_TJ and <= Release_Const.ITEM_QS ? itemId - Release_Const.ITEM_TJ + 5 : 0;

    // ---- after a use ------------------------------------------------------------------------------------------

    void OnBattleUseItem()
    {
        switch (Release_BattleData.Ins.curUseItemId)
        {
            case Release_Const.ITEM_WINE or >= Release_Const.ITEM_TJ and <= Release_Const.ITEM_QS:
                RefreshBattleItemCDTime(GetItemIndexByItemId(Release_BattleData.Ins.curUseItemId));
                break;
            case Release_Const.ITEM_TSPL or Release_Const.ITEM_QXJL or Release_Const.ITEM_SDJL or Release_Const.ITEM_CJJL:
                var screen = Screen<Release_BattleMediator>();
                screen?.RefreshSpeMonsterUI();
                screen?.ShowDefenderSpeBtn(false);
                break;
        }
    }

    void RefreshBattleItemCDTime(int index)
    {
        if (index >= 0 && index < Slots) itemViewArr[index].SetCurItemCDTime(0);
    }
}
