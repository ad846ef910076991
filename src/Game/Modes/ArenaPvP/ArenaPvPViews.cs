namespace Game.ArenaPvP;

/// <summary>A place of the ladder, who holds it, what it pays every midnight, and the way to challenge him.</summary>
public sealed class Release_ArenapvpRankItem : Release_BaseComponentView
{
    const int Badges = 3, None = 154;
    const float Tile = 0.65f;

    Release_Sprite sp_rank_num = null!, sp_country = null!, sp_my_bg = null!;
    Release_Label lbl_index = null!, lbl_name = null!, lbl_country = null!, lbl_level = null!, lbl_fight = null!;
    Release_Grid grid_arenapvp_reward = null!;
    Release_Button btn_look = null!, btn_battle = null!;
    Release_AreanRankPlayerVo? m_CurrAreanRankPlayerVo;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_look.SetClickDelegate(_ => { if (m_CurrAreanRankPlayerVo is { } entry) Release_RoleData.Ins.SendGetRoleDetail(entry.roleid, entry.serverId); });
        btn_battle.SetClickDelegate(_ =>
        {
            if (m_CurrAreanRankPlayerVo is { } entry) Release_ArenaPvPData.g_Ins.SendArenaFight(entry.roleid, entry.serverId);
        });
    }

    public override void GetCom() => panel!.Fill(this);

    public void RefreshUI(Release_AreanRankPlayerVo? entry)
    {
        if (entry == null) return;
        m_CurrAreanRankPlayerVo = entry;
        var badge = entry.rank is >= 1 and <= Badges;
        sp_rank_num.SetActive(badge);
        lbl_index.SetActive(!badge);
        if (badge) sp_rank_num.SetSpriteName($"word_ph_000{entry.rank}_01");
        else lbl_index.Text = entry.rank.ToString();
        (lbl_name.Text, lbl_level.Text, lbl_fight.Text) = (entry.name, entry.level.ToString(), entry.fp.ToString());
        sp_country.SetSpriteName($"icon_ph_000{entry.camp}_01");
        if (entry.camp is >= 1 and <= 3) lbl_country.Text = Text(None + entry.camp);
        else foreach (var label in (ReadOnlySpan<Release_Label>)[lbl_name, lbl_country, lbl_level, lbl_fight]) label.Text = Text(None);
        sp_my_bg.SetActive(entry.rank == Release_ArenaPvPData.g_Ins.m_MyRank);
        btn_battle.SetActive(Release_ArenaPvPData.g_Ins.IsInReach(entry));
        var gains = Release_ArenaPvPData.g_Ins.m_MyRank < 1 || entry.rank < Release_ArenaPvPData.g_Ins.m_MyRank;
        btn_battle.SetSpriteName(gains ? "ui_button_red" : "ui_button_wood"); // who beats somebody below him only shows that he can
        if (entry.rank != 0) ShowRewards(entry.rank);
    }

    void ShowRewards(int rank)
    {
        if ((Release_ConfigManager.g_Ins.GetList<ArenaRewardConfigVo>() ?? []).FindLast(row => rank >= row.startid && rank <= row.endid) is not { } row) return;
        grid_arenapvp_reward.ClearItem();
        foreach (var (id, count) in row.itemList.Zip(row.numList)) grid_arenapvp_reward.AddItem<Release_ComponentItemView>()?.ShowItem(id, count, Tile);
        grid_arenapvp_reward.Reposition();
    }
}

/// <summary>A fight for a place: the player at the left, his opponent at the right.</summary>
public sealed class Release_ArenaPvPRecordItem : Release_BaseComponentView
{
    Release_Sprite sp_left_role_portrait = null!, sp_left_result = null!, sp_left_resultbg = null!,
        sp_right_role_portrait = null!, sp_right_result = null!, sp_right_resultbg = null!;
    Release_Label lbl_left_role_name = null!, lbl_left_role_level = null!, lbl_left_battle_num = null!;
    Release_Label lbl_right_role_name = null!, lbl_right_role_level = null!, lbl_right_battle_num = null!;
    Release_Label lbl_battle_state = null!, lbl_result = null!, lbl_endtime = null!;

    public override void GetCom() => panel!.Fill(this);

    public void UpdateItem(Release_ArenaReportVo? report)
    {
        if (report == null) return;
        PlayerInfo(report.left, report.result, lbl_left_role_name, lbl_left_role_level, lbl_left_battle_num, sp_left_role_portrait, sp_left_result);
        PlayerInfo(report.right, !report.result, lbl_right_role_name, lbl_right_role_level, lbl_right_battle_num, sp_right_role_portrait, sp_right_result);
        var attacked = report.type == 1;
        lbl_battle_state.Text = Text(attacked ? 1002 : 1171);
        // Who lost while he was outside has no place to speak of.
        lbl_result.Text = report.rank >= 1 ? Text(attacked ? 3125 : 3124, report.rank) : Text(attacked ? 172 : 3127);
        sp_left_resultbg.SetSpriteName(attacked ? "ui_Gz_Part02" : "ui_Gz_Part03");
        sp_right_resultbg.SetSpriteName(attacked ? "ui_Gz_Part03" : "ui_Gz_Part02");
        lbl_endtime.Text = DateTimeOffset.FromUnixTimeMilliseconds(report.time).ToLocalTime().ToString("yyyy-MM-dd HH:mm:ss");
    }

    static void PlayerInfo(
        Release_ArenaReportPlayerVo? side, bool won,
        Release_Label name, Release_Label level, Release_Label power, Release_Sprite portrait, Release_Sprite result)
    {
        if (side == null) return;
        name.Text = side.name + ServerTag.Of(side.serverId);
        (level.Text, power.Text) = (side.level.ToString(), side.fp.ToString());
        portrait.SetSpriteName("pic_ty_0005_0" + side.image);
        result.SetSpriteName(won ? "ui_Gz_win01" : "ui_Gz_Fail01");
    }
}
