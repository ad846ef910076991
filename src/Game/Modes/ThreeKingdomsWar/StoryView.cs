using Game.Fight;

namespace Game.ThreeKindomsWar;

/// <summary>The story of a stage, told line by line while its troops take their places.</summary>
public sealed class Release_ComponentThreeKindomsWarStartTipItem : Release_BaseComponentView
{
    const int Player = 182;

    Release_Button btn_dialog_next = null!;
    Release_Label lbl_dialog_role_name = null!, lbl_dialog_content = null!, lbl_dialog_next = null!;
    Release_Sprite sp_dialog_role_image = null!;
    int curDialogIndex;

    static Release_InstanceWarConfigVo? Stage => Release_ThreeKindomsWarData.Row(BattleMgr.g_Ins.curSceneId);

    public override void GetCom()
    {
        panel!.Fill(this);
        lbl_dialog_next.Text = Text(522);
        btn_dialog_next.SetClickDelegate(BtnClickStart);
    }

    public void RefreshUI(int index)
    {
        curDialogIndex = index;
        if (Role is not { } role || Stage is not { } row) return;
        if (index >= row.roleList.Count || row.roleList.Count != row.placeList.Count) return;
        var right = GameUtil.IntParse(row.placeList[index]) != 0;
        sp_dialog_role_image.Position = new(right ? 400 : -400, -81);
        sp_dialog_role_image.Go.LocalScale = new(right ? -1 : 1, 1, 1);
        if (row.roleList[index].Split('|') is not [var name, var portrait]) return;
        var speaks = name == Text(Player);
        lbl_dialog_role_name.Text = speaks ? role.rolename : name;
        sp_dialog_role_image.SetSpriteName(speaks ? "pic_rwyh_0001_0" + role.imageId : portrait);
        if (index < row.dialogueList.Count) lbl_dialog_content.Text = row.dialogueList[index];
    }

    void BtnClickStart(Release_Button source)
    {
        if (curDialogIndex + 1 < Stage?.roleList.Count) RefreshUI(curDialogIndex + 1);
        else Screen<Release_BattleMediator>()?.RefreshThreeKindomsWarStartTip(false);
    }
}
