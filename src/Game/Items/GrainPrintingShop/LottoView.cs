using Game.GrainPrinting;

namespace Game.GrainPrintingShop;

public enum LottoState { None, Normal, ShowEffect, ShowAwards, DeleteStone }

/// <summary>Something that was in a stone, or may be.</summary>
public sealed class Release_GrainPrintDisplayItemView : Release_BaseComponentView
{
    const int ConvertedStone = 1000012, GlowFrom = 9404;

    Release_GameObject go_info = null!, go_label = null!, go_otherReward_effect = null!;
    Release_Button btn_item_border = null!;
    Release_Sprite sp_item_icon = null!, sp_acquire = null!, sp_acquire_icon = null!;
    Release_Label lbl_item_name = null!, lbl_item_lv = null!, lbl_desc = null!, lbl_acquire = null!;

    public Release_BaseConfigVo? baseConfigVo;
    public Release_ShowItemMessageVo? showItemMessageVo;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_item_border.SetClickDelegate(_ => BtnClickItem());
        Release_EffectManager.g_Ins.PlayUiEffect("wenyin_beiguang", go_otherReward_effect.Go, sp_item_icon.GetWidget(), 0, false);
    }

    public void ShowItem(int itemId, bool showBorder, float scale) => ShowItem(itemId, showBorder, 0, false, "", scale);

    public void ShowItem(int itemId, bool showBorder, int itemNum, bool showStone, string desc, float scale)
    {
        showItemMessageVo = new() { itemId = itemId, itemNum = itemNum };
        baseConfigVo = showStone && itemId == -1 ? null : BIdSectionUtil.g_Ins.GetConfigVo(itemId);
        var shown = showStone && itemId == -1 ? ConvertedStone : itemId;
        var look = ItemLook.Of(shown);
        go_info.SetActive(look != null);
        sp_acquire.SetActive(false);
        btn_item_border.SetActive(showBorder);
        lbl_item_name.SetActive(!showBorder && baseConfigVo != null);
        go_label.SetActive(look == null && desc != "");
        lbl_desc.Text = desc;
        var level = (baseConfigVo as Release_GrainPrintingConfigVo)?.wenyinlevel ?? 0;
        lbl_item_lv.SetActive(showBorder && level > 0);
        lbl_item_lv.Text = level + Text(97);
        go_otherReward_effect.SetActive(!showBorder && level > 0 && level >= CurConfigManager.g_Ins.GetCurConfigValue(GlowFrom));
        if (look == null) return;
        go_info.Go.Parent!.LocalScale = new(scale);
        btn_item_border.SetSpriteName(Release_ComponentItemView.Frame + look.Rarity);
        sp_item_icon.SetSpriteName(look.Icon);
        lbl_item_name.Text = look.Name;
        lbl_item_name.SetColor(Release_Const.GetRareColor((ERare)look.Rarity));
        if (!showBorder) sp_item_icon.Tells(shown); // the border answers itself
    }

    /// <summary>A stone without a seal turns into something of use.</summary>
    public void ShowAcquire(string icon, string text)
    {
        go_info.SetActive(false);
        go_label.SetActive(false);
        sp_acquire.SetActive(icon != "");
        sp_acquire_icon.SetSpriteName(icon);
        lbl_acquire.Text = text;
    }

    void BtnClickItem()
    {
        if (baseConfigVo is Release_ItemConfigVo item) Release_ComponentItemView.ShowInfo(item.id);
        else if (baseConfigVo is Release_GrainPrintingConfigVo seal)
            Screen<Release_GrainPrintShopItemInfoMediator>()?.OpenUI(seal.id);
    }
}

/// <summary>Breaks the stones open and shows what was in them.</summary>
public sealed class GrainPrintShopLottoView : Release_BaseView
{
    const int Cells = 10;
    const float BreakOne = 3.5f, BreakTen = 4.5f, Unfold = 0.3f, UntilConverted = 1;

    Release_GameObject award_grain_print_list = null!, go_awards = null!, go_effect = null!, go_effect_start = null!;
    Release_Grid grid_item = null!;
    Release_Button mask = null!;
    Release_Sprite sp_effect_mask = null!, sp_award_bg = null!;
    Release_Label lbl_tip = null!;

    readonly List<Release_GrainPrintDisplayItemView> lottoRewardsViewList = [];
    LottoState lottoState = LottoState.Normal;
    float timer, maxTime;

    public override void GetCom() => mRelease_Panel.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        lbl_tip.Text = Text(1722);
        mask.SetClickDelegate(_ => { if (lottoState == LottoState.Normal) Dismiss(); });
        Release_EffectManager.g_Ins.PlayUiEffect("jiandingchenggong", go_effect.Go, sp_award_bg.GetWidget(), 0, true);
        award_grain_print_list.SetActive(false);
    }

    public void FirstOpen()
    {
        Release_GrainPrintShopData.Ins.showAwardDel += DisplayLottoResult;
        lottoRewardsViewList.Clear();
        grid_item.ClearItem();
        for (var i = 0; i < Cells; i++) if (grid_item.AddItem<Release_GrainPrintDisplayItemView>() is { } cell) lottoRewardsViewList.Add(cell);
    }

    public void Destory()
    {
        lottoRewardsViewList.Clear();
        (lottoState, timer, maxTime) = (LottoState.Normal, 0, 0);
    }

    void Clear()
    {
        foreach (var cell in lottoRewardsViewList)
        {
            cell.showItemMessageVo = null;
            cell.SetActive(false);
        }
    }

    public void Dismiss()
    {
        lottoState = LottoState.Normal;
        award_grain_print_list.SetActive(false);
        go_awards.SetActive(false);
        go_effect_start.ClearItem();
        Clear();
    }

    public void DisplayLottoResult(List<Release_ShowItemMessageVo> rewards, int stoneType)
    {
        if (!go.ActiveInHierarchy) return;
        Clear();
        foreach (var (cell, reward) in lottoRewardsViewList.Zip(rewards))
        {
            cell.ShowItem(reward.itemId, false, reward.itemNum, true, "", 1);
            cell.SetActive(true);
        }
        grid_item.Reposition();
        award_grain_print_list.SetActive(true);
        go_awards.SetActive(false);
        lbl_tip.SetActive(false);
        (lottoState, timer, maxTime) = (LottoState.ShowEffect, 0, rewards.Count < 2 ? BreakOne : BreakTen);
        var effect = $"jianbao_{(stoneType == (int)StoneType.AdvancedStone ? "gaoji" : "chuji")}_{(rewards.Count < 2 ? "danchou" : "shichou")}";
        Release_EffectManager.g_Ins.PlayUiEffect(effect, go_effect_start.Go, sp_effect_mask.GetWidget(), maxTime, true);
    }

    public void UpdateLottoResult(float deltaTime)
    {
        if (lottoState is not (LottoState.ShowEffect or LottoState.DeleteStone)) return;
        timer += deltaTime;
        if (lottoState == LottoState.ShowEffect && timer >= maxTime)
        {
            lottoState = LottoState.ShowAwards;
            go_awards.SetActive(true);
            Stage.Current.Tweens.Start(0.3f, 1, Unfold, scale => go_awards.Go.LocalScale = new(scale)).Then(Unfolded);
        }
        else if (lottoState == LottoState.DeleteStone && timer >= UntilConverted)
        {
            lottoState = LottoState.Normal;
            Release_GrainPrintShopData.Ins.ChangeStoneToResources(lottoRewardsViewList);
            lbl_tip.SetActive(true);
        }
    }

    void Unfolded()
    {
        Log.Info("界面展开完毕");
        if (lottoState == LottoState.ShowAwards) (lottoState, timer) = (LottoState.DeleteStone, 0);
    }
}
