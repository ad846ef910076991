using Game.Item;
using Game.Login;

namespace Game.Fight;

/// <summary>A thing to use in battle, with its cool-down.</summary>
public sealed class Release_ComponentBattleItemView : Release_BaseComponentView
{
    public Release_Button btn_battle_item = null!;
    public Release_Sprite sp_battle_item_image = null!;
    public Release_Label lbl_battle_item_num = null!, lbl_battle_item_name = null!, lbl_countDown_time = null!;
    public BCProgressBar pb_skill_cd = null!;
    public Release_GameObject go_skill_cd_effect = null!, go_skill_complete_effect = null!;

    public int curItemId { get; private set; }
    public float curItemCDTime, ItemTimeLimitCDTime;

    bool Ready => curItemCDTime >= ItemTimeLimitCDTime;

    public override void GetCom() => panel!.Fill(this);

    public void ShowItem(int itemId, int itemNum)
    {
        curItemId = itemId;
        SetActive(itemNum != 0);
        if (itemNum == 0 || ItemLook.Of(itemId) is not { } look) return;
        btn_battle_item.SetSpriteName(Release_ComponentItemView.Frame + look.Rarity);
        sp_battle_item_image.SetSpriteName(look.Icon);
        lbl_battle_item_num.Text = itemNum.ToString();
        lbl_battle_item_name.Text = look.Name;
    }

    public override void Update(float deltaTime)
    {
        if (!ActiveSelf) return;
        if (!Ready) curItemCDTime = Math.Min(curItemCDTime + deltaTime, ItemTimeLimitCDTime);
        pb_skill_cd.SetActive(!Ready);
        lbl_countDown_time.SetActive(!Ready);
        if (Ready) return;
        pb_skill_cd.SetValue((ItemTimeLimitCDTime - curItemCDTime) / ItemTimeLimitCDTime);
        lbl_countDown_time.Text = (ItemTimeLimitCDTime - (int)curItemCDTime).ToString();
    }

    public void BtnClickBattleItem()
    {
        var (field, data) = (Battlefield.Ins, Release_BattleData.Ins);
        var own = field.GetPlayerLeaderListByRoleId(Release_RoleData.Ins.GetCurRoleID()).Count;
        switch (curItemId)
        {
            case Release_Const.ITEM_WINE when !Ready: break;
            case Release_Const.ITEM_WINE when own == 0: MediatorMgr.g_Ins.OpenTipsMediator(603); break;
            case Release_Const.ITEM_WINE when Release_ItemData.g_Ins.GetItemCount(curItemId) < own: MediatorMgr.g_Ins.OpenTipsMediator(602); break;
            case 1020401 when own == 0: MediatorMgr.g_Ins.OpenTipsMediator(630); break;
            case 1020402 when field.GetPlayerLeaderListByJob(4).Count == 0: MediatorMgr.g_Ins.OpenTipsMediator(631); break;
            case >= 1020401 and <= 1020405 when !Ready: break;
            case Release_Const.ITEM_LIGHNING: data.IsLightingState = true; break; // the next tap on the field is its aim
            default: data.SendPlayerFightItemReq(curItemId, 0); break;
        }
    }
}

/// <summary>The things that can be used in this battle, on this side.</summary>
public sealed class BBattleItemView
{
    static readonly int[][] s_slots =
    [
        [Release_Const.ITEM_WINE], [Release_Const.ITEM_LIGHNING], [1020103, 1020102, 1020101], [1020303, 1020302, 1020301], [1020203, 1020202, 1020201],
        [1020401], [1020402], [1020403], [1020404], [1020405],
    ];
    static readonly int[] s_attack = [0, 1, 2, 3, 4, 5, 6, 7], s_defence = [0, 1, 8, 9];

    readonly Release_ComponentBattleItemView[] itemViewArr = new Release_ComponentBattleItemView[10];
    Release_ScrollPanel spl_items = null!;
    Release_Sprite sp_itemPanel_bg = null!;
    Release_GameObject go_item_extend = null!;

    public void Init(Release_Panel panel)
    {
        spl_items = panel.Com<Release_ScrollPanel>("spl_items");
        sp_itemPanel_bg = panel.Com<Release_Sprite>("sp_itemPanel_bg");
        go_item_extend = panel.Com<Release_GameObject>("go_item_extend");
        panel.Com<Release_Label>("lbl_battle_item_tip").Text = Release_Language.GetTextByLanguageId(1139);
        for (var i = 0; i < itemViewArr.Length; i++)
        {
            var view = itemViewArr[i] = spl_items.AddItem<Release_ComponentBattleItemView>()!;
            view.btn_battle_item.SetClickDelegate(_ =>
            {
                view.BtnClickBattleItem();
                if (Release_BattleData.Ins.IsLightingState) SetGridItemExtendShow(false);
            });
            if (i is 0 or >= 5) view.curItemCDTime = view.ItemTimeLimitCDTime = GameUtil.FloatParse(Release_ConfigManager.g_Ins.Get<Release_ItemConfigVo>(s_slots[i][0])?.param4 ?? "0");
            view.SetActive(false);
        }
    }

    public void FirstOpen()
    {
        Release_BattleData.Ins.OnBattleUseItem += () =>
        {
            var used = Array.FindIndex(s_slots, slot => slot[0] == Release_BattleData.Ins.curUseItemId);
            if (used is 0 or >= 5) itemViewArr[used].curItemCDTime = 0;
        };
        SetGridItemExtendShow(false);
    }

    public void Update(float deltaTime)
    {
        foreach (var view in itemViewArr) view.Update(deltaTime);
    }

    public void SetGridItemExtendShow(bool show) => go_item_extend.SetActive(show);
    public void OpenExtend() => SetGridItemExtendShow(!go_item_extend.GetActive());

    public void UpdateItem(int itemId)
    {
        if (spl_items == null! || Release_ConfigManager.g_Ins.Get<Release_ItemConfigVo>(itemId)?.eItemTopType is not (ItemTopType.battlefield_props_def or ItemTopType.battlefield_props_atk)) return;
        var shown = BattleMgr.g_Ins.v_CurSceneType switch
        {
            ESceneType.town => Release_BattleData.Ins.GetPlayerBattleCamp() == EGroupCamp.attack ? s_attack : s_defence,
            ESceneType.arena => [],
            _ => new[] { 0 },
        };
        for (var i = 0; i < itemViewArr.Length; i++)
        {
            var held = shown.Contains(i) ? Array.Find(s_slots[i], id => Release_ItemData.g_Ins.GetItemCount(id) > 0) : 0;
            itemViewArr[i].ShowItem(held, held == 0 ? 0 : Release_ItemData.g_Ins.GetItemCount(held));
        }
        spl_items.Reposition(true, false);
        sp_itemPanel_bg.Size = new(302, itemViewArr.Count(v => v.ActiveSelf) switch { <= 3 => 130, <= 6 => 234, _ => 340 });
    }
}
