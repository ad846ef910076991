using Game.Bag;
using Game.GrainPrinting;
using Game.Levy;

namespace Game.GrainPrintingShop;

/// <summary>Who has opened the window.</summary>
public enum RelativeWinType { None, Bag, GrainPrintShop }

/// <summary>How many stones to buy, or how many seals to join from fragments.</summary>
public sealed class Release_GrainPrintLevyASynthesisMediator : Release_BaseMediator
{
    const int maxNum = 999, Confirmation = 301;

    readonly CountPicker m_Picker = new() { Least = 1 };

    Release_Label lbl_title = null!, lbl_gp_name = null!, lbl_levy = null!, lbl_consume_count = null!, lbl_left_count = null!;
    Release_Button btn_levy = null!;
    Release_Sprite sp_item_icon = null!, sp_item_border = null!, sp_consume_item_icon = null!, sp_consume_currency_icon = null!;

    Release_ItemConfigVo? m_Item;
    int singleCnsume, leftLevyCount;
    StoneType stoneType;

    int Price => singleCnsume * m_Picker.Count;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        m_Picker.Init(mRelease_Panel!);
        m_Picker.Changed = ShowPrice;
    }

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_levy.SetClickDelegate(OnClickLevy);
    }

    /// <summary>A new day sells more.</summary>
    protected override void FirstOpen() => Release_SacrificeData.Ins.UpdateSacrificeDelegate += _ =>
    {
        if (IsOpen && stoneType != StoneType.None) ShowOffer();
    };

    public void ShowUseWin(int itemId, StoneType stoneType, RelativeWinType winType)
    {
        Open();
        if (!IsOpen || Row<Release_ItemConfigVo>(itemId) is not { } item) return;
        (m_Item, this.stoneType) = (item, stoneType);
        var buying = winType == RelativeWinType.GrainPrintShop;
        lbl_title.Text = Text(buying ? 1723 : 1726);
        lbl_levy.Text = Text(buying ? 1725 : 1727);
        lbl_left_count.SetActive(buying);
        sp_consume_currency_icon.SetActive(buying);
        sp_consume_item_icon.SetActive(!buying);
        ShowOffer();
    }

    void ShowOffer()
    {
        if (m_Item is not { } item) return;
        var buying = stoneType != StoneType.None;
        if (buying) ShowStone(item);
        else ShowSeal(item);
        m_Picker.Most = Math.Clamp(buying ? leftLevyCount : Release_ItemData.g_Ins.GetItemCount(item.id) / Math.Max(1, singleCnsume), 1, maxNum);
        m_Picker.Count = 1;
    }

    void ShowStone(Release_ItemConfigVo stone)
    {
        var levy = Release_SacrificeData.Ins.GetSacrificeVoByType((int)Kind);
        leftLevyCount = levy is { configVo: { } row, messageVo: { } record } ? row.limit - record.leftCount : 0;
        singleCnsume = Release_SacrificeData.GetCosume(levy);
        sp_item_icon.SetSpriteName(stone.icon);
        sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + stone.quality);
        sp_item_border.Tells(stone.id);
        lbl_gp_name.Text = stone.nameChinese;
        lbl_gp_name.SetColor(Release_Const.GetRareColor(stone.eItemRare));
        lbl_left_count.Text = Text(1737, leftLevyCount);
        sp_consume_currency_icon.SetSpriteName(stoneType == StoneType.CommonStone ? "icon_ty_0001_01" : "icon_ty_0004_01");
    }

    void ShowSeal(Release_ItemConfigVo fragment)
    {
        singleCnsume = GameUtil.IntParse(fragment.param1);
        sp_consume_item_icon.SetSpriteName(fragment.icon);
        if (Row<Release_GrainPrintingConfigVo>(GameUtil.IntParse(fragment.param2.Split(';')[0])) is not { } seal) return;
        sp_item_icon.SetSpriteName(seal.wenyinicon);
        sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + seal.wenyinquality);
        sp_item_border.Tells(seal.id);
        lbl_gp_name.Text = seal.name;
        lbl_gp_name.SetColor(Release_Const.GetRareColor((ERare)seal.wenyinquality));
    }

    SacrificeItemType Kind => stoneType == StoneType.CommonStone ? SacrificeItemType.stone_coin : SacrificeItemType.stone_gold;

    /// <summary>A fragment's price tells what there is of it; money is in sight above.</summary>
    void ShowPrice()
    {
        if (m_Item == null) return;
        var held = Release_ItemData.g_Ins.GetItemCount(m_Item.id);
        var lacking = stoneType != StoneType.None ? m_Picker.Count > leftLevyCount : held < Price;
        btn_levy.SetSpriteName(lacking ? "ui_button_red_disabled" : "ui_button_red"); // a click says what is missing
        lbl_consume_count.Text = stoneType != StoneType.None ? Price.ToString()
            : Release_Const.GetColorString($"{held}", held < Price ? Release_Const.redTextColorStr : Release_Const.greenTextColorStr) + "/" + Price;
    }

    void OnClickLevy(Release_Button source)
    {
        if (m_Item == null) return;
        if (stoneType != StoneType.None) Buy();
        else if (Release_ItemData.g_Ins.GetItemCount(m_Item.id) < Price) MediatorMgr.g_Ins.OpenTipsMediator(Text(1738, m_Item.nameChinese));
        else
        {
            Release_BagData.g_Ins.SendSynthesisGrainPrint(m_Item.id, m_Picker.Count);
            Close();
        }
    }

    void Buy()
    {
        var count = m_Picker.Count;
        if (count > leftLevyCount) MediatorMgr.g_Ins.OpenTipsMediator(1730);
        else if (stoneType == StoneType.CommonStone)
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => Send(count), Release_Const.ITEM_COIN, Price, closeUIDel: MakeWay);
        else
        {
            var question = Row<Release_TipsConfigVo>(Confirmation)?.textChinese.Replace("%s", Price.ToString()) ?? "";
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => Send(count), Release_Const.ITEM_GOLD, Price, true, question, Text(1723), () => Close());
        }
    }

    /// <summary>The levy opens below the shop.</summary>
    void MakeWay()
    {
        Close();
        Screen<Release_GrainPrintShopMediator>()?.Close();
    }

    void Send(int count)
    {
        Release_SacrificeData.Ins.SendStartSacrifice((int)Kind, count);
        Close();
    }

    public override void Close(Release_Button? source)
    {
        m_Item = null;
        base.Close(source);
    }
}
