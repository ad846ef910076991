namespace Game.General;

/// <summary>A bond of the general whose bonds are listed: who belongs to it and what it brings.</summary>
public sealed class Release_ComponentFetterView : Release_BaseComponentView
{
    const int Some = 143, All = 142;

    static readonly Color s_reached = new(0, 1, 0), s_missed = new(0.5f, 0.5f, 0.5f);

    Release_Label lbl_name = null!, lbl_reducetips = null!, lbl_result = null!;
    public Release_ScrollPanel spl_icon = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        lbl_reducetips.Text = Text(783);
    }

    /// <summary>Right after the row was looked up: it reads from <see cref="Release_FetterMgr"/> whether that one is reached.</summary>
    public void RefreshView(Release_FetterConfigVo? fetterConfigVo, Release_LeaderConfigVo leaderConfigVo)
    {
        if (fetterConfigVo is not { } bond) return;
        var reached = Release_FetterMgr.Ins.curFetterReachType == FetterReachType.reach;
        var reduced = reached && Release_FetterMgr.Ins.IsShowGrabTips(bond);
        lbl_name.Text = bond.name;
        lbl_name.SetColor(reached ? s_reached : s_missed);
        lbl_reducetips.SetActive(reduced);
        int[] members = [.. bond.leaderArr]; // the row itself stays as it is
        if (Array.IndexOf(members, leaderConfigVo.id / 100) is > 0 and var place) (members[0], members[place]) = (members[place], members[0]);
        spl_icon.ClearItem();
        foreach (var member in members) spl_icon.AddItem<Release_ComponentGeneralHeadView>()?.RefreshHead(member);
        spl_icon.Reposition(true, false);
        var needed = Row<Release_TipsConfigVo>(bond.level == 0 ? All : Some);
        lbl_result.Text = needed?.textChinese.Replace("%s", bond.level_parameter.ToString())
            + Release_Const.GetColorString(leaderConfigVo.nameChinese, Release_Const.yellowTextColorStr)
            + Release_FetterMgr.Ins.GetFetterAttrStr(bond, reduced);
    }
}

/// <summary>One who belongs to a bond: grey until he has served once, marked while he serves another lord.</summary>
public sealed class Release_ComponentGeneralHeadView : Release_BaseComponentView
{
    const float headScale = 0.7f;

    static readonly Color s_unknown = new(0.5f, 0.5f, 0.5f);

    Release_Sprite sp_head = null!, sp_head_border = null!, sp_grab = null!;
    Release_Label lbl_name = null!;

    public Release_GeneralVo? generalVo;
    public Release_LeaderConfigVo? leaderConfigVo;

    public override void GetCom()
    {
        panel!.Fill(this);
        Com<Release_Button>("btn_head").SetClickDelegate(ShowGeneral);
    }

    public void RefreshHead(int generalType)
    {
        leaderConfigVo = Row<Release_LeaderConfigVo>(generalType * 100);
        generalVo = Release_GeneralData.Ins.MGetGeneral(generalType);
        go!.LocalScale = new(headScale);
        sp_head_border.SetSpriteName(leaderConfigVo.Frame());
        sp_head.SetSpriteName(leaderConfigVo?.Head() ?? "touxiang_wenhao");
        lbl_name.Text = leaderConfigVo?.nameChinese ?? Text(1662);
        var tint = generalVo == null ? s_unknown : Color.White;
        sp_head.SetSpriteColor(tint);
        sp_head_border.SetSpriteColor(tint);
        sp_grab.SetActive(generalVo is { messageVo.isExist: false });
    }

    void ShowGeneral(Release_Button source)
    {
        if (leaderConfigVo == null || Screen<Release_GeneralIntroMediator>() is not { IsOpen: false } card) return;
        if (generalVo != null) card.ShowGeneralFetterInfoOnAnother(generalVo);
        else card.ShowHandbookGeneralIntro(leaderConfigVo, true);
        if (Screen<Release_GeneralInfoMediator>() is { IsOpen: true } info) info.ShowFetterGo(false);
    }
}
