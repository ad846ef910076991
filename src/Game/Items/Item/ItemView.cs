using Game.Equip;
using Game.Flag;
using Game.Gem;
using Game.General;
using Game.GrainPrinting;

namespace Game.Item;

/// <summary>How anything of the id space looks in a list: its picture (a portrait for generals), rarity, name, and the screen that tells more.</summary>
public sealed record ItemLook(string Icon, int Rarity, string Name, string InfoScreen, bool Portrait = false)
{
    public static ItemLook? Of(int id) => BIdSectionUtil.g_Ins.GetConfigVo(id) switch
    {
        Release_ItemConfigVo r => new(r.icon, r.quality, r.nameChinese, "Release_ItemInfoMediator"),
        Release_GemConfigVo r => new(r.gemicon, (int)r.eGemRare, r.nameChinese, "Release_GemInfoMediator"),
        Release_EquipConfigVo r => new(r.icon, (int)r.eEquipRare, r.nameChinese, "Release_EquipInfoMediator"),
        Release_LeaderConfigVo r => new("touxiang_" + r.headsculpture, (int)r.eGeneralRare, r.nameChinese, "Release_GeneralIntroMediator", true),
        Release_FlagConfigVo r => new(r.GetFlagResName("_self"), r.quality, r.nameChinese, "Release_FlagInfoMediator"),
        Release_GrainPrintingConfigVo r => new(r.wenyinicon, r.wenyinquality, r.nameChinese, "Release_GrainPrintInfoMediator"),
        _ => null,
    };
}

/// <summary>A screen that tells more about one thing of the id space; a click on any item icon opens it.</summary>
public interface IItemInfoScreen
{
    void OpenUI(int id);

    /// <summary>Above all windows with icons or links that may open it.</summary>
    const int AboveWindows = 203;
}

/// <summary>The icon of anything that can be owned.</summary>
public sealed class Release_ComponentItemView : Release_BaseComponentView
{
    public const string Frame = "border_ty_0001_0";

    /// <summary>Of a whole tile, and on the screen where it is drawn small.</summary>
    const int CountSize = 20, SmallestCount = 15;

    public Release_Button btn_item_border = null!;
    public Release_Sprite sp_item_icon = null!, sp_leader_icon = null!, sp_discount = null!, sp_double_activity = null!, sp_already_bg = null!;
    public Release_Label lbl_item_num = null!, lbl_item_desc = null!, lbl_discount = null!, lbl_double_activity = null!, lbl_already_label = null!;
    public Release_GameObject go_effect_pos = null!, go_otherReward_effect = null!;

    public int consumeNumber { get; private set; }
    public Release_ShowItemMessageVo curItemMessageVo { get; private set; } = new();
    ItemLook? m_Look;

    public override void GetCom()
    {
        panel!.Fill(this);
        go_effect_pos.SetActive(false);
    }

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_item_border.SetClickDelegate(_ => ShowInfo(curItemMessageVo.itemId));
        Release_EffectManager.g_Ins.PlayUiEffect("qiandao", go_effect_pos.Go, sp_item_icon.uiSprite, 0, true);
    }

    public void ShowItem(int itemId, int itemNum, float scale = 1, string desc = "", int consumeNum = 0)
    {
        go_otherReward_effect.SetActive(false);
        sp_double_activity.SetActive(false);
        lbl_double_activity.SetActive(false);
        consumeNumber = consumeNum;
        curItemMessageVo = new() { itemId = itemId, itemNum = itemNum };
        sp_item_icon.Go.Parent!.LocalScale = new(scale);
        lbl_item_num.uiLabel.FontSize = Math.Max(CountSize, (int)MathF.Ceiling(SmallestCount / scale));
        m_Look = ItemLook.Of(itemId);
        var portrait = m_Look is { Portrait: true };
        (portrait ? sp_leader_icon : sp_item_icon).SetSpriteName(m_Look?.Icon ?? "");
        sp_item_icon.SetActive(!portrait);
        sp_leader_icon.SetActive(portrait);
        btn_item_border.SetSpriteName(Frame + (m_Look?.Rarity ?? 1));
        if (m_Look == null) lbl_item_num.SetActive(false);
        else if (itemId == Release_Const.ITEM_FOOD && itemNum == Release_ItemManager.EndlessFood)
        {
            lbl_item_num.SetActive(true);
            lbl_item_num.Text = Release_ItemManager.g_Ins.GetNumText(itemId, itemNum);
        }
        else SetItemNumShow(itemId, consumeNum, itemNum);
        lbl_item_desc.SetActive(desc != "");
        lbl_item_desc.Text = desc;
    }

    /// <summary>The count, or what is held of what is needed.</summary>
    public void SetItemNumShow(int itemId, int consumeNum, int itemNum)
    {
        if (consumeNum != 0 && itemId != Release_Const.ITEM_COIN)
        {
            lbl_item_num.SetActive(true);
            var held = itemNum < consumeNum ? Release_Const.redTextColor : Release_Const.greenTextColor;
            lbl_item_num.Text = Release_Const.GetColorString(Release_Language.GetBigValueString(itemNum), held)
                + "/" + Release_Const.GetColorString(Release_Language.GetBigValueString(consumeNum), Release_Const.whiteTextColor);
        }
        else
        {
            lbl_item_num.SetActive(itemNum != 0);
            lbl_item_num.Text = Release_Language.GetBigValueString(itemNum);
        }
    }

    public void SetDoubleActivityLbl(bool showLabel, float delta)
    {
        lbl_double_activity.Text = Text(1689, delta.ToString());
        lbl_double_activity.SetActive(showLabel && delta != 0);
    }

    public void RefreshDiscount(string text)
    {
        sp_discount.SetActive(true);
        lbl_discount.Text = text;
    }

    public void ControlEffectUIShow(bool isShow) => go_effect_pos.SetActive(isShow);
    public Release_ShowItemMessageVo GetCurItemMessageVo() => curItemMessageVo;

    /// <summary>Opens the screen that tells about a thing.</summary>
    public static void ShowInfo(int id)
    {
        if (ItemLook.Of(id) is { } look && MediatorMgr.g_Ins.GetBaseMediator(look.InfoScreen) is IItemInfoScreen screen) screen.OpenUI(id);
    }
}

public static class PicturedThings
{
    /// <summary>A press on the picture of a thing tells about it where it lies on no tile, too. 0 where it shows none any more.</summary>
    public static void Tells(this Release_GameObject picture, int id) => picture.Go.GetOrAddComponent<ButtonEvent>().ClickCallback = Telling(id);

    /// <summary>A press on a button that is grey for want of a thing tells what it is and where it comes from. 0 where nothing is lacking.</summary>
    public static void Lacks(this Release_Button button, int id) => button.uiButton.Refusal = Telling(id);

    static Action? Telling(int id) => id == 0 ? null : () =>
    {
        Release_ComponentItemView.ShowInfo(id);
        Release_Button.PlaySound?.Invoke(BSoundConst.ui_btn_click_common);
    };
}
