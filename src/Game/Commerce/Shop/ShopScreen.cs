namespace Game.PrestigeShop;

/// <summary>How a thing of the shop stands to the player.</summary>
public enum PreBuyType { none = 0, needLevel, vipLevel, canbuy, timeless }

/// <summary>The goods of the item shop by tab. The fourth is also sold at the ladder.</summary>
public sealed class ShopMgr : Singleton<ShopMgr>
{
    public readonly List<Release_ShopConfigVo> v_type1List = [], v_type2List = [], v_type3List = [], v_type4List = [];

    public string itemNameStr = "";
    public Release_BaseConfigVo? baseConfigVo;

    public void GetPrestigeShopList()
    {
        List<Release_ShopConfigVo>[] tabs = [v_type1List, v_type2List, v_type3List, v_type4List];
        foreach (var tab in tabs) tab.Clear();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_ShopConfigVo>() ?? [])
            if (row.showType >= (int)ShopShowType.type1 && row.showType <= tabs.Length) tabs[row.showType - 1].Add(row);
    }

    public string GetItemName(int itemId)
    {
        baseConfigVo = BIdSectionUtil.g_Ins.GetConfigVo(itemId);
        return itemNameStr = baseConfigVo switch
        {
            Release_ItemConfigVo row => row.nameChinese,
            Gem.Release_GemConfigVo row => row.nameChinese,
            Equip.Release_EquipConfigVo row => row.nameChinese,
            General.Release_LeaderConfigVo row => row.nameChinese,
            Flag.Release_FlagConfigVo row => row.nameChinese,
            _ => "",
        };
    }
}

/// <summary>Sells goods for what the player has earned, a tab for each currency.</summary>
public sealed class Release_ShopMediator : Release_BaseMediator
{
    const int Reputation = 1000009, Prestige = 1000017;

    readonly string[] cb_name = ["威望商店", "声望商店", "军需商店", "VIP商店"];
    readonly Release_Checkbox[] cb_types = new Release_Checkbox[4];
    readonly List<Release_Checkbox> checkboxGroup = [];
    readonly List<Release_ShopItem> itemList = [];
    List<Release_ShopConfigVo> tempList = [];
    int prestigeNum;

    Release_GameObject go_prestige = null!;
    Release_Label lbl_cur_prestige = null!, lbl_d_timerefresh = null!;
    Release_ScrollPanel spl_items = null!;
    Release_Sprite sp_Icon = null!, sp_prestige = null!;

    public Release_ShopMediator() => Hear(
        (EventID.E_PRESTIGE_ITEM_INFO_CHANGE, GoodsChanged), (EventID.E_REFRESH_STORE, StoreRefreshed), (EventID.E_UPDATE_ROLE, RoleChanged),
        (EventID.E_UPDATE_ITEM, StockChanged));

    static List<Release_ShopConfigVo>[] Tabs => [ShopMgr.g_Ins.v_type1List, ShopMgr.g_Ins.v_type2List, ShopMgr.g_Ins.v_type3List, ShopMgr.g_Ins.v_type4List];

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        for (var i = 0; i < cb_types.Length; i++) cb_types[i] = Com<Release_Checkbox>($"cb_type{i + 1}");
    }

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        ShopMgr.g_Ins.GetPrestigeShopList();
        for (var i = 0; i < cb_types.Length; i++)
        {
            var (tab, goods) = (cb_types[i], Tabs[i]);
            tab.SetGroup(checkboxGroup);
            tab.SetStateChange((_, chosen) => { if (chosen) ShowPage(goods); });
            if (goods is not [var first, ..]) continue;
            if (AppSetting.v_IsCloseRecharge && first.storetype == (int)ShopType.VIP) tab.SetActive(false);
            if (first.storetype >= 1 && first.storetype <= cb_name.Length) tab.TabLab = cb_name[first.storetype - 1];
        }
        Com<Release_Grid>("grid_tabs").Reposition();
    }

    public override void UpdateWin()
    {
        if (cb_types[0].IsChecked) ShowPage(Tabs[0]);
        else cb_types[0].IsChecked = true;
    }

    void ShowPage(List<Release_ShopConfigVo> goods)
    {
        tempList = goods;
        RefreshHeader();
        for (var i = 0; i < Math.Max(goods.Count, itemList.Count); i++)
        {
            if (i == itemList.Count)
            {
                if (spl_items.AddItem<Release_ShopItem>() is not { } added) return;
                itemList.Add(added);
            }
            itemList[i].SetActive(i < goods.Count);
            if (i >= goods.Count) continue;
            itemList[i].ResetConfig(goods[i]);
            itemList[i].RefreshView();
            if (AppSetting.v_IsCloseRecharge && itemList[i].v_BuyType == PreBuyType.vipLevel) itemList[i].SetActive(false);
        }
        spl_items.Reposition(true, false);
    }

    /// <summary>How much the player has of what this page takes; silver and gold stand at the top of the screen.</summary>
    void RefreshHeader()
    {
        if (tempList is not [{ storetype: var kind }, ..]) return;
        var (currency, icon, text) = (ShopType)kind switch
        {
            ShopType.Reputation => (Reputation, "pic_dj_0007_01", 3130),
            ShopType.Prestige => (Prestige, "pic_dj_0007_02", 3129),
            _ => (0, "", 3131),
        };
        go_prestige.SetActive(currency != 0);
        lbl_d_timerefresh.Text = Text(text);
        if (currency == 0) return;
        sp_Icon.SetSpriteName(icon);
        sp_prestige.Tells(currency);
        prestigeNum = Release_ItemData.g_Ins.GetItemCount(currency);
        lbl_cur_prestige.Text = prestigeNum.ToString();
    }

    void GoodsChanged(string _)
    {
        itemList.Find(static view => view.ActiveSelf && view.theConfigVo?.id == Release_PrestigeShopData.Ins.v_TempChangeId)?.RefreshView();
        RefreshHeader();
    }

    /// <summary>A new level opens more goods.</summary>
    void RoleChanged(string _)
    {
        foreach (var view in itemList)
            if (view.ActiveSelf) view.RefreshView();
    }

    void StockChanged(string _)
    {
        RefreshHeader();
        RoleChanged("");
    }

    void StoreRefreshed(string _)
    {
        for (var i = 0; i < cb_types.Length; i++)
            if (cb_types[i].IsChecked) ShowPage(Tabs[i]);
    }

    protected override void Destory()
    {
        checkboxGroup.Clear();
        itemList.Clear();
        tempList = [];
    }
}

/// <summary>A thing for sale: what it asks of the player, how often he may still have it, and its price.</summary>
public sealed class Release_ShopItem : Release_BaseComponentView
{
    const float Scale = 0.7f;
    static readonly Color s_unmet = new(1, 0, 0);

    Release_Label lbl_name = null!, lbl_tips = null!, lbl_price = null!;
    Release_GameObject go_item_tf = null!;
    Release_Sprite sp_cion = null!, sp_price_bg = null!;
    Release_Button btn_self = null!;

    Release_ComponentItemView? theItemView;
    PreBuyType buyType;

    public Release_ShopConfigVo? theConfigVo { get; private set; }
    public PreBuyType v_BuyType => buyType;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_self.SetClickDelegate(_ => Buy());
    }

    public void ResetConfig(Release_ShopConfigVo row) => theConfigVo = row;

    public void RefreshView()
    {
        if (theConfigVo is not { itemInfo: [var item, var count, ..] } row) return;
        theItemView ??= go_item_tf.AddItem<Release_ComponentItemView>();
        lbl_name.Text = ShopMgr.g_Ins.GetItemName(item);
        theItemView?.ShowItem(item, count, Scale);
        if (Role is not { } role) return;
        buyType = PreBuyType.none;
        for (var i = 0; i < row._requires.Length; i++)
        {
            var (vip, least) = (row._requires[i] == (int)ShopRequireType.vip, row._require_details[i]);
            if (!vip && row._requires[i] != (int)ShopRequireType.level || (vip ? role.vipLevel : role.level) >= least) continue;
            buyType = vip ? PreBuyType.vipLevel : PreBuyType.needLevel;
            lbl_tips.Text = Text(vip ? 318 : 317, least);
        }
        lbl_tips.SetColor(buyType == PreBuyType.none ? Color.White : s_unmet);
        if (buyType == PreBuyType.none) ShowLeft(row);
        var lacks = Release_ItemManager.g_Ins.GetItemNum(row.propsid) < row.propsnum;
        sp_price_bg.SetSpriteName(buyType == PreBuyType.canbuy && !lacks ? "ui_button_gold" : "ui_button_gold_disabled"); // a click still says why
        if (Row<Release_ItemConfigVo>(row.propsid) is not { } price) return;
        sp_cion.SetSpriteName(price.icon);
        lbl_price.Text = row.propsnum.ToString();
    }

    void ShowLeft(Release_ShopConfigVo row)
    {
        var left = row.num - Release_PrestigeShopData.Ins.GetBuyCount(row.id);
        buyType = row.num < 1 || left >= 1 ? PreBuyType.canbuy : PreBuyType.timeless;
        lbl_tips.Text = row.num < 1 ? Text(319)
            : Release_Const.GetColorString(Text(320) + Release_Const.GetColorString(left.ToString(), left < 1 ? "dd3030" : "2af00f"), "bebeb7");
    }

    void Buy()
    {
        if (buyType != PreBuyType.canbuy)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(buyType switch
            {
                PreBuyType.needLevel => 323,
                PreBuyType.vipLevel => 324,
                PreBuyType.timeless => 325,
                _ => 322,
            });
            return;
        }
        var row = theConfigVo!;
        var kind = (ShopType)row.storetype;
        var price = Row<Release_ItemConfigVo>(row.propsid);
        if (kind is ShopType.Resources or ShopType.VIP && price == null) return;
        var question = kind switch
        {
            ShopType.Resources or ShopType.VIP => Text(3062, price!.nameChinese, row.propsnum, lbl_name.Text),
            ShopType.Reputation => Text(321, row.propsnum, row.itemInfo[1], lbl_name.Text),
            ShopType.Prestige => Text(3126, row.propsnum, row.itemInfo[1], lbl_name.Text),
            _ => "",
        };
        MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(question, () => Release_PrestigeShopData.Ins.SendExchangeReq(row.id), "");
    }
}

public sealed class ShopButton() : MenuButton("btn_001_Shop", "Release_ShopMediator");
