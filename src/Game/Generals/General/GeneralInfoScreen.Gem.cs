using Game.Gem;

namespace Game.General;

/// <summary>The general's gem: setting one costs nothing, taking it out does.</summary>
public sealed partial class Release_GeneralInfoMediator
{
    Release_Button btn_gem = null!;
    Release_Sprite sp_gem = null!, sp_redpoint_btn_gem = null!;
    Release_GameObject go_gem_star = null!, go_gem_lock = null!;
    Release_Label lbl_gem_lv = null!, lbl_gem_open_level = null!, lbl_gem_atk = null!, lbl_gem_def = null!, lbl_gem_hp = null!, lbl_gem_brave = null!;
    Release_GemConfigVo? gemConfigVo;
    int makesRoom; // the general who gets a better one next

    static bool ReachedLevel(int level, int refusal)
    {
        if (Role?.level >= level) return true;
        MediatorMgr.g_Ins.OpenTipsMediator(Text(refusal, level));
        return false;
    }

    void InitGem()
    {
        btn_gem.SetClickDelegate(GemBtnClick);
    }

    void UpdateGemInfo(Release_GeneralVo general)
    {
        var level = CurConfigManager.g_Ins.GemOpenPlayerLevel;
        var open = Role?.level >= level;
        var gem = open ? Row<Release_GemConfigVo>(general.messageVo!.gemId) : null;
        go_gem_lock.SetActive(!open);
        lbl_gem_open_level.Text = Text(397, level);
        sp_gem.SetActive(open);
        btn_gem.SetEnable(open);
        sp_gem.SetSpriteName(gem?.gemicon ?? Release_Const.DefaultGemIcon);
        sp_gem.SetSpriteAlpha(gem == null ? 0.25f : 1);
        go_gem_star.SetActive(gem != null);
        lbl_gem_lv.Text = $"{gem?.gemlevel ?? 0}";
        (lbl_gem_atk.Text, lbl_gem_def.Text, lbl_gem_hp.Text, lbl_gem_brave.Text) =
            ($"{gem?.atk ?? 0}", $"{gem?.def ?? 0}", $"{gem?.hp ?? 0}", $"{gem?.brave ?? 0}");
        if (gem != null || makesRoom != curGeneralType || makesRoom == 0) return;
        makesRoom = 0;
        Screen<Release_GeneralGemInMediator>()?.Open();
    }

    void GemBtnClick(Release_Button source)
    {
        if (!ReachedLevel(CurConfigManager.g_Ins.GemOpenPlayerLevel, 389) || Shown?.messageVo is not { } record) return;
        gemConfigVo = Row<Release_GemConfigVo>(record.gemId);
        if (gemConfigVo is { cost: 0 }) TakeGemOut();
        else if (gemConfigVo is { cost: var cost })
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => Ask(Text(391, cost), TakeGemOut, 392),
                Release_Const.ITEM_COIN, cost, closeUIDel: () => StepAsideWithTeam());
        else if (Release_GemData.Ins.IsHadGem()) Screen<Release_GeneralGemInMediator>()?.Open();
        else
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(390), () =>
            {
                StepAsideWithTeam();
                Release_RecruitMediator.GoToTavern();
            }, Text(63));
    }

    void TakeGemOut()
    {
        makesRoom = Shown?.HasGemRedPoint() == true ? curGeneralType : 0;
        Generals.SendGeneralGemOut(curGeneralType);
    }

    public void GemIn(int gemId) => Generals.SendGeneralGemIn(curGeneralType, gemId);

    /// <summary>The team may lie open below.</summary>
    Action StepAsideWithTeam()
    {
        var team = Screen<Release_GeneralTeamMediator>() is { IsOpen: true } open ? open.StepAside() : null;
        return team + StepAside();
    }
}
