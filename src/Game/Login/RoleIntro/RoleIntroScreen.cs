using Game.Arena;
using Game.General;

namespace Game.Login;

/// <summary>Another player's card: who he is and whom he leads.</summary>
public sealed class Release_RoleIntroMediator : Release_BaseMediator
{
    Release_Sprite sp_role_image = null!, sp_role_camp = null!, sp_official = null!;
    Release_Label lbl_role_name = null!, lbl_role_level = null!, lbl_role_arena = null!, lbl_role_vip = null!, lbl_role_fighting = null!;
    Release_Grid grid_role_general = null!;
    Release_GameObject go_role_vip = null!;

    protected override void GetCom()
    {
        sp_role_image = Com<Release_Sprite>("sp_role_image");
        sp_role_camp = Com<Release_Sprite>("sp_role_camp");
        sp_official = Com<Release_Sprite>("sp_official");
        lbl_role_name = Com<Release_Label>("lbl_role_name");
        lbl_role_level = Com<Release_Label>("lbl_role_level");
        lbl_role_arena = Com<Release_Label>("lbl_role_arena");
        lbl_role_vip = Com<Release_Label>("lbl_role_vip");
        lbl_role_fighting = Com<Release_Label>("lbl_role_fighting");
        grid_role_general = Com<Release_Grid>("grid_role_general");
        go_role_vip = Com<Release_GameObject>("go_role_vip "); // the layout's name ends in a blank
    }

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Release_EffectManager.g_Ins.PlayUiEffect("zhanli", Com<Release_GameObject>("go_role_fighting").Go, lbl_role_fighting.uiLabel, 0, false);
    }

    public void ShowRoleInfo(Release_RoleDetailMessageVo? role)
    {
        if (role == null) return;
        Open();
        lbl_role_name.Text = "·" + role.rolename;
        sp_role_image.SetSpriteName("pic_rwyh_0001_0" + role.imageId);
        sp_role_camp.SetSpriteName("word_ty_0001_0" + role.camp);
        sp_official.SetSpriteName("ui_fd_0009_0" + role.officialPosition);
        lbl_role_level.Text = role.level.ToString();
        lbl_role_arena.Text = Row<Release_InstanceMainTaskConfigVo>(role.lastUnlockMainTaskId)?.nameChinese ?? Text(154);
        go_role_vip.SetActive(role.vipLevel >= 1 && !AppSetting.v_IsCloseRecharge);
        lbl_role_vip.Text = role.vipLevel.ToString();
        grid_role_general.ClearItem();
        foreach (var general in role.generalDetail)
        {
            if (grid_role_general.AddItem<Release_ComponentGeneralPortraitView>() is not { } portrait) continue;
            portrait.generalDetailMessageVo = general;
            portrait.UpdateData();
        }
        grid_role_general.Reposition();
        lbl_role_fighting.Text = Text(3031) + role.generalDetail.Sum(static g => g.fightPoint);
    }
}

public sealed class BGetRoleDetailReceive : Release_BaseReceive<Release_GetRoleDetailMessageVo>
{
    /// <summary>Who can be challenged to an expedition comes by the name and as strong as that window says, not as he is here.</summary>
    protected override void ProcessDataSuccess(Release_GetRoleDetailMessageVo vo)
    {
        if (vo.detail is { } card && MediatorMgr.g_Ins.IsScreenOpen("Release_ExpeditionMediator")
            && Expedition.Release_ExpeditionData.Ins.dicExpedPlayer_Vo.TryGetValue(card.roleid, out var opponent))
            (card.rolename, card.generalDetail) = (opponent.name, opponent.team);
        Screen<Release_RoleIntroMediator>()?.ShowRoleInfo(vo.detail);
    }
}

public sealed class BGetGeneralDetailReceive : Release_BaseReceive<Release_GetGeneralDetailMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetGeneralDetailMessageVo vo) =>
        Screen<Release_GeneralIntroMediator>()?.ShowGeneralIntro(vo.general);
}

public sealed class Release_GetEquipDetailReceive : Release_BaseReceive<Release_GetEquipDetailMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetEquipDetailMessageVo vo) =>
        Screen<Equip.Release_EquipInfoMediator>()?.ShowEquipInfo(vo.equip);
}
