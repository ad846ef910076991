using System.Numerics;

namespace Game.Chat;

/// <summary>A small card beside a portrait: who that is, and what to do about him.</summary>
public sealed class Release_ChatRoleInfoMediator : Release_BaseMediator
{
    const int AboveFriends = 20, Lowest = -224; // beside the last row of a list its buttons would stand below the picture
    static readonly Vector2 s_besideLine = new(193, 65), s_besideFriend = new(120, -70);

    Release_GameObject go_offset = null!;
    Release_Sprite sp_role_portrait = null!;
    Release_Label lbl_role_level = null!, lbl_role_name = null!, lbl_role_camp_official = null!;
    Release_Button btn_blacklist = null!, btn_add_friend = null!;

    Release_ChatVo? selectChatVo;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_chat", 1573), ("lbl_role_info", 1574), ("lbl_blacklist", 1575), ("lbl_add_friend", 3008));
        maskView?.btn_mask.SetClickDelegate(Close);
        Bind(Com<Release_Button>("btn_chat"), Whisper);
        Bind(Com<Release_Button>("btn_role_info"), static shown =>
        {
            Screen<Release_ChatMediator>()?.Close();
            Release_RoleData.Ins.SendGetRoleDetail(shown.messageVo.sendRoleId, 0);
        });
        Bind(btn_blacklist, static shown => Release_ChatData.Ins.SendBlackListAdd(shown.messageVo.sendRoleId));
        Bind(btn_add_friend, static shown => Release_FriendsData.Ins.SendAddFriendReq(shown.messageVo.sendRoleId, shown.messageVo.sendRoleName));
    }

    protected override void FirstOpen() => Release_FriendsData.Ins.UpdateFriendDelagate += _ => { if (IsOpen) ShowFriendship(); };

    void Bind(Release_Button button, Action<Release_ChatVo> deed) => button.SetClickDelegate(_ =>
    {
        Close();
        if (selectChatVo is { } shown) deed(shown);
    });

    static void Whisper(Release_ChatVo shown)
    {
        Screen<Release_FriendMediator>()?.Close();
        if (Screen<Release_ChatMediator>() is not { } chat) return;
        if (!chat.IsOpen) chat.Open();
        chat.SelectPrivateChatTarget(shown, true);
    }

    /// <summary>Beside the portrait of a line; places are counted from the screen's middle.</summary>
    public void OpenAtPosition(Release_ChatVo? line, Vector2 place)
    {
        if (line == null) return;
        Show(line, place + (place.Y > 0 ? s_besideLine with { Y = -s_besideLine.Y } : s_besideLine));
        SetDepthOffset(Info.Depth); // it may have been above the friends' window before
    }

    public void OpenAtPositionByFriend(BBaseFriendVo? entry, Vector2 place)
    {
        var person = entry switch
        {
            BFriendVo { messageVo: { } friend } => new Release_ChatMessageVo
            {
                sendRoleName = friend.friendName, sendRoleImageId = friend.friendHeadId, sendRoleLevel = friend.friendLevel,
                sendRoleCamp = friend.friendCamp, sendRoleOfficialPosition = friend.friendOffice,
            },
            BFriendApplyVo { messageVo: { } applicant } => new Release_ChatMessageVo
            {
                sendRoleName = applicant.friendName, sendRoleImageId = applicant.friendHeadId, sendRoleLevel = applicant.friendLevel,
                sendRoleCamp = applicant.friendCamp, sendRoleOfficialPosition = applicant.friendOffice,
            },
            _ => null,
        };
        if (person == null) return;
        (person.chatId, person.sendRoleId, person.chatType, person.sendDateTime) = (-1, entry!.id, (int)EChatType.World, TimeSystemMgr.g_Ins.ServerTime);
        Show(new(person), place + s_besideFriend);
        SetDepthOffset((Screen<Release_FriendMediator>()?.depthOffset ?? 0) + AboveFriends);
    }

    void Show(Release_ChatVo shown, Vector2 place)
    {
        Open();
        if (!IsOpen) return;
        selectChatVo = shown;
        var person = shown.messageVo;
        go_offset.Position = place with { Y = Math.Max(place.Y, Lowest) };
        sp_role_portrait.SetSpriteName("pic_ty_0005_0" + person.sendRoleImageId);
        (lbl_role_level.Text, lbl_role_name.Text) = (person.sendRoleLevel.ToString(), person.sendRoleName);
        lbl_role_camp_official.Text = Release_Language.GetCampAndOffice(person.sendRoleCamp, person.sendRoleOfficialPosition);
        ShowFriendship();
    }

    /// <summary>He may agree to be one while his card is read.</summary>
    void ShowFriendship()
    {
        var friend = Release_FriendsData.Ins.IsFriend(selectChatVo!.messageVo.sendRoleId);
        btn_blacklist.SetEnable(!friend);
        btn_add_friend.SetEnable(!friend);
    }
}
