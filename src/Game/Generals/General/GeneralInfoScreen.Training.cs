using Game.Assistant;

namespace Game.General;

/// <summary>Seal, advancement and loyalty.</summary>
public sealed partial class Release_GeneralInfoMediator
{
    /// <summary>Who clicks so often is told that he may hold the button.</summary>
    const int c_ClickMax = 3, c_ClickTips = 8;

    Release_Button btn_grant = null!, btn_upgrade = null!, btn_loyal = null!, btn_replace = null!;
    Release_Sprite sp_redpoint_btn_grant = null!, sp_redpoint_btn_upgrade = null!, sp_redpoint_btn_loyal = null!, sp_icon = null!, sp_loyal_gift = null!;
    Release_Label lbl_upgrade_cur_atk = null!, lbl_upgrade_cur_def = null!, lbl_upgrade_cur_hp = null!, lbl_upgrade_cur_command = null!;
    Release_Label lbl_upgrade_next_atk = null!, lbl_upgrade_next_def = null!, lbl_upgrade_next_hp = null!, lbl_upgrade_next_command = null!;
    Release_Label lbl_upgrade_rate = null!, lbl_upgrade_cost = null!, lbl_upgrade_lock = null!;
    Release_GameObject go_upgrade_next = null!, go_upgrade_rate = null!, go_upgrade_cost = null!, go_upgrade_max_level = null!, go_upgrade_lock = null!, go_replace = null!;
    Release_GameObject go_loyal_not_open = null!, go_loyal_info = null!;
    Release_Label lbl_loyal = null!, lbl_loyal_atk = null!, lbl_loyal_def = null!, lbl_loyal_hp = null!;
    Release_Label lbl_loyal_gift_num = null!, lbl_loyal_source = null!;
    Release_Grid grid_upgrade_info_current = null!;
    Node? grantEffect, levelUpEffect, starUpEffect;
    int m_ClickCount;

    void InitTraining()
    {
        btn_grant.SetClickDelegate(GrantBtnClick);
        btn_upgrade.SetClickDelegate(_ => Generals.SendGeneralUp(curGeneralType));
        btn_replace.SetClickDelegate(_ =>
        {
            Close();
            if (Shown is { } general) Screen<Release_GeneralTeamMediator>()?.Replace(general);
        });
        btn_loyal.SetClickDelegate(LoyalBtnClick, repeats: true);
        btn_loyal.SetLongPressDeleate(button =>
        {
            if (button.GetEnable()) Generals.SendGeneralAddLoyals(curGeneralType); // he may hold it longer than the gifts last
        });
    }

    void StopEffects()
    {
        foreach (var effect in (ReadOnlySpan<Node?>)[grantEffect, levelUpEffect, starUpEffect]) if (effect is { Alive: true }) effect.Destroy();
        (grantEffect, levelUpEffect, starUpEffect) = (null, null, null);
    }

    static Node? Play(string effect, Node node, Widget? widget, float life) => Release_EffectManager.g_Ins.PlayUiEffect(effect, node, widget, life, true);

    // ---- the seal ---------------------------------------------------------------------------------------------

    void ShowSeal(Release_LeaderConfigVo row, Release_GeneralMessageVo record)
    {
        var state = (EGeneralGrantState)record.grantState;
        head.sp_grant_border.SetSpriteName(GeneralLook.SealFrame(state >= EGeneralGrantState.Grant));
        btn_grant.SetActive(state != EGeneralGrantState.CanNotGrant);
        if (state == EGeneralGrantState.CanNotGrant) return;
        btn_grant.SetSpriteName(state == EGeneralGrantState.NotGrant ? "icon_wj_0010_01" : "icon_wj_0010_02");
        btn_grant.SetSpriteColor(state == EGeneralGrantState.Perpetual ? new(0.5f, 0.5f, 0.5f) : Color.White);
        var seal = state == EGeneralGrantState.NotGrant ? SealFor(row.eGeneralRare) : 0;
        btn_grant.SetEnable(state == EGeneralGrantState.Grant || seal != 0 && Release_ItemData.g_Ins.GetItemCount(seal) > 0);
        btn_grant.Lacks(seal);
    }

    static int SealFor(ERare rare)
    {
        if (rare is not (ERare.cheng or ERare.hong)) Log.Error(Text(396));
        return rare switch
        {
            ERare.hong => Release_Const.ITEM_GRANT_RED,
            ERare.cheng => Release_Const.ITEM_GRANT_ORANGE,
            _ => 0,
        };
    }

    void GrantBtnClick(Release_Button source)
    {
        Guidance.CheckAssistantStep(AssistantStepTypes.BindStamp);
        if (Shown?.messageVo is { grantState: (int)EGeneralGrantState.Grant } record)
        {
            var price = CurConfigManager.g_Ins.RelieveGrantParam * (record.relieveGrantCount + 1);
            Ask(Text(384) + Release_Const.GetColorString(price + Text(5), Release_Const.yellowTextColorStr) + Text(385),
                () => Generals.SendGeneralGrantRelieve(curGeneralType), 386);
        }
        else Ask(Text(387), () => Generals.SendGeneralGrant(curGeneralType), 388);
    }

    public void GrantSuccess(Release_GeneralMessageVo general)
    {
        if (Row<Release_LeaderConfigVo>(general.type * 100) is not { } row)
        {
            Log.Error("武将授印返回 leaderConfigVo 未找到：generalType = " + general.type);
            return;
        }
        if (IsOpen)
        {
            grantEffect = Play("wujiang_yinshou", btn_grant.Go, btn_grant.GetWidget(), 5);
            SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_general_loyal_up);
        }
        MediatorMgr.g_Ins.OpenPopInfoMediatorOne(Text(398, row.nameChinese), null);
    }

    // ---- advancement ------------------------------------------------------------------------------------------

    void ShowAdvancement(Release_GeneralVo general, Release_LeaderConfigVo row, Release_GeneralMessageVo record)
    {
        (lbl_upgrade_cur_atk.Text, lbl_upgrade_cur_def.Text, lbl_upgrade_cur_hp.Text, lbl_upgrade_cur_command.Text) =
            ($"{row.atk}", $"{row.def}", $"{row.hp}", $"{row.commander}");
        var next = Row<Release_LeaderConfigVo>(row.id + 1);
        var role = Role;
        var open = next != null && role?.level >= next.needLevel;
        btn_upgrade.SetActive(next != null);
        go_upgrade_next.SetActive(next != null);
        go_upgrade_max_level.SetActive(next == null);
        var outgrown = Generals.CheckGeneralByTeam(record.type) && general.IsOutgrown();
        go_replace.SetActive(outgrown);
        grid_upgrade_info_current.uiGrid.MaxPerLine = next == null && !outgrown ? 2 : 1; // nothing else stands beside them then
        grid_upgrade_info_current.Reposition();
        go_upgrade_lock.SetActive(next != null && !open);
        go_upgrade_rate.SetActive(open);
        go_upgrade_cost.SetActive(open);
        if (next == null) return;
        (lbl_upgrade_next_atk.Text, lbl_upgrade_next_def.Text, lbl_upgrade_next_hp.Text, lbl_upgrade_next_command.Text) =
            ($"{next.atk}", $"{next.def}", $"{next.hp}", $"{next.commander}");
        lbl_upgrade_lock.Text = Release_Const.GetColorString($"{next.needLevel}", Release_Const.yellowTextColorStr)
            + Release_Const.GetColorString(Text(593), Release_Const.whiteTextColorStr);
        if (!open)
        {
            btn_upgrade.SetEnable(false);
            btn_upgrade.Lacks(0);
            return;
        }
        lbl_upgrade_rate.Text = $"{MathF.Round(record.strongRate * 100)}%";
        var inGold = row.propsid == Release_Const.ITEM_GOLD;
        if (inGold || row.propsid == Release_Const.ITEM_COIN) sp_icon.SetSpriteName(inGold ? "icon_dj_0002_02" : "icon_dj_0002_01");
        var enough = (inGold ? role!.gold : role!.coin) >= row.strongCost;
        lbl_upgrade_cost.Text = (enough ? "[DCDCD2]" : "[F10000]") + Release_Language.GetBigValueString(row.strongCost);
        btn_upgrade.SetEnable(enough);
        btn_upgrade.Lacks(row.propsid);
    }

    public void UpgradeResult(int generalType, bool success)
    {
        if (!IsOpen || generalType != curGeneralType || Shown?.configVo is not { } row) return;
        var (effect, life, sound) = success
            ? ("wujiang_jinjiechenggong", 1.2f, BSoundConst.ui_general_lv_up_success) : ("wujiang_jinjieshibai", 1.5f, BSoundConst.ui_general_lv_up_failed);
        SoundManager.g_Ins.sePlayer.PlaySE(sound);
        levelUpEffect = Play(effect, portrait.sp_general_border.Go, portrait.sp_general_border.GetWidget(), life);
        if (success && head.ShowStars(row) is { } star) starUpEffect = Play("wujiang_jinjiejiaxing", star.Go, star.GetWidget(), 0.5f);
    }

    // ---- loyalty ----------------------------------------------------------------------------------------------

    void ShowLoyalty(Release_GeneralVo general, Release_LeaderConfigVo row, Release_GeneralMessageVo record)
    {
        var open = row.advancedLevel >= CurConfigManager.g_Ins.GeneralLoyalOpenGeneralLevel;
        go_loyal_not_open.SetActive(!open);
        go_loyal_info.SetActive(open);
        if (!open) return;
        (lbl_loyal_atk.Text, lbl_loyal_def.Text, lbl_loyal_hp.Text) = ($"{record.loyalAttack}", $"{record.loyalDefense}", $"{record.loyalHp}");
        var gift = Array.Find([Release_GeneralVo.BetterLoyaltyGift, Release_GeneralVo.LoyaltyGift], item => Release_ItemData.g_Ins.GetItemCount(item) > 0);
        sp_loyal_gift.SetSpriteName(ItemLook.Of(gift == 0 ? Release_GeneralVo.LoyaltyGift : gift)?.Icon ?? "");
        lbl_loyal_gift_num.Text = gift == 0 ? "" : $"{Release_ItemData.g_Ins.GetItemCount(gift)}";
        var (most, full) = (general.GetMaxLoyal(), record.loyal >= general.GetMaxLoyal());
        lbl_loyal.Text = Text(764) + Release_Const.GetColorString($"{record.loyal}", full ? Release_Const.yellowTextColorStr : Release_Const.whiteTextColorStr)
            + Release_Const.GetColorString($"/{most}", Release_Const.whiteTextColorStr);
        btn_loyal.SetEnable(gift != 0 && !full);
        btn_loyal.Lacks(gift == 0 && !full ? Release_GeneralVo.LoyaltyGift : 0);
        lbl_loyal_source.SetActive(gift == 0 && !full);
    }

    void LoyalBtnClick(Release_Button source)
    {
        Generals.SendGeneralAddLoyals(curGeneralType);
        if (++m_ClickCount is >= c_ClickMax and <= c_ClickTips) MediatorMgr.g_Ins.OpenTipsMediator(3106);
    }
}
