using Game.Assistant;
using Game.Bag;
using Game.Building;

namespace Game.Equip;

/// <summary>What is done with the chosen piece: forging, reinforcing, stars.</summary>
public sealed partial class Release_EquipMediator
{
    const string Short = "F10000", Light = "DCDCD2", Soft = "BEBBA7", Reduced = "16BC0A";

    static readonly Color s_none = new(0.5f, 0.5f, 0.5f);

    Release_Sprite sp_equip_image = null!, sp_create_cost_image = null!, sp_hammer_normal = null!, sp_hammer_advanced = null!;
    Release_Label lbl_equip_name = null!, lbl_current_name = null!, lbl_current_atk = null!, lbl_current_def = null!, lbl_current_hp = null!,
        lbl_next_name = null!, lbl_next_atk = null!, lbl_next_def = null!, lbl_next_hp = null!, lbl_create_cost = null!, lbl_create_tips = null!,
        lbl_reinforce_success_rate = null!, lbl_reinforce_cost = null!, lbl_reinforce_limit = null!, lbl_double = null!,
        lbl_hammer_normal_num = null!, lbl_hammer_normal_tip = null!, lbl_hammer_advanced_num = null!, lbl_hammer_advanced_tip = null!,
        lbl_star_up_cost = null!, lbl_max_star_level = null!, lbl_star_up_tips = null!;
    Release_GameObject go_attribute = null!, go_arrow = null!, go_next = null!, go_create = null!, go_reinforce = null!, go_star_up = null!,
        go_reinforce_effect_success = null!, go_reinforce_effect_failed = null!, go_reinforce_success_rate = null!, go_reinforce_cost = null!,
        go_hammer_normal_tip = null!, go_hammer_advanced_tip = null!, go_double = null!, go_star_up_cost = null!;
    Release_Grid grid_equip_star = null!, grid_star_up = null!;
    Release_Button btn_create_cost = null!, btn_open_pack = null!, btn_reinforce = null!, btn_star_up = null!;
    Release_Checkbox cb_hammer_normal = null!, cb_hammer_advanced = null!;

    AEEquipReinforceType curReinforceType = AEEquipReinforceType.silver;
    int curEquipCreateCostItemId;
    Node? effectGameObject;

    static Release_ItemInfoMediator? ItemInfo => Screen<Release_ItemInfoMediator>();

    void InitPanels()
    {
        foreach (var (box, hammer) in (ReadOnlySpan<(Release_Checkbox, int)>)[(cb_hammer_normal, Smithing.Hammer), (cb_hammer_advanced, Smithing.FineHammer)])
        {
            box.canEmpty = true;
            box.SetGroup(hammerCheckboxList);
            box.SetStateChange((_, _) => HammerChosen());
            box.SetOnClick(_ => { if (Release_ItemData.g_Ins.GetItemCount(hammer) < 1) ItemInfo?.OpenUI(hammer); });
        }
        btn_create_cost.SetClickDelegate(_ => ItemInfo?.OpenUI(curEquipCreateCostItemId));
        btn_open_pack.SetClickDelegate(_ => { if (PackWith(curEquipCreateCostItemId) is { } pack) Release_BagData.g_Ins.SendOpenTreasureChestsReq(pack.id, 1); });
        btn_create.SetClickDelegate(_ =>
        {
            Data.SendEquipForge((int)curSelectEquipId);
            Guidance.CheckAssistantStep(AssistantStepTypes.ClickCreateWeapon);
        });
        btn_reinforce.SetClickDelegate(_ => Data.SendEquipLevelUpReq(curSelectEquipId, (int)curReinforceType), repeats: true);
        btn_star_up.SetClickDelegate(_ => Data.SendEquipStarUp(curSelectEquipId));
    }

    void ShowPanel()
    {
        if (effectGameObject) effectGameObject!.Destroy();
        effectGameObject = null;
        DrawPanel();
    }

    /// <summary>Leaves an effect that still plays alone.</summary>
    void DrawPanel()
    {
        var forged = curFunctionType == EFunctionType.Create ? Row<Release_EquipConfigVo>((int)curSelectEquipId) : null;
        var piece = curFunctionType == EFunctionType.Create ? null : Data.GetEquip(curSelectEquipId);
        var owned = piece is { configVo: not null, levelConfigVo: not null };
        go_create.SetActive(forged != null);
        go_attribute.SetActive(owned);
        go_reinforce.SetActive(owned && curFunctionType == EFunctionType.Reinforce);
        go_star_up.SetActive(owned && curFunctionType == EFunctionType.StarUp);
        if (forged != null) ShowCreateInfo(forged);
        if (piece is not { configVo: { } row, levelConfigVo: { } star }) return;
        ShowHeader(row.icon, piece.Name, star.eEquipRare, star.star_level);
        (lbl_current_name.Text, lbl_next_name.Text) = ("", "");
        Show(Smithing.Worth(row, star, piece.reinforceConfigVo), lbl_current_atk, lbl_current_def, lbl_current_hp);
        if (curFunctionType == EFunctionType.Reinforce) ShowReinforceInfo(piece, row, star);
        else ShowStarUpInfo(piece, row);
    }

    void ShowHeader(string icon, string name, ERare rarity, int stars)
    {
        sp_equip_image.SetSpriteName(icon);
        lbl_equip_name.Text = name;
        lbl_equip_name.SetColor(Release_Const.GetRareColor(rarity));
        btn_equip_info.SetSpriteName(Release_ComponentItemView.Frame + (int)rarity);
        Release_EquipData.SetStar(starArr, grid_equip_star, stars);
    }

    static void Show(Smithing.Stats stats, Release_Label attack, Release_Label defense, Release_Label hp) =>
        (attack.Text, defense.Text, hp.Text) = ($"{stats.Attack}", $"{stats.Defense}", $"{stats.Hp}");

    void ShowNext(bool exists)
    {
        go_next.SetActive(exists);
        go_arrow.SetActive(exists);
    }

    void Play(string effect, string sound, Release_GameObject place, Release_GameObject over, float seconds)
    {
        effectGameObject = Release_EffectManager.g_Ins.PlayUiEffect(effect, place.Go, over.GetWidget(), seconds, true);
        SoundManager.g_Ins.sePlayer.PlaySE(sound);
    }

    // ---- forging ----------------------------------------------------------------------------------------------

    void ShowCreateInfo(Release_EquipConfigVo row)
    {
        ShowHeader(row.icon, row.nameChinese, row.eEquipRare, row.star_level);
        var material = Row<Release_ItemConfigVo>(row.costItemId);
        var held = Release_ItemData.g_Ins.GetItemCount(row.costItemId);
        var enough = material != null && held >= row.costItemNum;
        curEquipCreateCostItemId = material?.id ?? 0;
        sp_create_cost_image.SetActive(material != null);
        lbl_create_cost.SetActive(material != null);
        sp_create_cost_image.SetSpriteName(material?.icon ?? "");
        btn_create_cost.SetSpriteName(Release_ComponentItemView.Frame + (material?.quality ?? 1));
        lbl_create_cost.Text = enough ? $"[{Soft}]{held}/{row.costItemNum}" : $"[{Short}]{held}[-][{Soft}]/{row.costItemNum}";
        btn_create.SetEnable(enough);
        btn_create.Lacks(curEquipCreateCostItemId);
        lbl_create_tips.SetActive(material != null && !enough);
        btn_open_pack.SetActive(!enough && PackWith(curEquipCreateCostItemId) != null);
    }

    /// <summary>What the player holds already, in a pack that he hasn't opened.</summary>
    static Release_ItemConfigVo? PackWith(int item) => Release_ItemData.g_Ins.GetItemList().Select(static held => held.configVo)
        .FirstOrDefault(row => row is { eItemTopType: ItemTopType.treasureBox, subType: 2 } && row.eParam1.Contains($"{item}")
            && Release_ItemData.g_Ins.GetItemCount(row.id) > 0);

    public void EquipCreateSuccess(Release_EquipMessageVo? record)
    {
        if (!IsOpen || record == null) return;
        if (Data.GetEquip(record.id)?.configVo is { } row) MediatorMgr.g_Ins.OpenTipsMediator(Text(431, row.nameChinese));
        Play("duanzaozhuangbei", BSoundConst.ui_equip_create, sp_equip_image, sp_equip_image, 1.8f);
    }

    // ---- reinforcing ------------------------------------------------------------------------------------------

    void ShowReinforceInfo(Release_EquipVo piece, Release_EquipConfigVo row, Release_EquipLevelConfigVo star)
    {
        ShowNext(piece.NextLevel != null);
        if (piece.NextLevel is { } next) Show(Smithing.Worth(row, star, next), lbl_next_atk, lbl_next_def, lbl_next_hp);
        var capped = piece.AtCap;
        lbl_reinforce_limit.SetActive(capped);
        Release_GameObject[] possible = [go_reinforce_success_rate, cb_hammer_normal, cb_hammer_advanced, go_reinforce_cost, btn_reinforce];
        foreach (var part in possible) part.SetActive(!capped);
        if (capped)
        {
            lbl_reinforce_limit.Text = Release_EquipData.GetRareReinforceLimitDesc(row.eEquipRare);
            go_hammer_normal_tip.SetActive(false);
            go_hammer_advanced_tip.SetActive(false);
            return;
        }
        ShowHammer(Smithing.Hammer, cb_hammer_normal, sp_hammer_normal, lbl_hammer_normal_num, go_hammer_normal_tip);
        ShowHammer(Smithing.FineHammer, cb_hammer_advanced, sp_hammer_advanced, lbl_hammer_advanced_num, go_hammer_advanced_tip);
        if (ChanceOf(piece, AEEquipReinforceType.silver) >= 100) // which no hammer betters
            foreach (var tip in (ReadOnlySpan<Release_GameObject>)[go_hammer_normal_tip, go_hammer_advanced_tip]) tip.SetActive(false);
        UpdateReinforceSuccessRate();
        ShowReinforceCost(row, piece.reinforceConfigVo);
    }

    static void ShowHammer(int item, Release_Checkbox box, Release_Sprite icon, Release_Label count, Release_GameObject tip)
    {
        var held = Release_ItemData.g_Ins.GetItemCount(item);
        count.Text = $"{held}";
        icon.SetSpriteColor(held > 0 ? Color.White : s_none);
        tip.SetActive(held > 0);
        box.Enabled = held > 0;
    }

    void ShowReinforceCost(Release_EquipConfigVo row, Release_EquipReinforceConfigVo? level)
    {
        go_reinforce_cost.SetActive(level != null);
        go_double.SetActive(false);
        btn_reinforce.SetEnable(false);
        if (level == null) return;
        var discount = Smithing.Discount(row, DiscountDay?.param1, DiscountDay?.param2);
        var cost = Smithing.Price(row, level, Release_EquipData.ForgeReduction, discount);
        var (enough, reduced, percent) = (Release_EquipData.Silver >= cost, discount is > 0 and <= 1, MathF.Round(discount * 100, 2));
        btn_reinforce.SetEnable(enough);
        btn_reinforce.Lacks(Release_Const.ITEM_COIN);
        lbl_reinforce_cost.Text = enough ? $"[{(reduced ? Reduced : Light)}]{cost}" : $"[{Short}]" + (reduced ? Text(791, cost, percent) : cost);
        if (!enough || !reduced) return;
        go_double.SetActive(true);
        lbl_double.Text = $"-{percent}%";
        lbl_double.SetColor(Color.White);
    }

    void UpdateReinforceSuccessRate()
    {
        if (Data.GetEquip(curSelectEquipId) is { } piece) lbl_reinforce_success_rate.Text = MathF.Round(ChanceOf(piece, curReinforceType), 2) + "%";
    }

    static float ChanceOf(Release_EquipVo piece, AEEquipReinforceType type) => Smithing.Chance(piece.reinforceConfigVo, type,
        Release_BuildingData.Ins.GetEquipReinforcementProbability(), Release_BuildingTechnologyData.Ins.EquipReinforceAddRate);

    void HammerChosen()
    {
        if (curFunctionType != EFunctionType.Reinforce) return;
        curReinforceType = (cb_hammer_normal.IsChecked, cb_hammer_advanced.IsChecked) switch
        {
            (true, _) => AEEquipReinforceType.hammer_normal,
            (_, true) => AEEquipReinforceType.hammer_advanced,
            _ => AEEquipReinforceType.silver,
        };
        lbl_hammer_normal_tip.Text = Text(cb_hammer_normal.IsChecked ? 428 : 429);
        lbl_hammer_advanced_tip.Text = Text(cb_hammer_advanced.IsChecked ? 428 : 429);
        UpdateReinforceSuccessRate();
    }

    public void EquipReinforceSuccess(Release_EquipMessageVo? record, bool success)
    {
        if (!IsOpen || record?.id != curSelectEquipId) return; // a late answer; another piece lies on the anvil
        if (success) Play("qianghuachenggong", BSoundConst.ui_equip_reinforce_success, go_reinforce_effect_success, lbl_next_atk, 2.3f);
        else Play("qianghuashibai", BSoundConst.ui_equip_reinforce_failed, go_reinforce_effect_failed, sp_equip_image, 2.1f);
    }

    // ---- stars ------------------------------------------------------------------------------------------------

    void ShowStarUpInfo(Release_EquipVo piece, Release_EquipConfigVo row)
    {
        var next = piece.NextStar;
        ShowNext(next != null);
        foreach (var part in (ReadOnlySpan<Release_GameObject>)[grid_star_up, go_star_up_cost, btn_star_up]) part.SetActive(next != null);
        lbl_max_star_level.SetActive(next == null);
        if (next != null) Show(Smithing.Worth(row, next, piece.reinforceConfigVo), lbl_next_atk, lbl_next_def, lbl_next_hp);
        grid_star_up.ClearItem();
        var lacking = 0;
        foreach (var (item, count) in piece.StarCosts) if (grid_star_up.AddItem<Release_ComponentEquipCostItemView>()?.ShowCost(item, count) == false) lacking = item;
        grid_star_up.Reposition();
        var payable = Release_EquipData.Silver >= piece.StarPrice;
        lbl_star_up_cost.Text = $"[{(payable ? Light : Short)}]{piece.StarPrice}";
        btn_star_up.SetEnable(payable && lacking == 0);
        btn_star_up.Lacks(lacking == 0 ? Release_Const.ITEM_COIN : lacking);
        lbl_star_up_tips.SetActive(next != null && lacking != 0);
    }

    public void EquipStarUpSuccess(Release_EquipMessageVo? record)
    {
        if (!IsOpen) return;
        MediatorMgr.g_Ins.OpenTipsMediator(Text(432));
        if (record?.id == curSelectEquipId) Play("zhuangbeishengxing", BSoundConst.ui_equip_star_up, sp_equip_image, sp_equip_image, 2);
    }
}
