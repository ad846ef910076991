namespace Game.Login;

/// <summary>A new level: what it adds and what it brings.</summary>
public sealed class Release_RoleUpgradeMediator : Release_BaseMediator
{
    Release_Label lbl_pro_level = null!, lbl_cur_level = null!, lbl_pro_attack = null!, lbl_cur_attack = null!, lbl_pro_define = null!, lbl_cur_define = null!;
    Release_ScrollPanel spl_items = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        maskView?.btn_mask.SetClickDelegate(Close);
        var place = Com<Release_GameObject>("go_effect");
        Release_EffectManager.g_Ins.PlayUiEffect("zhugongshenji", place.Go, place.GetWidget(), 0, false);
        Release_EffectManager.g_Ins.PlayUiEffect("zhugongshengji_saoguang", place.Go, place.GetWidget(), 0, true);
        mRelease_Panel!.SetTexts(
            ("lbl_reward_title", 1026), ("lbl_role_tip", 1027), ("lbl_pro_tip", 97), ("lbl_cur_tip", 97), ("lbl_attack_tip", 1028), ("lbl_define_tip", 1029));
    }

    public override void UpdateWin()
    {
        MediatorMgr.g_Ins.Lift(this, MediatorMgr.QuestionDepth); // a level comes whatever he is reading
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_general_lv_up_success);
        var level = Release_RoleData.Ins.curLevel;
        Release_LocalDataMgr.g_Ins.ReadLevel = level;
        Show(level - 1, lbl_pro_level, lbl_pro_attack, lbl_pro_define);
        Show(level, lbl_cur_level, lbl_cur_attack, lbl_cur_define);
        spl_items.ClearItem();
        if (Row(level) is not { } row) return;
        var (ids, counts) = (row.rewardIdList.Where(static id => id != 0).ToList(), row.numList.Where(static count => count != 0).ToList());
        if (ids.Count != counts.Count) return;
        foreach (var (id, count) in ids.Zip(counts)) spl_items.AddItem<Release_ComponentItemView>()?.ShowItem(id, count, 0.8f);
        spl_items.Reposition(true, false);
    }

    static Release_PlayersLevelConfigVo? Row(int level) => Row<Release_PlayersLevelConfigVo>(level);

    static void Show(int level, Release_Label number, Release_Label attack, Release_Label defence)
    {
        number.Text = level.ToString();
        if (Row(level) is { } row) (attack.Text, defence.Text) = (row.atk.ToString(), row.def.ToString());
    }
}
