using Game.Bag;

namespace Game.ChangeNameCard;

/// <summary>A new name for the lord, at the price of a card. The answer closes it.</summary>
public sealed class Release_ChangeNameCardMediator : Release_BaseMediator
{
    BCInput input_name = null!;
    Release_Label lbl_name = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        input_name.SetChange(() => RoleNames.Cut(input_name));
        Com<Release_Button>("btn_random_name").SetClickDelegate(_ => RoleNames.Draw(input_name), repeats: true);
        var sure = Com<Release_Button>("btn_sure");
        sure.SetClickDelegate(Rename);
        Com<Release_Button>("btn_canel").SetClickDelegate(Close);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        mRelease_Panel!.SetTexts(("lbl_title", 1064), ("lbl_input_tip", 1065), ("lbl_consume", 1066), ("lbl_canel", 2), ("lbl_sure", 1067));
        if (Row<Release_ItemConfigVo>(Release_Const.CHANGE_NAME_CARD) is { } card)
            Com<Release_Label>("lbl_consume_num").Text = card.nameChinese + "*1";
    }

    public override void UpdateWin()
    {
        input_name.Text = "";
        lbl_name.Text = Text(86);
        lbl_name.SetColor(Release_Const.blackGreenTextColor);
    }

    void Rename(Release_Button source)
    {
        if (input_name.Text == "") MediatorMgr.g_Ins.OpenTipsMediator(87);
        else Release_BagData.g_Ins.SendReNameReq(input_name.Text);
    }
}
