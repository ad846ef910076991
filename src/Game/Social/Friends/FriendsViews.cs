using Game.Chat;
using Game.Fight;
using Game.World;

/// <summary>A friend, an applicant or somebody found, with what can be done about him.</summary>
public sealed class Release_ComponentFriendView : Release_BaseComponentView
{
    const int ApplicationStands = 86400, LeaveFirst = 3128;

    Release_Sprite sp_head_board = null!;
    Release_Button sp_head = null!, sp_town = null!, btn_add = null!, btn_relieve = null!;
    Release_Label lbl_palyer_level = null!, lbl_player_state = null!, lbl_name = null!, lbl_country_info = null!, lbl_combat = null!, lbl_town_name = null!;
    Release_GameObject btn_grid = null!, go_recourse = null!;

    BBaseFriendVo? baseFriendVo;
    bool isDeleted;

    static Release_FriendsData Friends => Release_FriendsData.Ins;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        panel.SetTexts(
            ("lbl_btn_agree", 3029), ("lbl_btn_refuse", 3030), ("lbl_btn_add", 3007), ("lbl_btn_relieve", 3009), ("lbl_combat_title", 3031), ("lbl_go", 3054));
        sp_head.SetClickDelegate(_ =>
            Screen<Release_ChatRoleInfoMediator>()?.OpenAtPositionByFriend(baseFriendVo, Guidance.GetGoPos(sp_head_board.Go)));
        Com<Release_Button>("btn_agree").SetClickDelegate(_ => { if (!Release_FriendMediator.IsFull()) Answer(true); });
        Com<Release_Button>("btn_refuse").SetClickDelegate(_ => Answer(false));
        btn_add.SetClickDelegate(_ => { if (baseFriendVo != null && !Release_FriendMediator.IsFull()) Friends.SendAddFriendReq(baseFriendVo.id); });
        btn_relieve.SetClickDelegate(_ => Part());
        sp_town.SetClickDelegate(_ => Help());
    }

    void Answer(bool agrees)
    {
        if (baseFriendVo != null) Friends.SendOperatingFriendApplyReq(baseFriendVo.id, agrees);
    }

    void Part()
    {
        if (baseFriendVo is BFriendVo { id: var id, messageVo: { } friend })
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(3014, friend.friendName), () => Friends.SendDeleteFriendReq(id), "");
    }

    // ---- what is shown ----------------------------------------------------------------------------------------

    public void Show(BBaseFriendVo? entry, FriendTabType tab)
    {
        baseFriendVo = entry;
        SetActive(entry != null);
        isDeleted = false;
        var friend = (entry as BFriendVo)?.messageVo;
        if (friend != null) Describe(friend.friendHeadId, friend.friendName, friend.friendCombat, friend.friendLevel, friend.friendCamp, friend.friendOffice);
        else if (entry is BFriendApplyVo { messageVo: { } applicant })
            Describe(applicant.friendHeadId, applicant.friendName, applicant.friendCombat, applicant.friendLevel, applicant.friendCamp, applicant.friendOffice);
        lbl_player_state.SetActive(friend != null);
        btn_grid.SetActive(tab == FriendTabType.Apply);
        btn_relieve.SetActive(tab == FriendTabType.Friend);
        btn_add.SetActive(tab == FriendTabType.Search && friend?.friendCamp == Release_RoleData.Ins.GetCurRoleCamp() && !Friends.IsFriend(friend!.friendId));
        ShowRecourse(tab == FriendTabType.Friend && entry != null ? Friends.GetRecourseFriendVoById(entry.id)?.messageVo : null);
        Tick();
    }

    void Describe(int head, string name, int combat, int level, int camp, int office)
    {
        sp_head.SetSpriteName("pic_ty_0005_0" + head);
        (lbl_name.Text, lbl_combat.Text, lbl_palyer_level.Text) = (name, combat.ToString(), level.ToString());
        lbl_country_info.Text = Release_Language.GetCampAndOffice(camp, office);
    }

    void ShowRecourse(BFriendRecourseMessageVo? call)
    {
        go_recourse.SetActive(call != null);
        if (call == null || Release_WorldData.Ins.GetTown(call.cityId) is not { messageVo: { } town, configVo: { } row }) return;
        lbl_town_name.Text = row.nameChinese;
        var icon = $"pic_sj_000{town.towntap}_0{town.camp}";
        if (Friends.GetTownIconStruct(icon) is not { townIconSize: not 0 } place) return;
        sp_town.SetSpriteName(icon);
        sp_town.Go.LocalPosition = place.townPos;
    }

    /// <summary>Times go on; an application that has run out goes.</summary>
    public void Tick()
    {
        if (baseFriendVo is BFriendVo { messageVo: { } friend })
            lbl_player_state.Text = friend.online ? Release_Const.GetColorString(Text(3020), Release_Const.greenTextColor)
                : Friends.GetFriendOffTimeStr(Release_WorldData.Ins.GetDeltaTimeStart(friend.lastLogOutTime));
        else if (baseFriendVo is BFriendApplyVo { id: var id, messageVo: { } application } && !isDeleted
            && Release_WorldData.Ins.GetDeltaTime(application.applyTime.AddSeconds(ApplicationStands)) < 1)
        {
            isDeleted = true;
            Friends.DeleteFriendApply(id);
            Friends.UpdateFriendApplyDelagate?.Invoke(id);
        }
    }

    // ---- to the help of a friend ------------------------------------------------------------------------------

    /// <summary>Whose troops fight already is led back to them, or told why he stays there.</summary>
    void Help()
    {
        Screen<Release_FriendMediator>()?.Close();
        var call = baseFriendVo == null ? null : Friends.GetRecourseFriendVoById(baseFriendVo.id)?.messageVo;
        if (BattleMgr.g_Ins.battleSceneId is not 0 and var fight)
        {
            if (call?.cityId != fight && Screen<Release_BattleMediator>() is { IsOpen: true }) MediatorMgr.g_Ins.OpenTipsMediator(LeaveFirst);
            Release_WorldMapMediator.ReturnToBattle();
        }
        else if (call != null) Release_BattleData.Ins.SendPlayerEnterScene(call.cityId, 1);
    }
}
