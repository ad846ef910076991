using System.Numerics;
using Game.Arena;
using Game.Assistant;
using Game.Fight;
using Game.General;

namespace Game.ThreeKindomsWar;

/// <summary>Who waits in a stage of the campaign, what it brings, and the way into the fight.</summary>
public sealed class Release_ThreeKindomsLevelInfoMediator : Release_BaseMediator
{
    Release_Label lbl_title_name = null!, lbl_atkDef_name = null!;
    Release_ScrollPanel spl_items = null!;
    Release_Button btn_sure = null!, btn_reward = null!;

    static Release_ThreeKindomsWarData Data => Release_ThreeKindomsWarData.Ins;
    static Release_ThreeKindomsWarVo? Stage => Data.curSelectThreeKindomsWarVo.curThreeKindomsWarVo;

    public Release_ThreeKindomsLevelInfoMediator() => Hear((EventID.E_UPDATE_ITEM, _ => UpdateButton()), (EventID.E_UPDATE_THREE_KINDOMS_WAR_NUM, _ => UpdateButton()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_general_name", 1124), ("lbl_reward_name", 1105), ("lbl_tip", 1125), ("lbl_sure_name", 75));
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_general").SetClickDelegate(ClickBtnGeneral);
        btn_sure.SetClickDelegate(ClickBtnSure);
        btn_reward.SetClickDelegate(BtnClickReward);
    }

    public override void UpdateWin()
    {
        UpdateButton();
        if (Stage?.configVo is not { } row) return;
        lbl_atkDef_name.Text = Text(row.attordef == 1 ? 183 : 184);
        lbl_title_name.Text = row.name;
        spl_items.ShowWaves(row.brushIdList);
    }

    void UpdateButton()
    {
        if (AppSetting.v_IsCloseRecharge) btn_sure.SetEnable(Data.CanPay); // otherwise it leads to the offer
    }

    void ClickBtnSure(Release_Button source)
    {
        if (Stage is not { configVo: not null } stage) return;
        if (BattleMgr.g_Ins.ReturnTo(stage.id)) Close();
        else if (Data.Tallies <= 0) Data.OfferTally(false);
        else if (!Data.CanPay)
        {
            Data.OfferTally(true);
            Close();
        }
        else if (stage.state is ArenaTaskProgressState.Pass or ArenaTaskProgressState.NoPassOpenWithCur)
        {
            if (stage.state == ArenaTaskProgressState.NoPassOpenWithCur && !Guidance.TutorialComplete) Release_GeneralData.Ins.SendGeneralGoldSupplement();
            Release_BattleData.Ins.SendPlayerEnterScene(stage.id, 1);
        }
    }

    /// <summary>Afterwards he is back at the chapter, where he may choose another stage.</summary>
    void ClickBtnGeneral(Release_Button source)
    {
        Close();
        Screen<Release_GeneralTeamMediator>()?.SetCurEFunctionType(true, null);
    }

    static void BtnClickReward(Release_Button source)
    {
        Screen<Release_ThreeKindomsLevelRewardMediator>()?.Open();
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickRewardInfo);
    }

    public Vector2 BtnRewardPos => Guidance.GetGoPos(btn_reward.Go);
}

/// <summary>What a stage of the campaign pays for the first victory, and for each further one.</summary>
public sealed class Release_ThreeKindomsLevelRewardMediator : Release_BaseMediator
{
    static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    Release_ScrollPanel spl_firstReward_items = null!, spl_repeatReward_items = null!;
    Release_GameObject go_getReward = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_city_name_title", 1105), ("lbl_sure_txt", 1), ("lbl_first_name_title", 1126), ("lbl_repeat_name_title", 1127));
        Com<Release_Button>("btn_sure").SetClickDelegate(Close);
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    public override void UpdateWin()
    {
        if (Release_ThreeKindomsWarData.Ins.curSelectThreeKindomsWarVo.curThreeKindomsWarVo is not { } stage) return;
        var won = Release_ThreeKindomsWarData.Ins.IsWon(stage.id);
        go_getReward.SetActive(won);
        spl_firstReward_items.ClearItem();
        spl_repeatReward_items.ClearItem();
        if (stage.configVo is not { } row) return;
        List(spl_firstReward_items, row.frewardList, row.fnumberList, "", won);
        List(spl_repeatReward_items, row.probarewardList, row.probarewardNumberList, Text(185), false);
        List(spl_repeatReward_items, row.rewardList, row.numberList, "", false);
        spl_firstReward_items.Reposition(true, false);
        spl_repeatReward_items.Reposition(true, false);
    }

    static void List(Release_ScrollPanel list, List<int> items, List<int> counts, string caption, bool had)
    {
        if (items.Count != counts.Count) return;
        foreach (var (id, count) in items.Zip(counts))
        {
            if (list.AddItem<Release_ComponentItemView>() is not { } item) continue;
            item.ShowItem(id, count, 1, caption);
            if (!had) continue;
            item.sp_item_icon.SetSpriteColor(s_grey);
            item.btn_item_border.SetSpriteColor(s_grey);
            item.lbl_item_num.SetColor(s_grey);
        }
    }
}
